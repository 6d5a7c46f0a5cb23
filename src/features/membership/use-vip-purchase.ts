/*
 * Loads the cards on sale, keeps track of the chosen one and orders it, then opens the payment
 * page with the new order's id. The choice is held as an id and looked up in the loaded cards, so
 * after a reload it yields the new record with its current price.
 */
import { computed, ref } from 'vue'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import type { VipCard } from '@/records/membership'
import type { Id } from '@/records/reply'
import { buildUrl } from '@/runtime/url'
import { withFields } from '@/shell/http'
import { usePage } from '@/shell/page'
import { listOf } from '@/shell/values'

/** The memberships on sale, the chosen one, and ordering it. */
export function useVipPurchase() {
  const page = usePage()
  const chosenId = ref<Id>()
  const cards = useRecord({
    route: 'app.vip_order/vip_order/vip_card_list',
    // `chosen` is declared below, so this can only run once setup has passed that point. Until
    // cards are there it sends 0.
    params: (): { id: Id } => ({ id: chosen.value?.id ?? 0 }),
    pick: ({ data }) => listOf(data),
    quiet: true,
  })
  const chosen = computed<VipCard | undefined>(
    () => cards.data.value?.find(({ id }) => id === chosenId.value) ?? cards.data.value?.[0],
  )
  // After a refusal the card may have another price.
  const { busy, submit, release } = useSubmit({ refused: () => void cards.load() })

  async function buy(): Promise<void> {
    const card = chosen.value
    if (!card) return
    const fields = { vip_card_id: card.id, amount: card.amount, form_id: '' }
    const reply = await submit(async () =>
      withFields(await page.post('app.vip_order/vip_order/create', fields), 'vip_order_id'),
    )
    if (!reply) return
    // The shopper may have moved on during the request, and the payment page must not open over
    // another page.
    if (!page.isTop()) return release()
    const query = { module: 'vip_order', id: reply.data.vip_order_id }
    page.navigateTo(buildUrl('/pages-account/pages/orderpay/orderpay/payment_list', query))
  }

  return { cards, chosen, chosenId, busy, buy }
}
