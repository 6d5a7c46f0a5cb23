/*
 * Plays late replies against pages of the mall: a test opens a page with `open`, has `app.hold`
 * keep back the answer to one route, and goes on tapping, closing or navigating before it calls
 * the returned release function. The assertions then say whether the late answer may still move
 * the page, close a sheet or change a value. Order carries the meaning: the hold has to be in
 * place before the tap that sends the request, and where nothing is expected to happen,
 * `app.settled()` comes between the release and the assertion, since a check made too early would
 * pass without proving anything.
 */
import { describe, expect, onTestFinished, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { phone } from '@/phone'
import { NEEDS_MOBILE } from '@/records/reply'
import { navigateTo, pressBack, switchTab } from '@/runtime/stack'
import { buildUrl, type PagePath } from '@/runtime/url'
import { LIN, open, until } from '../kit'

/**
 * Derived from `open`, so that helpers typed with it follow whatever the kit returns.
 */
type App = Awaited<ReturnType<typeof open>>

/**
 * Navigation takes these paths with their leading slash, while `onPage` and `page()` work without
 * it, hence `GOODS.slice(1)` in the expectations. `CONFIRM` is only ever compared, so it is
 * written without the slash from the start.
 */
const GOODS = '/pages-other/pages/goods/goods_detail/goods_detail'
const CART = '/pages/cart/cart/cart'
const ORDERS = '/pages-account/pages/user_order/order_info/order_list'
const CONFIRM = 'pages-account/pages/orderpay/orderpay/order_confirm'
const ADDRESS: PagePath = '/pages-account/pages/account/consignee/consignee_detail'
const BUY = 'app.order/cart/buy_now'

/**
 * `ariaPressed` is the attribute's text, so callers compare with the string 'true' and not with a
 * boolean.
 */
const pressed = async (app: App, name: string) => (await app.see(name)).ariaPressed

describe('what is being sent can’t be changed', () => {
  test('a form takes no more typing until the mall has refused it; scrolling and back stay free', async () => {
    // Filled by the `mall` callback, which must have run by the time `open` resolves; the `!`
    // tells the compiler so. The edit form needs the id of an address that really belongs to LIN.
    let addresses!: MallApp['subjects']['addresses']
    const mall = (shop: MallApp) => (addresses = shop.subjects.addresses)
    const app = await open(GOODS, { signedIn: true, query: { id: 101 }, mall })
    const route = 'app.user/consignee/consignee_save'
    navigateTo(buildUrl(ADDRESS, { type: 'edit', id: addresses.of(LIN)[0]!.id }))
    const name = () => app.root.querySelector<HTMLInputElement>('input[name=name]')!
    await until(name)
    // Hold and refusal apply to the same request: the field is read-only while the answer is kept
    // back, and can be typed into again once the refusal is on screen.
    const release = app.hold(route)
    app.trouble(route, 'refused')
    await app.tap('保存')
    expect(name().readOnly).toBe(true)
    release()
    await app.see('refused for a test')
    expect(name().readOnly).toBe(false)
    // This hold is never released, so the second save is still pending when back is pressed;
    // leaving must not wait for it.
    app.hold(route)
    await app.tap('保存')
    pressBack()
    await app.onPage(GOODS.slice(1))
  })

  test('a size that is tapped after "buy now" changes nothing, and whoever closes the sheet stays', async () => {
    const app = await open(GOODS, { signedIn: true, query: { id: 101 } })
    await app.tap('立即购买')
    await app.tap('41码')
    let release = app.hold(BUY)
    await app.tap('完成')
    // The order for 41 is already on its way, so this tap must leave 41 pressed.
    await app.tap('42码')
    expect(await pressed(app, '41码')).toBe('true')
    await app.tap('关闭')
    release()
    await app.settled()
    // The order succeeded, but its sheet was closed before the answer came, so the page stays on
    // the goods.
    expect(app.page()).toBe(GOODS.slice(1))

    await app.tap('立即购买')
    release = app.hold(BUY)
    // A missing button gives undefined, which is not null, so this waits until the button is there
    // and also no longer busy.
    await until(() => app.find('完成')?.ariaBusy === null)
    await app.tap('42码')
    await app.tap('完成')
    release()
    await app.onPage(CONFIRM)
    // One order per press of 完成: k101ad from the first round with 41, k101ae from the second with
    // 42. The ignored tap on 42 in the first round sent nothing.
    expect(app.sent(BUY).map(({ spec }) => spec)).toEqual(['k101ad', 'k101ae'])
  })

  test('another size that is chosen after the sheet was closed does not get the first one’s order', async () => {
    const app = await open(GOODS, { signedIn: true, query: { id: 101 } })
    // Only the first request is caught. The order for 42 is answered at once, which is why the
    // confirm page can be reached before `release()` is called; if the second press merely waited
    // for the first order, the test would hang there.
    const release = app.hold(BUY)
    for (const size of ['41码', '42码']) {
      await app.tap('立即购买')
      await app.tap(size)
      await app.tap('完成')
      if (size === '41码') await app.tap('关闭')
    }
    await app.onPage(CONFIRM)
    expect(app.sent(BUY).map(({ spec }) => spec)).toEqual(['k101ad', 'k101ae'])
    release()
  })

  test('nor does a tick that is set after "check out"', async () => {
    const app = await open(CART, { signedIn: true })
    const boxes = () => [...app.root.querySelectorAll<HTMLElement>('.cart li [role=checkbox]')]
    await until(() => boxes().length > 1)
    // One ticked line gives the label 去结算 (1) that is tapped below. The second box is tapped while
    // that checkout is pending and has to stay unticked.
    await app.tap(boxes()[0]!)
    const release = app.hold('app.order/cart/set_cart_status')
    await app.tap('去结算 (1)')
    await app.tap(boxes()[1]!)
    expect(boxes()[1]!.ariaChecked).toBe('false')
    release()
    await app.onPage(CONFIRM)
  })
})

test('what comes of a receipt whose sheet was opened anew changes neither that sheet nor the list', async () => {
  const app = await open(ORDERS, { signedIn: true, query: { state: 3 } })
  const VERIFY = 'app.user_order/order_handle/do_delivery_verify'
  const confirm = () =>
    until(() => app.root.querySelector<HTMLElement>('[role=dialog] .button-submit button'))
  const release = app.hold(VERIFY)
  await app.tap('查看物流')
  await app.tap(await confirm())
  await app.tap('是')
  await app.tap('关闭')
  // The old sheet must be gone first, or the `see('关闭')` after reopening could be satisfied by its
  // button.
  await app.gone('关闭')
  await app.tap('查看物流')
  await app.see('关闭')
  // The receipt is still pending here, yet the reopened sheet starts with a button that isn't
  // busy; the same is checked again after the answer.
  expect((await confirm()).ariaBusy).toBeNull()
  release()
  await app.see('收货成功')
  expect((await confirm()).ariaBusy).toBeNull()
  await app.tap('关闭')
  await app.gone('收货成功')
  await app.settled()
  // The late answer must not put the list back on another tab, so 全部 has to remain the selected
  // one after everything has settled.
  await app.tap(/^全部/)
  expect(app.find(/^全部/)!.closest('[aria-selected=true]')).not.toBeNull()
  expect(app.sent(VERIFY)).toHaveLength(1)
})

test('a service that is being bought says so on its button', async () => {
  const path = '/service/pages/service_goods/service_goods/goods_detail'
  const app = await open(path, { signedIn: true, query: { id: 1601 } })
  const release = app.hold('app.service_order/cart/buy_now')
  await app.tap('立即购买')
  await until(() => app.find('立即购买')?.ariaBusy === 'true')
  release()
  await app.onPage('service/pages/service_order/service_order/order_confirm')
})

describe('the last tap counts', () => {
  test('a row that was tapped first, and again after another search, is the one that it shows by then', async () => {
    const app = await open('/pages-other/pages/system/location/search_location', {
      stored: { city: { city_id: 330100, city_name: '杭州市' } },
    })
    const row = () => app.root.querySelector<HTMLElement>('.list-group button')
    // A do-nothing default gives the variable a value outside the loop; the first pass replaces
    // it.
    let release = () => {}
    for (const place of ['西溪谷广场', '武林广场']) {
      await app.tap('小区/写字楼/学校等')
      await app.type('小区/写字楼/学校等', place)
      // The list may still show the rows of the previous search, so the tap waits until the first
      // row names the place just typed.
      await until(() => row()?.innerText.includes(place))
      if (place === '西溪谷广场') release = app.hold('app.city/city/get_city_info_by_latlng', 2)
      await app.tap(row()!)
    }
    release()
    await app.onPage('pages/index/home/home')
    expect(phone.storage.get('location')).toMatchObject({ area: '武林广场' })
  })

  test('goods that were put into the cart close no sheet that was opened since', async () => {
    const app = await open(GOODS, { signedIn: true, query: { id: 101 } })
    await app.tap('加入购物车')
    const release = app.hold('app.order/cart/add_item')
    await app.tap('完成')
    await app.tap('关闭')
    await app.tap('立即购买')
    await app.tap('42码')
    expect(await pressed(app, '42码')).toBe('true')
    release()
    await app.see('已加入购物车')
    await app.settled()
    // 完成 belongs to the buy-now sheet opened after the cart request was sent, so seeing it proves
    // that the cart's answer didn't close that sheet.
    await app.see('完成')
  })

  test('a tap beside the card that a code was typed into only puts the keyboard away', async () => {
    const app = await open('/pages-account/pages/account/voucher/voucher', { signedIn: true })
    await app.tap('优惠券兑换')
    const field = await until(() => app.root.querySelector<HTMLInputElement>('[name=exchange_code]'))
    await app.type(field.placeholder, 'TEATIME')
    const release = app.hold('app.coupon/voucher/voucher_exchange_check')
    // `requestSubmit` fires the submit event as a real submission does, which `form.submit()`
    // would not. The click follows at once, with the dialog element itself as its target, and the
    // exchange must still lead to the voucher.
    field.form!.requestSubmit()
    field.closest<HTMLElement>('[role=dialog]')!.click()
    release()
    await app.onPage('pages-account/pages/voucher/voucher/voucher_detail')
  })

  test('a recharge whose page was covered meanwhile can be made again', async () => {
    const app = await open('/pages-account/pages/depot/depot/depot_operation', { signedIn: true })
    const pay = () => app.tap('支付')
    await app.tap(await until(() => app.root.querySelector<HTMLElement>('[role=radio]')))
    const release = app.hold('app.user/deposit/deposit_apply')
    await pay()
    navigateTo('/pages-account/pages/depot/depot/depot_record')
    release()
    // The answer has to arrive while the record page covers this one, so everything settles before
    // going back. The button must then be free again for a second payment.
    await app.settled()
    pressBack()
    await until(() => app.find('支付')?.ariaBusy === null)
    await pay()
    await app.onPage('pages-account/pages/orderpay/orderpay/payment_list')
  })

  test('the sheet of a cart line stays that of the line that was tapped last', async () => {
    const app = await open(CART, { signedIn: true })
    const specs = () => [...app.root.querySelectorAll<HTMLElement>('.cart li .spec')]
    await until(() => specs().length > 1)
    const release = app.hold('app.goods/goods/goods_info')
    await app.tap(specs()[0]!)
    await app.tap(specs()[1]!)
    const shown = () => app.root.querySelector('[role=dialog] .groups')?.textContent
    // The first line's answer is held, so the text that appears here comes from the second line.
    // It is kept to show that the late answer doesn't replace it.
    const second = await until(shown)
    release()
    await app.settled()
    expect(shown()).toBe(second)
  })

  test('parcels open only for whoever has not been on another page since, or has tapped again', async () => {
    const app = await open(ORDERS, { signedIn: true, query: { state: 3 } })
    const PARCELS = 'app.user_order/order_handle/logistics'
    // Leaves the list for a goods page and comes back, waiting for each page, so that a held
    // request outlives the visit.
    const lookElsewhere = async () => {
      navigateTo(buildUrl(GOODS, { id: 101 }))
      await app.onPage(GOODS.slice(1))
      pressBack()
      await app.onPage(ORDERS.slice(1))
      await app.settled()
    }
    const parcels = () => app.root.querySelector('[role=dialog]')
    await app.see('查看物流')
    let release = app.hold(PARCELS)
    await app.tap('查看物流')
    await lookElsewhere()
    release()
    await app.settled()
    // Nobody tapped again after the look elsewhere, so the late answer opens nothing. In the next
    // round a second tap renews the wish, and the sheet does open.
    expect(parcels()).toBeNull()

    release = app.hold(PARCELS)
    await app.tap('查看物流')
    await lookElsewhere()
    await app.tap('查看物流')
    release()
    await until(parcels)
    await app.tap('关闭')
    await app.gone('关闭')

    release = app.hold(PARCELS)
    await app.tap('查看物流')
    await app.tap(/^全部/)
    const running = () => [...app.root.querySelectorAll<HTMLElement>('.operations [aria-busy=true]')]
    // Busy buttons may also sit in a list that isn't displayed; `offsetParent` is null for those,
    // so the one picked is on the visible tab.
    await app.tap(await until(() => running().find((button) => button.offsetParent)))
    release()
    await app.see('关闭')
  })

  test('Escape where it closes nothing does not keep a code from being exchanged', async () => {
    const app = await open('/pages-account/pages/account/voucher/exchange', { signedIn: true })
    await app.type('请输入兑换码', 'TEATIME')
    const release = app.hold('app.coupon/voucher/voucher_exchange_check')
    const field = (await app.see('请输入兑换码')) as HTMLInputElement
    field.form!.requestSubmit()
    // It has to bubble, since a key listener further up the page would otherwise not hear it.
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
    release()
    await app.onPage('pages-account/pages/voucher/voucher/voucher_detail')
  })

  test('goods that are checked out again after a look elsewhere are those that are ticked by then', async () => {
    const app = await open(CART, { signedIn: true })
    const boxes = () => [...app.root.querySelectorAll<HTMLElement>('.cart li [role=checkbox]')]
    // Ticks one line, starts a checkout that stays pending, and hands back its release. Both calls
    // look for 去结算 (1), so the tick of the first call has to be gone when the second one adds its
    // own.
    const checkOut = async (line: number) => {
      await until(() => boxes().length > 1)
      await app.settled()
      await app.tap(boxes()[line]!)
      const release = app.hold('app.order/cart/set_cart_status')
      await app.tap('去结算 (1)')
      return release
    }
    const first = await checkOut(0)
    switchTab('/pages/index/home/home')
    switchTab(CART)
    const second = await checkOut(1)
    first()
    await app.settled()
    // The first answer neither leads to the confirm page nor ends the busy state of the second
    // checkout, which is still held.
    expect([app.page(), app.find('去结算 (1)')?.ariaBusy]).toEqual([CART.slice(1), 'true'])
    second()
    await app.onPage(CONFIRM)
  })
})

test('whoever has left the cart after "check out" is not led away on coming back', async () => {
  const app = await open(CART, { signedIn: true })
  const route = 'app.order/cart/set_cart_status'
  const home = '/pages/index/home/home'
  // Returns with the home tab in front and the checkout unanswered, so each caller decides whether
  // the answer comes after the return to the cart or before it.
  async function checkOut(): Promise<() => void> {
    await app.settled()
    await app.tap('全选')
    const release = app.hold(route)
    await app.tap(/^去结算/)
    switchTab(home)
    return release
  }
  let release = await checkOut()
  switchTab(CART)
  release()
  await app.settled()
  expect(app.page()).toBe(CART.slice(1))

  // Here the refusal arrives while the home tab is shown; coming back to the cart afterwards must
  // not bring up its message.
  app.reply(route, { errcode: NEEDS_MOBILE, message: 'bind first' })
  release = await checkOut()
  release()
  await app.settled()
  switchTab(CART)
  await app.settled()
  expect(app.find('bind first')).toBeUndefined()
})

test('of two countries that are chosen in a row, the last one’s currency counts', async () => {
  const app = await open('/pages-other/pages/system/setting/setting', {
    network: ({ answer }) =>
      answer('app.util/init', (data, form) => {
        data.country_list.push({ name: '法国', py: 'faguo' }, { name: '日本', py: 'riben' })
        // The currency follows the country sent with the request: riben gives 円, and a missing or
        // other country falls back to ¥.
        data.currency = { faguo: '€', riben: '円' }[form.get('country') ?? ''] ?? '¥'
      }),
  })
  // Registered before the first tap, so the stored currency is removed even if the test fails and
  // doesn't leak into others.
  onTestFinished(() => phone.storage.remove('currency'))
  await app.tap('中国')
  const release = app.hold('app.util/init')
  await app.tap('法国')
  // Once the chooser is closed, 法国 can only be the setting's current value, and tapping it opens
  // the chooser again.
  await app.gone('取消')
  await app.tap('法国')
  await app.tap('日本')
  // 日本 is answered while the request for 法国 is still held; its € arrives last and must not
  // overwrite 円.
  await until(() => phone.storage.get('currency') === '円')
  release()
  await app.settled()
  expect(phone.storage.get('currency')).toBe('円')
})
