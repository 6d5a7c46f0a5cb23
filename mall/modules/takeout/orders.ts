/*
 * Describes takeout orders to the general order code: their routes, pages and tabs, the steps
 * around creation, and the buttons and fields they show. At creation, beforeCreate checks the
 * store and leaves the wanted time in `kept`, from which created takes it to enter the delivery.
 * Later, operations and record look that delivery up by order id, so an order needs its entry in
 * Deliveries before it can be shown; without one, deliveries.get refuses.
 */
import type { OrderOperation } from '@/records/orders'
import type { RouteName } from '@/records/routes'
import type { TakeoutOrder } from '@/records/takeout-orders'
import type { PagePath } from '@/runtime/url'
import { anyOrder, inState, type OrderModule } from '../../commerce/order-modules'
import type { Order } from '../../commerce/order'
import type { Context } from '../../context'
import { type Call, w, type Words } from '../../core/mall'
import { flag, timeText } from '../../core/wire'
import { AT_ONCE, wantedTime } from './checkout'
import type { Deliveries, Stage } from './deliveries'
import type { Kitchens } from './kitchens'

const COURIER = w('Orbelle 专送', 'Orbelle riders')
const PICKUP = w('到店自提', 'Pickup at the store')

/**
 * The Record type demands words for every Stage, so a new stage without them does not compile. The
 * tracking page uses the names as well.
 */
export const stageWords: Record<Stage, { name: Words; tip: Words }> = {
  waiting: {
    name: w('待接单', 'Sent to the store'),
    tip: w('等待商家接单', 'Waiting for the store to accept'),
  },
  cooking: {
    name: w('备餐中', 'Being prepared'),
    tip: w('商家正在备餐', 'The store is preparing your order'),
  },
  riding: { name: w('配送中', 'On its way'), tip: w('骑手正在赶来', 'Your rider is on the way') },
  delivered: {
    name: w('已送达', 'Delivered'),
    tip: w('收到后请确认送达', 'Please confirm that you have your order'),
  },
}

/**
 * Picks the buttons of an order. The order of the tests matters: 'to receive' occurs both with a
 * stage, while a rider is involved, and without one, for collected orders, so the stage is tested
 * before that state.
 */
function operations(order: Order, stage: Stage | undefined, usual: OrderOperation[], call: Call) {
  const id = { id: order.id }
  // Buttons that open a page have type 1, those that post to a route have type 0. Both send the
  // order's id unless `param` says otherwise.
  const open = (btn: string, name: Words, url: PagePath, param: OrderOperation['param'] = id) => {
    return { btn, name: call.say(name), type: 1, url, param }
  }
  const post = (btn: string, name: Words, url: RouteName) => ({
    btn,
    name: call.say(name),
    type: 0,
    url,
    param: id,
  })
  const track = open('route', w('配送信息', 'Track'), '/takeout/pages/to_user_order/order_info/order_route')
  const again = {
    ...post('repurchase', w('再来一单', 'Order again'), 'app.to_user_order/order_handle/repurchase'),
    class: 'repurchase',
  }

  if (order.state === 'unpaid') {
    // Paying goes to takeout's own cashier page; the other usual buttons pass through unchanged.
    const cashier: PagePath = '/takeout/pages/to_orderpay/orderpay/payment_list'
    return usual.map((one) => (one.btn === 'pay' ? { ...one, url: cashier } : one))
  }
  if (stage === 'delivered') {
    const route = 'app.to_user_order/order_handle/do_delivery_verify'
    const confirm = post('delivery_verify', w('确认送达', 'Confirm delivery'), route)
    return [track, { ...confirm, beforeClass: 'doDeliveryVerify', main: 1 as const }]
  }
  // Waiting and cooking orders can be tracked too, but only a ride makes tracking the main button.
  if (stage) return [stage === 'riding' ? { ...track, main: 1 as const } : track]
  // With the stages dealt with above, this is an order to be collected, which keeps only its
  // 'coupon' button.
  if (order.state === 'to receive') return usual.filter(({ btn }) => btn === 'coupon')
  if (order.state === 'to review') {
    const page = '/takeout/pages/to_user_order/order_handle/comment'
    return [
      again,
      { ...open('comment', w('评价', 'Comment'), page, { ...id, order_id: order.id }), main: 1 as const },
    ]
  }
  // Takes what is left, including a paid order to collect that is still 'to ship'.
  return order.state === 'refunding' ? [] : [again]
}

/** Orders of one store's dishes. The checkout keeps the store's seller as `sellerId`. */
export function takeoutOrders(
  { addresses }: Context,
  kitchens: Kitchens,
  deliveries: Deliveries,
): OrderModule {
  const stageOf = (order: Order) => deliveries.stage(deliveries.get(order.id))
  return {
    name: 'takeout',
    checkoutAs: 'takeout',
    payAs: 'takeout',
    routes: {
      create: 'app.to_order/to_order/create',
      list: 'app.to_user_order/order_info/order_list',
      info: 'app.to_user_order/order_info/order_info',
    },
    pages: {
      goods: '/takeout/pages/to_goods/goods_detail/goods_detail',
      list: '/takeout/pages/to_user_order/order_info/order_list',
      detail: '/takeout/pages/to_user_order/order_info/order_detail',
    },
    tabs: { 0: anyOrder, 1: inState('unpaid'), 3: inState('to ship', 'to receive'), 4: inState('to review') },
    price: 'price',
    memberPrice: false,
    redPacket: 'mall',
    payMinutes: 15,
    resultByOrder: true,
    courier: COURIER,
    stockAdvice: w('，请在门店购物车中调整', '. Please change it in the cart of the store'),
    // One flat amount per store, in cents, whatever the goods.
    freight: (_goods, sellerId) => kitchens.get(sellerId).freight,
    // Needs at least one line, and takes the store of the first for all of them.
    beforeCreate(call, lines, kept) {
      const kitchen = kitchens.get(lines[0]!.article.sellerId)
      // In cents and without freight, as checkOrder expects: 2 at 1800 and 1 at 600 make 4200,
      // enough for a minimum of 2000.
      const value = lines.reduce((sum, { sku, num }) => sum + sku.price * num, 0)
      kitchens.checkOrder(kitchen, value)
      // Kept for created, since there is no order yet to attach it to. 0 stands for as soon as
      // possible.
      kept.wantedAt = wantedTime(call, kitchens, kitchen)
    },
    created(order, call, kept) {
      // If this finds no address, as for a collected order, Deliveries.add uses the store's own
      // position as the destination.
      const address = addresses.get(order.userId, Number(call.record('user_consignee').id))
      deliveries.add(order, address, Number(kept.wantedAt))
    },
    operations: (order, usual, call) => operations(order, stageOf(order), usual, call),
    record(order, call): Partial<TakeoutOrder> {
      const kitchen = kitchens.get(order.sellerId)
      const { wantedAt } = deliveries.get(order.id)
      const stage = stageOf(order)
      // Without a stage this is undefined, and spreading it below adds no status fields at all,
      // rather than empty ones.
      const words = stage && stageWords[stage]
      return {
        store_id: kitchen.storeId,
        store_name: call.say(kitchen.name),
        store_tel: kitchen.phone,
        takeout_order_id: order.id,
        self_pickup: flag(order.storeId),
        hope_delivery_at: wantedAt ? timeText(wantedAt).slice(0, 16) : call.say(AT_ONCE),
        delivery_type: call.say(order.storeId ? PICKUP : COURIER),
        ...(words && {
          status: call.say(words.name),
          status_name: call.say(words.name),
          status_tip: call.say(words.tip),
        }),
      }
    },
  }
}
