import type zh from '../zh/service_goods'
import type { Translated } from '../translated'
import goods from './goods'

const en: Translated<typeof zh> = {
  goods_detail: {
    ...goods.goods_detail,
    service_info: 'About this service',
    customer_service: 'Support',
    image_text_detail: 'Details',
  },
  list: { ...goods.goods_list, page_title: 'Services', pt_cate: goods.goods_list.cate },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_goods: typeof en
  }
}
