/*
 * Serves the home page of group buying, its category menus and its goods list. The banners are
 * fixed data, registered once when the routes are set up, while the categories and goods are read
 * from the catalogue on each request, narrowed to the pintuan source.
 */
import { goodsCard } from '../../catalogue/goods-records'
import { categoryTree, moduleGoods, siblingCategories } from '../../catalogue/module-goods'
import { slide, tile, type BannerSet } from '../../composed/banners'
import type { Context } from '../../context'
import { w } from '../../core/mall'
import { paged, type PageLink } from '../../core/wire'

/**
 * The ids used with these two helpers must exist in the catalogue, since nothing here checks the
 * links.
 */
const goods = (id: number): PageLink => `/pintuan/pages/pt_index/pt_index/goods_detail?id=${id}`
const category = (id: number): PageLink => `/pintuan/pages/pt_index/pt_index/goods_list?pt_sub_cate_id=${id}`
const join = w('去拼团', 'Join a group')

/**
 * Prices in these texts are written by hand and do not follow the catalogue; change them together
 * with the goods they link to.
 */
const promotions: BannerSet = {
  banners: [
    slide(category(211), ['🍐', '🫐', '🍋'], 'red', {
      title: w('鲜果一起拼', 'Fruit to share'),
      text: w('产地直发 · 19.9 元起', 'From the farm, from ¥19.90'),
      button: join,
    }),
    slide(goods(171), ['📷', '🎈'], 'violet', {
      title: w('拍立得拼团价', 'Instant camera'),
      text: w('叫上朋友 · 立省两百', 'Bring a friend and save 200'),
      button: join,
    }),
    slide(category(263), ['🧻', '🧼'], 'green', {
      title: w('日用囤货季', 'Stock up'),
      text: w('整箱拼 · 更划算', 'Household goods by the box'),
      button: join,
    }),
  ],
  topics: [
    {
      name: w('', ''),
      ratio: 0.44,
      pictures: [
        tile(category(221), '🥨', 'orange', w('零食拼着吃', 'Snack time'), w('12.9 元起', 'From ¥12.90')),
        tile(category(282), '🧸', 'blue', w('玩具乐园', 'Toy box'), w('送孩子的礼物', 'Gifts for kids')),
      ],
    },
  ],
}

/** The home of group buying and its goods list. */
export function browseRoutes({ mall, catalogue, banners }: Context): void {
  banners.set('pintuan', promotions)

  mall.on('app.pt_cate/pt_cate/cate_tree', (call) => ({
    cate_tree: categoryTree(call, catalogue, 'pintuan'),
  }))

  mall.on('app.pt_cate/pt_cate/get_sub_cate', (call) =>
    siblingCategories(call, catalogue, 'pintuan', call.number('pt_sub_cate_id')),
  )

  mall.on('app.pt_goods/pt_goods/goods_list', (call) => {
    // Paging comes first, so goods cards are built just for the page that is sent, and the other
    // fields of the page are kept.
    const page = paged(moduleGoods(call, catalogue, 'pintuan', 'pt'), call.page())
    return { data: { ...page, data: page.data.map((article) => goodsCard(call, catalogue, article)) } }
  })
}
