import { computed, ref, watch } from 'vue'
import { useCountdown } from '@/components/base/countdown'
import type { GoodsDetail } from '@/features/goods/detail/use-goods-detail'
import type { SaleStatus, TimedGoods } from '@/records/timed-sales'
import { openDialog } from '@/runtime/feedback'
import { usePage } from '@/shell/page'
import { toNumber } from '@/shell/values'
import type { zhSaleDetail } from '@/texts/shared/timed-sales'
import { type ReminderRoute, useReminder } from './reminder'

export type Stage = 'upcoming' | 'selling' | 'ended'

/** Seconds between further requests while the mall still names the stage whose time has run out. */
const RECHECKS = [1, 3, 10, 30]

interface SaleOptions {
  goods: () => TimedGoods | undefined
  status: () => SaleStatus | undefined
  reminder: ReminderRoute
  texts: typeof zhSaleDetail & { subscribe_set_tip: string }
}

/**
 * The stage of the sale on a goods page, its countdown and its reminder. Only the mall changes the stage: the
 * page asks again when the time is up. The page names its way to buy at the sale price `sale`.
 */
export function useSale(
  detail: Pick<GoodsDetail, 'load' | 'buying' | 'overlay'>,
  { goods, status, reminder: route, texts: t }: SaleOptions,
) {
  const page = usePage()
  const stage = computed<Stage>(() => {
    const code = toNumber(status())
    return code === 1 ? 'selling' : code === 2 ? 'ended' : 'upcoming'
  })
  const countdown = useCountdown(0, { onEnd: () => void recheck(stage.value, RECHECKS) })
  /** What the latest reply counts down from; `key` starts the shown clock anew. */
  const clock = ref({ seconds: 0, key: 0 })

  watch(
    goods,
    (record) => {
      clock.value = { seconds: Math.max(0, toNumber(record?.timestamp)), key: clock.value.key + 1 }
      countdown.start(clock.value.seconds)
    },
    { flush: 'sync' },
  )

  /** The mall's clock may lag a little, and a phone that has just woken may have no network yet. */
  async function recheck(over: Stage, [wait, ...later]: number[]): Promise<void> {
    if (stage.value !== over || countdown.left.value) return
    await detail.load()
    if (wait) page.after(wait * 1000, () => void recheck(over, later))
  }

  const endTip = () => page.toast(t.activity_end_yet)

  watch(stage, (_, before) => {
    const { choosing, offered } = detail.buying
    if (before !== 'selling' || !choosing.value || !offered.value.includes('sale')) return
    choosing.value = false
    endTip()
  })

  async function offerShare(): Promise<void> {
    if (!page.isTop()) return
    const answer = await openDialog({
      title: t.subscribe_set_success,
      content: t.subscribe_set_tip,
      confirmText: t.share_now,
      cancelText: t.cancel,
    })
    if (answer !== undefined) detail.overlay.value = 'share'
  }
  const reminder = useReminder(route, { onSet: () => void offerShare() })

  return {
    stage,
    clock,
    left: countdown.left,
    endTip,
    reminded: computed(() => Boolean(goods()) && reminder.isSet(goods()!)),
    reminding: computed(() => Boolean(goods()) && reminder.isBusy(goods()!)),
    remind: () => reminder.set(goods()!),
  }
}
