/*
 * Drives the store payment pages from scan to receipt against a simulated mall, and checks both
 * what the shopper sees and what the mall booked. openAt opens a page and keeps the mall beside
 * it, so a test can read order states and ledger sums after acting on the screen. Payments by
 * Alipay go through cancelAtProvider, and a test that needs one to succeed later settles the
 * collected number itself. Failures are set on a route before the tap that triggers it. The
 * central rule is that a shopper pays once, however replies, notices and repeated taps fall.
 */
import { describe, expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { w } from '@mall/core/mall'
import { storePayment } from '@mall/modules'
import { SAMPLE_CODE } from '@mall/people/codes'
import { ZHOU } from '@mall/people/seed'
import { codeReader } from '@/phone/read-code'
import { navigateTo } from '@/runtime/stack'
import { check_code } from '@/shell/links'
import { fakePhone, LIN, open, type OpenOptions, until } from '../kit'
// Compiled before the first test, which would spend its time on it.
import '@/packages/pages/index/home/home.vue'
import '@/packages/pages-account/pages/cash_order/orderpay/cash_order_confirm.vue'
import '@/packages/pages-account/pages/cash_order/orderpay/order_done.vue'

const CASH = 'pages-account/pages/cash_order'
const CONFIRM = `${CASH}/orderpay/cash_order_confirm`
const DONE = `${CASH}/orderpay/order_done`
const LIST = `${CASH}/order_info/order_list` as const
const CREATE = 'app.cash_order/cash_order/create'
const OFFER = 'app.cash_order/cash_order/get_score_purchase'
const DELETE = 'app.cash_order/cash_order/order_delete'
const ORDER_PAY = 'app.order/order/order_pay'
const QUOTE = 'app.order/order/pay'
const AMOUNT = '请输入金额'
const NOTE = '添加付款备注(30字以内)'
const PAY = /^支付( ¥.*)?$/

/**
 * The options are spread after the defaults, so a test's own query replaces the store and seller
 * entirely instead of being merged with them. The mall callback has run by the time open resolves,
 * which is why shop can be read without a check.
 */
async function openAt(path: string, options: OpenOptions = {}) {
  let shop!: MallApp
  const query = { store_id: 501, seller_id: 11 }
  const app = await open(`/${path}`, { signedIn: true, query, ...options, mall: (mall) => (shop = mall) })
  const { ledger } = shop.subjects
  const orders = shop.subjects.use(storePayment).all
  // The mall starts with orders of its own. Their count is taken once, and states() skips that
  // many, so it relies on the map keeping insertion order and on no seeded order being removed.
  const seeded = orders.size
  const before = { balance: ledger.amount(LIN, 'balance'), points: ledger.amount(LIN, 'points') }
  return {
    ...app,
    shop,
    /** The states of the orders made since the start. */
    states: () => [...orders.values()].slice(seeded).map((order) => order.state),
    // Start minus present, so money that left the account counts as positive. The unit is the cent
    // for the balance: ¥87.40 paid gives 8740.
    spent: (account: 'balance' | 'points') => before[account] - ledger.amount(LIN, account),
    async password(digits = '135790') {
      // Digits tapped before the pad shows its empty counter would be lost or hit something else.
      // The wait at the end is for any counter from 0/6 to 6/6 to leave the screen. The default
      // digits are the ones the mall accepts; tests of a wrong password pass others.
      await app.see('0/6')
      for (const digit of digits) await app.tap(digit)
      await app.gone(/^\d\/6$/)
    },
    async enterCode(mobile: string, button: string) {
      await app.type('手机号', mobile)
      await app.tap('获取验证码')
      // The countdown shows that the code was sent, so the code is typed only after the request
      // has been answered.
      await app.see(/^\d+ s$/)
      await app.type('验证码', SAMPLE_CODE)
      await app.tap(button)
    },
  }
}

/** Alipay opens and is cancelled; gives the numbers of the payments that it was handed. */
function cancelAtProvider(): string[] {
  // The same array is returned and filled later, so callers poll its length to learn that a
  // payment has reached the provider. Since every request ends as cancelled, an order stays unpaid
  // until a test settles its number.
  const handed: string[] = []
  const request = async (_: unknown, sn: unknown) => {
    handed.push(String(sn))
    return { ok: false as const, reason: 'cancelled' as const }
  }
  fakePhone({ payment: { request } })
  return handed
}

test('a guest scans a store’s code, signs in, pays partly with points and finds the receipt', async () => {
  const app = await openAt('pages/index/home/home', { signedIn: false, query: {} })
  // The picture comes from the mall and passes through the real reader, so the link inside the
  // code is tested along with the page it opens.
  const picture = await app.shop.fetch(new Request(`${location.origin}/store-codes/501.png`))
  const read = await codeReader()
  await check_code((await read(await createImageBitmap(await picture.blob())))!)
  await app.see('黄龙店')
  // Closing the sign-in sheet lets a guest fill in the form first. The amount and note typed here
  // must survive the sign-in further down, as the request to create the order shows.
  await app.tap('关闭')
  await app.type(AMOUNT, '100')
  await app.type(NOTE, '跑袜')
  await app.tap('支付 ¥100.00')
  await app.see('您还未登录,请先请登录')
  await app.enterCode('13800138000', '手机号快捷登录')
  await app.gone('手机号')

  // 1260 points are worth ¥12.60, so of ¥100.00 there remain ¥87.40 for the balance. The ledger
  // must show the same split, 8740 cents and 1260 points, while the order itself is sent with the
  // full 100.
  await app.tap(/^用1260积分抵现/)
  await app.tap('余额支付')
  await app.tap('支付 ¥87.40')
  await app.password()
  await app.onPage(DONE)
  await app.see('交易流水')
  await app.see('- ¥12.60')
  expect(app.root.querySelector('.result-card .paid')).not.toBeNull()
  expect(app.sent(CREATE)).toMatchObject([{ amount: '100', memo: '跑袜', score_purchase_selected: '1' }])
  expect(app.sent(ORDER_PAY)).toMatchObject([{ module: 'cash', seller_id: '11' }])
  expect([app.spent('balance'), app.spent('points')]).toEqual([8740, 1260])

  navigateTo(`/${LIST}`)
  await app.see('没有更多数据了')
  await app.tap('87')
  await app.see('跑袜')
  await app.see('余额支付')
})

test('bad amounts get a word, and make no order', async () => {
  const app = await openAt(CONFIRM)
  await app.tap('余额支付')
  await app.type(AMOUNT, 'abc')
  // Text that is no number is refused while typing and the field is emptied. 0.00 is well formed,
  // so it is refused only when the button is tapped.
  await app.see('金额只能是数字，最多两位小数')
  expect((app.find(AMOUNT) as HTMLInputElement).value).toBe('')
  await app.type(AMOUNT, '0.00')
  await app.tap(PAY)
  await app.see('金额须大于 0')

  // All that the chosen balance holds, and more.
  await app.type(AMOUNT, String(app.shop.subjects.ledger.amount(LIN, 'balance') / 100))
  // An amount equal to the balance must leave that method on offer; the ledger holds cents, hence
  // the division by 100. Only the larger amount typed next drops the choice, which is why the page
  // then asks for a method.
  await app.settled()
  expect(app.find('余额支付')).toBeDefined()
  await app.type(AMOUNT, '60000')
  await app.tap('支付 ¥60,000.00')
  await app.see('请选择支付方式')
  await app.tap('支付宝')
  await app.tap(PAY)
  // The limit for one payment is reported once a method is chosen. The amount stays on the button,
  // so the shopper can correct it.
  await app.see('单笔金额不能超过 ¥50,000')
  expect(app.states()).toEqual([])
  await app.see('支付 ¥60,000.00')
})

test('clearing the amount takes the points and their tick away; a late offer does not bring them back', async () => {
  const app = await openAt(CONFIRM)
  await app.see('余额支付')
  await app.type(AMOUNT, '50')
  await app.tap(/积分抵现/)
  // The reply to the offer for 5 is held back until the field is empty again. Shown then, it would
  // offer points for an amount that is no longer there.
  const release = app.hold(OFFER)
  await app.type(AMOUNT, '5')
  await app.type(AMOUNT, '')
  release()
  await app.settled()
  expect(app.find(/积分抵现/)).toBeUndefined()
  await app.type(AMOUNT, '50')
  await app.see(/积分抵现/)
  // The offer is back for the new amount, but the full ¥50.00 on the button proves that the
  // earlier tick was not remembered.
  await app.see('支付 ¥50.00')
})

describe('one order, paid once', () => {
  // Waits for the payment methods before typing. Without a method none is chosen, which is what a
  // payment by points alone needs.
  async function ready(method?: string, amount = '100', points = false) {
    const app = await openAt(CONFIRM)
    await app.see('余额支付')
    await app.type(AMOUNT, amount)
    if (points) await app.tap(/积分抵现/)
    if (method) await app.tap(method)
    return app
  }

  test('however often the password is wrong or the charge refused', async () => {
    const app = await ready('余额支付')
    // A wrong password must be caught before an order is made, so two failed rounds leave no order
    // behind.
    for (const wrong of ['111111', '222222']) {
      await app.tap(PAY)
      await app.password(wrong)
      await app.settled()
    }
    expect(app.states()).toEqual([])
    // Here the password is right and the order is made, but the charge is refused. The later taps
    // ask for no password again and must reuse that order: one paid order and 10,000 cents, not
    // two of each.
    app.trouble(ORDER_PAY, 'refused')
    await app.tap(PAY)
    await app.password()
    await app.see('refused for a test')
    await app.tap(PAY)
    await app.tap(PAY)
    await app.onPage(DONE)
    expect([app.states(), app.spent('balance')]).toEqual([['paid'], 10_000])
  })

  test.each([
    [ORDER_PAY, ['paid']],
    [CREATE, ['unpaid', 'paid']],
  ])('when the reply of %s is lost', async (route, states) => {
    // With the reply to the charge lost, the mall has already taken the money and the page must
    // find that out by itself. With the reply to the creation lost, the order exists but the page
    // has no number for it, so it leads to the list. Paying again then makes a second order, and
    // the first stays unpaid.
    const app = await ready('余额支付')
    app.trouble(route, 'lost')
    await app.tap(PAY)
    await app.password()
    if (route === CREATE) {
      await app.onPage(LIST)
      await app.see('未支付')
      await app.tap('返回')
      await app.tap('余额支付')
      await app.tap('支付 ¥100.00')
    }
    await app.onPage(DONE)
    expect([app.states(), app.spent('balance')]).toEqual([states, 10_000])
  })

  test.each([
    ['a new one where that of an earlier try costs more by now', 5000, ['unpaid', 'paid'], 10_000],
    ['that of an earlier try where the store takes something off', -500, ['paid'], 9500],
  ])('%s', async (_, more, states, spent) => {
    const app = await ready('余额支付')
    app.trouble(ORDER_PAY, 'refused')
    await app.tap(PAY)
    await app.password()
    await app.see('refused for a test')
    const earlier = [...app.shop.subjects.use(storePayment).all.values()].at(-1)!
    // The button promises ¥100.00, or 10,000 cents. Raised by 5000 the earlier order would cost
    // 15,000, so a new one is made; lowered by 500 it costs 9500, which is within the promise, so
    // it is reused.
    earlier.amount += more
    await app.tap('支付 ¥100.00')
    await app.onPage(DONE)
    expect([app.states(), app.spent('balance')]).toEqual([states, spent])
  })

  test('when the first try turns out paid after the note was changed', async () => {
    const handed = cancelAtProvider()
    const app = await ready('支付宝')
    await app.tap(PAY)
    await until(() => handed.length)
    await app.settled()
    // The notice comes after the shopper has already seen the cancellation. The changed note would
    // call for a new order, so the page must first ask about the old one. While that question
    // fails it may not go on, and once answered it shows the receipt without a second hand-over.
    app.shop.subjects.payments.settle(handed[0]!, 'ok')
    await app.type(NOTE, '再试一次')
    app.trouble(QUOTE, 'down')
    await app.tap(PAY)
    await app.see(/网络/)
    await app.tap(PAY)
    await app.onPage(DONE)
    expect([app.states(), handed.length]).toEqual([['paid'], 1])
  })

  test('another amount is another order, and an overdue one is replaced', async () => {
    const handed = cancelAtProvider()
    const app = await ready('支付宝')
    const tryToPay = async () => {
      await app.tap(PAY)
      await app.settled()
    }
    await tryToPay()
    await app.type(AMOUNT, '80')
    await tryToPay()
    // An hour is enough for the unpaid order to lapse. Four taps in all give three orders and
    // three hand-overs, so one of the two taps after this step never reaches the provider.
    app.mall.moveClock(3_600_000)
    await tryToPay()
    await tryToPay()
    expect(app.sent(CREATE).map(({ amount }) => amount)).toEqual(['100', '80', '80'])
    expect(handed.length).toBe(3)
  })

  describe('after a try with points that stayed unpaid', () => {
    // Leaves an unpaid order for ¥87.40 that already holds the 1260 points. The tests below depend
    // on those points being gone from the account while the order is open.
    async function tried() {
      const handed = cancelAtProvider()
      const app = await ready('支付宝', '100', true)
      await app.tap('支付 ¥87.40')
      await until(() => handed.length)
      await app.settled()
      return { ...app, handed }
    }

    test.each([
      [AMOUNT, '80', '支付 ¥80.00', 8000],
      [NOTE, '跑袜', '支付 ¥87.40', 10_000],
    ] as const)(
      '"%s" is %s: a new order, and a late notice pays the first',
      async (field, text, pay, cents) => {
        const app = await tried()
        await app.type(field, text)
        // A new amount brings a new offer, and with the points tied up in the first order there is
        // none. Paying before it has gone would still count on the points.
        if (field === AMOUNT) await app.gone(/积分抵现/)
        await app.tap('余额支付')
        await app.tap(pay)
        await app.password()
        // A changed note does not renew the offer, so the button still says ¥87.40. The mall finds
        // the points used, and the shopper must agree to the full ¥100.00 before anything is
        // charged.
        if (field === NOTE) {
          await app.see('可用积分有变化，请核对金额后再支付')
          await app.tap('支付 ¥100.00')
        }
        await app.onPage(DONE)
        const spent = [cents, 1260]
        expect([app.states(), app.spent('balance'), app.spent('points')]).toEqual([
          ['unpaid', 'paid'],
          ...spent,
        ])
        // The late notice completes the first order with money from the provider, so neither the
        // balance nor the points move again. The list of deletions stays empty because the page
        // must not remove an order that may yet be paid.
        app.shop.subjects.payments.settle(app.handed[0]!, 'ok')
        expect([app.states(), app.spent('balance'), app.spent('points')]).toEqual([
          ['paid', 'paid'],
          ...spent,
        ])
        expect(app.sent(DELETE)).toEqual([])
      },
    )

    test('a notice that came before the next try leads to the receipt', async () => {
      const app = await tried()
      // Settled before the next tap, the first order counts as the payment even though the amount
      // was changed to 80. The ¥12.60 on the receipt identifies it.
      app.shop.subjects.payments.settle(app.handed[0]!, 'ok')
      await app.type(AMOUNT, '80')
      await app.tap('支付 ¥80.00')
      await app.onPage(DONE)
      await app.see('- ¥12.60')
      expect([app.states(), app.handed.length]).toEqual([['paid'], 1])
    })
  })

  test('never for more than the button showed, when points have gone meanwhile', async () => {
    const app = await ready('余额支付', '100', true)
    // Of 1260 points 260 remain, worth ¥2.60, so the price rises from ¥87.40 to ¥97.40. No order
    // may exist until the shopper taps the new price.
    app.shop.subjects.ledger.add(LIN, 'points', -1000, w('别处', 'Elsewhere'))
    await app.tap('支付 ¥87.40')
    await app.password()
    await app.see('可用积分有变化，请核对金额后再支付')
    expect(app.states()).toEqual([])
    await app.tap('支付 ¥97.40')
    await app.onPage(DONE)
    expect(app.spent('balance')).toBe(9740)
  })

  // Points cover the whole ¥5.00, so creating the order also pays it. A lost or empty reply
  // therefore leaves 500 points spent and one paid order, while a request that never arrives costs
  // nothing. In all three the page cannot know the result and leads to the list.
  test.each([
    [undefined, DONE, 500],
    ['lost', LIST, 500],
    ['no-data', LIST, 500],
    ['down', LIST, 0],
  ] as const)('by points alone, with the reply %s', async (trouble, end, points) => {
    const app = await ready(undefined, '5', true)
    if (trouble === 'no-data') app.answer(CREATE, () => ({}))
    else if (trouble) app.trouble(CREATE, trouble)
    const button = await app.see(PAY)
    // Both clicks happen before the page can react to the first, yet only one order may be made.
    button.click()
    button.click()
    await app.onPage(end)
    if (trouble) await app.see(/没有收到结果/)
    expect([app.states(), app.spent('points')]).toEqual([points ? ['paid'] : [], points])
  })
})

describe('signing in on the page', () => {
  test('a user without a number binds one, after a refusal that keeps what was typed', async () => {
    const app = await openAt(CONFIRM, { signedIn: ZHOU })
    await app.tap('关闭')
    await app.type(AMOUNT, '9')
    await app.tap('支付宝')
    await app.tap(PAY)
    // Only the first attempt is refused. The second tap on the button types nothing again, so it
    // passes only if number and code were kept.
    app.trouble('app.user/account_manage/reset_mobile', 'refused')
    await app.enterCode('13912345678', '绑定手机')
    await app.see('refused for a test')
    await app.tap('绑定手机')
    await app.gone('手机号')
    await app.settled()
    // The methods are loaded once on opening and once more after the binding, and the choice has
    // to be made anew.
    expect(app.sent('app.order/order/payment_list')).toHaveLength(2)
    cancelAtProvider()
    await app.tap('支付宝')
    await app.tap(PAY)
    await until(() => app.states().length === 1)
  })

  test('a newcomer joins with the link’s invite code, and the staff member is named', async () => {
    const query = { store_id: 501, seller_id: 11, staff_id: 7, invite_code: '110086' }
    const app = await openAt('pages/index/home/home', { signedIn: false, query: {} })
    // The link is opened from inside the app, where each query value is text. That is why staff_id
    // is expected as '7' in the request.
    navigateTo(`/${CONFIRM}?${new URLSearchParams(query as never)}` as never)
    await app.enterCode('13912345678', '手机号快捷登录')
    await app.gone('手机号')
    expect(app.shop.subjects.users.byMobile('13912345678')?.inviterId).toBe(LIN)
    cancelAtProvider()
    // The trailing point is accepted while typing and dropped when sent, so the mall receives 9.
    await app.type(AMOUNT, '9.')
    await app.tap('支付宝')
    await app.tap(PAY)
    await until(() => app.states().length === 1)
    expect(app.sent(CREATE)).toMatchObject([{ staff_id: '7', amount: '9' }])
  })

  test('a user whose record did not come is not asked to sign in', async () => {
    let mend!: () => void
    const app = await openAt(CONFIRM, {
      // The record keeps failing until mend is called. A user whose record is unknown must not be
      // taken for a guest, so the page reports the network and tries again on the next tap.
      network: ({ trouble }) => (mend = trouble('app.user/account_manage/get_user', 'down', Infinity)),
    })
    await app.type(AMOUNT, '9')
    await app.tap(PAY)
    await app.see(/网络/)
    expect(app.find('手机号')).toBeUndefined()
    mend()
    await app.tap(PAY)
    await app.see('余额支付')
  })

  test('a session that ends is begun again with the amount still there', async () => {
    const app = await openAt(CONFIRM)
    await app.type(AMOUNT, '9')
    await app.tap('支付宝')
    await app.settled()
    // The session ends on the mall's side only, so the page learns of it from the refused request
    // and opens the login page.
    app.mall.signOutUser(LIN)
    await app.tap(PAY)
    await app.onPage('pages-other/pages/account/phone-login/phone-login')
    await app.tap('返回')
    await app.tap('登录后选择支付方式')
    await app.enterCode('13800138000', '手机号快捷登录')
    await app.see('余额支付')
    await app.see('支付 ¥9.00')
  })
})

test('an unknown store is told, and leads home', async () => {
  const app = await openAt(CONFIRM, { query: { store_id: 9 } })
  await app.see('门店不存在')
  await app.onPage('pages/index/home/home')
})

test('a payment that the mall has not heard of yet can be checked again', async () => {
  const handed = cancelAtProvider()
  const app = await openAt(CONFIRM)
  await app.type(AMOUNT, '9')
  await app.tap('支付宝')
  await app.tap(PAY)
  await until(() => handed.length)
  await app.settled()
  // The notice number is taken from the page's own question about the result, because the provider
  // only ever saw the other number, the one in handed.
  navigateTo(`/${DONE}?id=${app.sent('app.order/order/payment_done')[0]!.payment_notice_id}` as never)
  await app.see('支付失败')
  expect(app.root.querySelector('.result-card .paid')).toBeNull()
  app.shop.subjects.payments.settle(handed[0]!, 'ok')
  await app.tap('刷新结果')
  await app.see('支付成功')
})

test('marked payments are deleted; a refusal keeps the marks', async () => {
  const app = await openAt(LIST)
  const [first, second] = app.shop.subjects.use(storePayment).listed(LIN)
  const remove = async () => {
    await app.tap('删除')
    await app.tap('确定')
  }
  await remove()
  await app.see('请选择要删除的订单')
  await app.tap(first!.sn)
  await app.tap(second!.sn)
  // One refusal only. The second remove() marks nothing anew, so it succeeds only if both marks
  // are still set. Index 1 below is that repeated request, since the try with nothing marked sent
  // none.
  app.trouble(DELETE, 'refused')
  await remove()
  await app.see('refused for a test')
  await remove()
  await app.gone('黄龙店')
  await app.see('武林店')
  expect(app.sent(DELETE)[1]).toMatchObject({
    [`id[${first!.id}]`]: `${first!.id}`,
    [`id[${second!.id}]`]: `${second!.id}`,
  })
  await app.tap('全选')
  await remove()
  await app.gone('全选')
})
