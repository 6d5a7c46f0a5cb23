import { openInMiniProgram } from '@/features/page-builder/lists/live-rooms'
import { type LiveRoomCard, RoomStatus } from '@/records/live'
import type { Id } from '@/records/reply'
import { buildUrl } from '@/runtime/url'
import type { PageScope } from '@/shell/page'
import { getLoginInfo } from '@/shell/session'
import { toNumber } from '@/shell/values'

export const ROOM_EDITOR = '/liveplay/pages/live_start_live/start_live/start_live'

/** Starts a new or a planned live in the mini-program. The path holds the session's token: never log it. */
export function startInMiniProgram(roomId?: Id): Promise<void> {
  const room = roomId === undefined ? '' : `room_id=${encodeURIComponent(roomId)}&`
  return openInMiniProgram(`${ROOM_EDITOR}?${room}${getLoginInfo()}`)
}

type Target = (page: PageScope, id: Id) => void | Promise<void>

const watch: Target = (page, id) => page.navigateTo(buildUrl('/liveplay/pages/live_room/room/room', { id }))
const run: Target = (page, id) =>
  page.navigateTo(buildUrl('/liveplay/pages/live_host_push/host_push/host_push', { id }))
const edit: Target = (page, id) => page.navigateTo(buildUrl(ROOM_EDITOR, { room_id: id }))
const start: Target = (_, id) => startInMiniProgram(id)

const { planned, live, ended } = RoomStatus
const targets: Record<'space' | 'ownRooms' | 'viewer', Partial<Record<number, Target>>> = {
  space: { [planned]: start, [live]: run, [ended]: watch },
  ownRooms: { [planned]: edit, [live]: run, [ended]: watch },
  viewer: { [planned]: watch, [live]: watch, [ended]: watch },
}

/**
 * Opens a room in the place that fits its state and the list it was tapped in. A closed room leads nowhere.
 * After a hand-off it settles when the user is back.
 */
export async function openRoom(
  page: PageScope,
  { id, status }: Pick<LiveRoomCard, 'id' | 'status'>,
  from: keyof typeof targets,
): Promise<void> {
  await targets[from][toNumber(status)]?.(page, id)
}
