import type { OrderModule } from '../../commerce/order-modules'

export const groupOrders: OrderModule = {
  name: 'pintuan',
  checkoutAs: 'pintuan',
  payAs: 'pintuan',
  routes: { buy: 'app.pt_order/pt_order/pt_start', create: 'app.pt_order/pt_order/create' },
  pages: {
    goods: '/pintuan/pages/pt_index/pt_index/goods_detail',
    list: '/pintuan/pages/pt_account/pt_account/order_list',
    detail: '/pintuan/pages/pt_account/pt_account/order_detail',
  },
  tabs: {},
  price: 'offerPrice',
  memberPrice: false,
  redPacket: 'shopper',
  payMinutes: 30,
}
