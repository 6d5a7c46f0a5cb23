/*
 * Lets unpaid orders be ticked, adds up their prices and sends their ids to the cashier together.
 * Where the config has seller promotions, a change in the ticked goods also asks what the sellers
 * give, and `promotionOf` looks the answer up by seller.
 */
import { computed, shallowRef, watch } from 'vue'
import { useSelection } from '@/components/list/selection'
import type { SellerPromotion } from '@/records/coupons'
import type { OrderRecord } from '@/records/orders'
import type { Id } from '@/records/reply'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { fromCents, isOn, recordOf, toCents, toNumber } from '@/shell/values'
import type { ListRoute, OrderListConfig } from './config'
import { linesOf } from './lines'

const CASHIER = '/pages-account/pages/orderpay/orderpay/payment_list'

/** Unpaid orders that are ticked to be paid at once, and what their sellers give for that. */
export function usePayTogether<R extends ListRoute>(config: OrderListConfig<R>, orders: () => OrderRecord[]) {
  const page = usePage()
  const payable = computed(() => orders().filter((order) => isOn(order.pay_status)))
  const selection = useSelection(
    () => [payable.value],
    (order) => String(order.id),
  )
  const { selected, ids } = selection
  // Added in cents, since 0.1 + 0.2 in floating point is not exactly 0.3, while 10 + 20 is 30.
  const total = computed(() =>
    fromCents(selected.value.reduce((sum, order) => sum + toCents(order.total_price), 0)),
  )

  const promotions = shallowRef<Record<Id, SellerPromotion>>({})
  // A string is compared by its content, so the watcher stays quiet when the orders are reloaded
  // with the same goods.
  const bought = computed(() =>
    JSON.stringify(
      selected.value.flatMap((order) =>
        linesOf(order).map(({ num, _price }) => ({ n: num, p: _price, s: order.seller_id })),
      ),
    ),
  )
  if (config.sellerPromotions) {
    watch(bought, async (list) => {
      const reply = await page.post('app.coupon/voucher_promote/promote_info', { list })
      // Replies may overtake each other: one for an earlier selection is dropped. A refusal keeps
      // the promotions already shown.
      if (reply.errcode === 0 && list === bought.value) promotions.value = reply.data.pm_info ?? {}
    })
  }

  return {
    payable,
    selection,
    total,
    /** What the order's seller gives, while it can still be earned. */
    promotionOf: (order: OrderRecord) =>
      toNumber(order._status, 1) === 0 ? recordOf(promotions.value[order.seller_id]) : undefined,
    pay(): void {
      if (!ids.value.length) return page.toast(config.texts.please_select_pay_orders ?? '')
      // `id` stands last so the config cannot replace it; orders 12 and 15 become "12,15".
      page.navigateTo(buildUrl(CASHIER, { ...config.payTogether, id: ids.value.join(',') }))
    },
  }
}
