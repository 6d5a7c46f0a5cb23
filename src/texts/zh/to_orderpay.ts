/*
 * Passes on orderpay's payment list and fixed texts unchanged and lays delivery wording over its
 * confirm texts. The spread stands first, so a key repeated below it wins. The units text takes
 * its number at :count, not :content.
 */
import orderpay from './orderpay'

export default {
  order_confirm: {
    ...orderpay.order_confirm,
    page_title: '确认订单',
    please_choose_consignee: '请添加收货地址',
    freight_fee: '配送费',
    to_pay: '提交订单',
    seller_voucher: '满减优惠',
    voucher_to_use: '使用',
    red_dikou: '红包抵扣',
    goods_total_price: '商品总价',
    units: '共:count件',
    memo: '订单备注(选填)',
    please_input_memo: '请输入您的留言信息',
    arrived_time: '送达时间',
    at_once: '立即送出',
    no_times: '暂无可选时间，订单将立即送出',
    zkgd: '展开更多',
    shouqi: '收起',
    can_not_use_gift_voucher: '金额过低,无法使用礼品券',
  },
  payment_list: orderpay.payment_list,
  order_done: {
    title_succes: '支付成功',
    title_failed: '支付失败',
    title_error: '订单异常',
    done: '完成',
    failed_tip: '可能因为网络原因，请重新付款',
    rest_pay: '重新付款',
  },
  fixed: orderpay.fixed,
}
