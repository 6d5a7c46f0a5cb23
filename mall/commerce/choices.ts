import type { ChoiceField } from '@/records/checkout'
import type { Holding } from '../catalogue/vouchers'
import { type Call, refuse } from '../core/mall'
import type { Stores } from '../places/stores'
import { type Coupons, sentGiftCards } from './coupons'
import type { OrderModule } from './order-modules'
import { scoreOf } from './order'
import { price, type PricedVoucher } from './pricing'
import type { Purchase, Services } from './purchase'

// What shoppers choose besides the goods, first as it is offered, then as it is sent, and what all of it costs.

/** Takeout stores have vouchers of their own. */
const isTakeout = (module: OrderModule) => module.name === 'takeout'

/** Where a voucher counts: for a seller's lines, or for some goods. */
export type Place = { sellerId: number } | { articleId: number }

/** The vouchers that take something off there, the best first. */
export function vouchersFor(
  coupons: Coupons,
  call: Call,
  { module, lines }: Purchase,
  place: Place,
): Holding[] {
  const own = lines.filter((line) =>
    'sellerId' in place ? line.sellerId === place.sellerId : line.articleId === place.articleId,
  )
  const [first] = own
  if (!first) return []
  const covered = price({
    lines: own,
    vouchers: [],
    giftCards: sentGiftCards(coupons, call),
    pickup: new Set([first.sellerId]),
    points: { own: 0, use: false },
  })
  return coupons
    .usableFor(call.user, 'voucher', covered.total, isTakeout(module))
    .filter(({ offer: { sellerId, articleIds } }) => {
      if (sellerId && sellerId !== first.sellerId) return false
      return 'sellerId' in place ? articleIds.length === 0 : articleIds.includes(place.articleId)
    })
    .map((held) =>
      // A voucher for all sellers gets one `sn` for each seller, so that the choice names the seller.
      held.offer.sellerId ? held : { ...held, sn: `${held.sn}@${first.sellerId}` },
    )
}

export function sentVouchers(
  { vouchers }: Coupons,
  call: Call<'user_voucher_sn'>,
  module: OrderModule,
): (PricedVoucher & { held: Holding })[] {
  const own = vouchers.heldBy(call.user, 'voucher')
  const sent = call.list('user_voucher_sn')
  return sent.flatMap((sn, i) => {
    const [name, seller] = sn.split('@')
    const held = own.find((one) => one.sn === name && one.offer.takeout === isTakeout(module))
    if (!held) return []
    const { articleIds, amount, limit, sellerId } = held.offer
    // It counts where it was chosen last. Elsewhere, or when unusable, it is answered with 0: the app drops it.
    const isMoved = sent.slice(i + 1).some((later) => later.split('@')[0] === name)
    return {
      held,
      sn,
      articleIds,
      amount,
      limit: vouchers.isUsable(held) && !isMoved ? limit : Infinity,
      sellerId: sellerId || (seller ? Number(seller) : undefined),
    }
  })
}

export function sentRedPacket(
  coupons: Coupons,
  call: Call<'redpacket_id'>,
  module: OrderModule,
): Holding | undefined {
  const id = module.redPacket === 'shopper' ? call.number('redpacket_id') : 0
  if (!id) return undefined
  return (
    coupons.usable(call.user, 'red packet').find((held) => held.id === id) ??
    refuse('所选红包已失效，请重新选择', 'The red packet can no longer be used, please choose again')
  )
}

/** Seller -> the store where the shopper collects. */
export function sentPickup(stores: Stores, call: Call<'self_pickup_seller'>): Map<number, number> {
  const entries = Object.entries(call.record('self_pickup_seller')).map(([seller, store]) => {
    const found = stores.of(Number(seller), true).find((s) => s.id === Number(store))
    if (!found) refuse('该门店不支持自提', 'You cannot collect goods at this store')
    return [Number(seller), found.id] as const
  })
  return new Map(entries)
}

/** What a purchase costs with these choices, and the red packet in it: the shopper's, or the mall's best one. */
export function priceOf(
  { coupons, ledger, stores }: Services,
  call: Call<ChoiceField>,
  { module, lines }: Purchase,
  redPacket?: Holding,
) {
  const pricing = {
    lines,
    vouchers: sentVouchers(coupons, call, module),
    giftCards: sentGiftCards(coupons, call),
    pickup: new Set(sentPickup(stores, call).keys()),
    points: {
      own: Math.floor(ledger.amount(call.user, 'points')) - scoreOf(lines),
      use: call.number('score_purchase_selected') === 1,
    },
    freight: module.freight,
  }
  const totals = price({ ...pricing, redPacket: redPacket?.offer })
  if (module.redPacket !== 'mall') return { totals, redPacket }
  const [best] = coupons.usableFor(call.user, 'red packet', totals.beforeRedPacket)
  return { totals: price({ ...pricing, redPacket: best?.offer }), redPacket: best }
}
