import { computed, ref } from 'vue'
import { useSubmit } from '@/components/record/submit'
import { useCartActions } from '@/features/goods/cart-actions'
import { SIGNED_OUT, NEEDS_MOBILE } from '@/records/reply'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { getCurrency, getToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { isOn, toCents } from '@/shell/values'
import { fill, useTexts } from '@/texts'
import { type StoreCart, TAKEOUT_CART } from './store-cart'
import type { OpenedStore } from './takeout-store'

/** The way from a store's cart to the order confirmation, and what stands in that way. */
export function useStoreCheckout(store: OpenedStore, cart: StoreCart) {
  const page = usePage()
  const common = useTexts('common.cart')
  const t = useTexts('to_seller.cart')
  const { refused } = useCartActions()

  /** What is missing for the minimum order, such as "¥2.5". */
  const shortfall = computed(() => {
    const cents = toCents(store.info.data.value?.initial_delivery_price) - cart.total.value
    return cents > 0 ? getCurrency() + cents / 100 : ''
  })
  /** Why the store takes no order. */
  const obstacle = computed(() => {
    if (isOn(store.info.data.value?.closed)) return common.store_close_cant_order
    return isOn(store.info.data.value?.is_open) ? '' : common.store_open_cant_order
  })

  const syncing = ref(false)
  const { busy, submit } = useSubmit({
    stay: true,
    holds: 'page',
    refused(reply) {
      if (reply.errcode !== SIGNED_OUT && reply.errcode !== NEEDS_MOBILE) {
        // The list marks the dishes that have run out.
        store.sheet.value = 'cart'
        void store.load()
      }
      return refused(reply)
    },
  })

  /** False when a tap was refused meanwhile, which the shopper has to see first, or when the cart was closed. */
  async function synced(): Promise<boolean> {
    const before = cart.failures.value
    const sheet = store.sheet.value
    syncing.value = true
    await page.whileOpen(cart.sync())
    syncing.value = false
    return before === cart.failures.value && sheet === store.sheet.value && page.isTop()
  }

  async function pay(): Promise<void> {
    if (store.readAgainIfUnsure() || syncing.value || !(await synced()) || !cart.count.value) return
    if (obstacle.value) return page.toast(obstacle.value)
    if (shortfall.value) return page.toast(fill(t.add_more, { content: shortfall.value }))
    if (!getToken()) return page.toast(common.login_first, () => page.navigateTo(SIGN_IN_PAGE))
    const id = cart.lines.value.map((line) => line.id).join(',')
    const params = { id, cart_from: TAKEOUT_CART, seller_id: store.sellerId() }
    const isAwaited = page.followTap()
    if (!(await submit(() => page.post('app.to_order/to_cart/set_cart_status', params)))) return
    // Whoever has closed the sheet goes on choosing.
    if (!isAwaited()) return
    store.sheet.value = undefined
    page.navigateTo(
      buildUrl('/takeout/pages/to_orderpay/orderpay/order_confirm', { store_id: store.storeId.value }),
    )
  }

  return { shortfall, obstacle, busy: computed(() => syncing.value || busy.value), pay }
}
