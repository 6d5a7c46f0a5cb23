import { computed, shallowReactive, shallowRef } from 'vue'
import { useSteadyList, useTabbedList } from '@/components/list/tabbed-list'
import type { PagedList } from '@/records/reply'
import type { RouteFor, Routes, Sent } from '@/records/routes'
import type { AccountLog, AccountLogRow } from '@/records/wallet'
import { usePage } from '@/shell/page'
import { listOf, toNumber } from '@/shell/values'

type LogRoute = RouteFor<AccountLog>
type Head<R extends LogRoute> = Routes[R] extends { data?: infer Page } ? Partial<Page> : never

/** The `flow` codes of outgoing entries. */
export const OUTGOING = { money: [0, 3], points: [0] }

export type Keyed<T> = T & { key: string }

/**
 * List options for entries without ids. A new entry pushes the others down, so that the next page repeats some;
 * counted from the oldest, an entry's position stays the same and tells it from others that read alike.
 */
export function entriesWithoutIds<T extends object>() {
  type Reply = { data?: PagedList<T> }
  return {
    paging: (reply: Reply) => reply.data,
    rows({ data: page }: Reply): Keyed<T>[] {
      const before = (toNumber(page?.current_page, 1) - 1) * toNumber(page?.per_page)
      const newest = page?.total && page.per_page ? toNumber(page.total) - before : undefined
      return listOf(page?.data).map((row, i) => {
        const position = newest === undefined ? `${page?.current_page}/${i}` : newest - i
        return { ...row, key: `${position} ${JSON.stringify(row)}` }
      })
    },
    id: (row: Keyed<T>) => row.key,
  }
}

export type LogEntry = Keyed<AccountLogRow>

/** An account's log. `head` is what the latest reply says about the account. */
export function useAccountLog<R extends LogRoute>(route: R, params?: Sent<R>) {
  const head = shallowRef<Head<R>>()
  const list = useSteadyList<LogRoute, LogEntry>({
    ...entriesWithoutIds<AccountLogRow>(),
    route,
    params: () => params ?? {},
    onData: (reply: AccountLog) => (head.value = (reply.data ?? {}) as Head<R>),
  })
  return { list, head }
}

/** Logs under tabs, one for each `type`; `list` and `head` are those of the current tab. */
export function useAccountLogTabs<R extends LogRoute>(
  route: R,
  types: (string | number)[],
  { sendsTotal = false } = {},
) {
  const page = usePage()
  const heads = shallowReactive(new Map<string | number, Head<R>>())
  const { tabs, current, open, reload } = useTabbedList<LogRoute, LogEntry, string | number>({
    tabs: types,
    sendsTotal,
    fetch: (type) => ({
      ...entriesWithoutIds<AccountLogRow>(),
      route,
      params: () => ({ type }),
      onData: (reply: AccountLog) => heads.set(type, (reply.data ?? {}) as Head<R>),
    }),
  })
  const list = computed(() => tabs[current.value]!.list)
  // An amount from before the last reload is not shown while its tab loads anew.
  const head = computed(() => (list.value.requested.value ? heads.get(types[current.value]!) : undefined))

  function tabClick(index: number): void {
    page.scrollTo(0, true)
    void open(index)
  }

  return { current, list, head, tabClick, reload }
}
