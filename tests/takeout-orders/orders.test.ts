/*
 * Plays takeout orders through from the cart to the review, against a mall that runs inside the
 * test. openAt prepares a fresh mall, opens a page in it and hands back the app together with the
 * mall's records, so a test can act on the screen, change the mall behind the page's back and
 * compare both sides. Replies are altered, held back or made to fail by route. Two clocks matter:
 * the mall's own, which moveClock shifts, and the app's timers, which fakeTimers puts into the
 * test's hands.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import takeout from '@mall/modules/takeout'
import { RIDE_MS } from '@mall/modules/takeout/deliveries'
import { ZHOU } from '@mall/people/seed'
import { phone } from '@/phone'
import { fullAddress } from '@/records/addresses'
import { historySettled } from '@/runtime/address'
import { navigateTo } from '@/runtime/stack'
import { buildUrl, type PagePath, type QueryValue } from '@/runtime/url'
import { fakePhone, LIN, open, type OpenOptions, until } from '../kit'
import { checkOut, EGG_RICE, orderAt, RICE, STORE, storeCart, WONTONS } from './shop'

// Compiled beforehand: on a busy machine that takes most of the time that a test may run.
import.meta.glob('../../src/packages/takeout/pages/**/*.vue', { eager: true })

/**
 * Page paths without the leading slash, as app.page() gives them; a URL needs the slash put in
 * front.
 */
const CONFIRM = 'takeout/pages/to_orderpay/orderpay/order_confirm'
const CASHIER = 'takeout/pages/to_orderpay/orderpay/payment_list'
const DONE = 'takeout/pages/to_orderpay/orderpay/order_done'
const ADDRESSES = 'takeout/pages/to_account/consignee/consignee_list'
const EDITOR = 'takeout/pages/to_account/consignee/consignee_detail'
const DETAIL = 'takeout/pages/to_user_order/order_info/order_detail'
const TRACK = 'takeout/pages/to_user_order/order_info/order_route'
const REVIEW = 'takeout/pages/to_user_order/order_handle/comment'
/**
 * A route of the mall, not a page: the tracking page asks it again and again.
 */
const ROUTE = 'app.to_user_order/order_info/order_route'

type Query = Record<string, QueryValue>

/** Opens a page with the query that `prepare` gives. */
async function openAt(
  path: string,
  prepare: (shop: MallApp) => Query | Promise<Query>,
  options: OpenOptions = {},
) {
  // This object is handed to open while it is still empty and filled in place by the mall
  // callback, because the ids for the URL exist only once prepare has made its orders in the fresh
  // mall. Replacing it instead of assigning into it would leave the page without a query.
  const query: Query = {}
  let shop!: MallApp
  // The options are spread after signedIn and before query and mall: a test may change the
  // sign-in, but a mall option of its own would be overridden here.
  const app = await open(`/${path}`, {
    signedIn: true,
    ...options,
    query,
    mall: async (fresh) => Object.assign(query, await prepare((shop = fresh))),
  })
  await app.settled()
  const { kitchens, deliveries } = shop.subjects.use(takeout)
  return {
    ...app,
    ...shop.subjects,
    shop,
    deliveries,
    kitchen: kitchens.get(STORE.seller_id),
    // Looked up anew at each call, so it gives the newest order at that moment. A test that
    // compares before and after has to keep the first result.
    lastOrder: () => shop.subjects.orders.ofUser(LIN).at(-1)!,
    sent: (route: string) => app.asked.filter((one) => one.route === route).map((one) => one.form),
  }
}

type App = Awaited<ReturnType<typeof openAt>>

/** Taps this in the open sheet, and waits until that has gone. */
async function leaveSheet({ root, tap }: App, selector = '[aria-label=关闭]'): Promise<void> {
  // An element that is not displayed has an offsetHeight of 0, so a sheet that is in the document
  // but hidden does not count as open.
  const sheet = () => [...root.querySelectorAll<HTMLElement>('.sheet')].find((one) => one.offsetHeight)
  await tap(await until(() => sheet()?.querySelector<HTMLElement>(selector)))
  await until(() => !sheet())
}

/** Lets a test skip the app's waits; time also passes by itself. */
function fakeTimers() {
  // Only these two functions are faked; Date stays real. As the fake time also moves along with
  // real time, the short waits of the app and of the kit still end without help. Timers that were
  // set before this call stay real, so it has to come before the step whose wait is to be skipped.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
}

/**
 * Needs a page that shows the 枫华苑 address. It does not wait for the page after saving, since that
 * depends on the point: the confirmation where the store delivers there, the address list where it
 * does not. The caller has to wait for the one it expects.
 */
async function addAddress(app: App, latitude: number, longitude: number) {
  const place = { ok: true as const, name: '断桥', address: '北山街', latitude, longitude }
  fakePhone({ places: { pick: () => Promise.resolve(place) } })
  await app.tap(/枫华苑/)
  await app.tap('新增地址')
  await app.type('姓名', '小林')
  await app.tap('先生')
  await app.type('手机号', '13900139000')
  await app.tap('选择收货地址')
  await app.see('断桥')
  await app.type('例：5号楼203室', '2 号亭')
  await app.settled()
  await app.tap('保存并使用')
}

/** The distance that the rider's marker tells; undefined without the marker. */
function riderMetres(app: App): number | undefined {
  // The number is read from the marker's alt text, in which the first digits are the distance.
  // Callers wait with until for a truthy value, so a distance of 0 would count as not there yet.
  const rider = app.root.querySelector<HTMLImageElement>('img[src*=deliver_mark]')
  return rider ? Number(/\d+/.exec(rider.alt)![0]) : undefined
}

test.each([false, true])(
  'a meal goes from the cart to the door and is ordered again, without touching the shop; a foreign mall: %s',
  async (foreign) => {
    const app = await openAt(CONFIRM, checkOut, { foreign })
    // A copy, so that a change to the cart during the test cannot change the expected value along
    // with it.
    const mainCart = structuredClone(app.carts.of(LIN, 'cart'))

    await addAddress(app, 30.259, 120.148)
    await app.onPage(CONFIRM)
    await app.see('断桥 2 号亭')
    await app.tap('送达时间')
    const later = await app.see(/^[今明]天 \d\d:\d\d$/)
    // From a label such as 今天 18:30 the last five characters give 18:30. The order page writes the
    // day differently, so only the clock time can be found there again.
    const clock = later.textContent.trim().slice(-5)
    await app.tap(later)
    // The line break must not reach the order: its memo is expected as 不要辣.
    await app.type('请输入您的留言信息', '不要\n辣')
    await app.settled()
    const price = app.root.querySelector('.pay-bar .price')!.textContent
    // Faked before the order is sent, so that the timer of the result page further down is already
    // a fake one.
    fakeTimers()
    await app.tap('提交订单')
    await app.onPage(CASHIER)
    const order = app.lastOrder()
    expect(order).toMatchObject({
      memo: '不要辣',
      address: { text: '断桥 2 号亭' },
      amounts: { freight: 300 },
    })
    // The mall counts in cents: the freight of 300 is ¥3.00, and a total of 5180 would have to
    // read ¥51.80. The price was read before the order was made, so this also shows that the mall
    // charges what the page promised.
    expect(price).toBe(`¥${(order.amounts.total / 100).toFixed(2)}`)
    expect(storeCart(app.shop)).toEqual([])

    await app.see('巷口小馆（西湖店）')
    await app.tap('余额支付')
    await app.tap(`确认支付 ${price}`)
    for (const digit of '135790') await app.tap(digit)
    await app.see('支付成功!')
    // Nobody taps anything here: the result of a paid order opens the order by itself within three
    // seconds.
    await vi.advanceTimersByTimeAsync(3000)
    await app.onPage(DETAIL)
    await app.see(new RegExp(`-\\d\\d ${clock}$`))

    // The store's side of the work, done directly in the mall: it accepts the meal and then sends
    // it out, which gives the order a rider to follow.
    app.deliveries.accept(order.id)
    app.deliveries.sendOut(order.id)
    await app.tap('配送信息')
    const far = await until(() => riderMetres(app))
    // The mall's clock moves the rider, but the page learns of it only with its next request. That
    // is why the timers are then advanced by 30 seconds as well.
    app.mall.moveClock(RIDE_MS / 2)
    await vi.advanceTimersByTimeAsync(30_000)
    // After half the ride about half the way is left. The factor 0.6 leaves some room: a rider who
    // was 1000 m away has to be nearer than 600 m.
    await until(() => riderMetres(app)! < far * 0.6)
    app.mall.moveClock(RIDE_MS / 2)
    await vi.advanceTimersByTimeAsync(30_000)
    await app.see('订单已送达')
    expect(riderMetres(app)).toBeUndefined()

    await app.tap('返回')
    await app.tap('确认送达')
    // Saying no has to leave the order as it was, so the state is checked before the same button
    // is tapped again.
    await app.tap('否')
    await app.settled()
    expect(order.state).toBe('to receive')
    await app.tap('确认送达')
    await app.tap('是')
    await app.tap('评价')
    await app.onPage(REVIEW)
    await app.type('请输入您对店铺的评价', '还是热的')
    await app.tap('提交')
    await app.see('已完成')
    // No star was tapped, so 5 is the score that the page starts with.
    expect(app.kitchen.reviews[0]).toMatchObject({ score: 5, text: { zh: '还是热的' } })
    await app.tap('再来一单')
    await app.onPage('takeout/pages/to_seller/seller_detail/seller_detail')
    // Sorted, because it matters which dishes are back in the cart, not in which order.
    expect(
      storeCart(app.shop)
        .map((line) => line.articleId)
        .sort(),
    ).toEqual([EGG_RICE, WONTONS])

    expect(app.carts.of(LIN, 'cart')).toEqual(mainCart)
    const buy = {
      token: app.mall.signIn(LIN),
      goods_id: '121',
      spec: app.catalogue.article(121)!.skus[0]!.spec,
    }
    // Buys an article of the shop without going through its pages. The shop's checkout has to
    // offer 枫华苑 afterwards, not the 断桥 address that was picked for the meal.
    await app.mall.answer('app.order/cart/buy_now', buy, '')
    navigateTo('/pages-account/pages/orderpay/orderpay/order_confirm')
    await app.see(/文三路 398 号枫华苑/)
  },
)

describe('the confirmation', () => {
  // A row changes the mall only after the confirmation has opened, so the page still shows the
  // former state. The order then has to fail on what the mall knows, with a message that tells the
  // shopper what to do.
  test.each<[string, (app: App) => unknown, RegExp]>([
    ['the store has closed', (app) => (app.kitchen.shut = true), /请在营业时间再来/],
    ['the minimum has risen', (app) => (app.kitchen.minimum = 9900), /满¥99起送/],
    ['the range has shrunk', (app) => (app.kitchen.radius = 100), /超出配送范围，请更换地址/],
    [
      'a dish is sold out',
      (app) => (app.catalogue.article(WONTONS)!.skus[0]!.stock = 0),
      /鲜虾云吞面 库存不足，请在门店购物车中调整/,
    ],
    [
      'the chosen time has passed',
      async (app) => {
        await app.tap('送达时间')
        await app.tap(/^[今明]天/)
        // Eight hours are 28,800,000 ms, which puts the time just picked into the past on the
        // mall's clock, while the page goes on showing it.
        app.mall.moveClock(8 * 3_600_000)
      },
      /送达时间已不可选，请重新选择/,
    ],
  ])('makes no order and keeps the cart when %s', async (_, change, message) => {
    const app = await openAt(CONFIRM, checkOut)
    // The last order from before the attempt. If it is still the last one afterwards, none was
    // made.
    const before = app.lastOrder()
    await change(app)
    await app.tap('提交订单')
    await app.see(message)
    expect([app.page(), app.lastOrder(), storeCart(app.shop).length]).toEqual([CONFIRM, before, 2])
  })

  test('orders for pickup without an address', async () => {
    const store = { id: 7, name: '湖滨店' }
    const app = await openAt(CONFIRM, checkOut, {
      network({ answer }) {
        // Without addresses a delivery could not be ordered at all, so the order can go through
        // only as a pickup.
        answer('app.user/consignee/consignee_list', { data: [] })
        answer('app.to_order/to_cart/cart_list', (cart) => {
          cart.self_pickup = 1
          Object.assign(cart.data[0], { has_self_pickup: 1, is_self_pickup: 1, default_store: store })
        })
        answer('app.order/order/count_buy_total', { cart_total: { total_price: '48.80' } })
      },
    })
    await app.see('湖滨店')
    expect(app.find('送达时间')).toBeUndefined()
    await app.tap('提交订单')
    const form = await until(() => app.sent('app.to_order/to_order/create')[0])
    // The store with id 7 comes from the altered cart reply. The address is sent as an empty JSON
    // object, not left out.
    expect(Object.fromEntries(form)).toMatchObject({ user_consignee: '{}', self_pickup_seller: '{"41":7}' })
  })

  test('a meal that is collected and partly paid by a gift card has no fee, rider or delivery time', async () => {
    const app = await openAt(CONFIRM, checkOut)
    await app.see('配送费')
    for (const [code, message] of [
      ['GIFT2001', /兑换码无效/],
      ['MEAL3001', '兑换成功'],
    ] as const) {
      // After a refused code the field stays open, and a further tap on the row is not wanted. So
      // the row is tapped only when the field is not there.
      if (!app.find('请输入兑换码')) await app.tap('填写礼品卡')
      await app.type('请输入兑换码', code)
      await app.tap('确认兑换')
      await app.see(message)
    }
    await app.settled()
    await app.tap('填写礼品卡')
    await app.see('当前礼品券数量已达到购买的商品数量')
    // Switches from delivery to pickup while the gift card is already in use. The fee has to go,
    // but the 2280 cents of the card have to stay in the order.
    await app.tap(app.root.querySelector<HTMLElement>('[role=switch].way')!)
    await app.gone('配送费')
    await app.settled()
    await app.tap('提交订单')
    await app.onPage(CASHIER)
    const order = app.lastOrder()
    expect(order).toMatchObject({
      storeId: 411,
      address: undefined,
      amounts: { giftCards: 2280, freight: 0 },
    })

    // Pays in the mall itself, as the cashier is not the point here; the order page is then opened
    // by its id.
    app.payments.accept(LIN, [order.id])
    navigateTo(buildUrl(`/${DETAIL}`, { id: order.id }))
    for (const text of ['到店自提', '提货码', '已兑礼品卡']) await app.see(text)
    expect([app.find('送达时间'), app.find('配送信息')]).toEqual([undefined, undefined])
  })

  test('keeps the delivery time and gift cards when it opens anew', async () => {
    // The address list comes first only to leave a page to go back to. Going forward again builds
    // the confirmation anew, and both choices have to be there without being made again.
    const app = await openAt(ADDRESSES, checkOut)
    navigateTo(buildUrl(`/${CONFIRM}`, { store_id: STORE.store_id }))
    await app.tap('送达时间')
    const later = await app.see(/^[今明]天 \d\d:\d\d$/)
    const label = later.textContent.trim()
    await app.tap(later)
    await app.gone('立即送出')
    await app.tap('填写礼品卡')
    await app.type('请输入兑换码', 'MEAL3001')
    await app.tap('确认兑换')
    await app.see('礼品卡')
    await historySettled()
    history.back()
    await app.onPage(ADDRESSES)
    history.forward()
    await app.onPage(CONFIRM)
    await app.see(label)
    await app.settled()
    await app.tap('提交订单')
    await app.onPage(CASHIER)
    // A meal that goes out at once has no wanted time in the future, so this fails if the choice
    // was shown again but not sent.
    expect(app.deliveries.get(app.lastOrder().id).wantedAt).toBeGreaterThan(app.mall.now())
    expect(app.lastOrder().amounts.giftCards).toBe(2280)
  })

  test('gives up a delivery time that the mall no longer lists', async () => {
    const TIMES = 'app.to_order/to_cart/time_range'
    const app = await openAt(CONFIRM, checkOut)
    await app.tap('送达时间')
    await leaveSheet(app, '[role=radio]:last-child')
    // A refused request says nothing about the times, so the choice has to stand and stay checked.
    // The empty list further down is a real answer, and that one does withdraw it.
    app.trouble(TIMES, 'refused')
    await app.tap('送达时间')
    await app.settled()
    expect(app.root.querySelectorAll('.sheet [aria-checked=true]')).toHaveLength(1)
    expect(app.root.querySelector('.sheet [aria-checked=true]')!.textContent).toMatch(/^[今明]天/)
    await leaveSheet(app)

    app.answer(TIMES, { data: [], range: [] })
    await app.tap('送达时间')
    await app.see('暂无可选时间，订单将立即送出')
    await leaveSheet(app)
    await app.see('立即送出')
    await app.tap('提交订单')
    await app.onPage(CASHIER)
    // An empty text stands for a meal that goes out at once.
    expect(app.sent('app.to_order/to_order/create')[0]!.get('hope_delivery_at')).toBe('')
  })

  test('keeps a delivery time by its words where the mall counts its times from now, with other keys each time', async () => {
    const app = await openAt(CONFIRM, checkOut)
    const keys: number[] = []
    app.answer('app.to_order/to_cart/time_range', ({ data, range }) => {
      // The first request takes the key of range[1], the second that of range[2], while both call
      // it 半小时后. The same words thus come with a new key each time, and the page can find its
      // choice again only by the words.
      keys.push(range[keys.length + 1].key)
      return { data: [data[0], '半小时后'], range: [range[0], { key: keys.at(-1) }] }
    })
    await app.tap('送达时间')
    await app.tap('半小时后')
    await app.gone('立即送出')
    await app.tap('送达时间')
    // Without this wait the check could still see the list of the first request.
    await until(() => keys.length === 2)
    await app.settled()
    expect(app.root.querySelector('.sheet [aria-checked=true]')!.textContent).toBe('半小时后')
    await leaveSheet(app)
    await app.tap('提交订单')
    await app.onPage(CASHIER)
    // keys[1] is the key from the second list. Sending keys[0] would name a time from a list that
    // has been replaced.
    expect(app.sent('app.to_order/to_order/create')[0]!.get('hope_delivery_at')).toBe(`${keys[1]}`)
  })

  test('a delivery time that has passed holds up one order', async () => {
    const app = await openAt(CONFIRM, checkOut)
    await app.tap('送达时间')
    await leaveSheet(app, '[role=radio]:last-child')
    app.mall.moveClock(8 * 3_600_000)
    await app.tap('提交订单')
    // The refusal also sets the choice back to 立即送出, so the second tap goes through without the
    // shopper opening the list again.
    await app.see('送达时间 立即送出')
    await app.settled()
    await app.tap('提交订单')
    await app.onPage(CASHIER)
    expect(app.sent('app.to_order/to_order/create').at(-1)!.get('hope_delivery_at')).toBe('')
  })

  test('takes a gift card for each dish, also where dishes have no specification', async () => {
    const app = await openAt(
      CONFIRM,
      (shop) => {
        // The mall already has MEAL3001, which the tests above use for one dish; this adds a card
        // for the other.
        shop.subjects.coupons.addGiftCard('MEAL3002', WONTONS!)
        return checkOut(shop)
      },
      {
        network: ({ answer }) =>
          answer('app.to_order/to_cart/cart_list', ({ data: [group] }) => {
            // With null on both lines the specification cannot tell the dishes apart, so a card
            // has to find its line by the article.
            for (const { items } of group.items) items[0].spec = null
          }),
      },
    )
    for (const [dish, code] of [
      ['番茄滑蛋饭', 'MEAL3001'],
      ['鲜虾云吞面', 'MEAL3002'],
    ]) {
      const line = [...app.root.querySelectorAll('.line')].find((one) => one.textContent.includes(dish!))
      await app.tap(line!.querySelector<HTMLElement>('.gift')!)
      await app.type('请输入兑换码', code!)
      await app.tap('确认兑换')
      // The field has to be gone before the next dish, or the second code could be typed into the
      // form of the first.
      await app.gone('请输入兑换码')
      await app.settled()
    }
    const sent = app.sent('app.to_order/to_cart/cart_list').at(-1)!.get('gift_voucher_ids')!
    // toMatchObject wants arrays of the same length, so this means exactly two cards, in the order
    // in which they were entered.
    expect(JSON.parse(sent)).toMatchObject([{ goods_id: EGG_RICE }, { goods_id: WONTONS }])
  })

  test('sends the delivery time that was on screen when the order was sent', async () => {
    const TIMES = 'app.to_order/to_cart/time_range'
    const app = await openAt(CONFIRM, checkOut)
    await app.tap('送达时间')
    await leaveSheet(app, '[role=radio]:last-child')
    // Holds back the reply with the times until showTimes is called. The reply will be empty,
    // which would withdraw the choice, but it is still on its way when the sheet is closed.
    const showTimes = app.hold(TIMES)
    app.answer(TIMES, { data: [], range: [] })
    await app.tap('送达时间')
    await leaveSheet(app)
    const check = app.hold('app.to_order/to_cart/cart_list')
    // The tap starts a check of the cart, which is held as well, so the order is under way but not
    // yet sent. Now the late times arrive and the page turns to 立即送出. Only then may the check go
    // on: in another order the test would not meet the moment it is about.
    await app.tap('提交订单')
    showTimes()
    await until(() => app.root.querySelector('.checkout[inert]')!.textContent.includes('立即送出'))
    check()
    await app.onPage(CASHIER)
    // Number('') is 0, so a value above 0 proves that the chosen time was sent and not the empty
    // text for at once.
    expect(Number(app.sent('app.to_order/to_order/create')[0]!.get('hope_delivery_at'))).toBeGreaterThan(0)
  })

  test('lets go of points that the mall refuses, also when it opens anew', async () => {
    const TOTALS = 'app.order/order/count_buy_total'
    const app = await openAt(ADDRESSES, checkOut)
    navigateTo(buildUrl(`/${CONFIRM}`, { store_id: STORE.store_id }))
    await app.tap(/^用.*积分抵现/)
    await app.settled()
    await historySettled()
    history.back()
    await app.onPage(ADDRESSES)
    // Set while the confirmation is closed, so the refusal meets the request for the totals that
    // the page makes when it opens again with its kept choice.
    app.trouble(TOTALS, 'refused')
    history.forward()
    await app.onPage(CONFIRM)
    await app.see('refused for a test')
    await app.tap(/^用.*积分抵现/)
    await app.see('提交订单')
    // '0' in the last request means that the totals were asked for without points.
    expect(app.sent(TOTALS).at(-1)!.get('score_purchase_selected')).toBe('0')
  })

  test('folds more than three goods', async () => {
    const app = await openAt(CONFIRM, (shop) => checkOut(shop, [EGG_RICE, WONTONS, RICE, 410004]))
    const lines = () => app.root.querySelectorAll('.order-goods').length
    await app.see('共4件')
    expect(lines()).toBe(3)
    await app.tap('展开更多')
    expect(lines()).toBe(4)
  })

  test('offers the times again after they failed to load', async () => {
    // Two requests for the times fail; the one that follows the tap on 重试 has to get through.
    const network: OpenOptions['network'] = (net) => net.trouble('app.to_order/to_cart/time_range', 'down', 2)
    const app = await openAt(CONFIRM, checkOut, { network })
    await app.tap('送达时间')
    await app.tap('重试')
    await app.see(/^[今明]天/)
  })
})

describe('addresses', () => {
  test.each([
    ['', undefined],
    [', also where the list names no points', { lat: undefined, lng: undefined }],
  ])('one that is out of range is saved but not used, and leads to other stores%s', async (_, points) => {
    const app = await openAt(CONFIRM, checkOut)
    app.answer('app.user/consignee/consignee_list', ({ data }) => {
      // The reply may hold one address or a list; wrapping it and flattening gives a list in both
      // cases. In the first row points is undefined, and Object.assign then changes nothing.
      for (const address of [data].flat()) Object.assign(address, points)
    })
    await addAddress(app, 30.1838, 120.2644)
    await app.onPage(ADDRESSES)
    await app.tap('断桥 2 号亭')
    await app.tap('重选商家')
    await app.onPage('takeout/pages/to_seller/store_list/store_list')
    // The address was saved and even tapped, but must not be remembered as the chosen one.
    expect(phone.storage.text('consignee_id')).toBe('')
  })

  test('one that the shop has no point of gets one on the map, keeps its words and is used', async () => {
    const place = { ok: true as const, name: '龙井村', address: '浙江省杭州市西湖区龙井路' }
    fakePhone({ places: { pick: async () => ({ ...place, latitude: 30.2741, longitude: 120.1291 }) } })
    const app = await openAt(CONFIRM, (shop) => {
      // All addresses of the user lose their point and keep only the street, so the page has none
      // that it could use and asks for one.
      for (const address of shop.subjects.addresses.of(LIN))
        Object.assign(address, { street: '龙井路 1 号', place: '', door: '', lng: 0, lat: 0 })
      return checkOut(shop)
    })
    await app.tap(/请添加收货地址/)
    await app.see('以下地址需先在地图上选择位置')
    await app.tap(/^浙江省.*龙井路 1 号/)
    await app.see('龙井村')
    await app.settled()
    await app.tap('保存')
    await app.onPage(CONFIRM)
    // The name of the picked place is put before the words that the user once wrote. The street
    // 龙井路 that came from the map does not replace 龙井路 1 号.
    await app.see('龙井村 龙井路 1 号')
  })

  test('the one that was picked serves the next takeout order, but neither the shop nor another user', async () => {
    const app = await openAt(CONFIRM, checkOut)
    await addAddress(app, 30.259, 120.148)
    await app.onPage(CONFIRM)
    await app.see('断桥 2 号亭')
    const picked = String(app.addresses.of(LIN).find(({ door }) => door === '2 号亭')!.id)
    // Opens a checkout and tells which address it asked for, by the last request: the id that was
    // picked, or '0' where the page names none.
    const requested = async (path: PagePath) => {
      navigateTo(buildUrl(path, STORE))
      await app.settled()
      return app.sent('app.user/consignee/consignee_list').at(-1)!.get('id')
    }
    expect(await requested(`/${CONFIRM}`)).toBe(picked)
    expect(await requested('/pages-account/pages/orderpay/orderpay/order_confirm')).toBe('0')
    // The picked address is stored on the phone, which several users may share. It must not serve
    // 周's orders, yet has to be there again when the first user returns.
    phone.storage.set('last_user', ZHOU)
    expect(await requested(`/${CONFIRM}`)).toBe('0')
    phone.storage.set('last_user', LIN)
    // A mall that is busy once has not deleted it.
    app.trouble('app.user/consignee/consignee_list', 'refused')
    expect(await requested(`/${CONFIRM}`)).toBe(picked)
    // The refused request leaves the page without an address, but the picked one must not be
    // forgotten for that: the next request has to name it again.
    await app.see('请添加收货地址')
    expect(await requested(`/${CONFIRM}`)).toBe(picked)
    app.addresses.remove(LIN, Number(picked))
    // The mall no longer knows the address, so the page ends up asking with '0' and clears what it
    // had stored.
    expect(await requested(`/${CONFIRM}`)).toBe('0')
    expect(phone.storage.get('takeout_consignee')).toBeUndefined()
  })

  test("the store's range does not hold for the shop's next checkout", async () => {
    const app = await openAt(CONFIRM, checkOut)
    app.kitchen.radius = 100
    const token = app.mall.signIn(LIN)
    // Asks for the address as a checkout does. The form stays the same in both calls, so a
    // different answer can come only from what is being bought.
    const isRefused = async () => {
      const reply = await app.mall.answer(
        'app.user/consignee/consignee_list',
        { token, id: '0', cart: '1' },
        '',
      )
      return (reply.data as { data: { disabled: number } }).data.disabled
    }
    expect(await isRefused()).toBe(1)
    const spec = app.catalogue.article(121)!.skus[0]!.spec
    // From here on an article of the shop is being bought instead of the meal, and the store's
    // small radius must no longer disable the address.
    await app.mall.answer('app.order/cart/buy_now', { token, goods_id: '121', spec }, '')
    expect(await isRefused()).toBe(0)
  })

  // An area that already starts the address is not put in front again, and a place that the
  // address contains is not repeated: 文三路 398 号枫华苑 already has 枫华苑. The door is always added, even
  // where the address happens to end the same way: 北山街 18 号 ends with 8 号, and 建国路 5 with 5, yet
  // both doors have to follow.
  test.each([
    ['西湖区北山街', '断桥', '2 号亭', '西湖区北山街 断桥 2 号亭'],
    ['北山街 18 号', '北山街 18 号', '8 号', '西湖区北山街 18 号 8 号'],
    ['文三路 398 号枫华苑', '枫华苑', '5 幢 602', '西湖区文三路 398 号枫华苑 5 幢 602'],
    ['建国路 5', '建国路 5', '5', '西湖区建国路 5 5'],
    ['龙井路 1 号', undefined, undefined, '西湖区龙井路 1 号'],
  ])('%s, %s, %s is written out as %s', (address, location_address, doorplate, text) => {
    expect(fullAddress({ area: '西湖区', address, location_address, doorplate })).toBe(text)
  })

  test('a new door takes the place of the former one, in the shop too', async () => {
    const app = await openAt(EDITOR, ({ subjects }) => ({
      type: 'edit',
      id: subjects.addresses.chosen(LIN, 0)!.id,
    }))
    await app.type('例：5号楼203室', '5 幢 1203')
    await app.tap('保存')
    // The list is opened only when the mall has the new door, or it could still load the old one.
    await until(() => app.addresses.chosen(LIN, 0)!.door === '5 幢 1203')
    navigateTo('/pages-account/pages/account/consignee/consignee_list')
    await app.see('浙江省杭州市西湖区文三路 398 号枫华苑 5 幢 1203')
  })

  test("a parcel from the shop goes to a takeout address's door", async () => {
    const app = await openAt('pages-account/pages/orderpay/orderpay/order_confirm', async (shop) => {
      const { addresses, catalogue } = shop.subjects
      Object.assign(addresses.chosen(LIN, 0)!, { street: '北山街', place: '断桥', door: '2 号亭' })
      const spec = catalogue.article(121)!.skus[0]!.spec
      // The purchase has to be made before the page opens, as the confirmation shows what is being
      // bought at that moment. The page needs no query, hence the empty object below.
      await shop.mall.answer(
        'app.order/cart/buy_now',
        { token: shop.mall.signIn(LIN), goods_id: '121', spec },
        '',
      )
      return {}
    })
    const text = '浙江省杭州市西湖区北山街 断桥 2 号亭'
    await app.see(text)
    await app.tap(app.root.querySelector<HTMLElement>('.pay-bar .app-button')!)
    await until(() => app.lastOrder().address?.text === text)
  })

  test('the map is green, as the page that opens it', async () => {
    const app = await openAt(EDITOR, () => ({}))
    await app.tap('选择收货地址')
    const sheet = await until(() => document.querySelector('dialog.sheet'))
    // The property's own text is compared, so the same green in another notation would fail.
    expect(getComputedStyle(sheet).getPropertyValue('--theme')).toBe('#03c7a7')
  })

  test('the editor checks the mobile number, and the default address stays the default', async () => {
    const app = await openAt(EDITOR, ({ subjects }) => ({
      type: 'edit',
      id: subjects.addresses.of(LIN)[0]!.id,
    }))
    const saves = () => app.sent('app.user/consignee/consignee_save')
    // One number with a wrong second digit, one with 10 digits and one with 12; a right one has
    // 11.
    for (const wrong of ['12800138000', '1380013800', '138001380000']) {
      await app.type('手机号', wrong)
      await app.tap('保存')
      await app.see('请输入正确的手机号')
    }
    expect(saves()).toEqual([])
    await app.type('手机号', '13300138000')
    await app.tap('保存')
    await app.see('保存成功')
    // Nobody touched the switch for the default address, so the editor has to send back the state
    // and the door that it loaded.
    expect(Object.fromEntries(saves()[0]!)).toMatchObject({
      is_default: '1',
      code: '86',
      doorplate: '5 幢 602',
    })
  })
})

describe('paying', () => {
  test.each([
    [undefined, DETAIL, '已取消'],
    ['/pages/account/index/index', 'pages/account/index/index', '林小满'],
  ])('when the time runs out, the cashier opens what the mall names: %s', async (url, opened, shown) => {
    const prepare = (shop: MallApp) => {
      const order = orderAt(shop, 'unpaid')
      // 2.5 seconds are enough to open the cashier with time left, and short enough to wait for in
      // real time below.
      order.payBefore = shop.mall.now() + 2500
      return { module: 'takeout', id: order.id }
    }
    const app = await openAt(CASHIER, prepare, {
      // Where a row names no url, the mall's own stays, and that leads to the order. The void
      // matters: what a handler returns would take the place of the reply, while undefined keeps
      // it.
      network: (net) =>
        net.answer('app.to_order/to_order/pay', ({ seller }) => void (seller && url && (seller.url = url))),
    })
    await until(() => app.page() === opened, 8000)
    await app.see(shown)
  })

  test.each([
    [CASHIER, 0, 'app.to_order/to_order/pay'],
    [CASHIER, 1, 'app.to_order/to_order/pay'],
    [DETAIL, 0, 'app.to_user_order/order_info/order_info'],
    [DETAIL, 1, 'app.to_user_order/order_info/order_info'],
  ])(
    'a phone’s clock that is put forward ends no time to pay: %s, requests lost: %i',
    async (path, lost, route) => {
      let tellNetwork: (type: 'wifi') => void = () => {}
      // Catches the listener that the page hands over, so that the test can later report a
      // network. It has to be in place before the page opens.
      fakePhone({ device: { onNetwork: (listener) => ((tellNetwork = listener), () => {}) } })
      const app = await openAt(path, (shop) => ({ module: 'takeout', id: orderAt(shop, 'unpaid').id }))
      const clock = () => app.root.querySelector('[role=timer]')?.textContent
      expect(clock()).not.toMatch('00:00:0')
      const asked = app.sent(route).length
      // With lost at 0 no request fails; with 1 the first one after the clock has changed does.
      app.trouble(route, 'down', lost)
      // The real function has to be kept before the spy takes its place, or the mock would call
      // itself without end.
      const now = Date.now.bind(Date)
      vi.spyOn(Date, 'now').mockImplementation(() => now() + 3_600_000)
      // The mall runs in the same process and reads the same Date. Taking the hour back here
      // leaves its time as it was, so only the phone is wrong.
      app.shop.mall.moveClock(-3_600_000)
      await until(() => app.sent(route).length > asked)
      await app.settled()
      if (lost) tellNetwork('wifi')
      // With one request lost, two more than before are needed: the one that failed and the one
      // that the returning network sets off.
      await until(() => app.sent(route).length > asked + lost, 8000)
      await app.settled()
      expect(clock()).not.toMatch('00:00:0')
      expect(app.page()).toBe(path)
      expect(app.root.querySelector('.pay[aria-disabled=true]')).toBeNull()
    },
  )

  test('when the time that the mall named anew is over, too, there is nothing left to pay', async () => {
    const QUOTE = 'app.to_order/to_order/pay'
    let second = 3
    const app = await openAt(CASHIER, (shop) => ({ module: 'takeout', id: orderAt(shop, 'unpaid').id }), {
      network: (net) =>
        net.answer(QUOTE, ({ seller }) => {
          // The first answer leaves 2 seconds, the second leaves 1. With that the refusal is set
          // up, so when the renewed time is over as well, the page is told that the order is
          // cancelled.
          Object.assign(seller, { pay_end_time: { second: --second }, url: '' })
          if (second === 1) net.reply(QUOTE, { errcode: 1, message: '订单已取消' })
        }),
    })
    await app.see('订单已取消')
    expect([app.root.querySelector('[role=timer]'), app.find(/^确认支付/)]).toEqual([null, undefined])
  })

  test.each(['支付宝', '云闪付'])(
    'a payment by %s that comes when the time is over says where the money went',
    async (by) => {
      const QUOTE = 'app.to_order/to_order/pay'
      let finish = () => {}
      const app = await openAt(CASHIER, (shop) => ({ module: 'takeout', id: orderAt(shop, 'unpaid').id }))
      fakePhone({
        payment: {
          // The payment stays open until the test calls finish, as if the shopper were still in
          // the other app.
          request: (_, sn) =>
            new Promise((resolve) => {
              finish = () => {
                app.payments.settle(String(sn), 'ok')
                resolve({ ok: true, message: 'requestPayment:ok' })
              }
            }),
        },
      })
      await app.tap(by)
      await app.tap(/^确认支付 ¥/)
      await app.see('等待支付中')
      const asked = app.sent(QUOTE).length
      const now = Date.now.bind(Date)
      // Unlike in the test with the wrong clock, the mall's time is not taken back, so the order
      // has run out for the mall, too.
      vi.spyOn(Date, 'now').mockImplementation(() => now() + 3_600_000)
      // The cashier has to notice the end of the time first; the money arrives only after that.
      await until(() => app.sent(QUOTE).length > asked)
      await app.settled()
      finish()
      await app.onPage(DONE)
      await app.see(/已退回余额/)
      await app.see('查看订单')
      expect(app.find('重新付款')).toBeUndefined()
    },
  )

  // The result page is opened by the id of the payment notice, not by that of the order.
  const paid = (shop: MallApp) => ({ id: orderAt(shop, 'paid').noticeId })

  test('a result opens its order in English too', async () => {
    fakeTimers()
    const app = await openAt(DONE, paid, { locale: 'en' })
    await app.see('View order')
    await vi.advanceTimersByTimeAsync(3000)
    await app.onPage(DETAIL)
  })

  test.each([{}, { outer: 1 }])(
    'an unpaid order is no success, whatever the status says: %o',
    async (query) => {
      const app = await openAt(DONE, (shop) => ({ ...paid(shop), ...query }), {
        network: (net) =>
          net.answer('app.order/order/payment_done', (data) => void (data.order_info.is_paid = 0)),
      })
      expect(app.root.querySelector('.result-card .mark')!.classList).not.toContain('paid')
      // With outer in the query only the mark is checked; the way back to the cashier is followed
      // without it.
      if ('outer' in query) return
      await app.tap('重新付款')
      await app.onPage(CASHIER)
    },
  )

  // The title needs both values: a false status is 订单异常 whether paid or not, and a true one is a
  // success only if the order is paid. The button goes by is_paid alone. Texts such as '0' have to
  // count like numbers, although '0' is truthy.
  test.each([
    [{ status: true, is_paid: 1 }, '支付成功', true, '查看订单'],
    [{ status: '0', is_paid: '1' }, '订单异常', false, '查看订单'],
    [{ status: true, is_paid: 0 }, '支付失败', false, '重新付款'],
    [{ status: false, is_paid: 0 }, '订单异常', false, '重新付款'],
  ])('with %o the result is "%s"', async ({ status, is_paid }, title, succeeded, button) => {
    const app = await openAt(DONE, paid, {
      network: (net) =>
        net.answer('app.order/order/payment_done', (data) => {
          data.status = status
          data.order_info.is_paid = is_paid
        }),
    })
    await app.see(title)
    const card = app.root.querySelector<HTMLElement>('.result-card')!
    expect(card.querySelector('.mark')!.classList.contains('paid')).toBe(succeeded)
    expect(card.querySelector('button')!.textContent.trim()).toBe(button)
    // Number turns '1' into 1 and 0 into 0, so the request to pay again is expected for just the
    // two unpaid rows.
    expect(card.textContent.includes('请重新付款')).toBe(!Number(is_paid))
  })

  test('the mall says of an unpaid order that the payment failed, not that something is wrong', async () => {
    const app = await openAt(DONE, (shop) => {
      const { payments } = shop.subjects
      const order = orderAt(shop, 'unpaid')
      // A payment that is opened but never settled. No reply is altered here, so the mall itself
      // has to give the pair that the table above calls 支付失败.
      return { id: payments.open(LIN, payments.bills(LIN, [order.id])).id }
    })
    await app.see('支付失败')
  })

  test('the arrow leads back where the mall names no page for it', async () => {
    const network: OpenOptions['network'] = (net) =>
      net.answer('app.order/order/payment_done', (data) => void delete data.order_info.back_url)
    const app = await openAt(DONE, paid, { network })
    await app.tap('返回')
    // The result was opened directly, with no page before it, so the way back ends at the home
    // page.
    await app.onPage('pages/index/home/home')
  })

  test('an order at Alipay is not paid before the mall says so', async () => {
    const handed: unknown[] = []
    // Notes the payment's number and returns a promise that never settles: the phone tells
    // nothing, and the page has to ask the mall.
    const request = (_: unknown, sn: unknown) => (handed.push(sn), new Promise<never>(() => undefined))
    fakePhone({ payment: { request } })
    const app = await openAt(CASHIER, (shop) => ({ module: 'takeout', id: orderAt(shop, 'unpaid').id }))
    await app.tap('支付宝')
    await app.tap(/^确认支付 ¥/)
    await until(() => app.sent('app.order/order/payment_done').length, 5000)
    await app.settled()
    await app.see('等待支付中')
    // Only the mall learns of the payment. The page finds out with one of its next requests, for
    // which it gets up to 8 seconds.
    app.payments.settle(String(handed[0]), 'ok')
    await until(() => app.page() === DONE, 8000)
    await app.see('支付成功')
  })

  test('no other action is followed by itself, even if it opens the order', async () => {
    fakeTimers()
    const app = await openAt(DONE, paid, {
      network: (net) =>
        net.answer('app.order/order/payment_done', (data) => void (data.operations[0].name = '申请开票')),
    })
    await app.see('申请开票')
    // One second more than the three after which 查看订单 would have been followed. The action still
    // has the same target, only its name differs.
    await vi.advanceTimersByTimeAsync(4000)
    expect(app.page()).toBe(DONE)
  })
})

describe('tracking', () => {
  const riding = (shop: MallApp) => ({ id: orderAt(shop, 'riding').id })

  test('goes on after a failed poll, and ends with the page', async () => {
    fakeTimers()
    const app = await openAt(DETAIL, riding)
    await app.tap('配送信息')
    await until(() => riderMetres(app))
    // Lets one request fail. The page keeps the marker from the reply before and adds a note,
    // which the next good reply removes.
    app.trouble(ROUTE, 'down')
    await vi.advanceTimersByTimeAsync(30_000)
    await app.see(/未能更新/)
    await until(() => riderMetres(app))
    await vi.advanceTimersByTimeAsync(30_000)
    await app.gone(/未能更新/)

    // Leaves a request open while the page is closed: its late reply must not start the next
    // round.
    const release = app.hold(ROUTE)
    await vi.advanceTimersByTimeAsync(30_000)
    await app.tap('返回')
    await app.onPage(DETAIL)
    release()
    await app.settled()
    await vi.advanceTimersByTimeAsync(60_000)
    // One request on opening, one that failed, one that worked and the one held back make 4. The
    // last 60 seconds would have added more if the page still asked.
    expect(app.sent(ROUTE)).toHaveLength(4)
  })

  // 1 means that the page asks once and then stops, 2 that it asks again after 30 seconds. A
  // missing position is no reason to stop, as a later reply may have one.
  test.each([
    [{ delivery_type: 0 }, 1],
    [{ delivery_status: '3' }, 1],
    [{ delivery_lat: '' }, 2],
  ])('with %o there are %i requests in 30 seconds', async (fields, count) => {
    fakeTimers()
    const app = await openAt(TRACK, riding, {
      network: (net) => net.answer(ROUTE, (reply) => void Object.assign(reply.data, fields)),
    })
    await app.see(/^骑手: /)
    await vi.advanceTimersByTimeAsync(30_000)
    expect(app.sent(ROUTE)).toHaveLength(count)
  })
})

test('a review without a rider says so', async () => {
  const app = await openAt(REVIEW, (shop) => ({ id: orderAt(shop, 'confirmed').id }), {
    // An empty list in place of the rider; the void keeps the rest of the reply.
    network: (net) =>
      net.answer('app.to_user_order/order_handle/comment_launch', (data) => void (data.ds_member = [])),
  })
  expect(app.find('请输入您对骑手的评价')).toBeUndefined()
  await app.tap('提交')
  await app.see(/评价成功/)
  const [form] = app.sent('app.to_user_order/order_handle/comment')
  // has_delivery tells the mall that no rider was rated. The 5 points for the delivery are sent
  // all the same.
  expect(Object.fromEntries(form!)).toMatchObject({ has_delivery: '0', has_store: '1', delivery_point: '5' })
})

test("the mall refuses steps out of turn, and all of another shopper's", async () => {
  const app = await openAt(DETAIL, (shop) => ({ id: orderAt(shop, 'riding').id }))
  // The form has what both kinds of request need, so a refusal comes from the order's state or its
  // owner, not from a field that is absent.
  const form = { id: String(app.lastOrder().id), store_point: '5', delivery_point: '5' }
  for (const [user, route] of [
    [LIN, 'order_handle/do_delivery_verify'],
    [LIN, 'order_handle/comment'],
    [ZHOU, 'order_info/order_route'],
    [ZHOU, 'order_handle/repurchase'],
  ] as const) {
    const reply = await app.mall.answer(
      `app.to_user_order/${route}`,
      { ...form, token: app.mall.signIn(user) },
      '',
    )
    // The route is given as the message, so that a failure tells which of the four steps was let
    // through.
    expect(reply.errcode, route).toBe(1)
  }
})
