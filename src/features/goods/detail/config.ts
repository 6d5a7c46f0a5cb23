import type { BuyRoute } from '../cart-actions'
import type { GoodsCard, GoodsRecord, GoodsShort, SpecGroup } from '@/records/goods'
import type { Flag, PagedList } from '@/records/reply'
import type { RouteFor, Routes, Sent } from '@/records/routes'
import type { PagePath, QueryValue } from '@/runtime/url'
import type { TextsOf } from '@/texts'

/** What all goods pages know of their goods. Goods that come as they are have a server key in place of groups. */
export interface DetailGoods extends Omit<GoodsRecord, 'spec'> {
  spec?: SpecGroup[] | string
  /** Of goods that are paid for with points. */
  score?: number | string
  min_score?: number | string
  min_score_price?: string
  /** 0 where members pay the regular price. */
  support_vip_price?: Flag | boolean
  /** The most that one purchase may take. */
  user_limit_per_time?: number | string
}

export type DetailShort = GoodsShort & Pick<DetailGoods, 'min_score' | 'min_score_price'>

interface DetailReply {
  goods_short: DetailShort
  data: DetailGoods
  energy_value?: { energy_value: number | string }
}

export type InfoRoute = RouteFor<DetailReply>

export type DetailTexts = TextsOf<'goods.goods_detail'>

/** One way to buy the goods of a page. */
export interface BuyKind {
  /** On its button. */
  label: () => string
  /** Checked first, in this order: the user is signed in, the goods are delivered to the chosen area. */
  checks?: ('user' | 'area')[]
  /** Which price counts and of which stock it sells: fields of the SKUs, and of the goods until one is chosen. */
  price?: 'price' | 'pt_price' | 'seckill_price' | 'promote_price' | 'original_price'
  stock?: 'quantity' | 'seckill_quantity' | 'original_quantity'
  /** There is nothing to choose: the goods' own `spec` is sent, if they have one. */
  ownSpec?: boolean
  /** Members pay their own price. */
  vip?: boolean
  /** Goes into the cart that these fields name, instead of to the order confirmation. */
  cart?: Sent<'app.order/cart/add_item'>
  /** Where the choice is sent; to the shop's own "buy now" when absent. */
  route?: BuyRoute
  /** Further fields of the request. */
  params?: () => Sent<BuyRoute>
  /** The order confirmation, where it is not the usual one, and its query by the inviter's code. */
  confirm?: { path?: PagePath; query?: (inviteCode: string) => Record<string, QueryValue> }
}

type RecommendedRoute = RouteFor<{ data: PagedList<GoodsCard> }>

/** What tells the goods pages of the mall's modules apart. */
export interface DetailConfig<R extends InfoRoute = InfoRoute, K extends string = string> {
  /** The goods of the page, by the id and the inviter's code. */
  info: { route: R; params: (id: string, inviteCode: string) => Sent<R> }
  /** Goods for the same shopper; `params` add to or replace the seller, the type and this goods' id. */
  recommended: {
    route: RecommendedRoute
    params?: Sent<RecommendedRoute>
    priceField?: 'min_price' | 'promote_price'
    /** They can be put into the cart from here. */
    cart?: boolean
    /** How many are shown, where it is not twelve. */
    most?: number
  }
  buys: Record<K, BuyKind>
  /** The ways to buy that the specification row leads to; without any there is no such row. */
  offers?: (goods: Routes[R]['data']) => NoInfer<K>[]
  /** The sheet starts without a choice. */
  noPreselection?: boolean
  /** Points goods: the sheet's button always says "done", and each exchange has a limit. */
  forPoints?: boolean
  /** The vouchers of the goods are not offered. */
  noVouchers?: boolean
  /** They are never shipped, whatever type the mall gives them. */
  noDelivery?: boolean
  /** The buttons at the bottom left. */
  bar: ('store' | 'service' | 'cart' | 'favourite')[]
  /** The module's own cart: its page, and what its requests send. */
  cart?: { page: PagePath; params: Sent<'app.order/cart/add_item' | 'app.order/cart/count'> }
  /**
   * `keep` (the usual way) stores the code of the link for a later sign-up; `await` does too, and asks for the
   * goods once a live room's code is there; `use` only works with it.
   */
  inviteCode?: 'keep' | 'await' | 'use'
  /** What the path for the phone's own share holds besides the id, by the inviter's code. */
  shareQuery?: (inviteCode: string) => Record<string, QueryValue>
  /** Reloads the goods whenever the page is shown again, and after a refused purchase. */
  fresh?: boolean
  /** Reviews do not tell what was bought. */
  hideSpec?: boolean
  /** Where the module words these texts in its own way. */
  texts?: DetailTexts
}
