/*
 * Follows an order from its confirmation to the promoter's commission. Opening the checkout puts
 * the user in `unfinished`; creating the order removes that entry and fixes the amounts in
 * `promised`. Payment then books them with `Promoters`, receipt settles them and a refund takes
 * back the share of the refunded lines. An order without a promise passes through these steps and
 * earns nothing. The calls at the end of the constructor serve the promoter's list and the payment
 * result.
 */
import type { OrderOperation } from '@/records/orders'
import type { PromotionOrder } from '@/records/referral-goods'
import type { PagePath } from '@/runtime/url'
import { sellerName } from '../../commerce/cart'
import { wordsFor } from '../../commerce/order-records'
import type { BoughtLine, Order } from '../../commerce/order'
import { paymentDone } from '../../commerce/payment'
import type { Context } from '../../context'
import { type Call, w, type Words } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged } from '../../core/wire'
import { GOODS_PAGE, unitCommission } from './goods'
import type { Commission, Promoters } from './promoters'

const CONFIRM_PAGE = '/prorate/pages/pr_goods/pr_goods/order_confirm'
const RESULT_PAGE: PagePath = '/prorate/pages/pr_order/pr_order/order_done'
/**
 * Used for orders reached from the promotion list or the payment result, while the module's own
 * `detail` page stays `SHOP_DETAIL_PAGE`.
 */
const DETAIL_PAGE: PagePath = '/prorate/pages/pr_order/pr_order/order_detail'
const SHOP_DETAIL_PAGE: PagePath = '/pages-account/pages/user_order/order_info/order_detail'

/**
 * One minute in ms, the unit of `mall.now()`.
 */
const REMIND_AFTER = 60_000

const stateNames: Record<Commission['state'], Words> = {
  unsettled: w('待结算', 'Unsettled'),
  settled: w('已结算', 'Settled'),
  takenBack: w('已退款', 'Refunded'),
}

/** The tabs of the promotion orders, by the `status` that is sent. */
const tabs = new Map<string, (commission: Commission) => boolean>([
  ['all', () => true],
  ['0', ({ state }) => state === 'unsettled'],
  ['1', ({ state }) => state === 'settled'],
])

/** Orders under an invite code, and the commission that follows their steps. */
export class ReferralOrders {
  /** By order id: who earns, and how much on each line. Fixed when the order is made. */
  private promised = new Map<number, { promoterId: number; byLine: Map<number, number> }>()
  /** By user id: the code of the goods page that they saw last. */
  readonly lastCodes = new Map<number, string>()
  /** By user id: since when a confirmation waits for its order. */
  private unfinished = new Map<number, { code: string; since: number }>()

  constructor(
    private context: Context,
    private promoters: Promoters,
  ) {
    const { mall, orders, payments, registerModule } = context
    registerModule({
      name: 'prorate',
      checkoutAs: 'prorate',
      payAs: 'prorate',
      linesOf: 'shop',
      routes: { create: 'app.pr_order/order/create' },
      pages: {
        goods: GOODS_PAGE,
        list: '/pages-account/pages/user_order/order_info/order_list',
        // Only the shop's detail shows parcels and card keys.
        detail: SHOP_DETAIL_PAGE,
      },
      parcelSheet: true,
      tabs: {},
      price: 'price',
      memberPrice: false,
      redPacket: 'shopper',
      payMinutes: 30,
      // Only takes note and hands the cart back unchanged. Opening the confirmation again
      // overwrites the entry, which restarts the minute.
      checkoutCart: (cart, call) => {
        this.unfinished.set(call.user, { code: this.lastCodes.get(call.user) ?? '', since: mall.now() })
        return cart
      },
      // The code that earns is the one sent with this request. The code from `lastCodes` serves
      // the reminder's link only.
      created: (order, call) => {
        this.unfinished.delete(order.userId)
        this.promise(order, call.text('invite_code'))
      },
      // The result link takes the notice id, not the order id.
      operations: (order, usual, call) =>
        order.paidAt
          ? [link(call, 'result', w('支付结果', 'Payment result'), RESULT_PAGE, order.noticeId), ...usual]
          : usual,
    })

    orders.afterStep.push((order, step) => {
      // Booking must come before settling. A virtual order does both in the `paid` step, and
      // `settle` ignores an order that has no unsettled commission yet.
      if (step === 'paid') this.book(order)
      // Virtual goods are received as soon as they are paid.
      if (step === 'received' || (step === 'paid' && order.type === 'virtual')) promoters.settle(order.id)
    })
    // Only the refunded lines are passed on, so the commission on the other lines stays.
    orders.afterRefund.push((order, { lines }) => promoters.takeBack(order.id, this.earnings(order, lines)))
    // There is no timer: a reminder that is due waits until this hook runs next.
    mall.beforeEach(() => this.remind())

    mall.on('app.pr_order/order/my_prorate_order', (call) => {
      // `row` looks up the order, so commission without one is left out. The sample team has such
      // a commission, booked under an id that no order was placed for.
      const all = promoters.commissionsOf(call.user).filter(({ orderId }) => orders.all.has(orderId))
      // No status means `all`, and an unknown status matches nothing. Commission that was taken
      // back shows under `all` only.
      const page = paged(all.filter(tabs.get(call.text('status') || 'all') ?? (() => false)), call.page())
      const data = { ...page, data: page.data.map((commission) => this.row(commission, call)) }
      // Counted over the whole list, not the chosen tab or page. Two unsettled, one settled and
      // one taken back give 4 for `all`, 2 for `0` and 1 for `1`.
      const counts = [...tabs].map(([status, fits]) => [status, all.filter(fits).length] as const)
      return call.number('total') ? { data, total: Object.fromEntries(counts) } : { data }
    })

    mall.on('app.pr_order/pr_order/payment_done', (call) => {
      const done = paymentDone(call, payments)
      return {
        ...done,
        operations: done.operations?.map((one) =>
          one.url === SHOP_DETAIL_PAGE ? { ...one, url: DETAIL_PAGE } : one,
        ),
        recommend_info: { url: 'app.pr_goods/pr_goods/goods_list' },
      }
    })
  }

  /** The owner of the code earns. Without a code, a promoter earns on their own order. */
  promise(order: Order, code: string): void {
    const { promoters } = this
    // A code that belongs to no promoter earns nothing for anyone; it does not fall back to the
    // buyer.
    const promoter = code ? promoters.byCode(code) : promoters.known(order.userId)
    if (!promoter) return
    const level = promoters.levelOf(promoter.userId)
    // The commission is taken on the unit price and then multiplied. For 2 units with 25,800 cents
    // paid, the unit price is 12,900; 8 percent of it is 1,032, which makes 2,064 for the line.
    const amounts = order.lines.map(
      ({ id, article, paid, num }) => [id, unitCommission(article, level, paid / num) * num] as const,
    )
    // Lines from other sources come out as 0 and are dropped, so being in `byLine` means that a
    // line earns. An order with no such line gets no promise.
    const byLine = new Map(amounts.filter(([, amount]) => amount > 0))
    if (byLine.size) this.promised.set(order.id, { promoterId: promoter.userId, byLine })
  }

  /**
   * Needs `promise` to have run for this order, otherwise it does nothing. Without `at`,
   * `Promoters.book` uses the present time. Calling it twice is harmless, since the first booking
   * stays.
   */
  book(order: Order, at?: number): void {
    const promoterId = this.promised.get(order.id)?.promoterId
    if (!promoterId) return
    const earned = this.earnings(order, order.lines)
    this.promoters.book({ orderId: order.id, promoterId, buyerId: order.userId, ...earned }, at)
  }

  /**
   * Adds up the given lines that were promised commission; other lines do not count as sales
   * either. Without a promise `earning` is empty and both sums are 0, so the `!` below is never
   * reached with `byLine` missing.
   */
  private earnings(order: Order, lines: BoughtLine[]) {
    const byLine = this.promised.get(order.id)?.byLine
    const earning = lines.filter((line) => byLine?.has(line.id))
    return {
      sales: earning.reduce((sum, line) => sum + line.paid, 0),
      amount: earning.reduce((sum, line) => sum + byLine!.get(line.id)!, 0),
    }
  }

  /** Leads shoppers back to a confirmation that they have left, under the same code. */
  private remind(): void {
    const { mall, messages } = this.context
    for (const [userId, { code, since }] of this.unfinished) {
      // Due from exactly 60,000 ms after the confirmation was opened.
      if (mall.now() < since + REMIND_AFTER) continue
      // Removed before sending, so one confirmation gives one reminder. A `Map` allows deleting
      // the current entry while it is being looped over.
      this.unfinished.delete(userId)
      messages.send(
        userId,
        2,
        w('订单还未提交', 'Finish your order'),
        w('您选好的商品还在等您，点此继续结算。', 'The goods that you chose are waiting. Tap to check out.'),
        `${CONFIRM_PAGE}?invite_code=${encodeURIComponent(code)}`,
      )
    }
  }

  /** A promoter sees what was bought, but not the buyer's address, card keys or operations. */
  private row(commission: Commission, call: Call): PromotionOrder {
    const { orders, records, users, catalogue } = this.context
    const order = orders.get(commission.orderId)
    // The buyer can be the promoter, by ordering without a code or under their own. Only then does
    // the row link to the order's detail.
    const isOwn = order.userId === call.user
    return {
      id: order.id,
      seller_id: order.sellerId,
      seller_name: sellerName(call, catalogue, order.sellerId),
      status: call.say(wordsFor(order).name),
      buyer: users.get(order.userId).name,
      bonus_status: call.say(stateNames[commission.state]),
      order_goods: order.lines.map((line) => records.line({ ...line, keys: [], giftCards: [] }, call)),
      prorate_bonus_total: yuan(commission.amount),
      total_price: yuan(order.amounts.total),
      operations: isOwn ? [link(call, 'detail', w('查看订单', 'View order'), DETAIL_PAGE, order.id)] : [],
    }
  }
}

/**
 * `id` is whatever the target page expects: a notice id for the payment result, an order id for
 * the detail.
 */
function link(call: Call, btn: string, name: Words, url: PagePath, id: number): OrderOperation {
  return { btn, name: call.say(name), type: 1, url, param: { id } }
}
