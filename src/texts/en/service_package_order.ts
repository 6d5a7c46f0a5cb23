import type zh from '../zh/service_package_order'
import type { Translated } from '../translated'
import service_order from './service_order'

const en: Translated<typeof zh> = {
  order_confirm: {
    ...service_order.order_confirm,
    seller_voucher: 'Seller voucher',
    goods_voucher: 'Goods voucher',
    no_select: 'No select',
    score_purchase: ' point(s) towards the price',
    package_include_goods: 'Package include goods ',
  },
  order_list: { ...service_order.order_list, page_title: 'Package order' },
  order_detail: { ...service_order.order_detail, package_include_goods: 'Package include goods ' },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_package_order: typeof en
  }
}
