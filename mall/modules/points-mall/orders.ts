import type { PointsOrder } from '@/records/points'
import type { PagePath } from '@/runtime/url'
import { anyOrder, inState, type OrderModule } from '../../commerce/order-modules'
import type { Context } from '../../context'
import { refuse, w } from '../../core/mall'
import afterSales from '../after-sales'
import { launchReply } from '../after-sales/case-routes'
import { complaintLaunchReply } from '../after-sales/complaints'
import { paidOrder } from '../after-sales/lines'
import { limitOf } from './goods'

const pages = '/pages-account/pages/score_mall'

/** By an operation's `btn`: the forms that the points mall has pages of its own for. */
const ownForms: Record<string, PagePath> = {
  after_service: `${pages}/user_order/order_handle/after_service`,
  complain: `${pages}/user_order/order_handle/complain`,
}

const pointsBack = w('积分已退回您的账户', 'Your points are back in your account')
const allBack = w('积分和款项已退回您的账户', 'Your points and money are back in your account')

export const pointsOrders: OrderModule = {
  name: 'score',
  // The confirmation names no module of its own, so points goods and the shop's share one checkout.
  checkoutAs: 'order',
  payAs: 'score',
  cartType: 'score',
  routes: {
    buy: 'app.score_order/score_order/buy_now',
    totals: 'app.score_order/score_order/count_buy_total',
    create: 'app.score_order/score_order/create',
    list: 'app.score_user_order/score_order_info/order_list',
    info: 'app.score_user_order/score_order_info/order_info',
  },
  pages: {
    goods: `${pages}/goods/goods_detail`,
    list: `${pages}/order_info/order_list`,
    detail: `${pages}/order_info/order_detail`,
  },
  tabs: { 0: anyOrder, 1: inState('unpaid'), 3: inState('to ship', 'to receive'), 4: inState('to review') },
  price: 'price',
  memberPrice: false,
  redPacket: 'none',
  payMinutes: 30,
  freight: () => 0,

  beforeBuy(_, { article, num }) {
    const [limit, { zh, en }] = [limitOf(article), article.name]
    if (num > limit) refuse(`${zh} 单次限兑换 ${limit} 件`, `At most ${limit} at a time: ${en}`)
    return {}
  },
  operations: (_, usual) => usual.map((one) => ({ ...one, url: ownForms[one.btn ?? ''] ?? one.url })),
  record({ state, amounts, paidAt }, call): Partial<PointsOrder> {
    const tip = paidAt && amounts.total ? allBack : pointsBack
    const isClosed = state === 'cancelled' || state === 'refunded'
    return { total_score: amounts.score, ...(isClosed ? { status_tip: call.say(tip) } : {}) }
  },
}

/** The forms are filled here and sent to the shop's own after-sales routes. */
export function launchRoutes(context: Context): void {
  const { mall, orders } = context

  mall.on('app.score_user_order/score_order_handle/after_service_launch', (call) => {
    const order = paidOrder(call, orders)
    const reply = launchReply(call, context, context.use(afterSales).cases, order)
    return { ...reply, order: { ...reply.order, order_source_id: order.id } }
  })

  mall.on('app.score_user_order/score_order_handle/complain_launch', (call) => {
    const order = paidOrder(call, orders)
    const reply = complaintLaunchReply(call, context, order)
    return { ...reply, order: { ...reply.order, order_source_id: order.id } }
  })
}
