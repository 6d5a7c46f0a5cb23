import type { Amount, Flag, Id, PagedList } from './reply'

/** A voucher that one can claim. */
export interface VoucherOffer {
  id: Id
  name: string
  reduce_amount: string
  /** The amount to spend; "0.00" for any. */
  reduce_limit: string
  /** "0000-00-00 00:00:00" for none. */
  begin_time: string
  end_time: string
  currency: string
  /** How many the user has claimed, and may claim. */
  getted: number
  user_limit: number
  quantity: number
  seller_id: number
  /** The user cannot claim more of it. */
  is_get: boolean
  /** 2 = for takeout stores, 0 = for goods. */
  general: number
}

/** What a voucher or red-packet card shows. */
export interface PackCardInfo {
  /** 0 = greyed. */
  status: number | string
  currency?: string
  reduce_amount: string
  /** In words; `limit` is the amount itself. */
  reduce_limit: string
  limit?: number
  name: string
  begin_time: string
  end_time: string
  quantity?: number | string
  button?: { status: number; txt: string }
  extraButton?: { url: string; txt: string }
  general?: number
  id?: Id
  seller_id?: number
  sn?: string
  type?: string
  module_id?: Id
  spec?: string
  tip?: string
}

/** The dates of something that the user holds. Timestamps are seconds; 0 or less means no such date. */
export interface HeldDates {
  begin_date?: string
  begin_date_timestamp?: Amount
  end_date?: string
  end_date_timestamp?: Amount
}

/** The same dates as offers name them. */
interface OfferDates {
  begin_date?: string
  begin_time_timestamp?: Amount
  end_date?: string
  end_time_timestamp?: Amount
}

/** How many the user has claimed, and may claim. */
export interface ClaimCounts {
  getted?: Amount
  user_limit?: Amount
}

export interface RedPacketOffer extends OfferDates, ClaimCounts {
  id: Id
  name: string
  reduce_amount: Amount
  reduce_limit?: Amount
  quantity?: number
}

export interface UserRedPacket extends HeldDates {
  id: Id
  name: string
  reduce_amount: Amount
  /** The amount to spend; 0 for any. */
  reduce_limit?: Amount
  quantity?: number
}

/** A voucher that the user holds; `id` names the holding. */
export interface UserVoucher extends UserRedPacket {
  voucher_id: Id
  seller_id?: number
  /** 2 = for takeout stores, any other = for goods. */
  general?: number
}

/** A list of the user's holdings with the counts of the other tabs. */
export interface HoldingList<T> extends PagedList<T> {
  used_num?: Amount
  outtime_num?: Amount
}

export interface VoucherDetail extends OfferDates, ClaimCounts {
  name: string
  reduce_amount?: Amount
  reduce_limit_str?: string
  quantity_str?: string
  user_limit_str?: string
  /** 0 = for goods, any other = for stores. */
  general?: Amount
  /** Empty or 0: whoever exchanges a code for this goods voucher chooses one of its goods. */
  type?: Amount
  goods_list?: { goods_id: Id; goods_name: string; goods_image?: string; source?: string }[]
  store_list?: { seller_id: Id; store_id: Id; store_name: string; store_image?: string }[]
}

export interface ClaimReply {
  /** The user may claim another one. */
  able_get?: boolean | Flag
  disabled_btn_name?: string
  quantity?: Amount
}

/** A coupon that an order gives, whose code the seller redeems. */
export interface OrderCoupon extends HeldDates {
  id: Id
  seller_name?: string
  sn: string
}

export interface OrderCouponDetail extends OrderCoupon {
  /** The address of the code's picture. */
  src?: string
  used?: Flag
  /** 0 = void. */
  status?: Flag
}

export interface ConsumptionCoupon extends OrderCouponDetail {
  goods_name?: string
  spec_name?: string
  store_list?: { id: Id; name: string; closed?: Flag }[]
}

export interface PickupCoupon extends OrderCouponDetail {
  order_goods?: {
    goods_id: Id
    source?: string
    goods_name: string
    goods_image?: string
    num: Amount
    refund?: Flag
  }[]
  seller_store?: {
    id: Id
    seller_id?: Id
    name: string
    address?: string
    area_config?: { city_id?: Id; region_id?: Id }
    lat?: Amount
    lng?: Amount
    tel?: string
  }
}

/** "Spend so much and get a voucher", as far as the amount given gets. */
export interface SellerPromotion {
  seller_id: number
  /** 1 when the amount is reached. */
  full: 0 | 1
  buy_condition: string
  returnCoupon: string
  /** What is missing. */
  price: string
}

declare module './routes' {
  interface Routes {
    'app.coupon/voucher/voucher_get': ClaimReply
    /** Here `reduce_limit` is a text for people. */
    'app.coupon/voucher/voucher_list': { data?: PagedList<VoucherOffer> }
    'app.coupon/voucher/voucher_data': { data?: VoucherDetail }
    'app.coupon/voucher/voucher_exchange_check': {
      able_gexchange?: boolean | Flag
      id?: Id
      general?: Amount
    }
    'app.coupon/voucher/voucher_exchange': Record<never, never>
    'app.coupon/red_packet/redpacket_list': { data?: PagedList<RedPacketOffer> }
    'app.coupon/red_packet/redpacket_get': ClaimReply
    'app.user/coupon/voucher_list': { data?: HoldingList<UserVoucher> }
    'app.user/coupon/red_packet_list': { data?: HoldingList<UserRedPacket> }
    'app.user/coupon/order_coupon_list': { data?: HoldingList<OrderCoupon> }
    'app.user/coupon/order_coupon_detail': { data?: ConsumptionCoupon }
    'app.user/coupon/self_pickup_order_coupon_detail': { data?: PickupCoupon }
    'app.coupon/voucher_promote/promote_info': { pm_info: Record<string, SellerPromotion> }
    'app.coupon/voucher_promote/seller_promote': { seller_pm_list: { full: string; return: string }[] }
  }

  interface SentFields {
    'app.coupon/voucher/voucher_get': 'voucher_id' | 'goods_id'
    'app.coupon/voucher/voucher_list': 'general'
    'app.coupon/voucher/voucher_data': 'voucher_id' | 'user_voucher_id'
    'app.coupon/voucher/voucher_exchange_check': 'exchange_code'
    'app.coupon/voucher/voucher_exchange': 'exchange_code' | 'goods_id'
    'app.coupon/red_packet/redpacket_get': 'red_packet_id'
    'app.user/coupon/voucher_list': 'type'
    'app.user/coupon/red_packet_list': 'type'
    'app.user/coupon/order_coupon_list': 'type' | 'order_id' | 'coupon_type'
    'app.user/coupon/order_coupon_detail': 'id'
    'app.user/coupon/self_pickup_order_coupon_detail': 'id'
    'app.coupon/voucher_promote/promote_info': 'list'
    'app.coupon/voucher_promote/seller_promote': 'seller_id'
  }
}
