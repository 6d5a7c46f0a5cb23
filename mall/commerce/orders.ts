/*
 * Keeps the orders in memory and moves them through their states, with stock, coupons, points and
 * balance kept in step. `add` takes what an order uses; `paid` leads through `fulfil`, at once or
 * after `grouped`, to shipping, receipt and review. `cancel` and a refund of the last lines both
 * end in `close`, which gives back what was taken. Modules steer this through their hooks, and
 * other code follows it through `afterStep` and `afterRefund`, whose listeners run synchronously.
 */
import type { Article, Catalogue } from '../catalogue/catalogue'
import { type Mall, randomText, refuse } from '../core/mall'
import { share } from '../core/money'
import type { PageLink } from '../core/wire'
import type { Ledger } from '../people/ledger'
import type { Coupons } from './coupons'
import { Logistics, type Parcel } from './logistics'
import { type BoughtLine, type NewOrder, type Order, type OrderStep, type Refund, scoreOf } from './order'
import type { Modules } from './order-modules'

/** The orders of all modules and what happens to them. */
export class Orders {
  readonly all = new Map<number, Order>()
  readonly afterStep: ((order: Order, step: OrderStep) => void)[] = []
  /**
   * The orders that `cancelOverdue` has to walk: `add` puts them in, `paid` and `close` take them
   * out.
   */
  private unpaid = new Set<Order>()
  /** Which open orders a voucher or red packet pays for. */
  private spent = new Map<number, Set<Order>>()
  readonly logistics: Logistics
  /** Modules hear of refunds here. */
  readonly afterRefund: ((order: Order, refund: Refund) => void)[] = []

  constructor(
    private mall: Mall,
    private modules: Modules,
    private catalogue: Catalogue,
    private coupons: Coupons,
    private ledger: Ledger,
  ) {
    this.logistics = new Logistics(mall)
  }

  get(id: number): Order {
    return this.all.get(id) ?? refuse('订单不存在', 'This order does not exist')
  }

  /** An order of that user; another user's order is refused like a missing one. */
  own(userId: number, id: number): Order {
    const order = this.all.get(id)
    return order?.userId === userId ? order : refuse('订单不存在', 'This order does not exist')
  }

  ofUser(userId: number): Order[] {
    return [...this.all.values()].filter((order) => order.userId === userId)
  }

  /** The order's page in the app. */
  link(order: Order): PageLink {
    return `${this.modules.get(order.module).pages.detail}?id=${order.id}`
  }

  isByAppointment(order: Order): boolean {
    return Boolean(this.modules.get(order.module).byAppointment)
  }

  private announce(order: Order, step: OrderStep): void {
    for (const listener of this.afterStep) listener(order, step)
  }

  /**
   * Mirrors the test in `cancelOverdue`: at the very moment of the deadline an order can no longer
   * be paid and is due for cancelling.
   */
  isPayable(order: Order): boolean {
    return order.state === 'unpaid' && order.payBefore > this.mall.now()
  }

  /** Takes stock, coupons and points for the order. Validate first: nothing here may refuse halfway. */
  add({ lines, holdings, ...order }: NewOrder): Order {
    const now = this.mall.now()
    const module = this.modules.get(order.module)
    const id = this.mall.nextId()
    // Each gift card pays for one piece: 3 pieces at 5000 with one card and a voucher of 1000
    // weigh 2 × 5000 − 1000 = 9000.
    const values = lines.map((line) => line.price * (line.num - line.giftCards.length) - line.voucher)
    // The lines' `paid` leaves freight out. Capping freight at the total keeps the shared amount
    // from going negative when discounts eat into it: a total of 800 with freight of 1000 shares
    // 0.
    const paid = share(order.amounts.total - Math.min(order.amounts.freight, order.amounts.total), values)
    const added: Order = {
      ...order,
      id,
      // No date in the number: sample orders are dated back after they are placed.
      sn: `61830472${String(id).padStart(8, '0')}`,
      state: 'unpaid',
      lines: lines.map((line, i) => ({
        ...line,
        id: this.mall.nextId(),
        paid: paid[i]!,
        keys: [],
        reviewed: false,
        refunded: false,
      })),
      createdAt: now,
      payBefore: now + module.payMinutes * 60_000,
      paidAt: 0,
      noticeId: 0,
      parcels: [],
    }
    const words = { zh: `订单 ${added.sn} 使用积分`, en: `Points for order ${added.sn}` }
    // One entry covers the points spent in place of money and the points that the goods cost;
    // `cancel` gives back the same sum.
    const points = added.amounts.points + added.amounts.score
    if (points > 0) this.ledger.add(added.userId, 'points', -points, words)
    for (const line of added.lines) {
      this.catalogue.take(line.article.id, line.spec, line.num)
      this.moveOffer(added, line, -line.num)
      for (const sn of line.giftCards) this.coupons.giftCard(sn)!.used = true
    }
    // Several orders can share one voucher or red packet, so each joins the holding's set and
    // `close` frees the holding with the last of them.
    for (const holding of holdings) {
      this.coupons.vouchers.holding(holding)!.state = 'used'
      this.spent.set(holding, (this.spent.get(holding) ?? new Set()).add(added))
    }
    this.all.set(id, added)
    this.unpaid.add(added)
    return added
  }

  paid(order: Order, noticeId: number): void {
    this.unpaid.delete(order)
    order.paidAt = this.mall.now()
    order.noticeId = noticeId
    // Listeners run while the state is still `unpaid`, with `paidAt` and `noticeId` already set.
    this.announce(order, 'paid')
    const module = this.modules.get(order.module)
    if (!module.joinGroup) return this.fulfil(order)
    // Set before `joinGroup`, which may find the group full and call `grouped` at once; set
    // afterwards, it would overwrite the state from `fulfil`.
    order.state = 'grouping'
    module.joinGroup(order)
  }

  /** The order's group is full, so the seller can go ahead. */
  grouped(order: Order): void {
    this.fulfil(order)
    this.announce(order, 'grouped')
  }

  private fulfil(order: Order): void {
    // Services and pickups skip shipping. Virtual goods get one key for each piece and pass
    // through `arrived` to `to review`. The module's `paid` hook comes last, so its state wins.
    order.state = order.type === 'service' || order.storeId ? 'to receive' : 'to ship'
    if (order.type === 'virtual') {
      for (const line of order.lines) {
        line.keys = Array.from({ length: line.num }, () => randomText().slice(0, 16).toUpperCase())
      }
      this.arrived(order)
    }
    order.state = this.modules.get(order.module).paid?.(order) ?? order.state
  }

  /** Cancels an unpaid order and gives back all that it took. */
  cancel(order: Order): void {
    if (order.state !== 'unpaid') refuse('订单当前状态不能取消', 'This order can no longer be cancelled')
    this.returnPoints(order, order.amounts.points + order.amounts.score)
    this.close(order, 'cancelled')
    this.announce(order, 'cancelled')
  }

  passDeadline(order: Order): void {
    order.payBefore = this.mall.now()
    this.cancelOverdue()
  }

  /** Cancels what was not paid in time. Runs before every request. */
  cancelOverdue(): void {
    // `cancel` removes the order from this set while it is being walked, which a JavaScript `Set`
    // allows.
    for (const order of this.unpaid) if (order.payBefore <= this.mall.now()) this.cancel(order)
  }

  /** Ships the given lines, or all unshipped ones, in one parcel. */
  ship(order: Order, lineIds?: number[]): Parcel {
    if (order.state !== 'to ship') refuse('订单当前不能发货', 'This order cannot be shipped now')
    const left = this.unsent(order)
    const now = lineIds ? left.filter((id) => lineIds.includes(id)) : left
    if (now.length === 0) refuse('没有可发货的商品', 'There is nothing to send')
    const parcel = this.logistics.send(now)
    parcel.courier = this.modules.get(order.module).courier ?? parcel.courier
    order.parcels.push(parcel)
    if (now.length === left.length) order.state = 'to receive'
    this.announce(order, 'shipped')
    return parcel
  }

  private unsent(order: Order): number[] {
    const sent = new Set(order.parcels.flatMap((parcel) => parcel.lineIds))
    return order.lines.filter((line) => !line.refunded && !sent.has(line.id)).map((line) => line.id)
  }

  /** Marks one parcel, or all of them, as received. */
  receive(order: Order, parcel?: Parcel): void {
    // A single parcel can be confirmed while other lines are still to be shipped; without one, the
    // whole order has to be in `to receive`.
    if (parcel ? parcel.receivedAt > 0 : order.state !== 'to receive') {
      refuse('订单当前不能确认收货', 'There is nothing to confirm')
    }
    // `||=` keeps the time of parcels that were received earlier.
    for (const each of parcel ? [parcel] : order.parcels) each.receivedAt ||= this.mall.now()
    // The order arrives only once everything is sent and received. Without parcels, as for pickups
    // and services, the `some` test is false and it arrives at once.
    if (order.state !== 'to receive' || order.parcels.some((each) => !each.receivedAt)) return
    this.arrived(order)
    this.announce(order, 'received')
  }

  private arrived(order: Order): void {
    order.state = 'to review'
    this.coupons.reward(order.userId, order.sellerId, order.amounts.total)
  }

  reviewed(order: Order, lineId: number): void {
    const line = order.lines.find((l) => l.id === lineId)
    if (!line || line.reviewed || line.refunded || order.state !== 'to review')
      refuse('该商品不能评价', 'You cannot comment on this')
    line.reviewed = true
    // Refunded lines cannot be commented on, so they must not hold the order open.
    if (order.lines.every((l) => l.reviewed || l.refunded)) order.state = 'done'
  }

  /** The freight that a refund of these lines brings back: with the last of an order that never left. */
  freightBack(order: Order, lines: BoughtLine[]): number {
    if (order.parcels.length || order.lines.some((line) => !line.refunded && !lines.includes(line))) return 0
    // `paid` excludes freight, so what remains of the total was paid for freight: 9500 less lines
    // of 6000 and 3000 gives 500.
    return order.amounts.total - order.lines.reduce((sum, line) => sum + line.paid, 0)
  }

  /** Refunds lines, or the whole order, to the shopper's balance. */
  refund(order: Order, lineIds = order.lines.map((line) => line.id)): number {
    const lines = order.lines.filter((line) => lineIds.includes(line.id) && !line.refunded)
    if (!order.paidAt || lines.length === 0) refuse('订单当前不能退款', 'There is nothing to refund')
    const whole = order.lines.every((line) => line.refunded || lines.includes(line))
    const freight = this.freightBack(order, lines)
    const amount = lines.reduce((sum, line) => sum + line.paid, 0) + freight
    // Points spent in place of money come back only with the last line. Two pieces at 10 points
    // give back 20, and 50 spent points make it 70 when no other line remains.
    const score = scoreOf(lines) + (whole ? order.amounts.points : 0)
    const words = { zh: `订单 ${order.sn} 退款`, en: `Refund of order ${order.sn}` }
    if (amount > 0) this.ledger.add(order.userId, 'balance', amount, words)
    this.returnPoints(order, score)
    // Marked before the state checks below, since `unsent` and the move to `done` both pass over
    // refunded lines.
    for (const line of lines) line.refunded = true
    // What is left of the order goes on from the state that it had before the request.
    this.refuseRefund(order)
    // Passing `lines` gives back just what this refund covers; lines refunded earlier have already
    // returned their stock and gift cards.
    if (whole) this.close(order, 'refunded', lines)
    else for (const line of lines) this.giveBack(order, line)
    // When the last unsent line is refunded, nothing is left to ship, so the order must move on
    // here because `ship` would refuse it.
    if (order.state === 'to ship' && this.unsent(order).length === 0) order.state = 'to receive'
    if (order.state === 'to review' && order.lines.every((l) => l.reviewed || l.refunded))
      order.state = 'done'
    for (const listener of this.afterRefund) listener(order, { lines, freight, score })
    return amount
  }

  /** Requests a refund of the whole order; `refund` grants it, `refuseRefund` restores the state. */
  askRefund(order: Order): void {
    if (!order.paidAt || order.state === 'refunding' || order.state === 'refunded') {
      refuse('订单当前不能退款', 'There is nothing to refund')
    }
    order.stateBefore = order.state
    order.state = 'refunding'
  }

  refuseRefund(order: Order): void {
    // Does nothing outside `refunding`, so `refund` can call it whether or not a request was made.
    if (order.state === 'refunding') order.state = order.stateBefore ?? 'to ship'
  }

  /** The seller declines to refund the whole order, and the shopper is told. */
  declineRefund(order: Order): void {
    if (order.state !== 'refunding') return
    this.refuseRefund(order)
    this.announce(order, 'refund declined')
  }

  private close(order: Order, state: 'cancelled' | 'refunded', lines = order.lines): void {
    this.unpaid.delete(order)
    order.state = state
    for (const line of lines) this.giveBack(order, line)
    // Skips holdings that this order does not use and those that another order still uses. When A
    // and B share one, closing A leaves it used and closing B frees it.
    for (const [holding, orders] of this.spent) {
      if (!orders.delete(order) || orders.size > 0) continue
      this.coupons.vouchers.holding(holding)!.state = 'unused'
      this.spent.delete(holding)
    }
    this.modules.get(order.module).closed?.(order)
  }

  private returnPoints(order: Order, points: number): void {
    const words = { zh: `订单 ${order.sn} 退回积分`, en: `Points back from order ${order.sn}` }
    if (points > 0) this.ledger.add(order.userId, 'points', points, words)
  }

  private giveBack(order: Order, line: BoughtLine): void {
    this.catalogue.giveBack(line.article.id, line.spec, line.num)
    this.moveOffer(order, line, line.num)
    for (const sn of line.giftCards) this.coupons.giftCard(sn)!.used = false
  }

  /**
   * A negative `num` takes and a positive one gives back. An SKU whose `offerStock` is undefined
   * has no separate stock to move, but one at 0 is still counted; modules that sell at `price`
   * leave it alone.
   */
  private moveOffer(order: Order, line: { article: Article; spec: string }, num: number): void {
    const sku = this.catalogue.sku(line.article.id, line.spec)
    if (sku?.offerStock !== undefined && this.modules.get(order.module).price === 'offerPrice')
      sku.offerStock += num
  }
}
