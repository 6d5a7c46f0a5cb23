/**
 * Chinese wording for claiming and redeeming vouchers. List and detail carry their own copies of
 * the received text, so a rewording has to touch both.
 */
export default {
  voucher_list: {
    page_title: '领取优惠券',
    look_ok_goods: '查看适用商品',
    receive_now: '立即领取',
    received: '已领取',
  },
  voucher_detail: {
    page_title: '优惠券详情',
    name: '优惠券名称',
    use_condition: '使用条件',
    use_time: '使用时间',
    squantity: '剩余数量',
    user_limit: '每人限领',
    used_goods: '适用商品',
    used_store: '适用门店',
    receive_voucher: '领取优惠券',
    received: '已领取',
    exchange_voucher: '兑换优惠券',
    must_choose_one_goods: '当前兑换的是商品优惠券,必须选择其中一个商品',
  },
}
