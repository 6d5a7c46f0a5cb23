import { useRecord } from '@/components/record/record'
import type { AnchorSpace } from '@/records/anchors'
import type { LiveRoomCard } from '@/records/live'
import { onShow } from '@/runtime/page'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { isOn, listOf, recordOf, toNumber } from '@/shell/values'
import { anchorPages } from './links'

/** The badge's codes for a live that is applied for. */
const UNDER_REVIEW = 108
const REFUSED = 109

function readSpace({ is_anchor, auto_verify, info, fans_data, records, goods }: AnchorSpace) {
  const fans = fans_data?.data
  const applied = recordOf(records?.data?.submit) as Partial<LiveRoomCard> | undefined
  return {
    isAnchor: isOn(is_anchor),
    autoVerify: toNumber(auto_verify) === 1,
    anchor: info?.data?.data,
    goods: listOf(goods?.data?.data?.data),
    goodsTotal: toNumber(goods?.data?.data?.total),
    people: [
      ...listOf(fans?.manager_list).map((one) => ({ ...one, admin: true })),
      ...listOf(fans?.fans_list?.data).map((one) => ({ ...one, admin: false })),
    ],
    hasBlocked: toNumber(fans?.black_count) > 0,
    applied: applied && {
      name: applied.name,
      cover_img: applied.cover_img,
      status: toNumber(applied.status) ? REFUSED : UNDER_REVIEW,
    },
    rooms: listOf(records?.data?.lists?.data).map((room) => ({
      ...room,
      playback_url: isOn(room.is_playback) ? room.playback_url : '',
    })),
  }
}

/** The anchor's own space, read anew at each showing. A user who is no anchor is sent to the application. */
export function useAnchorSpace() {
  const page = usePage()
  const record = useRecord({
    route: 'app.liveplay/user/live_my_home',
    pick: (data) => (data.is_anchor === undefined ? undefined : readSpace(data)),
  })

  async function load(): Promise<undefined> {
    if ((await record.load())?.isAnchor !== false) return
    // `from` keeps the application from sending the user back, should the mall call them approved there.
    page.redirectTo(buildUrl(anchorPages.application, { from: 'space' }))
  }
  onShow(() => void page.setAuthPanel().then(load))

  return { ...record, load }
}
