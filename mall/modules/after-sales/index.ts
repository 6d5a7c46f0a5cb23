/*
 * Sets up after-sales: it creates the cases, complaints and reviews and hands the same three
 * objects to the routes, the office and the seed. It also adds buttons to orders, and entries with
 * counters to the user's links. The buttons and counters are worked out anew at each call, so they
 * follow the current stages.
 */
import type { OrderOperation } from '@/records/orders'
import type { PagePath } from '@/runtime/url'
import type { Order } from '../../commerce/order'
import { defineModule } from '../../context'
import { type Call, w } from '../../core/mall'
import { awaitsParcel, caseRoutes } from './case-routes'
import { Cases, isOpen } from './cases'
import { complaintRoutes, Complaints } from './complaints'
import { afterSalesSection } from './office'
import { reviewRoutes, Reviews } from './reviews'
import { addCases } from './seed'

/** What an order offers because of its cases. */
function operations(cases: Cases, order: Order, call: Call): OrderOperation[] {
  // The button's name is also the last part of its page's path: send_goods leads to
  // order_handle/send_goods.
  const open = (btn: 'send_goods' | 'complain', zh: string, en: string): OrderOperation => {
    const url: PagePath = `/pages-account/pages/user_order/order_handle/${btn}`
    return { btn, name: call.say(w(zh, en)), type: 1, url, param: { id: order.id } }
  }
  const own = cases.ofOrder(order)
  const goingBack = own.filter(awaitsParcel)
  // One case that still waits for its number is enough for "Send back", even if others of the
  // order are already sent.
  const sendBack = goingBack.some(({ stage }) => stage === 'to send')
    ? open('send_goods', '买家寄回', 'Send back')
    : // What was sent can still get another number, but that is no next step.
      { ...open('send_goods', '修改单号', 'Edit number'), main: 0 as const }
  // Orders that have arrived offer a complaint anyway.
  const underWay = order.state === 'to ship' || order.state === 'to receive'
  // A declined case opens the way to a complaint while the order is still under way. Both buttons
  // can appear together if another line is being sent back.
  return [
    ...(underWay && own.some(({ stage }) => stage === 'refused')
      ? [open('complain', '申诉', 'Complain')]
      : []),
    ...(goingBack.length ? [sendBack] : []),
  ]
}

/** After-sales cases, complaints and reviews. */
export default defineModule({
  install(context) {
    const { links, office, records } = context
    const cases = new Cases(context)
    const complaints = new Complaints(context)
    const reviews = new Reviews(context)
    caseRoutes(context, cases)
    complaintRoutes(context, complaints)
    reviewRoutes(context, reviews)
    office.add(afterSalesSection(cases, complaints, reviews))
    records.moreOperations.push((order, call) => operations(cases, order, call))

    // The key is the one named last in the "Returns" entry below, so the two must change together.
    links.counts.after_service = (userId) => cases.ofUser(userId).filter(isOpen).length
    links.counts.complaints = (userId) => complaints.ofUser(userId).filter(({ reply }) => !reply).length
    links.moreOrders.add(120, [
      'scales-3-line',
      '申诉',
      'Complaints',
      '/pages-account/pages/user_order/order_info/order_complain_list',
    ])
    links.orderStates.add(50, [
      'refund',
      '售后',
      'Returns',
      '/pages-account/pages/user_order/order_info/after_service_list',
      'after_service',
    ])
    // The seed below receives these objects, so sample cases land in the lists that the routes
    // read.
    return { cases, complaints, reviews }
  },
  seed: ({ orders }, { cases, complaints }) => addCases(orders, cases, complaints),
})
