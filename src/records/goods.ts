import type { Flag, Id, PagedList } from './reply'
import type { VoucherOffer } from './coupons'

export type GoodsSource =
  | 'shop'
  | 'pintuan'
  | 'seckill'
  | 'flash_sale'
  | 'prorate'
  | 'score'
  | 'service'
  | 'service_package'
  | 'takeout'

export type GoodsType = 'goods' | 'virtual' | 'service'

export interface SpecItem {
  name: string
  /** A colour in colour groups, a picture address in picture groups. */
  extra: string
}

export interface SpecGroup {
  name: string
  /** 1 = colours, 2 = pictures, any other value = names only. */
  config_type: number | string
  item: SpecItem[]
}

export interface SkuRow {
  /** The server's name of the SKU: what carts and orders are sent. */
  spec: string
  /** The position of its item in each group, joined by ".". */
  spec_index: string | number
  price: string
  use_vip_price: string
  quantity: number | string
  pt_price?: string
  seckill_price?: string
  seckill_quantity?: number
  promote_price?: string
  original_price?: string
  original_quantity?: number
  /** Of takeout goods: the price before the reduction. */
  origin_price?: string
  score?: number | string
}

/** Goods in a list. */
export interface GoodsCard {
  id: Id
  name: string
  image: string
  brief: string
  source: GoodsSource
  type: GoodsType
  min_price: string
  min_vip_price?: string
  min_score?: number | string
  /** How many were exchanged for points. */
  score_num?: number | string
  /** "" when the price was not reduced. */
  originalPrice?: string
  comment_num?: number | string
  sales_num?: number | string
  quantity: number | string
  spec?: SpecGroup[]
  spec_goods?: SkuRow[]
  promote_price?: string
  pt_num?: number | string
  max_prorate?: string
}

/** What the top of a goods page shows. */
export interface GoodsShort {
  id: Id
  name: string
  brief: string
  type: GoodsType
  min_price: string
  min_vip_price?: string
  vip_thrift?: string
  video?: string
  video_image?: string
  gallery?: string[]
  /** HTML; "" when there is none. */
  mobile_description?: string
  /** 0 for the mall's own goods. */
  seller_id?: Id
}

export interface GoodsRecord {
  id: Id
  name: string
  brief: string
  image: string
  type: GoodsType
  seller_id?: Id
  is_collect?: Flag
  min_price: string
  min_vip_price?: string
  quantity: number | string
  spec?: SpecGroup[]
  spec_goods?: SkuRow[]
  voucher?: VoucherOffer[]
  video?: string
  original_price?: string
}

export interface GoodsDetailReply<T extends GoodsRecord = GoodsRecord> {
  goods_short: GoodsShort
  data: T
  is_my_code?: Flag
  energy_value?: { energy_value: number }
}

export interface GoodsComment {
  /** Absent for anonymous reviews. */
  user?: { avatar: string; username: string }
  comment_score: number | string
  created_date: string
  comment_memo: string
  comment_gallery?: { sm: string; lg: string }[]
  spec_name?: string
  comment_reply?: string
  seller_name?: string
}

/** A server sends it as the reply's data itself, or in a further `data` field. */
export type EitherDepth<T> = T | { data: T }

export interface Category {
  id: Id
  name: string
}

interface SubCategory extends Category {
  image: string
  /** The page that a tap opens. */
  url: string
}

export interface TopCategory extends Category {
  image: string
  cate?: { name?: string; sub_cate?: SubCategory[] }[]
}

interface BrandRecord {
  id: Id
  name?: string
  icon: string
}

/** A list, or its JSON text. */
type HotWords = string | string[]

/** What every list of goods can be searched and sorted by. */
export type SearchField = 'keywords' | 'order_by_type' | 'min_price' | 'max_price'

/** Asks for goods that go with others: of the same seller and type, without `ignore_id`. */
export type RelatedField = 'seller_id' | 'type' | 'ignore_id' | 'is_recommend'

/** What a module's list of goods takes; the names of its category fields begin with `Module`. */
export type ModuleListField<Module extends string> =
  SearchField | RelatedField | 'goods_type' | 'brand' | `${Module}_cate` | `${Module}_sub_cate`

declare module './routes' {
  interface Routes {
    'app.goods/goods/goods_info': GoodsDetailReply
    'app.goods/goods/search_goods': { data: PagedList<GoodsCard> }
    'app.goods/goods/recommended_list': { data: PagedList<GoodsCard> }
    'app.goods/goods/hot_sales': { data: PagedList<GoodsCard> }
    'app.goods/goods/goods_comments': { data: PagedList<GoodsComment> }
    'app.goods/goods/goods_collect_info': { is_collect: Flag }
    'app.goods/goods/goods_collect': object
    'app.goods/goods/goods_sku_check': object
    /** The name of each kind. */
    'app.goods/goods/get_goods_types': { data: Record<GoodsType, string> }
    'app.goods/goods/shareimage': {
      img_url: string
      goods?: GoodsRecord
      goods_name: string
      share_url: string
    }
    'app.cate/cate/cate_list': EitherDepth<TopCategory[]>
    'app.cate/cate/get_cate': EitherDepth<Category>
    'app.brand/brand/brand_list': EitherDepth<BrandRecord[]>
    /** A list of words as JSON text. */
    'app.system/system/get_hot_words': HotWords | { data: HotWords }
    'app.system/system/get_goods_near_keywords': { list: string[] }
    'app.system/system/get_system_config': { system_config: Record<string, string> }
    'app.system/system/get_custom_service': {
      /** Its values in this order: phone, e-mail, QQ, WeChat; empty ones are not offered. */
      custom_service?: Record<string, string>
      third_custom_service?: { url: string }
    }
  }

  interface SentFields {
    'app.goods/goods/goods_info': 'id' | 'from' | 'invite_code'
    'app.goods/goods/search_goods':
      SearchField | RelatedField | 'sub_cate_id' | 'seller_cate_id' | 'brand_ids' | 'user_voucher_id'
    'app.goods/goods/recommended_list': RelatedField
    'app.goods/goods/hot_sales': RelatedField
    'app.goods/goods/goods_comments': 'id'
    'app.goods/goods/goods_collect_info': 'goods_id'
    'app.goods/goods/goods_collect': 'goods_id' | 'cancel'
    'app.goods/goods/goods_sku_check': 'goods_id' | 'area'
    'app.goods/goods/shareimage': 'goods_id'
    'app.cate/cate/cate_list': 'reload'
    'app.cate/cate/get_cate': 'id'
    'app.brand/brand/brand_list': 'keywords' | 'sub_cate_id'
    'app.system/system/get_goods_near_keywords': 'keyword'
    'app.system/system/get_system_config': 'key'
    'app.system/system/get_custom_service': 'source' | 'seller_id'
  }
}
