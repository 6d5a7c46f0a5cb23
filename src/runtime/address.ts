/** A page as the browser's history keeps it. */
export interface SavedPage {
  id: string
  url: string
}

/** What an entry of the history holds: all pages that were open, so that forward and a reload find them. */
export interface Entry {
  pages: SavedPage[]
  /** Something on screen may use up a back press, which then needs an entry of its own to leave. */
  mayHoldBack?: boolean
}

interface Stack {
  present(): Entry
  /** True when something on screen has used the back press up. */
  holdBack(): boolean
  /** Closes the pages above the first `count`. */
  keep(count: number): void
  restore(pages: SavedPage[]): void
}

/** Leaves for another entry; `history.go` answers late. */
interface Trip {
  to: number
  over: Promise<void>
  end(): void
}

const base = import.meta.env.BASE_URL.replace(/\/$/, '')
let stack: Stack | undefined
let trip: Trip | undefined
/** A back press is being followed: the entries above are still there. */
let returning = false
/** For each level, the length of the history just after its entry was added. */
const lengths = new Map<number, number>()

/** The n-th entry of the app has the level n; an entry that is not the app's has 0. */
function level(entry: Partial<Entry> | null): number {
  return (entry?.pages?.length ?? 0) + (entry?.mayHoldBack ? 1 : 0)
}

function travel(to: number): void {
  const steps = to - level(history.state as Entry)
  if (!steps) return
  let resolve = () => {}
  const over = new Promise<void>((done) => (resolve = done))
  const giveUp = setTimeout(() => {
    trip?.end()
    if (stack) write('replaceState', stack.present())
  }, 1000)
  const end = () => {
    clearTimeout(giveUp)
    trip = undefined
    resolve()
  }
  trip = { to, over, end }
  go(steps, to)
}

/** `history.go` also counts the steps that were taken inside a web frame; the Navigation API counts only ours. */
function go(steps: number, to: number): void {
  const { navigation } = window as { navigation?: Navigation }
  const here = navigation?.currentEntry
  const target = here && navigation.entries()[here.index + steps]
  if (!target) return history.go(withFrameSteps(steps, to))
  const { committed, finished } = navigation.traverseTo(target.key)
  // A trip that is cut short ends by its timer.
  void Promise.allSettled([committed, finished])
}

/**
 * Counts the way back to a level without the Navigation API. Browsers do not tell where in the history we are, but
 * a new entry is always the last one. A full history drops its oldest entries: the count is then too short, never
 * too long.
 */
function withFrameSteps(steps: number, to: number): number {
  const lengthAbove = lengths.get(to + 1)
  if (steps > 0 || !window.frames.length || !lengthAbove) return steps
  history.pushState(history.state, '')
  return Math.min(steps, lengthAbove - history.length) - 1
}

function write(method: 'pushState' | 'replaceState', entry: Entry): void {
  history[method](entry, '', base + entry.pages.at(-1)!.url)
  if (method === 'pushState') lengths.set(level(entry), history.length)
}

/**
 * Brings the browser's history to what is open now. Entries further down may be out of date: they are put right
 * when one comes back to them.
 */
export function updateHistory(): void {
  if (!stack || trip) return
  const wanted = stack.present()
  const to = level(wanted)
  const now = level(history.state as Entry)
  // On the way back no tap can make a new entry, but the next one was made by a tap.
  if (now > to || (now < to && returning)) return travel(to)
  const entry = (n: number): Entry => (n === to ? wanted : { pages: wanted.pages.slice(0, n) })
  if (!now || now === to) write('replaceState', entry(now || 1))
  for (let next = (now || 1) + 1; next <= to; next++) write('pushState', entry(next))
}

function onPopState({ state }: PopStateEvent): void {
  const at = level(state as Entry)
  if (!stack || !at) return
  if (trip) {
    if (at > trip.to) return
    const arrived = at === trip.to
    trip.end()
    if (arrived) return updateHistory()
  }
  if (at >= level(stack.present())) return stack.restore((state as Entry).pages)
  returning = true
  try {
    if (stack.holdBack()) updateHistory()
    else stack.keep(at)
  } finally {
    returning = false
  }
}

/** From now on the history follows these pages, and they follow the browser's back and forward. */
export function followPages(pages: Stack | undefined): void {
  trip?.end()
  lengths.clear()
  stack = pages
  window.addEventListener('popstate', onPopState)
}

/** What the browser remembers of this entry, and the page that its address names. */
export function presentEntry(): { address: string; pages: SavedPage[] | undefined } {
  const { pathname, search } = location
  const inside = pathname.startsWith(`${base}/`) ? pathname.slice(base.length) : pathname
  return { address: inside + search, pages: (history.state as Entry | null)?.pages }
}

/** Resolves when the browser's history has caught up with the app. */
export async function historySettled(): Promise<void> {
  while (trip) await trip.over
}
