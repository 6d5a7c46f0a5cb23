/*
 * Builds the English checkout texts on top of `orderpay`. That file is imported as a value, so its
 * texts arrive together with this one and need no separate call to `loadSections`.
 */
import type zh from '../zh/to_orderpay'
import type { Translated } from '../translated'
import orderpay from './orderpay'

/**
 * Entries after the spread replace those of `orderpay` with the same key. `payment_list` and
 * `fixed` are the very objects of `orderpay`, so a change of wording there shows here too.
 */
const en: Translated<typeof zh> = {
  order_confirm: {
    ...orderpay.order_confirm,
    please_choose_consignee: 'Please add a delivery address',
    freight_fee: 'Delivery fee',
    to_pay: 'Submit Order',
    voucher_to_use: 'Use',
    red_dikou: 'Red packet',
    goods_total_price: 'Goods total',
    units: 'Items: :count',
    memo: 'Note (optional)',
    please_input_memo: 'Up to 10 characters',
    arrived_time: 'Delivery time',
    at_once: 'As soon as possible',
    no_times: 'There are no times to choose from. Your order comes as soon as possible',
    zkgd: 'Show all',
    shouqi: 'Show less',
    can_not_use_gift_voucher: 'The amount is too low for a gift voucher',
  },
  payment_list: orderpay.payment_list,
  order_done: {
    title_succes: 'Payment successful',
    title_failed: 'Payment failed',
    title_error: 'Order problem',
    done: 'Done',
    failed_tip: 'This may be due to the network. Please pay again',
    rest_pay: 'Pay again',
  },
  fixed: orderpay.fixed,
}

export default en

declare module '@/texts' {
  interface Texts {
    to_orderpay: typeof en
  }
}
