import { sectionLook, sectionTitle } from '../../composed/home'
import { defineModule } from '../../context'
import { widgetRoutes } from './widgets'

/** The sellers' stores, and applications to become a seller. */
export default defineModule({
  install(context) {
    const { links } = context
    widgetRoutes(context)
    links.liveAndLocal.add(100, [
      'store',
      '商户入驻',
      'Open a shop',
      '/pages-account/pages/seller/seller_application/seller_application',
    ])
    links.homeSections.add(20, (write) => [
      sectionTitle(write, '身边门店', 'Stores near you'),
      write.widget(
        'shopStoreList',
        { limit: 6 },
        { ...sectionLook, display: 2, format: '2', innermargin: 8, innerRadius: 8, y_outerpadding: 0 },
      ),
    ])
  },
})
