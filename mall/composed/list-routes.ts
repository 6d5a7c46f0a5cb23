/*
 * Answers the requests that widgets make for their rows: goods, stores, articles, notices, menu
 * entries and bestsellers. A widget's settings arrive in the call as `params`, and the handlers
 * read the limit, category and order from there. Goods go through one path for four routes, which
 * differ in the source they search: find, cut to the limit, take a page, then write each article
 * as a card. Names and addresses are put into the caller's language as the reply is built.
 */
import type { DiyGoods, DiyGoodsList } from '@/records/page-builder'
import type { RouteFor } from '@/records/routes'
import { articles } from './articles'
import type { Article, Catalogue, Source } from '../catalogue/catalogue'
import { goodsPage } from './goods-page'
import { menu, menuPage } from './menu'
import type { Call, Mall } from '../core/mall'
import { goodsCard, leastPrice } from '../catalogue/goods-records'
import { percentOf, yuan } from '../core/money'
import { bannerPicture, facePicture, goodsPicture, iconPicture, storePicture } from '../media/pictures'
import { regionIn } from '../places/regions'
import { searchGoods } from '../catalogue/search'
import type { Store, Stores } from '../places/stores'
import { paged, picture } from '../core/wire'

const BUYERS = ['👩', '👨', '👧']
const PROMOTER_PERCENT = 8

/** What the lists of composed pages show. Their settings come back as the mall wrote them into the page. */
export function pageBuilderListRoutes(mall: Mall, catalogue: Catalogue, stores: Stores): void {
  // Each route has its own default source; `goodsList` may still switch to `score`.
  const goodsLists: [RouteFor<DiyGoodsList>, Source][] = [
    ['app.diy_page/page/goods_list', 'shop'],
    ['app.pt_diy_page/pt_diy_page/goods_list', 'pintuan'],
    ['app.pm_diy_page/pm_diy_page/fs_goods_list', 'flash_sale'],
    ['app.pr_diy_page/pr_page/goods_list', 'prorate'],
  ]
  for (const [route, source] of goodsLists) mall.on(route, (call) => goodsList(call, catalogue, source))

  // A limit that is missing, zero or not a number becomes undefined, and `slice` then keeps every
  // row. A limit of "3" keeps three.
  const limited = <T>(call: Call, rows: T[]) =>
    rows.slice(0, Number(call.record('params').limit) || undefined)

  mall.on('app.diy_page/page/store_list', (call) => ({
    store_list: limited(call, [...stores.all.values()]).map((store) => ({
      id: store.id,
      seller_id: store.sellerId,
      name: call.say(store.name),
      image: picture(call, storePicture(store.thing)),
      cover: picture(call, storePicture(store.thing)),
      area_address: call.say(store.address),
      open_time:
        store.opens === store.closes ? '24h' : `${store.opens.slice(0, 5)}-${store.closes.slice(0, 5)}`,
      tel: store.phone,
    })),
  }))

  mall.on('app.diy_page/page/near_store', (call) => {
    // An unknown `store_id` falls back to a pickup store. If there is none either, the reply is an
    // empty object without `data`.
    const store = stores.all.get(call.number('store_id')) ?? nearest(call, stores)
    return store ? { data: nearStore(call, store) } : {}
  })

  mall.on('app.diy_page/page/help_list', (call) => {
    // Compared strictly, so a missing or unknown `cate` gives an empty page, not all articles.
    const { cate } = call.record('params')
    const page = paged(
      articles.filter((article) => article.cate === cate),
      call.page(),
    )
    // `i` counts within the page, so the first row of every page gets the wide banner and the
    // others a goods picture. The ground follows from the id and stays between 0 and 5: id 14
    // gives 2.
    const row = ({ id, title, thing }: (typeof articles)[number], i: number) => ({
      id,
      title: call.say(title),
      image: picture(
        call,
        i
          ? goodsPicture(thing, { ground: id % 6 })
          : bannerPicture({ title: '', things: [thing], height: 320 }),
      ),
    })
    return { data: { ...page, data: page.data.map(row) } }
  })

  mall.on('app.index/index/notice_list', (call) => {
    const page = paged(
      articles.filter((article) => article.cate === 'notice'),
      call.page(),
    )
    return {
      notice_list: { ...page, data: page.data.map(({ id, title }) => ({ id, name: call.say(title) })) },
    }
  })

  mall.on('app.index/index/menu_list', (call) => ({
    menu_list: menu.slice(0, 10).map((entry) => {
      // `menuPage` takes the whole entry, because its target may be a page or a category.
      const url = menuPage(call, entry)
      const [thing, zh, en] = entry
      const route_config = { type: 'app' as const, route: url, url }
      return { name: call.say({ zh, en }), menu_src: picture(call, iconPicture(thing)), route_config }
    }),
  }))

  mall.on('app.goods/goods/hot_sales', (call) => {
    const page = paged(searchGoods(catalogue, { sources: ['shop'], order: 1 }), 1, 4)
    // `last_page` is overwritten with 1, so the reply presents its four goods as the whole list,
    // however many were found. The `order` of 1 is what the home's bestsellers tab asks for as
    // well.
    return { data: { ...page, last_page: 1, data: page.data.map((article) => goodsCard(call, article)) } }
  })
}

function goodsList(call: Call, catalogue: Catalogue, source: Source): DiyGoodsList {
  const settings = call.record('params')
  // Settings that are missing or not numeric count as 0, which below means no category filter and
  // no limit.
  const number = (name: string) => Number(settings[name]) || 0
  const found = searchGoods(catalogue, {
    sources: [settings.goods_source === 'score' ? 'score' : source],
    categoryIds: number('cate_id') ? [number('cate_id')] : [],
    order: number('order_by_type'),
  })
  // The limit comes before the paging, so `total_page` counts limited rows only: with 40 goods
  // found and a limit of 6, just 6 are paged.
  const page = paged(found.slice(0, number('limit') || undefined), call.page())
  return {
    goods_list: page.data.map((article) => diyGoods(call, article, number('show_users') === 1)),
    page: page.current_page,
    total_page: page.last_page,
  }
}

function diyGoods(call: Call, article: Article, withBuyers: boolean): DiyGoods {
  // The card is spread first, so the fields below win where both have one. The cover is the second
  // gallery picture, or the main image if there is no second. Only `prorate` goods get a
  // promoter's share, worked out from their least price.
  return {
    ...goodsCard(call, article),
    url: goodsPage(article),
    cover: picture(call, article.gallery[1] ?? article.image),
    sale_count: article.sold,
    prorate: article.source === 'prorate' ? yuan(percentOf(leastPrice(article), PROMOTER_PERCENT)) : '',
    users: withBuyers ? BUYERS.map((face, i) => picture(call, facePicture(face, i))) : [],
  }
}

/** A store in the shopper's region, else the first one. */
function nearest(call: Call, stores: Stores): Store | undefined {
  // Only stores with pickup are candidates, in the region as in the fallback.
  const pickup = [...stores.all.values()].filter((store) => store.pickup)
  const region = call.number('region_id')
  // The region is read from the Chinese address whatever the caller's language, so a new store
  // needs one that `regionIn` can recognise.
  return pickup.find((store) => regionIn(store.address.zh) === region) ?? pickup[0]
}

function nearStore(call: Call, store: Store) {
  // The three area names stay empty; `address` alone tells the place.
  return {
    id: store.id,
    name: call.say(store.name),
    image: [picture(call, storePicture(store.thing))],
    area_config: { province: '', city: '', region: '' },
    address: call.say(store.address),
  }
}
