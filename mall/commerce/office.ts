/*
 * Renders the office section where sellers act on orders, and runs what their buttons ask for.
 * `render` draws a row for each recent order, and `steps` picks the buttons that suit its state.
 * Each button carries the name of an action and the order's id, and `by` uses that id to load the
 * order before calling `Orders`. A new button therefore needs an entry of the same name in
 * `actions`.
 */
import { html } from 'hono/html'
import { yuan } from '../core/money'
import { button, type OfficeSection } from '../core/office'
import { timeText } from '../core/wire'
import type { Commerce } from './commerce'
import { wordsFor } from './order-records'
import type { Order } from './order'

/**
 * Older orders are not listed, which bounds the size of the page.
 */
const SHOWN = 50

/** Buttons for what the seller can do, or a note when it is the shopper's turn. */
function steps(order: Order) {
  // The id travels with the form, and `by` reads it back.
  const act = (name: string, label: string, weight?: 'quiet') => button(name, label, { id: order.id }, weight)
  const note = (text: string) => html`<small>${text}</small>`
  const refund = act('refund-order', 'Refund', 'quiet')
  // A plain refund is offered from 'to ship' to 'done', but not while the order is unpaid or in a
  // group.
  switch (order.state) {
    case 'unpaid':
      return html`${note('Waits to be paid in the app')}${act('order-deadline', 'Let the deadline pass', 'quiet')}`
    case 'grouping':
      return html`<a href="#Groups">See Groups</a>`
    case 'to ship':
      return html`${act('ship', 'Ship')}${refund}`
    case 'to receive':
      // Without parcels there is nothing in transit, so the seller confirms the handover, which
      // runs the same `receive` step.
      return order.parcels.length > 0
        ? html`${note('Waits to be received in the app')}${refund}`
        : html`${act('hand-over', 'Hand over at the store')}${refund}`
    case 'refunding':
      // A marked line means that the request is handled under After-sales, so no buttons are shown
      // here.
      if (order.lines.some((line) => line.mark)) return html`<a href="#After-sales">See After-sales</a>`
      return html`${act('refund-order', 'Agree to the refund')}${act('refuse-refund', 'Refuse it', 'quiet')}`
    case 'to review':
      return html`${note('Waits to be reviewed in the app')}${refund}`
    case 'done':
      return refund
    default:
      return ''
  }
}

/**
 * The state doubles as a CSS class, with its space turned into a hyphen: 'to ship' becomes
 * `to-ship`, which the style below colours. `replace` with a string changes only the first space,
 * so a state of three words would need more.
 */
function row(order: Order) {
  const { name } = wordsFor(order)
  return html`<div class="row order" id="${order.id}">
    <div>
      <img src="${order.lines[0]!.image}" alt="" width="56" height="56" loading="lazy" />
      <div>
        <p>
          <b class="${order.state.replace(' ', '-')}">${name.en} · ${name.zh}</b>
          ¥${yuan(order.amounts.total)}
        </p>
        ${order.lines.map(
          ({ article, num }) =>
            html`<p>${num} × ${article.name.en}<br /><small>${article.name.zh}</small></p>`,
        )}
        <small>${order.sn} · ${timeText(order.createdAt).slice(5, 16)}</small>
      </div>
    </div>
    <div class="steps">${steps(order)}</div>
  </div>`
}

const style = html`<style>
  .order > :first-child {
    display: flex;
    gap: 12px;
    flex: 1 1 300px;
  }
  .steps {
    display: flex;
    flex-wrap: wrap;
    gap: 8px;
    align-items: center;
    justify-content: flex-end;
    margin-left: auto;
  }
  .order img {
    flex: none;
    border-radius: 8px;
  }
  .order p {
    margin: 0 0 4px;
    line-height: 1.35;
  }
  .order b {
    margin-right: 8px;
    color: #666;
  }
  .order .unpaid,
  .order .to-ship,
  .order .refunding {
    color: #d9264a;
  }
</style>`

/** What sellers do with orders. */
export function ordersSection({ orders, coupons }: Commerce): OfficeSection {
  // Wraps a step on an order as a form action. The id is converted with `Number` because the
  // form's value is untyped, and the result of the step is dropped.
  const by = (run: (order: Order) => unknown) => (form: { id?: unknown }) =>
    void run(orders.get(Number(form.id)))
  return {
    title: 'Orders',
    render() {
      // A map keeps the order of insertion, so reversing puts the orders added last on top. The
      // spread makes a copy, and `orders.all` stays as it is.
      const latest = [...orders.all.values()].reverse().slice(0, SHOWN)
      return html`${style}${latest.map(row)}
        <p><small>Gift cards not used yet: ${coupons.openGiftCards().join(', ') || 'none'}</small></p>`
    },
    actions: {
      ship: by((order) => orders.ship(order)),
      'hand-over': by((order) => orders.receive(order)),
      'order-deadline': by((order) => orders.passDeadline(order)),
      'refund-order': by((order) => orders.refund(order)),
      'refuse-refund': by((order) => orders.declineRefund(order)),
    },
  }
}
