/*
 * Gathers the page paths of the points mall under one root and ends an order form by redirecting
 * to the order. The id is the order's order_source_id, or the page's own query id without one.
 */
import type { RequestOrder } from '@/records/after-sales'
import { buildUrl } from '@/runtime/url'
import type { PageScope } from '@/shell/page'

const root = '/pages-account/pages/score_mall'

export const pointsPages = {
  list: `${root}/goods/goods_list`,
  search: `${root}/goods_search/goods_search`,
  cart: `${root}/cart/score_cart`,
  confirm: `${root}/orderpay/order_confirm`,
  orders: `${root}/order_info/order_list`,
  order: `${root}/order_info/order_detail`,
} as const

/** Ends a form about an order on that order's page. */
export const leaveForOrder =
  (page: PageScope) =>
  ({ order }: { order?: RequestOrder }): void =>
    page.redirectTo(buildUrl(pointsPages.order, { id: order?.order_source_id ?? page.query.id }))
