/*
 * Drives orders, ledger entries and feedback through the mall's subjects or its office form, then
 * reads the results as a user would, through the message and feedback routes. Each test starts its
 * own mall, so the expected lists hold just what that test caused. System type 2 is read for order
 * messages and type 1 for account changes.
 */
import { expect, test } from 'vitest'
import { placeOrder } from '@mall/commerce/seed'
import { atSeller } from '@mall/people/ledger'
import { LIN, ZHOU } from '@mall/people/seed'
import type { SiteMessage } from '@/records/user'
import { freshMall } from '../kit/mall'

function start() {
  const shop = freshMall()
  const messages = async (system_type: number): Promise<SiteMessage[]> =>
    (await shop.ask('app.user/msg/msg_list', { system_type, api_locale: 'en' }, ZHOU)).data.data.data
  return { ...shop, messages }
}

test('each step of an order leaves its owner one message that opens it', async () => {
  const { subjects, mall, messages } = start()
  const { orders, payments } = subjects
  const order = placeOrder(subjects, ZHOU, [121])
  payments.accept(ZHOU, [order.id])
  orders.ship(order)
  orders.receive(order)
  // This order is never paid, so moving the clock cancels it, while the first order is already
  // received and stays as it is. It has to be placed before the clock moves.
  const overdue = placeOrder(subjects, ZHOU, [121])
  mall.moveClock(3_600_000)

  const page = '/pages-account/pages/user_order/order_info/order_detail?id='
  // The newest message comes first, so the list runs backwards through the steps above.
  expect((await messages(2)).map(({ title, path, is_read }) => [title, path, is_read])).toEqual([
    ['Order cancelled', page + overdue.id, 0],
    ['Order received', page + order.id, 0],
    ['Order shipped', page + order.id, 0],
    ['Order paid', page + order.id, 0],
  ])
})

test('a refund that the office declines leaves a message', async () => {
  const { subjects, fetch, messages } = start()
  const order = placeOrder(subjects, ZHOU, [121])
  subjects.payments.accept(ZHOU, [order.id])
  subjects.orders.askRefund(order)
  const body = new URLSearchParams({ action: 'refuse-refund', id: String(order.id) })
  await fetch(new Request('https://mall.example/office', { method: 'POST', body }))
  // Declining the refund puts the paid order back to waiting for shipment.
  expect(order.state).toBe('to ship')
  expect((await messages(2)).map(({ title }) => title)).toEqual(['Refund declined', 'Order paid'])
})

// Money amounts are in hundredths, so -1005 reads -¥10.05 and 500 reads +¥5.00, while 30 points
// stay +30. A change of the frozen account leaves no message.
test.each([
  ['balance', -1_005, ['Why: -¥10.05']],
  ['points', 30, ['Why: +30']],
  [atSeller(11), 500, ['Why: +¥5.00']],
  ['frozen', 500, []],
] as const)('a change of %s by %i leaves %j', async (account, amount, texts) => {
  const { subjects, messages } = start()
  subjects.ledger.add(ZHOU, account, amount, { zh: '原因', en: 'Why' })
  expect((await messages(1)).map((message) => message.msg_content)).toEqual(texts)
})

test("feedback is its sender's alone, and is answered once", async () => {
  const { subjects, ask, fetch } = start()
  const { id } = subjects.feedback.of(LIN)[0]!
  const read = (userId: number) => ask('app.user/user_help/user_help_detail', { user_help_id: id }, userId)
  const answer = async (reply: string) => {
    const body = new URLSearchParams({ action: 'answer-feedback', id: String(id), reply })
    return (await fetch(new Request('https://mall.example/office', { method: 'POST', body }))).status
  }
  // The awaits in the array run from left to right, so 'First' is stored before 'Second' is sent.
  // The second answer gets 409 and must not replace the stored reply, which the next check
  // confirms.
  expect([await answer('First'), await answer('Second')]).toEqual([303, 409])
  expect((await read(LIN)).data.user_help_detail.reply).toBe('First')
  expect((await read(ZHOU)).errcode).not.toBe(0)
})
