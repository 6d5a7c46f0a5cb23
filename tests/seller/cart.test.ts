/*
 * Tests the cart of one seller: its bar, its sheet and the way to the checkout. The screen shows a
 * change before the mall has confirmed it, so most tests hold back or break a request and compare
 * what is shown with what the mall keeps. A checkout has to wait for changes on their way. Tests
 * that use the sheet's lines open it first, and those that add eggs begin with chooseEggs.
 */
import { expect, test } from 'vitest'
import { LIN, until, type Trouble } from '../kit'
import { openSeller, search, sent } from './kit'

const CONFIRM = 'pages-account/pages/orderpay/orderpay/order_confirm'
const route = (name: string) => `app.order/cart/${name}`

/** Three vegetable boxes at 26.80 and eggs at 35.90. */
async function openCart(id = 12, cart: Record<number, number> = { 116: 3, 118: 1 }) {
  const app = await openSeller(id, { cart })
  const bar = () => app.root.querySelector<HTMLElement>('.cart-bar')!
  // Looks only inside the dialog, so the sheet must be open, and goods of the same name on the
  // shelf are not mistaken for a cart line.
  const line = (name: RegExp) => app.find(name, app.root.querySelector('[role=dialog]')!)?.closest('li')
  return {
    ...app,
    line,
    openSheet: async () => (await app.tap('购物车'), app.see('清空')),
    press: (name: RegExp, sign: string) =>
      line(name)!.querySelector<HTMLElement>(`[aria-label="${sign}"]`)!.click(),
    // Reads the badge and the total at once, without waiting, so it gives what the screen shows at
    // this moment.
    shown: () => ['.count-badge', '.now'].map((part) => bar().querySelector(part)?.textContent),
    // The mall's own view of the cart, to set against what the screen shows.
    kept: () =>
      Object.fromEntries(
        app.shop.subjects.carts.of(LIN, 'seller_cart').map((one) => [one.articleId, one.num]),
      ),
  }
}

test('the bar counts lines, and the checkout waits for quick steps', async () => {
  const app = await openCart()
  // 3 × 26.80 + 35.90 = 116.30. The badge says 2 for two lines, not 4 for the pieces.
  expect(app.shown()).toEqual(['2', '¥116.30'])
  await app.see('¥19起送')
  await app.openSheet()
  const release = app.hold(route('update_item'))
  for (let i = 0; i < 2; i++) await app.tap(app.line(/鸡蛋/)!.querySelector<HTMLElement>('[aria-label="+"]')!)
  // Both steps show although no update has come through: 116.30 + 2 × 35.90 = 188.10.
  expect(app.shown()).toEqual(['2', '¥188.10'])
  await app.tap('去结算')
  await app.settled()
  // An empty list means that no checkout request went out, as each request would add an entry,
  // even one without this field.
  expect(sent(app, route('set_cart_status'), 'cart_from')).toEqual([])
  release()
  await app.onPage(CONFIRM)
  expect(app.kept()).toEqual({ 116: 3, 118: 3 })
})

// Too much is cut to the stock, an empty field removes the line, full-width digits count as
// digits, and a decimal part is dropped.
test.each<[string, number | 'stock' | undefined]>([
  ['99999', 'stock'],
  ['', undefined],
  ['３', 3],
  ['2,5', 2],
])('typing "%s" as a quantity', async (text, expected) => {
  const app = await openCart()
  await app.openSheet()
  const field = app.line(/鸡蛋/)!.querySelector('input')!
  field.value = text
  // Setting the value from a script fires no event, so the page would not notice the new text.
  field.dispatchEvent(new Event('change'))
  await app.settled()
  const { stock } = app.shop.subjects.catalogue.sku(118, '')!
  expect(app.kept()[118]).toBe(expected === 'stock' ? stock : expected)
})

// A refused change leaves the mall's cart at 116.30. A lost one was carried out and only its reply
// is missing: 116.30 + 35.90 = 152.20 after adding, and 116.30 − 35.90 = 80.40 after removing.
test.each<[string, string, Trouble, string]>([
  ['update_item', '+', 'refused', '¥116.30'],
  ['update_item', '+', 'lost', '¥152.20'],
  ['delete_item', '−', 'refused', '¥116.30'],
  ['delete_item', '−', 'lost', '¥80.40'],
])('after %s (%s) was %s the screen shows the mall’s cart', async (name, sign, trouble, total) => {
  const app = await openCart()
  await app.openSheet()
  app.trouble(route(name), trouble)
  // With one piece of eggs in the cart, minus removes the whole line.
  app.press(/鸡蛋/, sign)
  // The second cart_list request is the reload after the trouble. Before it, the total could still
  // be the app's own guess.
  await until(() => sent(app, route('cart_list'), 'cart_from').length === 2)
  await app.settled()
  expect(app.shown()[1]).toBe(total)
})

test('without a network a removed line comes back', async () => {
  const app = await openCart()
  await app.openSheet()
  // The reload fails too, so the app has to go back to the cart it knew before the tap.
  for (const name of ['delete_item', 'cart_list']) app.trouble(route(name), 'down')
  app.press(/鸡蛋/, '−')
  await app.settled()
  expect(app.shown()).toEqual(['2', '¥116.30'])
})

test('clearing asks first, waits for a quantity on its way, and the empty cart closes its sheet', async () => {
  const app = await openCart()
  await app.openSheet()
  await app.tap('清空')
  await app.tap('取消')
  await app.settled()
  expect(app.kept()).toEqual({ 116: 3, 118: 1 })
  const release = app.hold(route('update_item'))
  app.press(/鸡蛋/, '+')
  await app.tap('清空')
  await app.tap('确定')
  await app.gone('关闭')
  await app.settled()
  // The deletion is confirmed but must not be sent while the update is held, or a late update
  // could meet a line that is gone.
  expect(sent(app, route('delete_item'), 'id[0]')).toEqual([])
  release()
  await app.tap('去结算')
  await app.settled()
  await app.see('未选购商品')
  expect(app.kept()).toEqual({})
  expect(sent(app, route('set_cart_status'), 'cart_from')).toEqual([])
})

test('a checkout whose sheet was closed can be asked for again at once', async () => {
  const app = await openCart()
  await app.openSheet()
  const release = app.hold(route('set_cart_status'))
  await app.tap('去结算')
  await app.tap('关闭')
  await app.gone('清空')
  await app.tap('去结算')
  await app.onPage(CONFIRM)
  // Released only after the checkout page is reached, which proves that the second tap did not
  // wait for the first request.
  release()
})

test('with two types of goods the sheet opens first, and the shown one is checked out', async () => {
  const app = await openCart(0, { 154: 1, 160: 1 })
  // This first tap only opens the sheet. The checkout goes out with the second one, for the type
  // chosen in between.
  await app.tap('去结算')
  await app.tap('虚拟商品')
  expect(sent(app, route('set_cart_status'), 'cart_from')).toEqual([])
  await app.tap('去结算')
  await app.onPage(CONFIRM)
  await app.see(/礼品卡 100/)
  expect(app.find(/指甲油/)).toBeUndefined()
})

/** Three vegetable boxes are in the cart, and the sheet for eggs is open. */
async function chooseEggs() {
  const app = await openCart(12, { 116: 3 })
  await search(app, '鸡蛋')
  // Waits until the search has replaced the shelf, so that the next tap adds eggs and not other
  // goods.
  await app.gone(/海南贵妃芒/)
  await app.see(/土鸡蛋/)
  await app.tap('加入购物车')
  await app.see(/库存/)
  return app
}

test('a checkout right after adding goods waits for the cart, and includes them', async () => {
  const app = await chooseEggs()
  const release = app.hold(route('cart_list'))
  await app.tap('加入购物车')
  await app.gone(/库存/)
  await app.tap('去结算')
  release()
  await app.onPage(CONFIRM)
  // id[1] is the second line of the checkout. It is there only if the eggs went along with the
  // vegetable boxes.
  expect(sent(app, route('set_cart_status'), 'id[1]')).toEqual([expect.any(String)])
})

test('a checkout that waited does not open above goods that are being chosen by then', async () => {
  const app = await chooseEggs()
  const release = app.hold(route('cart_list'))
  await app.tap('加入购物车')
  await app.gone(/库存/)
  await app.tap('去结算')
  // Opens the sheet for goods again while the checkout still waits, which has to call the checkout
  // off.
  await app.tap('加入购物车')
  await app.see(/库存/)
  release()
  await app.settled()
  expect(sent(app, route('set_cart_status'), 'cart_from')).toEqual([])
})

test('goods that are in the cart only after the sheet was closed are counted, too', async () => {
  const app = await chooseEggs()
  const release = app.hold(route('add_item'))
  await app.tap('加入购物车')
  await app.tap('关闭')
  await app.gone(/库存/)
  await app.settled()
  // Still the vegetable boxes alone: 3 × 26.80 = 80.40. The eggs join once the request is
  // released.
  expect(app.shown()).toEqual(['1', '¥80.40'])
  release()
  await until(() => app.shown()[1] === '¥116.30')
})

test('goods whose reply was lost are looked for in the cart of this seller', async () => {
  const app = await chooseEggs()
  app.trouble(route('add_item'), 'lost')
  await app.tap('加入购物车')
  await app.gone(/库存/)
  await app.settled()
  expect(app.kept()).toEqual({ 116: 3, 118: 1 })
  // The set merges repeated requests: however often the cart was read, it was read for seller 12.
  expect(new Set(sent(app, route('cart_list'), 'seller_id'))).toEqual(new Set(['12']))
})
