/*
 * Shows users what they hold: vouchers and red packets from the vouchers store, and order coupons
 * from OrderCoupons. Both sources are brought down to the same three states, so one helper can
 * fill the tabs and counts of every list. Nothing is redeemed here; the detail pages just show the
 * code that a store takes. Coupon states are worked out on each request, so a refund or an expiry
 * shows at once.
 */
import type { HoldingList, OrderCoupon, OrderCouponDetail } from '@/records/coupons'
import type { PagePath } from '@/runtime/url'
import type { Holding, Offer } from '../../catalogue/vouchers'
import { sellerName } from '../../commerce/cart'
import type { Context } from '../../context'
import { type Call, refuse } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged, picture } from '../../core/wire'
import { qrPicture } from '../../people/invites'
import { heldDates } from './dates'
import type { IssuedCoupon, OrderCoupons } from './order-coupons'

/**
 * Order coupons use the same three words in stateOf, which lets tabbed serve both sources.
 */
type State = 'unused' | 'used' | 'void'

/** By the `type` that a list request sends. */
const TABS: State[] = ['unused', 'used', 'void']

const CONSUMPTION_PAGE: PagePath = '/pages-account/pages/account/coupon/order_coupon_info'
const PICKUP_PAGE: PagePath = '/pages-account/pages/account/self_pickup_coupon/self_pickup_coupon_info'

/**
 * Filters before paging, so page numbers run within the chosen tab, while the two counts cover the
 * whole list passed in.
 */
function tabbed<T, Row>(
  call: Call<'type'>,
  all: T[],
  stateOf: (one: T) => State,
  row: (one: T) => Row,
): HoldingList<Row> {
  // A type outside 0 to 2 gives no state, which matches no item, so the page comes out empty
  // rather than failing.
  const inState = (state?: State) => all.filter((one) => stateOf(one) === state)
  return {
    ...paged(inState(TABS[call.number('type')]).map(row), call.page()),
    used_num: inState('used').length,
    outtime_num: inState('void').length,
  }
}

/** What a user holds: vouchers, red packets and the coupons of orders. */
export function walletRoutes(
  { mall, catalogue, vouchers, stores, links }: Context,
  issued: OrderCoupons,
): void {
  // Expiry is not stored on the holding but derived here. A used voucher stays used even after its
  // offer is over.
  const heldState = ({ state, offer }: Holding): State =>
    state === 'unused' && vouchers.isOver(offer) ? 'void' : state
  // Includes vouchers whose period has not begun, as long as they are not over, so the number
  // agrees with the unused tab.
  const unusedHeld = (userId: number, kind: Offer['kind']) =>
    vouchers.heldBy(userId, kind).filter((held) => heldState(held) === 'unused').length
  // A coupon without a line is a pickup coupon, so !line === pickup keeps just the wanted sort.
  // Calling all() also issues coupons for paid orders that have none yet, so even a count can
  // create them.
  const couponsOf = (userId: number, pickup: boolean) =>
    issued.all().filter(({ order, line }) => order.userId === userId && !line === pickup)
  const unusedCoupons = (userId: number, pickup: boolean) =>
    couponsOf(userId, pickup).filter((coupon) => issued.stateOf(coupon) === 'unused').length

  // The same functions feed coupon_count below, which keeps the two sets of numbers equal.
  links.counts.voucher = (userId) => unusedHeld(userId, 'voucher')
  links.counts.red_packet = (userId) => unusedHeld(userId, 'red packet')

  mall.on('app.user/coupon/coupon_count', ({ user }) => ({
    data: {
      redpacket_num: unusedHeld(user, 'red packet'),
      voucher_num: unusedHeld(user, 'voucher'),
      ordercoupon_num: unusedCoupons(user, false),
      self_pickup_coupon_num: unusedCoupons(user, true),
    },
  }))

  // The id is that of the holding, not of the offer; the voucher list adds the offer's own id as
  // voucher_id.
  const heldRow = (call: Call, { id, offer }: Holding) => ({
    id,
    name: call.say(offer.name),
    reduce_amount: yuan(offer.amount),
    reduce_limit: offer.limit / 100,
    quantity: offer.quantity,
    ...heldDates(offer.begins, offer.ends),
  })

  mall.on('app.user/coupon/voucher_list', (call) => ({
    data: tabbed(call, vouchers.heldBy(call.user), heldState, (held) => ({
      ...heldRow(call, held),
      voucher_id: held.offer.id,
      seller_id: held.offer.sellerId,
      general: held.offer.takeout ? 2 : 0,
    })),
  }))

  mall.on('app.user/coupon/red_packet_list', (call) => ({
    data: tabbed(call, vouchers.heldBy(call.user, 'red packet'), heldState, (held) => heldRow(call, held)),
  }))

  // Order coupons have no start, so 0 yields the all-zero date. Pickup coupons have an end of 0
  // too, as they do not expire.
  const couponRow = (call: Call, { id, sn, order, ends }: IssuedCoupon): OrderCoupon => ({
    id,
    sn,
    seller_name: sellerName(call, catalogue, order.sellerId),
    ...heldDates(0, ends),
  })

  mall.on('app.user/coupon/order_coupon_list', (call) => {
    const orderId = call.number('order_id')
    // The order filter runs before tabbed, so the used and void counts also cover just that order.
    // An order_id of 0 means all orders.
    const coupons = couponsOf(call.user, call.text('coupon_type') === 'delivery').filter(
      ({ order }) => !orderId || order.id === orderId,
    )
    return {
      data: tabbed(
        call,
        coupons,
        (one) => issued.stateOf(one),
        (one) => couponRow(call, one),
      ),
    }
  })

  // Searches the user's own coupons of one sort, so the id of somebody else's coupon, or of the
  // other sort, is refused as if it did not exist.
  const ownCoupon = (call: Call<'id'>, pickup: boolean) =>
    couponsOf(call.user, pickup).find(({ id }) => id === call.number('id')) ??
    refuse('该券不存在', 'This coupon does not exist')

  /** The picture holds the link to the coupon's page, with the code in it. */
  function couponDetail(call: Call, coupon: IssuedCoupon, page: PagePath): OrderCouponDetail {
    // Two flags carry three states: unused gives used 0 and status 1, used gives 1 and 1, void
    // gives 0 and 0.
    const state = issued.stateOf(coupon)
    return {
      ...couponRow(call, coupon),
      src: picture(call, qrPicture(`${call.origin}/h5${page}?id=${coupon.id}&sn=${coupon.sn}`)),
      used: state === 'used' ? 1 : 0,
      status: state === 'void' ? 0 : 1,
    }
  }

  mall.on('app.user/coupon/order_coupon_detail', (call) => {
    const coupon = ownCoupon(call, false)
    // The line is there because ownCoupon was asked for consumption coupons, which couponsOf picks
    // by having one.
    const { article, specName } = coupon.line!
    return {
      data: {
        ...couponDetail(call, coupon, CONSUMPTION_PAGE),
        goods_name: call.say(article.name),
        spec_name: call.say(specName),
        store_list: stores
          .of(article.sellerId)
          .map(({ id, name }) => ({ id, name: call.say(name), closed: 0 as const })),
      },
    }
  })

  mall.on('app.user/coupon/self_pickup_order_coupon_detail', (call) => {
    const coupon = ownCoupon(call, true)
    // Pickup coupons are issued for orders with a storeId. If that store is not found,
    // seller_store is undefined and the rest of the page still works.
    const store = stores.all.get(coupon.order.storeId)
    return {
      data: {
        ...couponDetail(call, coupon, PICKUP_PAGE),
        order_goods: coupon.order.lines.map(({ article, num, refunded }) => ({
          goods_id: article.id,
          source: article.source,
          goods_name: call.say(article.name),
          goods_image: picture(call, article.image),
          num,
          refund: refunded ? (1 as const) : (0 as const),
        })),
        seller_store: store && {
          id: store.id,
          seller_id: store.sellerId,
          name: call.say(store.name),
          address: call.say(store.address),
          lat: store.lat,
          lng: store.lng,
          tel: store.phone,
        },
      },
    }
  })
}
