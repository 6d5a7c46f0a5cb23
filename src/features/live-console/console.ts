import { onScopeDispose, ref } from 'vue'
import { useRoomChannel } from '@/features/live-room/channel'
import { useLiveDialogs } from '@/features/live/dialogs'
import type { LiveCommand, LiveNotice, LiveRoom } from '@/records/live'
import { hideLoading, showLoading } from '@/shell/messages'
import { usePage } from '@/shell/page'
import { useTexts } from '@/texts'

const ANCHOR_SPACE = '/liveplay/pages/live_my_home/my_home/my_home'
const HEARTBEAT_MS = 3000
const CLOSED_MS = 5000

/** The anchor in their own running room: the heartbeat, what the server tells them, and the end of the live. */
export function useConsole(room: () => LiveRoom, onResume: () => void) {
  const page = usePage()
  const t = useTexts('live_host_push.host_push')
  const notices = useLiveDialogs()
  const endQuestion = useLiveDialogs()
  /** The sheet that is open. */
  const sheet = ref<'goods' | 'share' | 'chat' | 'audience' | 'member' | 'beauty'>()
  const channel = useRoomChannel(room, {
    isAnchor: true,
    onNotice,
    onCommand,
    onResume: () => isEnding || onResume(),
  })
  const post = (action: 'online' | 'room_push_end') =>
    page.post(`app.liveplay/room_manage/${action}`, { room_id: room().id })
  const stopHeartbeat = page.every(HEARTBEAT_MS, () => void post('online'))
  onScopeDispose(stopHeartbeat)

  let isEnding = false

  function stop(): void {
    sheet.value = undefined
    stopHeartbeat()
    channel.leave()
    endQuestion.dismiss()
    notices.dismiss()
  }

  function leave(): void {
    stop()
    page.redirectTo(ANCHOR_SPACE)
  }

  function onNotice(notice: LiveNotice): void {
    // The notice of the anchor's own request may come before its reply, whose message is still to be shown.
    if (isEnding) return
    if (notice.type === 'LIVE_STOP') leave()
    if (notice.type === 'ROOM_CLOSE') {
      stop()
      void notices.notify({ content: notice.content }, CLOSED_MS).then(leave)
    }
    if (notice.type === 'GOODS_UPDATE' && sheet.value === 'goods') {
      if (String(notice.user_id) === String(room().user_id)) return
      sheet.value = undefined
      void notices.notify({ content: t.goods_changed })
    }
  }

  function onCommand({ type, content }: LiveCommand): void {
    if (type !== 'ROOM_WARN') return
    // Dialogs queue up, and a warning must not wait behind a question.
    endQuestion.dismiss()
    void notices.notify({ title: t.warning, content })
  }

  async function end(): Promise<void> {
    if (isEnding || !(await endQuestion.confirm({ content: t.end_question }))) return
    isEnding = true
    showLoading()
    const reply = await post('room_push_end')
    hideLoading()
    page.toast(reply.message)
    leave()
  }

  return { channel, sheet, end }
}
