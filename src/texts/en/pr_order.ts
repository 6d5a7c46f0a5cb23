/*
 * Gives the English texts for promotion orders: the list with its settled and unsettled states,
 * the detail page and the finished page. The detail texts come from user_order, with the page
 * title set afterwards.
 */
import type zh from '../zh/pr_order'
import type { Translated } from '../translated'
import user_order from './user_order'

const en: Translated<typeof zh> = {
  order_done: { done: 'OK', recommend_for_u: 'Recommended for you' },
  list: {
    page_title: 'Promotion orders',
    nav_list_state_all: 'All',
    nav_list_state_0: 'Unsettled',
    nav_list_state_1: 'Settled',
    bonus_amount: 'Commission',
    in_all: 'Items: ',
    num_of_goods: ',',
    order_price: 'Order amount',
  },
  order_detail: { ...user_order.order_detail, page_title: 'Order details' },
}

export default en

declare module '@/texts' {
  interface Texts {
    pr_order: typeof en
  }
}
