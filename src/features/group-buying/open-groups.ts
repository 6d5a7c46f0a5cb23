import { computed, onScopeDispose, ref, watch } from 'vue'
import { clockParts, steadyNow } from '@/components/base/countdown'
import { useRecord } from '@/components/record/record'
import type { PtGroupRow } from '@/records/group-buying'
import type { Id } from '@/records/reply'
import { usePage } from '@/shell/page'
import { listOf, toNumber } from '@/shell/values'
import { loadSections, useTexts } from '@/texts'

export interface OpenGroup extends PtGroupRow {
  places: number
  /** In ms of `steadyNow`; absent when the mall names no end. */
  deadline?: number
}

const TICK_MS = 100

/** `1天02:03:04.5`, or without the days when there are none. */
export function tenthsText(ms: number, dayUnit: string): string {
  const { day, hour, minute, second } = clockParts(ms / 1000)
  const days = Number(day) ? Number(day) + dayUnit : ''
  return `${days}${hour}:${minute}:${second}.${Math.floor((ms % 1000) / 100)}`
}

/** A group that is `known` to be over stays closed unless the mall names more time. */
function withDeadline(row: PtGroupRow, known: OpenGroup[]): OpenGroup {
  const seconds = toNumber(row.end_timestamp)
  return {
    ...row,
    places: toNumber(row.success_num) - toNumber(row.join_user_num),
    deadline: seconds > 0 ? steadyNow() + seconds * 1000 : known.find(({ id }) => id === row.id)?.deadline,
  }
}

/** The groups of some goods that still have places. One clock serves all their cards and dialogs. */
export function useOpenGroups(goodsId: () => Id | undefined) {
  const page = usePage()
  const t = useTexts('pt_common.pt_card')
  void loadSections('pt_common')

  const now = ref(steadyNow())
  const record = useRecord({
    route: 'app.pt_goods/pt_goods/pt_group',
    params: () => ({ goods_id: goodsId() }),
    pick({ pt_group }) {
      const total = toNumber(pt_group?.total)
      const found = total > 0 ? listOf(pt_group.data).map((row) => withDeadline(row, rows.value)) : []
      now.value = steadyNow()
      return { total, rows: found }
    },
    quiet: true,
  })
  const rows = computed((): OpenGroup[] => record.data.value?.rows ?? [])

  // Each tick repaints the rows, which costs a scrolling list frames: it gets whole seconds only.
  let scrolledAt = -Infinity
  const scrolled = () => (scrolledAt = performance.now())
  addEventListener('scroll', scrolled, { capture: true, passive: true })
  onScopeDispose(() => removeEventListener('scroll', scrolled, { capture: true }))
  page.every(TICK_MS, () => {
    const waits = performance.now() - scrolledAt < TICK_MS && steadyNow() - now.value < 1000
    if (rows.value.length && page.isTop() && !waits) now.value = steadyNow()
  })

  const hasEnded = ({ deadline }: OpenGroup) => deadline !== undefined && deadline <= now.value
  // Only the mall knows whether a time is over: the phone's clock may have been put right.
  watch(
    () => rows.value.filter(hasEnded).length,
    (ended, before) => ended > before && page.after(1000, () => record.load()),
  )

  return {
    rows,
    total: computed(() => record.data.value?.total ?? 0),
    load: () => void record.load(),
    hasEnded,
    /** Empty for a group without an end. */
    timeLeft: ({ deadline }: OpenGroup) =>
      deadline === undefined ? '' : tenthsText(Math.max(0, deadline - now.value), t.day),
  }
}

export type OpenGroups = ReturnType<typeof useOpenGroups>
