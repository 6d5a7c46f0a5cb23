import type { SellerPromotion } from '@/records/coupons'
import { fill } from '@/texts'

/** "Spend so much and get a voucher", as far as the shopper has come; nothing without a promotion. */
export function voucherPromise(
  promotion: Partial<SellerPromotion>,
  texts: { tip0: string; tip1: string },
  currency: string,
): string {
  const text = { 0: texts.tip0, 1: texts.tip1 }[Number(promotion.full ?? -1)]
  if (!text) return ''
  const { buy_condition, returnCoupon, price } = promotion
  return fill(text, { x1: currency + buy_condition, x2: currency + returnCoupon, x0: currency + price })
}

/** A step of "spend so much and get a red packet". */
export interface RedPacketTier {
  buy_condition: string | number
  reduce_amount: string | number
}

interface RedPacketTexts {
  fanxian_text: string
  fanxian_text1: string
  fanxian_text2: string
}

export function redPacketPromise(
  tiers: RedPacketTier[],
  total: string | number,
  texts: RedPacketTexts,
): string {
  const [first] = tiers
  if (!first) return ''
  const spent = Number(total)
  const entry = { condition: Number(first.buy_condition), amount: first.reduce_amount }
  if (!(spent > 0)) return fill(texts.fanxian_text, entry)
  if (spent < entry.condition) {
    return fill(texts.fanxian_text2, { ...entry, diff: (entry.condition - spent).toFixed(2) })
  }
  const reached = tiers.findLast((tier) => Number(tier.buy_condition) <= spent) ?? first
  return fill(texts.fanxian_text1, { condition: reached.buy_condition, amount: reached.reduce_amount })
}
