import { ref, shallowRef } from 'vue'
import { failureOf, type Failure } from '@/components/record/record'
import { latestOnly } from '@/phone/latest'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { isUnanswered } from '@/shell/http'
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
  /** Absent until there is a reply. A refusal means that nothing was found. */
  const rows = shallowRef<T[]>()
  const failure = shallowRef<Failure>()
  const searches = latestOnly()

  /** Searches for the present text, even an empty one. */
  async function send(): Promise<void> {
    const isLatest = searches.begin()
    const reply = await page.post(route, { ...params?.(), keywords: keywords.value } as Sent<R>)
    if (!isLatest()) return
    rows.value = reply.errcode === 0 ? listOf(pick(reply.data)) : []
    failure.value = isUnanswered(reply) ? failureOf(reply) : undefined
  }

  function type(text = ''): void {
    keywords.value = text.trim()
    if (keywords.value) return void send()
    searches.drop()
    rows.value = failure.value = undefined
  }

  return { keywords, rows, failure, type, send }
}
