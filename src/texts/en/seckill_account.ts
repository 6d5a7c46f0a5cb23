/*
 * Takes the seckill order texts from user_order and relabels state 4 for goods, virtual and
 * service, the cancelled state and the detail title.
 */
import type zh from '../zh/seckill_account'
import type { Translated } from '../translated'
import shop from './user_order'

const en: Translated<typeof zh> = {
  order_list: {
    ...shop.order_list,
    cancelled: 'Cancelled',
    nav_list_state_goods_4: 'Uncommented',
    nav_list_state_virtual_4: 'Uncommented',
    nav_list_state_service_4: 'Uncommented',
  },
  order_detail: { ...shop.order_detail, page_title: 'Order details' },
}

export default en

declare module '@/texts' {
  interface Texts {
    seckill_account: typeof en
  }
}
