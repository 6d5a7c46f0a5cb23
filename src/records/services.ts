/*
 * Types services and service packages from the goods page through checkout to the orders. The two
 * families have parallel routes under separate prefixes, and they share the generic detail reply,
 * the search fields and the order fields. They differ in what `service_goods` holds and in the
 * list of contained services that a package order adds.
 */
import type { CheckoutLine } from './checkout'
import type { Category, GoodsCard, GoodsDetailReply, GoodsRecord, RelatedField, SearchField } from './goods'
import type { OrderDetail, OrderLine, OrderList, OrderListField, OrderRecord } from './orders'
import type { Flag, Id, PagedList } from './reply'

/** Services and packages have no specifications to choose from: `spec` is the key that buying sends. */
interface ServiceDetail<Included> extends Omit<GoodsDetailReply, 'data'> {
  /**
   * `spec` is taken out before it is declared again as a string: an intersection with the old type
   * would demand both types at once. The outer `Omit` on `data` is needed likewise, since an
   * interface cannot extend another with an incompatible property.
   */
  data: Omit<GoodsRecord, 'spec'> & { spec: string; support_vip_price?: Flag | boolean }
  /**
   * The shape depends on the route: an object with `service_info` texts for a service, an array of
   * `PackageService` for a package. Code that handles both has to tell them apart before reading
   * it.
   */
  service_goods?: Included
}

/** A service that a package holds. */
export interface PackageService {
  goods_id: Id
  image: string
  name: string
  /** With its currency sign. */
  price: string
}

/**
 * The services in a checkout line come without `goods_id`, so they can be shown but not linked to
 * their goods pages from this data.
 */
export interface PackageCheckoutLine extends CheckoutLine {
  service_goods?: Omit<PackageService, 'goods_id'>[]
}

export interface ServiceLine extends OrderLine {
  service_info?: string[]
  /** The service can be booked. */
  btn_service?: Flag
  service_order_goods_id?: Id
  /** State texts of the line. */
  delivery_mod_status?: string
  order_status?: string
}

export interface ServiceOrder extends OrderRecord {
  order_goods?: ServiceLine[]
  seller_store?: { id: Id; name: string }[]
  btn_service?: Flag
}

/**
 * Builds on `ServiceOrder`, so `order_goods` stays available beside the contained services. Their
 * fields are named `sub_goods_name`, `sub_goods_image` and `sub_price`, so they need mapping
 * before code written for `PackageService` can show them.
 */
export interface PackageOrder extends ServiceOrder {
  /** The services that the package holds. */
  service_package_order_goods?: {
    id: Id
    goods_id: Id
    sub_goods_image: string
    sub_goods_name: string
    sub_price: string
  }[]
}

declare module './routes' {
  interface Routes {
    'app.service_goods/goods/goods_info': ServiceDetail<{ service_info?: string[] }>
    'app.service_goods/goods/search_goods': { data: PagedList<GoodsCard> }
    'app.service_goods/goods/sub_category_list': { data?: Category[] }
    'app.service_package_goods/goods/goods_info': ServiceDetail<PackageService[]>
    'app.service_package_goods/goods/search_goods': { data: PagedList<GoodsCard> }
    'app.service_package_goods/goods/sub_category_list': { data?: Category[] }

    'app.service_order/order_info/order_list': OrderList<ServiceOrder>
    'app.service_order/order_info/order_info': OrderDetail<ServiceOrder>
    'app.service_package_order/order_info/order_list': OrderList<PackageOrder>
    'app.service_package_order/order_info/order_info': OrderDetail<PackageOrder>
  }

  // The two `sub_category_list` routes have no entry, so `FieldOf` gives `never` for them and they
  // accept just the usual fields.
  interface SentFields {
    'app.service_goods/goods/goods_info': 'id' | 'from' | 'invite_code'
    'app.service_goods/goods/search_goods': SearchField | RelatedField | 'sub_cate_id' | 'brand_ids'
    'app.service_package_goods/goods/goods_info': 'id' | 'from' | 'invite_code'
    'app.service_package_goods/goods/search_goods': SearchField | RelatedField | 'sub_cate_id' | 'brand_ids'
    'app.service_order/order_info/order_list': OrderListField
    'app.service_order/order_info/order_info': 'id'
    'app.service_package_order/order_info/order_list': OrderListField
    'app.service_package_order/order_info/order_info': 'id'
  }
}
