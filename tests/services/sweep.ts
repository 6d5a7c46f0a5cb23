/*
 * Maps page paths to the cases in which they are opened: a fixed query, or a `prepare` step that
 * takes an id from the shop or posts a purchase first. The ids of orders and services are looked
 * up through the goods they belong to, so only goods ids are written here.
 */
import type { Post, SweepCase, SweepCases } from '../kit/sweep-cases'
import { BICYCLE, orderOf, RUNNERS_PACKAGE, servicesOf, TRAINING, visitsOf, YOGA } from './reservations-kit'

/**
 * The kind completes the route: `service_package` posts to
 * `app.service_package_order/cart/buy_now`. The reply is dropped, so this `prepare` yields no id.
 */
const choose = async (post: Post, kind: string, goods_id: number) =>
  void (await post(`app.${kind}_order/cart/buy_now`, { goods_id }))

const order = (name: string, goodsId: number): SweepCase => ({
  name,
  prepare: (shop) => ({ id: orderOf(shop, goodsId).id }),
})
/**
 * Takes the first service found for the goods, and throws if there is none.
 */
const visits = (name: string, goodsId: number, module = ''): SweepCase => ({
  name,
  prepare: (shop) => ({ id: servicesOf(shop, goodsId)[0]!.id, module }),
})

export default {
  '/service/pages/service_goods/service_goods/goods_detail': { query: { id: 1601 } },
  '/service/pages/service_package_goods/service_package_goods/goods_detail': { query: { id: 1651 } },
  '/service/pages/service_order/service_order/order_confirm': {
    prepare: (_, post) => choose(post, 'service', 1601),
  },
  '/service/pages/service_package_order/service_package_order/order_confirm': {
    prepare: (_, post) => choose(post, 'service_package', 1651),
  },
  '/service/pages/service_order/service_order/order_detail': [order('unpaid', BICYCLE), order('paid', YOGA)],
  '/service/pages/service_package_order/service_package_order/order_detail': order('paid', RUNNERS_PACKAGE),
  '/service/pages/service_reservation/service_reservation/list': [
    visits('uses', YOGA),
    visits('period', TRAINING),
    visits('package', RUNNERS_PACKAGE, 'service_package'),
  ],
  '/service/pages/service_reservation/service_reservation/comment': {
    prepare: (shop) => ({ id: visitsOf(shop, YOGA).at(-1)!.id }),
  },
} satisfies SweepCases
