/*
 * Keeps shoppers' complaints about lines of their paid orders and answers the app's requests for
 * them. A complaint is added by its form, waits without a reply and is answered once from the
 * office, which also sends the shopper a message. The routes and the office must share one
 * Complaints object, since the list lives only in memory.
 */
import type { ComplaintLaunchReply, ComplaintRecord } from '@/records/after-sales'
import type { Order } from '../../commerce/order'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import { paged } from '../../core/wire'
import { goodsOf, orderFacts, type OwnLine, ownLine, paidOrder } from './lines'

export interface Complaint extends OwnLine {
  id: number
  /**
   * Both languages hold the same words if a shopper wrote it; sample complaints have a real
   * translation.
   */
  text: Words
  /**
   * Missing while the complaint waits. No other field tells whether it is pending, so setting it
   * is what closes the complaint.
   */
  reply?: Words
}

/** Complaints to the platform about a line of an order. */
export class Complaints {
  /** The newest first. */
  readonly all: Complaint[] = []

  constructor(private context: Pick<Context, 'mall' | 'messages'>) {}

  add(fields: Omit<Complaint, 'id'>): Complaint {
    const added = { ...fields, id: this.context.mall.nextId() }
    this.all.unshift(added)
    return added
  }

  ofUser(userId: number): Complaint[] {
    return this.all.filter(({ order }) => order.userId === userId)
  }

  reply(id: number, reply: Words): void {
    // Answered complaints are passed over, so a second reply to the same id is refused and the
    // first one stays.
    const complaint = this.all.find((each) => each.id === id && !each.reply)
    if (!complaint) refuse('没有待回复的申诉', 'No such complaint waits for a reply')
    complaint.reply = reply
    this.context.messages.send(
      complaint.order.userId,
      2,
      w('平台回复了您的申诉', 'Orbelle has replied to your complaint'),
      reply,
      `/pages-account/pages/user_order/order_info/order_complain_detail?id=${id}`,
    )
  }
}

/** What the complaint form gets. Modules with a launch route of their own answer with it too. */
export function complaintLaunchReply(call: Call, { records }: Context, order: Order): ComplaintLaunchReply {
  // Lists all lines of the order, including refunded ones, which the request form for reviews
  // would leave out.
  return { order: { order_sn: order.sn }, data: order.lines.map((line) => records.line(line, call)) }
}

export function complaintRoutes(context: Context, complaints: Complaints): void {
  const { mall, orders } = context

  // The status follows from the reply: 0 and "Pending" without one, 1 and "Answered" with one.
  const record = (call: Call, { id, order, line, text, reply }: Complaint): ComplaintRecord => ({
    id,
    ...orderFacts(call, context, order),
    ...goodsOf(call, line),
    status: reply ? 1 : 0,
    status_str: call.say(reply ? w('已回复', 'Answered') : w('待处理', 'Pending')),
    complain_memo: call.say(text),
    complain_reply: reply ? call.say(reply) : '',
  })

  mall.on('app.user_order/order_handle/complain_launch', (call) =>
    complaintLaunchReply(call, context, paidOrder(call, orders)),
  )

  mall.on('app.user_order/order_handle/do_complain', (call) => {
    // Looks the line up among the caller's paid orders before the text is read, so a wrong item is
    // refused first.
    const about = ownLine(call, orders)
    const text =
      call.text('complain_memo') || refuse('请输入申诉理由', 'Please say what your complaint is about')
    // Shoppers write in one language, so the same text serves for both.
    complaints.add({ ...about, text: w(text, text) })
    call.tell('申诉已提交，平台会尽快处理', 'Your complaint has been sent')
    return {}
  })

  mall.on('app.user_order/order_info/order_complain', (call) => {
    const page = paged(complaints.ofUser(call.user), call.page())
    return { data: { ...page, data: page.data.map((one) => record(call, one)) } }
  })

  mall.on('app.user_order/order_info/complain_detail', (call) => {
    // Searching only the caller's complaints gives another user's id the same refusal as an
    // unknown one.
    const complaint = complaints.ofUser(call.user).find(({ id }) => id === call.number('id'))
    return { data: record(call, complaint ?? refuse('申诉不存在', 'This complaint does not exist')) }
  })
}
