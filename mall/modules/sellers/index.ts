import { sectionLook, sectionTitle } from '../../composed/home'
import { defineModule } from '../../context'
import { sellerRoutes } from './routes'

/** Sellers and their stores. */
export default defineModule({
  install(context) {
    const { links } = context
    sellerRoutes(context)
    links.homeMenu.add(190, ['🏪', '门店', 'Stores', '/pages-other/pages/seller/seller_list/seller_list'])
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
