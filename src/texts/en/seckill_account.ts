import type zh from '../zh/seckill_account'
import type { Translated } from '../translated'
import shop from './user_order'

const en: Translated<typeof zh> = {
  order_list: {
    ...shop.order_list,
    cancelled: 'Cancelled',
    nav_list_state_goods_4: 'To review',
    nav_list_state_virtual_4: 'To review',
    nav_list_state_service_4: 'To review',
  },
  order_detail: { ...shop.order_detail, page_title: 'Order detail' },
}

export default en

declare module '@/texts' {
  interface Texts {
    seckill_account: typeof en
  }
}
