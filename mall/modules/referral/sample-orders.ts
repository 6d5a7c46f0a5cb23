/*
 * Places sample orders under the ready user's code and moves them into the past, each taken as far
 * as payment or receipt.
 */
import { placeOrder } from '../../commerce/seed'
import type { Context } from '../../context'
import { HOUR } from '../../core/time'
import { LIN } from '../../people/seed'
import type { ReferralOrders } from './orders'
import type { Promoters } from './promoters'

const past: [hoursAgo: number, buyerId: number, articleIds: number[], num: number, received: boolean][] = [
  [620, 10088, [1807], 1, true],
  [380, 10089, [1804, 1805], 1, true],
  [62, 10088, [1802], 2, true],
  [28, 10089, [1808], 1, false],
  [2, 10088, [1801], 2, false],
]

/** What the friends of the ready user have bought under her code. */
export function addSampleOrders(
  context: Context,
  promoters: Promoters,
  referralOrders: ReferralOrders,
): void {
  const { mall, orders, payments } = context
  for (const [hours, buyerId, articleIds, num, received] of past) {
    const at = mall.now() - hours * HOUR
    const order = Object.assign(placeOrder(context, buyerId, articleIds, num), { module: 'prorate' })
    // The promise has to exist before `book`, which reads the promoter and the amounts from it.
    referralOrders.promise(order, promoters.codeOf(LIN))
    // Booked ahead of the payment, which would date it today.
    referralOrders.book(order, at)
    payments.accept(buyerId, [order.id])
    // Set after the payment, so that the dates of the past replace those of today.
    Object.assign(order, { createdAt: at, paidAt: at })
    if (!received) continue
    // Receipt is 60 hours after payment, so a received row needs at least 60 in `hoursAgo`. The
    // row with 62 was received two hours ago.
    const receivedAt = at + 60 * HOUR
    Object.assign(orders.ship(order), { sentAt: at + HOUR, receivedAt })
    order.state = 'done'
    // The state was set by hand above, so the commission is settled by hand too, dated at the
    // receipt.
    promoters.settle(order.id, receivedAt)
  }
}
