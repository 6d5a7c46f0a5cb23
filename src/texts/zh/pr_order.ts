/*
 * Chinese texts for promotion orders. `in_all` and `num_of_goods` enclose a number: 3 gives
 * '共3件商品'.
 */
import user_order from './user_order'

export default {
  order_done: { done: '完成', recommend_for_u: '为你推荐' },
  list: {
    page_title: '推广订单',
    nav_list_state_all: '全部',
    nav_list_state_0: '待结算',
    nav_list_state_1: '已结算',
    bonus_amount: '佣金',
    in_all: '共',
    num_of_goods: '件商品',
    order_price: '订单金额',
  },
  order_detail: { ...user_order.order_detail, page_title: '订单详情' },
}
