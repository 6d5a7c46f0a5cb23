/*
 * Plays the booking of bought services on the pages: choosing a slot, cancelling, rating, and what
 * happens when a reply fails, is late or gets lost. `start` opens a page on a mall that a test
 * prepares, and returns helpers bound to both; `listOf` does so for one service's list of visits.
 * Many tests count the requests sent, since the main rule is that a doubtful or repeated tap must
 * not book twice.
 */
import { expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { navigateTo } from '@/runtime/stack'
import { browserBack, open, until, type OpenOptions } from '../kit'
import {
  buy,
  HAIRCUT,
  HUANGLONG,
  HUBIN,
  MASSAGE,
  orderOf,
  reservationsOf,
  RIDE_PACKAGE,
  route,
  servicesOf,
  TRAINING,
  visitsOf,
  YOGA,
} from './reservations-kit'

const PAGES = 'service/pages/service_reservation/service_reservation'
const [LIST, RATING, MINE] = [`${PAGES}/list`, `${PAGES}/comment`, `${PAGES}/my_service_reservation`]
/**
 * Date and time together, as the chosen slot is written. The anchors keep it from matching the
 * sheet's buttons that show a time alone.
 */
const SLOT = /^\d{4}-\d\d-\d\d \d\d:\d\d-\d\d:\d\d$/

/** Opens a page with the query that `prepare` gives. */
async function start(
  path: string,
  prepare: (shop: MallApp) => OpenOptions['query'] | void,
  network?: OpenOptions['network'],
) {
  let shop!: MallApp
  const query = {}
  const app = await open(`/${path}`, {
    signedIn: true,
    query,
    network,
    // `setMinutes(61)` runs over into the next hour: at 10:20 it gives 11:01, so the clock moves
    // 41 minutes.
    mall(made) {
      shop = made
      // Just after the hour, so that the next slot does not begin during the test.
      shop.mall.moveClock(new Date().setMinutes(61) - Date.now())
      // Comes after the clock was moved, so purchases made in `prepare` fall in the mall's new
      // time. If it returns nothing, the query stays empty.
      Object.assign(query, prepare(shop))
    },
  })
  const sent = (name: string) =>
    app.asked.filter((one) => one.route === route(name)).map(({ form }) => Object.fromEntries(form))
  // One entry for each technician shown, with a star after the chosen one, as in 'T7*'.
  const staff = () =>
    [...app.root.querySelectorAll('.staff [role="radio"]')].map(
      (one) => one.textContent.trim() + (one.ariaChecked === 'true' ? '*' : ''),
    )
  // Takes the last submit button, as those of pages further down may still be in the document, and
  // retries until it is there.
  async function openSheet(): Promise<void> {
    await app.tap(
      await until(() => app.find('预约服务', [...app.root.querySelectorAll('.button-submit')].at(-1))),
    )
    await app.settled()
  }
  // Waits through the whole course: the success message, the closing of the sheet, and the new
  // visit in the list. A following step can then rely on the list being up to date.
  async function book(): Promise<void> {
    await openSheet()
    await app.tap('立即预约')
    await app.see('预约成功')
    await app.gone('立即预约')
    await app.see('待服务')
  }
  return { app, shop, sent, staff, openSheet, book }
}

const listOf = (goodsId: number) => start(LIST, (shop) => ({ id: servicesOf(shop, goodsId)[0]!.id }))

test('a visit is booked, cancelled, booked again, passes with the clock and is rated', async () => {
  const { app, shop, book, openSheet, sent } = await start(
    'service/pages/service_order/service_order/order_detail',
    (shop) => ({ id: buy(shop, MASSAGE)[0]!.order.id }),
  )
  await app.tap('预约')
  await app.see('还没有预约')
  await book()
  await app.tap('取消预约')
  // Backing out of the question sends nothing, so one `cancel` is counted below although it was
  // asked twice.
  await app.tap('再想想')
  await app.gone('再想想')
  await app.tap('取消预约')
  await app.tap('确认取消')
  await app.see('已取消')
  expect(sent('cancel')).toHaveLength(1)
  // Possible because cancelling gave the only use back.
  await book()
  expect(app.find('评价本次服务')).toBeUndefined()

  // Two days put the booked visit in the past; only then is a rating offered.
  shop.mall.moveClock(2 * 86_400_000)
  await browserBack()
  await app.see('待评价')
  await app.tap('预约')
  await app.tap('评价本次服务')
  await app.onPage(RATING)
  await app.settled()
  await app.tap('提交')
  await app.see('请输入评价内容')
  await app.tap('4')
  await app.type('请输入您对本次服务的评价', '手法很好')
  // The first sending is refused. The second tap succeeds without typing again, so score and text
  // were kept.
  app.trouble(route('comment'), 'refused')
  await app.tap('提交')
  await app.settled()
  await app.tap('提交')
  await app.onPage(LIST)
  await app.gone('评价本次服务')
  expect(shop.subjects.catalogue.article(MASSAGE)!.reviews[0]).toMatchObject({
    score: 4,
    text: { zh: '手法很好' },
  })

  await openSheet()
  await app.see(/服务次数已用完/)
  // Nothing can be booked, so the sheet has no button.
  expect(app.root.querySelector('.reserve + footer')).toBeNull()
})

test('each service of a package is booked by itself', async () => {
  const { app, shop, book } = await start(
    'service/pages/service_package_order/service_package_order/order_detail',
    (shop) => ({ id: buy(shop, RIDE_PACKAGE)[0]!.order.id }),
  )
  for (const name of ['自行车全车保养', '运动放松按摩']) {
    // Both services have a button with the same word, so it is looked for inside the row that
    // bears the name.
    await app.tap(app.find('预约', (await app.see(name)).closest('[role="link"]')!)!)
    await app.see('还没有预约')
    await book()
    await browserBack()
  }
  // Newest first, hence the reverse of the order in which they were booked. Booking alone does not
  // use up the package.
  expect(visitsOf(shop, RIDE_PACKAGE).map(({ bought }) => bought.service.id)).toEqual([1601, 1604])
  expect(orderOf(shop, RIDE_PACKAGE).state).toBe('to receive')
})

test('my bookings lead to their service, also in a package, and follow a cancellation', async () => {
  const { app, sent } = await start(MINE, () => {})
  await app.tap('力量训练 月卡')
  await app.see('服务过期时间')
  expect(app.find('剩余服务次数')).toBeUndefined()
  await browserBack()
  await app.tap('运动放松按摩')
  await app.tap('取消预约')
  // One request so far: coming back from a service did not read the bookings again. After a
  // cancellation the list must change, which the end of the test checks.
  expect(sent('my_service_reservation')).toHaveLength(1)
  await app.tap('确认取消')
  await app.see('已取消')
  await browserBack()
  await app.see('跑姿评估与指导')
  await app.gone('运动放松按摩')
})

test('the slot decides who can be chosen; a day counts only with a slot', async () => {
  const { app, staff, openSheet, sent } = await listOf(YOGA)
  const slot = (hour: number, ids: number[]) => ({
    begin: `${hour}:00`,
    end: `${hour}:30`,
    begin_time: hour,
    end_time: hour + 1,
    service_man_id: Object.fromEntries(ids.map((id, i) => [`k${i}`, id])),
  })
  // A made-up offer: Monday's second slot has nobody free, and the slots name their technicians in
  // another order than the list does.
  app.answer(route('reserve_data'), {
    stores: [{ id: 3, name: 'North' }],
    service_man: [7, 8, 9].map((id) => ({ id, name: `T${id}` })),
    days: [
      { date: 'Mon', time: [slot(10, [9, 7]), slot(11, [])] },
      { date: 'Tue', time: [slot(14, [8, 9])] },
    ],
  })
  await openSheet()
  // Shown in the order of the technician list, not of the slot's 9 and 7, with the first one
  // chosen.
  expect(staff()).toEqual(['T7*', 'T9'])

  await app.tap('Mon 10:00-10:30')
  // Looking at another day and closing the picker changes nothing: Monday at ten is still chosen.
  await app.tap('Tue')
  await app.tap('关闭')
  await app.gone('Tue')
  await app.tap('Mon 10:00-10:30')
  // This slot has no technician, so the button only asks for one. That tap sends nothing, as the
  // single request below shows.
  await app.tap('11:00-11:30')
  await app.tap('立即预约')
  await app.see('请选择服务技师')

  await app.tap('Mon 11:00-11:30')
  await app.tap('Tue')
  await app.tap('14:00-14:30')
  await app.tap('T9')
  await app.tap('立即预约')
  await app.settled()
  expect(sent('reserve')).toMatchObject([
    {
      store_id: '3',
      date: 'Tue',
      time: '14:00-14:30',
      time_begin: '14',
      time_end: '15',
      service_man_id: '9',
    },
  ])
  // The mall refused it: all that is still offered stays chosen.
  await app.see('Tue 14:00-14:30')
  expect(staff()).toEqual(['T8', 'T9*'])
})

test('a full store and a failed request leave a way on, and further taps book nothing more', async () => {
  const { app, shop, openSheet, sent } = await listOf(TRAINING)
  await openSheet()
  await app.tap('黄龙店')
  await app.tap('滨江店')
  await app.see(/该门店近期已约满/)
  await app.gone('湖滨店')
  // The next request for slots fails. Trying again must ask for the store tapped last, which the
  // booking at `HUBIN` confirms.
  app.trouble(route('reserve_data'), 'down')
  await app.tap('滨江店')
  await app.tap('湖滨店')
  await app.tap('重试')
  await app.see(SLOT)

  const button = await app.see('立即预约')
  await app.tap(button)
  // Clicked directly through the kept element, once at once and once after the success, while the
  // sheet is closing. Neither may book again.
  button.click()
  await app.see('预约成功')
  button.click()
  await app.gone('立即预约')
  expect(sent('reserve')).toHaveLength(1)
  expect(visitsOf(shop, TRAINING)[0]!.technician.store.id).toBe(HUBIN)
  await openSheet()
  await app.see('黄龙店')
})

test('a slot that was taken meanwhile is not replaced without the user', async () => {
  const { app, shop, openSheet, sent } = await listOf(TRAINING)
  await openSheet()
  const gone = (await app.see(SLOT)).textContent
  // Takes the slot in the mall itself while the open sheet still offers it.
  reservationsOf(shop).schedule.fillNextSlot(shop.subjects.stores.all.get(HUANGLONG)!)
  await app.tap('立即预约')
  await app.see('该时段已不可预约，请另选时间')
  await app.see('请选择日期时间')
  // The choice was cleared and not moved to the next free slot, so this tap sends nothing and the
  // count stays at one.
  await app.tap('立即预约')
  expect(sent('reserve')).toHaveLength(1)

  await app.tap('请选择日期时间')
  await app.tap(/^\d\d:00-\d\d:00$/)
  expect((await app.see(SLOT)).textContent).not.toBe(gone)
  await app.tap('立即预约')
  await app.see('预约成功')
})

test('a booking without a reply shows the list, where it stands', async () => {
  const { app, openSheet } = await listOf(TRAINING)
  await openSheet()
  app.trouble(route('reserve'), 'lost')
  await app.tap('立即预约')
  // The message says that the booking may have taken effect, not that it failed. The list is then
  // read and shows it.
  await app.see(/操作可能已经生效/)
  await app.gone('立即预约')
  await app.see('待服务')
})

test.each(['down', 'refused'] as const)(
  'after a booking without a reply, no other is made until the list has been read, which is %s',
  async (trouble) => {
    const { app, openSheet, sent } = await listOf(TRAINING)
    await openSheet()
    app.trouble(route('reserve'), 'lost')
    // `Infinity` keeps the list failing until `reconnect` is called, so the page cannot learn
    // whether the booking was made.
    const reconnect = app.trouble(route('log'), trouble, Infinity)
    await app.tap('立即预约')
    await app.see(/操作可能已经生效/)
    await app.gone('立即预约')
    await app.settled()

    reconnect()
    await openSheet()
    await app.see('待服务')
    // The first opening after the reconnection reads the list and asks for no slots. Once the
    // booking is known, the next opening offers them again.
    expect(sent('reserve_data')).toHaveLength(1)
    await openSheet()
    await app.see('立即预约')
  },
)

test('a cancellation without a reply is not called a failure', async () => {
  const { app } = await listOf(YOGA)
  // The visit is cancelled in the mall, only the answer is missing. The list has to show that
  // without a second attempt.
  app.trouble(route('cancel'), 'lost')
  await app.tap('取消预约')
  await app.tap('确认取消')
  await app.see(/操作可能已经生效/)
  await app.gone('待服务')
})

test('a rating without a reply that did arrive leads back to the list', async () => {
  const { app } = await listOf(YOGA)
  await app.tap('评价本次服务')
  await app.onPage(RATING)
  await app.settled()
  await app.type('请输入您对本次服务的评价', '很好')
  app.trouble(route('comment'), 'lost')
  await app.tap('提交')
  await app.onPage(LIST)
  await app.gone('评价本次服务')
})

test('a booking that is answered while another page is on top leaves the sheet usable', async () => {
  const { app, openSheet, book } = await listOf(TRAINING)
  await openSheet()
  // The reply is held back until `answer()` is called, here while another page is on top. The
  // closing `book()` shows that the sheet is not left waiting.
  const answer = app.hold(route('reserve'))
  await app.tap('立即预约')
  await browserBack()
  await app.gone('立即预约')
  navigateTo('/service/pages/service_reservation/service_reservation/my_service_reservation')
  await app.onPage(MINE)
  answer()
  await app.settled()
  await browserBack()
  await app.see('待服务')
  await book()
})

test('a sheet that is opened again books nothing before it is known what came of the first booking', async () => {
  const { app, sent, openSheet } = await listOf(TRAINING)
  await openSheet()
  const answer = app.hold(route('reserve'))
  await app.tap('立即预约')
  await browserBack()
  await app.gone('立即预约')
  await openSheet()
  // The first booking is still unanswered, so this tap must not send a second one.
  await app.tap('立即预约')
  answer()
  await app.see('预约成功')
  await app.settled()
  expect(sent('reserve')).toHaveLength(1)
})

test('a service that does not exist has nothing to book', async () => {
  const { app, openSheet } = await start(LIST, () => ({ id: 1 }))
  await app.see('服务不存在')
  await openSheet()
  await app.settled()
  expect(app.find('立即预约')).toBeUndefined()
})

test.each([
  '预约记录不存在',
  '该服务已支付，暂无预约',
  'Reservation for this service does not exist',
  '系统异常',
])(
  'the first visit can be booked where the mall refuses the list, which can be asked for again: %s',
  async (message) => {
    // The refusal is the same whatever its wording, so the page must not depend on certain
    // messages. The list is refused throughout the test.
    const { app, openSheet } = await start(
      LIST,
      (shop) => ({ id: servicesOf(shop, TRAINING)[0]!.id }),
      ({ reply }) => reply(route('log'), { errcode: 1, message }),
    )
    await app.see(message)
    await app.see('重试')
    await openSheet()
    // The booking itself fails this time. As the list cannot be read either, its outcome stays
    // unknown and the sheet offers no button.
    app.trouble(route('reserve'), 'down')
    await app.tap('立即预约')
    await app.gone('立即预约')
    await app.settled()
    // Only a list that was read tells that nothing was booked.
    await openSheet()
    await app.see(/操作可能已经生效/)
    expect(app.find('立即预约')).toBeUndefined()
  },
)

test('a visit that is rated already opens by itself, without a button to book', async () => {
  // Opened at the rating page, but the visit has its rating, so the list is expected instead. The
  // single use is spent too, hence neither button.
  const { app } = await start(RATING, (shop) => ({ id: visitsOf(shop, HAIRCUT)[0]!.id }))
  await app.onPage(LIST)
  await app.see('已完成')
  expect([app.find('预约服务'), app.find('评价本次服务')]).toEqual([undefined, undefined])
})
