/*
 * Configures the shared order list and order detail for takeout orders. Both spread the same
 * steps, so buying again and the question before a delivery check work alike in either place,
 * while route, texts and display switches differ.
 */
import type { OrderDetailConfig, OrderListConfig } from '@/features/orders/config'
import type { OperationSteps } from '@/features/orders/operations'
import type { TakeoutOrder } from '@/records/takeout-orders'
import { openDialog } from '@/runtime/feedback'
import { buildUrl } from '@/runtime/url'
import { useTexts } from '@/texts'

const t = useTexts('to_user_order.order_list')

const menuOf = ({ seller_id, store_id }: TakeoutOrder) =>
  buildUrl('/takeout/pages/to_seller/seller_detail/seller_detail', { id: seller_id, store_id })

const steps: OperationSteps<TakeoutOrder> = {
  handlers: { repurchase: (order, page) => page.navigateTo(menuOf(order)) },
  before: {
    // Gives true only if the dialog returns something other than undefined. Its words come from
    // the list's texts, for the detail page too.
    async doDeliveryVerify() {
      const { delivery_verify: title, delivery_verify_confirm: content, yes, no } = t
      return (await openDialog({ title, content, confirmText: yes, cancelText: no })) !== undefined
    },
  },
}

export const takeoutOrders: OrderListConfig<'app.to_user_order/order_info/order_list'> = {
  ...steps,
  route: 'app.to_user_order/order_info/order_list',
  texts: t,
  tabs: [0, 1, 3, 4],
  kinds: ['goods'],
  detail: '/takeout/pages/to_user_order/order_info/order_detail',
  sellerName: (order) => order.store_name,
}

export const takeoutOrder: OrderDetailConfig<'app.to_user_order/order_info/order_info'> = {
  ...steps,
  route: 'app.to_user_order/order_info/order_info',
  texts: useTexts('to_user_order.order_detail'),
  // The line itself is ignored: every line leads to the store's menu, just as `repurchase` does.
  linePage: (_, order) => menuOf(order),
  redPackets: true,
  giftCards: true,
  pictureless: true,
}
