import type { CreateReply } from './checkout'
import type { GoodsCard, GoodsDetailReply, GoodsRecord } from './goods'
import type { Id, PagedList } from './reply'

export interface GroupGoods extends GoodsRecord {
  /** The price in a group; `original_price` is that for one alone. */
  pt_price: string
  /** How many make a group. */
  success_num: number
}

declare module './routes' {
  interface Routes {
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
