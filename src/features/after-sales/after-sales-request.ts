import { computed, ref, watchEffect } from 'vue'
import { askFor, type Problem } from '@/components/record/missing'
import type { AfterServiceLaunchReply, AfterServiceLine } from '@/records/after-sales'
import type { Routes, Sent } from '@/records/routes'
import { usePage } from '@/shell/page'
import { listOf } from '@/shell/values'
import { useTexts } from '@/texts'
import { useLinePicker, useOrderRequest } from './request'

/** Every way to sell that has a launch route of its own names it alike. */
type LaunchRoute = Extract<keyof Routes, `${string}/after_service_launch`>

interface Options<R extends LaunchRoute> {
  route: R
  /** The first of several lines is chosen from the start. */
  first?: boolean
  leave?: (data: Routes[R]) => void
}

/** What every after-sales request has: a line and a reason, in the words of the order's type. */
export function useAfterSalesRequest<R extends LaunchRoute>({ route, first, leave }: Options<R>) {
  const page = usePage()
  const t = useTexts('user_order.after_service')
  const request = useOrderRequest<R, AfterServiceLine>({ route, lines: (data) => data.order_goods, leave })
  const picker = useLinePicker(request.lines, { first })
  const launch = computed<AfterServiceLaunchReply>(() => request.record.data.value ?? {})
  const isService = computed(() => launch.value.order_type === 'service')
  const reason = ref<string>()

  watchEffect(() => {
    if (isService.value) page.view.title = t.refund
  })

  /** What the shopper has yet to choose. */
  function missing(): Problem | undefined {
    if (!picker.chosen.value)
      return ['line', isService.value ? t.please_select_goods_service : t.please_select_goods_]
    if (reason.value) return undefined
    const { please_select_after_service_memo_service: ofService, please_select_after_service_memo } = t
    return ['reason', isService.value ? ofService : please_select_after_service_memo]
  }

  return {
    request,
    picker,
    isService,
    reason,
    reasons: computed(() => listOf(launch.value.refund_reasons).map((text) => ({ text, value: text }))),
    /** `more` goes with the line and the reason; `alsoMissing` is told when those two are there. */
    async send(
      more: Sent<'app.user_order/order_handle/submit_after_service'> = {},
      alsoMissing?: Problem,
    ): Promise<void> {
      const problem = missing() ?? alsoMissing
      if (problem) return askFor(page, ...problem)
      await request.send('app.user_order/order_handle/submit_after_service', {
        order_goods_id: picker.chosen.value!.id,
        memo: reason.value,
        ...more,
      })
    },
  }
}
