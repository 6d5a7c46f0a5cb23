import { computed, ref } from 'vue'
import { useSelection } from '@/components/list/selection'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import type { Id } from '@/records/reply'
import type { FavouriteGoods, FavouriteStore } from '@/records/user'
import { usePage } from '@/shell/page'
import { listOf } from '@/shell/values'
import { useTexts } from '@/texts'

type Favourite = FavouriteGoods | FavouriteStore

/** The user's favourite goods (tab 0, by seller) and stores (tab 1), and the removal of ticked ones. */
export function useFavourites() {
  const page = usePage()
  const t = useTexts('account.collect')
  const record = useRecord({
    route: 'app.user/collect/collect_list',
    pick: ({ data }) =>
      data && {
        groups: listOf(data.goods).map((group) => ({ ...group, goods: listOf(group.goods) })),
        stores: listOf(data.store),
      },
    quiet: true,
  })
  const state = ref(0)
  const groups = computed(() => record.data.value?.groups.filter(({ goods }) => goods.length) ?? [])
  const stores = computed(() => record.data.value?.stores ?? [])
  // The tab decides: a store may have an `id` too, and goods a `seller_id`.
  const rowId = (row: Favourite): Id =>
    state.value === 0 ? (row as FavouriteGoods).id : (row as FavouriteStore).seller_id
  const selection = useSelection<Favourite>(
    () => (state.value === 0 ? groups.value.map(({ goods }) => goods) : [stores.value]),
    // Goods and stores may have equal ids, but ticks never outlive their tab.
    rowId,
  )
  const { busy, submit } = useSubmit({ stay: true })

  function openTab(index: number): void {
    state.value = index
    selection.clear()
    page.scrollTo(0)
  }

  /** Takes rows off the screen without waiting for the reload, which may fail. */
  function drop(rows: Favourite[]): void {
    const removed = new Set(rows)
    const stays = (row: Favourite) => !removed.has(row)
    record.data.value = {
      groups: groups.value.map((group) => ({ ...group, goods: group.goods.filter(stays) })),
      stores: stores.value.filter(stays),
    }
  }

  async function remove(): Promise<void> {
    const ofGoods = state.value === 0
    const rows = selection.selected.value
    if (!rows.length) return page.toast(ofGoods ? t.please_select_cancel_goods : t.please_select_cancel_store)
    const name = ofGoods ? 'goods_id' : 'seller_id'
    const ids = Object.fromEntries(rows.map(rowId).map((id) => [`${name}[${id}]`, id]))
    const reply = await submit(() =>
      page.post('app.user/collect/collect_cancel', { state: state.value, ...ids }),
    )
    if (!reply) return
    page.toast(reply.message)
    selection.toggle(rows.filter(selection.has))
    drop(rows)
    void record.load()
  }

  return { record, state, groups, stores, selection, busy, openTab, remove }
}
