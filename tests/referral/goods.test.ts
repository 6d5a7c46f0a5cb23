/*
 * Drives the shop as a shopper would, from a link to the cashier, and checks whose invite code the
 * order carries. start() opens a page against a sample mall and adds steps that build on one
 * another: signing in, going from the goods to the confirmation, and paying. These steps wait for
 * the page they expect, so they must be called in the order a shopper would meet them. A code can
 * come from a link, from the phone's storage or from a live room; the tests read it back from the
 * create request, from storage and from the promoter's ledger. The last tests cover lists,
 * reminders and a lost reply around the same purchase.
 */
import { describe, expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { referral } from '@mall/modules'
import { SAMPLE_CODE } from '@mall/people/codes'
import { phone } from '@/phone'
import { navigateBack, navigateTo, openPages, switchTab } from '@/runtime/stack'
import { buildUrl, outsideUrl, readUrl } from '@/runtime/url'
import { post } from '@/shell/http'
import { getToken, setToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { takeFromLink } from '@/shell/start'
import { store } from '@/shell/store'
import { loadUserInfo, logOut } from '@/shell/user'
import { LIN, open, until, type OpenOptions } from '../kit'
// What is fetched here need not be waited for later.
import '@/packages/pages-account/pages/orderpay/orderpay/order_confirm.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/payment_list.vue'
import '@/packages/pages-other/pages/account/phone-login/phone-login.vue'
import '@/packages/prorate/pages/pr_goods/pr_goods/goods_detail.vue'

const GOODS = '/prorate/pages/pr_goods/pr_goods/goods_detail'
const LIST = '/prorate/pages/pr_goods/pr_goods/list'
const OWN_CONFIRM = '/prorate/pages/pr_goods/pr_goods/order_confirm'
const CONFIRM = '/pages-account/pages/orderpay/orderpay/order_confirm'
const CASHIER = '/pages-account/pages/orderpay/orderpay/payment_list'
const HOME = '/pages/index/home/home'
const CREATE = 'app.pr_order/order/create'

/** Virtual goods, which need no address. */
const CINEMA = { id: 1811, name: '亲子电影通兑券' }
const LIN_CODE = '110086'
/** A shopper who is not a promoter. */
const CHEN = { id: 10088, mobile: '13900139001' }
const STRANGER = '13912345678'

/**
 * The mall is caught in the callback that open() receives, which has to run before open()
 * resolves, because shop.subjects is read below. A mall option given by the caller is replaced by
 * this callback.
 */
async function start(path: string, options: OpenOptions = {}) {
  let shop!: MallApp
  const app = await open(path, { ...options, mall: (mall) => (shop = mall) })
  // The page constants start with a slash for navigation, while onPage is given the path without
  // it.
  const on = (page: string) => app.onPage(page.slice(1))
  // Gives the form of the latest request to the route, or undefined when there was none, so a
  // repeated request hides the earlier one.
  const sent = (route: string) => app.asked.findLast((one) => one.route === route)?.form

  // Returns the form that was sent to create the order, not the mall's reply. It is read after the
  // cashier has opened, when the request has surely been made.
  async function pay(): Promise<URLSearchParams> {
    await app.see('应付金额')
    await app.settled()
    await app.tap('去付款')
    await on(CASHIER)
    return sent(CREATE)!
  }

  // The button differs by user: a promoter buys with 自买返, so tests that order as a promoter have
  // to pass that name.
  async function toConfirmation(button = '立即购买'): Promise<void> {
    await on(GOODS)
    await app.tap(button)
    await app.tap('完成')
    await on(CONFIRM)
  }

  return {
    ...app,
    subjects: shop.subjects,
    on,
    sent,
    pay,
    toConfirmation,
    /** Orders the goods on screen, and gives the code that the order carried. */
    async order(button?: string): Promise<string | null> {
      await toConfirmation(button)
      return (await pay()).get('invite_code')
    },
    /** A new number is registered by this. */
    async signIn(mobile: string): Promise<void> {
      await on(SIGN_IN_PAGE)
      await app.type('请输入手机号', mobile)
      // The label of the picture spells out its letters. A label "图片验证码: a b c d" gives "a b c d"
      // after the split, and "abcd" is typed once the spaces are gone.
      const letters = (await app.see(/^图片验证码: \w/)).ariaLabel!.split(': ')[1]!
      await app.type('请输入图片验证码', letters.replaceAll(' ', ''))
      await app.tap('获取验证码')
      // The countdown shows that the code was requested; the sample code is typed after that.
      await app.see(/^\d+ s$/)
      await app.type('请输入验证码', SAMPLE_CODE)
      await app.tap('登录')
      await until(() => app.page() !== SIGN_IN_PAGE.slice(1))
    },
    async endSession(): Promise<void> {
      // The token is ended on the mall's side alone, so the phone still holds it. The request that
      // follows is what lets the app find out, unlike logOut(), which starts from the app.
      app.mall.signOut(getToken())
      await post('app.user/account_manage/get_user')
    },
  }
}

/**
 * The address carries no invite code, so whatever an order shows after this came from what the app
 * had kept.
 */
const openCinema = () => navigateTo(buildUrl(GOODS, { id: CINEMA.id }))

describe('whose code counts', () => {
  test('a stranger follows a poster, registers and buys: the promoter gets a friend and what was promised', async () => {
    const promoter = await start(GOODS, { signedIn: true, query: { id: CINEMA.id } })
    // The amount is read from the promoter's own page before the sale, and later compared with
    // what the ledger gained.
    const promised = (await promoter.see(/^预估收益:¥/)).textContent.split('¥')[1]!
    await promoter.tap('立即分享')
    const poster = await until(() => promoter.root.querySelector<HTMLImageElement>('.poster img'))
    const link = new URL(poster.src).searchParams.get('link')!
    await promoter.close()

    // The part of the poster's link after /h5 is the path and query inside the app, which is
    // opened here as the stranger would open it.
    const { path, query } = readUrl(link.split('/h5')[1]!)
    const app = await start(path, { query })
    const before = app.subjects.ledger.amount(LIN, 'commission')
    await app.tap('立即购买')
    await app.signIn(STRANGER)
    expect(await app.order()).toBe(LIN_CODE)

    const { orders, payments, ledger } = app.subjects
    const buyer = Number(store.userInfo!.id)
    payments.accept(buyer, [orders.ofUser(buyer)[0]!.id])
    expect(app.subjects.use(referral).promoters.friendsOf(LIN)[0]!.id).toBe(buyer)
    // The ledger counts in cents: a gain of 1234 becomes "12.34", the form in which the page
    // promised it.
    expect(((ledger.amount(LIN, 'commission') - before) / 100).toFixed(2)).toBe(promised)
  })

  // The columns are the link and storage, the code that the order must carry, and what storage
  // holds afterwards. With B stored and a live room in the link, B wins. A live room alone gives
  // its host's code to the order but leaves storage empty.
  test.each<[string, OpenOptions, string, stored: string]>([
    ['the link before storage', { query: { invite_code: 'A' }, stored: { invite_code: 'B' } }, 'A', 'B'],
    ['storage before a live room', { query: { lv_user_id: LIN }, stored: { invite_code: 'B' } }, 'B', 'B'],
    ['a live room', { query: { lv_user_id: LIN } }, LIN_CODE, ''],
    ["none, and never the buyer's own", {}, '', ''],
  ])('%s', async (_, { query, stored }, code, storedAfter) => {
    const app = await start(HOME, { signedIn: CHEN.id, stored })
    navigateTo(buildUrl(GOODS, { id: CINEMA.id, ...query }))
    expect(await app.order()).toBe(code)
    // The goods page must ask for its details with the same code, or the earnings shown could
    // belong to another code than the order's.
    expect(app.sent('app.pr_goods/pr_goods/pr_info')!.get('invite_code')).toBe(code)
    expect(phone.storage.text('invite_code')).toBe(storedAfter)
  })

  test.each([
    ['is waited for', LIN_CODE],
    ['does not hold a purchase up when it never comes', ''],
  ])('goods from a live room show before the anchor’s code, which %s', async (_, code) => {
    // Does nothing until the network option replaces it with the function that lets the held reply
    // go.
    let release = () => {}
    const app = await start(GOODS, {
      signedIn: CHEN.id,
      query: { id: CINEMA.id, lv_user_id: LIN },
      network: ({ hold }) => (release = hold('app.user/user/get_invite_code')),
    })
    await app.tap('立即购买')
    await app.tap('完成')
    await app.settled()
    // Still on the goods after everything settled: the purchase is waiting for the code. In the
    // first case the release lets it go on with LIN's code; in the second nothing is released, and
    // it must go on by itself with an empty one.
    await app.onPage(GOODS.slice(1))
    if (code) release()
    await app.on(CONFIRM)
    expect((await app.pay()).get('invite_code')).toBe(code)
  })

  // These codes hold what would break a query string or a JSON text if joined in unescaped: the
  // first tries to add order_api and module, the second a user_voucher_sn, the third mixes quotes,
  // percent signs and an emoji.
  test.each([
    'x&order_api=app.order/order/create&module=order',
    '","user_voucher_sn":"1',
    `'\\%26%+ #?=林🙂`,
  ])('the code %s changes nothing but the code, in both confirmations', async (code) => {
    const first = await start(GOODS, { signedIn: CHEN.id, query: { id: CINEMA.id, invite_code: code } })
    await first.toConfirmation()
    await until(() => location.pathname.endsWith(CONFIRM))
    const { query } = readUrl(location.href)
    // Exactly three keys prove that an & inside the code did not split into further parameters.
    expect(Object.keys(query)).toEqual(['module', 'order_api', 'param'])
    await first.close()

    const forms = []
    // Three ways in: the address the goods page built, the promotion's own confirmation with the
    // code, and the same without one. The last is the yardstick for which fields a plain order
    // sends.
    for (const url of [buildUrl(CONFIRM, query), buildUrl(OWN_CONFIRM, { invite_code: code }), OWN_CONFIRM]) {
      const app = await start(HOME, { signedIn: CHEN.id })
      await post('app.order/cart/buy_now', { goods_id: CINEMA.id })
      navigateTo(outsideUrl(url))
      forms.push(Object.fromEntries(await app.pay()))
      // pay() has waited for the cashier, so the page on top is the cashier, and it must still
      // know the order's module.
      expect(openPages().at(-1)!.query.module).toBe('prorate')
      await app.close()
    }
    expect(forms.map((form) => form.invite_code)).toEqual([code, code, ''])
    expect(forms.map((form) => form.user_voucher_sn)).toEqual([undefined, undefined, undefined])
    expect(Object.keys(forms[1]!)).toEqual(Object.keys(forms[2]!))
  })

  // Signing out drops the code for whoever comes next. A lost session keeps it for the same
  // shopper, so CHEN gets LIN's code back and a stranger gets none.
  test.each([
    ['signs out', CHEN.mobile, ''],
    ['signs out', STRANGER, ''],
    ['loses the session', CHEN.mobile, LIN_CODE],
    ['loses the session', STRANGER, ''],
  ])('a shopper with a code %s, and %s signs in', async (how, mobile, code) => {
    const app = await start(HOME, { signedIn: CHEN.id, query: { invite_code: LIN_CODE } })
    await loadUserInfo()
    openCinema()
    await app.see('立即购买')
    await (how === 'signs out' ? logOut() : app.endSession())
    await app.tap('立即购买')
    await app.signIn(mobile)
    // The login itself carries no code in all four cases; a kept code comes back with the order,
    // after the user is known.
    expect(app.sent('app.user/user/login')!.get('invite_code')).toBe('')
    expect(await app.order()).toBe(code)
    // The kept entry names its user beside the code, which is how it can be told apart from a
    // stranger's.
    expect(phone.storage.get('kept_invite_code')).toEqual(code ? { user: CHEN.id, code } : undefined)
  })

  test.each([CHEN.mobile, STRANGER])(
    'a link that comes after the session ended counts for %s',
    async (mobile) => {
      const app = await start(HOME, { signedIn: CHEN.id, stored: { invite_code: 'older' } })
      await loadUserInfo()
      await app.endSession()
      // The link arrives when nobody is signed in, so it belongs to whoever signs in next and also
      // replaces the stored "older".
      takeFromLink({ invite_code: LIN_CODE })
      openCinema()
      await app.tap('立即购买')
      await app.signIn(mobile)
      expect(await app.order()).toBe(LIN_CODE)
    },
  )

  test('a link counts for a stranger on a phone whose token had expired unnoticed', async () => {
    // Storage still names CHEN as the last user, but the code came with the link that opened this
    // page. It must therefore count for the stranger, both at registration and in the order.
    const app = await start(LIST, {
      query: { invite_code: LIN_CODE },
      stored: { auth_token: 'expired', last_user: CHEN.id, my_invite_code: '110088' },
    })
    await app.tap('销量')
    await app.tap(CINEMA.name)
    // The test does not sign out here; it waits until the app itself has dropped the expired
    // token, so that buying leads to the sign-in page.
    await until(() => !getToken())
    await app.tap('立即购买')
    await app.signIn(STRANGER)
    expect(app.sent('app.user/user/login')!.get('invite_code')).toBe(LIN_CODE)
    expect(await app.order()).toBe(LIN_CODE)
  })

  test('an invitation outlasts a later link whose token has expired', async () => {
    // The link brings a token and no code. Dropping that token must leave the stored invitation in
    // place.
    const app = await start(HOME, { query: { auth_token: 'expired' }, stored: { invite_code: LIN_CODE } })
    await until(() => !getToken())
    openCinema()
    await app.tap('立即购买')
    await app.signIn(STRANGER)
    expect(app.sent('app.user/user/login')!.get('invite_code')).toBe(LIN_CODE)
    expect(await app.order()).toBe(LIN_CODE)
  })

  test("the home tab's address does not keep a code for a later reload", async () => {
    await start(HOME, { query: { invite_code: LIN_CODE } })
    // The code has to reach storage first; then its absence from the address shows that it was
    // moved and not lost.
    await until(() => phone.storage.text('invite_code') === LIN_CODE)
    expect(openPages()[0]!.url).not.toContain(LIN_CODE)
    await until(() => !location.search.includes(LIN_CODE))
  })

  test.each([
    [CHEN.id, LIN_CODE],
    [LIN, ''],
  ])('a new token keeps the code only for the same user: %i', async (userId, code) => {
    const app = await start(HOME, { signedIn: CHEN.id, query: { invite_code: LIN_CODE } })
    await loadUserInfo()
    // The token is swapped without signing out. For CHEN again the code stays, while for LIN the
    // order goes out with an empty one.
    setToken(app.mall.signIn(userId))
    openCinema()
    // Without an anchor the pattern fits both wordings of the earnings line, 预估收益 and 分销后收益.
    await app.see(/收益:¥/)
    expect(await app.order(userId === LIN ? '自买返' : undefined)).toBe(code)
  })

  test('a shared list hands its code to the goods; the list without one drops the stored code', async () => {
    const app = await start(HOME, { signedIn: true })
    // The & in the code checks that it is escaped on the way from the list to the goods and on to
    // the order.
    navigateTo(buildUrl(LIST, { invite_code: 'a&b' }))
    await app.tap('销量')
    await app.see(CINEMA.name)
    expect([app.find('返回'), app.find(/佣金/)]).toEqual([undefined, undefined])
    expect(Object.fromEntries(app.sent('app.pr_goods/pr_goods/goods_list')!)).toMatchObject({
      invite_code: 'a&b',
      goods_type: 'goods,virtual,service',
      order_by_type: '1',
    })
    await app.tap(CINEMA.name)
    await app.see(/^分销后收益/)
    expect(await app.order()).toBe('a&b')

    switchTab(HOME)
    // Opened without a code, the list is the promoter's own again: commissions show, and the order
    // at the end carries no code.
    navigateTo(LIST)
    await app.see(/^\d+\.\d\d 佣金$/)
    await app.see('返回')
    await app.tap('销量')
    await app.tap(CINEMA.name)
    expect(await app.order('自买返')).toBe('')
  })
})

test('a list keeps the title that the mall gave it when its next page has none', async () => {
  const route = 'app.pr_goods/pr_goods/goods_list'
  const app = await start(LIST, {
    network: ({ answer }) =>
      answer(route, (reply, form) => {
        // The first page gets a title and a second page to load; the replies after it lose their
        // title. A list that copied the title from the latest reply would end up blank.
        if (form.get('page') === '1') Object.assign(reply, { title: '年货分享会' }).data.last_page = 2
        else delete reply.title
      }),
  })
  await app.see('年货分享会')
  // Scrolls to the end again on each try, since the list may still be growing when the first
  // scroll happens.
  await until(() => {
    app.root.querySelector('.end')!.scrollIntoView()
    return app.sent(route)!.get('page') === '2'
  })
  await app.settled()
  await app.see('年货分享会')
})

test('a promoter who signs in on the way back to a list sees what it pays', async () => {
  const app = await start(HOME)
  navigateTo(LIST)
  await app.see(CINEMA.name)
  // Absence proves something only once the list has finished loading.
  await app.settled()
  expect(app.find(/佣金$/)).toBeUndefined()
  await app.tap(CINEMA.name)
  await app.tap('立即购买')
  await app.signIn('13800138000')
  await app.on(GOODS)
  // The list was loaded for a visitor who was not signed in, so going back has to bring
  // commissions that it did not have.
  navigateBack()
  await app.see(/^\d+\.\d\d 佣金$/)
})

test('a promoter who signs in on their own link sees what they earn', async () => {
  const app = await start(GOODS, { query: { id: CINEMA.id, invite_code: LIN_CODE } })
  await app.see(/^分销后收益/)
  expect(app.find('立即分享')).toBeUndefined()
  await app.tap('立即购买')
  // This number belongs to LIN, whose code is in the link: the page turns from a buyer's view to
  // the promoter's, and the order keeps the code.
  await app.signIn('13800138000')
  await app.see(/^预估收益/)
  await app.see('立即分享')
  expect(await app.order('自买返')).toBe(LIN_CODE)
})

test('a reminder leads back to the confirmation, and the order to its result and detail', async () => {
  const app = await start(GOODS, { signedIn: CHEN.id, query: { id: CINEMA.id, invite_code: LIN_CODE } })
  await app.toConfirmation()
  await app.see('应付金额')
  await app.settled()
  // Moving the clock alone is not enough; catchUp() lets the mall do what has fallen due, here
  // sending the reminder.
  app.mall.moveClock(60_000)
  app.mall.catchUp()
  const { orders, payments, messages } = app.subjects
  switchTab(HOME)
  navigateTo(outsideUrl(messages.of(CHEN.id, 2)[0]!.path))
  await app.on(OWN_CONFIRM)
  expect((await app.pay()).get('invite_code')).toBe(LIN_CODE)

  payments.accept(CHEN.id, [orders.ofUser(CHEN.id).at(-1)!.id])
  navigateTo(buildUrl('/pages-account/pages/user_order/order_info/order_list', { orderType: 'virtual' }))
  await app.tap('支付结果')
  await app.on('/prorate/pages/pr_order/pr_order/order_done')
  // Its recommendations name the same goods, and must not take the tap while the page leaves.
  await app.settled()
  await app.tap('查看订单')
  await app.on('/prorate/pages/pr_order/pr_order/order_detail')
  await app.tap(CINEMA.name)
  await app.on(GOODS)
})

test("an order whose reply was lost is found in the buyer's list, and not made twice", async () => {
  const app = await start(GOODS, { signedIn: CHEN.id, query: { id: CINEMA.id, invite_code: LIN_CODE } })
  await app.toConfirmation()
  await app.see('应付金额')
  await app.settled()
  // The order is made but its reply does not arrive. The app must lead to the order list, and the
  // single create request proves that it did not try again.
  app.trouble(CREATE, 'lost')
  await app.tap('去付款')
  await app.on('/pages-account/pages/user_order/order_info/order_list')
  await app.see(CINEMA.name)
  expect(app.asked.filter(({ route }) => route === CREATE)).toHaveLength(1)
})
