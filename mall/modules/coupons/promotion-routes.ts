/*
 * Tells shoppers what their spending earns, from each seller's return tiers and the fixed red
 * packet tiers. Sums are compared in cents and sent out through yuan.
 */
import { RED_PACKET_TIERS } from '../../commerce/coupons'
import type { Context } from '../../context'
import { readJson } from '../../core/mall'
import { cents, yuan } from '../../core/money'

/** What spending earns: a seller's voucher, or a red packet. */
export function promotionRoutes({ mall, catalogue }: Context): void {
  mall.on('app.coupon/voucher_promote/promote_info', (call) => {
    const spent = new Map<number, number>()
    const lines = readJson(call.text('list'))
    for (const line of Array.isArray(lines) ? (lines as Record<string, unknown>[]) : []) {
      // For a price p of "19.90" and a number n of 2 this adds 3980 cents to seller s. An amount
      // that is not a number counts as 0.
      const amount = cents(String(line.p)) * Number(line.n)
      spent.set(Number(line.s), (spent.get(Number(line.s)) ?? 0) + (amount || 0))
    }
    const entries = [...spent].flatMap(([id, amount]) => {
      const tiers = catalogue.seller(id)?.returns ?? []
      // Takes the last tier reached, so tiers must run from low to high. Below them all, the first
      // becomes the goal and price tells what is missing.
      const tier = tiers.findLast(({ full }) => full <= amount) ?? tiers[0]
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
