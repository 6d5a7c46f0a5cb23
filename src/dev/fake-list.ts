/*
 * Stands in for a paged list without a server: `more` waits briefly, then appends rows or fails,
 * and `status` decides whether the next call does anything. `reload` empties the rows and starts
 * over through `more`.
 */
import { ref, shallowRef } from 'vue'
import type { ListStatus, PagedRows } from '@/components/list/paged-list'

/** A list of `total` rows that come 20 at a time from nowhere; `broken` pages fail once. */
export function fakeList<T>(total: number, row: (index: number) => T, broken: number[] = []): PagedRows<T> {
  const rows = shallowRef<T[]>([])
  const status = ref<ListStatus>('more')
  const requested = ref(false)

  async function more(): Promise<void> {
    if (status.value === 'loading' || status.value === 'noMore') return
    status.value = 'loading'
    await new Promise((resolve) => setTimeout(resolve, 200))
    const from = rows.value.length
    // Pages count from zero: with 40 rows loaded, 40 / 20 asks for page 2.
    if (broken.includes(from / 20)) {
      // Replaces the array, not the caller's own; `failed` passes the guard above, so calling
      // again loads this page.
      broken = broken.filter((page) => page !== from / 20)
      status.value = 'failed'
      return
    }
    // The last page may be short: of 45 rows, 5 follow the first 40.
    const count = Math.min(20, total - from)
    rows.value = [...rows.value, ...Array.from({ length: count }, (_, i) => row(from + i))]
    requested.value = true
    status.value = rows.value.length < total ? 'more' : 'noMore'
  }

  return {
    rows,
    status,
    requested,
    failure: shallowRef({ errcode: 1, message: 'Broken', unanswered: false }),
    more,
    reload() {
      rows.value = []
      requested.value = false
      status.value = 'more'
      return more()
    },
    refresh: more,
    stepBack: () => undefined,
    change: (edit) => (rows.value = edit(rows.value)),
  }
}
