import type { CheckoutLine, CheckoutTotals, CreateReply } from '@/records/checkout'
import type { RouteFor, RouteName } from '@/records/routes'
import { buildUrl, type PagePath, type PageUrl } from '@/runtime/url'
import type { TextsOf } from '@/texts'

export type CheckoutTexts = TextsOf<'orderpay.order_confirm'>

export type CreateRoute = RouteFor<CreateReply> & `${string}/create`

/** A gift card that pays for one unit of a line. */
export interface GiftCard {
  goods_id: CheckoutLine['goods_id']
  gift_code: string
  gname: string
  spec: string
  price: string
}

/** What tells one order confirmation from another. A feature that is left out is off. */
export interface CheckoutConfig {
  /** What the mall calls this checkout; `order` when left out. */
  module?: string
  /** What the cashier calls it, when that differs. */
  payModule?: string
  /** The sum is in points, with or without money. */
  forPoints?: boolean
  /** The field of the create reply that names what is to be paid; `order_ids` when left out. */
  idField?: 'score_order_id'
  routes: {
    cart: RouteName & `${string}/cart_list`
    totals: RouteFor<CheckoutTotals>
    vouchers: 'app.order/order/voucher_list' | 'app.to_order/to_order/voucher_list'
    create: CreateRoute
  }
  /** What the page's query may decide: some fields of the order, or also which module's goods are bought. */
  fromLink?: 'fields' | 'purchase'
  pages: {
    /** The address list, with the id of the address in use. */
    addresses: (id: string) => PageUrl
    /** The cashier and the result page; the order's ids are added as the query. */
    cashier: PagePath
    done: PagePath
    /** The list of such orders, for one whose reply was lost. */
    orders: PagePath
  }
  /** Where the address that was picked last is stored; without it each checkout begins with the default one. */
  lastAddress?: string
  /** What to do with an address that this order cannot go to: keep the former one, or have none. */
  badAddress?: 'keep' | 'drop'
  /** What is sent in place of an address while there is none; "" when left out. */
  noAddress?: object

  /** Members see their own prices in the checkout named `order`. */
  memberPrice?: boolean
  /** `preselected`: the mall's default vouchers apply from the start, and rows show how many there are. */
  vouchers: 'preselected' | 'manual'
  /** The shopper can choose a red packet. */
  redPackets?: boolean
  /** Whether paying with points starts switched on. */
  points?: 'on' | 'off'
  giftCards?: {
    /** A new card takes the chosen vouchers away. */
    dropVouchers?: boolean
    /** The text that tells why a line takes no further card. */
    refusal?: (line: CheckoutLine, cards: GiftCard[], totals?: CheckoutTotals) => string | undefined
  }
  /** `priced`: the price is counted again for each store that the shopper picks. */
  pickup?: boolean | 'priced'
  /** The freight row shows exactly while the order is delivered, with 0 when the mall names no freight. */
  deliveryFee?: boolean
  /** The e-mail must be there, or may be empty. */
  invoice?: 'with e-mail' | 'any'
  memo: { rows: number; maxlength: number }
  /** The line about red packets that one earns. */
  promotion?: boolean
  /** Where the module words these texts in its own way. */
  texts?: CheckoutTexts
}

const orderpay = '/pages-account/pages/orderpay/orderpay'

/** Where most checkouts lead. */
export const mallPages: CheckoutConfig['pages'] = {
  addresses: () => buildUrl('/pages-account/pages/account/consignee/consignee_list', { from: 'order' }),
  cashier: `${orderpay}/payment_list`,
  done: `${orderpay}/order_done`,
  orders: '/pages-account/pages/user_order/order_info/order_list',
}

export const shopCheckout: CheckoutConfig = {
  routes: {
    cart: 'app.order/cart/cart_list',
    totals: 'app.order/order/count_buy_total',
    vouchers: 'app.order/order/voucher_list',
    create: 'app.order/order/create',
  },
  fromLink: 'purchase',
  pages: mallPages,
  memberPrice: true,
  vouchers: 'preselected',
  redPackets: true,
  points: 'on',
  giftCards: { dropVouchers: true },
  pickup: true,
  invoice: 'with e-mail',
  memo: { rows: 2, maxlength: 200 },
  promotion: true,
}
