/*
 * Keeps the seller's choice of a channel and a category and collects such pairs. Both lists come
 * from one route: id 0 asks for the channels, the id of the chosen channel for its categories.
 * Choosing a channel reloads the categories, and adding moves both choices into the list of pairs.
 */
import { ref, shallowRef } from 'vue'
import { useRecord } from '@/components/record/record'
import type { TradeCategory } from '@/records/seller-application'
import { usePage } from '@/shell/page'
import { listOf } from '@/shell/values'
import { useTexts } from '@/texts'

const ROUTE = 'app.system/system/get_goods_category'

/** What the seller wants to sell: pairs of a channel and one of its categories. */
export function useTrades() {
  const page = usePage()
  const t = useTexts('seller.seller_application')
  const channel = shallowRef<TradeCategory>()
  const category = shallowRef<TradeCategory>()
  const pairs = ref<{ channel: TradeCategory; category: TradeCategory }[]>([])
  const pick = ({ data }: { data?: TradeCategory[] }) => data && listOf(data)
  const channels = useRecord({ route: ROUTE, params: () => ({ channel_id: 0 }), pick })
  const categories = useRecord({ route: ROUTE, params: () => ({ channel_id: channel.value?.id }), pick })

  function chooseChannel(chosen: TradeCategory): void {
    // Choosing the same channel again keeps the category already picked; a real change has to drop
    // it.
    if (chosen.id === channel.value?.id) return
    channel.value = chosen
    category.value = undefined
    // The params read `channel.value`, so the channel must be set before this load.
    void categories.load({ clear: true })
  }

  function add(): void {
    if (!channel.value || !category.value) return page.toast(t.before_add)
    const pair = { channel: channel.value, category: category.value }
    const listed = pairs.value.some(
      (other) => other.channel.id === pair.channel.id && other.category.id === pair.category.id,
    )
    // Both ids must match: after channel 1 with category 5, channel 1 with category 6 is still
    // accepted.
    if (listed) return page.toast(t.cate_be_not_name)
    pairs.value.push(pair)
    // With the channel emptied, `chooseChannel` accepts the same channel again and reloads its
    // categories.
    channel.value = category.value = undefined
  }

  return { channels, categories, channel, category, pairs, chooseChannel, add }
}

export type Trades = ReturnType<typeof useTrades>
