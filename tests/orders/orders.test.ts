/*
 * Follows orders of the sample mall through the list, the detail, the cashier and the parcels, and
 * checks the app's screen against the mall's own records. `openOrders` places an unpaid order,
 * opens a page and returns helpers bound to that order; `withOffer`, `openMany` and `openChanged`
 * build on it to add an operation, many orders or altered fields. As app and mall run side by
 * side, a test can change an order behind the app's back, or hold, lose or refuse a reply. The
 * first group must run before the shop's own order texts are loaded.
 */
import { defineComponent, h, type VNode } from 'vue'
import { describe, expect, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import type { Order } from '@mall/commerce/order'
import { placeOrder } from '@mall/commerce/seed'
import type { OrderDetailConfig, OrderListConfig } from '@/features/orders/config'
import OrderDetailPage from '@/features/orders/OrderDetailPage.vue'
import OrderListPage from '@/features/orders/OrderListPage.vue'
import type { GroupOrder } from '@/records/group-buying'
import type { OrderOperation } from '@/records/orders'
import { setUpRuntime } from '@/runtime/app'
import { navigateTo, pressBack } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { goodsRoute } from '@/shell/goods-route'
import { prepareTexts } from '@/shell/language'
import { LIN, open, startDoubleTap, until, type Network } from '../kit'
// What is fetched here need not be waited for later.
import '@/packages/pages-account/pages/orderpay/orderpay/order_done.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/payment_list.vue'
import '@/packages/pages-account/pages/user_order/order_info/order_detail.vue'

const LIST = 'pages-account/pages/user_order/order_info/order_list'
const DETAIL = 'pages-account/pages/user_order/order_info/order_detail'
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
const MINUTE = 60_000

/** The app at a page about orders, and a new order that is not paid. */
async function openOrders(options: Parameters<typeof open>[1] = {}, path = LIST, goods = [101]) {
  let shop!: MallApp
  let order!: Order
  // The id is not known yet. The `mall` callback below writes it into this same object, so `open`
  // has to be given the object itself and to read it after the callback.
  const query = { id: 0, ...options.query }
  const app = await open(`/${path}`, {
    signedIn: true,
    ...options,
    query,
    mall: (mall) => {
      shop = mall
      order = placeOrder(mall.subjects, LIN, goods)
      query.id = order.id
      // Runs after the order is placed, so a test's own callback finds that order as the last of
      // `orders.all`.
      options.mall?.(mall)
    },
  })
  // Pages further down the stack stay in the document, marked inert. Looked up anew at each call,
  // since the top page changes while a test runs.
  const top = () => app.root.querySelector<HTMLElement>('.page:not([inert])')!
  /** The card of the order, or the whole page where there is only one. */
  const card = () =>
    [...top().querySelectorAll<HTMLElement>('.order-card')].find(
      (one) => one.offsetWidth && one.innerText.includes(order.lines[0]!.article.name.zh),
    ) ?? top()
  return {
    ...app,
    shop,
    order,
    top,
    card,
    // Searches within the card alone, because other orders have buttons of the same name.
    press: async (name: string) => app.tap(await until(() => app.find(name, card()))),
    shows: (text: string) => until(() => card().innerText.includes(text)),
    // Counts from the start of the test. To see whether something was asked again, take the number
    // before the step and compare.
    times: (route: string) => app.asked.filter((one) => one.route === route).length,
    // Speaks to the mall directly, so the order changes without the app hearing of it.
    office: (action: string) =>
      shop.fetch(
        new Request('https://mall.example/office', {
          method: 'POST',
          body: `action=${action}&id=${order.id}`,
        }),
      ),
  }
}

// The first test: the texts of the shop's own orders are not there yet.
describe('another way to sell needs a record and nothing more', () => {
  const texts = {
    in_all: 'All ',
    num_of_goods: ' things',
    order_price: 'Sum',
    chose_all: 'Tick all',
    total: 'Total',
    pay_together: 'Pay all',
    please_select_pay_orders: 'Tick some',
    page_title_goods: 'Goods',
    page_title_virtual: 'Virtual',
    page_title_service: 'Service',
    nav_list_state_goods_0: 'Every',
    nav_list_state_goods_1: 'Open',
    nav_list_state_goods_3: 'Sent',
    nav_list_state_goods_4: 'Rate',
  }
  const account = 'seckill/pages/seckill_account/seckill_account'
  const list: OrderListConfig<'app.seckill_user_order/seckill_order_info/order_list'> = {
    route: 'app.seckill_user_order/seckill_order_info/order_list',
    texts,
    tabs: [0, 1, 3, 4],
    kinds: ['goods', 'virtual', 'service'],
    countsByKind: true,
    detail: `/${account}/order_detail`,
    payTogether: { module: 'promote' },
  }
  const detail: OrderDetailConfig<'app.seckill_user_order/seckill_order_info/order_info'> = {
    route: 'app.seckill_user_order/seckill_order_info/order_info',
    texts: { order_sn: 'No.', order_time: 'Time', memo: 'Memo', should_pay_price: 'Due', pay_now: 'Pay' },
    linePage: (line) => goodsRoute(line.goods_id, 'seckill'),
  }

  test('seckill', async () => {
    const mall = ({ subjects }: MallApp) => {
      placeOrder(subjects, LIN, [182], 1, 'seckill')
    }
    // Starting at the cart keeps the shop's order pages, and with them their texts, from being
    // loaded. The record's own texts have to do.
    const app = await openOrders({ mall }, 'pages/cart/cart/cart')
    const pages: Record<string, () => VNode> = {
      order_list: () => h(OrderListPage, { config: list }),
      order_detail: () => h(OrderDetailPage, { config: detail }),
    }
    // Picks the page by the last part of its path. Any other page, such as the cashier, becomes an
    // empty paragraph, which is why the test below checks the address and not the cashier's
    // screen.
    const page = (path: string) => defineComponent(() => pages[path.split('/').at(-1)!] ?? (() => h('p')))
    // From here on the pages come from the records above instead of the app's own packages.
    setUpRuntime({
      load: (path) => async () => page(path),
      prepare: prepareTexts,
    })
    navigateTo(buildUrl(`/${account}/order_list`, { state: 1 }))
    await app.see('Open(2)')
    expect(app.find(/发票|invoice/, app.top())).toBeUndefined()
    await app.tap('Tick all')
    await app.tap('Pay all')
    await until(() => location.search.startsWith('?module=promote&id='))
    pressBack()
    await app.tap(await until(() => app.card().querySelector<HTMLElement>('h3')))
    await app.see('Due')
    await app.see('剩余')

    navigateTo(buildUrl(`/${account}/order_list`, { state: 3 }))
    await app.tap('确认收货')
    await app.see('是否确认收货？')
    // The question alone must not send anything; the request may follow after 是.
    expect(app.times('app.user_order/order_handle/do_delivery_verify')).toBe(0)
    await app.tap('是')
    await app.see('收货成功')
  })

  test('group buying has its own fields and its own order of rows', async () => {
    const config: OrderDetailConfig<'app.pt_user_order/pt_order_info/order_info'> = {
      route: 'app.pt_user_order/pt_order_info/order_info',
      texts: detail.texts,
      linePage: (line) => goodsRoute(line.goods_id, line.source),
      timer: (order) => order.status_timer,
      cards: [['goods'], ['extra'], ['facts', 'amounts', 'operations']],
    }
    const app = await openOrders({}, 'pages/cart/cart/cart')
    // An object in place of a function stands for the reply's fields, so the order on screen
    // consists of these and not of the one that `openOrders` placed.
    app.answer(config.route, {
      data: {
        id: 7,
        seller_name: 'Seller',
        pt_status: 'Two to go',
        status_timer: { minute: '5' },
        payinfo: [{ field: 'goods', name: 'Off', value: 5, negative: '1' }],
        memo: 'Ring twice',
        operations: [{ btn: 'cancel', name: 'Cancel', url: '/x' }],
      },
    })
    // Passed as the slot `extra`, which gets the order from the page and is placed by the second
    // entry of `cards`.
    const extra = ({ order }: { order: GroupOrder }) => h('p', order.pt_status)
    const page = defineComponent(() => () => h(OrderDetailPage, { config }, { extra }))
    setUpRuntime({ load: () => async () => page, prepare: prepareTexts })
    navigateTo(buildUrl('/pintuan/pages/pt_account/pt_account/order_detail', { id: 7 }))
    await app.shows('Two to go')
    // With the `s` flag a dot also matches line breaks, so this checks the sequence alone: timer,
    // seller, the extra card, facts, amounts, memo, operations. The 5 marked as negative has to
    // read as -¥5.00.
    expect(app.top().innerText).toMatch(/剩余.*Seller.*Two to go.*No\..*Off.*-¥5\.00.*Ring twice.*Cancel/s)
  })
})

test('an order is paid late, sent, tracked, received and bought again', async () => {
  const app = await openOrders({ query: { state: 1 } })
  // Late, but still within the time for paying; the next test goes 30 minutes ahead and is too
  // late.
  app.shop.mall.moveClock(25 * MINUTE)
  await app.press('立即付款')
  await app.onPage(CASHIER)
  await app.tap('余额支付')
  await app.tap(/^确认支付/)
  await app.see('请输入支付密码')
  // The password is entered on the page's own keys, one tap for each digit.
  for (const key of '135790') await app.tap(key)
  await app.tap(await until(() => app.find('查看订单'), 10_000))
  await app.onPage(DETAIL)
  await app.shows('待发货')
  expect(app.find('立即付款', app.top())).toBeUndefined()

  await app.office('ship')
  // The order was sent through the office, so the list has to be opened anew, now among the orders
  // under way.
  navigateTo(buildUrl(`/${LIST}`, { state: 3 }))
  await app.onPage(LIST)
  await app.press('查看物流')
  await app.see('橙风速运')
  await app.see('已揽收')
  await app.tap(await until(() => app.top().querySelector<HTMLElement>('.button-submit button')))
  await app.tap('是')
  await app.see('收货成功')
  await app.onPage(DETAIL)
  await app.shows('待评价')

  await app.press('更多')
  await app.tap('再次购买')
  await app.onPage('pages/cart/cart/cart')
  await app.see(app.order.lines[0]!.article.name.zh)
})

test('an order that was not paid in time is cancelled before one’s eyes, and its stock is back', async () => {
  const app = await openOrders({}, DETAIL, [101])
  const stock = () => app.shop.subjects.catalogue.sku(101, app.order.lines[0]!.spec)!.stock
  // Read after the order was placed, which had already taken one piece. Cancelling therefore has
  // to end at `before + 1`.
  const before = stock()
  await app.see('剩余')
  // Keeps the reload at the end of the countdown waiting, so that the page can be seen between the
  // time running out and the mall's word that the order is cancelled.
  const release = app.hold('app.user_order/order_info/order_info')
  // The real function is kept before it is replaced; calling `Date.now` inside the replacement
  // would call the replacement itself without end.
  const now = Date.now.bind(Date)
  vi.spyOn(Date, 'now').mockImplementation(() => now() + 30 * MINUTE)
  // The button stays and is marked as disabled rather than removed, because a tap on it has to
  // tell the reason.
  await until(() => app.top().querySelector('.pay[aria-disabled=true]'))
  await app.press('立即付款')
  await app.see('支付超时')
  expect(app.page()).toBe(DETAIL)
  release()
  await app.shows('已取消')
  expect(stock()).toBe(before + 1)
  navigateTo(`/${LIST}`)
  await app.onPage(LIST)
  await app.shows('已取消')
})

describe('what the mall offers', () => {
  const route = 'app.user_order/order_handle/save_note'
  const offer = (more: Partial<OrderOperation>): OrderOperation => {
    return { btn: 'test', name: '试一试', type: 0, url: route, param: {}, ...more }
  }
  // Adds one operation to the orders of the mall and answers its route with `answer`. `asked`
  // counts the requests that reached that route.
  const withOffer = (more: Partial<OrderOperation>, answer: { errcode: number; message: string }) => {
    let asked = 0
    const mall = (shop: MallApp) => {
      // The order's own id is written last, so a `param` in the test cannot replace it.
      shop.subjects.records.moreOperations.push((order) => [
        offer({ ...more, param: { ...more.param, id: order.id } }),
      ])
      const { fetch } = shop
      // Other requests go on to the mall's former `fetch`, taken out just before; calling
      // `shop.fetch` here would lead back into this function.
      shop.fetch = async (request) => {
        if (!request.url.endsWith(route)) return fetch(request)
        asked++
        return Response.json({ ...answer, data: {} })
      }
    }
    return { mall, asked: () => asked }
  }

  // The columns are the operation's fields, the requests expected, the message and the page at the
  // end. The memo a&id=5=ü would break up the query if it were not encoded. The class
  // `constructor` is a name that plain objects inherit, so a careless lookup would find a step for
  // it.
  test.each<[string, Partial<OrderOperation>, number, string, string]>([
    ['disabled with a reason', { disabled: 1, disabled_msg: '今天不行' }, 0, '今天不行', LIST],
    ['disabled without one', { disabled: '1' }, 0, '', LIST],
    ['a page that is disabled', { disabled: 1, type: 1, url: `/${CASHIER}` }, 0, '', LIST],
    ['a page', { type: 1, url: `/${CASHIER}`, param: { memo: 'a&id=5=ü' } }, 0, '', CASHIER],
    ['done', {}, 1, '好了', LIST],
    ['done, with a page’s own next step', { class: 'repurchase' }, 1, '', 'pages/cart/cart/cart'],
    ['done, with a step that no page has', { class: 'constructor' }, 1, '好了', LIST],
  ])('%s', async (_, more, posts, message, page) => {
    const { mall, asked } = withOffer(more, { errcode: 0, message: '好了' })
    const app = await openOrders({ mall })
    await app.shows('试一试')
    const button = app.find('试一试', app.card())!
    const lists = app.times('app.user_order/order_info/order_list')
    // Two clicks without a wait between them may run the operation once at most.
    button.click()
    button.click()
    // Where no message is expected there is nothing to wait for on screen, so the app is left to
    // settle.
    await (message ? app.see(message) : app.settled())
    await app.onPage(page)
    expect(asked()).toBe(posts)
    // After a success the list is loaded again, so the count has to rise above the one taken
    // before the tap.
    if (message === '好了') await until(() => app.times('app.user_order/order_info/order_list') > lists)
    if (more.param) expect(new URLSearchParams(location.search).get('memo')).toBe(more.param.memo)
  })

  test('the second tap of a double tap runs nothing on the reloaded orders', async () => {
    const { mall, asked } = withOffer({}, { errcode: 0, message: '好了' })
    const app = await openOrders({ mall })
    await app.shows('试一试')
    await app.settled()
    const secondTap = startDoubleTap(app.find('试一试', app.card())!)
    await app.settled()
    // The first tap has run and the list has reloaded, so this button belongs to the new rows. A
    // lock kept on the old button would not cover it.
    secondTap(app.find('试一试', app.card())!)
    await app.settled()
    expect(asked()).toBe(1)
  })

  // A negative code refuses as well as a positive one. The class `repurchase` makes this visible:
  // taken for a success, the reply would lead to the cart.
  test.each([1, -1])('errcode %i is a refusal', async (errcode) => {
    const { mall } = withOffer({ class: 'repurchase' }, { errcode, message: '办不到' })
    const app = await openOrders({ mall })
    await app.press('试一试')
    await app.see('办不到')
    expect(app.page()).toBe(LIST)
  })

  test('nobody confirms a receipt by one slip of the finger', async () => {
    const app = await openOrders({
      mall: ({ subjects }) => {
        // The newest order, the one `openOrders` has just placed. Paid and sent, it offers the
        // confirmation of its receipt.
        const order = [...subjects.orders.all.values()].at(-1)!
        subjects.payments.accept(LIN, [order.id])
        subjects.orders.ship(order)
      },
    })
    await app.press('确认收货')
    await app.tap('否')
    expect(app.times('app.user_order/order_handle/do_delivery_verify')).toBe(0)
    await app.press('确认收货')
    await app.tap('是')
    await app.shows('待评价')
  })

  test('nobody cancels an order that way either', async () => {
    const app = await openOrders()
    await app.press('取消订单')
    await app.tap('否')
    // Both sides are checked: nothing was asked, and the mall's record is still unpaid.
    expect([app.times('app.user_order/order_handle/cancel'), app.order.state]).toEqual([0, 'unpaid'])
    await app.press('取消订单')
    await app.see('取消后不能恢复，确定取消吗？')
    await app.tap('是')
    await app.shows('已取消')
  })

  const INFO = 'app.user_order/order_info/order_info'

  test.each([
    [LIST, 'app.user_order/order_info/order_list'],
    [DETAIL, INFO],
  ])('a success can be read although the reload after it fails: %s', async (path, route) => {
    const { mall } = withOffer({}, { errcode: 0, message: '好了' })
    const app = await openOrders({ mall }, path)
    await app.shows('试一试')
    // The refusal hits the reload, not the operation, as it is set after the first load and for
    // the route of the page alone.
    app.trouble(route, 'refused')
    const loads = app.times(route)
    await app.press('试一试')
    await until(() => app.times(route) > loads)
    await app.settled()
    // The message of the failed reload must not take the place of the success, and the order
    // already on screen stays.
    expect(app.find('refused for a test')).toBeUndefined()
    await app.shows('试一试')
  })

  test.each([
    ['without it', { errcode: 0, message: '', data: {} }, '暂无数据'],
    ['that it does not exist', { errcode: 1, message: '订单不存在', data: {} }, '订单不存在'],
  ])('an order that is deleted leaves the screen when the mall answers %s', async (_, reply, shown) => {
    const { mall } = withOffer({ name: '删除订单' }, { errcode: 0, message: '删除成功' })
    const app = await openOrders({ mall }, DETAIL)
    await app.shows('删除订单')
    // Set before the tap, so that the reload after deleting gets this reply. Keeping the old
    // order, right after a failed reload, would be wrong here.
    app.reply(INFO, reply)
    await app.press('删除订单')
    await app.see('删除成功')
    await app.see(shown)
    expect(app.find('删除订单')).toBeUndefined()
  })

  // `behind` is the route of the page under the parcels. Where the parcels are a page of their own
  // there is none, and no tap is needed to open them.
  test.each([
    { name: 'the page of the parcels', path: 'pages-account/pages/user_order/order_handle/logistics' },
    { name: 'the list', path: LIST, behind: 'app.user_order/order_info/order_list' },
    { name: 'the detail', path: DETAIL, behind: INFO },
  ])('a receipt whose reply was lost shows in $name', async ({ path, behind }) => {
    const mall = ({ subjects }: MallApp) => {
      const order = [...subjects.orders.all.values()].at(-1)!
      subjects.payments.accept(LIN, [order.id])
      subjects.orders.ship(order)
    }
    const url = 'app.user_order/order_handle/logistics'
    const network = ({ answer }: Network) =>
      answer(INFO, ({ data }) => {
        // Makes the detail open the parcels over itself, as the page is expected to be the same at
        // the end.
        data.operations = [{ name: '查看物流', url, param: { id: data.id }, class: 'showModals' }]
      })
    const app = await openOrders({ mall, network }, path)
    if (behind) await app.press('查看物流')
    const button = await until(() => app.root.querySelector<HTMLElement>('.button-submit button'))
    // Taken with the parcels already open, so that the one further read is caused by the receipt.
    const reads = behind ? app.times(behind) : 0
    // The mall carries the request out, but its reply does not arrive. So the order is received
    // although the app sees a failure, and the button has to go after a fresh look at the mall.
    app.trouble('app.user_order/order_handle/do_delivery_verify', 'lost')
    await app.tap(button)
    await app.tap('是')
    await app.see(/操作可能已经生效/)
    await until(() => !app.root.querySelector('.button-submit button'))
    await app.settled()
    expect(app.order.state).toBe('to review')
    expect(app.page()).toBe(path)
    if (behind) expect(app.times(behind)).toBe(reads + 1)
  })
})

test('unpaid orders are paid together, in the order of ticking', async () => {
  const app = await openOrders({ query: { state: 1 } }, LIST, [156])
  await app.shows('待付款')
  await app.tap('合并支付')
  await app.see('请选择要支付的订单')
  // The boxes stand newest first, while the mall's `ofUser` below gives the oldest first. With
  // three orders, `boxes[2]` is therefore `own[0]` and `boxes[0]` is `own[2]`.
  const boxes = [...app.top().querySelectorAll<HTMLElement>('.order-card [role=checkbox]')]
  expect(boxes).toHaveLength(3)
  const own = app.shop.subjects.orders
    .ofUser(LIN)
    .filter((order) => order.module === 'shop' && order.state === 'unpaid')
  for (const box of [boxes[2]!, boxes[0]!]) await app.tap(box)
  // Amounts are kept in cents, so they add up exactly and are divided by 100 for display alone.
  const cents = own[0]!.amounts.total + own[2]!.amounts.total
  expect(app.top().querySelector<HTMLElement>('footer .price')!.innerText).toBe(
    `¥${(cents / 100).toFixed(2)}`,
  )
  await app.tap('合并支付')
  await app.onPage(CASHIER)
  // The order ticked first comes first: `boxes[2]`, which is `own[0]`.
  expect(new URLSearchParams(location.search).get('id')).toBe(`${own[0]!.id},${own[2]!.id}`)

  pressBack()
  await app.onPage(LIST)
  await app.tap(/^全选/)
  // Changing the tab has to clear the ticks, or the bar would go on adding up orders of another
  // list.
  await app.tap(/^全部/)
  await until(() => app.top().querySelector<HTMLElement>('footer .price')!.innerText === '¥0.00')
})

test('an invoice goes to the address of its order; what is refused stays typed', async () => {
  const app = await openOrders()
  await app.shows('是否需要发票')
  await app.tap(app.card().querySelector<HTMLElement>('[role=switch]')!)
  const fields = () => [...app.top().querySelectorAll<HTMLInputElement>('input[type=email]')]
  await until(() => fields().length === 1)
  const save = 'app.user_order/order_handle/save_note'

  // Nothing at all, a name without a domain and an address without @. None of them may reach the
  // mall.
  for (const wrong of ['', 'lin@', 'lin orbelle.cn']) {
    await app.type('请填写邮箱', wrong)
    await app.press('保存')
    await app.see('请输入正确的邮箱')
  }
  expect(app.times(save)).toBe(0)
  await app.type('请填写邮箱', 'lin@orbelle.cn')
  // The first save with a good address is refused, so what was typed has to survive it.
  app.trouble(save, 'refused')
  await app.press('保存')
  await app.see('refused for a test')
  expect(fields()[0]!.value).toBe('lin@orbelle.cn')

  // Also after a look at the order.
  await app.tap(app.card().querySelector<HTMLElement>('h3')!)
  await app.onPage(DETAIL)
  pressBack()
  await app.onPage(LIST)
  await app.settled()
  expect(fields()[0]!.value).toBe('lin@orbelle.cn')
  const lists = app.times('app.user_order/order_info/order_list')
  await app.press('保存')
  await app.shows('需要发票,接收邮箱:lin@orbelle.cn')
  expect(app.order.email).toBe('lin@orbelle.cn')
  expect(app.sent(save).at(-1)).toMatchObject({ id: String(app.order.id), invoice_status: '1' })
  // The card shows the saved invoice by itself; the list is not asked for again.
  expect(app.times('app.user_order/order_info/order_list')).toBe(lists)
})

/**
 * The unpaid orders of somebody who has many, newest first, and what the list shows of them. Each request comes
 * from a session of its own: the mall does not remember which rows it has shown.
 */
async function openMany(count: number) {
  const numbers: string[] = []
  const app = await openOrders({
    query: { state: 1 },
    mall: (shop) => {
      const { subjects, fetch } = shop
      shop.fetch = async (request) => {
        // Reading a body uses it up, so a copy is read and the form goes out in a new request.
        const form = new URLSearchParams(await request.clone().text())
        form.set('sess_id', crypto.randomUUID())
        return fetch(new Request(request, { body: form }))
      }
      // Enough pieces for all the orders placed here; otherwise the article could sell out on the
      // way.
      subjects.catalogue.article(148)!.skus[0]!.stock = 5000
      const before = subjects.orders
        .ofUser(LIN)
        .filter((order) => order.module === 'shop' && order.state === 'unpaid')
      // The order from `openOrders` is already among `before`, so exactly `count` unpaid orders
      // result.
      const more = Array.from({ length: count - before.length }, () => placeOrder(subjects, LIN, [148]))
      // The mall has the oldest first. Reversed, `numbers[0]` is the newest, as on screen.
      numbers.push(...[...before, ...more].map((order) => order.sn).reverse())
    },
  })
  const scroller = app.top().querySelector('.page-scroll')!
  // The label of each box is its order number. Rows out of sight may not be drawn, so this is what
  // is on the page now and not the whole list.
  const shown = () =>
    [...app.top().querySelectorAll('.order-card [role=checkbox]')].map((box) => box.ariaLabel!)
  await until(() => shown().length)
  return { ...app, numbers, scroller, shown }
}

test('many orders are paged through without a gap or a double while new ones arrive', async () => {
  const app = await openMany(150)
  const seen = new Set<string>()
  // The check runs again and again until the end of the list shows, and each round looks for
  // doubles and scrolls to the bottom.
  await until(() => {
    const now = app.shown()
    expect(new Set(now).size).toBe(now.length)
    const before = seen.size
    for (const sn of now) seen.add(sn)
    // Each new batch of rows is met by a new order, which moves the later rows down by one and
    // would repeat a row at the border of two pages.
    if (seen.size > before) placeOrder(app.shop.subjects, LIN, [148])
    app.scroller.scrollTop = app.scroller.scrollHeight
    return app.top().querySelector('.load-more')?.textContent === '没有更多数据了'
  }, 30_000)
  // Rows are drawn where one looks: go through the list once more, now that all of it is there.
  let top = 0
  await until(() => {
    for (const sn of app.shown()) seen.add(sn)
    // Goes down in steps of 400 pixels; the remainder starts again near the top after the end.
    top = (top + 400) % app.scroller.scrollHeight
    app.scroller.scrollTop = top
    return seen.size >= app.numbers.length
  }, 20_000)
  // Orders placed during the paging are not in `numbers`, so they must not have slipped in either.
  expect([...seen].sort()).toEqual([...app.numbers].sort())
}, 60_000)

test('who comes back from an order is where he was, among the latest orders', async () => {
  const app = await openMany(60)
  // Row 35 lies beyond the row looked for next, so that one has rows loaded after it.
  await until(() => {
    app.scroller.scrollTop = app.scroller.scrollHeight
    return app.shown().includes(app.numbers[35]!)
  })
  // Found by its number at each call, because the row may be drawn anew in the meantime.
  const box = () => app.root.querySelector(`[aria-label="${app.numbers[30]}"]`)!
  box().scrollIntoView({ block: 'center' })
  const before = box().getBoundingClientRect().top
  await app.tap(box().closest('article')!.querySelector('h3')!)
  await app.onPage(DETAIL)
  const latest = placeOrder(app.shop.subjects, LIN, [148])
  const { orders } = app.shop.subjects
  // One order is added above the remembered row and one disappears there, so the old rows cannot
  // simply be kept.
  orders.cancel(orders.ofUser(LIN).find((order) => order.sn === app.numbers[2])!)
  const route = 'app.user_order/order_info/order_list'
  const asked = app.times(route)
  // Held before going back, so that the replies of the reload can be let in singly and the list
  // looked at after each.
  let release = app.hold(route)
  pressBack()
  await app.onPage(LIST)
  await app.settled()
  /** Lets one request through and holds the next. */
  async function answerOne(): Promise<void> {
    release()
    release = app.hold(route)
    await app.settled()
  }
  await answerOne()
  // What is new shows at once, however long the list is.
  await until(() => app.shown().includes(latest.sn))
  // At most two requests may have gone out by now: the newest order must not wait for all the
  // pages he had loaded.
  expect(app.times(route)).toBeLessThan(asked + 3)
  for (let replies = 1; replies < 10; replies++) {
    expect(new Set(app.shown()).size).toBe(app.shown().length)
    expect(app.shown()).not.toContain(app.numbers[2])
    // The row may shift a little as replies come in, but stays within 500 pixels of where it was.
    expect(Math.abs(box().getBoundingClientRect().top - before)).toBeLessThan(500)
    await answerOne()
  }
})

describe('a mall that is not the sample mall', () => {
  const INFO = 'app.user_order/order_info/order_info'
  const PARCELS = 'app.user_order/order_handle/logistics'
  const VERIFY = 'app.user_order/order_handle/do_delivery_verify'
  const LOGISTICS = 'pages-account/pages/user_order/order_handle/logistics'

  /** The list holds one order, and the detail shows it; both have these fields changed. */
  function openChanged(path: string, fields: Record<string, unknown>) {
    // Changes the detail and the list alike, so that both pages can be tried with the same odd
    // fields. The list is cut to one row and one page, so its sum is the total of this order
    // alone.
    const network = ({ answer }: Network) => {
      answer(INFO, ({ data }) => void Object.assign(data, fields))
      answer('app.user_order/order_info/order_list', ({ data }) => {
        Object.assign(data, { last_page: 1, data: [{ ...data.data[0], ...fields }] })
      })
    }
    return openOrders({ network }, path)
  }
  const barAmount = (top: HTMLElement) => top.querySelector<HTMLElement>('footer .price')?.innerText

  // A missing total counts as zero. The text 1,234.50 keeps its comma in the detail, while the sum
  // is a number formatted anew as 1234.50. A negative total stops at zero in the detail but goes
  // into the sum as it is.
  test.each([
    [undefined, '¥0.00', '¥0.00'],
    [12.5, '¥12.50', '¥12.50'],
    ['1,234.50', '¥1,234.50', '¥1234.50'],
    ['12', '¥12.00', '¥12.00'],
    ['-5.00', '¥0.00', '-¥5.00'],
  ])('a total of %j reads %s in the detail, and adds up to %s', async (total_price, shown, sum) => {
    const app = await openChanged(DETAIL, { total_price })
    await app.see('应付金额')
    await app.settled()
    expect(barAmount(app.top())).toBe(shown)
    navigateTo(`/${LIST}`)
    await app.tap(/^全选/)
    await until(() => barAmount(app.top()) === sum)
    expect(app.top().innerText).not.toContain('NaN')
  })

  test.each([LIST, DETAIL])('an order without lines whose operation has no param: %s', async (path) => {
    // Empty values as a mall may send them: null for lines and `param`, an empty list where the
    // address is expected, and the type as text.
    const operations = [
      { btn: 'more', name: '去购物车', type: '1', url: '/pages/cart/cart/cart', param: null },
    ]
    const app = await openChanged(path, { order_goods: null, consignee: [], order_tag: [], operations })
    if (path === LIST) await app.tap(/^全选/)
    await app.see('去购物车')
    expect(app.top().querySelector('.address, .order-card .tag-chip')).toBeNull()
    await app.tap('去购物车')
    await app.onPage('pages/cart/cart/cart')
  })

  // The address contains an encoded slash and a bare percent sign at its end. Decoded once too
  // often, the first would change and the second would throw an error. The three forms, plain,
  // encoded and encoded but for its slashes, have to end at the same address.
  const help = 'https://help.example/chat?from=a%2Fb&q=100%'
  test.each([help, encodeURIComponent(help), encodeURIComponent(help).replaceAll('%2F', '/')])(
    'an operation leads to the web page %s',
    async (outer_route) => {
      const url = '/pages-other/pages/system/outer_route/outer_route'
      const operations = [{ name: '联系客服', type: 1, url, param: { outer_route, title: '100% 在线' } }]
      const app = await openChanged(DETAIL, { operations })
      await app.tap('联系客服')
      await app.onPage(url.slice(1))
      expect((await until(() => app.top().querySelector('iframe'))).src).toBe(help)
    },
  )

  test.each([
    ['已取消', '0', '是否需要发票'],
    ['待付款', '1', '需要发票,接收邮箱'],
  ])('the invoice row of an order that is %s with invoice_status %j', async (status, invoice_status, row) => {
    const app = await openChanged(LIST, { status, invoice_status })
    await app.shows(row)
  })

  // Another try is offered after a refusal, but not where the mall answered properly and has no
  // such order.
  test.each([
    ['no order', { errcode: 0, data: { data: [] } }, '暂无数据', false],
    ['a refusal', { errcode: 1, message: '系统繁忙' }, '系统繁忙', true],
  ])('a detail that gets %s says so', async (_, whole, text, retry) => {
    const app = await openOrders({ network: ({ reply }) => void reply(INFO, whole) }, DETAIL)
    await app.see(text)
    expect(Boolean(app.find('重试'))).toBe(retry)
  })

  // Here only an explicit 0 lets the line appear; a missing value counts as disabled, though the
  // button itself is shown.
  test.each([
    [0, true],
    [1, false],
    [undefined, false],
  ])('with a pay operation whose disabled is %j the red packet line shows: %j', async (disabled, shown) => {
    const operations = [{ btn: 'pay', name: '立即付款', type: 1, url: `/${CASHIER}`, disabled }]
    const app = await openChanged(DETAIL, { operations })
    await app.see('立即付款')
    await app.settled()
    expect(Boolean(app.top().querySelector('.promote'))).toBe(shown)
  })

  test('paying stays off after the time is up, though the mall still offers it', async () => {
    const app = await openChanged(DETAIL, { pay_end_time: { hour: '0', minute: '0', second: '1' } })
    // The second read comes when the single second is over. Its reply again offers one second and
    // a way to pay, and the page must not believe it.
    await until(() => app.times(INFO) === 2, 5000)
    await app.settled()
    await app.press('立即付款')
    await app.see('支付超时')
    expect(app.page()).toBe(DETAIL)
  })

  test('a parcel without lines is tracked and received; its present step stands out', async () => {
    // The steps run from the oldest to the latest, so the present one is the last, 派送中, and it has
    // the accent colour while the other is grey.
    const steps = ['已揽收', '派送中'].map((context) => ({ context, time: '12:00' }))
    const parcel = { express_info: { data: steps }, btn_delivery_verify: '1', delivery_notice_id: '9' }
    const network = ({ answer }: Network) => {
      // The parcels come as an object keyed by 9 instead of a list, and this parcel has no goods
      // lines.
      answer(PARCELS, { data: { 9: parcel } })
      answer(VERIFY, [])
    }
    const app = await openOrders({ network }, LOGISTICS)
    const colour = async (text: string) => getComputedStyle(await app.see(text)).color
    expect(await colour('派送中')).toBe('rgb(216, 30, 68)')
    expect(await colour('已揽收')).toBe('rgb(107, 107, 107)')
    await app.tap('确认收货')
    await app.tap('是')
    await app.see('收货成功')
    expect(app.asked.find(({ route }) => route === VERIFY)!.form.get('delivery_notice_id')).toBe('9')
  })
})

test('the English tabs say what they hold, and all fit', async () => {
  const app = await openOrders({ locale: 'en' })
  await app.see('Unshipped(1)')
  // A scroll width above the client width would mean that some tab lies out of sight.
  for (const tabs of app.top().querySelectorAll('[role=tablist]')) {
    expect(tabs.scrollWidth).toBeLessThanOrEqual(tabs.clientWidth)
  }
})
