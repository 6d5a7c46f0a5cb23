/*
 * Follows shared purchases from the shopper's list to the page a friend opens. The first test
 * sends a link from one app and opens it in a second one that talks to the same mall, then
 * compares the names on both sides. The second feeds the friend's page a reply with gaps and
 * checks what it shows instead.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import { phone } from '@/phone'
import { open, until } from '../kit'
// What is fetched here need not be waited for later.
import '@/packages/pintuan/pages/pt_account/pt_account/friend_orders.vue'
import '@/packages/pintuan/pages/pt_account/pt_account/my_orders.vue'

test('chosen purchases are shared in list order, and a signed-out friend sees just those', async () => {
  // With send replaced, no share dialog of the phone opens, and the link, title and picture can be
  // read from its first call.
  const send = vi.spyOn(phone.share, 'send').mockResolvedValue({ ok: true, way: 'shared' })
  onTestFinished(() => send.mockRestore())
  let first!: MallApp
  const app = await open('/pintuan/pages/pt_account/pt_account/my_orders', {
    signedIn: true,
    mall: (shop) => (first = shop),
  })
  await app.tap('立即分享')
  await app.see('请先选择要分享的商品')

  const rows = [...app.root.querySelectorAll<HTMLElement>('.favourite-row')]
  const chosen = [rows[1]!, rows[3]!]
  // Cuts a bracketed ending off the name, so that "Tea (500 g)" becomes "Tea", because the
  // friend's page shows the bare name.
  const names = chosen.map((row) => row.querySelector('.two-lines')!.textContent.replace(/ \(.*\)$/, ''))
  // Ticked from the bottom up, so that a link built in the order of the taps would fail the
  // comparison.
  for (const row of [...chosen].reverse()) await app.tap(row.querySelector<HTMLElement>('[role=checkbox]')!)
  await app.tap('立即分享')
  await app.tap(await until(() => app.root.querySelector<HTMLElement>('.targets button')))
  await app.see('分享成功')
  const { link = '', title, picture } = send.mock.calls[0]![0]
  expect(title).toBe('林小满买过的好东西')
  expect(picture).toBe(chosen[0]!.querySelector('img')!.src)
  await app.close()

  const { pathname, searchParams } = new URL(link)
  const query = Object.fromEntries(searchParams)
  const friend = await open(pathname.replace('/h5', ''), {
    query,
    // The friend's mall hands its requests to the first one, where the shared purchases are.
    mall: (shop) => void (shop.fetch = first.fetch),
  })
  await friend.see('林小满买过的好东西')
  const shown = [...friend.root.querySelectorAll('.product h3')].map((name) => name.textContent)
  expect(shown).toEqual(names)
})

test('a friend without a picture keeps their name, and goods without a count read 0', async () => {
  const goods = { id: 171, source: 'pintuan', name: 'Camera', min_price: '5.00' }
  // Each row names the buyers of all rows, but the last.
  const uinfo = [
    [null, 'Mo', 'Yesterday'],
    [null, 'Mo', 'Last week'],
  ]
  const row = { uinfo, goods_list: [goods] }
  const app = await open('/pintuan/pages/pt_account/pt_account/friend_orders', {
    query: { uid: 1, id_arr: 1 },
    network: ({ answer }) =>
      answer('app.pt_order/pt_share/friend_purchase_order', {
        data: { current_page: 1, last_page: 1, data: [row, row, row] },
      }),
  })
  await app.see('Mo买过的好东西')
  const notes = () => [...app.root.querySelectorAll('.list-item .text')].map((note) => note.textContent)
  // The three rows share two buyer entries. Rows 0 and 1 take the entry at their own index, and
  // row 2, which has none there, falls back to the first.
  await until(() => expect(notes()).toEqual(['Yesterday', 'Last week', 'Yesterday']))
  await app.see('0 人已拼团')
})
