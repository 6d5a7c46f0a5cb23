/*
 * Sets up the coupon module around one ExchangeCodes and one OrderCoupons, which the routes and
 * the office section share. A coupon redeemed in the office therefore shows as used in the wallet.
 */
import { defineModule } from '../../context'
import { ExchangeCodes } from './exchange-codes'
import { addLinks } from './links'
import { offerRoutes } from './offer-routes'
import { couponsSection } from './office'
import { OrderCoupons } from './order-coupons'
import { promotionRoutes } from './promotion-routes'
import { addSampleOffers } from './seed'
import { walletRoutes } from './wallet-routes'

/** Claiming and listing vouchers, red packets and order coupons. */
export default defineModule({
  install(context) {
    const { mall, vouchers, orders, links, office, settings } = context
    const exchangeCodes = new ExchangeCodes(vouchers)
    const orderCoupons = new OrderCoupons(mall, orders)
    offerRoutes(context, exchangeCodes)
    walletRoutes(context, orderCoupons)
    promotionRoutes(context)
    office.add(couponsSection(context, orderCoupons, exchangeCodes))
    settings.appModules.push('app_promote')
    addLinks(links)
    // Seeding takes the codes from this result, so the samples land in the very list that the
    // exchange routes search.
    return { exchangeCodes, orderCoupons }
  },
  seed(context, { exchangeCodes }) {
    addSampleOffers(context, exchangeCodes)
  },
})
