/*
 * Gives the settings for the order list and the order page of services and packages. The kind
 * alone decides routes, texts and pages; the other options are shared.
 */
import type { OrderDetailConfig, OrderListConfig } from '@/features/orders/config'
import { goodsRoute } from '@/shell/goods-route'
import { useTexts } from '@/texts'
import { orderPages, type ServiceKind } from './buying'

/**
 * The return type allows the routes of both kinds, since the kind is known only at the call.
 */
export const orderList = (
  kind: ServiceKind,
): OrderListConfig<`app.${ServiceKind}_order/order_info/order_list`> => ({
  route: `app.${kind}_order/order_info/order_list`,
  texts: useTexts(`${kind}_order.order_list`),
  tabs: [0, 1, 3, 4],
  detail: `${orderPages[kind]}/order_detail`,
  payTogether: { module: 'service' },
  redPackets: true,
})

export const orderDetail = (
  kind: ServiceKind,
): OrderDetailConfig<`app.${ServiceKind}_order/order_info/order_info`> => ({
  route: `app.${kind}_order/order_info/order_info`,
  texts: useTexts(`${kind}_order.order_detail`),
  linePage: (line) => goodsRoute(line.goods_id, kind),
  redPackets: true,
  pictureless: true,
})
