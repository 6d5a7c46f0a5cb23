import type { OrderDetail, OrderList, OrderRecord } from './orders'
import type { Flag, Id } from './reply'

/** A takeout store in a list of a composed page. */
export interface TakeoutStore {
  /** 0 for a place that does not sell in the app. */
  seller_id: Id
  store_id: Id
  name: string
  image: string
  cover?: string
  /** "" without reviews. */
  comment_score?: number | string
  thirty_sales: number | string
  /** With its unit. */
  distance?: string
  initial_delivery_price?: string | number
  free_freight?: Flag
  is_quality_safe?: Flag
  voucher?: { reduce_limit_txt: string }[]
  category_name?: string
  area_name?: string
}

export interface TakeoutChannel {
  id: Id
  name: string
  image: string
}

export interface TakeoutOrder extends OrderRecord {
  store_id?: Id
  store_name?: string
  store_tel?: string
  takeout_order_id?: Id
  self_pickup?: Flag
  hope_delivery_at?: string
  delivery_type?: string
}

declare module './routes' {
  interface Routes {
    'app.to_user_order/order_info/order_list': OrderList<TakeoutOrder>
    'app.to_user_order/order_info/order_info': OrderDetail<TakeoutOrder>
    /** `url` is the page that a channel opens. */
    'app.to_diy_page/diy_page/takeout_category': { list?: TakeoutChannel[]; url?: string }
    /** `total` counts pages or shops, depending on the mall. */
    'app.to_diy_page/diy_page/store_list': {
      store_list?: TakeoutStore[]
      data?: { current_page: number; total: number }
    }
  }
}
