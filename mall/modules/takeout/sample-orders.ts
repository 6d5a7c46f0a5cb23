/*
 * Builds takeout orders on top of the shared order seed: each gets its kitchen's freight, a total
 * to match and a delivery to the default address. The sample orders are then paid and shipped
 * through the same services as others, and only afterwards moved into the past.
 */
import type { Order, OrderState } from '../../commerce/order'
import { placeOrder } from '../../commerce/seed'
import type { Context } from '../../context'
import { MINUTE } from '../../core/time'
import { LIN } from '../../people/seed'
import { type Deliveries, RIDE_MS } from './deliveries'
import type { Kitchens } from './kitchens'

/** An unpaid order of one of each dish, to the user's default address. */
export function orderDishes(
  context: Context,
  { kitchens, deliveries }: { kitchens: Kitchens; deliveries: Deliveries },
  dishIds: number[],
  userId = LIN,
): Order {
  const order = placeOrder(context, userId, dishIds, 1, 'takeout')
  const { amounts } = order
  amounts.freight = kitchens.get(order.sellerId).freight
  amounts.total = amounts.goods + amounts.freight
  deliveries.add(order, context.addresses.chosen(userId, 0)!)
  return order
}

export function addOrders(context: Context, kitchens: Kitchens, deliveries: Deliveries): void {
  const { mall, catalogue, orders, payments } = context
  const past: [minutesAgo: number, state: OrderState, dishIds: number[]][] = [
    [4400, 'done', [410001, 410011]],
    [1500, 'to review', [430001, 430002]],
    [15, 'to receive', [460001, 460002]],
  ]
  for (const [minutes, state, dishIds] of past) {
    const order = orderDishes(context, { kitchens, deliveries }, dishIds)
    // The menus' stock and sales already count past orders.
    for (const { article, spec, num } of order.lines) catalogue.giveBack(article.id, spec, num)
    payments.accept(LIN, [order.id])
    const parcel = orders.ship(order)
    // Payment and shipping come first, and their times are then overwritten, with the state set
    // last. The order from 15 minutes ago thus counts as paid 14 minutes ago, accepted 13 minutes
    // ago and sent 1 minute ago, with no time of receipt.
    order.createdAt = mall.now() - minutes * MINUTE
    order.paidAt = order.createdAt + MINUTE
    deliveries.get(order.id).acceptedAt = order.createdAt + 2 * MINUTE
    parcel.sentAt = order.createdAt + 14 * MINUTE
    if (state !== 'to receive') parcel.receivedAt = parcel.sentAt + RIDE_MS + MINUTE
    order.state = state
  }
}
