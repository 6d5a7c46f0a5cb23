import { anyOrder, inState, type OrderModule } from '../../commerce/order-modules'
import type { Kitchens } from './kitchens'

/** Orders of one store's dishes. The checkout keeps the store's seller as `sellerId`. */
export function takeoutOrders(kitchens: Kitchens): OrderModule {
  return {
    name: 'takeout',
    checkoutAs: 'takeout',
    payAs: 'takeout',
    routes: { create: 'app.to_order/to_order/create' },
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
    freight: (_goods, sellerId) => kitchens.get(sellerId).freight,
    beforeCreate(_call, lines) {
      const value = lines.reduce((sum, { sku, num }) => sum + sku.price * num, 0)
      kitchens.checkOrder(kitchens.get(lines[0]!.article.sellerId), value)
    },
  }
}
