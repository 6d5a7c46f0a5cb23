/*
 * Places sample orders for one user by running the real checkout and then moving each order to a
 * wanted state. The addOrders function first puts points on the user's ledger, then makes each
 * order at the present time and shifts its dates into the past. The orders have to be made one at
 * a time, because the shifting of ledger rows relies on later orders not existing yet.
 */
import type { Order, OrderState } from '../../commerce/order'
import type { Context } from '../../context'
import { Call, w } from '../../core/mall'
import { HOUR } from '../../core/time'
import { LIN } from '../../people/seed'
import { pointsOrders } from './orders'

/** One of each of a seller's goods, ordered through the checkout and moved on to the state. */
export function exchange(context: Context, goods: number[], state: OrderState = 'unpaid'): Order {
  const { mall, catalogue, addresses, checkout, orders, payments } = context
  const form = { user_consignee: JSON.stringify({ id: addresses.chosen(LIN, 0)?.id }) }
  const call = new Call(mall, form, '', LIN, '')
  const lines = goods.map((id) => ({ articleId: id, spec: catalogue.article(id)!.skus[0]!.spec, num: 1 }))
  checkout.choose(call, pointsOrders, lines)
  checkout.create(call, pointsOrders)
  const order = orders.ofUser(LIN).at(-1)!
  if (state === 'cancelled') orders.cancel(order)
  else if (state !== 'unpaid' && !order.paidAt) payments.accept(LIN, [order.id])
  // Both states need the parcel sent first, since receiving comes after shipping.
  if (state === 'to receive' || state === 'to review') orders.ship(order)
  if (state === 'to review') orders.receive(order)
  return order
}

export function addOrders(context: Context): void {
  const { mall, ledger } = context
  // The oldest come first. The 650 points added below are the scores of the last three orders: 240
  // + 60, 150 and 200. The cancelled one is not counted.
  const past: [hoursAgo: number, goods: number[], state: OrderState][] = [
    [430, [808], 'cancelled'],
    [190, [816, 815], 'to review'],
    [50, [805], 'to receive'],
    [0, [804], 'unpaid'],
  ]
  // What these orders cost.
  ledger.add(LIN, 'points', 650, w('周年庆赠送', 'Anniversary gift'), mall.now() - 480 * HOUR)
  for (const [hours, goods, state] of past) {
    const order = exchange(context, goods, state)
    const back = hours * HOUR
    // Rows with a higher id than the order were written after it, so they move back with it. Rows
    // of earlier orders have lower ids and keep the dates they were given.
    for (const row of ledger.rowsOf(LIN, 'points')) if (row.id > order.id) row.at -= back
    for (const parcel of order.parcels) {
      // Moves one hour less than the order, so the parcel leaves an hour after the order was made:
      // 190 hours ago becomes 189.
      parcel.sentAt -= back - HOUR
      parcel.receivedAt &&= parcel.sentAt + 50 * HOUR
    }
    order.createdAt -= back
    order.paidAt &&= order.paidAt - back
    if (state === 'unpaid') order.payBefore += 22 * HOUR
  }
}
