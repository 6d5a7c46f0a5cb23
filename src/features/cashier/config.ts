import type { PagePath } from '@/runtime/url'

/** What tells one cashier from another. */
export interface CashierConfig {
  /** Says what the orders cost. */
  quoteRoute: 'app.order/order/pay' | 'app.to_order/to_order/pay'
  /** Opens with the `id` of the payment. */
  resultPage: PagePath
  /** Asks the mall whether a pay password was set meanwhile, instead of relying on what the app knows. */
  recheckUser: boolean
  /** Balances and other methods in cards of their own, or all in one. */
  layout: 'cards' | 'card'
}

export const mallCashier: CashierConfig = {
  quoteRoute: 'app.order/order/pay',
  resultPage: '/pages-account/pages/orderpay/orderpay/order_done',
  recheckUser: true,
  layout: 'cards',
}

/** Payments to a store. */
export const storeCashier: CashierConfig = {
  ...mallCashier,
  resultPage: '/pages-account/pages/cash_order/orderpay/order_done',
}

export const takeoutCashier: CashierConfig = {
  quoteRoute: 'app.to_order/to_order/pay',
  resultPage: '/takeout/pages/to_orderpay/orderpay/order_done',
  recheckUser: false,
  layout: 'card',
}
