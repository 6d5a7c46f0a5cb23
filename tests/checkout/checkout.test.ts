/*
 * Drives the confirmation page against a mall whose data and replies the tests can change, and
 * checks that what gets ordered is what the shopper last saw. `openMall` adds readers for the
 * orders, the price and the create requests to the app; `confirm` goes through the cart to the
 * confirmation. A typical test notes `price()` as agreed, causes some trouble or change, taps the
 * pay button and compares `charged()` with it. Many tests rest on the page reading the checkout
 * again on that tap, before it sends the order. Replies altered after `confirm` therefore look
 * like a change in the mall.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import type { Sent } from '@/records/routes'
import { historySettled } from '@/runtime/address'
import { setUpRuntime } from '@/runtime/app'
import { navigateTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { post, resetHttp } from '@/shell/http'
import { prepareTexts } from '@/shell/language'
import { browserBack, LIN, open, startDoubleTap, until, type Network } from '../kit'
import FoldedCheckout from './FoldedCheckout.vue'
// What is fetched here need not be waited for later.
import '@/packages/pages/cart/cart/cart.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/order_confirm.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/payment_list.vue'

const CONFIRM = 'pages-account/pages/orderpay/orderpay/order_confirm'
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
const ORDERS = 'pages-account/pages/user_order/order_info/order_list'
const CART_LIST = 'app.order/cart/cart_list'
const CREATE = 'app.order/order/create'
/**
 * Shown when no usable reply to the create request came, so the order may or may not exist. A
 * plain refusal shows the mall's own message instead.
 */
const MAY_EXIST = /订单可能已生成/
/** The button that makes the order. */
const PAY = `[data-page="${CONFIRM}"] .pay`

async function openMall(options: Parameters<typeof open>[1] = {}, path = '/pages/cart/cart/cart') {
  let shop!: MallApp
  const app = await open(path, {
    signedIn: true,
    ...options,
    // Stands after the spread of `options`, which would otherwise replace it, and passes the mall
    // on to the caller's own `mall` function.
    mall: (mall) => {
      shop = mall
      options.mall?.(mall)
    },
  })
  // Holds the order objects themselves, so `orders()` tells new ones by identity and must get the
  // same objects from `ofUser` later on.
  const before = new Set(shop.subjects.orders.ofUser(LIN))
  /** What has been ordered in this test. */
  const orders = () => shop.subjects.orders.ofUser(LIN).filter((order) => !before.has(order))
  // With two confirmations in the document this reads the first one, which is the earlier page and
  // not the one on top.
  const price = () => app.root.querySelector(`[data-page="${CONFIRM}"] footer .now`)?.textContent
  const create = () => app.asked.findLast((one) => one.route.endsWith('/create'))?.form
  // Waits for more than quiet requests: the pay button must have stopped being busy and a price
  // must be there. Where no price can come, as in an empty or unreachable checkout, this would
  // wait in vain; `answered` is the plain wait for such cases.
  async function settled(): Promise<void> {
    await app.settled()
    await until(() => !app.root.querySelector(`${PAY}[aria-busy=true]`) && price())
  }
  // Adds up the new orders in cents, since a checkout makes one order per seller: totals of 1000
  // and 250 give ¥12.50. Without orders it is ¥0.00.
  const charged = () => `¥${(orders().reduce((sum, order) => sum + order.amounts.total, 0) / 100).toFixed(2)}`
  const creates = () => app.asked.filter((one) => one.route === CREATE).length
  return { ...app, shop, orders, price, create, creates, charged, settled, answered: app.settled }
}

/** The confirmation of the lines with these names, by way of the cart. */
async function confirm(names: string[], options?: Parameters<typeof open>[1]) {
  const app = await openMall(options)
  for (const name of names) {
    await app.see(name)
    // A tap toggles the box, so the lines must be unticked at the start. The cart's button then
    // shows how many are ticked, and for two names the pattern below looks for "(2)".
    await app.tap(app.root.querySelector<HTMLElement>(`[role=checkbox][aria-label="${name}"]`)!)
  }
  await app.tap(new RegExp(`\\(${names.length}\\)`))
  await app.onPage(CONFIRM)
  await app.settled()
  return app
}

const MANGO = '海南贵妃芒 净重 5 斤 现摘现发'
const BAG = '城市通勤双肩包 防泼水'
const SOAP = '氨基酸沐浴露 1 升 白茶香'
const soapSpec = (shop: MallApp) => shop.subjects.catalogue.article(151)!.skus[0]!.spec
const SHOES = '轻跑 3 代 透气缓震跑鞋 男女同款'
const COFFEE = '云南日晒咖啡豆 454 克'

test('a back press waits for the order that is being made', async () => {
  const app = await confirm([MANGO, BAG])
  const release = app.hold('app.order/order/create')
  await app.tap('去付款')
  // The request is on its way and its reply is held, so going back now would leave an order that
  // the shopper knows nothing of. The page has to stay until the reply leads on to the cashier.
  await browserBack()
  release()
  await app.onPage(CASHIER)
  expect(app.orders()).toHaveLength(2)
})

test('one red packet stands once, however many sellers there are', async () => {
  const app = await confirm([MANGO, BAG])
  const rows = [...app.root.querySelectorAll('.checkout .list-item')].filter((row) =>
    /^红包/.test(row.textContent),
  )
  expect(rows.map((row) => row.textContent)).toEqual(['红包- ¥6.00'])
})

test('what is typed survives a refusal, and a request that never arrived', async () => {
  const app = await confirm([MANGO, BAG])
  const memos = ['放在门口', '请打电话']
  for (const [i, field] of app.root.querySelectorAll('textarea').entries()) {
    field.value = memos[i]!
    // Setting `value` from a script fires no event, so the page would not learn of the text
    // without this one.
    field.dispatchEvent(new Event('input'))
  }
  const invoice = app.root.querySelector<HTMLElement>('[role=switch][aria-label=是否需要发票]')!
  await app.tap(invoice)
  await app.type('邮箱', 'zhou@orbelle.example')
  // Whoever wants no invoice after all takes the address back.
  for (let i = 0; i < 2; i++) await app.tap(invoice)
  await app.tap('去付款')
  await app.see('请填写邮箱')
  // Switching the invoice off and on again has emptied the field. An invoice without an address
  // stops the order in the page, before a request goes out.
  expect(app.create()).toBeUndefined()
  await app.type('邮箱', 'lin@orbelle.example')

  // Either failure leaves the shopper on the page, but the messages differ: a refusal is a clear
  // answer, while after `down` the page cannot know whether the order arrived.
  for (const trouble of ['refused', 'down'] as const) {
    app.trouble(CREATE, trouble)
    await app.tap('去付款')
    await app.see(trouble === 'down' ? MAY_EXIST : 'refused for a test')
    await app.settled()
  }
  await app.tap('去付款')
  await app.onPage(CASHIER)
  // One request was refused, one never arrived and the last one succeeded.
  expect(app.creates()).toBe(3)
  const orders = app.orders()
  // Sorted because the sellers' orders may come in either sequence; `memos` is written in sorted
  // order already.
  expect(orders.map((order) => order.memo).sort()).toEqual(memos)
  expect(new Set(orders.map((order) => order.email))).toEqual(new Set(['lin@orbelle.example']))
})

describe('an order whose outcome is unknown', () => {
  // With `lost` the mall makes the order and the reply goes missing; with `down` the request does
  // not arrive and no order exists. The page sees the same thing in both cases, and the tests here
  // tell them apart by the orders in the mall.
  const lost = (app: Network) => app.trouble(CREATE, 'lost')
  // Runs something at the moment the mall answers the create request, so the checkout could still
  // be read normally before it. It returns undefined to leave the reply as it is, whereas the case
  // that returns null replaces the reply.
  const afterCreate = (app: Network, run: () => unknown) => app.answer(CREATE, () => void run())

  test.each<[string, (app: Network) => unknown]>([
    ['the reply is lost', lost],
    ['the reply names no order', (app) => app.answer(CREATE, () => null)],
    [
      'the mall then sends an empty checkout',
      (app) => [lost(app), afterCreate(app, () => app.answer(CART_LIST, { data: [] }))],
    ],
  ])('is made once and leads to the order list: %s', async (_, spoil) => {
    const app = await confirm([MANGO])
    spoil(app)
    await app.tap('去付款')
    await app.see(MAY_EXIST)
    // Taps again without waiting, and without insisting on the button, which may be gone by now.
    // This must not make a second order.
    app.root.querySelector<HTMLElement>(PAY)?.click()
    await app.onPage(ORDERS)
    expect([app.creates(), app.orders().length]).toEqual([1, 1])
  })

  test('of virtual goods leads to the list of virtual orders', async () => {
    const app = await openMall()
    await app.tap('虚拟商品')
    await app.tap('全选')
    await app.tap('去结算 (1)')
    await app.onPage(CONFIRM)
    await app.settled()
    lost(app)
    await app.tap('去付款')
    await app.onPage(ORDERS)
    await until(() => location.search === '?orderType=virtual')
  })

  test('is not sent again while the checkout cannot be read, whatever is chosen meanwhile', async () => {
    const app = await confirm([MANGO])
    lost(app)
    let reconnect!: () => void
    // From the create request on, the checkout cannot be read until `reconnect` is called. The
    // page then has no means of finding out whether its order was made.
    afterCreate(app, () => (reconnect = app.trouble(CART_LIST, 'down', Infinity)))
    // The first tap makes the order and loses the reply; the second cannot read the checkout and
    // so must not send the order again.
    for (let i = 0; i < 2; i++) {
      await app.tap('去付款')
      await app.settled()
    }
    await app.tap(/^用.*积分抵现/)
    await app.see('重试')
    reconnect()
    await app.tap('重试')
    await app.onPage(ORDERS)
    expect([app.creates(), app.orders().length]).toEqual([1, 1])
  })

  test('is not sent again when a slow mall has finished it since', async () => {
    const app = await confirm([MANGO])
    app.trouble(CREATE, 'down')
    await app.tap('去付款')
    await app.settled()
    // Sends the very form that did not arrive, as if the mall had been slow and made the order
    // after all.
    await post(CREATE, Object.fromEntries(app.create()!) as Sent<typeof CREATE>)
    await app.tap('去付款')
    await app.onPage(ORDERS)
    // The post above counts as one of the two requests, so the page itself has sent one. Its
    // second tap found the checkout already ordered and went to the list.
    expect([app.creates(), app.orders().length]).toEqual([2, 1])
  })

  test('that never arrived keeps the choices, and is made with those on screen', async () => {
    const app = await confirm([MANGO, BAG])
    await app.tap('红包')
    await app.tap('不使用红包')
    await app.settled()
    const former = app.price()
    app.trouble(CREATE, 'down')
    await app.tap('去付款')
    await app.settled()
    // The failed try reads the checkout anew, which comes with a proposed red packet. An unchanged
    // price shows that the choice of none has outlived it.
    expect(app.price()).toBe(former)

    await app.tap(/^用.*积分抵现/)
    await app.settled()
    const agreed = app.price()
    expect(agreed).not.toBe(former)
    await app.tap('去付款')
    await app.onPage(CASHIER)
    expect(app.charged()).toBe(agreed)
  })

  test('does not order the goods that another window has chosen since', async () => {
    const app = await confirm([MANGO])
    app.trouble(CREATE, 'down')
    await app.tap('去付款')
    await app.settled()
    // Buying directly replaces what is in the checkout, although the page still shows the mango. A
    // repeated try must compare before it orders, even though the first one was agreed to.
    await post('app.order/cart/buy_now', { goods_id: 151, spec: soapSpec(app.shop), num: 1 })
    await app.tap('去付款')
    await app.see(SOAP)
    await app.settled()
    expect(app.orders()).toEqual([])
  })
})

test('goods that another window has put into the checkout are shown first, also after a double tap', async () => {
  const app = await confirm([MANGO])
  await post('app.order/cart/buy_now', { goods_id: 151, spec: soapSpec(app.shop), num: 1 })
  // The first tap finds other goods and shows them in place of an order. The second tap of the
  // pair falls on the same button a moment later, when the shopper has had no time to read, and
  // must not count as consent.
  const secondTap = startDoubleTap(await app.see('去付款'))
  await app.see(/^商品或价格有变化/)
  await app.see(SOAP)
  await app.settled()
  secondTap(await app.see('去付款'))
  await app.answered()
  expect(app.creates()).toBe(0)

  const agreed = app.price()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  expect(app.charged()).toBe(agreed)
})

test.each<[string, object, boolean]>([
  ['the price', { price: '99.00' }, false],
  ['the member price', { use_vip_price: '9.00' }, false],
  ['the quantity', { num: 3 }, false],
  ['the price in points', { score: 5 }, false],
  ['the name', { name: 'Piano' }, false],
  ['the specification', { spec_name: 'Black' }, false],
  ['what a service includes', { service_info: ['One visit'] }, false],
  ['the services of a package', { service_goods: [{ name: 'Massage', price: '¥1' }] }, false],
  ['the address of the picture', { image: '/signed-anew.svg' }, true],
])('an order waits until the shopper has seen a change of %s: %o', async (_, fields, isOrdered) => {
  const app = await confirm([MANGO])
  // The line sits two levels down: seller, then goods, then line. The page has read the unchanged
  // reply already, so the difference comes to light on the next tap.
  app.answer(CART_LIST, ({ data: [group] }) => void Object.assign(group.items[0].items[0], fields))
  await app.tap('去付款')
  // A visible change costs one extra tap: the first shows it, the second agrees to it. The address
  // of a picture may differ with every reply and says nothing about the goods, so it holds up
  // nothing.
  if (!isOrdered) {
    await app.see(/^商品或价格有变化/)
    await app.settled()
    expect(app.creates()).toBe(0)
    await app.tap('去付款')
  }
  await app.onPage(CASHIER)
})

test('lines in another order, or a fraction of a cent, hold up no order', async () => {
  const app = await confirm([MANGO, BAG])
  // Neither the sequence of the sellers nor a millionth added to the total changes what the
  // shopper sees. A comparison by position, or of unrounded totals, would stop the order here.
  app.answer(CART_LIST, ({ data }) => void data.reverse())
  app.answer('app.order/order/count_buy_total', ({ cart_total: total }) => {
    total.total_price = Number(total.total_price) + 1e-6
  })
  await app.tap('去付款')
  await app.onPage(CASHIER)
})

test("what was chosen for a seller's goods leaves the checkout with them", async () => {
  const app = await confirm([MANGO, BAG])
  await app.tap(app.root.querySelector<HTMLElement>('[role=switch][aria-label=自提]')!)
  await app.see('自提门店')
  await app.settled()
  const counted = () => app.sent('app.order/order/count_buy_total').at(-1)!
  // The field names carry more than the prefix, so they are found by how they begin and their
  // values are compared afterwards.
  const serials = () => Object.keys(counted()).filter((name) => name.startsWith('user_voucher_sn'))
  const [name, former] = [serials()[0]!, counted()]
  expect(former.self_pickup_seller).not.toBe('{}')

  await post('app.order/cart/buy_now', { goods_id: 151, spec: soapSpec(app.shop), num: 1 })
  await app.tap('去付款')
  await app.see(SOAP)
  await app.settled()
  // The mango and the bag are gone, so neither the pickup chosen for their seller nor their
  // voucher may be counted for the soap.
  expect(counted().self_pickup_seller).toBe('{}')
  expect(serials().map((one) => counted()[one])).not.toContain(former[name])
})

test.each(['down', 'refused'] as const)('nothing is ordered while the checkout is %s', async (trouble) => {
  const app = await confirm([MANGO])
  app.trouble(CART_LIST, trouble)
  await app.tap('去付款')
  await app.settled()
  // It was the reading before the order that failed. No create request went out, so the page must
  // not warn that an order may exist.
  expect([app.creates(), app.find(MAY_EXIST)]).toEqual([0, undefined])
  await app.tap('去付款')
  await app.onPage(CASHIER)
})

test('a single order id that comes without a list leads to the cashier', async () => {
  const app = await confirm([MANGO])
  // The mall's list is cut down to its first id as a bare value. The page has to take it like a
  // list of one.
  app.answer(CREATE, (data) => ({ order_ids: data.order_ids[0] }))
  await app.tap('去付款')
  await app.onPage(CASHIER)
  await until(() => location.search.endsWith(`id=${app.orders()[0]!.id}`))
})

test.each([{}, { paid: true, payment_notice_id: null }])(
  'an order of which the reply names nothing, %j, is looked for in the list',
  async (reply) => {
    const app = await confirm([MANGO])
    app.answer(CREATE, () => reply)
    // The mall has made the order, but the reply gives no id to pay for. Going to the list lets
    // the shopper find it, where another try would order twice.
    await app.tap('去付款')
    await app.onPage('pages-account/pages/user_order/order_info/order_list')
    expect(app.orders()).toHaveLength(1)
  },
)

test('a checkout that another window has ordered is refused', async () => {
  const app = await confirm([MANGO])
  const [address] = app.shop.subjects.addresses.of(LIN).filter((one) => one.isDefault)
  // Orders the same checkout from outside the page, which leaves the page showing goods that are
  // no longer there.
  await post(CREATE, { user_consignee: JSON.stringify({ id: address!.id }) })
  await app.tap('去付款')
  await app.see('没有待结算的商品')
  // The one order is that of the other window; the page stays and adds none.
  expect([app.page(), app.orders().length]).toEqual([CONFIRM, 1])
})

test('another try after a lost reply asks only for what did not come', async () => {
  // In the sequence in which the page sends them: the total, the red packets for it, then what is
  // left to pay.
  const COUNT = [
    'app.order/order/count_buy_total',
    'app.order/order/red_packets_new',
    'app.order/order/pay_new',
  ]
  const app = await confirm([MANGO, BAG])
  const agreed = app.price()
  for (const [i, lost] of COUNT.entries()) {
    app.trouble(lost, 'down')
    await app.tap(/^用.*积分抵现/)
    await app.see('重试')
    await app.settled()
    const before = app.asked.length
    const tapAgain = startDoubleTap(await app.see('重试'))
    await app.settled()
    // By now the pay button stands where the retry button was. The second tap of the pair must not
    // order, or a further request would show up in the list below.
    tapAgain(await app.see('去付款'))
    // What came before the loss is kept. When the red packets are lost (`i` is 1), the retry asks
    // for them and for `pay_new`, but not for the total again.
    expect(app.asked.slice(before).map(({ route }) => route)).toEqual(COUNT.slice(i))
  }
  // The loop has switched the points three times; this fourth tap brings them back to where they
  // were, and the price with them.
  await app.tap(/^用.*积分抵现/)
  await app.settled()
  expect(app.price()).toBe(agreed)
  await app.tap('去付款')
  await app.onPage(CASHIER)
  expect(app.charged()).toBe(agreed)
})

test('another try a minute later counts anew: the points may have been spent elsewhere', async () => {
  const app = await confirm([MANGO])
  // Fakes the timeouts alone and lets them run on with real time, so ordinary waiting still works
  // while the test can skip a minute.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  await app.tap(/^用.*积分抵现/)
  await app.settled()
  // Fails twice: once for the recount after the tap below and once for the first retry. The total
  // has arrived each time, so there is an older count that a retry could be tempted to reuse.
  app.trouble('app.order/order/red_packets_new', 'down', 2)
  await app.tap(/^用.*积分抵现/)
  // The second time it is the count of the first retry that has grown old.
  for (let i = 0; i < 2; i++) {
    await app.see('重试')
    await app.answered()
    await vi.advanceTimersByTimeAsync(60_000)
    // Retries after the first minute only. The second retry comes after the points have been taken
    // away, so a total counted before that would be wrong.
    if (!i) await app.tap('重试')
  }
  const { ledger } = app.shop.subjects
  // Takes out as many points as there are, so a price that still deducts them could not match what
  // the mall charges.
  ledger.add(LIN, 'points', -ledger.amount(LIN, 'points'), { zh: '转出', en: 'Sent' })
  await app.tap('重试')
  await app.settled()
  const agreed = app.price()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  expect(app.charged()).toBe(agreed)
})

test('a choice that takes the total below the limit of a red packet takes the packet away, too', async () => {
  const app = await confirm([MANGO], {
    mall({ subjects }) {
      // Limits are in cents: 4000 is ¥40.00. The mango costs more than that without points and
      // falls below it once they are used.
      for (const offer of subjects.vouchers.offers.values())
        if (offer.kind === 'red packet') offer.limit = 4000
    },
  })
  // Points are in use at first. This tap switches them off, which lifts the total above the limit;
  // the next one switches them on again.
  await app.tap(/^用.*积分抵现/)
  await app.see('- ¥6.00')
  await app.settled()
  await app.tap(/^用.*积分抵现/)
  await app.gone('- ¥6.00')
  await app.settled()
  const agreed = app.price()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  expect(app.charged()).toBe(agreed)
})

test('an overtaken recount does not change the price', async () => {
  const app = await confirm([MANGO, BAG])
  const agreed = app.price()
  const overtaken = app.hold('app.order/order/count_buy_total')
  const redPacket = app.hold('app.order/order/pay_new')
  // Two taps leave the points as they were, so the price must end at `agreed`, whatever the held
  // replies say when they arrive.
  for (let i = 0; i < 2; i++) await app.tap(/^用.*积分抵现/)
  for (const release of [overtaken, redPacket]) {
    await app.answered()
    release()
  }
  await app.settled()
  expect(app.price()).toBe(agreed)
  await app.tap('去付款')
  await app.onPage(CASHIER)
  expect(app.charged()).toBe(agreed)
})

describe('replies of another mall', () => {
  test.each<[string, Parameters<Network['answer']>[1]]>([
    ['red_packets_new', null],
    ['red_packets_new', { data: {} }],
    ['red_packets_new', { data: { total: 0 } }],
    ['pay_new', null],
    ['pay_new', []],
  ])('%s with %j orders without a red packet', async (route, data) => {
    const app = await confirm([MANGO, BAG], {
      // Set before the app opens, so the page meets these replies from its first count on.
      network: (net) => net.answer(`app.order/order/${route}`, data),
    })
    const agreed = app.price()
    expect(app.find('- ¥6.00')).toBeUndefined()
    await app.tap('去付款')
    await app.onPage(CASHIER)
    // The order still carries the field, as a plain zero, where no red packet came.
    expect(app.create()!.get('redpacket_amount')).toBe('0')
    expect(app.charged()).toBe(agreed)
  })

  test('a line shows its price in points in the checkout and in orders; the cart and the sum are money', async () => {
    // The reviver works from the inside out and gives a score to every object that has a price, at
    // whatever depth. `Object(item) === item` holds for objects alone and keeps `in` away from
    // strings, numbers and null, where it would throw.
    const inPoints = (data: unknown) =>
      JSON.parse(JSON.stringify(data), (_, item: unknown) =>
        Object(item) === item && 'price' in Object(item) ? { ...Object(item), score: 20 } : item,
      ) as unknown
    const app = await openMall({
      network({ answer }) {
        for (const route of [CART_LIST, 'app.user_order/order_info/order_list']) answer(route, inPoints)
        answer('app.order/order/count_buy_total', (data) => void (data.cart_total.total_score = 20))
      },
    })
    await app.see(BAG)
    expect(app.root.querySelector('.cart')!.textContent).not.toContain('积分')
    await app.tap(app.root.querySelector<HTMLElement>(`[role=checkbox][aria-label="${BAG}"]`)!)
    await app.tap(/^去结算 \(1\)$/)
    await app.onPage(CONFIRM)
    await app.settled()
    expect(app.root.querySelector('.order-goods .cost')!.textContent).toMatch(/^20积分\+¥/)
    // The count has a `total_score` of 20 as well, and still the sum must show money alone.
    expect(app.root.querySelector('.checkout .sum')!.textContent).not.toContain('积分')
    navigateTo(`/${ORDERS}`)
    const card = await until(() => app.root.querySelector('.order-card .cost'))
    expect(card.textContent).toMatch(/^20积分\+¥/)
  })

  // The last case has a seller, but one without goods. That must count as empty too.
  test.each([[{ data: [] }], [null], [{ data: [{ seller_id: 1, items: [] }] }]])(
    'an empty checkout says so: %j',
    async (data) => {
      const app = await openMall({ network: (net) => net.answer(CART_LIST, data) }, `/${CONFIRM}`)
      await app.see('没有待结算的商品')
      await app.tap('查看订单')
      await app.onPage(ORDERS)
    },
  )

  test('nulls, "0" flags, empty records and amounts with separators', async () => {
    const voucher = {
      sn: 'V1',
      name: 'Autumn',
      reduce_amount: 5,
      reduce_limit: '0',
      begin_time: null,
      end_time: null,
    }
    const line = {
      goods_id: '7',
      name: 'Piano',
      image: '',
      spec: '',
      num: '1',
      price: '1280.00',
      type: 'goods',
    }
    const goods = {
      goods_id: '7',
      has_voucher: '0',
      default_voucher: [],
      items: [
        { ...line, score: null, can_exchange: '0' },
        { ...line, score: '0', is_vip: '0' },
      ],
    }
    // `has_self_pickup` is "0" while `is_self_pickup` is "1": a seller without pickup must get no
    // pickup row, even if the reply says it is switched on. As text, "0" is truthy in JavaScript,
    // so these flags need more than a plain truth test.
    const seller = {
      seller_id: '3',
      seller_name: 'Keys',
      has_self_pickup: '0',
      is_self_pickup: '1',
      default_store: [],
      has_voucher: '1',
      voucher_count: '1',
      default_voucher: voucher,
      voucher_list: [voucher],
      items: [goods],
    }
    // Two lines at 1280.00 make 2560.00, and the voucher of 5.00 leaves 2555.00. The separator
    // matters because `Number('2,555.00')` is NaN.
    const cart_total = {
      total_price: '2,555.00',
      total_score: '0',
      freight_info: [{ seller_id: 3, freight_fee: 0 }],
      voucher_info: [{ type: 'seller', seller_id: 3, voucher_sn: 'V1', voucher_price: '5.00' }],
    }
    const network = (net: Network) => {
      net.answer(CART_LIST, { self_pickup: '0', data: [seller] })
      net.answer('app.order/order/count_buy_total', { score_info: { score_purchase_show: '0' }, cart_total })
      net.answer('app.order/order/red_packets_new', { data: [] })
    }
    const app = await openMall({ locale: 'en', network }, `/${CONFIRM}`)
    await app.settled()
    expect(app.price()).toBe('¥2,555.00')
    const rows = [...app.root.querySelectorAll('.checkout .list-item')].map((row) => row.textContent)
    // Exactly these rows: a freight of 0 is still shown, while pickup, points, gift cards and red
    // packet, which the mall does not offer here, are left out.
    expect(rows).toEqual(['Freight¥0.00', 'Store discount- ¥5.00', 'I need an invoice'])
    expect(app.root.querySelector('.checkout')!.textContent).not.toMatch(/score|points|gift|Pickup|NaN/i)
    await app.see('林小满')
    await app.tap('Store discount')
    await app.see('Used')
  })
})

test("a module can put something around a seller's lines", async () => {
  const app = await confirm([MANGO])
  // Whatever page is asked for, the runtime now gets this component, so the takeout path below
  // shows the folded variant.
  const load = async () => FoldedCheckout
  setUpRuntime({ load: () => load, prepare: prepareTexts })
  navigateTo('/takeout/pages/to_orderpay/orderpay/order_confirm')
  await app.see('Unfold')
  // What the component wraps is the seller's lines: they are hidden until unfolded, while the
  // freight row can be seen at once.
  expect(app.find(MANGO)).toBeUndefined()
  await app.see('运费')
  await app.tap('Unfold')
  await app.see(MANGO)
})

test('a tap right after a choice does not order at the former price', async () => {
  const app = await confirm([MANGO, BAG])
  const former = app.price()
  const release = app.hold('app.order/order/count_buy_total')
  await app.tap(/^用.*积分抵现/)
  // The price on screen still belongs to the former choice, since the count for the new one is
  // held. The tap is dropped, not kept for later: even after the release no order has gone out.
  await app.tap('去付款')
  release()
  await app.settled()
  expect(app.create()).toBeUndefined()
  const agreed = app.price()
  expect(agreed).not.toBe(former)
  await app.tap('去付款')
  await app.onPage(CASHIER)
  const total = app.orders().reduce((sum, order) => sum + order.amounts.total, 0)
  expect(agreed).toBe(`¥${(total / 100).toFixed(2)}`)
})

describe('who opens the page may name the create route, but not what is ordered', () => {
  const create = 'app.order/order/create'
  // The columns are the route in the link, the route that the order must go to, and the module of
  // the checkout that is read. The module follows from the accepted route, not from the `module`
  // in the link, which says `pintuan` throughout. The whole route has to match: one that merely
  // begins with a known route falls back to the shop's own.
  test.each([
    ['app.pr_order/order/create', 'app.pr_order/order/create', 'prorate'],
    ['app.cash_order/cash_order/create', create, 'order'],
    ['app.score_order/score_order/create', create, 'order'],
    ['app.user/auth/logout', create, 'order'],
    ['app.order/order/create/../../../app.user/auth/logout', create, 'order'],
    ['', create, 'order'],
  ])('%s', async (order_api, expected, module) => {
    const app = await confirm([MANGO])
    const param = JSON.stringify({ invite_code: '110086', user_voucher_sn: 'none', user_consignee: '{}' })
    navigateTo(buildUrl(`/${CONFIRM}`, { module: 'pintuan', order_api, param }))
    // The confirmation from the cart stays in the document beneath the new one, so both have to be
    // there and idle before the tap.
    await until(() => app.root.querySelectorAll(PAY).length === 2)
    await until(() => app.root.querySelectorAll(`${PAY}[aria-busy=true]`).length === 0)
    app.trouble(expected, 'refused')
    await app.tap('去付款')
    // Finds the order by fields of its form, not by its route, so that an order sent to a wrong
    // route is found and fails the comparison below.
    const asked = await until(() =>
      app.asked.findLast((one) => one.form.has('form_id') && one.form.has('memo')),
    )
    expect(asked.route).toBe(expected)
    expect(app.sent(CART_LIST).at(-1)).toMatchObject({ checked: '1', module })
    expect(asked.form.get('invite_code')).toBe('110086')
    // The link gives `{}` as the address; the page's own value must win, while `invite_code`,
    // which the page does not set itself, comes through.
    expect(asked.form.get('user_consignee')).toContain('林小满')
  })
})

test('a link to a purchase that the app does not know says so, and orders nothing of the shop', async () => {
  const app = await confirm([MANGO])
  const before = app.asked.length
  const order_api = 'app.bargain_order/order/create'
  navigateTo(buildUrl(`/${CONFIRM}`, { module: 'bargain', order_api }))
  await app.see('无法打开此链接')
  await app.settled()
  // The checkout of the shop is not even read. Falling back to it would offer the mango for sale
  // under a link that promised something else.
  expect(app.asked.slice(before).filter(({ route }) => route === CART_LIST)).toEqual([])
  await app.tap('查看订单')
  await app.onPage(ORDERS)
})

test("`param` adds plain fields only, after the page's own", async () => {
  const app = await confirm([MANGO])
  // The plain values are 9, `x` or an address that starts with `x`, so the pattern below
  // recognises one that slips through, also from a nested record or a list. The names include
  // brackets, a dot, a leading space and fields that the page or the mall uses itself.
  const hostile = {
    'user_consignee[id]': 9,
    'memo[16]': 'x',
    'user.consignee': 'x',
    ' memo': 'x',
    nested: { id: 9 },
    list: [9],
    email: 'x@example.com',
    user_voucher_sn: 'x',
    module: 'x',
    store_id: 9,
    amount: '9',
  }
  navigateTo(buildUrl(`/${CONFIRM}`, { param: JSON.stringify({ ...hostile, pt_group_id: 0 }) }))
  await until(() => app.root.querySelectorAll(PAY).length === 2)
  await app.settled()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  const sent = [...app.create()!]
  expect(sent.filter(([, value]) => /^(9|x|x@.*)$/.test(value))).toEqual([])
  const names = sent.map(([name]) => name)
  // The zero is sent and not dropped as empty, and it follows directly after `redpacket_id`, so
  // the added field cannot come before one of the page's own.
  expect(sent[names.indexOf('redpacket_id') + 1]).toEqual(['pt_group_id', '0'])
})

test('an order that is collected needs no address', async () => {
  const app = await confirm([MANGO], {
    mall: ({ subjects }) => {
      for (const address of subjects.addresses.of(LIN)) subjects.addresses.remove(LIN, address.id)
    },
  })
  await app.tap('去付款')
  // With no address left and no pickup chosen the order stops in the page, with a short notice.
  await until(() => app.root.querySelector('[role=status]')?.textContent?.includes('请选择收货地址'))
  expect(app.create()).toBeUndefined()
  await app.tap(app.root.querySelector<HTMLElement>('[role=switch][aria-label=自提]')!)
  await app.see('自提门店')
  await app.settled()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  // The order names a store and no address at all.
  expect(app.orders()).toMatchObject([{ storeId: 503, address: undefined }])
})

test('the price is counted for the pickup store that the order names', async () => {
  const app = await confirm([SHOES], {
    mall: ({ subjects }) => {
      // Two pairs go into the cart, so the specification must have more than one in stock.
      const { spec } = subjects.catalogue.article(101)!.skus.find((sku) => sku.stock > 1)!
      subjects.carts.add(LIN, 'cart', 101, spec, 2)
    },
    network: (net) => net.answer('app.order/order/store_list', (reply) => void reply.data.reverse()),
  })
  // Holds the list of stores back while the switch already has the price counted, so a store can
  // be filled in after that count.
  const release = app.hold('app.order/order/store_list')
  await app.tap(app.root.querySelector<HTMLElement>('[role=switch][aria-label=自提]')!)
  await app.settled()
  release()
  await app.settled()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  const counted = app.sent('app.order/order/count_buy_total').map((form) => form.self_pickup_seller)
  // The price was counted for three different values along the way. The order must carry the value
  // of the last count, which gave the price on screen.
  expect(new Set(counted).size).toBe(3)
  expect(app.create()!.get('self_pickup_seller')).toBe(counted.at(-1))
})

test('gift cards for everything leave nothing to pay, and can be taken back', async () => {
  const app = await confirm([SOAP], {
    mall: ({ subjects }) => {
      subjects.carts.add(LIN, 'cart', 151, subjects.catalogue.article(151)!.skus[0]!.spec, 1)
    },
  })
  const former = app.price()
  await app.tap('填写礼品卡')
  await app.type('请输入兑换码', 'WRONG')
  await app.tap('确认兑换')
  await app.see('兑换码无效或不适用于该商品')
  await app.type('请输入兑换码', 'GIFT2001')
  await app.tap('确认兑换')
  await app.see('礼品卡 (1)')
  await app.settled()
  expect(app.price()).toBe('¥6.00')
  expect(app.find(/积分抵现/)).toBeUndefined()

  await app.tap('礼品卡 (1)')
  await app.tap('删除')
  await app.gone('礼品卡 (1)')
  await app.settled()
  await app.see(/积分抵现/)
  // With the card gone the offer of points returns, but they are no longer in use. Switching them
  // on again restores the former price.
  expect(app.price()).not.toBe(former)
  await app.tap(/^用.*积分抵现/)
  await until(() => app.price() === former)
})

test('a gift card for goods without a specification names them as the mall does', async () => {
  const app = await confirm([SOAP], {
    mall: ({ subjects }) => {
      subjects.carts.add(LIN, 'cart', 151, subjects.catalogue.article(151)!.skus[0]!.spec, 1)
    },
  })
  // Takes effect for the confirmation opened next; the first one has read the line with its
  // specification.
  app.answer(CART_LIST, ({ data: [group] }) => void (group.items[0].items[0].spec = null))
  navigateTo(`/${CONFIRM}`)
  await until(() => app.root.querySelectorAll(PAY).length === 2)
  await app.tap('填写礼品卡')
  await app.type('请输入兑换码', 'GIFT2001')
  await app.tap('确认兑换')
  // Waits for a checkout request that carries the card; an empty list gives undefined, which keeps
  // `until` going.
  const [card] = await until(() => {
    const cards = JSON.parse(app.sent(CART_LIST).at(-1)!.gift_voucher_ids!) as object[]
    return cards.length ? cards : undefined
  })
  // Null has to stay null: an empty text in its place might not match the line in the mall.
  expect(card).toMatchObject({ goods_id: 151, spec: null })
})

test('what was picked and typed stays when the page is shown again, or opens anew', async () => {
  const app = await confirm([COFFEE])
  const { addresses } = app.shop.subjects
  const other = addresses.of(LIN).find((address) => !address.isDefault && address.provinceId !== 460_000)!
  await app.type('请填写备注', '放在门口')
  await app.tap(/林小满/)
  await app.tap(new RegExp(`^浙江.*${other.street}`))
  await app.onPage(CONFIRM)
  await app.see(new RegExp(other.street))

  await historySettled()
  history.back()
  // Back to the cart and forward again opens the confirmation once more, where the reply proposes
  // the default address and an empty memo. What the shopper chose has to win.
  await app.onPage('pages/cart/cart/cart')
  history.forward()
  await app.onPage(CONFIRM)
  await app.settled()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  const [order] = app.orders()
  expect(order).toMatchObject({ memo: '放在门口', address: { text: expect.stringContaining(other.street) } })
})

/**
 * Opens the confirmation for two pairs of shoes. They are put into the cart before the page opens,
 * and `prepare` runs after that, so it can change the mall with the goods already in place.
 */
const confirmShoes = (prepare?: (shop: MallApp) => void, network?: (net: Network) => void) =>
  confirm([SHOES], {
    network,
    mall(shop) {
      const { catalogue, carts } = shop.subjects
      const { spec } = catalogue.article(101)!.skus.find((sku) => sku.stock > 1)!
      carts.add(LIN, 'cart', 101, spec, 2)
      prepare?.(shop)
    },
  })
const giveShoeCoupon = ({ subjects: { vouchers } }: MallApp) =>
  void vouchers.give(LIN, vouchers.offers.get(407)!)
type App = Awaited<ReturnType<typeof confirm>>
const pickupSwitch = (app: App) => app.root.querySelector<HTMLElement>('[role=switch][aria-label=自提]')!
/**
 * Sheets may stay in the document while hidden, also those of a page beneath; a hidden one has no
 * height. This needs an environment that really lays out the page.
 */
const openSheet = (app: App) =>
  [...app.root.querySelectorAll<HTMLElement>('.sheet')].find((one) => one.offsetHeight)

describe('a reply that comes late', () => {
  const VOUCHERS = 'app.order/order/voucher_list'
  const STORES = 'app.order/order/store_list'

  test('shows the coupons of the row that was tapped last', async () => {
    const app = await confirmShoes(giveShoeCoupon)
    const rows = ['商品优惠', '店铺优惠']
    // Lists come with a default coupon; without one they are asked for.
    app.answer(CART_LIST, ({ data: [group] }) => {
      // Takes the default coupons off the seller and the goods, so a tap on either row has to ask
      // the mall for its list.
      for (const choice of [group, group.items[0]]) delete choice.default_voucher
    })
    navigateTo(`/${CONFIRM}`)
    await until(() => app.root.querySelectorAll(PAY).length === 2)
    await app.settled()
    const release = app.hold(VOUCHERS)
    await app.tap(rows[0]!)
    // The second tap comes while the replies are held. The list for the first row arrives after
    // the sheet of the second is open, and must not replace its contents.
    await app.tap(rows[1]!)
    const sheet = await until(() => openSheet(app))
    const shown = sheet.textContent
    release()
    await app.answered()
    expect(openSheet(app)!.textContent).toBe(shown)
  })

  test.each([
    ['stays the one on screen', true, '黄龙店'],
    ['comes where there was none', false, '南京东路店'],
  ])('the pickup store %s when one goes on meanwhile', async (_, hasDefault, shown) => {
    const app = await confirmShoes()
    // Deletes the default store in the second case alone. Then the first of the reversed list is
    // filled in, while in the first case the default stands, whatever the list begins with.
    app.answer(CART_LIST, ({ data: [group] }) => void (hasDefault || delete group.default_store))
    app.answer(STORES, (reply) => void reply.data.reverse())
    navigateTo(`/${CONFIRM}`)
    await until(() => app.root.querySelectorAll(PAY).length === 2)
    await app.settled()
    const release = app.hold(STORES)
    // Takes the last switch because the earlier confirmation, with its own switch and text field,
    // is still in the document.
    await app.tap([...app.root.querySelectorAll<HTMLElement>('[role=switch][aria-label=自提]')].at(-1)!)
    await app.tap([...app.root.querySelectorAll('textarea')].at(-1)!)
    release()
    await app.settled()
    await app.see(shown)
  })

  test.each<[string, string, (app: App) => Promise<void>]>([
    ['coupons', VOUCHERS, (app) => app.tap('店铺优惠')],
    ['stores', STORES, (app) => app.tap('自提门店')],
  ])(
    'opens no sheet of %s over an order that is on its way, nor after its refusal',
    async (_, route, ask) => {
      const app = await confirmShoes()
      app.answer(CART_LIST, ({ data: [group] }) => {
        delete group.default_voucher
        Object.assign(group, { is_self_pickup: 1 })
      })
      navigateTo(`/${CONFIRM}`)
      await until(() => app.root.querySelectorAll(PAY).length === 2)
      await app.settled()
      const showList = app.hold(route)
      // The shopper asks for the list and, as it does not come, orders without waiting for it.
      await ask(app)
      const answer = app.hold(CREATE)
      app.trouble(CREATE, 'refused')
      await app.tap('去付款')
      await until(() => app.creates())
      // The list arrives while the order is on its way. A sheet that opened now would invite
      // choices that the order no longer takes up.
      showList()
      await app.answered()
      expect(openSheet(app)).toBeUndefined()
      // Going back has no effect either while the outcome is open.
      await browserBack()
      expect(app.page()).toBe(CONFIRM)
      answer()
      await app.see('refused for a test')
      await app.settled()
      // The late list is forgotten for good; the refusal gives the page back but does not bring
      // the sheet up.
      expect(openSheet(app)).toBeUndefined()
    },
  )
})

describe('what has changed in the mall since', () => {
  const use = (shop: MallApp, kind: 'voucher' | 'red packet', isIt: (offer: { id: number }) => boolean) => {
    // Changes the mall behind the page's back, as if the voucher had been spent in another window.
    for (const held of shop.subjects.vouchers.heldBy(LIN, kind)) if (isIt(held.offer)) held.state = 'used'
  }

  async function order(app: App): Promise<void> {
    // Notes the price before the one tap that must suffice, and then holds the charge against it.
    const agreed = app.price()
    await app.tap('去付款')
    await app.onPage(CASHIER)
    expect(app.charged()).toBe(agreed)
  }

  test('a coupon for goods that was used elsewhere is gone with the first tap, and another total shown', async () => {
    const app = await confirmShoes(giveShoeCoupon)
    await app.see('- ¥15.00')
    const former = app.price()
    use(app.shop, 'voucher', ({ id }) => id === 407)
    await app.tap('去付款')
    await app.see(/^商品或价格有变化/)
    await app.settled()
    // The tap read the checkout again, found the coupon gone and showed the new total without
    // sending an order.
    expect([app.creates(), app.price() === former]).toEqual([0, false])
    await order(app)
  })

  test('a coupon whose row has gone is let go of, also where the mall counts no price with it', async () => {
    const app = await confirmShoes(giveShoeCoupon)
    const held = app.shop.subjects.vouchers.heldBy(LIN, 'voucher').find(({ offer }) => offer.id === 407)!
    held.state = 'used'
    // Answers a count that names the spent coupon with an empty record, which has no total. Other
    // counts get undefined here and keep the mall's reply. The retry succeeds only if the page has
    // stopped sending the coupon.
    app.answer('app.order/order/count_buy_total', (_, form) =>
      [...form.values()].includes(held.sn) ? {} : undefined,
    )
    await app.tap('去付款')
    await app.tap('重试')
    await app.settled()
    await order(app)
  })

  // Leaves the total as the mall counted it, coupons deducted, but removes the list that says
  // which ones were.
  const listNoCoupons = ({ answer }: Network) =>
    void answer('app.order/order/count_buy_total', ({ cart_total: total }) => void delete total.voucher_info)

  test('a coupon that the mall takes off without listing it is in the order, also at another price and after a lost try', async () => {
    const app = await confirmShoes(giveShoeCoupon, listNoCoupons)
    // Adds ¥1.00 to each pair, so the total changes and has to be shown before the order.
    app.shop.subjects.catalogue.article(101)!.skus.forEach((sku) => (sku.price += 100))
    await app.tap('去付款')
    await app.see(/^商品或价格有变化/)
    await app.settled()
    app.trouble('app.order/order/create', 'down')
    await app.tap('去付款')
    await app.see(/没有收到结果/)
    await app.settled()
    await order(app)
    // The 4500 cents, ¥45.00, show that the coupons stayed in the order although no count ever
    // listed them.
    expect(app.orders()).toMatchObject([{ amounts: { vouchers: 4500 } }])
  })

  test('a coupon that the mall does not list holds up no more than one order once it was used elsewhere', async () => {
    const app = await confirmShoes(giveShoeCoupon, listNoCoupons)
    use(app.shop, 'voucher', () => true)
    await app.tap('去付款')
    await app.see(/^商品或价格有变化/)
    await app.settled()
    await app.tap('去付款')
    // Without the list the page cannot see by itself that the coupon is spent; it learns of it
    // when the mall refuses the order. It must then let go of the coupon, so that the next tap
    // goes through.
    await app.see(/^所选优惠券已失效/)
    await app.settled()
    await order(app)
  })

  test.each([
    ['another one', '立即使用', 1],
    ['none', '不使用红包', 0],
  ])('after a refusal the red packet in the order is still %s', async (_, choice, packets) => {
    const app = await confirmShoes(({ subjects: { vouchers } }) => {
      const [held] = vouchers.heldBy(LIN, 'red packet')
      // Copies the packet that LIN holds, with another id and ¥1.00 as its amount, to have a
      // second one to choose.
      vouchers.give(LIN, { ...held!.offer, id: 1, amount: 100 })
    })
    await app.tap('红包')
    await app.tap(choice)
    await app.settled()
    const agreed = app.price()
    // Choosing a packet leaves the sheet open over the pay button; choosing none closes it.
    if (packets) await app.tap('关闭')
    app.trouble(CREATE, 'refused')
    await app.tap('去付款')
    await app.see('refused for a test')
    await app.settled()
    // After the refusal the page is brought up to date, and the packet that the mall proposes must
    // not take the place of the shopper's choice.
    expect(app.price()).toBe(agreed)
    await order(app)
    expect(app.orders().filter(({ amounts }) => amounts.redPacket)).toHaveLength(packets)
  })

  test('a red packet that was used elsewhere, and a store that hands out nothing any more, hold up one order', async () => {
    const app = await confirmShoes()
    await app.tap(pickupSwitch(app))
    await app.settled()
    use(app.shop, 'red packet', () => true)
    await app.tap('去付款')
    await app.see(/^所选红包已失效/)
    await app.gone('红包')
    await app.settled()

    // The refused order tells which store was chosen for seller 11. That store stops handing out
    // goods, so the next order is refused for another reason.
    const chosen = JSON.parse(app.create()!.get('self_pickup_seller')!) as Record<string, number>
    app.shop.subjects.stores.all.get(chosen[11]!)!.pickup = false
    await app.tap('去付款')
    await app.see('该门店不支持自提')
    await app.gone('自提门店')
    await app.settled()
    await order(app)
    // A `storeId` of 0 means that nothing is collected: the pickup was let go of after the
    // refusal.
    expect(app.orders()).toMatchObject([{ storeId: 0 }])
  })
})

test('a coupon that is good for several sellers or goods is sent once, for where it was chosen last', async () => {
  const app = await confirm([MANGO, BAG], {
    network(net) {
      const voucher = { sn: 'V1', name: 'Autumn', reduce_amount: 5, reduce_limit: 0 }
      net.answer(CART_LIST, ({ data }) => {
        // Both sellers get the same voucher as their default, with one serial number. Sending it
        // for both would use it twice.
        for (const group of data)
          Object.assign(group, { has_voucher: 1, default_voucher: voucher, voucher_list: [voucher] })
      })
    },
  })
  const serials = () =>
    Object.entries(app.sent('app.order/order/count_buy_total').at(-1)!).filter(([name]) =>
      name.startsWith('user_voucher_sn'),
    )
  expect(serials().map(([, sn]) => sn)).toEqual(['V1'])
})

describe('a red packet that is chosen while the price is being counted', () => {
  const COUNT = 'app.order/order/count_buy_total'

  test.each([
    ['slow', '不使用红包', '未使用', 0],
    ['down', '不使用红包', '未使用', 0],
    ['slow', '立即使用', '- ¥1.00', 100],
    ['down', '立即使用', '- ¥1.00', 100],
  ])('holds where the mall is %s: %s', async (trouble, choice, shown, amount) => {
    const app = await confirm([MANGO], {
      mall({ subjects: { vouchers } }) {
        const [held] = vouchers.heldBy(LIN, 'red packet')
        vouchers.give(LIN, { ...held!.offer, id: 1, amount: 100 })
      },
    })
    // Either call returns a function that ends the trouble, so both cases go on in the same way.
    const release = trouble === 'slow' ? app.hold(COUNT) : app.trouble(COUNT, 'down')
    await app.tap(/^用.*积分抵现/)
    if (trouble === 'down') await app.see('重试')
    await app.tap('红包')
    await app.tap(choice)
    release()
    // Looked for twice: as soon as the mall answers again, and once more when the counting is
    // over, as a late count could bring back the packet that the mall proposes.
    await app.see(shown)
    await app.settled()
    await app.see(shown)
    if (amount) await app.tap('关闭')
    const agreed = app.price()
    await app.tap('去付款')
    await app.onPage(CASHIER)
    expect(app.charged()).toBe(agreed)
    expect(app.orders()[0]!.amounts.redPacket).toBe(amount)
  })
})

test('a double tap on the bin of a gift card removes one', async () => {
  const app = await confirm([SOAP], {
    mall({ subjects }) {
      // Two pieces of soap, so that both gift cards find something to pay for.
      subjects.carts.add(LIN, 'cart', 151, subjects.catalogue.article(151)!.skus[0]!.spec, 2)
      subjects.coupons.addGiftCard('GIFT2002', 151)
    },
  })
  for (const code of ['GIFT2001', 'GIFT2002']) {
    await app.tap('填写礼品卡')
    await app.type('请输入兑换码', code)
    await app.tap('确认兑换')
    // The form must have closed before the next round, or the second code would go into the field
    // of the first.
    await app.gone('请输入兑换码')
    await app.settled()
  }
  await app.tap('礼品卡 (2)')
  const secondTap = startDoubleTap(await app.see('删除'))
  await app.see('礼品卡 (1)')
  // After the first card has gone, the bin of the other one may lie under the finger. The second
  // tap of the pair must not remove that card as well.
  secondTap(await app.see('删除'))
  await app.settled()
  await app.see('礼品卡 (1)')
})

describe('a confirmation that opens anew', () => {
  async function choose(app: App, ...taps: (string | RegExp | HTMLElement)[]): Promise<void> {
    for (const target of taps) {
      await app.tap(target)
      // Each choice may start a recount, which the next tap should not run into.
      await app.settled()
    }
  }

  async function reopen(app: App): Promise<void> {
    await historySettled()
    history.back()
    await app.onPage('pages/cart/cart/cart')
    history.forward()
    await app.onPage(CONFIRM)
    await app.settled()
  }

  test.each([
    ['another voucher', '立即使用', 1000],
    ['no voucher', '不使用优惠券', 0],
  ])('keeps the pickup store, the points left unused and %s', async (_, voucher, vouchers) => {
    const app = await confirmShoes()
    // Makes every choice differ from what the mall proposes, so one that is lost on the way
    // changes the price or the order.
    await choose(app, pickupSwitch(app), '自提门店', '湖滨店', /^用.*积分抵现/, '店铺优惠', voucher)
    const agreed = app.price()
    await reopen(app)
    expect(app.price()).toBe(agreed)
    await app.tap('去付款')
    await app.onPage(CASHIER)
    expect(app.charged()).toBe(agreed)
    expect(app.orders()).toMatchObject([{ storeId: 502, amounts: { points: 0, vouchers } }])
  })

  test('keeps the memo when the app starts again without the mall', async () => {
    const app = await confirmShoes()
    await app.type(app.root.querySelector('textarea')!.placeholder, 'Ring twice')
    await historySettled()
    // Fails all requests until `back` is called, and `resetHttp` clears what the app's requests
    // have kept, as at a fresh start.
    const back = app.trouble('*', 'down', Infinity)
    resetHttp()
    history.back()
    await app.onPage('pages/cart/cart/cart')
    history.forward()
    await app.onPage(CONFIRM)
    // No price can come while the mall is away, so the test waits for the failed requests alone.
    await app.answered()
    back()
    await app.tap('重试')
    await app.settled()
    // The memo was kept apart from the checkout, whose first reading failed, and is filled in once
    // a retry brings the goods.
    expect(app.root.querySelector('textarea')!.value).toBe('Ring twice')
  })

  test('drops a voucher and a pickup that the mall no longer offers', async () => {
    const app = await confirmShoes()
    const proposed = app.price()
    await choose(app, pickupSwitch(app), '店铺优惠', '立即使用')
    expect(app.price()).not.toBe(proposed)
    app.answer(CART_LIST, (cart) => {
      cart.self_pickup = 0
      // Cuts the list down to its first voucher, so the one chosen above is no longer on offer.
      cart.data[0].voucher_list.length = 1
    })
    await reopen(app)
    await app.tap('去付款')
    await app.onPage(CASHIER)
    // With voucher and pickup dropped the page is back at the mall's proposal, and the charge at
    // the price that was shown first.
    expect(app.charged()).toBe(proposed)
    expect(app.orders()).toMatchObject([{ storeId: 0 }])
  })
})
