/*
 * Follows a viewer through the pages about other anchors: the list of followed ones, an anchor's
 * home and shop, and the live home. The tests compare what the page shows with the fans and goods
 * in the mall, and replace replies where the sample data has no fitting case.
 */
import { expect, test } from 'vitest'
import { HOSTS } from '@mall/modules/live/sample-rooms'
import { navigateBack, topPage } from '@/runtime/stack'
import { LIN, until } from '../kit'
import { openAs } from './kit'

const HOSTS_PAGE = '/liveplay/pages/live_hosts/hosts/hosts'
const HOME = '/liveplay/pages/live_host_home/host_home/host_home'
const SHOP = '/liveplay/pages/live_host_home/host_home/host_store'

test('unfollowing asks first and changes the row only when the mall agrees', async () => {
  const app = await openAs(HOSTS_PAGE)
  const { fans } = app.live.anchors.get(HOSTS.farmer)
  app.trouble('app.liveplay/fans/follow_anchor', 'refused')
  // The first round is refused, so the follow stays; the second succeeds. `关注` is found only once
  // the row has changed, hence the negation.
  for (const stays of [true, false]) {
    await app.tapBeside('阿禾', '已关注')
    await app.tap('确认')
    await app.gone('确认')
    await app.settled()
    expect([fans.has(LIN), !app.find('关注')]).toEqual([stays, stays])
  }
  await app.tapBeside('阿禾', '关注')
  await app.gone('关注')
  expect(fans.has(LIN)).toBe(true)
})

test('no anchor is skipped when one is unfollowed before the next page comes', async () => {
  let ids = Array.from({ length: 35 }, (_, i) => i + 1)
  const app = await openAs(HOSTS_PAGE, {
    network({ answer }) {
      answer('app.liveplay/fans/follow_anchor', {})
      answer('app.liveplay/fans/follow_list', (_, form) => {
        const page = Number(form.get('page'))
        // Pages of 30: page 2 is `slice(30, 60)`, which is ids 31 to 35 at first.
        const data = ids.slice(page * 30 - 30, page * 30)
        return {
          list: { last_page: 2, data: data.map((id) => ({ liveplay_user_id: id, username: `主播${id}号` })) },
        }
      })
    },
  })
  await app.tapBeside('主播2号', '已关注')
  // With 2 gone, 31 moves up to the last place of page 1 and page 2 begins at 32. A page that just
  // asked for page 2 would never show 31.
  ids = ids.filter((id) => id !== 2)
  await app.tap('确认')
  await app.see('关注')
  for (const id of [12, 24, 30, 31, 35]) (await app.see(`主播${id}号`)).scrollIntoView()
})

test('a viewer follows an anchor, and opens the live, a replay and goods that credit the anchor', async () => {
  const app = await openAs(HOME, { query: { user_id: HOSTS.tailor } })
  await app.see('粉丝 7')
  await app.tap('关注')
  await app.see('粉丝 8')
  expect(app.live.anchors.get(HOSTS.tailor).fans.has(LIN)).toBe(true)

  async function opens(text: string, url: string, from: string) {
    await app.tap(text)
    await until(() => topPage()?.url === url)
    // Returns to the starting page, where the next text has to be tapped.
    navigateBack()
    await app.onPage(from)
  }
  await opens('秋冬外套上新', '/liveplay/pages/live_room/room/room?id=707', HOME)
  await opens('一条裙子的五种穿法', '/liveplay/pages/live_room/room/room?id=706', HOME)

  await app.tap('+2')
  await app.onPage(SHOP)
  const goods = app.live.anchors.shopOf(app.live.anchors.get(HOSTS.tailor))
  // One distributed and one ordinary item: the paths differ, but both carry the anchor's id in
  // `lv_user_id`.
  for (const [id, path] of [
    [1806, '/prorate/pages/pr_goods/pr_goods/goods_detail'],
    [131, '/pages-other/pages/goods/goods_detail/goods_detail'],
  ] as const) {
    await opens(
      goods.find((one) => one.id === id)!.name.zh,
      `${path}?id=${id}&lv_user_id=${HOSTS.tailor}`,
      SHOP,
    )
  }
})

test('a live home without widgets says that it is empty, and without a title keeps its own', async () => {
  const app = await openAs('/pages/live_index/live_index/index', {
    network: ({ answer }) =>
      answer('app.liveplay/diy_page/load_home', (data) => {
        // Changes the mall's real answer in place, so everything but the widgets and the title
        // stays as it was.
        data.diy_page.components = []
        data.title = ''
      }),
  })
  await app.see('暂无数据')
  await app.see('直播')
})
