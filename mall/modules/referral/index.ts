import { buildGoods } from '../../catalogue/goods-builder'
import { defineModule } from '../../context'
import { face, icon, scene } from '../../media/motifs'
import { LIN } from '../../people/seed'
import { installGoods } from './goods'
import { ReferralOrders } from './orders'
import { Promoters } from './promoters'
import { referralGoods } from './sample-goods'
import { addSampleOrders } from './sample-orders'

/** Promoters, who earn a share of what they help to sell. */
export default defineModule({
  install(context) {
    const { links, settings, pictures } = context
    const promoters = new Promoters(context)
    settings.appModules.push('app_prorate')
    pictures.add({
      'prorate/default_avatar.jpg': face('😀'),
      'prorate/vip_bg.png': scene('dark', 750, 500),
      'prorate/vip_card_bg.jpg': scene('orange', 700, 300),
      'prorate/vip_classify1.png': icon('🥉'),
      'prorate/vip_classify4.png': icon('🏆'),
      'prorate/vip_func_bg.png': scene('orange', 700, 160),
      'prorate/vip_icon_crown.png': icon('👑'),
      'prorate/share/share_bg.jpg': scene('red', 750, 1100, '🎁'),
    })
    const referralOrders = new ReferralOrders(context, promoters)
    installGoods(context, promoters, referralOrders.lastCodes)
    links.services.add(70, ['share', '推广中心', 'Promoters', '/prorate/pages/pr_account/pr_account/profile'])
    links.moreOrders.add(70, [
      'share',
      '推广订单',
      'Promotion orders',
      '/prorate/pages/pr_order/pr_order/list',
    ])
    return { promoters, referralOrders }
  },
  seed(context, { promoters, referralOrders }) {
    promoters.add(LIN)
    context.catalogue.add(buildGoods(referralGoods, context.mall.now()))
    addSampleOrders(context, promoters, referralOrders)
  },
})
