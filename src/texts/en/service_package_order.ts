/*
 * Turns the `service_order` texts into those for package orders. Each group spreads its model
 * first, so an entry written after it, such as `page_title`, wins over the inherited one.
 */
import type zh from '../zh/service_package_order'
import type { Translated } from '../translated'
import service_order from './service_order'

const en: Translated<typeof zh> = {
  order_confirm: {
    ...service_order.order_confirm,
    package_include_goods: 'Goods in the package',
  },
  order_list: { ...service_order.order_list, page_title: 'Package order' },
  order_detail: { ...service_order.order_detail, package_include_goods: 'Goods in the package' },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_package_order: typeof en
  }
}
