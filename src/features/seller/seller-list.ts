/*
 * Builds a searchable list of sellers with two filters, the second of which depends on the first:
 * the chosen channel decides which sub-categories are offered. Both take their options from the
 * first reply, so they are empty until it is in.
 */
import { shallowRef } from 'vue'
import { choiceFilter, isChosen, type ChoiceFilter } from '@/features/goods-list/filters'
import { useFilteredList } from '@/features/goods-list/use-filtered-list'
import type { SellerChannel, SellerSubCategory } from '@/records/sellers'
import { usePage } from '@/shell/page'
import { listOf } from '@/shell/values'
import { useTexts } from '@/texts'

/** Sellers by name, by channel and by one of its sub-categories. */
export function useSellerList() {
  const t = useTexts('seller.seller_list')
  // Not reactive: changing it loads nothing by itself, so `search` replaces the list after setting
  // it.
  let keywords = usePage().query.keywords ?? ''
  /** From the first reply: later ones may name only what fits their search. */
  const offered = shallowRef<{ channels: SellerChannel[]; all: SellerSubCategory[] }>()

  const channel: ChoiceFilter = choiceFilter({
    field: 'channel_id',
    single: true,
    none: 0,
    groups: () => [{ title: t.p_cate, options: offered.value?.channels ?? [] }],
    // The former sub-category may not belong to the new channel. `category` is declared further
    // down, which works because this runs only on a choice.
    onChoose: () => (category.chosen = []),
  })
  const category: ChoiceFilter = choiceFilter({
    field: 'cate_id',
    single: true,
    none: 0,
    groups() {
      // Without a chosen channel, the reply's separate list of sub-categories is offered.
      const chosen = offered.value?.channels.find(({ id }) => isChosen(channel, id))
      return [{ title: t.c_cate, options: listOf(chosen ? chosen.cate : offered.value?.all) }]
    },
  })

  const sellers = useFilteredList({
    route: 'app.seller/seller/search_seller',
    params: () => ({ keywords }),
    sorts: [
      { text: () => t.comprehensive, codes: [0] },
      { text: () => t.sale_count, codes: [1] },
    ],
    filters: [channel, category],
    shareTitle: () => t.page_title,
    onData(data) {
      offered.value ??= { channels: listOf(data.channel_list), all: listOf(data.cub_cate_list) }
    },
  })

  return {
    ...sellers,
    search(words: string): void {
      keywords = words
      void sellers.replace()
    },
  }
}
