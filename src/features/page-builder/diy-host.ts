import { nextTick, reactive, ref, shallowRef, watchEffect } from 'vue'
import type { ListStatus } from '@/components/list/paged-list'
import { failureOf, type Failure } from '@/components/record/record'
import { tryLoad } from '@/lazy'
import type { DiyComponent, DiyPageReply, DiyParentData } from '@/records/page-builder'
import type { ApiReply } from '@/records/reply'
import type { RouteFor, Sent } from '@/records/routes'
import { onPullDown, onScroll, onShareRequest, onShow } from '@/runtime/page'
import { isUnanswered, withFields } from '@/shell/http'
import { getDefineTitle, pageKey, setDefineTitle, setNavigatorTextLang } from '@/shell/language'
import { getCurrentUrl } from '@/shell/links'
import { get_msg_count } from '@/shell/messages'
import { usePage } from '@/shell/page'
import { toNumber } from '@/shell/values'
import { pageTitle } from '@/texts'
import { takePreloadedHome } from './home-preload'
import { readComponents } from './components'
import { provideReferences } from './references'
import { loadWidgets } from './registry'
import { useStoredPlaces } from './stored-places'

type DiyRoute = RouteFor<DiyPageReply>

export interface DiyHostConfig {
  /** Sends the page part by part. */
  route: DiyRoute
  /** What is sent besides the number of the part. */
  params?: Sent<DiyRoute>
  /** Cache replies for 30 minutes. */
  cached?: boolean
  /** What pulling the page down does: begin again with the first part, or load the next one. */
  pullDown?: 'restart' | 'more'
  /** The second part follows by itself. */
  ahead?: boolean
  /** Widgets are told the place, the city and unread messages, and can look each other up. */
  surroundings?: boolean
  /** Runs first at each show: `renew` begins again, since the city has changed, `stop` loads nothing this time. */
  atShow?: () => 'renew' | 'stop' | undefined
  /** Loads the code of the app's own page, which is shown when the status is `refused`. */
  own?: () => Promise<unknown>
}

export type DiyHost = ReturnType<typeof useDiyHost>

/** The wait before a page loads on by itself. Tests shorten it. */
export const ahead = { ms: 500 }
const PULL_MS = 1000

const isRefused = (reply: ApiReply) => reply.errcode !== 0 && !isUnanswered(reply)

const isWhite = (color: string) => /^(#fff(fff)?|white)$/i.test(color)

/** A page that the mall has composed. `DiyComponents` shows it. */
export function useDiyHost(config: DiyHostConfig) {
  const { surroundings = true } = config
  const page = usePage()
  const components = ref<DiyComponent[]>([])
  const parentData = reactive<DiyParentData>({})
  /** `waiting` for the first part · `refused`: the mall has no such page · `failed`: see `failure`. */
  const status = ref<'waiting' | 'ready' | 'refused' | 'failed'>('waiting')
  const failure = shallowRef<Failure>()
  const barColor = ref('')
  /** Changes when the page is reloaded, so that its widgets are created again. */
  const shownRound = ref(0)
  /** Whether there are further parts, in the words of a list. */
  const rest = ref<ListStatus>('loading')
  let parts = 0
  let total = 1
  let round = 0
  let running: Promise<boolean> | undefined

  async function request(part: number): Promise<ApiReply<DiyPageReply>> {
    const params = { ...config.params, page: part }
    const preloaded = early && (await page.whileOpen(early))
    early = undefined
    if (preloaded) return preloaded
    return config.cached ? page.postCache(config.route, params) : page.post(config.route, params)
  }

  const countLoad = () => (parentData.loads = (parentData.loads ?? 0) + 1)

  async function loadPart(part: number): Promise<boolean> {
    const mine = round
    parentData.refresh = true
    rest.value = 'loading'
    const answer = await request(part)
    const added = readComponents(answer.data.diy_page?.components)
    // Some malls answer with an empty page where they have none.
    const isNone = answer.errcode === 0 && part === 1 && config.own && !added.length
    const reply = isNone ? { ...answer, errcode: 1 } : withFields(answer, 'diy_page')
    await loadWidgets(added.map((com) => com.name))
    if (part === 1 && isRefused(reply) && config.own) await tryLoad(config.own)
    if (mine !== round) return false
    if (reply.errcode === 0) show(reply.data, added, part)
    else {
      if (part === 1) fail(reply)
      // A part that is there already is not missed.
      rest.value = part > parts ? 'failed' : restNow()
    }
    parentData.refresh = false
    if (!isUnanswered(reply)) countLoad()
    return reply.errcode === 0
  }

  function show(data: DiyPageReply, added: DiyComponent[], part: number): void {
    const { title = '', color = '', bgcolor = '' } = data
    if (part === 1) {
      components.value = added
      shownRound.value = round
    } else components.value.push(...added)
    parts = part
    total = toNumber(data.page?.total_page) || 1
    rest.value = restNow()
    status.value = 'ready'
    failure.value = undefined
    barColor.value = bgcolor
    page.view.barBackground = bgcolor
    page.view.barText = isWhite(color) ? 'white' : 'black'
    setDefineTitle(title, page.self)
    setNavigatorTextLang(page.self)
  }

  const restNow = () => (parts < total ? 'more' : 'noMore')

  /** What is on screen stays, unless the mall itself says that there is no such page. */
  function fail(reply: ApiReply): void {
    if (isRefused(reply) && config.own) {
      forget()
      status.value = 'refused'
      failure.value = undefined
      components.value = []
    } else if (status.value === 'waiting') {
      status.value = 'failed'
      failure.value = failureOf(reply)
    } else if (status.value === 'ready') page.toast(reply.message)
  }

  /** What is on screen no longer counts: the first part is missing until it comes. */
  function forget(): void {
    parts = 0
    total = 1
  }

  /** Loads one part at a time. True when it came. */
  function load(part: number): Promise<boolean> {
    if (running) return running
    const mine = loadPart(part).finally(() => {
      if (running === mine) running = undefined
    })
    return (running = mine)
  }

  const more = () => load(parts + 1)

  /** Begins again with the first part. Until that comes, the page is as it was. */
  function restart(): Promise<boolean> {
    round++
    running = undefined
    return begin(1)
  }

  /** Begins again, now or as soon as the mall can be reached: what is on screen is another city's. */
  function renew(): Promise<boolean> {
    forget()
    return restart()
  }

  async function begin(part = parts + 1): Promise<boolean> {
    const loaded = await load(part)
    if (loaded) follow()
    return loaded
  }

  const next = () => rest.value === 'more' && void more()

  /** The second part of some pages comes by itself. */
  function follow(): void {
    if (config.ahead) page.after(ahead.ms, next)
  }

  function retry(): void {
    status.value = 'waiting'
    failure.value = undefined
    void begin()
  }

  /** Tells the widgets to refresh when there is no further part to load. */
  async function signal(): Promise<void> {
    parentData.refresh = true
    await nextTick()
    if (!running) parentData.refresh = false
  }

  async function arrive(): Promise<void> {
    const first = config.atShow?.()
    if (first === 'stop') return
    await page.setBasePanel()
    if (surroundings) void get_msg_count().then((count) => (parentData.redDotHide = !count))
    if (first === 'renew') await renew()
    else if (isReady) follow()
    else if (parts < total) await begin()
    else {
      await signal()
      countLoad()
    }
    isReady = false
  }

  // With a preloaded first part the page is drawn without a skeleton.
  const preloaded = takePreloadedHome(config.route)
  let isReady = Boolean(preloaded?.data)
  let early = isReady ? undefined : preloaded?.reply
  if (preloaded?.data) show(preloaded.data, readComponents(preloaded.data.diy_page?.components), 1)

  if (surroundings) {
    provideReferences(() => components.value)
    const { city, location } = useStoredPlaces()
    watchEffect(() => Object.assign(parentData, { city: city.value, location: location.value }))
  }
  onShow(() => void arrive())
  onScroll((top) => {
    parentData.scrollTop = top
    next()
  })
  onPullDown(() => {
    if (config.pullDown === 'restart') void restart()
    else if (parts < total) void begin()
    return new Promise<void>((resolve) => page.after(PULL_MS, resolve))
  })
  onShareRequest(() => ({
    title: pageTitle(pageKey(page.path)) || getDefineTitle(page.self),
    path: getCurrentUrl('share', page.self),
  }))
  page.whenOnline(() => status.value === 'ready' && rest.value === 'failed' && void more())

  return { components, parentData, status, failure, rest, barColor, shownRound, retry, renew, more }
}
