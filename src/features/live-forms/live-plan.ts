import { reactive } from 'vue'
import { countAsTyped } from '@/components/record/submit'
import type { Id } from '@/records/reply'
import { usePage } from '@/shell/page'

export type LivePlan = ReturnType<typeof useLivePlan>['plan']

/** What an anchor fills in for a live, under the names that the mall takes. */
export function useLivePlan() {
  const plan = reactive({ cate_id: 0 as Id, name: '', cover_img: '', begin_time: '', end_time: '' })
  // The form chooses the first category by itself.
  countAsTyped(() => [plan.name, plan.cover_img, plan.begin_time, plan.end_time].join())
  return {
    plan,
    /** 102 is the code of a room that has not started. */
    readonly: usePage().query.state === '102',
  }
}
