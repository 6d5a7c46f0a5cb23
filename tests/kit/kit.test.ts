/*
 * Tests the kit that the other tests lean on: what `settled` waits for, how requests are held and
 * replies edited, and that one app leaves nothing behind for the next. The last two tests open two
 * apps in a row and close the first by hand, because `open` would otherwise close it only at the
 * end of the test.
 */
import { expect, test } from 'vitest'
import { pickPlace } from '@/shell/pick-place'
import { fakePhone, open, until, wait } from '.'

const CART = '/pages/cart/cart/cart'
const LIST = 'app.order/cart/cart_list'
const BAG = /城市通勤双肩包/

test('a settled app has loaded lazy code and texts, and drawn slow replies', async () => {
  const app = await open('/pages-other/pages/goods/goods_detail/goods_detail', {
    query: { id: 101 },
    locale: 'en',
    // Slows down every request for good, so a `settled` that did not wait for replies would return
    // too early.
    network: ({ trouble }) => trouble('*', 100, Infinity),
  })
  await app.settled()
  expect(app.root.querySelector('.rich-text')).not.toBeNull()
  expect(app.find(/^Buy now$/i)).toBeDefined()
})

test('a held request is answered only after its release', async () => {
  let release = () => {}
  // `open` calls `network` before it resolves, so `release` is the real one by the time it is
  // used. Held requests do not count as open, which lets `settled` return without this reply.
  const app = await open(CART, { signedIn: true, network: ({ hold }) => (release = hold(LIST, Infinity)) })
  await app.settled()
  expect(app.asked.map(({ route }) => route)).toContain(LIST)
  expect(app.find(BAG)).toBeUndefined()
  release()
  await app.settled()
  expect(app.find(BAG)).toBeDefined()
})

test('the mall’s reply can be edited', async () => {
  const rename = (data: object) => JSON.parse(JSON.stringify(data).replaceAll('城市通勤', '登山'))
  const app = await open(CART, { signedIn: true, network: ({ answer }) => answer(LIST, rename) })
  await app.see(/登山双肩包/)
})

test('an app that was closed sends nothing to the mall of the next one', async () => {
  const locate = () => wait(700).then(() => ({ ok: true, latitude: 30.27, longitude: 120.15 }) as const)
  fakePhone({ position: { locate } })
  const first = await open(CART, { signedIn: true, foreign: true })
  await wait(300)
  await first.close()
  // The wait of 1200 ms outlasts the 700 ms of `locate`, so a position still awaited at the close
  // arrives before the next app starts.
  const next = await open(CART, { signedIn: true, locale: 'en', mall: () => wait(1200) })
  await next.see(/Commuter/)
  await next.onPage('pages/cart/cart/cart')
  expect(next.asked.filter(({ form }) => form.has('user_token'))).toEqual([])
})

test('an app that ends while a sheet is open above a linked page does not bring the page into the next one', async () => {
  const first = await open('/pages-other/pages/system/about_us/about_us')
  // Not awaited, since the test needs the sheet to stay open.
  void pickPlace()
  await until(() => first.root.querySelector('dialog[open]'))
  await first.close()
  const next = await open(CART, { signedIn: true })
  await next.see(BAG)
  await next.onPage('pages/cart/cart/cart')
})
