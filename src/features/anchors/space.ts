import { ref } from 'vue'
import { useRecord } from '@/components/record/record'
import type { AnchorSpace } from '@/records/anchors'
import type { LiveRoomCard } from '@/records/live'
import { onShow, type Page } from '@/runtime/page'
import { topPage } from '@/runtime/stack'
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

/** Pages that took the place of an application to which the space had sent the user. */
const sentBack = new WeakSet<Page>()

/** The anchor's own space, read anew at each showing. A user who is no anchor is sent to the application. */
export function useAnchorSpace() {
  const page = usePage()
  /** The mall calls the user no anchor here and an approved one there: the two pages would swap for ever. */
  const isStuck = ref(false)

  function toApplication(): void {
    if (!page.isTop()) return
    isStuck.value = sentBack.has(page.page)
    if (isStuck.value) return
    page.redirectTo(anchorPages.application)
    topPage()?.on('unload', () => void sentBack.add(topPage() ?? page.page))
  }

  const record = useRecord({
    route: 'app.liveplay/user/live_my_home',
    pick: (data) => (data.is_anchor === undefined ? undefined : readSpace(data)),
  })

  async function load(): Promise<undefined> {
    if ((await record.load())?.isAnchor === false) toApplication()
  }
  onShow(() => void page.setAuthPanel().then(load))

  return { record: { ...record, load }, isStuck }
}
