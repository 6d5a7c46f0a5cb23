/*
 * Maps the order confirmation page to cases that each bring about a different order before it is
 * checked. A case's `prepare` posts to the cart's endpoints: it either buys one article at once or
 * selects lines already in the cart.
 */
import type { CartTab } from '@/records/cart'
import type { SweepCase, SweepCases } from '../kit/sweep-cases'

/** Checks out every line in one tab of the cart. */
const fromCart = (type: string): SweepCase => ({
  name: `${type} from the cart`,
  prepare: async (_, post) => {
    const tabs: CartTab[] = (await post('app.order/cart/cart_list')).data
    // Groups hold the lines, so both levels are flattened; a tab that is absent throws here.
    const lines = tabs.find((tab) => tab.type === type)!.items.flatMap((group) => group.items)
    await post('app.order/cart/set_cart_status', { id: lines.map((line) => line.id) })
  },
})

const buyNow =
  (id: number): NonNullable<SweepCase['prepare']> =>
  async ({ subjects }, post) => {
    // The purchase below takes 2 pieces, so a SKU with a stock of 1 would not do.
    const { spec } = subjects.catalogue.article(id)!.skus.find((sku) => sku.stock > 1)!
    await post('app.order/cart/buy_now', { id, goods_id: id, spec, num: 2 })
  }

export default {
  '/pages-account/pages/orderpay/orderpay/order_confirm': [
    { name: 'buy now', prepare: buyNow(101) },
    { name: 'a service', prepare: buyNow(162) },
    {
      name: 'pickup',
      prepare(shop, post) {
        // Set before the purchase, so that carts read from then on carry the pickup mark in each
        // group.
        shop.mall.override('app.order/cart/cart_list', (call) => {
          const cart = shop.subjects.checkout.cart(call, 'order')
          for (const group of cart.data!) group.is_self_pickup = 1
          return cart
        })
        return buyNow(101)(shop, post)
      },
    },
    fromCart('goods'),
    fromCart('virtual'),
  ],
} satisfies SweepCases
