/*
 * Gathers what a seller's page shows: four records and the cart, each asked for with the seller id
 * from the page's query. Every showing closes the open sheets and reloads the cart, while the
 * records are requested only when the sign-in differs from that of the last showing that loaded
 * them. The shared link uses the same id, and its title and picture come from the seller record.
 */
import { computed, ref } from 'vue'
import { useRecord } from '@/components/record/record'
import { onShareRequest, onShow } from '@/runtime/page'
import { buildUrl } from '@/runtime/url'
import { client_url } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getSignIn } from '@/shell/session'
import { listOf, recordOf } from '@/shell/values'
import { useTexts } from '@/texts'
import { useSellerCart } from './seller-cart'

export const STORES_SHOWN = 2

export type SellerHome = ReturnType<typeof useSellerHome>

/** What a seller's page loads: the cart each time it is shown, the rest once. */
export function useSellerHome() {
  const page = usePage()
  const t = useTexts('seller.seller_detail')
  const id = page.query.id ?? ''
  const params = () => ({ seller_id: id })

  const seller = useRecord({
    route: 'app.seller/seller/data',
    params: () => ({ id }),
    pick: ({ data }) => recordOf(data),
  })
  const offers = useRecord({
    route: 'app.seller/voucher/voucher_list',
    params,
    pick: ({ data }) => listOf(data),
    quiet: true,
  })
  const stores = useRecord({
    route: 'app.seller/seller_store/index',
    params: () => ({ ...params(), limit: STORES_SHOWN }),
    pick: ({ data }) => recordOf(data),
  })
  const categories = useRecord({
    route: 'app.seller/seller_category/seller_cate_list',
    params,
    pick: ({ data }) => listOf(data),
  })
  const cart = useSellerCart(id)
  const sheet = ref<'voucher' | 'shortcut' | 'goodsDetail'>()

  function load(): void {
    for (const part of [seller, offers]) void part.load()
    // Once they hold data these two are not asked for again, even after a sign-in; one that is
    // still without data is tried at the next load.
    for (const part of [stores, categories]) if (!part.data.value) void part.load()
    void cart.load()
  }

  let loadedFor: string | undefined
  onShow(async () => {
    await page.setBasePanel(false)
    sheet.value = undefined
    cart.open.value = false
    // Coming back with the same sign-in refreshes the cart alone.
    if (loadedFor === getSignIn()) return cart.load()
    // Also after a sign-in: the favourite and the claimed vouchers are the user's.
    loadedFor = getSignIn()
    load()
  })

  const path = buildUrl('/pages-other/pages/seller/seller_detail/seller_detail', { id })
  const share = computed(() => {
    const { name, logo, credit_level_name: level, category } = seller.data.value ?? {}
    // The credit level goes before the category; with neither, as before the seller has loaded,
    // the summary is empty.
    const summary = level ? t.credit_ratings + level : category ? t.business_category + category : ''
    return { title: name, href: client_url(path), imageUrl: logo, summary }
  })
  // A function, so that title and picture are read at the moment of sharing.
  onShareRequest(() => ({ title: share.value.title, path, image: share.value.imageUrl }))

  return { id, seller, offers, stores, categories, cart, sheet, share, load }
}
