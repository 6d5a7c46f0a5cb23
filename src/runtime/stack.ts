import { shallowReactive, shallowRef } from 'vue'
import { goBack, listenToHistory, pushEntry, replaceEntry, rewindTo, type SavedPage } from './address'
import { Page } from './page'
import { homePath, isTabPath, pageTable } from './page-table'
import { readUrl } from './url'

const SLIDE_MS = 260

/** The open pages, the visible one last. The first is a tab page or stands alone. */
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

function change(next: Page[]): void {
  const before = topPage()
  const closed = stack.filter((page) => !next.includes(page) && tabs.get(page.path) !== page)
  stack.splice(0, stack.length, ...next)
  const top = topPage()!
  if (before && before !== top) {
    before.hide()
    sliding.value = before.gone || closed.includes(before) ? undefined : before
    clearTimeout(slideTimer)
    slideTimer = setTimeout(() => (sliding.value = undefined), SLIDE_MS)
  }
  for (const page of closed) page.close()
  top.view.awake = true
  if (before !== top) top.show()
}

function saved(): SavedPage[] {
  return stack.map((page) => ({ id: page.id, url: page.url }))
}

/** Opens a page above the present one. A path outside the table, or a tab page, is refused. */
export function navigateTo(url: string): boolean {
  const target = find(url)
  if (!target || isTabPath(target.path)) return false
  change([...stack, pageFor(target.path, target.query)])
  pushEntry(saved())
  return true
}

/** Puts a page in place of the present one. */
export function redirectTo(url: string): boolean {
  const target = find(url)
  if (!target || isTabPath(target.path)) return false
  change([...stack.slice(0, -1), pageFor(target.path, target.query)])
  replaceEntry(saved())
  return true
}

export function switchTab(url: string): boolean {
  const target = find(url)
  if (!target || !isTabPath(target.path)) return false
  const depth = stack.length - 1
  change([pageFor(target.path, target.query)])
  rewindTo(depth, saved())
  return true
}

/** Closes all pages, the tabs too, and opens one. */
export function reLaunch(url: string): boolean {
  const target = find(url)
  if (!target) return false
  const depth = stack.length - 1
  const old = [...tabs.values()]
  tabs.clear()
  change([pageFor(target.path, target.query)])
  for (const page of old) page.close()
  rewindTo(depth, saved())
  return true
}

/**
 * The pages beneath the top one start anew when they are next seen: what they hold is somebody else's. Those
 * that `stays` names do not.
 */
export function renewPagesBeneath(stays: (page: Page) => boolean): void {
  const old = new Set([...tabs.values(), ...stack].filter((page) => page !== topPage() && !stays(page)))
  for (const page of old) {
    tabs.delete(page.path)
    page.close()
  }
  stack.splice(
    0,
    stack.length,
    ...stack.map((page) => (old.has(page) ? pageFor(page.path, page.query) : page)),
  )
  replaceEntry(saved())
}

/** Goes back `count` pages; with nothing beneath, to the home tab. */
export function navigateBack(count = 1): void {
  const steps = Math.min(count, stack.length - 1)
  if (count <= 0) return
  if (steps === 0) {
    if (topPage()?.path !== homePath) switchTab(`/${homePath}`)
    return
  }
  change(stack.slice(0, -steps))
  goBack(steps)
}

/** What the back arrow does: the page may have its own idea. */
export function pressBack(): void {
  if (!heldBack()) navigateBack()
}

const backGuards = new Set<() => boolean>()

/** Something above the pages, such as a dialog, that a back press closes first. */
export function guardBack(close: () => boolean): () => void {
  backGuards.add(close)
  return () => void backGuards.delete(close)
}

function heldBack(): boolean {
  for (const close of [...backGuards].reverse()) if (close()) return true
  return topPage()?.call('back').includes(true) ?? false
}

/** Opens any page of the table the way it wants to be opened. */
export function openPage(url: string): boolean {
  const target = find(url)
  return target ? (isTabPath(target.path) ? switchTab(url) : navigateTo(url)) : false
}

function restore(entries: SavedPage[]): void {
  const next: Page[] = []
  for (const { id, url } of entries) {
    const known = stack.find((page) => page.id === id)
    const target = known ? undefined : find(url)
    if (known) next.push(known)
    else if (target) next.push(pageFor(target.path, target.query, id))
  }
  if (next.length) change(next)
}

/** Opens what the browser's address asks for: after a reload all the pages that were open. */
export function openFirstPages(address: string, entries: SavedPage[] | undefined): void {
  listenToHistory({
    depth: () => stack.length,
    holdBack: heldBack,
    restore,
  })
  if (entries?.length) restore(entries)
  if (stack.length) return
  const target = find(address)
  const home = pageFor(homePath, {})
  if (!target || isTabPath(target.path)) {
    change([target ? pageFor(target.path, target.query) : home])
    replaceEntry(saved())
    return
  }
  const page = pageFor(target.path, target.query)
  replaceEntry([{ id: home.id, url: home.url }])
  change([home, page])
  pushEntry(saved())
}

/** Forgets all pages: for a new run of the app in the same document. */
export function closeAllPages(): void {
  for (const page of [...stack, ...tabs.values()]) page.close()
  stack.splice(0)
  tabs.clear()
  sliding.value = undefined
  backGuards.clear()
}
