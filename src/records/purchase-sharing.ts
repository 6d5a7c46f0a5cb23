import type { GoodsCard, GoodsSource } from './goods'
import type { Id, PagedList } from './reply'

/** Goods that the user has bought. */
export interface PurchaseShareRow {
  /** Names the purchase in a share link; `gid` is the id of the goods. */
  id: Id
  gid: Id
  source: GoodsSource
  image: string
  name: string
  spec_name?: string
  brief?: string
  min_price?: string
  originalPrice?: string
  sales_num?: number | string
}

export interface FriendPurchaseRow {
  /** The first entry is the row's buyer. */
  uinfo?: [avatar: string, name: string, note: string][]
  goods_list?: GoodsCard[]
}

declare module './routes' {
  interface Routes {
    'app.pt_user_order/pt_order_info/my_purchase_order': { data: PagedList<PurchaseShareRow> }
    'app.pt_order/pt_share/friend_purchase_order': { data: PagedList<FriendPurchaseRow> }
  }

  interface SentFields {
    'app.pt_order/pt_share/friend_purchase_order': 'uid' | 'id_arr'
  }
}
