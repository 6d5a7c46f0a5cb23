/*
 * Tests how services and service packages are bought by asking the mall's routes directly, without
 * a page. Each test gets a fresh mall and goes from buy_now to the order, because create takes the
 * goods from the last purchase and not from its own form.
 */
import { expect, test } from 'vitest'
import { OrderCoupons } from '@mall/modules/coupons/order-coupons'
import { LIN } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

test('services and packages share one checkout, and each is sold by its own routes alone', async () => {
  const { ask } = freshMall()
  const refused = async (route: string, form = {}) => (await ask(route, form, LIN)).errcode !== 0
  expect(await refused('app.order/cart/buy_now', { goods_id: 1601 })).toBe(true)
  expect(await refused('app.service_order/cart/buy_now', { goods_id: 1651 })).toBe(true)
  // Service 1601 is accepted below with the same route, so here the quantity of 2 alone is the
  // reason for the refusal.
  expect(await refused('app.service_order/cart/buy_now', { goods_id: 1601, num: 2 })).toBe(true)
  expect(await refused('app.service_order/cart/buy_now', { goods_id: 1601 })).toBe(false)
  expect(await refused('app.service_package_order/cart/buy_now', { goods_id: 1651 })).toBe(false)
  // The package was chosen last and has replaced the service in the checkout, so only the
  // package's route can create the order.
  expect(await refused('app.service_order/order/create')).toBe(true)
  expect(await refused('app.service_package_order/order/create')).toBe(false)
})

test('a paid service is booked: it gets no coupon to show at the store', async () => {
  const { ask, subjects } = freshMall()
  const { all } = subjects.orders
  await ask('app.service_order/cart/buy_now', { goods_id: 1601 }, LIN)
  const [id] = (await ask('app.service_order/order/create', {}, LIN)).data.order_ids
  subjects.payments.accept(LIN, [id])
  const order = (await ask('app.service_order/order_info/order_info', { id }, LIN)).data.data
  expect(order.order_goods).toMatchObject([{ btn_service: 1 }])
  expect(order.operations).not.toContainEqual(expect.objectContaining({ btn: 'coupon' }))
  const withCoupons = new OrderCoupons(subjects.mall, subjects.orders).all().map((coupon) => coupon.order)
  // Other orders must have coupons, or the next check would pass on an empty list and prove
  // nothing.
  expect(withCoupons).not.toEqual([])
  expect(withCoupons).not.toContain(all.get(id))
})
