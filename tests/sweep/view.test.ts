/*
 * Pins down that bare keys, keys among other words and NaN are broken, while prices, web addresses
 * and version numbers are not.
 */
import { expect, test } from 'vitest'
import { isBroken } from './view'

test.each([
  ['user_order.order_complain_list.return_total: ¥12.50', true],
  ['共 3 件，cart.cart.total', true],
  ['共3orderpay.order_confirm.cart_unit', true],
  ['goods.goods_detail.spec', true],
  ['退款: ¥NaN', true],
  ['退款: ¥12.50', false],
  ['https://mall.example/goods.html', false],
  ['v1.0.0', false],
])('the text %s is broken: %s', (text, broken) => {
  expect(isBroken(text)).toBe(broken)
})
