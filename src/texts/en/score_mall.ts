/*
 * Assembles the English texts of the points mall from the cart, goods, orderpay and user_order
 * tables, overriding what reads differently when goods are paid for with points. An edit in those
 * tables carries over here wherever no override follows the spread.
 */
import type { Translated } from '../translated'
import type zh from '../zh/score_mall'
import cart from './cart'
import goods from './goods'
import orderpay from './orderpay'
import user_order from './user_order'

/**
 * The %s in score_num stands for the count, so 30 gives "30 exchanged"; the other placeholder
 * styles do not apply to it.
 */
const en: Translated<typeof zh> = {
  index: { page_title: 'Points mall', recommended_goods: 'Recommended goods' },
  goods_detail: { ...goods.goods_detail, exchange_now: 'Exchange Now' },
  goods_list: {
    ...goods.goods_list,
    page_title: 'Points goods list',
    price: 'Points',
    price_range: 'Points range',
    min_score: 'Minimum points',
    max_score: 'Maximum points',
    score_num: '%s exchanged',
  },
  goods_search: {
    ...goods.goods_search,
    page_title: 'Search points goods',
    search_goods: 'Search points goods',
  },
  score_cart: { ...cart.cart, page_title: 'Points cart' },
  order_confirm: orderpay.order_confirm,
  order_list: {
    ...user_order.order_list,
    nav_list_state_goods_4: 'Uncommented',
    nav_list_state_virtual_4: 'Uncommented',
    nav_list_state_service_4: 'Uncommented',
    cancelled: 'Cancelled',
  },
  order_detail: {
    ...user_order.order_detail,
    page_title: 'Order details',
    paid_score: 'Points paid',
    paid_price: 'Amount paid',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    score_mall: typeof en
  }
}
