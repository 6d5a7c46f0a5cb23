import { ref, shallowRef } from 'vue'
import type { PaymentDone, ResultAction } from '@/records/payment'
import type { RouteFor } from '@/records/routes'
import { buildUrl, outsideUrl } from '@/runtime/url'
import { withFields } from '@/shell/http'
import { usePage, type PageScope } from '@/shell/page'

/** How the payment ended that a result page was opened with. */
export function usePaymentDone(route: RouteFor<PaymentDone> = 'app.order/order/payment_done') {
  const page = usePage()
  const done = shallowRef<PaymentDone>()
  const failure = ref('')

  /** Gives the result once the mall has told it. */
  async function load(): Promise<PaymentDone | undefined> {
    await page.setAuthPanel(false)
    failure.value = ''
    const asking = page.post(route, { payment_notice_id: page.query.id })
    const reply = withFields(await asking, 'operations')
    if (reply.errcode === 0) return (done.value = reply.data)
    failure.value = reply.message
    page.toast(reply.message)
    return undefined
  }

  return {
    ...{ done, failure, load },
    /** The page stands in a page of somebody else: it shows the result and nothing that leads on. */
    isOuter: Boolean(page.query.outer),
  }
}

/** Follows what the mall offers after a payment. */
export function runResultAction(page: PageScope, { type, url, param }: ResultAction): void {
  const target = buildUrl(outsideUrl(url), param)
  if (Number(type) === 0) page.redirectTo(target)
  else page.switchTab(target)
}

/** Asks the page around this one to close it; without one nothing happens. */
export function closeOuter(): void {
  if (parent !== window) parent.postMessage('close', '*')
}
