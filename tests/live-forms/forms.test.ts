/*
 * Drives the pages for anchors and live rooms on a fake phone and compares what they show with
 * what the mall holds. `start` opens a page, keeps hold of its mall and adds helpers to the app.
 * Tests change the mall directly or through `office`, and `showAgain` then gives the page a reason
 * to look again. `handOver`, `uploadFails` and `way` are shared by the tests and reset before each
 * one, so a test has to set them before the step they are meant to influence.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import live from '@mall/modules/live'
import site from '@mall/modules/site'
import { planTarget } from '@/features/live-forms/mini-rooms'
import { phone } from '@/phone'
import { fakePhone, open, type OpenOptions, until } from '../kit'
import { addApplicant, addPlannedRoom, ID_CARD, LIN, PHOTO, postForm, ZHOU } from './fixtures'

const APPLICATION = '/liveplay/pages/live_submit_host/submit_host/submit_host'
const SPACE = '/liveplay/pages/live_my_home/my_home/my_home'
const EDITOR = '/liveplay/pages/live_start_live/start_live/start_live'
const SAVE_ROOM = 'app.liveplay/room_manage/room_save'
const MINI_APPLICATION = '/wxliveplay/pages/anchor_apply/anchor_apply/index'
const MINI_SPACE = '/wxliveplay/pages/anchor_space/anchor_space/index'
const MINI_ROOM = '/wxliveplay/pages/wl_index/wl_index/liveplay_detail'

/**
 * Its calls record the original id first and the path second, the order in which the tests compare
 * them.
 */
const handOver = vi.fn(async (_id: string, _path: string) => ({ ok: true as const }))
let uploadFails = false
/** Uploads wait for it. */
let way: Promise<void> | undefined

beforeEach(() => {
  handOver.mockClear()
  uploadFails = false
  way = undefined
  // Runs for each upload after `way` has resolved, so a test can change the outcome between two
  // uploads. A failure shows only in the text, for `ok` stays true.
  const uploaded = () => (uploadFails ? '' : JSON.stringify({ errcode: 0, data: { file_url: PHOTO } }))
  fakePhone({
    apps: { openMiniProgram: handOver },
    camera: { pickImages: async () => ({ ok: true, files: [new File(['picture'], 'picture.png')] }) },
    files: { upload: async () => (await way, { ok: true, text: uploaded() }) },
  })
})

async function start(path: string, options: OpenOptions = {}) {
  // Filled by the `mall` hook below, which has to run before `open` resolves, because `live` and
  // `office` read it afterwards.
  let shop!: MallApp
  const app = await open(path, {
    signedIn: true,
    locale: 'en',
    ...options,
    // Stands after `...options` so that a test's own hook cannot replace it. It calls that hook
    // and passes its result on.
    mall: (mall) => {
      shop = mall
      return options.mall?.(mall)
    },
  })
  // Queries the page anew on each call, so calling it inside `until` notices elements that appear
  // later.
  const all = <E extends HTMLElement>(selector: string) => [...app.root.querySelectorAll<E>(selector)]
  return {
    ...app,
    all,
    live: shop.subjects.use(live),
    office: (form: Record<string, string | number>) => postForm(shop, '/office', form),
    // Waits until the message has gone as well. Otherwise a second upload could take the message
    // of the first for its own.
    async upload(index = 0, message = 'Uploaded') {
      await app.tap(await until(() => all('.upload')[index]))
      await app.see(message)
      await app.gone(message)
    },
    /** The app goes to the background and comes back. */
    async showAgain() {
      // The spies last only while the event is dispatched. A listener that reads the visibility
      // later gets the real values again.
      for (const state of ['hidden', 'visible'] as const) {
        const spies = [
          vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state),
          vi.spyOn(document, 'hidden', 'get').mockReturnValue(state === 'hidden'),
        ]
        document.dispatchEvent(new Event('visibilitychange'))
        for (const spy of spies) spy.mockRestore()
      }
      await app.settled()
    },
  }
}

test('a shopper applies, is refused, applies again and is approved', async () => {
  const app = await start(APPLICATION, { signedIn: ZHOU })
  await app.type('Please enter your real name', '周野')
  // Without its first digit the number has 17 characters instead of 18.
  await app.type('Please enter your ID number', ID_CARD.slice(1))
  await app.tap('Submit')
  await app.see(/ID number is not valid/)
  // The spaces, the hyphen, the full-width zeros and the small x have to be turned into ID_CARD,
  // which is what the mall is found to hold further down.
  await app.type('Please enter your ID number', `330106 1992-0315 ００2x`)
  await app.upload(0)
  await app.tap('Submit')
  // Only one of the two photos is there. Waiting gives a request that should not have been sent
  // the time to reach the mall before the check.
  await app.settled()
  expect(app.live.anchors.all.has(ZHOU)).toBe(false)
  await app.upload(1)
  await app.tap('Submit')
  await app.tap('In review...')
  await app.see('You have already applied')

  await app.office({ action: 'review-anchor', user: ZHOU, to: 'refused' })
  await app.showAgain()
  await app.see(/Reason for refusal: ?The photos/)
  await app.type('Please enter a profile', 'I camp')
  // Coming back while the application is still refused must not overwrite the new profile. The
  // mall's description below shows that it was kept.
  await app.showAgain()
  await app.tap('Apply again')
  await app.see('In review...')
  await app.settled()
  // `:not([readonly])` leaves the fields that can still be edited, so an empty list means that the
  // form is locked during the review.
  expect(app.all('.audit-form :is(input, textarea):not([readonly])')).toEqual([])
  expect(app.live.anchors.all.get(ZHOU)).toMatchObject({
    description: { en: 'I camp' },
    form: { back: PHOTO, idCard: ID_CARD },
  })

  await app.office({ action: 'review-anchor', user: ZHOU, to: 'approved' })
  await app.showAgain()
  // `onPage` is given paths without their leading slash.
  await app.onPage(SPACE.slice(1))
})

test('a frozen anchor reads why, and can change nothing', async () => {
  const app = await start(APPLICATION, { signedIn: ZHOU, mall: (shop) => addApplicant(shop, 'frozen') })
  await app.see('Reason for freezing: Blurred photos')
  // The list covers the upload and submit buttons too, so a single empty result rules out every
  // way to change something here.
  expect(app.all('.audit-form :is(input, textarea):not([readonly]), .upload, .button-submit')).toEqual([])
})

test('application and space of the mini-program stop swapping when the mall disagrees', async () => {
  const check = vi.fn(() => ({ is_anchor: 0 as const }))
  const app = await start(MINI_APPLICATION, {
    mall: ({ mall }) => mall.override('app.wl_live_plan/wl_liver_plan/get_user_anchor', check),
  })
  await app.see('WeChat ID')
  await app.settled()
  // The page alone would prove little, since a swap to the space and back ends on the same one. A
  // single check shows that there was no round trip.
  expect([app.page(), check.mock.calls.length]).toEqual([MINI_APPLICATION.slice(1), 1])
})

test('an application whose reply is lost shows that it is under review', async () => {
  const app = await start(APPLICATION, { signedIn: ZHOU, mall: (shop) => addApplicant(shop, 'refused') })
  // The submission seems to fail, yet the page has to show the state that the mall holds by now.
  app.trouble('app.liveplay/user/apply_to_anchor', 'lost')
  await app.tap('Apply again')
  await app.see('In review...')
})

test('the mini-program application is read again after a submission, whatever the reply holds', async () => {
  const app = await start(MINI_APPLICATION, {
    mall: ({ subjects }) => void (subjects.use(live).mini.anchors.get(LIN)!.state = 'refused'),
  })
  // This reply names no state, so the page can learn about the review only by reading the
  // application again.
  app.answer('app.wl_apply/wl_apply/apply_to_anchor', () => ({ data: { id: 7 } }))
  await app.tap('Apply again')
  await app.see('In review...')
})

test('having come from the space does not keep an applicant from it later', async () => {
  const app = await start(APPLICATION, {
    signedIn: ZHOU,
    query: { from: 'space' },
    mall: (shop) => addApplicant(shop, 'approved'),
  })
  await app.see('ID number')
  // With the mark in the address, an approved applicant stays on the form. The page drops it after
  // use, so the next return does lead to the space.
  expect(location.search).not.toContain('from=space')
  await app.showAgain()
  await app.onPage(SPACE.slice(1))
})

/** Fills in a cover, a content and the times that the pickers offer. */
async function planTents(app: Awaited<ReturnType<typeof start>>): Promise<void> {
  await app.upload()
  await app.tap('What do you want to broadcast')
  await app.type('Please enter the content of your live', 'Tents')
  await app.tap('Confirm')
  for (const row of ['Start time', 'Estimated end time']) {
    // Each dialog has a 'Confirm' of its own. Without this wait, the next tap could meet the one
    // that is still closing.
    await app.gone('Confirm')
    await app.tap(row)
    await app.tap('Confirm')
  }
}

test('a live is applied for with the times that the pickers offer', async () => {
  const app = await start('/liveplay/pages/live_submit_live/submit_live/submit_live')
  await planTents(app)
  await app.tap('Apply now')
  await app.onPage(SPACE.slice(1))
  const { begins, ends } = app.live.anchors.get(LIN).liveApplication!.plan
  // Both pickers were confirmed as they opened, so their first offers have to lie one hour apart.
  expect(ends - begins).toBe(3_600_000)
})

test('an application keeps a title that was typed and cancelled, and shows the cover while it is on its way', async () => {
  const app = await start('/liveplay/pages/live_submit_live/submit_live/submit_live')
  await app.tap('What do you want to broadcast')
  await app.type('Please enter the content of your live', 'Tents')
  await app.tap('Cancel')
  await app.gone('Cancel')
  await app.tap('What do you want to broadcast')
  const field = (await app.see('Please enter the content of your live')) as HTMLInputElement
  expect(field.value).toBe('Tents')
  await app.tap('Cancel')

  let arrive!: () => void
  // Holds the upload until `arrive` is called, which leaves time to see the local picture under
  // its blob address.
  way = new Promise((resolve) => (arrive = resolve))
  await app.tap(await until(() => app.all('.upload')[0]))
  const cover = await until(() => app.all<HTMLImageElement>('.upload img')[0])
  expect(cover.src).toMatch(/^blob:/)
  arrive()
  // Reads the same element again, so the page has to change the address of this image and not put
  // another image in its place.
  await until(() => cover.src.endsWith(PHOTO))
})

test('the entry page opens a room although its link names none', async () => {
  const app = await start('/liveplay/pages/index/index/index')
  await app.tap('Live room')
  await app.see(/ID\D*701/)
})

test('an anchor books a live with goods once, and a failed upload keeps the cover', async () => {
  const app = await start(EDITOR)
  await app.tap('Schedule the live')
  await app.see('Please set a cover')
  await app.upload()
  // From here on uploads fail. The booked room must still have PHOTO, the cover from the first
  // upload.
  uploadFails = true
  await app.upload(0, 'Upload failure')

  await app.tap('What do you want to broadcast')
  await app.tap('Confirm')
  await app.see('Please enter the content')
  await app.type('Please enter the content of your live', 'Tents')
  await app.tap('Confirm')
  await app.tap('Live category')
  await app.tap('Home')
  await app.tap('Add')
  await until(() => app.all('.live-goods').length)
  // Two goods are picked and the first is then taken off the plan again, which is why the booked
  // room ends up with 1802 alone.
  for (const row of app.all('.live-goods').slice(0, 2)) await app.tap(row)
  await app.tap(app.all('.add-goods footer button')[0]!)
  await app.tap(await until(() => app.all('.live-plan li button')[0]))
  await app.tap('Confirm')
  await app.tap('Start time')
  await app.tap('Confirm')
  await app.gone('Confirm')
  await app.tap('Estimated end time')
  await app.see('Confirm')
  // `offsetParent` is null for elements that are not displayed, so the days of a hidden picker do
  // not count. Index 1 is the second day that is visible.
  await app.tap(
    await until(() => app.all('.van-picker-column:first-child li').filter((day) => day.offsetParent)[1]),
  )
  await app.tap('Confirm')

  // Keeps the first request open while the button is tapped again, so the second tap falls into
  // the time in which a double booking could arise.
  const release = app.hold(SAVE_ROOM)
  await app.tap('Schedule the live')
  await app.tap('Schedule the live')
  release()
  await app.see('Your live is booked')
  // `toMatchObject` also compares the length of arrays, so a second room called Tents would fail
  // here.
  expect(app.live.rooms.ofAnchor(LIN).filter(({ name }) => name.en === 'Tents')).toMatchObject([
    { state: 'planned', cover: PHOTO, categoryId: 73, goods: [1802] },
  ])
})

test.each(['lost', 'down'] as const)('a live whose first reply was %s is planned once', async (trouble) => {
  const app = await start(EDITOR)
  await planTents(app)
  app.trouble(SAVE_ROOM, trouble)
  // The connection is still down when the app looks for the live.
  app.trouble('app.liveplay/room/records', 'down')
  await app.tap('Schedule the live')
  await app.see(/may have gone through/)
  await app.settled()
  // The plan changes between the two attempts. After a lost reply the room exists already and has
  // to be altered; after a dead connection it has yet to be made. Either way one room with
  // category 71 must remain.
  await app.tap('Live category')
  await app.tap('Food')
  await app.tap('Schedule the live')
  await app.see('Your live is booked')
  expect(app.live.rooms.ofAnchor(LIN).filter(({ name }) => name.en === 'Tents')).toMatchObject([
    { categoryId: 71 },
  ])
  // No goods were chosen, so the first request leaves the field out altogether.
  expect(app.sent(SAVE_ROOM)[0]).not.toHaveProperty('goods_ids')
})

test('a live without a time does not hide the one that was just planned', async () => {
  const rooms = [null, '2027-01-01 10:00:00'].map((begin_time, id) => ({ id, name: '', begin_time }))
  const app = await start(EDITOR, {
    network: ({ answer }) => answer('app.liveplay/room/records', { lists: { data: rooms } }),
  })
  app.trouble(SAVE_ROOM, 'lost')
  await app.tap('Schedule the live')
  await app.onPage('pages/index/home/home')
})

test('a planned room is changed in place, started with the session alone, or deleted at the mall', async () => {
  const options = {
    // The room that `addPlannedRoom` adds keeps its own id. The copy stored under 9 is the one
    // that the address can name before the mall exists.
    mall: (shop: MallApp) => shop.subjects.use(live).rooms.all.set(9, { ...addPlannedRoom(shop), id: 9 }),
  }
  const app = await start(EDITOR, { ...options, query: { room_id: 9 } })
  await app.tap('Start now')
  await until(() => handOver.mock.calls.length)
  // The check depends on the order of the query: the stored token comes first, and more has to
  // follow it.
  expect(handOver.mock.calls[0]![1]).toContain(`${EDITOR}?auth_token=${phone.storage.text('auth_token')}&`)
  await app.tap('Live category')
  // Home is category 73, the one that the planned room has, so the list must open with it marked
  // as current.
  expect((await app.see('Home')).ariaCurrent).toBe('true')
  await app.tap('Food')
  await app.tap('Schedule the live')
  await app.see('Your live is booked')
  // Only the category was touched. The goods and the name have to survive the saving.
  expect(app.live.rooms.get(9)).toMatchObject({
    categoryId: 71,
    goods: [141, 142],
    name: { en: 'Repotting' },
  })
  await app.close()

  // The hook puts a planned room under 9 again, so the change made above plays no part in this
  // half.
  const again = await start(EDITOR, { ...options, query: { room_id: 9, state: 102 } })
  await again.tap('Delete')
  await again.tap('Confirm')
  await again.see('Successfully deleted')
  // A deleted room stays in the mall under its id and only changes its state.
  expect(again.live.rooms.get(9).state).toBe('closed')
})

test('a planned room that has lost its last goods tells the mall', async () => {
  const app = await start(EDITOR, {
    mall: (shop) => shop.subjects.use(live).rooms.all.set(9, { ...addPlannedRoom(shop), id: 9 }),
    query: { room_id: 9 },
  })
  // Starts with the two goods of the planned room and waits for each row to vanish, as the next
  // tap could otherwise hit a row that is on its way out. The pattern wants a word after 'Delete',
  // so a button that says just 'Delete' does not match.
  for (let left = 2; left; left--) {
    await app.tap(/^Delete ./)
    await app.tap('Confirm')
    await until(() => app.all('[aria-label^="Delete "]').length === left - 1)
  }
  await app.tap('Schedule the live')
  await app.see('Your live is booked')
  // Here the field must be sent although no goods are left, unlike for a new live without goods.
  // The length of the array also shows that one request was enough.
  expect(app.sent(SAVE_ROOM)).toMatchObject([{ room_id: '9', goods_ids: '' }])
})

test('the mini-program space sends a shopper to its application, which keeps what a refusal met', async () => {
  const app = await start(MINI_SPACE, { signedIn: ZHOU })
  await app.tap('Submit for review')
  await app.see('Please enter your real name')
  for (const [i, text] of ['周野', ID_CARD, '林小满', 'zhou_ye'].entries()) {
    // Setting a value by script fires no event, so `input` is dispatched by hand for the page to
    // notice the text. The position ties each text to its field; the third is the anchor name,
    // which the mall finds taken.
    Object.assign(app.all('.audit-form input')[i]!, { value: text }).dispatchEvent(new Event('input'))
  }
  await app.upload(0)
  await app.upload(1)
  await app.tap('Submit for review')
  await app.see('This anchor name is taken')
  // Only the name is replaced. The second submission gets through only if the other three fields
  // and both photos are still there.
  Object.assign(app.all('.audit-form input')[2]!, { value: '野营' }).dispatchEvent(new Event('input'))
  await app.tap('Submit for review')
  await app.see('In review...')
  await app.office({ action: 'review-mini-anchor', user: ZHOU, to: 'approved' })
  await app.showAgain()
  await app.see('No data')
})

test.each([
  [101, 1, 'mini'],
  ['105', 1, 'mini'],
  [103, 1, 'app'],
  [106, 1, 'app'],
  [107, 0, 'mini'],
  [104, 1, undefined],
  [108, 1, undefined],
] as const)('a room in state %o with has_video %o opens in %o', (live_status, has_video, target) => {
  // The state may be a number or a text, as '105' shows. For some states there is nothing to open,
  // and the target is undefined.
  expect(planTarget({ live_status, has_video })).toBe(target)
})

test('a scanned replay plays in the app and numbers its goods downwards', async () => {
  // `%3D` is an encoded equals sign, so the scene has to be decoded to `room_id=706` before the
  // room is known.
  const app = await start(MINI_ROOM, { query: { scene: 'room_id%3D706' } })
  await app.tap('All goods (3)')
  await app.see('Buy')
  expect(app.all('.shop-item b').map(({ textContent }) => textContent)).toEqual(['3', '2', '1'])
  // One video and no call to `handOver` mean that the replay runs in the app itself.
  expect([app.all('video').length, handOver.mock.calls]).toEqual([1, []])
})

test.each([
  ['gh_1', [['gh_1', `${MINI_ROOM}?room_id=701`]]],
  ['', []],
])('with the original id %o a running room is handed over as %j', async (id, calls) => {
  const app = await start(MINI_ROOM, {
    query: { room_id: 701 },
    mall: ({ subjects }) => subjects.settings.appInfo.push(() => ({ wx_miniprogram_originid: id })),
  })
  await app.see(/open the mini program/)
  // The page hands over without a tap, so the calls are compared only when nothing is pending any
  // more.
  await app.settled()
  expect(handOver.mock.calls).toEqual(calls)
})

test('a link to a running room leads there once the shopper has agreed to the terms', async () => {
  // Adds a platform to the phone from `beforeEach`, whose `openMiniProgram` this test still relies
  // on.
  fakePhone({ device: { platform: () => 'android' } })
  const app = await start(MINI_ROOM, {
    query: { room_id: 701 },
    mall: ({ subjects }) => {
      subjects.use(site).firstRun.sent = true
      subjects.settings.appInfo.push(() => ({ wx_miniprogram_originid: 'gh_1' }))
    },
  })
  await app.see('Agree')
  await app.settled()
  // Since the page has settled, a handover behind the dialog would have been recorded by now.
  expect(handOver).not.toHaveBeenCalled()
  await app.tap('Agree')
  await until(() => handOver.mock.calls.length)
})

test('a tap beside a dialog cancels it, but drops nothing that was typed', async () => {
  const app = await start(EDITOR)
  const field = 'Please enter the content of your live'
  const mask = async () => (await app.see(field)).closest<HTMLElement>('.mask')!
  // Clicking the mask directly makes it the target of the event, as when a finger lands beside the
  // dialog.
  const tapBeside = async () => (await mask()).click()
  await app.tap('What do you want to broadcast')
  await tapBeside()
  await app.gone(field)

  // So does a finger that moves there.
  await app.tap('What do you want to broadcast')
  ;(await mask()).dispatchEvent(new TouchEvent('touchmove', { bubbles: true }))
  await app.gone(field)

  await app.tap('What do you want to broadcast')
  await app.type(field, 'Tents')
  await tapBeside()
  // The dialog is not opened again here: once it holds typed text, the tap beside has to leave it
  // open, or there would be no 'Confirm' to tap.
  await app.tap('Confirm')
  await app.see('Tents')
})
