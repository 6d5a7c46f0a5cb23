/*
 * Plays an anchor managing their own shop, signature, fans and rooms, from the tap on the page to
 * the change in the mall. `openAs` prepares the live model and opens the page; the tests then
 * check the texts shown, the forms sent and the model itself. Many of them disturb the network
 * with `hold`, `trouble` or `answer`, to show that late, refused or lost replies leave the page
 * right. Steps that change something wait for the page to settle, since the next tap depends on
 * it.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { anchorPages as pages } from '@/features/anchors/links'
import { ROOM_EDITOR } from '@/features/live/open-room'
import { phone } from '@/phone'
import { openPages, topPage } from '@/runtime/stack'
import { LIN, until } from '../kit'
import { addRoom, openAs } from './kit'

const SPACE = 'app.liveplay/user/live_my_home'
const PUSH = '/liveplay/pages/live_host_push/host_push/host_push'
const ROOM = '/liveplay/pages/live_room/room/room'

function watchMiniProgram() {
  // Stands in for the phone's call and reports success; the spy is removed after the test so that
  // it does not reach the next one.
  const opened = vi.spyOn(phone.apps, 'openMiniProgram').mockResolvedValue({ ok: true })
  onTestFinished(() => opened.mockRestore())
  return opened
}
const names = (root: HTMLElement) =>
  [...root.querySelectorAll('.live-goods .name')].map((one) => one.textContent.trim())

test('an anchor fills an empty shop and empties it again', async () => {
  const app = await openAs(pages.space, { prepare: ({ anchors }) => anchors.get(LIN).shop.clear() })
  await app.tap('快去添加')
  await app.see('暂无列表')
  await app.tap('添加商品')
  await app.see('查看详情')
  // Chosen under one tab and then left behind: after the switch to `普通商品` the choice no longer
  // counts, so `完成` asks for goods.
  await app.tap(names(app.root)[2]!)
  await app.tap('普通商品')
  await app.settled()
  await app.tap('完成')
  await app.see('请选择商品')

  // Going back to a tab that was already loaded must show its list without another request.
  const requests = app.sent('user_goods/goods_list').length
  await app.tap('分销商品')
  const [first, second] = names(app.root) as [string, string]
  await app.tap(first)
  await app.tap(second)
  expect(app.sent('user_goods/goods_list')).toHaveLength(requests)
  await app.tap('完成')
  await app.onPage(pages.space)
  const [a, b] = app.live.anchors.market().filter(({ source }) => source === 'prorate')
  // Index 1, because the earlier `完成` with nothing chosen was sent to the mall too. The goods go
  // out with the last tapped first.
  expect(app.sent('user_goods/add_goods')[1]).toMatchObject({
    source: 'prorate',
    'goods_id[0]': `${b!.id}`,
    'goods_id[1]': `${a!.id}`,
  })
  expect(app.lin.shop.size).toBe(2)

  await app.see('继续添加')
  await app.tap(first)
  await app.onPage(pages.shop)
  for (const name of [first, second]) {
    await app.tapBeside(name, '删除')
    await app.see('确认删除此商品')
    await app.tap('删除')
    await app.gone(name)
    // The dialog has to be gone before the next round, or its text and button would be found
    // again.
    await app.gone('确认删除此商品')
  }
  await app.see('暂无列表')
  expect(app.lin.shop.size).toBe(0)
})

test('channels that come late stay with the tab that asked for them', async () => {
  let release!: () => void
  const app = await openAs(pages.shop, {
    network({ hold, answer }) {
      // Holds the request of the tab that is open at the start; the one for `普通商品` passes and is
      // answered first.
      release = hold('app.liveplay/user_goods/channel_list')
      // Puts the source asked for into each name, as in `seller 1`, so the page shows whose
      // channels it has.
      answer('app.liveplay/user_goods/channel_list', (_, form) => ({
        data: [0, 1].map((channel_id) => ({ channel_id, name: `${form.get('source')} ${channel_id}` })),
      }))
    },
  })
  await app.tap('普通商品')
  await app.see('seller 1')
  release()
  await app.settled()
  // The late reply must not appear under the other tab, yet it is kept: its channel can be tapped
  // after switching back.
  expect(app.find('prorate 1')).toBeUndefined()
  await app.tap('分销商品')
  await app.tap('prorate 1')
  await app.settled()
  expect(app.sent('user_goods/goods_list').at(-1)).toMatchObject({
    source: 'prorate',
    channel_id: '1',
    page: '1',
  })
})

test('the signature survives a refusal', async () => {
  const app = await openAs(pages.space)
  await app.tap('阳台种花，也分享好用的小物')
  await app.type('请输入您的签名', '每晚八点见')
  // Spoils one request only, so the second `确认` goes through with the text still in the field.
  app.trouble('app.liveplay/user/description', 'refused')
  await app.tap('确认')
  await app.settled()
  // A passing `toBe` returns undefined; `?? true` gives `until` the truthy value it waits for.
  await until(() => expect((app.find('请输入您的签名') as HTMLInputElement).value).toBe('每晚八点见') ?? true)
  await app.tap('确认')
  await app.see('每晚八点见')
  expect(app.lin.description.zh).toBe('每晚八点见')
})

test('a user who is no anchor goes to the application, and stays even if that calls them approved', async () => {
  // Only the space is told that the user is no anchor. The sample user stays approved everywhere
  // else, so the two pages could send the user back and forth.
  const app = await openAs(pages.space, { network: ({ answer }) => answer(SPACE, { is_anchor: 0 }) })
  await app.onPage(pages.application)
  await app.settled()
  expect(openPages().map(({ url }) => url)).not.toContain(pages.space)
  // A single request shows that the space was not opened a second time.
  expect(app.sent('user/live_my_home')).toHaveLength(1)
})

test('the space counts what it does not show, and hands a planned room to the mini-program', async () => {
  const opened = watchMiniProgram()
  const app = await openAs(pages.space, {
    prepare(live) {
      addRoom(live, '明天见', { id: 790 })
      addRoom(live, '已被关闭', { state: 'closed' })
      Object.assign(live.anchors.get(LIN), {
        autoVerify: false,
        liveApplication: { plan: live.rooms.get(704), refused: false },
      })
    },
    // 12004 is shown as `+1.2w`, with w for ten thousand. `void` drops the value of the
    // assignment, so the changed `data` is what counts as the answer.
    network: ({ answer }) => answer(SPACE, (data) => void (data.goods.data.data.total = '12004')),
  })
  for (const text of ['+1.2w', '+5', '申请中', '0人想看']) await app.see(text)
  // A closed room opens nothing: the single call expected below belongs to the room tapped after
  // it.
  await app.tap('已被关闭')
  await app.tap('明天见')
  await until(() => opened.mock.calls.length)
  // Compares only the part before the session id.
  expect(opened.mock.calls.map(([, path]) => path.split('&sess_id=')[0])).toEqual([
    `${ROOM_EDITOR}?room_id=790&auth_token=${phone.storage.text('auth_token')}`,
  ])
  await app.tap('申请直播')
  await app.onPage(pages.liveApplication)
})

test('fans are made admins, blocked, let back and searched', async () => {
  const app = await openAs(pages.fans)
  const act = async (name: string, button: string) => {
    await app.tapBeside(name, button)
    await app.tap('确认')
    // Waits for both the dialog and the requests, so that counts read after `act` are the new
    // ones.
    await app.gone('确认')
    await app.settled()
  }
  await app.see('全部（13）')
  await app.tap('管理员')
  await act('Momo', '增加')
  await app.see('管理员（2人）')
  await act('Momo', '移除')
  await app.see('管理员（1人）')

  await app.tap('全部（13）')
  // The first attempt is refused, so the blacklist keeps its one entry; the second brings the
  // total from 13 to 12.
  app.trouble('app.liveplay/fans/set_black', 'refused')
  await act('Leo', '拉黑')
  expect(app.lin.blacklist.size).toBe(1)
  await act('Leo', '拉黑')
  await app.see('全部（12）')
  await app.tap('黑名单')
  await act('Leo', '解禁')
  await app.see('黑名单（1人）')

  // The total still reads 12: letting Leo back does not make him a fan again.
  await app.tap('全部（12）')
  await app.tap('Nina')
  await app.see('海边的阿宽')
  // Holds the search for `m`, so that its reply arrives after the one for `nin`. Momo would match
  // `m` and must not appear in the newer result.
  const release = app.hold('app.liveplay/fans/fans_list')
  await app.type('请输入您想找的粉丝', 'm')
  await app.type('请输入您想找的粉丝', 'nin')
  await app.see('粉丝（1人）')
  release()
  await app.settled()
  expect(app.find('Momo')).toBeUndefined()
  expect(app.sent('fans/fans_list').at(-1)).toMatchObject({ username: 'nin', page: '1' })
})

// The state of the room decides where a tap leads: the editor in the mini-program, the
// broadcasting page or the viewer's room.
test.each([
  ['planned', `${ROOM_EDITOR}?room_id=790`],
  ['live', `${PUSH}?id=790`],
  ['ended', `${ROOM}?id=790`],
] as const)('an own room that is %s opens %s', async (state, url) => {
  const app = await openAs(pages.rooms, { prepare: (live) => addRoom(live, '这一场', { id: 790, state }) })
  await app.tap('这一场')
  await until(() => topPage()?.url === url)
})

test('own rooms lead a visitor to the sign-in page', async () => {
  const app = await openAs(pages.rooms, { signedIn: false })
  await app.tap('登录')
  await app.onPage('/pages-other/pages/account/phone-login/phone-login')
})

test('own rooms: another try after a failure, the next page, search and delete', async () => {
  const app = await openAs(pages.rooms, {
    prepare: (live) => Array.from({ length: 10 }, (_, i) => addRoom(live, `第${i}场`)),
    network: ({ trouble }) => trouble('app.liveplay/room/records', 'refused'),
  })
  await app.tap(/重试/)
  ;(await app.see('第7场')).scrollIntoView()
  await app.see('第9场')
  // The first page is asked for as 0, once refused and once again on retry; the page after it is
  // 2.
  expect(app.sent('room/records').map(({ page }) => page)).toEqual(['0', '0', '2'])

  await app.type('请输入您想找的直播', '绿植')
  ;(await app.see('请输入您想找的直播')).dispatchEvent(new Event('focusout', { bubbles: true }))
  await app.gone('第7场')
  await app.see('+2')
  await app.tapBeside('绿植养护急诊室', '删除')
  await app.tap('确认')
  await app.see('立即开播')
  // The mall keeps a deleted room and marks it closed.
  expect(app.live.rooms.get(703).state).toBe('closed')
})

test.each([
  [pages.shop, 'user_goods/del_goods', '羊毛触屏手套 加绒', '删除'],
  [pages.rooms, 'room_manage/room_close', '绿植养护急诊室', '确认'],
])('%s shows that a delete without a reply went through', async (path, route, name, confirm) => {
  const app = await openAs(path)
  app.trouble(`app.liveplay/${route}`, 'lost')
  await app.tapBeside(name, '删除')
  // In the shop the confirm button has the same text as the one in the row, so the tap has to wait
  // until the dialog is there.
  await app.see('取消')
  await app.tap(confirm)
  await app.see(/可能已经生效/)
  // The row goes although no reply confirmed the delete.
  await app.gone(name)
})

test('own rooms: a delete after the session has ended offers to sign in', async () => {
  const app = await openAs(pages.rooms)
  await app.see('绿植养护急诊室')
  // Ends the session after the page has loaded, so the delete is the first to notice. Trying again
  // could not help, hence sign-in and no retry button.
  app.mall.signOutUser(LIN)
  await app.tapBeside('绿植养护急诊室', '删除')
  await app.tap('确认')
  await app.see('登录')
  expect(app.find(/重试/)).toBeUndefined()
})

test('a double tap asks once, and a slow request does not swallow the one for another fan', async () => {
  const app = await openAs(pages.fans)
  const release = app.hold('app.liveplay/fans/set_black')
  for (const name of ['Momo', 'Leo']) {
    const button = app.find('拉黑', (await app.see(name)).closest('.person-row')!)!
    // Two clicks in a row, with no wait in which the page could redraw.
    button.click()
    button.click()
    await app.tap('确认')
    await app.gone('确认')
  }
  release()
  await app.see('全部（11）')
  // One request for each fan: four would mean that double taps count, one that the held request
  // for Momo blocked Leo's.
  expect(app.sent('fans/set_black')).toHaveLength(2)
})

test('the space shows a live that was started in the mini-program', async () => {
  const app = await openAs(pages.space, { prepare: (live) => addRoom(live, '明天见', { id: 790 }) })
  // Starts the room while the mini-program is supposedly open, so the page can learn of it only by
  // asking again afterwards.
  watchMiniProgram().mockImplementation(async () => {
    app.live.rooms.start(app.live.rooms.get(790))
    return { ok: true }
  })
  await app.tap('明天见')
  await app.see('直播中')
})

test('an anchor is told when the mall names no mini-program to broadcast with', async () => {
  const opened = watchMiniProgram()
  const app = await openAs(pages.space, {
    prepare(live, { subjects }) {
      // With `autoVerify` on, `申请直播` heads for the mini-program and not for the application page.
      live.anchors.get(LIN).autoVerify = true
      subjects.settings.appInfo.push(() => ({ wx_miniprogram_originid: '' }))
    },
  })
  await app.tap('申请直播')
  await app.see('请在微信中打开此小程序')
  expect(opened).not.toHaveBeenCalled()
})
