/*
 * Keeps payments to stores in memory and moves each from unpaid to paid or closed. `add` takes the
 * points out of the ledger at once, and `close` puts them back if the order ends unpaid. Overdue
 * orders change state only when `closeOverdue` is called, as no timer runs here. Deleted orders
 * stay in `all` and are merely hidden from `listed` and `own`.
 */
import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { yuan } from '../../core/money'
import { dayText } from '../../core/wire'
import type { Store } from '../../places/stores'

export interface CashOrder {
  id: number
  sn: string
  userId: number
  store: Store
  /** In cents, before points. */
  amount: number
  /** One point pays one cent. */
  points: number
  memo: string
  createdAt: number
  state: 'unpaid' | 'paid' | 'closed'
  paidAt: number
  method?: Words
  noticeId: number
  /** The shopper has taken it off their list. */
  deleted: boolean
}

const PAY_MS = 30 * 60_000

/**
 * What is left to pay in cents: 5000 with 300 points leaves 4700.
 */
export const moneyOf = (order: CashOrder): number => order.amount - order.points

/** Payments to stores. An order holds its points until it is paid, overdue or deleted. */
export class CashOrders {
  readonly all = new Map<number, CashOrder>()

  constructor(private context: Pick<Context, 'mall' | 'ledger' | 'messages' | 'payments'>) {}

  /** The whole points that could pay for an amount. */
  pointsOffer(userId: number, amount: number): number {
    // With 120.7 points, an amount of 500 can use 120 and an amount of 100 only 100.
    return Math.min(amount, Math.floor(this.context.ledger.amount(userId, 'points')))
  }

  add(
    fields: Pick<CashOrder, 'userId' | 'store' | 'amount' | 'points' | 'memo'>,
    createdAt = this.context.mall.now(),
  ): CashOrder {
    const id = this.context.mall.nextId()
    // The day's digits, then the id filled up to eight places: 42 ends in 00000042.
    const sn = dayText(createdAt).replaceAll('-', '') + String(id).padStart(8, '0')
    const order: CashOrder = {
      ...fields,
      id,
      sn,
      createdAt,
      state: 'unpaid',
      paidAt: 0,
      noticeId: 0,
      deleted: false,
    }
    if (order.points) {
      this.context.ledger.add(
        order.userId,
        'points',
        -order.points,
        w(`买单 ${sn} 使用积分`, `Points for payment ${sn}`),
      )
    }
    this.all.set(id, order)
    return order
  }

  paid(order: CashOrder, noticeId: number): void {
    const { mall, payments, messages } = this.context
    // A notice without a method counts as paid with points.
    const { method = w('积分支付', 'Points') } = payments.notice(order.userId, noticeId)
    Object.assign(order, { state: 'paid', paidAt: mall.now(), method, noticeId })
    const { name } = order.store
    // The message names the full amount, including the part paid with points.
    const sum = `¥${yuan(order.amount)}`
    messages.send(
      order.userId,
      2,
      w('买单成功', 'Your store payment went through'),
      w(`你在${name.zh}消费 ${sum}。`, `You spent ${sum} at ${name.en}.`),
      `/pages-account/pages/cash_order/order_info/order_detail?id=${order.id}`,
    )
  }

  closeOverdue(): void {
    // An order is overdue from exactly 30 minutes on.
    for (const order of this.all.values())
      if (order.state === 'unpaid' && order.createdAt + PAY_MS <= this.context.mall.now()) this.close(order)
  }

  /**
   * For unpaid orders only, as both callers check; closing one twice would return its points
   * twice.
   */
  private close(order: CashOrder): void {
    const words = w(`买单 ${order.sn} 退回积分`, `Points back from payment ${order.sn}`)
    if (order.points) this.context.ledger.add(order.userId, 'points', order.points, words)
    order.state = 'closed'
  }

  delete(order: CashOrder): void {
    if (order.state === 'unpaid') this.close(order)
    order.deleted = true
  }

  /** The user's list, the newest first. */
  listed(userId: number): CashOrder[] {
    // The id settles the order of payments made in the same millisecond.
    return [...this.all.values()]
      .filter((order) => order.userId === userId && !order.deleted)
      .sort((a, b) => b.createdAt - a.createdAt || b.id - a.id)
  }

  own(userId: number, id: number): CashOrder {
    const order = this.all.get(id)
    // Another user's order gets the same answer as a missing one.
    return order?.userId === userId && !order.deleted
      ? order
      : refuse('订单不存在', 'This order does not exist')
  }
}
