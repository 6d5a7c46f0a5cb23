import type { PagePath } from './url'

const resultPages: string[] = [
  '/pages-account/pages/orderpay/orderpay/order_done',
  '/prorate/pages/pr_order/pr_order/order_done',
  '/takeout/pages/to_orderpay/orderpay/order_done',
] satisfies PagePath[]

/** Other sites may frame only a payment result in its `outer` layout, whose one button closes it. */
export function isFrameable(path: string, query: Record<string, string | undefined>): boolean {
  return resultPages.includes(path) && Boolean(query.outer)
}
