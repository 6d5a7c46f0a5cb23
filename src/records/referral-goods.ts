/*
 * Types the replies and sent fields of the routes for goods that pay commission and for the orders
 * a promoter earns on. The declarations merge into `Routes` and `SentFields`, where the route name
 * is the link between a reply and its fields. They exist for the compiler alone and check nothing
 * that arrives at run time.
 */
import type { GoodsCard, GoodsDetailReply, GoodsShort, RelatedField, SearchField } from './goods'
import type { OrderList, OrderRecord } from './orders'
import type { PaymentDone } from './payment'
import type { Flag, PagedList } from './reply'

interface ReferralGoodsReply extends GoodsDetailReply {
  /** `prorate` is the commission. */
  goods_short: GoodsShort & { prorate?: string }
  /** The goods pay commission. */
  is_prorate?: Flag
}

/** An order as the promoter who earns on it sees it. */
export interface PromotionOrder extends OrderRecord {
  buyer?: string
  /** Whether the commission is settled, in words. */
  bonus_status?: string
  prorate_bonus_total?: string
}

declare module './routes' {
  // `shareimage` takes its reply by index from the goods route, so a change there reaches this one
  // too. Its sent fields are not borrowed and have their own entry below.
  interface Routes {
    'app.pr_goods/pr_goods/pr_info': ReferralGoodsReply
    'app.pr_goods/pr_goods/goods_list': { data: PagedList<GoodsCard>; title?: string; is_prorate?: Flag }
    'app.pr_goods/pr_goods/shareimage': Routes['app.goods/goods/shareimage']
    'app.pr_order/order/my_prorate_order': OrderList<PromotionOrder>
    'app.pr_order/pr_order/payment_done': PaymentDone
  }

  interface SentFields {
    'app.pr_goods/pr_goods/pr_info': 'goods_id' | 'invite_code'
    'app.pr_goods/pr_goods/goods_list': SearchField | RelatedField | 'goods_type' | 'brand' | 'invite_code'
    'app.pr_goods/pr_goods/shareimage': 'goods_id'
    'app.pr_order/order/my_prorate_order': 'status' | 'total'
    'app.pr_order/pr_order/payment_done': 'payment_notice_id'
  }
}
