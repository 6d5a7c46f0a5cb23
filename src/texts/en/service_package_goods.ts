/*
 * English texts for package goods pages: the groups of `service_goods` are spread first, then
 * single entries are added or replaced after them.
 */
import type zh from '../zh/service_package_goods'
import type { Translated } from '../translated'
import service_goods from './service_goods'

const en: Translated<typeof zh> = {
  goods_detail: {
    ...service_goods.goods_detail,
    include_service_goods: 'Goods in the package',
  },
  list: { ...service_goods.list, page_title: 'Package goods' },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_package_goods: typeof en
  }
}
