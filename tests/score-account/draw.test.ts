/*
 * Plays the points draw from the first tap to the parcel, with the mall's next prize set
 * beforehand through app.draw.next. The tests compare three things that must agree: the sector
 * under the pointer, the prize shown and the points in the ledger. Others hold, lose or refuse a
 * reply and count the requests sent, since a draw costs points and must not be repeated unasked.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { DRAW_PRICE, sectors } from '@mall/modules/points-mall/draw'
import { ZHOU } from '@mall/people/seed'
import { browserBack, LIN, type OpenOptions } from '../kit'
import { type App, MAYBE_DONE, openAt, PAGES, POINTS_PAGE } from './kit'

const ROUTES = 'app.score_draw/score_draw'
const MAKE_PRIZE = `${ROUTES}/make_prize` as const

const openDraw = (options?: OpenOptions) => openAt('score_draw/score_draw', options)

/** The tests' browser asks for less motion, and so gets its results without the turning. */
function allowMotion(): void {
  // Taken before the spy is set, or the mock would call itself; bound because matchMedia needs
  // window as its this.
  const real = matchMedia.bind(window)
  const spy = vi
    .spyOn(window, 'matchMedia')
    .mockImplementation((query) => real(query.includes('reduced-motion') ? 'not all' : query))
  onTestFinished(() => spy.mockRestore())
}

/** The index of the sector that is drawn highest, where the pointer is. */
function underPointer({ root }: App): number {
  const tops = [...root.querySelectorAll('.wheel li img')].map((img) => {
    const { top, bottom } = img.getBoundingClientRect()
    // The sum is twice the height of the middle, which is enough for comparing.
    return top + bottom
  })
  return tops.indexOf(Math.min(...tops))
}

const shownPrize = ({ root }: App) => root.querySelector('.draw-result h2')?.textContent

test('ten draws each stop on the prize that is then shown, and the points add up', async () => {
  const app = await openDraw()
  const vouchers = app.subjects.vouchers.heldBy(LIN).length
  let points = app.before
  // The order includes the same sector twice running, 2 after 2, where the wheel has to end where
  // it began.
  for (const [turn, index] of [3, 0, 7, 1, 5, 2, 2, 6, 4, 1].entries()) {
    const sector = (app.draw.next = sectors[index]!)
    await app.tap(turn ? 'Draw again' : 'Start')
    await app.settled()
    // A sector without points counts as 0, so such a draw only costs its price.
    points += (sector.points ?? 0) - DRAW_PRICE
    await app.see(String(points))
    expect([underPointer(app), shownPrize(app)]).toEqual([index, sector.name.en])
    expect(Boolean(app.find('Congratulations, you won'))).toBe(sector.type !== 'thanks')
  }
  expect(app.points()).toBe(points)
  expect(app.subjects.vouchers.heldBy(LIN)).toHaveLength(vouchers + 3)
  await app.tap('View my points')
  await app.onPage(POINTS_PAGE)
})

test('the wheel keeps turning until a late reply, and takes no tap meanwhile', async () => {
  allowMotion()
  const app = await openDraw()
  app.draw.next = sectors[5]
  const release = app.hold(MAKE_PRIZE)
  await app.tap('Start')
  await app.see(String(app.before - DRAW_PRICE))
  // The second tap falls while the reply is held; the count of requests at the end shows that it
  // sent nothing.
  await app.tap('Start')
  const disc = app.root.querySelector<HTMLElement>('.disc')!
  // 1300 degrees are more than three and a half turns, so the wheel has not stopped by itself.
  // parseFloat ignores the unit after the number.
  await vi.waitUntil(() => parseFloat(disc.style.transform.slice('rotate('.length)) > 1300, 15_000)
  expect(shownPrize(app)).toBeUndefined()
  release()
  await vi.waitUntil(() => shownPrize(app), 15_000)
  expect([underPointer(app), shownPrize(app)]).toEqual([5, '50 points'])
  expect(app.sent(MAKE_PRIZE)).toHaveLength(1)
}, 40_000)

test('after a draw without an answer nothing is drawn until the points have been read', async () => {
  const app = await openDraw()
  await app.see('Start')
  app.draw.next = sectors[5]
  app.trouble(MAKE_PRIZE, 'lost')
  // The draw took place although its reply was lost, and the first attempt to read the points
  // again fails as well.
  app.trouble(`${ROUTES}/turntable`, 'down')
  await app.tap('Start')
  await app.see(MAYBE_DONE)
  await app.settled()
  await app.tap('Draw again')
  // The 30 are the 50 points won less the price of one draw. The tap on "Draw again" has only read
  // the points, so one draw was sent.
  await app.see(String(app.before + 30))
  expect(app.sent(MAKE_PRIZE)).toHaveLength(1)
})

test('a refused draw shows its reason and costs nothing', async () => {
  const app = await openDraw()
  app.reply(MAKE_PRIZE, { errcode: 1, message: 'The draw is over' })
  await app.tap('Start')
  await app.see('The draw is over')
  await app.see(String(app.before))
  expect(app.find('Congratulations, you won')).toBeUndefined()
})

test('points equal to the price are enough for one draw only', async () => {
  const app = await openDraw({ signedIn: ZHOU })
  app.draw.next = sectors[3]
  await app.tap('Start')
  await app.tap('Draw again')
  await app.see('You do not have enough points')
  // The second tap is refused by the app itself, without asking the mall.
  expect(app.sent(`${ROUTES}/draw_verify`)).toHaveLength(1)
})

test('a prize’s address whose reply was lost is found on the prize, not asked for again', async () => {
  const app = await openDraw()
  // Earlier prizes are removed so that the one drawn here is the only one in the lists.
  app.draw.prizes.clear()
  app.draw.next = sectors[4]
  await app.tap('Start')
  await app.tap('Add address')
  await app.tap(/^Zhejiang/)
  app.trouble(`${ROUTES}/prize_consignee`, 'lost')
  await app.tap('Yes')
  await app.onPage(`${PAGES}/score_draw/prize`)
  await app.see('View address')
})

test('a goods prize gets an address, is shipped and received', async () => {
  const app = await openDraw()
  app.draw.prizes.clear()
  app.draw.next = sectors[4]
  const street = '398 Wensan Road, Fenghua Garden Building 5, Room 602'
  await app.tap('Start')
  await app.tap('Add address')
  await app.tap(new RegExp(`^Zhejiang.*${street}`))
  await app.tap('Yes')
  await app.onPage(`${PAGES}/score_draw/prize`)
  await app.tap('View address')
  await app.see(new RegExp(`^林小满 .*${street}$`))
  await app.tap('Close')

  const prize = app.draw.prizesOf(LIN)[0]!
  // The parcel is sent on the mall's side, so the open pages learn of it only when they read the
  // prize again.
  app.draw.ship(prize.id)
  await browserBack()
  await app.onPage(`${PAGES}/score_draw/score_draw`)
  await app.gone('Draw again')
  await app.tap('My prizes')
  await app.tap('Confirm receipt')
  await app.see('Received')
  expect(prize.parcel!.receivedAt).toBeGreaterThan(0)
  await app.tap('View waybill information')
  await app.see(`Express: Orange Wind Express\nWaybill no.: ${prize.parcel!.number}`)
})
