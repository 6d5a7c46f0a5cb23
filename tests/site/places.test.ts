/*
 * Follows the choice of a city or place through the home, city, location and search pages, and its
 * contest with the position that the phone reports. The position may come late, be refused or lie
 * outside all cities; a choice made by the user has to outlast it. The result is read from phone
 * storage, where city and location hold what the app goes by and current_location holds what the
 * phone last said. Several tests hold back a position or a reply to fix the order in which things
 * arrive.
 */
import { expect, test, vi } from 'vitest'
import { joinAddress } from '@/features/places/stores'
import { phone, type Answer, type Point } from '@/phone'
import { navigateTo, switchTab, topPage } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { show } from '@/shell/start'
import { fakePhone, open, type OpenOptions, until } from '../kit'

const HOME = 'pages/index/home/home'
const CITY = 'pages-other/pages/city/city/city'
const LOCATION = 'pages-other/pages/system/location/choose_location'
const SEARCH = 'pages-other/pages/system/location/search_location'
const GOODS = 'pages-other/pages/goods/goods_detail/goods_detail'
const STORES = '/pages-other/pages/seller/store_list/store_list'
const CITY_FIELD = '搜索城市中文名或者拼音'
const PLACE_FIELD = '小区/写字楼/学校等'

const WEST_LAKE = { ok: true, latitude: 30.259, longitude: 120.148 } as const
const SHANGHAI = { ok: true, latitude: 31.2363, longitude: 121.5053 } as const
const ATLANTIC = { ok: true, latitude: 30, longitude: -40 } as const
const REFUSED = { ok: false, reason: 'refused' } as const
const HANGZHOU = { city_id: 330100, city_name: '杭州市' }
const BEIJING = { city_id: 110100, city_name: '北京市' }

const stored = (key: string) => phone.storage.get(key)

/**
 * The fake phone reads fix at every call, so moveTo changes what the next request for a position
 * gets. Passing a promise as the first answer lets a test decide when the position of the start
 * comes. The path is given without its leading slash, so that it can be compared with what
 * app.page returns.
 */
async function openAt(path: string, first: Answer<Point> | Promise<Answer<Point>>, options?: OpenOptions) {
  let fix = first
  fakePhone({ position: { locate: async () => fix } })
  const app = await open(`/${path}`, options)
  await app.settled()
  return { ...app, moveTo: (next: Answer<Point>) => (fix = next) }
}

test('the home follows when the position of the start lies in another city', async () => {
  let arrive: (fix: Answer<Point>) => void = () => {}
  const app = await openAt(HOME, new Promise((resolve) => (arrive = resolve)), { stored: { city: BEIJING } })
  await app.see('北京市')
  arrive(WEST_LAKE)
  await app.see('杭州市')
  await app.settled()
  // Takes the last request for page 1, as the home has loaded twice by now: first for Beijing,
  // then for Hangzhou.
  const first = app.asked.findLast(
    ({ route, form }) => route.endsWith('/load_home') && form.get('page') === '1',
  )
  expect(first?.form.get('city_id')).toBe('330100')
})

// Chinese parts are joined without a gap, a Latin country is set off by a space, and a Latin
// street turns the order round: street, region, country, with commas.
test.each([
  [['中国', '浙江省'], '文三路 1 号', '中国浙江省文三路 1 号'],
  [['China', '浙江省'], '文三路 1 号 B', 'China 浙江省文三路 1 号 B'],
  [['China', 'Zhejiang'], '1 Wensan Road', '1 Wensan Road, Zhejiang, China'],
])('%j and %s are written as one address', (regions, street, address) => {
  expect(joinAddress(regions, street)).toBe(address)
})

// The second row removes city_change before the home is back, as if a home in another window had
// used it up. The home here must notice the new city without that flag.
test.each([
  ['', () => {}],
  [', also when that of another window has heard of it first', () => phone.storage.remove('city_change')],
])('another city is chosen with a place in it, and the home follows%s', async (_, meanwhile) => {
  const app = await openAt(HOME, WEST_LAKE)
  await app.tap('杭州市')
  await app.type(CITY_FIELD, 'beij')
  // Changsha leaves the list when the result of the search has replaced it, so the tap lands on a
  // settled row.
  await app.gone('长沙市')
  await app.tap('北京市')
  await app.onPage(SEARCH)
  meanwhile()
  await app.type(PLACE_FIELD, '国贸')
  await app.tap('国贸商城')
  await app.onPage(HOME)
  await app.see('北京市')
  await until(() => app.root.textContent.includes('北京主城区今日下单'))
  expect(app.asked.findLast(({ route }) => route.endsWith('load_home'))!.form.get('city_id')).toBe('110100')
  expect(stored('location')).toMatchObject({ ...BEIJING, area: '国贸商城', region_id: 110105, lat: 39.9088 })
  // The history keeps just the title and the coordinates, not the city or region stored in
  // location.
  expect(stored('OldHistroyAddress')).toEqual([{ title: '国贸商城', lat: 39.9088, lng: 116.4597 }])
})

test.each([true, false])(
  'another city’s home begins at its top; composed by the mall: %s',
  async (offered) => {
    const app = await openAt(HOME, REFUSED, {
      stored: { city: HANGZHOU },
      mall: ({ subjects }) => (subjects.pages.offered = offered),
    })
    const { scroller } = topPage()!
    // A browser limits scrollTop to the height of the content, so it is set again and again until
    // the page is long enough to keep 600.
    await until(() => (scroller!.scrollTop = 600) && scroller!.scrollTop === 600)
    await app.settled()
    switchTab('/pages/cart/cart/cart')
    await app.settled()
    // The city changes while the home lies behind the cart, so it has to compare cities when it is
    // shown again. Its scroller is the same element as before, which is why the old offset would
    // remain if nothing reset it.
    phone.storage.set('city', BEIJING)
    switchTab(`/${HOME}`)
    await app.onPage(HOME)
    await app.settled()
    expect(scroller!.scrollTop).toBe(0)
  },
)

// city_change is set when a served city replaces a different one. It stays unset when the same
// city is chosen, when none was stored before, and when the chosen one is not served. The stored
// district goes away with the old city, so the second row ends without area_id.
test.each([
  { before: HANGZHOU, name: '杭州市', after: HANGZHOU, flag: undefined },
  { before: { ...HANGZHOU, area_id: 330106 }, name: '北京市', after: BEIJING, flag: 1 },
  { before: undefined, name: '北京市', after: BEIJING, flag: undefined },
  { before: HANGZHOU, name: '三沙市', after: HANGZHOU, flag: undefined },
])('choosing $name with $before.city_name stored', async ({ before, name, after, flag }) => {
  const app = await openAt(CITY, REFUSED, { stored: { city: before } })
  expect(Boolean(app.find('切换区县'))).toBe(Boolean(before))
  await app.tap(name)
  await (name === '三沙市' ? app.see('该城市暂未开通服务') : app.onPage(SEARCH))
  expect([stored('city'), stored('city_change')]).toEqual([after, flag])
})

// After the fourth choice the list is Shanghai, Chengdu, Beijing: the repeated Shanghai has moved
// to the front. Xi'an then pushes Beijing out as the fourth entry.
test('the last three cities are kept, each once', async () => {
  const app = await openAt(LOCATION, REFUSED)
  // With no city stored the location page shows this one, and tapping the name opens the city
  // page. From then on it shows the last choice.
  let shown = '阿坝'
  for (const name of ['北京市', '上海市', '成都市', '上海市', '西安市']) {
    await app.tap(shown)
    await app.onPage(CITY)
    await app.see('长沙市')
    await app.tap(name)
    await app.onPage(LOCATION)
    shown = name
  }
  expect(stored('OldHistroyCity')).toMatchObject([{ name: '西安市' }, { name: '上海市' }, { name: '成都市' }])
})

test.each([
  ['朝阳区', { ...BEIJING, area_id: 110105, area_name: '朝阳区' }],
  ['全城', BEIJING],
])('the district %s becomes the place', async (name, city) => {
  const app = await openAt(CITY, REFUSED, { stored: { city: { ...BEIJING, area_id: 110108 } } })
  await app.tap('切换区县')
  expect((await app.see('海淀区')).ariaPressed).toBe('true')
  // Choosing a district needs the centre of the city for coordinates. With that reply held back,
  // the second tap on the toggle falls into the waiting time and must not cancel the choice.
  const release = app.hold('app.city/city/get_city_center')
  await app.tap(name)
  // Folding the list takes nothing back.
  await app.tap('切换区县')
  release()
  await app.onPage(HOME)
  // The whole city leaves no district behind: the stored area_id 110108 has to be gone, not just
  // hidden.
  expect(stored('city')).toEqual(city)
  expect(stored('location')).toMatchObject({ ...city, lat: expect.any(Number) })
})

test('a fix that comes late, or when the app comes back, does not undo a choice', async () => {
  let allow!: (fix: Answer<Point>) => void
  const app = await openAt(CITY, new Promise((resolve) => (allow = resolve)))
  await app.tap('北京市')
  allow(REFUSED)
  // The refusal must have been handled before the phone moves; otherwise show might come while the
  // first request is still open.
  await until(() => stored('current_location'))
  app.moveTo(WEST_LAKE)
  show({})
  // The place is needed for distances.
  await until(() => stored('location'))
  // The later position fills in the missing place but leaves the chosen city alone, although it
  // lies in Hangzhou.
  expect(stored('city')).toEqual(BEIJING)
})

test('a late fix does not undo what was chosen in another window', async () => {
  let arrive!: (fix: Answer<Point>) => void
  const app = await openAt(HOME, new Promise((resolve) => (arrive = resolve)))
  const there = { ...BEIJING, lat: 39.9, lng: 116.4 }
  // Written straight to storage without an event, so this window has no sign of the choice except
  // city_chosen. It has to look there when the position arrives, not rely on what it knew at the
  // start.
  for (const [key, value] of Object.entries({ location: there, city: BEIJING, city_chosen: 1 }))
    phone.storage.set(key, value)
  arrive(WEST_LAKE)
  await until(() => stored('current_location'))
  await app.settled()
  expect([stored('location'), stored('city')]).toEqual([there, BEIJING])
})

test('goods wait for the position of the start, and take another only when there is none', async () => {
  let arrive!: (fix: Answer<Point>) => void
  // Each call replaces arrive with the resolver of its own promise. A test therefore has to wait
  // for the right number of calls before it answers, or it would resolve a promise that is already
  // done.
  const locate = vi.fn(() => new Promise<Answer<Point>>((resolve) => (arrive = resolve)))
  fakePhone({ position: { locate } })
  const app = await open(`/${GOODS}`, { query: { id: 101 } })
  await app.settled()
  // The goods page shares the request made at the start instead of sending its own. After the
  // refusal it asks a second time, and show leads to a third.
  expect(locate).toHaveBeenCalledOnce()
  arrive(REFUSED)
  await until(() => locate.mock.calls.length === 2)
  arrive(WEST_LAKE)
  await app.see('浙江省杭州市西湖区')

  expect(stored('city')).toEqual(HANGZHOU)
  // The place that was found counts on all pages, and does not undo the city that is chosen then.
  navigateTo(`/${CITY}`)
  await app.tap('北京市')
  await app.onPage(SEARCH)
  show({})
  await until(() => locate.mock.calls.length === 3)
  arrive(WEST_LAKE)
  await app.settled()
  expect(stored('city')).toEqual(BEIJING)
  navigateTo(buildUrl(STORES, { seller_id: 11 }))
  await app.see(/km$/)
})

test('the reply to an earlier search text is dropped', async () => {
  const app = await openAt(CITY, REFUSED)
  const release = app.hold('app.city/city/search_city')
  await app.type(CITY_FIELD, 's')
  await app.type(CITY_FIELD, 'suzhou')
  // This reply overtakes the one for the single letter, which is still held. When that one is
  // released, its longer list must not replace the newer result.
  await app.see('苏州市')
  release()
  await app.settled()
  expect(app.find('上海市')).toBeUndefined()
})

// The message has to go as soon as the text changes, since nothing is known of the new text yet,
// and come back with the reply. A failed search shows the mall's own words instead, because it
// does not prove that there is nothing.
test.each([
  [CITY, CITY_FIELD, 'app.city/city/search_city', '没有找到这个城市'],
  [SEARCH, PLACE_FIELD, 'app.city/city/get_city_near_location', '没有找到相关地点'],
])('%s says that there is nothing only of a text that was searched for', async (path, field, route, none) => {
  const app = await openAt(path, REFUSED)
  await app.type(field, 'xyz')
  await app.see(none)
  const release = app.hold(route)
  await app.type(field, 'xyzz')
  await app.gone(none)
  release()
  await app.see(none)
  app.reply(route, { errcode: 1, message: '请稍后再试' })
  await app.type(field, 'xy')
  await app.see('请稍后再试')
  expect(app.find(none)).toBeUndefined()
})

test('the location page changes nothing by opening, shows the fresh fix and takes it', async () => {
  const app = await openAt(HOME, WEST_LAKE)
  phone.storage.set('city', BEIJING)
  navigateTo(`/${LOCATION}`)
  await app.see('西湖断桥')
  await app.settled()
  // Opening the page asks for a position in Hangzhou, yet the stored city stays Beijing until the
  // user taps the position.
  expect(stored('city')).toEqual(BEIJING)
  app.moveTo(SHANGHAI)
  await app.tap('重新定位')
  await app.see('陆家嘴')
  expect(app.find('西湖断桥')).toBeUndefined()
  await app.tap(app.root.querySelector<HTMLElement>('.fix')!)
  await app.onPage(HOME)
  await app.see('上海市')
  expect(stored('location')).toMatchObject({ city_id: 310100, lat: SHANGHAI.latitude })
})

test('a near place without coordinates takes those of the phone', async () => {
  // The row has no coordinates, so those of the phone are stored with it. The area is taken from
  // address, not from the title that was tapped.
  const row = { title: '楼下', address: '北山街2号', region_id: 330106, city_id: 330100, city: '杭州市' }
  const app = await openAt(LOCATION, WEST_LAKE, {
    network: ({ answer }) => void answer('app.city/city/get_near_place', { list: [row] }),
  })
  await app.tap('楼下')
  expect(stored('location')).toMatchObject({ area: '北山街2号', lat: WEST_LAKE.latitude })
})

// The Atlantic point is a successful answer, so ok alone does not make a position usable: without
// a city around it, the tap gives the same message as a refusal and stores nothing.
test.each([
  ['refused', REFUSED, '请允许定位，或手动选择位置'],
  ['outside all cities', ATLANTIC, '请选择城市或搜索地址'],
])('a position that is %s cannot be taken', async (_, fix, hint) => {
  const app = await openAt(LOCATION, fix)
  await app.see(hint)
  await app.tap('无法获取地址')
  await app.see('定位失败,请手动搜索地址')
  expect([app.page(), stored('location'), stored('city')]).toEqual([LOCATION, undefined, undefined])
})

test('a search that is open before the position has come moves to its city', async () => {
  let arrive!: (fix: Answer<Point>) => void
  const app = await openAt(SEARCH, new Promise((resolve) => (arrive = resolve)))
  await app.see('阿坝')
  arrive(SHANGHAI)
  // The search began with the city used when none is known, and moves on by itself when the
  // position arrives.
  await app.see('上海市')
})

test('a place that is not served stores nothing, and another can be chosen', async () => {
  const app = await openAt(SEARCH, REFUSED)
  await app.type(PLACE_FIELD, '永兴')
  await app.tap('永兴岛')
  await app.see('该地区暂未开通服务')
  expect([stored('location'), stored('OldHistroyAddress')]).toEqual([undefined, undefined])
  // With no position the coordinates are sent as empty texts. The list has one entry, so a second
  // request for the same text would fail as well.
  expect(app.sent('app.city/city/get_city_near_location')).toMatchObject([
    { location_lng: '', location_lat: '' },
  ])
  await app.type(PLACE_FIELD, '钟楼')
  await app.tap('钟楼')
  // The refusal leaves the page usable: the next place is accepted and leads home.
  await app.onPage(HOME)
})

// For publish the place is handed over under publish-template-area and the app's own location is
// untouched; for takeout it is the other way round. The index passed as the number 2 comes back as
// the text '2', having travelled in the address of the page.
test.each([
  ['publish', { location: undefined, form: expect.objectContaining({ area: '钟楼', index: '2' }) }],
  ['takeout', { location: expect.objectContaining({ area: '钟楼' }), form: undefined }],
])('a search from %s returns to its opener', async (from, expected) => {
  const app = await openAt(LOCATION, REFUSED)
  navigateTo(buildUrl(`/${SEARCH}`, { from, templateIndex: 2 }))
  await app.see('找不到地址?')
  await app.type(PLACE_FIELD, '钟楼')
  await app.tap('钟楼')
  await app.onPage(LOCATION)
  expect({ location: stored('location'), form: stored('publish-template-area') }).toEqual(expected)
})
