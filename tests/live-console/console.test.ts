/*
 * Plays live rooms from both sides: the app acts for an anchor, a viewer or a guest, while the
 * test changes the same mall's live model as somebody else would. `enter` prepares the room before
 * the app starts and returns the app's tools together with the model; `host` builds on it and
 * waits for the chat field. The screen shows what the app has understood, `count` what it has
 * asked for, and the model what took effect.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { w } from '@mall/core/mall'
import live from '@mall/modules/live'
import type { Live } from '@mall/modules/live/model'
import { HOSTS, STRANGERS } from '@mall/modules/live/sample-rooms'
import { ZHOU } from '@mall/people/seed'
import { clockText, secondsUntil } from '@/features/live-room/times'
import { endSession } from '@/features/live-room/chat-session'
import { navigateBack, navigateTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { LIN, open, startDoubleTap, until, type OpenOptions } from '../kit'

const CONSOLE = '/liveplay/pages/live_host_push/host_push/host_push'
const ROOM = '/liveplay/pages/live_room/room/room'
const SPACE = 'liveplay/pages/live_my_home/my_home/my_home'
const MANAGE = 'app.liveplay/room_user_manage'

/** Opens a room without its strangers. 周野 and Momo are its members. */
async function enter(path: string, id: number, options: OpenOptions = {}) {
  // Set in the `mall` callback, which `open` awaits before it starts the app, so it is filled by
  // the time it is read.
  let model!: Live
  // Vitest runs these hooks in reverse order, so the chat session ends after the app that `open`
  // registers for closing.
  onTestFinished(endSession)
  const app = await open(path, {
    signedIn: true,
    query: { id },
    ...options,
    // Stands after the spread, so a test can change the defaults above but not this preparation.
    mall: ({ subjects }) => {
      model = subjects.use(live)
      const room = model.rooms.get(id)
      // With strangers about, exact figures such as 全部(2) could not be expected.
      room.crowded = false
      for (const userId of [ZHOU, STRANGERS[1]!]) model.rooms.member(room, userId)
    },
  })
  const count = (route: string) => app.asked.filter((one) => one.route === `app.liveplay/${route}`).length
  return { ...app, ...model, room: model.rooms.get(id), count }
}

async function host() {
  const app = await enter(CONSOLE, 702, { signedIn: HOSTS.coach })
  await app.see('跟观众聊点什么？')
  return app
}

describe('the console', () => {
  test('a warning takes the place of the end question and ends nothing; the question does', async () => {
    const app = await host()
    await app.tap('关闭')
    await app.see('确定要结束直播？')
    app.rooms.warn(app.room, w('请注意言行', 'Mind your words'))
    await app.see('请注意言行')
    // The warning and the end question share this button text. If the question were still the one
    // answering, this tap would end the live.
    await app.tap('确认')
    await app.gone('请注意言行')
    await until(() => app.count('room_manage/online'))
    expect(app.room.state).toBe('live')

    await app.tap('关闭')
    await app.tap('确认')
    await app.see('直播已结束，回放稍后生成')
    await app.onPage(SPACE)
    expect(app.room.state).toBe('ended')
  })

  test('one swipe beside several warnings closes the first only', async () => {
    const app = await host()
    for (const warning of ['请注意言行', '请勿抽烟', '请勿饮酒'])
      app.rooms.warn(app.room, w(warning, warning))
    const mask = (await app.see('请注意言行')).closest('.mask')!
    await app.settled()
    // The three moves stand for one swipe. They all go to the mask found at the start, as a
    // browser keeps sending a touch to the element where it began. If each move closed a warning,
    // none would be left.
    for (let moves = 0; moves < 3; moves++) {
      mask.dispatchEvent(new TouchEvent('touchmove', { bubbles: true }))
      await app.settled()
    }
    await app.see('请勿抽烟')
  })

  test('a closed room says why, and leads to the anchor’s space with its timers stopped', async () => {
    // The spies must be in place before the app starts, or the start of the heartbeat would go
    // unrecorded. They still call the real timers.
    const [start, stop] = [vi.spyOn(window, 'setInterval'), vi.spyOn(window, 'clearInterval')]
    onTestFinished(() => void vi.restoreAllMocks())
    const app = await host()
    // Takes the timer id that the latest 3000 ms interval returned; the same id has to be cleared
    // later.
    const heartbeat = start.mock.results[start.mock.calls.findLastIndex(([, ms]) => ms === 3000)]!.value
    await app.tap('关闭')
    app.rooms.close(app.room, w('违规关闭', 'Closed'))
    await app.see('违规关闭')
    expect(stop).toHaveBeenCalledWith(heartbeat)
    await app.tap('确认')
    await app.onPage(SPACE)
    // The end question was open when the mall closed the room, so confirming must answer the
    // notice and not ask for an end.
    expect(app.count('room_manage/room_push_end')).toBe(0)
  })

  test('a live that stops beneath another page is left on the way back', async () => {
    const app = await host()
    navigateTo(buildUrl('/pages-other/pages/goods/goods_detail/goods_detail', { id: 101 }))
    await app.onPage('pages-other/pages/goods/goods_detail/goods_detail')
    app.rooms.end(app.room)
    // The console stays in the document beneath the goods page. Going back before it has heard of
    // the end would test something else.
    await until(() => app.root.querySelector('.chat-field')!.textContent.includes('聊天暂不可用'))
    navigateBack()
    await app.onPage(SPACE)
  })

  test('another’s room is refused', async () => {
    // Opens the console as the ready user, who is not the anchor of this room.
    const app = await enter(CONSOLE, 702)
    await app.see('这不是您的直播间')
    await app.onPage('pages/index/home/home')
    expect(app.count('room_manage/online')).toBe(0)
  })

  test('the anchor pushes, deletes and adds goods; an admin’s change closes the list', async () => {
    const app = await host()
    await app.tap('本场商品')
    await app.tap('推荐')
    await until(() => app.root.querySelector('.room-stage .middle img'))

    // The refusal leaves the question open, so the second confirmation below repeats the delete
    // and succeeds: four goods become three.
    app.trouble(`${MANAGE}/goods_del`, 'refused')
    await app.tap('删除')
    await app.tap('确认')
    await app.see('refused for a test')
    await app.tap('确认')
    await app.see('本场商品 3 件')
    expect(app.room.goods).toEqual([101, 109, 107])

    await app.tap('添加商品')
    await app.tap(await until(() => app.root.querySelector<HTMLElement>('.add-goods .live-goods')))
    await app.tap('完成')
    await app.see('本场商品 4 件')
    await app.gone('完成')

    // The change comes from another user, so the open list is out of date and has to close.
    app.rooms.setGoods(app.room, [101], ZHOU)
    await app.see('商品更新了，请重新打开')
    await app.gone('推荐')
  })

  test('a second delete waits for the first one, and asks once; a finger that moves beside the goods closes them', async () => {
    const app = await host()
    await app.tap('本场商品')
    await app.see('删除')
    // Only the first delete is held back. The second has to wait behind it in the app.
    const release = app.hold(`${MANAGE}/goods_del`)
    // Collected before anything is deleted, so `bins[0]` still means the first goods at the third
    // tap.
    const bins = [...app.root.querySelectorAll<HTMLElement>('.delete')]
    for (const bin of bins.slice(0, 2)) {
      await app.tap(bin)
      await app.tap('确认')
      await app.gone('确认')
    }
    await app.tap(bins[0]!)
    release()
    await app.see('本场商品 2 件')
    // Both deletes went through, 4 - 2 = 2, and the third tap on goods already being deleted
    // raised no question.
    expect(app.find('确认')).toBeUndefined()
    const sheet = (await app.see('推荐')).closest('[role=dialog]')!
    // A move that starts on a button inside the sheet must not close it; the same move on the
    // sheet itself does.
    sheet.querySelector('button')!.dispatchEvent(new TouchEvent('touchmove', { bubbles: true }))
    await app.settled()
    await app.see('推荐')
    sheet.dispatchEvent(new TouchEvent('touchmove', { bubbles: true }))
    await app.gone('推荐')
  })

  test('a double tap pushes once, also when the reply comes between its taps', async () => {
    const app = await host()
    await app.tap('本场商品')
    // The second tap is aimed here but lands only after the success message, on whatever button is
    // there by then.
    const secondTap = startDoubleTap(await app.see('推荐'))
    await app.see('推荐成功')
    secondTap(await app.see('推荐'))
    await app.settled()
    expect(app.count('room_user_manage/goods_push')).toBe(1)
  })

  test('a delete whose reply is lost shows the goods that are left, and does not ask again', async () => {
    const app = await host()
    await app.tap('本场商品')
    // With 'lost' the mall carries out the delete and only its reply is missing. The list must
    // therefore show three goods, and the question must close, unlike after a refusal.
    app.trouble(`${MANAGE}/goods_del`, 'lost')
    await app.tap('删除')
    await app.tap('确认')
    await app.see(/操作可能已经生效/)
    await app.see('本场商品 3 件')
    await app.gone('确定要删除该商品？')
  })

  test('a member’s card shows a mute and a removal whose replies were lost', async () => {
    const app = await host()
    await app.tap('更多')
    await app.tap('本场粉丝')
    await app.tap(await until(() => app.find('周野', app.root.querySelector('.audience')!)))
    await app.tap('禁言')
    // The mute takes effect although the app sees a failure, so the card has to offer the opposite
    // action. The removal below works the same way.
    app.trouble(`${MANAGE}/user_forbid`, 'lost')
    await app.tap('确认')
    await app.see('解禁')
    await app.gone('设置禁言时限')
    app.trouble(`${MANAGE}/kick_out`, 'lost')
    await app.tap('踢出')
    await app.see('解封')
  })

  test('the anchor mutes a viewer, makes them admin, removes them and lets them back', async () => {
    const app = await host()
    // This is the mall's own record, so the check near the end reads what the taps have changed in
    // it.
    const member = app.rooms.member(app.room, ZHOU)
    // Looks only inside the audience list, since the name can also stand elsewhere on the screen.
    const row = (name: string) => until(() => app.find(name, app.root.querySelector('.audience')!))
    async function act(button: string) {
      await app.tap(await row('周野'))
      await app.tap(button)
    }
    await app.tap('更多')
    await app.tap('本场粉丝')
    await app.see('全部(2)')
    // The search stays in force through the later tabs: it cuts two fans to one, and after the
    // removal the list is empty although Momo is still in the room.
    await app.type('请输入您想找的粉丝', '周')
    await app.see('全部(1)')

    await act('禁言')
    await app.tap('30分钟')
    // After the refusal the chosen 30 minutes still stand, so confirming again is enough.
    app.trouble(`${MANAGE}/user_forbid`, 'refused')
    await app.tap('确认')
    await app.see('refused for a test')
    await app.tap('确认')
    await app.gone('踢出')
    await app.tap('禁言记录')
    await app.tap(await row('周野'))
    // The full 30:00 shows only in the first moment; after that the countdown reads 29 minutes and
    // some seconds.
    await app.see(/^禁言中 00:(29:\d\d|30:00)$/)
    await app.tap('解禁')
    await app.see('没有粉丝被禁言！')

    await app.tap('全部')
    await act('设为管理员')
    await app.gone('踢出')
    await row('管理员')
    await act('踢出')
    // The search still holds.
    await app.see('直播间还没有粉丝！')
    // The removal does not take away the admin role, and lifting the mute has set its end back to
    // 0.
    expect(member).toMatchObject({ admin: true, removed: true, mutedUntil: 0 })
    await app.tap('踢人记录')
    await act('解封')
    await app.see('您还没踢过人哦！')
  })
})

test('a viewer has the admin’s tools only while they are admin, and appoints nobody', async () => {
  const app = await enter(ROOM, 702)
  await app.see('跟主播聊点什么？')
  app.rooms.setAdmin(app.room, LIN, true)
  await app.tap('确认')
  await app.tap('本场商品')
  await app.tap('添加商品')
  await app.see('完成')
  // Waits for the goods on offer, so the loss of the role meets a sheet that has finished loading.
  await until(() => app.root.querySelectorAll('.add-goods .live-goods').length === 3)
  app.rooms.setAdmin(app.room, LIN, false)
  await app.tap('确认')
  await app.gone('完成')
  await app.gone('您的管理员身份已被取消')

  app.rooms.setAdmin(app.room, LIN, true)
  await app.tap('确认')
  app.hub.say(702, ZHOU, '周野', 'spam')
  // Spoils one reply, so the card first shows its failed state and the button there loads it
  // properly.
  app.trouble(`${MANAGE}/user_info`, 'no-data')
  await app.tap('周野：')
  await app.tap(await until(() => app.root.querySelector<HTMLElement>('.member [data-state=failed] button')))
  await app.see('踢出')
  // Checked after 踢出 has appeared, when the card is loaded and a missing button means that it is
  // not offered.
  expect(app.find('设为管理员')).toBeUndefined()
  await app.tap('踢出')
  await until(() => app.rooms.isRemoved(app.room, ZHOU))
})

// Both date separators are understood, and an empty text counts as a mute that is over.
test.each([
  ['2099-01-02 03:04:05', true],
  ['2099/01/02 03:04:05', true],
  ['2020-01-02 03:04:05', false],
  ['', false],
])('a mute until "%s" has time left: %s', (date, left) => expect(secondsUntil(date) > 0).toBe(left))

describe('after the live', () => {
  // Fractions are cut off, not rounded, so 59.9 stays at 59. Hours run on past a day: 90,061 = 25
  // × 3600 + 60 + 1.
  test.each([
    [59.9, '00:00:59'],
    [60, '00:01:00'],
    [36_000, '10:00:00'],
    [90_061, '25:01:01'],
  ])('%d seconds read %s', (seconds, text) => expect(clockText(seconds)).toBe(text))

  test('a room without a replay shows its figures', async () => {
    const app = await enter(ROOM, 705)
    expect((await app.see('卖出商品数')).textContent).toContain(String(app.room.sold))
    expect(app.root.querySelector('video')).toBeNull()
  })

  test('the slider seeks in a replay, and a visitor signs in above it', async () => {
    const app = await enter(ROOM, 706, { signedIn: false })
    const video = await until(() => app.root.querySelector('video'))
    // Fixed values stand in for a loaded video: 125.4 seconds read 00:02:05. `currentTime` is
    // writable so that the seek can be observed.
    Object.defineProperties(video, { duration: { value: 125.4 }, currentTime: { value: 7, writable: true } })
    video.dispatchEvent(new Event('timeupdate'))
    const slider = (await app.see('播放进度')) as HTMLInputElement
    await app.see('00:00:07/00:02:05')
    slider.value = '60'
    // Dragging changes only the time shown. The `timeupdate` that follows still carries 7 and must
    // not pull the slider back.
    slider.dispatchEvent(new Event('input'))
    video.dispatchEvent(new Event('timeupdate'))
    await app.see('00:01:00/00:02:05')
    expect(video.currentTime).toBe(7)
    // Letting go of the slider is what moves the video.
    slider.dispatchEvent(new Event('change'))
    expect(video.currentTime).toBe(60)

    await app.tap('+关注')
    await app.tap('确认')
    await app.onPage('pages-other/pages/account/phone-login/phone-login')
    // The login page opens above the room, so the same video must still be in the document.
    expect(video.isConnected).toBe(true)
  })

  test('a tap stops a replay, another lets it go on', async () => {
    const app = await enter(ROOM, 703)
    const video = await until(() => app.root.querySelector('video'))
    // Browsers let a muted video play without a gesture from the user.
    video.muted = true
    // The replay may or may not have started by itself, so it is brought to playing first.
    if (app.find('播放')) await app.tap('播放')
    await app.tap('暂停')
    expect(video.paused).toBe(true)
    await app.tap('播放')
    expect(video.paused).toBe(false)
  })

  test.each([
    ['0', undefined],
    ['12', '12'],
  ])('a replay with the likes %o has the badge %s', async (stat_star_total, badge) => {
    const app = await enter(ROOM, 703, {
      // Changes the room in place and returns nothing, which makes the network send on the edited
      // reply. A zero is still written in the text but gets no badge.
      network: ({ answer }) =>
        answer('app.liveplay/room_init/start', ({ room }) => void Object.assign(room, { stat_star_total })),
    })
    await app.see(`${stat_star_total}点赞`)
    expect(app.root.querySelector('.like .count-badge')?.textContent).toBe(badge)
  })

  test('the anchor cannot follow themselves in their replay', async () => {
    const app = await enter(CONSOLE, 703)
    // Waits until the replay has its figures, so that the missing follow button is not just one
    // that has yet to load.
    await app.see('2104点赞')
    expect(app.find('+关注')).toBeUndefined()
  })
})
