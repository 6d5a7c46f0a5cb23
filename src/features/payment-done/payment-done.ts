import { useRecord } from '@/components/record/record'
import type { PaymentDone, ResultAction } from '@/records/payment'
import type { RouteFor } from '@/records/routes'
import { linkWith } from '@/runtime/url'
import { usePage, type PageScope } from '@/shell/page'
import { loadUserInfo } from '@/shell/user'
import { isOn, toNumber } from '@/shell/values'

/** Loads the result of the payment whose `id` the page was opened with. */
export function usePaymentDone(route: RouteFor<PaymentDone> = 'app.order/order/payment_done') {
  const page = usePage()
  const record = useRecord({ route, params: () => ({ payment_notice_id: page.query.id }) })

  async function load(): Promise<PaymentDone | undefined> {
    await page.setAuthPanel(false)
    const done = await record.load()
    const failure = record.failure.value
    if (failure && !failure.unanswered) page.toast(failure.message)
    // A payment changes the user's balance, points or membership.
    if (isOn(done?.status)) void loadUserInfo(true)
    return done
  }

  return {
    done: record.data,
    failure: record.failure,
    loading: record.loading,
    load,
    /** The page is framed by another site: it shows the result and no links. */
    isOuter: Boolean(page.query.outer),
  }
}

/** Follows what the mall offers after a payment. */
export function runResultAction(page: PageScope, { type, url, param }: ResultAction): void {
  const target = linkWith(url, param)
  if (toNumber(type, 1) === 0) page.redirectTo(target)
  else page.switchTab(target)
}

/** Asks the page around this one to close it; without one nothing happens. */
export function closeOuter(): void {
  if (parent !== window) parent.postMessage('close', '*')
}
