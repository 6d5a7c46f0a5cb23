/*
 * Picks the detail page by the source of the goods and adds the id: 7 from `score` gives
 * `/pages-account/pages/score_mall/goods/goods_detail?id=7`.
 */
import { buildUrl, type PagePath, type PageUrl } from '@/runtime/url'
import type { Id } from '@/records/reply'

const shop = '/pages-other/pages/goods/goods_detail/goods_detail'

const details: Record<string, PagePath> = {
  shop,
  pintuan: '/pintuan/pages/pt_index/pt_index/goods_detail',
  prorate: '/prorate/pages/pr_goods/pr_goods/goods_detail',
  score: '/pages-account/pages/score_mall/goods/goods_detail',
  seckill: '/seckill/pages/seckill_index/seckill_index/goods_detail',
  flash_sale: '/flashsale/pages/fs_index/fs_index/goods_detail',
  service: '/service/pages/service_goods/service_goods/goods_detail',
  service_package: '/service/pages/service_package_goods/service_package_goods/goods_detail',
}

/** The goods detail that suits where the goods come from. */
export function goodsRoute(id: Id, source?: string): PageUrl {
  // The own-key check keeps a source such as `constructor` from finding an inherited member; a
  // missing or unlisted source gets the `shop` page.
  return buildUrl((Object.hasOwn(details, source ?? '') && details[source!]) || shop, { id })
}
