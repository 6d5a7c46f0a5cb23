import type { Params } from '@/shell/http'
import type { CreateRoute } from './config'

/* Any link, push or scanned code can open the confirmation, so its query is not trusted. */

export function createRouteOf(orderApi = ''): CreateRoute | undefined {
  return /^app\.\w+\/\w+\/create$/.test(orderApi) ? (orderApi as CreateRoute) : undefined
}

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
