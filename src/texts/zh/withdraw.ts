/**
 * Chinese wording for withdrawals, from the entry page to a single record. The markers :cycle,
 * :content1 and :content2 stand where values go, so a rewording has to keep them letter for
 * letter.
 */
export default {
  withdraw: {
    page_title: '提现',
    score: '当前积分',
    record: '提现明细',
    mybank: '我的银行卡',
  },
  withdraw_operation: {
    page_title: '提现',
    score: '积分',
    input_score: '请输入提现积分',
    handle: '手续费',
    code: '请输入手机验证码',
    withdraw_tips: '每:cycle个月可进行一次提现',
    input_amount: '请输入提现金额',
    between: '提现金额区间是:content1-:content2',
    lgbalance: '提现超额',
    tobank_null: '请选择提现到的银行卡',
  },
  withdraw_record: {
    page_title: '提现明细',
    withdraw: '提现',
    handle: '手续费',
  },
  withdraw_detail: {
    page_title: '提现详情',
    withdraw: '提现',
    time: '提现时间',
    handle: '手续费',
    to: '提现到',
    reply: '平台回复',
    noreply: '平台还未回复',
  },
}
