import { buildGoods } from '../../catalogue/goods-builder'
import { defineModule } from '../../context'
import { installAccount, seedAccount } from './account'
import { goodsRoutes } from './goods'
import { homePromotions } from './home'
import { addLinks } from './links'
import { launchRoutes, pointsOrders } from './orders'
import { pointsGoods } from './sample-goods'
import { addOrders } from './sample-orders'

declare module '../../catalogue/catalogue' {
  interface Sources {
    score: true
  }
}

/** Goods, lucky draws and transfers paid with points. */
export default defineModule({
  install(context) {
    const { catalogue, links, settings, registerModule } = context
    settings.appModules.push('app_score')
    catalogue.addSource('score', {
      page: '/pages-account/pages/score_mall/goods/goods_detail',
      skuFields: (sku) => ({ score: sku.score ?? 0 }),
      cardFields: (article) => ({ score_num: article.sold }),
    })
    goodsRoutes(context)
    registerModule(pointsOrders)
    launchRoutes(context)
    addLinks(links)
    context.banners.set('score', homePromotions)
    return installAccount(context)
  },

  seed(context, account) {
    seedAccount(context, account)
    context.catalogue.add(buildGoods(pointsGoods, context.mall.now()))
    addOrders(context)
  },
})
