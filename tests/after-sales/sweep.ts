/*
 * Tells the page sweep how to bring the after-sales pages into a state worth opening: each path
 * maps to a `prepare` that sets up the shop and returns the page's query.
 */
import type { MallApp } from '@mall/app'
import { afterSales } from '@mall/modules'
import type { SweepCases } from '../kit/sweep-cases'
import { orderIn, orderToSendBack } from './orders'

const received = { prepare: (shop: MallApp) => ({ id: orderIn(shop, 'to review').id }) }

export default {
  '/pages-account/pages/user_order/order_handle/after_service': received,
  '/pages-account/pages/user_order/order_handle/complain': received,
  '/pages-account/pages/user_order/order_handle/order_comment': received,
  '/pages-account/pages/user_order/order_handle/comment': {
    // This page takes the id of an order line, not of the order.
    prepare: (shop) => ({ id: orderIn(shop, 'to review').lines[0]!.id }),
  },
  '/pages-account/pages/user_order/order_handle/send_goods': {
    prepare: (shop) => ({ id: orderToSendBack(shop).id }),
  },
  '/pages-account/pages/user_order/order_info/after_service_detail': ['asked', 'refunded'].map((name) => ({
    name,
    // Uses cases already in the sample data; if none is at the named stage, reading `id` throws.
    prepare: ({ subjects }) => ({
      id: subjects.use(afterSales).cases.all.find(({ stage }) => stage === name)!.id,
    }),
  })),
  '/pages-account/pages/user_order/order_info/order_complain_detail': {
    prepare: ({ subjects }) => ({ id: subjects.use(afterSales).complaints.all[0]!.id }),
  },
  '/pages-account/pages/user_order/order_handle/coupon': { meant: ['empty'] },
} satisfies SweepCases
