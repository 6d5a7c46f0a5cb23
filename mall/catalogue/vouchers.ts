import { type Mall, refuse, type Words } from '../core/mall'
import { cents } from '../core/money'
import { DAY, dayEnd, dayStart } from '../core/time'

/** A voucher or red packet on offer. Amounts are cents, times ms; 0 = no such date. */
export interface Offer {
  id: number
  kind: 'voucher' | 'red packet'
  name: Words
  amount: number
  /** The amount to spend; 0 for any. */
  limit: number
  begins: number
  ends: number
  quantity: number
  /** How many one user may claim. */
  userLimit: number
  /** 0 = good at every seller. */
  sellerId: number
  /** Empty = good for all goods of the seller. */
  articleIds: number[]
  /** For takeout stores instead of goods. */
  takeout: boolean
}

/** An offer that a user has claimed. */
export interface Holding {
  id: number
  sn: string
  userId: number
  offer: Offer
  state: 'unused' | 'used'
}

/** An offer for the sample data, valid for a month unless `more` says otherwise. Amounts are yuan here. */
export function sampleOffer(
  now: number,
  id: number,
  name: Words,
  amount: number,
  limit: number,
  more: Partial<Offer> = {},
): Offer {
  return {
    id,
    kind: 'voucher',
    name,
    amount: cents(amount),
    limit: cents(limit),
    begins: dayStart(now - 5 * DAY),
    ends: dayEnd(now + 30 * DAY),
    quantity: 200,
    userLimit: 1,
    sellerId: 0,
    articleIds: [],
    takeout: false,
    ...more,
  }
}

export class Vouchers {
  readonly offers = new Map<number, Offer>()
  private holdings = new Map<number, Holding>()

  constructor(private mall: Mall) {}

  offersFor(article: { id: number; sellerId: number }, kind: Offer['kind'] = 'voucher'): Offer[] {
    return [...this.offers.values()].filter(
      (offer) => offer.kind === kind && !offer.takeout && this.isOpen(offer) && suits(offer, article),
    )
  }

  /** Neither expired nor all claimed. */
  isOpen(offer: Offer): boolean {
    return offer.quantity > 0 && !this.isOver(offer)
  }

  isOver(offer: Offer): boolean {
    return offer.ends > 0 && offer.ends < this.mall.now()
  }

  /** The user's holdings, newest first. */
  heldBy(userId: number, kind: Offer['kind'] = 'voucher'): Holding[] {
    return [...this.holdings.values()].filter((h) => h.userId === userId && h.offer.kind === kind).reverse()
  }

  holding(id: number): Holding | undefined {
    return this.holdings.get(id)
  }

  claimedBy(userId: number, offerId: number): number {
    return [...this.holdings.values()].filter((h) => h.userId === userId && h.offer.id === offerId).length
  }

  claim(userId: number, offerId: number, kind: Offer['kind'] = 'voucher'): Holding {
    const offer = this.offers.get(offerId)
    if (offer?.kind !== kind) refuse('优惠券不存在', 'This coupon does not exist')
    if (this.isOver(offer)) refuse('活动已结束', 'This offer is over')
    if (offer.quantity < 1) refuse('已领完', 'All have been claimed')
    if (this.claimedBy(userId, offerId) >= offer.userLimit)
      refuse('您已领取过了', 'You have already claimed it')
    offer.quantity -= 1
    return this.give(userId, offer)
  }

  /** Gives a user an offer without reducing its quantity. */
  give(userId: number, offer: Offer): Holding {
    const id = this.mall.nextId()
    const holding: Holding = { id, sn: `V${id}`, userId, offer, state: 'unused' }
    this.holdings.set(id, holding)
    return holding
  }

  /** Can be used now. */
  isUsable(holding: Holding): boolean {
    return (
      holding.state === 'unused' && !this.isOver(holding.offer) && holding.offer.begins <= this.mall.now()
    )
  }
}

export function suits(offer: Offer, article: { id: number; sellerId: number }): boolean {
  if (offer.sellerId && offer.sellerId !== article.sellerId) return false
  return offer.articleIds.length === 0 || offer.articleIds.includes(article.id)
}
