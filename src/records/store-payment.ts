import type { ScoreOffer } from './checkout'
import type { Amount, Flag, Id, PagedList } from './reply'

/** A payment to a store, as its list has it. */
export interface CashOrderRecord {
  id: Id
  order_sn: string
  show_time?: string
  store_image?: string[]
  seller_name?: string
  store_name?: string
  /** What was paid in money. */
  total_price?: Amount
}

export interface CashOrderDetail extends Omit<CashOrderRecord, 'id' | 'show_time' | 'store_image'> {
  created_at?: string
  /** The amount before points. */
  order_price?: Amount
  score_purchase_money?: Amount
  paymentname?: string
  paid_time?: string
  memo?: string
}

/** The `order_info` of a store payment's result. */
export interface CashReceipt extends CashOrderDetail {
  /** The transaction number. */
  notice_sn?: string
  updated_at?: string
}

interface CashOrderCreated {
  /** Points have paid all of it. */
  paid?: Flag | boolean
  payment_notice_id?: Id
  order_ids?: Id[]
}

declare module './routes' {
  interface Routes {
    'app.seller/seller_store/cash_qrcode': { qrcode?: string }
    'app.cash_order/cash_order/get_score_purchase': { data?: ScoreOffer }
    'app.cash_order/cash_order/create': CashOrderCreated
    'app.cash_order/cash_order/order_list': { data: PagedList<CashOrderRecord> }
    'app.cash_order/cash_order/order_detail': { data?: CashOrderDetail }
    'app.cash_order/cash_order/order_delete': object
  }

  interface SentFields {
    'app.seller/seller_store/cash_qrcode': 'id'
    'app.cash_order/cash_order/get_score_purchase': 'money'
    'app.cash_order/cash_order/create':
      'seller_id' | 'store_id' | 'staff_id' | 'amount' | 'memo' | 'score_purchase_selected'
    'app.cash_order/cash_order/order_detail': 'id'
    'app.cash_order/cash_order/order_delete': 'id'
  }
}
