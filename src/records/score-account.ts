/*
 * Covers three uses of points: transferring them to a store, buying them with a coin, and spending
 * them on a prize draw. A recharge starts from the coins in `conf_info`; `create_order` answers an
 * id, which the detail, check, cancel and delete routes take back as `id`. A draw answers through
 * `make_prize`, and the prize can be read again with `prize_info` or in `prize_list`. The records
 * come first, and the two maps at the end tie them to their routes.
 */
import type { TimeLeft } from './orders'
import type { Amount, Flag, Id, PagedList } from './reply'
import type { SellerStore } from './stores'

/**
 * `allow` may be a boolean, a number or a text, and '0' is truthy, so normalise it before choosing
 * between the transfer and `allow_string`.
 */
interface TransferStoreInfo {
  name: string
  /** The store may receive points now; otherwise `allow_string` says why not. */
  allow?: Flag | boolean
  allow_string?: string
}

/**
 * Picked from `SellerStore` so that the shared fields follow it: `address` is the street alone,
 * the region sits in `area_config`, and `image` is a list.
 */
export interface TransferStore extends Pick<
  SellerStore,
  'id' | 'name' | 'image' | 'area_config' | 'address' | 'tel'
> {
  business_time?: string
}

/**
 * With a rate of 0.05, 200 points cost 200 × 0.05 = 10 of the coin. `create_order` takes both
 * `score` and `amount`, along with `coin_type`, so the two have to agree.
 */
export interface RechargeCoin {
  coin_type: string
  coin_unit: string
  /** How much of the coin one point costs. */
  rate: Amount
  name: string
  icon?: string
}

/**
 * One type for list rows and the detail, hence the many optional fields: a row has its status text
 * in `statu_str`, so code that handles both must not rely on one of the texts being present.
 */
export interface RechargeOrder {
  id: Id
  order_sn: string
  created_at: string
  score: Amount
  /** In the coin, with up to five decimals. */
  amount: Amount
  coin_unit: string
  /** 0 unpaid, 1 paid, 2 closed. */
  status: Amount
  /** The status in a list row. */
  statu_str?: string
  status_name?: string
  status_tip?: string
  pay_end_time?: TimeLeft
  paid_time?: string
  consignee?: { consignee: string; mobile: string; full_address: string }
  /** Opens this payment in the wallet app: an address with "://", or the app's identifier. */
  wallets_openUrl?: string
  /** In the detail only. */
  wallets_download_url?: string
}

export type PrizeType = 'score' | 'voucher' | 'goods' | 'thanks'

export interface DrawSector {
  name: string
  img?: string
}

interface DrawAward extends DrawSector {
  type: PrizeType
  /** Names the button that leads to the prize. */
  btn1?: string
  /**
   * May be a text, so convert it before arithmetic: '2' + 1 gives '21', not 3.
   */
  turntable_index: Amount
}

export type PrizeAddress = Partial<
  Record<'consignee' | 'mobile' | 'country' | 'province' | 'city' | 'region' | 'address', string>
>

/**
 * Both `consignee` fields need care: here it is a mark that may be the truthy text '0', while the
 * recipient's name is `consignee_arr.consignee`. Each part of that address can be missing.
 */
export interface PrizeRecord {
  id: Id
  name: string
  img?: string
  awards?: { type: PrizeType }
  /** Of a voucher. */
  seller_name?: string
  created_at: string
  /** Shipped. */
  delivery_status?: Flag
  /** Received. */
  is_confirm?: Flag
  /** On once an address was given. */
  consignee?: Flag | string
  consignee_arr?: PrizeAddress
  /** The carrier, and its waybill number. */
  express?: string
  order_sn?: string
}

declare module './routes' {
  interface Routes {
    'app.module/module/is_installed': { data?: Flag }

    'app.score_transfer/score_transfer/score_status': { data?: Flag }
    'app.score_transfer/score_transfer/store_info': { data?: TransferStoreInfo }
    'app.score_transfer/score_transfer/allow_transfer': object
    'app.score_transfer/score_transfer/transfer': object
    'app.score_transfer/score_transfer/transfered_history': { data: PagedList<TransferStore> }

    'app.score_recharge/score_recharge/conf_info': { data?: { payment_list?: RechargeCoin[] } }
    'app.score_recharge/score_recharge/create_order': { id: Id }
    'app.score_recharge/score_recharge/order_list': {
      /**
       * The download address comes once, beside the page's rows, while the detail carries it in
       * the order itself.
       */
      data: PagedList<RechargeOrder> & { wallets_download_url?: string }
    }
    'app.score_recharge/score_recharge/order_detail': { data?: RechargeOrder }
    'app.score_recharge/score_recharge/check_order': { data?: { status?: Amount } }
    'app.score_recharge/score_recharge/order_cancel': object
    'app.score_recharge/score_recharge/order_delete': object

    'app.score_draw/score_draw/turntable': { list?: DrawSector[]; score?: Amount; expendScore?: Amount }
    'app.score_draw/score_draw/draw_verify': object
    'app.score_draw/score_draw/make_prize': { prize?: PrizeRecord; data?: DrawAward; score?: Amount }
    'app.score_draw/score_draw/prize_info': { data?: PrizeRecord }
    'app.score_draw/score_draw/prize_list': { data: PagedList<PrizeRecord> }
    'app.score_draw/score_draw/confirm_receipt': object
  }

  // The same prize is named by `prize_id` for `prize_info` but by `id` for `confirm_receipt`.
  // `Sent` turns a field that the route does not list into `never`, so swapping the two fails to
  // compile.
  interface SentFields {
    'app.score_transfer/score_transfer/score_status': 'name'
    'app.module/module/is_installed': 'module'
    'app.score_transfer/score_transfer/store_info': 'store_id'
    'app.score_transfer/score_transfer/allow_transfer': 'store_id'
    'app.score_transfer/score_transfer/transfer': 'num' | 'verifycode' | 'store_id' | 'staff_id'
    'app.score_transfer/score_transfer/transfered_history': 'keyword'
    'app.score_recharge/score_recharge/create_order': 'score' | 'coin_type' | 'amount'
    'app.score_recharge/score_recharge/order_detail': 'id'
    'app.score_recharge/score_recharge/check_order': 'id'
    'app.score_recharge/score_recharge/order_cancel': 'id'
    'app.score_recharge/score_recharge/order_delete': 'id'
    'app.score_draw/score_draw/prize_info': 'prize_id'
    'app.score_draw/score_draw/confirm_receipt': 'id'
  }
}
