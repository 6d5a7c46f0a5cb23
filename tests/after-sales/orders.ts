import type { MallApp } from '@mall/app'
import { placeOrder } from '@mall/commerce/seed'
import { afterSales } from '@mall/modules'
import { reasons, RETURN } from '@mall/modules/after-sales/cases'
import { LIN } from '@mall/people/seed'

type Shop = Pick<MallApp, 'subjects'>

/** A paid order of the ready user, moved on to the state. */
export function orderIn({ subjects }: Shop, state: 'to ship' | 'to review', goods = [111, 113], num = 1) {
  const order = placeOrder(subjects, LIN, goods, num)
  subjects.payments.accept(LIN, [order.id])
  if (state === 'to review') {
    subjects.orders.ship(order)
    subjects.orders.receive(order)
  }
  return order
}

/** A received order of two lines with a return for each; the seller has agreed to the second one. */
export function orderToSendBack(shop: Shop) {
  const order = orderIn(shop, 'to review')
  const { cases } = shop.subjects.use(afterSales)
  const [, second] = order.lines.map((line) => cases.add({ order, line, kind: RETURN, reason: reasons[0]! }))
  cases.agree(second!)
  return order
}
