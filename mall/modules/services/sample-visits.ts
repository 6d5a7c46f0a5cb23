/*
 * Fills the mall with service orders for one shopper, LIN, and the visits booked against them.
 * Each paid order is placed at the current time and then moved into the past, and its units come
 * from `bought` for `visit` to book. `completeOrders` runs last, when the past visits it may look
 * at are in place.
 */
import { placeOrder } from '../../commerce/seed'
import type { Context } from '../../context'
import { HOUR } from '../../core/time'
import { LIN } from '../../people/seed'
import type { BoughtService, BoughtServices } from './orders'
import type { Reservations } from './reservations'
import { packageContents, termsOf } from './sample-goods'
import { hourOfDay } from './schedule'

const BINJIANG = 505

/** Orders in each state, with visits that are over, cancelled and still to come. */
export function addVisits(context: Context, bought: BoughtServices, reservations: Reservations): void {
  const { mall, payments } = context
  const { schedule } = reservations
  const place = (goodsId: number) =>
    placeOrder(context, LIN, [goodsId], 1, packageContents[goodsId] ? 'service_package' : 'service')

  function paid(goodsId: number, daysAgo: number): BoughtService[] {
    const order = place(goodsId)
    payments.accept(LIN, [order.id])
    // Both times move by the same amount, so the gap between ordering and paying stays as it was.
    order.createdAt -= daysAgo * 24 * HOUR
    order.paidAt -= daysAgo * 24 * HOUR
    return bought.of(order)
  }

  function visit(service: BoughtService, day: number, hour: number, technician = 0) {
    // `staffOf` gives three people per store, so `technician` must be 0 to 2.
    const staff = schedule.staffOf(schedule.storesOf(service.order.sellerId)[0]!)
    const begin = hourOfDay(mall.now(), day, hour)
    const end = begin + termsOf(service.service.id).minutes * 60_000
    return reservations.add(service, staff[technician]!, { begin, end })
  }

  const [haircut] = paid(1610, 16)
  visit(haircut!, -14, 15).rated = true

  const [training] = paid(1603, 9)
  visit(training!, -6, 19, 1).rated = true

  const [formCheck, massage] = paid(1651, 7)
  visit(formCheck!, -4, 10, 1)
  visit(massage!, 4, 16, 2)

  const [yoga] = paid(1602, 5)
  visit(yoga!, -2, 18)
  // Cancelling leaves the same yoga unit to be booked again a day later.
  reservations.cancel(visit(yoga!, 2, 18))
  visit(yoga!, 3, 18)

  for (const goodsId of [1604, 1655]) place(goodsId).payBefore += 22 * HOUR
  schedule.fullStores.add(BINJIANG)
  reservations.completeOrders()
}
