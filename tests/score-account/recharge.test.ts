/*
 * Tests the recharge of points from typing an amount to the finished order, with a fake in place
 * of the window that the app opens for the wallet. Some tests go through the form, and others
 * start on the order page with an unpaid order that is put straight into the mall. Payments are
 * made directly on the mall or its wallet page, so the app has to find them out by its own
 * requests. What it must not do is proved by the list of requests it sent.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { pointsMall } from '@mall/modules'
import { coins } from '@mall/modules/points-mall/recharges'
import { LIN, type OpenOptions } from '../kit'
import { MAYBE_DONE, openAt, PAGES } from './kit'

const ROUTES = 'app.score_recharge/score_recharge'

/** The addresses that the app opens in other windows. */
function watchWindows(): string[] {
  const opened: string[] = []
  // An address counts only once the app sends the opened window there, so a window that is opened
  // and left blank adds nothing to the list.
  const other = { location: { replace: (address: string) => opened.push(address) } }
  const open = vi.spyOn(window, 'open').mockReturnValue(other as unknown as Window)
  onTestFinished(() => open.mockRestore())
  return opened
}

const openWithUnpaid = (network?: OpenOptions['network']) =>
  openAt('score_recharge/recharge_order', {
    mall: ({ subjects }) => subjects.use(pointsMall).recharges.open(LIN, 200, coins[0]!),
    network,
  })

test.each([
  ['pay', 'Payment successful', 30],
  ['expire', 'Order closed', 0],
])('a recharge that ends with "%s" in the wallet is found by the check', async (choice, result, gained) => {
  const opened = watchWindows()
  const app = await openAt('score_recharge/score_recharge')
  await app.tap('Recharge')
  await app.tap('Shell coin')
  await app.see('Please enter the points to recharge')
  await app.type('Please enter the number of points', '3')
  await app.tap('Shell coin')
  await app.see('1 point = 0.05SHL')
  await app.see('Confirm payment 0.15SHL')
  await app.type('Please enter the number of points', '30')
  await app.tap('Confirm payment 1.5SHL')
  await app.tap('Pay now')
  // The address comes some time after the tap, and without this wait opened[0] could still be
  // undefined.
  await vi.waitUntil(() => opened.length, 15_000)
  // The choice goes to the wallet's page directly. Nothing tells the app about it, so the result
  // below has to come from its own check.
  await app.subjects.web.fetch(new Request(opened[0]!, { method: 'POST', body: `do=${choice}` }))
  await app.see(result)
  expect(app.points()).toBe(app.before + gained)
  await app.tap('Done')
  await app.onPage(`${PAGES}/score_recharge/recharge_order`)
})

test('an unpaid order is cancelled and deleted', async () => {
  const app = await openWithUnpaid()
  await app.tap('Cancel order')
  await app.tap('Yes')
  await app.gone('Pay now')
  // This button is found by its place in the order's section, not by its text.
  await app.tap(app.find('Points: 200')!.closest('section')!.querySelector<HTMLElement>('footer button')!)
  await app.tap('Yes')
  await app.gone('Points: 200')
})

test('an order that was paid meanwhile is not cancelled', async () => {
  const app = await openWithUnpaid()
  await app.see('Cancel order')
  // Paid only after the page has shown the unpaid order, so the screen is out of date when
  // cancelling is tapped. The last order is the one that openWithUnpaid just added.
  app.recharges.pay([...app.recharges.all.values()].at(-1)!)
  await app.tap('Cancel order')
  await app.see('Payment successful')
  await app.gone('Cancel order')
  expect(app.sent(`${ROUTES}/order_cancel`)).toEqual([])
})

test('a failed check or an unsafe wallet address opens nothing, says so, and frees the button', async () => {
  const opened = watchWindows()
  const app = await openWithUnpaid(({ answer }) =>
    answer(`${ROUTES}/order_list`, ({ data }) => {
      data.data[0]!.wallets_openUrl = 'javascript://%0Aalert(1)'
      data.wallets_download_url = ''
    }),
  )
  // The trouble hits one request: the first tap fails at the check, while the second gets past it
  // and stops at the address.
  app.trouble(`${ROUTES}/check_order`, 'down')
  await app.tap('Pay now')
  await app.see(/^No connection/)
  await app.tap('Pay now')
  await app.see(/^The wallet app could not be opened/)
  expect(opened).toEqual([])
})

test('a double tap makes one order, also when the connection breaks between the taps', async () => {
  const app = await openAt('score_recharge/recharge_operation')
  await app.type('Please enter the number of points', '30')
  await app.tap('Shell coin')
  const button = await app.see('Confirm payment 1.5SHL')
  // The taps are 200 ms apart by their own clock, however slow the machine is.
  const start = performance.now()
  function tapAt(ms: number): void {
    for (const type of ['pointerdown', 'click']) {
      const event = new PointerEvent(type, { bubbles: true, cancelable: true, detail: 1 })
      // An event's timeStamp cannot be assigned, so a property of the event itself hides the
      // built-in one.
      button.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: start + ms }))
    }
  }
  // The mall carries out a lost request and only its reply is missing, so a second request could
  // make a second order.
  app.trouble(`${ROUTES}/create_order`, 'lost')
  tapAt(0)
  await app.see(MAYBE_DONE)
  tapAt(200)
  await app.settled()
  expect(app.sent(`${ROUTES}/create_order`)).toHaveLength(1)
})

test('the pay button says what is missing', async () => {
  const app = await openAt('score_recharge/recharge_operation')
  await app.tap('Confirm payment')
  await app.see('Please enter the points to recharge')
})
