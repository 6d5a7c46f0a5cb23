/*
 * Checks the small web shop that the mall serves as HTML, where goods are reserved and cancelled
 * by plain forms. Most tests send the forms straight to the mall's fetch and read the text that
 * comes back; the last one runs the page in a real browser inside a sandboxed frame. Each takes a
 * new shop from webShop, so stock and orders start afresh.
 */
import { chromium } from 'playwright'
import { expect, onTestFinished, test } from 'vitest'
import { saleStockOf } from '@mall/modules/timed-sales/records'
import { LIN, ZHOU } from '@mall/people/seed'
import { findBrowser } from '../../scripts/browser.ts'
import { freshMall, ORIGIN } from '../kit/mall'

const [HEADPHONES, KEYBOARD, TORCH] = [181, 186, 194]

/**
 * The user code is the digits followed by the user's id, in base64. As digits is a string, + joins
 * the two: the id 10088 gives 1234567801234510088 before encoding.
 */
const address = (path: string, userId: number, digits = '12345678012345') =>
  `${ORIGIN}/play/shop/en/${path}?userid=${btoa(digits + userId)}`

function webShop() {
  const shop = freshMall()
  const goods = (id: number) => shop.subjects.catalogue.articles.get(id)!
  // An empty string still counts as a body and makes a POST, as the cancel form needs; only a
  // missing body makes a GET.
  const ask = async (url: string, body?: string) =>
    (await shop.fetch(new Request(url, { method: body === undefined ? 'GET' : 'POST', body }))).text()
  // An undefined spec falls back to the first one, which the table of refusals below relies on.
  const reserve = (id: number, spec = goods(id).skus[0]!.spec) =>
    ask(address(`goods/${id}/reserve`, LIN), `spec=${spec}`)
  return { ...shop, goods, ask, reserve }
}

test('a reservation takes one piece, belongs to its shopper under any user code, and is cancelled once', async () => {
  const { goods, ask, reserve, subjects } = webShop()
  const [stock, orders] = [saleStockOf(goods(HEADPHONES)), subjects.orders.ofUser(LIN).length]
  // The reply's cancel form carries the path of the reservation, which address later completes for
  // different users.
  const cancel = /action="(orders[^"]+)"/.exec(await reserve(HEADPHONES))![1]!
  await reserve(HEADPHONES)
  await ask(address(cancel, ZHOU), '')
  // Neither the second reservation nor ZHOU's attempt to cancel changes anything: one piece is
  // gone, and the number of LIN's ordinary orders is as before.
  expect([saleStockOf(goods(HEADPHONES)), subjects.orders.ofUser(LIN).length]).toEqual([stock - 1, orders])
  expect(await ask(address('orders', LIN, '00000000000000'))).toContain(cancel)
  expect(await ask(address('orders', ZHOU))).not.toContain(cancel)

  // Cancelling again gives the same answer, but the piece returns to stock only once, or the count
  // would end above its start.
  for (let i = 0; i < 2; i++) expect(await ask(address(cancel, LIN), '')).toContain('Cancelled')
  expect(saleStockOf(goods(HEADPHONES))).toBe(stock)
})

test.each([
  [KEYBOARD, undefined, 'not started'],
  [TORCH, undefined, 'has ended'],
  [HEADPHONES, 'unknown', 'sold out'],
  [841, undefined, 'is gone'],
])('goods %i with the option %s cannot be reserved: %s', async (id, spec, reason) => {
  const { ask, reserve } = webShop()
  expect(await reserve(id, spec)).toContain(reason)
  expect(await ask(address('orders', LIN))).toContain('not reserved anything')
})

test('in a sandboxed frame, goods are reserved and cancelled without a step in the history', async () => {
  const shop = webShop()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  onTestFinished(() => browser.close())
  const page = await browser.newPage()
  // Answers the browser's requests from the shop in this process, so no server has to listen at
  // ORIGIN.
  await page.route(`${ORIGIN}/**`, async (route) => {
    const asked = route.request()
    const reply = await shop.fetch(
      new Request(asked.url(), { method: asked.method(), body: asked.postData() }),
    )
    await route.fulfill({ headers: Object.fromEntries(reply.headers), body: await reply.text() })
  })
  await page.setContent(
    `<iframe sandbox="allow-scripts allow-forms" src="${address('seckill', LIN)}"></iframe>`,
  )
  // Taken once the frame has loaded. A form that navigated the frame would add to the history of
  // the page around it, and the count at the end would differ.
  const steps = await page.evaluate('history.length')
  const frame = page.frameLocator('iframe')
  const sheet = frame.getByRole('dialog')

  await frame.getByRole('button', { name: 'Reserve', exact: true }).first().press('Enter')
  // The last option is chosen, not the first, so the name checked below proves that the choice
  // reached the mall.
  await sheet.getByRole('radio').last().press('Space')
  await sheet.getByRole('button', { name: 'Reserve', exact: true }).press('Enter')
  await sheet.getByText('Reserved for you').waitFor()
  expect(await sheet.textContent()).toContain(shop.goods(HEADPHONES).skus.at(-1)!.names[0]!.en)
  await sheet.getByRole('button', { name: 'Cancel reservation' }).press('Enter')
  await sheet.getByText('Cancelled').waitFor()
  expect(await page.evaluate('history.length')).toBe(steps)
}, 60_000)
