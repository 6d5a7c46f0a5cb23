import type { MallApp } from '@mall/app'
import type { RouteName } from '@/records/routes'
import type { PagePath, QueryValue } from '@/runtime/url'

type Query = Record<string, QueryValue>

/** What a page may show in place of its content. */
export type State = 'empty' | 'failed' | 'loading'

/** Sends a request to the mall as the case's user, and returns the data of its reply. A refusal throws. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type Post = (route: string, params?: Record<string, unknown>) => Promise<any>

/** One way to open a page. */
export interface SweepCase {
  /** Tells several cases of a page apart. */
  name?: string
  query?: Query
  /** Fills the fresh mall; may return fields for the query, such as the id of an order that it placed. */
  prepare?: (shop: MallApp, post: Post) => Query | void | Promise<Query | void>
  /** The ready user by default; `false` for a guest. */
  signedIn?: boolean | number
  /** What an earlier run has left in the phone. */
  stored?: Record<string, unknown>
  /** States that the page, or a part of it, is meant to end in. */
  meant?: State[]
  /** Routes that a healthy mall refuses in this case. */
  refused?: RouteName[]
  /** The page that is meant to take its place. */
  leadsTo?: PagePath
}

/** The default export of a subject's `sweep.ts`. A page that nobody names is opened without a query. */
export type SweepCases = { [Path in PagePath]?: SweepCase | SweepCase[] }
