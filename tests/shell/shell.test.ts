/*
 * Checks what reaches the app from the phone around it: position, network type, push messages,
 * launch links and scanned codes. fakePhone replaces a device part before open, as the app asks
 * for position and network when it starts. Messages come in through window.postMessage and are
 * handled later, so the tests wait for a page or a text rather than looking at once.
 */
import { expect, test } from 'vitest'
import { phone } from '@/phone'
import { scan_code } from '@/shell/links'
import { fakePhone, open, until } from '../kit'

const HOME = 'pages/index/home/home'
const HERE = { ok: true, latitude: 30.2741, longitude: 120.1551 } as const
const post = (orbelle: string, data: unknown) => window.postMessage({ orbelle, data }, location.origin)
const comeBack = () => document.dispatchEvent(new Event('visibilitychange'))

// On the first run the stored place is replaced and gets an expiry. Afterwards all three keys are
// overwritten with latitude 1, so that 30.2741 in current_location can come from nothing but the
// second position, while the chosen area has to stay.
test('the first fix of a run sets the place and the city, later ones only where the phone is', async () => {
  fakePhone({ position: { locate: async () => HERE } })
  await open(`/${HOME}`, { stored: { location: { city_id: 1, area: 'from the last run' } } })
  await until(() => phone.storage.get('city'))
  expect(phone.storage.get('location')).toMatchObject({ lat: HERE.latitude, expire: expect.any(Number) })
  for (const key of ['location', 'city', 'current_location'])
    phone.storage.set(key, { lat: 1, lng: 1, city_id: 2, area: 'chosen' })
  comeBack()
  await until(() => phone.storage.record<{ lat: number }>('current_location')?.lat === HERE.latitude)
  expect(phone.storage.get('location')).toMatchObject({ area: 'chosen' })
})

test('who does not say where they are keeps the app’s place open, and is not bothered', async () => {
  fakePhone({ position: { locate: async () => ({ ok: false, reason: 'refused' }) } })
  const app = await open()
  // A refusal is stored too, with empty coordinates. Waiting for that entry makes the checks below
  // meaningful: the answer has been handled by then, and still no place, city or message has
  // appeared.
  expect(await until(() => phone.storage.get('current_location'))).toMatchObject({ lat: '', lng: '' })
  expect([phone.storage.get('location'), phone.storage.get('city')]).toEqual([undefined, undefined])
  expect(app.root.querySelector('.toast, [role=dialog]')).toBeNull()
})

test.each([
  ['none', '没有网络'],
  ['4g', '正在使用手机流量'],
  ['wifi', undefined],
] as const)('a start on the network “%s” says: %s', async (type, words) => {
  fakePhone({ device: { network: () => type } })
  const app = await open()
  if (words) await app.see(words)
  else expect(app.root.querySelector('.toast')).toBeNull()
})

test('a push message shows once, and leads to its page', async () => {
  const app = await open()
  const message = {
    title: '优惠',
    content: '购物车降价了',
    payload: JSON.stringify({ uuid: 'u1', url: '/pages/cart/cart/cart' }),
  }
  post('push-receive', message)
  // Both messages carry the same uuid, so they count as one. Were a second notice shown, its text
  // would remain after the tap and gone would fail.
  post('push-click', message)
  await app.see('购物车降价了')
  await app.tap('查看')
  await app.onPage('pages/cart/cart/cart')
  await app.gone('购物车降价了')
})

test('links open their page; those and messages that make no sense change nothing', async () => {
  const app = await open()
  post('launch', 'orbelle://pages/shop/cate/cate')
  await app.onPage('pages/shop/cate/cate')
  post('launch', '{"url":"/pages/cart/cart/cart"}')
  await app.onPage('pages/cart/cart/cart')
  // Every value goes through all three channels, as bare data or as a payload. The cart opened
  // just before must still be on top afterwards, with no toast or dialog.
  for (const data of [7, {}, 'x', 'orbelle://nowhere', 'javascript://%0aalert(1)', '{"url":{}}', undefined]) {
    post('push-receive', data)
    post('push-click', { payload: data })
    post('launch', data)
  }
  await app.settled()
  expect(app.page()).toBe('pages/cart/cart/cart')
  expect(app.root.querySelector('.toast, [role=dialog]')).toBeNull()
})

test('a scanned code opens what the mall names, or says why not', async () => {
  const codes = ['orbelle:nothing', `${location.origin}/h5/pages/cart/cart/cart`]
  // Each scan takes the next code from the list, first one that makes no sense and then the
  // address of the cart.
  fakePhone({ scanner: { scan: async () => ({ ok: true, text: codes.shift()! }) } })
  const app = await open()
  await scan_code()
  await app.see('请扫描正确的二维码')
  expect(app.page()).toBe(HOME)
  await scan_code()
  await app.onPage('pages/cart/cart/cart')
})
