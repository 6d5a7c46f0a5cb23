import type zh from '../zh/service_package_goods'
import type { Translated } from '../translated'
import service_goods from './service_goods'

const en: Translated<typeof zh> = {
  goods_detail: { ...service_goods.goods_detail, include_service_goods: 'In this package ' },
  list: { ...service_goods.list, page_title: 'Packages' },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_package_goods: typeof en
  }
}
