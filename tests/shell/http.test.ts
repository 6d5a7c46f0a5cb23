/*
 * Exercises the request layer through a running app: what requests carry, how bad replies become
 * ordinary results, what is cached, and what becomes of the session when a token is renewed,
 * refused or replaced. The tests steer the sample mall with `trouble`, `hold`, `answer` and
 * `reply`, post to a route, and then look at the request log and at what is still stored. Token,
 * user info, storage and caches are shared, so the order of signing in, sending and releasing
 * within a test is often the very thing under test.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { phone } from '@/phone'
import { loadAreas, storedAreas } from '@/shell/areas'
import { formBody, NO_ANSWER, NO_REPLY, post, postCache, postOnce, setTransport } from '@/shell/http'
import { handlePush } from '@/shell/links'
import { getCountry, getCurrency, getToken, getSessionId, setToken } from '@/shell/session'
import { loginSuccess } from '@/shell/sign-in'
import { takeFromLink } from '@/shell/start'
import { store } from '@/shell/store'
import { loadUserInfo } from '@/shell/user'
import { readForm } from '@mall/core/form'
import { fakePhone, open, until } from '../kit'

/** No page asks this by itself. */
const BANNERS = 'app.index/index/banner_list'

test.each([
  ['down', NO_ANSWER, '网络连接失败，请检查后重试'],
  ['status', NO_ANSWER, '服务器开小差了，请稍后再试'],
  ['no-json', NO_REPLY, '数据异常，请稍后再试'],
] as const)(
  'a mall that answers badly (%s) gives a reply with a message, and the next try works',
  async (kind, errcode, message) => {
    const app = await open()
    await post(BANNERS)
    // Without a count the trouble is over after one request, so the second `post` below succeeds.
    app.trouble(BANNERS, kind)
    expect(await post(BANNERS)).toMatchObject({ errcode, message, data: {} })
    expect((await post(BANNERS)).errcode).toBe(0)
  },
)

test('numbers that JavaScript would round come whole', async () => {
  await open()
  // The transport set below gives every request the same reply, so the app must have its own start
  // behind it.
  await until(() => store.inited)
  // Digits within a string, here between escaped quotes and a backslash, must stay as they are;
  // only bare numbers may be rewritten.
  const text = 'a "quoted": 6222021234567890123, \\'
  // A number of 19 digits is beyond 2^53, about 9.007 × 10^15, up to which JavaScript keeps
  // integers exact. It has to arrive as a string, also within a list, while fractions remain
  // numbers.
  const numbers =
    '"card":6222021234567890123,"ids":[ 6222021234567890123],"share":0.12345678901234567,"sum":1.5'
  setTransport(async () => new Response(`{"errcode":0,"data":{"text":${JSON.stringify(text)},${numbers}}}`))
  expect((await post(BANNERS)).data).toEqual({
    text,
    card: '6222021234567890123',
    ids: ['6222021234567890123'],
    share: 0.12345678901234567,
    sum: 1.5,
  })
})

const LONG_ID = '6222021234567890123'
const MENU = '/takeout/pages/to_seller/seller_detail/seller_detail'

// Each row gives a page, the query key that holds the long id, the route to watch and the field in
// which the id must arrive. The two names can differ: `channel_id` is sent as `id`.
test.each([
  [MENU, 'store_id', 'app.to_order/to_cart/cart_list', 'store_id'],
  [MENU, 'goods_id', 'app.to_seller/goods/load_cate_by_goods_id', 'goods_id'],
  ['/takeout/pages/to_seller/store_list/store_list', 'channel_id', 'app.to_cate/to_cate/sub_cates', 'id'],
  [
    '/pages-other/pages/goods/goods_list/goods_list',
    'sub_cate_id',
    'app.goods/goods/search_goods',
    'sub_cate_id',
  ],
  ['/liveplay/pages/live_start_live/start_live/start_live', 'room_id', 'app.liveplay/room/info', 'room_id'],
  [
    '/pages-account/pages/orderpay/orderpay/order_confirm',
    'consignee_id',
    'app.user/consignee/consignee_list',
    'id',
  ],
] as const)('%s sends the %s that it was given whole', async (path, key, route, field) => {
  fakePhone({ position: { locate: async () => ({ ok: true, latitude: 30.25, longitude: 120.13 }) } })
  const app = await open(path, {
    signedIn: true,
    query: { id: 41, [key]: LONG_ID },
    stored: { consignee_id: LONG_ID },
    network: ({ answer }) => answer('app.to_seller/to_seller/seller_info', { data: { seller_id: 41 } }),
  })
  // Compared as strings, since a detour through a number would change the last digits.
  await until(() => app.sent(route).some((form) => form[field] === LONG_ID))
})

test('without the application info nothing is sent, and the next request asks again', async () => {
  const app = await open()
  await until(() => store.inited)
  const sent = () => app.asked.some((one) => one.route === BANNERS)
  const end = app.trouble('app.util/init', 'no-data', Infinity)
  // Takes the app back to before its start, so the next `post` must fetch the application info
  // first. That fails, and the banners are never asked for; once the trouble ends, a plain `post`
  // is enough to recover.
  store.inited = false
  expect((await post(BANNERS)).errcode).toBe(NO_REPLY)
  expect(sent()).toBe(false)
  end()
  expect((await post(BANNERS)).errcode).toBe(0)
  expect(sent()).toBe(true)
})

test('requests carry the common fields, and leave the caller’s record alone', async () => {
  const app = await open('/pages/index/home/home', { signedIn: true, locale: 'en' })
  // A list becomes numbered fields and keeps its empty entry, while an `undefined` value is left
  // out altogether.
  const params = { type: ['a', '', 'c'], page: undefined }
  await post(BANNERS, params)
  // The page asks the same for its badge.
  const { form } = app.asked.find((one) => one.form.has('type[0]'))!
  expect(Object.fromEntries(form)).toMatchObject({
    'type[0]': 'a',
    'type[1]': '',
    'type[2]': 'c',
    token: getToken(),
    api_locale: 'en',
    country: 'zhongguo',
    sess_id: getSessionId(),
    device: 'APP-PLUS',
  })
  expect(form.has('page')).toBe(false)
  expect(params).toEqual({ type: ['a', '', 'c'], page: undefined })
  // Reading the body back gives the same nesting, but numbers return as strings.
  expect(readForm(formBody({ list: ['x', ''], items: { 17: 2 } }))).toEqual({
    list: ['x', ''],
    items: { 17: '2' },
  })
})

test('only successes are cached, for half an hour, and another user starts without them', async () => {
  const app = await open('/pages/index/home/home', { signedIn: true })
  const asked = () => app.asked.filter((one) => one.route === BANNERS).length
  await post(BANNERS)
  for (const ask of [postCache, postOnce] as const) {
    app.trouble(BANNERS, 'refused')
    expect((await ask(BANNERS, { type: 1 })).errcode).toBe(1)
    // Of two equal requests after the refusal one is sent and one comes from the cache: `before +
    // 1`. A new token makes the next one go out again: `before + 2`.
    const before = asked()
    await ask(BANNERS, { type: 1 })
    await ask(BANNERS, { type: 1 })
    expect(asked()).toBe(before + 1)
    setToken(app.mall.signIn(10086))
    await ask(BANNERS, { type: 1 })
    expect(asked()).toBe(before + 2)

    // The token changes while this request is under way (the third). Its reply must not be kept
    // for the next session, so the same question is sent once more, which makes four.
    const late = ask(BANNERS, { type: 2 })
    setToken(app.mall.signIn(10086))
    await late
    await ask(BANNERS, { type: 2 })
    expect(asked()).toBe(before + 4)
  }

  const now = Date.now()
  const clock = vi.spyOn(Date, 'now')
  onTestFinished(() => clock.mockRestore())
  // Minutes after `now`, and how many requests that moment causes. The rows build on each other:
  // the entry made at 0 still serves at 29, has expired at 31 and is replaced then, and the last
  // row meets that newer entry.
  for (const [minutes, requests] of [
    [0, 1],
    [29, 0],
    [31, 1],
    // The clock was ahead, and has been put right.
    [-1440, 1],
  ] as const) {
    clock.mockReturnValue(now + minutes * 60_000)
    const before = asked()
    await postCache(BANNERS, { type: 3 })
    expect(asked() - before).toBe(requests)
  }
})

test('with the token goes what belonged to its user', async () => {
  const app = await open('/pages/index/home/home', { signedIn: true })
  expect((await loadUserInfo())?.id).toBe(10086)
  phone.storage.set('my_invite_code', '123456')
  // The phone still holds the token that the mall has just forgotten. The refusal with 60001 is
  // what makes the app clear it, together with the user info and the stored code.
  app.mall.signOut(getToken())
  expect((await post(USER)).errcode).toBe(60001)
  expect([getToken(), store.userInfo, phone.storage.get('my_invite_code')]).toEqual([
    '',
    undefined,
    undefined,
  ])
})

/**
 * Also used in the test above, which works because test bodies run only after the whole module has
 * been evaluated.
 */
const USER = 'app.user/account_manage/get_user'

test('a renewed token is the same user’s: nothing that belongs to the user goes', async () => {
  const app = await open('/pages/index/home/home', { signedIn: true, stored: { invite_code: '654321' } })
  await loadUserInfo()
  // Fills the cache now; the same call at the end must send nothing, which shows that renewing the
  // token did not empty it.
  await postOnce(BANNERS)
  const former = getToken()
  for (const route of [USER, BANNERS, 'app.user/user/get_invite_code'] as const) {
    const token = app.mall.signIn(10086)
    // The new token comes along in the reply to an ordinary request, whatever its route.
    const end = app.answer(route, (data) => void (data.auth_token = token))
    // `true` asks the mall even though the user info is already there; otherwise no reply would
    // bring the token.
    if (route === USER) expect((await loadUserInfo(true))?.id).toBe(10086)
    else await post(route)
    end()
    expect([getToken(), store.userInfo?.id, phone.storage.get('invite_code')]).toEqual([
      token,
      10086,
      '654321',
    ])
  }
  const asked = app.sent(BANNERS).length
  await postOnce(BANNERS)
  expect(app.sent(BANNERS)).toHaveLength(asked)

  // A request on its way when the token was renewed carries one that the mall no longer knows; its repeat may, too.
  const releases = [app.hold(USER), app.hold(USER)]
  const late = post(USER)
  for (const release of releases) {
    const carried = getToken()
    // The held request must have left with the current token before that token is renewed, or it
    // would already carry the new one.
    await until(() => app.sent(USER).at(-1)!.token === carried)
    const token = app.mall.signIn(10086)
    const end = app.answer(BANNERS, (data) => void (data.auth_token = token))
    await post(BANNERS)
    end()
    // The old tokens are ended before the release, so the held request is refused and has to be
    // repeated. After two rounds the third attempt carries a token that is still valid.
    for (const old of [former, carried]) app.mall.signOut(old)
    release()
  }
  expect((await late).errcode).toBe(0)
  expect(app.mall.userOf(getToken())).toBe(10086)
})

test('whoever signs in over somebody else finds nothing of theirs', async () => {
  const app = await open('/pages/index/home/home', { signedIn: true })
  for (const way of ['login', 'login_for_pwd', 'wx_app_login', 'alipay_app_login'] as const) {
    await loadUserInfo()
    phone.storage.set('consignee_id', 1)
    const token = app.mall.signIn(10087)
    // The token arrives in the same field as a renewed one, but on these routes it may belong to
    // somebody else, so the user info and stored values must go.
    app.reply(`app.user/user/${way}`, { errcode: 0, data: { auth_token: token } })
    await post(`app.user/user/${way}`)
    expect([getToken(), store.userInfo, phone.storage.get('consignee_id')]).toEqual([
      token,
      undefined,
      undefined,
    ])
  }
})

// Each row makes the late reply to the first user. Without a function the mall's own answer
// stands, which names that user.
test.each([
  [
    'renews the token and the session',
    (token: string) => ({ errcode: 0, data: { auth_token: token, sess_id: 'former', sess_expire: 3600 } }),
  ],
  ['refuses the token, and could be asked for again', () => ({ errcode: 60001, message: '请先登录' })],
  ['names the user', undefined],
])('a late reply to the former user that %s changes nothing for the next', async (_, reply) => {
  const app = await open('/pages/index/home/home', { signedIn: true })
  await app.settled()
  // Limited to one request, so that the next user gets the mall's real answer.
  if (reply) app.reply(USER, reply(getToken()), 1)
  // Holds only the first request; the one for the next user passes it and is answered earlier.
  const release = app.hold(USER)
  const late = loadUserInfo(true)
  const next = app.mall.signIn(10087)
  setToken(next)
  await loadUserInfo()
  // Counted before the release: a refused request of the former user must not be repeated under
  // the new token.
  const sent = app.sent(USER).length
  release()
  await late
  expect([getToken(), store.userInfo?.id, app.sent(USER).length]).toEqual([next, 10087, sent])
  expect(getSessionId()).not.toBe('former')
})

// The second row puts an empty list in place of the whole record.
test.each([
  ['its token field', (info: object) => ({ ...info, auth_token_name: undefined })],
  ['anything of itself', () => []],
])('a mall need not name %s', async (_, edit) => {
  const app = await open('/pages/index/home/home', {
    signedIn: true,
    network: ({ answer }) => answer('app.util/init', edit),
  })
  await post(BANNERS)
  // The sample mall looks for the token elsewhere, and ends the session.
  expect(app.asked.some(({ form }) => form.get('auth_token'))).toBe(true)
})

test('the id for push messages is empty until a push service gives one', async () => {
  const app = await open()
  await app.settled()
  expect(new Set(app.asked.map(({ form }) => form.get('client_id')))).toEqual(new Set(['']))
  // The service appears only after the app has started, and the app has to pick up its id without
  // being opened again.
  fakePhone({ push: { info: () => ({ clientid: 'c1', token: 't1' }) } })
  await until(() => phone.storage.get('client_id'))
  await post(BANNERS)
  expect(app.sent(BANNERS).at(-1)).toMatchObject({ client_id: 'c1' })
})

test('a link signs nobody in over somebody else', async () => {
  await open('/pages/index/home/home', { signedIn: true })
  const own = getToken()
  // While somebody is signed in, the link's token is ignored but its invite code is still taken.
  // Once `setToken()` has cleared the token, the one from a link is accepted.
  takeFromLink({ auth_token: 'planted', invite_code: '654321' })
  expect([getToken(), phone.storage.get('invite_code')]).toEqual([own, '654321'])
  setToken()
  takeFromLink({ auth_token: 'brought' })
  expect(getToken()).toBe('brought')
})

test('stored values of any kind stop neither the app nor what it asks', async () => {
  // Each of these storage keys gets the same wrong value in a round.
  const keys = [
    ...['auth_token', 'sess_data', 'app_country', 'currency', 'global', 'client_id', 'city', 'location'],
    ...['my_invite_code', 'loginJumpUrl', 'pushData', 'api_cache_key', 'area_js', 'basePopupAD', 'last_user'],
    encodeURIComponent('/pages/index/home/home'),
  ]
  for (const wrong of [null, true, {}, [7]]) {
    const app = await open('/pages/index/home/home', {
      stored: Object.fromEntries(keys.map((key) => [key, wrong])),
    })
    await app.see('购物车')
    // Values that cannot be used count as absent, so the defaults apply.
    expect([getToken(), getCurrency(), getCountry()]).toEqual(['', '¥', 'zhongguo'])
    expect((await postCache(BANNERS)).errcode).toBe(0)
    // Not awaited, because the dialog it opens is only answered by the tap that follows.
    void handlePush({ title: '优惠', content: '', payload: { uuid: 'u' } })
    await app.tap('确定')
    await loadAreas()
    expect(storedAreas()).toBeDefined()
    // `loginJumpUrl` is among the spoiled keys; a value that is no address must leave the app on
    // the home.
    loginSuccess()
    expect(app.page()).toBe('pages/index/home/home')
  }
})
