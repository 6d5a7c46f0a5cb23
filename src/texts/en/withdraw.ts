/*
 * Supplies the English texts for withdrawing points or money and for the records of earlier
 * withdrawals.
 */
import type zh from '../zh/withdraw'
import type { Translated } from '../translated'

/**
 * `between` needs the names `content1` and `content2`: with 100 and 500 it ends in '100-500'. A
 * value named just `content` would match the start of `:content1` and leave its 1 behind.
 * `withdraw_tips_one` serves a cycle of one month, where `withdraw_tips` would read 'every 1
 * months'.
 */
const en: Translated<typeof zh> = {
  withdraw: {
    page_title: 'Withdraw',
    score: 'Current points',
    record: 'Withdrawal record',
    mybank: 'My bank card',
  },
  withdraw_operation: {
    page_title: 'Withdraw',
    score: 'Points',
    input_score: 'Please enter the points to withdraw',
    handle: 'Service charge',
    code: 'Verification code',
    withdraw_tips: 'Withdrawals can be made every :cycle months',
    withdraw_tips_one: 'Withdrawals can be made every month',
    input_amount: 'Please enter the withdrawal amount',
    between: 'The withdrawal amount range is :content1-:content2',
    lgbalance: 'That is more than you have',
    tobank_null: 'Please choose the bank card to withdraw to',
  },
  withdraw_record: {
    page_title: 'Withdrawal record',
    withdraw: 'Withdraw',
    handle: 'Service charge',
  },
  withdraw_detail: {
    page_title: 'Withdrawal details',
    withdraw: 'Withdraw',
    time: 'Withdrawal time',
    handle: 'Service charge',
    to: 'Withdrawal to',
    reply: 'Platform reply',
    noreply: "The platform hasn't replied yet",
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    withdraw: typeof en
  }
}
