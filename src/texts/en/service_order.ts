import type zh from '../zh/service_order'
import type { Translated } from '../translated'
import orderpay from './orderpay'

const en: Translated<typeof zh> = {
  order_confirm: {
    ...orderpay.order_confirm,
    lookup_store_list: 'See stores',
    store_tip: 'Where you can use it',
  },
  order_list: {
    page_title: 'Service orders',
    nav_list_state_0: 'All',
    nav_list_state_1: 'Unpaid',
    nav_list_state_3: 'To use',
    nav_list_state_4: 'To review',
    in_all: 'Items: ',
    num_of_goods: ',',
    order_price: 'Order amount',
    pay_together: 'Pay together',
    chose_all: 'Check all',
    total: 'Total',
    please_select_pay_orders: 'Please select the orders to pay for',
    reserve: 'Book',
  },
  order_detail: {
    page_title: 'Order details',
    order_sn: 'Order number',
    order_time: 'Order time',
    memo: 'Remark',
    should_pay_price: 'Sum payable',
    pay_now: 'Pay now',
    pay_out_of_date: 'The time to pay has run out',
    goods_voucher: 'Goods discount',
    reserve: 'Book',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_order: typeof en
  }
}
