import { computed, reactive, readonly, ref, watch } from 'vue'
import type { SortEntry } from '@/components/service/SerHeaderFilter.vue'
import { usePagedList } from '@/components/list/paged-list'
import type { Id, PagedList } from '@/records/reply'
import type { RouteFor, Routes, Sent } from '@/records/routes'
import { onHide, onPullDown, onShareRequest, onShow } from '@/runtime/page'
import { getCurrentUrl } from '@/shell/links'
import { usePage } from '@/shell/page'
import { choose, filterParams, isEmpty, resetFilters, type ChoiceFilter, type Filter } from './filters'

interface Row {
  id: Id
  source?: string
}

export type ListRoute = RouteFor<{ data: PagedList<Row> }>
export type RowOf<R extends ListRoute> = Routes[R]['data']['data'][number]

/** The paged list is the reply's data itself, or lies in its `data` field. */
const pagedOf = (reply: { data: PagedList<Row> }) =>
  'last_page' in reply ? (reply as unknown as PagedList<Row>) : reply.data

/** An order of the rows. Two codes are its two directions, which further taps alternate. */
export interface SortTab {
  text: () => string
  codes: [number] | [number, number]
}

/** The orders of goods. */
export function goodsSorts(texts: Record<'comprehensive' | 'sale_count' | 'price', string>): SortTab[] {
  return [
    { text: () => texts.comprehensive, codes: [0] },
    { text: () => texts.sale_count, codes: [1] },
    { text: () => texts.price, codes: [2, 3] },
  ]
}

/** What tells one sorted and filtered list from another. */
export interface FilteredListConfig<R extends ListRoute, P = Sent<R>> {
  route: R
  /** What is sent besides the page, the order and the filters. */
  params?: () => Sent<R, P>
  sorts: SortTab[]
  filters: Filter[]
  /** The title for the phone's own share; the path then carries the user's invite code. */
  shareTitle?: () => string
  /** Reloads when the page is shown again, unless the shopper has scrolled on to later pages of the list. */
  fresh?: boolean
  /** Further things in a reply, such as a title. */
  onData?: (data: Routes[R], page: number) => void
}

export type FilteredList<R extends ListRoute = ListRoute> = ReturnType<typeof useFilteredList<R>>

/** A list that is sorted by tabs, filtered in a drawer and paged. It starts by itself once the page may. */
export function useFilteredList<R extends ListRoute, P extends Sent<R> = Sent<R>>(
  config: FilteredListConfig<R, P>,
) {
  const page = usePage()
  const { sorts, filters } = config
  const sorted = ref(0)
  /** Each order keeps its direction while another one is in use. */
  const directions = reactive(sorts.map(() => 0))
  const open = ref(false)
  let amountsChanged = false

  /** How many rows came with the first page. */
  let firstRows = 0
  let isPastFirst = false
  /** Other rows are on their way to take the place of those on screen. */
  const replacing = ref(false)
  /** The rows on screen are still those of another order or filter. */
  let isOther = false

  const list = usePagedList<R, RowOf<R>>({
    route: config.route,
    params: () => {
      const order_by_type = sorts[sorted.value]!.codes[directions[sorted.value]!]
      return { ...config.params?.(), ...filterParams(filters), order_by_type } as Sent<R>
    },
    rows: (data) => pagedOf(data)?.data as RowOf<R>[],
    paging: pagedOf,
    id: (row: Row) => `${row.source} ${row.id}`,
    onData(data, number) {
      if (number === 1) {
        firstRows = list.rows.value.length
        if (isOther) page.scrollTo(0)
        isOther = false
      }
      config.onData?.(data, number)
    },
  })
  watch(list.status, (status) => status !== 'loading' && (replacing.value = false), { flush: 'sync' })

  function replace(isPulled = false): Promise<void> {
    replacing.value = true
    isOther ||= !isPulled
    return isPulled ? list.refresh() : list.reload()
  }

  async function start(): Promise<void> {
    const loads = filters.map((filter) => ({ first: filter.first, done: filter.load?.() }))
    await Promise.all(loads.map((load) => load.first && load.done))
    await list.reload()
  }

  onShow(async () => {
    await page.setBasePanel()
    if (!list.requested.value || (config.fresh && !isPastFirst)) await start()
  })
  onHide(() => {
    const { scrollTop, clientHeight, scrollHeight } = page.self.scroller!
    const seen = (scrollTop + clientHeight) / scrollHeight
    isPastFirst = scrollTop > 0 && seen * list.rows.value.length > firstRows
  })
  const { shareTitle } = config
  if (shareTitle) onShareRequest(() => ({ title: shareTitle(), path: getCurrentUrl('share', page.self) }))
  onPullDown(() => replace(true))

  return {
    list,
    filters,
    replacing,
    /** Starts again at the first page, after `params` have changed. */
    replace: () => replace(),
    orders: computed<SortEntry[]>(() =>
      sorts.map(({ text, codes }, i) => ({
        text: text(),
        selected: i === sorted.value,
        orderbyicon: codes.length > 1 && ['up', 'down'],
        orderby: directions[i],
      })),
    ),
    sort(index: number): void {
      const hasTwo = sorts[index]!.codes.length > 1
      if (hasTwo && index === sorted.value) directions[index] = 1 - directions[index]!
      sorted.value = index
      void replace()
    },
    /** The drawer with the filters is open. */
    open: readonly(open),
    show(): void {
      open.value = true
      // Retry the filters that failed to load.
      for (const filter of filters) if (filter.kind === 'choice' && isEmpty(filter)) void filter.load?.()
    },
    choose(filter: ChoiceFilter, id: Id): void {
      choose(filter, id)
      void replace()
    },
    amountChanged: () => void (amountsChanged = true),
    reset(): void {
      if (resetFilters(filters)) amountsChanged = true
      void replace()
    },
    close(): void {
      open.value = false
      if (amountsChanged) void replace()
      amountsChanged = false
    },
  }
}
