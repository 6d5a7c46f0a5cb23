import type { OrderDetail, OrderList, OrderListField, OrderRecord } from './orders'
import type { Amount, Flag, Id } from './reply'

export interface TakeoutOrder extends OrderRecord {
  store_id?: Id
  store_name?: string
  store_tel?: string
  takeout_order_id?: Id
  self_pickup?: Flag
  /** The delivery time and method, in words. */
  hope_delivery_at?: string
  delivery_type?: string
}

/** `data` holds the labels, `range` the keys of the same times. */
interface DeliveryTimes {
  data?: string[]
  range?: { key: Id }[]
}

/** Where an order is. `dest` is the shopper, `sender` the store, `delivery` the rider. */
export interface DeliveryRoute {
  dest_lat?: Amount
  dest_lng?: Amount
  dest_address?: string
  sender_lat?: Amount
  sender_lng?: Amount
  sender_address?: string
  has_deliveryman?: Flag
  delivery_lat?: Amount
  delivery_lng?: Amount
  delivery_location?: { lat: Amount; lng: Amount; address?: string }
  /** 2 = on its way, 3 = delivered. */
  delivery_status?: Amount
  /** 0 = the rider cannot be tracked. */
  delivery_type?: Amount
  deliveryman_name?: string
  deliveryman_avatar?: string
  deliveryman_mobile?: string
  store?: { image?: string; tel?: string }
  seller_delivery_tip?: string
  process?: { content: string; create_at: string }[]
}

/** What can be reviewed: the rider, the store or both. */
interface TakeoutReviewSubjects {
  ds_member?: { id: Id; avatar?: string; realname: string }
  store?: { id: Id; image?: string; name: string }
}

declare module './routes' {
  interface Routes {
    'app.to_order/to_cart/time_range': DeliveryTimes
    'app.to_user_order/order_info/order_list': OrderList<TakeoutOrder>
    'app.to_user_order/order_info/order_info': OrderDetail<TakeoutOrder>
    'app.to_user_order/order_info/order_route': { data?: DeliveryRoute }
    'app.to_user_order/order_handle/do_delivery_verify': object
    'app.to_user_order/order_handle/repurchase': object
    'app.to_user_order/order_handle/comment_launch': TakeoutReviewSubjects
    'app.to_user_order/order_handle/comment': object
  }

  interface SentFields {
    'app.to_order/to_cart/time_range': 'store_id'
    'app.to_user_order/order_info/order_list': OrderListField
    'app.to_user_order/order_info/order_info': 'id'
    'app.to_user_order/order_info/order_route': 'id'
    'app.to_user_order/order_handle/do_delivery_verify': 'id'
    'app.to_user_order/order_handle/repurchase': 'id'
    'app.to_user_order/order_handle/comment_launch': 'id'
    'app.to_user_order/order_handle/comment':
      | 'id'
      | 'store_point'
      | 'delivery_point'
      | 'store_memo'
      | 'store_gallery'
      | 'delivery_memo'
      | 'has_delivery'
      | 'has_store'
  }
}
