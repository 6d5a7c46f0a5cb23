/*
 * Asks a new mall in each test, without any pages, and checks the points shop from its list to its
 * refunds. Requests go through ask, whose optional third argument is the account that asks, and
 * are judged by their data or by errcode, 0 when done and 1 when refused. Where an order has to
 * exist first, exchange makes it from the subjects, and the ledger is read before and after to see
 * what moved.
 */
import { expect, test } from 'vitest'
import { afterSales } from '@mall/modules'
import { reasons, REFUND_ONLY } from '@mall/modules/after-sales/cases'
import { exchange } from '@mall/modules/points-mall/sample-orders'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const LIST = 'app.score_goods/score_goods/goods_list'
const BUY = 'app.score_order/score_order/buy_now'

// The ids are compared in order, so a row with several ids checks the sorting along with the
// filter.
test.each([
  [{ min_score: 1200, order_by_type: 3 }, [812, 809, 822]],
  [{ max_score: 120, order_by_type: 2 }, [815, 827, 803]],
  [{ type: 'virtual,service', order_by_type: 1 }, [828, 829, 832, 830]],
  [{ score_cate_id: 230, sub_cate_id: 232, order_by_type: 2 }, [807, 812]],
  [{ keywords: '茶', seller_id: 0 }, [802]],
])('the list for %o', async (form, ids) => {
  const { data } = await freshMall().ask(LIST, form)
  expect(data.data.data.map(({ id }: { id: number }) => id)).toEqual(ids)
})

test.each(['zh', 'en'])('hot words and a suggestion for shoes find points goods (%s)', async (api_locale) => {
  const { ask } = freshMall()
  const found = async (route: string, keywords: string) => (await ask(route, { keywords })).data.data.total
  // The words arrive as JSON text inside the reply, so they are parsed once more here.
  const hot: string[] = JSON.parse((await ask('app.system/system/get_hot_words', { api_locale })).data.data)
  for (const word of hot) {
    expect(await found(LIST, word), word).toBeGreaterThan(0)
    expect(await found('app.goods/goods/search_goods', word), word).toBeGreaterThan(0)
  }
  const near = await ask('app.system/system/get_goods_near_keywords', { keyword: hot[1]!, api_locale })
  expect(await found(LIST, near.data.list[0])).toBeGreaterThan(0)
})

test('points goods cannot be had without their points, nor others with points', async () => {
  const { ask } = freshMall()
  const refused = async (route: string, form: Record<string, string | number>) =>
    expect((await ask(route, form, LIN)).errcode, route).toBe(1)
  await refused('app.order/cart/buy_now', { goods_id: 803 })
  await refused('app.order/cart/add_item', { goods_id: 803 })
  await refused(BUY, { goods_id: 101, spec: 'k101aa' })
  await refused(BUY, { goods_id: 803, num: 6 })
  expect((await ask(BUY, { goods_id: 829 }, LIN)).errcode).toBe(0)
  // Asked after the points choice above succeeded, so the refusal shows that the shop's own create
  // does not pick that choice up.
  await refused('app.order/order/create', {})
})

test('each refunded line returns its own points and money, once', () => {
  const { subjects } = freshMall()
  const accounts = () => (['points', 'balance'] as const).map((name) => subjects.ledger.amount(LIN, name))
  const [score = 0, balance = 0] = accounts()
  const order = exchange(subjects, [814, 815], 'to review')
  const { cases } = subjects.use(afterSales)
  const [pan, sponges] = order.lines.map((line) =>
    cases.add({ order, line, kind: REFUND_ONLY, reason: reasons[0]! }),
  )
  cases.agree(sponges!)
  // The exchange took 360 points, 300 for the pan and 60 for the sponges, so the first refund
  // leaves 300 missing. The balance is unchanged because exchange did not charge the cash part to
  // it.
  expect(accounts()).toEqual([score - 300, balance])
  expect(sponges!.reply?.zh).toBe('60 积分已退回您的账户。')
  cases.agree(pan!)
  // The cash part is returned to the balance although it was not taken from there, so the balance
  // ends 2500 above its start.
  expect(accounts()).toEqual([score, balance + 2500])
  expect([pan!.refund?.score, order.state]).toEqual([300, 'refunded'])
})

test('an order that is not paid in time returns its points, and is nobody else’s', async () => {
  const { subjects, ask } = freshMall()
  const before = subjects.ledger.amount(LIN, 'points')
  // Given no state, the order stays unpaid, as 808 costs money besides points.
  const unpaid = exchange(subjects, [808])
  subjects.orders.passDeadline(unpaid)
  expect(subjects.ledger.amount(LIN, 'points')).toBe(before)

  const order_id = exchange(subjects, [803], 'to review').id
  for (const form of ['after_service', 'complain']) {
    const route = `app.score_user_order/score_order_handle/${form}_launch`
    expect((await ask(route, { order_id }, ZHOU)).errcode).toBe(1)
  }
})
