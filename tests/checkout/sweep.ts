import type { CartTab } from '@/records/cart'
import type { SweepCase, SweepCases } from '../kit/sweep-cases'

/** Checks out every line in one tab of the cart. */
const fromCart = (type: string): SweepCase => ({
  name: `${type} from the cart`,
  prepare: async (_, post) => {
    const tabs: CartTab[] = (await post('app.order/cart/cart_list')).data
    const lines = tabs.find((tab) => tab.type === type)!.items.flatMap((group) => group.items)
    await post('app.order/cart/set_cart_status', { id: lines.map((line) => line.id) })
  },
})

export default {
  '/pages-account/pages/orderpay/orderpay/order_confirm': [
    {
      name: 'buy now',
      prepare: async ({ subjects }, post) => {
        const { spec } = subjects.catalogue.article(101)!.skus.find((sku) => sku.stock > 1)!
        await post('app.order/cart/buy_now', { id: 101, goods_id: 101, spec, num: 2 })
      },
    },
    fromCart('goods'),
    fromCart('virtual'),
  ],
} satisfies SweepCases
