import type { ComputedRef, Ref } from 'vue'
import type { CheckoutGroup, CheckoutTotals } from '@/records/checkout'
import type { Sent } from '@/records/routes'
import type { PageScope } from '@/shell/page'
import type { CheckoutConfig, CheckoutTexts } from './config'
import type { Typed } from './typed'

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
  /** What the shopper has to do before the order can be made. */
  problem?: () => string | undefined
}

/**
 * `counting`: the price on screen may not be the one of the present choices · `failed`: the recount failed.
 * An order is made only when it is `ready`.
 */
export type PriceStatus = 'counting' | 'ready' | 'failed'

/** What the parts of one order confirmation share. */
export interface CheckoutHost {
  page: PageScope
  config: CheckoutConfig
  t: CheckoutTexts
  typed: Typed
  groups: Ref<CheckoutGroup[]>
  units: ComputedRef<number>
  /** The mall offers pickup for this checkout. */
  canCollect: Ref<boolean>
  totals: Ref<CheckoutTotals | undefined>
  status: Ref<PriceStatus>
  /** Nothing can be changed any more, or not until the order has been refused. */
  locked: ComputedRef<boolean>
  /** Sets the status to `counting`. The returned function is true until the next call. */
  begin: () => () => boolean
  /** Recounts after a choice; `cart` and `address` reload these first. */
  refresh: (also?: { cart?: boolean; address?: boolean }) => Promise<void>
  /** For the requests of a count: another try after a lost reply repeats none that were answered. */
  ask: PageScope['post']
  fieldsForCart: () => CartFields
}
