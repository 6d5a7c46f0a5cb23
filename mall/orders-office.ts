/*
 * Shows orders in the office and connects their buttons to the methods of `orders`. `buttons`
 * picks the actions that fit an order's state and gives each the order's id. When one is pressed,
 * `by` looks the order up again by that id and runs the action on it.
 */
import { html } from 'hono/html'
import type { Commerce } from './commerce'
import { yuan } from './money'
import { button, type OfficeSection } from './office'
import type { Order } from './orders'

/** What sellers do with orders. */
export function ordersSection({ orders, coupons }: Commerce): OfficeSection {
  const buttons = (order: Order) => {
    // The name must be a key of `actions` below.
    const act = (name: string, label: string) => button(name, label, { id: order.id })
    // Needs a payment that was not refunded yet; otherwise it is empty text, which shows nothing.
    const refund = order.paidAt && order.state !== 'refunded' ? act('refund-order', 'Refund') : ''
    if (order.state === 'unpaid') return act('order-deadline', 'Let the deadline pass')
    if (order.state === 'to ship') return html`${act('ship', 'Ship')}${refund}`
    if (order.state === 'refunding') return html`${refund}${act('refuse-refund', 'Refuse the refund')}`
    // An order with parcels is not handed over here and falls through to the refund alone.
    if (order.state === 'to receive' && order.parcels.length === 0)
      return html`${act('hand-over', 'Hand over')}${refund}`
    return refund
  }
  // Form values are untyped, hence the conversion; the result of the action is dropped.
  const by = (run: (order: Order) => unknown) => (form: { id?: unknown }) =>
    void run(orders.get(Number(form.id)))
  return {
    title: 'Orders',
    // Shows at most 50 orders, those added last on top.
    render: () =>
      html`<p>Gift cards not used yet: ${coupons.openGiftCards().join(', ') || 'none'}</p>
        ${[...orders.all.values()]
          .reverse()
          .slice(0, 50)
          .map(
            (order) =>
              html`<div class="row">
                <span>
                  ${order.sn} · ${order.state} · ¥${yuan(order.amounts.total)}<br />
                  <small
                    >${order.lines.map((line) => `${line.article.name.en} × ${line.num}`).join(', ')}</small
                  >
                </span>
                ${buttons(order)}
              </div>`,
          )}`,
    actions: {
      ship: by((order) => orders.ship(order)),
      'hand-over': by((order) => orders.receive(order)),
      'order-deadline': by((order) => orders.passDeadline(order)),
      'refund-order': by((order) => orders.refund(order)),
      'refuse-refund': by((order) => orders.refuseRefund(order)),
    },
  }
}
