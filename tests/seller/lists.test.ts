/*
 * Tests the list of sellers and the list of one seller's goods, with their filters and searches.
 * Both are judged by what the page shows and by the fields of the requests behind it, so a filter
 * that only looks chosen would fail.
 */
import { expect, test } from 'vitest'
import { open, until } from '../kit'
import { HOME, sent } from './kit'

const SELLERS = '/pages-other/pages/seller/seller_list/seller_list'
const SEARCH = 'app.seller/seller/search_seller'

test('sellers are found while typing, whatever reply comes last', async () => {
  const app = await open(SELLERS)
  await app.see('星河数码')
  const release = app.hold(SEARCH)
  await app.type('请输入商家', '星')
  // Makes sure that the first search was sent and is held, so that its reply really comes after
  // that of the second.
  await until(() => sent(app, SEARCH, 'keywords').includes('星'))
  await app.type('请输入商家', '果园')
  await app.gone('星河数码')
  release()
  await app.settled()
  expect(app.find('星河数码')).toBeUndefined()
  await app.tap('果园直供')
  await app.onPage(HOME.slice(1))
})

test('a channel narrows the sub-categories, and another one takes their choice back', async () => {
  const app = await open(SELLERS)
  await app.see('星河数码')
  await app.tap('筛选')
  // Joins both choices of the latest request: 210,211 is a channel with a category, and 0 stands
  // for no choice.
  const chosen = () => ['channel_id', 'cate_id'].map((field) => sent(app, SEARCH, field).at(-1)).join()
  // The taps build on each other. Another channel sets the category back to 0, and tapping the
  // same channel again clears it, which brings all sub-categories back.
  for (const [tap, expected, fruit] of [
    ['生鲜水果', '210,0', true],
    ['水果', '210,211', true],
    ['手机数码', '230,0', false],
    ['手机数码', '0,0', true],
  ] as const) {
    await app.tap(tap)
    await app.settled()
    expect([chosen(), Boolean(app.find('水果'))]).toEqual([expected, fruit])
  }
})

test('a seller’s goods are filtered by its categories, and searched within the seller', async () => {
  const app = await open('/pages-other/pages/seller/seller_goods/seller_goods_list', {
    query: { seller_id: 12, type: 'goods' },
  })
  await app.see(/丹东/)
  await app.tap('筛选')
  await app.tap('蔬菜')
  await app.tap('蔬菜')
  await app.tap('确定')
  await app.gone(/丹东/)
  await app.see(/蔬菜箱/)
  // Further pages repeat the category of their first page, so they are left out to get one entry
  // for each new list.
  const firstPages = app.asked.filter(
    ({ route, form }) => route.endsWith('search_goods') && form.get('page') === '1',
  )
  expect(firstPages.map(({ form }) => form.get('seller_cate_id'))).toEqual(['0', '212', '212'])
  await app.tap('搜索想要商品')
  await app.onPage('pages-other/pages/goods/goods_search/goods_search')
  expect(location.search).toContain('seller_id=12')
})
