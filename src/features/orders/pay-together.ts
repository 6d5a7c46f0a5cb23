import { computed, shallowRef, watch } from 'vue'
import { useSelection } from '@/components/list/selection'
import type { SellerPromotion } from '@/records/coupons'
import type { OrderRecord } from '@/records/orders'
import type { Id } from '@/records/reply'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import type { OrderListConfig } from './config'

const CASHIER = '/pages-account/pages/orderpay/orderpay/payment_list'

/** Unpaid orders that are ticked to be paid at once, and what their sellers give for that. */
export function usePayTogether(config: OrderListConfig, orders: () => OrderRecord[]) {
  const page = usePage()
  const payable = computed(() => orders().filter((order) => Number(order.pay_status)))
  const selection = useSelection(
    () => [payable.value],
    (order) => String(order.id),
  )
  const { selected, ids } = selection
  const total = computed(() => {
    const cents = selected.value.reduce((sum, order) => sum + Math.round(Number(order.total_price) * 100), 0)
    return (cents / 100).toFixed(2)
  })

  const promotions = shallowRef<Record<Id, SellerPromotion>>({})
  const bought = computed(() =>
    JSON.stringify(
      selected.value.flatMap(({ seller_id, order_goods }) =>
        order_goods.map(({ num, _price }) => ({ n: num, p: _price, s: seller_id })),
      ),
    ),
  )
  if (config.sellerPromotions) {
    watch(bought, async (list) => {
      const reply = await page.post('app.coupon/voucher_promote/promote_info', { list })
      if (reply.errcode === 0 && list === bought.value) promotions.value = reply.data.pm_info ?? {}
    })
  }

  return {
    ...{ payable, selection, total },
    /** What the order's seller gives, while it can still be earned. */
    promotionOf: (order: OrderRecord) =>
      Number(order._status) === 0 ? promotions.value[order.seller_id] : undefined,
    pay(): void {
      if (!ids.value.length) return page.toast(config.texts.please_select_pay_orders)
      page.navigateTo(buildUrl(CASHIER, { ...config.payTogether, id: ids.value.join(',') }))
    },
  }
}
