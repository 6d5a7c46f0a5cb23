import type zh from '../zh/service_order'
import type { Translated } from '../translated'
import orderpay from './orderpay'

const en: Translated<typeof zh> = {
  order_confirm: {
    ...orderpay.order_confirm,
    page_title: 'Order confirm',
    please_choose_consignee: 'Please choose consignee',
    freight_fee: 'Freight fee',
    cart_sum: 'Total ',
    cart_unit: ' Unit',
    must_pay: 'Must pay',
    to_pay: 'To pay',
    seller_voucher: 'seller discount',
    goods_voucher: 'goods discount',
    no_select: 'no select',
    choose_voucher: 'Choose voucher',
    voucher_no_limit: 'No limit',
    voucher_to_use: 'To use',
    voucher_has_use: 'Has use',
    cancel_voucher: 'Cancel voucher',
    reduce_limit_not_enough: 'Reduce limit not enough',
    score_purchase: ' point(s) towards the price',
    current_score: 'Your points:',
    gift_exchange: 'Fill in gift exchange',
    fill_the_exchange_code: 'Fill the exchange code',
    exchange_tip: 'Note: A gift voucher will be consumed if the redemption is confirmed',
    name_placeholder: 'Please enter the exchange code',
    exchange_num_has_enough: 'Exchange num has enough',
    has_checked_gift_exchange: 'Has checked gift exchange',
    self_pickup: 'Self pickup',
    self_pickup_store: 'Self pickup store',
    lookup_store_list: 'Lookup store list',
    store_tip: 'Scan check store',
    store_address: 'Store address',
    store_tel: 'Store tel',
    store_open_time: 'Store open time',
    all_day_open: 'All day open',
    please_input_memo: 'Please input memo',
  },
  order_list: {
    page_title: 'Service order',
    nav_list_state_0: 'All',
    nav_list_state_1: 'Unpaid',
    nav_list_state_3: 'To use',
    nav_list_state_4: 'Uncommented',
    in_all: 'Items: ',
    num_of_goods: ',',
    order_price: 'Order price',
    pay_together: 'Pay together',
    chose_all: 'Choose all',
    total: 'Total',
    please_select_pay_orders: 'Please select pay orders',
    reserve: 'Reserve',
  },
  order_detail: {
    page_title: 'Order detail',
    order_sn: 'Order sn',
    order_time: 'Order time',
    memo: 'Memo',
    should_pay_price: 'Should pay price',
    pay_now: 'Pay now',
    pay_out_of_date: 'Pay out of date',
    goods_voucher: 'Goods Discount',
    reserve: 'Reserve',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_order: typeof en
  }
}
