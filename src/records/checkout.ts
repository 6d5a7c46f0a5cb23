import type { GoodsType } from './goods'
import type { Amount, Flag, Id } from './reply'

/** A seller's store. */
export interface StoreRecord {
  id: Id
  name: string
  address: string
  tel: string
  /** Times of day, such as "09:30:00"; both "00:00:00" for day and night. */
  open_time_begin?: string
  open_time_end?: string
  /** In km; absent when the request names no place. */
  distance?: string
  image: string[]
}

/** A voucher or red packet that the user may spend on this order. */
export interface UsableVoucher {
  sn: string
  name: string
  reduce_amount: Amount
  /** The amount to spend; 0 for any. */
  reduce_limit: Amount
  /** Absent or "" for none. */
  begin_time?: string
  end_time?: string
}

export interface CheckoutLine {
  goods_id: Id
  name: string
  image: string
  spec: string
  spec_name: string
  num: Amount
  price: string
  use_vip_price?: string
  /** 1 when the member price is paid. */
  is_vip?: Flag
  total_price: string
  /** Points for each, besides `price`. */
  score?: Amount
  type: GoodsType
  /** 1 when a gift card may pay for it. */
  can_exchange?: Flag
  /** 0 when there are as many gift cards as units. */
  allow_exchange?: Flag
  /** What belongs to a service. */
  service_info?: string[]
}

export interface VoucherChoice {
  has_voucher?: Flag
  voucher_count?: Amount
  /** The best one; the app takes it unless the shopper chooses. */
  default_voucher?: UsableVoucher
  voucher_list?: UsableVoucher[]
}

/** One kind of goods with the lines that hold it. */
export interface CheckoutGoods extends VoucherChoice {
  goods_id: Id
  items: CheckoutLine[]
}

export interface CheckoutGroup extends VoucherChoice {
  seller_id: Id
  seller_name: string
  store_name?: string
  has_store?: Flag
  has_self_pickup?: Flag
  is_self_pickup?: Flag
  default_store?: StoreRecord
  items: CheckoutGoods[]
}

/** What is being bought, by seller. */
export interface CheckoutCart {
  /** 1 when some seller lets the shopper collect the goods. */
  self_pickup?: Flag
  data?: CheckoutGroup[]
}

interface VoucherResult {
  type: 'seller' | 'goods'
  seller_id: Id
  goods_id: Id
  voucher_sn: string
  /** What it takes off; 0 when it does not apply. */
  voucher_price: Amount
}

/** Points that pay part of the price. */
export interface ScoreOffer {
  score_purchase_show: Flag
  score_purchase_amount: Amount
  score_purchase_money: Amount
  user_score: Amount
}

export interface CheckoutTotals {
  score_info?: ScoreOffer
  cart_total: {
    /** To pay, before a red packet that the shopper chooses. */
    total_price: Amount
    /** The goods without anything taken off. */
    total_current_price?: Amount
    total_deduction?: Amount
    /** "" unless the mall itself chooses the red packet. */
    total_redpack_price?: Amount
    total_score?: Amount
    freight_info?: { seller_id: Id; freight_fee?: Amount }[]
    voucher_info?: VoucherResult[]
  }
}

/** Either `paid` with the notice of the payment, or the orders to pay. */
export interface CreateReply {
  paid?: Flag | boolean
  payment_notice_id?: Id
  order_ids?: Id[] | Id
  /** The points mall's, in place of `order_ids`. */
  score_order_id?: Id
}

export interface RedPacketResult {
  /** To pay with the red packet. */
  total_price?: Amount
  /** To pay without it. */
  total_current_price?: Amount
  redpack?: Amount
  redpack_id?: Id
}

/** Asks for the vouchers of a seller or of some goods. */
export type VoucherField = 'seller_id' | 'goods_id' | 'gift_voucher_ids'

/** What names the goods to buy. */
export type BuyField = 'goods_id' | 'spec' | 'num'

/** `checked` is 1 for what is being bought; `gift_voucher_ids` are the gift cards that pay for some of it. */
export type CheckoutField = 'checked' | 'module' | 'gift_voucher_ids'

/** The choices that change the price. */
export type ChoiceField =
  'user_consignee' | 'user_voucher_sn' | 'gift_voucher_ids' | 'self_pickup_seller' | 'score_purchase_selected'

/**
 * An order has the choices of its totals; `invite_code` and `pt_group_id` may come from a link,
 * and `hope_delivery_at` is takeout's.
 */
export type OrderField =
  | ChoiceField
  | 'redpacket_id'
  | 'redpacket_amount'
  | 'memo'
  | 'email'
  | 'invoice_status'
  | 'invite_code'
  | 'pt_group_id'
  | 'hope_delivery_at'

declare module './routes' {
  interface Routes {
    'app.service_order/cart/cart_list': CheckoutCart
    'app.service_package_order/cart/cart_list': CheckoutCart

    'app.service_order/cart/buy_now': object
    'app.service_package_order/cart/buy_now': object
    'app.pt_order/pt_order/pt_start': object
    'app.seckill_order/seckill_order/buy': object
    'app.flash_sale_order/flash_sale_order/buy': object
    'app.score_order/score_order/buy_now': object

    'app.order/order/count_buy_total': CheckoutTotals
    'app.score_order/score_order/count_buy_total': CheckoutTotals

    'app.order/order/voucher_list': { data?: UsableVoucher[] }
    'app.to_order/to_order/voucher_list': { data?: UsableVoucher[] }
    'app.order/order/red_packets_new': { data?: UsableVoucher[] }
    'app.order/order/pay_new': RedPacketResult
    'app.order/order/gift_exchange_check': { exchange_ok?: Flag; exchange_sn?: string }
    'app.order/order/store_list': { data?: StoreRecord[] }
    'app.coupon/red_packet_promote/promote_info': {
      data?: { buy_condition: string; reduce_amount: string }[]
    }

    'app.order/order/create': CreateReply
    'app.pr_order/order/create': CreateReply
    'app.pt_order/pt_order/create': CreateReply
    'app.seckill_order/seckill_order/create': CreateReply
    'app.flash_sale_order/flash_sale_order/create': CreateReply
    'app.score_order/score_order/create': CreateReply
    'app.service_order/order/create': CreateReply
    'app.service_package_order/order/create': CreateReply
    'app.to_order/to_order/create': CreateReply
  }

  interface SentFields {
    'app.service_order/cart/cart_list': CheckoutField
    'app.service_package_order/cart/cart_list': CheckoutField
    'app.service_order/cart/buy_now': BuyField
    'app.service_package_order/cart/buy_now': BuyField
    'app.pt_order/pt_order/pt_start': BuyField | 'pt_group_id'
    'app.seckill_order/seckill_order/buy': BuyField
    'app.flash_sale_order/flash_sale_order/buy': BuyField
    'app.score_order/score_order/buy_now': BuyField
    'app.order/order/count_buy_total': ChoiceField | 'module'
    'app.score_order/score_order/count_buy_total': ChoiceField | 'module'
    'app.order/order/voucher_list': VoucherField
    'app.to_order/to_order/voucher_list': VoucherField
    'app.order/order/red_packets_new': 'amount'
    'app.order/order/pay_new': 'amount' | 'user_red_packet_sn' | 'payment'
    'app.order/order/gift_exchange_check': 'exchange_code' | 'goods_id'
    'app.order/order/store_list': 'seller_id' | 'is_self_pickup' | 'lat' | 'lng'
    'app.order/order/create': OrderField
    'app.pr_order/order/create': OrderField
    'app.pt_order/pt_order/create': OrderField
    'app.seckill_order/seckill_order/create': OrderField
    'app.flash_sale_order/flash_sale_order/create': OrderField
    'app.score_order/score_order/create': OrderField
    'app.service_order/order/create': OrderField
    'app.service_package_order/order/create': OrderField
    'app.to_order/to_order/create': OrderField
  }
}
