import type { OrderDetail, OrderLine, OrderList, OrderRecord, OrderType } from '@/records/orders'
import type { RouteFor } from '@/records/routes'
import type { PagePath, PageUrl } from '@/runtime/url'
import { goodsRoute } from '@/shell/goods-route'
import { useTexts } from '@/texts'
import type { OperationSteps } from './operations'

/** `page_title_<kind>` names a kind; `nav_list_state_<kind>_<tab>` or, without kinds, `nav_list_state_<tab>` a tab. */
type Names = Record<`page_title_${string}` | `nav_list_state_${string}`, string>

export type OrderListTexts = Names &
  Record<
    | 'in_all'
    | 'num_of_goods'
    | 'order_price'
    | 'chose_all'
    | 'total'
    | 'pay_together'
    | 'please_select_pay_orders',
    string
  > &
  Partial<InvoiceTexts>

export type InvoiceTexts = Record<'is_fapiao' | 'please_input_email' | 'saveNote' | 'noteEmail', string>

/** What tells one order list from another. A feature that is left out is off. */
export interface OrderListConfig extends OperationSteps {
  route: RouteFor<OrderList>
  texts: OrderListTexts
  /** Codes of the tabs: what the page's query calls `state`. */
  tabs: readonly number[]
  /** Kinds of orders, the usual one first: each has a list of its own. A single one cannot be changed. */
  kinds?: readonly OrderType[]
  /** The first tab's number is that of the kind, not that of its code. */
  countsByKind?: boolean
  /** Opens with the `id` of an order. */
  detail: PagePath
  /** Several unpaid orders can be paid at once: what the cashier is told besides their ids. */
  payTogether?: { module?: string }
  /** What one earns by paying several orders: red packets from the mall, vouchers from the sellers. */
  redPackets?: boolean
  sellerPromotions?: boolean
  /** The mall's mark beside the seller. */
  tags?: boolean
  /** `showModals` of an operation shows the parcels in a sheet. */
  parcels?: boolean
  invoice?: boolean
}

export type OrderDetailTexts = Record<
  'order_sn' | 'order_time' | 'memo' | 'should_pay_price' | 'pay_now',
  string
> &
  Partial<Record<'pay_out_of_date' | 'goods_voucher' | 'has_exchange_gift' | 'exchange_code', string>>

/** What tells one order from another. A feature that is left out is off. */
export interface OrderDetailConfig extends OperationSteps {
  route: RouteFor<OrderDetail>
  texts: OrderDetailTexts
  /** Where a tap on a line leads. */
  linePage: (line: OrderLine, order: OrderRecord) => PageUrl
  /** Which field tells the time left to pay. */
  timer?: 'pay_end_time' | 'status_timer'
  /** The pay button stays as the mall sent it when that time has run out. */
  payAnyTime?: boolean
  redPackets?: boolean
  parcels?: boolean
  /** Lists the gift cards that paid for a line. */
  giftCards?: boolean
  /** Shows the keys of virtual goods. */
  cardKeys?: boolean
}

const user_order = '/pages-account/pages/user_order'

const shopSteps: OperationSteps = {
  handlers: { repurchase: (_, page) => page.switchTab('/pages/cart/cart/cart') },
}

export const shopOrders: OrderListConfig = {
  ...shopSteps,
  route: 'app.user_order/order_info/order_list',
  texts: useTexts('user_order.order_list'),
  tabs: [0, 1, 2, 3],
  kinds: ['goods', 'virtual', 'service'],
  countsByKind: true,
  detail: `${user_order}/order_info/order_detail`,
  payTogether: {},
  redPackets: true,
  sellerPromotions: true,
  tags: true,
  parcels: true,
  invoice: true,
}

export const shopOrder: OrderDetailConfig = {
  ...shopSteps,
  route: 'app.user_order/order_info/order_info',
  texts: useTexts('user_order.order_detail'),
  linePage: (line) => goodsRoute(line.goods_id, line.source),
  redPackets: true,
  parcels: true,
  giftCards: true,
  cardKeys: true,
}
