/*
 * Loads the group behind an order and reduces the reply to one shape with a single state, which
 * the page's title then follows. `groupOf` runs as the record's `pick`, so readers of `group` get
 * its result rather than the raw reply.
 */
import { computed, watchEffect } from 'vue'
import { useRecord } from '@/components/record/record'
import type { GroupDetail } from '@/records/group-buying'
import { defaultAvatar } from '@/shell/http'
import { usePage } from '@/shell/page'
import { listOf, recordOf, toNumber } from '@/shell/values'

type Titles = Record<`page_title${1 | 2 | 3}`, string>

function groupOf({ group_info, avatars, goods_info }: GroupDetail) {
  const info = recordOf(group_info)
  if (!info) return undefined
  const seconds = toNumber(info.remain_time)
  // Status 0 counts as forming only while time remains: status 0 with 0 seconds gives 'failed', as
  // does any status but 0 and 1.
  const status = toNumber(info.status)
  const members = listOf(info.pt_group_list)
  const pictures = listOf(avatars)
  // Three members with two pictures get a default third face; two members with three pictures keep
  // the extra one.
  const faces = members.map((_, i) => pictures[i] || defaultAvatar())
  return {
    id: info.id,
    goodsId: info.goods_id,
    state: status === 1 ? 'succeeded' : status === 0 && seconds > 0 ? 'forming' : 'failed',
    seconds,
    places: toNumber(info.remain_people),
    size: toNumber(info.success_num),
    members,
    avatars: faces.concat(pictures.slice(members.length)),
    goods: recordOf(goods_info),
  } as const
}

export type Group = NonNullable<ReturnType<typeof groupOf>>

/** The group of the order that the page's query names. Its state names the page. */
export function useGroupState(
  route: 'app.pt_order/pt_group/pt_detail' | 'app.pt_order/pt_share/pt_detail',
  titles: Titles,
) {
  const page = usePage()
  const record = useRecord({ route, params: () => ({ pt_order_id: page.query.id }), pick: groupOf })
  const state = computed(() => record.data.value?.state)

  watchEffect(() => {
    // The title stays empty while there is no group.
    const byState = { forming: titles.page_title1, succeeded: titles.page_title2, failed: titles.page_title3 }
    page.view.title = state.value ? byState[state.value] : ''
  })

  return { record, group: record.data, state }
}
