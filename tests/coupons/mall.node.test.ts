/*
 * Asks the mall directly, without any page, and checks its rules for service coupons and vouchers:
 * when they are issued, who may read them, and what is refused. Each test starts from a fresh
 * mall, because claims, redemptions and clock changes stay in its records. In its replies an
 * `errcode` of 0 is success and 1 a refusal.
 */
import { expect, test } from 'vitest'
import { placeOrder } from '@mall/commerce/seed'
import coupons from '@mall/modules/coupons'
import { LIN } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const DAY = 24 * 3_600_000

/**
 * Places an order for the service and pays it. The coupons come into being with the payment, which
 * the empty list before it proves. The returned `issued` is the list taken after paying, not the
 * function.
 */
function withServiceOrder(units: number) {
  const shop = freshMall()
  const order = placeOrder(shop.subjects, LIN, [163], units)
  const { orderCoupons } = shop.subjects.use(coupons)
  const issued = () => orderCoupons.all().filter((coupon) => coupon.order === order)
  expect(issued()).toEqual([])
  shop.subjects.payments.accept(LIN, [order.id])
  return { shop, order, orderCoupons, issued: issued() }
}

test('each unit of a service has a coupon that is redeemed once; the last one completes the order', () => {
  const { order, orderCoupons, issued } = withServiceOrder(2)
  orderCoupons.redeem(issued[0]!.sn)
  // The refused second use must not count: with one of two coupons redeemed, the order still
  // waits. The other coupon then completes it.
  expect(() => orderCoupons.redeem(issued[0]!.sn)).toThrow(/used or void/)
  expect(order.state).toBe('to receive')
  orderCoupons.redeem(issued[1]!.sn)
  expect(order.state).toBe('to review')
})

test.each(['refunded', 'expired'])('the coupon of a service that is %s is void', (reason) => {
  const { shop, order, orderCoupons, issued } = withServiceOrder(1)
  // A refund and the passing of 91 days must end alike: the state reads void and redeeming throws.
  if (reason === 'refunded') shop.subjects.orders.refund(order)
  else shop.mall.moveClock(91 * DAY)
  expect(orderCoupons.stateOf(issued[0]!)).toBe('void')
  expect(() => orderCoupons.redeem(issued[0]!.sn)).toThrow(/used or void/)
})

test("nobody reads another user's coupon or voucher", async () => {
  const { shop, issued } = withServiceOrder(1)
  const held = shop.subjects.vouchers.heldBy(LIN)[0]!
  const errcodes = async (userId: number) => [
    (await shop.ask('app.user/coupon/order_coupon_detail', { id: issued[0]!.id }, userId)).errcode,
    (await shop.ask('app.coupon/voucher/voucher_data', { user_voucher_id: held.id }, userId)).errcode,
  ]
  expect(await errcodes(LIN)).toEqual([0, 0])
  // The same two records that their owner has just read are refused to another user id.
  expect(await errcodes(LIN + 1)).toEqual([1, 1])
})

test.each<[what: string, route: string, form: Record<string, string | number>]>([
  ['a code voucher without its code', 'voucher/voucher_get', { voucher_id: 431 }],
  ['a red packet as a voucher', 'voucher/voucher_get', { voucher_id: 424 }],
  ['a code for other goods', 'voucher/voucher_exchange', { exchange_code: 'TEATIME', goods_id: 101 }],
  ['a code a second time', 'voucher/voucher_exchange', { exchange_code: 'ORBELLE20' }],
])('the mall refuses %s', async (_, route, form) => {
  const shop = freshMall()
  // Uses up one code first. That makes the last row a second use, and its 0 shows that the
  // exchange itself works, so the 1 beside it is a real refusal.
  const first = await shop.ask('app.coupon/voucher/voucher_exchange', { exchange_code: 'ORBELLE20' }, LIN)
  expect([first.errcode, (await shop.ask(`app.coupon/${route}`, form, LIN)).errcode]).toEqual([0, 1])
})

test('every goods voucher leads to its goods, from its own page and from the wallet', async () => {
  const shop = freshMall()
  const { vouchers } = shop.subjects
  for (const offer of vouchers.offers.values()) {
    // Red packets and takeout vouchers are left out, as the rule is about vouchers for the mall's
    // goods.
    if (offer.kind !== 'voucher' || offer.takeout) continue
    const user_voucher_id = vouchers.give(LIN, offer).id
    const { data: page } = await shop.ask('app.coupon/voucher/voucher_data', { user_voucher_id }, LIN)
    const { data: list } = await shop.ask('app.goods/goods/search_goods', { user_voucher_id }, LIN)
    // The offer's name is the message, since the loop would otherwise not tell which one failed.
    expect([page.data.goods_list.length > 0, list.data.total > 0], offer.name.en).toEqual([true, true])
  }
})
