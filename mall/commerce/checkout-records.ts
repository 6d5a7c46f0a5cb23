/*
 * Turns a purchase and its computed totals into the records that the checkout page reads.
 * `cartRecord` groups the lines by seller and then by article, and adds to each group the vouchers
 * that fit it; `totalsRecord` reports sums that were worked out before. Amounts come in as cents
 * and are converted only when written into the record, so all sums are done in whole cents.
 * Neither function changes the purchase or the totals.
 */
import type {
  CheckoutCart,
  CheckoutField,
  CheckoutGoods,
  CheckoutGroup,
  CheckoutLine,
  CheckoutTotals,
} from '@/records/checkout'
import { specName } from '../catalogue/catalogue'
import type { Call } from '../core/mall'
import { sum, yuan } from '../core/money'
import { flag, picture } from '../core/wire'
import { storeRecord } from '../places/stores'
import { sellerName } from './cart'
import { type Place, vouchersFor } from './choices'
import { sentGiftCards, usableVoucher } from './coupons'
import type { OrderModule } from './order-modules'
import type { Totals } from './pricing'
import type { Line, Purchase, Services } from './purchase'

/** What is being bought, by seller and goods, with the vouchers that fit. */
export function cartRecord(
  { catalogue, coupons, stores }: Services,
  call: Call<CheckoutField>,
  purchase: Purchase,
): CheckoutCart {
  const cards = sentGiftCards(coupons, call)
  // Shared by all calls of `choice` for this record, so the order of those calls decides where a
  // voucher is preselected.
  const proposed = new Set<number>()

  /** Each held voucher is preselected in one place only. */
  function choice(place: Place) {
    const held = vouchersFor(coupons, call, purchase, place)
    // The first one not yet proposed elsewhere. If a voucher fits both a seller and one of its
    // goods, the seller's call comes first and takes it; the goods still list it but get no
    // `default_voucher` from it.
    const best = held.find((one) => !proposed.has(one.id))
    if (best) proposed.add(best.id)
    return {
      has_voucher: flag(held.length),
      voucher_count: held.length,
      ...(best && { default_voucher: usableVoucher(call, best) }),
      voucher_list: held.map((one) => usableVoucher(call, one)),
    }
  }

  function lineRecord(line: Line): CheckoutLine {
    // `line.price` is what is paid. For a member price it already holds the lower one, so the two
    // prices below change places to keep the ordinary price in `price`.
    const { article, sku, articleId, spec, num } = line
    // Cards already sent for this very SKU. With `num` 2, one card leaves `allow_exchange` at 1
    // and two cards turn it to 0.
    const used = cards.filter((card) => card.articleId === articleId && card.spec === spec).length
    return {
      goods_id: articleId,
      name: call.say(article.name),
      image: picture(call, sku.image || article.image),
      spec,
      spec_name: call.say(specName(sku)),
      num,
      price: yuan(line.isMemberPrice ? sku.price : line.price),
      use_vip_price: yuan(line.isMemberPrice ? line.price : sku.vipPrice),
      is_vip: flag(line.isMemberPrice),
      total_price: yuan(line.price * num),
      score: line.score,
      type: article.type,
      can_exchange: flag(coupons.acceptsGiftCards(articleId)),
      allow_exchange: flag(used < num),
    }
  }

  // A set keeps the order of first appearance, so sellers follow the order of the lines.
  const sellerIds = new Set(purchase.lines.map((line) => line.sellerId))
  const groups = [...sellerIds].map((sellerId): CheckoutGroup => {
    const own = purchase.lines.filter((line) => line.sellerId === sellerId)
    // Pickup is offered only if the seller also has a physical line here.
    const pickup = stores.of(sellerId, true)
    // Two specs of one article share an entry and its choice of vouchers.
    const articleIds = new Set(own.map((line) => line.articleId))
    return {
      seller_id: sellerId,
      seller_name: sellerName(call, catalogue, sellerId),
      has_store: flag(stores.of(sellerId).length),
      has_self_pickup: flag(pickup.length && own.some((line) => line.isPhysical)),
      is_self_pickup: 0,
      ...(pickup[0] && { default_store: storeRecord(call, pickup[0]) }),
      ...choice({ sellerId }),
      items: [...articleIds].map((articleId): CheckoutGoods => ({
        goods_id: articleId,
        ...choice({ articleId }),
        items: own.filter((line) => line.articleId === articleId).map(lineRecord),
      })),
    }
  })
  return { self_pickup: flag(groups.some((group) => group.has_self_pickup)), data: groups }
}

/**
 * `pointsOffer` is sent both as a number of points and, through `yuan`, as money, so one point
 * counts as one cent: 500 points show as 5 yuan.
 */
export function totalsRecord(totals: Totals, module: OrderModule, ownPoints: number): CheckoutTotals {
  // Freight is listed only for sellers with something to ship, and for none when the module works
  // by appointment.
  const shipping = module.byAppointment
    ? []
    : totals.sellers.filter((seller) => seller.lines.some(({ line }) => line.isPhysical))
  const goods = sum(totals.sellers.map((seller) => seller.goods))
  const freight = sum(totals.sellers.map((seller) => seller.freight))
  // The red packet's share alone, while `total_deduction` holds everything taken off. Goods of
  // 20000 and freight of 800 with a total of 17800 give a deduction of 3000 cents; if 18000 stood
  // before the red packet, 200 of that is its part.
  const redPacket = totals.beforeRedPacket - totals.total
  return {
    score_info: {
      score_purchase_show: flag(totals.pointsOffer),
      score_purchase_amount: totals.pointsOffer,
      score_purchase_money: yuan(totals.pointsOffer),
      user_score: ownPoints,
    },
    cart_total: {
      total_price: yuan(totals.total),
      total_current_price: yuan(goods),
      total_deduction: yuan(goods + freight - totals.total),
      total_redpack_price: redPacket ? yuan(redPacket) : '',
      total_score: totals.score,
      freight_info: shipping.map((s) => ({ seller_id: s.sellerId, freight_fee: yuan(s.freight) })),
      voucher_info: totals.vouchers.map((effect) => ({
        type: effect.type,
        seller_id: effect.sellerId,
        goods_id: effect.articleId,
        voucher_sn: effect.sn,
        voucher_price: effect.amount / 100,
      })),
    },
  }
}
