import type { CartLine } from './cart'
import type { BuyField, CheckoutCart, CheckoutField } from './checkout'
import type { Category, GoodsComment, GoodsDetailReply, GoodsShort, SkuRow, SpecGroup } from './goods'
import type { Amount, Flag, Id, PagedList } from './reply'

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

/** A store in the list of stores, which names two fields differently. */
export interface ListedTakeoutStore extends Omit<TakeoutStore, 'name' | 'image'> {
  store_name: string
  logo: string
  /** Free delivery is shown for kind 0 only. */
  delivery_type?: Amount
  /** The number of vouchers; the mall spells it so. */
  vocher_count?: Amount
}

interface StoreFacts {
  store_name: string
  logo: string
  comment_star?: Amount
  thirty_sales?: Amount
  address?: string
  tel?: string
  open_time_begin?: string
  open_time_end?: string
}

/** A store as its menu and its cart need it. */
export interface TakeoutSellerInfo extends StoreFacts {
  store_id?: Id
  seller_name: string
  credit_level_name?: string
  category?: string
  collected?: Flag
  comment_score?: Amount
  is_quality_alliance?: Flag
  distance_format?: string
  /** GCJ-02. */
  store_lat?: Amount
  store_lng?: Amount
  /** It sells nothing now. */
  closed?: Flag
  /** Takeout is switched on. */
  is_open?: Flag
  /** The minimum order. */
  initial_delivery_price?: Amount
  voucher_count?: Amount
}

interface TakeoutStoreInfo extends StoreFacts {
  is_quality_safe?: Flag
  introduce?: string
  /** With its unit; empty or 0 without a position. */
  distance?: Amount
  channel?: string
}

export interface TakeoutGoodsRow {
  id: Id
  name: string
  image: string
  thirty_sales?: Amount
  min_price: string
  /** What the specification sheet shows until a SKU is chosen. */
  cart_min_price?: string
  /** The stock. */
  quantity: Amount
  spec?: SpecGroup[]
  spec_goods?: SkuRow[]
  cart_num?: Amount
}

interface TakeoutGoodsDetail extends GoodsDetailReply {
  goods_short: GoodsShort & { image?: string; thirty_sales?: Amount; spec_goods?: SkuRow[] }
}

export interface TakeoutVoucher {
  id: Id
  name: string
  reduce_amount: string
  /** In words. */
  reduce_limit: string
  begin_time: string
  end_time: string
  user_limit?: Amount
  user_has?: Amount
  tip?: string
}

export interface TakeoutCartLine extends Pick<
  CartLine,
  'id' | 'goods_id' | 'name' | 'image' | 'spec' | 'spec_name' | 'price' | 'num' | 'quantity'
> {
  origin_price?: Amount
}

/** The lines are those of the first seller of the entry whose type is "goods". */
export interface TakeoutCartList {
  data?: { type: string; items: { items: TakeoutCartLine[] }[] }[]
}

declare module './routes' {
  interface Routes {
    /** Level 2 is a sub-category. */
    'app.to_cate/to_cate/sub_cates': { data: (TakeoutChannel & { level?: Amount })[] }
    /** `pt_data` stands before the page's rows. */
    'app.to_seller/to_seller/seller_list': {
      pt_data?: ListedTakeoutStore[]
      data: PagedList<ListedTakeoutStore>
    }
    'app.to_seller/to_seller/seller_info': { data: TakeoutSellerInfo }
    'app.to_seller/to_seller/store_info': { data: TakeoutStoreInfo }
    'app.to_seller/to_seller/seller_comment': { data: PagedList<GoodsComment> }
    'app.to_seller/to_seller/seller_collect': object
    'app.to_seller/to_seller/computer_money': { data: { total_current_price: Amount } }
    'app.to_seller/seller_category/seller_first_cate': { data: Category[] }
    'app.to_seller/goods/goods_count': { data: Amount }
    'app.to_seller/goods/load_cate_by_goods_id': { data: Id }
    'app.to_seller/goods/seller_goods': { data: PagedList<TakeoutGoodsRow> }
    'app.to_seller/goods/goods_info': TakeoutGoodsDetail
    'app.to_seller/voucher/voucher_list': { data: TakeoutVoucher[] }
    'app.to_seller/voucher/voucher_get': object
    /** The points that sharing a store has earned. */
    'app.user/account_manage/share_get_score': { data: Amount }
    /** With `checked` 1 the lines that are being bought, else the store's cart. */
    'app.to_order/to_cart/cart_list': TakeoutCartList | CheckoutCart
    'app.to_order/to_cart/add_item': object
    'app.to_order/to_cart/update_item': object
    'app.to_order/to_cart/delete_goods_item': object
    'app.to_order/to_cart/delete_item': object
    'app.to_order/to_cart/set_cart_status': object
    /** `url` is the page that a channel opens. */
    'app.to_diy_page/diy_page/takeout_category': { list?: TakeoutChannel[]; url?: string }
    /** `total` counts pages or shops, depending on the mall. */
    'app.to_diy_page/diy_page/store_list': {
      store_list?: TakeoutStore[]
      data?: { current_page: number; total: number }
    }
  }

  interface SentFields {
    'app.to_cate/to_cate/sub_cates': 'id'
    'app.to_seller/to_seller/seller_list':
      'keywords' | 'filter' | 'business_category' | 'cate_id' | 'sub_category_id' | 'orderBy' | 'lat' | 'lng'
    'app.to_seller/to_seller/seller_info': 'seller_id' | 'store_id' | 'from' | 'lat' | 'lng'
    'app.to_seller/to_seller/store_info': 'seller_id' | 'store_id' | 'lat' | 'lng'
    'app.to_seller/to_seller/seller_comment': 'seller_id' | 'type'
    'app.to_seller/to_seller/seller_collect': 'seller_id' | 'cancel'
    'app.to_seller/to_seller/computer_money': 'seller_id' | 'store_id' | 'cart_from' | 'lat' | 'lng'
    'app.to_seller/seller_category/seller_first_cate': 'seller_id'
    'app.to_seller/goods/goods_count': 'seller_id'
    'app.to_seller/goods/load_cate_by_goods_id': 'goods_id'
    'app.to_seller/goods/seller_goods':
      'seller_id' | 'cate_id' | 'cateKey' | 'goods_id' | 'keywords' | 'orderBy'
    'app.to_seller/goods/goods_info': 'id' | 'from'
    'app.to_seller/voucher/voucher_list': 'seller_id'
    'app.to_seller/voucher/voucher_get': 'voucher_id'
    'app.to_order/to_cart/cart_list': CheckoutField | 'seller_id' | 'store_id' | 'cart_from'
    'app.to_order/to_cart/add_item': BuyField | 'store_id' | 'cart_form'
    'app.to_order/to_cart/update_item': 'items'
    'app.to_order/to_cart/delete_goods_item': 'id' | 'goods_id' | 'spec' | 'cart_form'
    'app.to_order/to_cart/delete_item': 'id'
    'app.to_order/to_cart/set_cart_status': 'id' | 'seller_id' | 'cart_from'
    'app.to_diy_page/diy_page/store_list': 'params' | 'lat' | 'lng'
  }
}
