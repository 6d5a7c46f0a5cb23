/*
 * Answers the app's requests about after-sales cases: the request form, sending it, handing in
 * tracking numbers, and the list and details. Handlers first find the caller's own order, line or
 * case, then check the input, and leave changes of stage to the shared Cases object. A call to
 * refuse ends the handler, so what follows it can rely on the checks.
 */
import type { AfterServiceLaunchReply, AfterServiceRecord } from '@/records/after-sales'
import type { Order } from '../../commerce/order'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged } from '../../core/wire'
import { type Case, type Cases, EXCHANGE, isOpen, reasons, RETURN, stages } from './cases'
import { goodsOf, orderFacts, ownLine, paidOrder, picturesOf } from './lines'

const RECEIVED = 1
const NOT_RECEIVED = 2

const returnAddress = w(
  '浙江省杭州市余杭区仓前街道文一西路 1288 号 2 号仓 售后组 0571-88001288',
  'Returns, Warehouse 2, 1288 Wenyi West Road, Yuhang, Hangzhou, 0571-88001288',
)

/**
 * A case that is already sent still counts, because its tracking number may be replaced.
 */
export const awaitsParcel = ({ stage }: Case): boolean => stage === 'to send' || stage === 'sent'

/** What the request form gets. Modules with a launch route of their own answer with it too. */
export function launchReply(
  call: Call,
  { records }: Context,
  cases: Cases,
  order: Order,
): AfterServiceLaunchReply {
  return {
    order: { order_sn: order.sn },
    order_type: order.type,
    refund_reasons: reasons.map((reason) => call.say(reason)),
    order_goods: order.lines.map((line) => {
      // The quantity is taken out of the shown fields and moves into the variant's name, for
      // example "Red × 3".
      const { num, spec_name, ...shown } = records.line(line, call)
      // An empty list means that nothing can be requested for the line now; balance_time is then
      // 2. It is 1 if a return is possible and 0 if only other kinds are.
      const kinds = cases.kindsFor(order, line)
      return {
        ...shown,
        // The form shows `price` as the refund, so it is the line's total: a quantity beside it would mislead.
        price: yuan(cases.refundOf({ order, line })),
        score: line.score * line.num,
        is_vip: 0,
        spec_name: line.num > 1 ? `${spec_name} × ${num}`.trim() : spec_name,
        balance_time: kinds.includes(RETURN) ? 1 : kinds.length ? 0 : 2,
      }
    }),
  }
}

export function caseRoutes(context: Context, cases: Cases): void {
  const { mall, orders, records } = context

  // The refund fields stay blank or zero until the case has its refund. With 5000 cents paid and
  // 800 of freight, return_total stands for 5800, refund_amount for 5000 and refund_freight_fee
  // for 800.
  function record(call: Call, { id, order, line, stage, reason, reply, refund }: Case): AfterServiceRecord {
    return {
      id,
      ...orderFacts(call, context, order),
      status: stages[stage].status,
      status_str: call.say(stages[stage].name),
      order_goods: goodsOf(call, line),
      memo: call.say(reason),
      seller_memo: reply ? call.say(reply) : '',
      return_total: refund ? yuan(line.paid + refund.freight) : '',
      refund_amount: yuan(refund ? line.paid : 0),
      refund_freight_fee: yuan(refund?.freight ?? 0),
      refund_score: refund?.score ?? 0,
    }
  }

  mall.on('app.user_order/order_handle/after_service_launch', (call) =>
    launchReply(call, context, cases, paidOrder(call, orders)),
  )

  mall.on('app.user_order/order_handle/submit_after_service', (call) => {
    const { order, line } = ownLine(call, orders)
    const kinds = cases.kindsFor(order, line)
    if (!kinds.length) refuse('该商品已申请售后', 'There is already a request for this item')
    // Forms that offer no kinds send none.
    const named = call.number('changetype')
    // Without a named kind the first possible one counts: a return for goods that have left the
    // seller, otherwise a refund only.
    const kind = named ? kinds.find((each) => each === named) : kinds[0]
    if (!kind) refuse('该商品不支持此类售后', 'This service is not available for this item')
    // The form sends the reason as text, which may be in either language. Finding the pair again
    // lets the case be shown in both.
    const reason =
      reasons.find(({ zh, en }) => [zh, en].includes(call.text('memo'))) ??
      refuse('请选择退换货理由', 'Please select a reason')
    // Only a return that was named must say whether the goods have arrived; the other requests
    // count as received.
    const cargo = named === RETURN ? call.number('cargo_status') : RECEIVED
    if (cargo !== RECEIVED && cargo !== NOT_RECEIVED)
      refuse('请选择货物状态', 'Please say whether the item has arrived')
    // An exchange needs the goods back in any case, a return only if they have arrived. A return
    // of goods not received is therefore refunded as soon as the seller agrees.
    cases.add({
      order,
      line,
      kind,
      reason,
      needsParcel: kind === EXCHANGE || (kind === RETURN && cargo === RECEIVED),
      note: call.text('note'),
      pictures: picturesOf(call, 'imgurl'),
    })
    call.tell('申请已提交，请等待商家处理', 'Your request has been sent to the seller')
    return {}
  })

  mall.on('app.user_order/order_handle/after_service_launch_buyer', (call) => {
    const order = paidOrder(call, orders)
    // Cases are kept newest first, so this lists the oldest first. The filter has made a new
    // array, and reversing it leaves the shared list alone.
    const open = cases.ofOrder(order).filter(isOpen).reverse()
    if (!open.some(awaitsParcel)) refuse('没有需要寄回的商品', 'There is nothing to send back')
    return {
      order: { order_sn: order.sn },
      order_goods: open.map((one) => ({
        ...records.line(one.line, call),
        after_sevive_id: one.id,
        courier_number: one.courierNumber,
        seller_delivery_status: awaitsParcel(one) ? (1 as const) : (0 as const),
        address: awaitsParcel(one) ? call.say(returnAddress) : '',
      })),
    }
  })

  mall.on('app.user_order/order_handle/insert_seller_order', (call) => {
    const { user } = call
    const numbers = call.list('courier_number')
    // Numbers belong to cases by position. Blank ones are skipped, so a shopper can fill in some
    // and leave the rest, but an id that is not the caller's refuses the whole request.
    const parcels = call
      .list('service_id')
      .map((id, index) => ({ one: cases.own(user, Number(id)), number: numbers[index]?.trim() ?? '' }))
      .filter(({ one, number }) => number && awaitsParcel(one))
    if (!parcels.length) refuse('请输入快递单号', 'Please enter the tracking number')
    // All numbers are checked before the first is saved, so one wrong number changes nothing.
    if (parcels.some(({ number }) => !/^[a-z\d-]{6,32}$/i.test(number))) {
      refuse('快递单号应为 6 至 32 位字母或数字', 'A tracking number has 6 to 32 letters or digits')
    }
    for (const { one, number } of parcels) cases.sendBack(one, number)
    call.tell('快递单号已提交', 'Your tracking number has been saved')
    return {}
  })

  mall.on('app.user_order/order_info/after_service_list', (call) => {
    const page = paged(cases.ofUser(call.user), call.page())
    return { data: { ...page, data: page.data.map((one) => record(call, one)) } }
  })

  mall.on('app.user_order/order_info/after_service_info', (call) => ({
    data: record(call, cases.own(call.user, call.number('id'))),
  }))
}
