import { voucherList } from '../../commerce/checkout'
import { defineModule } from '../../context'
import { yuan } from '../../core/money'
import { marker } from '../../media/motifs'
import { cartRoutes, originPrice, StoreCarts } from './cart'
import { Kitchens } from './kitchens'
import { kitchensSection } from './kitchens-office'
import { addLinks } from './links'
import { menuRoutes } from './menu-routes'
import { takeoutOrders } from './orders'
import { addKitchens } from './seed-kitchens'
import { storeRoutes } from './store-routes'

declare module '../../catalogue/catalogue' {
  interface Sources {
    takeout: true
  }
}

/** Meals delivered from nearby stores. */
export default defineModule({
  install(context) {
    const { mall, catalogue, checkout, links, office, pictures } = context
    const kitchens = new Kitchens(mall, catalogue)
    const carts = new StoreCarts(context, kitchens)
    const orders = takeoutOrders(kitchens)
    catalogue.addSource('takeout', {
      page: orders.pages.goods,
      skuFields: (sku, dish) => ({ origin_price: yuan(originPrice(dish, sku)) }),
    })
    context.registerModule(orders)
    storeRoutes(context, kitchens)
    menuRoutes(context, kitchens, carts)
    cartRoutes(context, kitchens, carts, orders)
    mall.on('app.to_order/to_order/voucher_list', (call) => voucherList(call, checkout))
    office.add(kitchensSection(context, kitchens))
    pictures.add({
      'takeout/map/user_mark.png': marker('🏠', '#3f83f8'),
      'takeout/map/store_mark.png': marker('🏪', '#fc8b01'),
      'takeout/map/deliver_mark.png': marker('🛵', '#03c7a7'),
    })
    addLinks(links)
    return { kitchens, carts }
  },

  seed(context, { kitchens }) {
    addKitchens(context, kitchens)
  },
})
