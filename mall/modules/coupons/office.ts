/*
 * Builds the office section where a store redeems the coupons of orders. Rows come from
 * OrderCoupons, and the button sends the sn back to its redeem method, which checks the state
 * again and may complete the order.
 */
import { html } from 'hono/html'
import type { Context } from '../../context'
import { button, type OfficeSection } from '../../core/office'
import type { ExchangeCodes } from './exchange-codes'
import type { IssuedCoupon, OrderCoupons } from './order-coupons'

/**
 * Limits the rows drawn, not what can be redeemed: redeem searches all coupons.
 */
const SHOWN = 50

/** What a store does with the code that a shopper shows. */
export function couponsSection(
  { users }: Context,
  coupons: OrderCoupons,
  codes: ExchangeCodes,
): OfficeSection {
  function row(coupon: IssuedCoupon) {
    const { id, sn, order, line } = coupon
    const state = coupons.stateOf(coupon)
    // A consumption coupon names its single line, a pickup coupon all lines of its order.
    const goods = (line ? [line] : order.lines).map(({ article }) => article.name.en).join(', ')
    return html`<div class="row" id="${id}">
      <div>
        <b>${sn}</b> · ${line ? 'Order coupon' : 'Pickup coupon'} · ${users.get(order.userId).name}<br />
        <small>${goods}</small>
      </div>
      ${state === 'unused' ? button('redeem-coupon', 'Redeem', { id, sn }) : html`<small>${state}</small>`}
    </div>`
  }

  return {
    title: 'Coupons',
    render: () =>
      html`${coupons.all().slice(0, SHOWN).map(row)}
        <p><small>Codes for vouchers: ${codes.all.map(({ code }) => code).join(', ')}</small></p>`,
    actions: { 'redeem-coupon': (form) => coupons.redeem(String(form.sn)) },
  }
}
