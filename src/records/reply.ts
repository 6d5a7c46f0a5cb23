import type { RouteName, Sent } from './routes'

/** What every reply of the mall looks like. `errcode` 0 is success. */
export interface ApiReply<T = unknown> {
  errcode: number
  message: string
  /** Absent or empty in most refusals. */
  data: T
  /** Set on replies that come from the stored cache: its expiry in ms. */
  timestamp?: number
}

export interface PagedList<T> {
  data: T[]
  current_page: number
  last_page: number
  per_page: number
  total: number
}

/** The errcode of a request that needs a signed-in user. */
export const SIGNED_OUT = 60001
/** The errcode of a request that needs a user with a mobile number. */
export const NEEDS_MOBILE = 60003

/** One call of the batch route `commonapi`. */
export type CommonApiCall = {
  [R in RouteName]: { name: string; route: R; params?: Sent<R> }
}[RouteName]

/** A flag as the mall sends it: numbers and their texts mean the same. */
export type Flag = 0 | 1 | '0' | '1'

/** An amount or a count as the mall sends it: a number, or a text such as "1,234.50". */
export type Amount = string | number

/** An id as the mall sends it. */
export type Id = number | string

/** A link of banners, menus and topic blocks. */
export interface RouteConfig {
  type: 'outer' | 'app' | ''
  route: string
  url: string
  is_tabbar?: Flag | boolean
}

/** A link of page-builder widgets. */
export interface WidgetLink {
  name?: string
  fullUrl?: string
  isTabbar?: boolean
  key?: string
  params?: Record<string, string>
}
