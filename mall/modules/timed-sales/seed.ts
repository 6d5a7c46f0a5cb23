/*
 * Fills the mall with the goods of the timed sales and with some orders for them. The goods must
 * be added first, because the orders name their articles by id. Paid orders are placed at the
 * present time, taken through payment and shipping, and then dated back.
 */
import { buildGoods } from '../../catalogue/goods-builder'
import type { OrderState } from '../../commerce/order'
import { placeOrder } from '../../commerce/seed'
import type { Context } from '../../context'
import { HOUR } from '../../core/time'
import { LIN } from '../../people/seed'
import { flashSaleGoods, flashSaleStarts, seckillGoods, seckillSessions } from './sample-goods'
import type { SaleKind, Schedule } from './schedule'

export function addGoods({ mall, catalogue }: Context, schedule: Schedule): void {
  // Both lists are kept in variables, since the starts and the offer stock are set on the built
  // goods further down.
  const seckill = buildGoods(seckillGoods, mall.now())
  const flashSale = buildGoods(flashSaleGoods, mall.now())
  catalogue.add([...seckill, ...flashSale])
  for (const { hours, ids } of seckillSessions) for (const id of ids) schedule.add(id, hours)
  // The index wraps round the list of starts: the thirteenth article has index 12, and 12 % 12 = 0
  // gives it the first start again.
  for (const [i, { id }] of flashSale.entries())
    schedule.add(id, flashSaleStarts[i % flashSaleStarts.length]!)
  // The other modules tell the app one stock for both prices.
  for (const sku of seckill.flatMap(({ skus }) => skus)) sku.offerStock = Math.ceil(sku.stock / 3)
}

/**
 * The ids must be goods of the named kind. The hours count back from now and are ignored for
 * unpaid orders, which keep the time at which they were placed.
 */
const pastOrders: [kind: SaleKind, articleId: number, state: OrderState, hoursAgo: number][] = [
  ['seckill', 196, 'to review', 120],
  ['seckill', 194, 'to receive', 32],
  ['seckill', 184, 'unpaid', 0],
  ['flash_sale', 861, 'to review', 140],
  ['flash_sale', 853, 'to receive', 28],
  ['flash_sale', 846, 'unpaid', 0],
]

export function addOrders(context: Context): void {
  const { orders, payments } = context
  for (const [kind, articleId, state, hoursAgo] of pastOrders) {
    const order = placeOrder(context, LIN, [articleId], 1, kind)
    if (state === 'unpaid') {
      // Still there for whoever looks around later in the day.
      order.payBefore += 22 * HOUR
      continue
    }
    // Payment has to come before shipping, and both before the dates are moved, since the lines
    // below need paidAt and the parcel.
    payments.accept(LIN, [order.id])
    const parcel = orders.ship(order)
    // Set by hand after both calls, so that the state from the table has the last word.
    order.state = state
    // Moves paidAt back and gives createdAt the same moment.
    order.createdAt = order.paidAt -= hoursAgo * HOUR
    // Counts from the date already moved back. For the order of 196 this means paid 120 hours ago,
    // sent 119 hours ago and received 69 hours ago.
    parcel.sentAt = order.paidAt + HOUR
    if (state === 'to review') parcel.receivedAt = parcel.sentAt + 50 * HOUR
  }
}
