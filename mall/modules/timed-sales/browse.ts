/*
 * Serves the home pages of the seckill and flash sales: their banners, the paged lists of goods
 * and the flash-sale categories. Both lists take their articles from the catalogue, order them by
 * stage through the sale records, and share one helper for paging, while the records shape each
 * row.
 */
import type { RouteName } from '@/records/routes'
import type { Article } from '../../catalogue/catalogue'
import { categoryTree, moduleGoods, siblingCategories } from '../../catalogue/module-goods'
import { slide, tile, type BannerSet } from '../../composed/banners'
import type { Context } from '../../context'
import { type CallOf, w } from '../../core/mall'
import { paged, type PageLink } from '../../core/wire'
import type { SaleRecords } from './records'
import type { Schedule } from './schedule'

const seckill = (id: number): PageLink => `/seckill/pages/seckill_index/seckill_index/goods_detail?id=${id}`
const category = (id: number): PageLink =>
  `/flashsale/pages/fs_index/fs_index/goods_list?fs_sub_cate_id=${id}`
const look = w('去看看', 'Take a look')

/**
 * The prices in the banner texts here and below are plain words and don't follow the goods, so a
 * change of price has to be made in both places.
 */
const seckillPromotions: BannerSet = {
  banners: [
    slide(seckill(181), ['🎧', '⏰'], 'red', {
      title: w('整点秒杀', 'On the hour'),
      text: w('两小时一场 · 耳机 129 元', 'Headphones for ¥129'),
      button: look,
    }),
    slide(seckill(187), ['🍒', '🍓'], 'dark', {
      title: w('车厘子半价', 'Cherries'),
      text: w('限量开抢 · 69.9 元起', 'Half price, from ¥69.90'),
      button: look,
    }),
  ],
  topics: [],
}

const flashSalePromotions: BannerSet = {
  banners: [
    slide(category(211), ['🍍', '🥝', '🍉'], 'orange', {
      title: w('鲜果限时购', 'Fruit on sale'),
      text: w('48 小时特价 · 售完即止', '48 hours, while stocks last'),
      button: look,
    }),
    slide(category(232), ['🔊', '🎤'], 'violet', {
      title: w('好声音直降', 'Sound for less'),
      text: w('音箱麦克风 · 129 元起', 'Speakers and mics from ¥129'),
      button: look,
    }),
  ],
  topics: [
    {
      name: w('', ''),
      ratio: 0.44,
      pictures: [
        tile(category(262), '🥘', 'red', w('厨房焕新', 'Kitchen'), w('好锅好碗', 'Pots and plates')),
        tile(category(264), '🌷', 'green', w('鲜花绿植', 'Flowers'), w('26 元起', 'From ¥26')),
      ],
    },
  ],
}

/** The homes of both sales and the list of flash-sale goods. */
export function browseRoutes(
  { mall, catalogue, banners }: Context,
  schedule: Schedule,
  records: SaleRecords,
): void {
  banners.set('seckill', seckillPromotions).set('flash_sale', flashSalePromotions)

  // Recommended lists are narrowed before paging, so that the page counts fit what is shown. A
  // missing or non-positive limit is passed as undefined, which leaves the page size to `paged`.
  // `records.isOpen` is handed over bare and so must work without its object.
  function list<Row>(call: CallOf<RouteName>, articles: Article[], row: (article: Article) => Row) {
    const offered = call.number('is_recommend') ? articles.filter(records.isOpen) : articles
    const page = paged(offered, call.page(), call.number('limit') > 0 ? call.number('limit') : undefined)
    return { ...page, data: page.data.map(row) }
  }

  mall.on('app.seckill_goods/seckill_goods/goods_list', (call) => {
    const tab = call.text('seckill_status')
    // An empty tab keeps everything, "1" keeps only upcoming sales, and any other value keeps
    // those that are not upcoming.
    const found = moduleGoods(call, catalogue, 'seckill', 'seckill').filter(
      (article) => tab === '' || (tab === '1') === (schedule.saleOf(article).stage === 'upcoming'),
    )
    // Despite its name, `timestamp` carries the seconds left in the session, not a time of day.
    return {
      data: list(call, records.byStage(found), (article) => records.seckillRow(call, article)),
      timestamp: schedule.sessionSecondsLeft(),
    }
  })

  mall.on('app.flash_sale_goods/flash_sale_goods/goods_list', (call) => {
    const found = moduleGoods(call, catalogue, 'flash_sale', 'fs')
    // A non-zero `order_by_type` keeps the order that moduleGoods returned; sorting by stage would
    // undo it.
    const sorted = call.number('order_by_type') ? found : records.byStage(found)
    return { data: list(call, sorted, (article) => records.flashSaleRow(call, article)) }
  })

  mall.on('app.flash_sale_cate/flash_sale_cate/cate_tree', (call) => ({
    cate_tree: categoryTree(call, catalogue, 'flash_sale'),
  }))

  mall.on('app.flash_sale_cate/flash_sale_cate/get_sub_cate', (call) =>
    siblingCategories(call, catalogue, 'flash_sale', call.number('fs_sub_cate_id')),
  )
}
