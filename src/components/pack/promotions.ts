import type { SellerPromotion } from '@/records/coupons'
import { fromCents, toCents, toNumber } from '@/shell/values'
import { fill } from '@/texts'

/** "Spend so much and get a voucher", as far as the shopper has come; nothing without a promotion or its amounts. */
export function voucherPromise(
  promotion: Partial<SellerPromotion>,
  texts: { tip0: string; tip1: string },
  currency: string,
): string {
  const { buy_condition, returnCoupon, price } = promotion
  const text = { 0: price ? texts.tip0 : texts.tip1, 1: texts.tip1 }[toNumber(promotion.full, -1)]
  if (!text || !buy_condition || !returnCoupon) return ''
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
  allTiers: RedPacketTier[],
  total: string | number,
  texts: RedPacketTexts,
): string {
  const tiers = allTiers.filter((tier) => tier.buy_condition && tier.reduce_amount)
  const [first] = tiers
  if (!first) return ''
  const spent = toCents(total)
  const missing = toCents(first.buy_condition) - spent
  const entry = { condition: toNumber(first.buy_condition), amount: first.reduce_amount }
  if (!(spent > 0)) return fill(texts.fanxian_text, entry)
  if (missing > 0) return fill(texts.fanxian_text2, { ...entry, diff: fromCents(missing) })
  const reached = tiers.findLast((tier) => toCents(tier.buy_condition) <= spent) ?? first
  return fill(texts.fanxian_text1, { condition: reached.buy_condition, amount: reached.reduce_amount })
}
