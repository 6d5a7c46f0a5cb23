import type { PackCardInfo } from './coupons'
import type { Amount, Flag, Id, PagedList } from './reply'

/** One entry of an account's log. */
export interface AccountLogRow {
  msg_content: string
  created_at: string
  amount: Amount
  /** 0 = outgoing, 1 = incoming; in the logs of balance and profit share 3 is outgoing too. */
  flow: number | string
}

/** A page of a log; `Head` is what the route says about the account beside the rows. */
export interface AccountLog<Head = unknown> {
  data?: PagedList<AccountLogRow> & Head
}

export interface CreditLevel {
  name: string
  /** The credit points that it needs. */
  point: Amount
}

export interface ProfitSummary {
  total_rebate?: Amount
  today_rebate?: Amount
  week_rebate?: Amount
  invite_num?: Amount
  /** The inviter; 0 or empty when there is none. */
  pid?: Id
  pid_avatar?: string
  pid_username?: string
}

export interface SellerBalanceRow {
  seller_id: Id
  name: string
  logo?: string
  credit_level_name?: string
  balance?: Amount
}

export interface DepositTier {
  /** What it costs; also names the tier when it is bought. */
  recharge: Amount
  send_amount?: Amount
  /** The score bonus, in percent of the amount. */
  send_score?: Amount
  send_voucher?: PackCardInfo[]
}

export interface DepositRecord {
  amount: Amount
  is_paid?: Flag | boolean
  is_paid_str: string
  created_at: string
  discount_amount?: Amount
}

declare module './routes' {
  interface Routes {
    'app.user/account_detail/balance_detail': AccountLog<{ amount?: Amount }>
    'app.user/account_detail/score_detail': AccountLog<{ amount?: Amount; app_score?: Flag | boolean }>
    'app.user/account_detail/point_detail': AccountLog<{
      amount?: Amount
      level_list?: CreditLevel[]
      /** 0 = none yet. */
      user_level?: number | string
      level_name?: string
    }>
    'app.user/account_detail/vip_user_balance_detail': AccountLog<{ rebate?: Amount }>
    'app.user/account_manage/profit': { data?: ProfitSummary }
    'app.user_seller_balance/user_seller_balance/user_seller_list': { seller?: PagedList<SellerBalanceRow> }
    'app.user_seller_balance/user_seller_balance/seller_list': { seller?: PagedList<SellerBalanceRow> }
    'app.user_seller_balance/user_seller_balance/user_balance_in_seller': {
      data?: { user_seller_balance?: Amount; logo?: string; name: string }
    }
    'app.user_seller_balance/user_seller_balance/user_seller_balance_detail': AccountLog
    'app.user/deposit/deposit_config': { DepositLevel?: DepositTier[] }
    'app.user/deposit/deposit_apply': { user_deposit_id: Id }
    'app.user/deposit/deposit_list': { data?: PagedList<DepositRecord> }
  }

  interface SentFields {
    'app.user/account_detail/balance_detail': 'type'
    'app.user/account_detail/vip_user_balance_detail': 'type'
    'app.user_seller_balance/user_seller_balance/user_seller_list':
      'nowClick' | 'distanceOrderBy' | 'balanceOrderBy' | 'lat' | 'lng'
    'app.user_seller_balance/user_seller_balance/seller_list': 'keyword' | 'lat' | 'lng'
    'app.user_seller_balance/user_seller_balance/user_balance_in_seller': 'seller_id'
    'app.user_seller_balance/user_seller_balance/user_seller_balance_detail': 'seller_id'
    'app.user/deposit/deposit_config': 'seller_id'
    'app.user/deposit/deposit_apply': 'seller_id' | 'amount'
  }
}
