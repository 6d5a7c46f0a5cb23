import { defineModule } from '../../context'

/** After-sales cases, complaints and reviews. */
export default defineModule({
  install({ orders, links }) {
    links.counts.after_service = (userId) =>
      orders.ofUser(userId).filter((order) => order.module === 'shop' && order.state === 'refunding').length
    links.moreOrders.add(120, [
      'refund',
      '申诉',
      'Complaints',
      '/pages-account/pages/user_order/order_info/order_complain_list',
    ])
    links.orderStates.add(50, [
      'refund',
      '售后',
      'After-sales',
      '/pages-account/pages/user_order/order_info/after_service_list',
      'after_service',
    ])
  },
})
