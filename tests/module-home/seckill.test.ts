/*
 * Checks that the seckill home is kept for signed-in users, that its countdown and reminders ask
 * the mall no more often than needed, and that it recovers from failures. The deals tab, which
 * shows a web shop in a frame, is tested beside it. Most tests open the app signed in, act on the
 * page and then compare `topPage()` with the number of requests in `app.asked`. A reply set by
 * `network` holds from the first load; one set on `app` afterwards changes the mall under an open
 * page.
 */
import { expect, test } from 'vitest'
import { salesZoneAddress } from '@/features/timed-sales/sales-zone'
import { phone } from '@/phone'
import { startPullDown } from '@/runtime/pull-down'
import { navigateTo, pressBack, switchTab, topPage } from '@/runtime/stack'
import { browserBack, open, startDoubleTap, until } from '../kit'

const HOME = '/seckill/pages/seckill_index/seckill_index/index'
const GOODS = 'app.seckill_goods/seckill_goods/goods_list'
const SIGN_IN = 'pages-other/pages/account/phone-login/phone-login'
const HOME_TAB = 'pages/index/home/home'
const [HEADPHONES, KEYBOARD] = ['听海 Air 头戴耳机 轻音版', '机械键盘 84 键 三模连接']

const count = (asked: { route: string }[], route = GOODS) => asked.filter((one) => one.route === route).length

test('a visitor is sent to sign-in each time, and home on coming back unsigned', async () => {
  const app = await open()
  // Two visits, because the way to sign-in has to work again after the first has been left
  // unsigned.
  for (let visit = 0; visit < 2; visit++) {
    await app.settled()
    navigateTo(HOME)
    await app.onPage(SIGN_IN)
    pressBack()
    await app.onPage(HOME_TAB)
  }
  expect(count(app.asked)).toBe(0)
})

test('when the session runs out, the next one takes its place with a new countdown', async () => {
  const app = await open(HOME, {
    signedIn: true,
    // The last argument limits the change to the first reply: its session ends in 2 seconds, and
    // the next one keeps its own time.
    network: ({ answer }) => answer(GOODS, (data) => void (data.timestamp = 2), 1),
  })
  await app.see(HEADPHONES)
  // With the mall two hours on, the request at the end of the countdown gets the next session.
  app.mall.moveClock(2 * 3600_000)
  await app.see(KEYBOARD)
  await app.see('距本场结束')
  const ended = (await app.see(HEADPHONES)).closest('.sale-row')!
  expect(ended.textContent).toContain('活动结束')
  await app.tap(HEADPHONES)
  await app.settled()
  // Tapping goods of an ended session opens nothing. The two requests are the first load and the
  // one after the countdown.
  expect([topPage()!.url, count(app.asked)]).toEqual([HOME, 2])
})

// None of these may start a countdown. One that began at zero would end at once, ask again, get
// the same reply and go round without end.
test.each([0, '0', -5, undefined])('a session with %j seconds left is requested once', async (timestamp) => {
  const app = await open(HOME, {
    signedIn: true,
    network: ({ answer }) => answer(GOODS, (data) => void (data.timestamp = timestamp)),
  })
  await app.see(HEADPHONES)
  await app.settled()
  expect([count(app.asked), app.find('距本场结束')]).toEqual([1, undefined])
})

test('a reminder is set once by a double tap, outlasts a change of tabs, and is cancelled', async () => {
  const app = await open(HOME, { signedIn: true })
  await app.tap('即将开抢')
  const button = await app.see('提醒我')
  expect(app.find('距本场结束')).toBeUndefined()
  // Nothing is awaited between the clicks, so the second comes before the reply to the first.
  button.click()
  button.click()
  await app.see('取消提醒')
  expect([topPage()!.url, count(app.asked, 'app.seckill_goods/seckill_goods/subscribe')]).toEqual([HOME, 1])

  await app.tap('正在疯抢')
  await app.see(HEADPHONES)
  await app.tap('即将开抢')
  await app.tap('取消提醒')
  await app.gone('取消提醒')
  const sent = app.sent('app.seckill_goods/seckill_goods/subscribe')
  // Setting a reminder sends no `cancel` field; cancelling sends 1 to the same route.
  expect(sent.map(({ cancel }) => cancel)).toEqual([undefined, '1'])
})

test('a reply that comes between the taps of a double tap leaves the reminder set', async () => {
  const app = await open(HOME, { signedIn: true })
  await app.tap('即将开抢')
  // The first tap happens here; the returned function makes the second on the button that has
  // taken its place. By then that button cancels, so a second request would undo the reminder.
  const secondTap = startDoubleTap(await app.see('提醒我'))
  secondTap(await app.see('取消提醒'))
  await app.settled()
  expect(count(app.asked, 'app.seckill_goods/seckill_goods/subscribe')).toBe(1)
})

test('the deals tab shows the web shop, and both ways back lead home', async () => {
  const app = await open('/pages/cart/cart/cart', { signedIn: true })
  // The tab passes on to another page, so going back must not end at the tab again, which would
  // lead forward once more.
  for (const goBack of [pressBack, browserBack]) {
    await app.settled()
    switchTab('/pages/shop/flash/flash')
    await app.onPage('pages/shop/flash/seckill')
    const frame = await until(() => app.root.querySelector('iframe'))
    expect(frame.src).toContain(`/play/shop/zh/seckill?userid=${phone.storage.text('userid')}`)
    await goBack()
    await app.onPage(HOME_TAB)
  }
})

test('the deals tab asks a visitor to sign in, and back leads home', async () => {
  const app = await open('/pages/shop/flash/flash')
  await app.onPage(SIGN_IN)
  pressBack()
  await app.onPage(HOME_TAB)
})

// A slash at the end of the setting is not doubled, the user id keeps its == unescaped, and an
// address with plain http gives no address at all.
test.each([
  ['https://shop.example/', 'https://shop.example/seckill?userid=MTIz=='],
  ['http://shop.example', ''],
])('the web shop %s is opened at "%s"', (setting, address) => {
  phone.storage.set('userid', 'MTIz==')
  expect(salesZoneAddress(setting)).toBe(address)
})

test('an ended session leads to sign-in, not to a list that fails again and again', async () => {
  const app = await open(HOME, {
    stored: { auth_token: 'expired' },
    network: ({ reply }) => void reply(GOODS, { errcode: 60001, message: '请先登录' }),
  })
  await app.onPage(SIGN_IN)
})

test('another try brings the banners, too', async () => {
  const app = await open(HOME, {
    signedIn: true,
    // Each fails once. The retry therefore has to ask for both, not just for the goods that show
    // the error.
    network: ({ trouble }) => {
      trouble(GOODS, 'down')
      trouble('app.index/index/banner_list', 'down')
    },
  })
  await app.tap('重试')
  await app.see(HEADPHONES)
  await until(() => app.root.querySelector('.banners'))
})

test('whoever pulls the seckill home down after the session has ended is led to sign-in', async () => {
  const app = await open(HOME, { signedIn: true })
  await app.settled()
  // The refusal is set after the home has loaded, so the session ends while the page is open.
  app.reply(GOODS, { errcode: 60001, message: '请先登录' })
  startPullDown(topPage()!)
  await app.onPage(SIGN_IN)
})
