/*
 * Describes the list and the detail page of group orders as plain settings for the order features.
 * Both objects are built once, when the module loads, so their texts are requested then and not
 * per page.
 */
import type { OrderDetailConfig, OrderListConfig } from '@/features/orders/config'
import { goodsRoute } from '@/shell/goods-route'
import { useTexts } from '@/texts'

export const groupOrders: OrderListConfig<'app.pt_user_order/pt_order_info/order_list'> = {
  route: 'app.pt_user_order/pt_order_info/order_list',
  texts: useTexts('pt_account.order_list'),
  tabs: [0, 1, 2, 3, 4, 5],
  kinds: ['goods', 'virtual', 'service'],
  countsByKind: true,
  detail: '/pintuan/pages/pt_account/pt_account/order_detail',
  payTogether: { module: 'pintuan' },
  redPackets: true,
}

export const groupOrder: OrderDetailConfig<'app.pt_user_order/pt_order_info/order_info'> = {
  route: 'app.pt_user_order/pt_order_info/order_info',
  texts: useTexts('pt_account.order_detail'),
  // Goods open under 'pintuan', the same module that `payTogether` names for the list.
  linePage: (line) => goodsRoute(line.goods_id, 'pintuan'),
  timer: (order) => order.status_timer,
  redPackets: true,
  cards: [['goods'], ['extra'], ['facts', 'amounts', 'cardKeys', 'operations']],
}
