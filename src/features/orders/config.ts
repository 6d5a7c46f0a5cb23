import type { Component } from 'vue'
import type { OrderDetail, OrderLine, OrderList, OrderRecord, OrderType, TimeLeft } from '@/records/orders'
import type { RouteFor, Routes } from '@/records/routes'
import type { PagePath, PageUrl } from '@/runtime/url'
import { goodsRoute } from '@/shell/goods-route'
import { useTexts } from '@/texts'
import type { OperationSteps } from './operations'

export type ListRoute = RouteFor<OrderList>
export type DetailRoute = RouteFor<OrderDetail>

/** The order that a route sends, with its module's own fields. */
export type OrderOf<R extends ListRoute | DetailRoute> = OrderRecord &
  (Routes[R] extends OrderList<infer O> ? O : Routes[R] extends OrderDetail<infer O> ? O : never)

export type LineOf<O> = OrderLine & (O extends { order_goods?: (infer L)[] } ? L : never)

/** `page_title_<kind>` names a kind; `nav_list_state_<kind>_<tab>` or, without kinds, `nav_list_state_<tab>` a tab. */
type Names = Record<`page_title_${string}` | `nav_list_state_${string}`, string>

export type OrderListTexts = Names &
  Record<'in_all' | 'num_of_goods' | 'order_price', string> &
  Partial<Record<'chose_all' | 'total' | 'pay_together' | 'please_select_pay_orders', string>> &
  Partial<InvoiceTexts>

export type InvoiceTexts = Record<'is_fapiao' | 'please_input_email' | 'saveNote' | 'noteEmail', string>

/** What tells one order list from another. A feature that is left out is off. */
export interface OrderListConfig<R extends ListRoute> extends OperationSteps<OrderOf<R>> {
  route: R
  texts: OrderListTexts
  /** Codes of the tabs: what the page's query calls `state`. */
  tabs: readonly number[]
  /** What the route calls each tab, where it takes a `status` in place of the code. Also names the tab's text. */
  statuses?: Record<number, string | number>
  /** Keeps its rows when the page is shown again. */
  loadsOnce?: boolean
  /** Kinds of orders, the usual one first: each has a list of its own. A single one cannot be changed. */
  kinds?: readonly OrderType[]
  /** The first tab's number is that of the kind, not that of its code. */
  countsByKind?: boolean
  /** Opens with the `id` of an order; without it the cards do not open. */
  detail?: PagePath
  /** The heading of an order; `seller_name` when left out. */
  sellerName?: (order: OrderOf<R>) => string | undefined
  /** Before the heading, in place of the store icon. */
  icon?: Component
  /** Opposite the heading; `status` when left out. */
  status?: (order: OrderOf<R>) => string | undefined
  /** Several unpaid orders can be paid at once: what the cashier is told besides their ids. */
  payTogether?: { module?: string }
  /** What one earns by paying several orders: red packets from the mall, vouchers from the sellers. */
  redPackets?: boolean
  sellerPromotions?: boolean
  /** The mall's mark beside the seller. */
  tags?: boolean
  /** `showModals` of an operation shows the parcels in a sheet. */
  parcels?: boolean
  /** An invoice can be requested: for every order, or for those that the function accepts. */
  invoice?: boolean | ((order: OrderOf<R>) => boolean)
}

export type OrderDetailTexts = Record<
  'order_sn' | 'order_time' | 'memo' | 'should_pay_price' | 'pay_now',
  string
> &
  Partial<Record<'pay_out_of_date' | 'goods_voucher' | 'has_exchange_gift' | 'exchange_code', string>>

/** `facts`: number and time · `goods`: seller and lines · `amounts`: price rows and remark · `extra`: that slot. */
export type OrderSection = 'facts' | 'goods' | 'amounts' | 'cardKeys' | 'operations' | 'extra'

/** What tells one order from another. A feature that is left out is off. */
export interface OrderDetailConfig<R extends DetailRoute> extends OperationSteps<OrderOf<R>> {
  route: R
  texts: OrderDetailTexts
  /** Where a tap on a line leads. */
  linePage: (line: LineOf<OrderOf<R>>, order: OrderOf<R>) => PageUrl
  /** The cards below the address, each with its sections; `usualCards` when left out. */
  cards?: OrderSection[][]
  /** The time left to pay; `pay_end_time` when left out. */
  timer?: (order: OrderOf<R>) => TimeLeft | undefined
  /** The pay button stays as the mall sent it when that time has run out. */
  payAnyTime?: boolean
  /** A pay operation of type 0 has its button, too. */
  postsPayment?: boolean
  /** A total below 0 reads as 0. */
  noDebt?: boolean
  /** `unless disabled`: also beside a pay operation that does not say whether it is disabled. */
  redPackets?: boolean | 'unless disabled'
  parcels?: boolean
  /** Lists the gift cards that paid for a line. */
  giftCards?: boolean
  /** The state stands on the theme's colour alone. */
  pictureless?: boolean
}

export const usualCards: OrderSection[][] = [['facts'], ['goods', 'amounts', 'operations']]

const user_order = '/pages-account/pages/user_order'

const shopSteps: OperationSteps = {
  handlers: { repurchase: (_, page) => page.switchTab('/pages/cart/cart/cart') },
}

export const shopOrders: OrderListConfig<'app.user_order/order_info/order_list'> = {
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

export const shopOrder: OrderDetailConfig<'app.user_order/order_info/order_info'> = {
  ...shopSteps,
  route: 'app.user_order/order_info/order_info',
  texts: useTexts('user_order.order_detail'),
  linePage: (line) => goodsRoute(line.goods_id, line.source),
  postsPayment: true,
  noDebt: true,
  redPackets: true,
  parcels: true,
  giftCards: true,
  cards: [['facts'], ['goods', 'amounts', 'cardKeys', 'operations']],
}
