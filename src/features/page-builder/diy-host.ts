import { nextTick, onBeforeUnmount, reactive, ref, watch } from 'vue'
import { phone } from '@/phone'
import type { DiyComponent, DiyPageReply, DiyParentData } from '@/records/page-builder'
import type { ApiReply } from '@/records/reply'
import type { RouteFor } from '@/records/routes'
import { onPullDown, onScroll, onShareRequest, onShow } from '@/runtime/page'
import { getCurrentUrl, getDefineTitle, pageKey, setDefineTitle } from '@/shell/guards'
import { isUnanswered, NO_ANSWER, withFields, type Params } from '@/shell/http'
import { get_msg_count } from '@/shell/messages'
import { usePage } from '@/shell/page'
import { lang } from '@/texts'
import { takePreloadedHome } from './home-preload'
import { readComponents } from './components'
import { provideReferences } from './references'
import { loadWidgets } from './registry'
import { useStoredPlaces } from './stored-places'

export interface DiyHostConfig {
  /** Answers the page part by part. */
  route: RouteFor<DiyPageReply>
  /** What is sent besides the number of the part. */
  params?: Params
  /** Answers count for half an hour. */
  cached?: boolean
  /** What pulling the page down does: begin again with the first part, or load the next one. */
  pullDown?: 'restart' | 'more'
  /** The second part follows by itself. */
  ahead?: boolean
  /** Widgets hear of the place, the city and unread messages, and find each other. */
  surroundings?: boolean
  /** Runs first at each show: `restart` begins again with the first part, `stop` loads nothing this time. */
  atShow?: () => 'restart' | 'stop' | undefined
  /** Fetches the page that the app has for a mall without one: the state is `refused` then. */
  own?: () => Promise<unknown>
}

export type DiyHost = ReturnType<typeof useDiyHost>

const AHEAD_MS = 500
const PULL_MS = 1000

const isRefused = (reply: ApiReply) => reply.errcode !== 0 && !isUnanswered(reply)

const isWhite = (color: string) => /^(#fff(fff)?|white)$/i.test(color)

/** A page that the mall has composed. `DiyComponents` shows it. */
export function useDiyHost(config: DiyHostConfig) {
  const { surroundings = true } = config
  const page = usePage()
  const components = ref<DiyComponent[]>([])
  const parentData = reactive<DiyParentData>({})
  const state = reactive({
    /** `waiting` for the first part · `refused`: the mall has no such page · `failed`: it did not answer. */
    status: 'waiting' as 'waiting' | 'ready' | 'refused' | 'failed',
    message: '',
    barColor: '',
    /** Changes when the page begins again: its widgets are made anew. */
    round: 0,
  })
  let parts = 0
  let total = 1
  let round = 0
  /** A later part did not come: where the page ends for now, nothing can be scrolled to ask for it again. */
  let missed = false
  let running: Promise<boolean> | undefined

  async function ask(part: number): Promise<ApiReply<DiyPageReply>> {
    const params = { ...config.params, page: part }
    const answer = early && (await page.whileOpen(early))
    early = undefined
    if (answer) return answer
    return config.cached ? page.postCache(config.route, params) : page.post(config.route, params)
  }

  async function load(): Promise<boolean> {
    const mine = round
    const part = parts + 1
    parentData.refresh = true
    let reply = withFields(await ask(part), 'diy_page')
    const added = readComponents(reply.data.diy_page?.components)
    try {
      await loadWidgets(added.map((com) => com.name))
      if (part === 1 && isRefused(reply)) await config.own?.()
    } catch {
      reply = { ...reply, errcode: NO_ANSWER, message: lang('common.app.net_error') }
    }
    if (mine !== round) return false
    if (reply.errcode === 0) show(reply.data, added, part)
    else if (part === 1) fail(reply)
    missed = reply.errcode !== 0 && part > 1
    parentData.refresh = false
    return reply.errcode === 0
  }

  function show(data: DiyPageReply, added: DiyComponent[], part: number): void {
    if (part === 1) {
      components.value = added
      state.round = round
    } else components.value.push(...added)
    parts = part
    total = Number(data.page?.total_page) || 1
    state.status = 'ready'
    state.barColor = data.bgcolor
    page.page.view.barBackground = data.bgcolor
    page.page.view.barText = isWhite(data.color) ? 'white' : 'black'
    page.page.view.title = data.title
    setDefineTitle(data.title, page.page)
  }

  /** What is on screen stays, unless the mall itself says that there is no such page. */
  function fail(reply: ApiReply): void {
    state.message = reply.message
    if (isRefused(reply) && config.own) {
      state.status = 'refused'
      components.value = []
    } else if (state.status === 'waiting') state.status = 'failed'
    else if (state.status === 'ready') page.toast(reply.message)
  }

  /** Loads the next part, one at a time. True when it came. */
  function more(): Promise<boolean> {
    if (running) return running
    const mine = load().finally(() => {
      if (running === mine) running = undefined
    })
    return (running = mine)
  }

  /** Begins again with the first part. */
  function restart(): Promise<boolean> {
    round++
    running = undefined
    parts = 0
    total = 1
    return begin()
  }

  async function begin(): Promise<boolean> {
    const loaded = await more()
    if (loaded) page.after(AHEAD_MS, () => void fill())
    return loaded
  }

  /** Loads on while there is nothing to scroll yet. */
  async function fill(ahead = config.ahead): Promise<void> {
    const { scrollHeight = 0, clientHeight = 0 } = page.page.scroller ?? {}
    if (parts < total && (ahead || scrollHeight <= clientHeight) && (await more())) {
      await nextTick()
      await fill(false)
    }
  }

  function retry(): void {
    state.status = 'waiting'
    void begin()
  }

  /** Widgets renew themselves although all parts are there. */
  async function signal(): Promise<void> {
    parentData.refresh = true
    await nextTick()
    if (!running) parentData.refresh = false
  }

  async function arrive(): Promise<void> {
    const first = config.atShow?.()
    if (first === 'stop') return
    if (surroundings) stored.start()
    await page.setBasePanel()
    if (surroundings) void get_msg_count().then((count) => (parentData.redDotHide = !count))
    if (first === 'restart') await restart()
    else if (isReady) page.after(AHEAD_MS, () => void fill())
    else if (parts < total) await begin()
    else await signal()
    isReady = false
  }

  // The first part may be there before the page is: then nothing has to stand in for it.
  const ahead = takePreloadedHome(config.route)
  let isReady = Boolean(ahead?.data)
  let early = isReady ? undefined : ahead?.answer
  if (ahead?.data) show(ahead.data, readComponents(ahead.data.diy_page?.components), 1)

  const stored = useStoredPlaces()
  if (surroundings) {
    provideReferences(() => components.value)
    watch(stored.places, ({ city, location }) => Object.assign(parentData, { city, location }))
  }
  onShow(() => void arrive())
  onScroll((top) => {
    parentData.scrollTop = top
    if (state.status === 'ready' && parts < total) void more()
  })
  onPullDown(() => {
    page.after(PULL_MS, page.stopPullDown)
    if (config.pullDown === 'restart') void restart()
    else if (parts < total) void begin()
  })
  onShareRequest(() => ({
    title: lang(`${pageKey(page.page.path)}.page_title`) || getDefineTitle(page.page),
    path: getCurrentUrl('share', page.page),
  }))
  // Who had no network gets the page as soon as there is one again.
  const deaf = phone.device.onNetwork((type) => {
    if (type === 'none') return
    if (state.status === 'failed') retry()
    else if (state.status === 'ready') void (missed ? more() : signal())
  })
  onBeforeUnmount(deaf)

  return { components, parentData, state, retry, restart }
}
