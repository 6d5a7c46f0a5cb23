/*
 * Hooks the sellers into the mall: their routes, a section in the office and a link in the home
 * menu.
 */
import { defineModule } from '../../context'
import { sellersSection } from './office'
import { sellerRoutes } from './routes'
import { shelfRoutes } from './shelf'

/** Sellers and their shops. */
export default defineModule({
  install(context) {
    const { links, office } = context
    sellerRoutes(context)
    shelfRoutes(context)
    office.add(sellersSection(context))
    links.homeMenu.add(190, ['🏪', '商家', 'Sellers', '/pages-other/pages/seller/seller_list/seller_list'])
  },
})
