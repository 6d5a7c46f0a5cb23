/*
 * Drives the points shop through its pages and checks both what is on screen and what the mall has
 * recorded. openAt starts the app on one page, keeps hold of the mall behind it and notes the
 * orders, points and balance, so that states and spent later report the difference from that
 * moment. Tests then tap and wait in turn, since a tap made before its page or text is there would
 * miss. Where an unusual reply is needed, answer changes it and trouble loses it.
 */
import { describe, expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { afterSales } from '@mall/modules'
import { exchange } from '@mall/modules/points-mall/sample-orders'
import { navigateTo, openPages, redirectTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { LIN, open, until, type OpenOptions } from '../kit'
// Compiled before the first test, which would spend its time on it.
import '@/packages/pages-account/pages/orderpay/orderpay/order_done.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/payment_list.vue'
import '@/packages/pages-account/pages/score_mall/goods/goods_detail.vue'
import '@/packages/pages-account/pages/score_mall/orderpay/order_confirm.vue'

/**
 * Paths stand here without a leading slash, the form that onPage and page compare. Opening or
 * navigating to one needs the slash, which is added at the call.
 */
const MALL = 'pages-account/pages/score_mall'
const GOODS = `${MALL}/goods/goods_detail` as const
const LIST = `${MALL}/goods/goods_list`
const SEARCH = `${MALL}/goods_search/goods_search`
const CART = `${MALL}/cart/score_cart`
const CONFIRM = `${MALL}/orderpay/order_confirm`
const ORDERS = `${MALL}/order_info/order_list`
const ORDER = `${MALL}/order_info/order_detail` as const
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
const DONE = 'pages-account/pages/orderpay/orderpay/order_done'
const CREATE = 'app.score_order/score_order/create'

async function openAt(path: string, options: OpenOptions = {}) {
  // Assigned by the mall callback while open runs, so it may be read only after the await.
  let shop!: MallApp
  const app = await open(`/${path}`, { signedIn: true, ...options, mall: (mall) => (shop = mall) })
  const { ledger, orders } = shop.subjects
  // Orders present at the start are cut off by position, which relies on ofUser putting new orders
  // last.
  const seeded = orders.ofUser(LIN).length
  const before = { balance: ledger.amount(LIN, 'balance'), points: ledger.amount(LIN, 'points') }
  return {
    ...app,
    subjects: shop.subjects,
    /** The states of the orders made since the start. */
    states: () =>
      orders
        .ofUser(LIN)
        .slice(seeded)
        .map((order) => order.state),
    // Points come first, then balance in hundredths. Amounts taken are positive and amounts given
    // back negative, so a returned 200 points reads as -200.
    spent: () => (['points', 'balance'] as const).map((name) => before[name] - ledger.amount(LIN, name)),
    // Waits for the sheet's confirming button before picking the item, because the sheet opens
    // only after the first tap.
    async choose(button: string, item: string) {
      await app.tap(button)
      await app.see('完成')
      await app.tap(item)
      await app.tap('完成')
    },
    // Expects the confirmation page to be on its way already. The amount must be shown and
    // requests settled before paying, or the tap could come before the page is ready.
    async order() {
      await app.onPage(CONFIRM)
      await app.see(/应付金额/)
      await app.settled()
      await app.tap('去付款')
    },
  }
}

test('a line of the points cart that is sold for money says so', async () => {
  const line = { goods_id: 1, name: '丝巾', num: 1, quantity: 9, price: '5.00', score: '100' }
  // Both lines carry a score of 100, so source alone decides whether the points are shown.
  const items = [
    { ...line, id: 1, source: 'score' },
    { ...line, id: 2, source: 'shop' },
  ]
  const app = await openAt(CART, {
    network: ({ answer }) =>
      answer('app.order/cart/cart_list', { data: [{ type: 'score', items: [{ seller_id: 1, items }] }] }),
  })
  const prices = () =>
    [...app.root.querySelectorAll('.cart-row .about > .price')].map(
      (one) => one.firstElementChild!.textContent,
    )
  await until(() => expect(prices()).toEqual(['100积分+¥5.00', '¥5.00']))
})

test('a guest keeps the points cart on screen, with its way to sign in', async () => {
  const app = await openAt(SEARCH, { signedIn: false })
  navigateTo(`/${CART}`)
  await app.see('购物车还是空的')
  // The absence of a message proves something only once pending work is over.
  await app.settled()
  // A message would be followed by the page before.
  expect(app.root.querySelector('[role=status]')?.textContent).toBeFalsy()
  await app.tap('登录')
  await app.onPage('pages-other/pages/account/phone-login/phone-login')
})

describe('exchanging', () => {
  test('goods for points alone are paid at once', async () => {
    const app = await openAt(GOODS, { query: { id: 801 } })
    await app.tap('立即兑换')
    // Confirming without a choice must give a hint and leave the sheet open, as the next taps
    // choose in that same sheet.
    await app.tap('完成')
    await app.see('请选择规格')
    await app.tap('两件装')
    await app.tap('完成')
    await app.order()
    await app.onPage(DONE)
    // With no cash part the order skips the cashier and is ready to ship straight away: 340 points
    // gone, balance untouched.
    expect([app.states(), app.spent()]).toEqual([['to ship'], [340, 0]])
    await app.tap('查看订单')
    await app.onPage(ORDER)
    expect((await app.see('已付积分')).parentElement!.innerText).toMatch(/^已付积分\s+340$/)
  })

  test('two sellers’ goods go through the points cart and the cashier, past the shop’s cart', async () => {
    const app = await openAt(GOODS, { query: { id: 808 } })
    // A copy, so that a change to the cart during the test cannot also change the value it is
    // compared with at the end.
    const shopCart = structuredClone(app.subjects.carts.of(LIN, 'cart'))
    await app.choose('加入购物车', '雾灰')
    await app.see('已加入购物车')
    navigateTo(buildUrl(`/${GOODS}`, { id: 803 }))
    await app.see('鲜榨草莓汁 六盒')
    await app.settled()
    await app.choose('加入购物车', '标准')
    // The second addition must have reached the mall before the cart is opened, or the cart could
    // load with one line.
    await until(() => expect(app.subjects.carts.count(LIN, 'score')).toBe(2))
    await app.tap(/^购物车/)
    await app.onPage(CART)
    await app.tap('全选')
    expect((await app.see('合计')).textContent).toContain('470积分+¥29.00')
    // Pages marked inert are skipped, as their buttons could match too. The first plus belongs to
    // 803 at 120 points, so the total goes from 470 to 590 while the cash stays at 29.00.
    await app.tap(app.root.querySelector<HTMLElement>('.page:not([inert]) .cart [aria-label="+"]')!)
    expect((await app.see('合计')).textContent).toContain('590积分+¥29.00')
    await app.tap('去结算 (2)')
    await app.order()
    await app.onPage(CASHIER)
    expect(openPages().at(-1)!.query.module).toBe('score')
    // The checkout splits into two orders. 803 costs points alone and is paid at once, while 808
    // waits at the cashier for its 29.00. Sorting makes the check independent of which was made
    // first.
    expect(app.states().sort()).toEqual(['to ship', 'unpaid'])
    await app.tap(/^余额支付/)
    await app.tap(/^确认支付/)
    await app.see('0/6')
    // Six digits, one tap each, fill the counter that starts at 0/6.
    for (const digit of '135790') await app.tap(digit)
    await app.onPage(DONE)
    expect([app.states(), app.spent()]).toEqual([
      ['to ship', 'to ship'],
      [590, 2900],
    ])
    expect(app.subjects.carts.of(LIN, 'score')).toEqual([])
    expect(app.subjects.carts.of(LIN, 'cart')).toEqual(shopCart)
  })

  test('the specification row leads to the exchange, and the cashier gets the points order', async () => {
    const app = await openAt(GOODS, {
      query: { id: 808 },
      // Puts a wrong id in order_ids and keeps the rest of the reply, so the cashier gets the
      // right order only if the page takes its id from elsewhere in the reply.
      network: ({ answer }) => answer(CREATE, (data) => ({ ...data, order_ids: [1] })),
    })
    await app.choose('请选择规格', '雾灰')
    await app.order()
    await app.onPage(CASHIER)
    expect(openPages().at(-1)!.query.id).toBe(String(app.subjects.orders.ofUser(LIN).at(-1)!.id))
  })

  test('a checkout that the mall refuses ends on the shop’s orders', async () => {
    // Opened directly, with nothing chosen beforehand, so the mall has no checkout to give.
    const app = await openAt(CONFIRM)
    await app.onPage('pages-account/pages/user_order/order_info/order_list')
  })

  test('too few points are told before the confirmation opens', async () => {
    const app = await openAt(GOODS, { query: { id: 812 } })
    await app.choose('立即兑换', '经典款')
    await app.see('积分不足')
    // Staying on the page counts only after requests have settled, since a late one could still
    // open the confirmation.
    await app.settled()
    expect(app.page()).toBe(GOODS)
  })

  test('points that have been spent since are told, and nothing is taken', async () => {
    const app = await openAt(GOODS, { query: { id: 803 } })
    await app.choose('立即兑换', '标准')
    await app.onPage(CONFIRM)
    await app.see(/应付金额/)
    const { ledger } = app.subjects
    const left = ledger.amount(LIN, 'points')
    // Emptied only after the confirmation has loaded, so the earlier check on the goods page has
    // already passed and the refusal must come from ordering. The expected spending of left is
    // this entry alone.
    ledger.add(LIN, 'points', -left, { zh: '', en: '' })
    await app.order()
    await app.see('积分不足')
    expect([app.page(), app.states(), app.spent()]).toEqual([CONFIRM, [], [left, 0]])
  })

  test('an order whose reply was lost is found in the points orders, not sent again', async () => {
    const app = await openAt(GOODS, { query: { id: 803 } })
    await app.choose('立即兑换', '标准')
    // Set after the choice and before the order, so it strikes the create request. The mall still
    // carries the request out, as the 120 points taken below show; just the reply goes missing.
    app.trouble(CREATE, 'lost')
    await app.order()
    await app.onPage(ORDERS)
    await app.see('鲜榨草莓汁 六盒')
    expect([app.sent(CREATE).length, app.spent()]).toEqual([1, [120, 0]])
  })

  test('the sheet refuses a combination that is not made, and more than the limit', async () => {
    const app = await openAt(GOODS, {
      query: { id: 824 },
      // The reply is changed in place. void discards the assigned 0, so that it is not returned as
      // if it were a new reply.
      network: ({ answer }) =>
        answer('app.score_goods/score_goods/goods_info', ({ data }) => void (data.user_limit_per_time = 0)),
    })
    await app.tap('立即兑换')
    await app.see('完成')
    for (const item of ['云白', 'L', '完成']) await app.tap(item)
    await app.see('单次限兑换0个')
    // XL replaces L while the colour stays. The limit of 0 is still broken, yet the stock message
    // appears, so the combination is checked before the limit.
    for (const item of ['XL', '完成']) await app.tap(item)
    await app.see('规格库存不足')
    expect(app.sent('app.score_order/score_order/buy_now')).toEqual([])
  })
})

test('until a choice is made the sheet shows the least points and the cash that goes with them', async () => {
  const app = await openAt(GOODS, {
    query: { id: 804 },
    network: ({ answer }) =>
      answer('app.score_goods/score_goods/goods_info', ({ data }) => {
        // With score undefined there is no chosen price to show. The cash must come from
        // min_score_price, 12.50, and the differing price of 99.00 reveals a mix-up.
        Object.assign(data, { min_score: 300, min_score_price: '12.50', price: '99.00', score: undefined })
      }),
  })
  await app.tap('立即兑换')
  await app.see('完成')
  expect(app.root.querySelector('.spec .points')?.textContent).toBe('300积分+¥12.50')
})

test('the shop sells for money, whatever points its goods name', async () => {
  const app = await openAt('pages-other/pages/goods/goods_detail/goods_detail', {
    query: { id: 101 },
    network: ({ answer }) =>
      answer('app.goods/goods/goods_info', ({ data }) => {
        // Points are set on the goods and on each specification, so a sheet that looked at either
        // one would show them.
        data.score = 50
        for (const sku of data.spec_goods) sku.score = 50
      }),
  })
  await app.tap('立即购买')
  await app.see('完成')
  expect(app.root.querySelector('.spec .price')?.textContent).toMatch(/^¥/)
  expect(app.root.querySelector('.spec .points')).toBeNull()
})

test('a price of one point is in the singular', async () => {
  const app = await openAt(GOODS, {
    query: { id: 801 },
    locale: 'en',
    // The list price sits in goods_short, beside data rather than inside it.
    network: ({ answer }) =>
      answer('app.score_goods/score_goods/goods_info', ({ goods_short }) => void (goods_short.min_score = 1)),
  })
  await until(() => expect(app.root.querySelector('.points')?.textContent).toBe('1 point'))
})

test('a search takes the place of its page, and the list filters by points', async () => {
  const app = await openAt(SEARCH)
  await app.tap('跑鞋')
  await app.onPage(LIST)
  await app.see('已兑换706件')
  // The results replace the search page instead of being stacked on it, so going back does not
  // return to the search.
  expect(openPages().map(({ path }) => path)).not.toContain(SEARCH)
  await app.tap('筛选')
  await app.type('最高积分', '500')
  await app.tap('确定')
  await app.gone('入门缓震跑鞋')
  // Filtering must keep the keywords of the search. The limit is sent as the text that was typed,
  // hence a string.
  expect(app.sent('app.score_goods/score_goods/goods_list').at(-1)).toMatchObject({
    keywords: '跑鞋',
    max_score: '500',
  })
})

describe('orders', () => {
  test.each([
    ['zh', '取消订单', '是', '是否需要发票', '再次购买'],
    ['en', 'Cancel order', 'Yes', 'I need an invoice', 'Buy again'],
  ] as const)(
    'a cancelled order returns its points and offers no invoice (%s)',
    async (locale, cancel, yes, invoice, again) => {
      const app = await openAt(ORDERS, { locale })
      // Splitting gives one piece more than there are occurrences, so three invoice offers make
      // four pieces.
      const invoices = () => app.root.innerText.split(invoice).length - 1
      await app.see(cancel)
      expect(invoices()).toBe(3)
      await app.tap(cancel)
      await app.tap(yes)
      await app.gone(cancel)
      // The order was paid before the test began, so its refund shows as 200 points below zero
      // spending. Its invoice offer goes too, leaving two of three.
      expect([invoices(), app.spent()]).toEqual([2, [-200, 0]])
      await app.tap(again)
      await app.onPage(CART)
      expect(app.subjects.carts.count(LIN, 'score')).toBe(1)
    },
  )

  test('a cancellation whose reply was lost is not called a failure', async () => {
    const app = await openAt(ORDERS)
    await app.see('取消订单')
    // The cancellation takes effect and its reply is dropped, so the page must say that it may
    // have worked and then show the real state.
    app.trouble('app.user_order/order_handle/cancel', 'lost')
    await app.tap('取消订单')
    await app.tap('是')
    await app.see(/可能已经生效/)
    await app.gone('取消订单')
    expect(app.spent()).toEqual([-200, 0])
  })

  test('the title opens a menu of the kinds of orders', async () => {
    const app = await openAt(ORDERS)
    await app.see('取消订单')
    // Made after the first list is on screen, so it can appear only if choosing a kind fetches the
    // orders again.
    exchange(app.subjects, [832])
    await app.tap('实物订单')
    await app.tap('服务订单')
    await app.see('攀岩体验票 一小时')
    await app.gone('实物订单')
    expect(app.find('取消订单')).toBeFalsy()
  })

  test.each([
    [ORDERS, 'app.score_user_order/score_order_info/order_list'],
    ['takeout/pages/to_user_order/order_info/order_list', 'app.to_user_order/order_info/order_list'],
  ] as const)('%s has prices in points, as parcels and goods to send back have', async (list, route) => {
    // The same line is served to the list, the parcels and the goods to send back, so one expected
    // text fits all three. The count follows the price without a space because textContent joins
    // neighbouring elements.
    const line = { id: 1, goods_name: '丝巾', num: 1, price: '5.00', score: '100' }
    const app = await openAt(list, {
      network({ answer }) {
        answer(route, { data: { data: [{ id: 1, order_goods: [line] }], last_page: 1 } })
        answer('app.user_order/order_handle/logistics', { data: [{ order_goods: [line] }] })
        answer('app.user_order/order_handle/after_service_launch_buyer', { order_goods: [line] })
      },
    })
    const shown = () =>
      until(() => app.root.querySelector('.page:not([inert]) .order-goods .cost')?.textContent)
    expect(await shown()).toBe('100积分+¥5.00x 1')
    for (const [i, form] of (['logistics', 'send_goods'] as const).entries()) {
      const url = buildUrl(`/pages-account/pages/user_order/order_handle/${form}`, { id: 1 })
      // The first form opens on top of the list and the second takes its place, so the list stays
      // directly beneath.
      if (i) redirectTo(url)
      else navigateTo(url)
      await app.onPage(`pages-account/pages/user_order/order_handle/${form}`)
      expect(await shown()).toBe('100积分+¥5.00x 1')
    }
  })

  test('one line gets a complaint and after-sales, and both forms end on the order', async () => {
    const app = await openAt(ORDERS, { query: { state: 4 } })
    const { cases, complaints } = app.subjects.use(afterSales)
    // Looks the goods up afresh on each call, because the two forms are separate pages with their
    // own elements.
    const tick = async () =>
      app.tap(
        await until(() =>
          app.root.querySelector<HTMLElement>('.page:not([inert]) [aria-label="木浆洗碗棉 五片"]')!,
        ),
      )
    await app.tap('更多')
    await app.tap('申诉')
    await app.onPage(`${MALL}/user_order/order_handle/complain`)
    await tick()
    await app.type(/^请输入申诉理由/, '少了一片')
    await app.tap('提交')
    await app.onPage(ORDER)
    expect([complaints.all[0]!.line.article.id, complaints.all[0]!.text.zh]).toEqual([815, '少了一片'])

    await app.tap('退换货')
    await app.onPage(`${MALL}/user_order/order_handle/after_service`)
    await app.see(/^退换理由/)
    // Submitted with nothing ticked, to see the hint about choosing goods before the form is
    // filled in.
    await app.tap('提交')
    await app.see('请选择退换货商品')
    await app.tap(/^退换理由/)
    await app.tap('质量问题')
    await tick()
    // A tap on a goods name between ticking and submitting must not change the choice: the case is
    // still expected for 815.
    await app.tap(app.root.querySelector<HTMLElement>('.page:not([inert]) .order-goods h3')!)
    await app.tap('提交')
    await app.onPage(ORDER)
    await app.see(/待商家处理/)
    expect(cases.all[0]!.line.article.id).toBe(815)
  })
})
