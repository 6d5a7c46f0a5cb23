/*
 * A table of page addresses and the cases in which a sweep opens each: with which query, for which
 * user, and after what groundwork in the mall. Where a page shows something made earlier, prepare
 * goes through post and gives back its id, so no such id is written down here.
 */
import { ZHOU } from '@mall/people/seed'
import type { Post, SweepCases } from '../kit/sweep-cases'

/** Puts a cinema voucher into the checkout. */
const choose = async (post: Post) => void (await post('app.order/cart/buy_now', { goods_id: 1811 }))

async function order(post: Post): Promise<number> {
  await choose(post)
  // The create call names no goods; it orders what buy_now has just put into the checkout, so
  // choose has to finish first.
  return (await post('app.pr_order/order/create')).order_ids[0]
}

const firstOf = async (post: Post, list: string) => ({
  id: (await post(`app.pr_user/user/${list}`)).data.data[0].id,
})

export default {
  '/prorate/pages/pr_account/pr_account/profile': [
    { name: 'shopper', signedIn: ZHOU },
    { name: 'promoter', leadsTo: '/prorate/pages/pr_account/pr_account/info' },
  ],
  '/prorate/pages/pr_account/pr_account/bonus_detail': {
    prepare: (_, post) => firstOf(post, 'balance_list'),
  },
  '/prorate/pages/pr_account/pr_account/withdraw_detail': {
    prepare: (_, post) => firstOf(post, 'withdraw_list'),
  },
  '/prorate/pages/pr_goods/pr_goods/goods_detail': [
    { name: 'promoter', query: { id: 1802 } },
    { name: 'guest', query: { id: 1802, invite_code: 110086 }, signedIn: false },
  ],
  '/prorate/pages/pr_goods/pr_goods/goods_share': { query: { id: 1802 } },
  '/prorate/pages/pr_goods/pr_goods/order_confirm': { prepare: (_, post) => choose(post) },
  '/prorate/pages/pr_order/pr_order/order_detail': {
    prepare: async (_, post) => ({ id: await order(post) }),
  },
  '/prorate/pages/pr_order/pr_order/order_done': {
    // The id given back is the payment's, not the order's, so the order is paid through the mall's
    // own subjects before the page opens.
    async prepare({ subjects }, post) {
      const { id, userId } = subjects.orders.get(await order(post))
      return { id: subjects.payments.accept(userId, [id]).id }
    },
  },
} satisfies SweepCases
