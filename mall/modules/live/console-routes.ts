/*
 * Lets anchors run their own rooms from the console and lets the office warn an anchor or close a
 * room. A live that ends here gets its replay in two steps: the room ends without one and waits in
 * a set, and a later call adds the replay once its time has come. There is no timer, so nothing
 * happens until the mall is called again.
 */
import { html } from 'hono/html'
import type { Context } from '../../context'
import { type Call, w } from '../../core/mall'
import { button } from '../../core/office'
import type { Live } from './model'
import type { Room } from './rooms'

/** A replay takes this long to make; until then the room shows its summary. */
const REPLAY_MS = 60_000

const WARNING = w('直播内容涉嫌违规，请立即整改', 'Your live may break our rules. Please put that right now')
const CLOSED = w('直播间因违规已被平台关闭', 'This room has been closed for breaking our rules')

/** The anchor's console, and the platform that watches over the lives. */
export function consoleRoutes({ mall, office }: Context, { rooms, records }: Live): void {
  // Each console route goes through this lookup with the calling user before it answers or changes
  // the room.
  const own = (call: Call<'room_id'>) => rooms.own(call.user, call.number('room_id'))
  const awaitingReplay = new Set<Room>()

  mall.on('app.liveplay/room_manage/room_push_init', (call) => ({ room: records.room(call, own(call)) }))

  mall.on('app.liveplay/room_manage/online', (call) => {
    own(call)
    return {}
  })

  mall.on('app.liveplay/room_manage/room_push_end', (call) => {
    const room = own(call)
    rooms.end(room, { replay: false })
    awaitingReplay.add(room)
    call.tell('直播已结束，回放稍后生成', 'The live has ended. Its replay will be ready shortly')
    return {}
  })

  mall.beforeEach(() => {
    for (const room of awaitingReplay) {
      // With `endedAt` at 10:00:00, a call at 10:00:59 leaves the room waiting and one at 10:01:00
      // adds the replay.
      if (mall.now() < room.endedAt + REPLAY_MS) continue
      rooms.addReplay(room)
      // Without this, each further call would add the replay again. A set allows deleting during
      // its own loop.
      awaitingReplay.delete(room)
    }
  })

  function row(room: Room) {
    const fields = { id: `watch-${room.id}`, room: room.id }
    return html`<div class="row" id="${fields.id}">
      <span>${room.name.en}<br /><small>Room ${room.id}</small></span>
      ${button('live-warn', 'Warn the anchor', fields)}
      ${button('live-close', 'Close the room', fields, 'quiet')}
    </div>`
  }

  office.add({
    title: 'Live moderation',
    render() {
      const running = rooms.listed().filter(({ state }) => state === 'live')
      return running.length ? html`${running.map(row)}` : html`<p>Nobody is live.</p>`
    },
    actions: {
      'live-warn': (form) => rooms.warn(rooms.get(Number(form.room)), WARNING),
      'live-close': (form) => rooms.close(rooms.get(Number(form.room)), CLOSED),
    },
  })
}
