import type { WxLiveRoom } from '@/records/live'
import { appOpenMPWX } from '@/shell/links'
import { loadAppInfo } from '@/shell/user'
import { toNumber } from '@/shell/values'

/** Live video is sent and played in the mini-program. */
export async function openInMiniProgram(path: string): Promise<void> {
  const { wx_miniprogram_originid } = await loadAppInfo()
  await appOpenMPWX(wx_miniprogram_originid || (import.meta.env.VITE_MINI_PROGRAM_ID ?? ''), path)
}

/** A room of the mini-program with a replay that the app can show: not live, not coming and not paused. */
export const hasReplay = (room: Pick<WxLiveRoom, 'live_status' | 'video_status'>): boolean =>
  ![101, 102, 105].includes(toNumber(room.live_status)) && toNumber(room.video_status) === 2
