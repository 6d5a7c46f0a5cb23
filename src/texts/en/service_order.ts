/*
 * Holds the English texts for ordering services, with the confirmation copied from orderpay and
 * the list and detail written out here.
 */
import type zh from '../zh/service_order'
import type { Translated } from '../translated'
import orderpay from './orderpay'

/**
 * The digits in the nav_list_state keys are state numbers, not tab positions: they go 0, 1, 3, 4,
 * so looping over consecutive indexes would miss a label.
 */
const en: Translated<typeof zh> = {
  order_confirm: {
    ...orderpay.order_confirm,
    store_address: 'Store address',
  },
  order_list: {
    page_title: 'Service order',
    nav_list_state_0: 'All',
    nav_list_state_1: 'Unpaid',
    nav_list_state_3: 'Unused',
    nav_list_state_4: 'Uncommented',
    in_all: 'Items: ',
    num_of_goods: ',',
    order_price: 'Order price',
    pay_together: 'Pay together',
    chose_all: 'Check all',
    total: 'Total',
    please_select_pay_orders: 'Please select the order to pay for',
    reserve: 'Reserve',
  },
  order_detail: {
    page_title: 'Order details',
    order_sn: 'Order no.',
    order_time: 'Order time',
    memo: 'Memo',
    should_pay_price: 'Sum payable',
    pay_now: 'Pay now',
    pay_out_of_date: 'The time to pay has run out',
    goods_voucher: 'Goods discount',
    reserve: 'Reserve',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_order: typeof en
  }
}
