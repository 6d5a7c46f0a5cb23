import { getCurrentScope, onScopeDispose } from 'vue'
import type { AppInfo } from '@/records/app'
import type { ApiReply } from '@/records/reply'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { reading } from '@/runtime/feedback'
import { thisPage, type Page } from '@/runtime/page'
import { onReconnect } from '@/runtime/network'
import { followRun, unless } from '@/runtime/run'
import { navigateTo, openPage, redirectTo, switchTab, topPage, whenOnTop } from '@/runtime/stack'
import { followTap } from '@/runtime/taps'
import { useTexts } from '@/texts'
import { lacksInfo, setAuthPanel, setBasePanel, whenSignedOut } from './guards'
import { atRest, isUnanswered, post, postCache, postOnce } from './http'
import { back } from './links'
import { toast } from './messages'

const t = useTexts('common.app')

/**
 * The page that a component stands on, and all that it may start. What is started here ends with the page:
 * replies and timers of a page that is gone reach nobody, and a page moves the app only while it is on top.
 */
export function usePage(): PageScope {
  const page = thisPage()
  const scope = scopes.get(page) ?? pageScope(page)
  scopes.set(page, scope)
  return scope
}

/** The many components of a page share one. */
const scopes = new WeakMap<Page, PageScope>()

export type PageScope = ReturnType<typeof pageScope>

function pageScope(page: Page) {
  const options = {
    onSignedOut: () => whenSignedOut(page),
    // The page that has replaced it sends the same requests.
    isObsolete: () => page.gone && lacksInfo(page) && !page.touched,
  }
  const onTop = <A extends unknown[]>(go: (...args: A) => unknown) => {
    return (...args: A): void => {
      if (!page.gone && page === topPage()) go(...args)
    }
  }
  /** A covered page gives up its place when it is next seen. */
  const onceOnTop = <A extends unknown[]>(go: (...args: A) => unknown) => {
    return (...args: A): void => whenOnTop(page, () => go(...args))
  }
  /** The same promise, but never settled once the page is gone. */
  const whileOpen = <T>(promise: Promise<T>): Promise<T> => unless(() => page.gone, promise)
  const isClosed = followRun()
  /** Sends nothing more once the app has been closed. */
  const send = <T>(ask: () => Promise<T>): Promise<T> => (isClosed() ? new Promise(() => undefined) : ask())

  /** `whileOpen` for replies: whoever has left a form while it was sent still hears of a refusal or a doubt. */
  function reported<T>(coming: Promise<ApiReply<T>>): Promise<ApiReply<T>> {
    const isForm = page.sending
    void coming.then((reply) => {
      if (reply.errcode !== 0 && isForm && page.sending && page.gone)
        toast(isUnanswered(reply) ? t.maybe_done : reply.message)
    })
    return whileOpen(coming)
  }

  const retries = new Set<() => void>()
  const retry = () => retries.forEach((run) => run())
  /** The network came back while another page was on top. */
  let isLate = false
  const stopListening = onReconnect(() => (page.shown ? retry() : (isLate = true)))
  page.on('unload', stopListening)
  page.on('show', async () => {
    if (!isLate) return
    // The page loads most things anew by itself.
    await atRest()
    if (!isLate || !page.shown) return
    isLate = false
    retry()
  })

  return {
    /** The page itself, for what is rarely needed of it. */
    self: page,
    path: page.path,
    /** What the page was opened with; a tab page may be opened again with something else. */
    get query() {
      return page.query
    },
    /** The title, and what else is drawn around the page. */
    view: page.view,
    get shown() {
      return page.shown
    },
    /** Somebody has typed something on it, which must not be lost. */
    get typed() {
      return page.typed
    },
    set typed(typed: boolean) {
      page.typed = typed
    },
    scrollTo: (top: number, smooth?: boolean) => page.scrollTo(top, smooth),
    isTop: () => page === topPage(),
    /**
     * For a reply that would open, close or choose something: the check is true while the page is in front and nothing
     * else has been tapped since.
     */
    followTap(): () => boolean {
      const isLast = followTap()
      return () => page === topPage() && isLast()
    },

    post: <R extends RouteName, P extends Sent<R>>(
      route: R,
      params?: Sent<R, P>,
    ): Promise<ApiReply<Routes[R]>> => send(() => reported(post(route, params, options))),
    reported,
    postCache: <R extends RouteName, P extends Sent<R>>(
      route: R,
      params?: Sent<R, P>,
      minutes?: number,
      force?: boolean | Sent<R>,
    ) => send(() => whileOpen(postCache(route, params, minutes, force, options))),
    postOnce: <R extends RouteName, P extends Sent<R>>(route: R, params?: Sent<R, P>, force?: boolean) =>
      send(() => whileOpen(postOnce(route, params, force, options))),
    whileOpen,

    /** Guards the page; `await` it before loading. Without the user that it needs nothing follows. */
    setBasePanel: (showTitle?: boolean): Promise<AppInfo> => whileOpen(setBasePanel(showTitle, page)),
    setAuthPanel: (showTitle?: boolean): Promise<AppInfo> => whileOpen(setAuthPanel(showTitle, page)),

    navigateTo: onTop(navigateTo),
    redirectTo: onceOnTop(redirectTo),
    switchTab: onTop(switchTab),
    openPage: onTop(openPage),
    back: onceOnTop(back),

    /**
     * A message only for those who are still on the page. `then` follows 2 s later, unless the page is gone; both wait
     * until a covered page is seen.
     */
    toast(text: string, then?: () => void): void {
      if (!then) return onTop(toast)(text)
      onceOnTop(() => {
        toast(text)
        setTimeout(() => page.gone || then(), reading.ms)
      })()
    },
    /** Runs once after `ms`, unless the page is gone. */
    after(ms: number, run: () => void): () => void {
      const timer = setTimeout(() => !page.gone && run(), ms)
      return () => clearTimeout(timer)
    },
    /** Runs every `ms` until the page is gone. */
    every(ms: number, run: () => void): () => void {
      const timer = setInterval(() => (page.gone ? clearInterval(timer) : run()), ms)
      page.on('unload', () => clearInterval(timer))
      return () => clearInterval(timer)
    },
    /** Runs when there is a network again, but not before the page is seen: for what had failed without one. */
    whenOnline(run: () => void): void {
      retries.add(run)
      if (getCurrentScope()) onScopeDispose(() => retries.delete(run))
    },
  }
}
