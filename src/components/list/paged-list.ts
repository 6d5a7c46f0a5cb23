import { computed, ref, shallowRef, triggerRef } from 'vue'
import type { PagedList } from '@/records/reply'
import type { RouteName, Routes } from '@/records/routes'
import type { Params } from '@/shell/http'
import { usePage } from '@/shell/page'

/** `more`: there are further pages · `noMore`: all is there · `failed`: the last request brought nothing. */
export type ListStatus = 'more' | 'loading' | 'noMore' | 'failed'

export interface PagedListOptions<R extends RouteName, T> {
  route: R | (() => R)
  /** What is sent besides `page`: read anew for every request, so filters need no extra wiring. */
  params?: () => Params
  /** Where the rows are; `data.data` when left out. */
  rows?: (data: Routes[R]) => T[] | undefined
  /** Where the paging fields are, when not beside the rows. */
  paging?: (data: Routes[R]) => Partial<PagedList<unknown>> | undefined
  /**
   * How the end shows: `pages` when the current page is the last one (the usual way), `rows` when fewer rows
   * came than a page holds.
   */
  end?: 'pages' | 'rows'
  /** Drops rows that stand in the list already, as when new ones pushed them to a later page. */
  id?: (row: T) => unknown
  firstPage?: number
  /** Further things in a reply, such as counts for tabs. */
  onData?: (data: Routes[R], page: number) => void
}

export type PagedRows<T> = ReturnType<typeof usePagedList<RouteName, T>>

/**
 * The one way to page: one request at a time, late replies of an earlier tab, filter or search dropped, the
 * page number raised only on success, rows kept and another try offered after a failure.
 */
export function usePagedList<R extends RouteName, T>(options: PagedListOptions<R, T>) {
  const page = usePage()
  /** The rows of each page that has come, in order. */
  const pages = shallowRef<T[][]>([])
  const status = ref<ListStatus>('more')
  const message = ref('')
  /** A first answer is there: before it one shows a skeleton, after it perhaps an empty state. */
  const requested = ref(false)
  let next = options.firstPage ?? 1
  let generation = 0

  async function load(fresh: boolean): Promise<void> {
    const mine = generation
    const asked = next
    status.value = 'loading'
    const route = typeof options.route === 'function' ? options.route() : options.route
    const reply = await page.post(route, { ...options.params?.(), page: asked })
    if (mine !== generation) return
    if (reply.errcode !== 0) {
      message.value = reply.message
      status.value = 'failed'
      return
    }
    const { data } = reply
    const all = (options.rows ? options.rows(data) : (data as unknown as PagedList<T>).data) ?? []
    const paging = options.paging?.(data) ?? (data as Partial<PagedList<T>>)
    const known = new Set(options.id && !fresh ? rows.value.map(options.id) : [])
    const rowsHere = options.id ? all.filter((row) => !known.has(options.id!(row))) : all
    if (fresh) pages.value = [rowsHere]
    else {
      pages.value.push(rowsHere)
      triggerRef(pages)
    }
    next = asked + 1
    const last =
      options.end === 'rows'
        ? all.length < Number(paging.per_page ?? 1)
        : Number(paging.current_page ?? asked) >= Number(paging.last_page ?? 0)
    status.value = last || !all.length ? 'noMore' : 'more'
    requested.value = true
    options.onData?.(data, asked)
  }

  const rows = computed(() => pages.value.flat())

  return {
    pages,
    rows,
    status,
    message,
    requested,
    /** Starts again at the first page. What is on screen stays until the answer is there, unless `clear`. */
    reload(clear = false): Promise<void> {
      generation++
      next = options.firstPage ?? 1
      if (clear) {
        pages.value = []
        requested.value = false
      }
      return load(true)
    },
    /** The next page, or the failed one again. */
    async more(): Promise<void> {
      if (status.value === 'more' || status.value === 'failed') await load(!requested.value)
    },
    /** Changes rows in place, for instance after one was removed. */
    change(edit: (rows: T[]) => T[]): void {
      pages.value = pages.value.map(edit)
    },
  }
}
