import type { OrderDetail, OrderList, OrderRecord } from './orders'

export interface PointsOrder extends OrderRecord {
  total_score?: number | string
}

declare module './routes' {
  interface Routes {
    'app.score_user_order/score_order_info/order_list': OrderList<PointsOrder>
    'app.score_user_order/score_order_info/order_info': OrderDetail<PointsOrder>
  }
}
