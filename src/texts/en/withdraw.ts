import type zh from '../zh/withdraw'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  withdraw: {
    page_title: 'Withdraw',
    score: 'Current points',
    record: 'Withdrawal records',
    mybank: 'My bank cards',
  },
  withdraw_operation: {
    page_title: 'Withdraw',
    score: 'Points',
    input_score: 'Points to withdraw',
    handle: 'Service charge',
    code: 'Verification code',
    withdraw_tips: 'Withdrawals can be made every :cycle month(s)',
    input_amount: 'Please enter the withdrawal amount',
    between: 'The withdrawal amount range is :content1-:content2',
    lgbalance: 'That is more than you have',
    tobank_null: 'Please choose the bank card to withdraw to',
  },
  withdraw_record: {
    page_title: 'Withdrawal records',
    withdraw: 'Withdrawal',
    handle: 'Service charge',
  },
  withdraw_detail: {
    page_title: 'Withdrawal details',
    withdraw: 'Withdrawal',
    time: 'Requested',
    handle: 'Service charge',
    to: 'Withdrawal to',
    reply: "Platform's reply",
    noreply: "The platform hasn't replied yet",
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    withdraw: typeof en
  }
}
