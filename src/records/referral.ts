/*
 * Describes a promoter's account: the application, the level, the invited friends, the commission
 * entries and the withdrawals. Records are declared first and then bound to route names, with the
 * fields a request may send in a second map under the same names. Amounts and flags keep the mixed
 * number and text forms of the wire, so a reader has to normalise them before comparing or
 * calculating.
 */
import type { Amount, Flag, Id, PagedList } from './reply'
import type { WithdrawDetailReply, WithdrawField, WithdrawListReply } from './withdrawal'

/**
 * The amounts may be texts with thousands separators: `Number('1,234.50')` is NaN, so strip the
 * commas before any sum. Every field is optional, so a missing amount needs a fallback.
 */
export interface PromoterInfo {
  avatar?: string
  realname?: string
  invite_code?: string
  /** 0 is an ordinary promoter. */
  level_id?: Id
  levelName?: string
  /** The commission that can be withdrawn. */
  balance?: Amount
  balance_str?: string
  stat_total_balance?: Amount
  stat_total_sales?: Amount
  /** Commission that is not settled yet. */
  unbalance?: Amount
  frozen_balance?: Amount
  today_bonus?: Amount
  month_bonus?: Amount
  today_sales?: Amount
  month_sales?: Amount
  subordinate_number?: Amount
  team_number?: Amount
  shop_name?: string
}

/**
 * `status` can arrive as 1 or as '1'; a strict comparison with one form misses the other.
 */
export interface PromoterApplication {
  id: Id
  /** 1 approved, -1 under review, -2 refused. */
  status: number | string
  name?: string
  mobile?: string
  invite_code?: string
  area?: string
  address_detail?: string
  refuse_reason?: string
  /** The number bound to the account, if there is one. */
  user_mobile?: string
}

export interface PromoterLevel {
  id: Id
  name: string
  condition?: string
  /** The reward rules. */
  bonus?: string[]
}

export interface PromoterFriend {
  id: Id
  avatar?: string
  realname?: string
  stat_total_balance?: Amount
  mobile?: string
}

/**
 * Serves the list and the detail alike; the detail adds `flow_str` by intersection in its route,
 * so list rows do not have it in their type.
 */
export interface CommissionEntry {
  id: Id
  amount: Amount
  created_at: string
  /** The kind of entry. */
  status_str: string
}

declare module './routes' {
  // `is_prorate_user` is a `Flag`, and the text '0' is truthy in JavaScript, so compare its value
  // instead of testing it directly. `data` can be missing even when the flag is there.
  interface Routes {
    'app.pr_user/user/info': { is_prorate_user: Flag; data?: PromoterInfo }
    'app.pr_user/user/get_apply_info': { data?: PromoterApplication }
    'app.pr_user/user/apply': object
    'app.pr_user/user/get_user_level': { data?: PromoterLevel[] }
    'app.pr_user/user/invite_list': {
      data?: PagedList<PromoterFriend>
      /** The number of friends by level id, and under `all`. */
      total?: Record<string, Amount>
    }
    'app.pr_user/user/shop_share_img': { img_url: string; shop_url: string }
    'app.pr_user/user/balance_list': { data?: PagedList<CommissionEntry> }
    'app.pr_user/user/balance_detail': { balance_info?: CommissionEntry & { flow_str?: string } }
    'app.pr_user/user/get_prorate_system_config': { system_config: Record<string, Amount | undefined> }
    'app.pr_user/user/withdraw_apply': object
    'app.pr_user/user/withdraw_list': WithdrawListReply
    'app.pr_user/user/withdraw_detail': WithdrawDetailReply
  }

  // `balance_list` and `withdraw_list` have no entry here, so they take just the usual fields,
  // `page` among them.
  interface SentFields {
    'app.pr_user/user/apply':
      | 'name'
      | 'contact_mobile'
      | 'code'
      | 'verify_code'
      | 'area'
      | 'provinceId'
      | 'cityId'
      | 'regionId'
      | 'address_detail'
      | 'lat'
      | 'lng'
      | 'invite_code'
    'app.pr_user/user/invite_list': 'level_id' | 'total'
    'app.pr_user/user/shop_share_img': 'shop_name'
    'app.pr_user/user/balance_detail': 'id'
    'app.pr_user/user/get_prorate_system_config': 'key'
    'app.pr_user/user/withdraw_apply': WithdrawField
    'app.pr_user/user/withdraw_detail': 'id'
  }
}
