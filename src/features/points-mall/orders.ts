/*
 * Configures the shared order list and order detail for orders of the points mall. Both configs
 * spread the same steps, so buying again leads to the points cart from either, while each has its
 * own route and texts.
 */
import type { OrderDetailConfig, OrderListConfig } from '@/features/orders/config'
import { unlessCancelled } from '@/features/orders/invoices'
import type { OperationSteps } from '@/features/orders/operations'
import { goodsRoute } from '@/shell/goods-route'
import { useTexts } from '@/texts'
import { pointsPages } from './pages'

const t = useTexts('score_mall.order_list')

const steps: OperationSteps = { handlers: { repurchase: (_, page) => page.navigateTo(pointsPages.cart) } }

export const pointsOrders: OrderListConfig<'app.score_user_order/score_order_info/order_list'> = {
  ...steps,
  route: 'app.score_user_order/score_order_info/order_list',
  texts: t,
  tabs: [0, 1, 3, 4],
  kinds: ['goods', 'virtual', 'service'],
  detail: pointsPages.order,
  payTogether: { module: 'score' },
  invoice: unlessCancelled(t),
}

export const pointsOrder: OrderDetailConfig<'app.score_user_order/score_order_info/order_info'> = {
  ...steps,
  route: 'app.score_user_order/score_order_info/order_info',
  texts: useTexts('score_mall.order_detail'),
  // The route is built from the goods id together with 'score', the same value that payTogether
  // names as its module.
  linePage: (line) => goodsRoute(line.goods_id, 'score'),
  payAnyTime: true,
  postsPayment: true,
}
