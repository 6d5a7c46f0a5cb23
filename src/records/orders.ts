import type { GoodsSource } from './goods'
import type { Flag, Id, PagedList } from './reply'

export type OrderType = 'goods' | 'virtual' | 'service'

export interface OrderOperation {
  /** "pay" and "do_delivery_verify" are drawn apart. */
  btn: string
  name: string
  /** 1 opens the page `url`, any other value posts to it. */
  type: number
  url: string
  param?: Record<string, string | number>
  /** The page's handler that runs after the post. */
  class?: string
  /** The page's handler that must agree before the post. */
  beforeClass?: string
  disabled?: Flag
  disabled_msg?: string
  /** 1 = the main action of a group-buy order. */
  main?: Flag
}

export interface GiftCardUse {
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
  spec: string
  spec_name: string
  num: number
  price: string
  _price: string
  use_vip_price: string
  is_vip: Flag
  score: number
  /** The after-sales kind of the line. */
  changetype?: string
  changetypename?: string
  has_voucher: Flag
  voucher_price: string
  has_exchange: Flag
  gift_voucher_info: GiftCardUse[]
  /** The keys of virtual goods; `cdKey_qrcode` is a picture in Base64. */
  cdKeyData?: { cdKey: string; cdKey_qrcode: string; used: Flag }[]
  /** Services: what they are, and whether they can be booked. */
  service_info?: string[]
  btn_service?: Flag
  service_order_goods_id?: Id
}

export interface TimeLeft {
  hour: number
  minute: number
  second: number
}

export interface PayInfoRow {
  field: string
  name: string
  value: string
  /** 1 = taken off. */
  negative: Flag
}

/** An order in any list or detail. The fields from `store_id` on belong to single modules. */
export interface OrderRecord {
  id: Id
  seller_id: Id
  seller_name: string
  seller_mobile: string
  order_tag?: { name: string; color: string }
  status: string
  /** 0 while the seller's promotion may still be earned. */
  _status: number
  pay_status: Flag
  order_goods: OrderLine[]
  total_price: string
  total_current_price: string
  total_score: number
  invoice_status: Flag
  email: string
  operations: OrderOperation[]
  order_sn: string
  created_at: string
  status_name: string
  status_tip: string
  pay_end_time: TimeLeft
  consignee?: { consignee: string; mobile: string; full_address: string }
  payinfo: PayInfoRow[]
  memo: string
  is_paid: Flag

  store_id?: Id
  store_name?: string
  store_tel?: string
  seller_store?: { id: Id; name: string }[]
  btn_service?: Flag
  /** The services that a package holds. */
  service_package_order_goods?: {
    id: Id
    goods_id: Id
    sub_goods_image: string
    sub_goods_name: string
    sub_price: string
  }[]

  avatars?: string[]
  success_num?: number
  status_timer?: TimeLeft
  pt_operations?: OrderOperation[]
  pt_group?: { success_num: number }
  pt_status?: string
  customer_service?: OrderOperation

  takeout_order_id?: Id
  self_pickup?: Flag
  hope_delivery_at?: string
  delivery_type?: string
}

export interface OrderList {
  data: PagedList<OrderRecord>
  /** Counts by tab code and by order type; sent when the request asks with `total` 1. */
  total?: Record<string, number>
}

export interface OrderDetail {
  data: OrderRecord
}

/** One parcel of an order. */
export interface LogisticsPack {
  express: string
  notice_sn: string
  delivery_time: string
  order_goods: (OrderLine & { status: string })[]
  express_info?: { data: { context: string; time: string; text: string }[] }
  btn_delivery_verify: Flag
  delivery_notice_id: Id
}

declare module './routes' {
  interface Routes {
    'app.user_order/order_info/order_list': OrderList
    'app.pt_user_order/pt_order_info/order_list': OrderList
    'app.seckill_user_order/seckill_order_info/order_list': OrderList
    'app.flash_sale_user_order/flash_sale_order_info/order_list': OrderList
    'app.score_user_order/score_order_info/order_list': OrderList
    'app.to_user_order/order_info/order_list': OrderList
    'app.service_order/order_info/order_list': OrderList
    'app.service_package_order/order_info/order_list': OrderList

    'app.user_order/order_info/order_info': OrderDetail
    'app.pt_user_order/pt_order_info/order_info': OrderDetail
    'app.seckill_user_order/seckill_order_info/order_info': OrderDetail
    'app.flash_sale_user_order/flash_sale_order_info/order_info': OrderDetail
    'app.score_user_order/score_order_info/order_info': OrderDetail
    'app.to_user_order/order_info/order_info': OrderDetail
    'app.service_order/order_info/order_info': OrderDetail
    'app.service_package_order/order_info/order_info': OrderDetail

    'app.user_order/order_handle/logistics': { data: LogisticsPack[] }
    'app.user_order/order_handle/do_delivery_verify': object
    'app.user_order/order_handle/save_note': object
    'app.user_order/order_handle/cancel': object
    'app.user_order/order_handle/repurchase': object
  }
}
