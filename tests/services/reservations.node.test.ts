/*
 * Puts the mall's booking rules to the test through requests alone, without pages. `start` makes a
 * fresh mall and a chain of helpers: `visit` reads an `offer`, which is itself a `post`, and
 * returns a form that a test can send as it is or spoil in one field. Time passes only when a test
 * moves the mall's clock.
 */
import { expect, test } from 'vitest'
import { LIN, ZHOU } from '@mall/people/seed'
import type { ReserveData } from '@/records/reservations'
import { freshMall } from '../kit/mall'
import {
  BICYCLE,
  BINJIANG,
  buy,
  HAIRCUT,
  HUANGLONG,
  HUBIN,
  MASSAGE,
  orderOf,
  RIDE_PACKAGE,
  route,
  servicesOf,
  TRAINING,
  visitsOf,
  YOGA,
} from './reservations-kit'

const DAY = 86_400_000

function start() {
  const shop = freshMall()
  const post = (name: string, form: Record<string, string | number>, user = LIN) =>
    shop.ask(route(name), form, user)
  const offer = async (id: number, more = {}) =>
    (await post('reserve_data', { id, ...more })).data as ReserveData
  /** The request that books the last day's first slot. */
  async function visit(id: number, module = '') {
    // Needs a service that can still be booked: without `days` in the offer this throws.
    const slot = (await offer(id, { module })).days!.at(-1)!.time![0]!
    const service_man_id = Object.values(slot.service_man_id!)[0]!
    return { id, module, store_id: HUANGLONG, time_begin: slot.begin_time, service_man_id }
  }
  return { shop, post, offer, visit, idOf: (goodsId: number) => servicesOf(shop, goodsId)[0]!.id }
}

test('a booking takes the technician’s slot and one use, and cancelling gives both back', async () => {
  const { shop, post, offer, visit, idOf } = start()
  const { id } = buy(shop, MASSAGE)[0]!
  const before = await offer(id)
  const form = await visit(id)
  expect((await post('reserve', form)).errcode).toBe(0)
  // The same form fails first for want of uses. Sent for another service that has uses left, it
  // fails because the technician is taken.
  expect((await post('reserve', form)).message).toMatch('次数已约完')
  expect((await post('reserve', { ...form, id: idOf(TRAINING) })).message).toMatch(/已被预约|不可预约/)
  const [row] = (await post('log', { id })).data.data.data
  expect(row).toMatchObject({ service_type: 0, service_left_time: 0, btn_cancel: 1 })

  expect((await post('cancel', { id: row.id })).errcode).toBe(0)
  // A second cancelling is refused; otherwise one booking could give back its use twice.
  expect((await post('cancel', { id: row.id })).errcode).not.toBe(0)
  expect((await offer(id)).days!.at(-1)).toEqual(before.days!.at(-1))
  expect((await post('log', { id })).data.data.data).toMatchObject([{ service_left_time: 1, btn_cancel: 0 }])
})

test('a package is used once each of its services has had its visit', async () => {
  const { shop, post, visit } = start()
  for (const { id } of buy(shop, RIDE_PACKAGE)) {
    expect(orderOf(shop, RIDE_PACKAGE).state).toBe('to receive')
    // Without the package's `module` the id is not found, though the service was bought.
    expect((await post('log', { id })).message).toBe('服务不存在')
    await post('reserve', await visit(id, 'service_package'))
    // Seven days carry the clock past the visit just booked, and `catchUp` lets the mall act on
    // it. Until the last service has had its visit the order stays `to receive`.
    shop.mall.moveClock(7 * DAY)
    shop.mall.catchUp()
  }
  expect(orderOf(shop, RIDE_PACKAGE).state).toBe('to review')
})

test('says why nothing can be booked, and offers no visit beyond a service’s period', async () => {
  const { shop, offer, idOf } = start()
  const why = async (goodsId: number, more = {}) => (await offer(idOf(goodsId), more)).data!.message
  expect(await why(BICYCLE)).toBe('请先支付订单')
  expect(await why(HAIRCUT)).toMatch('次数已用完')
  expect(await why(YOGA, { store_id: BINJIANG })).toMatch('已约满')
  // After 19 days at most three days of the period are left to offer; three more days and it has
  // run out.
  shop.mall.moveClock(19 * DAY)
  expect((await offer(idOf(TRAINING))).days!.length).toBeLessThanOrEqual(3)
  shop.mall.moveClock(3 * DAY)
  expect(await why(TRAINING)).toMatch('已过期')
})

test('refuses bad requests and other people’s services', async () => {
  const { shop, post, visit, idOf } = start()
  const form = await visit(idOf(YOGA))
  // Newest first: a visit to come, one that is skipped, and one that is over. Score and memo are
  // added so that the same objects serve as ratings.
  const [coming, , over] = visitsOf(shop, YOGA).map(({ id }) => ({ id, score: 5, memo: 'Good' }))
  // `time_begin` is in seconds, unlike `DAY`, hence 86_400. Each entry spoils one thing: the time,
  // the store, the user, the state of the visit, the score or the memo.
  const requests: Parameters<typeof post>[] = [
    ['reserve', { ...form, time_begin: Number(form.time_begin) - 7 * 86_400 }],
    ['reserve', { ...form, store_id: HUBIN }],
    ['reserve', form, ZHOU],
    ['log', { id: form.id }, ZHOU],
    ['log', { reservation_id: over!.id }, ZHOU],
    ['cancel', coming!, ZHOU],
    ['cancel', over!],
    ['comment', coming!],
    ['comment', over!, ZHOU],
    ['comment', { ...over!, score: 6 }],
    ['comment', { ...over!, memo: ' ' }],
  ]
  for (const request of requests) expect((await post(...request)).errcode, JSON.stringify(request)).toBe(1)
  // The untouched rating is accepted after all those refusals, so they left no trace. It counts
  // once.
  expect((await post('comment', over!)).errcode).toBe(0)
  expect((await post('comment', over!)).errcode).toBe(1)
})

test('a refund cancels the visits to come', () => {
  const { shop } = start()
  shop.subjects.orders.refund(orderOf(shop, YOGA))
  // Newest first, so the two visits ahead are cancelled and the one already over is kept.
  expect(visitsOf(shop, YOGA).map(({ cancelled }) => cancelled)).toEqual([true, true, false])
})
