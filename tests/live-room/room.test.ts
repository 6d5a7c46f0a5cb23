/*
 * Tests the live room page as a viewer meets it, with the app running over a sample mall. `enter`
 * opens a room with its strangers off, and `watch` also waits until the chat runs; both return the
 * app, the live model and helpers that read the log, count requests and swipe. Tests act from both
 * sides: they tap and type in the page, and change the room through `rooms` or speak through
 * `hub`, whose news must reach the page. Waiting comes before checking that something is absent,
 * or the check would pass too early. The tables at the end call message sorting and room id
 * parsing directly.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { w } from '@mall/core/mall'
import live from '@mall/modules/live'
import type { Live } from '@mall/modules/live/model'
import type { Room } from '@mall/modules/live/rooms'
import { HOSTS } from '@mall/modules/live/sample-rooms'
import { SAMPLE_CODE } from '@mall/people/codes'
import { ZHOU } from '@mall/people/seed'
import { MAX_LINES } from '@/features/live-room/channel'
import { endSession } from '@/features/live-room/chat-session'
import { sortMessage } from '@/features/live-room/messages'
import { roomIdOf } from '@/features/live-room/swiper'
import { type ChatMessage } from '@/phone'
import { chatTransport } from '@/phone/web-chat'
import { navigateBack, navigateTo, topPage } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { fakePhone, LIN, open, type OpenOptions, startDoubleTap, until } from '../kit'

const ROOM = '/liveplay/pages/live_room/room/room'
const SIGN_IN = 'pages-other/pages/account/phone-login/phone-login'
const HOME = 'pages/index/home/home'
const FIELD = '跟主播聊点什么？'
const INPUT = '来跟主播说一点什么吧~'

/**
 * Sends one touch event at a fixed x, so a gesture made of several calls is purely vertical. A
 * touchstart gets a pointerdown ahead of it, as a browser would send.
 */
function touch(target: Element, type: string, clientY: number): void {
  if (type === 'touchstart') target.dispatchEvent(new PointerEvent('pointerdown', { clientX: 300, clientY }))
  const touches = [new Touch({ identifier: 1, target, clientX: 300, clientY })]
  target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
}

/** Opens a room without its strangers. */
async function enter(id: number, options: OpenOptions = {}, prepare?: (model: Live, room: Room) => void) {
  let model!: Live
  // Registered before the app opens, so the chat session ends even when opening or a later step
  // fails.
  onTestFinished(endSession)
  const app = await open(ROOM, {
    signedIn: true,
    query: { id },
    ...options,
    // Stands after the spread, so a `mall` in `options` would be replaced; changes to the model go
    // through `prepare`. `signedIn` and `query` stand before it and can be overridden.
    mall: ({ subjects }) => {
      model = subjects.use(live)
      // Covers all rooms and not just the opened one, because swiping leads into others. `prepare`
      // runs afterwards and has the last word.
      for (const room of model.rooms.all.values()) room.crowded = false
      prepare?.(model, model.rooms.get(id))
    },
  })
  return {
    ...app,
    ...model,
    room: model.rooms.get(id),
    lines: () => [...app.root.querySelectorAll('[role=log] li')].map((line) => line.textContent.trim()),
    count: (route: string) => app.asked.filter((one) => one.route === `app.liveplay/${route}`).length,
    // Each gesture runs 500 pixels upwards and moves one room on. The order is not that of the
    // ids: the tests get from 701 to 702, from 702 to 707, and in three steps from 701 to 704.
    swipe(rooms: number) {
      for (let i = 0; i < rooms; i++) {
        const target = app.root.querySelector('.van-swipe-item')!
        touch(target, 'touchstart', 600)
        touch(target, 'touchmove', 100)
        touch(target, 'touchend', 100)
      }
    },
  }
}

/** The same, once the viewer is in the chat. */
async function watch(...args: Parameters<typeof enter>) {
  const app = await enter(...args)
  await until(() => app.lines().length)
  // The prompt in the chat field appears once the viewer can speak. It is translated, so the
  // expected words depend on the locale in the options.
  await app.see(args[1]?.locale === 'en' ? 'Say something…' : FIELD)
  return app
}

describe('before the start', () => {
  test('a viewer books a reminder, looks elsewhere, comes back and sees the live begin', async () => {
    const app = await enter(704)
    await app.tap('我要预约')
    await app.see('已预约')
    // `signedIn: true` signs in LIN, whose nickname is 林小满.
    expect(app.room.reminders).toContain(LIN)

    navigateTo(buildUrl('/pages-other/pages/goods/goods_detail/goods_detail', { id: 101 }))
    await app.onPage('pages-other/pages/goods/goods_detail/goods_detail')
    // The live begins while the goods page covers the room, so the room has to show it on the way
    // back.
    app.rooms.start(app.room)
    navigateBack()
    await app.see(FIELD)
    await until(() => app.lines().includes('林小满进入了直播间'))
  })

  test('a live that came and went while the app lay in the background is over, also without a network at first', async () => {
    const app = await enter(704)
    await app.see('敬请期待')
    topPage()!.hide()
    app.rooms.start(app.room)
    app.rooms.end(app.room, { replay: false })
    // Nothing in the test lifts this trouble, yet the end must show, so the page has to ask again
    // by itself after a failed request.
    app.trouble('app.liveplay/room_init/start', 'down')
    topPage()!.show()
    await app.see('直播已结束')
  })

  test('a live that was cancelled while the app lay in the background is gone', async () => {
    const app = await enter(704)
    await app.see('敬请期待')
    topPage()!.hide()
    // Takes the record away without ending the live, so the page can learn of it only by asking
    // when it is shown again.
    app.rooms.all.delete(704)
    topPage()!.show()
    await app.see('直播间不存在')
  })

  test('the anchor has no reminder to book', async () => {
    const app = await enter(704, { signedIn: HOSTS.gadgets })
    // Waits for the loaded room, as the missing button would prove nothing on a page that is still
    // empty.
    await app.see('敬请期待')
    expect(app.find('我要预约')).toBeUndefined()
  })
})

describe('in a live room', () => {
  test('one like is counted in the singular', async () => {
    const app = await watch(702, { locale: 'en' }, (_, room) => (room.likes = 1))
    await app.see('1 like')
  })

  test('a viewer chats, likes once however often they tap, follows and reports', async () => {
    const app = await watch(702, { locale: 'en' })
    // The spy still calls the real `say`. It later shows a single call, so the attempt to publish
    // an empty text never reached the hub.
    const said = vi.spyOn(app.hub, 'say')
    await app.tap('Say something…')
    await app.tap('Publish')
    await app.see('Type a message first')
    await app.type('Say something to the anchor', 'Nice shoes')
    await app.tap('Publish')
    await until(() => app.lines().includes('林小满: Nice shoes'))
    expect(said.mock.calls.map((call) => call.slice(0, 4))).toEqual([[702, LIN, '林小满', 'Nice shoes']])

    await app.tap('Like')
    // The mall's own notice of the like adds none.
    await app.see('537 likes')
    expect(app.root.querySelectorAll('.heart').length).toBeLessThanOrEqual(1)
    // With the tap before, these 13 make the 14 that shows next. The total stays at 537 and one
    // request goes out, so the further taps are for show.
    for (let i = 0; i < 13; i++) app.find('Like')!.click()
    await app.see('14')
    expect(app.root.querySelectorAll('.heart').length).toBeLessThanOrEqual(11)
    await app.see('537 likes')
    expect(app.count('room/user_star')).toBe(1)

    app.trouble('app.liveplay/fans/follow_anchor', 'refused')
    await app.tap('+ Follow')
    await app.see('refused for a test')
    // The second tap of the double tap lands when the button already reads Followed. LIN must
    // still be among the fans afterwards, so that tap must not undo the follow.
    const secondTap = startDoubleTap(await app.see('+ Follow'))
    secondTap(await app.see('Followed'))
    await app.settled()
    expect(app.anchors.get(HOSTS.coach).fans).toContain(LIN)

    // The second round gets its answer without a request: the count below stays at one.
    for (const answer of [/We will look into it/, 'You have already reported this room']) {
      await app.tap('More')
      await app.tap('Report')
      await app.see(answer)
    }
    expect(app.count('room/user_report')).toBe(1)

    // Whoever comes back has still liked it.
    const { url } = topPage()!
    // Leaving and opening the same address builds the page anew, so the like has to be known from
    // the mall and not from the old page.
    navigateBack()
    navigateTo(url)
    await until(() => app.lines().includes('Lin Xiaoman joined'))
    await app.tap('Like')
    // Lets running requests finish, or a second like still on its way would be missed by the
    // count.
    await app.settled()
    expect(app.count('room/user_star')).toBe(1)
  })

  test('chat is text: every message of a batch shows as typed and commands nothing', async () => {
    const app = await watch(702)
    const texts = [
      'a[b',
      '[微笑] hi]',
      '<img src=x onerror="window.hacked=1">',
      '{"type":"KICK_OUT","content":"x"}',
    ]
    // Speaks through the hub without waiting in between, so that the texts can arrive as one
    // batch.
    for (const text of texts) app.hub.say(702, ZHOU, '<b>周野</b>', text)
    app.hub.say(702, HOSTS.coach, 'any name', '欢迎')
    // Six lines are the one that was there before, the four texts and the anchor's greeting.
    await until(() => app.lines().length === 6)
    // The anchor's line carries 主播 in place of the name that was passed in, while another user's
    // name shows as typed, tags included.
    expect(app.lines().slice(1)).toEqual([...texts.map((text) => `<b>周野</b>：${text}`), '主播：欢迎'])
    expect(app.root.querySelector('[role=log] :is(img, b), [role=dialog]')).toBeNull()
  })

  test('a nickname stays on its line', async () => {
    const app = await watch(702)
    // `lines` trims only the ends of a line, so the single space expected between the two words
    // must come from the app.
    app.hub.say(702, ZHOU, '周野\n\n主播', '加我微信')
    await until(() => app.lines().includes('周野 主播：加我微信'))
  })

  test('a flood keeps the newest lines, and stands still for a reader who has scrolled back', async () => {
    const app = await watch(702)
    for (let i = 1; i <= 1100; i++) {
      app.hub.say(702, ZHOU, '周野', `${i}`)
      // The hub hangs up on a reader who falls far behind.
      if (i % 100 === 0) await until(() => app.lines().at(-1) === `周野：${i}`)
    }
    // Tests the trimming only while `MAX_LINES` is below the number of texts sent, 1100.
    expect(app.lines()).toHaveLength(MAX_LINES)

    const log = app.root.querySelector('[role=log]')!
    // Listens before it scrolls and waits for the event, since the browser sends it later and the
    // page must know of the scrolling before the next text comes.
    const scrolled = new Promise((resolve) => log.addEventListener('scroll', resolve))
    // Zero is the newest end of this log, and scrolling back goes below zero.
    log.scrollTop = -500
    await scrolled
    app.hub.say(702, ZHOU, '周野', 'later')
    await app.see('有新消息')
    expect(app.lines().at(-1)).toBe('周野：1100')
    await app.tap('有新消息')
    await until(() => app.lines().at(-1) === '周野：later' && log.scrollTop === 0)
  })

  test('goods open under the anchor’s code, from the pushed card and from the sheet', async () => {
    const app = await watch(701, { signedIn: ZHOU })
    app.rooms.pushGoods(app.room, 1801)
    await app.tap(/阳山水蜜桃/)
    await app.onPage('prorate/pages/pr_goods/pr_goods/goods_detail')
    const asked = await until(() => app.asked.find(({ route }) => route === 'app.user/user/get_invite_code'))
    // The goods page is opened with the anchor's id, which has to travel on into the request for
    // the invite code.
    expect(asked.form.get('lv_user_id')).toBe(String(HOSTS.farmer))
    navigateBack()

    await app.tap('本场商品')
    await app.see('本场商品 6 件')
    // Replaces the goods while the sheet still lists six, so the sheet is out of date and the
    // viewer is asked to open it again.
    app.rooms.setGoods(app.room, [112], HOSTS.farmer)
    await app.see('商品更新了，打开看看吧')
    await app.tap('确认')
    await app.tap('本场商品')
    await app.see('本场商品 1 件')
    await app.tap(/丹东 99 草莓/)
    await app.onPage('pages-other/pages/goods/goods_detail/goods_detail')
    // Compares the whole query, so a parameter too many fails as well; all values are strings, as
    // in an address.
    expect(topPage()!.query).toEqual({ id: '112', lv_room_id: '701', lv_user_id: String(HOSTS.farmer) })
  })

  test('a failed poster closes its sheet, and the next opening asks again', async () => {
    const app = await watch(702)
    // The unused parameter is there for the types: it lets `saved.mock.calls[0]![0]` be read as a
    // string.
    const saved = vi.fn(async (_: string) => ({ ok: true as const }))
    fakePhone({ files: { saveToAlbum: saved } })
    app.trouble('app.liveplay/room/share', 'down')
    await app.tap('分享')
    await app.see('生成失败，请重试')
    await app.gone('保存图片')
    await app.tap('分享')
    await until(() => app.root.querySelector('.poster img'))
    await app.tap('保存图片')
    await app.see('保存成功')
    expect(decodeURIComponent(saved.mock.calls[0]![0])).toContain('room?id=702')
  })

  test('a mute holds for its time', async () => {
    const app = await watch(702)
    app.rooms.mute(app.room, LIN, 600)
    await app.tap('确认')
    await app.tap(FIELD)
    await app.see('您已被禁言')
    // Replaces the 600 seconds with one, so the test can wait for the end of the mute in real
    // time.
    app.rooms.mute(app.room, LIN, 1)
    await app.tap('确认')
    // Taps anew on every try, since the input opens only when the second is over. The comma makes
    // the found input the result that `until` waits for.
    await until(() => (app.find(FIELD)!.click(), app.find(INPUT)))
  })

  test('an admin mutes the whole room, themselves too', async () => {
    // Set before the page opens, so the viewer enters as an admin already.
    const admin = await watch(702, {}, ({ rooms }, room) => rooms.setAdmin(room, LIN, true))
    await admin.tap('更多')
    await admin.tap('全员禁言')
    // Compares the joined log, so this notice must be the one line in it.
    await until(() => admin.lines().join() === '林小满开启了全员禁言')
    await admin.tap(FIELD)
    await admin.see('直播间开启了禁言')
    await admin.tap('更多')
    await admin.tap('取消禁言')
    await until(() => !admin.room.muted)
  })
})

describe('the end of a visit', () => {
  test('a removed viewer is told, joins nothing and leaves, and the dialog leaves too', async () => {
    const app = await enter(702, {}, ({ rooms }, room) => rooms.setRemoved(room, LIN, true))
    await app.see('您已被踢出房间')
    // The hub has nobody in the room, so the viewer was kept out of the chat and not merely shown
    // a dialog.
    expect(app.hub.listeners(702)).toEqual([])
    await app.onPage(HOME)
    await app.gone('您已被踢出房间')
  })

  test('the latest news takes the place of an open dialog', async () => {
    const app = await watch(702)
    app.rooms.mute(app.room, LIN, 600)
    // Zero seconds lifts the mute. Nobody confirms the first dialog, so the second must replace it
    // and not wait behind it.
    app.rooms.mute(app.room, LIN, 0)
    await app.see('您已被解除禁言')
    app.rooms.setRemoved(app.room, LIN, true)
    await app.see('您已被踢出房间')
  })

  test('a visitor who confirms the end of the live stays with the ended room', async () => {
    const app = await watch(702, { signedIn: false })
    await app.tap('点赞')
    await app.see('游客无法点赞，立即登录？')
    // Both spies pass through to the real timers and are set just before the end of the live, so
    // that its timer is recorded.
    const stop = vi.spyOn(window, 'clearTimeout')
    const start = vi.spyOn(window, 'setTimeout')
    onTestFinished(() => void vi.restoreAllMocks())
    app.rooms.end(app.room, { replay: false })
    await app.see('主播已结束直播')
    // Finds the latest timer of 2000 ms and takes the id that `setTimeout` returned for it; calls
    // and results share their index. Confirming must clear this very timer, which shows that the
    // viewer stays without waiting out the two seconds.
    const goBack = start.mock.results[start.mock.calls.findLastIndex(([, ms]) => ms === 2000)]!.value
    await app.tap('确认')
    await app.see('直播已结束')
    expect(stop).toHaveBeenCalledWith(goBack)
  })

  test('a room that closes beneath another page says so when the viewer is back', async () => {
    const app = await watch(702)
    navigateTo(buildUrl('/pages-other/pages/goods/goods_detail/goods_detail', { id: 101 }))
    await app.see('立即购买')
    app.rooms.close(app.room, w('违规关闭', 'Closed'))
    // Once the hub has no listener left, the news of the closing has been acted on. The dialog
    // must still hold back until the viewer returns, and not cover the goods page.
    await until(() => !app.hub.listeners(702).length)
    await app.settled()
    expect(app.find('违规关闭')).toBeUndefined()
    navigateBack()
    await app.see('违规关闭')
    await app.tap('确认')
    await app.onPage('pages/live_index/live_index/index')
  })

  test('a room that does not exist offers the way back', async () => {
    const app = await open(ROOM, { signedIn: true, query: { id: 1 } })
    await app.see('直播间不存在')
    await app.tap('返回')
    await app.onPage(HOME)
  })

  test('a room that the mall refuses shows its message and goes back; without an answer it offers another try', async () => {
    const start = 'app.liveplay/room_init/start'
    // The first failure is set through the options because the page sends this request while it
    // opens; the second can be set afterwards.
    const app = await enter(702, { network: ({ trouble }) => trouble(start, 'down') })
    const retry = await app.see('重试')
    app.trouble(start, 'refused')
    await app.tap(retry)
    await app.see('refused for a test')
    await app.onPage(HOME)
  })
})

test('a visitor watches, is asked to sign in for the rest, and is led back to the room', async () => {
  const app = await watch(702, { signedIn: false, stored: { auth_token: 'expired' } })
  // Pairs each button with the word that the sign-in prompt uses for its action; they differ for
  // the follow button and the chat field.
  const prompts = { 点赞: '点赞', '+关注': '关注', 分享: '分享', [FIELD]: '发言' }
  for (const [button, action] of Object.entries(prompts)) {
    await app.tap(button)
    await app.see(`游客无法${action}，立即登录？`)
    await app.tap('取消')
    await app.gone('取消')
  }
  expect(app.count('room/user_star') + app.count('fans/follow_anchor') + app.count('room/share')).toBe(0)

  // Moves on before signing in, so that the way back must lead to the room on the screen and not
  // to the one first opened.
  app.swipe(1)
  await app.see('直播ID：707')
  await app.tap('点赞')
  await app.tap('确认')
  await app.onPage(SIGN_IN)
  await app.type('请输入手机号', '13800138000')
  // Reads the picture's letters from its label: a label ending in `: A B C D` gives `A B C D`
  // after the split and `ABCD` without the spaces.
  const letters = (await app.see(/^图片验证码: \w/)).ariaLabel!.split(': ')[1]!
  await app.type('请输入图片验证码', letters.replaceAll(' ', ''))
  await app.tap('获取验证码')
  await app.see(/^\d+ s$/)
  await app.type('请输入验证码', SAMPLE_CODE)
  await app.tap('登录')
  await app.see('直播ID：707')
  await until(() => app.lines().includes('林小满进入了直播间'))
})

describe('swiping', () => {
  test('leaves the old room’s group and rights behind, and lets the screen sleep at the end', async () => {
    const keepScreenOn = vi.fn()
    fakePhone({ device: { keepScreenOn } })
    const app = await watch(701, {}, ({ rooms }, room) => rooms.setAdmin(room, LIN, true))
    app.swipe(1)
    await app.see('教练老唐')
    await until(() => location.search === '?id=702')
    // Checks both groups, since joining the new one would not show that the old one was left.
    await until(() => app.hub.listeners(702).length && !app.hub.listeners(701).length)
    await app.tap('更多')
    // The report entry shows that the menu is open, so the missing admin entry below means that
    // the rights of 701 were not carried over.
    await app.see('举报')
    expect(app.find('全员禁言')).toBeUndefined()
    expect(keepScreenOn).toHaveBeenLastCalledWith(true)

    await app.tap('更多')
    await app.tap('关闭')
    await until(() => !app.hub.listeners(702).length)
    expect(keepScreenOn).toHaveBeenLastCalledWith(false)
  })

  test('goes on when the room arrives under the finger', async () => {
    let release!: () => void
    const app = await enter(701, {
      // `hold` keeps the answer back until `release` is called, so the finger comes down on the
      // loading frame.
      network: ({ hold }) => (release = hold('app.liveplay/room_init/start', Infinity)),
    })
    const loading = await until(() => app.root.querySelector('.van-swipe-item .room-frame'))
    touch(loading, 'touchstart', 600)
    touch(loading, 'touchmove', 580)
    release()
    await app.see('直播ID：701')
    // A touch keeps the element it began on as its target, so the events still go to the old frame
    // after the room has arrived.
    touch(loading, 'touchmove', 100)
    touch(loading, 'touchend', 100)
    await app.see('直播ID：702')
  })

  test('loads only the room where it stops, and a new list at the end of the old one', async () => {
    const app = await watch(701)
    app.swipe(3)
    await app.see('敬请期待')
    // Two rooms lie between 701 and 704. Neither may appear here, and each loaded room asks for
    // `room_init` before `start`.
    const asked = app.asked.filter(({ route }) => route.includes('room_init'))
    expect(asked.map(({ route, form }) => `${route.split('/').at(-1)} ${form.get('room_id')}`)).toEqual([
      'room_init 701',
      'start 701',
      'room_init 704',
      'start 704',
    ])
  })
})

describe('the connection', () => {
  test('comes back by itself, keeps what was typed, and catches up with what it missed', async () => {
    const app = await watch(702)
    await app.tap(FIELD)
    await app.tap('发布')
    await app.see('消息内容不能为空')
    await app.type(INPUT, '  ')
    await app.tap('发布')
    // Two spaces pass as a message, unlike the empty text before; `lines` trims them off the end.
    await until(() => app.lines().includes('林小满：'))
    await app.tap(FIELD)
    await app.type(INPUT, '还在吗')
    const { send } = chatTransport
    // Replaced before the connection breaks and restored further down, so that nothing can be sent
    // in between.
    chatTransport.send = () => Promise.reject(new TypeError('Failed to fetch'))
    app.hub.disconnectAll()
    await app.see('准备中...')
    await app.tap('发布')
    await app.see('发送失败，请重试')
    // Changed while the viewer is cut off, so the new count on the bag must be fetched after the
    // return and cannot come from a notice.
    app.rooms.setGoods(app.room, [101], HOSTS.coach)

    chatTransport.send = send
    await app.see(FIELD)
    await until(() => app.root.querySelector('.bag')!.textContent.trim() === '1')
    await app.tap('发布')
    await until(() => app.lines().includes('林小满：还在吗'))
  })

  test('signs in with a new signature when the old one has expired', async () => {
    const app = await watch(702)
    // From here on the hub expects another signature, so the one the page holds no longer fits and
    // it has to fetch a new one.
    vi.spyOn(app.hub, 'sign').mockReturnValue('renewed')
    app.hub.disconnectAll()
    await until(() => app.lines().length === 2)
    await app.see(FIELD)
  })

  test('passes to a room that opens above, and returns with the viewer', async () => {
    const app = await watch(702)
    navigateTo(buildUrl(ROOM, { id: 701 }))
    await until(() => app.hub.listeners(701).length && !app.hub.listeners(702).length)
    // By now 702 has no listener, so the room beneath cannot hear of its end and must find out
    // when it is shown again.
    app.rooms.end(app.room, { replay: false })
    navigateBack()
    await app.see('直播已结束')
  })

  test('is not played behind a real mall: the room shows with its chat off', async () => {
    const mark = document.querySelector('meta[name="sample-mall"]')!
    mark.remove()
    // Puts the mark back for the tests that follow, since the document is shared.
    onTestFinished(() => void document.head.append(mark))
    const app = await enter(702)
    await app.tap('聊天暂不可用')
    await app.see('暂时无法连接聊天')
    await app.tap('本场商品')
    await app.see(/轻跑 3 代/)
    expect(app.hub.listeners(702)).toEqual([])
  })
})

const KICK = '{"type":"KICK_OUT","content":"a[b]"}'
const STOP = { operationType: 255, userDefinedField: '{"type":"LIVE_STOP","content":null}' }
// Each row gives the kind of conversation, the addressee, the payload and what user 5 in room 7
// makes of it; `undefined` means dropped. A C2C message counts for `5` alone, a system notice for
// `5` or `7`, and a group text sent to `5` does not count. A private text in braces is taken for a
// command: `hi` stays a text, while `{oops}` is dropped.
test.each<[string, string, string, ChatMessage['payload'], object | undefined]>([
  ['a command with brackets', 'C2C', '5', { text: KICK }, { command: { type: 'KICK_OUT', content: 'a[b]' } }],
  ['a command for another user', 'C2C', '6', { text: KICK }, undefined],
  ['a command for a user with the room’s id', 'C2C', '7', { text: KICK }, undefined],
  ['a text in a group with the user’s id', 'GROUP', '5', { text: 'hi' }, undefined],
  ['a command that is no JSON', 'C2C', '5', { text: '{oops}' }, undefined],
  ['a private text', 'C2C', '5', { text: 'hi' }, { text: 'hi' }],
  ['a notice for the group', '@TIM#SYSTEM', '7', STOP, { notice: { type: 'LIVE_STOP' } }],
  ['a notice for the member', '@TIM#SYSTEM', '5', STOP, { notice: { type: 'LIVE_STOP' } }],
  ['a notice for another member', '@TIM#SYSTEM', '6', STOP, undefined],
  ['a notice that is no record', 'GROUP', '7', { operationType: 255, userDefinedField: 'null' }, undefined],
  ['a notice of another kind', 'GROUP', '7', { operationType: 1, userDefinedField: KICK }, undefined],
])('user 5 in room 7 reads %s', (_, conversationType, to, payload, sorted) => {
  // `toEqual` overlooks undefined properties, so the `content: null` of `STOP` may come out as
  // undefined but not as null.
  expect(sortMessage({ ID: '1', from: '9', nick: '', to, conversationType, payload }, '7', '5')).toEqual(
    sorted,
  )
})

// A plain `id` wins over the scene. The scene may be encoded: `a%3D1%26id%3D4` decodes to
// `a=1&id=4` and gives 4. A lone percent sign cannot be decoded and gives an empty id, not an
// error.
test.each([
  [{ id: '3', scene: 'id=4' }, '3'],
  [{ scene: 'pageLoad=1&id=4' }, '4'],
  [{ scene: 'a%3D1%26id%3D4' }, '4'],
  [{ scene: '100%' }, ''],
])('the query %o names the room "%s"', (query, id) => expect(roomIdOf(query)).toBe(id))
