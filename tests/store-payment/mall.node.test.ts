/*
 * Checks store payments through the mall's own requests, with no server or browser. Each case
 * starts from a fresh mall, so no payment or point carries over.
 */
import { expect, test } from 'vitest'
import { storePayment } from '@mall/modules'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const CASH = 'app.cash_order/cash_order'
const good = { store_id: 501, seller_id: 11, amount: '20' }

// Each row spoils one field of `good` and leaves the rest valid, so the refusal is due to that
// field.
test.each<Record<string, string | number>>([
  { amount: '0' },
  { amount: '1.234' },
  { amount: 'abc' },
  { seller_id: 12 },
  { memo: 'x'.repeat(31) },
])('a store payment with %o is refused', async (bad) =>
  expect((await freshMall().ask(`${CASH}/create`, { ...good, ...bad }, LIN)).errcode).toBe(1),
)

test('nobody reads or deletes another’s store payment', async () => {
  const { ask, subjects } = freshMall()
  const { id } = subjects.use(storePayment).listed(LIN)[0]!
  expect((await ask(`${CASH}/order_detail`, { id }, ZHOU)).errcode).toBe(1)
  expect((await ask(`${CASH}/order_delete`, { [`id[${id}]`]: id }, ZHOU)).errcode).toBe(1)
  // Succeeds only if the refused deletion left the payment in place.
  expect((await ask(`${CASH}/order_detail`, { id }, LIN)).errcode).toBe(0)
})

test('an order that stays unpaid gives its points back', async () => {
  const { ask, mall, subjects } = freshMall()
  const points = subjects.ledger.amount(LIN, 'points')
  await ask(`${CASH}/create`, { ...good, score_purchase_selected: 1 }, LIN)
  expect(subjects.ledger.amount(LIN, 'points')).toBe(0)
  // One hour in milliseconds. Moving the clock comes first, so that `catchUp` finds the order
  // overdue.
  mall.moveClock(3_600_000)
  mall.catchUp()
  expect(subjects.ledger.amount(LIN, 'points')).toBe(points)
})
