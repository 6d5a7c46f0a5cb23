/*
 * Gives, for each page of the points shop, the state a sweep opens it in. An entry is one case or
 * a list of named ones, and a case has either a fixed query or a prepare that fills the mall and
 * returns the query.
 */
import type { MallApp } from '@mall/app'
import { exchange } from '@mall/modules/points-mall/sample-orders'
import { pointsOrders } from '@mall/modules/points-mall/orders'
import { Call } from '@mall/core/mall'
import { LIN } from '@mall/people/seed'
import type { SweepCases } from '../kit/sweep-cases'

/**
 * Two of one article and one of another, used for both the cart and the confirmation.
 */
const lines = [
  { articleId: 801, spec: 'k801a', num: 2 },
  { articleId: 808, spec: 'k808b', num: 1 },
]
/**
 * The order is made inside prepare, so its id belongs to the mall the case is given.
 */
const received = {
  prepare: ({ subjects }: MallApp) => ({ id: exchange(subjects, [814, 815], 'to review').id }),
}

export default {
  '/pages-account/pages/score_mall/goods/goods_detail': [
    { name: 'points alone', query: { id: 801 } },
    { name: 'points and cash', query: { id: 807 } },
  ],
  '/pages-account/pages/score_mall/goods/goods_list': { query: { sub_cate_id: 293 } },
  '/pages-account/pages/score_mall/cart/score_cart': {
    prepare({ subjects }) {
      for (const { articleId, spec, num } of lines) subjects.carts.add(LIN, 'score', articleId, spec, num)
      return {}
    },
  },
  '/pages-account/pages/score_mall/orderpay/order_confirm': {
    prepare({ mall, subjects }) {
      // The confirmation reads a choice kept by the mall, not its query, so the choice is made
      // here for the signed-in account.
      subjects.checkout.choose(new Call(mall, {}, '', LIN, ''), pointsOrders, lines)
      return {}
    },
  },
  '/pages-account/pages/score_mall/order_info/order_detail': [
    { name: 'unpaid', prepare: ({ subjects }) => ({ id: exchange(subjects, [808]).id }) },
    { name: 'received', ...received },
  ],
  '/pages-account/pages/score_mall/user_order/order_handle/after_service': received,
  '/pages-account/pages/score_mall/user_order/order_handle/complain': received,
} satisfies SweepCases
