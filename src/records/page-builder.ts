import type { GoodsCard } from './goods'
import type { Flag, Id, PagedList, WidgetLink } from './reply'

/** One widget of a composed page. `D` and `S` are what the widget itself reads of its content and its look. */
export interface DiyComponent<D = Record<string, unknown>, S = Record<string, unknown>> {
  /** Which widget it is; see the register of the page builder. */
  name: string
  /** Unique within its page. */
  id: string
  /** Another name to be found by; several components may share one. */
  ref?: string
  data: D
  style: S
}

export interface PageCounter {
  page: number
  total_page: number
}

/** A page that the mall has composed, or one of several parts of it. */
export interface DiyPageReply {
  id: Id
  title?: string
  /** The colour of the title bar's text. */
  color?: string
  /** The colour of the title bar. */
  bgcolor?: string
  diy_page: { components?: DiyComponent[]; id_increment?: Id }
  page?: PageCounter
}

/** What a composed page tells its widgets. */
export interface DiyParentData {
  /** True while a part of the page is being loaded; the change back to false asks widgets to renew themselves. */
  refresh?: boolean
  /** Counts the parts that were loaded, and the visits for which there was none left. */
  loads?: number
  /** The page stands above the tab bar. */
  is_tabbar?: 1
  location?: string
  city?: string
  /** No unread messages; unset while that is not known. */
  redDotHide?: boolean
  /** In px. */
  scrollTop?: number
}

/** Entries of the user widgets. */
export interface UserEntry {
  title?: string
  tip?: string
  link?: WidgetLink
  hasCount?: boolean | Flag
  showBadge?: boolean | Flag
  /** Written by the widget. */
  num?: number | string
  icon?: { unicode?: string }
  icon_size?: number
  showArrow?: boolean | Flag
  /** `iconImage` stands in the place of the glyph. */
  useCusomzie?: boolean | Flag
  iconImage?: string
  is_pic?: Flag
  src?: string
  tip_up?: string
  tip_down?: string
}

/** Goods in a list of a composed page. */
export interface DiyGoods extends GoodsCard {
  /** The page of the goods. */
  url?: string
  cover?: string
  sale_count?: number | string
  /** What its promoters earn; "" for goods without promotion. */
  prorate?: string
  /** Pictures of some buyers, when they were asked for. */
  users?: string[]
}

export interface DiyGoodsList extends PageCounter {
  goods_list?: DiyGoods[]
}

export interface DiyStore {
  id: Id
  seller_id: Id
  name: string
  image: string
  cover?: string
  area_address?: string
  open_time?: string
  tel?: string
}

interface NearStore {
  id: Id
  name: string
  image?: string[]
  area_config?: { province?: string; city?: string; region?: string }
  address?: string
}

export interface HelpArticleRow {
  id: Id
  title: string
  image: string
}

interface CouponCounts {
  redpacket_num?: number | string
  voucher_num?: number | string
  ordercoupon_num?: number | string
  self_pickup_coupon_num?: number | string
}

/** The orders of a module, as the user centre lists them. */
interface ModuleOrders {
  name: string
  /** The page with the list. */
  route: string
  num: number | string
}

interface AppVersion {
  /** 1 when there is something newer. */
  status: number | string
  url: string
  /** `pk`: a package that the phone installs · `wgt`: one that the app puts in place itself. */
  update_type: 'pk' | 'wgt'
  upgrade_des?: string
}

declare module './routes' {
  interface Routes {
    'app.diy_page/page/load_home': DiyPageReply
    'app.diy_page/page/load_user_center': DiyPageReply
    'app.diy_page/page/load': DiyPageReply
    'app.diy_page/diy_page/load_page': DiyPageReply
    'app.liveplay/diy_page/load_home': DiyPageReply
    'app.wl_diy_page/wl_page/load_home': DiyPageReply
    /** Counts by the key of the entry's link, followed by `_name_value` for each of its parameters. */
    'app.diy_page/page/user_center_count': { data?: Record<string, number | string> }

    'app.util/init/check_version': { version?: AppVersion }

    'app.index/index/module_order_count': { module_order?: ModuleOrders[] }
    'app.user_seller_balance/user_seller_balance/total_balance': { balance?: string | number }
    /** By position: all, to pay, to receive, refunds and returns, complaints. */
    'app.user_order/order_info/get_order_count': { total?: (number | string)[] }
    'app.user/coupon/coupon_count': { data?: CouponCounts }

    'app.diy_page/page/goods_list': DiyGoodsList
    'app.pt_diy_page/pt_diy_page/goods_list': DiyGoodsList
    'app.pm_diy_page/pm_diy_page/fs_goods_list': DiyGoodsList
    'app.pr_diy_page/pr_page/goods_list': DiyGoodsList
    'app.diy_page/page/store_list': { store_list?: DiyStore[] }
    'app.diy_page/page/near_store': { data?: NearStore }
    'app.diy_page/page/help_list': { data: PagedList<HelpArticleRow> }
  }

  interface SentFields {
    'app.diy_page/page/load': 'id'
    'app.diy_page/page/user_center_count': 'list'
    'app.util/init/check_version': 'dataVersion' | 'sdkVersion' | 'sdkType'
    'app.diy_page/page/goods_list': 'params'
    'app.pt_diy_page/pt_diy_page/goods_list': 'params'
    'app.pm_diy_page/pm_diy_page/fs_goods_list': 'params'
    'app.pr_diy_page/pr_page/goods_list': 'params'
    'app.diy_page/page/store_list': 'params'
    'app.diy_page/page/near_store': 'store_id' | 'is_self_pickup' | 'region_id'
    'app.diy_page/page/help_list': 'params' | 'tab'
  }
}
