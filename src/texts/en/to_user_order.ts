/*
 * Supplies the English texts for takeout orders: the list with its state tabs, one order, the
 * delivery on its map, and the comments on deliveryman and store.
 */
import type zh from '../zh/to_user_order'
import type { Translated } from '../translated'

/**
 * `in_all` and `num_of_goods` are written to stand around a number: with 3 between them they read
 * 'Items: 3,'. The state tabs skip `nav_list_state_goods_2`; once the file is loaded, reading a
 * key that is not here gives the whole key as text, not an empty string.
 */
const en: Translated<typeof zh> = {
  order_list: {
    page_title: 'Takeout order',
    nav_list_state_goods_0: 'All',
    nav_list_state_goods_1: 'Unpaid',
    nav_list_state_goods_3: 'Undelivered',
    nav_list_state_goods_4: 'Uncommented',
    in_all: 'Items: ',
    num_of_goods: ',',
    order_price: 'Order price',
    delivery_verify: 'Confirm delivery',
    delivery_verify_confirm: 'Has your order arrived?',
    yes: 'Yes',
    no: 'No',
  },
  order_detail: {
    page_title: 'Order details',
    order_sn: 'Order no.',
    order_time: 'Order time',
    arrived_time: 'Delivery time',
    delivery_type: 'Delivery type',
    call_store: 'Call the store',
    memo: 'Memo',
    should_pay_price: 'Sum payable',
    pay_now: 'Pay now',
    pay_out_of_date: 'The time to pay has run out',
    goods_voucher: 'Goods discount',
    has_exchange_gift: 'Gift vouchers redeemed',
    exchange_code: 'Exchange code',
  },
  order_route: {
    page_title: 'Delivery info',
    deliveryman: 'Deliveryman',
    seller_delivery_tip: 'The seller is delivering your order. Please wait',
    call_rider: 'Call the deliveryman',
    call_store: 'Call the store',
    full_map: 'Larger map',
    half_map: 'Smaller map',
    not_updated: 'Could not update the delivery. Please check your network',
  },
  comment: {
    page_title: 'Comment',
    comment_tip: 'Please enter deliveryman comment',
    store_comment_tip: 'Please enter store comment',
    submit: 'Submit',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_user_order: typeof en
  }
}
