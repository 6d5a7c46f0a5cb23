/*
 * Remembers the tapped card first, then navigates to the route that its id and source select.
 */
import { rememberGoods } from '@/features/goods/tapped'
import type { GoodsCard } from '@/records/goods'
import { goodsRoute } from '@/shell/goods-route'
import type { PageScope } from '@/shell/page'

export function openGoods(page: PageScope, goods: GoodsCard): void {
  rememberGoods(goods)
  page.navigateTo(goodsRoute(goods.id, goods.source))
}
