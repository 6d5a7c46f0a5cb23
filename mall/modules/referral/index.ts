import { leastPrice, regularFields } from '../../catalogue/goods-records'
import { defineModule } from '../../context'
import { percentOf, yuan } from '../../core/money'
import { face, icon, scene } from '../../media/motifs'
import { LIN } from '../../people/seed'
import { BASE_LEVEL, Promoters } from './promoters'

declare module '../../catalogue/catalogue' {
  interface Sources {
    prorate: true
  }
}

/** Promoters, who earn a share of what they help to sell. */
export default defineModule({
  install(context) {
    const { catalogue, pages, links, settings, pictures } = context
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
    catalogue.addSource('prorate', {
      page: '/prorate/pages/pr_goods/pr_goods/goods_detail',
      skuFields: regularFields,
    })
    pages.serveGoods('app.pr_diy_page/pr_page/goods_list', 'prorate', (article) => ({
      prorate: yuan(percentOf(leastPrice(article), BASE_LEVEL.percent)),
    }))
    links.services.add(70, ['share', '推广中心', 'Promoters', '/prorate/pages/pr_account/pr_account/profile'])
    links.moreOrders.add(70, [
      'share',
      '推广订单',
      'Promotion orders',
      '/prorate/pages/pr_order/pr_order/list',
    ])
    return { promoters }
  },
  seed(_context, { promoters }) {
    promoters.add(LIN)
  },
})
