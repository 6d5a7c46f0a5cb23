/*
 * Drives the buying of services and service packages through the app's own pages, with a mall
 * behind them that the tests can read and alter. `openMall` opens a page and keeps hold of that
 * mall; `confirm` builds on it and carries one item to a settled confirmation page, where the
 * checkout tests take over. Steps are taken by visible text, and results are judged by the screen,
 * by the forms of the requests sent and by the orders the mall then holds. The `kinds` table runs
 * the same steps for both sorts of goods, whose pages and routes differ by a prefix.
 */
import { expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import type { CheckoutCart, StoreRecord } from '@/records/checkout'
import { navigateTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { post } from '@/shell/http'
import { browserBack, LIN, type Network, open, until } from '../kit'
// What is fetched here need not be waited for later.
import '@/packages/service/pages/service_goods/service_goods/list.vue'
import '@/packages/service/pages/service_goods/service_goods/goods_detail.vue'
import '@/packages/service/pages/service_order/service_order/order_confirm.vue'
import '@/packages/service/pages/service_package_goods/service_package_goods/list.vue'
import '@/packages/service/pages/service_package_goods/service_package_goods/goods_detail.vue'
import '@/packages/service/pages/service_package_order/service_package_order/order_confirm.vue'
import '@/features/goods/detail/DetailBody.vue'
import '@/features/goods/detail/DetailSheets.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/payment_list.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/order_done.vue'

/**
 * `fact` has to be legible both on the goods page and on the confirmation. `as const` keeps the
 * `kind` values literal, so that `Kind` is a union of the two and not a plain string.
 */
const kinds = [
  { kind: 'service', id: 1601, entry: '到店服务', name: '运动放松按摩', fact: '服务次数：1 次' },
  {
    kind: 'service_package',
    id: 1651,
    entry: '服务套餐',
    name: '跑者养护套餐',
    fact: '套餐中包含的商品(3)',
  },
] as const
type Kind = (typeof kinds)[number]['kind']

/**
 * For 'service', 'goods' and 'list' this gives `service/pages/service_goods/service_goods/list`.
 * There is no leading slash: `onPage` is given the path as it is, while `openMall` and `open` get
 * one put before it.
 */
const pageOf = (kind: Kind, folder: 'goods' | 'order', name: string) =>
  `service/pages/${kind}_${folder}/${kind}_${folder}/${name}`
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
const RESULT = 'pages-account/pages/orderpay/orderpay/order_done'

/**
 * The callback hands out the mall while the page is being opened, so `shop` is set by the time
 * `open` resolves. `mall` stands after the spread and cannot be replaced through `options`,
 * whereas `signedIn` can, which the guest tests rely on.
 */
async function openMall(path: string, options: Parameters<typeof open>[1] = {}) {
  let shop!: MallApp
  const app = await open(path, { signedIn: true, ...options, mall: (mall) => (shop = mall) })
  // The user already has sample orders. They are remembered as objects, so `orders()` gives just
  // those placed since the page was opened, even if an old one changes its state.
  const former = new Set(shop.subjects.orders.ofUser(LIN))
  return {
    ...app,
    shop,
    orders: () => shop.subjects.orders.ofUser(LIN).filter((order) => !former.has(order)),
    // Forms in the order in which they were asked for, so `[0]` is the first request and `at(-1)`
    // the latest.
    sent: (route: string) => app.asked.filter((one) => one.route === route).map((one) => one.form),
    // Compares the whole text: waiting for ¥59.00 is not satisfied by ¥159.00. `.old` is left out
    // because a former sum can stand beside the current one.
    price: (text: string) =>
      until(() => app.root.querySelector('.checkout footer .sum:not(.old) .now')?.textContent === text),
  }
}

/**
 * Goes by way of the goods page, because tapping the buy button there is what fills the checkout.
 * It returns after the page has settled, so requests counted from then on belong to the test's own
 * steps.
 */
async function confirm(kind: Kind, id: number, network?: (net: Network) => void) {
  const app = await openMall(`/${pageOf(kind, 'goods', 'goods_detail')}?id=${id}`, { network })
  await app.tap('立即购买')
  await app.onPage(pageOf(kind, 'order', 'order_confirm'))
  await app.see('去付款')
  await app.settled()
  return app
}

test.each(kinds)('$kind: found from the home, ordered once by a double tap, and paid', async (one) => {
  const app = await openMall('/pages/index/home/home')
  const entry = await app.see(one.entry)
  // It stands on the menu's second page, a swipe away.
  entry.click()
  await app.onPage(pageOf(one.kind, 'goods', 'list'))
  // The cards have this word too.
  const tabs = (await app.see('综合')).closest('button')!.parentElement!
  await app.tap(app.find('销量', tabs)!)
  await app.settled()
  await app.tap(one.name)
  await app.onPage(pageOf(one.kind, 'goods', 'goods_detail'))
  await app.see(one.fact)
  await app.tap('立即购买')
  await app.onPage(pageOf(one.kind, 'order', 'order_confirm'))
  await app.see(one.fact)
  await app.settled()
  // A service is not shipped, so address, pickup, freight, red packet and invoice must be missing.
  // The check follows `settled()`, as before that they might just not have been drawn yet.
  for (const absent of ['请选择收货地址', '自提', '运费', '红包', '是否需要发票'])
    expect(app.find(absent)).toBeUndefined()
  await app.type('请填写备注', '周六上午')
  const pay = await app.see('去付款')
  // Two clicks with no `await` between them, so the second comes before any reply to the first.
  // The single order expected at the end shows that it was ignored.
  pay.click()
  pay.click()
  await app.onPage(CASHIER)
  // The cashier is told `service` for packages too, although the order itself keeps its own kind
  // as `module`.
  expect(new URLSearchParams(location.search).get('module')).toBe('service')
  await app.tap('余额支付')
  await app.tap(/^确认支付/)
  // Each digit is a key of its own. After the sixth the result page is expected without a further
  // button.
  for (const digit of '135790') await app.tap(digit)
  await app.onPage(RESULT)
  // Matching against an array also compares its length, so this fails if the double tap made two
  // orders.
  expect(app.orders()).toMatchObject([
    {
      module: one.kind,
      state: 'to receive',
      memo: '周六上午',
      amounts: { vouchers: 0, points: 0, redPacket: 0 },
    },
  ])
})

test('a service that is sold for points says so before it is ordered', async () => {
  const app = await confirm('service', 1601, ({ answer }) =>
    answer('app.service_order/cart/cart_list', ({ data: [group] }) => {
      // Changes the reply in place. With 200 points and a price of 0.00 the line must show the
      // points alone, without a sum of money beside them.
      Object.assign(group.items[0].items[0], { score: '200', price: '0.00' })
    }),
  )
  expect(app.root.querySelector('.order-goods .cost')!.textContent).toBe('200积分')
})

test('vouchers and points wait to be chosen; a gift card keeps the voucher and puts the points away', async () => {
  const app = await confirm('service', 1601)
  // The full price comes first, which shows that no voucher was applied unasked. The chosen one
  // then takes off ¥10.00: 159.00 becomes 149.00.
  await app.price('¥159.00')
  await app.tap('店铺优惠')
  await app.tap('立即使用')
  await app.price('¥149.00')
  await app.tap(/积分抵现/)
  await app.settled()
  // Looks up the latest count anew at each call, so it has to be called after the page has settled
  // or the new price is shown.
  const totals = () => app.sent('app.order/order/count_buy_total').at(-1)!
  expect(totals().get('score_purchase_selected')).toBe('1')

  await app.tap('填写礼品卡')
  await app.type('请输入兑换码', 'GIFT3001')
  await app.tap('确认兑换')
  await app.price('¥0.00')
  expect(totals().get('user_voucher_sn[0]')).toBeTruthy()
  expect(totals().get('score_purchase_selected')).toBe('0')
  expect(app.find(/积分抵现/)).toBeUndefined()
  // With nothing left to pay the cashier is skipped and the result page follows directly. The mall
  // counts in hundredths: 15_900 is the full ¥159.00.
  await app.tap('去付款')
  await app.onPage(RESULT)
  expect(app.orders()).toMatchObject([{ state: 'to receive', amounts: { giftCards: 15_900, total: 0 } }])
})

test.each(kinds)('$kind: a confirmation that opens anew keeps the voucher and the points', async (one) => {
  const app = await confirm(one.kind, one.id)
  // Points are switched on first, then the voucher sheet is opened and a voucher taken. Settling
  // after each tap lets one change be counted before the next.
  for (const target of [/积分抵现/, '店铺优惠', '立即使用']) {
    await app.tap(target)
    await app.settled()
  }
  await browserBack()
  await app.onPage(pageOf(one.kind, 'goods', 'goods_detail'))
  // Going forward returns to the confirmation without a new tap on the buy button, so the choices
  // must come from what was kept, not from a fresh purchase.
  history.forward()
  await app.onPage(pageOf(one.kind, 'order', 'order_confirm'))
  await app.settled()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  // Read from the order and not from the screen, since a choice might be displayed and still not
  // be sent. The exact amounts do not matter here.
  const { vouchers, points } = app.orders()[0]!.amounts
  expect(vouchers).toBeGreaterThan(0)
  expect(points).toBeGreaterThan(0)
})

test('the stores are only shown: a failed list is asked for again, a good one is kept', async () => {
  const app = await confirm('service_package', 1654)
  const route = 'app.order/order/store_list'
  // The trouble meets the next request for the list and no later one.
  app.trouble(route, 'refused')
  await app.tap('查看门店')
  await app.settled()
  // Three taps in all give two requests: the first is refused, the second succeeds, and the third
  // shows the list that was kept.
  for (let i = 0; i < 2; i++) {
    await app.tap('查看门店')
    await app.see(/24小时营业/)
    await app.tap('武林店')
    await app.gone('武林店')
  }
  expect(app.sent(route)).toHaveLength(2)
  await app.tap('去付款')
  await app.onPage(CASHIER)
  // Tapping a store merely closed the sheet. The order names no store, which is 0.
  expect(app.orders()).toMatchObject([{ storeId: 0 }])
})

test('a store that names no closing time is not said to close at midnight', async () => {
  const app = await confirm('service_package', 1654)
  app.answer('app.order/order/store_list', ({ data }) => {
    // An end of 00:00:00 stands for no closing time, so the text gives the opening time alone. The
    // reply is set before the tap that first asks for the stores.
    Object.assign(data[0], { open_time_begin: '09:30:00', open_time_end: '00:00:00' })
  })
  await app.tap('查看门店')
  await app.see('营业时间：09:30:00开始营业')
})

test.each(kinds)('$kind: the price is counted for each pickup store that is picked', async ({ kind, id }) => {
  const data = ['湖滨店', '黄龙店'].map((name, i) => ({ id: `${i + 1}`, name }) as StoreRecord)
  const app = await confirm(kind, id, (net) => {
    net.answer(`app.${kind}_order/cart/cart_list`, (cart: CheckoutCart) => {
      // Services offer no pickup by themselves, so the reply is rewritten: the flag is set on the
      // cart and its group, and each line becomes ordinary goods.
      const [group] = cart.data!
      cart.self_pickup = group!.has_self_pickup = 1
      for (const { items } of group!.items) for (const line of items) line.type = 'goods'
    })
    net.answer('app.order/order/store_list', { data })
    net.answer('app.order/order/count_buy_total', { cart_total: { total_price: '59.00' } })
  })
  await app.tap(app.root.querySelector<HTMLElement>('[role=switch][aria-label=自提]')!)
  await app.settled()
  const counted = () =>
    app.sent('app.order/order/count_buy_total').map((form) => form.get('self_pickup_seller')!)
  // The counts made before a store is picked by hand. Their last store must differ from the one
  // finally ordered, or the picking would prove nothing.
  const former = counted()
  // The same store is picked twice. Only the first pick changes anything, hence exactly one more
  // count than before.
  for (const name of ['黄龙店', '黄龙店']) {
    await app.tap('自提门店')
    const stores = () => [...app.root.querySelectorAll<HTMLElement>('.stores button')]
    await app.tap(await until(() => stores().find((store) => store.textContent.includes(name))))
    await app.settled()
  }
  expect(counted()).toHaveLength(former.length + 1)
  await app.tap('去付款')
  await app.settled()
  const [order] = app.sent(`app.${kind}_order/order/create`)
  // The order has to carry the store for which the price was last counted.
  expect(order!.get('self_pickup_seller')).toBe(counted().at(-1))
  expect(order!.get('self_pickup_seller')).not.toBe(former.at(-1))
})

test.each(['app.user/auth/logout', 'app.order/order/create'])(
  'a link cannot have %s posted',
  async (order_api) => {
    const app = await openMall('/pages/cart/cart/cart')
    // Fills the ordinary checkout as well, so that an order sent to `app.order/order/create` would
    // find goods waiting there.
    await post('app.order/cart/buy_now', { goods_id: 162 })
    await post('app.service_order/cart/buy_now', { goods_id: 1601 })
    const param = JSON.stringify({ invite_code: '110086' })
    // The link names its own route and extra fields. The fields are passed on with the order, but
    // the route must not be: the order goes to the service's own one.
    navigateTo(
      buildUrl('/service/pages/service_order/service_order/order_confirm', {
        module: 'order',
        order_api,
        param,
      }),
    )
    await app.price('¥159.00')
    await app.tap('去付款')
    await app.onPage(CASHIER)
    expect(app.sent(order_api)).toEqual([])
    expect(app.sent('app.service_order/order/create')[0]!.get('invite_code')).toBe('110086')
    expect(app.orders()).toMatchObject([{ module: 'service' }])
  },
)

test.each(kinds)('$kind: a checkout that the mall refuses ends on the shop’s orders', async ({ kind }) => {
  const app = await openMall(`/${pageOf(kind, 'order', 'order_confirm')}`, {
    // The page is opened directly, and its cart is refused. The user reads the mall's message and
    // is then taken to the order list.
    network: ({ reply }) => reply(`app.${kind}_order/cart/cart_list`, { errcode: 1, message: '结算已失效' }),
  })
  await app.see('结算已失效')
  await app.onPage('pages-account/pages/user_order/order_info/order_list')
})

test("after a lost reply the package's own order list opens", async () => {
  const app = await confirm('service_package', 1651)
  // `lost` means that the mall did the work but its answer did not arrive. The order exists, so
  // the buyer is led to the list instead of being left to order again.
  app.trouble('app.service_package_order/order/create', 'lost')
  await app.tap('去付款')
  await app.onPage(pageOf('service_package', 'order', 'order_list'))
  expect(app.orders()).toHaveLength(1)
})

test('a service of a package opens its own page, where a guest is asked to sign in', async () => {
  const app = await openMall(`/${pageOf('service_package', 'goods', 'goods_detail')}?id=1651`, {
    signedIn: false,
  })
  await app.tap('运动放松按摩')
  await app.onPage(pageOf('service', 'goods', 'goods_detail'))
  await app.see('服务说明')
  expect(app.sent('app.service_goods/goods/goods_info')[0]!.get('id')).toBe('1601')
  await app.tap('立即购买')
  await app.onPage('pages-other/pages/account/phone-login/phone-login')
  // The guest is stopped before anything is sent, not by a refusal from the mall.
  expect(app.sent('app.service_order/cart/buy_now')).toEqual([])
})

test.each([
  ['a guest passes on', false, 'INVITER'],
  ['a member replaces', true, '110086'],
])('%s the code of the link to a service', async (_, signedIn, code) => {
  await open(`/${pageOf('service', 'goods', 'goods_detail')}`, {
    signedIn,
    query: { id: 1601, invite_code: 'INVITER' },
  })
  const shared = () => document.querySelector<HTMLLinkElement>('link[rel=canonical]')?.href
  // The canonical link is what gets shared. A guest keeps the inviter's code, a member's own takes
  // its place; it is awaited because the link may be set after the page has opened.
  await until(() => shared()?.endsWith(`&invite_code=${code}`))
})

test.each([[null], [0], [[]]])('a spec of %j is bought without a sheet', async (spec) => {
  const app = await openMall(`/${pageOf('service', 'goods', 'goods_detail')}?id=1601`, {
    network({ answer }) {
      const goods = { id: 1601, name: 'Massage', min_price: '1.00' }
      answer('app.service_goods/goods/goods_info', { goods_short: goods, data: { ...goods, spec } })
    },
  })
  await app.tap('立即购买')
  const sent = await until(() => app.sent('app.service_order/cart/buy_now')[0])
  // Zero is a real value and is sent as '0'. For null and an empty list the field is left out,
  // which `get` reports as null.
  expect(sent.get('spec')).toBe(spec === 0 ? '0' : null)
})

test.each(kinds)('$kind: of the type "goods" it is still not delivered anywhere', async ({ kind, id }) => {
  const app = await openMall(`/${pageOf(kind, 'goods', 'goods_detail')}?id=${id}`, {
    signedIn: false,
    network: ({ answer }) =>
      answer(`app.${kind}_goods/goods/goods_info`, ({ data }) => void (data.type = 'goods')),
  })
  await app.see('图文详情')
  await app.settled()
  // These words and the stock request belong to delivered goods. Being absences, they are checked
  // once the details are shown and requests have settled.
  expect(app.root.innerText).not.toMatch(/送至|无货/)
  expect(app.sent('app.goods/goods/goods_sku_check')).toEqual([])
})

test('Escape closes the voucher sheet after a claim has taken its button away', async () => {
  const app = await openMall(`/${pageOf('service', 'goods', 'goods_detail')}?id=1601`)
  await app.tap('优惠')
  const claim = app.find('领取', (await app.see('到店体验券')).closest('article')!)!.closest('button')!
  // Focus moves into the sheet after it opens. Without this wait that move could come later and
  // take the focus away from the button again.
  await until(() => claim.closest('.layer')!.contains(document.activeElement))
  claim.focus()
  claim.click()
  await until(() => !claim.isConnected)
  // Removing a focused button drops the focus to the body. A key pressed there would not bubble
  // through the sheet, so the test waits until the focus has been put elsewhere.
  await until(() => document.activeElement !== document.body)
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
  await app.gone('到店体验券')
})

test('the list narrows to search words and to one category, which a second tap takes back', async () => {
  const app = await openMall(`/${pageOf('service', 'goods', 'list')}?keywords=洗`)
  await app.see('洗剪吹 含造型设计')
  expect(app.find('运动放松按摩')).toBeUndefined()
  await app.tap('筛选')
  // The first tap picks category 5, which hides the haircut; the second tap on the same category
  // sends 0 and brings it back. The search word stays through both.
  for (const expected of ['5', '0']) {
    await app.tap('宠物服务')
    await app.settled()
    const asked = Object.fromEntries(app.sent('app.service_goods/goods/search_goods').at(-1)!)
    expect(asked).toMatchObject({ keywords: '洗', type: '', brand_ids: '', sub_cate_id: expected })
    expect(app.root.textContent!.includes('洗剪吹')).toBe(expected === '0')
  }
})
