/*
 * Builds the takeout module around single instances of Kitchens, StoreCarts and Deliveries.
 * install hands these same objects to the routes, the order module and the office sections, so a
 * change made through one of them is seen by the others. It returns them as well, and seed takes
 * the stores and deliveries from there to fill them.
 */
import { defineModule } from '../../context'
import { yuan } from '../../core/money'
import { cartRoutes, originPrice, StoreCarts } from './cart'
import { checkoutRoutes } from './checkout'
import { Deliveries } from './deliveries'
import { deliveriesSection } from './deliveries-office'
import { Kitchens } from './kitchens'
import { kitchensSection } from './kitchens-office'
import { addLinks } from './links'
import { menuRoutes } from './menu-routes'
import { orderRoutes } from './order-routes'
import { takeoutOrders } from './orders'
import { addOrders } from './sample-orders'
import { addKitchens } from './seed-kitchens'
import { storeRoutes } from './store-routes'

/**
 * Merges the key into the catalogue's Sources interface for the type checker only. The source
 * itself exists once install calls addSource.
 */
declare module '../../catalogue/catalogue' {
  interface Sources {
    takeout: true
  }
}

/** Meals delivered from nearby stores. */
export default defineModule({
  install(context) {
    const { mall, catalogue, links, office } = context
    const kitchens = new Kitchens(mall, catalogue)
    const carts = new StoreCarts(context, kitchens)
    const deliveries = new Deliveries(context, kitchens)
    // Comes before addSource, which takes the goods page from orders.pages.
    const orders = takeoutOrders(context, kitchens, deliveries)
    catalogue.addSource('takeout', {
      page: orders.pages.goods,
      skuFields: (sku, dish) => ({ origin_price: yuan(originPrice(dish, sku)) }),
    })
    context.registerModule(orders)
    storeRoutes(context, kitchens)
    menuRoutes(context, kitchens, carts)
    cartRoutes(context, kitchens, carts, orders)
    checkoutRoutes(context, kitchens, orders)
    orderRoutes(context, kitchens, carts, deliveries)
    office.add(deliveriesSection(kitchens, deliveries))
    office.add(kitchensSection(context, kitchens))
    addLinks(links)
    return { kitchens, carts, deliveries }
  },

  seed(context, { kitchens, deliveries }) {
    // Stores go in first: Deliveries.add looks up the store of an order without an address, and
    // kitchens.get refuses a seller it does not hold.
    addKitchens(context, kitchens)
    addOrders(context, kitchens, deliveries)
  },
})
