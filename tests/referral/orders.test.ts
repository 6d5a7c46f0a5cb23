/*
 * Opens the promoter's order list in the app and checks which tab an address selects, what a card
 * shows, and how often the list is requested.
 */
import { expect, test } from 'vitest'
import { navigateBack, navigateTo } from '@/runtime/stack'
import { open } from '../kit'

const LIST = '/prorate/pages/pr_order/pr_order/list'
const ROUTE = 'app.pr_order/order/my_prorate_order'

// The state in the address is one above the status sent: 1 gives 0 and 2 gives 1. Values out of
// range or not numeric fall back to all.
test.each([
  ['1', '0'],
  ['2', '1'],
  ['7', 'all'],
  ['x', 'all'],
])('state %s opens the tab of status %s, with all counts', async (state, status) => {
  const app = await open(LIST, { signedIn: true, query: { state } })
  for (const tab of ['全部(5)', '待结算(2)', '已结算(3)']) await app.see(tab)
  const forms = app.asked.filter(({ route }) => route === ROUTE).map(({ form }) => Object.fromEntries(form))
  expect(forms).toMatchObject([{ status, total: '1', page: '1' }])
})

test('a card shows the buyer and the commission, does not open, and stays after a return', async () => {
  const app = await open(LIST, { signedIn: true, query: { state: 2 } })
  const card = (await app.see('头层牛皮短靴 软底')).closest<HTMLElement>('article')!
  // The commission is 8 percent of the amount: 459.00 × 0.08 = 36.72.
  expect(card.textContent).toMatch(/陈一诺.*已结算.*佣金: ¥36\.72.*订单金额: ¥459\.00/s)
  await app.tap('头层牛皮短靴 软底')
  await app.settled()
  expect(app.page()).toBe(LIST.slice(1))

  navigateTo('/pages-other/pages/system/about_us/about_us')
  await app.onPage('pages-other/pages/system/about_us/about_us')
  navigateBack()
  await app.onPage(LIST.slice(1))
  await app.settled()
  // Still one request after returning, so the page was kept and not loaded anew.
  expect(app.asked.filter(({ route }) => route === ROUTE)).toHaveLength(1)
})

test('a refused list tells why', async () => {
  const app = await open(LIST, {
    signedIn: true,
    network: ({ reply }) => void reply(ROUTE, { errcode: 1, message: '暂不可用' }),
  })
  await app.see('暂不可用')
  await app.see('重试')
})
