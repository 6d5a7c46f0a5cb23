/*
 * Sends forms straight to the mall's routes, with no page, and checks the rules on a user's money:
 * logs, recharges, seller balances, cards and withdrawals. Each test takes a mall from freshMall,
 * then uses two ways into it. The ask function sends a form as a given user, and subjects reaches
 * the ledger, the users and the wallet behind the replies, to set up a state or to read what a
 * request did to it.
 */
import { expect, test } from 'vitest'
import { placeOrder } from '@mall/commerce/seed'
import wallet from '@mall/modules/wallet'
import { SAMPLE_CODE } from '@mall/people/codes'
import { atSeller } from '@mall/people/ledger'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const SELLER = 'app.user_seller_balance/user_seller_balance'
const w = { zh: '充值', en: 'Recharge' }

test.each([
  ['app.user/account_detail/balance_detail', { type: 'balance' }, 'amount'],
  ['app.user/account_detail/balance_detail', { type: 'frozen_balance' }, 'amount'],
  ['app.user/account_detail/score_detail', {}, 'amount'],
  ['app.user/account_detail/point_detail', {}, 'amount'],
  ['app.user/account_detail/vip_user_balance_detail', { type: 0 }, 'rebate'],
  ['app.user/account_detail/vip_user_balance_detail', { type: 3 }, 'rebate'],
])('the log %s %j adds up to its total', async (route, form, total) => {
  const { data } = (await freshMall().ask(route, form, LIN)).data
  const rows: { amount: string }[] = data.data
  // An empty log sums to 0, which would agree with a total of 0 and prove nothing.
  expect(rows.length).toBeGreaterThan(0)
  // The amounts are text and their sum is a binary fraction, so it has to match only to within
  // 0.005.
  expect(rows.reduce((sum, row) => sum + Number(row.amount), 0)).toBeCloseTo(Number(data[total]))
})

test('a recharge has one of the offered amounts, and no balance pays for it', async () => {
  const { ask, subjects } = freshMall()
  const apply = (form: Record<string, string | number>) => ask('app.user/deposit/deposit_apply', form, LIN)
  // The offer depends on the seller: 200 is refused here for seller 12, yet accepted below without
  // a seller.
  const bad: Record<string, string | number>[] = [
    { amount: 1 },
    { amount: -100 },
    { amount: 200, seller_id: 12 },
    { amount: 100, seller_id: 999 },
  ]
  for (const form of bad) expect((await apply(form)).errcode).toBe(1)

  const id = (await apply({ amount: 200 })).data.user_deposit_id
  const before = subjects.ledger.amount(LIN, 'balance')
  expect((await ask('app.order/order/payment_list', { id }, LIN)).data.balance_data).toBeUndefined()
  // The password is passed beforehand, so that the payment is not turned down merely for want of
  // it.
  await subjects.users.checkPayPassword(LIN, '135790')
  expect((await ask('app.order/order/order_pay', { id, payment: 'balance' }, LIN)).errcode).toBe(1)
  expect(subjects.ledger.amount(LIN, 'balance')).toBe(before)
})

test("a balance at one seller does not pay another seller's order", async () => {
  const { ask, subjects } = freshMall()
  const order = placeOrder(subjects, LIN, [121])
  // Whichever seller the order went to, this is a different one.
  const other = order.sellerId === 13 ? 11 : 13
  // Adding the negative of what is there brings the balance to 0: 50 becomes 50 - 50. Only the
  // other seller's million is left to pay with, and the form below names that seller.
  subjects.ledger.add(
    LIN,
    atSeller(order.sellerId),
    -subjects.ledger.amount(LIN, atSeller(order.sellerId)),
    w,
  )
  subjects.ledger.add(LIN, atSeller(other), 1_000_000, w)
  await subjects.users.checkPayPassword(LIN, '135790')
  const reply = await ask(
    'app.order/order/order_pay',
    { id: order.id, payment: 'sellerBalance', seller_id: other },
    LIN,
  )
  expect(reply.message).toBe('余额不足')
})

test('sellers stand in the order that was tapped', async () => {
  const { ask } = freshMall()
  const ids = async (form: Record<string, string>) =>
    (await ask(`${SELLER}/user_seller_list`, form, LIN)).data.seller.data.map(
      (row: { seller_id: number }) => row.seller_id,
    )
  expect(await ids({ balanceOrderBy: 'desc' })).toEqual([14, 12])
  // nowClick names the order that counts.
  expect(await ids({ balanceOrderBy: 'asc', nowClick: 'balanceOrderBy' })).toEqual([12, 14])
  const near = { nowClick: 'distanceOrderBy', lat: '30.27', lng: '120.13' }
  expect(await ids({ ...near, distanceOrderBy: 'asc' })).toEqual(
    (await ids({ ...near, distanceOrderBy: 'desc' })).reverse(),
  )
})

test("cards and withdrawals are only their owner's", async () => {
  const { ask, subjects } = freshMall()
  const { cards, withdrawals } = subjects.use(wallet)
  const { id } = cards.of(LIN)[0]!
  const card = { id, bank_name: 'B', bank_account_name: 'Z', bank_account_number: '123456789012' }
  for (const route of ['bank_data', 'bankcard_save', 'bank_delete'])
    expect((await ask(`app.user/bank_card/${route}`, card, ZHOU)).message).toBe('银行卡不存在')
  // With enough points, the card is what stands in the way.
  subjects.ledger.add(ZHOU, 'points', 1000, w)
  const apply = { amount: 100, user_bank_id: id, verifycode: SAMPLE_CODE }
  expect((await ask('app.user/withdraw/withdraw_apply', apply, ZHOU)).message).toBe('银行卡不存在')
  const filed = [...withdrawals.all.keys()][0]!
  expect((await ask('app.user/withdraw/withdraw_detail', { id: filed }, ZHOU)).errcode).toBe(1)
})

test('a withdrawal keeps its limits, and a refusal returns the score once', async () => {
  const { ask, subjects } = freshMall()
  const { cards, withdrawals } = subjects.use(wallet)
  const score = subjects.ledger.amount(LIN, 'points')
  const apply = (amount: string | number) =>
    ask(
      'app.user/withdraw/withdraw_apply',
      { amount, user_bank_id: cards.of(LIN)[0]!.id, verifycode: SAMPLE_CODE },
      LIN,
    )
  await ask('app.util/verify_code_auth/sms', { type: 'withdraw' }, LIN)
  // None of these refusals uses up the code or the month's one withdrawal, since the 200 that
  // follows is accepted with the same code.
  for (const amount of ['', -200, 99, 100.555, score]) expect((await apply(amount)).errcode).toBe(1)
  expect((await apply(200)).errcode).toBe(0)

  const id = [...withdrawals.all.keys()].at(-1)!
  expect((await apply(100)).message).toBe('每个月只能提现一次')
  withdrawals.refuse(id)
  // A refusal is final. A second one would add the 200 again and leave the score 200 above where
  // it began.
  expect(() => withdrawals.refuse(id)).toThrow()
  expect(() => withdrawals.approve(id)).toThrow()
  expect(subjects.ledger.amount(LIN, 'points')).toBe(score)
})
