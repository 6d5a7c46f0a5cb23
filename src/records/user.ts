/*
 * Describes the replies of the calls around a member's account: signing in, profile, invitations,
 * messages, favourites and feedback. The interfaces come first; the `declare module` block then
 * ties them to request paths by merging into `Routes`, and merges the names of the fields sent
 * into `SentFields` under the same paths. Everything is a type, so nothing here exists at run time
 * and no reply is checked against it.
 */
import type { Amount, Flag, Id, PagedList } from './reply'

export interface UserInfo {
  id: Id
  username: string
  avatar: string
  mobile: string
  email: string
  /** 0 not told, 1 male, 2 female. */
  sex: number
  wx_openid: string
  /** The inviter; 0 when there is none. */
  pid: Id
  pid_username: string
  invite_code: string
  invite_num: number
  is_vip: Flag
  /** 1 when the end of the membership may be shown. */
  is_show: Flag
  vip_end_time: string
  is_cancel: Flag
  set_pay_password: Flag
  /**
   * Text, not a number: "10.50" + 1 gives "10.501", so convert it before calculating.
   */
  balance: string
  balance_str: string
  score: number
  point: number
  /** An outside page that stands in for the home of the posts. */
  veltro?: string
}

/** The token also stands under the name that `auth_token_name` of the app info gives. */
export interface SignedIn {
  auth_token: string
  /**
   * Lets the token be read by a name known only at run time. The index signature forces the named
   * properties to be strings too: a numeric field beside `auth_token` would not compile.
   */
  [name: string]: string
}

/** Seconds until another code may be asked for. */
interface CodeSent {
  second: number
}

export interface InvitedMember {
  avatar?: string
  username: string
  is_vip?: Flag
  mobile?: string
}

interface InviteSummary {
  count_invite: Amount
  /** Points and credit points for each friend who registers. */
  send_score: Amount
  send_point: Amount
  invite_code: string
  qrcode: string
  url: string
}

/** 0 system, 1 account, 2 trade. */
export type MessageKind = 0 | 1 | 2

export interface SiteMessage {
  id: Id
  /**
   * Comes as a number or as its text, so 1 and "1" both mean account. A strict comparison with 1
   * misses "1" unless the value is converted first.
   */
  system_type: MessageKind | `${MessageKind}`
  title: string
  msg_content: string
  created_date: string
  is_read: Flag
  /** The page that the message opens. */
  path?: string
}

/**
 * The unread counts sit in the same `data` object as the page of messages. Both are optional, so a
 * reader needs a fallback.
 */
interface SiteMessages extends PagedList<SiteMessage> {
  count_unread_type1?: Amount
  count_unread_type2?: Amount
}

export interface FavouriteGoods {
  id: Id
  name: string
  image: string
  price: Amount
  score?: Amount
  source: string
}

/**
 * Favourite goods come nested by seller: two groups holding 3 and 1 goods are four favourites, not
 * two.
 */
export interface FavouriteGoodsGroup {
  id: Id
  seller_name: string
  goods: FavouriteGoods[]
}

export interface FavouriteStore {
  seller_id: Id
  name: string
  logo: string
  credit_level?: Amount
  credit_level_name?: string
}

/**
 * Serves both the rows of the list and the single record of the detail call, so a field made
 * required here is required of both replies.
 */
export interface FeedbackRecord {
  id: Id
  title: string
  created_at: string
  memo: string
  gallery?: string[]
  reply?: string
}

/**
 * Merges into the interfaces of `./routes` instead of replacing them. A path declared again
 * elsewhere must have the identical type, or compilation fails.
 */
declare module './routes' {
  interface Routes {
    'app.util/verify_code/sms': CodeSent
    'app.util/verify_code/email': CodeSent
    'app.util/verify_code_auth/sms': CodeSent

    'app.user/user/login': SignedIn
    'app.user/user/login_for_pwd': SignedIn
    'app.user/user/register': object
    'app.user/user/findpwd': object
    'app.user/user/wx_app_login': SignedIn
    'app.user/user/alipay_auth_info': { authInfo: string }
    'app.user/user/alipay_app_login': SignedIn
    'app.user/user/get_invite_code': { invite_code: string }
    'app.user/auth/logout': object

    'app.user/account_manage/get_user': { data: UserInfo }
    'app.user/account_manage/reset_avatar_email_username': object
    'app.user/account_manage/reset_sex': object
    /** The other sign-ins end, so the app gets a new token. */
    'app.user/account_manage/resetpwd': SignedIn
    'app.user/account_manage/reset_paypwd': object
    'app.user/account_manage/check_paypwd': object
    'app.user/account_manage/verifycode_mobile': object
    'app.user/account_manage/reset_mobile': object
    'app.user/account_manage/invite_list': { data: PagedList<InvitedMember> }

    'app.user/invite/invite': { data: InviteSummary }
    'app.user/invite/shareimage': { img_url?: string }

    'app.index/index/user_msg_count': { msg_count: number }
    'app.user/msg/msg_list': { data: SiteMessages }
    'app.user/msg/update_msg_read': object

    'app.user/collect/collect_list': { data: { goods?: FavouriteGoodsGroup[]; store?: FavouriteStore[] } }
    'app.user/collect/collect_cancel': object

    'app.user/user_help/user_help_list': { user_help_list: PagedList<FeedbackRecord> }
    'app.user/user_help/user_help_detail': { user_help_detail: FeedbackRecord }
    'app.user/user_help/user_help_submit': object
  }

  // Each path here repeats a key of `Routes` above, so rename both together. The unions hold names
  // only: they don't tell which fields are required or what type a value has.
  interface SentFields {
    'app.util/verify_code/sms': 'type' | 'mobile' | 'code'
    'app.util/verify_code/email': 'type' | 'email'
    'app.util/verify_code_auth/sms': 'type' | 'mobile'
    'app.user/user/login': 'mobile' | 'code' | 'verifycode' | 'invite_code' | 'promotion_code'
    'app.user/user/login_for_pwd': 'account' | 'password'
    'app.user/user/register': 'username' | 'password' | 'mobile' | 'code' | 'verifycode' | 'invite_code'
    'app.user/user/findpwd': 'password' | 'mobile' | 'code' | 'email' | 'verifycode'
    'app.user/user/wx_app_login': 'access_token' | 'userInfo' | 'invite_code'
    'app.user/user/alipay_auth_info': 'invite_code'
    'app.user/user/alipay_app_login': 'content' | 'result'
    'app.user/user/get_invite_code': 'goods_id' | 'room_id' | 'lv_room_id' | 'lv_user_id'
    'app.user/account_manage/reset_avatar_email_username': 'avatar' | 'email' | 'username'
    'app.user/account_manage/reset_sex': 'sex'
    'app.user/account_manage/resetpwd': 'password' | 'confirm_password' | 'verifycode'
    'app.user/account_manage/reset_paypwd': 'password' | 'confirm_password' | 'verifycode'
    'app.user/account_manage/check_paypwd': 'pay_password'
    'app.user/account_manage/verifycode_mobile': 'verifycode'
    'app.user/account_manage/reset_mobile': 'mobile' | 'code' | 'verifycode'
    'app.user/invite/invite': 'url'
    'app.user/invite/shareimage': 'url'
    'app.user/msg/msg_list': 'system_type'
    'app.user/msg/update_msg_read': 'id'
    'app.user/collect/collect_cancel': 'state' | 'goods_id' | 'seller_id'
    'app.user/user_help/user_help_detail': 'user_help_id'
    'app.user/user_help/user_help_submit': 'title' | 'memo' | 'gallery'
  }
}
