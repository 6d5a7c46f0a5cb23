import type { Order } from '../../commerce/order'
import { placeOrder } from '../../commerce/seed'
import type { Context } from '../../context'
import { HOUR } from '../../core/time'
import { LIN } from '../../people/seed'
import type { Groups } from './groups'

/** An unpaid order that opens a new group once it is paid. */
export function placeGroupOrder(context: Context, userId: number, articleId: number): Order {
  return placeOrder(context, userId, [articleId], 1, 'pintuan')
}

/** A failed group, a full one whose parcel is on its way, one that is forming, and an unpaid order. */
export function addGroupOrders(context: Context, groups: Groups): void {
  const { orders, payments } = context

  function paid(articleId: number, hoursAgo: number, strangers: number) {
    const order = placeGroupOrder(context, LIN, articleId)
    payments.accept(LIN, [order.id])
    const group = groups.of(order)!
    for (let n = 0; n < strangers; n++) groups.addStranger(group)
    const back = hoursAgo * HOUR
    order.createdAt -= back
    order.paidAt -= back
    group.endsAt -= back
    group.members.forEach((member, i) => (member.joinedAt -= back - i * 0.4 * HOUR))
    return { order, group }
  }

  // Set by hand: the ledger holds no payment of sample orders, so it gets no refund either.
  const failed = paid(171, 240, 0)
  failed.order.state = 'refunded'
  groups.fail(failed.group)

  orders.ship(paid(174, 50, 1).order).sentAt -= 30 * HOUR
  paid(172, 3, 1)
  placeGroupOrder(context, LIN, 173).payBefore += 22 * HOUR
}
