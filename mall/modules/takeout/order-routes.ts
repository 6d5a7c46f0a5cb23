/*
 * Serves what a customer does with a placed order: follow it, confirm its delivery, order it again
 * and comment on it. The handlers begin with own, directly or through toReview, to get from the
 * order's id to its Delivery. The stage is never stored; Deliveries works it out from the order's
 * state, its parcel and the clock, so it can move from riding to delivered between two requests
 * with nothing written. Confirming depends on that stage, commenting on the order's own state.
 */
import type { DeliveryRoute } from '@/records/takeout-orders'
import { wordsFor } from '../../commerce/order-records'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import { picture, timeText } from '../../core/wire'
import { sayStreet } from '../../people/sample-streets'
import { distance } from '../../places/places'
import { picturesOf } from '../after-sales/lines'
import type { StoreCarts } from './cart'
import type { Deliveries, Delivery } from './deliveries'
import type { Kitchens } from './kitchens'
import { stageWords } from './orders'

export function orderRoutes(
  context: Context,
  kitchens: Kitchens,
  carts: StoreCarts,
  deliveries: Deliveries,
): void {
  const { mall, catalogue, orders, users } = context
  // orders.own gets the calling user along with the id, and deliveries.get then refuses an order
  // that has no delivery entry.
  const own = (call: Call<'id'>) => deliveries.get(orders.own(call.user, call.number('id')).id)

  /** The steps taken so far, the latest first. */
  function progress(delivery: Delivery, call: Call): DeliveryRoute['process'] {
    const { order, acceptedAt } = delivery
    // Nothing sorts these later, so they must be written from last to first. The delivery time
    // appears by itself once RIDE_MS has passed since the parcel was sent, or earlier if the
    // office ended the ride.
    const steps: [number, Words][] = [
      [order.parcels[0]?.receivedAt ?? 0, w('订单已完成', 'Order completed')],
      [deliveries.deliveredAt(delivery), w('订单已送达', 'Delivered')],
      [deliveries.sentAt(delivery), w('骑手已取餐，正在配送', 'The rider has picked up your order')],
      [acceptedAt, w('商家已接单', 'The store has accepted')],
      [order.paidAt, w('订单已支付', 'Order paid')],
      [order.createdAt, w('订单已提交', 'Order placed')],
    ]
    // A time of 0 marks a step not taken yet. An order that is paid but not accepted keeps two
    // entries, paid and placed.
    return steps
      .filter(([at]) => at)
      .map(([at, words]) => ({ content: call.say(words), create_at: timeText(at) }))
  }

  function riderFields(delivery: Delivery, call: Call): DeliveryRoute {
    const { rider, to } = delivery
    // The point on the straight line from store to door that matches the share of RIDE_MS gone by:
    // 3 minutes after sending it is halfway, and after 6 it stays at the door.
    const position = deliveries.riderPosition(delivery)
    // Rounded to tens of metres: 1234 becomes 123 tens, shown as 1230.
    const metres = Math.round(distance(position, to) / 10) * 10
    return {
      has_deliveryman: 1,
      deliveryman_name: call.say(rider.name),
      deliveryman_avatar: picture(call, rider.avatar),
      deliveryman_mobile: rider.mobile,
      delivery_lat: position.lat,
      delivery_lng: position.lng,
      delivery_location: { ...position, address: call.say(w(`距您 ${metres} 米`, `${metres} m from you`)) },
    }
  }

  mall.on('app.to_user_order/order_info/order_route', (call) => {
    const delivery = own(call)
    const { order, to } = delivery
    const kitchen = kitchens.get(order.sellerId)
    // Undefined for an order collected at the store, and for states other than 'to ship' and 'to
    // receive'. The status then falls back on payment, 3 if paid and 0 if not, and the tip takes
    // its words from wordsFor.
    const stage = deliveries.stage(delivery)
    const data: DeliveryRoute = {
      dest_lat: to.lat,
      dest_lng: to.lng,
      dest_address: order.address && sayStreet(call, order.address.text),
      sender_lat: kitchen.lat,
      sender_lng: kitchen.lng,
      sender_address: call.say(kitchen.street),
      delivery_type: '1',
      delivery_status: stage
        ? { waiting: 0, cooking: 1, riding: 2, delivered: 3 }[stage]
        : order.paidAt
          ? 3
          : 0,
      store: { image: picture(call, kitchen.logo), tel: kitchen.phone },
      seller_delivery_tip: `${call.say(kitchen.name)} · ${call.say((stage ? stageWords[stage] : wordsFor(order)).name)}`,
      process: progress(delivery, call),
      ...(deliveries.sentAt(delivery) ? riderFields(delivery, call) : { has_deliveryman: 0 }),
    }
    return { data }
  })

  mall.on('app.to_user_order/order_handle/do_delivery_verify', (call) => {
    const delivery = own(call)
    // Must come before orders.receive, which acts on the order. Collected orders have no stage, so
    // they are refused here too.
    if (deliveries.stage(delivery) !== 'delivered')
      refuse('订单当前不能确认送达', 'There is nothing to confirm')
    orders.receive(delivery.order)
    call.tell('已确认送达', 'Delivery confirmed')
    return {}
  })

  // Tops the store's cart up to the order's quantities, as far as the stock goes.
  mall.on('app.to_user_order/order_handle/repurchase', (call) => {
    const { order } = own(call)
    const kitchen = kitchens.get(order.sellerId)
    // Only the opening hours matter for filling a cart. The minimum value and whether the store
    // delivers are checked by beforeCreate when the new order is placed.
    kitchens.checkOpen(kitchen)
    // A dish or spec that the catalogue no longer has counts as out of stock.
    const stockOf = (articleId: number, spec: string) => catalogue.sku(articleId, spec)?.stock ?? 0
    // Sold-out lines are dropped quietly; the request is refused only when no line is left.
    const lines = order.lines.filter(({ article, spec }) => stockOf(article.id, spec) > 0)
    if (!lines.length)
      refuse('这些商品已售罄，请到门店看看别的', 'These dishes are sold out. The menu has others')
    for (const { article, spec, num } of lines) {
      const held = carts.of(call, kitchen).find((line) => line.spec === spec)?.num ?? 0
      // Ordered 3, stock 2, already held 1: min(3, 2) - 1 adds 1. If the cart holds enough, the
      // result is 0 or less and nothing is added or taken away, so repeating the request does not
      // pile up dishes.
      const missing = Math.min(num, stockOf(article.id, spec)) - held
      if (missing > 0) carts.add(call, article.id, spec, missing)
    }
    call.tell('已加入购物车', 'Added to your cart')
    return {}
  })

  // Shared by the comment form and its submission, so both accept the same orders.
  function toReview(call: Call): Delivery {
    const delivery = own(call)
    return delivery.order.state === 'to review'
      ? delivery
      : refuse('该订单不能评价', 'You cannot comment on this order')
  }

  mall.on('app.to_user_order/order_handle/comment_launch', (call) => {
    const { order, rider } = toReview(call)
    const kitchen = kitchens.get(order.sellerId)
    // An order with a storeId was collected, so there is no rider to rate and `ds_member` is left
    // out.
    return {
      ...(order.storeId
        ? {}
        : {
            ds_member: { id: rider.id, avatar: picture(call, rider.avatar), realname: call.say(rider.name) },
          }),
      store: { id: kitchen.storeId, image: picture(call, kitchen.logo), name: call.say(kitchen.name) },
    }
  })

  mall.on('app.to_user_order/order_handle/comment', (call) => {
    const { order } = toReview(call)
    const score = call.number('store_point')
    // Whole stars only: 0, 6 and 4.5 are all refused. The check stands before the first change, so
    // a refused comment marks no line as reviewed.
    if (![score, call.number('delivery_point')].every((stars) => [1, 2, 3, 4, 5].includes(stars)))
      refuse('请选择 1 至 5 星', 'Please give one to five stars')
    const pictures = picturesOf(call, 'store_gallery')
    // One comment covers the whole order, so it settles each line that is neither reviewed nor
    // refunded.
    for (const line of order.lines) if (!line.reviewed && !line.refunded) orders.reviewed(order, line.id)
    const { name, avatar } = users.get(order.userId)
    const text = call.text('store_memo')
    // Added at the front, which keeps the newest first. The user's name and text exist in one
    // language, so the same string fills both.
    kitchens.get(order.sellerId).reviews.unshift({
      user: { name: w(name, name), avatar },
      score,
      at: mall.now(),
      text: w(text, text),
      pictures,
      spec: w('', ''),
    })
    call.tell('评价成功，感谢分享', 'Thank you for your comment')
    return {}
  })
}
