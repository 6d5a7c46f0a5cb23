/*
 * Joins a viewer's own standing in a room (removed, admin, liked, muted) with the chat channel and
 * the dialogs. The standing comes from each room record and is then changed by the channel's
 * commands, while notices can end the visit or close the goods sheet. Every way out passes through
 * one function, which runs once. Likes and reports go straight to the server.
 */
import { ref, watch } from 'vue'
import { useCountdown } from '@/components/base/countdown'
import { useLiveDialogs } from '@/features/live/dialogs'
import type { LiveCommand, LiveNotice, LiveRoom } from '@/records/live'
import { usePage } from '@/shell/page'
import { isOn, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { useRoomChannel } from './channel'
import { roomUrl } from './swiper'
import { useVisitorCheck } from './visitor'

const LIVE_HOME = '/pages/live_index/live_index/index'

interface ViewerOptions {
  onResume(): void
}

/** A viewer in a live room: what the server tells them, and what they may do. */
export function useViewer(room: () => LiveRoom, { onResume }: ViewerOptions) {
  const page = usePage()
  const t = useTexts('live_room.room')
  const dialogs = useLiveDialogs()
  const asMember = useVisitorCheck(room, { dialogs })
  const isAdmin = ref(false)
  const isLiked = ref(false)
  /** The sheet that is open. */
  const sheet = ref<'goods' | 'share' | 'chat' | 'member'>()
  const mute = useCountdown(0)
  const channel = useRoomChannel(room, { onNotice, onCommand, onResume })
  const isSelf = (userId: unknown) => String(userId) === String(room().play_user_id)
  // Must be declared above the watcher: that runs at once, and for a removed viewer it calls
  // `leave`, which reads this.
  let isLeaving = false

  watch(
    room,
    ({ room_user: own }) => {
      if (isOn(own?.forbid)) return void leave(t.removed, 2000, LIVE_HOME)
      isAdmin.value = toNumber(own?.role) === 1
      isLiked.value = isOn(own?.star)
      // Each newer record restarts the countdown from its own time, so one without a mute ends an
      // earlier mute.
      mute.start(isOn(own?.muted) ? toNumber(own?.muted_time) : 0)
    },
    { immediate: true },
  )

  /** The latest news takes the place of an open dialog, behind which it could expire unseen. */
  function tell(content: string, ms?: number): Promise<boolean> {
    dialogs.dismiss()
    return dialogs.notify({ content }, ms)
  }

  /** Says why the room is over for this viewer. Confirming leads on; else the page goes back after `ms`. */
  async function leave(content: string, ms: number, next: Parameters<typeof page.redirectTo>[0]) {
    if (isLeaving) return
    isLeaving = true
    sheet.value = undefined
    // Comes before the dialog: a later notice or command could call `tell`, whose `dismiss` would
    // settle this dialog as false and send the viewer back.
    channel.leave()
    if (await tell(content, ms)) page.redirectTo(next)
    else page.back()
  }

  function onNotice(notice: LiveNotice): void {
    if (notice.type === 'ROOM_CLOSE') void leave(notice.content || t.closed, 5000, LIVE_HOME)
    // Leads to the same room's address, so confirming opens the room anew instead of the live
    // home.
    if (notice.type === 'LIVE_STOP') void leave(notice.content || t.ended, 2000, roomUrl(room().id))
    // A viewer who made the change gets no message and keeps the sheet open.
    if (notice.type === 'GOODS_UPDATE' && sheet.value === 'goods' && !isSelf(notice.user_id)) {
      sheet.value = undefined
      void tell(t.goods_changed)
    }
  }

  function onCommand({ type, content, time }: LiveCommand): void {
    switch (type) {
      case 'KICK_OUT':
        return void leave(content || t.removed, 2000, LIVE_HOME)
      case 'USER_FORBID':
      case 'USER_NOFORBID':
        mute.start(type === 'USER_FORBID' ? toNumber(time) : 0)
        break
      case 'ADMIN_AUTH':
      case 'ADMIN_NOAUTH':
        isAdmin.value = type === 'ADMIN_AUTH'
        // A change of role closes the goods or member sheet, but leaves chat and sharing open.
        if (sheet.value !== 'chat' && sheet.value !== 'share') sheet.value = undefined
        break
      default:
        return
    }
    void tell(content)
  }

  /** Why the viewer cannot write now; "" when they can. */
  function silence(): string {
    if (channel.roomMuted.value) return t.room_is_muted
    return mute.left.value ? t.you_are_muted : ''
  }

  let isLiking = false
  async function like(): Promise<void> {
    // The second flag stops a double tap while the request runs; a refused like can be tried
    // again.
    if (isLiked.value || isLiking) return
    isLiking = true
    const reply = await page.post('app.liveplay/room/user_star', { room_id: room().id })
    isLiking = false
    page.toast(reply.message)
    if (reply.errcode === 0) isLiked.value = true
  }

  let isReported = false
  async function report(): Promise<void> {
    if (isReported) return page.toast(t.already_reported)
    const reply = await page.post('app.liveplay/room/user_report', { room_id: room().id })
    page.toast(reply.message)
    // Only an accepted report blocks the next one, and a later refusal does not undo that.
    isReported ||= reply.errcode === 0
  }

  return { channel, sheet, isAdmin, isLiked, asMember, silence, like, report }
}
