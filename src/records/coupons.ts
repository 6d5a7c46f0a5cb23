import type { Id, PagedList } from './reply'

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

interface Held {
  id: Id
  name: string
  reduce_amount: string
  /** The amount to spend; 0 for any. */
  reduce_limit: number
  quantity: number
  begin_date: string
  /** In seconds; 0 for none. */
  begin_date_timestamp: number
  end_date: string
  end_date_timestamp: number
}

/** A voucher that the user holds; `id` names the holding. */
export interface UserVoucher extends Held {
  voucher_id: Id
  seller_id: number
  general: number
}

export type UserRedPacket = Held

/** A list of the user's holdings with the counts of the other tabs. */
export interface HoldingList<T> extends PagedList<T> {
  used_num: number
  outtime_num: number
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
    'app.coupon/voucher/voucher_get': { able_get: boolean; disabled_btn_name?: string; quantity: number }
    'app.coupon/voucher_promote/promote_info': { pm_info: Record<string, SellerPromotion> }
    'app.coupon/voucher_promote/seller_promote': { seller_pm_list: { full: string; return: string }[] }
  }
}
