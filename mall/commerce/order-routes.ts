/*
 * Registers the routes through which shoppers list, open and act on their orders.
 * `orderListRoutes` returns a function that adds the list and detail routes of the module it is
 * given, with one snapshot store behind all the lists; `orderHandleRoutes` adds the actions that
 * are the same for all modules. The routes find an order with `orders.own` or among
 * `orders.ofUser`, so another user's order is out of reach, and then leave the state changes to
 * `Orders`.
 */
import type { OrderList, OrderListField } from '@/records/orders'
import type { Catalogue } from '../catalogue/catalogue'
import { type Call, type Mall, refuse } from '../core/mall'
import { paged } from '../core/wire'
import { checkEmail } from '../people/users'
import type { Carts } from './cart'
import type { Modules, OrderModule } from './order-modules'
import type { OrderRecords } from './order-records'
import type { Order } from './order'
import type { Orders } from './orders'

const types = ['goods', 'virtual', 'service'] as const

const PER_PAGE = 10
const MOST_SNAPSHOTS = 500

/**
 * Keeps paging stable: page 1 takes a snapshot of the ids and later pages continue in it, without the orders
 * that have gone since. New or removed orders then neither repeat a row nor hide one.
 */
class ListSnapshots {
  private snapshots = new Map<string, number[]>()

  /**
   * Page 1, or a list with no snapshot, starts from `now`. On later pages, ids before the page's
   * start stay even when gone, so the offset holds; from there on, gone ids drop out. With ids 30
   * down to 1 and 18 gone, page 2 still starts at 20 and goes on with 19 and 17.
   */
  ids(name: string, page: number, now: number[]): number[] {
    const known = page > 1 ? this.snapshots.get(name) : undefined
    const left = new Set(now)
    const ids = known?.filter((id, i) => i < (page - 1) * PER_PAGE || left.has(id)) ?? now
    // Deleting before setting moves the list to the end of the map, so the first key, which is
    // dropped beyond 500 lists, is the one unused for longest.
    this.snapshots.delete(name)
    this.snapshots.set(name, ids)
    if (this.snapshots.size > MOST_SNAPSHOTS) this.snapshots.delete(this.snapshots.keys().next().value!)
    return ids
  }
}

/** The list and detail routes of a module. */
export function orderListRoutes(
  mall: Mall,
  modules: Modules,
  orders: Orders,
  records: OrderRecords,
): (m: OrderModule) => void {
  const still = new ListSnapshots()

  function list(call: Call<OrderListField>, module: OrderModule): OrderList {
    const tab = call.text('type') || '0'
    const type = call.text('order_type')
    // An unknown tab code gives an empty list, not an error.
    const inTab = module.tabs[tab] ?? (() => false)
    // Goes by `listOf`, so orders of a module without a list of its own show up under the module
    // whose lines it orders.
    const own = orders.ofUser(call.user).filter((order) => modules.listOf(order.module) === module.name)
    const ofType = (order: Order) => !type || order.type === type
    const page = call.page()
    const name = [call.user, call.text('sess_id'), module.name, tab, type].join('/')
    const newestFirst = own
      .filter((order) => ofType(order) && inTab(order))
      .map((order) => order.id)
      .reverse()
    const rows = paged(still.ids(name, page, newestFirst), page, PER_PAGE)
    const data = { ...rows, data: rows.data.map((id) => records.record(orders.get(id), call, 'list')) }
    if (!call.number('total')) return { data }
    // The tab counts respect the `order_type` filter, while the counts by kind cover all of the
    // user's orders in this module's list.
    const total = Object.fromEntries([
      ...Object.entries(module.tabs).map(([code, fits]) => [
        code,
        own.filter((o) => ofType(o) && fits(o)).length,
      ]),
      ...types.map((kind) => [kind, own.filter((order) => order.type === kind).length]),
    ]) as Record<string, number>
    return { data, total }
  }

  return (module) => {
    if (module.routes.list) mall.on(module.routes.list, (call) => list(call, module))
    if (module.routes.info) {
      mall.on(module.routes.info, (call) => ({
        data: records.record(orders.own(call.user, call.number('id')), call, 'detail'),
      }))
    }
  }
}

/** What shoppers do with their orders, whatever the module. */
export function orderHandleRoutes(
  mall: Mall,
  modules: Modules,
  orders: Orders,
  records: OrderRecords,
  carts: Carts,
  catalogue: Catalogue,
): void {
  mall.on('app.user_order/order_handle/logistics', (call) => ({
    data: records.parcels(orders.own(call.user, call.number('id')), call),
  }))

  mall.on('app.user_order/order_handle/do_delivery_verify', (call) => {
    const parcelId = call.number('delivery_notice_id')
    const lineIds = Object.keys(call.record('order_goods_id')).map(Number)
    // Without an order id, the order is searched for among the user's own by parcel or by line.
    const order = call.number('id')
      ? orders.own(call.user, call.number('id'))
      : orders
          .ofUser(call.user)
          .find(
            (o) =>
              o.parcels.some((p) => p.id === parcelId) || o.lines.some((line) => lineIds.includes(line.id)),
          )
    if (!order) refuse('订单不存在', 'This order does not exist')
    // A request with just the order's id, as the order's confirm button sends, matches no parcel,
    // and `receive` then confirms them all.
    const parcel = order.parcels.find(
      (p) => p.id === parcelId || p.lineIds.some((id) => lineIds.includes(id)),
    )
    // Pickups and vouchers are confirmed at the store, not in the app.
    if (order.parcels.length === 0) refuse('商品尚未发出', 'Nothing has been sent yet')
    orders.receive(order, parcel)
    call.tell('收货成功', 'Receipt confirmed')
    return {}
  })

  mall.on('app.user_order/order_handle/cancel', (call) => {
    orders.cancel(orders.own(call.user, call.number('id')))
    call.tell('订单已取消', 'Your order has been cancelled')
    return {}
  })

  mall.on('app.user_order/order_handle/save_note', (call) => {
    const order = orders.own(call.user, call.number('id'))
    if (order.state === 'cancelled') refuse('订单已取消', 'This order was cancelled')
    order.email = checkEmail(call.text('email'))
    call.tell('保存成功', 'Saved')
    return {}
  })

  mall.on('app.user_order/order_handle/repurchase', (call) => {
    const order = orders.own(call.user, call.number('id'))
    const cart = modules.get(order.module).cartType ?? 'cart'
    // Read afresh for each line, because `carts.add` changes what the cart holds.
    const kept = () => carts.of(call.user, cart)
    let found = 0
    for (const line of order.lines) {
      const stock = catalogue.sku(line.article.id, line.spec)?.stock ?? 0
      const held = kept().find((k) => k.spec === line.spec)?.num ?? 0
      // Adds no more than the stock leaves beside what the cart holds: 3 bought, 5 in stock and 4
      // held adds 1. A line that adds nothing but is already held still counts as found, so the
      // refusal below comes only when no line was added or held.
      const num = Math.min(line.num, stock - held)
      if (num > 0) carts.add(call.user, cart, line.article.id, line.spec, num)
      if (num > 0 || held > 0) found += 1
    }
    if (found === 0) refuse('商品已售罄', 'These products are sold out')
    call.tell('已加入购物车', 'Added to your cart')
    return {}
  })
}
