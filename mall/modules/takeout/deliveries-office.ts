/*
 * Shows the office the paid takeout orders under way and lets it play the store and the rider. The
 * stage of a delivery decides which button its row gets, and each button calls the method of
 * Deliveries that moves it on: accept, send out, deliver.
 */
import { html } from 'hono/html'
import { yuan } from '../../core/money'
import { button, type OfficeSection } from '../../core/office'
import type { Deliveries, Delivery } from './deliveries'
import type { Kitchens } from './kitchens'

/** What stores and riders do with paid takeout orders. */
export function deliveriesSection(kitchens: Kitchens, deliveries: Deliveries): OfficeSection {
  function steps(delivery: Delivery) {
    const order = delivery.order.id
    // The same id as the row's div in row; keep the two alike.
    const fields = { order, id: `takeout-${order}` }
    switch (deliveries.stage(delivery)) {
      case 'waiting':
        return button('accept-meal', 'Accept', fields)
      case 'cooking':
        return button('send-meal', 'Send out', fields)
      case 'riding':
        // Riding takes time, so a second button moves the clock on by 120,000 ms, which is 2
        // minutes.
        return html`${button('clock', '2 minutes on', { ...fields, ms: 120_000 }, 'quiet')}
        ${button('deliver-meal', 'Deliver', fields)}`
      default:
        return html`<small>Delivered; waits to be confirmed in the app</small>`
    }
  }

  function row(delivery: Delivery) {
    const { id, sn, sellerId, amounts, address } = delivery.order
    const { name } = kitchens.get(sellerId)
    return html`<div class="row" id="takeout-${id}">
      <span
        >${name.en} · ${name.zh}<br /><small>${sn} · ¥${yuan(amounts.total)} · ${address?.text}</small></span
      >
      ${steps(delivery)}
    </div>`
  }

  return {
    title: 'Takeout orders',
    render() {
      // A delivery without a stage drops out here, so steps never sees one. Reversed, so the one
      // added last is on top.
      const open = [...deliveries.all.values()].filter((delivery) => deliveries.stage(delivery)).reverse()
      return open.length ? html`${open.map(row)}` : html`<p>No paid order is under way.</p>`
    },
    actions: {
      'accept-meal': (form) => deliveries.accept(Number(form.order)),
      'send-meal': (form) => deliveries.sendOut(Number(form.order)),
      'deliver-meal': (form) => deliveries.deliver(Number(form.order)),
    },
  }
}
