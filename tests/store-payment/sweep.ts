/*
 * Gives the page sweep its cases for the payment pages. Pages that need an order get its id from a
 * prepare step, which runs against the mall before the page is shown.
 */
import type { SweepCase, SweepCases } from '../kit/sweep-cases'

const store = { store_id: 501, seller_id: 11 }

/** Pays a small amount with points alone. */
const payWithPoints: SweepCase['prepare'] = async (_, post) => {
  // ¥8.50 is paid wholly with points, so creating the order settles it at once and the receipt has
  // a finished payment to show.
  const fields = { ...store, amount: '8.50', score_purchase_selected: 1 }
  return { id: (await post('app.cash_order/cash_order/create', fields)).payment_notice_id }
}
const newest: SweepCase = {
  prepare: async (_, post) => ({ id: (await post('app.cash_order/cash_order/order_list')).data.data[0].id }),
}

export default {
  '/pages-account/pages/cash_order/orderpay/cash_order_confirm': [
    { name: 'signed in', query: store },
    { name: 'guest', query: store, signedIn: false },
  ],
  '/pages-account/pages/cash_order/orderpay/order_done': { prepare: payWithPoints },
  '/pages-account/pages/cash_order/order_info/order_detail': newest,
  '/pages-other/pages/vip/order_info/order_detail': newest,
} satisfies SweepCases
