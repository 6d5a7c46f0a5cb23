/*
 * Checks the commission on the mall's side, without any pages: what the goods page promises must
 * be what the ledger books. start() records LIN's unsettled and settled amounts, and earned()
 * gives the change since then in cents. Orders go through the cart, the create request and
 * payment; receipt and refunds then move the commission between the two accounts or take it away.
 */
import { expect, test } from 'vitest'
import { cents } from '@mall/core/money'
import { afterSales } from '@mall/modules'
import referral from '@mall/modules/referral'
import { REFUND_ONLY } from '@mall/modules/after-sales/cases'
import { LIN } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const LIN_CODE = '110086'
const CHEN = 10088
const CHERRIES = 1802
const KIWIS = 1803

/** What the goods page promises for one unit of the dearest option. */
const dearest = ({ goods_short }: { goods_short: { prorate: string } }) =>
  cents(goods_short.prorate.split('-').at(-1)!)

function start() {
  const shop = freshMall()
  const { ledger, orders, payments, catalogue, addresses, carts } = shop.subjects
  // The order of the pair matters to the expectations below: unsettled first, settled second.
  const accounts = () => [ledger.amount(LIN, 'commissionUnsettled'), ledger.amount(LIN, 'commission')]
  const before = accounts()
  // CHEN gets a copy of LIN's address, because order() reads the buyer's first address. The id is
  // cleared so that the copy is saved as a new entry rather than over LIN's.
  addresses.save({ ...addresses.chosen(LIN, 0)!, id: undefined, userId: CHEN })

  return {
    ...shop,
    /** How the promoter's unsettled and settled commission have changed. */
    earned: () => accounts().map((amount, i) => amount - before[i]!),
    async promised(goods_id: number): Promise<number> {
      return dearest((await shop.ask('app.pr_goods/pr_goods/pr_info', { goods_id }, LIN)).data)
    },
    /** Orders two of the dearest option of each of the goods. */
    async order(user: number, invite_code: string, goods: number[]) {
      // The lines are marked as chosen by their ids before the order is created, since the create
      // form itself names no goods.
      const lines = goods.map((id) =>
        carts.add(user, 'cart', id, catalogue.article(id)!.skus.at(-1)!.spec, 2),
      )
      await shop.ask('app.order/cart/set_cart_status', { id: lines.map(({ id }) => id).join(',') }, user)
      const form = { invite_code, user_consignee: JSON.stringify({ id: addresses.chosen(user, 0)!.id }) }
      const reply = await shop.ask('app.pr_order/order/create', form, user)
      expect(reply).toMatchObject({ errcode: 0 })
      const order = orders.get(reply.data.order_ids[0])
      // Payment is handed back as a step of its own, so a test can look at the ledger between
      // ordering and paying.
      return { order, pay: () => payments.accept(user, [order.id]) }
    },
  }
}

test.each([
  ['before', false],
  ['after', true],
])('the promised commission follows the order, with a line refunded %s receipt', async (_, received) => {
  const shop = start()
  const { orders } = shop.subjects
  // Doubled because order() puts two of each article in the cart, while the promise is for one.
  const [cherries, kiwis] = [2 * (await shop.promised(CHERRIES)), 2 * (await shop.promised(KIWIS))]
  // The mangoes pay no commission.
  const { order, pay } = await shop.order(CHEN, LIN_CODE, [CHERRIES, KIWIS, 111])
  // Placing the order books nothing; the payment below does.
  expect(shop.earned()).toEqual([0, 0])
  pay()
  expect(shop.earned()).toEqual([cherries + kiwis, 0])

  const deliver = () => orders.receive(order, orders.ship(order))
  if (received) deliver()
  // The second line is the kiwis, following the order in which the goods were added.
  const form = { order_goods_id: order.lines[1]!.id, changetype: REFUND_ONLY, memo: '质量问题' }
  expect(await shop.ask('app.user_order/order_handle/submit_after_service', form, CHEN)).toMatchObject({
    errcode: 0,
  })
  const { cases } = shop.subjects.use(afterSales)
  cases.agree(cases.all[0]!)
  // After receipt the commission is already settled, so the refund cuts the settled account.
  // Before receipt it cuts the unsettled one, and delivery then settles what is left. Both ways
  // end with the cherries alone.
  expect(shop.earned()).toEqual(received ? [0, cherries] : [cherries, 0])
  if (!received) deliver()
  expect(shop.earned()).toEqual([0, cherries])

  // Refunding the whole order takes back commission that was already settled, and the promoter's
  // list then shows zero.
  orders.refund(order)
  expect(shop.earned()).toEqual([0, 0])
  const { data } = await shop.ask('app.pr_order/order/my_prorate_order', { status: 'all' }, LIN)
  expect(data.data.data[0]).toMatchObject({
    id: order.id,
    bonus_status: '已退款',
    prorate_bonus_total: '0.00',
  })
})

test.each([
  [LIN, '', true],
  [LIN, LIN_CODE, true],
  [LIN, 'x&y', false],
  [CHEN, '', false],
  [CHEN, '110088', false],
])('user %i with the code "%s": the goods page and the ledger agree', async (user, invite_code, earns) => {
  const shop = start()
  const { data } = await shop.ask('app.pr_goods/pr_goods/pr_info', { goods_id: KIWIS, invite_code }, user)
  // The page promises earnings to a promoter who uses no code or their own. LIN with the code
  // "x&y" therefore earns nothing, and neither does CHEN, with or without a code.
  expect(Boolean(data.is_prorate && (data.is_my_code || !invite_code))).toBe(earns)
  ;(await shop.order(user, invite_code, [KIWIS])).pay()
  expect(shop.earned()).toEqual([earns ? 2 * dearest(data) : 0, 0])
  expect(shop.subjects.ledger.amount(CHEN, 'commissionUnsettled')).toBe(0)
})

test('commission is a share of each sale, and the month’s is part of the whole', async () => {
  const shop = start()
  const { order, pay } = await shop.order(CHEN, LIN_CODE, [KIWIS, 1811])
  pay()
  const { promoters } = shop.subjects.use(referral)
  // For example, 3672 cents on a sale of 45900 is 8 percent. Rounding the share to a whole percent
  // absorbs the cents lost per sale.
  for (const { sales, amount } of promoters.commissionsOf(LIN))
    expect([8, 9]).toContain(Math.round((100 * amount) / sales))

  const figures = async () => {
    const { data } = (await shop.ask('app.pr_user/user/info', {}, LIN)).data
    // Builds field names such as today_bonus and month_sales; the total has stat_total_balance in
    // place of a bonus.
    return ['today', 'month', 'stat_total'].map((period) =>
      [`${period}_${period === 'stat_total' ? 'balance' : 'bonus'}`, `${period}_sales`].map((field) =>
        cents(data[field]),
      ),
    )
  }
  const before = await figures()
  expect(before[2]![0]).toBeGreaterThanOrEqual(before[1]![0]!)
  shop.subjects.orders.receive(order, shop.subjects.orders.ship(order))
  const { amount, sales } = promoters.commissionOf(order.id)!
  // Once received, the order must raise today, the month and the total by the same commission and
  // sales.
  expect(await figures()).toEqual(before.map(([bonus, sold]) => [bonus! + amount, sold! + sales]))
})

test("a promoter gets neither the buyer's card keys nor their order", async () => {
  const shop = start()
  const { order, pay } = await shop.order(CHEN, LIN_CODE, [1811])
  pay()
  const { data } = await shop.ask('app.pr_order/order/my_prorate_order', { status: 1 }, LIN)
  expect(data.data.data[0]).toMatchObject({ id: order.id, operations: [] })
  // The key is taken from the order itself after payment, so the check looks for a real value in
  // the reply.
  expect(JSON.stringify(data)).not.toContain(order.lines[0]!.keys[0])
  expect((await shop.ask('app.user_order/order_info/order_info', { id: order.id }, LIN)).errcode).not.toBe(0)
})
