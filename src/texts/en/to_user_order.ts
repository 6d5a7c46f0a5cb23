import type zh from '../zh/to_user_order'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  order_list: {
    page_title: 'Takeout orders',
    nav_list_state_goods_0: 'All',
    nav_list_state_goods_1: 'Unpaid',
    nav_list_state_goods_3: 'To deliver',
    nav_list_state_goods_4: 'To review',
    in_all: 'Items: ',
    num_of_goods: ',',
    order_price: 'Order amount',
    delivery_verify: 'Confirm delivery',
    delivery_verify_confirm: 'Has your order arrived?',
    yes: 'Yes',
    no: 'No',
  },
  order_detail: {
    page_title: 'Order details',
    order_sn: 'Order number',
    order_time: 'Order time',
    arrived_time: 'Delivery time',
    delivery_type: 'Delivered by',
    call_store: 'Call the store',
    memo: 'Note',
    should_pay_price: 'Total',
    pay_now: 'Pay now',
    pay_out_of_date: 'The time to pay has run out',
    goods_voucher: 'Goods discount',
    has_exchange_gift: 'Gift cards redeemed',
    exchange_code: 'Code',
  },
  order_route: {
    page_title: 'Delivery',
    deliveryman: 'Rider',
    seller_delivery_tip: 'The store is delivering your order',
    call_rider: 'Call the rider',
    call_store: 'Call the store',
    full_map: 'Larger map',
    half_map: 'Smaller map',
    not_updated: 'Could not update the delivery. Please check your network',
  },
  comment: {
    page_title: 'Review',
    comment_tip: 'How was the delivery?',
    store_comment_tip: 'How did you like the store and its food?',
    submit: 'Submit',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_user_order: typeof en
  }
}
