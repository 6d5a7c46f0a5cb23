import type { RechargeOrder } from '@/records/score-account'
import { toNumber } from '@/shell/values'

export const POINTS_PAGE = '/pages-account/pages/account/account_detail/score'
export const ADDRESSES_PAGE = '/pages-account/pages/account/consignee/consignee_list'
export const PRIZES_PAGE = '/score/pages/score_account/score_draw/prize'
export const RECHARGE_PAGE = '/score/pages/score_account/score_recharge/order_detail'
export const RECHARGES_PAGE = '/score/pages/score_account/score_recharge/recharge_order'

export const [UNPAID, PAID, CLOSED] = [0, 1, 2]

export const statusOf = (order: Pick<RechargeOrder, 'status'>): number => toNumber(order.status)

/** The key of the text that says why a transfer cannot be sent. */
export function transferProblem(amount: string, code: string, held: number) {
  if (held <= 0 || Number(amount) > held) return 'score_enoufh'
  if (!amount) return 'place_num'
  if (!/^[1-9]\d*$/.test(amount)) return 'int_num'
  return code ? undefined : 'place_code'
}

/** What points cost in a coin, rounded half up to five decimals. */
export function coinAmount(points: number, rate: number): number {
  // Without `toPrecision` an exact half may come out as 0.4999….
  return Math.round(Number((points * rate * 1e5).toPrecision(15))) / 1e5
}
