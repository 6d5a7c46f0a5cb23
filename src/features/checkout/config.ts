import type {
  CheckoutCart,
  CheckoutLine,
  CheckoutTotals,
  CreateReply,
  UsableVoucher,
} from '@/records/checkout'
import type { RouteFor } from '@/records/routes'
import { buildUrl, type PagePath, type PageUrl } from '@/runtime/url'
import type { TextsOf } from '@/texts'

export type CheckoutTexts = TextsOf<'orderpay.order_confirm'>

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
  /** What the mall calls this checkout. From the page's query when left out, with `order` as the usual one. */
  module?: string
  /** What the cashier calls it, when that differs. */
  payModule?: string
  routes: {
    cart: RouteFor<CheckoutCart> | 'app.order/cart/cart_list'
    totals: RouteFor<CheckoutTotals>
    vouchers: RouteFor<{ data: UsableVoucher[] }>
    create: RouteFor<CreateReply>
  }
  /** Whoever opens the page may name another create route and further fields in its query. */
  createFromQuery?: boolean
  pages: {
    /** The address list, with the id of the address in use. */
    addresses: (id: string) => PageUrl
    /** These open with the query of the payment. */
    cashier: PagePath
    done: PagePath
  }
  /** What to do with an address that this order cannot go to: keep the former one, or have none. */
  badAddress?: 'keep' | 'drop'

  /** Members see their own prices in the checkout named `order`. */
  memberPrice?: boolean
  /** `proposed`: the best ones are taken from the start, and rows tell how many there are. */
  vouchers: 'proposed' | 'asked'
  /** Goods vouchers that do not apply are no longer sent either; those of sellers never are. */
  dropUnusedVouchers?: boolean
  /** The shopper chooses one. */
  redPackets?: boolean
  /** Points that pay a part: whether they do so from the start. */
  points?: 'on' | 'off'
  giftCards?: {
    /** A new card takes the chosen vouchers away. */
    dropVouchers?: boolean
    /** The text that tells why a line takes no further card. */
    refusal?: (line: CheckoutLine, cards: GiftCard[], totals?: CheckoutTotals) => string | undefined
  }
  pickup?: boolean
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
}

export const shopCheckout: CheckoutConfig = {
  routes: {
    cart: 'app.order/cart/cart_list',
    totals: 'app.order/order/count_buy_total',
    vouchers: 'app.order/order/voucher_list',
    create: 'app.order/order/create',
  },
  createFromQuery: true,
  pages: mallPages,
  memberPrice: true,
  vouchers: 'proposed',
  redPackets: true,
  points: 'on',
  giftCards: { dropVouchers: true },
  pickup: true,
  invoice: 'with e-mail',
  memo: { rows: 2, maxlength: 200 },
  promotion: true,
}
