/*
 * Checks how the app sends requests, reads replies, caches them and ties stored values to the
 * signed-in user. Each test opens the real app on a sample mall, which also installs the transport
 * that logs requests and plays troubles. The open page sends requests of its own, so the tests
 * filter the log by route or by field, or compare counts from before and after.
 */
import { expect, test } from 'vitest'
import { phone } from '@/phone'
import { formBody, NO_ANSWER, NO_REPLY, post, postCache, postOnce } from '@/shell/http'
import { getSessionId, getToken, setToken } from '@/shell/session'
import { takeFromLink } from '@/shell/start'
import { store } from '@/shell/store'
import { loadUserInfo } from '@/shell/user'
import { readForm } from '@mall/form'
import { open, wait } from './kit'

const COUNT = 'app.order/cart/count'

test.each([
  ['down', NO_ANSWER, '网络连接失败，请检查后重试'],
  ['status', NO_ANSWER, '服务器开小差了，请稍后再试'],
  ['no-json', NO_REPLY, '数据异常，请稍后再试'],
] as const)(
  'a mall that answers badly (%s) gives a reply with a message, and the next try works',
  async (kind, errcode, message) => {
    const app = await open()
    await post(COUNT)
    app.trouble(COUNT, kind)
    expect(await post(COUNT)).toMatchObject({ errcode, message, data: {} })
    // A trouble lasts for one request unless told otherwise, so this one reaches the mall.
    expect((await post(COUNT)).errcode).toBe(0)
  },
)

test('without the application info nothing is sent, and the next request asks again', async () => {
  const app = await open('/pages/index/home/home', { stored: { area_js: { db: {}, st: {} } } })
  // `open` has already fetched the application info; this makes the next request ask for it again.
  store.inited = false
  const before = app.asked.length
  // This reply has errcode 0 but no data, so success alone must not count as having the info.
  app.trouble('app.util/init', 'no-data')
  expect((await post(COUNT)).errcode).toBe(NO_REPLY)
  expect((await post(COUNT)).errcode).toBe(0)
  const routes = app.asked.slice(before).map((one) => one.route)
  // The first post stops after its failed init, so the count is sent once only, by the second
  // post.
  expect(routes.filter((route) => route === COUNT || route.includes('init'))).toEqual([
    'app.util/init',
    'app.util/init',
    COUNT,
  ])
})

test('requests carry the common fields, and leave the caller’s record alone', async () => {
  const app = await open('/pages/index/home/home', { signedIn: true, locale: 'en' })
  // The empty entry must keep its place, or 'c' would move up to `name[1]`. The undefined field is
  // not sent at all.
  const params = { name: ['a', '', 'c'], gone: undefined }
  await post(COUNT, params)
  // The page asks the same for its badge.
  const { form } = app.asked.find((one) => one.form.has('name[0]'))!
  expect(Object.fromEntries(form)).toMatchObject({
    'name[0]': 'a',
    'name[1]': '',
    'name[2]': 'c',
    token: getToken(),
    api_locale: 'en',
    country: 'zhongguo',
    sess_id: getSessionId(),
    device: 'APP-PLUS',
  })
  expect(form.has('gone')).toBe(false)
  expect(params).toEqual({ name: ['a', '', 'c'], gone: undefined })
  // Writes a body and reads it back with the mall's own reader. The number 2 returns as '2', since
  // a form carries only text.
  expect(readForm(formBody({ list: ['x', ''], items: { 17: 2 } }))).toEqual({
    list: ['x', ''],
    items: { 17: '2' },
  })
})

test('only successes are cached, and another user starts without them', async () => {
  const app = await open('/pages/index/home/home', { signedIn: true })
  const asked = () => app.asked.filter((one) => one.route === COUNT).length
  await post(COUNT)
  for (const ask of [postCache, postOnce] as const) {
    await wait(50) // the page's own question for the badge
    app.trouble(COUNT, 'refused')
    expect((await ask(COUNT, { a: 1 })).errcode).toBe(1)
    const before = asked()
    await ask(COUNT, { a: 1 })
    await ask(COUNT, { a: 1 })
    // The refusal was not kept, so the first repeat asks the mall; the second is answered from the
    // cache.
    expect(asked()).toBe(before + 1)
    // The id is the same as before: setting a token is enough to drop what was cached.
    setToken(app.mall.signIn(10086))
    await ask(COUNT, { a: 1 })
    expect(asked()).toBe(before + 2)

    // The token changes while this reply is on its way, so the reply must not be kept for the next
    // user. This request and its repeat both count: 2 + 2 = 4.
    const late = ask(COUNT, { a: 2 })
    setToken(app.mall.signIn(10086))
    await late
    await ask(COUNT, { a: 2 })
    expect(asked()).toBe(before + 4)
  }
})

test('with the token goes what belonged to its user', async () => {
  const app = await open('/pages/index/home/home', { signedIn: true })
  expect((await loadUserInfo())?.id).toBe(10086)
  phone.storage.set('my_invite_code', '123456')
  // Ends the session in the mall only. The app still holds its token until the next request is
  // refused with 60001.
  app.mall.signOut(getToken())
  expect((await post('app.user/account_manage/get_user')).errcode).toBe(60001)
  expect([getToken(), store.userInfo, phone.storage.get('my_invite_code')]).toEqual([
    '',
    undefined,
    undefined,
  ])
})

test('a link signs nobody in over somebody else', async () => {
  await open('/pages/index/home/home', { signedIn: true })
  const own = getToken()
  takeFromLink({ auth_token: 'planted', invite_code: '654321' })
  // The token of the link is ignored, but its invite code is still taken.
  expect([getToken(), phone.storage.get('invite_code')]).toEqual([own, '654321'])
  setToken()
  takeFromLink({ auth_token: 'brought' })
  expect(getToken()).toBe('brought')
})

test('stored values that cannot be read count as absent', async () => {
  await open()
  // Written past `phone.storage` to plant text that is not JSON. The '7' below does parse, but is
  // no cache.
  localStorage.setItem('orbelle:sess_data', '{broken')
  localStorage.setItem('orbelle:api_cache_key', '7')
  expect(getSessionId()).toBe('')
  expect((await postCache(COUNT)).errcode).toBe(0)
})
