/*
 * Fills a user's account with sample data by driving the ordinary order, payment, coupon and cart
 * services. Each row of the table in `addOrders` goes through `placeOrder`, which prices it as a
 * checkout would, and is then paid, shipped or cancelled as its state requires. Timestamps are
 * moved back only after those steps.
 */
import type { Context } from '../context'
import { HOUR } from '../core/time'
import { newLine, recipient } from './new-orders'
import type { Order, OrderState } from './order'
import { price } from './pricing'

/** An order for one SKU of each article, as if the user had just placed it. Modules sell at their own price. */
export function placeOrder(
  { orders, catalogue, addresses }: Pick<Context, 'orders' | 'catalogue' | 'addresses'>,
  userId: number,
  articleIds: number[],
  num = 1,
  module = 'shop',
): Order {
  const lines = articleIds.map((id) => {
    const article = catalogue.article(id)!
    // Takes the first SKU with at least `num` in stock; an unknown article or one without such a
    // SKU throws here or just below.
    const sku = article.skus.find((s) => s.stock >= num)!
    return {
      article,
      sku,
      articleId: id,
      sellerId: article.sellerId,
      spec: sku.spec,
      num,
      price: module === 'shop' ? sku.price : (sku.offerPrice ?? sku.price),
      score: 0,
      isMemberPrice: false,
      isPhysical: article.type === 'goods',
    }
  })
  const points = { own: 0, use: false }
  // Only the first seller's share becomes the order, so `articleIds` must all belong to one
  // seller.
  const [seller] = price({ lines, vouchers: [], giftCards: [], pickup: new Set(), points }).sellers
  const { sellerId, lines: priced, ...amounts } = seller!
  const address = addresses.chosen(userId, 0)
  return orders.add({
    module,
    userId,
    sellerId,
    type: lines[0]!.article.type,
    amounts,
    storeId: 0,
    memo: '',
    email: '',
    ...(address && lines[0]!.isPhysical ? { address: recipient(address) } : {}),
    lines: priced.map(newLine),
    holdings: [],
  })
}

/** Orders in every state, a filled cart and gift cards. */
export function addOrders(userId: number, all: Context): void {
  const { orders, payments, carts, coupons } = all
  for (const code of ['GIFT2001', 'GIFT2002', 'GIFT2003']) coupons.addGiftCard(code, 151)

  const past: [hoursAgo: number, state: OrderState, articleIds: number[], num?: number, storeId?: number][] =
    [
      [900, 'refunded', [136]],
      [720, 'done', [121]],
      [500, 'cancelled', [132], 2],
      [300, 'refunding', [146]],
      [200, 'to review', [161], 2],
      [160, 'to review', [111, 113]],
      [90, 'to receive', [162]],
      [40, 'to receive', [105], 1, 501],
      [30, 'to receive', [101, 108]],
      [26, 'to receive', [141, 148], 2],
      [5, 'to ship', [131]],
      [0, 'unpaid', [168]],
      [0, 'unpaid', [156], 2],
    ]
  for (const [hours, state, articleIds, num, storeId] of past) {
    const order = placeOrder(all, userId, articleIds, num)
    const back = hours * HOUR
    if (storeId) Object.assign(order, { storeId, address: undefined })
    if (state === 'cancelled') orders.cancel(order)
    else if (state !== 'unpaid') {
      // Settles the bill without taking any balance. `accept` refuses closed bills, so it runs
      // while the order is still as placed.
      payments.accept(userId, [order.id])
      if (order.type === 'goods' && !storeId && state !== 'to ship') orders.ship(order)
      for (const parcel of order.parcels) {
        // For 160 hours, `paidAt` moves back 160 and `sentAt` 159; receipt follows 50 hours after
        // sending. A received row under 51 hours would get a receipt later than the original
        // `sentAt`.
        parcel.sentAt -= back - HOUR
        if (state !== 'to receive') parcel.receivedAt = parcel.sentAt + 50 * HOUR
      }
      order.paidAt -= back
      // A refund request starts from 'to review', and `askRefund` takes it on from there.
      order.state = state === 'refunding' ? 'to review' : state
      if (state === 'refunding') orders.askRefund(order)
    } else order.payBefore += 22 * HOUR
    order.createdAt -= back
  }

  for (const [articleId, num] of [
    [169, 1],
    [161, 1],
    [113, 2],
    [111, 1],
    [121, 1],
    [102, 1],
  ] as const) {
    carts.add(
      userId,
      'cart',
      articleId,
      all.catalogue.article(articleId)!.skus.find((sku) => sku.stock > 2)!.spec,
      num,
    )
  }
}
