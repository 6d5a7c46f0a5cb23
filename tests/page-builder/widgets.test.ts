/*
 * Runs the list, tab, search bar and post widgets in a browser against the mall of the test kit,
 * and checks two plain functions, `deliveryLine` and `hasReplay`, by tables. Tests compose a page,
 * steer replies with `hold`, `trouble` or `mall.override`, and then compare what is visible with
 * the log of requests. Where something must not happen, they first wait for a sign that it had its
 * chance. Timing matters most in the tab and search bar tests, which let a reply or a position
 * come late on purpose.
 */
import { expect, test, vi } from 'vitest'
import { deliveryLine } from '@/features/page-builder/lists/takeout-lines'
import { hasReplay } from '@/features/page-builder/lists/live-rooms'
import { phone, type Answer, type Place, type Point } from '@/phone'
import type { RouteName } from '@/records/routes'
import type { TakeoutStore } from '@/records/takeout'
import { show } from '@/shell/start'
import { fakePhone, until } from '../kit'
import { compose, look, widget } from './compose'

const GOODS = 'app.diy_page/page/goods_list'
const GROUPS = 'app.pt_diy_page/pt_diy_page/goods_list'

/** Few enough to fit on one page. */
const groupToys = { goods_source: 'pintuan', cate_id: 282 }

const end = widget('baseText', { content: 'The end' }, {})

/**
 * The id `tabs` occurs three times, as the id of the tab widget, as `tabId` of the list and at the
 * end of its `ref`; change all three together.
 */
const tabs = (...tabList: object[]) => [
  widget('shopGoodsTab', { tabList }, {}, { id: 'tabs' }),
  widget('shopGoodsList', { source: 'tab', tabId: 'tabs' }, look, { id: 'list', ref: 'goods_tab_tabs' }),
]

test('a list brings each of its pages once, while one comes near its end', async () => {
  // Filled in by the `mall` hook while the app is composed, so the count follows the catalogue
  // instead of being written down here.
  let goods = 0
  const app = await compose([widget('shopGoodsList', { goods_source: 'shop' })], {
    mall({ subjects }) {
      goods = [...subjects.catalogue.articles.values()].filter(({ source }) => source === 'shop').length
    },
  })
  app.trouble(GOODS, 60, 100)
  const cards = () => app.root.querySelectorAll('.product').length
  // `cards` returns a number, and 0 is falsy, so this waits for the first card.
  await until(cards)
  // Nothing has been scrolled yet; asking for four or more pages now would mean that the list
  // loads without regard to its end.
  expect(app.pagesOf(GOODS).length).toBeLessThan(4)

  // Ten goods make a page, and a part of a page counts as one: 42 goods would need 5 pages.
  const total = Math.ceil(goods / 10)
  const scroller = app.root.querySelector('.page-scroll')!
  await until(() => {
    // Set anew in each round, because `scrollHeight` grows with the rows that arrive.
    scroller.scrollTop = scroller.scrollHeight
    return app.pagesOf(GOODS).length >= total
  }, 15_000)
  await app.settled()
  // `settled` gave a surplus request time to show, so this comparison catches a page that was
  // repeated, skipped or asked for beyond the end.
  expect(app.pagesOf(GOODS)).toEqual(Array.from({ length: total }, (_, i) => i + 1))
})

test('a goods card shows its name, price and cart mark below the picture', async () => {
  const app = await compose([
    widget('shopGoodsList', { goods_source: 'shop' }, { ...look, showaddbtn: 1, addbtncolor: '#123456' }),
  ])
  const card = await until(() => app.root.querySelector('.product'))
  const box = (part: string) => card.querySelector(part)!.getBoundingClientRect()
  // With 0 digits the two sides may differ by less than half a pixel, which allows for rounding in
  // the layout of a square picture.
  expect(box('.picture').height).toBeCloseTo(box('.picture').width, 0)
  expect(box('h3').top).toBeGreaterThanOrEqual(box('.picture').bottom)
  expect(box('.prices').bottom).toBeLessThanOrEqual(card.getBoundingClientRect().bottom)
  const mark = getComputedStyle(card.querySelector('.add-to-cart')!)
  expect(mark.backgroundColor).toBe('rgb(18, 52, 86)')
})

test('each tab keeps its rows, and a late reply stays with the tab that asked', async () => {
  const app = await compose(
    tabs({ name: 'Shop', goods_source: 'shop', limit: 4 }, { name: 'Groups', ...groupToys }),
  )
  const release = app.hold(GOODS)
  // The first tab must have asked before the switch; otherwise no reply would be under way to
  // arrive late.
  await until(() => app.pagesOf(GOODS).length)
  await app.tap('Groups')
  await app.see(/一米二大熊/)
  release()
  // The absence below means something only after the released reply has been dealt with.
  await app.settled()
  expect(app.find(/轻跑 3 代/)).toBeUndefined()

  await app.tap('Shop')
  await app.see(/轻跑 3 代/)
  await app.tap('Groups')
  await app.see(/一米二大熊/)
  // Both tabs were shown twice but asked once, so the second visits used rows that were kept. The
  // late reply counted too: it went to its own tab, out of sight.
  expect([app.pagesOf(GOODS), app.pagesOf(GROUPS)]).toEqual([[1], [1]])
})

test('a list without an answer offers another try, and one without rows takes no room', async () => {
  const app = await compose([
    widget('shopGoodsList', groupToys),
    widget('shopGoodsList', { cate_id: 999 }, { ...look, y_up_outerpadding: 40 }, { id: 'none' }),
    end,
  ])
  app.trouble(GROUPS, 'status')
  await app.tap(/重试/)
  await app.see(/一米二大熊/)
  // Makes sure that the empty list has asked, so that its height is not judged before that.
  await until(() => app.pagesOf(GOODS).length)
  // Index 1 is the second list, the one with category 999. `clientHeight` includes padding, so the
  // 40 pixels of outer padding have to go along with the rows.
  await until(() => app.root.querySelectorAll('.transit')[1]!.clientHeight === 0)
})

test('goods of a list go into the cart from its sheet', async () => {
  const app = await compose([widget('shopGoodsList', { limit: 1 }, { ...look, showaddbtn: 1 })], {
    signedIn: true,
  })
  await app.see(/轻跑 3 代/)
  // This tap opens the sheet, recognised by its "buy now" button; the tap after that one puts the
  // goods into the cart. A single `add_item` at the end shows that the mark sent nothing by
  // itself.
  await app.tap(app.root.querySelector<HTMLElement>('.product [aria-label="加入购物车"]')!)
  await app.see('立即购买')
  await app.tap('加入购物车')
  await app.see('已加入购物车')
  expect(app.asked.filter(({ route }) => route === 'app.order/cart/add_item')).toHaveLength(1)
})

/**
 * One row serves all the lists below, so it carries the ids and name fields that they look for
 * between them. Each list must show "Readable" once, or the count in the test is off.
 */
const row = {
  id: 5,
  seller_id: 5,
  store_id: 5,
  roomid: 5,
  name: 'Readable',
  title: 'Readable',
  user: { username: 'Readable' },
}
/**
 * `wrap` puts the same rows where the reply of that route holds them, for example under
 * `goods_list` or two levels deep in `data.data`.
 */
const lists: [widget: string, route: RouteName, wrap: (rows: unknown) => object][] = [
  ['shopGoodsList', GOODS, (rows) => ({ goods_list: rows })],
  ['shopStoreList', 'app.diy_page/page/store_list', (rows) => ({ store_list: rows })],
  ['shopHelpList', 'app.diy_page/page/help_list', (rows) => ({ data: { data: rows } })],
  ['shopPublishList', 'app.publish_index/publish_index/index', (rows) => ({ data: { data: rows } })],
  ['takeoutStoreList', 'app.to_diy_page/diy_page/store_list', (rows) => ({ store_list: rows })],
  ['liveList', 'app.liveplay/diy_page/live_list', (rows) => ({ live_list: rows })],
  ['wxLiveList', 'app.wl_diy_page/wl_page/live_list', (rows) => ({ live_list: rows })],
]

// A missing list and a word count as empty, a null among the rows is passed over, and an object
// keyed by 7 is read like a list. With readable rows the name appears once for each of the seven
// lists.
test.each([
  ['no rows', undefined, 0],
  ['a word', 'none', 0],
  ['a gap', [null, row], lists.length],
  ['rows by key', { 7: row }, lists.length],
])('lists show what can be read of replies with %s', async (_, rows, readable) => {
  const style = { ...look, format: '4', showbrief: 1, showtag: 1, showdelivery: 1, showstar: 1 }
  const app = await compose(
    [...lists.map(([name]) => widget(name, { tabList: [{ name: 'Tab' }] }, style)), end],
    {
      // `as never` gets these deliberately malformed rows past the types of the replies.
      mall: ({ mall }) => lists.forEach(([, route, wrap]) => mall.override(route, () => wrap(rows) as never)),
    },
  )
  const names = () => app.root.innerText.match(/Readable/g)?.length ?? 0
  // The strict `=== 1` also fails when a list answers unreadable rows by asking again.
  await until(() => lists.every(([, route]) => app.pagesOf(route).length === 1))
  await until(() => names() === readable)
  await app.see('The end')
})

test('live rooms: categories are tabs, and those whom one follows are for who has signed in', async () => {
  const tabList = [
    { name: '推荐', source: 'dynamic' },
    { source: 'category' },
    { name: '关注', source: 'myfollow' },
  ]
  // The entry with source `category` has no name of its own; tabs such as 美食 come in its place,
  // and the request for that one carries `cate_id` 71.
  const app = await compose([
    widget('liveTab', { tabList }, {}, { id: 'tabs' }),
    widget('liveList', { source: 'tab', tabId: 'tabs' }, { ...look, showbrief: 1 }, { ref: 'live_tab_tabs' }),
  ])
  const sent = () => app.asked.filter(({ route }) => route === 'app.liveplay/diy_page/live_list')
  await app.see(/跑鞋怎么选/)
  await app.tap('美食')
  await app.gone(/跑鞋怎么选/)
  await app.see(/草莓园现场/)
  expect(JSON.parse(sent().at(-1)!.form.get('params')!)).toMatchObject({ source: 'category', cate_id: 71 })

  // From here the number of requests is the evidence. The tab for followed rooms asks a guest to
  // sign in and sends nothing, and the first tab shows its former rows. Going back to 美食 does send
  // one more, so category rows are fetched afresh.
  const before = sent().length
  await app.tap('关注')
  await app.see('请先登录')
  expect(sent()).toHaveLength(before)
  await app.tap('推荐')
  await app.see(/跑鞋怎么选/)
  expect(sent()).toHaveLength(before)
  await app.tap('美食')
  await until(() => sent().length === before + 1)
})

test('a post may not bring more than text, and its number is dialled without leaving the page', async () => {
  // Replaces the dialler so that the number is recorded and nothing is dialled.
  const call = vi.spyOn(phone.dialler, 'call').mockReturnValue({ ok: true })
  const post = {
    id: 1,
    title: '',
    user: { avatar: '', username: 'Kim' },
    all_phone: ['0571-1234'],
    new_gallery: [],
    description:
      '<p onclick="x()">Bike <img src="/none" onerror="window.broken = true"><a href="javascript:x()">here</a></p>',
  }
  const data = { data: [post], current_page: 1, last_page: 1, per_page: 10, total: 1 }
  const app = await compose([widget('shopPublishList', {})], {
    mall: ({ mall }) =>
      mall.override('app.publish_index/publish_index/index', () => ({ page_title: '', data })),
  })
  await app.see(/Bike/)
  // Runs after "Bike" is visible, so the description has been rendered; its text must survive
  // while the handlers and the script link are gone.
  expect(app.root.querySelector('[onclick], [onerror], [href^="javascript"]')).toBeNull()
  await app.tap('0571-1234')
  expect(call.mock.calls).toEqual([['0571-1234']])
  expect(app.page()).toMatch(/diy_page$/)
})

// The string '0.00' is enough for a line where the number 0 is not. In a list it gives `least:
// false`, in a carousel `least: true`. An empty price still leads to a line when delivery is free,
// and seller 0 has none whatever the rest says.
test.each([
  ['20.00', 0, 5, false, { least: true, free: false }],
  ['0.00', 0, 5, false, { least: false, free: false }],
  [0, 0, 5, false, undefined],
  ['', 1, 5, false, { least: false, free: true }],
  ['0.00', 1, 5, true, { least: true, free: true }],
  ['20.00', 0, 0, true, undefined],
])(
  'a shop from %o with free delivery %o and seller %o (carousel: %o) says %o',
  (price, free, seller, carousel, line) => {
    const store = { initial_delivery_price: price, free_freight: free, seller_id: seller } as TakeoutStore
    if (line) expect(deliveryLine(store, carousel)).toMatchObject(line)
    else expect(deliveryLine(store, carousel)).toBeUndefined()
  },
)

// Both values matter, as numbers or as strings: 103 plays with video 2 but not with 0, and 101,
// 102 and 105 do not play even with 2.
test.each([
  [103, 2, true],
  ['103', '2', true],
  [103, 0, false],
  [101, 2, false],
  [102, 2, false],
  [105, 2, false],
  [106, 2, true],
])('a mini-program room %o with video %o plays in the app: %o', (live_status, video_status, plays) => {
  expect(hasReplay({ live_status, video_status })).toBe(plays)
})

test('the search bar says that locating failed, and a place picked meanwhile outlives a late position', async () => {
  // Holds the resolvers of positions asked for but not yet given, so the test decides when each
  // one arrives.
  const fixes: ((fix: Answer<Point>) => void)[] = []
  const place = {
    ok: true,
    name: '国贸商城',
    address: '建国门外大街1号',
    latitude: 39.9088,
    longitude: 116.4597,
  }
  fakePhone({
    position: { locate: () => new Promise((resolve) => fixes.push(resolve)) },
    places: { pick: async () => place as Answer<Place> },
  })
  const bar = widget('shopSearchBar', {}, { showFirst: 1, leftShow: 'lbs', jumpShow: 'location' })
  const app = await compose([bar])
  await app.see('定位中')
  // A shell around the app may know it before the fix ends.
  phone.storage.set('location_tip', 1)
  await app.see('定位失败')
  phone.storage.remove('location_tip')
  await app.see('定位中')
  // Taking the resolver out also empties the list, which is what lets `fixes.length` below
  // announce a new request.
  fixes.shift()!({ ok: false, reason: 'refused' })
  await app.see('定位失败')

  // Brings the app to the front again, which starts a second search for the position. It stays
  // open while the place in Beijing is picked.
  show({})
  await until(() => fixes.length)
  await app.tap('定位失败')
  await app.see('建国门外大街1号')
  fixes.shift()!({ ok: true, latitude: 30.259, longitude: 120.148 })
  // 330100 in `current_location` proves that the late position was received and worked out. Only
  // then does it mean anything that the chosen city is still Beijing.
  await until(() => phone.storage.record<{ city_id: number }>('current_location')?.city_id === 330100)
  expect(phone.storage.get('city')).toMatchObject({ city_name: '北京市' })
})
