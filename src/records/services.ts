import type { OrderDetail, OrderLine, OrderList, OrderRecord } from './orders'
import type { Flag, Id } from './reply'

export interface ServiceLine extends OrderLine {
  service_info?: string[]
  /** The service can be booked. */
  btn_service?: Flag
  service_order_goods_id?: Id
}

export interface ServiceOrder extends OrderRecord {
  order_goods?: ServiceLine[]
  seller_store?: { id: Id; name: string }[]
  btn_service?: Flag
}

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
    'app.service_order/order_info/order_list': OrderList<ServiceOrder>
    'app.service_order/order_info/order_info': OrderDetail<ServiceOrder>
    'app.service_package_order/order_info/order_list': OrderList<PackageOrder>
    'app.service_package_order/order_info/order_info': OrderDetail<PackageOrder>
  }
}
