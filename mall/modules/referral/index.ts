/*
 * Connects the referral parts to the mall and fills them with sample data. `install` makes one
 * `Promoters` and one `ReferralOrders`, which the routes share and which `seed` receives as its
 * second argument.
 */
import { buildGoods } from '../../catalogue/goods-builder'
import { defineModule } from '../../context'
import { LIN } from '../../people/seed'
import { installCentre } from './centre'
import { installGoods } from './goods'
import { ReferralOrders } from './orders'
import { Promoters } from './promoters'
import { referralGoods } from './sample-goods'
import { addSampleOrders } from './sample-orders'
import { addSampleTeam, addSampleWithdrawal } from './sample-team'

/** Promoters, who earn a share of what they help to sell. */
export default defineModule({
  install(context) {
    const { links, settings } = context
    const promoters = new Promoters(context)
    settings.appModules.push('app_prorate')
    installCentre(context, promoters)
    const referralOrders = new ReferralOrders(context, promoters)
    // Comes after `ReferralOrders`, which owns the map of last codes: the goods page writes it and
    // the checkout reads it.
    installGoods(context, promoters, referralOrders.lastCodes)
    links.services.add(70, ['share', '推广中心', 'Promoters', '/prorate/pages/pr_account/pr_account/info'])
    links.moreOrders.add(70, [
      'megaphone-line',
      '推广订单',
      'Promotion orders',
      '/prorate/pages/pr_order/pr_order/list',
    ])
    return { promoters, referralOrders }
  },
  seed(context, { promoters, referralOrders }) {
    // Must come first: `codeOf` is empty until the user is a promoter, and the sample orders are
    // promised under that code. Those orders also need the goods added next.
    promoters.add(LIN)
    context.catalogue.add(buildGoods(referralGoods, context.mall.now()))
    addSampleOrders(context, promoters, referralOrders)
    addSampleTeam(context, promoters)
    addSampleWithdrawal(context)
  },
})
