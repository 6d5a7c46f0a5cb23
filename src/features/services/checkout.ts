import { mallPages, shopCheckout, type CheckoutConfig } from '@/features/checkout/config'
import { useTexts } from '@/texts'
import { orderPages, type ServiceKind } from './buying'

/** Checkout name and create route are fixed: with others from a link, goods that the page does not show would be ordered. */
export const serviceCheckout = (kind: ServiceKind): CheckoutConfig => ({
  module: 'service',
  routes: {
    ...shopCheckout.routes,
    cart: `app.${kind}_order/cart/cart_list`,
    create: `app.${kind}_order/order/create`,
  },
  fromLink: 'fields',
  pages: { ...mallPages, orders: `${orderPages[kind]}/order_list` },
  vouchers: 'manual',
  points: 'off',
  giftCards: {},
  pickup: 'priced',
  memo: shopCheckout.memo,
  promotion: true,
  texts: useTexts(`${kind}_order.order_confirm`),
})
