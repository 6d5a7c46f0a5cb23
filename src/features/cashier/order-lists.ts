import type { PageUrl } from '@/runtime/url'

/**
 * The list that shows orders which were just placed, by the `id` of the cashier's query. The query itself does
 * not tell: seckill and flash sale both pay as "promote".
 */
export const listOfOrders = new Map<string, PageUrl>()
