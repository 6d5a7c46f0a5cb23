/*
 * Builds the selling side of the mall and connects its parts. One set of carts, coupons, stores,
 * payments and orders is created and handed to the checkout and the routes, so they all work on
 * the same state. Each way to sell is a module, and registering it adds its order lists and its
 * checkout routes. Payments reach orders only through the small adapter passed to `payments.add`,
 * which looks an order up, reports a payment back to it and words the reply. The shop is
 * registered before the common routes, in the same way as modules that a caller adds later.
 */
import type { PagePath } from '@/runtime/url'
import type { Catalogue } from '../catalogue/catalogue'
import type { Vouchers } from '../catalogue/vouchers'
import type { Call, Mall } from '../core/mall'
import { yuan } from '../core/money'
import type { Addresses } from '../people/addresses'
import type { Ledger } from '../people/ledger'
import type { Users } from '../people/users'
import { Stores } from '../places/stores'
import { Carts } from './cart'
import { cartRoutes } from './cart-routes'
import { Checkout } from './checkout'
import { checkoutRoutes, moduleCheckoutRoutes } from './checkout-routes'
import { Coupons, giftCardRoutes } from './coupons'
import { anyOrder, inState, Modules, type OrderModule } from './order-modules'
import { OrderRecords } from './order-records'
import { orderHandleRoutes, orderListRoutes } from './order-routes'
import { Orders } from './orders'
import { type Notice, paymentRoutes, Payments } from './payment'

export interface Commerce {
  carts: Carts
  checkout: Checkout
  coupons: Coupons
  orders: Orders
  payments: Payments
  records: OrderRecords
  stores: Stores
  /** Adds a way to sell: its checkout, its orders and their lists. */
  registerModule(module: OrderModule): void
  /** The module whose list shows the orders of this one. */
  listOf(module: string): string
}

const HOME: PagePath = '/pages/index/home/home'

/**
 * `redPacket: 'shopper'` makes `sentRedPacket` read the choice from the request, whereas 'mall'
 * would let `priceOf` take the best one. The name counts too: only 'takeout' selects takeout
 * vouchers, so the shop gets the others. Since `payAs` is not 'score', `toPay` answers with order
 * ids.
 */
const shop: OrderModule = {
  name: 'shop',
  sells: ['shop', 'pintuan', 'seckill', 'flash_sale', 'prorate'],
  checkoutAs: 'order',
  payAs: 'order',
  routes: {
    buy: 'app.order/cart/buy_now',
    create: 'app.order/order/create',
    list: 'app.user_order/order_info/order_list',
    info: 'app.user_order/order_info/order_info',
  },
  pages: {
    goods: '/pages-other/pages/goods/goods_detail/goods_detail',
    list: '/pages-account/pages/user_order/order_info/order_list',
    detail: '/pages-account/pages/user_order/order_info/order_detail',
  },
  parcelSheet: true,
  tabs: {
    0: anyOrder,
    1: inState('unpaid'),
    2: inState('to ship'),
    3: inState('to receive'),
    4: inState('to review'),
  },
  price: 'price',
  memberPrice: true,
  redPacket: 'shopper',
  payMinutes: 30,
}

interface Others {
  catalogue: Catalogue
  users: Users
  addresses: Addresses
  ledger: Ledger
  vouchers: Vouchers
}

/** Carts, checkout, payment and orders, with the shop as the first module. */
export function commerce(mall: Mall, { catalogue, users, addresses, ledger, vouchers }: Others): Commerce {
  const modules = new Modules()
  const coupons = new Coupons(mall, vouchers, catalogue)
  const carts = new Carts(mall, catalogue)
  const stores = new Stores()
  const payments = new Payments(mall, ledger)
  const orders = new Orders(mall, modules, catalogue, coupons, ledger)
  const records = new OrderRecords(orders, modules, catalogue)
  // `Checkout` receives the same instances that the routes below use, so a cart or order changed
  // by one is seen by the other.
  const services = { addresses, carts, catalogue, coupons, ledger, modules, orders, payments, stores, users }
  const checkout = new Checkout(services)

  payments.add({
    find: (id) => {
      const order = orders.all.get(id)
      // The spread makes a copy, so the added `amount` and `isOpen` never land on the stored
      // order. `isOpen` is worked out at each lookup, and an unknown id gives undefined.
      return order && { ...order, amount: order.amounts.total, isOpen: orders.isPayable(order) }
    },
    paid: (id, noticeId) => orders.paid(orders.get(id), noticeId),
    result: orderResult,
  })
  // Overdue orders are cancelled from this hook, so no timer is set up here.
  mall.beforeEach(() => orders.cancelOverdue())

  // One order leads to its detail page by id. Several lead to the list with state 0, which in the
  // shop is the tab for any order. As a function declaration it is hoisted, so the adapter above
  // can already refer to it.
  function orderResult(ids: number[], call: Call, notice: Notice) {
    const paid = ids.map((id) => orders.get(id))
    // The first order stands for all: its module picks the pages, and its id and paid state fill
    // the reply, while the totals are summed over every order. The assertion requires at least one
    // id.
    const order = paid[0]!
    const { pages, payAs, afterPayment, resultByOrder } = modules.get(order.module)
    const url = ids.length === 1 ? pages.detail : pages.list
    const param: Record<string, number> = ids.length === 1 ? { id: order.id } : { state: 0 }
    return {
      ...(resultByOrder && { status: !notice.words }),
      operations: [
        ...(afterPayment && ids.length === 1 && order.paidAt
          ? [{ name: call.say(afterPayment.name), url: afterPayment.url, type: 0, param }]
          : []),
        { name: call.say({ zh: '查看订单', en: 'View order' }), url, type: 0, param },
        { name: call.say({ zh: '继续逛逛', en: 'Go on shopping' }), url: HOME, type: 1 },
      ],
      notice_module: payAs,
      order_info: {
        // What has been closed cannot be paid once more.
        id: order.paidAt || orders.isPayable(order) ? order.id : 0,
        is_paid: order.paidAt ? (1 as const) : (0 as const),
        total_price: yuan(paid.reduce((sum, each) => sum + each.amounts.total, 0)),
        total_score: paid.reduce((sum, each) => sum + each.amounts.score, 0),
        back_url: pages.list,
      },
    }
  }

  // The result is a function, kept so that a module registered at any later time can add its lists
  // over the same orders and records.
  const listRoutes = orderListRoutes(mall, modules, orders, records)
  const registerModule = (module: OrderModule) => {
    modules.add(module)
    listRoutes(module)
    moduleCheckoutRoutes(mall, checkout, module)
  }
  const listOf = (module: string) => modules.listOf(module)
  registerModule(shop)
  cartRoutes(mall, carts, catalogue, modules, checkout, users)
  checkoutRoutes(mall, checkout, coupons, stores)
  giftCardRoutes(mall, coupons)
  paymentRoutes(mall, payments, users)
  orderHandleRoutes(mall, modules, orders, records, carts, catalogue)
  return { carts, checkout, coupons, orders, payments, records, stores, registerModule, listOf }
}
