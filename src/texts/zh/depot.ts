/**
 * Chinese texts for topping up the balance: the current amount, the payment with its possible
 * rewards, and the records of earlier payments.
 */
export default {
  depot: {
    page_title: '充值',
    record: '充值明细',
    balance: '当前余额',
  },
  depot_operation: {
    page_title: '充值',
    amount: '充值金额',
    pay: '支付',
    deposit_none_config: '后台未配置充值项',
    please_input_the_right_money: '请输入正确的充值金额',
    send_amount: '充值得现金',
    send_score: '充值得积分',
    send_voucher: '充值得优惠券',
    get_voucher: '查看',
    none: '无',
  },
  depot_record: {
    page_title: '充值记录',
    inchage: '充值',
    have_discount: '已优惠',
  },
}
