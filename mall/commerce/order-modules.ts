import type { CheckoutCart, CheckoutField, CheckoutTotals, CreateReply, OrderField } from '@/records/checkout'
import type { OrderDetail, OrderList, OrderOperation, OrderRecord } from '@/records/orders'
import type { RouteFor, RouteName } from '@/records/routes'
import type { PagePath } from '@/runtime/url'
import type { Article, Sku, Source } from '../catalogue/catalogue'
import { type Call, type CallOf, refuse, type Words } from '../core/mall'
import type { Order, OrderState } from './order'

/** What was chosen to be bought. */
export interface ChosenLine {
  article: Article
  sku: Sku
  num: number
}

/** A way to sell. The shop, group buying, the points mall and the others differ in nothing but this record. */
export interface OrderModule {
  name: string
  /** The kinds of goods that it sells; `name` when absent. */
  sells?: Source[]
  /** What the order confirmation sends as `module`; modules that share a name share the chosen lines. */
  checkoutAs: string
  /** What the cashier sends as `module`. */
  payAs: string
  /** Orders the lines chosen in the named module, having no cart or "buy now" of its own. */
  linesOf?: string
  /** What cart requests send as `type` for its own cart. */
  cartType?: string
  routes: {
    /** Chooses one SKU for the checkout at once. */
    buy?: RouteFor<Record<never, never>>
    cart?: RouteFor<CheckoutCart>
    totals?: RouteFor<CheckoutTotals>
    create: RouteFor<CreateReply>
    list?: RouteFor<OrderList>
    info?: RouteFor<OrderDetail>
  }
  pages: { goods: PagePath; list: PagePath; detail: PagePath }
  /** Shown beside the seller's name in lists. */
  tag?: { name: Words; color: string }
  /** Its list shows parcels in a sheet of its own instead of the logistics page. */
  parcelSheet?: boolean
  /** Its services are booked, so its orders have no freight and get no coupon to show at the store. */
  byAppointment?: boolean
  /** Tab code -> the orders under it. */
  tabs: Record<string, (order: Order) => boolean>
  /** `offerPrice` also sells from the offer's own stock. */
  price: 'price' | 'offerPrice'
  /** Members pay their own price. */
  memberPrice: boolean
  /** Who chooses the red packet: the shopper, or the mall the best one. */
  redPacket: 'shopper' | 'mall' | 'none'
  payMinutes: number
  /** Freight in cents for goods of that value; the mall's usual freight when absent. */
  freight?: (goods: number, sellerId: number) => number
  /** Who carries its parcels, in place of the usual courier. */
  courier?: Words
  /** Follows the message that a line is out of stock. */
  stockAdvice?: Words

  /** May refuse a line before it is chosen; the result is passed to later hooks as `kept`. */
  beforeBuy?(call: CallOf<RouteName>, line: ChosenLine): Record<string, unknown>
  /** Changes what the order confirmation shows. */
  checkoutCart?(cart: CheckoutCart, call: Call<CheckoutField>, kept: Record<string, unknown>): CheckoutCart
  /** May refuse an order before anything is taken for it. */
  beforeCreate?(call: Call<OrderField>, lines: ChosenLine[], kept: Record<string, unknown>): void
  created?(order: Order, call: Call<OrderField>, kept: Record<string, unknown>): void
  /** Paid orders are held as `grouping` until the module calls `orders.grouped` or refunds them. */
  joinGroup?(order: Order): void
  /** A page that the payment result offers first; it opens with the order's id. */
  afterPayment?: { name: Words; url: PagePath }
  /** Its result page reads `is_paid` of the order; `status` says there that nothing is wrong. */
  resultByOrder?: boolean
  /** The state of a paid order, when it is not the usual one. */
  paid?(order: Order): OrderState | undefined
  /** The order was cancelled or refunded. */
  closed?(order: Order): void
  operations?(order: Order, usual: OrderOperation[], call: Call, place: 'list' | 'detail'): OrderOperation[]
  /** Adds the module's own fields to an order's record: declare it as giving `Partial<GroupOrder>` or the like. */
  record?(order: Order, call: Call): Partial<OrderRecord>
}

export function inState(...states: OrderState[]): (order: Order) => boolean {
  return (order) => states.includes(order.state)
}

export const anyOrder = (): boolean => true

export class Modules {
  private all = new Map<string, OrderModule>()

  add(module: OrderModule): void {
    this.all.set(module.name, module)
  }

  get(name: string): OrderModule {
    return this.all.get(name) ?? refuse('暂不支持该类订单', 'This kind of order is not available')
  }

  /** The module of that checkout name when it orders the lines of another one. */
  borrower(checkoutName: string): OrderModule | undefined {
    return [...this.all.values()].find((module) => module.linesOf && module.checkoutAs === checkoutName)
  }

  /** The module whose chosen lines this one orders: mostly its own. */
  lenderOf(module: OrderModule): OrderModule {
    return module.linesOf ? this.get(module.linesOf) : module
  }

  /** The module whose list shows the orders of this one. */
  listOf(name: string): string {
    const module = this.get(name)
    return module.routes.list ? name : (module.linesOf ?? name)
  }

  byCart(type: string): OrderModule {
    return type
      ? ([...this.all.values()].find((m) => m.cartType === type) ?? this.get(type))
      : this.get('shop')
  }

  sells(module: OrderModule, article: Article): boolean {
    return (module.sells ?? [module.name]).includes(article.source)
  }
}
