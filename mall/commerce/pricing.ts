import { share, sum } from '../core/money'

/** One SKU at a checkout. Amounts are cents. */
export interface PricedLine {
  articleId: number
  sellerId: number
  spec: string
  num: number
  price: number
  /** Points for each unit, besides `price`. */
  score: number
  /** Physical goods need a delivery address and cost freight. */
  isPhysical: boolean
}

export interface PricedVoucher {
  sn: string
  /** Set for a voucher of certain goods; otherwise it covers all of the seller's goods. */
  articleIds: number[]
  /** Absent = any seller. */
  sellerId?: number
  limit: number
  amount: number
}

export interface Pricing<L extends PricedLine = PricedLine> {
  lines: L[]
  vouchers: PricedVoucher[]
  /** Each gift card pays for one unit. */
  giftCards: { sn: string; articleId: number; spec: string }[]
  /** Sellers whose goods the shopper picks up. */
  pickup: Set<number>
  /** The shopper's points, and whether to pay with them. */
  points: { own: number; use: boolean }
  redPacket?: { limit: number; amount: number }
  freight?: (goods: number, sellerId: number) => number
}

/** A line with its own discounts. */
export interface LineTotal<L> {
  line: L
  giftCards: string[]
  voucher: number
}

export interface SellerTotal<L = PricedLine> {
  sellerId: number
  lines: LineTotal<L>[]
  goods: number
  score: number
  freight: number
  giftCards: number
  vouchers: number
  points: number
  redPacket: number
  total: number
}

interface VoucherEffect {
  sn: string
  type: 'seller' | 'goods'
  sellerId: number
  articleId: number
  /** 0 when it does not apply. */
  amount: number
}

export interface Totals<L = PricedLine> {
  sellers: SellerTotal<L>[]
  vouchers: VoucherEffect[]
  /** The amount that points could pay, whether or not they are used. */
  pointsOffer: number
  beforeRedPacket: number
  total: number
  score: number
}

export const FREIGHT = 800
const FREE_FREIGHT_FROM = 9900
/** One point is worth one cent, and points pay at most this share of the goods. */
const POINTS_SHARE = 0.2

const usualFreight = (goods: number) => (goods < FREE_FREIGHT_FROM ? FREIGHT : 0)

/**
 * What an order costs: the same answer for the order confirmation and for the order itself. Gift cards pay
 * first, then vouchers of goods, then those of sellers, then points; freight is added and a red packet comes
 * off the whole.
 */
export function price<L extends PricedLine>(order: Pricing<L>): Totals<L> {
  const cards = [...order.giftCards]
  const rows = order.lines.map((line) => {
    const giftCards: string[] = []
    for (const card of [...cards]) {
      if (giftCards.length === line.num || card.articleId !== line.articleId || card.spec !== line.spec)
        continue
      giftCards.push(card.sn)
      cards.splice(cards.indexOf(card), 1)
    }
    return { line, giftCards, voucher: 0, left: line.price * (line.num - giftCards.length) }
  })
  const value = (some: typeof rows) => sum(some.map((row) => row.left))
  const sellers = [...new Set(order.lines.map((line) => line.sellerId))].map((sellerId) => {
    const own = rows.filter((row) => row.line.sellerId === sellerId)
    return { sellerId, own, value: value(own), vouchers: 0 }
  })

  const taken = new Set<string>()
  // Goods vouchers come first; the seller's vouchers apply to the remainder.
  const vouchers = [...order.vouchers].sort((a, b) => b.articleIds.length - a.articleIds.length)
  const effects = vouchers.flatMap((voucher): VoucherEffect[] => {
    const type = voucher.articleIds.length > 0 ? 'goods' : 'seller'
    const places = sellers
      .filter((seller) => voucher.sellerId === undefined || voucher.sellerId === seller.sellerId)
      .flatMap((seller) => {
        if (type === 'seller') return [{ seller, articleId: 0, own: seller.own }]
        const ids = new Set(seller.own.map((row) => row.line.articleId))
        return voucher.articleIds
          .filter((id) => ids.has(id))
          .map((id) => ({
            seller,
            articleId: id,
            own: seller.own.filter((row) => row.line.articleId === id),
          }))
      })
      .filter((place) => !taken.has(`${place.seller.sellerId}/${place.articleId}`))
    const place = places.find(({ own }) => value(own) >= voucher.limit) ?? places[0]
    if (!place) return []
    const { seller, articleId, own } = place
    const most = Math.min(value(own), seller.value - seller.vouchers)
    const amount = value(own) >= voucher.limit ? Math.min(voucher.amount, most) : 0
    if (amount > 0) {
      taken.add(`${seller.sellerId}/${articleId}`)
      seller.vouchers += amount
      const parts = share(
        amount,
        own.map((row) => row.left),
      )
      if (type === 'goods') for (const [i, row] of own.entries()) row.voucher = parts[i]!
    }
    return [{ sn: voucher.sn, type, sellerId: seller.sellerId, articleId, amount }]
  })

  const afterVouchers = sellers.map((seller) => seller.value - seller.vouchers)
  const pointsOffer = Math.max(0, Math.min(order.points.own, Math.floor(sum(afterVouchers) * POINTS_SHARE)))
  const points = share(order.points.use ? pointsOffer : 0, afterVouchers)

  const totals = sellers.map(({ sellerId, own, ...seller }, i): SellerTotal<L> => {
    const lines = own.map((row) => row.line)
    const goods = sum(lines.map((line) => line.price * line.num))
    const isShipped = !order.pickup.has(sellerId) && lines.some((line) => line.isPhysical)
    const freight = isShipped ? (order.freight ?? usualFreight)(goods, sellerId) : 0
    return {
      sellerId,
      lines: own.map(({ line, giftCards, voucher }) => ({ line, giftCards, voucher })),
      goods,
      score: sum(lines.map((line) => line.score * line.num)),
      freight,
      giftCards: goods - seller.value,
      vouchers: seller.vouchers,
      points: points[i]!,
      redPacket: 0,
      total: afterVouchers[i]! - points[i]! + freight,
    }
  })
  const beforeRedPacket = sum(totals.map((total) => total.total))
  let packet = order.redPacket && beforeRedPacket >= order.redPacket.limit ? order.redPacket.amount : 0
  // Apply the red packet to the largest order first, so that cancelling that order returns it whole.
  for (const total of [...totals].sort((a, b) => b.total - a.total)) {
    total.redPacket = Math.min(packet, total.total)
    total.total -= total.redPacket
    packet -= total.redPacket
  }
  return {
    sellers: totals,
    vouchers: effects,
    pointsOffer,
    beforeRedPacket,
    total: sum(totals.map((total) => total.total)),
    score: sum(totals.map((total) => total.score)),
  }
}
