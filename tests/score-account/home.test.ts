/*
 * Checks that the points home leaves out empty categories, asks for the goods of the chosen one
 * and passes a subcategory's name on unharmed.
 */
import { expect, test } from 'vitest'
import { open } from '../wallet/kit'

const PAGES = '/pages-account/pages/score_mall'
const GOODS = 'app.score_goods/score_goods/goods_list'

test('the points home loads the goods of the chosen category, and hands a name on whole', async () => {
  const db = { 21: { _name: 'Empty' }, 22: { _name: 'Food' }, 26: { _name: 'Home' }, 261: { _name: 'a&b' } }
  // Whole-number keys are walked in rising order, so 22 comes before 26 although 26 is written
  // first.
  const cate_tree = { db, st: { 26: { 261: [] }, 21: [], 22: { 221: [] } } }
  const app = await open(`${PAGES}/index/index`, {
    locale: 'en',
    network: ({ answer }) => answer('app.score_cate/score_cate/cate_tree', { cate_tree }),
  })
  await app.see('Food')
  await app.settled()
  expect(app.find('Empty')).toBeUndefined()
  await app.tap('Home')
  await app.settled()
  expect(app.sent(GOODS)).toMatchObject([
    { score_cate_id: '22', is_recommend: '1' },
    { score_cate_id: '26', page: '1' },
  ])
  await app.tap('a&b')
  await app.onPage(`${PAGES}/goods/goods_list`)
  // Unescaped, the name would end at its ampersand and arrive as "a".
  await expect.poll(() => new URLSearchParams(location.search).get('sub_cate_name')).toBe('a&b')
})
