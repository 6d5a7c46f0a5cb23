import type { AfterServiceLine, RequestKind } from '@/records/after-sales'
import { toNumber } from '@/shell/values'

export const RETURN = 1
export const REFUND_ONLY = 2
export const EXCHANGE = 3

/** The values of `cargo_status`, which only a return has. */
export const RECEIVED = 1
export const NOT_RECEIVED = 2

/** The kinds of request that a line allows, in the order in which they are offered. */
export function kindsOf(line: AfterServiceLine | undefined): RequestKind[] {
  const allowed = toNumber(line?.balance_time, -1)
  if (allowed === 1) return [REFUND_ONLY, RETURN, EXCHANGE]
  return allowed === 0 ? [REFUND_ONLY] : []
}
