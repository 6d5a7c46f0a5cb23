import type { CreateReply } from './checkout'
import type { GoodsCard, GoodsDetailReply, GoodsRecord } from './goods'
import type { OrderDetail, OrderList, OrderOperation, OrderRecord, TimeLeft } from './orders'
import type { Id, PagedList } from './reply'

export interface GroupGoods extends GoodsRecord {
  /** The price in a group; `original_price` is that for one alone. */
  pt_price: string
  /** How many make a group. */
  success_num: number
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
    /** The categories beside the one asked for, and that above them. */
    'app.pt_cate/pt_cate/get_sub_cate': {
      sub_cate: { id: Id; name: string }[]
      cate?: { id: Id; name: string }
    }
    'app.pt_order/pt_order/pt_start': object
    'app.pt_order/pt_order/create': CreateReply
  }
}
