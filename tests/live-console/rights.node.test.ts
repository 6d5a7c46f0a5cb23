/*
 * Checks whose posts the routes of a live room accept, and when a finished live offers its replay.
 * `setUp` builds a fresh mall for each case and gives room 702 one viewer and two admins. Its
 * `ask` puts the room id into the form and sends it for a given user, so the cases differ only in
 * route, form and caller.
 */
import { expect, test } from 'vitest'
import live from '@mall/modules/live'
import { HOSTS, STRANGERS } from '@mall/modules/live/sample-rooms'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const [ANCHOR, ADMIN, VIEWER, OTHER_ADMIN] = [HOSTS.coach, LIN, ZHOU, STRANGERS[0]!]

function setUp() {
  const shop = freshMall()
  const { rooms } = shop.subjects.use(live)
  const room = rooms.get(702)
  rooms.member(room, VIEWER)
  for (const id of [ADMIN, OTHER_ADMIN]) rooms.setAdmin(room, id, true)
  const ask = (route: string, form: Record<string, string | number>, by: number) =>
    shop.ask(`app.liveplay/${route}`, { room_id: room.id, ...form }, by)
  return { ...shop, room, ask }
}

test.each<[string, Record<string, string | number>, number[]]>([
  ['room_manage/room_push_init', {}, [ANCHOR]],
  ['room_manage/room_push_end', {}, [ANCHOR]],
  ['room_user_manage/fans_list', { type: 1 }, [ANCHOR]],
  ['room_user_manage/admin_auth', { user_id: VIEWER, isadmin: 1 }, [ANCHOR]],
  ['room_user_manage/user_forbid', { user_id: VIEWER, time: 600 }, [ADMIN, ANCHOR]],
  ['room_user_manage/user_forbid', { user_id: VIEWER, time: -5 }, []],
  ['room_user_manage/kick_out', { user_id: OTHER_ADMIN, unset: 0 }, [ANCHOR]],
  ['room_user_manage/kick_out', { user_id: ANCHOR, unset: 0 }, []],
  ['room_user_manage/user_info', { user_id: HOSTS.baker }, []],
  ['room_user_manage/goods_push', { goods_id: 101 }, [ADMIN, ANCHOR]],
  ['room_user_manage/goods_add', { goods_ids: '102,1809' }, [ADMIN, ANCHOR]],
  ['room_user_manage/goods_add', { goods_ids: '102,141' }, []],
  ['room_user_manage/goods_add', { goods_ids: '' }, []],
])('who may post %s with %o', async (route, form, allowed) => {
  const { ask } = setUp()
  const agreed: number[] = []
  // The callers post one after another to the same mall, so whatever an earlier one achieved is in
  // place for the next. `agreed` keeps this order, which is why the table writes ADMIN before
  // ANCHOR.
  for (const by of [0, VIEWER, ADMIN, ANCHOR]) if (!(await ask(route, form, by)).errcode) agreed.push(by)
  expect(agreed).toEqual(allowed)
})

test('an ended live has its replay a minute later', async () => {
  const { ask, mall } = setUp()
  const read = async () => (await ask('room_init/start', {}, VIEWER)).data.room
  await ask('room_manage/room_push_end', {}, ANCHOR)
  expect(await read()).toMatchObject({ status: 2, is_playback: 0 })
  // The clock moves exactly 60,000 ms, so the replay has to be there on the full minute.
  mall.moveClock(60_000)
  expect(await read()).toMatchObject({ status: 2, is_playback: 1 })
})
