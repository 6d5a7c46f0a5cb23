/*
 * Holds the page paths of the anchor feature and picks the goods page for a live goods row, giving
 * back a ready URL.
 */
import type { LiveGoodsRow } from '@/records/live'
import { buildUrl, type PageUrl } from '@/runtime/url'

export const anchorPages = {
  space: '/liveplay/pages/live_my_home/my_home/my_home',
  shop: '/liveplay/pages/live_my_home/my_home/my_store',
  market: '/liveplay/pages/live_my_home/my_home/add_goods',
  fans: '/liveplay/pages/live_my_home/my_home/my_fans',
  rooms: '/liveplay/pages/live_my_home/my_home/my_live_list',
  application: '/liveplay/pages/live_submit_host/submit_host/submit_host',
  liveApplication: '/liveplay/pages/live_submit_live/submit_live/submit_live',
} as const

/** The page of a shop's goods; with `anchorId` a sale counts for that anchor. */
export function shopGoodsUrl({ id, user_goods_source }: LiveGoodsRow, anchorId?: string): PageUrl {
  // Only the exact value `prorate` leads to the prorate page; any other source, a missing one
  // included, falls through to the ordinary goods page.
  const path =
    user_goods_source === 'prorate'
      ? '/prorate/pages/pr_goods/pr_goods/goods_detail'
      : '/pages-other/pages/goods/goods_detail/goods_detail'
  return buildUrl(path, { id, lv_user_id: anchorId })
}
