import type { GoodsSource } from './goods'
import type { Flag, Id, PagedList } from './reply'

export type OrderType = 'goods' | 'virtual' | 'service'

export interface OrderOperation {
  /** "pay" is the main button; "do_delivery_verify" asks the shopper first. */
  btn: string
  name: string
  /** 1 opens the page `url`, any other value posts to it. */
  type?: number | string
  url: string
  param?: Record<string, string | number>
  /** The page's handler that runs after the post. */
  class?: string
  /** The page's handler that must agree before the post. */
  beforeClass?: string
  disabled?: Flag
  disabled_msg?: string
  /** 1 = drawn as the main button. */
  main?: Flag
}

interface GiftCardUse {
  exchange_sn: string
  gname: string
  spec: string
}

export interface OrderLine {
  /** The line's own id, which after-sales, complaints and reviews name. */
  id: Id
  goods_id: Id
  source: GoodsSource
  goods_image: string
  goods_name: string
  spec?: string
  spec_name?: string
  num: number | string
  price: string
  _price?: string
  use_vip_price?: string
  is_vip?: Flag
  score?: number | string
  /** The after-sales kind of the line. */
  changetype?: number | string
  changetypename?: string
  has_voucher?: Flag
  voucher_price?: number | string
  has_exchange?: Flag
  gift_voucher_info?: GiftCardUse[]
  /** The keys of virtual goods; `cdKey_qrcode` is a picture in Base64. */
  cdKeyData?: { cdKey: string; cdKey_qrcode: string; used?: Flag }[]
}

export interface TimeLeft {
  hour?: number | string
  minute?: number | string
  second?: number | string
}

export interface PayInfoRow {
  field: string
  name: string
  value?: number | string
  /** 1 = taken off. */
  negative?: Flag
}

/** What all orders have, in lists and details. A module extends it in its own file: see `GroupOrder`. */
export interface OrderRecord {
  id: Id
  seller_id: Id
  seller_name: string
  order_tag?: { name: string; color: string }
  /** For people only: each mall has its own wording. */
  status: string
  /** 0 while the seller's promotion may still be earned. */
  _status?: number | string
  pay_status?: Flag
  order_goods?: OrderLine[]
  total_price?: number | string
  invoice_status?: Flag
  email?: string
  operations?: OrderOperation[]
  order_sn?: string
  created_at?: string
  status_name?: string
  status_tip?: string
  pay_end_time?: TimeLeft
  consignee?: { consignee: string; mobile: string; full_address: string }
  payinfo?: PayInfoRow[]
  memo?: string
  is_paid?: Flag
}

export interface OrderList<O extends OrderRecord = OrderRecord> {
  data: PagedList<O>
  /** Counts by tab code and by order type; sent when the request has `total` 1. */
  total?: Record<string, number | string>
}

export interface OrderDetail<O extends OrderRecord = OrderRecord> {
  data: O
}

/** One parcel of an order. */
export interface LogisticsPack {
  express?: string
  notice_sn?: string
  delivery_time?: string
  order_goods?: (OrderLine & { status?: string })[]
  express_info?: { data?: { context: string; time: string; text?: string }[] }
  btn_delivery_verify?: Flag
  delivery_notice_id?: Id
}

/** `type` is the tab, `order_type` the kind of goods; with `total` 1 the reply counts the orders of all tabs. */
export type OrderListField = 'type' | 'order_type' | 'total'

declare module './routes' {
  interface Routes {
    'app.user_order/order_info/order_list': OrderList
    'app.user_order/order_info/order_info': OrderDetail
    'app.seckill_user_order/seckill_order_info/order_list': OrderList
    'app.seckill_user_order/seckill_order_info/order_info': OrderDetail
    'app.flash_sale_user_order/flash_sale_order_info/order_list': OrderList
    'app.flash_sale_user_order/flash_sale_order_info/order_info': OrderDetail

    'app.user_order/order_handle/logistics': { data?: LogisticsPack[] | Record<string, LogisticsPack> }
    'app.user_order/order_handle/do_delivery_verify': object
    'app.user_order/order_handle/save_note': object
    'app.user_order/order_handle/cancel': object
    'app.user_order/order_handle/repurchase': object
  }

  interface SentFields {
    'app.user_order/order_info/order_list': OrderListField
    'app.user_order/order_info/order_info': 'id'
    'app.seckill_user_order/seckill_order_info/order_list': OrderListField
    'app.seckill_user_order/seckill_order_info/order_info': 'id'
    'app.flash_sale_user_order/flash_sale_order_info/order_list': OrderListField
    'app.flash_sale_user_order/flash_sale_order_info/order_info': 'id'
    'app.user_order/order_handle/logistics': 'id'
    'app.user_order/order_handle/do_delivery_verify': 'id' | 'delivery_notice_id' | 'order_goods_id'
    'app.user_order/order_handle/save_note': 'id' | 'email' | 'invoice_status'
    'app.user_order/order_handle/cancel': 'id'
    'app.user_order/order_handle/repurchase': 'id'
  }
}
