import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { phone, type ChatMessage } from '@/phone'
import type { LiveCommand, LiveNotice, LiveRoom } from '@/records/live'
import { onHide, onShow } from '@/runtime/page'
import { usePage } from '@/shell/page'
import { isOn, toCount, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { isSeated, leaveSeat, sendFrom, takeSeat, type ChatState, type Seat } from './chat-session'
import { sortMessage } from './messages'

export const MAX_LINES = 1000
/** A busy room is drawn this often, not once for each message. */
const DRAW_MS = 120
/** After this long without a connection the chat counts as off, until one comes. */
const PATIENCE_MS = 10_000
const PUSHED_MS = 60_000

export interface LiveChatLine {
  key: number
  type: 'system' | 'normal'
  name: string
  content: string
  /** The sender, unless that is the anchor or the present user. */
  user_id?: string
  /** Colours the line. */
  tone?: 'anchor' | 'purchase'
}

export type PushedGoods = Extract<LiveNotice, { type: 'GOODS_LINK' }>

export interface ChannelOptions {
  /** For the anchor's console, which is in its group without joining. */
  isAnchor?: boolean
  /** Every notice, after the channel has taken lines, counters, mute and card from it. */
  onNotice?(notice: LiveNotice): void
  onCommand?(command: LiveCommand): void
  /** A break is over, or the chat was given up. Notices may have been missed: read the room again. */
  onResume?(): void
}

export type RoomChannel = ReturnType<typeof useRoomChannel>

/**
 * A room's chat and counters, for as long as the component lives; the screen stays on meanwhile. Key the component
 * by the room's id: a newer record of the same room only renews the counters and the login.
 */
export function useRoomChannel(room: () => LiveRoom, options: ChannelOptions = {}) {
  const page = usePage()
  const t = useTexts('live_room.room')
  const state = ref<ChatState>('waiting')
  const lines = shallowRef<LiveChatLine[]>([])
  const watchTotal = ref<string | number>(0)
  const starTotal = ref<string | number>(0)
  const goodsTotal = ref(0)
  const roomMuted = ref(false)
  const pushed = shallowRef<PushedGoods>()

  watch(
    room,
    (record) => {
      watchTotal.value = toCount(record.stat_watch_total)
      starTotal.value = toCount(record.stat_star_total)
      goodsTotal.value = toNumber(record.goods_total)
      roomMuted.value = isOn(record.muted)
    },
    { immediate: true },
  )

  const timers: Partial<Record<'draw' | 'patience' | 'pushed', ReturnType<typeof setTimeout>>> = {}
  let allLines: LiveChatLine[] = []
  let lastKey = 0

  function addLine(line: Omit<LiveChatLine, 'key'>): void {
    allLines.push({ ...line, key: ++lastKey })
    if (allLines.length > MAX_LINES) allLines.shift()
    if (!timers.draw) draw()
  }

  function draw(): void {
    timers.draw = undefined
    if (lines.value.at(-1) === allLines.at(-1)) return
    lines.value = [...allLines]
    timers.draw = setTimeout(draw, DRAW_MS)
  }

  function takeNotice(notice: LiveNotice): void {
    const tell = ({ user = '', content = '' }, tone?: 'purchase') =>
      addLine({ type: 'system', name: user, content, tone })
    switch (notice.type) {
      case 'GROUP_FORBID':
      case 'GROUP_NOFORBID':
        roomMuted.value = notice.type === 'GROUP_FORBID'
        allLines = []
        return tell(notice)
      case 'USER_IN':
      case 'USER_STAR': {
        const counter = notice.type === 'USER_IN' ? watchTotal : starTotal
        counter.value = toCount(notice.total ?? counter.value)
        return tell(notice)
      }
      case 'USER_BUY':
      case 'USER_ORDER':
      case 'USER_PAY':
        return tell(notice, 'purchase')
      case 'GOODS_LINK':
        pushed.value = notice
        clearTimeout(timers.pushed)
        timers.pushed = setTimeout(() => (pushed.value = undefined), PUSHED_MS)
        return
      case 'GOODS_UPDATE':
        goodsTotal.value = toNumber(notice.total, goodsTotal.value)
    }
  }

  const seen = new Set<string>()

  function receive(message: ChatMessage): void {
    const sorted = sortMessage(message, seat.group, seat.userId)
    if (isOver || !sorted || seen.has(message.ID)) return
    seen.add(message.ID)
    if (seen.size > MAX_LINES) seen.delete(seen.values().next().value!)
    if ('command' in sorted) return options.onCommand?.(sorted.command)
    if ('text' in sorted) return addText(String(message.from), message.nick, sorted.text)
    takeNotice(sorted.notice)
    options.onNotice?.(sorted.notice)
  }

  function addText(from: string, nick: string | undefined, content: string): void {
    // Line breaks in a nickname could pass for another member's line.
    const name = String(nick ?? '').replace(/\s+/g, ' ')
    if (from === String(room().user_id)) addLine({ type: 'normal', name: t.anchor, content, tone: 'anchor' })
    else addLine({ type: 'normal', name, content, user_id: from === seat.userId ? undefined : from })
  }

  let hadBreak = false
  let mayRenew = true

  function onState(next: ChatState): void {
    if (hadBreak && next !== 'waiting' && !isOver) options.onResume?.()
    hadBreak = next === 'off' || (next === 'waiting' && (hadBreak || state.value === 'on'))
    state.value = next
    mayRenew ||= next === 'on'
    clearTimeout(timers.patience)
    if (next === 'waiting') timers.patience = setTimeout(onState, PATIENCE_MS, 'off')
  }

  const loginOf = ({ app_key, im_sign, user_id, play_user_id, play_user_name = '' }: LiveRoom) => ({
    appId: String(app_key),
    userId: String(options.isAnchor ? user_id : play_user_id),
    signature: im_sign,
    nickname: options.isAnchor ? undefined : play_user_name,
  })
  const { id } = room()
  const seat: Seat = {
    ...loginOf(room()),
    group: String(id),
    onState,
    onMessages: (batch) => batch.forEach(receive),
  }
  let isOver = false

  // The room listens on beneath other pages, unless one of them is a room too.
  function attend(): void {
    if (isOver) return
    phone.device.keepScreenOn(true)
    if (!isSeated(seat)) void takeSeat(seat)
  }

  // An expired signature gives way to that of a newer record: once for each break, as that may be refused too.
  watch(room, (record) => {
    if (!mayRenew || state.value !== 'off' || !isSeated(seat) || record.im_sign === seat.signature) return
    mayRenew = false
    void takeSeat(Object.assign(seat, loginOf(record)))
  })

  /** Ends the chat for good, as when the user was removed. */
  function leave(): void {
    if (!isOver && page.shown) phone.device.keepScreenOn(false)
    isOver = true
    leaveSeat(seat)
    state.value = 'off'
    Object.values(timers).forEach(clearTimeout)
  }

  if (!options.isAnchor && isOn(room().room_user?.forbid)) leave()
  else if (page.shown) attend()
  onShow(attend)
  onHide(() => phone.device.keepScreenOn(false))
  onScopeDispose(leave)

  /** Gives false when the text did not go out. */
  async function send(text: string): Promise<boolean> {
    const sent = await sendFrom(seat, text)
    if (sent !== undefined && !isOver) addText(seat.userId, room().play_user_name, sent)
    return sent !== undefined
  }

  /** For the anchor and admins: mutes the whole room, or lifts that. */
  async function switchRoomMute(): Promise<void> {
    const mute = !roomMuted.value
    const reply = await page.post('app.liveplay/room_user_manage/all_forbid', {
      room_id: id,
      unset: mute ? 0 : 1,
    })
    page.toast(reply.message)
    if (reply.errcode === 0) roomMuted.value = mute
  }

  return { state, lines, watchTotal, starTotal, goodsTotal, roomMuted, pushed, send, switchRoomMute, leave }
}
