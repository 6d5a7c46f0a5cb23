/*
 * Compares how order pages of different modules treat the same order data: operations, negative
 * totals and the red packet line. `openOrder` overwrites fields of the orders in the mall's
 * replies, opens the page with them and returns the app once an order is drawn and loading has
 * settled. The tables then pair a page with a field value and the expected result, so that a rule
 * meant for one module is seen not to reach another.
 */
import { expect, test } from 'vitest'
import type { PagePath } from '@/runtime/url'
import { listOf } from '@/shell/values'
import { until } from '../kit'
import { openFilled } from '../sweep/open-case'

const SHOP = '/pages-account/pages/user_order/order_info/order_detail'
const POINTS = '/pages-account/pages/score_mall/order_info/order_detail'
const PROMOTER = '/prorate/pages/pr_order/pr_order/order_detail'
const GROUP = '/pintuan/pages/pt_account/pt_account/order_detail'
const MODULES: PagePath[] = [
  PROMOTER,
  GROUP,
  '/seckill/pages/seckill_account/seckill_account/order_detail',
  '/flashsale/pages/fs_account/fs_account/order_detail',
  '/takeout/pages/to_user_order/order_info/order_detail',
  '/service/pages/service_order/service_order/order_detail',
]
const PAY = '立即付款'

/** The detail of an order that has these fields, or a list of such orders. */
async function openOrder(path: PagePath, fields: object) {
  // Works on every reply, since each module has routes of its own. An order is either `data`
  // itself or a row of the list within it, and having `order_goods` is the mark by which it is
  // recognised; other replies stay as they are.
  const app = await openFilled(path, ({ answer }) =>
    answer('*', (data) => {
      const orders = [data?.data, ...listOf<Record<string, unknown>>(data?.data?.data)]
      for (const order of orders) if (order?.order_goods) Object.assign(order, fields)
    }),
  )
  await until(() => app.root.querySelector('.order-detail, .order-card'))
  await app.settled()
  return app
}
const pay = (fields: object) => ({ operations: [{ btn: 'pay', name: PAY, type: 1, url: '/x', ...fields }] })

// For an unpaid order the modules go by `type`: 0 hides the button even with an address, 1 shows
// it, also as text. The shop and the points mall go by the address instead, so type 0 with /x is
// shown and with an empty address is not.
test.each<[PagePath, pays: object, shown: boolean]>([
  ...MODULES.map((path) => [path, { type: 0 }, false] as [PagePath, object, boolean]),
  [PROMOTER, { type: '0', url: '' }, false],
  [PROMOTER, { type: '1' }, true],
  [SHOP, { type: 0 }, true],
  [SHOP, { type: 0, url: '' }, false],
  [POINTS, { type: 0 }, true],
])('%s with a pay operation of %j has its button: %s', async (path, operation, shown) => {
  const app = await openOrder(path, pay(operation))
  expect(Boolean(app.find(PAY))).toBe(shown)
})

/**
 * Neither has an address. The first can do nothing and has to vanish; the second stays because a
 * tap can still tell its reason.
 */
const operations = [
  { btn: 'cancel', name: 'Nowhere', type: 0 },
  { btn: 'return', name: 'Too late', disabled: '1', disabled_msg: 'A week has passed' },
]

test.each<[PagePath, object]>([
  ['/pages-account/pages/user_order/order_info/order_list', { operations }],
  ['/prorate/pages/pr_order/pr_order/list', { operations }],
  [SHOP, { operations }],
  [GROUP, { pt_operations: operations, customer_service: operations[0] }],
])('%s offers no operation without an address, unless it tells why it is off', async (path, fields) => {
  const app = await openOrder(path, fields)
  // 联系卖家 is checked for the sake of the group order, whose `customer_service` is given the
  // operation without an address.
  expect([app.find('Nowhere'), app.find('联系卖家')]).toEqual([undefined, undefined])
  await app.tap('Too late')
  await app.see('A week has passed')
})

// The modules show the minus sign, while the shop stops at zero.
test.each<[PagePath, string]>([
  ...MODULES.map((path) => [path, '-¥5.00'] as [PagePath, string]),
  [SHOP, '¥0.00'],
])('%s reads a negative total as %s', async (path, shown) => {
  const app = await openOrder(path, { total_price: '-5.00' })
  expect(app.root.querySelector<HTMLElement>('.order-detail :is(.total, footer) .price')?.innerText).toBe(
    shown,
  )
})

// A missing `disabled` means enabled to the promoter's page but not to the shop's, which shows no
// red packets then.
test.each<[PagePath, disabled: unknown, shown: boolean]>([
  [PROMOTER, undefined, true],
  [PROMOTER, 0, true],
  [PROMOTER, 1, false],
  [SHOP, undefined, false],
])('%s with a pay operation whose `disabled` is %j names red packets: %s', async (path, disabled, shown) => {
  const app = await openOrder(path, pay({ disabled }))
  expect(Boolean(app.root.querySelector('.promote'))).toBe(shown)
})

test.each<[PagePath, object]>([
  ['/pages-account/pages/user_order/order_info/order_list', {}],
  [SHOP, {}],
  [GROUP, { pt_operations: [] }],
])('%s leads with the next step, and folds what does not fit into its line', async (path, fields) => {
  const labels = ['评价', '查看物流', '退换货', '申诉', '再次购买']
  // The operation at index 0 leads to the review page, the others to the cart. Five labels are
  // more than one line holds.
  const operations = labels.map((name, i) => ({
    btn: `own${i}`,
    name,
    type: 1,
    url: i ? '/pages/cart/cart/cart' : '/pages-account/pages/user_order/order_handle/order_comment',
  }))
  const app = await openOrder(path, { ...fields, operations })
  const row = await until(() => app.root.querySelector<HTMLElement>('.operations'))
  await until(() => row.innerText.includes('更多'))
  // The review is first in the data but stands last in the row, as the filled button. 申诉 and 再次购买
  // do not fit and move behind 更多.
  expect(row.innerText.split(/\s+/)).toEqual(['更多', '查看物流', '退换货', '评价'])
  expect(row.querySelector<HTMLElement>('.kind-main')!.innerText).toBe('评价')
  expect(row.scrollWidth).toBeLessThanOrEqual(row.clientWidth)
  // The search is limited to the row, as the same word may stand elsewhere on the page.
  await app.tap(app.find('更多', row)!)
  await app.see('申诉')
  await app.tap('再次购买')
  await app.onPage('pages/cart/cart/cart')
})

test('of several operations that the mall marks, the next step is the filled one', async () => {
  // Two are marked, once with the number 1 and once with the text. Confirming the receipt wins
  // although tracking comes first, and no second button is filled.
  const operations = [
    { btn: 'track', name: '查看物流', type: 1, url: '/pages/cart/cart/cart', main: 1 },
    { btn: 'do_delivery_verify', name: '确认收货', url: 'app.user_order/order_handle/receive', main: '1' },
    { btn: 'again', name: '再次购买', type: 1, url: '/pages/cart/cart/cart', main: 0 },
  ]
  const app = await openOrder(SHOP, { operations })
  const row = await until(() => app.root.querySelector<HTMLElement>('.operations'))
  expect([...row.querySelectorAll<HTMLElement>('.kind-main')].map((button) => button.innerText)).toEqual([
    '确认收货',
  ])
})
