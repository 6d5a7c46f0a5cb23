/*
 * Assembles the services module: install builds the shared objects and registers goods, orders,
 * reservation routes, the office section and links, and seed then fills in samples. One
 * BoughtServices goes to orders, routes and reservations alike, because it hands out the ids and
 * objects by which they recognise a bought service.
 */
import { defineModule } from '../../context'
import { goodsRoutes } from './goods'
import { addLinks } from './links'
import { BoughtServices, registerOrders } from './orders'
import { reservationRoutes } from './reservation-routes'
import { Reservations } from './reservations'
import { reservationsSection } from './reservations-office'
import { addGoods } from './sample-goods'
import { addVisits } from './sample-visits'
import { Schedule } from './schedule'

declare module '../../catalogue/catalogue' {
  // Merged into the catalogue's own interface, so both names become known sources to the type
  // checker.
  interface Sources {
    service: true
    service_package: true
  }
}

/** Services by appointment, and packages of them. */
export default defineModule({
  install(context) {
    const bought = new BoughtServices(context)
    const reservations = new Reservations(context, bought, new Schedule(context))
    goodsRoutes(context)
    registerOrders(context, bought)
    reservationRoutes(context, bought, reservations)
    context.office.add(reservationsSection(context, reservations))
    addLinks(context.links)
    return { bought, reservations }
  },

  seed(context, { bought, reservations }) {
    addGoods(context)
    addVisits(context, bought, reservations)
  },
})
