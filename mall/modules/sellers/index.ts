import { defineModule } from '../../context'
import { sellerRoutes } from './routes'

/** Sellers and their shops. */
export default defineModule({
  install(context) {
    const { links } = context
    sellerRoutes(context)
    links.homeMenu.add(190, ['🏪', '门店', 'Stores', '/pages-other/pages/seller/seller_list/seller_list'])
  },
})
