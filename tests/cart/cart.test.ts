/*
 * Drives the cart page of a running app against a sample mall held in the same test, and compares
 * what is on screen with what the mall has kept. The tests act by taps and key helpers, then poll
 * the screen or the mall's records, because an answer comes some time after the tap. Altered
 * answers go in through the `network` option before the first load, whereas `trouble` and `hold`
 * must be set just before the request they are meant for. The mall's objects are shared with the
 * running app, so some tests change them behind its back.
 */
import { describe, expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import type { CartLine, CartList } from '@/records/cart'
import type { UserInfo } from '@/records/user'
import { tabBar } from '@/runtime/app'
import { startPullDown } from '@/runtime/pull-down'
import { topPage } from '@/runtime/stack'
import { fakePhone, LIN, open, until } from '../kit'

const CART = '/pages/cart/cart/cart'
/**
 * `row` finds the goods by this name and `kept` by article 102, so both have to mean the same
 * line.
 */
const BAG = '城市通勤双肩包 防泼水'

/**
 * Opens the cart signed in unless the options say otherwise. `mall` stands after the spread
 * because it is how `shop` gets its value, so a `mall` passed by a caller would be dropped. The
 * helpers look up their element or record at each call, and therefore still work after a redraw or
 * a reload.
 */
async function openCart(options: Parameters<typeof open>[1] = {}) {
  let shop!: MallApp
  const app = await open(CART, { signedIn: true, ...options, mall: (mall) => (shop = mall) })
  await app.see(/购物车|Cart/)
  /** The bag's row, and how many of it the mall has. */
  const row = () => app.find(BAG, app.root.querySelector('.cart')!)!.closest<HTMLElement>('li')!
  const field = () => row().querySelector<HTMLInputElement>('input')!
  const kept = () => shop.subjects.carts.of(LIN, 'cart').find((line) => line.articleId === 102)?.num
  // The sign must equal the button's label exactly; the one for less is the minus sign "−", not a
  // hyphen.
  const press = (sign: string) => row().querySelector<HTMLButtonElement>(`[aria-label="${sign}"]`)!.click()
  const total = () => app.root.querySelector('.total .now')?.textContent
  const sent = (route: string) => app.asked.filter((one) => one.route === `app.order/cart/${route}`)
  return { ...app, shop, row, field, kept, press, total, sent }
}

describe('quantity', () => {
  // The last column is the number of updates the mall should get. The line starts with 1, so an
  // empty field and 0 both fall back to a quantity that is already kept and send nothing, while
  // 99999 is cut to 186 and sent once.
  test.each<[string, string, number, number]>([
    ['a number', '3', 3, 1],
    ['more than there is', '99999', 186, 1],
    ['nothing', '', 1, 0],
    ['zero', '0', 1, 0],
  ])('typing %s', async (_, typed, expected, requests) => {
    const app = await openCart()
    await app.see(BAG)
    // The total counts ticked lines, so with the bag alone it is 83.6 times the quantity, for
    // example ¥250.80 for 3.
    await app.tap(app.row().querySelector<HTMLElement>('[role=checkbox]')!)
    app.field().value = typed
    // Setting `value` from a script fires no event, so the change has to be announced by hand.
    app.field().dispatchEvent(new Event('change', { bubbles: true }))
    await until(() => app.field().value === String(expected))
    if (!requests) await app.see('不能再少啦~')
    await until(() => app.sent('update_item').length === requests)
    await until(() => app.kept() === expected)
    await until(() => app.total() === `¥${(83.6 * expected).toFixed(2)}`)
  })

  /** The cart with these fields on each line. */
  function openWith(fields: object) {
    // Tabs hold groups and groups hold lines; the answer is changed in place, at each load of the
    // cart.
    const edit = ({ data }: CartList) => {
      for (const line of data!.flatMap((tab) => tab.items.flatMap((group) => group.items)))
        Object.assign(line, fields)
    }
    return openCart({ network: (net) => net.answer('app.order/cart/cart_list', edit) })
  }

  // Quantities sent as texts must be counted as numbers: '1' and one more is 2, not '11'. In the
  // last row plus is greyed at 2 of 2, yet pressing it still gives 3.
  test.each<[string, object, number, boolean]>([
    ['numbers as texts', { num: '1', quantity: '20', max_num: '20', disabled: '0' }, 2, false],
    ['no limits', { num: 1, quantity: null, max_num: null }, 2, false],
    ['max_num only greys plus', { num: 2, max_num: '2' }, 3, true],
  ])('plus: %s', async (_, fields, expected, greyed) => {
    const app = await openWith(fields)
    await app.see(BAG)
    expect(app.row().querySelector('[aria-label="+"]')!.matches('.off')).toBe(greyed)
    app.press('+')
    await app.settled()
    expect([app.field().value, app.kept()]).toEqual([String(expected), expected])
  })

  test('a line without a specification goes back with what the mall sent', async () => {
    const app = await openWith({ spec: null })
    await app.see(BAG)
    app.press('+')
    await app.settled()
    // The form is read as pairs of name and value; this takes the value of the first field whose
    // name starts with "items", which is JSON text.
    const [[, item]] = [...app.sent('update_item')[0]!.form].filter(([name]) => name.startsWith('items')) as [
      [string, string],
    ]
    expect(JSON.parse(item)).toEqual({ num: 2, spec: null })
  })

  test('a line that exceeds the stock goes down, but not up', async () => {
    const app = await openCart()
    await app.see(BAG)
    const line = app.shop.subjects.carts.of(LIN, 'cart').find((one) => one.articleId === 102)!
    // Both numbers change in the mall alone: 5 in the cart, 2 in stock. The page learns of it by
    // loading again when its tab is left and reopened.
    line.num = 5
    app.shop.subjects.catalogue.sku(102, line.spec)!.stock = 2
    await app.tap('首页')
    await app.tap('购物车')
    await until(() => app.field().value === '5')
    app.press('+')
    await app.see('不能再多啦~')
    // One step down from 5 is 4, which still exceeds the stock of 2; the quantity is not cut to
    // the stock.
    app.press('−')
    await app.settled()
    expect([app.field().value, app.kept()]).toEqual(['4', 4])
  })

  test.each([120, 99_999])('%i fits into its field', async (num) => {
    const app = await openWith({ num })
    await app.see(BAG)
    // A text that is too wide for its field makes `scrollWidth` exceed `clientWidth`.
    expect(app.field().scrollWidth).toBeLessThanOrEqual(app.field().clientWidth)
  })

  test('quick taps add up, and the badge follows', async () => {
    const app = await openCart()
    await app.see(BAG)
    // Answers to updates are held back, so the later taps come while an earlier one is still
    // unanswered. Starting from 1, four taps must give 5, with none lost.
    const release = app.hold('app.order/cart/update_item')
    for (let i = 0; i < 4; i++) {
      app.press('+')
      await app.settled()
    }
    release()
    await until(() => app.field().value === '5' && app.kept() === 5)
    await until(() => tabBar.badges[3] === '11')
  })

  test('a refused quantity goes back to the former one', async () => {
    const app = await openCart()
    await app.see(BAG)
    app.press('+')
    // The first update has to be through before the trouble is set, or it would be the one
    // refused. The former quantity is then 2, not the initial 1.
    await until(() => app.kept() === 2)
    app.trouble('app.order/cart/update_item', 'refused')
    app.press('+')
    await app.see('refused for a test')
    expect([app.field().value, app.kept()]).toEqual(['2', 2])
  })

  test('what is checked out is what is on screen, though a reply was lost', async () => {
    const app = await openCart()
    await app.see(BAG)
    // The mall carries out this update but the app hears no answer, so the mall has 2 while the
    // field returns to 1. Checking out must bring the mall back to the 1 on screen.
    app.trouble('app.order/cart/update_item', 'lost')
    app.press('+')
    await until(() => app.kept() === 2 && app.field().value === '1')
    await app.tap(app.row().querySelector<HTMLElement>('[role=checkbox]')!)
    await app.tap('去结算 (1)')
    await app.onPage('pages-account/pages/orderpay/orderpay/order_confirm')
    expect(app.kept()).toBe(1)
  })
})

test.each<['price' | 'vipPrice', string]>([
  ['vipPrice', 'members'],
  ['price', 'all others'],
])('another specification brings its own %s to %s, unless the mall refuses it', async (price) => {
  const app = await openCart({
    network: (net) =>
      net.answer('app.user/account_manage/get_user', ({ data }: { data: UserInfo }) => {
        // Membership decides which of the two prices counts; the expected total below is read from
        // the field of the same name.
        data.is_vip = price === 'vipPrice' ? 1 : 0
      }),
  })
  await app.tap('曜石黑 20L')
  await app.tap('28L')
  // The refusal is used up by the first confirmation, so the same steps succeed the second time.
  app.trouble('app.order/cart/update_item', 'refused')
  await app.tap('完成')
  await app.see('refused for a test')
  await app.see('曜石黑 20L')

  await app.tap('曜石黑 20L')
  await app.tap('28L')
  await app.tap('完成')
  await app.see('曜石黑 28L')
  await app.tap(app.row().querySelector<HTMLElement>('[role=checkbox]')!)
  // Read only after the change, since the line's present specification picks the entry whose
  // price, in cents, is expected.
  const { spec } = app.shop.subjects.carts.of(LIN, 'cart').find((line) => line.articleId === 102)!
  const cents = app.shop.subjects.catalogue.sku(102, spec)![price]
  await until(() => app.total() === `¥${(cents / 100).toFixed(2)}`)
})

describe('a tab can be paid for unless all of its goods are sold out', () => {
  /** The cart, where the tests decide what is sold out. */
  const openWithout = (isSoldOut: (line: CartLine, index: number) => boolean) =>
    openCart({
      network: (net) =>
        net.answer('app.order/cart/cart_list', ({ data }: CartList) => {
          for (const tab of data!) {
            // The index runs through all sellers of a tab and starts again at 0 in the next tab.
            const lines = tab.items.flatMap((group) => group.items)
            lines.forEach((line, i) => (line.disabled = isSoldOut(line, i) ? '1' : '0'))
          }
        }),
    })
  const canChange = (app: Awaited<ReturnType<typeof openCart>>) =>
    [...app.root.querySelectorAll('.cart .stepper input')].some((field) => !field.matches(':disabled'))

  test.each<[string, (line: CartLine, index: number) => boolean, boolean]>([
    ['the first line', (_, i) => i === 0, true],
    ['every line', () => true, false],
  ])('%s', async (_, isSoldOut, payable) => {
    const app = await openWithout(isSoldOut)
    // The pay button, the total and an enabled quantity field must appear or be missing together.
    const look = () => [Boolean(app.find(/^去结算/)), Boolean(app.total()), canChange(app)]
    await app.see(BAG)
    expect(look()).toEqual([payable, payable, payable])
    // Switching tabs and back must not change the outcome. Editing and deleting stay possible even
    // when nothing can be paid for.
    await app.tap('虚拟商品')
    await app.tap('实物商品')
    expect(look()).toEqual([payable, payable, payable])
    await app.tap('编辑')
    await app.see('删除')
  })

  test('and a sold-out line can be bought in another specification', async () => {
    const app = await openWithout((_, i) => i === 0)
    for (const step of ['曜石黑 20L', '雾灰', '完成']) await app.tap(step)
    await app.see('雾灰 20L')
    app.press('+')
    await until(() => app.kept() === 2)
  })

  test('also after the goods of another tab, all sold out, have been deleted', async () => {
    // Marking goods 161 leaves nothing to pay for on the virtual tab. Once they are deleted, the
    // other tab must still offer its pay button and quantity fields.
    const app = await openWithout((line) => line.goods_id === 161)
    await app.tap('虚拟商品')
    expect(app.find(/^去结算/)).toBeUndefined()
    for (const step of ['编辑', '全选', '删除', '是']) await app.tap(step)
    await app.see('您的购物车还是空的')
    await app.tap('首页')
    await app.tap('购物车')
    await app.see(BAG)
    await app.see('去结算 (0)')
    expect(canChange(app)).toBe(true)
  })
})

test('ticks of lines, sellers and everything agree', async () => {
  const app = await openCart()
  const box = (name: string) => app.root.querySelector<HTMLElement>(`[role=checkbox][aria-label="${name}"]`)!
  const ticked = (element: HTMLElement) => element.getAttribute('aria-checked') === 'true'
  await app.see('果园直供')
  await app.tap(box('海南贵妃芒 净重 5 斤 现摘现发'))
  // A seller's box is ticked only when all of its lines are. This seller has two, so unticking it
  // later lowers the count from 5 to 3 and clears "select all".
  expect(ticked(box('果园直供'))).toBe(false)
  await app.tap(box('赣南脐橙 手剥不脏手'))
  expect(ticked(box('果园直供'))).toBe(true)
  await app.tap('全选')
  await app.see('去结算 (5)')
  await app.tap(box('果园直供'))
  await app.see('去结算 (3)')
  expect(ticked(await app.see('全选'))).toBe(false)
})

test('ticks go when the cart loads anew; those that are set from then on stay', async () => {
  const app = await openCart()
  const box = (name: string) => app.root.querySelector<HTMLElement>(`[role=checkbox][aria-label="${name}"]`)!
  await app.see(BAG)
  // The first round has the reload refused, the second has it answered; ticks must behave alike in
  // both.
  for (const isReplied of [false, true]) {
    await app.tap(box('赣南脐橙 手剥不脏手'))
    if (!isReplied) app.trouble('app.order/cart/cart_list', 'refused')
    // Holding the answer opens a gap between request and reply. The old tick is gone within that
    // gap, and the one set during it must outlive the reply.
    const release = app.hold('app.order/cart/cart_list')
    topPage()!.hide()
    topPage()!.show()
    await app.see('去结算 (0)')
    await app.tap(box(BAG))
    release()
    await app.settled()
    await app.see('去结算 (1)')
    expect(box(BAG).getAttribute('aria-checked')).toBe('true')
    // Clears the tick so that the second round starts with none.
    await app.tap(box(BAG))
  }
})

test('deleted lines are gone, an emptied cart recommends goods', async () => {
  const app = await openCart()
  await app.tap('编辑')
  await app.tap('删除')
  // Without a tick, delete only gives a hint; with ticks it asks first, and "no" must send nothing
  // to the mall.
  await app.see('你未选择商品')
  await app.tap('全选')
  await app.tap('删除')
  await app.tap('否')
  await app.gone('是否确认删除')
  expect(app.sent('delete_item')).toHaveLength(0)
  await app.tap('删除')
  await app.tap('是')
  await app.see('您的购物车还是空的')
  await app.see('推荐商品')
  await until(() => app.root.querySelectorAll('.cart .products h3').length > 3)
  // The cart looks empty but the badge still shows 1, so the count goes beyond the lines just
  // deleted.
  await until(() => tabBar.badges[3] === '1')
})

test('who is signed out sees an empty cart and the way to sign in', async () => {
  const app = await openCart({ signedIn: false, locale: 'en' })
  await app.see('The cart is empty')
  expect(app.find('Recommended goods')).toBeUndefined()
  await app.tap('Login')
  await app.onPage('pages-other/pages/account/phone-login/phone-login')
})

test('a tab without goods recommends some, too', async () => {
  const empty = { type: 'service' as const, type_name: '服务', items: [] }
  const app = await openCart({
    // `void` drops the new length that `push` returns, so that it cannot pass for an answer.
    network: (net) => net.answer('app.order/cart/cart_list', ({ data }: CartList) => void data!.push(empty)),
  })
  await app.tap('服务')
  await app.see('推荐商品')
  await until(() => app.root.querySelector('.product'))
})

test('the goods of an empty cart stay as they are when a pull-down fails', async () => {
  const app = await openCart({ network: (net) => net.answer('app.order/cart/cart_list', []) })
  // Keeps the element itself: `isConnected` later tells whether this very node is still on the
  // page or was drawn anew.
  const goods = await until(() => app.root.querySelector('.product'))
  app.trouble('app.goods/goods/recommended_list', 'down')
  startPullDown(topPage()!)
  await app.see('网络连接失败，请检查后重试')
  await app.settled()
  expect([goods.isConnected, app.find('重试')]).toEqual([true, undefined])
})

// Each row is a list of arguments, so `[[]]` passes one empty array, the other shape of an empty
// cart.
test.each([[{ data: null }], [[]]])('%j is an empty cart', async (data) => {
  const app = await openCart({ network: (net) => net.answer('app.order/cart/cart_list', data) })
  await app.see('您的购物车还是空的')
  await app.see('推荐商品')
})

test('a cart that failed to load can be tried again', async () => {
  // Starting at home leaves time to set the trouble before the cart makes its first request.
  const app = await open('/pages/index/home/home', { signedIn: true })
  app.trouble('app.order/cart/cart_list', 'down')
  await app.tap('购物车')
  await app.tap('重试')
  await app.see(BAG)
})

test.each([
  [{ ok: true, latitude: 30.25, longitude: 120.13 } as const, /^浙江省杭州市/],
  [{ ok: false, reason: 'refused' } as const, '如未绑定手机号，请先绑定！'],
])('a cart that is opened by a link waits for the position %j to name its place', async (fix, shown) => {
  let arrive!: () => void
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  // The position stays open until `arrive` is called, which shows that the goods do not wait for
  // it and that the place is blank meanwhile.
  fakePhone({ position: { locate: () => arrived.then(() => fix) } })
  const app = await openCart()
  await app.see(BAG)
  expect(app.root.querySelector<HTMLElement>('.cart .place')!.innerText.trim()).toBe('')
  arrive()
  await app.see(shown)
})
