/*
 * Builds goods lists for any module's route and the pair of widgets that shows live rooms. The
 * caller names the source and may hand in `own` to add fields per article; the widget's settings,
 * sent back as `params`, decide the category, order and limit.
 */
import type { DiyComponent, DiyGoods, DiyGoodsList } from '@/records/page-builder'
import type { Article, Catalogue, Source } from '../catalogue/catalogue'
import { goodsCard } from '../catalogue/goods-records'
import { searchOffers } from '../catalogue/search'
import type { Call } from '../core/mall'
import { paged, picture } from '../core/wire'
import { facePicture } from '../media/pictures'
import type { Composer } from './composer'

const BUYERS = ['👩', '👨', '👧']

/** The fields that a module adds to its goods in a list. */
export type OwnFields = (article: Article) => Partial<DiyGoods>

/** Cuts rows to the `limit` of the widget, whose settings the app sends back as `params`. */
export const limited = <T>(call: Call<'params'>, rows: T[]): T[] =>
  rows.slice(0, Number(call.record('params').limit) || undefined)

/**
 * The fields from `own` are spread last, so a module can replace a common field such as `prorate`,
 * which is empty by default.
 */
export function goodsList(
  call: Call<'params'>,
  catalogue: Catalogue,
  source: Source,
  own?: OwnFields,
): DiyGoodsList {
  const settings = call.record('params')
  const number = (name: string) => Number(settings[name]) || 0
  // `score` is the one source that the settings can choose; any other value leaves the module's
  // own. A category of 0 means no filter.
  const found = searchOffers(catalogue, {
    sources: [settings.goods_source === 'score' ? 'score' : source],
    categoryIds: number('cate_id') ? [number('cate_id')] : [],
    order: number('order_by_type'),
  })
  // Cut first, then paged, so `total_page` never counts rows beyond the limit.
  const page = paged(found.slice(0, number('limit') || undefined), call.page())
  return {
    goods_list: page.data.map((article) => ({
      ...diyGoods(call, catalogue, article, number('show_users') === 1),
      ...own?.(article),
    })),
    page: page.current_page,
    total_page: page.last_page,
  }
}

function diyGoods(call: Call, catalogue: Catalogue, article: Article, withBuyers: boolean): DiyGoods {
  return {
    ...goodsCard(call, catalogue, article),
    url: catalogue.pageOf(article),
    cover: picture(call, article.gallery[1] ?? article.image),
    sale_count: article.sold,
    prorate: '',
    users: withBuyers ? BUYERS.map((face, i) => picture(call, facePicture(face, i))) : [],
  }
}

/** Live rooms under their tabs: for everyone, by category and of the hosts that one follows. */
export function liveRooms(write: Composer, id: string, tabs: object, cells: object): DiyComponent[] {
  const tabList = [
    { name: write.say('推荐', 'For you'), source: 'dynamic' },
    { name: '', source: 'category' },
    { name: write.say('关注', 'Following'), source: 'myfollow' },
  ]
  // The list finds its tabs by `id`: "rooms" gives the tabs that id and the list the ref
  // `live_tab_rooms`. Two such pairs on one page therefore need different ids.
  return [
    write.widget('liveTab', { activeIndex: 0, tabList }, tabs, { id }),
    write.widget('liveList', { source: 'tab', tabId: id }, cells, { ref: `live_tab_${id}` }),
  ]
}
