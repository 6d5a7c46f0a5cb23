import { buildGoods } from '../../catalogue/goods-builder'
import { leastPrice, offerPrice, regularFields } from '../../catalogue/goods-records'
import { defineModule } from '../../context'
import { yuan } from '../../core/money'
import { addLinks } from './links'
import { seckillGoods } from './sample-goods'

declare module '../../catalogue/catalogue' {
  interface Sources {
    seckill: true
    flash_sale: true
  }
}

/** Seckill and flash sales. */
export default defineModule({
  install({ catalogue, pages, links }) {
    catalogue.addSource('seckill', {
      page: '/seckill/pages/seckill_index/seckill_index/goods_detail',
      skuFields: (sku) => ({
        ...regularFields(sku),
        seckill_price: offerPrice(sku),
        seckill_quantity: sku.offerStock ?? sku.stock,
      }),
    })
    catalogue.addSource('flash_sale', {
      page: '/flashsale/pages/fs_index/fs_index/goods_detail',
      skuFields: (sku) => ({ ...regularFields(sku), promote_price: offerPrice(sku) }),
      cardFields: (article) => ({ promote_price: yuan(leastPrice(article)) }),
    })
    pages.serveGoods('app.pm_diy_page/pm_diy_page/fs_goods_list', 'flash_sale')
    addLinks(links)
  },

  seed({ mall, catalogue }) {
    catalogue.add(buildGoods(seckillGoods, mall.now()))
  },
})
