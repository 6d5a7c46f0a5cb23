/*
 * Drives the goods search, the filtered lists and the category tab in a running app against a
 * simulated mall, and judges them by the requests sent and by what the page shows. Most tests open
 * a page with openAt, act on it, and compare the logged forms in order, often only those for page
 * 1, since further pages may load at any moment. Held or failing answers show that late and lost
 * replies do no harm. Later tests swap the page loader for small components built from
 * subCategoryFilter, useFilteredList and FilteredGoodsList, to show that other modules need only a
 * configuration.
 */
import { defineComponent, h } from 'vue'
import { expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { subCategoryFilter, type SubCategoryConfig } from '@/features/goods-list/categories'
import { brandFilter, kindFilter, rangeFilter } from '@/features/goods-list/filters'
import FilteredGoodsList from '@/features/goods-list/FilteredGoodsList.vue'
import { goodsSorts, useFilteredList } from '@/features/goods-list/use-filtered-list'
import { phone } from '@/phone'
import type { RouteName } from '@/records/routes'
import { setUpRuntime } from '@/runtime/app'
import { navigateBack, navigateTo, openPage, switchTab, topPage } from '@/runtime/stack'
import { buildUrl, outsideUrl, type PagePath } from '@/runtime/url'
import { prepareTexts } from '@/shell/language'
import { usePage } from '@/shell/page'
import { useTexts } from '@/texts'
import { open, until } from '../kit'

const CATE = '/pages/shop/cate/cate'
const LIST = '/pages-other/pages/goods/goods_list/goods_list'
const SEARCH = '/pages-other/pages/goods/goods_search/goods_search'
const SUGGEST = 'app.system/system/get_goods_near_keywords'

/**
 * Adds list helpers to what open returns. searches reads the request log anew on each call, so a
 * test has to call it again after an action to see the new requests.
 */
async function openAt(path: string, options: Parameters<typeof open>[1] = {}) {
  const app = await open(path, options)
  /** What the list was asked for so far. */
  const searches = (route = 'app.goods/goods/search_goods') =>
    app.asked.filter((one) => one.route === route).map((one) => Object.fromEntries(one.form))
  // Looks only inside the sort bar, because the same word may stand elsewhere on the page.
  const order = (name: string) => app.find(name, app.root.querySelector('.sorts')!)!
  /** Sorts by a tab and waits for the answer. */
  async function sort(name: string): Promise<void> {
    // Without a first product on the page, the tap would race with the first load.
    await until(() => app.root.querySelector('.product'))
    await app.tap(order(name))
    await app.settled()
  }
  return { ...app, searches, order, sort }
}

test('what marks a suggestion is not searched for, wherever it comes from', async () => {
  const app = await openAt(SEARCH, { stored: { OldKeys: ['查找"跑鞋"'] } })
  await app.tap('查找"跑鞋"')
  await until(() => topPage()!.query.keywords === '跑鞋')
  navigateBack()
  await app.type('搜索商品', '<b>苹果</b> "汁"')
  // requestSubmit fires the submit event like the search key of a keyboard; submit() would pass
  // the page's handler by.
  app.root.querySelector('form')!.requestSubmit()
  await until(() => topPage()!.query.keywords === '苹果 汁')
  // Searching cleans the words that are used, not the history: the old entry with its marks stays,
  // behind the two new ones.
  expect(phone.storage.get('OldKeys')).toEqual(['苹果 汁', '跑鞋', '查找"跑鞋"'])
})

// An ampersand would end the parameter early if the address of the next page were put together
// without escaping.
test.each(['a&b'])('a search for %s finds exactly that', async (words) => {
  const app = await openAt(SEARCH)
  await app.type('搜索商品', words)
  const found = await until(() => [...app.root.querySelectorAll('mark')].find((mark) => mark.textContent))
  expect(found.textContent!.toLowerCase()).toBe(words)
  await app.tap(found.closest('button')!)
  // The suggestion puts a verb and quotation marks around the goods' name. Without them the rest
  // is what the list must be asked for.
  const goods = found.parentElement!.innerText.replace(/查找|"/g, '').trim()
  await app.onPage(LIST.slice(1))
  expect(topPage()!.query.keywords).toBe(goods)
  await until(() => app.root.querySelector('.product'))
  // The name must appear as text. Markup in it would show up here as real elements.
  expect(app.root.querySelector('b, video')).toBeNull()
  expect(app.searches()).toMatchObject([{ keywords: goods }])
  expect(app.root.querySelectorAll('.product')).toHaveLength(1)
  expect(app.root.querySelector('.ser-search-bar .field')!.textContent).toBe(goods)
})

test('late suggestions for an earlier text are dropped', async () => {
  const app = await openAt(SEARCH)
  // Holds back the suggestions for the first text. Those for the second arrive and are shown
  // before release lets the old ones through.
  const release = app.hold(SUGGEST)
  await app.type('搜索商品', '跑鞋')
  await app.type('搜索商品', '苹果')
  await app.see(/汁 12 盒/)
  release()
  await app.settled()
  expect(app.find(/跑鞋|缓震/)).toBeUndefined()
  await app.tap('取消')
  await app.see('热门搜索')
})

const WORDS = '["梨","苹果"]'
// The words may come as an array, as an object with gaps in its keys, or as JSON text of either,
// and null entries are dropped. Text that is not JSON gives no words, and the page must still
// open.
test.each([
  [{ data: WORDS }, 2],
  [WORDS, 2],
  [['梨', null, '苹果'], 2],
  [{ data: { 1: '梨', 3: '苹果' } }, 2],
  [{ data: '{"0":"梨","2":"苹果"}' }, 2],
  [{ data: '梨,苹果' }, 0],
  ['', 0],
])('hot words that come as %j are %i', async (data, count) => {
  for (const path of [SEARCH, '/pages-account/pages/score_mall/goods_search/goods_search']) {
    const app = await open(path, {
      network: ({ reply }) => reply('app.system/system/get_hot_words', { errcode: 0, message: '', data }),
    })
    await app.see('取消')
    await app.settled()
    expect(['梨', '苹果'].filter((word) => app.find(word))).toHaveLength(count)
    await app.close()
  }
})

test('ten searches are remembered, the latest first and none twice', async () => {
  const words = ['梨', '苹果', '李子', '桃', '杏', '枣', '柿', '橙', '柚', '瓜']
  const app = await openAt(SEARCH, { stored: { OldKeys: words } })
  await app.tap('苹果')
  await app.onPage(LIST.slice(1))
  // The history is full with ten words. Searching for the second one moves it to the front and
  // adds nothing, so there are still ten.
  expect(phone.storage.get('OldKeys')).toEqual(['苹果', '梨', ...words.slice(2)])
  navigateBack()
  const searchKey = () => app.root.querySelector('form')!.requestSubmit()
  // A blank text is no search: the page stays where it is.
  await app.type('搜索商品', ' ')
  searchKey()
  expect(topPage()!.path).toBe(SEARCH.slice(1))
  await app.type('搜索商品', '茶')
  searchKey()
  await until(() => topPage()!.query.keywords === '茶')
  // A new word at the front pushes out the oldest: slice(2, 9) leaves seven words behind the first
  // three, and the tenth, 瓜, is gone.
  expect(phone.storage.get('OldKeys')).toEqual(['茶', '苹果', '梨', ...words.slice(2, 9)])

  navigateBack()
  await app.tap('取消')
  await app.tap('清除')
  // The first button of the dialog declines, so all ten words must still be stored. Only the
  // confirmation further down removes them.
  await app.tap(app.root.querySelector<HTMLElement>('.dialog button')!)
  expect(phone.storage.get('OldKeys')).toHaveLength(10)
  await app.tap('清除')
  await app.tap('确定')
  await app.gone('历史搜索')
  expect(phone.storage.get('OldKeys')).toBeUndefined()
})

test('where a search leads depends on where it comes from', async () => {
  const app = await openAt('/pages/cart/cart/cart')
  // Puts the search on top of the page it comes from, searches, and returns the path it leads to
  // without the query.
  const searchFrom = async (from: string, query = '') => {
    openPage(outsideUrl(from))
    openPage(outsideUrl(SEARCH + query))
    await app.tap('草莓')
    await until(() => topPage()!.query.keywords === '草莓')
    return topPage()!.url.split('?')[0]
  }
  const services = '/service/pages/service_goods/service_goods/list'
  const seller = '/pages-other/pages/seller/seller_goods/seller_goods_list'
  expect(await searchFrom(CATE)).toBe(LIST)
  expect(await searchFrom(services)).toBe(services)
  expect(await searchFrom('/pages-other/pages/goods/goods_detail/goods_detail?id=102')).toBe(LIST)
  // A seller_id in the search's own address outweighs the page beneath it: the search leads to
  // that seller's list and carries the id along.
  expect(await searchFrom(LIST, '?seller_id=3')).toBe(seller)
  expect(topPage()!.query.seller_id).toBe('3')
})

test('each order keeps its direction while another one is in use', async () => {
  const app = await openAt(LIST)
  for (const order of ['价格', '价格', '销量', '价格', '价格']) await app.sort(order)
  // The second page may be on its way before the next tap.
  const started = app.searches().filter((search) => search.page === '1')
  // The list opens with 0. Price gives 2, a second tap turns it to 3, and sales gives 1. Back on
  // price it is 3 again, as it was left, and only one more tap turns it to 2.
  expect(started.map((search) => search.order_by_type)).toEqual(['0', '2', '3', '1', '3', '2'])
})

test('a late answer for earlier filters never replaces the newer one', async () => {
  const app = await openAt(LIST)
  await until(() => app.root.querySelector('.product'))
  const release = app.hold('app.goods/goods/search_goods')
  // A plain tap, because sort would wait for the answer that is being held. The sales order is
  // then asked for and answered first.
  await app.tap(app.order('价格'))
  await app.sort('销量')
  // Only the first ten names are compared, since a second page may be added in the meantime.
  const names = () =>
    [...app.root.querySelectorAll('.product h3')].map((name) => name.textContent).slice(0, 10)
  const bySales = names()
  release()
  await app.settled()
  expect(names()).toEqual(bySales)
})

test('another order begins at its first row', async () => {
  const app = await openAt(LIST)
  // More than one page of products makes the list long enough to be scrolled down to 700.
  await until(() => app.root.querySelectorAll('.product').length > 10)
  const { scroller } = topPage()!
  scroller!.scrollTop = 700
  await app.sort('价格')
  expect(scroller!.scrollTop).toBe(0)
})

test('choices in the drawer count at once, prices when it closes, and an emptied price not at all', async () => {
  const app = await openAt(LIST, { query: { type: 'goods', sub_cate_id: 211, keywords: '果' } })
  await until(() => app.root.querySelector('.product'))
  await app.tap(app.order('筛选'))
  await app.tap('确定')
  await app.tap(app.order('筛选'))
  await app.type('最低价', '40.5')
  // The drawer was closed once without a change, and a price has been typed since. Neither may
  // have sent a request, so there is only the first one.
  expect(app.searches().filter(({ page }) => page === '1')).toHaveLength(1)
  await app.tap('确定')
  await app.settled()
  await app.tap(app.order('筛选'))
  await app.type('最低价', '')
  await app.tap('虚拟')
  await app.tap('商品')
  await app.tap('水果')
  await app.tap('重选')
  await app.tap('确定')
  await app.settled()
  const sent = app
    .searches()
    .filter(({ page }) => page === '1')
    .map(({ min_price, type, sub_cate_id }) => [min_price, type, sub_cate_id])
  // The first two rows are the opening of the list and the price, cut from 40.5 to 40 and sent on
  // closing. The five taps that follow give a row each: virtual is added, goods removed, the
  // category dropped, everything reset, and the drawer closed. The emptied price already takes
  // effect with the first of them.
  expect(sent).toEqual([
    ['', 'goods', '211'],
    ['40', 'goods', '211'],
    ['', 'goods,virtual', '211'],
    ['', 'virtual', '211'],
    ['', 'virtual', '0'],
    ['', '', '0'],
    ['', '', '0'],
  ])
  expect(app.searches().every(({ keywords }) => keywords === '果')).toBe(true)
})

test('filters, order, layout and place survive a look at goods', async () => {
  const app = await openAt(LIST)
  await app.sort('销量')
  await app.tap('切换布局')
  await until(() => app.root.querySelectorAll('.product.column').length > 10)
  // The tenth product lies far enough down that the list has to scroll to reach it.
  const goods = app.root.querySelectorAll<HTMLElement>('.product button')[9]!
  await app.tap(goods)
  // Measured on the list by its page name, because the goods page may already be on top of it
  // after the tap.
  const top = app.root.querySelector('[data-page$=goods_list] .page-scroll')!.scrollTop
  const asked = app.searches().length
  await app.onPage('pages-other/pages/goods/goods_detail/goods_detail')
  navigateBack()
  await app.onPage(LIST.slice(1))
  await app.settled()
  // Shows that the list had really moved; with a position near 0 the next comparison would prove
  // little.
  expect(top).toBeGreaterThan(300)
  expect(topPage()!.scroller!.scrollTop).toBe(top)
  expect(app.searches()).toHaveLength(asked)
  expect(app.order('销量').getAttribute('aria-pressed')).toBe('true')
})

test('the chosen category stays chosen, also when the mall cannot be reached', async () => {
  const app = await openAt(CATE)
  await app.tap('手机数码')
  const boxes = () => [...app.root.querySelectorAll('.boxes .name')].map((name) => name.textContent)
  const phones = boxes()
  switchTab('/pages/cart/cart/cart')
  // The failure is set before the tab is opened again, so that it meets the renewed request for
  // the categories. The boxes already shown must outlast it.
  app.trouble('app.cate/cate/cate_list', 'down')
  switchTab(CATE)
  await app.settled()
  expect(boxes()).toEqual(phones)
  await app.tap(phones[0]!)
  await app.onPage(LIST.slice(1))
  await until(() => app.searches()[0]?.sub_cate_id)
})

test('the tab with the categories recovers from a first failure', async () => {
  const app = await openAt('/pages/cart/cart/cart')
  app.trouble('app.cate/cate/cate_list', 'down')
  switchTab(CATE)
  await app.tap('重试')
  await app.see('手机数码')
})

/**
 * The filter offers the sub-categories beside the one named in the page's query under queryKey.
 * The chosen one is sent as field and their common parent as parentField. With none chosen, field
 * is empty and the parent alone narrows the list.
 */
const groupCategories: SubCategoryConfig = {
  offers: 'siblings',
  route: 'app.pt_cate/pt_cate/get_sub_cate',
  field: 'pt_sub_cate',
  queryKey: 'pt_sub_cate_id',
  parentField: 'pt_cate',
}

/** Group-buying goods: a title in place of the search, kinds from the mall, one category of several. */
const GroupGoods = defineComponent(() => {
  const page = usePage()
  const t = useTexts('goods.goods_list')
  // Made ahead of the list because it serves twice: as one of the list's filters and as the source
  // of the page's title.
  const category = subCategoryFilter(page, () => t.cate, groupCategories)
  const list = useFilteredList({
    route: 'app.pt_goods/pt_goods/goods_list',
    // A function, so the query is read when the parameters are needed rather than once during
    // setup.
    params: () => ({ keywords: page.query.keywords }),
    sorts: goodsSorts(t),
    fresh: true,
    filters: [
      rangeFilter(t, { decimals: true }),
      kindFilter(page, { goods_type: t.type }),
      category,
      brandFilter(page, t, { field: 'brand' }),
    ],
  })
  // The %s is filled from the field pt_num, which makes the line with the number of buyers on each
  // card.
  const look = {
    commentShow: false,
    salesShow: false,
    customJson: { text: '%s 人已拼团', field: ['pt_num'] },
  }
  return () => h(FilteredGoodsList, { list, texts: t, title: category.name() ?? '', look })
})

test('another module of the mall needs a configuration and no more', async () => {
  let shop!: MallApp
  const app = await openAt('/pages/cart/cart/cart', { mall: (mall) => (shop = mall) })
  // From here on whatever page is opened loads GroupGoods, so the path opened below only has to be
  // a known one.
  setUpRuntime({
    load: () => () => Promise.resolve(GroupGoods),
    prepare: prepareTexts,
  })
  const { categories, articles } = shop.subjects.catalogue
  const goods = [...articles.values()].find(({ source }) => source === 'pintuan')!
  const { id, name, parentId } = categories.get(goods.categoryId)!
  openPage(buildUrl(`/pintuan/pages/pt_index/pt_index/goods_list`, { pt_sub_cate_id: id }))

  await app.see(goods.name.zh)
  await app.see(name.zh)
  await app.see(`${goods.sold} 人已拼团`)
  await app.tap('筛选')
  await app.type('最高价', '12.50')
  await app.tap('服务')
  // The category's name is also the page's title, so the search for it is limited to the drawer.
  // The tap gives up the chosen category.
  await app.tap(app.find(name.zh, app.root.querySelector('aside')!)!)
  await until(() => app.find(categories.get(parentId)!.name.zh))
  await app.tap('确定')
  await app.settled()
  // With the category given up, its field is empty and its parent is sent instead. The highest
  // price keeps its decimals, as rangeFilter was told to allow them.
  expect(app.searches('app.pt_goods/pt_goods/goods_list').at(-1)).toMatchObject({
    goods_type: 'service',
    pt_sub_cate: '',
    pt_cate: String(parentId),
    max_price: '12.50',
  })
  await app.see('暂无数据')
})

test.each<[PagePath, string]>([
  ['/prorate/pages/pr_goods/pr_goods/list', 'app.pr_goods/pr_goods/goods_list'],
  ['/pintuan/pages/pt_index/pt_index/goods_list', 'app.pt_goods/pt_goods/goods_list'],
  ['/flashsale/pages/fs_index/fs_index/goods_list', 'app.flash_sale_goods/flash_sale_goods/goods_list'],
])('%s is read again for who comes back to its first page, not further down', async (path, route) => {
  const app = await openAt(path, {
    // Turns any page of the reply into ten copies of its first row under ids of their own, 200 to
    // 209 for page 2, and claims nine pages, so there is always more to load.
    network: ({ answer }) =>
      answer(route, ({ data }, form) => {
        const page = Number(form.get('page'))
        const rows = Array.from({ length: 10 }, (_, i) => ({ ...data.data[0], id: page * 100 + i }))
        Object.assign(data, { data: rows, current_page: page, last_page: 9, per_page: 10 })
      }),
  })
  const asked = () => app.searches(route).map(({ page }) => page)
  // Leaves for another page, comes back, and returns the page numbers asked for meanwhile.
  // Settling first keeps requests that were already due out of the count.
  async function lookElsewhere() {
    await app.settled()
    const before = asked().length
    navigateTo('/pages-other/pages/system/about_us/about_us')
    await app.settled()
    navigateBack()
    await app.settled()
    return asked().slice(before)
  }
  await until(() => asked().includes('2'))
  const scroller = app.root.querySelector('.page:not([inert]) .page-scroll')!
  scroller.scrollTop = 100
  // Near the top the first page is read again on return, without moving the scroll position.
  expect((await lookElsewhere())[0]).toBe('1')
  expect(scroller.scrollTop).toBe(100)
  scroller.scrollTop = scroller.scrollHeight
  await app.settled()
  // At the end of the list further pages may still be asked for, but reading the first again would
  // disturb a shopper who is far down.
  expect(await lookElsewhere()).not.toContain('1')
})

/**
 * One id is a number and the other a string; the filter has to treat both alike.
 */
const [tea, cups] = [
  { id: 7, name: 'Tea' },
  { id: '8', name: 'Cups' },
]
const around = { sub_cate: [tea, cups], cate: { id: 3, name: 'Kitchen' } }
/**
 * Here the page's own category is the only one offered. Its name is asked for under idField, while
 * the goods are filtered by field.
 */
const ownCategory = { offers: 'own', field: 'sub_cate_id', idField: 'score_sub_cate_id' } as const
const siblings = {
  offers: 'siblings',
  field: 'fs_sub_cate',
  queryKey: 'fs_sub_cate_id',
  parentField: 'fs_cate',
  first: true,
} as const

// Each case names the page's query, the reply about categories, the taps in the drawer, and what
// the first-page requests then send. For siblings, "8 of 3" is sub-category 8 under parent 3, and
// " of 3" is the parent alone after Cups was tapped a second time. A case without a request has
// the category's name in its query already, so the mall must not be asked for it.
test.each([
  {
    config: ownCategory,
    query: { sub_cate_id: 7 },
    reply: { data: { name: 'Tea' } },
    request: { score_sub_cate_id: '7' },
    taps: ['Tea', 'Tea'],
    sent: ['7', '0', '7'],
    title: 'Tea',
  },
  {
    config: ownCategory,
    query: { sub_cate_id: 7 },
    reply: { name: 'Tea' },
    request: { score_sub_cate_id: '7' },
    taps: ['Tea'],
    sent: ['7', '0'],
    title: '',
  },
  {
    config: ownCategory,
    query: { sub_cate_id: 7, sub_cate_name: 'Mate' },
    reply: {},
    taps: ['Mate', 'Mate'],
    sent: ['7', '0', '7'],
    title: 'Mate',
  },
  {
    config: siblings,
    query: { fs_sub_cate_id: 7 },
    reply: around,
    request: { fs_sub_cate_id: '7' },
    taps: ['Cups', 'Cups'],
    sent: ['7 of 3', '8 of 3', ' of 3'],
    title: 'Kitchen',
  },
  {
    config: siblings,
    query: {},
    reply: { sub_cate: [tea], cate: [] },
    request: { fs_sub_cate_id: '0' },
    taps: ['重选'],
    sent: ['0', ''],
    title: 'All goods',
  },
  {
    config: { offers: 'all', field: 'sub_cate_id' } as const,
    query: {},
    reply: { data: [tea, cups] },
    request: {},
    taps: ['Tea', 'Cups', 'Cups'],
    sent: ['0', '7', '8', '0'],
    title: 'All goods',
  },
])('a filter of $config.offers sub-categories, opened with $query, sends $sent', async (one) => {
  const route = 'app.module/cate/sub_categories' as RouteName
  const app = await openAt('/pages/cart/cart/cart')
  const ModuleList = defineComponent(() => {
    const texts = useTexts('goods.goods_list')
    const filter = subCategoryFilter(usePage(), () => texts.cate, { ...one.config, route })
    const list = useFilteredList({
      route: 'app.pt_goods/pt_goods/goods_list',
      sorts: goodsSorts(texts),
      filters: [filter],
    })
    // The fallback is used only when there is no name at all. An empty name stays an empty title,
    // as in the second case.
    return () => h(FilteredGoodsList, { list, texts, title: filter.name() ?? 'All goods' })
  })
  const load = async () => ModuleList
  setUpRuntime({ load: () => load, prepare: prepareTexts })
  app.answer(route, one.reply)
  openPage(buildUrl('/flashsale/pages/fs_index/fs_index/goods_list', one.query))
  await app.tap('筛选')
  await app.settled()
  const drawer = app.root.querySelector<HTMLElement>('[role=dialog][aria-label=筛选]')!
  // Nothing to choose from means no group in the drawer. That is the case that taps only the reset
  // button.
  expect(drawer.querySelectorAll('fieldset')).toHaveLength(one.taps[0] === '重选' ? 0 : 1)
  for (const name of one.taps) await app.tap(app.find(name, drawer)!)
  await app.settled()

  // Without an expected request this compares with undefined, so it also proves that none was
  // sent.
  expect(app.searches(route)[0]).toEqual(one.request && expect.objectContaining(one.request))
  const sent = app.searches('app.pt_goods/pt_goods/goods_list').filter(({ page }) => page === '1')
  expect(sent.map((form) => form[one.config.field] + (form.fs_cate ? ` of ${form.fs_cate}` : ''))).toEqual(
    one.sent,
  )
  expect(app.root.querySelector('.ser-search-bar h1')!.textContent).toBe(one.title)
})

const tree = [{ id: '1', name: 'Kitchen', image: '', cate: [{ sub_cate: [{ name: 'Tea', url: LIST }] }] }]

// The list of categories may be the reply itself or lie under its data.
test.each([[tree], [{ data: tree }]])('the categories are read at either depth (%#)', async (data) => {
  const app = await openAt(CATE, { network: (network) => network.answer('app.cate/cate/cate_list', data) })
  await app.tap('Tea')
  await app.onPage(LIST.slice(1))
})

test('found goods and their brands are read as the data of the reply, too', async () => {
  const app = await openAt(LIST, {
    network(network) {
      network.answer('app.goods/goods/search_goods', { data: [{ id: 1, name: 'Teapot' }], last_page: 1 })
      network.answer('app.brand/brand/brand_list', [{ id: 1, name: 'Kiln', icon: '' }])
    },
  })
  await app.see('Teapot')
  await app.tap('筛选')
  await app.see('Kiln')
})

// encodeURIComponent throws on half a surrogate pair, so the text has to be repaired before it
// goes into an address. The lone half becomes U+FFFD and the whole emoji stays.
test('half an emoji is searched for like any other text', async () => {
  const app = await openAt(SEARCH)
  await app.type('搜索商品', '🍓草莓\ud83c')
  app.root.querySelector('form')!.requestSubmit()
  await app.onPage(LIST.slice(1))
  await until(() => app.searches()[0]?.keywords === '🍓草莓\ufffd')
})

// A member price counts only if it is above zero and below the ordinary one, and not for goods
// from pintuan. Prices may contain grouping commas, so "1,234.50" has to be read as a number to be
// found lower than "1,300.00". Goods for points show their points instead.
test.each([
  [{ min_vip_price: '255.00' }, '¥255.00会员价¥269.00'],
  [{ min_price: '1,300.00', min_vip_price: '1,234.50' }, '¥1,234.50会员价¥1,300.00'],
  [{ min_vip_price: '269.00' }, '¥269.00'],
  [{ min_vip_price: '0.00', originalPrice: '0.00' }, '¥269.00'],
  [{ min_vip_price: '255.00', source: 'pintuan' }, '¥269.00'],
  [{ source: 'score', min_score: '500', min_price: 0 }, '500积分'],
])('to a guest a card with %o reads %o, with no price struck through', async (fields, text) => {
  const data = [{ id: 1, name: 'Shoes', source: 'shop', min_price: '269.00', ...fields }]
  const app = await openAt(LIST, {
    network: (network) =>
      network.answer('app.goods/goods/search_goods', { data: { data, current_page: 1, last_page: 1 } }),
  })
  const prices = await until(() => app.root.querySelector('.product .prices'))
  expect(prices.textContent).toBe(text)
  for (const part of prices.querySelectorAll('.member, s')) {
    expect(getComputedStyle(part).textDecorationLine).toBe('none')
    // The price lines must also fit into their box, or part of them would be cut off or overlap
    // what follows.
    expect(part.getBoundingClientRect().bottom).toBeLessThanOrEqual(prices.getBoundingClientRect().bottom)
  }
})
