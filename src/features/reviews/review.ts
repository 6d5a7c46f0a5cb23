import { reactive, watch } from 'vue'
import { failureOf, isGone, useRecord, type RecordOptions } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { usePage } from '@/shell/page'

interface SubjectOptions<R extends RouteName, T, P> extends RecordOptions<R, T, P> {
  route: R
  pick: (data: Routes[R]) => T | undefined
}

/** Loads what is to be reviewed. A refusal is told and ends the page; without an answer one may try again. */
export function useReviewSubject<R extends RouteName, T, P extends Sent<R> = Sent<R>>(
  options: SubjectOptions<R, T, P>,
) {
  const page = usePage()
  const record = useRecord(options)
  watch(record.failure, (failure) => {
    if (failure && !failure.unanswered) page.toast(failure.message, () => page.back())
  })
  void page.setAuthPanel().then(() => record.load())

  /** The mall offers a review only until it has one. Undefined when it does not tell. */
  async function isReviewed(): Promise<boolean | undefined> {
    const reply = await page.post(options.route, options.params?.())
    if (reply.errcode !== 0) return isGone(failureOf(reply)) || undefined
    return Object.values(options.pick(reply.data) ?? {}).every((part) => part === undefined)
  }
  return { ...record, isReviewed }
}

/** What the shopper enters into one `ReviewCard`. */
export const newReview = () => reactive({ score: 5, memo: '', pictures: [] as string[] })

/** Sends a review and goes back once it is accepted. */
export function useSendReview<R extends RouteName>(route: R, isReviewed: () => Promise<boolean | undefined>) {
  const page = usePage()
  const { busy, submit } = useSubmit({ lost: { find: isReviewed }, long: true })
  return {
    busy,
    async send<P extends Sent<R>>(params: Sent<R, P>): Promise<void> {
      const reply = await submit(() => page.post(route, params))
      if (reply) page.toast(reply.message, () => page.back())
    },
  }
}
