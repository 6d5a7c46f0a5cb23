/*
 * Opens the group home, the flash-sale home and their goods lists in a running app, and checks
 * what the screen shows against the requests that went out. A test shapes the mall's replies
 * through `network` before the page opens, or through `app.answer` and `app.trouble` later, and
 * then taps, swipes or pulls down. What was asked is read from `app.sent(route)`, oldest first, so
 * `at(-1)` is the request that the last step caused. That is why the screen or `settled` is
 * awaited before requests are counted. One test calls `categoryTabs` directly, without an app.
 */
import { expect, test } from 'vitest'
import { categoryTabs } from '@/features/module-home/category-tabs'
import type { CategoryTree } from '@/records/content'
import { startPullDown } from '@/runtime/pull-down'
import { navigateBack, navigateTo, topPage } from '@/runtime/stack'
import { fakePhone, open, until } from '../kit'

const GROUP_HOME = '/pintuan/pages/pt_index/pt_index/index'
const GROUP_TREE = 'app.pt_cate/pt_cate/cate_tree'
const GROUP_GOODS = 'app.pt_goods/pt_goods/goods_list'
const FLASH_HOME = '/flashsale/pages/fs_index/fs_index/index'
const FLASH_TREE = 'app.flash_sale_cate/flash_sale_cate/cate_tree'
const FLASH_GOODS = 'app.flash_sale_goods/flash_sale_goods/goods_list'
const BANNERS = 'app.index/index/banner_list'
const TOPICS = 'app.index/index/zt_list'
const LEMONS = '安岳黄柠檬 皮薄多汁'

type App = Awaited<ReturnType<typeof open>>

async function pullDown(app: App): Promise<void> {
  // The refresh is over once `refreshing` is false again. The app settles after that, so that
  // requests which the new data cause are counted too.
  startPullDown(topPage()!)
  await until(() => !topPage()!.view.refreshing)
  await app.settled()
}

/** Top categories 1, 2 … with so many sub-categories each. */
function tree(...counts: number[]): CategoryTree {
  // `top` counts from 0, so the first category has the sub-categories 100, 101 …, the second 200,
  // 201 …. For example, `tree(0, 1, 1)` has the top categories 1, 2 and 3, of which 2 holds 200
  // and 3 holds 300. Above 100 sub-categories the ids would run into those of the next category.
  const subs = counts.map((count, top) => Array.from({ length: count }, (_, i) => (top + 1) * 100 + i))
  const ids = [...counts.map((_, top) => top + 1), ...subs.flat()]
  return {
    db: Object.fromEntries(ids.map((id) => [id, { _name: `Category ${id}` }])),
    st: Object.fromEntries(subs.map((own, top) => [top + 1, Object.fromEntries(own.map((id) => [id, []]))])),
  }
}

test('tabs are the categories with sub-categories, in the order of their ids', () => {
  // JavaScript lists integer-like keys in ascending order, whatever the order in the text: 30, 20,
  // 10 comes back as 10, 20, 30, and 32, 31 as 31, 32. Category 20 has an empty list and gets no
  // tab; 30 is missing from `db` and gets an empty name.
  const st = JSON.parse('{"30":{"32":[],"31":[]},"20":[],"10":{"11":[]}}') as CategoryTree['st']
  const tabs = categoryTabs({ st, db: { 10: { _name: 'Tea' } } })
  expect(tabs.map(({ id, name, subs }) => [id, name, subs.map((sub) => sub.id)])).toEqual([
    ['10', 'Tea', ['11']],
    ['30', '', ['31', '32']],
  ])
})

test('from the group home through a sub-category and its filters to the goods', async () => {
  const app = await open(GROUP_HOME)
  await app.see(LEMONS)
  await app.see('5284 人已拼团')
  await app.tap('家居生活')
  await app.see('原木卷纸 二十七卷')
  expect(app.find(LEMONS)).toBeUndefined()

  await app.tap('厨房')
  await app.onPage('pintuan/pages/pt_index/pt_index/goods_list')
  await app.see(/不粘煎锅/)
  await app.tap('筛选')
  await app.tap('日用')
  await app.type('最高价', '30.55')
  await app.tap('确定')
  await app.see('植物洗衣皂 十块')
  await app.gone('原木卷纸 二十七卷')
  // The sub-category is the one chosen last, in the filter, and the price goes out as it was
  // typed, cents included.
  expect(app.sent(GROUP_GOODS).at(-1)).toMatchObject({
    pt_cate: '260',
    pt_sub_cate: '263',
    max_price: '30.55',
  })
  await app.tap('植物洗衣皂 十块')
  await until(() => topPage()!.url === '/pintuan/pages/pt_index/pt_index/goods_detail?id=1726')
})

test('a late reply for an earlier tab is dropped, and coming back loads nothing', async () => {
  const app = await open(GROUP_HOME)
  await app.see(LEMONS)
  // One request is held, the next one for goods. So 服饰 waits while 家居生活, tapped after it, is
  // answered, and the replies arrive in reverse order.
  const release = app.hold(GROUP_GOODS)
  await app.tap('服饰')
  await app.tap('家居生活')
  await app.see('原木卷纸 二十七卷')
  release()
  await app.settled()
  expect(app.find('亚麻收腰连衣裙')).toBeUndefined()

  navigateTo('/pages-other/pages/goods/goods_search/goods_search')
  await app.settled()
  navigateBack()
  await app.settled()
  // The three are the first load, 服饰 and 家居生活; coming back adds none.
  expect(app.sent(GROUP_GOODS)).toHaveLength(3)
})

test('a tap on the chosen category of the group home starts its goods again', async () => {
  const app = await open(GROUP_HOME)
  await app.see(LEMONS)
  // Without the hold the new reply could bring the goods back before `gone` has seen the list
  // without them.
  const release = app.hold(GROUP_GOODS)
  await app.tap(await until(() => app.root.querySelector<HTMLElement>('[role=tab][aria-selected=true]')))
  await app.gone(LEMONS)
  release()
  await app.see(LEMONS)
  // Page 1 twice: the list starts over instead of going on with page 2.
  expect(app.sent(GROUP_GOODS).map(({ page }) => page)).toEqual(['1', '1'])
})

test('a pull-down renews the cached tree, keeps the chosen category and reuses the banners', async () => {
  const app = await open(GROUP_HOME, {
    network: ({ answer }) => answer(GROUP_TREE, { cate_tree: tree(1, 1) }),
  })
  await app.tap('Category 2')
  await app.settled()
  // Category 1 loses its sub-categories and with them its tab, so category 2 moves from the second
  // place to the first. That it is still the one asked for shows that the choice is kept by id,
  // not by position.
  app.answer(GROUP_TREE, { cate_tree: tree(0, 1, 1) })
  await pullDown(app)
  expect(app.sent(GROUP_GOODS).at(-1)).toMatchObject({ pt_cate: '2', page: '1', is_recommend: '1' })

  navigateTo(GROUP_HOME)
  await app.settled()
  await app.see('Category 3')
  // The first opening asks with reload 0 and the pull-down with 1. The second home takes the
  // renewed tree from the cache, as it shows Category 3 without a third request.
  expect(app.sent(GROUP_TREE).map(({ reload }) => reload)).toEqual(['0', '1'])
  expect(app.sent(BANNERS)).toHaveLength(1)
})

test('a home whose categories failed offers another try; without banners it still works', async () => {
  const app = await open(GROUP_HOME, {
    network({ trouble }) {
      // The categories fail once, so that the tap on 重试 succeeds, while the banners go on failing.
      trouble(GROUP_TREE, 'down')
      trouble(BANNERS, 'down', Infinity)
    },
  })
  await app.tap('重试')
  await app.see(LEMONS)
  await app.settled()
  expect(app.root.querySelector('.skeleton')).toBeNull()
})

test('goods whose categories were refused stay when the network is gone, and follow them once they come', async () => {
  let tellNetwork!: (type: 'wifi') => void
  // This has to come before `open`, so that the listener the app registers is caught and the
  // network can be reported back later.
  fakePhone({ device: { onNetwork: (listener) => ((tellNetwork = listener), () => {}) } })
  const app = await open(GROUP_HOME, { network: ({ trouble }) => trouble(GROUP_TREE, 'refused') })
  const goods = await until(() => app.root.querySelector('.product'))
  await app.settled()
  const bringBack = app.trouble('*', 'down', Infinity)
  await pullDown(app)
  // `goods` is the element found before the pull-down. Still being connected, it shows that the
  // list was neither replaced by an error nor drawn anew.
  expect([goods.isConnected, app.find('重试')]).toEqual([true, undefined])

  bringBack()
  tellNetwork('wifi')
  await app.see(LEMONS)
  // Without a tree the goods are asked for with category 0. Once the tree has come, the request
  // names a real category.
  expect(app.sent(GROUP_GOODS)[0]!.pt_cate).toBe('0')
  expect(app.sent(GROUP_GOODS).at(-1)!.pt_cate).not.toBe('0')
})

// The banner for `app_download` does not keep the empty state away; the one with a web address
// does.
test.each([
  ['app_download', true],
  ['https://example.com/', false],
])('without goods, beside a banner for %s, the empty state is shown: %s', async (route, empty) => {
  const app = await open(GROUP_HOME, {
    network({ answer }) {
      answer(GROUP_TREE, { cate_tree: [] })
      answer(GROUP_GOODS, { data: { data: [], current_page: 1, last_page: 1 } })
      answer(TOPICS, { zt_template_list: [] })
      answer(BANNERS, { banner_list: [{ banner_src: '', route_config: { type: 'outer', route } }] })
    },
  })
  // A page that has not asked yet could also pass as settled, so the first request is awaited
  // before that.
  await until(() => app.sent(GROUP_GOODS).length)
  await app.settled()
  expect(app.sent(GROUP_GOODS)[0]).toMatchObject({ pt_cate: '0' })
  expect([Boolean(app.find('暂无数据')), app.find('推荐商品')]).toEqual([empty, undefined])
})

test('a swipe turns the slides of a flash-sale category first, then goes round the categories', async () => {
  const app = await open(FLASH_HOME, {
    network: ({ answer }) => answer(FLASH_TREE, { cate_tree: tree(23, 5) }),
  })
  const menu = (await app.see('Category 100')).closest<HTMLElement>('.menu')!
  const twoRows = menu.offsetHeight
  // The 23 sub-categories of the first category fill slides of ten: 10, 10 and 3.
  expect(
    [...menu.querySelectorAll('.slide')].map((slide) => slide.querySelectorAll('button').length),
  ).toEqual([10, 10, 3])

  // Sends one finger's start and end to the menu and returns the category of the last goods
  // request. Turning a slide leaves that category as it was.
  async function swipe(dx: number, dy = 0) {
    for (const [type, clientX, clientY] of [
      ['touchstart', 0, 0],
      ['touchend', dx, dy],
    ] as const) {
      const changedTouches = [new Touch({ identifier: 1, target: menu, clientX, clientY })]
      menu.dispatchEvent(new TouchEvent(type, { changedTouches }))
    }
    await app.settled()
    return app.sent(FLASH_GOODS).at(-1)!.fs_cate
  }
  // From the first slide to the second, still in category 1.
  expect(await swipe(-100)).toBe('1')
  // Back to the first slide: 60 to the side is enough, although the finger moved 200 down.
  expect(await swipe(60, 200)).toBe('1')
  // There is no slide before the first, so this goes round from category 1 to the last one, 2. Its
  // five entries need less height than the two rows measured above.
  expect(await swipe(100)).toBe('2')
  expect(menu.offsetHeight).toBeLessThan(twoRows)
  expect(await swipe(-100)).toBe('1')
})

test.each([
  [3, ['1', '2', '3', '1']],
  [1, ['1']],
])('with %i batches of recommendations, three changes ask for pages %j', async (last_page, pages) => {
  const app = await open(FLASH_HOME, {
    network: ({ answer }) =>
      answer(FLASH_GOODS, (data, form) => void (form.has('limit') && (data.data.last_page = last_page))),
  })
  for (let i = 0; i < 3; i++) {
    await app.see(/^已售 \d+ 件$/)
    await app.tap('换一换')
    await app.settled()
  }
  const batches = app.sent(FLASH_GOODS).filter(({ limit }) => limit === '4')
  // With three batches the changes ask for 2, 3 and then 1 again. With a single batch there is
  // nothing to change to, and the first request remains the only one.
  expect(batches.map(({ page }) => page)).toEqual(pages)
  expect(app.root.querySelectorAll('.recommended .price')).toHaveLength(4)
})

test('the flash-sale list waits for its category, and its rows tell the stage of each sale', async () => {
  const stages = [
    { btn_status: '1', percent: '40' },
    { btn_status: 2, percent: undefined },
    { btn_status: -1, is_today: 1, is_subscribe: '0' },
    { btn_status: -1, is_today: '0', is_subscribe: 1 },
    { btn_status: 0 },
  ]
  const row = {
    source: 'flash_sale',
    name: 'Tea',
    brief: 'Green',
    min_price: '9',
    promote_price: '5',
    percent: 0,
  }
  const times = { today_time: '18:00', start_time: '03-09 08:00' }
  // The stage is spread last, so `percent: undefined` replaces the 0 of the row and is expected to
  // read as 0% sold. Numbers and digit strings are mixed on purpose: both forms have to mean the
  // same.
  const data = stages.map((stage, i) => ({ ...row, ...times, ...stage, id: 841 + i }))
  const app = await open('/flashsale/pages/fs_index/fs_index/goods_list?fs_sub_cate_id=211', {
    network: ({ answer }) => answer(FLASH_GOODS, { data: { data, last_page: 1 } }),
  })
  await app.see('立即抢购')
  // The address names just the sub-category; 210 has to be looked up in the categories. The single
  // expected entry also rules out an earlier request without it.
  expect(app.sent(FLASH_GOODS)).toMatchObject([{ fs_sub_cate: '211', fs_cate: '210' }])
  // A sale to come shows its start in place of the brief: `today_time` when `is_today` is 1, else
  // `start_time`. Removing white space turns 03-09 08:00 into 03-0908:00. Status 0 leaves the row
  // without a button.
  expect(
    [...app.root.querySelectorAll('.sale-row')].map((one) => one.textContent.replace(/\s/g, '')),
  ).toEqual([
    'TeaGreen已售40%¥5.00¥9.00立即抢购',
    'TeaGreen已售0%¥5.00¥9.00原价购买',
    'Tea18:00开抢已售0%¥5.00¥9.00提醒我',
    'Tea03-0908:00开抢已售0%¥5.00¥9.00取消订阅',
    'TeaGreen已售0%¥5.00¥9.00',
  ])
  await app.tap('提醒我')
  await app.onPage('pages-other/pages/account/phone-login/phone-login')
})

test.each([
  ['refuses its categories', { errcode: 1, message: 'No categories' }],
  ['has none', { errcode: 0, data: { cate_tree: null } }],
])('a home keeps its topics and goods where the mall %s', async (_, reply) => {
  const app = await open(GROUP_HOME, { network: (network) => void network.reply(GROUP_TREE, reply) })
  await app.see('每日坚果 三十袋')
  // The topics must have been asked for despite the missing tree; then no part of the page may
  // stand as failed.
  await until(() => app.sent(TOPICS).length)
  expect(app.root.querySelector('[data-state=failed]')).toBeNull()
})
