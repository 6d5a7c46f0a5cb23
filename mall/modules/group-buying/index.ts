import { buildGoods } from '../../catalogue/goods-builder'
import { offerPrice, regularFields } from '../../catalogue/goods-records'
import { defineModule } from '../../context'
import { face, flourish } from '../../media/motifs'
import { addLinks } from './links'
import { groupOrders } from './orders'
import { groupBuyingRoutes } from './routes'
import { groupGoods } from './sample-goods'

declare module '../../catalogue/catalogue' {
  interface Sources {
    pintuan: true
  }
}

/** Goods that cost less for those who buy them together. */
export default defineModule({
  install(context) {
    const { catalogue, registerModule, pages, links, pictures } = context
    groupBuyingRoutes(context)
    pictures.add({
      'pintuan/not_known_user.png': face('❔', '#f5f5f7'),
      'pintuan/title_left_bg.png': flourish('M8 10h30M48 10h4'),
      'pintuan/title_right_bg.png': flourish('M8 10h4M22 10h30'),
    })
    catalogue.addSource('pintuan', {
      page: '/pintuan/pages/pt_index/pt_index/goods_detail',
      skuFields: (sku) => ({ ...regularFields(sku), pt_price: offerPrice(sku) }),
      cardFields: (article) => ({ pt_num: article.sold }),
    })
    registerModule(groupOrders)
    pages.serveGoods('app.pt_diy_page/pt_diy_page/goods_list', 'pintuan')
    addLinks(links)
  },

  seed({ mall, catalogue }) {
    catalogue.add(buildGoods(groupGoods, mall.now()))
  },
})
