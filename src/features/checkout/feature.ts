import type { CheckoutGroup, CheckoutTotals } from '@/records/checkout'
import type { Sent } from '@/records/routes'

/** What is sent with the requests for the lines and for vouchers, for the price, and for the order. */
export type CartFields = Pick<Sent<'app.order/cart/cart_list'>, 'gift_voucher_ids'>
export type TotalsFields = Sent<'app.order/order/count_buy_total'>
export type OrderFields = Sent<'app.order/order/create'>

/** A part of the order confirmation with choices of its own. */
export interface CheckoutFeature {
  fieldsForCart?: () => CartFields
  fieldsForTotals?: () => TotalsFields
  fieldsForCreate?: () => OrderFields
  onCart?: (groups: CheckoutGroup[]) => void
  /** May send further requests; false when one got no reply. Must change nothing once `isLatest()` is false. */
  onTotals?: (totals: CheckoutTotals, isLatest: () => boolean) => void | Promise<boolean>
  /** The lists that were kept may hold no more: forgets them, but no choice that the mall still takes. */
  renew?: (afterRefusal: boolean) => unknown
  /** What the shopper has to do before the order can be made. */
  problem?: () => string | undefined
}
