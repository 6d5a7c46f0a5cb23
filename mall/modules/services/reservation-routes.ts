/*
 * Lets shoppers book, view, cancel and rate their visits. A request is first matched to a bought
 * service or a visit of the calling user, so ids that belong to others are refused as if they did
 * not exist. The rules for booking, cancelling and rating a visit sit in Reservations; the code
 * here picks the store, checks the form of a rating and shapes the answers. Times are milliseconds
 * inside and seconds in the slots exchanged with the client.
 */
import type { RouteName } from '@/records/routes'
import type { MyReservation, ReserveDay, ServiceReservation } from '@/records/reservations'
import type { Context } from '../../context'
import { type Call, type CallOf, refuse, w, type Words } from '../../core/mall'
import { clockText, dayText, paged, picture, timeText } from '../../core/wire'
import { distance } from '../../places/places'
import type { Store } from '../../places/stores'
import type { BoughtService, BoughtServices } from './orders'
import type { Reservation, Reservations, VisitState } from './reservations'
import type { FreeSlot } from './schedule'

/**
 * The codes are what the client receives as status. The Record type makes a new VisitState fail to
 * compile until it has a code and a name.
 */
const states: Record<VisitState, [code: number, name: Words]> = {
  booked: [0, w('待服务', 'Booked')],
  'under way': [1, w('服务中', 'Under way')],
  finished: [2, w('已完成', 'Finished')],
  cancelled: [3, w('已取消', 'Cancelled')],
}

const bookedOut = w(
  '该门店近期已约满，请换一家门店或改日再约',
  'This store is fully booked. Try another store, or come back later.',
)

const minuteText = (ms: number) => timeText(ms).slice(0, 16)

/**
 * Groups slots under their day; the Set keeps first appearances, so days follow the order of the
 * slots. Staff become an object numbered from 1: technicians 7 and 9 give { 1: 7, 2: 9 }.
 */
function byDay(slots: FreeSlot[]): ReserveDay[] {
  return [...new Set(slots.map(({ begin }) => dayText(begin)))].map((date) => ({
    date,
    time: slots
      .filter(({ begin }) => dayText(begin) === date)
      .map(({ begin, end, staff }) => ({
        begin: clockText(begin),
        end: clockText(end),
        begin_time: begin / 1000,
        end_time: end / 1000,
        service_man_id: Object.fromEntries(staff.map(({ id }, i) => [i + 1, id])),
      })),
  }))
}

export function reservationRoutes(
  { mall, orders }: Context,
  bought: BoughtServices,
  reservations: Reservations,
): void {
  const { schedule } = reservations

  // Any module other than service_package is read as service. Filtering by module comes first
  // because the ids mean different things: order lines for one, ids drawn for package services for
  // the other.
  function ownService(call: Call<'module' | 'id'>): BoughtService {
    const module = call.text('module') === 'service_package' ? 'service_package' : 'service'
    const own = orders.ofUser(call.user).filter((order) => order.module === module)
    const found = own.flatMap((order) => bought.of(order)).find(({ id }) => id === call.number('id'))
    return found ?? refuse('服务不存在', 'This service does not exist')
  }

  // Searches the caller's visits only, cancelled ones included.
  const ownVisit = <F extends string>(call: Call<F>, field: NoInfer<F>): Reservation =>
    reservations.ofUser(call.user).find(({ id }) => id === call.number(field)) ??
    refuse('预约不存在', 'This reservation does not exist')

  /** The nearest first, when the request has a position. */
  function storesFor(call: CallOf<RouteName>, { order }: BoughtService): Store[] {
    // A latitude or longitude of 0 counts as no position, and the stores then keep the schedule's
    // order.
    const from = { lat: call.number('lat'), lng: call.number('lng') }
    const stores = schedule.storesOf(order.sellerId)
    return from.lat && from.lng ? stores.sort((a, b) => distance(from, a) - distance(from, b)) : stores
  }

  // A store id of 0 takes the first of the list, which is the nearest when a position was sent. An
  // empty list is refused as well.
  const storeIn = (stores: Store[], storeId: number): Store =>
    (storeId ? stores.find(({ id }) => id === storeId) : stores[0]) ??
    refuse('该门店不提供此服务', 'This store does not offer the service')

  function row(call: Call, visit: Reservation): ServiceReservation {
    const state = reservations.stateOf(visit)
    const [status, name] = states[state]
    // A finite number means a service counted in uses: 1602 with one visit booked shows 2 left.
    // Infinity stands for a service that runs for a period, so its end is sent instead of a count.
    const left = reservations.usesLeft(visit.bought)
    return {
      id: visit.id,
      status,
      status_name: call.say(name),
      service_begin_time: minuteText(visit.begin),
      service_end_time: minuteText(visit.end),
      service_man_name: call.say(visit.technician.name),
      ...(Number.isFinite(left)
        ? { service_type: 0, service_left_time: left }
        : { service_type: 1, service_period_end_time: minuteText(reservations.periodEnd(visit.bought)) }),
      is_comment: visit.rated ? 1 : 0,
      btn_cancel: state === 'booked' ? 1 : 0,
    }
  }

  // The source id is that of the bought service, not of the visit, and the parent is 0 unless the
  // service came in a package.
  function myRow(call: Call, visit: Reservation): MyReservation {
    const { id, order, service } = visit.bought
    const state = reservations.stateOf(visit)
    return {
      source_id: id,
      parent_goods_id: order.module === 'service_package' ? order.lines[0]!.article.id : 0,
      goods_name: call.say(service.name),
      goods_image: picture(call, service.image),
      status_name: call.say(states[state][1]),
      btn_cancel: state === 'booked' ? 1 : 0,
      service_reserve_time: `${minuteText(visit.begin)}-${clockText(visit.end)}`,
      service_man_name: call.say(visit.technician.name),
    }
  }

  mall.on('app.service_reservation/reservation/reserve_data', (call) => {
    const service = ownService(call)
    const obstacle = reservations.obstacle(service)
    // A service that cannot be booked is answered with empty lists and the reason, not refused, so
    // the page can still open and show the message.
    if (obstacle) return { stores: [], days: [], service_man: [], data: { message: call.say(obstacle) } }
    const stores = storesFor(call, service)
    const store = storeIn(stores, call.number('store_id'))
    const days = byDay(reservations.freeSlots(service, store))
    return {
      stores: stores.map(({ id, name }) => ({ id, name: call.say(name) })),
      days,
      service_man: schedule
        .staffOf(store)
        .map(({ id, name, avatar }) => ({ id, name: call.say(name), avatar: picture(call, avatar) })),
      data: { message: days.length ? '' : call.say(bookedOut) },
    }
  })

  mall.on('app.service_reservation/reservation/reserve', (call) => {
    const service = ownService(call)
    const store = storeIn(storesFor(call, service), call.number('store_id'))
    // The client returns begin_time in seconds, so it is multiplied back to milliseconds. The slot
    // may have gone since the page was loaded, which is why book checks everything again.
    reservations.book(service, store, call.number('time_begin') * 1000, call.number('service_man_id'))
    call.tell('预约成功', 'Your visit is booked')
    return {}
  })

  mall.on('app.service_reservation/reservation/log', (call) => {
    // With a reservation id the log holds that visit alone; without one it holds every visit of
    // the bought service, cancelled ones too.
    const one = call.number('reservation_id') ? ownVisit(call, 'reservation_id') : undefined
    const service = one?.bought ?? ownService(call)
    // Compares objects, not ids. This works because BoughtServices returns the same object for the
    // same order each time.
    const visits = one ? [one] : reservations.all.filter((visit) => visit.bought === service)
    return {
      data: paged(
        visits.map((visit) => row(call, visit)),
        call.page(),
      ),
    }
  })

  mall.on('app.service_reservation/reservation/cancel', (call) => {
    reservations.cancel(ownVisit(call, 'id'))
    call.tell('预约已取消', 'Your reservation is cancelled')
    return {}
  })

  mall.on('app.service_reservation/reservation/comment_check', (call) => ({
    is_comment: ownVisit(call, 'id').rated,
  }))

  mall.on('app.service_reservation/reservation/comment', (call) => {
    const visit = ownVisit(call, 'id')
    const score = call.number('score')
    // The list admits whole numbers only, so 0, 4.5 and NaN are all refused.
    if (![1, 2, 3, 4, 5].includes(score)) refuse('请选择 1 至 5 星', 'Please give one to five stars')
    // The memo is evaluated before rate is called, so an empty one is refused while the visit is
    // still unrated.
    reservations.rate(visit, score, call.text('memo') || refuse('请输入评价内容', 'Please write a few words'))
    call.tell('评价成功', 'Thank you for your rating')
    return {}
  })

  // These rows have no state, so cancelled visits are left out.
  mall.on('app.service_reservation/reservation/my_service_reservation', (call) => {
    // ofUser returns a new array, so sorting by the latest begin leaves the newest-first order of
    // reservations.all alone.
    const visits = reservations
      .ofUser(call.user)
      .filter(({ cancelled }) => !cancelled)
      .sort((a, b) => b.begin - a.begin)
    return {
      data: paged(
        visits.map((visit) => myRow(call, visit)),
        call.page(),
      ),
    }
  })
}
