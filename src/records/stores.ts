import type { StoreRecord } from './checkout'
import type { Flag, Id, PagedList } from './reply'

/** A store as its own pages get it: `address` is the street alone, the region is in `area_config`. */
export interface SellerStore extends Omit<StoreRecord, 'image' | 'tel'> {
  seller_id?: Id
  seller_name?: string
  area_config?: { city_id?: Id; region_id?: Id }
  lat?: number | string
  lng?: number | string
  tel?: string
  /** 1 when it is out of business. */
  closed?: Flag
  image?: string[]
}

declare module './routes' {
  interface Routes {
    'app.seller/seller_store': { data: PagedList<SellerStore> }
    /** The first `limit` stores of a seller. */
    'app.seller/seller_store/index': { data: PagedList<SellerStore> }
    'app.seller/seller_store/data': { data?: SellerStore }
    'app.community/community/get_store_info': { data: PagedList<SellerStore> }
    'app.community/community/get_store': { data: PagedList<SellerStore> }
  }

  interface SentFields {
    'app.seller/seller_store': 'seller_id' | 'name' | 'lat' | 'lng'
    'app.seller/seller_store/index': 'seller_id' | 'limit'
    'app.seller/seller_store/data': 'id'
    'app.community/community/get_store_info': 'lat' | 'lng' | 'cityId'
    'app.community/community/get_store': 'address' | 'cityId'
  }
}
