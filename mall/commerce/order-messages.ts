/*
 * Tells shoppers by message what happens to their orders. `wording` maps each step to a title and
 * a text, and `sendOrderMessages` first writes messages for orders that already exist, then
 * subscribes to later steps.
 */
import type { Words } from '../core/mall'
import { yuan } from '../core/money'
import type { Messages } from '../people/messages'
import type { Order, OrderStep } from './order'
import type { Orders } from './orders'

/**
 * The `Record` type makes the compiler demand wording for every `OrderStep`, so a new step cannot
 * be forgotten.
 */
const wording: Record<OrderStep, (order: Order) => [title: Words, text: Words]> = {
  paid: ({ sn, amounts }) => [
    { zh: '支付成功', en: 'Order paid' },
    {
      zh: `订单 ${sn} 已支付 ¥${yuan(amounts.total)}。`,
      en: `You paid ¥${yuan(amounts.total)} for order ${sn}.`,
    },
  ],
  grouped: ({ sn }) => [
    { zh: '拼单成功', en: 'Your group is full' },
    { zh: `订单 ${sn} 已成团。`, en: `The group of order ${sn} is full, and the order goes ahead.` },
  ],
  // Speaks of the parcel added last. The order must already hold it when the step is announced, or
  // reading its courier fails.
  shipped({ sn, parcels }) {
    const { courier, number } = parcels.at(-1)!
    return [
      { zh: '订单已发货', en: 'Order shipped' },
      {
        zh: `订单 ${sn} 的包裹已交给${courier.zh}，运单号 ${number}。`,
        en: `A parcel of order ${sn} is on its way with ${courier.en}, number ${number}.`,
      },
    ]
  },
  received: ({ sn }) => [
    { zh: '交易完成', en: 'Order received' },
    { zh: `订单 ${sn} 已完成，欢迎评价。`, en: `Order ${sn} is complete. You can comment on it now.` },
  ],
  cancelled: ({ sn }) => [
    { zh: '订单已取消', en: 'Order cancelled' },
    { zh: `订单 ${sn} 未支付，已取消。`, en: `Order ${sn} was not paid and has been cancelled.` },
  ],
  'refund declined': ({ sn }) => [
    { zh: '退款未通过', en: 'Refund declined' },
    { zh: `商家拒绝了订单 ${sn} 的退款申请。`, en: `The seller declined to refund order ${sn}.` },
  ],
}

/** From now on each step of an order leaves a trade message. A refund leaves one through the ledger. */
export function sendOrderMessages(orders: Orders, messages: Messages): void {
  const send = (order: Order, step: OrderStep, at?: number) =>
    messages.send(order.userId, 2, ...wording[step](order), orders.link(order), at)

  // Sample orders that are under way get the message of their latest step.
  for (const order of orders.all.values()) {
    // An order in 'to receive' without a parcel gets no message here, as the wording for 'shipped'
    // needs one.
    const parcel = order.parcels.at(-1)
    if (order.state === 'to ship') send(order, 'paid', order.paidAt)
    else if (order.state === 'to receive' && parcel) send(order, 'shipped', parcel.sentAt)
  }
  // Added after the loop, beside any other listeners. Calling the function twice would send each
  // message twice.
  orders.afterStep.push(send)
}
