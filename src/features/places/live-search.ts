import { ref, shallowRef } from 'vue'
import { failureOf, type Failure } from '@/components/record/record'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { isUnanswered } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { listOf } from '@/shell/values'

/** A search that runs while one types; only the reply to the latest text counts. */
export function useLiveSearch<R extends RouteName, T, P extends Sent<R> = Sent<R>>(
  route: R,
  pick: (data: Routes[R]) => T[] | undefined,
  params?: () => Sent<R, P>,
) {
  const page = usePage()
  const keywords = ref('')
  /** Absent until there is a reply. */
  const rows = shallowRef<T[]>()
  /** What the mall says when it refuses to search; there are no rows then. */
  const refusal = ref('')
  const failure = shallowRef<Failure>()
  const searches = latestOnly()

  /** Searches for the present text, even an empty one. */
  async function send(): Promise<void> {
    const isLatest = searches.begin()
    // Rows stay while one types on, but that there are none was said of another text.
    if (!rows.value?.length) rows.value = failure.value = undefined
    const reply = await page.post(route, { ...params?.(), keywords: keywords.value } as Sent<R>)
    if (!isLatest()) return
    rows.value = reply.errcode === 0 ? listOf(pick(reply.data)) : []
    refusal.value = reply.errcode === 0 ? '' : reply.message
    failure.value = isUnanswered(reply) ? failureOf(reply) : undefined
  }

  function type(text = ''): void {
    keywords.value = text
    if (keywords.value) return void send()
    searches.drop()
    rows.value = failure.value = undefined
  }

  return { keywords, rows, refusal, failure, type, send }
}
