import { afterPayment } from '../../composed/banners'
import { defineModule } from '../../context'
import { cross, tick } from '../../media/motifs'

/** Paying in a store. */
export default defineModule({
  install({ links, banners, pictures }) {
    pictures.add({
      'cash_order/pay_success.png': tick,
      'cash_order/pay_fail.png': cross,
    })
    banners.set('cash_order_done', afterPayment)
    links.moreOrders.add(90, [
      'balance',
      '买单记录',
      'Paid in store',
      '/pages-account/pages/cash_order/order_info/order_list',
    ])
  },
})
