/*
 * Asks the mall directly, without a browser, to check the rules it must keep whatever a page
 * sends. Each test starts with a fresh mall, sends requests as a given user and reads errcode,
 * where 1 is a refusal, and the ledger where points are at stake.
 */
import { expect, test } from 'vitest'
import { pointsMall } from '@mall/modules'
import { coins } from '@mall/modules/points-mall/recharges'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall, ORIGIN } from '../kit/mall'

const TRANSFER = 'app.score_transfer/score_transfer/transfer'
const RECHARGE = 'app.score_recharge/score_recharge'
const DRAW = 'app.score_draw/score_draw'

test.each<Record<string, string | number>>([
  { num: '12.5' },
  { num: '-5' },
  { num: 1001 },
  { store_id: 507 },
  { verifycode: '111111' },
])('a transfer with %o is refused and takes nothing', async (bad) => {
  const { ask, subjects } = freshMall()
  const good = { num: 10, store_id: 501, verifycode: '246810' }
  const points = subjects.ledger.amount(LIN, 'points')
  await ask('app.util/verify_code_auth/sms', { type: 'score_transfer' }, LIN)
  // Each row spoils one field of a good transfer.
  expect((await ask(TRANSFER, { ...good, ...bad }, LIN)).errcode).toBe(1)
  // The same transfer unspoilt goes through with the same code, so the refusal came from the
  // spoilt field and did not use the code up.
  expect((await ask(TRANSFER, good, LIN)).errcode).toBe(0)
  expect(subjects.ledger.amount(LIN, 'points')).toBe(points - 10)
})

test('a recharge costs what the mall says, is credited once, and not at all when it has run out', async () => {
  const shop = freshMall()
  const { ask, subjects } = shop
  const { recharges } = subjects.use(pointsMall)
  // The amount sent by the caller is far below the price and must not be believed.
  const cheap = { score: 100, coin_type: 'shell', amount: 0.01 }
  expect((await ask(`${RECHARGE}/create_order`, cheap, LIN)).errcode).toBe(1)

  const points = subjects.ledger.amount(LIN, 'points')
  const [first, late] = [recharges.open(LIN, 100, coins[0]!), recharges.open(LIN, 70, coins[0]!)]
  const pay = (key: string) =>
    shop.fetch(new Request(`${ORIGIN}/play/wallet?key=${key}`, { method: 'POST', body: 'do=pay' }))
  await pay(first.key)
  // Paid twice but credited once: the balance rises by 100, not 200.
  await pay(first.key)
  // An hour passes, which closes the second recharge, so its 70 points are never added.
  shop.mall.moveClock(3_600_000)
  await pay(late.key)
  expect([first.state, late.state]).toEqual(['paid', 'closed'])
  expect(subjects.ledger.amount(LIN, 'points')).toBe(points + 100)
})

test('nobody touches another’s recharge or prize', async () => {
  const { ask, subjects } = freshMall()
  const { recharges, draw } = subjects.use(pointsMall)
  const { id } = recharges.open(LIN, 100, coins[0]!)
  for (const route of ['order_detail', 'check_order', 'order_cancel'])
    expect((await ask(`${RECHARGE}/${route}`, { id }, ZHOU)).errcode).toBe(1)
  const prize = draw.prizesOf(LIN)[0]!
  // Both names of the id are sent so that one body fits both routes.
  for (const route of ['prize_info', 'confirm_receipt'])
    expect((await ask(`${DRAW}/${route}`, { id: prize.id, prize_id: prize.id }, ZHOU)).errcode).toBe(1)
})

test('the draws of a day are limited', async () => {
  const { ask } = freshMall()
  const errcodes = []
  for (let i = 0; i < 21; i++) errcodes.push((await ask(`${DRAW}/make_prize`, {}, LIN)).errcode)
  // The index counts from 0, so draws 1 to 20 pass and the 21st is the first refused.
  expect(errcodes.indexOf(1)).toBe(20)
})
