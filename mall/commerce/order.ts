import type { Article } from '../catalogue/catalogue'
import type { Words } from '../core/mall'
import type { Parcel } from './logistics'
import type { SellerTotal } from './pricing'

export type OrderState =
  | 'unpaid'
  | 'grouping'
  | 'to ship'
  | 'to receive'
  | 'to review'
  | 'done'
  | 'cancelled'
  | 'refunding'
  | 'refunded'

export type OrderStep = 'paid' | 'grouped' | 'shipped' | 'received' | 'cancelled' | 'refund declined'

export interface BoughtLine {
  id: number
  article: Article
  spec: string
  specName: Words
  image: string
  num: number
  price: number
  score: number
  /** The regular price, when the shopper paid the member price. */
  fullPrice: number
  /** The amount paid after discounts, without freight: the most that can be refunded. */
  paid: number
  voucher: number
  giftCards: string[]
  keys: string[]
  reviewed: boolean
  refunded: boolean
  /** An after-sales case that shows on the line. */
  mark?: { type: string; name: Words }
}

export interface Order {
  id: number
  sn: string
  module: string
  userId: number
  sellerId: number
  type: Article['type']
  state: OrderState
  /** The state to return to when a refund is refused. */
  stateBefore?: OrderState
  lines: BoughtLine[]
  amounts: Pick<
    SellerTotal,
    'goods' | 'freight' | 'giftCards' | 'vouchers' | 'points' | 'redPacket' | 'total' | 'score'
  >
  createdAt: number
  payBefore: number
  /** 0 until it is paid. */
  paidAt: number
  noticeId: number
  address?: { name: string; mobile: string; text: string }
  /** The pickup store. */
  storeId: number
  memo: string
  /** "" until an invoice is asked for. */
  email: string
  parcels: Parcel[]
}

export type NewOrder = Pick<
  Order,
  'module' | 'userId' | 'sellerId' | 'type' | 'amounts' | 'address' | 'storeId' | 'memo' | 'email'
> & {
  lines: Omit<BoughtLine, 'id' | 'paid' | 'keys' | 'reviewed' | 'refunded'>[]
  /** Ids of the vouchers and red packets that it uses up. */
  holdings: number[]
}

/** The points that lines cost. */
export const scoreOf = (lines: { score: number; num: number }[]): number =>
  lines.reduce((sum, line) => sum + line.score * line.num, 0)

/**
 * What a refund gave back: the lines' `paid` and their points, and with the last of them perhaps freight and
 * the points that were spent in place of money.
 */
export interface Refund {
  lines: BoughtLine[]
  freight: number
  score: number
}
