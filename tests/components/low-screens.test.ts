/*
 * Opens pages of the app and measures where buttons, bars and menus end up, several times on small
 * or low screens. Where the size matters, a test first brings the page into the state in question,
 * then changes the viewport or the text and waits until the boxes are in place. openOrder()
 * supplies a page with an order placed beforehand, and resize() undoes itself when the test ends.
 */
import { expect, onTestFinished, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { MallApp } from '@mall/app'
import { placeOrder } from '@mall/commerce/seed'
import { navigateBack, navigateTo, openPages } from '@/runtime/stack'
import { LIN, open, until } from '../kit'
import { drawn } from '../kit/waiting'
import { openFilled } from '../sweep/open-case'

const CASHIER = '/pages-account/pages/orderpay/orderpay/payment_list'
const DETAIL = '/pages-account/pages/user_order/order_info/order_detail'
const GOODS = '/pages-other/pages/goods/goods_detail/goods_detail'
const CREDIT = '/pages-account/pages/account/account_detail/point'

async function openOrder(path: string) {
  // open gets this very object, and mall writes the number of the new order into it, so the order
  // has to be placed before the query is used.
  const query = { id: 0 }
  const mall = ({ subjects }: MallApp) => void (query.id = placeOrder(subjects, LIN, [101]).id)
  const app = await open(path, { signedIn: true, query, mall })
  await app.settled()
  return app
}

type App = Awaited<ReturnType<typeof openOrder>>

async function resize(width: number, height: number): Promise<void> {
  // Registered before the change, so a test that fails halfway still leaves 375 × 812 to the next
  // one.
  onTestFinished(() => page.viewport(375, 812))
  await page.viewport(width, height)
}

test.each([
  [
    CASHIER,
    async (app: App) => {
      await app.tap('余额支付')
      await app.tap(/^确认支付/)
      await app.see('请输入支付密码')
    },
  ],
  [CREDIT, (app: App) => app.tap('信用等级说明')],
])('with the phone on its side, all buttons of what lies above %s are on the screen', async (path, lie) => {
  const app = await openOrder(path)
  await lie(app)
  await resize(667, 375)
  const buttons = [...app.root.querySelectorAll('.layer:not([style*="none"]) button')]
  // every() is true for an empty array, so without this line a layer with no button would pass.
  expect(buttons.length).toBeGreaterThan(0)
  const isSeen = (button: Element) => {
    const { top, bottom } = button.getBoundingClientRect()
    return top >= 0 && bottom <= innerHeight
  }
  await until(() => buttons.every(isSeen))
})

test('what is earned with an order never covers its last button, however large the text', async () => {
  const app = await openOrder(DETAIL)
  const promise = await until(() => app.root.querySelector<HTMLElement>('.promote'))
  const scroller = promise.closest<HTMLElement>('.page-scroll')!
  for (const name of ['--text-note', '--text-body', '--text-heading'])
    scroller.style.setProperty(name, '32px')
  const cancel = await app.see('取消订单')
  await until(() => {
    // The browser cuts 1e6 down to the real end, which moves while the page is still growing,
    // hence again with each try.
    scroller.scrollTop = 1e6
    return cancel.getBoundingClientRect().bottom <= promise.getBoundingClientRect().top
  })
})

test.each([
  [360, 330],
  [412, 500],
])('nor the memo above a keyboard, on a screen of %i × %i', async (width, height) => {
  const app = await open(GOODS, { signedIn: true, query: { id: 101 } })
  await app.tap('立即购买')
  await app.tap('完成')
  const memo = await app.see('请填写备注')
  await until(() => app.root.querySelector('.promote'))
  memo.focus()
  await resize(width, height)
  /** At the foot of its second line. */
  const place = () => {
    // elementFromPoint gives what lies on top, so getting the memo itself means that nothing
    // covers this spot.
    const { x, bottom } = memo.getBoundingClientRect()
    return document.elementFromPoint(x + 24, bottom - 16)
  }
  await until(() => place() === memo)
  await userEvent.keyboard('a{Enter}b')
  await until(() => place() === memo)
})

test('the menu in the header of goods hangs right below it', async () => {
  const app = await open(GOODS, { query: { id: 101 } })
  await app.tap('更多')
  const home = await app.see('首页')
  await until(() => home.getBoundingClientRect().top < 100)
})

test('who comes back to the end of a page with a bar is at its end', async () => {
  const app = await openOrder(DETAIL)
  await resize(375, 500)
  await until(() => app.root.querySelector('.promote'))
  const scroller = app.root.querySelector<HTMLElement>(`[data-page="${DETAIL.slice(1)}"] .page-scroll`)!
  scroller.scrollTop = 1e6
  // Read back, since the browser has cut 1e6 down to the furthest place there is.
  const end = scroller.scrollTop
  expect(end).toBeGreaterThan(0)
  await until(() => openPages().at(-1)!.scrollTop === end)
  navigateTo(CREDIT)
  await app.onPage(CREDIT.slice(1))
  // A hidden page has no height; until then it has not really been left.
  await until(() => !scroller.offsetHeight)
  // Whoever watches sizes hears of it with the next frame.
  await drawn()
  await drawn()
  navigateBack()
  await until(() => scroller.offsetHeight)
  await app.settled()
  expect(scroller.scrollTop).toBe(end)
})

/** Every Chinese name, as that of a product without a blank. */
const renamed = (data: object): object =>
  JSON.parse(
    JSON.stringify(data).replace(
      /"(\w*(?:name|tip))":"[^"]*\p{Script=Han}[^"]*"/gu,
      '"$1":"IPHONE17PROMAX256GBDEEPBLUETITANIUM"',
    ),
  )

test.each([
  [GOODS, '.ticket button', '领券'],
  ['/takeout/pages/to_user_order/order_info/order_route', '.contacts button'],
  ['/takeout/pages/to_goods/goods_detail/goods_detail', '[aria-label="客服"]'],
] as const)('on %s long names push no %s off the screen', async (path, buttons, sheet?) => {
  // In an answer, "goods_name":"杯子" gets the long name, while a name without a Chinese character
  // stays as it is.
  const app = await openFilled(path, ({ answer }) => answer('*', renamed))
  if (sheet) await app.tap(sheet)
  await app.see(/^IPHONE17/)
  // The loop below would pass without a single button, so one has to be there first.
  await until(() => app.root.querySelector(buttons))
  for (const button of app.root.querySelectorAll(buttons))
    expect(button.getBoundingClientRect().right).toBeLessThanOrEqual(innerWidth)
})
