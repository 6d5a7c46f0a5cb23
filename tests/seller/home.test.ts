/*
 * Tests the home page of a seller: vouchers, stores, the favourite and the shelf of goods with its
 * search. Replies are replaced or altered before the page opens, to reach states such as empty
 * categories or missing coordinates, and are held back or broken afterwards to test the order of
 * events. The shelf loads its sub-categories one after another, so many tests there judge it by
 * the list of requests it sent.
 */
import { describe, expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { LIN, open, until } from '../kit'
import { HOME, openSeller, search, sent, SHELF } from './kit'

const SIGN_IN = 'pages-other/pages/account/phone-login/phone-login'
const COLLECT = 'app.seller/seller/seller_collect'

test('from goods to their seller: a voucher is claimed and the seller’s cart bought, apart from the main cart', async () => {
  // Filled in by the mall hook while the page opens, and therefore ready once open has returned.
  let shop!: MallApp
  const app = await open('/pages-other/pages/goods/goods_detail/goods_detail', {
    signedIn: true,
    query: { id: 111 },
    mall: (mall) => (shop = mall),
  })
  const { carts, vouchers } = shop.subjects
  // A copy, so that a later change to the main cart cannot change the expected value with it.
  const main = structuredClone(carts.of(LIN, 'cart'))
  const claimed = vouchers.claimedBy(LIN, 403)

  await app.tap('店铺')
  await app.onPage(HOME.slice(1))
  await app.tap('满39减5')
  await app.tap('领取')
  await app.see('领取成功')
  expect(vouchers.claimedBy(LIN, 403)).toBe(claimed + 1)
  await app.tap('关闭')

  await search(app, '鸡蛋')
  await app.gone(/海南贵妃芒/)
  await app.see(/土鸡蛋/)
  await app.tap('加入购物车')
  await app.see(/库存/)
  await app.tap('加入购物车')
  // Waits until the bar no longer calls the cart empty, since a checkout before that would find
  // nothing to buy.
  await app.gone('未选购商品')
  await app.tap('去结算')
  await app.onPage('pages-account/pages/orderpay/orderpay/order_confirm')
  await app.see(/土鸡蛋/)
  await app.settled()
  await app.tap('去付款')
  await app.onPage('pages-account/pages/orderpay/orderpay/payment_list')
  expect(carts.of(LIN, 'seller_cart')).toEqual([])
  expect(carts.of(LIN, 'cart')).toEqual(main)
})

test('stores without coordinates offer no way there', async () => {
  // Empty strings and zeros both count as missing coordinates, so only the first store may offer
  // the way.
  const stores = [
    { id: 1, name: '东店', lat: '30.5', lng: '120.1' },
    { id: 2, name: '西店', lat: '', lng: '' },
    { id: 3, name: '南店', lat: '0.000000', lng: '0.000000' },
  ]
  // Each store gets a page of its own, because the search for the link covers the whole page and
  // could not tell the stores apart.
  for (const store of stores) {
    const app = await openSeller(11, {
      network: ({ answer }) => answer('app.seller/seller_store/index', { data: { data: [store], total: 1 } }),
    })
    await app.see(store.name)
    expect(Boolean(app.find('导航'))).toBe(store.id === 1)
    await app.close()
  }
})

test.each([999, 'abc', ''])('the seller "%s" does not exist', async (id) => {
  const app = await openSeller(id)
  await app.see('店铺不存在')
  expect(app.find('去结算')).toBeUndefined()
})

test('another try after a failed start brings the whole page', async () => {
  const app = await openSeller(11, {
    // Both requests fail at the start, so the retry has to repeat them both. Goods on the shelf
    // show that the categories came, too.
    network({ trouble }) {
      trouble('app.seller/seller/data', 'down')
      trouble('app.seller/seller_category/seller_cate_list', 'down')
    },
  })
  await app.tap('重试')
  await app.see(/耐磨篮球/)
})

test('of five vouchers the strip shows three and the sheet all', async () => {
  const data = [1, 2, 3, 4, 5].map((id) => ({
    id,
    name: `券${id}`,
    reduce_amount: `${id}.00`,
    reduce_limit: `${id}00.00`,
    is_get: id === 5 ? '1' : '0',
  }))
  const app = await openSeller(11, {
    network: ({ answer }) => answer('app.seller/voucher/voucher_list', { data }),
  })
  await app.tap('满300减3')
  // The fourth voucher must not be on the page yet, and the fifth shows up only when the sheet has
  // opened.
  expect(app.find('满400减4')).toBeUndefined()
  expect((await app.see('券5')).closest('article')!.textContent).toContain('已领完')
})

// The link appears from 3 stores on, and the total may come as a number or as a string.
test.each([
  [2, false],
  ['3', true],
])('with %s stores the way to more is there: %s', async (total, more) => {
  const app = await openSeller(11, {
    // The reply is changed in place, and void keeps the assigned number from being returned as a
    // new reply.
    network: ({ answer }) => answer('app.seller/seller_store/index', ({ data }) => void (data.total = total)),
  })
  await app.see('商户门店')
  expect(Boolean(app.find('更多门店'))).toBe(more)
})

describe('the favourite', () => {
  test('takes one tap until its tip has gone', async () => {
    const app = await openSeller(16)
    await app.tap('收藏')
    await app.see('已收藏')
    // This tap comes while the tip is still shown and must do nothing, so three taps end in two
    // requests: 0 to add and 1 to cancel.
    await app.tap('收藏')
    await app.gone('已收藏')
    expect(app.shop.subjects.catalogue.favouriteSellersOf(LIN).has(16)).toBe(true)
    await app.tap('收藏')
    await app.see('已取消')
    expect(sent(app, COLLECT, 'cancel')).toEqual(['0', '1'])
  })

  test('leads a guest to sign in', async () => {
    const app = await openSeller(16, { signedIn: false })
    await app.tap('收藏')
    await app.onPage(SIGN_IN)
    expect(sent(app, COLLECT, 'cancel')).toEqual([])
  })
})

describe('the shelf', () => {
  /** One category, whose sub-categories hold so many goods. */
  const openShelf = (counts: number[]) =>
    openSeller(16, {
      network(network) {
        // The place in counts serves as the sub-category's id, which lets the shelf's reply look
        // up the number of goods by it.
        const subCate = counts.map((_, id) => ({ id, name: `架${id}` }))
        network.answer('app.seller/seller_category/seller_cate_list', { data: [{ name: '全部', subCate }] })
        network.answer(SHELF, (_, form) => {
          const [sub, page] = [Number(form.get('sub_cate_id')), Number(form.get('page'))]
          const all = Array.from({ length: counts[sub]! }, (_, n) => ({
            id: sub * 100 + n,
            name: `货${sub}-${n}`,
            min_price: '1.00',
          }))
          // Ten goods a page, counted from 1: of 12 goods, page 2 takes slice(10, 20) and holds
          // the last 2. Without goods, last_page is 0.
          const data = all.slice(page * 10 - 10, page * 10)
          return { data: { data, current_page: page, last_page: Math.ceil(all.length / 10) } }
        })
      },
    })

  // The next sub-category is loaded only when the goods so far do not fill a page. 3 and 0 goods
  // pull in the third, whose 10 goods on page 1 are enough. Exactly 10 goods are enough even
  // without a further page.
  test.each([
    ['a short sub-category pulls in the next', [3, 0, 12], ['0', '1', '2']],
    ['a full last page waits', [10, 3], ['0']],
    ['a further page waits', [11, 3], ['0']],
  ])('%s', async (_, counts, requested) => {
    const app = await openShelf(counts)
    expect(sent(app, SHELF, 'subCateKey')).toEqual(requested)
  })

  // Each row wraps its list once more, because test.each would otherwise spread the counts over
  // several arguments.
  test.each([[[]], [[0, 0]]])('sub-categories of %j goods end in the empty state', async (counts) => {
    const app = await openShelf(counts)
    await app.see('暂无数据')
  })

  test('a failed page is requested again, and each sub-category has one heading', async () => {
    const app = await openShelf([12, 0, 2])
    app.trouble(SHELF, 'down')
    await app.tap('点击加载下一个二级分类')
    // Clicking returns undefined, so each round goes on to look for the end text. The wait is over
    // only when that text is there, whether or not a retry was needed.
    await until(() => app.find('重试')?.click() ?? app.find('该分类没有更多数据了'))
    await app.see('货2-1')
    // In order: page 1 and the failed page 2 of the first sub-category, page 2 again, then page 1
    // of the empty one and page 1 of the last.
    expect(sent(app, SHELF, 'page')).toEqual(['1', '2', '2', '1', '1'])
    // The empty sub-category gets no heading, and the two pages of the first share one.
    expect([...app.root.querySelectorAll('.shelf h3')].map((h) => h.textContent)).toEqual(['架0', '架2'])
  })

  test('the late reply of an earlier search is dropped, and an emptied field brings all back', async () => {
    const app = await openSeller(12)
    const release = app.hold(SHELF)
    await search(app, '草莓')
    // The first search must be on its way before the second is typed, or there would be no late
    // reply to drop.
    await until(() => sent(app, SHELF, 'searchVal').includes('草莓'))
    await search(app, '脐橙')
    await app.see(/赣南脐橙/)
    release()
    await app.settled()
    expect(app.find(/丹东/)).toBeUndefined()
    expect(sent(app, SHELF, 'searchVal').filter((words) => words === '草莓')).toHaveLength(1)
    await app.tap('取消')
    await app.see(/丹东/)
  })

  test('a category keeps its goods until a search, which holds for all categories', async () => {
    const app = await openSeller(12)
    await app.tap('零食茶饮')
    await app.see(/百花蜜/)
    await app.gone(/丹东/)
    const count = app.asked.length
    await app.tap('生鲜水果')
    await app.see(/丹东/)
    // Going back to a category is served from what was loaded, without a single new request.
    expect(app.asked).toHaveLength(count)
    await search(app, '草莓')
    await app.tap('零食茶饮')
    await app.see(/没有找到/)
  })

  test('a guest hears from the mall why nothing is added, and stays', async () => {
    const app = await openSeller(12, { signedIn: false })
    app.reply('app.order/cart/add_item', { errcode: 60001, message: 'Sign in first' })
    await app.tap(app.root.querySelector<HTMLElement>('.shelf .add-to-cart')!)
    await app.tap('加入购物车')
    await app.see('Sign in first')
    await app.gone('Sign in first')
    await app.settled()
    expect(app.page()).toBe(HOME.slice(1))
    // The button is still there, so the sheet stays open for the guest after the refusal.
    expect(app.find('加入购物车')).toBeTruthy()
  })

  test.each([
    ['<p>很甜</p><img src="x" onerror="window.broken = 1">', '很甜'],
    ['', '暂无详情描述'],
  ])('a row opens its description: %s', async (html, shown) => {
    const app = await openSeller(12, {
      network: ({ answer }) =>
        answer(SHELF, ({ data }) => {
          for (const goods of data.data) goods.mobile_description = html
        }),
    })
    await app.tap(/丹东/)
    await app.see(shown)
    // The description is shown as HTML, but its event handlers must not reach the page.
    expect(app.root.querySelector('[onerror]')).toBeNull()
    expect(app.page()).toBe(HOME.slice(1))
  })
})
