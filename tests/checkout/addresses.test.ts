/*
 * Checks which address an order carries, on the confirmation pages of several kinds of purchase.
 * `confirm` opens such a page on top of the home page with prepared replies, and `recipient` taps
 * the pay button and reads the address from the request. Since the mall refuses the orders, the
 * page stays and one test can ask for the recipient repeatedly. The address list is a plain array
 * that the replies read afresh, so a test changes the mall by changing its array.
 */
import { expect, test } from 'vitest'
import type { CheckoutGroup } from '@/records/checkout'
import { historySettled } from '@/runtime/address'
import { navigateTo } from '@/runtime/stack'
import type { PagePath } from '@/runtime/url'
import { open, type Network } from '../kit'
// What is fetched here need not be waited for later.
import '@/packages/pages-account/pages/account/consignee/consignee_list.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/order_confirm.vue'
import '@/packages/pages-account/pages/score_mall/orderpay/order_confirm.vue'
import '@/packages/prorate/pages/pr_goods/pr_goods/order_confirm.vue'
import '@/packages/service/pages/service_order/service_order/order_confirm.vue'
import '@/packages/service/pages/service_package_order/service_package_order/order_confirm.vue'
import '@/packages/takeout/pages/to_account/consignee/consignee_list.vue'
import '@/packages/takeout/pages/to_orderpay/orderpay/order_confirm.vue'

const LIST = 'app.user/consignee/consignee_list'

const line = { goods_id: 7, name: 'Piano', image: '', spec: 'a', spec_name: 'Black', num: 1, type: 'goods' }
const group = {
  seller_id: 3,
  seller_name: 'Keys',
  items: [{ goods_id: 7, items: [{ ...line, price: '10.00', total_price: '10.00' }] }],
} as CheckoutGroup

/** As a server with more fields than the app reads keeps them. */
const addressOf = (id: number, consignee: string, more = {}) => ({
  id: String(id),
  consignee,
  mobile: '13900139000',
  code: null,
  province_id: 330000,
  city_id: '330100',
  region_id: null,
  area: '浙江省杭州市',
  address: '北山街 1 号',
  address_title: '北山街 1 号',
  is_default: '0',
  disabled: 0,
  disabled_msg: null,
  tags: [null, 'x'],
  history: { 1: 'a', 4: null },
  ...more,
})
const HOME = addressOf(9, '林小满', { is_default: '1' })
const WORK = addressOf(12, '周野')
const [home, work] = [/^林小满/, /^周野/] as const

type Book = ReturnType<typeof addressOf>[]

/** The confirmation at this path, of one piano, with these addresses. The mall refuses each order. */
async function confirm(path: PagePath, book: Book, prepare?: (net: Network) => void) {
  const network = (net: Network) => {
    for (const module of [
      'order/cart',
      'to_order/to_cart',
      'service_order/cart',
      'service_package_order/cart',
    ])
      net.answer(`app.${module}/cart_list`, { data: [group] })
    for (const module of ['order/order', 'score_order/score_order'])
      net.answer(`app.${module}/count_buy_total`, { cart_total: { total_price: '10.00' } })
    // With an id the mall names one address, and the id 0 stands for the default one; without an
    // id it sends the whole list. An id that is not in the book gives `data: undefined`.
    net.answer(LIST, (_, form) => ({
      data: form.has('id')
        ? book.find(({ id, is_default }) =>
            form.get('id') === '0' ? is_default === '1' : id === form.get('id'),
          )
        : book,
    }))
    prepare?.(net)
  }
  const app = await open('/pages/index/home/home', { signedIn: true, network })
  navigateTo(path)
  await app.see('Piano')
  await app.settled()
  /** What the order would be sent to. */
  async function recipient(): Promise<string | null | undefined> {
    await app.settled()
    const orders = () => app.asked.filter((one) => one.route.endsWith('/create'))
    // Counted before the tap, to tell the new order from former ones: after one earlier order,
    // `orders()[1]` is the new one, or undefined if the tap sent none.
    const former = orders().length
    await app.tap(/^(去付款|提交订单)$/)
    await app.settled()
    const counted = app.asked.findLast((one) => one.route.endsWith('/count_buy_total'))
    const order = orders()[former]
    // The price on screen has to be counted for the address that the order goes to.
    if (order) expect(order.form.get('user_consignee')).toBe(counted!.form.get('user_consignee'))
    return order?.form.get('user_consignee')
  }
  return { ...app, recipient }
}

test.each<[PagePath]>([
  ['/pages-account/pages/orderpay/orderpay/order_confirm'],
  ['/pages-account/pages/score_mall/orderpay/order_confirm'],
  ['/prorate/pages/pr_goods/pr_goods/order_confirm'],
  ['/service/pages/service_order/service_order/order_confirm'],
  ['/service/pages/service_package_order/service_package_order/order_confirm'],
  ['/takeout/pages/to_orderpay/orderpay/order_confirm'],
])('%s sends an address back as it came', async (path) => {
  const app = await confirm(path, [HOME, WORK])
  // Compared as text: nulls, numbers kept as strings and fields the app has no use for must come
  // back unchanged, down to the order of the keys.
  expect(await app.recipient()).toBe(JSON.stringify(HOME))

  await app.tap(home)
  await app.tap(work)
  await app.onPage(path.slice(1))
  await app.see(work)
  expect(await app.recipient()).toBe(JSON.stringify(WORK))

  await historySettled()
  history.back()
  await app.onPage('pages/index/home/home')
  history.forward()
  await app.see(work)
  expect(await app.recipient()).toBe(JSON.stringify(WORK))
})

const SHOP = '/pages-account/pages/orderpay/orderpay/order_confirm'
const CHOOSE = '请选择收货地址'
const refusal = { errcode: 1, message: '系统繁忙', data: null }

/**
 * Differs from `refusal` in the message alone, yet leads elsewhere: after this reply the address
 * counts as deleted and the default one takes its place, while after `refusal` it is kept and
 * asked for again.
 */
const gone = { errcode: 1, message: '地址不存在', data: null }

test.each<[string, (book: Book, net: Network) => unknown, string]>([
  ['is unknown to the mall', () => undefined, HOME.consignee],
  ['is refused by the mall', (_, net) => net.reply(LIST, gone, 1), HOME.consignee],
  ['was the last one, and the mall refuses to name any', (_, net) => net.reply(LIST, gone), CHOOSE],
  ['was the last one', (book) => void book.splice(0), CHOOSE],
  [
    'leaves one that is out of reach',
    (book) => void (book[0] = addressOf(9, '林小满', { is_default: '1', disabled: 1 })),
    CHOOSE,
  ],
])('a deleted address goes with no order: it %s', async (_, spoil, shown) => {
  // A fresh array, because the cases shorten, empty or overwrite it; HOME and WORK themselves are
  // shared between the tests and must not be edited.
  const book = [HOME, WORK]
  const app = await confirm(SHOP, book)
  await app.tap(HOME.consignee)
  await app.tap(WORK.consignee)
  await app.see(WORK.consignee)
  await app.settled()

  // Opens the address list once more, so that going back below returns to the confirmation without
  // a new choice.
  await app.tap(WORK.consignee)
  await app.see(HOME.consignee)
  await app.settled()
  // WORK is the last entry, so it is the chosen address that the mall loses.
  book.pop()
  spoil(book, app)
  history.back()
  await app.see(shown)
  await app.gone(WORK.consignee)
  await app.settled()
  // CHOOSE on screen means that no address is left to fall back on, and then the tap must send no
  // order.
  expect(await app.recipient()).toBe(shown === CHOOSE ? undefined : JSON.stringify(HOME))
})

test.each<[string, PagePath]>([
  ['the shop', SHOP],
  ['takeout', '/takeout/pages/to_orderpay/orderpay/order_confirm'],
])(
  'an address that the mall refuses to name is not deleted: no order of %s goes elsewhere',
  async (_, path) => {
    const app = await confirm(path, [HOME, WORK])
    await app.tap(home)
    await app.see(work)
    await app.settled()
    app.reply(LIST, refusal, 1)
    await app.tap(work)
    await app.see(refusal.message)
    await app.onPage(path.slice(1))
    await app.see(home)
    // This tap sends no order but has the address asked for again, which brings up WORK; the next
    // one orders.
    expect(await app.recipient()).toBeUndefined()
    await app.see(work)
    expect(await app.recipient()).toBe(JSON.stringify(WORK))

    await app.tap(work)
    await app.see(home)
    await app.settled()
    app.reply(LIST, refusal, 1)
    history.back()
    await app.onPage(path.slice(1))
    // It may have been edited: the mall is asked again first.
    await app.see(refusal.message)
    expect(await app.recipient()).toBeUndefined()
    await app.settled()
    expect(await app.recipient()).toBe(JSON.stringify(WORK))
  },
)

test('an address request that the mall refuses leaves the way to choose one, and is made again', async () => {
  const app = await confirm(SHOP, [HOME], (net) => net.reply(LIST, refusal, 1))
  await app.see(CHOOSE)
  expect(app.root.querySelector('.checkout .skeleton')).toBeNull()
  expect(await app.recipient()).toBeUndefined()
  await app.see(HOME.consignee)
  expect(await app.recipient()).toBe(JSON.stringify(HOME))
})
