import type { CaseGoods } from '@/records/after-sales'
import type { BoughtLine, Order } from '../../commerce/order'
import type { Orders } from '../../commerce/orders'
import type { Context } from '../../context'
import { type Call, refuse } from '../../core/mall'
import { picture, timeText } from '../../core/wire'

const MOST_PICTURES = 5

/** A line with its order: what cases, complaints and reviews are about. */
export interface OwnLine {
  order: Order
  line: BoughtLine
}

/** The caller's order that `order_id` names, if it was paid. */
export function paidOrder(call: Call<'order_id'>, orders: Orders): Order {
  const order = orders.own(call.user, call.number('order_id'))
  return order.paidAt ? order : refuse('订单尚未付款', 'This order has not been paid')
}

/** The line of one of the caller's paid orders that `order_goods_id` names. */
export function ownLine(call: Call<'order_goods_id'>, orders: Orders): OwnLine {
  const own = orders.ofUser(call.user)
  const id = call.number('order_goods_id') || refuse('请选择商品', 'Please select an item')
  for (const order of own) {
    const line = order.lines.find((each) => each.id === id)
    if (line && order.paidAt) return { order, line }
  }
  return refuse('订单商品不存在', 'This item is not in any of your paid orders')
}

export function picturesOf<F extends string>(call: Call<F>, field: NoInfer<F>): string[] {
  const pictures = call.list(field)
  if (pictures.length > MOST_PICTURES) {
    refuse(`图片最多上传${MOST_PICTURES}张`, `Please send ${MOST_PICTURES} pictures at most`)
  }
  if (pictures.some((url) => !/^https?:\/\//.test(url))) refuse('图片地址不正确', 'The picture is not valid')
  return pictures
}

export function goodsOf(call: Call, line: BoughtLine) {
  return {
    goods_image: picture(call, line.image),
    goods_name: call.say(line.article.name),
    spec_name: call.say(line.specName),
    num: line.num,
  } satisfies CaseGoods
}

/** What the card of a case or a complaint tells of its order. */
export function orderFacts(call: Call, { records }: Context, order: Order) {
  const { order_tag } = records.record(order, call, 'list')
  return { order_sn: order.sn, order_tag, order_time: timeText(order.createdAt) }
}
