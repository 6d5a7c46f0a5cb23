import { ref, shallowRef, watch } from 'vue'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { usePagedList, type PagedListOptions, type PagedRows } from './paged-list'

export interface TabbedListOptions<R extends RouteName, T, C> {
  /** One code for each tab, in their order. */
  tabs: readonly C[]
  /** How the rows of a tab are fetched, and what tells them apart. */
  fetch: (tab: C) => PagedListOptions<R, T> & { id: (row: T) => unknown }
  /** The number beside the name of `tab`, from a reply for the tab `requested`; without one the former stays. */
  countOf?: (data: Routes[R], tab: C, requested: C) => number | undefined
  /** Sends `total` even without `countOf`. */
  sendsTotal?: boolean
}

/** A reload fetches as many rows as were shown, up to this number. */
const MOST_RENEWED = 200

/**
 * Wraps a list so that a reload replaces the shown rows page by page and the scroll position stays.
 */
export function steady<T>(list: PagedRows<T>, id: (row: T) => unknown): PagedRows<T> {
  const rows = shallowRef<T[]>([])
  /** The rows from before the reload; those below the new rows stay on screen. */
  let former: T[] = []
  const reloads = latestOnly()

  function show(): void {
    if (list.status.value === 'noMore') former = []
    const now = new Set(list.rows.value.map(id))
    rows.value = [...list.rows.value, ...former.slice(former.findLastIndex((row) => now.has(id(row))) + 1)]
  }
  watch([list.rows, list.status], show, { flush: 'sync' })

  /** `begin` requests the first page. */
  async function renew(begin: () => Promise<void>, clear = false): Promise<void> {
    const isLatest = reloads.begin()
    former = clear ? [] : rows.value
    const wanted = Math.min(former.length, MOST_RENEWED)
    await begin()
    while (isLatest() && list.status.value === 'more' && list.rows.value.length < wanted) await list.more()
    if (!isLatest() || list.status.value === 'failed') return
    former = []
    show()
  }

  function change(edit: (rows: T[]) => T[]): void {
    former = edit(former)
    list.change(edit)
  }

  return {
    ...list,
    rows,
    reload: (clear?: boolean) => renew(() => list.reload(clear), clear),
    refresh: () => renew(list.refresh),
    change,
  }
}

/** A list that is loaded anew while it is on screen, such as each time its page is shown. */
export function useSteadyList<R extends RouteName, T, P extends Sent<R> = Sent<R>>(
  options: PagedListOptions<R, T, P> & { id: (row: T) => unknown },
  page = usePage(),
): PagedRows<T> {
  return steady(usePagedList(options, page) as PagedRows<T>, options.id)
}

/**
 * Paged lists side by side, each kept as it is while another one is shown. With `countOf` the mall counts the
 * rows of all tabs for a request with `total` 1, which happens once after each start.
 */
export function useTabbedList<R extends RouteName, T, C>(options: TabbedListOptions<R, T, C>) {
  const current = ref(0)
  let counted = false

  const tabs = options.tabs.map((code) => {
    const fetch = options.fetch(code)
    const count = ref(0)
    const paged = usePagedList<R, T>({
      ...fetch,
      params: (page) => {
        const total = options.countOf || options.sendsTotal ? Number(!counted) : undefined
        return { ...fetch.params?.(page), total } as Sent<R>
      },
      onData(data, page) {
        if (outdated.has(code)) return
        counted = true
        for (const tab of tabs) tab.count.value = options.countOf?.(data, tab.code, code) ?? tab.count.value
        fetch.onData?.(data, page)
      },
    })
    return { code, count, list: steady(paged as PagedRows<T>, fetch.id) }
  })
  /** Tabs that start anew when they are next seen. */
  const outdated = new Set<C>(options.tabs)

  /** The list of the open tab, which starts anew now. */
  function renewed(): PagedRows<T> {
    const tab = tabs[current.value]!
    outdated.delete(tab.code)
    return tab.list
  }

  /** The others start anew when they are next opened. */
  function renewAll(): PagedRows<T> {
    counted = false
    for (const tab of tabs) outdated.add(tab.code)
    return renewed()
  }

  return {
    tabs,
    current,
    /** Shows a tab: with its next page when there is one, with the first when it has none yet. */
    open(index: number): Promise<void> {
      current.value = index
      const tab = tabs[index]!
      return outdated.has(tab.code) ? renewed().reload(true) : tab.list.more()
    },
    /** Both start all tabs anew, in the way of the paged list. */
    reload: (clear?: boolean) => renewAll().reload(clear),
    refresh: () => renewAll().refresh(),
    /** Changes rows in place, under every tab. */
    change(edit: (rows: T[]) => T[]): void {
      for (const tab of tabs) tab.list.change(edit)
    },
  }
}
