/*
 * Adds three sample cases and an answered complaint to one shopper's orders. Starting them through
 * add marks the lines but sends no messages.
 */
import type { OrderState } from '../../commerce/order'
import type { Orders } from '../../commerce/orders'
import { w } from '../../core/mall'
import { LIN } from '../../people/seed'
import { type Cases, EXCHANGE, reasons, REFUND_ONLY, replies, RETURN } from './cases'
import type { Complaints } from './complaints'

/** The cases behind the sample orders that are refunded or being refunded, and one that led to a complaint. */
export function addCases(orders: Orders, cases: Cases, complaints: Complaints): void {
  // The sample orders must include a shop order with at least one line in each state asked for, or
  // the seed fails here.
  const lineIn = (state: OrderState) => {
    const order = orders.ofUser(LIN).find((each) => each.module === 'shop' && each.state === state)!
    return { order, line: order.lines[0]! }
  }

  const refunded = lineIn('refunded')
  // Must be set before the case is added, because adding counts the lines that are not refunded
  // yet.
  refunded.line.refunded = true
  cases.add({
    ...refunded,
    kind: REFUND_ONLY,
    reason: reasons[4]!,
    stage: 'refunded',
    refund: { freight: 0, score: 0 },
    reply: replies.refunded(refunded.line.paid),
  })

  const done = lineIn('done')
  cases.add({ ...done, kind: EXCHANGE, reason: reasons[2]!, stage: 'refused', reply: replies.refused })
  complaints.add({
    ...done,
    text: w(
      '收到的商品和图片有色差，商家不同意换货。',
      'The colour differs from the pictures, and the seller will not exchange it.',
    ),
    reply: w(
      '已核实，并已要求商家更新商品图片。给您带来不便，我们深表歉意。',
      'You are right, and we have asked the seller to update the pictures. We are sorry for the trouble.',
    ),
  })

  // Starts as "asked". The order stays "refunding" only if this is its one line left; otherwise
  // adding the case would call refuseRefund.
  cases.add({ ...lineIn('refunding'), kind: RETURN, reason: reasons[3]! })
}
