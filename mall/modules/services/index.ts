import { defineModule } from '../../context'
import { addLinks } from './links'

declare module '../../catalogue/catalogue' {
  interface Sources {
    service: true
    service_package: true
  }
}

/** Services by appointment, and packages of them. */
export default defineModule({
  install({ catalogue, links }) {
    catalogue.addSource('service', { page: '/service/pages/service_goods/service_goods/goods_detail' })
    catalogue.addSource('service_package', {
      page: '/service/pages/service_package_goods/service_package_goods/goods_detail',
    })
    addLinks(links)
  },
})
