import type { BuyField, CheckoutCart, CheckoutField } from './checkout'
import type { GoodsSource, GoodsType } from './goods'
import type { Amount, Flag, Id } from './reply'

export interface CartLine {
  id: Id
  goods_id: Id
  name: string
  image: string
  /** The server's name of the SKU; some goods have none. */
  spec?: string
  /** The chosen items, joined by blanks. */
  spec_name?: string
  price: Amount
  use_vip_price?: Amount
  num: Amount
  /** What is in stock: the most that `num` may be. */
  quantity: Amount
  /** The quantity at which plus is drawn disabled. */
  max_num?: Amount
  /** 1 when it cannot be bought now. */
  disabled?: Flag
  seller_id: Id
  source: GoodsSource
  /** The page of the goods. */
  url: string
  /** Points for each, in the points cart. */
  score?: Amount
}

export interface CartGroup {
  seller_id: Id
  seller_name: string
  items: CartLine[]
}

/** The part of the cart that holds one type of goods. */
export interface CartTab {
  type: GoodsType
  type_name: string
  items: CartGroup[]
}

/** The `data` of "cart_list" when no `checked` is sent. */
export interface CartList {
  data?: CartTab[]
}

declare module './routes' {
  interface Routes {
    'app.order/cart/count': { cart_count: number }
    'app.order/cart/add_item': { cart_count: number }
    'app.order/cart/update_item': object
    'app.order/cart/delete_item': object
    'app.order/cart/set_cart_status': object
    'app.order/cart/buy_now': object
    /** With `checked` 1 the lines that are being bought, else the whole cart. */
    'app.order/cart/cart_list': CartList | CheckoutCart
  }

  interface SentFields {
    'app.order/cart/count': 'type'
    'app.order/cart/add_item': BuyField | 'type' | 'cart_form'
    'app.order/cart/update_item': 'items' | 'type'
    'app.order/cart/delete_item': 'id' | 'type'
    'app.order/cart/set_cart_status': 'id' | 'type' | 'cart_from'
    'app.order/cart/buy_now': BuyField
    'app.order/cart/cart_list': CheckoutField | 'type' | 'seller_id' | 'cart_from'
  }
}
