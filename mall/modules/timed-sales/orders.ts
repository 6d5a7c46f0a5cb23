/*
 * Describes seckill and flash sale to the order system as two order modules that differ in name,
 * routes and pages alone. Their common rules sit in one shared object, whose hooks ask the
 * schedule whether the goods are selling, once when the shopper starts to buy and again when the
 * order is created. No hook here runs at payment, so the end of a sale does not touch an order
 * that already exists.
 */
import type { Article } from '../../catalogue/catalogue'
import { anyOrder, inState, type OrderModule } from '../../commerce/order-modules'
import { refuse } from '../../core/mall'
import type { Schedule } from './schedule'

/**
 * Returns quietly for a running sale and refuses in the other two stages. Goods that belong to
 * neither sale do not get as far as the stage, since saleOf refuses them itself.
 */
export function checkSelling(schedule: Schedule, article: Article): void {
  const { stage } = schedule.saleOf(article)
  if (stage === 'upcoming') refuse('活动未开始', 'The sale has not started yet')
  if (stage === 'ended') refuse('活动已结束', 'The sale has ended')
}

/** Seckill and flash sale as ways to sell. An order that was placed in time can be paid after the sale. */
export function saleOrders(schedule: Schedule): OrderModule[] {
  // The Omit type leaves out exactly the three fields that each kind must supply, so a missing one
  // is a type error. Both modules hold the same tabs and functions by reference; a change made to
  // them at run time would show in both. Tab 2 has no entry.
  const shared: Omit<OrderModule, 'name' | 'routes' | 'pages'> = {
    checkoutAs: 'promote',
    payAs: 'promote',
    tabs: { 0: anyOrder, 1: inState('unpaid'), 3: inState('to ship', 'to receive'), 4: inState('to review') },
    price: 'offerPrice',
    memberPrice: false,
    redPacket: 'shopper',
    payMinutes: 15,
    // The empty object means that the sale adds nothing of its own to the purchase; the call
    // matters for its refusal.
    beforeBuy(_, line) {
      checkSelling(schedule, line.article)
      return {}
    },
    // Time passes between opening the checkout and sending the order: a sale with ten seconds left
    // passes beforeBuy and may be over by now. One line that is not selling is enough to stop the
    // whole order.
    beforeCreate: (_, lines) => lines.forEach((line) => checkSelling(schedule, line.article)),
    // "Buy again" fills the cart, which does not sell at the sale price.
    operations: (_, usual) => usual.filter(({ btn }) => btn !== 'repurchase'),
  }

  // The names equal the SaleKind values and the source of the articles; the seeded orders also
  // pass them as the kind of order to place.
  return [
    {
      ...shared,
      name: 'seckill',
      routes: {
        buy: 'app.seckill_order/seckill_order/buy',
        create: 'app.seckill_order/seckill_order/create',
        list: 'app.seckill_user_order/seckill_order_info/order_list',
        info: 'app.seckill_user_order/seckill_order_info/order_info',
      },
      pages: {
        goods: '/seckill/pages/seckill_index/seckill_index/goods_detail',
        list: '/seckill/pages/seckill_account/seckill_account/order_list',
        detail: '/seckill/pages/seckill_account/seckill_account/order_detail',
      },
    },
    {
      ...shared,
      name: 'flash_sale',
      routes: {
        buy: 'app.flash_sale_order/flash_sale_order/buy',
        create: 'app.flash_sale_order/flash_sale_order/create',
        list: 'app.flash_sale_user_order/flash_sale_order_info/order_list',
        info: 'app.flash_sale_user_order/flash_sale_order_info/order_info',
      },
      pages: {
        goods: '/flashsale/pages/fs_index/fs_index/goods_detail',
        list: '/flashsale/pages/fs_account/fs_account/order_list',
        detail: '/flashsale/pages/fs_account/fs_account/order_detail',
      },
    },
  ]
}
