/** A page as the browser's history keeps it. */
export interface SavedPage {
  id: string
  url: string
}

interface Listener {
  depth(): number
  /** True when something on screen has used the back press up. */
  holdBack(): boolean
  restore(pages: SavedPage[]): void
}

const base = import.meta.env.BASE_URL.replace(/\/$/, '')

/**
 * Every history entry carries the whole page stack as it was then, so that back, forward and a reload can
 * put it up again. `history.go` answers late, so steps queue behind one another.
 */
let running: Promise<void> | undefined
let arrived: (() => void) | undefined
let listener: Listener | undefined

function queue(step: () => void | Promise<void>): void {
  if (!running) {
    const result = step()
    if (result) track(result)
    return
  }
  track(running.then(step))
}

function track(step: Promise<void>): void {
  const tracked = step.then(() => {
    if (running === tracked) running = undefined
  })
  running = tracked
}

function travel(steps: number): Promise<void> {
  return new Promise((resolve) => {
    const giveUp = setTimeout(done, 1000)
    function done(): void {
      clearTimeout(giveUp)
      arrived = undefined
      resolve()
    }
    arrived = done
    history.go(steps)
  })
}

function write(method: 'pushState' | 'replaceState', pages: SavedPage[]): void {
  history[method]({ pages }, '', base + (pages.at(-1)?.url ?? '/'))
}

export function pushEntry(pages: SavedPage[]): void {
  queue(() => write('pushState', pages))
}

export function replaceEntry(pages: SavedPage[]): void {
  queue(() => write('replaceState', pages))
}

export function goBack(steps: number): void {
  queue(() => travel(-steps))
}

/** Back to the first entry, which then stands for `pages`. */
export function rewindTo(depth: number, pages: SavedPage[]): void {
  if (depth > 0) queue(() => travel(-depth))
  replaceEntry(pages)
}

function onPopState(event: PopStateEvent): void {
  if (arrived) return arrived()
  const pages = (event.state as { pages?: SavedPage[] } | null)?.pages
  if (!pages || !listener) return
  const back = listener.depth() - pages.length
  if (back > 0 && listener.holdBack()) {
    queue(() => travel(back))
    return
  }
  listener.restore(pages)
}

export function listenToHistory(to: Listener): void {
  listener = to
  window.addEventListener('popstate', onPopState)
}

/** What the browser remembers of this entry, and the page that its address names. */
export function presentEntry(): { address: string; pages: SavedPage[] | undefined } {
  const { pathname, search } = location
  const inside = pathname.startsWith(`${base}/`) ? pathname.slice(base.length) : pathname
  return { address: inside + search, pages: (history.state as { pages?: SavedPage[] } | null)?.pages }
}

/** Resolves when the browser's history has caught up with the app. */
export async function historySettled(): Promise<void> {
  while (running) await running
}
