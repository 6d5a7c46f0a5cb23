import { ORDER_CONFIRM } from '@/features/goods/cart-actions'
import type { CartLine } from '@/records/cart'
import type { GoodsCard, SkuRow, SpecGroup } from '@/records/goods'
import type { Id, PagedList } from '@/records/reply'
import type { RouteFor, Sent } from '@/records/routes'
import type { PageUrl } from '@/runtime/url'
import { goodsRoute } from '@/shell/goods-route'
import type { TextsOf } from '@/texts'

/** Goods as the specification sheet needs them. */
export interface CartGoods {
  id: Id
  spec?: SpecGroup[]
  spec_goods?: SkuRow[]
  /** The most that one purchase may take. */
  user_limit_per_time?: number | string
}

type CartGoodsRoute = RouteFor<{ data: CartGoods }>

/** What tells one cart page from another. */
export interface CartConfig {
  /**
   * What all requests send as `type`. The shop's own cart sends none; it alone has member prices, promotions,
   * a badge on the tab bar and can be shared.
   */
  type?: 'score'
  /** Loads the goods of a line, to choose another specification. */
  goods: { route: CartGoodsRoute; params: (line: CartLine) => Sent<CartGoodsRoute> }
  /** Goods for an empty cart. */
  recommended: RouteFor<{ data: PagedList<GoodsCard> }>
  /** Where a tap on a line leads. */
  linePage: (line: CartLine) => PageUrl
  confirmPage: PageUrl
  /** Where the module words these texts in its own way. */
  texts?: TextsOf<'cart.cart'>
}

export const shopCart: CartConfig = {
  goods: { route: 'app.goods/goods/goods_info', params: (line) => ({ id: line.goods_id }) },
  recommended: 'app.goods/goods/recommended_list',
  linePage: (line) => goodsRoute(line.goods_id),
  confirmPage: ORDER_CONFIRM,
}
