import { ref, shallowRef } from 'vue'
import type { FlashSaleRow } from '@/records/timed-sales'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { listOf, toNumber } from '@/shell/values'

export const BATCH = 4

function shuffled<T>(rows: T[]): T[] {
  const left = [...rows]
  return rows.map(() => left.splice(Math.floor(Math.random() * left.length), 1)[0]!)
}

export type Recommendations = ReturnType<typeof useRecommendations>

/** Recommended flash-sale goods, a batch at a time. A reply without goods leaves the shown ones. */
export function useRecommendations() {
  const page = usePage()
  /** `undefined` until the first reply. */
  const goods = shallowRef<FlashSaleRow[]>()
  const loading = ref(false)
  let categoryId: string | 0 = 0
  let [current, last] = [0, 0]
  const requests = latestOnly()

  /** Gives the message of a failure. */
  async function load(number: number): Promise<string | undefined> {
    const isLatest = requests.begin()
    loading.value = true
    const params = { page: number, is_recommend: 1, fs_cate: categoryId, limit: BATCH }
    const reply = await page.post('app.flash_sale_goods/flash_sale_goods/goods_list', params)
    if (!isLatest()) return undefined
    loading.value = false
    goods.value ??= []
    if (reply.errcode !== 0) return reply.message
    const rows = listOf(reply.data.data?.data)
    if (rows.length) goods.value = rows
    ;[current, last] = [number, toNumber(reply.data.data?.last_page)]
    return undefined
  }

  return {
    goods,
    loading,
    async start(id: string | 0): Promise<void> {
      ;[categoryId, current, last] = [id, 0, 0]
      await load(1)
    },
    /** The next batch, and the first after the last; a single one is shuffled. */
    async next(): Promise<void> {
      if (loading.value) return
      if (last === 1) return void (goods.value = shuffled(goods.value ?? []))
      const failure = await load(current < last ? current + 1 : 1)
      if (failure) page.toast(failure)
    },
  }
}
