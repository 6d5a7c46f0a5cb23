import type { ComputedRef, Ref } from 'vue'
import type { CheckoutCart, CheckoutGroup, CheckoutTotals } from '@/records/checkout'
import type { Params } from '@/shell/http'
import type { PageScope } from '@/shell/page'
import type { CheckoutConfig, CheckoutTexts } from './config'
import type { Typed } from './typed'

/** A part of the order confirmation with choices of its own. */
export interface CheckoutFeature {
  /** Sent with the requests for the lines and for vouchers. */
  fieldsForCart?: () => Params
  fieldsForTotals?: () => Params
  fieldsForCreate?: () => Params
  onCart?: (cart: CheckoutCart) => void
  /** May ask the mall further; false when that got no answer. What is no longer the latest changes nothing. */
  onTotals?: (totals: CheckoutTotals, isLatest: () => boolean) => void | Promise<boolean>
  /** What the shopper has to do before the order can be made. */
  problem?: () => string | undefined
}

/**
 * `counting`: the price on screen may not be the one of the present choices · `failed`: the mall did not tell it.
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
  totals: Ref<CheckoutTotals | undefined>
  status: Ref<PriceStatus>
  /** The price is open from now on; tells later whether nothing newer has begun. */
  begin: () => () => boolean
  /** Has the mall count again after a choice; with `cart` the lines come anew, too. */
  refresh: (also?: { cart?: boolean; address?: boolean }) => Promise<void>
  fieldsForCart: () => Params
}
