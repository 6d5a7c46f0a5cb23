import type { CreateReply } from './checkout'
import type { CategoryTree, SiblingCategories } from './content'
import type { GoodsCard, GoodsDetailReply, GoodsRecord, ModuleListField } from './goods'
import type { OrderDetail, OrderList, OrderListField, OrderOperation, OrderRecord, TimeLeft } from './orders'
import type { Flag, Id, PagedList } from './reply'

interface GroupGoods extends GoodsRecord {
  /** The price in a group; `original_price` is that for one alone. */
  pt_price: string
  /** How many make a group. */
  success_num: number
}

export interface GroupUser {
  username?: string
  avatar?: string
}

export interface PtGroupMember {
  /** 1 for the member who opened the group. */
  is_pt_head?: Flag
  user?: GroupUser
  created_at?: string
}

/** A group that still has places. */
export interface PtGroupRow {
  id: Id
  /** Who opened it. */
  user?: GroupUser
  success_num: number | string
  join_user_num: number | string
  /** Seconds left, despite its name. */
  end_timestamp?: number | string
  pt_group_list?: PtGroupMember[]
}

interface GroupInfo {
  id: Id
  goods_id: Id
  /** 0 forming, 1 succeeded, 2 failed. */
  status: number | string
  remain_people: number | string
  /** In seconds. */
  remain_time: number | string
  success_num: number | string
  pt_group_list?: PtGroupMember[]
}

/** The group of an order. */
export interface GroupDetail {
  group_info: GroupInfo
  avatars?: string[]
  goods_info?: GoodsCard & {
    seller_id?: Id
    comment_list?: { user?: GroupUser; comment_memo?: string }[]
  }
}

interface LatestGroup extends GroupUser {
  /** How long ago, in words. */
  time_interval?: string
}

export interface GroupOrder extends OrderRecord {
  /** The time left to pay, in place of `pay_end_time`. */
  status_timer?: TimeLeft
  total_current_price?: number | string
  seller_mobile?: string
  customer_service?: OrderOperation
  avatars?: string[]
  success_num?: number | string
  pt_operations?: OrderOperation[]
  pt_group?: { success_num: number | string }
  pt_status?: string
}

declare module './routes' {
  interface Routes {
    'app.pt_user_order/pt_order_info/order_list': OrderList<GroupOrder>
    'app.pt_user_order/pt_order_info/order_info': OrderDetail<GroupOrder>
    'app.pt_goods/pt_goods/pt_info': GoodsDetailReply<GroupGoods>
    'app.pt_goods/pt_goods/goods_list': { data: PagedList<GoodsCard> }
    'app.pt_cate/pt_cate/cate_tree': { cate_tree: CategoryTree }
    'app.pt_cate/pt_cate/get_sub_cate': SiblingCategories
    'app.pt_goods/pt_goods/pt_group': { pt_group: { total: number | string; data?: PtGroupRow[] } }
    'app.pt_order/pt_group/pt_detail': GroupDetail
    'app.pt_order/pt_share/pt_detail': GroupDetail
    'app.pt_order/pt_group/lastest_pt_info': { data: { data?: LatestGroup[] } }
    'app.pt_order/pt_order/pt_start': object
    'app.pt_order/pt_order/create': CreateReply
  }

  interface SentFields {
    'app.pt_user_order/pt_order_info/order_list': OrderListField
    'app.pt_user_order/pt_order_info/order_info': 'id'
    'app.pt_goods/pt_goods/pt_info': 'goods_id' | 'from'
    'app.pt_goods/pt_goods/goods_list': ModuleListField<'pt'>
    'app.pt_cate/pt_cate/get_sub_cate': 'pt_sub_cate_id'
    'app.pt_goods/pt_goods/pt_group': 'goods_id'
    'app.pt_order/pt_group/pt_detail': 'pt_order_id'
    'app.pt_order/pt_share/pt_detail': 'pt_order_id'
  }
}
