/*
 * Holds the English texts from confirming an order, through payment, to the finished page, plus
 * two fixed labels. Other tables build on the order_confirm group: pr_goods and score_mall point
 * at the same object, while service_order copies it and overrides one label. A wording change in
 * that group therefore also reaches promoted goods, points goods and services.
 */
import type zh from '../zh/orderpay'
import type { Translated } from '../translated'

/**
 * Fragments keep the space that joins them to a value: 'Use ' and ' point(s) towards the price'
 * enclose a number, so 200 gives "Use 200 point(s) towards the price". The text for a missing
 * reply sends the buyer to their orders instead of asking for another try, since the first order
 * may already exist.
 */
const en: Translated<typeof zh> = {
  order_confirm: {
    page_title: 'Confirming the order',
    default: 'Default',
    please_choose_consignee: 'Please select the consignee address',
    freight_fee: 'Freight',
    cart_sum: 'Products: ',
    cart_unit: '',
    must_pay: 'Sum payable',
    to_pay: 'Pay',
    order_may_exist: 'No reply came, so the order may have been placed. Please check your orders',
    checkout_changed: 'The goods or their prices have changed. Please check them before you order',
    nothing_to_order: 'There is nothing to check out',
    see_orders: 'See my orders',
    seller_voucher: 'Store discount',
    goods_voucher: 'Goods discount',
    voucher_count: ':count available',
    choose_voucher: 'Choose coupons to use',
    voucher_full: 'Reach ',
    voucher_can_use: '',
    voucher_no_limit: 'No threshold',
    voucher_to_use: 'Use now',
    voucher_has_use: 'Used',
    cancel_voucher: 'Do not use a coupon',
    reduce_limit_not_enough: "The coupon's threshold is not reached",
    red_packet: 'Red packet',
    red_packet_full: 'Reach ',
    red_packet_can_use: '',
    red_packet_no_limit: 'No threshold',
    red_packet_to_use: 'Use now',
    red_packet_has_use: 'Used',
    cancel_red_packet: 'Do not use a red packet',
    no_select: 'Unused',
    use: 'Use ',
    score_purchase: ' point(s) towards the price',
    current_score: 'Your points:',
    gift_exchange: 'Enter a gift voucher',
    fill_the_exchange_code: 'Gift voucher exchange',
    exchange_tip: 'Note: A gift voucher will be consumed if the redemption is confirmed',
    name_placeholder: 'Please enter the exchange code',
    exchange: 'Exchange',
    exchange_ok: 'Exchanged',
    exchange_num_has_enough: 'You already have a gift voucher for every item',
    exchange_code_has_filled: 'You have entered this code already',
    gift_voucher: 'Gift voucher',
    has_checked_gift_exchange: 'Gift voucher chosen',
    delivery: 'Delivery',
    self_pickup: 'Self pickup',
    self_pickup_store: 'Self pickup store',
    lookup_store_list: 'See the store',
    store_tip: 'Where to redeem',
    store_address: "Store's address",
    store_tel: "Store's tel",
    store_open_time: 'Business hours',
    all_day_open: '24 Hours Open',
    store_distance: 'Store distance',
    no_store: 'There is no store where you can collect this',
    distance_unit: 'km',
    is_fapiao: 'I need an invoice',
    please_input_email: 'Please enter email',
    please_input_memo: 'Please fill in your memo',
  },
  payment_list: {
    page_title: 'Payment',
    pay_confirm: 'Confirm payment',
    data_error: 'Data error',
  },
  order_done: {
    page_title: 'Payment done',
    done: 'OK',
    recommend_for_u: 'Recommended for you',
  },
  fixed: {
    pay: 'Pay',
    see_orders: 'See my orders',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    /**
     * Since en carries an annotation, typeof en is Translated<typeof zh> and not a type inferred
     * from the strings above; rewording a text leaves this entry's type unchanged.
     */
    orderpay: typeof en
  }
}
