import { shallowReactive, shallowRef } from 'vue'
import { followPages, updateHistory, type Entry, type SavedPage } from './address'
import { Page } from './page'
import { homePath, isTabPath, pageTable } from './page-table'
import { screenChanged } from './stray-taps'
import { goneOn } from './taps'
import { readUrl, type PageUrl } from './url'

const SLIDE_MS = 260

/** The open pages, the visible one last. The first is always a tab page, so that back leads somewhere. */
const stack = shallowReactive<Page[]>([])
/** Tab pages stay alive side by side once they have been opened. */
const tabs = shallowReactive(new Map<string, Page>())
/** The page that is being covered or uncovered right now, still to be seen. */
const sliding = shallowRef<Page>()
let slideTimer: ReturnType<typeof setTimeout> | undefined

export function openPages(): readonly Page[] {
  return stack
}

export function tabPages(): Iterable<Page> {
  return tabs.values()
}

export function topPage(): Page | undefined {
  return stack.at(-1)
}

export function isVisible(page: Page): boolean {
  return page === stack.at(-1) || page === sliding.value
}

function find(url: string): { path: string; query: Record<string, string> } | undefined {
  const { path, query } = readUrl(url)
  const plain = path.replace(/^\/+/, '')
  if (pageTable.has(plain)) return { path: plain, query }
  if (path.startsWith('/')) return undefined
  const folder = topPage()?.path.replace(/[^/]*$/, '') ?? ''
  return pageTable.has(folder + plain) ? { path: folder + plain, query } : undefined
}

function pageFor(path: string, query: Record<string, string>, id?: string): Page {
  const row = pageTable.get(path)!
  if (!isTabPath(path)) return new Page(row, query, id)
  let page = tabs.get(path)
  if (!page) tabs.set(path, (page = new Page(row, query)))
  else if (Object.keys(query).length) page.query = query
  return page
}

function change(pages: Page[]): void {
  const next = isTabPath(pages[0]!.path) ? pages : [pageFor(homePath, {}), ...pages]
  const before = topPage()
  const closed = stack.filter((page) => !next.includes(page) && tabs.get(page.path) !== page)
  stack.splice(0, stack.length, ...next)
  const top = topPage()!
  if (before && before !== top) {
    screenChanged()
    goneOn()
    before.hide()
    // One tab takes the place of another at once.
    const slides = !closed.includes(before) && !(isTabPath(before.path) && isTabPath(top.path))
    sliding.value = slides ? before : undefined
    clearTimeout(slideTimer)
    slideTimer = setTimeout(() => (sliding.value = undefined), SLIDE_MS)
  }
  for (const page of closed) page.close()
  top.view.awake = true
  if (before !== top) top.show()
  updateHistory()
}

function present(): Entry {
  const pages = stack.map(({ id, url }) => ({ id, url }))
  const top = topPage()!
  // The page's own hooks have nothing to keep before somebody has touched it.
  const mayHoldBack = topGuard() !== undefined || (top.touched && top.has('back'))
  return { pages, mayHoldBack: mayHoldBack && !top.openedByTap }
}

function openAbove(count: number, url: PageUrl): boolean {
  const target = find(url)
  if (!target || isTabPath(target.path)) return false
  const page = pageFor(target.path, target.query)
  // A page that takes the place of another has its entry in the browser's history, too.
  page.openedByTap = stack[count]?.openedByTap ?? topPage()?.touched ?? false
  change([...stack.slice(0, count), page])
  return true
}

/** For what a page does to its own place: runs at once, or when the covered page is next seen. */
export function whenOnTop(page: Page, run: () => unknown): void {
  if (page === topPage()) return void run()
  const stop = page.on('show', () => {
    stop()
    if (page === topPage()) run()
  })
}

/** Opens a page above the present one. A path outside the table, or a tab page, is refused. */
export const navigateTo = (url: PageUrl): boolean => openAbove(stack.length, url)

/** Puts a page in place of the present one. */
export const redirectTo = (url: PageUrl): boolean => openAbove(stack.length - 1, url)

export function switchTab(url: PageUrl): boolean {
  const target = find(url)
  if (!target || !isTabPath(target.path)) return false
  change([pageFor(target.path, target.query)])
  return true
}

/** Pages start anew when they are next seen, as they hold somebody else's data; except those that `stays` names. */
export function renewPages(stays: (page: Page) => boolean, { keepIds = false } = {}): void {
  const old = new Set([...tabs.values(), ...stack].filter((page) => !stays(page)))
  for (const page of old) {
    tabs.delete(page.path)
    page.close()
  }
  const renewed = (page: Page) => pageFor(page.path, page.query, keepIds ? page.id : undefined)
  change(stack.map((page) => (old.has(page) ? renewed(page) : page)))
}

export function renewPagesBeneath(stays: (page: Page) => boolean): void {
  renewPages((page) => page === topPage() || stays(page))
}

/** Goes back `count` pages; with nothing beneath, to the home tab. */
export function navigateBack(count = 1): void {
  if (count <= 0) return
  const left = Math.max(1, stack.length - count)
  if (left < stack.length) change(stack.slice(0, left))
  else switchTab(`/${homePath}`)
}

/** Handles the back arrow, unless the page's `onBackPress` does. */
export function pressBack(): void {
  if (!heldBack()) navigateBack()
}

interface BackGuard {
  close(): void
  /** The page that it lies above; without one it lies above them all. */
  page?: Page
}

const guards = new Set<BackGuard>()

/** Something above the pages, such as a dialog, that a back press closes first. Gives what to do when it is gone. */
export function guardBack(close: () => void, page?: Page): () => void {
  const guard = { close, page }
  const changed = () => {
    if (!page || page === topPage()) screenChanged()
    updateHistory()
  }
  guards.add(guard)
  changed()
  return () => {
    guards.delete(guard)
    changed()
  }
}

function topGuard(): BackGuard | undefined {
  const all = [...guards]
  return all.findLast((guard) => !guard.page) ?? all.findLast((guard) => guard.page === topPage())
}

function heldBack(): boolean {
  const guard = topGuard()
  if (guard?.page) goneOn()
  guard?.close()
  return guard !== undefined || (topPage()?.call('back').includes(true) ?? false)
}

/** Opens any page of the table the way it wants to be opened. */
export const openPage = (url: PageUrl): boolean => switchTab(url) || navigateTo(url)

function restore(entries: SavedPage[]): void {
  const next = entries.flatMap(({ id, url }) => {
    const target = find(url)
    const known = stack.find((page) => page.id === id)
    return known ?? (target ? pageFor(target.path, target.query, id) : [])
  })
  if (next.length) change(next)
}

/**
 * Opens what the browser's address asks for: after a reload all the pages that were open. The browser's Forward
 * does not bring back a page that `isOver` names.
 */
export function openFirstPages(
  address: string,
  entries: SavedPage[] | undefined,
  isOver: (path: string) => boolean,
): void {
  const refused = ({ id, url }: SavedPage) =>
    isOver(readUrl(url).path) && stack.every((page) => page.id !== id)
  followPages({
    present,
    holdBack: heldBack,
    keep: (count) => navigateBack(Math.max(1, stack.length - count)),
    restore: (pages) => (pages.some(refused) ? updateHistory() : restore(pages)),
  })
  if (entries) restore(entries)
  if (stack.length) return
  const { path, query } = find(address) ?? { path: homePath, query: {} }
  change([pageFor(path, query)])
}

/** Forgets all pages: for a new run of the app in the same document. */
export function closeAllPages(): void {
  followPages(undefined)
  for (const page of [...stack, ...tabs.values()]) page.close()
  stack.splice(0)
  tabs.clear()
  sliding.value = undefined
  guards.clear()
}
