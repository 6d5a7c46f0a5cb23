/*
 * Checks how picked positions lead to a SKU, to the group still to be chosen and to a quantity,
 * first on plain data and then by tapping through the sheet. The plain tests share two groups and
 * three rows: picks hold one position for each group in order, and a row's spec_index names the
 * same positions joined by a dot. The page tests start from openWidgets and count requests in
 * app.asked.
 */
import { expect, test } from 'vitest'
import { openGroup, pick, skuOf, startingPicks, withinStock } from '@/features/goods/sku-choice'
import type { SkuRow, SpecGroup } from '@/records/goods'
import { open, until } from '../kit'
// Fetched before the first test's time runs.
import '@/dev/Widgets.vue'

/** The page that shows every widget. */
async function openWidgets(signedIn = false) {
  const app = await open('/dev/pages/widgets/widgets/widgets', { signedIn })
  await app.see('BuySheet')
  return app
}

const group = (name: string, ...items: string[]): SpecGroup => ({
  name,
  config_type: 0,
  item: items.map((item) => ({ name: item, extra: '' })),
})
const row = (spec: string, spec_index: unknown, quantity: number) =>
  ({ spec, spec_index, quantity, price: '1.00', use_vip_price: '1.00' }) as SkuRow

const groups = [group('colour', 'red', 'blue'), group('size', 'S', 'M', 'L')]
/**
 * Three of the six combinations have a row, so blue with S has no SKU, while bM has one that is
 * sold out.
 */
const rows = [row('bM', '1.1', 0), row('rS', '0.0', 5), row('rL', '0.2', 2)]

test('a choice leads to its SKU, or to none', () => {
  expect(skuOf(groups, rows, [0, 2])?.spec).toBe('rL')
  expect(skuOf(groups, rows, [1, 0])).toBeUndefined()
  expect(skuOf([groups[1]!], [row('one', 2, 1)], [2])?.spec).toBe('one')
})

test('a position that a server writes as a number leads to its SKU, never to another', () => {
  // Eleven sizes make position 10 exist. As a number, '1.1' and '1.10' are both 1.1, so neither
  // position 1 nor 10 may claim that row; 1 can still only mean '1.0', and 1.2 only '1.2'.
  const sizes = group('size', ...'abcdefghijk')
  const numbered = [row('ten', 1.1, 1), row('none', 1, 1), row('two', 1.2, 1)]
  const found = (size: number) => skuOf([groups[0]!, sizes], numbered, [1, size])?.spec
  expect([0, 1, 2, 10].map(found)).toEqual(['none', undefined, 'two', undefined])
  expect(startingPicks(groups, [row('bS', 1, 1)], '', true)).toEqual([1, 0])
})

test('choosing an item again takes it back, and the sheet waits for that group', () => {
  // The second group is picked first, which leaves a gap at position 0 for the outer call to fill.
  const picks = pick(pick([], 1, 2), 0, 1)
  expect(picks).toEqual([1, 2])
  expect(openGroup(groups, picks)).toBeUndefined()
  expect(openGroup(groups, pick(picks, 0, 1))?.name).toBe('colour')
})

// The first row is taken even when sold out: bM gives [1, 1]. A named SKU without a row gives no
// picks, not the first row's.
test.each([
  ['rL', true, [0, 2]],
  ['rL', false, [0, 2]],
  ['', true, [1, 1]],
  ['', false, []],
  ['gone', true, []],
])('with the SKU %o named, or the first one taken: %o, %o is chosen from the start', (spec, first, picks) => {
  expect(startingPicks(groups, rows, spec, first)).toEqual(picks)
})

test.each([
  [3, 5, 3],
  [9, 5, 5],
  [0, 5, 1],
  [1.5, 5, 1],
  [3, 0, 0],
  [3, -1, 0],
  [3, Number.NaN, 0],
])('of %o wanted with %o in stock one gets %o', (num, stock, result) => {
  expect(withinStock(num, stock)).toBe(result)
})

test('the sheet sells only what there is, in whole numbers', async () => {
  const app = await openWidgets()
  await app.tap('请选择规格')
  // The sample stock is read from the page, so the limit tested below follows the data.
  const stock = /库存：([1-9]\d*)$/.exec((await app.see(/库存：[1-9]/)).textContent!)![1]!

  // Classic, size 39 is sold out; the second style has no size 38 at all.
  await app.tap('39码')
  await app.see('库存：0')
  await app.tap('完成')
  await app.see('规格库存不足')
  await app.tap('38码')
  await app.tap('暖阳款')
  await app.see('库存：0')
  await app.tap('完成')
  await app.see('库存：0')

  // A second tap takes the style back, so the sheet asks for it again.
  await app.tap('暖阳款')
  await app.tap('完成')
  await app.see('请选择款式')

  await app.tap('经典款')
  const field = () => app.find('数量', app.root) as HTMLInputElement
  for (const [text, shown] of [
    ['50000', stock],
    ['2.7', '2'],
    ['0', '1'],
  ] as const) {
    await app.type('数量', text)
    await until(() => field().value === shown)
  }
  await app.tap('+')
  await app.tap('完成')
  await app.see('["k101aa",2]')
})

test('two quick taps put one thing into the cart', async () => {
  const app = await openWidgets(true)
  await app.tap('BuySheet')
  const button = await app.see('加入购物车')
  // Both clicks come before anything is awaited, so the second cannot rely on a reply to the
  // first.
  button.click()
  button.click()
  await app.see('已加入购物车')
  button.click()
  await app.gone('立即购买')
  expect(app.asked.filter(({ route }) => route === 'app.order/cart/add_item')).toHaveLength(1)
})

test('who is refused keeps the choice, and may buy at once instead', async () => {
  const app = await openWidgets(true)
  app.trouble('app.order/cart/add_item', 'refused')
  await app.tap('BuySheet')
  await app.tap('加入购物车')
  await app.see('refused for a test')
  await app.see('立即购买')
  await app.tap('立即购买')
  await app.onPage('pages-account/pages/orderpay/orderpay/order_confirm')
})

test('who buys without being signed in is led to where one signs in', async () => {
  const app = await openWidgets()
  await app.tap('BuySheet')
  await app.tap('立即购买')
  await app.see('请先登录')
  expect(app.asked.some(({ route }) => route === 'app.order/cart/buy_now')).toBe(false)
  await app.onPage('pages-other/pages/account/phone-login/phone-login')
})
