/*
 * Plays purchases of timed-sale goods through the pages and checks the mall's records next to what
 * the screen shows. openSale opens a page with a fresh mall and returns the page's controls joined
 * with helpers that reach into that mall. A purchase runs from the goods page through
 * toConfirmation to the cashier, where pay takes over, so these have to be called in that order.
 * Time moves in two ways: sleep shifts Date.now for page and mall alike, while moveClock is called
 * on the mall.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import timedSales from '@mall/modules/timed-sales'
import { soldBar } from '@/features/timed-sales/sold-bar'
import { navigateTo, pressBack } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { LIN, open, until, type OpenOptions } from '../kit'
// What is fetched here need not be waited for later.
import '@/packages/pages-account/pages/orderpay/orderpay/order_confirm.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/order_done.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/payment_list.vue'
import '@/packages/seckill/pages/seckill_index/seckill_index/goods_detail.vue'

const SECKILL = 'seckill/pages/seckill_index/seckill_index/goods_detail'
const FLASH = 'flashsale/pages/fs_index/fs_index/goods_detail'
const CONFIRM = 'pages-account/pages/orderpay/orderpay/order_confirm'
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
const SIGN_IN = 'pages-other/pages/account/phone-login/phone-login'
const SECKILL_INFO = 'app.seckill_goods/seckill_goods/goods_info'

/**
 * Options are spread after the defaults, so a query given there replaces { id } as a whole. The
 * order list test passes { state: 1 }, and its id 181 then never reaches the address.
 */
async function openSale(path: string, id: number, options: OpenOptions = {}) {
  let shop!: MallApp
  const app = await open(`/${path}`, {
    signedIn: true,
    query: { id },
    ...options,
    // Stands after the spread because it must win over options.mall, which it calls itself.
    // Otherwise shop would stay unassigned and the destructuring below would throw.
    mall(fresh) {
      shop = fresh
      return options.mall?.(fresh)
    },
  })
  const { orders, catalogue, use, office } = shop.subjects
  const { schedule } = use(timedSales)
  // Worked out anew at each call, as the time left shrinks with the clock. For goods still to come
  // it runs to the start of the sale, for goods on sale to its end.
  const msLeft = () => schedule.secondsLeft(schedule.saleOf(catalogue.article(id)!)) * 1000
  return {
    ...app,
    orders,
    msLeft,
    lastOrder: () => orders.ofUser(LIN).at(-1)!,
    // Takes the stock through an office action, not through the open page, which has to find out
    // by itself.
    othersBuyTheRest: () =>
      office.sections.find(({ title }) => title === 'Timed sales')!.actions['sale-take']!({
        goods: String(id),
      }),
    /** The phone's clock and the mall's jump together, as after a sleep. */
    sleep(ms: number) {
      // Bound before the spy is set: a plain Date.now() inside the mock would call the mock again
      // without end.
      const now = Date.now.bind(Date)
      const spy = vi.spyOn(Date, 'now').mockImplementation(() => now() + ms)
      onTestFinished(() => spy.mockRestore())
    },
    // The button opens the sheet and 完成 confirms it. Waiting until the page has settled keeps its
    // loading requests from mixing with a clock or stock change that the test makes next.
    async toConfirmation(button: string) {
      await app.tap(button)
      await app.tap('完成')
      await app.onPage(CONFIRM)
      await app.settled()
    },
    async pay() {
      await app.onPage(CASHIER)
      await app.tap('余额支付')
      await app.tap(/^确认支付/)
      await app.see('请输入支付密码')
      // Entering the last digit sends the payment; there is no further button to confirm it.
      for (const key of '135790') await app.tap(key)
      await app.tap('查看订单')
    },
  }
}

test('a reminder is set, the page turns to selling after a sleep, and the goods sell at the sale price', async () => {
  const app = await openSale(SECKILL, 186)
  await app.settled()
  expect(app.find('规格')).toBeUndefined()
  // The reply is held back so that the second click falls while the first request is still under
  // way. One request in the count below shows that this click was ignored.
  const release = app.hold('app.seckill_goods/seckill_goods/subscribe')
  const remind = await app.see('提醒我')
  remind.click()
  remind.click()
  release()
  await app.tap('立即分享')
  await until(() => app.root.querySelector('.targets'))
  // Back has to close the share sheet only: the goods page must still be there and show the
  // reminder as set.
  pressBack()
  await app.see('已设置提醒')
  expect(app.asked.filter(({ route }) => route.endsWith('/subscribe'))).toHaveLength(1)

  app.sleep(app.msLeft())
  await app.see('规格')
  await app.toConfirmation('立即购买')
  await app.tap('去付款')
  await app.pay()
  await app.onPage('seckill/pages/seckill_account/seckill_account/order_detail')
  expect(app.lastOrder()).toMatchObject({ module: 'seckill', state: 'to ship', lines: [{ price: 15_900 }] })
})

test('the seckill page tells that its goods are not sold to an address, but leaves it to the mall', async () => {
  const app = await openSale(SECKILL, 181, {
    network: ({ answer }) =>
      answer('app.user/consignee/consignee_list', ({ data }) => void (data.disabled = 1), 1),
  })
  await app.see('送至')
  await app.see('无货')
  await app.toConfirmation('立即购买')
})

// Both rows buy the same goods 841. The button alone decides whether it becomes a flash-sale order
// at 3290 or a plain shop order at 4990.
test.each([
  ['立即购买', 'flash_sale', 3290],
  ['原价购买', 'shop', 4990],
])('flash-sale goods: %s makes an order of %s', async (button, module, fullPrice) => {
  const app = await openSale(FLASH, 841)
  await app.toConfirmation(button)
  await app.tap('去付款')
  await app.onPage(CASHIER)
  expect(app.lastOrder()).toMatchObject({ module, lines: [{ fullPrice }] })
})

describe('races', () => {
  test('an order that is closed while its shopper is at the cashier leads to its own list', async () => {
    const app = await openSale(FLASH, 841)
    await app.toConfirmation('立即购买')
    await app.tap('去付款')
    await app.onPage(CASHIER)
    await app.tap('余额支付')
    await app.tap(/^确认支付/)
    await app.see('请输入支付密码')
    // The order is closed with the password prompt already open, so the payment that follows comes
    // too late.
    app.orders.passDeadline(app.lastOrder())
    for (const key of '135790') await app.tap(key)
    await app.gone('余额支付')
    await app.tap('查看订单')
    await app.onPage('flashsale/pages/fs_account/fs_account/order_list')
  })

  test('a sale that ends closes its sheet', async () => {
    const app = await openSale(SECKILL, 181)
    await app.tap('立即购买')
    await app.see('完成')
    app.sleep(app.msLeft())
    await app.gone('完成')
    await app.see('活动已结束')
    expect(app.find('立即购买')).toBeUndefined()
  })

  test('the page asks again while the network is down or the mall’s clock lags', async () => {
    const app = await openSale(SECKILL, 186)
    await app.settled()
    // The trouble befalls one request, so the button can only appear if the page asks again after
    // the failure.
    app.trouble(SECKILL_INFO, 'down')
    app.sleep(app.msLeft())
    await app.see('立即购买')
    await app.close()

    const lagging = await openSale(SECKILL, 181, {
      network({ answer }) {
        // Goods 181 are on sale already, but two replies still call them upcoming, with 0 and 1
        // seconds to go. The page shows 提醒我 from these and has to keep asking until the mall's own
        // answer gets through.
        answer(SECKILL_INFO, ({ data }) => void Object.assign(data, { seckill_status: 0, timestamp: 0 }), 1)
        answer(SECKILL_INFO, ({ data }) => void Object.assign(data, { seckill_status: 0, timestamp: 1 }), 1)
      },
    })
    await lagging.see('提醒我')
    await lagging.see('立即购买')
  })

  test('the last unit goes while the sheet is open: the page tells it and shows the new stock', async () => {
    const app = await openSale(SECKILL, 181)
    await app.tap('立即购买')
    await app.see('完成')
    await app.othersBuyTheRest()
    await app.tap('完成')
    await app.see(/库存不足/)
    await app.see('仅剩0件')
    expect(app.page()).toBe(SECKILL)
  })

  test.each(['sold out', 'ended'])('%s on the confirmation: no order is made', async (what) => {
    const app = await openSale(SECKILL, 181)
    await app.toConfirmation('立即购买')
    // The mall starts with orders of its own, so the test compares counts and does not expect
    // zero.
    const before = app.orders.all.size
    // Only the mall's clock moves here. The confirmation page still believes in the sale and
    // learns of its end from the refusal.
    if (what === 'ended') app.mall.moveClock(app.msLeft())
    else await app.othersBuyTheRest()
    await app.tap('去付款')
    await app.see(what === 'ended' ? '活动已结束' : /库存不足/)
    expect(app.orders.all.size).toBe(before)
    pressBack()
    await app.onPage(SECKILL)
    await (what === 'ended' ? app.gone('立即购买') : app.see('仅剩0件'))
  })
})

// The last column counts the requests sent. The seckill page asks the mall and goes to sign-in on
// its refusal, while the flash-sale page goes there without asking.
test.each([
  [SECKILL, 186, '提醒我', 1],
  [FLASH, 843, '订阅提醒', 0],
])('a guest’s reminder on %s leads to sign-in', async (path, id, button, requests) => {
  const app = await openSale(path, id, { signedIn: false })
  await app.tap(button)
  await app.onPage(SIGN_IN)
  expect(app.asked.filter(({ route }) => route.endsWith('/subscribe'))).toHaveLength(requests)
})

test.each([
  ['seckill/pages/seckill_account/seckill_account', SECKILL, /洋槐蜜/, /鳕鱼/, true],
  ['flashsale/pages/fs_account/fs_account', FLASH, /鳕鱼/, /洋槐蜜/, false],
] as const)('%s: an order is found, paid late and received', async (account, goods, own, other, invoice) => {
  const app = await openSale(`${account}/order_list`, 181, { query: { state: 1 } })
  await app.see(own)
  expect(app.find(other)).toBeUndefined()
  expect(Boolean(app.find('是否需要发票'))).toBe(invoice)
  // Three hours on, the order must still be open for payment.
  app.mall.moveClock(3 * 3_600_000)
  await app.tap('立即付款')
  await app.pay()
  await app.onPage(`${account}/order_detail`)
  const order = app.orders.get(Number(new URLSearchParams(location.search).get('id')))
  await app.tap(own)
  await app.onPage(goods)

  // Shipping happens in the mall, so the detail page is opened anew to offer the receipt button.
  app.orders.ship(order)
  navigateTo(buildUrl(`/${account}/order_detail`, { id: order.id }))
  await app.tap('确认收货')
  await app.tap('是')
  await app.see('收货成功')
  expect(order.state).toBe('to review')
})

// A cancelled order shows the invoice row only with invoice_status 1, while an unpaid one shows it
// even with 0. The status comes as text, so the Chinese word must count as cancelled in the
// English locale too.
test.each([
  ['已取消', 0, false],
  ['Cancelled', 0, false],
  ['Cancelled', 1, true],
  ['Unpaid', 0, true],
])(
  'a seckill order that is %s with invoice_status %i: invoice row %s',
  async (status, invoice_status, shown) => {
    const order = { id: 7, seller_name: 'Tea House', status, invoice_status, email: 'lin@orbelle.cn' }
    const app = await open('/seckill/pages/seckill_account/seckill_account/order_list', {
      signedIn: true,
      locale: 'en',
      network: ({ answer }) =>
        answer('app.seckill_user_order/seckill_order_info/order_list', {
          data: { data: [order], current_page: 1, last_page: 1, total: 1 },
        }),
    })
    await app.see('Tea House')
    expect(Boolean(app.find(/I need an invoice|lin@orbelle.cn/))).toBe(shown)
  },
)

// The percentage counts only while goods are selling: with 40 sold, the bar is at 0 before the
// start and at 100 after the end. At 99.5 it is drawn full, but the text must not yet say sold
// out.
test.each([
  ['upcoming', 40, 0, 'activity_not_start'],
  ['ended', 40, 100, 'activity_end_yet'],
  ['selling', 0, 0, 'activity_start'],
  ['selling', 95, 95, undefined],
  ['selling', 99.5, 100, 'will_be_sale_out'],
  ['selling', 100, 100, 'sale_out'],
] as const)('the bar of a sale that is %s with %d %% sold', (stage, percent, filled, text) => {
  expect(soldBar(stage, percent)).toEqual({ filled, text })
})
