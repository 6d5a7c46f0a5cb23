/*
 * Wires the seckill and flash sales into the mall. Installing creates one schedule, with reminders
 * and records built on it, and hands these same objects to the routes, order modules, office
 * section and web shop, so that all of them agree on a sale's stage. Seeding then uses that
 * schedule.
 */
import type { Article } from '../../catalogue/catalogue'
import { leastPrice, offerPrice, regularFields } from '../../catalogue/goods-records'
import { defineModule } from '../../context'
import { yuan } from '../../core/money'
import { browseRoutes } from './browse'
import { addLinks } from './links'
import { salesSection } from './office'
import { saleOrders } from './orders'
import { SaleRecords, saleStock } from './records'
import { Reminders } from './reminders'
import { saleRoutes } from './routes'
import { Schedule } from './schedule'
import { addGoods, addOrders } from './seed'
import { webShop } from './web-shop'

/**
 * Merges the two names into the catalogue's own interface, so that they count as known sources in
 * the type checks.
 */
declare module '../../catalogue/catalogue' {
  interface Sources {
    seckill: true
    flash_sale: true
  }
}

/** Seckill and flash sales. */
export default defineModule({
  install(context) {
    const { mall, catalogue, pages, links } = context
    const schedule = new Schedule(mall)
    const reminders = new Reminders(context, schedule)
    const records = new SaleRecords(context, schedule, reminders)
    // Shared by both sources: an article is on offer only while its sale is running, neither
    // before nor after.
    const isOffered = (article: Article) => schedule.saleOf(article).stage === 'selling'
    catalogue.addSource('seckill', {
      isOffered,
      page: '/seckill/pages/seckill_index/seckill_index/goods_detail',
      skuFields: (sku) => ({
        ...regularFields(sku),
        seckill_price: offerPrice(sku),
        seckill_quantity: saleStock(sku),
      }),
    })
    catalogue.addSource('flash_sale', {
      isOffered,
      page: '/flashsale/pages/fs_index/fs_index/goods_detail',
      skuFields: (sku) => ({ ...regularFields(sku), promote_price: offerPrice(sku) }),
      cardFields: (article) => ({ promote_price: yuan(leastPrice(article)) }),
    })
    saleRoutes(context, records, reminders)
    for (const module of saleOrders(schedule)) context.registerModule(module)
    context.office.add(salesSection(context, schedule))
    pages.serveGoods('app.pm_diy_page/pm_diy_page/fs_goods_list', 'flash_sale')
    addLinks(links, records)
    browseRoutes(context, schedule, records)
    webShop(context, schedule)
    // The schedule returned here is the one `seed` receives below.
    return { schedule, reminders, records }
  },

  seed(context, { schedule }) {
    addGoods(context, schedule)
    addOrders(context)
  },
})
