import type { ClaimRoute } from './claim'
import type { ClaimCounts, HeldDates, HoldingList, PackCardInfo } from '@/records/coupons'
import type { Id, PagedList } from '@/records/reply'
import type { RouteName, Routes, Sent } from '@/records/routes'

/** The routes that answer with such a list in their inner `data`. */
type ListRoute<List> = { [R in RouteName]: Routes[R] extends { data?: List } ? R : never }[RouteName]

export type HeldRow = HeldDates & { id?: Id }

/** One of the user's lists with the tabs unused, used and expired. */
export interface UserCouponConfig<Row extends HeldRow> {
  route: ListRoute<HoldingList<Row>>
  params?: Sent<'app.user/coupon/order_coupon_list'>
  texts: { nouse: string; used: string; outtime: string; go_use: string; no_data: string }
  /** A list whose pages have all come is loaded again on a later show only if an order was sent since. */
  keepComplete?: boolean
}

export type OfferRow = ClaimCounts & { id: Id; quantity?: number }

/** A page of offers that anyone sees and a signed-in user claims. */
export interface ClaimCentreConfig<Row extends OfferRow> {
  route: ListRoute<PagedList<Row>>
  params?: Sent<'app.coupon/voucher/voucher_list'>
  end?: 'pages' | 'rows'
  claim: { route: ClaimRoute; idField: 'voucher_id' | 'red_packet_id' }
  texts: { receive_now: string; received: string }
  /** The card without its button. */
  card: (offer: Row) => PackCardInfo
  isPacket?: boolean
  reloadOnShow?: boolean
  /** An offer leaves the list when the user has taken its last one. */
  dropEmptied?: boolean
}
