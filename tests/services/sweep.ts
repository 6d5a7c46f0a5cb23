import type { Post, SweepCases } from '../kit/sweep-cases'

const choose = async (post: Post, kind: string, goods_id: number) =>
  void (await post(`app.${kind}_order/cart/buy_now`, { goods_id }))

export default {
  '/service/pages/service_goods/service_goods/goods_detail': { query: { id: 1601 } },
  '/service/pages/service_package_goods/service_package_goods/goods_detail': { query: { id: 1651 } },
  '/service/pages/service_order/service_order/order_confirm': {
    prepare: (_, post) => choose(post, 'service', 1601),
  },
  '/service/pages/service_package_order/service_package_order/order_confirm': {
    prepare: (_, post) => choose(post, 'service_package', 1651),
  },
} satisfies SweepCases
