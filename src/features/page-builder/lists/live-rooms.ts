import { appOpenMPWX } from '@/shell/links'
import { loadAppInfo } from '@/shell/user'

/** Live video plays in the mini-program. */
export async function openInMiniProgram(path: string): Promise<void> {
  const { wx_miniprogram_originid = '' } = await loadAppInfo()
  await appOpenMPWX(wx_miniprogram_originid, path)
}

/** A room of the mini-program with a replay that the app can show: not live, not coming and not paused. */
export const hasReplay = (room: { live_status: number | string; video_status: number | string }): boolean =>
  ![101, 102, 105].includes(Number(room.live_status)) && Number(room.video_status) === 2
