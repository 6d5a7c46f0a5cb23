/*
 * Sets up, page by page, the mall data a takeout page needs before it is opened, and the fixed
 * part of its query. The prepare functions make a cart, an order or a payment in the mall they are
 * handed and return the ids that name it.
 */
import { LIN } from '../kit'
import type { SweepCase, SweepCases } from '../kit/sweep-cases'
import { checkOut, orderAt } from './shop'

const at = (step: Parameters<typeof orderAt>[1]): SweepCase => ({
  name: step,
  // For 'riding', orderAt plays the first two moves: paid, then accepted and sent out.
  prepare: (shop) => ({ id: orderAt(shop, step).id }),
})

export default {
  '/takeout/pages/to_orderpay/orderpay/order_confirm': { prepare: (shop) => checkOut(shop) },
  '/takeout/pages/to_orderpay/orderpay/payment_list': { ...at('unpaid'), query: { module: 'takeout' } },
  // A paid result would leave for its order.
  '/takeout/pages/to_orderpay/orderpay/order_done': {
    // The id returned is that of the payment, not of the order.
    prepare(shop) {
      const { payments } = shop.subjects
      return { id: payments.open(LIN, payments.bills(LIN, [orderAt(shop, 'unpaid').id])).id }
    },
  },
  '/takeout/pages/to_account/consignee/consignee_list': {
    query: { from: 'order' },
    prepare: (shop) => checkOut(shop),
  },
  '/takeout/pages/to_account/consignee/consignee_detail': {
    prepare: ({ subjects }) => ({ type: 'edit', id: subjects.addresses.of(LIN)[0]!.id }),
  },
  '/takeout/pages/to_user_order/order_info/order_detail': at('delivered'),
  '/takeout/pages/to_user_order/order_info/order_route': at('riding'),
  '/takeout/pages/to_user_order/order_handle/comment': at('confirmed'),
} satisfies SweepCases
