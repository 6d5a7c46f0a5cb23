/*
 * Holds the after-sales cases and moves them through their stages. Shoppers add cases and send
 * parcels back, while the seller agrees, declines or confirms receipt. Money is returned by the
 * orders, which report the refund through afterRefund, and only that report closes a case as
 * refunded. Changes of stage end in showOnOrder, which keeps the line's mark and the order's
 * refund state in step with the open cases.
 */
import type { RequestKind } from '@/records/after-sales'
import { type BoughtLine, type Order, type Refund, scoreOf } from '../../commerce/order'
import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { yuan } from '../../core/money'
import { pointsText } from '../../people/ledger'
import type { OwnLine } from './lines'

export const RETURN = 1
export const REFUND_ONLY = 2
export const EXCHANGE = 3

export const kindNames: Record<RequestKind, Words> = {
  [RETURN]: w('退货退款', 'Return'),
  [REFUND_ONLY]: w('仅退款', 'Refund'),
  [EXCHANGE]: w('换货', 'Exchange'),
}

/**
 * The status alone does not tell a refund from an exchange, as both have 1; the name does.
 */
export const stages = {
  asked: { status: 0, name: w('待商家处理', 'Pending') },
  refunded: { status: 1, name: w('已退款', 'Refunded') },
  exchanged: { status: 1, name: w('已换货', 'Exchanged') },
  refused: { status: 2, name: w('商家已拒绝', 'Declined') },
  'to send': { status: 3, name: w('待寄回', 'To send back') },
  sent: { status: 4, name: w('已寄回', 'Sent back') },
}
export type Stage = keyof typeof stages

/**
 * The sample cases pick reasons by their position, so a new entry before the end changes what they
 * say.
 */
export const reasons = [
  w('不喜欢 / 不想要了', 'I no longer want it'),
  w('尺寸或规格不合适', 'Wrong size or variant'),
  w('商品与描述不符', 'Not as described'),
  w('质量问题', 'Poor quality'),
  w('商品破损或少件', 'Damaged or incomplete'),
  w('其他', 'Another reason'),
]

export const replies = {
  agreed: w(
    '已同意，请寄回商品，并在订单的“买家寄回”中填写快递单号。',
    'Agreed. Please send the item back, then enter the tracking number under “Send back” on your order.',
  ),
  refused: w(
    '抱歉，该商品不符合退换条件。如有异议，可向平台申诉。',
    'Sorry, this item does not qualify. If you disagree, you can complain to Orbelle.',
  ),
  exchanged: w('已收到退回的商品，新商品已发出。', 'We have received the item and sent you a new one.'),
  refunded: (cents: number) =>
    w(`¥${yuan(cents)} 已退回您的余额。`, `¥${yuan(cents)} has been refunded to your balance.`),
  // Money is left out when nothing was paid in cash and no freight comes back, so that nobody
  // reads about ¥0.
  pointsBack: (score: number, cents: number) =>
    cents
      ? w(
          `${score} 积分和 ¥${yuan(cents)} 已退回您的账户。`,
          `${pointsText(score)} and ¥${yuan(cents)} are back in your account.`,
        )
      : w(`${score} 积分已退回您的账户。`, `You got ${pointsText(score)} back.`),
}

export interface Case extends OwnLine {
  id: number
  kind: RequestKind
  /** The shopper has goods to send back first. */
  needsParcel: boolean
  reason: Words
  note: string
  pictures: string[]
  stage: Stage
  reply?: Words
  courierNumber: string
  /**
   * Set when the refund has gone through. It holds this case's share of freight and points, not
   * the total of the whole refund.
   */
  refund?: Omit<Refund, 'lines'>
}

/**
 * The optional fields let a case start in a later stage, as the sample cases do.
 */
type NewCase = OwnLine & Pick<Case, 'kind' | 'reason'> & Partial<Case>

export const isOpen = ({ stage }: Case): boolean =>
  stage === 'asked' || stage === 'to send' || stage === 'sent'

/** After-sales cases: asked → (to send → sent →) refunded or exchanged, unless the seller refuses. */
export class Cases {
  /** The newest first. */
  readonly all: Case[] = []

  constructor(private context: Pick<Context, 'mall' | 'orders' | 'messages'>) {
    // Listening here catches refunds that no case has started, too.
    context.orders.afterRefund.push((order, refund) => this.refunded(order, refund))
  }

  get(id: number): Case {
    return this.all.find((each) => each.id === id) ?? refuse('售后单不存在', 'This request does not exist')
  }

  /** Another user's case is refused like a missing one. */
  own(userId: number, id: number): Case {
    // An id that is not the user's is replaced by 0, so get refuses it with the same words as an
    // unknown id.
    return this.get(this.ofUser(userId).some((each) => each.id === id) ? id : 0)
  }

  ofUser(userId: number): Case[] {
    return this.all.filter(({ order }) => order.userId === userId)
  }

  ofOrder(order: Order): Case[] {
    // Compares the objects themselves, so callers must pass the very order that the case holds,
    // not a copy.
    return this.all.filter((each) => each.order === order)
  }

  /** Goods that have left the seller can be returned or exchanged; anything else only refunded. */
  kindsFor(order: Order, line: BoughtLine): RequestKind[] {
    // A mark means an open or refunded case. Declined and exchanged cases clear it, so the shopper
    // can ask again for the same line.
    if (line.refunded || line.mark || ['grouping', 'refunding', 'refunded'].includes(order.state)) return []
    // Orders with a store have no parcel to look for; they count as handed over once they are to
    // be reviewed or done.
    const collected = order.storeId > 0 && (order.state === 'to review' || order.state === 'done')
    const shipped = order.parcels.some((parcel) => parcel.lineIds.includes(line.id))
    // The order of kinds matters: the request route takes the first if the form names none.
    return order.type === 'goods' && (collected || shipped) ? [RETURN, REFUND_ONLY, EXCHANGE] : [REFUND_ONLY]
  }

  /** What a refund of the line would bring back now. */
  refundOf({ order, line }: OwnLine): number {
    return line.paid + this.context.orders.freightBack(order, [line])
  }

  /**
   * The given fields come last and replace the defaults. The case must be in the list before
   * showOnOrder runs, because that counts the open cases from the list.
   */
  add(fields: NewCase): Case {
    const added: Case = {
      id: this.context.mall.nextId(),
      needsParcel: fields.kind !== REFUND_ONLY,
      note: '',
      pictures: [],
      stage: 'asked',
      courierNumber: '',
      ...fields,
    }
    this.all.unshift(added)
    this.showOnOrder(added)
    return added
  }

  agree(one: Case): void {
    this.expect(one, 'asked')
    if (one.needsParcel)
      this.answer(one, 'to send', w('商家已同意售后申请', 'The seller has agreed'), replies.agreed)
    else this.refund(one)
  }

  decline(one: Case): void {
    this.expect(one, 'asked', 'to send', 'sent')
    this.answer(one, 'refused', w('商家拒绝了售后申请', 'The seller has declined'), replies.refused)
  }

  sendBack(one: Case, courierNumber: string): void {
    // Allowing "sent" lets the shopper correct a number.
    this.expect(one, 'to send', 'sent')
    one.courierNumber = courierNumber
    one.stage = 'sent'
    this.showOnOrder(one)
  }

  /** The goods are back with the seller. */
  receive(one: Case): void {
    this.expect(one, 'sent')
    if (one.kind === EXCHANGE)
      this.answer(one, 'exchanged', w('换货已发出', 'Your replacement is on its way'), replies.exchanged)
    else this.refund(one)
  }

  private expect(one: Case, ...allowed: Stage[]): void {
    if (!allowed.includes(one.stage))
      refuse('售后单当前不能这样处理', 'This cannot be done with the request now')
  }

  private refund({ order, line }: Case): void {
    // The stage is not touched here. The orders report the refund back to refunded below, which
    // closes the case.
    this.context.orders.refund(order, [line.id])
  }

  /** Settles the open cases of refunded lines, also when the seller refunds the whole order unasked. */
  private refunded(order: Order, { lines, freight, score }: Refund): void {
    // One refund can settle several cases, and those already closed keep their answer.
    const settled = this.ofOrder(order).filter((each) => isOpen(each) && lines.includes(each.line))
    settled.forEach((one, index) => {
      // What belongs to no line stands on the first case.
      const own = scoreOf([one.line])
      // The first case gets the freight and the points beyond those of the lines. If two lines
      // have 100 and 50 points and the refund brings 180 points and 800 cents of freight, the
      // first case shows 130 points and 800 cents, the second 50 and 0.
      one.refund = index ? { freight: 0, score: own } : { freight, score: own + score - scoreOf(lines) }
      const cents = one.line.paid + one.refund.freight
      const reply = own ? replies.pointsBack(one.refund.score, cents) : replies.refunded(cents)
      this.answer(one, 'refunded', w('退款已到账', 'Your refund has arrived'), reply)
    })
  }

  /**
   * The stage is set before showOnOrder reads it. The shopper then gets a message that names the
   * item and links to the case.
   */
  private answer(one: Case, stage: Stage, title: Words, reply: Words): void {
    one.stage = stage
    one.reply = reply
    this.showOnOrder(one)
    const { name } = one.line.article
    this.context.messages.send(
      one.order.userId,
      2,
      title,
      w(`${name.zh}：${reply.zh}`, `${name.en}: ${reply.en}`),
      `/pages-account/pages/user_order/order_info/after_service_detail?id=${one.id}`,
    )
  }

  /** Marks the line. An order is "being refunded" while money is asked back for all that is left of it. */
  private showOnOrder(one: Case): void {
    const { order, line, kind, stage } = one
    const { name } = stages[stage]
    const open = w(`${kindNames[kind].zh} · ${name.zh}`, `${kindNames[kind].en} · ${name.en}`)
    // An open case shows kind and stage, such as "Return · Pending", a refunded one just
    // "Refunded". Otherwise the mark is removed.
    line.mark =
      isOpen(one) || stage === 'refunded'
        ? { type: String(kind), name: isOpen(one) ? open : name }
        : undefined

    // Exchanges ask for no money, so they do not count towards a refund of the order.
    const claimed = this.ofOrder(order).filter((each) => isOpen(each) && each.kind !== EXCHANGE)
    const left = order.lines.filter((each) => !each.refunded)
    // With two lines left, one open return is not enough, but a second one makes the order
    // "refunding". The check for zero keeps an order with nothing left from asking again, as 0
    // would equal 0.
    const whole = left.length > 0 && claimed.length === left.length
    // Also runs when no refund of the order was asked for, since any change of a case ends up
    // here.
    if (!whole) this.context.orders.refuseRefund(order)
    else if (order.state !== 'refunding') this.context.orders.askRefund(order)
  }
}
