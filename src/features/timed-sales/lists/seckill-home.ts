import { ref, watch } from 'vue'
import { useSteadyList } from '@/components/list/tabbed-list'
import { useEntryGate } from '@/features/module-home/entry-gate'
import { usePromotions } from '@/features/module-home/promotions'
import type { SeckillRow } from '@/records/timed-sales'
import { onPullDown, onShow } from '@/runtime/page'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { toNumber } from '@/shell/values'

/** The running seckill session under tab 0, those to come under tab 1. */
export function useSeckillHome() {
  const page = usePage()
  const gate = useEntryGate('isHomeEnter')
  const promotions = usePromotions('seckill')
  const tab = ref(0)
  /** What is left of the running session; each reply starts the countdown again under a new `key`. */
  const session = ref({ key: 0, seconds: 0 })
  const list = useSteadyList({
    route: 'app.seckill_goods/seckill_goods/goods_list',
    params: () => ({ seckill_status: tab.value }),
    rows: ({ data }) => data?.data,
    paging: ({ data }) => data,
    id: (row: SeckillRow) => row.id,
    onData(data, number) {
      if (number === 1) session.value = { key: session.value.key + 1, seconds: toNumber(data.timestamp) }
    },
  })

  onShow(async () => {
    if (!gate.pass()) return
    await page.setBasePanel()
    if (!list.requested.value) void promotions.load()
    await list.reload()
  })
  // The session has ended: another try would fail as well.
  watch(list.failure, () => !getToken() && gate.pass())
  onPullDown(() => Promise.all([list.refresh(), promotions.load()]))

  return {
    promotions,
    tab,
    session,
    list,
    choose(index: number): void {
      tab.value = index
      page.scrollTo(0)
      void list.reload(true)
    },
  }
}
