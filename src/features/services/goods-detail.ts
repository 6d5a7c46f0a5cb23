/*
 * Sets up the shared goods page for a service or a package. The kind picks the routes, the texts
 * and the order pages, and the only purchase configured is buying now, which leads to the confirm
 * page of the same kind.
 */
import { useGoodsDetail } from '@/features/goods/detail/use-goods-detail'
import { phone } from '@/phone'
import { useTexts } from '@/texts'
import { orderPages, type ServiceKind } from './buying'

const infoRoutes = {
  service: 'app.service_goods/goods/goods_info',
  service_package: 'app.service_package_goods/goods/goods_info',
} as const

/** The page of a service or of a package. */
export function useServiceDetail<K extends ServiceKind>(kind: K) {
  // Widened from `K` so that the name is one of two known text names, not a type that is still
  // open.
  const t = useTexts(`${kind as ServiceKind}_goods.goods_detail`)
  return useGoodsDetail({
    info: {
      route: infoRoutes[kind],
      // Both routes take the same, but for TypeScript it is still open which one this is.
      params: (id, invite_code) => ({ id, from: 'detail', invite_code }) as never,
    },
    recommended: { route: `app.${kind}_goods/goods/search_goods` },
    buys: {
      now: {
        label: () => t.buy_now,
        checks: ['user'],
        ownSpec: true,
        route: `app.${kind}_order/cart/buy_now`,
        confirm: {
          path: `${orderPages[kind]}/order_confirm`,
          query: () => ({ module: 'service', order_api: `app.${kind}_order/order/create` }),
        },
      },
    },
    noDelivery: true,
    bar: ['store', 'service'],
    inviteCode: 'await',
    hideSpec: kind === 'service',
    // A stored code goes before the one handed in. With `||` an empty stored text counts as none.
    shareQuery: (invite_code) => ({
      invite_code: phone.storage.text('my_invite_code') || invite_code || undefined,
    }),
    texts: t,
  })
}
