/*
 * Fills the mall with sample offers of three sorts: vouchers already held by one user, red packets
 * that anybody can claim, and offers had for a code. All dates hang on the mall's clock at
 * seeding.
 */
import { sampleOffer } from '../../catalogue/vouchers'
import type { Context } from '../../context'
import { w } from '../../core/mall'
import { HOUR } from '../../core/time'
import { LIN } from '../../people/seed'
import type { ExchangeCodes } from './exchange-codes'

export function addSampleOffers({ mall, vouchers }: Context, codes: ExchangeCodes): void {
  const now = mall.now()
  const packet = { kind: 'red packet' } as const
  const lastDay = { ends: now + 20 * HOUR }

  const held = [
    sampleOffer(now, 411, w('母婴限时券', 'One-day baby coupon'), 15, 129, { sellerId: 16, ...lastDay }),
    sampleOffer(now, 412, w('外卖午餐券', 'Takeout lunch coupon'), 4, 30, { takeout: true }),
  ]
  // Given directly and never put in vouchers.offers, so these two do not show up in the public
  // lists.
  for (const offer of held) vouchers.give(LIN, offer)

  for (const offer of [
    sampleOffer(now, 423, w('今日限时红包', 'One-day red packet'), 3, 20, { ...packet, ...lastDay }),
    sampleOffer(now, 424, w('会员日红包', 'Member day red packet'), 12, 100, { ...packet, userLimit: 2 }),
    sampleOffer(now, 425, w('大额购物红包', 'Big shop red packet'), 40, 500, {
      ...packet,
      begins: 0,
      ends: 0,
    }),
  ])
    vouchers.offers.set(offer.id, offer)

  // Codes must be in capitals, because check turns the typed text into capitals before comparing.
  // With oneGoods, the user picks one of articleIds.
  codes.all.push(
    {
      code: 'ORBELLE20',
      offer: sampleOffer(now, 431, w('好友专享券', 'Coupon for friends'), 20, 100),
      oneGoods: false,
    },
    {
      code: 'TEATIME',
      offer: sampleOffer(now, 432, w('下午茶单品券', 'Teatime coupon'), 10, 0, {
        articleIds: [167, 168, 169],
      }),
      oneGoods: true,
    },
  )
}
