import type zh from '../zh/service_order'
import type { Translated } from '../translated'
import orderpay from './orderpay'

const en: Translated<typeof zh> = {
  order_confirm: {
    ...orderpay.order_confirm,
    lookup_store_list: 'See stores',
    store_tip: 'Where you can use it',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_order: typeof en
  }
}
