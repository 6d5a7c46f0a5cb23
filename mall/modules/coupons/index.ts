import { defineModule } from '../../context'
import { addLinks } from './links'
import { couponRoutes } from './routes'

/** Claiming and listing vouchers, red packets and order coupons. */
export default defineModule({
  install(context) {
    const { links, settings } = context
    couponRoutes(context)
    settings.appModules.push('app_promote')
    addLinks(links)
  },
})
