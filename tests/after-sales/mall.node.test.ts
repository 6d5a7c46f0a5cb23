/*
 * Drives the after-sales rules through the mall's own routes. Shopper steps are form posts that
 * answer with an `errcode`, seller steps are posts to `/office` that answer with an HTTP status,
 * and outcomes are read from the replies or straight from the shop's orders, cases and ledger.
 * `start` gives each test its own mall plus helpers for these steps, so tests share no state.
 * Amounts are whole numbers in hundredths, and `yuan` turns them into the text that replies carry.
 */
import { expect, test } from 'vitest'
import type { Order } from '@mall/commerce/order'
import { yuan } from '@mall/core/money'
import { afterSales } from '@mall/modules'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall, ORIGIN } from '../kit/mall'
import { orderIn, orderToSendBack } from './orders'

const handle = 'app.user_order/order_handle'
const info = 'app.user_order/order_info'

function start() {
  const shop = freshMall()
  const { cases } = shop.subjects.use(afterSales)
  const post = (route: string, form: Record<string, string | number>, user = LIN) =>
    shop.ask(route, form, user)
  // Valid as it stands for an order that is `to review`. `form` is spread last, so a test can
  // override one field and leave the rest correct.
  const request = (order: Order, index: number, form: Record<string, string | number> = {}) =>
    post(`${handle}/submit_after_service`, {
      order_goods_id: order.lines[index]!.id,
      changetype: 2,
      memo: '质量问题',
      ...form,
    })
  return {
    ...shop,
    cases,
    post,
    request,
    /** Gives the id of the new case. */
    async open(...args: Parameters<typeof request>) {
      // Fails here when the mall refuses. Without this check the next line would quietly give the
      // id of an older case.
      expect(await request(...args)).toMatchObject({ errcode: 0 })
      // Relies on the newest case standing first in `cases.all`.
      return cases.all[0]!.id
    },
    // Gives the status, not a verdict: 303 when the action was done, 409 when the case is not at a
    // stage that allows it. Callers that ignore the result notice a failed press only through
    // their later checks.
    async press(action: string, id: number) {
      const body = `action=${action}&id=${id}`
      return (await shop.fetch(new Request(`${ORIGIN}/office`, { method: 'POST', body }))).status
    },
    // Read before and after a step and compared as a difference, so no test depends on what the
    // sample user starts with.
    balance: () => shop.subjects.ledger.amount(LIN, 'balance'),
    async offers({ id }: Order): Promise<string[]> {
      const { data } = await post(`${info}/order_info`, { id })
      return data.data.operations.map(({ btn }: { btn: string }) => btn)
    },
  }
}

test('a refund is what was paid for the line after discounts, as the form showed it, and is paid once', async () => {
  const shop = start()
  const order = orderIn(shop, 'to review', [111, 113], 2)
  const line = order.lines[1]!
  // Makes the paid amount differ from what the goods alone would give, so a refund worked out from
  // prices and count would fail.
  line.paid -= 333
  const launch = await shop.post(`${handle}/after_service_launch`, { order_id: order.id })
  expect(launch.data.order_goods[1].price).toBe(yuan(line.paid))

  const before = shop.balance()
  // The price sent by the shopper must have no effect: the balance below rises by `line.paid`, not
  // by 9999.00.
  const id = await shop.open(order, 1, { price: '9999.00' })
  // A line takes one case at a time. The same request is refused again further down, once the line
  // has been refunded.
  expect(await shop.request(order, 1)).toMatchObject({ errcode: 1 })
  expect([await shop.press('agree-case', id), await shop.press('agree-case', id)]).toEqual([303, 409])
  expect(await shop.request(order, 1)).toMatchObject({ errcode: 1 })
  expect(shop.balance() - before).toBe(line.paid)
  const { data } = await shop.post(`${info}/after_service_info`, { id })
  expect(data.data).toMatchObject({ status: 1, return_total: yuan(line.paid) })
  expect(shop.subjects.messages.of(LIN, 2).filter(({ path }) => path.endsWith(`=${id}`))).toHaveLength(1)
})

test('an order waits while all of it is claimed, and goes on when the seller refuses', async () => {
  const shop = start()
  const order = orderIn(shop, 'to ship')
  const first = await shop.open(order, 0)
  expect([order.state, await shop.offers(order)]).toEqual(['to ship', ['after_service']])
  // With one of two lines claimed the order stays `to ship` and loses only `complain`. The second
  // claim leaves nothing to ship, so the state changes and no button remains.
  const second = await shop.open(order, 1)
  expect([order.state, await shop.offers(order)]).toEqual(['refunding', []])
  // One line is now refunded and the other still claimed, so the order keeps waiting. Refusing the
  // second claim frees that line, and `complain` returns with it.
  await shop.press('agree-case', first)
  expect(order.state).toBe('refunding')
  await shop.press('decline-case', second)
  expect([order.state, await shop.offers(order)]).toEqual(['to ship', ['after_service', 'complain']])
})

test('refunding a whole order settles its open case, with the freight of goods that never left', async () => {
  const shop = start()
  const order = orderIn(shop, 'to ship', [111])
  // Fixes the freight at 800 over the price of the goods, which is the `8.00` expected below.
  order.amounts.total = order.lines[0]!.paid + 800
  const id = await shop.open(order, 0)
  const before = shop.balance()
  await shop.press('refund-order', order.id)
  // The refund of the order has already closed the case, so agreeing to it now must not pay a
  // second time.
  expect(await shop.press('agree-case', id)).toBe(409)
  const { data } = await shop.post(`${info}/after_service_info`, { id })
  expect(data.data).toMatchObject({ refund_freight_fee: '8.00', return_total: yuan(shop.balance() - before) })
  expect(order.state).toBe('refunded')
})

test('the last goods of an order that never left bring back its freight, as form and office say', async () => {
  const shop = start()
  const order = orderIn(shop, 'to ship')
  expect(order.amounts.freight).toBe(800)
  for (const [i, line] of order.lines.entries()) {
    // `i && 800` is 0 for the first line and 800 for the second: freight comes back only with the
    // line that empties the order.
    const due = line.paid + (i && 800)
    // Asked anew in each round, because the price of the second line includes freight only after
    // the first has been refunded.
    const launch = await shop.post(`${handle}/after_service_launch`, { order_id: order.id })
    expect(launch.data.order_goods[i].price).toBe(yuan(due))
    const id = await shop.open(order, i)
    const office = await shop.fetch(new Request(`${ORIGIN}/office`))
    expect(await office.text()).toContain(`refund ¥${yuan(due)}`)
    const before = shop.balance()
    await shop.press('agree-case', id)
    expect(shop.balance() - before).toBe(due)
  }
})

test('an exchange needs the parcel and moves no money', async () => {
  const shop = start()
  const order = orderIn(shop, 'to review', [111])
  const before = shop.balance()
  const id = await shop.open(order, 0, { changetype: 3 })
  await shop.press('agree-case', id)
  // Agreeing is not enough: until the shopper has sent in a courier number there is no parcel to
  // receive.
  expect(await shop.press('receive-case', id)).toBe(409)
  await shop.post(`${handle}/insert_seller_order`, {
    'service_id[0]': id,
    'courier_number[0]': 'SF100200300',
  })
  await shop.press('receive-case', id)
  expect([shop.cases.get(id).stage, shop.balance(), order.state]).toEqual(['exchanged', before, 'to review'])
  expect(await shop.offers(order)).not.toContain('send_goods')
})

test('an order is done when its last unreviewed line is refunded', async () => {
  const shop = start()
  const order = orderIn(shop, 'to review')
  // One line is reviewed and the other refunded, so nothing is left to review.
  shop.subjects.orders.reviewed(order, order.lines[0]!.id)
  await shop.press('agree-case', await shop.open(order, 1))
  expect(order.state).toBe('done')
})

// Each row spoils the default request in one respect. A refusal must also leave no case behind,
// which the last check reads from the mall.
test.each<[string, 'to ship' | 'to review', Record<string, string | number>]>([
  ['a return of goods that have not left', 'to ship', { changetype: 1, cargo_status: 1 }],
  ['an unknown kind', 'to review', { changetype: 4 }],
  ['a return without the state of the goods', 'to review', { changetype: 1 }],
  ['no reason', 'to review', { memo: '' }],
  ['a script for a picture', 'to review', { 'imgurl[0]': 'javascript:alert(1)' }],
  ['six pictures', 'to review', { imgurl: Array(6).fill(`${ORIGIN}/a`).join() }],
])('%s is refused', async (_, state, form) => {
  const shop = start()
  const order = orderIn(shop, state)
  expect(await shop.request(order, 0, form)).toMatchObject({ errcode: 1 })
  expect(shop.cases.ofOrder(order)).toEqual([])
})

test('nobody reads or changes what belongs to another shopper', async () => {
  const shop = start()
  const order = orderIn(shop, 'to review')
  const sendBack = orderToSendBack(shop)
  // Taken right after `orderToSendBack`, whose last added case is the one the seller agreed to, so
  // a courier number can be entered for it.
  const { id } = shop.cases.all[0]!
  const line = { order_goods_id: order.lines[0]!.id }
  // The ids are read while this object is built, before any post. The entries then run in order on
  // one shop, so later ones meet the changes of earlier ones.
  for (const [route, form] of Object.entries<Record<string, string | number>>({
    [`${handle}/after_service_launch`]: { order_id: order.id },
    [`${handle}/after_service_launch_buyer`]: { order_id: sendBack.id },
    [`${handle}/complain_launch`]: { order_id: order.id },
    [`${handle}/comment_launch`]: line,
    [`${handle}/insert_seller_order`]: { 'service_id[0]': id, 'courier_number[0]': 'SF100200300' },
    [`${handle}/do_complain`]: { ...line, complain_memo: '太慢' },
    [`${handle}/order_comment`]: { ...line, comment_score: 1, comment_memo: '差' },
    [`${handle}/submit_after_service`]: { ...line, changetype: 2, memo: '其他' },
    [`${info}/after_service_info`]: { id },
    [`${info}/complain_detail`]: { id: shop.subjects.use(afterSales).complaints.all[0]!.id },
  })) {
    // The stranger goes first, while the owner's post has not yet changed anything. The owner's 0
    // with the same form shows that the stranger's 1 is due to ownership and not to a bad field.
    const errcodes = [(await shop.post(route, form, ZHOU)).errcode, (await shop.post(route, form)).errcode]
    expect(errcodes, route).toEqual([1, 0])
  }
})
