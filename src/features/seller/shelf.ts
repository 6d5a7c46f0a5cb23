import { computed, onScopeDispose } from 'vue'
import { usePagedList, type ListStatus, type PagedRows, type ShownRows } from '@/components/list/paged-list'
import type { Id } from '@/records/reply'
import type { SellerCategory, ShelfGoods } from '@/records/sellers'
import { listOf } from '@/shell/values'

/** The first goods of a sub-category carry its name. */
export type ShelfEntry = ShelfGoods & { heading?: string }

/** A sub-category whose last page is shorter than this is followed by the next one at once. */
const FULL_PAGE = 10

/** The goods of one category as one list: its sub-categories are paged one after the other. */
export function useCategoryGoods(
  category: SellerCategory,
  params: { seller_id: Id; cateKey: number; searchVal: string },
): ShownRows<ShelfEntry> {
  let lastPageSize = 0
  const parts = listOf(category.subCate).map((sub, subCateKey) => {
    const part: PagedRows<ShelfEntry> = usePagedList({
      route: 'app.seller/goods/seller_goods',
      params: () => ({ ...params, sub_cate_id: sub.id, subCateKey }),
      rows: ({ data }): ShelfEntry[] =>
        listOf(data?.data).map((goods, i) =>
          i || part.rows.value.length ? goods : { ...goods, heading: sub.name },
        ),
      paging: ({ data }) => data,
      id: (goods) => goods.id,
      onData: ({ data }) => (lastPageSize = listOf(data?.data).length),
    })
    return part
  })

  const current = computed(() => parts.find((part) => part.status.value !== 'noMore'))
  const rows = computed(() => parts.flatMap((part) => part.rows.value))
  let dropped = false
  onScopeDispose(() => (dropped = true))

  async function more(): Promise<void> {
    const part = current.value
    if (!part || part.status.value === 'loading') return
    await part.more()
    if (part !== current.value && lastPageSize < FULL_PAGE && !dropped) await more()
  }

  return {
    rows,
    status: computed<ListStatus>(() => current.value?.status.value ?? 'noMore'),
    failure: computed(() => current.value?.failure.value),
    requested: computed(() => rows.value.length > 0 || !current.value),
    more,
    // Only offered while there are no rows, when the failed request is the place to start from.
    reload: more,
  }
}
