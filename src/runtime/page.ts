import { inject, onBeforeUnmount, reactive, shallowReactive, type InjectionKey } from 'vue'
import type { Retry } from '@/lazy'
import type { PageRow, WindowOptions } from './page-table'
import { buildUrl, type PageUrl, type Query } from './url'

interface ShareContent {
  title?: string
  path?: string
  image?: string
}

interface Hooks {
  show(): void
  hide(): void
  unload(): void
  pullDown(): unknown
  scroll(top: number): void
  barButton(): void
  /** Gives true when the page has dealt with the back press itself. */
  back(): boolean | void
  share(): ShareContent
}

type HookSets = { [H in keyof Hooks]: Set<Hooks[H]> }

let pages = 0

/** One open page: its address, its window and what has been asked to happen with it. */
export class Page {
  /** Stays the same after a reload, so that the page finds what it has stored. */
  readonly id: string
  /** Tells it from a page that it replaces under the same id. */
  readonly key = Symbol()
  readonly path: PageRow['path']
  readonly theme: PageRow['theme']
  readonly window: WindowOptions
  query: Query
  /** What the frame draws; everything here may change while the page is open. */
  readonly view = reactive({
    /** Mounted; pages restored beneath the top one sleep until they are seen. */
    awake: false,
    title: '',
    barBackground: '',
    barText: 'black' as WindowOptions['barText'],
    refreshing: false,
  })
  /** Its components whose code did not come. */
  readonly missing = shallowReactive(new Set<Retry>())
  scroller: HTMLElement | undefined
  scrollTop = 0
  mounted = false
  gone = false
  shown = false
  /** Somebody has typed something on it. */
  typed = false
  /** A form of it is on its way to the mall. */
  sending = false
  /** Somebody has tapped one of its controls, other than to try a failed load again. */
  tapped = false
  /** The page beneath had been touched. Safari's back key passes by the history's entries of all other pages. */
  openedByTap = false
  private hooks: HookSets = {
    show: new Set(),
    hide: new Set(),
    unload: new Set(),
    pullDown: new Set(),
    scroll: new Set(),
    barButton: new Set(),
    back: new Set(),
    // The document's title follows it.
    share: shallowReactive(new Set()),
  }

  constructor(row: PageRow, query: Query, id = `${Date.now().toString(36)}-${++pages}`) {
    this.id = id
    this.path = row.path
    this.theme = row.theme
    this.window = row.window
    this.query = query
    this.view.barBackground = row.window.barBackground
    this.view.barText = row.window.barText
  }

  /** The page's address inside the app, with its query. */
  get url(): PageUrl {
    return buildUrl(`/${this.path}`, this.query)
  }

  on<H extends keyof Hooks>(hook: H, run: Hooks[H]): () => void {
    this.hooks[hook].add(run)
    return () => void this.hooks[hook].delete(run)
  }

  get touched(): boolean {
    return this.typed || this.tapped
  }

  has(hook: keyof Hooks): boolean {
    return this.hooks[hook].size > 0
  }

  call<H extends keyof Hooks>(hook: H, ...args: Parameters<Hooks[H]>): ReturnType<Hooks[H]>[] {
    const run = [...this.hooks[hook]] as ((...args: Parameters<Hooks[H]>) => ReturnType<Hooks[H]>)[]
    return run.map((hook) => hook(...args))
  }

  show(): void {
    if (this.shown || !this.mounted || this.gone) return
    this.shown = true
    this.call('show')
  }

  hide(): void {
    if (!this.shown) return
    this.shown = false
    this.call('hide')
  }

  close(): void {
    if (this.gone) return
    this.hide()
    this.gone = true
    this.call('unload')
  }

  /** A page that is not seen comes back there. */
  scrollTo(top: number, smooth = false): void {
    this.scrollTop = top
    this.scroller?.scrollTo({ top, behavior: smooth ? 'smooth' : 'instant' })
  }
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that a component stands on. */
export function thisPage(): Page {
  const page = inject(pageKey)
  if (!page) throw new Error('This component stands on no page')
  return page
}

function hook<H extends keyof Hooks>(name: H) {
  return (run: Hooks[H]): void => {
    onBeforeUnmount(thisPage().on(name, run))
  }
}

/** Each time the page comes to the top or the app to the front, the first time right after loading. */
export const onShow = hook('show')
export const onHide = hook('hide')
/** The user pulled the page down. The page springs back when what this gives has settled. */
export const onPullDown = hook('pullDown')
export const onScroll = hook('scroll')
export const onBarButton = hook('barButton')
/** The back arrow or key; give true to stay on the page. */
export const onBackPress = hook('back')
/** What the page shares; it also fills the document's title, canonical address and picture. No side effects. */
export const onShareRequest = hook('share')
