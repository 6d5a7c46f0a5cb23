import type { WxLivePlan } from '@/records/live-forms'
import type { Id } from '@/records/reply'
import { buildUrl } from '@/runtime/url'
import { isOn, toNumber } from '@/shell/values'

/** The app and the mini-program have a room at the same path. */
export const miniRoomUrl = (room_id: Id) =>
  buildUrl('/wxliveplay/pages/wl_index/wl_index/liveplay_detail', { room_id })

/** Where a room of the anchor's own list opens, if anywhere. */
export function planTarget(room: Pick<WxLivePlan, 'live_status' | 'has_video'>): 'app' | 'mini' | undefined {
  const status = toNumber(room.live_status)
  if ([101, 102, 105].includes(status)) return 'mini'
  if ([103, 106, 107].includes(status)) return isOn(room.has_video) ? 'app' : 'mini'
  return undefined
}
