/*
 * Starts the app while the mall cannot be reached and checks how pages recover once it can. Every
 * test opens its page through openWithoutMall, lets the first requests fail and then calls
 * restore. In the first test a tap on the retry button brings the content; in the other two
 * ensureInit makes a request that gets through, and the page must react to that by itself.
 */
import { expect, test } from 'vitest'
import { topPage } from '@/runtime/stack'
import { ensureInit } from '@/shell/http'
import { open } from '../kit'

async function openWithoutMall(path: string, signedIn = true) {
  let restore!: () => void
  const app = await open(path, {
    signedIn,
    network: ({ trouble }) => (restore = trouble('*', 'down', Infinity)),
  })
  await app.settled()
  return { ...app, restore }
}

test('another try brings what a page shows of the user too, and sends its request once', async () => {
  const app = await openWithoutMall('/pages-other/pages/vip/orderpay/vip_order_confirm')
  await app.see('重试')
  app.restore()
  await app.tap('重试')
  await app.see(/^续费 ¥/)
  await app.settled()
  // The tap must not lead to a second request just because the mall answers again: one route with
  // vip in it may be on record.
  expect(app.asked.filter(({ route }) => route.includes('vip'))).toHaveLength(1)
})

test('a page without a failed state fills when any request reaches the mall', async () => {
  const app = await openWithoutMall('/pages-other/pages/system/setting/setting')
  await app.see('清除缓存')
  expect(app.find('中文')).toBeUndefined()
  app.restore()
  await ensureInit()
  await app.see('中文')
})

test.each<[string, (root: HTMLElement) => unknown]>([
  ['typed', (root) => root.querySelector('input')!.dispatchEvent(new Event('input', { bubbles: true }))],
  ['chosen', (root) => root.querySelector<HTMLElement>('[role=checkbox]')!.click()],
])('a page on which something was %s stays as it is', async (_, use) => {
  const app = await openWithoutMall('/pages-other/pages/account/register/register', false)
  const page = topPage()
  use(app.root)
  app.restore()
  await ensureInit()
  await app.settled()
  // toBe compares identity, so a page rebuilt at the same address would fail here.
  expect(topPage()).toBe(page)
})
