/*
 * Tests the rules behind the live forms without opening a page: the patterns for names and ID
 * numbers, the times on offer, and what the mall accepts. Requests reach the mall in three ways:
 * through `ask` like those of the app, as forms of the office, and as forms of a mini-program
 * page. For the last, `played` builds the address, and the session or code travels inside the
 * page's path.
 */
import { expect, test } from 'vitest'
import { timeText } from '@mall/core/wire'
import live from '@mall/modules/live'
import { ID_NUMBER, REAL_NAME } from '@/features/live-forms/identity'
import { timeOptions } from '@/features/live-forms/time-options'
import { freshMall } from '../kit/mall'
import { addApplicant, addPlannedRoom, LIN, PHOTO, postForm, ZHOU } from './fixtures'

const START = '/liveplay/pages/live_start_live/start_live/start_live'
/**
 * `path` has a query of its own. URLSearchParams encodes its `?` and `&`, so they remain part of
 * this one value.
 */
const played = (path: string) => `/play/mini-program?${new URLSearchParams({ id: 'gh_1', path, lang: 'en' })}`
const inHours = (hours: number) => timeText(Date.now() + hours * 3_600_000).slice(0, 16)
const plan = { cate_id: 71, name: 'Tents', cover_img: PHOTO, begin_time: inHours(2), end_time: inHours(3) }

// Each refused ID number has one flaw: a small x, month 13, day 32, or a zero at the start.
test.each([
  [REAL_NAME, ['周野', '欧阳小满'], ['周', '欧阳林小满', '周Y']],
  [
    ID_NUMBER,
    ['33010619920315002X', '330106920315002'],
    ['33010619920315002x', '330106199213150026', '330106199203320026', '030106920315002'],
  ],
])('%s takes %j and not %j', (pattern, good, bad) => {
  // One comparison covers both lists: a good text that fails would be missing, and a bad one that
  // passes would be extra.
  expect([...good, ...bad].filter((text) => pattern.test(text))).toEqual(good)
})

test('the first time to pick is the first quarter hour that is 30 minutes away', () => {
  // Month 11 is December. 22:50 plus 30 minutes is 23:20, and the next quarter is 23:30, so today
  // has two times left while tomorrow offers all 24 hours.
  const [today, tomorrow] = timeOptions(new Date(2026, 11, 31, 22, 50).getTime())
  expect(today).toMatchObject({
    value: '2026-12-31',
    children: [{ value: '23', children: [{ value: '30' }, { value: '45' }] }],
  })
  expect([tomorrow!.value, tomorrow!.children!.length]).toEqual(['2027-01-01', 24])
})

test('only its anchor starts and ends a live in the mini-program, whose page never shows the session', async () => {
  const shop = freshMall()
  addApplicant(shop, 'approved')
  const room = addPlannedRoom(shop)
  const token = shop.mall.signIn(LIN)
  const own = `${START}?room_id=${room.id}&auth_token=${token}&sess_id=s3cret`
  const detail = `/wxliveplay/pages/wl_index/wl_index/liveplay_detail?room_id=${room.id}`
  const act = (path: string, action: string) => postForm(shop, played(path), { action, room: room.id })

  const strangers = [
    `${START}?auth_token=${shop.mall.signIn(ZHOU)}`,
    own.replace(token, shop.mall.signIn(ZHOU)),
  ]
  // The form names the right room each time. What fails is the path: another user's session, no
  // session, no code, or a wrong code.
  for (const path of [...strangers, own.replace(token, ''), detail, `${detail}&code=1`])
    await act(path, 'start')
  expect(room.state).toBe('planned')

  const page = await (await act(own, 'start')).text()
  expect(room.state).toBe('live')
  expect(page).toContain('End the live')
  expect(page).not.toMatch(new RegExp(`${token}|s3cret`))

  // This path carries no session. The code from `startCode` is what lets it end the live.
  await act(`${detail}&code=${shop.subjects.use(live).mini.startCode(room)}`, 'end')
  expect(room).toMatchObject({ state: 'ended', replay: expect.stringMatching(/./) })
})

test('a new anchor plans a first live in the mini-program', async () => {
  const shop = freshMall()
  // `autoVerify` spares this anchor the review of each live that the next test goes through.
  addApplicant(shop, 'approved').autoVerify = true
  const path = played(`${START}?auth_token=${shop.mall.signIn(ZHOU)}`)
  await postForm(shop, path, { action: 'plan', title: 'Tents' })
  const [room] = shop.subjects.use(live).rooms.ofAnchor(ZHOU)
  expect(room).toMatchObject({ state: 'planned', name: { en: 'Tents' } })
  // The form gives no time, so the mall has to choose a start that is still ahead on its own
  // clock.
  expect(room!.begins).toBeGreaterThan(shop.mall.now())
})

test('an anchor whose lives need review gets a room from the office only', async () => {
  const shop = freshMall()
  const anchor = addApplicant(shop, 'approved')
  const roomsOf = () => shop.subjects.use(live).rooms.ofAnchor(ZHOU)
  const apply = async () => (await shop.ask('app.liveplay/room_manage/room_submit', plan, ZHOU)).errcode

  expect((await shop.ask('app.liveplay/room_manage/room_save', plan, ZHOU)).errcode).toBe(1)
  await postForm(shop, played(`${START}?auth_token=${shop.mall.signIn(ZHOU)}`), {
    action: 'new',
    title: 'Now',
  })
  // The post from the mini-program made no room but left an application that is still open, and
  // therefore a further one is turned away with 1.
  expect([roomsOf(), anchor.liveApplication?.refused, await apply()]).toEqual([[], false, 1])

  await postForm(shop, '/office', { action: 'review-live', user: ZHOU, to: 'refused' })
  expect(await apply()).toBe(0)
  await postForm(shop, '/office', { action: 'review-live', user: ZHOU, to: 'approved' })
  expect(roomsOf()).toMatchObject([{ state: 'planned', name: { en: 'Tents' } }])
})

// Each case spoils one thing about a valid plan. For example, 31 February does not exist, and an
// end in one hour lies before the start in two.
test.each([
  { name: '' },
  { cover_img: 'blob:local' },
  { cate_id: 0 },
  { begin_time: inHours(-1) },
  { begin_time: '2099-02-31 10:00', end_time: '2099-04-01 10:00' },
  { end_time: inHours(1) },
  { 'goods_ids[0]': 101 },
  { room_id: 704 },
  { room_id: 703 },
])('a plan with %o is refused', async (change) => {
  const { ask } = freshMall()
  const save = async (form: object) =>
    (await ask('app.liveplay/room_manage/room_save', { ...plan, ...form }, LIN)).errcode
  // The untouched plan is saved second in the same mall, which shows that the change alone caused
  // the refusal.
  expect([await save(change), await save({})]).toEqual([1, 0])
})
