import { buildGoods } from '../../catalogue/goods-builder'
import { defineModule } from '../../context'
import { svg } from '../../media/drawing'
import { empty, icon, scene } from '../../media/motifs'
import { goodsRoutes } from './goods'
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
    const { catalogue, links, settings, pictures, registerModule } = context
    settings.appModules.push('app_score')
    pictures.add({
      'score/bg.png': scene('violet', 750, 1334),
      'score/caidai.png': icon('🎊'),
      'score/circle.png': async () =>
        svg(
          600,
          600,
          '<circle cx="300" cy="300" r="286" fill="#ffd36b" stroke="#fc8b01" stroke-width="26"/>',
        ),
      'score/error.png': empty('😅'),
    })
    catalogue.addSource('score', {
      page: '/pages-account/pages/score_mall/goods/goods_detail',
      skuFields: (sku) => ({ score: sku.score ?? 0 }),
      cardFields: (article) => ({ score_num: article.sold }),
    })
    goodsRoutes(context)
    registerModule(pointsOrders)
    launchRoutes(context)
    addLinks(links)
  },

  seed(context) {
    context.catalogue.add(buildGoods(pointsGoods, context.mall.now()))
    addOrders(context)
  },
})
