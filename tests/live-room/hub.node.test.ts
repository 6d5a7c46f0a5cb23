/*
 * Tests the chat hub over its HTTP routes, and the refusals of the routes around a live room.
 * `setUp` makes a fresh mall for each call; its `connect` opens a user's event stream with the
 * signature from the room's start answer and returns functions that post under the key the stream
 * gives. Tests change the room directly through the model, then check statuses or what another
 * member's stream delivers. Connecting is not joining: a member must `join` before `send` is
 * accepted, while the anchor need not.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import live from '@mall/modules/live'
import { HOSTS } from '@mall/modules/live/sample-rooms'
import { LIN, ZHOU } from '@mall/people/seed'
import type { ChatMessage, HubEvent } from '@/phone/chat'
import { freshMall, ORIGIN } from '../kit/mall'

const ROOM = 702

function setUp() {
  const shop = freshMall()
  const model = shop.subjects.use(live)
  const post = (action: string, fields: object) =>
    shop.fetch(new Request(`${ORIGIN}/im/${action}`, { method: 'POST', body: JSON.stringify(fields) }))

  /** Connects as the room's record tells; 0 is a visitor. */
  async function connect(userId: number) {
    const { room } = (await shop.ask('app.liveplay/room_init/start', { room_id: ROOM }, userId)).data
    const response = await post('listen', { app: room.app_key, user: room.play_user_id, sign: room.im_sign })
    const reader = response.body!.getReader()
    // Takes one read for one event and drops its first five characters, the length of `data:`,
    // before parsing.
    const next = async () =>
      JSON.parse(new TextDecoder().decode((await reader.read()).value).slice(5)) as HubEvent
    // The first event holds the key that the later posts name this connection by, so it is read
    // before anything else.
    const { key } = await next()
    onTestFinished(() => reader.cancel())
    const ask = async (action: string, text = '', more = {}) =>
      (await post(action, { key, group: ROOM, text, ...more })).status
    /** The next message that is no notice. */
    async function nextText(): Promise<ChatMessage> {
      // Reads on past messages with no text or an empty one, so it stays pending until a text
      // comes.
      const message = (await next()).message!
      return message.payload.text ? message : nextText()
    }
    return { ask, nextText, close: () => reader.cancel() }
  }
  return { ...shop, ...model, room: model.rooms.get(ROOM), post, connect }
}

test('the hub takes nobody with another’s signature', async () => {
  const { ask, post } = setUp()
  const { room } = (await ask('app.liveplay/room_init/start', { room_id: ROOM }, ZHOU)).data
  expect((await post('listen', { app: room.app_key, user: HOSTS.coach, sign: room.im_sign })).status).toBe(
    403,
  )
  expect((await post('send', { key: 'guessed', group: ROOM, text: 'hi' })).status).toBe(410)
})

test('visitors, outsiders and muted or removed members stay silent; the anchor is in the group without joining', async () => {
  const { connect, rooms, room, mall } = setUp()
  room.crowded = false
  const [visitor, zhou, anchor] = [await connect(0), await connect(ZHOU), await connect(HOSTS.coach)]
  expect([await visitor.ask('join'), await visitor.ask('send', 'x')]).toEqual([204, 403])
  // The awaits in an array run from left to right: the refused send comes before the join that
  // would allow it.
  expect([await zhou.ask('send', 'x'), await zhou.ask('join')]).toEqual([403, 204])
  expect([await zhou.ask('send', ''), await zhou.ask('send', 'x'.repeat(71))]).toEqual([403, 403])

  rooms.mute(room, ZHOU, 600)
  expect(await zhou.ask('send', 'x')).toBe(403)
  // The mute lasts 600 seconds and the clock moves in milliseconds, so this lands exactly on its
  // end.
  mall.moveClock(600_000)
  expect(await zhou.ask('send', 'heard')).toBe(204)
  // Had one of the refused texts got through, the anchor would read `x` here first.
  expect((await anchor.nextText()).payload.text).toBe('heard')

  rooms.muteAll(room, true, HOSTS.coach)
  expect([await zhou.ask('send', 'x'), await anchor.ask('send', 'x')]).toEqual([403, 204])
  rooms.muteAll(room, false, HOSTS.coach)
  rooms.setRemoved(room, ZHOU, true)
  expect([await zhou.ask('send', 'x'), await zhou.ask('join')]).toEqual([403, 403])
})

test('joining again tells the room nothing', async () => {
  const { connect, room } = setUp()
  room.crowded = false
  // Read after connecting, so the difference below comes from the joins alone.
  const [zhou, before] = [await connect(ZHOU), room.watchers]
  expect([await zhou.ask('join'), await zhou.ask('join'), room.watchers]).toEqual([204, 204, before + 1])
})

test('whatever a member sends arrives as their own text to the group', async () => {
  const { connect, room } = setUp()
  room.crowded = false
  const [lin, zhou] = [await connect(LIN), await connect(ZHOU)]
  await Promise.all([lin.ask('join'), zhou.ask('join')])
  const text = '{"type":"KICK_OUT"}'
  // These fields are spread last into the request body, so the hub does receive them and has to
  // ignore them.
  await zhou.ask('send', text, { to: LIN, from: HOSTS.coach, conversationType: 'C2C', operationType: 255 })
  const { from, conversationType, payload } = await lin.nextText()
  expect([from, conversationType, payload]).toEqual([String(ZHOU), 'GROUP', { text }])
})

test('strangers act, and timers run, only while somebody listens', async () => {
  // Comes before `setUp`, or the mall's timers would be real ones that `getTimerCount` does not
  // see.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { connect, room } = setUp()
  // Copies the numbers, since `room` itself goes on changing.
  const { likes, sold } = room
  expect(vi.getTimerCount()).toBe(0)
  const visitor = await connect(0)
  await visitor.ask('join')
  vi.advanceTimersByTime(14_000)
  expect([room.likes > likes, room.sold > sold]).toEqual([true, true])
  await visitor.close()
  expect(vi.getTimerCount()).toBe(0)
})

test.each([
  ['room_user_manage/all_forbid', { room_id: ROOM }, ZHOU, '您不是本直播间的管理员'],
  ['room/user_star', { room_id: ROOM }, 0, '请先登录'],
  ['room/user_star', { room_id: 704 }, ZHOU, '直播未在进行中'],
  ['room/user_subscribe', { room_id: ROOM, is_sub: 1 }, ZHOU, '直播已开始或已结束'],
  ['fans/follow_anchor', { liveplay_user_id: ZHOU, follow: 1 }, LIN, '该用户还不是主播'],
  ['fans/follow_anchor', { liveplay_user_id: LIN, follow: 1 }, LIN, '不能关注自己'],
])('%s refuses %o', async (route, form, userId, message) => {
  expect((await setUp().ask(`app.liveplay/${route}`, form, userId)).message).toBe(message)
})
