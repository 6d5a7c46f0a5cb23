/*
 * Compares the figures of two badge routes with the totals the order list reports for the same
 * user in the same mall, so no expected number is written down here.
 */
import { expect, test } from 'vitest'
import { LIN } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

test('the order badges of both user centres count what their tabs list', async () => {
  const { ask } = freshMall()
  const listed = async (type: number) =>
    (await ask('app.user_order/order_info/order_list', { type, order_type: 'goods' }, LIN)).data.data.total
  // The position in the array is the type sent, so type 2 gives toShip.
  const [all, unpaid, toShip, toReceive] = await Promise.all([0, 1, 2, 3].map(listed))

  const composed = (await ask('app.diy_page/page/user_center_count', {}, LIN)).data.data
  expect(composed).toMatchObject({
    order_list_state_1: unpaid,
    order_list_state_2: toShip,
    order_list_state_3: toReceive,
  })
  const fixed = (await ask('app.user_order/order_info/get_order_count', {}, LIN)).data.total
  // These counts have their own order: to receive comes third, straight after unpaid.
  expect(fixed.slice(0, 4)).toEqual([all, unpaid, toReceive, composed.after_service])
})
