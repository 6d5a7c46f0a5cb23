/*
 * Chinese texts for seckill orders, based on `user_order`; `fs_account` exports this same object,
 * so edits reach both.
 */
import shop from './user_order'

export default {
  order_list: {
    ...shop.order_list,
    cancelled: '已取消',
    nav_list_state_goods_4: '待评论',
    nav_list_state_virtual_4: '待评论',
    nav_list_state_service_4: '待评论',
  },
  order_detail: { ...shop.order_detail, page_title: '订单详情' },
}
