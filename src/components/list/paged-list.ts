import { ref, shallowRef } from 'vue'
import { failureOf, type Failure } from '@/components/record/record'
import type { PagedList } from '@/records/reply'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { badReply } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { listOf, recordOf, toNumber } from '@/shell/values'

/** `more`: there are further pages · `noMore`: all is there · `failed`: the last request brought nothing. */
export type ListStatus = 'more' | 'loading' | 'noMore' | 'failed'

/** How far a list has come. */
interface Progress {
  status: ListStatus
  next: number
  steppedBack: boolean
}

/** What the rows are when nobody says where. */
type RowOf<Data> = Data extends { data?: (infer T)[] } ? T : unknown

export interface PagedListOptions<R extends RouteName, T, P = Sent<R>> {
  route: R | (() => R)
  /** What is sent besides `page`: read anew for every request, so filters need no extra wiring. */
  params?: (page: number) => Sent<R, P>
  /** Where the rows are; `data.data` when left out. */
  rows?: (data: Routes[R]) => T[] | undefined
  /** Where the paging fields are; nowhere when all rows come at once. */
  paging: (data: Routes[R]) => Partial<PagedList<unknown>> | undefined
  /**
   * How the end shows: `pages` when the current page is the last one (the usual way), `rows` when fewer rows
   * came than a page holds.
   */
  end?: 'pages' | 'rows'
  /**
   * Tells rows apart. With it a row that new ones pushed to a later page is not shown twice, and none is missed
   * after another was removed.
   */
  id?: (row: T) => unknown
  firstPage?: number
  /** Further things in a reply, such as counts for tabs. */
  onData?: (data: Routes[R], page: number) => void
  /** No toast when a reload fails. */
  quiet?: () => boolean
}

export type PagedRows<T> = ReturnType<typeof usePagedList<RouteName, T>>

/** What `PagedList` needs of a list. */
export type ShownRows<T> = Omit<PagedRows<T>, 'refresh' | 'change' | 'stepBack'>

/**
 * The one way to page: one request at a time, late replies of an earlier tab, filter or search dropped, the
 * page number raised only on success, rows kept and another try offered after a failure; what failed without a
 * network is requested again when there is one. A list that is made after the page's setup is given its `page`.
 */
export function usePagedList<R extends RouteName, T = RowOf<Routes[R]>, P extends Sent<R> = Sent<R>>(
  options: PagedListOptions<R, T, P>,
  page = usePage(),
) {
  const first = options.firstPage ?? 1
  const rows = shallowRef<T[]>([])
  const status = ref<ListStatus>('more')
  /** Why the last request brought nothing. */
  const failure = shallowRef<Failure>()
  /** A first reply is there: before it one shows a skeleton, after it perhaps an empty state. */
  const requested = ref(false)
  let next = first
  let perPage = 0
  const requests = latestOnly()
  /** The first page, when requested again, adds to the rows instead of replacing them. */
  let steppedBack = false
  /** The request for the first rows that is repeated because there is a network again. */
  let repeated: { fields: string; done: Promise<void> } | undefined

  const routeNow = () => (typeof options.route === 'function' ? options.route() : options.route)
  const fieldsNow = () => JSON.stringify([routeNow(), options.params?.(first)])

  page.whenOnline(() => {
    if (status.value !== 'failed' || !failure.value?.unanswered) return
    const isFirst = next === first && !steppedBack
    const fields = fieldsNow()
    const done = load().finally(() => (repeated = undefined))
    if (isFirst) repeated = { fields, done }
  })

  /** Nothing when the reply could not be read: that is our fault, and no empty list. */
  function rowsOf(data: Routes[R]): T[] | undefined {
    try {
      return listOf(options.rows ? options.rows(data) : (data as unknown as PagedList<T>).data)
    } catch (error) {
      reportError(error)
    }
  }

  /** A failure leads back to `before`. */
  async function load(before?: Progress): Promise<void> {
    const isLatest = requests.follow()
    const number = next
    const fresh = number === first && !steppedBack
    status.value = 'loading'
    const reply = await page.post(routeNow(), { ...options.params?.(number), page: number } as Sent<R>)
    if (!isLatest()) return
    const data = recordOf(reply.data) ?? ({} as Routes[R])
    const all = reply.errcode === 0 ? rowsOf(data) : undefined
    if (!all) {
      failure.value = failureOf(reply.errcode === 0 ? badReply() : reply)
      status.value = before?.status ?? 'failed'
      if (before) ({ next, steppedBack } = before)
      // The foot of a long list, where another try is offered, may be out of sight.
      if (fresh && rows.value.length && !options.quiet?.()) page.toast(failure.value.message)
      return
    }
    const paging = options.paging(data) ?? (data as Partial<PagedList<T>>)
    if (fresh) perPage = toNumber(paging.per_page) || all.length
    const kept = fresh ? [] : rows.value
    const known = new Set(options.id && kept.map(options.id))
    rows.value = [...kept, ...all.filter((row) => !options.id || !known.has(options.id(row)))]
    // Page 0 is answered as page 1.
    next = (number || toNumber(paging.current_page)) + 1
    const last =
      options.end === 'rows'
        ? all.length < toNumber(paging.per_page, 1)
        : toNumber(paging.current_page, number) >= toNumber(paging.last_page)
    status.value = last || !all.length ? 'noMore' : 'more'
    requested.value = true
    options.onData?.(data, number)
  }

  /** Starts again at the first page. What is on screen stays until the reply is there, unless `clear`. */
  function reload(clear = false, before?: Progress): Promise<void> {
    if (clear) {
      rows.value = []
      requested.value = false
    }
    if (repeated && repeated.fields === fieldsNow()) return repeated.done
    requests.drop()
    next = first
    steppedBack = false
    return load(before)
  }

  return {
    rows,
    status,
    failure,
    requested,
    reload: (clear?: boolean) => reload(clear),
    /** For a pull-down: starts again at the first page, or stays as it is when that fails. */
    refresh(): Promise<void> {
      const isLoading = status.value === 'loading'
      const before: Progress = { status: isLoading ? 'more' : status.value, next, steppedBack }
      // Other rows may be on their way to take the place of those on screen.
      const isReplaced = isLoading && next === first
      return reload(false, rows.value.length && !isReplaced ? before : undefined)
    },
    /** The next page, or the failed one again. */
    async more(): Promise<void> {
      if (status.value === 'more' || status.value === 'failed') await load()
    },
    /**
     * For a row that stays on screen though the mall no longer lists it: later rows have moved up, so the list
     * goes on from one page earlier. Needs `id`.
     */
    stepBack(): void {
      if (status.value === 'noMore' || !rows.value.length) return
      next = Math.max(first, next - 1)
      steppedBack = true
      if (status.value !== 'loading') return
      requests.drop()
      void load()
    },
    /** Changes rows in place, for instance after one was removed. */
    change(edit: (rows: T[]) => T[]): void {
      const count = rows.value.length
      rows.value = edit(rows.value)
      const left = rows.value.length
      if (left >= count || status.value === 'noMore') return
      // The mall's later rows have moved up: the page on which the next one stands now is requested again.
      if (!left || next === first) return void reload(!left)
      if (!options.id) return
      next = first + Math.floor(left / perPage)
      if (status.value !== 'loading') return
      requests.drop()
      void load()
    },
  }
}
