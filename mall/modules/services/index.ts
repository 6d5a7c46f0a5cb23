import { defineModule } from '../../context'
import { goodsRoutes } from './goods'
import { addLinks } from './links'
import { BoughtServices, registerOrders } from './orders'
import { addGoods } from './sample-goods'

declare module '../../catalogue/catalogue' {
  interface Sources {
    service: true
    service_package: true
  }
}

/** Services by appointment, and packages of them. */
export default defineModule({
  install(context) {
    const bought = new BoughtServices(context)
    goodsRoutes(context)
    registerOrders(context, bought)
    addLinks(context.links)
    return { bought }
  },

  seed(context) {
    addGoods(context)
  },
})
