/*
 * English texts for topping up a balance, in three groups: the balance itself, the choice of an
 * amount with its bonuses, and the record of past recharges.
 */
import type zh from '../zh/depot'
import type { Translated } from '../translated'

/**
 * The first two groups share a title but hold it separately, so a change to one leaves the other.
 */
const en: Translated<typeof zh> = {
  depot: {
    page_title: 'Recharge',
    record: 'Recharge details',
    balance: 'Current balance',
  },
  depot_operation: {
    page_title: 'Recharge',
    amount: 'Amount',
    pay: 'Pay',
    deposit_none_config: 'No recharge amounts are on offer',
    please_input_the_right_money: 'Please enter the correct recharge amount',
    send_amount: 'Cash bonus',
    send_score: 'Bonus points',
    send_voucher: 'Bonus coupons',
    get_voucher: 'View',
    none: 'Nothing',
  },
  depot_record: {
    page_title: 'Recharge record',
    inchage: 'Recharge',
    have_discount: 'Discounted',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    depot: typeof en
  }
}
