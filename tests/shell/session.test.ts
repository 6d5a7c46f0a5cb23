/*
 * Follows the user's session through its changes: expiry, sign-in and sign-out here or in another
 * tab, sign-in by link, and the places that belong to a user. The tests drive the app through
 * setToken, loadUserInfo, loginSuccess and logOut, then compare the top page by identity to tell
 * whether it was kept or rebuilt. Token, city, place and invite code live in phone storage, which
 * tabs share, while store.userInfo belongs to this window. That is why another tab can be played
 * by writing to storage and sending a storage event.
 */
import { expect, test } from 'vitest'
import { startSession } from '@/features/account/sign-in'
import { phone } from '@/phone'
import { historySettled } from '@/runtime/address'
import { navigateBack, navigateTo, openPages, redirectTo, topPage } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { post } from '@/shell/http'
import { saveCity, savePlace, storedCity, storedLocation } from '@/shell/location'
import { getToken, setToken } from '@/shell/session'
import { loginSuccess, SIGN_IN_PAGE } from '@/shell/sign-in'
import { takeFromLink } from '@/shell/start'
import { store } from '@/shell/store'
import { loadUserInfo, logOut } from '@/shell/user'
import { fakePhone, LIN, open, until } from '../kit'

const ORDERS = '/pages-account/pages/user_order/order_info/order_list'
const ADDRESS = '/pages-account/pages/account/consignee/consignee_detail'
const GOODS = '/pages-other/pages/goods/goods_detail/goods_detail'
const FEEDBACK = '/pages-account/pages/user_help/user_help/user_help_submit'
const SIGN_IN = SIGN_IN_PAGE.slice(1)
const USER = 'app.user/account_manage/get_user'
const ZHOU = 10087

type App = Awaited<ReturnType<typeof open>>

// The last column is the route that is held back, so the request named in the title is the other
// one, which meets the stale token first. Both orders must end in the same way.
test.each([
  ['the page’s own request', USER],
  ['the request for the user', 'app.user_order/order_info/order_list'],
])('an ended session leads to sign-in and back when %s is refused first', async (_, later) => {
  let release = () => {}
  const app = await open(ORDERS, {
    query: { auth_token: 'stale' },
    network: (network) => (release = network.hold(later)),
  })
  await app.onPage(SIGN_IN)
  release()
  await app.settled()
  // The orders page and one sign-in page: the second refusal, which comes after release, must not
  // open sign-in again.
  expect(openPages()).toHaveLength(2)
  // The token has to be in place before loginSuccess leads back, since the orders page would
  // otherwise be refused once more.
  setToken(app.mall.signIn(LIN))
  loginSuccess()
  await app.onPage(ORDERS.slice(1))
})

test.each([
  ['the page that asked lay beneath', GOODS],
  ['sign-in had taken its place', ORDERS],
] as const)('Forward does not bring the sign-in pages back when %s', async (_, path) => {
  const app = await open(path, { query: { id: 101 } })
  // A guest may look at goods, so sign-in is opened by hand there and lies on top. The orders page
  // brings up sign-in by itself.
  if (path === GOODS) navigateTo(SIGN_IN_PAGE)
  await app.onPage(SIGN_IN)
  navigateTo('/pages-other/pages/account/pwd-login/pwd-login')
  setToken(app.mall.signIn(LIN))
  loginSuccess()
  await historySettled()
  const page = topPage()
  // The listener is added before history.forward, because popstate comes later and could otherwise
  // be missed. It shows that the browser has moved; the second historySettled then waits until the
  // app has dealt with that.
  const heard = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }))
  history.forward()
  await heard
  await historySettled()
  expect(topPage()).toBe(page)
  expect(location.pathname).toBe(path)
})

/**
 * Writes what another tab would have written, then sends the event by hand, since a browser does
 * not notify the window that made the change. Without a user the token becomes undefined, which is
 * a sign-out. The random sign_in value differs from call to call, so two sign-ins in a row still
 * count as two changes. The invite code is removed so that a later check can tell whether this
 * window has put back that of the new user.
 */
async function inAnotherTab(app: App, user?: number): Promise<void> {
  phone.storage.set('auth_token', user && app.mall.signIn(user))
  phone.storage.remove('my_invite_code')
  phone.storage.set('sign_in', `${Math.random()}`)
  dispatchEvent(new StorageEvent('storage'))
  await app.settled()
}

test('when another tab switches the language, this one follows, and so do the goods', async () => {
  const app = await open(GOODS, { query: { id: 101 } })
  await app.see('立即购买')
  phone.storage.set('app_locale', 'en')
  dispatchEvent(new StorageEvent('storage'))
  await app.see('View all comments')
  await app.see(/Lightrun/)
})

test('a form that stays while another tab switches the language keeps its own title', async () => {
  const query = { type: 'edit', id: 1 }
  const app = await open(ADDRESS, { signedIn: true, query })
  await app.see('编辑地址')
  // Marks the page as holding input, which keeps it from being rebuilt in the new language. Its
  // title then has to change on the page that is already there.
  topPage()!.typed = true
  phone.storage.set('app_locale', 'en')
  dispatchEvent(new StorageEvent('storage'))
  await app.see('Edit address')
  await app.settled()
  expect(topPage()!.view.title).toBe('Edit address')
})

test.each([
  ['signs out', undefined],
  ['signs in as somebody else', ZHOU],
])('when another tab %s, this one follows', async (_, user) => {
  const app = await open(GOODS, { signedIn: true, query: { id: 101 } })
  await app.settled()
  const page = topPage()
  await inAnotherTab(app, user)
  // For a sign-out, user is undefined and so is the id of the absent record, so one check serves
  // both rows.
  expect(store.userInfo?.id).toBe(user)
  expect(phone.storage.get('my_invite_code')).toBe(store.userInfo?.invite_code)
  // Same address but another page object: the goods are loaded anew for the new user, in the place
  // where the old page stood.
  expect(topPage()).not.toBe(page)
  expect(topPage()!.url).toBe(page!.url)
  await app.see('立即购买')
})

test('a token that another tab has renewed is used by this one, which loads nothing for it', async () => {
  const app = await open(GOODS, { signedIn: true, query: { id: 101 } })
  await app.settled()
  const page = topPage()
  const asked = app.asked.length
  const release = app.hold(USER)
  const late = post(USER)
  // The held request must have left with the old token before that token is ended in the next
  // step. Otherwise it might go out with the new one, and the test would prove nothing.
  await until(() => app.sent(USER).at(-1)!.token === getToken())
  app.mall.signOut(getToken())
  phone.storage.set('auth_token', app.mall.signIn(LIN))
  dispatchEvent(new StorageEvent('storage'))
  await app.settled()
  release()
  expect((await late).errcode).toBe(0)
  // Two requests for the user and none for goods: the renewed token does not make the page load
  // again.
  expect(app.asked.slice(asked).map(({ route }) => route)).toEqual([USER, USER])
  expect([topPage(), store.userInfo?.id]).toEqual([page, LIN])
})

// The last column is what the field holds in the end: the text for its own user, nothing for
// somebody else. Between the two calls of inAnotherTab nobody is signed in, and the text has to
// stay for that time.
test.each([
  ['the same user', LIN, '王五'],
  ['somebody else', ZHOU, ''],
])('typed text outlasts a sign-out in another tab until %s signs in', async (_, user, left) => {
  const app = await open(ADDRESS, { signedIn: true })
  await app.settled()
  // Looked up afresh on each call, because the page may be replaced by a new one. Pages that are
  // inert lie beneath the top one and are skipped.
  const field = () => app.root.querySelector<HTMLInputElement>('.page:not([inert]) input')
  field()!.value = '王五'
  // Setting value from a script fires no event, so the app would not learn of the text without
  // this.
  field()!.dispatchEvent(new Event('input', { bubbles: true }))
  await inAnotherTab(app)
  expect(field()!.value).toBe('王五')
  await inAnotherTab(app, user)
  expect((await until(field)).value).toBe(left)
})

test('what a guest types after a sign-out in another tab stays when somebody else signs in', async () => {
  const app = await open(GOODS, { signedIn: true, query: { id: 101 } })
  await app.settled()
  await inAnotherTab(app)
  navigateTo(FEEDBACK)
  await app.type('请输入问题标题', '门店')
  const page = topPage()
  navigateTo(SIGN_IN_PAGE)
  await startSession({ auth_token: app.mall.signIn(ZHOU) })
  navigateBack()
  // The text was typed when nobody was signed in, so it belongs to no former user and the page
  // survives the sign-in of ZHOU.
  expect(topPage()).toBe(page)
})

test.each([
  ['zh', '已通过链接登录 林小满', '退出登录'],
  ['en', 'A link logged you in as 林小满', 'Log out'],
] as const)('whom a link signs in is told, and can sign out (%s)', async (locale, told, leave) => {
  let token = ''
  const app = await open(GOODS, {
    locale,
    query: { id: 101 },
    // Runs while the app is being opened, so the token is there when takeFromLink needs it. void
    // discards the value of the assignment.
    mall: ({ mall }) => void (token = mall.signIn(LIN)),
  })
  await app.settled()
  takeFromLink({ auth_token: token })
  await app.see(told)
  redirectTo(ORDERS)
  await app.onPage(ORDERS.slice(1))
  await app.see(told)
  navigateBack()
  navigateTo(buildUrl(GOODS, { id: 101 }))
  await app.onPage(GOODS.slice(1))
  await app.tap(leave)
  await app.gone(told)
  // Signing out from the notice ends the session on both sides: the token is empty here, and the
  // mall no longer knows a user for it.
  expect([getToken(), app.mall.userOf(token), store.userInfo]).toEqual(['', 0, undefined])
  await app.onPage(GOODS.slice(1))
})

test('a reload does not answer for whom a link has signed in; closing the notice does', async () => {
  const app = await open('/pages/shop/flash/seckill', {
    signedIn: true,
    stored: { signed_in_by_link: true, my_invite_code: '110086' },
  })
  const told = '已通过链接登录 林小满'
  const notice = (await app.see(told)).closest<HTMLElement>('[role=alert]')!
  // Searched within the notice, as the page may have a button of the same name.
  await app.tap(app.find('关闭', notice)!)
  await app.gone(told)
  navigateTo(ORDERS)
  await app.settled()
  // Closing the notice clears the flag, also for the next page, but leaves LIN signed in.
  expect([app.find(told), phone.storage.get('signed_in_by_link'), store.userInfo?.id]).toEqual([
    undefined,
    undefined,
    LIN,
  ])
})

test('nothing is said of a link whose token has expired, nor to a user who has signed in', async () => {
  const app = await open(GOODS, { query: { id: 101, auth_token: 'stale' } })
  // Waits until the stale token has been tried and dropped. LIN then signs in without a link, and
  // what the link left behind must not be told of that sign-in.
  await until(() => app.sent(USER).length && !getToken())
  setToken(app.mall.signIn(LIN))
  expect((await loadUserInfo())?.id).toBe(LIN)
  await app.settled()
  expect(app.find(/^已通过链接登录/)).toBeUndefined()
})

/**
 * This point lies in Hangzhou and PICKED in Shanghai, so the stored latitude or city tells which
 * of the two has won.
 */
const HERE = { latitude: 30.259, longitude: 120.148 }
const HANGZHOU = { city_id: 330100, city_name: '杭州市' }
const SHANGHAI = { city_id: 310100, city_name: '上海市' }

const PICKED = {
  ...SHANGHAI,
  province_id: 310000,
  region_id: 310115,
  area: '陆家嘴',
  lat: 31.2363,
  lng: 121.5053,
}

// LIN gets the picked place back with latitude 31.2363. ZHOU gets the position of the phone,
// 30.259. When the phone gives none, ZHOU keeps the city of Shanghai, but not the area within it.
test.each([
  ['the same user', LIN, true, { lat: 31.2363, area: '陆家嘴' }, SHANGHAI],
  ['somebody else', ZHOU, true, { lat: HERE.latitude }, HANGZHOU],
  ['somebody else, on a phone that does not say where it is,', ZHOU, false, SHANGHAI, SHANGHAI],
])('a place that a user has picked waits for its user: %s finds %#', async (_, user, ok, place, city) => {
  fakePhone({ position: { locate: async () => (ok ? { ok, ...HERE } : { ok, reason: 'refused' }) } })
  const app = await open('/pages/index/home/home', { signedIn: true })
  await app.settled()
  savePlace(PICKED)
  await logOut()
  // Right after the sign-out the place is still in use for the guest; it is the next sign-in that
  // decides whether it stays.
  expect(storedLocation()).toMatchObject({ area: '陆家嘴' })
  setToken(app.mall.signIn(user))
  await loadUserInfo()
  await app.settled()
  expect(storedLocation()).toMatchObject(place)
  expect(storedCity()).toEqual(city)
  if (user !== LIN) expect(storedLocation()?.area).not.toBe('陆家嘴')
})

test.each([
  ['somebody else', ZHOU, HERE.latitude],
  ['the same user', LIN, PICKED.lat],
])('a city that a guest chooses brings %s no place of a former user', async (_, user, lat) => {
  fakePhone({ position: { locate: async () => ({ ok: true, ...HERE }) } })
  const app = await open('/pages/index/home/home', { signedIn: true })
  await app.settled()
  savePlace(PICKED)
  const beijing = { city_id: 110100, city_name: '北京市' }
  // As in a window that has not loaded the user's record.
  store.userInfo = undefined
  // At this moment there is still a token but no record of its user, so the place cannot be
  // matched to a user through store.userInfo.
  saveCity(SHANGHAI)
  setToken()
  saveCity(beijing)
  setToken(app.mall.signIn(user))
  await loadUserInfo()
  await app.settled()
  // The city chosen as a guest stays for both users. The coordinates differ: 30.259 from the phone
  // for ZHOU, 31.2363 from the earlier pick for LIN.
  expect([storedLocation()?.lat, storedCity()]).toEqual([lat, beijing])
})

test('goods that a guest has opened go to where the phone is, once somebody else has signed in', async () => {
  let position = Promise.resolve()
  // Reads position at every call, so replacing the promise further down delays the calls made from
  // then on, while earlier ones are answered at once.
  fakePhone({ position: { locate: async () => (await position, { ok: true, ...HERE }) } })
  const app = await open('/pages/index/home/home', { signedIn: true })
  await app.settled()
  savePlace(PICKED)
  await logOut()
  navigateTo(buildUrl(GOODS, { id: 101 }))
  await app.see(/上海市/)
  navigateTo(SIGN_IN_PAGE)
  let arrive = () => {}
  position = new Promise((resolve) => (arrive = resolve))
  setToken(app.mall.signIn(ZHOU))
  await loadUserInfo()
  loginSuccess()
  await app.settled()
  // The position comes after the goods page is back on top and has settled, so the page has to
  // change from Shanghai to Hangzhou while it is shown.
  arrive()
  await app.see(/杭州市/)
})

// With isGuest the place is picked before the new token is set, without it between the token and
// the user's record. In all four rows it counts as a choice of ZHOU, not of the user who was there
// before.
test.each([
  ['by a guest after the former user has signed out', logOut, true],
  ['by a guest after the former session has expired', async () => setToken(), true],
  ['before the mall has told who has signed in', logOut, false],
  ['before the mall has told who has signed in after another user', async () => setToken(), false],
])('a place that is picked %s is that of the user who signs in', async (_, leave, isGuest) => {
  fakePhone({ position: { locate: async () => ({ ok: true, ...HERE }) } })
  const app = await open('/pages/index/home/home', { signedIn: true })
  await app.settled()
  await leave()
  if (isGuest) savePlace(PICKED)
  setToken(app.mall.signIn(ZHOU))
  if (!isGuest) savePlace(PICKED)
  await loadUserInfo()
  await app.settled()
  expect([storedLocation(), storedCity()]).toMatchObject([{ area: '陆家嘴' }, SHANGHAI])
  // From then on it is nobody else's.
  await logOut()
  setToken(app.mall.signIn(LIN))
  await loadUserInfo()
  await app.settled()
  // LIN gets the position of the phone, since the picked place went to ZHOU.
  expect(storedLocation()).toMatchObject({ lat: HERE.latitude })
})
