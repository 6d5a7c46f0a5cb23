/*
 * Registers the counts of held vouchers, voucher claims and the promotion texts on the mall.
 * Counts and claims go through the shared vouchers store, while promotions are worked out afresh
 * from the list in the request and the seller's tiers, without storing anything.
 */
import type { Offer } from '../../catalogue/vouchers'
import { RED_PACKET_TIERS } from '../../commerce/coupons'
import type { Context } from '../../context'
import { readJson } from '../../core/mall'
import { yuan } from '../../core/money'

export function couponRoutes({ mall, catalogue, vouchers, links }: Context): void {
  // Counts just the holdings that can be used now, for the links and for coupon_count alike, so
  // both show the same number.
  const held = (userId: number, kind: Offer['kind']) =>
    vouchers.heldBy(userId, kind).filter((one) => vouchers.isUsable(one)).length
  links.counts.voucher = (userId) => held(userId, 'voucher')
  links.counts.red_packet = (userId) => held(userId, 'red packet')

  mall.on('app.user/coupon/coupon_count', ({ user }) => ({
    data: {
      redpacket_num: held(user, 'red packet'),
      voucher_num: held(user, 'voucher'),
      ordercoupon_num: 0,
      self_pickup_coupon_num: 0,
    },
  }))

  mall.on('app.coupon/voucher/voucher_get', (call) => {
    const id = call.number('voucher_id')
    const { offer } = vouchers.claim(call.user, id)
    call.tell('领取成功', 'It is yours')
    // Read after the claim, so it includes the new voucher. The button also goes off when the
    // quantity is down to 0.
    const reached = vouchers.claimedBy(call.user, id) >= offer.userLimit
    return {
      able_get: !reached && offer.quantity > 0,
      quantity: offer.quantity,
      ...(reached ? { disabled_btn_name: call.say({ zh: '已领取', en: 'Claimed' }) } : {}),
    }
  })

  mall.on('app.coupon/voucher_promote/promote_info', (call) => {
    // Keyed by seller, because lines of one seller add up towards the same tier.
    const spent = new Map<number, number>()
    const lines = readJson(call.text('list'))
    for (const line of Array.isArray(lines) ? (lines as Record<string, unknown>[]) : []) {
      // Rounding comes before multiplying, as a price such as 19.99 times 100 falls just short of
      // 1999 in floating point. Two of them make 3998 cents.
      const amount = Math.round(Number(line.p) * 100) * Number(line.n)
      spent.set(Number(line.s), (spent.get(Number(line.s)) ?? 0) + (amount || 0))
    }
    const entries = [...spent].flatMap(([id, amount]) => {
      const tiers = catalogue.seller(id)?.returns ?? []
      // With tiers at 10000 and 20000, spending 15000 picks the first as reached; spending 6000
      // falls back to it with 4000 missing. This relies on ascending tiers.
      const tier = tiers.findLast(({ full }) => full <= amount) ?? tiers[0]
      // A seller without tiers drops out of the answer entirely.
      if (!tier) return []
      const missing = Math.max(0, tier.full - amount)
      const promotion = {
        seller_id: id,
        full: missing ? (0 as const) : (1 as const),
        buy_condition: yuan(tier.full),
        returnCoupon: yuan(tier.voucher),
        price: yuan(missing),
      }
      return [[id, promotion]]
    })
    return { pm_info: Object.fromEntries(entries) }
  })

  mall.on('app.coupon/voucher_promote/seller_promote', (call) => ({
    seller_pm_list: (catalogue.seller(call.number('seller_id'))?.returns ?? []).map(({ full, voucher }) => ({
      full: yuan(full),
      return: yuan(voucher),
    })),
  }))

  mall.on('app.coupon/red_packet_promote/promote_info', () => ({
    data: RED_PACKET_TIERS.map((tier) => ({
      buy_condition: yuan(tier.full),
      reduce_amount: yuan(tier.amount),
    })),
  }))
}
