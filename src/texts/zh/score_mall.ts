/*
 * Chinese texts for the points mall, made from the ordinary shop's goods, cart and order texts
 * with entries changed where points take the place of money.
 */
import cart from './cart'
import goods from './goods'
import orderpay from './orderpay'
import user_order from './user_order'

/**
 * `price` and `price_range` keep their keys but speak of points, so code that reads the ordinary
 * list's keys shows the right words. `order_confirm` is the `orderpay` object itself.
 */
export default {
  index: { page_title: '积分商城', recommended_goods: '推荐商品' },
  goods_detail: { ...goods.goods_detail, page_title: '积分商品详情', exchange_now: '立即兑换' },
  goods_list: {
    ...goods.goods_list,
    page_title: '积分商品列表',
    price: '积分',
    price_range: '积分区间',
    min_score: '最低积分',
    max_score: '最高积分',
    score_num: '已兑换%s件',
  },
  goods_search: { ...goods.goods_search, page_title: '积分商品搜索', search_goods: '搜索积分商品' },
  score_cart: { ...cart.cart, page_title: '积分购物车', cart_empty: '购物车还是空的' },
  order_confirm: orderpay.order_confirm,
  order_list: {
    ...user_order.order_list,
    nav_list_state_goods_4: '待评论',
    nav_list_state_virtual_4: '待评论',
    nav_list_state_service_4: '待评论',
    cancelled: '已取消',
  },
  order_detail: {
    ...user_order.order_detail,
    page_title: '订单详情',
    paid_score: '已付积分',
    paid_price: '已付金额',
  },
}
