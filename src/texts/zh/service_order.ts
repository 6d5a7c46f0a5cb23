/*
 * Chinese wording of service orders. The confirm page shares orderpay's own object, so a change
 * there shows here too. The list state keys skip 2, so their numbers are no positions in a row.
 */
import orderpay from './orderpay'

export default {
  order_confirm: orderpay.order_confirm,
  order_list: {
    page_title: '服务订单',
    nav_list_state_0: '全部',
    nav_list_state_1: '待付款',
    nav_list_state_3: '待消费',
    nav_list_state_4: '待评论',
    in_all: '共',
    num_of_goods: '件商品',
    order_price: '订单金额',
    pay_together: '合并支付',
    chose_all: '全选',
    total: '合计',
    please_select_pay_orders: '请选择要支付的订单',
    reserve: '预约',
  },
  order_detail: {
    page_title: '订单详情',
    order_sn: '订单编号',
    order_time: '下单时间',
    memo: '备注',
    should_pay_price: '应付金额',
    pay_now: '立即付款',
    pay_out_of_date: '支付超时',
    goods_voucher: '商品优惠',
    reserve: '预约',
  },
}
