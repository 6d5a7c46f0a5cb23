import type zh from '../zh/service_package_order'
import type { Translated } from '../translated'
import service_order from './service_order'

const en: Translated<typeof zh> = {
  order_confirm: { ...service_order.order_confirm, package_include_goods: 'In this package ' },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_package_order: typeof en
  }
}
