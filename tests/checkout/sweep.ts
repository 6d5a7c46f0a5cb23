import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-account/pages/orderpay/orderpay/order_confirm': {
    prepare: async ({ subjects }, post) => {
      const { spec } = subjects.catalogue.article(101)!.skus.find((sku) => sku.stock > 1)!
      await post('app.order/cart/buy_now', { id: 101, goods_id: 101, spec, num: 2 })
    },
  },
} satisfies SweepCases
