import { ref, shallowRef } from 'vue'
import { usePagedList } from '@/components/list/paged-list'
import { useRecord } from '@/components/record/record'
import type { Category } from '@/records/goods'
import type { Id } from '@/records/reply'
import { usePage } from '@/shell/page'
import { idOf, listOf } from '@/shell/values'

/** A store's categories and the dishes of the chosen one. The query's `goods_id` decides where it starts. */
export function useStoreMenu(seller_id: Id) {
  const page = usePage()
  let goods_id = idOf(page.query.goods_id)
  const current = ref(0)
  /** Set once it is known which one is chosen first. */
  const categories = shallowRef<Category[]>()

  const request = useRecord({
    route: 'app.to_seller/seller_category/seller_first_cate',
    params: () => ({ seller_id }),
    pick: ({ data }) => listOf(data),
  })
  const dishes = usePagedList({
    route: 'app.to_seller/goods/seller_goods',
    params: () => {
      const cate_id = categories.value?.[current.value]?.id
      return { seller_id, orderBy: 0, cateKey: current.value, cate_id, goods_id }
    },
    rows: ({ data }) => data?.data,
    paging: ({ data }) => data,
    id: (goods) => goods.id,
  })

  /** A dish that is gone leaves the menu at its first category. */
  async function firstCategory(): Promise<string> {
    if (!goods_id) return ''
    const reply = await page.post('app.to_seller/goods/load_cate_by_goods_id', { goods_id })
    return reply.errcode === 0 ? String(reply.data.data) : ''
  }

  return {
    categories,
    failure: request.failure,
    current,
    dishes,
    /** Does nothing once the menu is there. */
    async load(): Promise<void> {
      if (categories.value) return
      const [all, first] = await Promise.all([request.load(), firstCategory()])
      if (!all) return
      categories.value = all
      current.value = Math.max(
        0,
        all.findIndex(({ id }) => String(id) === first),
      )
      if (all.length) await dishes.reload()
    },
    choose(index: number): void {
      goods_id = 0
      current.value = index
      void dishes.reload(true)
    },
  }
}
