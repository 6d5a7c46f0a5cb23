/*
 * Tests buying in the mall, from the price to the refund, by calling its routes as the app would.
 * Each test gets a new mall with LIN signed in; `ask` returns the whole reply, while `get` insists
 * on success and returns the data. A purchase runs through `buyNow` or checked cart lines, then
 * `choices` for the form, then `create` and a payment. Tests reach into `shop.subjects` to set up
 * cases and to check stock, ledger and states. The helpers read the shared `shop` and `token` when
 * called, so assigning `token` changes who asks.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { createMall, type MallApp } from '@mall/app'
import type { Form } from '@mall/core/form'
import { placeOrder } from '@mall/commerce/seed'
import { afterSales, groupBuying, wallet } from '@mall/modules'
import { REFUND_ONLY, reasons } from '@mall/modules/after-sales/cases'
import { placeGroupOrder } from '@mall/modules/group-buying/sample-orders'
import { exchange } from '@mall/modules/points-mall/sample-orders'
import { scorePayout } from '@mall/modules/wallet/score-withdrawal'
import { LIN, ZHOU } from '@mall/people/seed'
import { FREIGHT, price, type PricedLine, type Pricing } from '@mall/commerce/pricing'

const ORIGIN = 'https://mall.example'
const MINUTE = 60_000

let shop: MallApp
let token: string
beforeEach(() => {
  shop = createMall({ drawing: async () => new Uint8Array() })
  token = shop.mall.signIn(LIN)
})

async function ask(route: string, form: Form = {}) {
  // The form is spread last, so it can replace the token or the session. Otherwise all requests
  // share one session, also after another user has signed in.
  const reply = await shop.mall.answer(route, { token, sess_id: 'phone', ...form }, ORIGIN)
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  return reply as { errcode: number; message: string; data: any }
}

/** The same, for requests that must succeed. */
async function get(route: string, form: Form = {}) {
  const reply = await ask(route, form)
  // Carries the route and the mall's message into the failure, which would otherwise show just a
  // number.
  expect(reply, `${route}: ${reply.message}`).toMatchObject({ errcode: 0 })
  return reply.data
}

const firstSku = (id: number) => shop.subjects.catalogue.article(id)!.skus[0]!
/**
 * Looks the stock up on each call, so calls before and after an order can be compared.
 */
const stockOf = (id: number) => firstSku(id).stock

/**
 * Puts an article up for checkout. The form for `create` names no goods, so this call, or checking
 * lines in the cart, has to come first. Without a `spec` it takes the article's first one.
 */
async function buyNow(articleId: number, num = 1, spec = firstSku(articleId).spec) {
  await get('app.order/cart/buy_now', { goods_id: String(articleId), spec, num: String(num) })
}

/**
 * Builds the form with the address that the mall suggests for the cart. `more` comes last and can
 * replace the address or the module.
 */
async function choices(more: Form = {}): Promise<Form> {
  const { data: address } = await get('app.user/consignee/consignee_list', { id: '0', cart: '1' })
  return { user_consignee: JSON.stringify(address), module: 'order', ...more }
}

const create = async (form: Form) => ask('app.order/order/create', form)

/**
 * Places and pays the order directly in the model, without cart, checkout or provider.
 */
function paidOrder(subjects: MallApp['subjects']) {
  const order = placeOrder(subjects, LIN, [141, 148])
  subjects.payments.accept(LIN, [order.id])
  return order
}

describe('pricing', () => {
  // Amounts are whole cents. The default is one unit at 5000 from seller 7; the rows expect 5800
  // for it, so freight adds 800.
  const line = (more: Partial<PricedLine> = {}): PricedLine => {
    return { articleId: 1, sellerId: 7, spec: 'a', num: 1, price: 5000, score: 0, isPhysical: true, ...more }
  }
  // At 20,000 this line is past the limit for free freight, which the rows show to be reached at
  // 10,000 already.
  const other = line({ articleId: 2, sellerId: 8, spec: 'b', price: 20_000 })
  // Without a `sellerId` and with no articles listed it fits any goods. It takes 1000 off: 5000 −
  // 1000 + 800 freight = 4800.
  const voucher = { sn: 'v', articleIds: [], amount: 1000, limit: 0 }
  // A point is worth one cent: 120 points turn 5800 into 5680. They pay at most a fifth of the
  // goods, so 99,999 points take 1000 off 5000 and 4000 off 20,000, and freight stays whole.
  const points = { own: 0, use: false }

  // The numbers are the sellers' totals in the order of the lines. Vouchers stop at the price of
  // the goods, so 9000 off 5000 leaves the freight. A gift card comes off before a voucher's limit
  // is tested: two units less one leave 5000, short of 6000. Freight still goes by the value
  // before the card, so 5000 has none added. A red packet starts with the largest order and passes
  // its rest on: 20,100 clears the 20,000, and the last 100 turn 5800 into 5700.
  test.each<[string, Partial<Pricing>, number[]]>([
    ['freight below the limit', { lines: [line()] }, [5000 + FREIGHT]],
    ['no freight from the limit on', { lines: [line({ num: 2 })] }, [10_000]],
    ['no freight when collected', { lines: [line()], pickup: new Set([7]) }, [5000]],
    ['no freight for what is not sent', { lines: [line({ isPhysical: false })] }, [5000]],
    ['each seller for itself', { lines: [line(), other] }, [5000 + FREIGHT, 20_000]],
    [
      'a voucher of one seller',
      { lines: [line(), other], vouchers: [{ ...voucher, sellerId: 8 }] },
      [5800, 19_000],
    ],
    [
      'a voucher for certain goods',
      { lines: [line(), other], vouchers: [{ ...voucher, articleIds: [2] }] },
      [5800, 19_000],
    ],
    ['a limit just reached', { lines: [line()], vouchers: [{ ...voucher, limit: 5000 }] }, [4800]],
    ['a limit just missed', { lines: [line()], vouchers: [{ ...voucher, limit: 5001 }] }, [5800]],
    [
      'one voucher for each seller',
      { lines: [line()], vouchers: [voucher, { ...voucher, sn: 'w' }] },
      [4800],
    ],
    ['a voucher above the price', { lines: [line()], vouchers: [{ ...voucher, amount: 9000 }] }, [FREIGHT]],
    [
      'a gift card for one unit of two',
      { lines: [line({ num: 2 })], giftCards: [{ sn: 'g', articleId: 1, spec: 'a' }] },
      [5000],
    ],
    [
      'a gift card that takes the goods below a limit',
      {
        lines: [line({ num: 2 })],
        giftCards: [{ sn: 'g', articleId: 1, spec: 'a' }],
        vouchers: [{ ...voucher, limit: 6000 }],
      },
      [5000],
    ],
    ['few points', { lines: [line()], points: { own: 120, use: true } }, [5680]],
    ['points up to a fifth', { lines: [line(), other], points: { own: 99_999, use: true } }, [4800, 16_000]],
    ['points left alone', { lines: [line()], points: { own: 120, use: false } }, [5800]],
    [
      'a red packet on the largest order',
      { lines: [line(), other], redPacket: { limit: 0, amount: 700 } },
      [5800, 19_300],
    ],
    [
      'a red packet above its order',
      { lines: [line(), other], redPacket: { limit: 0, amount: 20_100 } },
      [5700, 0],
    ],
    ['a red packet out of reach', { lines: [line()], redPacket: { limit: 5801, amount: 700 } }, [5800]],
  ])('%s', (_, order, expected) => {
    // The row's fields replace these empty defaults, so each row names just what it is about.
    const result = price({ lines: [], vouchers: [], giftCards: [], pickup: new Set(), points, ...order })
    expect(result.sellers.map((seller) => seller.total)).toEqual(expected)
    // No reduction may sit outside the sellers' own totals.
    expect(result.total).toBe(expected.reduce((sum, total) => sum + total, 0))
  })
})

describe('checkout', () => {
  test('what the confirmation shows is what is charged, whatever amounts the app sends', async () => {
    await buyNow(121)
    const cart = await get('app.order/cart/cart_list', { checked: '1', module: 'order' })
    const sn = cart.data[0].default_voucher.sn
    const form = await choices({ user_voucher_sn: [sn], score_purchase_selected: '1' })
    const counted = (await get('app.order/order/count_buy_total', form)).cart_total
    expect(counted.voucher_info).toMatchObject([{ voucher_sn: sn, voucher_price: 10 }])
    const amount = counted.total_price
    // A later recount with other choices does not change what this amount leads to.
    await get('app.order/order/count_buy_total', await choices())
    // Asks with the amount from the first count, made with coupon and points, although a plain
    // count has been made since.
    const [packet] = (await get('app.order/order/red_packets_new', { amount })).data
    const shown = await get('app.order/order/pay_new', { user_red_packet_sn: packet.sn, amount })
    expect(Number(shown.total_price)).toBe(Number(counted.total_price) - Number(packet.reduce_amount))

    // The app claims 5000 off here. The order must still cost what `pay_new` showed, so the
    // claimed amount may not count.
    const redPacket = { redpacket_id: String(shown.redpack_id), redpacket_amount: '5000' }
    const { order_ids } = (await create({ ...form, ...redPacket })).data
    expect((await get('app.order/order/pay', { id: order_ids.map(String) })).total_price).toBe(
      shown.total_price,
    )
  })

  test('a coupon for all sellers goes to the one where it was chosen last', async () => {
    const { carts } = shop.subjects
    // The articles belong to two sellers, so the cart answers with two groups that each offer the
    // coupon.
    const lines = [121, 151].map((id) => carts.add(LIN, 'cart', id, firstSku(id).spec, 2))
    await get('app.order/cart/set_cart_status', { id: lines.map(({ id }) => String(id)) })
    const { data: groups } = await get('app.order/cart/cart_list', { checked: '1', module: 'order' })
    const sns: string[] = groups.map(
      (group: { voucher_list: { sn: string; name: string }[] }) =>
        group.voucher_list.find(({ name }) => name === '全场通用券')!.sn,
    )
    // Tries both orders of choosing: the entry that stands last in the list gets the 10 off and
    // the one before it gets 0, whichever seller it belongs to.
    for (const user_voucher_sn of [sns, sns.toReversed()]) {
      const { voucher_info } = (
        await get('app.order/order/count_buy_total', await choices({ user_voucher_sn }))
      ).cart_total
      const taken = voucher_info.map((one: { voucher_sn: string; voucher_price: number }) => [
        one.voucher_sn,
        one.voucher_price,
      ])
      expect(taken).toEqual([
        [user_voucher_sn[0], 0],
        [user_voucher_sn[1], 10],
      ])
    }
  })

  test('no coupon and no red packet is offered where nothing is to pay', async () => {
    await buyNow(151)
    const { exchange_sn } = await get('app.order/order/gift_exchange_check', {
      exchange_code: 'GIFT2001',
      goods_id: '151',
    })
    // Gives a copy of the offer without its lower limit, so that a low price alone cannot rule the
    // coupon out.
    shop.subjects.vouchers.give(LIN, { ...shop.subjects.vouchers.offers.get(408)!, limit: 0 })
    const gift_voucher_ids = JSON.stringify([{ gift_code: exchange_sn, spec: firstSku(151).spec }])
    const vouchers = async (form: Form) =>
      (await get('app.order/order/voucher_list', { seller_id: '0', ...form })).data.length
    // The gift card covers the single unit in the checkout, which leaves nothing for a coupon to
    // reduce.
    expect([await vouchers({}), await vouchers({ gift_voucher_ids })]).toEqual([1, 0])
    const packets = async (amount: string) =>
      (await get('app.order/order/red_packets_new', { amount })).data.length
    expect([await packets('0.01'), await packets('0.00')]).toEqual([1, 0])
  })

  test('a checkout is ordered once; after that it is refused, and nothing is replayed', async () => {
    const before = stockOf(151)
    await buyNow(151, 2)
    const form = await choices({ form_id: 'tap-1' })
    // All three start before any has answered. The third has another `form_id` and is refused too,
    // so the checkout itself is used up and not just the form's id.
    const replies = await Promise.all([create(form), create(form), create({ ...form, form_id: 'tap-2' })])
    expect(replies.map((reply) => reply.errcode)).toEqual([0, 1, 1])
    const ids = replies[0].data.order_ids
    expect(ids).toHaveLength(1)
    expect(stockOf(151)).toBe(before - 2)
    expect((await ask('app.order/cart/cart_list', { checked: '1', module: 'order' })).errcode).toBe(1)

    await buyNow(151, 1)
    // The same form with the same `form_id` passes after a new `buyNow` and gives a new order, so
    // an old reply is not handed out again.
    expect((await get('app.order/order/create', form)).order_ids).not.toEqual(ids)
    // Two units from the first order and one from the second; the refused requests took none.
    expect(stockOf(151)).toBe(before - 3)
  })

  test('an order that is refused takes nothing', async () => {
    const { ledger } = shop.subjects
    const points = ledger.amount(LIN, 'points')
    await buyNow(151, 2)
    const form = await choices({ score_purchase_selected: '1' })
    // The JSON of an empty string, which stands for no address chosen.
    const noAddress = { ...form, user_consignee: '""' }
    expect(await create(noAddress)).toMatchObject({ errcode: 1, message: '请选择收货地址' })
    // Lowered after the two units were put up for checkout, so it is the creation that has to
    // notice.
    firstSku(151).stock = 1
    expect((await create(form)).errcode).toBe(1)
    expect([stockOf(151), ledger.amount(LIN, 'points')]).toEqual([1, points])
    // With the stock back the same form succeeds, so neither refusal has used up the checkout.
    firstSku(151).stock = 2
    expect((await create(form)).errcode).toBe(0)
  })

  test('the cart makes one order for each seller and keeps the other lines', async () => {
    const { data: tabs } = await get('app.order/cart/cart_list')
    const lines = tabs[0].items.flatMap((group: { items: object[] }) => group.items)
    // A set, because a seller with several lines still gets one order.
    const sellers = new Set(lines.map((line: { seller_id: number }) => line.seller_id))
    await get('app.order/cart/set_cart_status', { id: lines.map((line: { id: number }) => String(line.id)) })
    // Notes are keyed by the seller's id. Empty ones are filtered out below, so exactly one order
    // may carry the note.
    const memo = JSON.stringify({ 11: '请放门卫' })
    const { order_ids } = (await create(await choices({ memo }))).data
    expect(order_ids).toHaveLength(sellers.size)
    const orders = order_ids.map((id: number) => shop.subjects.orders.get(id))
    expect(orders.map((order: { memo: string }) => order.memo).filter(Boolean)).toEqual(['请放门卫'])
    const left = (await get('app.order/cart/cart_list')).data
    // Only the lines of the first tab were checked, so the virtual goods stay in the cart.
    expect(left.map((tab: { type: string }) => tab.type)).toEqual(['virtual'])
  })

  test('an order over nothing is paid at once', async () => {
    await buyNow(151, 1)
    const { exchange_sn } = await get('app.order/order/gift_exchange_check', {
      exchange_code: 'GIFT2001',
      goods_id: '151',
    })
    // The price sent along is the app's claim and must not count: the order still comes to 0.00.
    const cards = [{ goods_id: 151, gift_code: exchange_sn, spec: firstSku(151).spec, price: '0.01' }]
    // The card covers the goods and collecting them takes off any freight; together they bring the
    // total to nothing.
    const form = await choices({
      gift_voucher_ids: JSON.stringify(cards),
      self_pickup_seller: JSON.stringify({ 0: 504 }),
    })
    const reply = await create(form)
    expect(reply.data).toMatchObject({ paid: true })
    const done = await get('app.order/order/payment_done', {
      payment_notice_id: String(reply.data.payment_notice_id),
    })
    expect(done).toMatchObject({ status: true, order_info: { is_paid: 1, total_price: '0.00' } })

    await buyNow(151, 1)
    // The new `form_id` does not help, as the card was used up by the first order.
    expect((await create({ ...form, form_id: 'again' })).errcode).toBe(1)
  })
})

describe('payment', () => {
  // Leaves an order that waits for payment and returns its id as text, the way forms carry it.
  async function unpaid(articleId = 151) {
    await buyNow(articleId)
    const { order_ids } = (await create(await choices())).data
    return String(order_ids[0])
  }

  test('the balance pays once, and only after the pay password', async () => {
    const balance = () => shop.subjects.ledger.amount(LIN, 'balance')
    // The balance is read before the order is made, as array entries are evaluated in turn.
    const [before, id] = [balance(), await unpaid()]
    const pay = { id: [id], payment: 'balance' }
    // The refused attempt must cost nothing: the balance later is exactly `before` less one total.
    expect(await ask('app.order/order/order_pay', pay)).toMatchObject({
      errcode: 1,
      message: '请输入支付密码',
    })
    await get('app.user/account_manage/check_paypwd', { pay_password: '135790' })
    const first = await get('app.order/order/order_pay', pay)
    const { total } = shop.subjects.orders.get(Number(id)).amounts
    expect(first.paid).toBe(true)
    expect(balance()).toBe(before - total)

    // A repeat is refused, not charged.
    expect(await ask('app.order/order/order_pay', pay)).toMatchObject({ errcode: 1, message: '订单已支付' })
    expect(balance()).toBe(before - total)
    // The refusal carries the number of the payment that settled the order, so the app can go on
    // to its receipt.
    expect(await ask('app.order/order/pay', { id: [id] })).toMatchObject({
      errcode: 1,
      data: { payment_notice_id: first.payment_notice_id },
    })
    const next = await unpaid(152)
    // The receipt of one order is none for the other.
    expect(await ask('app.order/order/pay', { id: [id, next] })).toEqual({
      errcode: 1,
      message: expect.stringContaining('部分订单'),
      data: {},
    })
    // The app asks for the password once.
    expect((await get('app.order/order/order_pay', { ...pay, id: [next] })).paid).toBe(true)
  })

  test('a provider settles what it was handed; a failure leaves the order to pay', async () => {
    const id = await unpaid()
    const check = (notice: { payment_notice_id: number }) =>
      ask('app.order/order/check_pay', { payment_notice_id: String(notice.payment_notice_id) })
    const failing = await get('app.order/order/order_pay', { id: [id], payment: 'Aliapp' })
    // 90001 is the answer while the provider has not settled, 90003 the one after a failure, and 0
    // the one after success.
    expect((await check(failing)).errcode).toBe(90001)
    shop.subjects.payments.settle(failing.order_info, 'fail')
    expect((await check(failing)).errcode).toBe(90003)

    // A second payment can be opened for the same order, so the failed one has not closed it.
    const paying = await get('app.order/order/order_pay', { id: [id], payment: 'Unionpayapp' })
    // This provider hands out a record with the number `tn` and a link that carries it, whereas
    // the payment before was settled by `order_info` itself.
    expect(new URL(paying.order_info.wap_payjump).searchParams.get('order')).toBe(paying.order_info.tn)
    shop.subjects.payments.settle(paying.order_info.tn, 'ok')
    expect((await check(paying)).errcode).toBe(0)
    expect(shop.subjects.orders.get(Number(id)).state).toBe('to ship')
  })

  // Both payments are opened while the order is unpaid. The result follows the order and not the
  // single payment, so settling the first turns both.
  test('while one payment waits, another pays the order: both results say so', async () => {
    const id = await unpaid()
    const notices = [
      await get('app.order/order/order_pay', { id: [id], payment: 'Aliapp' }),
      await get('app.order/order/order_pay', { id: [id], payment: 'Aliapp' }),
    ]
    const results = () =>
      Promise.all(
        notices.map(async ({ payment_notice_id }) => {
          const form = { payment_notice_id: String(payment_notice_id) }
          const { status, order_info } = await get('app.order/order/payment_done', form)
          return [status, order_info.is_paid]
        }),
      )
    expect(await results()).toEqual([
      [false, 0],
      [false, 0],
    ])
    shop.subjects.payments.settle(notices[0].order_info, 'ok')
    expect(await results()).toEqual([
      [true, 1],
      [true, 1],
    ])
  })

  test('money that comes for an order already paid or closed goes to the balance, once', async () => {
    const { payments, ledger, orders } = shop.subjects
    const id = await unpaid()
    const notices = [
      await get('app.order/order/order_pay', { id: [id], payment: 'Aliapp' }),
      await get('app.order/order/order_pay', { id: [id], payment: 'Aliapp' }),
    ]
    const before = ledger.amount(LIN, 'balance')
    // Settles four times: the first pays the order, the second finds it paid and goes to the
    // balance, and the two repeats change nothing. The balance thus grows by one total.
    for (const { order_info } of [...notices, ...notices]) payments.settle(order_info, 'ok')
    expect(ledger.amount(LIN, 'balance') - before).toBe(orders.get(Number(id)).amounts.total)
  })

  test('nobody pays or sees the orders of others', async () => {
    const id = await unpaid()
    // The order belongs to LIN, and from here on ZHOU asks.
    token = shop.mall.signIn(ZHOU)
    for (const route of ['app.order/order/pay', 'app.user_order/order_info/order_info']) {
      // The payment route takes a list of ids, the other a single one. Both answer as if the order
      // did not exist.
      expect(await ask(route, { id: route.endsWith('pay') ? [id] : id })).toMatchObject({
        message: '订单不存在',
      })
    }
  })
})

describe('orders', () => {
  test('a passed deadline gives everything back', async () => {
    const { ledger, coupons } = shop.subjects
    await buyNow(151, 4)
    const { exchange_sn } = await get('app.order/order/gift_exchange_check', {
      exchange_code: 'GIFT2002',
      goods_id: '151',
    })
    const [voucher] = coupons.usable(LIN, 'voucher').filter(({ offer }) => offer.sellerId === 0)
    const [packet] = coupons.usable(LIN, 'red packet')
    const card = coupons.giftCard(exchange_sn)!
    // A snapshot of everything the order takes: stock, points, coupon, red packet and gift card.
    const state = () => [
      ...[stockOf(151), ledger.amount(LIN, 'points'), voucher!.state, packet!.state, card.used],
    ]
    const before = state()
    const form = await choices({
      user_voucher_sn: [voucher!.sn],
      redpacket_id: String(packet!.id),
      gift_voucher_ids: JSON.stringify([{ gift_code: exchange_sn, spec: firstSku(151).spec }]),
      score_purchase_selected: '1',
    })
    const id = String((await create(form)).data.order_ids[0])
    const taken = state()
    // Makes sure that each of the five has changed, or finding them unchanged at the end would
    // prove nothing.
    for (const [i, value] of taken.entries()) expect(value).not.toBe(before[i])

    // After 29 minutes the order can still be paid, and after 31 it is cancelled, so the deadline
    // lies between the two.
    shop.mall.moveClock(29 * MINUTE)
    await get('app.order/order/pay', { id: [id] })
    shop.mall.moveClock(2 * MINUTE)
    // No step cancels the order; reading it after the deadline is enough to find it cancelled.
    const { data: order } = await get('app.user_order/order_info/order_info', { id })
    expect(order).toMatchObject({ status: '已取消', pay_status: 0 })
    expect(state()).toEqual(before)
  })

  test('an order goes from payment to review, each step with what can be done', async () => {
    const { orders } = shop.subjects
    const { id } = placeOrder(shop.subjects, ZHOU, [101, 102])
    token = shop.mall.signIn(ZHOU)
    // Gives the status and the buttons in their order, so a button that moves fails the test as
    // well.
    const seen = async () => {
      const { data: order } = await get('app.user_order/order_info/order_info', { id: String(id) })
      return [order.status, order.operations.map((operation: { btn: string }) => operation.btn).join(' ')]
    }
    expect(await seen()).toEqual(['待付款', 'cancel pay'])
    shop.subjects.payments.accept(ZHOU, [id])
    expect(await seen()).toEqual(['待发货', 'after_service'])
    const [first, second] = orders.get(id).lines
    // Ships one of two lines: the order still waits for shipping, but its first parcel can be
    // followed already.
    orders.ship(orders.get(id), [first!.id])
    expect(await seen()).toEqual(['待发货', 'after_service logistics'])
    orders.ship(orders.get(id))
    expect(await seen()).toEqual(['待收货', 'after_service logistics do_delivery_verify'])

    const { data: parcels } = await get('app.user_order/order_handle/logistics', { id: String(id) })
    // Two shipments make two parcels, the second with just the line that was left.
    expect(parcels.map((parcel: { order_goods: object[] }) => parcel.order_goods.length)).toEqual([1, 1])
    const receive = 'app.user_order/order_handle/do_delivery_verify'
    // Goods can be received by parcel or, as further down, by line. The order moves on once both
    // lines have arrived.
    await get(receive, { delivery_notice_id: String(parcels[0].delivery_notice_id) })
    expect((await seen())[0]).toBe('待收货')
    // The form maps each line's id to itself as text.
    await get(receive, { order_goods_id: { [second!.id]: String(second!.id) } })
    expect(await seen()).toEqual(['待评价', 'logistics after_service complain repurchase comment'])
    for (const line of [first!, second!]) orders.reviewed(orders.get(id), line.id)
    expect((await seen())[0]).toBe('已完成')
  })

  test('the office shows orders as they are by now, and leads back to the one it acted on', async () => {
    // Without a form the second argument is undefined, which makes the request a plain GET.
    const office = (form?: Record<string, string>) =>
      shop.fetch(
        new Request(
          `${ORIGIN}/office`,
          form && { method: 'POST', body: new URLSearchParams(form).toString() },
        ),
      )
    const [late, paid] = [151, 152].map((id) => String(placeOrder(shop.subjects, LIN, [id]).id))
    // Cuts one order's row out of the page: from its id up to where the next row begins. An id
    // that is not on the page makes the test fail with an error.
    const row = async (id: string) =>
      (await (await office()).text()).split(`id="${id}"`)[1]!.split('class="row')[0]
    shop.subjects.payments.accept(LIN, [Number(paid)])
    expect(await row(late!)).toMatch('Unpaid')
    // Nobody touches the unpaid order; moving the clock past its deadline is what cancels it.
    await office({ action: 'clock', ms: String(31 * MINUTE) })
    expect(await row(late!)).toMatch('Cancelled')
    expect((await office({ action: 'ship', id: paid! })).headers.get('location')).toBe(`/office#${paid}`)
    expect(await row(paid!)).toMatch('Unreceived')
    // The goods are on their way already, so shipping again is a conflict and not a second parcel.
    expect((await office({ action: 'ship', id: paid! })).status).toBe(409)
  })

  test('a refund pays back what was paid, line by line or whole', async () => {
    const { ledger, orders, payments } = shop.subjects
    const order = placeOrder(shop.subjects, ZHOU, [141, 148])
    payments.accept(ZHOU, [order.id])
    const before = ledger.amount(ZHOU, 'balance')
    // A refund for one line pays its price and leaves the order to be shipped, as the other line
    // remains.
    orders.refund(order, [order.lines[0]!.id])
    expect(ledger.amount(ZHOU, 'balance') - before).toBe(order.lines[0]!.price)
    expect(order.state).toBe('to ship')
    // Refunds what is left. Both refunds together must come to the order's total, so the first
    // line is not paid back twice.
    orders.refund(order)
    expect(ledger.amount(ZHOU, 'balance') - before).toBe(order.amounts.total)
    expect(order.state).toBe('refunded')
  })

  test('a price with cents is paid and refunded to the cent', async () => {
    const { ledger, orders, payments, users } = shop.subjects
    // Ends LIN's membership, so that no member price changes the amount.
    users.get(LIN).vipUntil = 0
    const before = ledger.amount(LIN, 'balance')
    await buyNow(113)
    const id = (await create(await choices())).data.order_ids[0]
    const { order_info } = await get('app.order/order/order_pay', {
      id: [String(id)],
      payment: 'Unionpayapp',
    })
    payments.settle(order_info.tn, 'ok')
    // The refund returns its amount in cents, here 40.80.
    expect(orders.refund(orders.get(id))).toBe(4080)
    // The provider took the payment, so the balance was untouched until the refund, which goes
    // there.
    expect(ledger.amount(LIN, 'balance') - before).toBe(4080)
  })

  // Each row sets up a case and returns the step that gives the money or points back. Two steps
  // are needed because the ledger may fail only for the second.
  test.each<[string, (subjects: MallApp['subjects']) => () => unknown]>([
    [
      'a refund',
      (subjects) => {
        const order = paidOrder(subjects)
        return () => subjects.orders.refund(order)
      },
    ],
    [
      'an after-sales refund',
      (subjects) => {
        const { cases } = subjects.use(afterSales)
        const order = paidOrder(subjects)
        const one = cases.add({ order, line: order.lines[0]!, kind: REFUND_ONLY, reason: reasons[0]! })
        return () => cases.agree(one)
      },
    ],
    [
      'a group that runs out',
      (subjects) => {
        const groups = subjects.use(groupBuying)
        const { id } = placeGroupOrder(subjects, LIN, 171)
        subjects.payments.accept(LIN, [id])
        // The order is paid before the group fails, so that there is money to give back; the group
        // is found through the order.
        return () => groups.fail(groups.of(subjects.orders.get(id))!)
      },
    ],
    [
      'a cancelled order',
      (subjects) => {
        const order = exchange(subjects, [804])
        return () => subjects.orders.cancel(order)
      },
    ],
    [
      'a refused withdrawal',
      (subjects) => {
        const { cards, withdrawals } = subjects.use(wallet)
        const { id } = withdrawals.file(cards.of(LIN)[0]!, scorePayout(100))
        return () => withdrawals.refuse(id)
      },
    ],
  ])('%s whose money does not move can be tried again', (_, prepare) => {
    const { ledger } = shop.subjects
    const giveBack = prepare(shop.subjects)
    // Adds balance and points, since the rows do not all pay back in the same one.
    const owned = () => ledger.amount(LIN, 'balance') + ledger.amount(LIN, 'points')
    const before = owned()
    // Fails the first booking alone, and comes after `prepare`, whose own bookings must go
    // through. The next call reaches the real ledger.
    vi.spyOn(ledger, 'add').mockImplementationOnce(() => {
      throw new Error('The ledger refuses')
    })
    expect(giveBack).toThrow('The ledger refuses')
    expect(owned()).toBe(before)
    // The same step has to work now. A case marked as done before its booking failed would refuse
    // here or pay nothing.
    giveBack()
    expect(owned()).toBeGreaterThan(before)
  })

  test('1,000 orders can be paged through while orders come and go', async () => {
    // Enough for the 1000 orders and for one more on each page.
    firstSku(148).stock = 5000
    const ids = Array.from({ length: 1000 }, () => placeOrder(shop.subjects, ZHOU, [148]).id)
    token = shop.mall.signIn(ZHOU)
    const seen: number[] = []
    let last = 1
    const gone = new Set<number>()
    for (let page = 1; page <= last; page++) {
      const { data } = await get('app.user_order/order_info/order_list', {
        type: '1',
        order_type: 'goods',
        page: String(page),
      })
      // The app takes an empty page for the end.
      expect(data.data).not.toEqual([])
      seen.push(...data.data.map((order: { id: number }) => order.id))
      last = data.last_page
      // A new order joins the top of the list after each page. It must neither push known orders
      // onto the next page nor show up in `seen`.
      placeOrder(shop.subjects, ZHOU, [148])
      if (page === 10) {
        // The list starts with the newest, so the entries 870 to 899 are the 130th to the 101st
        // and still to come after page 10, while the last five have been shown.
        for (const id of [...ids.slice(870, 900), ...ids.slice(-5)]) {
          shop.subjects.orders.cancel(shop.subjects.orders.get(id))
          if (!seen.includes(id)) gone.add(id)
        }
      }
    }
    // Just the 30 orders still to come count as gone; the five already seen stay in `seen`.
    expect(gone.size).toBe(30)
    // Every order that was there at the start and not cancelled unseen comes exactly once, newest
    // first.
    expect(seen).toEqual(ids.filter((id) => !gone.has(id)).reverse())
  })

  test('counts follow the type of goods', async () => {
    const count = async (order_type: string) =>
      (await get('app.user_order/order_info/order_list', { type: '0', page: '1', total: '1', order_type }))
        .total
    const own = shop.subjects.orders.ofUser(LIN)
    const goods = await count('goods')
    // The named counts cover all kinds of goods, while the numbered ones count states within the
    // kind asked for: `0` is 11 here and 1 for services.
    expect(goods).toMatchObject({ goods: 11, virtual: 1, service: 1, 0: 11, 1: 2, 2: 1, 3: 3 })
    // The three kinds add up to this: 11 + 1 + 1.
    expect(own.filter((order) => order.module === 'shop')).toHaveLength(13)
    expect(await count('service')).toMatchObject({ goods: 11, 0: 1, 1: 0, 3: 1 })
  })
})

// Each row names the route that tells the stock, the route that buys, an article and the field
// that holds the number.
test.each([
  ['pt_goods/pt_goods/pt_info', 'pt_order/pt_order/pt_start', 174, 'quantity'],
  ['flash_sale_goods/flash_sale_goods/goods_info', 'flash_sale_order/flash_sale_order/buy', 841, 'quantity'],
  ['seckill_goods/seckill_goods/goods_info', 'seckill_order/seckill_order/buy', 181, 'seckill_quantity'],
] as const)(
  '%s tells the stock that can be bought, also after the office has changed it',
  async (info, buy, id, field) => {
    const goods_id = String(id)
    const told = async (): Promise<number> =>
      (await get(`app.${info}`, { goods_id })).data.spec_goods[0][field]
    const take = async (num: number) =>
      (await ask(`app.${buy}`, { goods_id, spec: firstSku(id).spec, num: String(num) })).errcode
    const office = (form: Record<string, string>) =>
      shop.fetch(
        new Request(`${ORIGIN}/office`, { method: 'POST', body: new URLSearchParams(form).toString() }),
      )
    const stocks: number[] = []
    // The empty entry tests the sample stock as it is; the other two are set in the office first.
    for (const num of ['', '0', '100']) {
      if (num) await office({ action: 'stock', id: goods_id, num })
      const stock = await told()
      // One unit too many must be refused and the exact stock accepted. With a stock of 0 the `&&`
      // yields that 0 itself, which matches the success code, so no order for zero units is tried.
      expect([await take(stock + 1), stock && (await take(stock))]).toEqual([1, 0])
      stocks.push(stock)
    }
    // Leaves out the sample stock, which the test does not fix.
    expect(stocks.slice(1)).toEqual([0, 100])
  },
)

test('a module sells at its own price, from its own stock and into its own list', async () => {
  const { catalogue, orders } = shop.subjects
  // Clears LIN's unpaid orders, so that the new one is alone in the list compared below.
  for (const order of orders.ofUser(LIN)) if (order.state === 'unpaid') orders.cancel(order)
  const sku = catalogue.article(181)!.skus[0]!
  // 19,900 cents show as 199.00 in the count, and a single unit in the offer makes an order for
  // two fail.
  Object.assign(sku, { offerPrice: 19_900, offerStock: 1 })

  // What was chosen in the shop stays chosen there.
  await buyNow(151)
  const wanted = { goods_id: '181', spec: sku.spec, num: '1' }
  expect((await ask('app.seckill_order/seckill_order/buy', { ...wanted, num: '2' })).errcode).toBe(1)
  await get('app.seckill_order/seckill_order/buy', wanted)
  // Replaces the module `order` that `choices` sets, so the count looks at the offer and not at
  // the shop's own checkout.
  const form = await choices({ module: 'promote' })
  expect((await get('app.order/order/count_buy_total', form)).cart_total.total_price).toBe('199.00')
  const { order_ids } = await get('app.seckill_order/seckill_order/create', form)
  expect(sku.offerStock).toBe(0)

  const list = async (
    route: 'app.seckill_user_order/seckill_order_info/order_list' | 'app.user_order/order_info/order_list',
  ) => (await get(route, { type: '1', page: '1' })).data.data.map((order: { id: number }) => order.id)
  expect(await list('app.seckill_user_order/seckill_order_info/order_list')).toEqual(order_ids)
  expect(await list('app.user_order/order_info/order_list')).not.toContain(order_ids[0])
  orders.cancel(orders.get(order_ids[0]))
  // Cancelling returns the unit to the offer's own stock, where it was taken from.
  expect(sku.offerStock).toBe(1)
  expect((await create(await choices())).errcode).toBe(0)
})
