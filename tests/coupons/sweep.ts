/*
 * Gives the pages of a coupon or voucher the queries they need to show something, either fixed or
 * looked up in the mall once it exists.
 */
import type { MallApp } from '@mall/app'
import coupons from '@mall/modules/coupons'
import { LIN } from '../kit'
import type { SweepCases } from '../kit/sweep-cases'

/**
 * A coupon without a `line` is one for pickup, so `!line === pickup` selects the kind asked for.
 */
const couponOf = (pickup: boolean) => ({
  prepare: ({ subjects }: MallApp) => ({
    id: subjects
      .use(coupons)
      .orderCoupons.all()
      .find(({ order, line }) => order.userId === LIN && !line === pickup)!.id,
  }),
})

/**
 * `id` names the offer, `id2` the copy that the user holds.
 */
const held =
  (offerId: number) =>
  ({ subjects }: MallApp) => ({
    id: offerId,
    id2: subjects.vouchers.heldBy(LIN).find(({ offer }) => offer.id === offerId)!.id,
  })

export default {
  '/pages-account/pages/voucher/voucher/voucher_detail': [
    { name: 'on offer', query: { id: 402 }, signedIn: false },
    { name: 'held, for stores', prepare: held(412) },
    { name: 'for a code', query: { id: 432, able_gexchange: 1, exchange_code: 'TEATIME', general: 0 } },
  ],
  '/pages-account/pages/account/coupon/order_coupon_info': couponOf(false),
  '/pages-account/pages/account/self_pickup_coupon/self_pickup_coupon_info': couponOf(true),
} satisfies SweepCases
