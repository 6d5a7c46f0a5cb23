import { reactive, watch } from 'vue'
import { useRecord, type RecordOptions } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import type { RouteName, Sent } from '@/records/routes'
import { usePage } from '@/shell/page'

/** Loads what is to be reviewed. A refusal is told and ends the page; without an answer one may try again. */
export function useReviewSubject<R extends RouteName, T, P extends Sent<R> = Sent<R>>(
  options: RecordOptions<R, T, P>,
) {
  const page = usePage()
  const record = useRecord(options)
  watch(record.failure, (failure) => {
    if (failure && !failure.unanswered) page.toast(failure.message, () => page.back())
  })
  void page.setAuthPanel().then(() => record.load())
  return record
}

/** What the shopper enters into one `ReviewCard`. */
export const newReview = () => reactive({ score: 5, memo: '', pictures: [] as string[] })

/** Sends a review and goes back once it is accepted. */
export function useSendReview<R extends RouteName>(route: R) {
  const page = usePage()
  const { busy, submit } = useSubmit({ once: true, long: true })
  return {
    busy,
    async send<P extends Sent<R>>(params: Sent<R, P>): Promise<void> {
      const reply = await submit(() => page.post(route, params))
      if (reply) page.toast(reply.message, () => page.back())
    },
  }
}
