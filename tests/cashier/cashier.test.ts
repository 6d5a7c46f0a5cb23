/*
 * Tests paying for an order, first with a `CashierMachine` that has no screen and then in the
 * running app. Without a screen, `counter` ties the machine to a sample mall over a road that can
 * lose or delay answers, and `provider` plays the payment app. On screen, `openCashier` places an
 * order and opens the cashier for it, and the tests replace parts of the phone or of the mall's
 * answers. Throughout, the mall's record decides whether an order is paid, not what a provider
 * says or whether an answer arrived. Troubles and prepared replies are used up by requests, so the
 * moment at which they are set matters.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { createMall, type MallApp } from '@mall/app'
import { placeOrder } from '@mall/commerce/seed'
import { ZHOU } from '@mall/people/seed'
import { CashierMachine, type PayEnd } from '@/features/cashier/cashier-machine'
import { phone, replacePhone, type PaymentProvider } from '@/phone'
import { redirectTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { NO_ANSWER } from '@/shell/http'
import { browserBack, fakePhone, LIN, type Network, open, until, wait } from '../kit'

const PAY_PASSWORD = '135790'
const ORDER_PAY = 'app.order/order/order_pay'
const QUOTE = 'app.order/order/pay'
const CHECK_PAY = 'app.order/order/check_pay'
const PAYMENT_DONE = 'app.order/order/payment_done'
const CHECK_PASSWORD = 'app.user/account_manage/check_paypwd'

type Trouble = 'refused' | 'lost' | 'down' | 'slow' | 'late' | 'no data'

/** A cashier without a screen, an order of two things, and a road to the mall on which answers can get lost. */
function counter(troubles: [route: string, kind: Trouble][] = []) {
  const shop = createMall({ drawing: () => Promise.resolve(new Uint8Array()) })
  const { ledger, payments, orders } = shop.subjects
  const order = placeOrder(shop.subjects, LIN, [121], 2)
  const token = shop.mall.signIn(LIN)
  // Has to be read before any payment, since `spent` is measured against it.
  const balance = ledger.amount(LIN, 'balance')
  const asked: string[] = []
  // Troubles are taken out as they strike, so this works on a copy of the caller's list.
  const left = [...troubles]
  let next: { route: string; run: () => void } | undefined
  /** Requests that reach the mall after the app has given up on them. */
  const stragglers: Promise<unknown>[] = []
  // Keeps the promise of each belated request, so that `insist` can wait for them instead of
  // guessing a time.
  const arriveAfter = (ms: number, answer: () => unknown) => stragglers.push(wait(ms).then(answer))

  async function post(route: string, params: Record<string, unknown> = {}) {
    asked.push(route)
    // Runs in a later task, when this request is already under way. `next` is not cleared, so it
    // runs again with each request to that route.
    if (next?.route === route) setTimeout(next.run)
    const ids = Object.fromEntries(Object.entries(params).map(([k, v]) => [k, [v].flat().map(String)]))
    // Only `id` may hold several values; any other field is cut to its first.
    const form = Object.fromEntries(Object.entries(ids).map(([k, v]) => [k, k === 'id' ? v : v[0]!]))
    const answer = () => shop.mall.answer(route, { ...form, token, sess_id: 'phone' }, 'https://mall.example')
    const lost = { errcode: NO_ANSWER, message: 'no answer', data: {} }
    const at = left.findIndex(([where]) => where === route)
    // Each trouble strikes once, in the order listed for its route. Two entries for one route
    // would spoil its first two requests, and the third would be answered.
    switch (at < 0 ? undefined : left.splice(at, 1)[0]![1]) {
      case 'refused':
        return { errcode: 1, message: 'refused', data: {} }
      case 'down':
        return lost
      case 'lost':
        // The mall acts although the app is told that no answer came, which is how a charge can
        // exist that the app does not know of.
        await answer()
        return lost
      case 'slow':
        arriveAfter(12, answer)
        return lost
      case 'late':
        // At 8 ms a turn, the machine can ask several times before this request reaches the mall
        // at 50 ms.
        arriveAfter(50, answer)
        return lost
      case 'no data':
        // Claims success but leaves out the payment's number, so the machine has to find the
        // payment in another way.
        await answer()
        return { errcode: 0, message: '', data: {} }
      default:
        return answer()
    }
  }
  const machine = new CashierMachine({
    post: post as never,
    every: (_, run) => {
      // The interval asked for is ignored, so that polling takes milliseconds.
      const timer = setInterval(run, 8)
      return () => clearInterval(timer)
    },
    quoteRoute: QUOTE,
    isPasswordUnset: async () => false,
    payOnWeb: async () => true,
  })

  /** One tap on "pay", with the right password when it is asked for. */
  async function tap(payment: string): Promise<PayEnd | undefined> {
    let ended = false
    const end = machine
      .pay({ module: 'order', sellerId: 0, payment, ids: () => [order.id] })
      .finally(() => (ended = true))
    // `pay` stops for the password and cannot end without it. The short wait gives the machine
    // time to move on between looks.
    while (!ended) {
      if (machine.state === 'password') machine.enterPassword(PAY_PASSWORD)
      await wait(1)
    }
    // Undefined when the machine did not start a payment, for instance while another is still
    // running.
    return end
  }
  return {
    machine,
    tap,
    asked,
    payments,
    order,
    users: shop.subjects.users,
    /** Runs something right after the requests to a route. */
    after: (route: string, run: () => void) => void (next = { route, run }),
    spent: () => balance - ledger.amount(LIN, 'balance'),
    isPaid: () => orders.get(order.id).paidAt > 0,
    /** As a person does: tries until it is paid. */
    async insist(payment: string): Promise<PayEnd | undefined> {
      let end = await tap(payment)
      // At most four taps in all, ending with the first that is paid.
      for (let tries = 1; end?.end !== 'paid' && tries < 4; tries++) end = await tap(payment)
      // A request that reaches the mall late could charge a second time, so `spent` means
      // something only after this.
      await Promise.all(stragglers)
      return end
    },
  }
}

type Answer = Awaited<ReturnType<typeof phone.payment.request>>
const ok: Answer = { ok: true, message: 'requestPayment:ok' }
const cancelled: Answer = { ok: false, reason: 'cancelled' }
/**
 * Stands for a payment app from which the shopper does not return.
 */
const never = new Promise<Answer>(() => undefined)

/** A provider's app in which the shopper does `act`; gives the payments that it took money for. */
function provider(
  { payments }: ReturnType<typeof counter>,
  act: (pay: () => void) => Answer | Promise<Answer>,
) {
  const paid: unknown[] = []
  const restore = replacePhone({
    payment: {
      // `act` decides both whether money is taken, by calling `pay`, and what the app is told; the
      // two may contradict each other.
      request: async (_, sn) =>
        act(() => {
          paid.push(sn)
          payments.settle(String(sn), 'ok')
        }),
    },
  })
  // The phone is shared between tests, so the former one is put back even when a test fails.
  onTestFinished(restore)
  return paid
}

describe('one payment is one charge', () => {
  const all: Trouble[] = ['refused', 'lost', 'down', 'slow', 'late', 'no data']
  // Makes roads with one trouble each: one route gives six, from 'refused' to 'no data'.
  const each = (...routes: string[]) => routes.flatMap((route) => all.map((kind) => [[route, kind]]))

  // Twelve roads with one trouble and six on which the charge's answer is lost and the quote after
  // it goes wrong too. A row is a list of pairs, which arrive as separate arguments and are
  // gathered again in `road`.
  test.each([
    ...each(CHECK_PASSWORD, ORDER_PAY),
    ...all.map((kind) => [
      [ORDER_PAY, 'lost'],
      [QUOTE, kind],
    ]),
  ] as [string, Trouble][][])('from the balance with %j %j', async (...road) => {
    const { insist, spent, isPaid, order } = counter(road)
    expect(await insist('balance')).toMatchObject({ end: 'paid', noticeId: expect.any(Number) })
    expect(isPaid()).toBe(true)
    // A second charge would make this twice the total, a missing one 0.
    expect(spent()).toBe(order.amounts.total)
  })

  test.each(each(ORDER_PAY, CHECK_PAY, PAYMENT_DONE) as [string, Trouble][][])(
    'by a provider with %j',
    async (...road) => {
      // Kept whole because `provider` needs its payments: the money must be settled in the same
      // mall that the machine asks.
      const shopper = counter(road)
      const paid = provider(shopper, (pay) => (pay(), ok))
      expect(await shopper.insist('Aliapp')).toMatchObject({ end: 'paid' })
      expect(shopper.isPaid()).toBe(true)
      // Paid from outside, so the balance stays as it was.
      expect(shopper.spent()).toBe(0)
      expect(paid).toHaveLength(1)
    },
  )
})

describe('the mall has the last word', () => {
  // In the first two rows the money was taken, so the end is 'paid' despite silence or
  // "cancelled". Only where nothing was taken does "cancelled" count.
  test.each<[string, (pay: () => void) => Answer | Promise<Answer>, PayEnd['end']]>([
    ['a provider that never answers', (pay) => (pay(), never), 'paid'],
    ['a provider that says "cancelled" after taking the money', (pay) => (pay(), cancelled), 'paid'],
    ['a shopper who changes their mind', () => cancelled, 'left'],
  ])('%s', async (_, act, end) => {
    const shopper = counter()
    provider(shopper, act)
    expect(await shopper.tap('Aliapp')).toMatchObject({ end })
    expect(shopper.isPaid()).toBe(end === 'paid')
  })

  test('a provider that is quicker than the mall', async () => {
    const shopper = counter()
    provider(shopper, (pay) => {
      // The provider reports success first, and the money is settled only when the machine has
      // begun to ask the mall about it.
      shopper.after(PAYMENT_DONE, pay)
      return ok
    })
    expect(await shopper.tap('Aliapp')).toMatchObject({ end: 'paid' })
    expect(shopper.isPaid()).toBe(true)
  })

  // The answer to the charge is useless and the first quote after it fails as well. The one tap
  // must still end as paid, and without a second charge.
  test.each<Trouble>(['lost', 'slow', 'no data'])('a charge whose answer is %s is found', async (kind) => {
    const { tap, asked } = counter([
      [ORDER_PAY, kind],
      [QUOTE, 'down'],
    ])
    expect(await tap('balance')).toMatchObject({ end: 'paid' })
    expect(asked.filter((route) => route === ORDER_PAY)).toHaveLength(1)
  })

  test('without an answer one can go on and pay in another way', async () => {
    const { tap, machine, spent, order, ...shopper } = counter()
    provider({ tap, machine, spent, order, ...shopper }, () => never)
    const first = tap('Aliapp')
    // More than two questions show that the machine keeps asking while the provider is silent.
    await until(() => shopper.asked.filter((route) => route === PAYMENT_DONE).length > 2)
    expect(machine.state).toBe('provider')
    // A tap during an open payment starts nothing; `leave` has to end that payment before another
    // way can be used.
    expect(await tap('balance')).toBeUndefined()
    machine.leave()
    expect(await first).toEqual({ end: 'left' })
    expect(await tap('balance')).toMatchObject({ end: 'paid' })
    expect(spent()).toBe(order.amounts.total)
  })

  test('an earlier payment whose web page is still open may pay the order', async () => {
    const { tap, machine, payments, isPaid } = counter()
    const pages: URL[] = []
    fakePhone({
      payment: { request: async () => ({ ok: false, reason: 'missing' }) },
      apps: { openUrl: async (url) => (pages.push(new URL(url)), { ok: true }) },
    })
    const waiting = () => until(() => machine.state === 'waiting')
    const first = tap('Unionpayapp')
    await waiting()
    machine.leave()
    await first
    const second = tap('Unionpayapp')
    await waiting()
    // The first page's payment is settled while the second one is waited for. The order is paid
    // either way, so the second tap has to end as paid.
    payments.settle(pages[0]!.searchParams.get('order')!, 'ok')
    expect(await second).toMatchObject({ end: 'paid' })
    expect(isPaid()).toBe(true)
  })

  test('WeChat Pay needs a WeChat account', async () => {
    const { tap, isPaid } = counter()
    expect(await tap('Wxapp')).toEqual({ end: 'no wechat' })
    expect(isPaid()).toBe(false)
  })
})

const CASHIER = '/pages-account/pages/orderpay/orderpay/payment_list'
const RESULT = 'pages-account/pages/orderpay/orderpay/order_done'

/** The app at the cashier, with a new order of that user. */
async function openCashier(
  user = LIN,
  before?: (shop: MallApp, id: number) => void,
  network?: (network: Network) => void,
) {
  // The order's number exists only once the mall does, so `prepare` writes it into the very object
  // that `open` was given.
  const query = { id: 0 }
  let shop!: MallApp
  const prepare = (mall: MallApp) => {
    shop = mall
    query.id = placeOrder(mall.subjects, user, [121]).id
    // Runs when the order is placed, so a test can pay it or fill a balance by its number.
    before?.(mall, query.id)
  }
  const app = await open(CASHIER, { signedIn: user, query, mall: prepare, network })
  return {
    ...app,
    payments: shop.subjects.payments,
    ledger: shop.subjects.ledger,
    order: shop.subjects.orders.get(query.id),
  }
}

describe('on screen', () => {
  test('impatient taps pay once, and the receipt shows what was paid', async () => {
    const app = await openCashier()
    const balance = app.ledger.amount(LIN, 'balance')
    await app.tap('余额支付')
    const pay = await app.see(/^确认支付 ¥399.00$/)
    // Both clicks come in the same task, before the page can redraw, so a button that is merely
    // disabled on redraw would not be enough.
    pay.click()
    pay.click()
    await app.see('请输入支付密码')
    // Holds the charge so that going back happens while it is under way; the payment must still
    // end in success.
    const release = app.hold(ORDER_PAY)
    // The 8 is deleted again, which leaves 1 3 5 7 9 0, and the last 0 is a seventh key that must
    // have no effect.
    for (const key of ['1', '3', '5', '8', '删除', '7', '9', '0', '0']) await app.tap(key)
    await until(() => app.asked.some(({ route }) => route === ORDER_PAY))
    await browserBack()
    release()
    await app.see('支付成功')
    pay.click()
    await app.onPage(RESULT)
    await app.see('399')
    expect(app.asked.filter(({ route }) => route === ORDER_PAY)).toHaveLength(1)
    expect(balance - app.ledger.amount(LIN, 'balance')).toBe(app.order.amounts.total)
    // The password must remain neither in storage nor in the page.
    expect(JSON.stringify({ ...localStorage }) + app.root.innerHTML).not.toContain(PAY_PASSWORD)
  })

  test('an order that was paid meanwhile leads to its receipt', async () => {
    const app = await openCashier(LIN, (shop, id) => shop.subjects.payments.accept(LIN, [id]))
    await app.see('订单已支付')
    await app.onPage(RESULT)
  })

  test('a refused charge of an order that is still open can be tried again', async () => {
    const app = await openCashier()
    await app.tap('余额支付')
    await app.tap(/^确认支付/)
    await app.see('请输入支付密码')
    // The refusal replaces the mall's answer, so the order stays open and the button has to come
    // back with its amount.
    app.reply(ORDER_PAY, { errcode: 1, message: '请稍后再试' })
    for (const key of PAY_PASSWORD) await app.tap(key)
    await app.see('请稍后再试')
    await app.settled()
    await app.see(/^确认支付 ¥399.00$/)
  })

  test.each(['余额支付', '支付宝'])('%s takes no other amount than the button showed', async (method) => {
    fakePhone({ payment: { request: () => never } })
    const app = await openCashier()
    await app.tap(method)
    await app.see('确认支付 ¥399.00')
    // Adds 5000 cents after the button was drawn, so ¥399.00 becomes ¥449.00 behind the app's
    // back. The next tap must show the new amount instead of charging it.
    app.order.amounts.total += 5000
    await app.tap(/^确认支付/)
    if (method === '余额支付') {
      await app.see('0/6')
      await userEvent.keyboard(PAY_PASSWORD)
    }
    await app.see('订单金额有变化，请核对后再支付')
    await app.settled()
    // When the amount cannot be checked, nothing may be charged either; the list of charges below
    // is still empty after both attempts.
    app.trouble(QUOTE, 'down')
    await app.tap('确认支付 ¥449.00')
    await app.see(/网络/)
    await app.settled()
    expect(app.sent(ORDER_PAY)).toEqual([])
    await app.tap('确认支付 ¥449.00')
    await until(() => app.sent(ORDER_PAY).length)
  })

  test('a balance that was spent elsewhere is read again', async () => {
    const app = await openCashier()
    await app.tap('余额支付')
    await app.tap(/^确认支付/)
    await app.see('0/6')
    const rest = app.ledger.amount(LIN, 'balance') - 1234
    // Takes away all but 1234 cents, so the list must show 12.34 after the refusal.
    app.ledger.add(LIN, 'balance', -rest, { zh: '别处', en: 'Elsewhere' })
    await userEvent.keyboard(PAY_PASSWORD)
    await app.see('余额不足')
    await until(() => /12\.34/.test(app.root.querySelector('.cashier li')!.textContent))
  })

  test('the pay password can be typed on a keyboard', async () => {
    const app = await openCashier()
    await app.tap('余额支付')
    await app.tap(/^确认支付/)
    await app.see('0/6')
    // The 9 is removed by Backspace and the letter does not count, so exactly the six digits of
    // the password remain.
    await userEvent.keyboard(`9a{Backspace}${PAY_PASSWORD}`)
    await app.onPage(RESULT)
  })

  test('without a pay password one is led to setting it', async () => {
    // 100,000 cents cover the ¥399.00, so the unset password is the only thing in the way.
    const app = await openCashier(ZHOU, ({ subjects }) =>
      subjects.ledger.add(ZHOU, 'balance', 100_000, { zh: '充值', en: 'Recharge' }),
    )
    await app.tap('余额支付')
    await app.tap(/^确认支付/)
    await app.see('支付密码未设置')
    await app.onPage('pages-account/pages/account/account_manage/pay_pwd')
    expect(app.asked.some(({ route }) => route === ORDER_PAY)).toBe(false)
  })

  test.each(['app.order/order/payment_list', QUOTE])('after a lost %s one can try again', async (route) => {
    const app = await openCashier()
    // The cashier has loaded once already; the trouble waits for the requests of the page that is
    // opened next.
    app.trouble(route, 'no-data')
    redirectTo(buildUrl(CASHIER, { id: app.order.id }))
    await app.tap('重试')
    await app.see(/^确认支付 ¥399.00$/)
  })

  test('the receipt can be asked for again, and leads to the order', async () => {
    const query = { id: 0 }
    const mall = ({ subjects }: MallApp) => {
      // The result page goes by the number of the payment, not of the order, so the query gets
      // what `accept` returns.
      query.id = subjects.payments.accept(LIN, [placeOrder(subjects, LIN, [121]).id]).id
    }
    const app = await open(`/${RESULT}`, { signedIn: true, locale: 'en', query, mall })
    await app.see('Payment successful')
    await app.see('Recommended for you')
    await app.tap('View order')
    await app.onPage('pages-account/pages/user_order/order_info/order_detail')
  })
})

describe('a mall that is not the sample mall', () => {
  const openWith = (network: (network: Network) => void) => openCashier(LIN, undefined, network)
  const usePayment = (payment: Partial<typeof phone.payment>) => fakePhone({ payment })
  async function payBy(app: Awaited<ReturnType<typeof openCashier>>, method: string): Promise<void> {
    await app.tap(method)
    await app.tap(/^确认支付/)
  }
  /** Everything that was on screen from now on, toasts included. */
  function watchScreen(root: HTMLElement): () => string {
    let seen = ''
    // Adds the whole text at each change, so a toast that has gone again is still found. What was
    // on screen before the first change is not covered unless it is still there then.
    const observer = new MutationObserver(() => (seen += root.textContent))
    observer.observe(root, { subtree: true, childList: true, characterData: true })
    onTestFinished(() => observer.disconnect())
    return () => seen
  }

  test('after a lost charge, a payment that still waits is not called a success', async () => {
    const app = await openCashier()
    await app.see(/^确认支付 ¥/)
    const seen = watchScreen(app.root)
    // Opens a payment in the mall without settling it, so that one exists which is known but
    // unpaid.
    const { id } = app.payments.open(LIN, app.payments.bills(LIN, [app.order.id]))
    app.trouble(ORDER_PAY, 'down')
    const release = app.hold(ORDER_PAY)
    await payBy(app, '支付宝')
    await until(() => app.sent(ORDER_PAY).length)
    // Set only when the charge is on its way, because a quote asked for earlier would have used
    // this reply up. It now meets the quote that follows the lost charge.
    app.reply(QUOTE, { errcode: 1, message: '已有付款单', data: { payment_notice_id: id } })
    release()
    await app.see('已有付款单')
    await app.gone('已有付款单')
    await app.see(/^确认支付 ¥/)
    expect(seen()).not.toContain('支付成功')
  })

  const signed = { appid: 'wx1', prepayid: '77', attach: null, goods: [null, { tag: null }], sign: 'ABC' }
  // Objects and texts reach the provider unchanged, nested nulls included, since they carry a
  // signature. Of UnionPay's object only `tn` is handed on, here '8812'.
  test.each([
    ['支付宝', signed, signed],
    ['微信支付', signed, signed],
    ['支付宝', 'a=1&sign=ABC', 'a=1&sign=ABC'],
    ['云闪付', { tn: '8812', wap_payjump: 'https://pay.example/' }, '8812'],
  ])('%s with %j gets what it needs', async (method, order_info, handed) => {
    const got: unknown[] = []
    // Notes what it was given and then stays open, so nothing after the handover can disturb the
    // test.
    usePayment({ request: (_, info) => (got.push(info), never) })
    const app = await openWith(({ answer }) =>
      answer(ORDER_PAY, { paid: '0', payment_notice_id: 5, order_info }),
    )
    await payBy(app, method)
    await until(() => got.length)
    expect(got).toEqual([handed])
  })

  /** What `payment_done` may say of a payment, and whether it is paid. */
  const results: [string, object, boolean][] = [
    ['an open payment', { status: false }, false],
    ['an open payment that "exists"', { status: 1, order_info: { id: 1, is_paid: '0' } }, false],
    ['a paid one', { status: '1', order_info: [] }, true],
    ['a paid one with a problem', { status: 0, order_info: { id: 1, is_paid: '1' } }, true],
  ]

  // Where `order_info` has `is_paid`, that decides, even against `status`; with an empty list
  // `status` does. So status 1 with '0' is open, and status 0 with '1' is paid.
  test.each(results)('a refusal that names %s', async (_, result, isPaid) => {
    usePayment({ request: () => never })
    const app = await openWith(({ answer }) => answer(PAYMENT_DONE, { tip: '结果', ...result }))
    app.reply(ORDER_PAY, { errcode: 1, message: '余额被冻结', data: { payment_notice_id: 5 } }, 1)
    await payBy(app, '余额支付')
    await app.see('0/6')
    await userEvent.keyboard(PAY_PASSWORD)
    await app.see('余额被冻结')
    if (isPaid) {
      await app.onPage(RESULT)
      return
    }
    // An open payment must not block the cashier: once the message has gone, another way to pay
    // can be started.
    await app.gone('余额被冻结')
    await payBy(app, '支付宝')
    await app.see('等待支付中')
  })

  // In contrast to a refused charge, a refused quote leads to the result page whether the payment
  // is paid or not, and that page says which.
  test.each(results)('a quote that is refused and names %s leads to it', async (_, result) => {
    const app = await openWith(({ answer, reply }) => {
      answer(PAYMENT_DONE, { tip: '结果', ...result })
      reply(QUOTE, { errcode: 1, message: '已有付款单', data: { payment_notice_id: 5 } })
    })
    await app.see('已有付款单')
    await app.onPage(RESULT)
    await app.see('结果')
    expect(app.sent(PAYMENT_DONE)).toMatchObject([{ payment_notice_id: '5' }])
  })

  test.each(['支付宝', '微信支付'])(
    '%s is open until the order is paid, whatever check_pay says',
    async (by) => {
      usePayment({ request: () => never })
      // The prepared answer holds this same object, so setting `is_paid` to 1 further down turns
      // the next answer into a paid one.
      const order_info = { id: 1, is_paid: 0 }
      const app = await openWith(({ answer, reply }) => {
        answer(ORDER_PAY, { paid: false, payment_notice_id: 5, order_info: 'a=1' })
        answer(PAYMENT_DONE, { status: true, tip: '结果', order_info })
        reply(CHECK_PAY, { errcode: 0, message: '支付成功', data: {} })
      })
      await payBy(app, by)
      // The app polls at its own pace here, not every 8 ms, hence the longer limit.
      await until(() => app.sent(PAYMENT_DONE).length, 5000)
      await app.settled()
      expect(app.find('支付成功')).toBeUndefined()
      await app.see('等待支付中')
      order_info.is_paid = 1
      await until(() => app.find('支付成功'), 5000)
      await app.onPage(RESULT)
      // The reply prepared for this route claims success, so asking it at all could end the wait
      // too early.
      expect(app.sent(CHECK_PAY)).toEqual([])
    },
  )

  test('UnionPay’s own answer opens the result at once', async () => {
    // Says ok without settling anything in the mall. The result page therefore opens at once but
    // has to call the payment unfinished.
    usePayment({ request: async () => ok })
    const app = await openCashier()
    await app.see(/^确认支付 ¥/)
    const seen = watchScreen(app.root)
    await payBy(app, '云闪付')
    await app.onPage(RESULT)
    await app.see('支付未完成')
    expect(seen()).not.toContain('支付成功')
    // That of the result page.
    expect([app.sent(PAYMENT_DONE).length, app.sent(CHECK_PAY).length]).toEqual([1, 0])
  })

  test('without its app, UnionPay is paid on its web page, once that opens', async () => {
    const opened: string[] = []
    // The first attempt to open the page fails and the second works; they are taken in this order.
    const answers: Awaited<ReturnType<typeof phone.apps.openUrl>>[] = [
      { ok: false, reason: 'refused' },
      { ok: true },
    ]
    usePayment({ request: async () => ({ ok: false, reason: 'missing' }) })
    fakePhone({ apps: { openUrl: async (url) => (opened.push(url), answers.shift()!) } })
    const app = await openCashier()
    await payBy(app, '云闪付')
    await app.tap('网页支付')
    await app.see(/未能打开/)
    // With no page open there is nothing to wait for, so the mall is not asked about the payment.
    expect(app.sent(CHECK_PAY)).toEqual([])
    await app.tap(/^确认支付/)
    await app.tap('网页支付')
    await app.see('等待支付中')
    // Index 1 is the page that did open; its address carries the payment's number as `order`.
    app.payments.settle(new URL(opened[1]!).searchParams.get('order')!, 'ok')
    await app.onPage(RESULT)
    await app.see('支付成功')
    expect(opened).toHaveLength(2)
  })

  describe('an order with two of UnionPay’s pages open', () => {
    // A test cannot really hide its own page, so the state is replaced and the event sent by hand.
    // The state comes first, because listeners read it when the event arrives.
    const come = (state: DocumentVisibilityState) => {
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
      document.dispatchEvent(new Event('visibilitychange'))
    }
    async function openTwo() {
      const pages: string[] = []
      usePayment({ request: async () => ({ ok: false, reason: 'missing' }) })
      fakePhone({ apps: { openUrl: async (url) => (pages.push(url), { ok: true }) } })
      const app = await openCashier()
      await app.tap('云闪付')
      for (const n of [1, 2]) {
        // The first wait has to be closed before the cashier can be used again, while its page
        // stays open and can still be paid.
        if (n === 2) await app.tap('关闭')
        await app.tap(/^确认支付/)
        await app.tap('网页支付')
        await until(() => pages.length === n)
        await app.see('等待支付中')
      }
      const settle = (page: number, result: 'ok' | 'fail') =>
        app.payments.settle(new URL(pages[page]!).searchParams.get('order')!, result)
      return { ...app, settle }
    }

    test.each(['open', 'fail'] as const)('is paid through the first, the second: %s', async (second) => {
      const app = await openTwo()
      const seen = watchScreen(app.root)
      // Both results come in while the app is hidden, so on return it has to weigh a paid first
      // page against a failed second one. The failure must not be shown.
      come('hidden')
      app.settle(0, 'ok')
      if (second !== 'open') app.settle(1, second)
      come('visible')
      await until(() => app.page() === RESULT, 4000)
      await app.see('支付成功')
      expect(seen()).not.toContain('支付失败')
    })

    test.each([
      ['ok', /^等待支付中$/, '支付成功'],
      ['fail', /^(等待支付中|支付失败)$/, '支付失败'],
    ] as const)('ends as %s while nobody looks, and says so on return', async (result, before, text) => {
      const app = await openTwo()
      come('hidden')
      app.settle(1, result)
      // Waits until the app has dealt with the result while hidden. A failure message may come and
      // go in that time, so it has to be gone before the watch begins.
      await app.gone(before)
      const seen = watchScreen(app.root)
      come('visible')
      await app.see(text)
      expect(seen()).not.toContain('已支付')
      if (result === 'ok') return void (await app.onPage(RESULT))
      // It is told once.
      await app.gone(text)
      // Hiding and returning once more must not bring the message back.
      come('hidden')
      come('visible')
      await app.settled()
      expect(app.find(text)).toBeUndefined()
    })
  })

  test('the waiting mask has its close button alone, and then one pays in another way', async () => {
    usePayment({ request: () => never })
    const app = await openCashier()
    await payBy(app, '支付宝')
    const mask = (await app.see('等待支付中')).closest('section')!
    // The shopper's only control during the wait is to close it, which must then free the other
    // ways to pay.
    expect([...mask.querySelectorAll('button')].map((button) => button.ariaLabel)).toEqual(['关闭'])
    await app.tap('关闭')
    await app.gone('等待支付中')
    await payBy(app, '余额支付')
    await app.see('0/6')
    await userEvent.keyboard(PAY_PASSWORD)
    await app.onPage(RESULT)
  })

  test('a success that the mall never hears of ends on the result page', async () => {
    const shopper = counter()
    // The provider reports success, but no money is settled, so the mall goes on calling the order
    // unpaid.
    provider(shopper, () => ok)
    expect(await shopper.tap('Aliapp')).toEqual({ end: 'unconfirmed', noticeId: expect.any(Number) })
    // After an unconfirmed success this machine starts no other payment, since the first may yet
    // turn out to be paid.
    expect(await shopper.tap('balance')).toBeUndefined()
  })

  // Alipay and WeChat Pay depend on the phone's providers, but UnionPay stays on offer without
  // one, as it can be paid on the web.
  test.each<[PaymentProvider[], string[]]>([
    [['alipay'], ['余额支付', '支付宝', '云闪付']],
    [[], ['余额支付', '云闪付']],
  ])('a phone with %j is offered %j', async (providers, names) => {
    usePayment({ providers: () => providers })
    const app = await openWith(({ answer }) =>
      answer('app.order/order/payment_list', (data) => {
        // The mall lists a further module here that must not appear among the names.
        data.payment_list.push({ module: 'Unionpaywap', name: '银联网页' })
      }),
    )
    await app.see('余额支付')
    expect([...app.root.querySelectorAll('.cashier .name')].map((name) => name.textContent)).toEqual(names)
  })

  test('without any way to pay the cashier says so', async () => {
    // The list is cut to its first entry, which needs a provider, and the phone has none, so no
    // way to pay is left.
    usePayment({ providers: () => [] })
    const app = await openWith(({ answer }) =>
      answer('app.order/order/payment_list', ({ payment_list: [alipay] }) => ({ payment_list: [alipay] })),
    )
    await app.see('此设备上暂无可用的支付方式')
    expect((await app.see('支付')).closest('button')).toBeDisabled()
  })

  // The balance is set to 'Rs.1,234.50', which covers a quote of 1,234.50 exactly but not one of
  // 1,234.51. Numbers are rounded to two places, so 35.800000000000004 shows as 35.80. Texts lose
  // their currency sign and keep their commas. For 0 the button shows no amount.
  test.each([
    [12, '确认支付 ¥12.00', true],
    [35.800000000000004, '确认支付 ¥35.80', true],
    ['12', '确认支付 ¥12.00', true],
    ['1,234.50', '确认支付 ¥1,234.50', true],
    ['1,234.51', '确认支付 ¥1,234.51', false],
    ['HK$1,234.51', '确认支付 ¥1,234.51', false],
    ['Rs.1,234.51', '确认支付 ¥1,234.51', false],
    ['1234.50元', '确认支付 ¥1234.50', true],
    [0, '确认支付', true],
  ])('a quote of %j', async (total_price, button, balanceCovers) => {
    const app = await openWith(({ answer }) => {
      answer(QUOTE, { total_price })
      answer('app.order/order/payment_list', (data) => void (data.balance_data.amount = 'Rs.1,234.50'))
    })
    await app.see(button)
    expect(Boolean(app.find('余额支付'))).toBe(balanceCovers)
  })

  // The second row has null and empty lists where objects could be, as a mall may send them; the
  // page has to show its tip and recommendations all the same.
  test.each([
    [{ status: '1', tip: '付好了', recommend_info: { param: { ignore_id: 121 } } }, true, '121'],
    [{ status: '0', tip: '还没付', operations: null, order_info: [], recommend_info: [] }, false, undefined],
  ])('the result page shows %j', async (data, paid, ignored) => {
    const network = ({ answer }: Network) => answer(PAYMENT_DONE, data)
    const app = await open(`/${RESULT}`, { signedIn: true, query: { id: 5 }, network })
    await app.see(data.tip)
    await app.see('为你推荐')
    // The goods to leave out are sent on as the text '121'; with an empty `recommend_info` the
    // field is not sent.
    expect(app.sent('app.goods/goods/recommended_list')[0]!.ignore_id).toBe(ignored)
    expect(Boolean(app.root.querySelector('.result-card .paid'))).toBe(paid)
    await app.tap('回到首页')
    await app.onPage('pages/index/home/home')
  })
})
