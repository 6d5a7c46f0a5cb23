/*
 * Takes the network away and gives it back, and checks which failed loads are repeated, when and
 * how often. `start` opens the home and keeps the app's network listeners, so that a test can tell
 * them of a change. A test goes offline, opens or scrolls a page until it shows a failure, goes
 * online and reads the request log, which by then holds only what was sent since.
 */
import { describe, expect, test } from 'vitest'
import { navigateBack, navigateTo, openPage } from '@/runtime/stack'
import { buildUrl, type PagePath } from '@/runtime/url'
import { fakePhone, open, until } from '../kit'

const GOODS = '/pages-other/pages/goods/goods_detail/goods_detail'
const LIST = '/pages-other/pages/goods/goods_list/goods_list'
const ORDERS = '/pages-account/pages/user_order/order_info/order_list'
const ADDRESSES = '/pages-account/pages/account/consignee/consignee_list'
const SELLER = '/pages-other/pages/seller/seller_detail/seller_detail'
const GROUPS = '/pintuan/pages/pt_index/pt_index/index'
const FLASH_LIST = '/flashsale/pages/fs_index/fs_index/goods_list'
const ABOUT = '/pages-other/pages/system/about_us/about_us'

/** Opens the home. Without a network each request fails. */
async function start() {
  const listeners = new Set<(type: 'none' | 'wifi') => void>()
  fakePhone({
    device: { onNetwork: (listener) => (listeners.add(listener), () => void listeners.delete(listener)) },
  })
  const app = await open('/pages/index/home/home', { signedIn: true })
  await app.settled()
  let restore = () => {}
  return {
    ...app,
    // Looks only into pages that are not `inert`, so a failure on a covered page does not count.
    hasFailed: () => app.root.querySelector('.page:not([inert]) [data-state=failed]') !== null,
    goOffline() {
      // The requests fail before the listeners hear of it, so whatever a listener sends at once
      // fails too.
      restore = app.trouble('*', 'down', Infinity)
      for (const tell of listeners) tell('none')
    },
    goOnline() {
      // The order matters: a listener may send at once, and that request must find a working
      // network and an emptied log, or it would fail or be missing from the count.
      restore()
      app.asked.splice(0)
      for (const tell of listeners) tell('wifi')
    },
  }
}

describe('when there is a network again', () => {
  test.each<[PagePath, string | RegExp, string]>([
    [GOODS, '查看全部评价', 'app.goods/goods/goods_info'],
    [LIST, '轻跑 3 代 透气缓震跑鞋 男女同款', 'app.goods/goods/search_goods'],
    [ORDERS, '抱抱熊毛绒玩具 60 厘米', 'app.user_order/order_info/order_list'],
    [ADDRESSES, /文三路/, 'app.user/consignee/consignee_list'],
    [SELLER, /^销量/, 'app.seller/goods/seller_goods'],
    ['/pages/cart/cart/cart', /去结算/, 'app.order/cart/cart_list'],
    ['/pages/shop/cate/cate', /^美妆/, 'app.cate/cate/cate_list'],
    [GROUPS, '推荐商品', 'app.pt_cate/pt_cate/cate_tree'],
    [FLASH_LIST, /¥/, 'app.flash_sale_goods/flash_sale_goods/goods_list'],
  ])('%s loads by itself, and nothing twice', async (path, text, route) => {
    const app = await start()
    app.goOffline()
    openPage(buildUrl(path, { id: path === SELLER ? 11 : 101 }))
    await until(app.hasFailed)
    await app.settled()
    app.goOnline()
    await app.see(text)
    await app.settled()
    // A request is its route together with its form. Two pages of one list differ in the form and
    // may both be sent; the same pair twice fails the test.
    const requests = app.asked.map((one) => `${one.route} ${one.form}`)
    expect(requests.some((request) => request.startsWith(route))).toBe(true)
    expect(requests).toEqual([...new Set(requests)])
  })

  test.each<[PagePath, string]>([
    [ORDERS, 'app.user_order/order_info/order_list'],
    [GOODS, 'app.goods/goods/goods_info'],
    [FLASH_LIST, 'app.flash_sale_goods/flash_sale_goods/goods_list'],
  ])('%s waits beneath another page until it is seen', async (path, route) => {
    const app = await start()
    app.goOffline()
    navigateTo(buildUrl(path, { id: 101 }))
    await until(app.hasFailed)
    // Covers the failed page, so that the network comes back while nobody sees it.
    navigateTo(ABOUT)
    await app.settled()
    app.goOnline()
    await app.settled()
    expect(app.sent(route)).toEqual([])
    navigateBack()
    await until(() => !app.hasFailed())
    await app.settled()
    // A form without a page number counts as page 1. Later pages of a list may follow, so only
    // first pages are counted, and there must be exactly one.
    expect(app.sent(route).filter(({ page = '1' }) => page === '1')).toHaveLength(1)
  })

  test('a list goes on where it stopped', async () => {
    const app = await start()
    navigateTo(LIST)
    await app.see('轻跑 3 代 透气缓震跑鞋 男女同款')
    await app.settled()
    // The last page asked for while online. If it was 2, the first request after the break must be
    // for page 3, neither for 1 again nor for 4.
    const last = Number(app.sent('app.goods/goods/search_goods').at(-1)!.page)
    app.goOffline()
    const scroller = app.root.querySelector('.page:not([inert]) .page-scroll')!
    // Reaching the end makes the list ask for its next page, which fails.
    scroller.scrollTop = scroller.scrollHeight
    await until(app.hasFailed)
    app.goOnline()
    await until(() => !app.hasFailed())
    expect(app.sent('app.goods/goods/search_goods')[0]!.page).toBe(`${last + 1}`)
  })
})
