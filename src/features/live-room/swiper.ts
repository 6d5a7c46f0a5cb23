import { ref, shallowRef, watchEffect } from 'vue'
import { sceneValue } from '@/features/live/scene'
import { failureOf, type Failure } from '@/components/record/record'
import { RoomStatus, type LiveRoom } from '@/records/live'
import type { Id } from '@/records/reply'
import { updateHistory } from '@/runtime/address'
import { onHide, onShow } from '@/runtime/page'
import { buildUrl, type Query } from '@/runtime/url'
import { isUnanswered, withFields } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { getSignIn } from '@/shell/session'
import { listOf, toNumber } from '@/shell/values'

/** A room is loaded when the swiper has rested on it for this long. */
const REST_MS = 500
const POLL_MS = 3000
const FAILURE_MS = 2000

export const roomUrl = (id: Id) => buildUrl('/liveplay/pages/live_room/room/room', { id })

/** A scanned code carries the id in its `scene`. */
export function roomIdOf({ id, scene }: Query): string {
  return id || sceneValue(scene, 'id')
}

/** The rooms that one swipes through, and the record of the one in front. */
export function useRoomSwiper() {
  const page = usePage()
  const rows = shallowRef<Pick<LiveRoom, 'id' | 'cover_img'>[]>([])
  /** Counts the lists: the swiper starts anew with each, at `start`. */
  const version = ref(0)
  const start = ref(0)
  const index = ref(0)
  const room = shallowRef<LiveRoom>()
  const failure = shallowRef<Failure>()
  let id = roomIdOf(page.query)
  let signIn = ''
  const requests = latestOnly()
  let cancelTimer: (() => void) | undefined

  function begin(): () => boolean {
    cancelTimer?.()
    room.value = failure.value = undefined
    return requests.begin()
  }

  async function load(): Promise<void> {
    const isLatest = begin()
    const reply = await page.post('app.liveplay/room_init', { room_id: id })
    if (!isLatest()) return
    if (reply.errcode !== 0) return void (failure.value = failureOf(reply))
    const list = listOf(reply.data.room_list)
    // A link that names no room opens the first one.
    id ||= String(list[0]?.id ?? '')
    const at = list.findIndex((row) => String(row.id) === id)
    rows.value = at < 0 ? [{ id, cover_img: '' }, ...list] : list
    start.value = index.value = Math.max(0, at)
    version.value++
    await loadRoom()
  }

  async function readRoom() {
    signIn = getSignIn()
    return withFields(await page.post('app.liveplay/room_init/start', { room_id: id }), 'room')
  }

  async function loadRoom(): Promise<void> {
    const isLatest = begin()
    const reply = await readRoom()
    if (!isLatest()) return
    if (reply.errcode === 0) return void (room.value = reply.data.room)
    failure.value = failureOf(reply)
    if (!failure.value.unanswered) cancelTimer = page.after(FAILURE_MS, page.back)
  }

  /** Reads the room in front again, behind what is shown. */
  async function refresh(): Promise<void> {
    const isLatest = requests.follow()
    const reply = await readRoom()
    if (!isLatest()) return
    isOutdated = isUnanswered(reply)
    if (reply.errcode === 0) room.value = reply.data.room
    // It has been cancelled.
    else if (!isOutdated && room.value && isPlanned(room.value)) void loadRoom()
  }

  function swiped(to: number): void {
    cancelTimer?.()
    cancelTimer = page.after(REST_MS, () => {
      if (to === index.value && room.value) return
      index.value = to
      id = String(rows.value[to]!.id)
      // A reload or a sign-in leads back to this room, not to the one that was opened.
      page.self.query = { id }
      updateHistory()
      void (to === 0 || to === rows.value.length - 1 ? load() : loadRoom())
    })
  }

  const isShown = ref(false)
  /** A live that was to come may have come and gone while nobody looked. */
  let isOutdated = false
  const isPlanned = (room: LiveRoom) => toNumber(room.status) === RoomStatus.planned
  onHide(() => (isShown.value = false))
  onShow(() => {
    isShown.value = true
    if (!room.value) return
    if (signIn !== getSignIn()) return void loadRoom()
    if (isPlanned(room.value)) void refresh()
  })

  watchEffect((onCleanup) => {
    const waiting = room.value
    if (!waiting || !isPlanned(waiting) || !isShown.value) return
    const poll = setInterval(async () => {
      const reply = await page.post('app.liveplay/room/live_start', { room_id: waiting.id })
      if (room.value !== waiting) return
      if (reply.errcode === 0) page.redirectTo(roomUrl(waiting.id))
      else if (isOutdated) void refresh()
    }, POLL_MS)
    onCleanup(() => clearInterval(poll))
  })

  return { rows, version, start, index, room, failure, load, refresh, swiped }
}
