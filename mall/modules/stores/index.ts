/*
 * Brings the stores into the mall: their routes, the routes for page widgets, the link to the
 * application form, a section on the home page and the texts for applicants. The install step
 * returns the live list of applications, and the seed step adds a sample to it.
 */
import { sectionHead, sectionLook } from '../../composed/home'
import { defineModule } from '../../context'
import { iconPicture, logoPicture, storePicture } from '../../media/pictures'
import { sellerApplications } from './applications'
import { storeRoutes } from './routes'
import { storesInCity, widgetRoutes } from './widgets'

/**
 * HTML in both languages; call.say picks one for each request.
 */
const agreement = {
  zh: '<h3>资质</h3><p>商户须提交真实有效的营业执照；经营食品或品牌商品的，另须提交许可证或品牌授权。</p><h3>经营</h3><p>商品描述须与实物相符，付款后 48 小时内发货，并按商城规则处理售后。</p><h3>结算</h3><p>货款在买家确认收货七天后结算。这是示例商城，申请不会开出真实的店铺。</p>',
  en: '<h3>Papers</h3><p>Sellers hand in a valid business licence; for food or branded goods also the permit or a brand authorisation.</p><h3>Selling</h3><p>Goods are described as they are, shipped within 48 hours of payment, and taken back by the rules of the mall.</p><h3>Payment</h3><p>Sellers are paid seven days after the buyer confirms receipt. This is a sample mall: an application opens no real shop.</p>',
}

/** The sellers' stores, and applications to become a seller. */
export default defineModule({
  install(context) {
    const { links, settings } = context
    storeRoutes(context)
    widgetRoutes(context)
    links.more.add(10, [
      'store-3-line',
      '商户入驻',
      'Open a shop',
      '/pages-account/pages/seller/seller_application/seller_application',
    ])
    links.homeSections.add(20, (write) => {
      // Uses the same selection as the widget's store_list route, so the heading never stands
      // above an empty list.
      if (!storesInCity(write.call, context.stores).length) return []
      const title = write.say('身边门店', 'Stores near you')
      const more = write.say('全部商家', 'All sellers')
      return [
        sectionHead(write, '/pages-other/pages/seller/seller_list/seller_list', { title, more }),
        write.widget(
          'shopStoreList',
          { limit: 6 },
          { ...sectionLook, display: 2, format: '2', innermargin: 8, innerRadius: 8, y_outerpadding: 0 },
        ),
      ]
    })
    // A function, because the language is known only when a call comes in.
    settings.appInfo.push((call) => ({
      seller_service: call.say(agreement),
      invite_config_seller: { invite_code: '1', invite_tip: call.say({ zh: '选填', en: 'Optional' }) },
    }))
    return { applications: sellerApplications(context) }
  },

  // Receives what install returned, so the pushed entry shows in the office at once and can be
  // decided there.
  seed({ mall }, { applications }) {
    // Pushed directly, without the checks or the verification code of a real request. With userId
    // 0 no message follows the decision.
    applications.push({
      id: mall.nextId(),
      userId: 0,
      name: '半山茶舍',
      username: 'banshan',
      contact: '沈青',
      mobile: '13900139088',
      areaId: 330_106,
      categoryIds: [211],
      pictures: [logoPicture('🍵', 'green'), storePicture('🍵', 'green'), iconPicture('📜')],
      state: 'waiting',
      at: mall.now() - 26 * 3_600_000,
    })
  },
})
