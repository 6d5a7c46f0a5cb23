/*
 * Types the categories, goods, orders and after-sales launches that are paid in points, and merges
 * their routes into the tables of './routes'. The records extend those of ordinary goods and
 * orders, so a change there reaches these replies too. A route's path is the key in both tables,
 * which ties its reply to the names of its request fields.
 */
import type { AfterServiceLaunchReply, ComplaintLaunchReply } from './after-sales'
import type { CategoryTree } from './content'
import type { Category, GoodsCard, GoodsDetailReply, GoodsRecord, RelatedField } from './goods'
import type { OrderDetail, OrderList, OrderListField, OrderRecord } from './orders'
import type { Amount, PagedList } from './reply'

/** What goods cost at least: points, and the cash that goes with them. */
interface LeastPrice {
  min_score?: Amount
  min_score_price?: string
}

/**
 * Has the least price itself, while the reply of `goods_info` also has room for the same two
 * fields in `goods_short`.
 */
interface PointsGoods extends GoodsRecord, LeastPrice {
  /** The points that the specification sheet shows until a SKU is chosen. */
  score?: Amount
  /** The most that one exchange may take. */
  user_limit_per_time?: Amount
}

/**
 * Must go on extending `OrderRecord`, because `OrderList` and `OrderDetail` accept no other type
 * argument.
 */
export interface PointsOrder extends OrderRecord {
  total_score?: number | string
}

declare module './routes' {
  interface Routes {
    'app.score_cate/score_cate/cate_tree': { cate_tree: CategoryTree }
    'app.score_cate/score_cate/get_sub_cate': { data: Category }
    'app.score_goods/score_goods/goods_list': { data: PagedList<GoodsCard> }
    'app.score_goods/score_goods/goods_info': GoodsDetailReply<PointsGoods> & { goods_short: LeastPrice }

    'app.score_user_order/score_order_info/order_list': OrderList<PointsOrder>
    'app.score_user_order/score_order_info/order_info': OrderDetail<PointsOrder>
    'app.score_user_order/score_order_handle/after_service_launch': AfterServiceLaunchReply
    'app.score_user_order/score_order_handle/complain_launch': ComplaintLaunchReply
  }

  interface SentFields {
    'app.score_cate/score_cate/get_sub_cate': 'score_sub_cate_id'
    'app.score_goods/score_goods/goods_list':
      | RelatedField
      | 'keywords'
      | 'order_by_type'
      | 'score_cate_id'
      | 'sub_cate_id'
      | 'min_score'
      | 'max_score'
      | 'brand_ids'
    'app.score_goods/score_goods/goods_info': 'goods_id'
    'app.score_user_order/score_order_info/order_list': OrderListField
    'app.score_user_order/score_order_info/order_info': 'id'
    'app.score_user_order/score_order_handle/after_service_launch': 'order_id'
    'app.score_user_order/score_order_handle/complain_launch': 'order_id'
  }
}
