/*
 * Connects services and packages to the shop's orders. Both kinds are registered as order modules
 * from one shared description, and differ in their pages and in the record shown for an order.
 * BoughtServices turns an order into the things that visits are booked for, and keeps the result
 * so that ids and objects stay the same between requests. At checkout each cart line gains its
 * service texts and loses its voucher fields.
 */
import type { PackageCheckoutLine, PackageOrder, ServiceOrder } from '@/records/services'
import type { Article } from '../../catalogue/catalogue'
import { anyOrder, inState, type OrderModule } from '../../commerce/order-modules'
import type { Order } from '../../commerce/order'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { goodsPage, type Kind, packageService, serviceInfo, servicesIn } from './goods'

/** What visits are booked for: the line of a service order, or one service of a package order. */
export interface BoughtService {
  /**
   * The id of the order line for a service order; for a package, a new id for each service in it,
   * since one line stands for several services.
   */
  id: number
  order: Order
  service: Article
}

export class BoughtServices {
  /**
   * Keyed by the order object itself. Reservations compare a BoughtService by identity, so the
   * same list has to come back every time.
   */
  private byOrder = new Map<Order, BoughtService[]>()

  constructor(private context: Pick<Context, 'mall' | 'catalogue'>) {}

  /** The services of a package get their ids when they are first asked for. */
  of(order: Order): BoughtService[] {
    const { mall, catalogue } = this.context
    // A package line opens into its services: an order for 1652 gives two entries, for 1604 and
    // 1601. Asking again must not draw new ids, or ids already sent to the client would no longer
    // be found.
    const bought =
      this.byOrder.get(order) ??
      order.lines.flatMap(({ id, article }) =>
        article.source === 'service'
          ? [{ id, order, service: article }]
          : servicesIn(catalogue, article).map((service) => ({ id: mall.nextId(), order, service })),
      )
    this.byOrder.set(order, bought)
    return bought
  }
}

/** The rest of what the shop offers is about parcels, coupons and the cart. */
const OPERATIONS = ['cancel', 'pay', 'comment']

const bookTip = w('请预约到店时间', 'Book a time for your visit')

/** The button also leads to past visits, so it stays after the last one. */
const showsBooking = (order: Order) => (inState('to receive', 'to review', 'done')(order) ? 1 : 0)

export function registerOrders(
  { catalogue, records, stores, registerModule }: Context,
  bought: BoughtServices,
): void {
  // Common to both kinds. The booking button and its id go on the line only for a single service;
  // a package has one button for the order, and its services are listed with their own ids by
  // packageRecord.
  function record(order: Order, call: Call): Partial<ServiceOrder> {
    return {
      ...(order.state === 'to receive' ? { status_tip: call.say(bookTip) } : {}),
      seller_store: stores
        .of(order.sellerId)
        .filter((store) => !store.closed)
        .map(({ id, name }) => ({ id, name: call.say(name) })),
      order_goods: order.lines.map((line) => ({
        ...records.line(line, call),
        service_info: serviceInfo(call, line.article),
        ...(order.module === 'service'
          ? { btn_service: showsBooking(order), service_order_goods_id: line.id }
          : {}),
      })),
    }
  }

  // Calling bought.of here is often what gives the services their ids, which the client sends back
  // when it books a visit.
  const packageRecord = (order: Order, call: Call): Partial<PackageOrder> => ({
    ...record(order, call),
    btn_service: showsBooking(order),
    service_package_order_goods: bought.of(order).map(({ id, service }) => {
      const { goods_id, image, name, price } = packageService(call, service)
      return { id, goods_id, sub_goods_image: image, sub_goods_name: name, sub_price: price }
    }),
  })

  // All that the two kinds have in common; each registration adds its pages and its record.
  const shared = (kind: Kind): Omit<OrderModule, 'pages'> => ({
    name: kind,
    // Both kinds share one checkout: what was chosen last is in it.
    checkoutAs: 'service',
    payAs: 'service',
    routes: {
      buy: `app.${kind}_order/cart/buy_now`,
      cart: `app.${kind}_order/cart/cart_list`,
      create: `app.${kind}_order/order/create`,
      list: `app.${kind}_order/order_info/order_list`,
      info: `app.${kind}_order/order_info/order_info`,
    },
    byAppointment: true,
    tabs: { 0: anyOrder, 1: inState('unpaid'), 3: inState('to receive'), 4: inState('to review') },
    price: 'price',
    memberPrice: true,
    redPacket: 'none',
    payMinutes: 30,

    // Limited to one because the count of visits left goes by the terms of the service and does
    // not multiply them by a quantity.
    beforeBuy: (_, { num }) => (num === 1 ? {} : refuse('每次限购一份', 'One at a time, please')),
    // Changes the cart in place and returns the same object. It expects data to be set and every
    // line to name an article that the catalogue still has.
    checkoutCart(cart, call) {
      const lines: PackageCheckoutLine[] = cart.data!.flatMap((group) =>
        group.items.flatMap((goods) => goods.items),
      )
      for (const line of lines) {
        const article = catalogue.article(Number(line.goods_id))!
        const included = servicesIn(catalogue, article).map((service) => packageService(call, service))
        line.service_info = serviceInfo(call, article)
        // Set only for packages: servicesIn gives an empty list for a single service, and the
        // field then stays absent.
        if (included.length) line.service_goods = included
      }
      // Vouchers can hang on a shop's group and on the items within it, so both levels are
      // cleared.
      for (const place of cart.data!.flatMap((group) => [group, ...group.items])) {
        delete place.voucher_list
        delete place.default_voucher
        delete place.voucher_count
      }
      return cart
    },
    // Narrows the usual buttons and adds none, so the order's state still decides which of the
    // three appear.
    operations: (_, usual) => usual.filter(({ btn }) => OPERATIONS.includes(btn)),
  })

  registerModule({
    ...shared('service'),
    pages: {
      goods: goodsPage('service'),
      list: '/service/pages/service_order/service_order/order_list',
      detail: '/service/pages/service_order/service_order/order_detail',
    },
    record,
  })
  registerModule({
    ...shared('service_package'),
    pages: {
      goods: goodsPage('service_package'),
      list: '/service/pages/service_package_order/service_package_order/order_list',
      detail: '/service/pages/service_package_order/service_package_order/order_detail',
    },
    record: packageRecord,
  })
}
