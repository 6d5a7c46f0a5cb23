import type { BoughtLine, Order } from '../../commerce/order'
import type { Orders } from '../../commerce/orders'
import { type Mall, refuse } from '../../core/mall'

export interface IssuedCoupon {
  id: number
  sn: string
  order: Order
  /** A consumption coupon stands for one unit of this line; a pickup coupon has none and covers the order. */
  line?: BoughtLine
  /** In ms; 0 for none. */
  ends: number
  redeemed: boolean
}

const CONSUMPTION_DAYS = 90

/** The coupons of paid orders that are used or collected at a store. Their state follows their order. */
export class OrderCoupons {
  private byOrder = new Map<Order, IssuedCoupon[]>()

  constructor(
    private mall: Mall,
    private orders: Orders,
  ) {}

  /** Newest first. An order gets its coupons when they are first looked for. */
  all(): IssuedCoupon[] {
    return [...this.orders.all.values()]
      .filter(
        (order) =>
          (order.type === 'service' || order.storeId) &&
          !this.orders.isByAppointment(order) &&
          order.paidAt &&
          !['grouping', 'to ship'].includes(order.state),
      )
      .sort((a, b) => b.paidAt - a.paidAt)
      .flatMap((order) => this.byOrder.get(order) ?? this.issue(order))
  }

  stateOf({ order, line, ends, redeemed }: IssuedCoupon): 'unused' | 'used' | 'void' {
    if (order.state === 'refunded' || line?.refunded) return 'void'
    const state = order.state === 'refunding' ? order.stateBefore : order.state
    if (redeemed || state === 'to review' || state === 'done') return 'used'
    return ends && ends < this.mall.now() ? 'void' : 'unused'
  }

  /** The order is complete once its last coupon is redeemed. */
  redeem(sn: string): void {
    const coupon = this.all().find((one) => one.sn === sn) ?? refuse('核销码不存在', 'There is no such code')
    const { order } = coupon
    if (this.stateOf(coupon) !== 'unused') refuse('该券已使用或已作废', 'This coupon is used or void')
    if (order.state !== 'to receive') refuse('订单当前不能核销', 'Its order cannot be handed over now')
    coupon.redeemed = true
    if (this.byOrder.get(order)!.every((one) => this.stateOf(one) !== 'unused')) this.orders.receive(order)
  }

  private issue(order: Order): IssuedCoupon[] {
    const coupon = (line?: BoughtLine): IssuedCoupon => {
      const id = this.mall.nextId()
      const sn = `${Math.floor(100_000 + Math.random() * 900_000)}${id}`
      const ends = line ? order.paidAt + CONSUMPTION_DAYS * 24 * 3_600_000 : 0
      return { id, sn, order, line, ends, redeemed: false }
    }
    const coupons = order.storeId
      ? [coupon()]
      : order.lines.flatMap((line) => Array.from({ length: line.num }, () => coupon(line)))
    this.byOrder.set(order, coupons)
    return coupons
  }
}
