import type { PagePath } from '@/runtime/url'
import type { Params } from '@/shell/http'
import type { CreateRoute } from './config'

/* Any link, push or scanned code can open the confirmation, so its query is not trusted. */

export function createRouteOf(orderApi = ''): CreateRoute | undefined {
  return /^app\.\w+\/\w+\/create$/.test(orderApi) ? (orderApi as CreateRoute) : undefined
}

/** Referral orders are not here: the buyer finds them in the shop's list. */
const orderLists: Partial<Record<string, PagePath>> = {
  'app.pt_order/pt_order/create': '/pintuan/pages/pt_account/pt_account/order_list',
  'app.seckill_order/seckill_order/create': '/seckill/pages/seckill_account/seckill_account/order_list',
  'app.flash_sale_order/flash_sale_order/create': '/flashsale/pages/fs_account/fs_account/order_list',
  'app.score_order/score_order/create': '/pages-account/pages/score_mall/order_info/order_list',
  'app.to_order/to_order/create': '/takeout/pages/to_user_order/order_info/order_list',
  'app.service_order/order/create': '/service/pages/service_order/service_order/order_list',
  'app.service_package_order/order/create':
    '/service/pages/service_package_order/service_package_order/order_list',
}

/** The list that shows the orders of a module's create route. */
export const orderListOf = (route: CreateRoute): PagePath | undefined => orderLists[route]

/**
 * The extra order fields in `param`, without those that the page sends itself. Only plain names and values
 * pass: a server reads `memo[16]` or `user.consignee` as one of the page's own fields.
 */
export function extraFields(param: string | undefined, ownNames: string[]): Params {
  let value: unknown
  try {
    value = JSON.parse(param ?? '')
  } catch {
    return {}
  }
  if (!value || typeof value !== 'object') return {}
  return Object.fromEntries(
    Object.entries(value).filter(
      ([name, field]) => /^[a-z]\w*$/i.test(name) && typeof field !== 'object' && !ownNames.includes(name),
    ),
  )
}
