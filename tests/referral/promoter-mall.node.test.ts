/*
 * Follows one booked commission through settling, withdrawing and refunding. Amounts are booked in
 * cents, while accounts() reads them in yuan as unsettled, available and frozen.
 */
import { expect, test } from 'vitest'
import referral from '@mall/modules/referral'
import wallet from '@mall/modules/wallet'
import { SAMPLE_CODE } from '@mall/people/codes'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const CHEN = 10088
const USER = 'app.pr_user/user'

/** A promoter with ¥80 of commission on order 1, and a bank card. */
function earning() {
  const { subjects, ask } = freshMall()
  const { promoters } = subjects.use(referral)
  const { cards, withdrawals } = subjects.use(wallet)
  promoters.add(CHEN)
  promoters.book({ orderId: 1, promoterId: CHEN, buyerId: ZHOU, sales: 100_000, amount: 8_000 })
  const card = cards.save({
    userId: CHEN,
    holder: '陈',
    bank: '银行',
    number: '6222000011114321',
    isDefault: true,
  })
  return {
    promoters,
    ask,
    // Takes the last key of the map, which is the newest withdrawal.
    refuseLatest: () => withdrawals.refuse([...withdrawals.all.keys()].at(-1)!),
    async accounts() {
      const { data } = (await ask(`${USER}/info`, {}, CHEN)).data
      return [data.unbalance, data.balance, data.frozen_balance].map(Number)
    },
    async withdraw(amount: string) {
      // A code has to be requested for this purpose before the withdrawal can present it.
      await ask('app.util/verify_code_auth/sms', { type: 'withdraw' }, CHEN)
      const form = { amount, user_bank_id: card.id, verifycode: SAMPLE_CODE }
      return (await ask(`${USER}/withdraw_apply`, form, CHEN)).errcode
    },
  }
}

test('commission is settled once, and a refund takes it back even after a withdrawal', async () => {
  const { promoters, accounts, withdraw, refuseLatest } = earning()
  promoters.takeBack(1, { sales: 25_000, amount: 2_000 })
  // Of 80, the partial refund takes 20 and leaves 60. Settling twice adds it once; withdrawing 50
  // leaves 10 and freezes 50. The full refund takes the remaining 60, so 10 becomes -50, and the
  // refused withdrawal returns 50 to reach 0.
  expect(await accounts()).toEqual([60, 0, 0])
  promoters.settle(1)
  promoters.settle(1)
  await withdraw('50')
  expect(await accounts()).toEqual([0, 10, 50])
  promoters.takeBack(1)
  promoters.takeBack(1)
  expect(await accounts()).toEqual([0, -50, 50])
  refuseLatest()
  expect(await accounts()).toEqual([0, 0, 0])
})

// 80.01 is one cent above the balance, and "1e1" must fail although Number() would read it as 10.
test.each(['', '-5', '0.99', '80.01', '1.001', '1e1'])('a withdrawal of "%s" is refused', async (amount) => {
  const { promoters, accounts, withdraw } = earning()
  promoters.settle(1)
  expect([await withdraw(amount), await accounts()]).toEqual([1, [0, 80, 0]])
})

test("nobody reads another promoter's entries", async () => {
  const { promoters, ask, withdraw } = earning()
  promoters.settle(1)
  await withdraw('10')
  for (const kind of ['balance', 'withdraw']) {
    const [{ id }] = (await ask(`${USER}/${kind}_list`, {}, CHEN)).data.data.data
    const read = async (userId: number) => (await ask(`${USER}/${kind}_detail`, { id }, userId)).errcode
    // CHEN's own successful read shows that the id is valid, so LIN's refusal is about ownership.
    expect([await read(CHEN), await read(LIN)]).toEqual([0, 1])
  }
})
