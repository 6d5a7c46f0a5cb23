/*
 * Finds the discounts that a shopper can use and gives out new ones as rewards. Vouchers and red
 * packets are held by `Vouchers` and only filtered and sorted here, while gift cards live in a map
 * of this class. A gift card is named in two steps: the exchange route turns a typed code into an
 * `sn`, and later requests send that `sn`, which `sentGiftCards` looks up. The methods here read
 * the `used` flag of a card but never set it after creation.
 */
import type { UsableVoucher } from '@/records/checkout'
import type { Catalogue } from '../catalogue/catalogue'
import type { Holding, Offer, Vouchers } from '../catalogue/vouchers'
import { type Call, type Mall, readJson, refuse, type Words } from '../core/mall'
import { yuan } from '../core/money'
import { DAY, dayEnd } from '../core/time'
import { timeText } from '../core/wire'

/** Pays for one unit of certain goods. */
export interface GiftCard {
  /**
   * What the shopper types in. Two cards may share a code, because the map is keyed by `sn`.
   */
  code: string
  sn: string
  articleId: number
  used: boolean
}

/** Spend so much in one order and get a red packet. Amounts are cents. */
export const RED_PACKET_TIERS = [
  { full: 10_000, amount: 500 },
  { full: 30_000, amount: 2000 },
]

/** Discounts on orders: held vouchers, red packets and gift cards. */
export class Coupons {
  /**
   * Keyed by `sn`, in the order of adding, so among cards with the same code and goods the oldest
   * unused one is found first.
   */
  private cards = new Map<string, GiftCard>()

  constructor(
    private mall: Mall,
    readonly vouchers: Vouchers,
    private catalogue: Catalogue,
  ) {}

  /**
   * Callers such as `priceOf` take the head of this list as the best, so the order, largest amount
   * first, must stay. `takeout` has to match exactly: by default takeout vouchers are left out.
   */
  usable(userId: number, kind: Offer['kind'], takeout = false): Holding[] {
    return this.vouchers
      .heldBy(userId, kind)
      .filter((held) => this.vouchers.isUsable(held) && held.offer.takeout === takeout)
      .sort((a, b) => b.offer.amount - a.offer.amount)
  }

  /** Of these, what takes something off such an amount. */
  usableFor(userId: number, kind: Offer['kind'], amount: number, takeout = false): Holding[] {
    // The limit is inclusive: a limit of 10000 cents is met at 10000 but not at 9999. At an amount
    // of 0 nothing qualifies, not even an offer with limit 0.
    return this.usable(userId, kind, takeout).filter(({ offer }) => amount > 0 && offer.limit <= amount)
  }

  addGiftCard(code: string, articleId: number): GiftCard {
    const card = { code, sn: `G${this.mall.nextId()}`, articleId, used: false }
    this.cards.set(card.sn, card)
    return card
  }

  /** Their codes, each with the goods that it pays for. */
  openGiftCards(): string[] {
    return [...this.cards.values()]
      .filter((card) => !card.used)
      .map(({ code, articleId }) => `${code} (${this.catalogue.article(articleId)?.name.en})`)
  }

  acceptsGiftCards(articleId: number): boolean {
    return [...this.cards.values()].some((card) => card.articleId === articleId && !card.used)
  }

  giftCardFor(code: string, articleId: number): GiftCard | undefined {
    return [...this.cards.values()].find(
      (card) => card.code === code && card.articleId === articleId && !card.used,
    )
  }

  /**
   * Finds used cards as well, so the caller has to check `used`.
   */
  giftCard(sn: string): GiftCard | undefined {
    return this.cards.get(sn)
  }

  /** What an order of that size earns: a voucher of its seller and a red packet. */
  reward(userId: number, sellerId: number, spent: number): void {
    // Only the highest tier reached counts, they do not add up. Spending 35000 cents passes both
    // red packet tiers and picks the one of 30000, worth 2000; spending 9999 gives undefined.
    // `filter` returns a new array, so sorting leaves the shared tier list as it is.
    const tier = (tiers: { full: number }[]) =>
      tiers.filter((t) => t.full <= spent).sort((a, b) => b.full - a.full)[0]
    // An unknown seller, or one without returns, gives no voucher, but the red packet below can
    // still be earned.
    const returns = this.catalogue.seller(sellerId)?.returns ?? []
    const voucher = tier(returns) as (typeof returns)[number] | undefined
    if (voucher) {
      this.giveNew(
        userId,
        'voucher',
        { zh: '满额赠券', en: 'Coupon for your order' },
        voucher.voucher,
        sellerId,
      )
    }
    const packet = tier(RED_PACKET_TIERS) as (typeof RED_PACKET_TIERS)[number] | undefined
    if (packet)
      this.giveNew(userId, 'red packet', { zh: '消费返现红包', en: 'Cash-back red packet' }, packet.amount, 0)
  }

  /**
   * A limit of 0 lets the reward count on any amount above 0. A `sellerId` of 0 ties it to no
   * seller, as for red packets, and the empty `articleIds` tie it to no goods.
   */
  private giveNew(userId: number, kind: Offer['kind'], name: Words, amount: number, sellerId: number): void {
    this.vouchers.give(userId, {
      id: this.mall.nextId(),
      kind,
      name,
      amount,
      limit: 0,
      begins: 0,
      ends: dayEnd(this.mall.now() + 30 * DAY),
      quantity: 0,
      userLimit: 1,
      sellerId,
      articleIds: [],
      takeout: false,
    })
  }
}

export function usableVoucher(call: Call, { sn, offer }: Holding): UsableVoucher {
  return {
    sn,
    name: call.say(offer.name),
    reduce_amount: yuan(offer.amount),
    reduce_limit: offer.limit / 100,
    begin_time: offer.begins ? timeText(offer.begins) : '',
    end_time: offer.ends ? timeText(offer.ends) : '',
  }
}

/**
 * The gift cards that a request names, each once, with the SKU that it pays for. One that was used meanwhile is
 * left out or, when `strict`, refused.
 */
export function sentGiftCards(
  coupons: Coupons,
  call: Call<'gift_voucher_ids'>,
  strict = false,
): { sn: string; articleId: number; spec: string }[] {
  // Anything but an array counts as no cards, even when `strict`.
  const sent = readJson(call.text('gift_voucher_ids'))
  const cards = new Map<string, { sn: string; articleId: number; spec: string }>()
  for (const entry of Array.isArray(sent)
    ? (sent as ({ gift_code?: unknown; spec?: unknown } | null)[])
    : []) {
    // An entry may be null or lack a code. It then becomes the text 'undefined', which matches no
    // card because each key starts with G.
    const card = coupons.giftCard(String(entry?.gift_code))
    if (card && !card.used)
      cards.set(card.sn, { sn: card.sn, articleId: card.articleId, spec: String(entry?.spec) })
    else if (strict)
      refuse('礼品卡已失效，请移除后重试', 'A gift voucher is no longer valid, please remove it')
  }
  // A card sent twice appears once, with the `spec` of its last entry.
  return [...cards.values()]
}

export function giftCardRoutes(mall: Mall, coupons: Coupons): void {
  mall.on('app.order/order/gift_exchange_check', (call) => {
    void call.user
    const card =
      coupons.giftCardFor(call.text('exchange_code'), call.number('goods_id')) ??
      refuse('兑换码无效或不适用于该商品', 'This code is not valid for this product')
    // Nothing is reserved here: the card stays unused, and the app must send this `sn` with the
    // order.
    return { exchange_ok: 1, exchange_sn: card.sn }
  })
}
