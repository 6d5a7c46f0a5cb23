/*
 * Installs group buying in the mall and fills it with sample data. One Groups object is built
 * first and shared by the group routes, the office section and the order module, so all three see
 * the same groups. The source name 'pintuan' ties the goods to their detail page, their extra
 * price fields and their goods list.
 */
import { buildGoods } from '../../catalogue/goods-builder'
import { offerPrice, regularFields } from '../../catalogue/goods-records'
import { defineModule } from '../../context'
import { face, flourish } from '../../media/motifs'
import { browseRoutes } from './browse'
import { groupRoutes } from './group-routes'
import { Groups } from './groups'
import { addLinks } from './links'
import { groupsSection } from './office'
import { groupOrders } from './orders'
import { groupBuyingRoutes } from './routes'
import { groupGoods } from './sample-goods'
import { addGroupOrders } from './sample-orders'
import { sharingRoutes } from './sharing'

/**
 * Declaration merging adds this key to the catalogue's own interface. It exists for the type
 * checker alone and does nothing at run time.
 */
declare module '../../catalogue/catalogue' {
  interface Sources {
    pintuan: true
  }
}

/** Goods that cost less for those who buy them together. */
export default defineModule({
  install(context) {
    const { catalogue, registerModule, pages, links, pictures } = context
    const groups = new Groups(context)
    groupBuyingRoutes(context)
    browseRoutes(context)
    groupRoutes(context, groups)
    context.office.add(groupsSection(groups))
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
    registerModule(groupOrders(groups))
    pages.serveGoods('app.pt_diy_page/pt_diy_page/goods_list', 'pintuan')
    sharingRoutes(context)
    addLinks(links)
    // seed gets this same object as its second argument, so the sample orders land in the groups
    // that the routes serve.
    return groups
  },

  seed(context, groups) {
    const { mall, catalogue } = context
    // The goods must come first: the sample orders buy articles 171 to 174 by id.
    catalogue.add(buildGoods(groupGoods, mall.now()))
    addGroupOrders(context, groups)
  },
})
