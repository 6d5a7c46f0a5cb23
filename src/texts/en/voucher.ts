/*
 * Supplies the English texts for the list of coupons and the details of one, including its limits
 * and where it can be used.
 */
import type { Translated } from '../translated'
import type zh from '../zh/voucher'

/**
 * Both groups have their own `received`; a new wording has to be written twice to stay the same on
 * both pages.
 */
const en: Translated<typeof zh> = {
  voucher_list: {
    page_title: 'Get coupon',
    look_ok_goods: 'View available goods',
    receive_now: 'Get now',
    received: 'Claimed',
  },
  voucher_detail: {
    page_title: 'Coupon details',
    name: 'Coupon name',
    use_condition: 'Usage condition',
    use_time: 'Validity',
    squantity: 'Remaining',
    user_limit: 'Limit per person',
    used_goods: 'Available goods',
    used_store: 'Available stores',
    receive_voucher: 'Get coupon',
    received: 'Claimed',
    exchange_voucher: 'Exchange coupon',
    must_choose_one_goods: 'This coupon is for one item: please choose it first',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    voucher: typeof en
  }
}
