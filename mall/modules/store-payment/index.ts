/*
 * Connects payment in a store to the mall. The install step builds one CashOrders, hands it to the
 * routes and returns it, so the seed step fills the same orders that the routes serve.
 */
import { afterPayment } from '../../composed/banners'
import { defineModule } from '../../context'
import { w } from '../../core/mall'
import { HOUR } from '../../core/time'
import { LIN } from '../../people/seed'
import { CashOrders } from './cash-orders'
import { paymentCodes } from './codes'
import { cashOrderRoutes } from './routes'

/** Paying in a store. */
export default defineModule({
  install(context) {
    const { links, banners } = context
    const orders = new CashOrders(context)
    cashOrderRoutes(context, orders)
    paymentCodes(context)
    banners.set('cash_order_done', afterPayment)
    links.moreOrders.add(90, [
      'receipt-line',
      '买单记录',
      'Store payments',
      '/pages-account/pages/cash_order/order_info/order_list',
    ])
    return orders
  },

  seed({ mall, stores }, orders) {
    // Amounts are in cents, so 12_800 is ¥128.
    for (const [storeId, amount, hoursAgo, memo] of [
      [504, 12_800, 620, ''],
      [501, 35_900, 219, '跑鞋一双'],
      [503, 4_650, 51, '芒果两斤'],
    ] as const) {
      const at = mall.now() - hoursAgo * HOUR
      const order = orders.add({ userId: LIN, store: stores.all.get(storeId)!, amount, points: 0, memo }, at)
      // Set directly, with no payment behind it; paidAt lies 14 seconds after the time given to
      // add.
      Object.assign(order, { state: 'paid', paidAt: at + 14_000, method: w('支付宝', 'Alipay') })
    }
  },
})
