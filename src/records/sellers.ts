import type { VoucherOffer } from './coupons'
import type { GoodsCard } from './goods'
import type { Amount, Flag, Id, PagedList } from './reply'

export interface SellerRecord {
  id: Id
  name: string
  logo?: string
  gallery?: string[]
  credit_level_name?: string
  /** What the seller deals in. */
  category?: string
  collect_status?: Flag
  /** The minimum order amount; 0 for none. */
  initial_delivery_price?: Amount
}

/** A seller in the list of sellers. */
export interface SellerRow extends Pick<SellerRecord, 'id' | 'name' | 'logo' | 'initial_delivery_price'> {
  comment_score?: Amount
  /** How many goods were sold. */
  total_count?: Amount
  is_local_delivery?: Flag
  voucher?: { id: Id; tip: string }[]
}

export interface SellerSubCategory {
  id: Id
  name: string
}

/** A category of a seller's shelf. */
export interface SellerCategory {
  name: string
  subCate?: SellerSubCategory[]
}

/** A top category that sellers are filtered by. */
export interface SellerChannel extends SellerSubCategory {
  cate?: SellerSubCategory[]
}

export interface ShelfGoods extends Pick<
  GoodsCard,
  'id' | 'name' | 'image' | 'min_price' | 'quantity' | 'spec' | 'spec_goods'
> {
  sale_count?: Amount
  /** HTML. */
  mobile_description?: string
}

declare module './routes' {
  interface Routes {
    'app.seller/seller/data': { data: SellerRecord }
    'app.seller/seller/seller_collect': object
    'app.seller/seller/search_seller': {
      data: PagedList<SellerRow>
      channel_list?: SellerChannel[]
      /** The sub-categories of all channels. */
      cub_cate_list?: SellerSubCategory[]
    }
    'app.seller/voucher/voucher_list': { data?: VoucherOffer[] }
    'app.seller/seller_category/cate_list': { data?: { name: string; sub_cate?: SellerSubCategory[] }[] }
    'app.seller/seller_category/seller_cate_list': { data?: SellerCategory[] }
    /** `key` repeats the positions that the request named. */
    'app.seller/goods/seller_goods': { data: PagedList<ShelfGoods>; key?: { cateKey: Id; subCateKey: Id } }
  }

  interface SentFields {
    'app.seller/seller/data': 'id'
    'app.seller/seller/seller_collect': 'seller_id' | 'cancel'
    'app.seller/seller/search_seller': 'keywords' | 'channel_id' | 'cate_id' | 'order_by_type'
    'app.seller/voucher/voucher_list': 'seller_id'
    'app.seller/seller_category/cate_list': 'seller_id'
    'app.seller/seller_category/seller_cate_list': 'seller_id'
    'app.seller/goods/seller_goods': 'seller_id' | 'sub_cate_id' | 'cateKey' | 'subCateKey' | 'searchVal'
  }
}
