import type { TimeLeft } from './orders'
import type { Flag, Id } from './reply'

/** Money that the user has with the mall or with a seller. */
export interface PayBalance {
  name: string
  icon?: string
  amount?: number | string
}

export interface PayMethod {
  /** The payment code, such as "Aliapp". */
  module: string
  name: string
  icon?: string
}

export interface PaymentMethods {
  balance_data?: PayBalance
  seller_balance_data?: PayBalance
  payment_list?: PayMethod[]
}

export interface PayQuote {
  total_price?: number | string
  /** In a refusal: a payment that exists for these orders, paid or not. */
  payment_notice_id?: Id
}

/** The takeout cashier also shows the store and the time left. */
export interface TakeoutQuote extends PayQuote {
  seller?: { seller_id: Id; pay_end_time: TimeLeft; url: string }
  store?: { image: string; name: string }
}

export interface UnionPayOrder {
  /** The transaction number. */
  tn: string
  /** Where one pays without the UnionPay app. */
  wap_payjump?: string
}

export interface PayReply {
  paid?: Flag | boolean
  payment_notice_id?: Id
  /** A `UnionPayOrder` for UnionPay; for other providers any text or record, handed on untouched. */
  order_info?: string | UnionPayOrder | Record<string, unknown>
}

export interface ResultAction {
  name: string
  url: string
  /** 0 = redirect, else switch tab. */
  type?: number | string
  param?: Record<string, string | number>
}

export interface PaymentDone {
  status?: Flag | boolean
  /** Empty: no result is shown. */
  tip: string
  operations?: ResultAction[]
  recommend_info?: { url?: string; param?: Record<string, string | number> }
  /** The kind of what was paid; "order" adds banners. */
  notice_module?: string
  order_info?: {
    id: Id
    is_paid?: Flag
    total_price?: number | string
    total_score?: number | string
    back_url?: string
    [field: string]: unknown
  }
}

/** Names orders to be paid. */
export type PayField = 'id' | 'module' | 'seller_id' | 'is_weixin'

declare module './routes' {
  interface Routes {
    'app.order/order/payment_list': PaymentMethods
    'app.order/order/pay': PayQuote
    'app.to_order/to_order/pay': TakeoutQuote
    'app.order/order/order_pay': PayReply
    /** Answers 90003 when the payment failed, another errcode while it is awaited. May know UnionPay only. */
    'app.order/order/check_pay': object
    'app.order/order/payment_done': PaymentDone
  }

  interface SentFields {
    'app.order/order/payment_list': PayField
    'app.order/order/pay': PayField
    'app.to_order/to_order/pay': PayField
    'app.order/order/order_pay': PayField | 'payment'
    'app.order/order/check_pay': 'payment_notice_id'
    'app.order/order/payment_done': 'payment_notice_id'
  }
}
