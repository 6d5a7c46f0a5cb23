/*
 * Turns stored orders into the records that the app shows in its order list, detail and parcel
 * views. `record` takes the state's words from `wordsFor`, the goods from `line` and the buttons
 * from `operations`, then lets the order's module replace the buttons and override fields.
 * `parcels` reuses `line` for the goods in each parcel and adds the trace from `Orders`.
 * Translated texts go through `call.say`, so a record suits the call it was made for. The code
 * here writes nothing to the order.
 */
import type {
  LogisticsPack,
  OrderLine,
  OrderOperation,
  OrderRecord,
  PayInfoRow,
  TimeLeft,
} from '@/records/orders'
import type { PagePath } from '@/runtime/url'
import type { Catalogue } from '../catalogue/catalogue'
import type { Call, Words } from '../core/mall'
import { yuan } from '../core/money'
import { picture, timeText } from '../core/wire'
import { pngOf } from '../media/png'
import { qrCode } from '../media/qr'
import { sayStreet } from '../people/sample-streets'
import { sellerName } from './cart'
import type { Modules } from './order-modules'
import type { BoughtLine, Order, OrderState } from './order'
import type { Orders } from './orders'

/**
 * Keyed by every `OrderState`, so a new state does not compile until it has words here. `to
 * receive` holds the wording for sent parcels; `wordsFor` swaps it for services and pickups.
 */
const stateWords: Record<OrderState, { name: Words; tip: Words }> = {
  unpaid: {
    name: { zh: '待付款', en: 'Unpaid' },
    tip: { zh: '请尽快付款，超时订单将自动取消', en: 'Please pay in time, or the order will be cancelled' },
  },
  grouping: {
    name: { zh: '待分享', en: 'Waiting for the group' },
    tip: { zh: '人满即发货，不满自动退款', en: 'Sent once the group is full, refunded if it is not' },
  },
  'to ship': {
    name: { zh: '待发货', en: 'Unshipped' },
    tip: { zh: '商家正在准备您的商品', en: 'The seller is preparing your order' },
  },
  'to receive': {
    name: { zh: '待收货', en: 'Unreceived' },
    tip: { zh: '商品已发出，请留意物流信息', en: 'Your order has been sent' },
  },
  'to review': {
    name: { zh: '待评价', en: 'Uncommented' },
    tip: { zh: '订单已完成，欢迎分享您的感受', en: 'Tell others how you like it' },
  },
  done: {
    name: { zh: '已完成', en: 'Completed' },
    tip: { zh: '感谢您的购买', en: 'Thank you for your order' },
  },
  cancelled: {
    name: { zh: '已取消', en: 'Cancelled' },
    tip: { zh: '订单已取消', en: 'This order was cancelled' },
  },
  refunding: {
    name: { zh: '退款中', en: 'Being refunded' },
    tip: { zh: '商家正在处理您的退款', en: 'The seller is looking at your refund' },
  },
  refunded: {
    name: { zh: '已退款', en: 'Refunded' },
    tip: { zh: '款项已退回您的余额', en: 'The money is back in your balance' },
  },
}

const toUse: { name: Words; tip: Words } = {
  name: { zh: '待消费', en: 'Unused' },
  tip: { zh: '请到店出示消费券', en: 'Show your coupon at the store' },
}
const toCollect: { name: Words; tip: Words } = {
  name: { zh: '待自提', en: 'To be collected' },
  tip: { zh: '请到自提门店出示提货码', en: 'Show your code at the store to collect it' },
}

/** The name of the order's state and the hint shown with it. */
export function wordsFor(order: Order): { name: Words; tip: Words } {
  // Only `to receive` reads differently by kind of order. The type is tested before the store, so
  // a service order with a `storeId` still reads as unused and not as to be collected.
  if (order.state !== 'to receive') return stateWords[order.state]
  if (order.type === 'service') return toUse
  return order.storeId ? toCollect : stateWords[order.state]
}

const pages = '/pages-account/pages/user_order/order_handle'

/**
 * Splits milliseconds into a countdown; a deadline that has passed gives zeros, not negative
 * parts. Hours are not wrapped into days: 90,061,000 ms is 90,061 s, so 25 hours, 1 minute and 1
 * second.
 */
export function timeLeft(ms: number): TimeLeft {
  const seconds = Math.max(0, Math.floor(ms / 1000))
  return { hour: Math.floor(seconds / 3600), minute: Math.floor(seconds / 60) % 60, second: seconds % 60 }
}

/** Orders as the app sees them. */
export class OrderRecords {
  /** Modules add their own operations on orders here. */
  readonly moreOperations: ((order: Order, call: Call) => OrderOperation[])[] = []

  constructor(
    private orders: Orders,
    private modules: Modules,
    private catalogue: Catalogue,
  ) {}

  record(order: Order, call: Call, place: 'list' | 'detail'): OrderRecord {
    const module = this.modules.get(order.module)
    const words = wordsFor(order)
    // The module's own tag wins over the pickup tag; with neither, `order_tag` is left out of the
    // record.
    const tag =
      module.tag ?? (order.storeId ? { name: { zh: '自提', en: 'Pickup' }, color: '#1d66d6' } : undefined)
    // The usual buttons come first, then those added through `moreOperations`. The module's
    // `operations` hook gets this joined list and its result replaces it, so the hook can drop or
    // reorder buttons as well as add them.
    const operations = [
      ...this.operations(order, call, place),
      ...this.moreOperations.flatMap((more) => more(order, call)),
    ]
    // `_status` and `pay_status` only tell unpaid from the other states, so an order cancelled
    // before payment has `_status` 1 while `is_paid`, which goes by `paidAt`, is 0. The module's
    // `record` is spread last, so its fields override the ones above it.
    return {
      id: order.id,
      seller_id: order.sellerId,
      seller_name: sellerName(call, this.catalogue, order.sellerId),
      ...(tag ? { order_tag: { name: call.say(tag.name), color: tag.color } } : {}),
      status: call.say(words.name),
      _status: order.state === 'unpaid' ? 0 : 1,
      pay_status: order.state === 'unpaid' ? 1 : 0,
      order_goods: order.lines.map((line) => this.line(line, call)),
      total_price: yuan(order.amounts.total),
      invoice_status: order.email ? 1 : 0,
      email: order.email,
      operations: module.operations?.(order, operations, call, place) ?? operations,
      order_sn: order.sn,
      created_at: timeText(order.createdAt),
      status_name: call.say(words.name),
      status_tip: call.say(words.tip),
      pay_end_time: timeLeft(order.state === 'unpaid' ? order.payBefore - call.mall.now() : 0),
      ...(order.address
        ? {
            consignee: {
              consignee: order.address.name,
              mobile: order.address.mobile,
              full_address: sayStreet(call, order.address.text),
            },
          }
        : {}),
      payinfo: payInfo(order, call).filter(({ field }) => field !== 'freight' || !module.byAppointment),
      memo: order.memo,
      is_paid: order.paidAt ? 1 : 0,
      ...module.record?.(order, call),
    }
  }

  /**
   * `price` is the regular price and `_price` the one charged, so `is_vip` is 1 just when the
   * shopper paid less: 5000 against 4500 gives 1, equal prices give 0. `cdKeyData` is left out
   * until the line has keys, which `Orders` creates when a virtual order is fulfilled.
   */
  line(line: BoughtLine, call: Call): OrderLine {
    const { article } = line
    return {
      id: line.id,
      goods_id: article.id,
      source: article.source,
      goods_image: picture(call, line.image),
      goods_name: call.say(article.name),
      spec: line.spec,
      spec_name: call.say(line.specName),
      num: line.num,
      price: yuan(line.fullPrice),
      _price: yuan(line.price),
      use_vip_price: yuan(line.price),
      is_vip: line.fullPrice > line.price ? 1 : 0,
      score: line.score,
      ...(line.mark ? { changetype: line.mark.type, changetypename: call.say(line.mark.name) } : {}),
      has_voucher: line.voucher > 0 ? 1 : 0,
      voucher_price: yuan(line.voucher),
      has_exchange: line.giftCards.length > 0 ? 1 : 0,
      gift_voucher_info: line.giftCards.map((sn) => ({
        exchange_sn: sn,
        gname: call.say(article.name),
        spec: line.spec,
      })),
      ...(line.keys.length > 0
        ? { cdKeyData: line.keys.map((key) => ({ cdKey: key, cdKey_qrcode: pngOf(qrCode(key)), used: 0 })) }
        : {}),
    }
  }

  /**
   * A line's status comes from its parcel and not from the order, since one parcel can be received
   * while another is under way. The receipt route finds the parcel again by `delivery_notice_id`.
   */
  parcels(order: Order, call: Call): LogisticsPack[] {
    return order.parcels.map((parcel) => ({
      express: call.say(parcel.courier),
      notice_sn: parcel.number,
      delivery_time: timeText(parcel.sentAt),
      order_goods: order.lines
        .filter((line) => parcel.lineIds.includes(line.id))
        .map((line) => ({
          ...this.line(line, call),
          status: call.say(
            parcel.receivedAt ? { zh: '已收货', en: 'Received' } : { zh: '已发货', en: 'Sent' },
          ),
        })),
      express_info: {
        data: this.orders.logistics.trace(parcel).map((step) => ({
          context: call.say(step.text),
          time: timeText(step.at),
          text: call.say(step.title),
        })),
      },
      btn_delivery_verify: parcel.receivedAt ? 0 : 1,
      delivery_notice_id: parcel.id,
    }))
  }

  private operations(order: Order, call: Call, place: 'list' | 'detail'): OrderOperation[] {
    const module = this.modules.get(order.module)
    // Buttons from `open` have type 1 and lead to a page; those from `post` have type 0 and call a
    // route under `order_handle` with the order's id.
    const open = (btn: string, zh: string, en: string, url: PagePath, param: OrderOperation['param']) => {
      return { btn, name: call.say({ zh, en }), type: 1, url, param }
    }
    const post = (btn: string, zh: string, en: string, action: string, handler?: string): OrderOperation => {
      const url = `app.user_order/order_handle/${action}`
      return {
        btn,
        name: call.say({ zh, en }),
        type: 0,
        url,
        param: { id: order.id },
        ...(handler ? { class: handler } : {}),
      }
    }
    const id = { id: order.id }
    const cashier = '/pages-account/pages/orderpay/orderpay/payment_list'
    const pay = {
      ...open('pay', '立即付款', 'Pay now', cashier, { module: module.payAs, ...id }),
      disabled: 0 as const,
    }
    const cancel = post('cancel', '取消订单', 'Cancel order', 'cancel')
    const again = post('repurchase', '再次购买', 'Buy again', 'repurchase', 'repurchase')
    // Returns are offered while at least one line is neither refunded nor marked with an
    // after-sales case. The empty array otherwise lets the cases below spread it without a test.
    const help = order.lines.some((line) => !line.refunded && !line.mark)
      ? [open('after_service', '退换货', 'Returns', `${pages}/after_service`, id)]
      : []
    const complain = open('complain', '申诉', 'Complain', `${pages}/complain`, id)
    const review = open('comment', '评价', 'Comment', `${pages}/order_comment`, id)
    const confirm = post('do_delivery_verify', '确认收货', 'Confirm receipt', 'do_delivery_verify')
    // With `parcelSheet`, the button in the list calls the logistics route, which answers with
    // `parcels`; the button on the detail page opens the logistics page in either case.
    const parcels =
      module.parcelSheet && place === 'list'
        ? post('logistics', '查看物流', 'Track', 'logistics', 'showModals')
        : open('logistics', '查看物流', 'Track', `${pages}/logistics`, id)
    const coupons = '/pages-account/pages/account'
    const coupon = {
      ...(order.storeId
        ? open('coupon', '提货码', 'Pickup code', `${coupons}/self_pickup_coupon/self_pickup_coupon`, {
            order_id: order.id,
          })
        : open('coupon', '消费券', 'Coupon', `${coupons}/coupon/order_coupon`, { order_id: order.id })),
      main: 1 as const,
    }
    // Parcels can exist while the state is still `to ship`, when just some of the lines have gone.
    // In `to receive`, an order without parcels is handed over at the store, so it gets a code to
    // show there and no confirm button.
    const sent = order.parcels.length > 0
    switch (order.state) {
      case 'unpaid':
        return [cancel, pay]
      case 'to ship':
        return sent ? [...help, parcels] : help
      case 'to receive':
        return sent ? [...help, parcels, confirm] : [...help, coupon]
      case 'to review':
        return [...(sent ? [parcels] : []), ...help, complain, again, review]
      case 'done':
        return [complain, again]
      case 'cancelled':
      case 'refunded':
        return [again]
      case 'grouping':
      case 'refunding':
        return []
    }
  }
}

function payInfo({ amounts }: Order, call: Call): PayInfoRow[] {
  const row = (field: string, zh: string, en: string, amount: number, negative: 0 | 1): PayInfoRow => {
    return { field, name: call.say({ zh, en }), value: yuan(amount), negative }
  }
  // Goods and freight are listed even at zero, while a reduction of zero is dropped by comparing
  // the text that `yuan` gives. `negative` 1 marks the rows that lower the total. `record` takes
  // the freight row out again for modules that sell by appointment.
  return [
    row('goods', '商品总价', 'Goods', amounts.goods, 0),
    row('freight', '运费', 'Freight', amounts.freight, 0),
    ...[
      row('gift_card', '礼品卡', 'Gift vouchers', amounts.giftCards, 1),
      row('voucher', '优惠券', 'Coupons', amounts.vouchers, 1),
      row('score', '积分抵现', 'Points', amounts.points, 1),
      row('red_packet', '红包', 'Red packet', amounts.redPacket, 1),
    ].filter((r) => r.value !== '0.00'),
  ]
}
