/*
 * Keeps the visits and decides what may be done with them. The state of a visit is worked out from
 * the clock whenever it is asked for, and the uses left are counted from the visits that are not
 * cancelled, so neither has to be kept up to date. Booking goes from the obstacle check through
 * the free slots to add, which also takes the technician's time in the schedule. Paid orders are
 * watched until all their services are used, and are then marked as received.
 */
import type { Order } from '../../commerce/order'
import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { DAY } from '../../core/time'
import type { Store } from '../../places/stores'
import type { BoughtService, BoughtServices } from './orders'
import { termsOf } from './sample-goods'
import type { FreeSlot, Schedule, Span, Technician } from './schedule'

export interface Reservation extends Span {
  id: number
  /**
   * Must be the object from BoughtServices.of and not a copy, as visits are matched to it by
   * identity.
   */
  bought: BoughtService
  technician: Technician
  cancelled: boolean
  rated: boolean
}

export type VisitState = 'booked' | 'under way' | 'finished' | 'cancelled'

/** Booked visits. A booking takes a slot and one use; cancelling gives both back. */
export class Reservations {
  /** The newest first. */
  readonly all: Reservation[] = []
  /**
   * Paid orders by appointment that completeOrders has still to finish; watching these avoids
   * going through all orders.
   */
  private inUse = new Set<Order>()

  constructor(
    private context: Pick<Context, 'mall' | 'orders' | 'users'>,
    private bought: BoughtServices,
    readonly schedule: Schedule,
  ) {
    const { mall, orders } = context
    orders.afterStep.push((order, step) => {
      if (step === 'paid' && orders.isByAppointment(order)) this.inUse.add(order)
    })
    // A refund frees the slots of visits that have not begun. Visits under way or finished stay,
    // since cancel would refuse them and break off the loop.
    orders.afterRefund.push((order) => {
      for (const visit of this.all) {
        if (visit.bought.order === order && this.stateOf(visit) === 'booked') this.cancel(visit)
      }
    })
    mall.beforeEach(() => this.completeOrders())
  }

  stateOf({ cancelled, begin, end }: Reservation): VisitState {
    const now = this.context.mall.now()
    // The end is tested before the beginning, as a finished visit has also begun. Both bounds
    // count as reached: a visit from 10:00 to 11:00 is under way at 10:00 and finished at 11:00.
    return cancelled ? 'cancelled' : end <= now ? 'finished' : begin <= now ? 'under way' : 'booked'
  }

  ofUser(userId: number): Reservation[] {
    return this.all.filter(({ bought }) => bought.order.userId === userId)
  }

  /** Infinite for a service that runs until a date. */
  usesLeft(bought: BoughtService): number {
    // A term of 0 uses becomes Infinity, and taking visits away leaves it infinite. For 1608, with
    // 2 uses and one visit booked, the result is 1.
    return (termsOf(bought.service.id).uses || Infinity) - this.visitsOf(bought).length
  }

  /** Infinite for a service that is counted in uses. */
  periodEnd({ order, service }: BoughtService): number {
    // Counts from the payment, so 1603 ends 30 days after it; 0 days becomes Infinity and never
    // ends.
    return order.paidAt + (termsOf(service.id).days || Infinity) * DAY
  }

  /** Why no visit can be booked at any store. */
  obstacle(bought: BoughtService): Words | undefined {
    // The order of the checks picks the most helpful message. The general one about the order's
    // state comes last, so a completed order still says that its visits are used up.
    if (bought.order.state === 'unpaid') return w('请先支付订单', 'Please pay for the order first')
    if (this.usesLeft(bought) <= 0) {
      return this.visitsOf(bought).some((visit) => this.stateOf(visit) === 'booked')
        ? w(
            '服务次数已约完，如需改期，请先取消已有预约',
            'All your visits are booked. To move one, cancel it first.',
          )
        : w('服务次数已用完，欢迎再次购买', 'You have used all your visits. Buy the service again for more.')
    }
    if (this.periodEnd(bought) <= this.context.mall.now())
      return w('服务已过期，欢迎再次购买', 'This service has run out. Buy it again for more visits.')
    if (bought.order.state !== 'to receive')
      return w('该订单不能再预约', 'This order can no longer be booked')
    return undefined
  }

  freeSlots(bought: BoughtService, store: Store): FreeSlot[] {
    const last = this.periodEnd(bought)
    // A visit has to end within the period, not merely begin in it.
    return this.schedule.freeSlots(store, termsOf(bought.service.id).minutes).filter(({ end }) => end <= last)
  }

  book(bought: BoughtService, store: Store, begin: number, technicianId: number): Reservation {
    const obstacle = this.obstacle(bought)
    if (obstacle) refuse(obstacle.zh, obstacle.en)
    // The beginning must equal that of a free slot to the millisecond; times between slots are
    // refused.
    const slot =
      this.freeSlots(bought, store).find((one) => one.begin === begin) ??
      refuse('该时段已不可预约，请另选时间', 'This time is no longer free. Please choose another.')
    const technician =
      slot.staff.find(({ id }) => id === technicianId) ??
      refuse(
        '该技师此时段已被预约，请另选技师或时间',
        'This technician is no longer free then. Please choose again.',
      )
    return this.add(bought, technician, slot)
  }

  /** Checks nothing: sample visits may lie in the past. */
  add(bought: BoughtService, technician: Technician, { begin, end }: Span): Reservation {
    const visit = {
      id: this.context.mall.nextId(),
      bought,
      technician,
      begin,
      end,
      cancelled: false,
      rated: false,
    }
    // The schedule receives the visit itself, and cancel later hands back the same object.
    this.schedule.take(technician, visit)
    this.all.unshift(visit)
    return visit
  }

  cancel(visit: Reservation): void {
    // Only a visit that has not begun can be cancelled. The use returns by itself, because
    // visitsOf leaves cancelled visits out.
    if (this.stateOf(visit) !== 'booked') refuse('该预约不能取消', 'This booking can no longer be cancelled')
    visit.cancelled = true
    this.schedule.giveBack(visit)
  }

  /** The rating stands with the service's reviews. */
  rate(visit: Reservation, score: number, text: string): void {
    if (visit.rated) refuse('本次服务已评价', 'You have already rated this visit')
    if (this.stateOf(visit) !== 'finished')
      refuse('服务完成后才能评价', 'A visit can be rated once it is over')
    const { mall, users } = this.context
    const { name, avatar } = users.get(visit.bought.order.userId)
    visit.rated = true
    // The review goes on the service's own article, even when it was bought in a package. The
    // shopper's text serves for both languages.
    visit.bought.service.reviews.unshift({
      score,
      text: w(text, text),
      pictures: [],
      user: { name: w(name, name), avatar },
      spec: w('', ''),
      at: mall.now(),
    })
  }

  /** An order is used once nothing is left to book and its last visit is over. */
  completeOrders(): void {
    const { mall, orders } = this.context
    // Cancelled visits do not count. A period that has run out without a visit counts as used,
    // because every holds for an empty list.
    const isUsed = (bought: BoughtService) =>
      (this.usesLeft(bought) <= 0 || this.periodEnd(bought) <= mall.now()) &&
      this.visitsOf(bought).every((visit) => this.stateOf(visit) === 'finished')
    for (const order of this.inUse) {
      // Each service of a package must be used: an order for 1652 waits for both the bicycle
      // service and the massage.
      if (order.state !== 'to receive' || !this.bought.of(order).every(isUsed)) continue
      // Removed before receive, so an order is completed once only. A Set can lose its current
      // member during the loop without skipping others.
      this.inUse.delete(order)
      orders.receive(order)
    }
  }

  private visitsOf(bought: BoughtService): Reservation[] {
    return this.all.filter((visit) => visit.bought === bought && !visit.cancelled)
  }
}
