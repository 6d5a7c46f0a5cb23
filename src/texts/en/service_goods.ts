/*
 * Builds the service goods texts on the ordinary goods table; its own labels come after each
 * spread and therefore win.
 */
import type zh from '../zh/service_goods'
import type { Translated } from '../translated'
import goods from './goods'

const en: Translated<typeof zh> = {
  goods_detail: {
    ...goods.goods_detail,
    service_info: 'Service info',
    buy_now: 'Buy now',
  },
  list: {
    ...goods.goods_list,
    page_title: 'Service goods',
    pt_cate: 'Category',
    ok: 'Ok',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_goods: typeof en
  }
}
