/*
 * Follows a shopper through the goods page: first picture, choice of variant, delivery area,
 * voucher, cart, purchase and sign-in, and the code of a live room's anchor. Tests open the page
 * against a simulated mall whose answers they replace, hold back or let fail, and then check both
 * the page and the requests that were sent. Many turn on order: a late answer must not overwrite a
 * newer one, a repeated tap must not buy twice, and a choice must survive a refusal or a sign-in.
 * Two pure functions, for areas and for pages of recommendations, are tested with small tables.
 */
import { expect, test, vi } from 'vitest'
import { createMall, type MallApp } from '@mall/app'
import { areaNames, firstArea } from '@/features/goods/detail/deliver-to'
import { recommendedPages } from '@/features/goods/detail/use-goods-detail'
import { showFirstPicture } from '@/launch/first-picture'
import { phone } from '@/phone'
import type { AreaTree } from '@/records/app'
import type { GoodsCard } from '@/records/goods'
import { navigateTo, pressBack } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { setToken } from '@/shell/session'
import { ORDER_CONFIRM } from '@/features/goods/cart-actions'
import { LIN, open, until } from '../kit'

const detail = '/pages-other/pages/goods/goods_detail/goods_detail'
const signIn = 'pages-other/pages/account/phone-login/phone-login'
const orderConfirm = 'pages-account/pages/orderpay/orderpay/order_confirm'

type App = Awaited<ReturnType<typeof open>>
/**
 * Returns the logged requests for one route, so the length says how often the mall was asked.
 */
const times = (app: App, route: string) => app.asked.filter((one) => one.route === route)

test('a shopper claims a voucher, chooses, and two quick taps put one thing into the cart', async () => {
  // A placeholder until the promise below hands over its resolve function, which happens at once.
  // Calling answer later lets the held cart count arrive.
  let answer = (_: { cart_count: number }) => {}
  const late = new Promise<{ cart_count: number }>((resolve) => (answer = resolve))
  const app = await open(detail, {
    signedIn: true,
    query: { id: 101 },
    mall: ({ mall }) => mall.override('app.order/cart/count', () => late),
  })
  await app.see('轻跑 3 代 透气缓震跑鞋 男女同款')
  await app.tap('领券')
  await app.tap('领取')
  await app.see('领取成功')
  await app.tap('关闭')

  await app.tap('加入购物车')
  await app.tap('42码')
  const done = await app.see('完成')
  // Both clicks are fired directly with nothing awaited in between, so the second arrives before
  // the first can have been answered.
  done.click()
  done.click()
  await app.see('已加入购物车')
  await app.gone('完成')
  expect(times(app, 'app.order/cart/add_item').map(({ form }) => form.get('spec'))).toEqual(['k101ae'])
  await app.see(/^42码$/)

  // What the cart held before is no news any more.
  const inCart = () => app.root.querySelector('.goods-detail footer .count-badge')?.textContent
  // The badge comes from the reply to adding the goods. The count asked for earlier is then
  // answered with 99 and must not replace it.
  const now = await until(inCart)
  answer({ cart_count: 99 })
  await app.settled()
  expect(inCart()).toBe(now)
})

test('whoever follows a link sees the first picture before the app, which takes the answer over', async () => {
  const picture = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'
  // A mall of its own answers the early request, because the picture is asked for before open has
  // set one up.
  const { fetch: ask, subjects } = createMall({ drawing: async () => new Uint8Array() })
  subjects.catalogue.article(101)!.gallery[0] = picture
  const asking = vi.spyOn(window, 'fetch').mockImplementation((url, init) => ask(new Request(url, init)))
  phone.storage.clear()
  const launch = document.createElement('div')
  launch.className = 'launch'
  document.body.append(launch)
  // The early code has no router yet, so the goods' id has to be in the real address.
  history.replaceState(null, '', `${detail}?id=101`)
  await showFirstPicture()
  const shown = () => document.querySelector<HTMLImageElement>('.first-picture')
  expect(shown()!.src).toBe(picture)
  const [, first] = asking.mock.calls[0]!
  expect(new URLSearchParams(String(first!.body)).get('sdk_type')).toBe('android')
  // The spy is removed before the app starts. The goods can then reach the page only through the
  // answer that was already fetched.
  launch.remove()
  asking.mockRestore()

  const app = await open(detail, { query: { id: 101 } })
  await app.see('轻跑 3 代 透气缓震跑鞋 男女同款')
  await until(() => !shown())
  expect(app.root.querySelector<HTMLImageElement>('.gallery img')!.src).toBe(picture)
  // The app sent no request of its own for the goods, and the picture put into the first mall is
  // in its gallery: it used the early answer.
  expect(times(app, 'app.goods/goods/goods_info')).toHaveLength(0)
})

test('goods that do not exist say so and lead back; a lost connection offers another try', async () => {
  const gone = await open(detail, { query: { id: 99999 } })
  await gone.see('商品不存在或已下架')
  expect(gone.find('立即购买')).toBeUndefined()
  await gone.tap(await until(() => gone.root.querySelector<HTMLElement>('[data-state=failed] button')))
  await gone.onPage('pages/index/home/home')

  navigateTo(buildUrl(detail, { id: 102 }))
  // Set right after the navigation, with nothing awaited in between, so that it meets the new
  // page's first request. The retry then succeeds.
  gone.trouble('app.goods/goods/goods_info', 'down')
  await gone.tap('重试')
  await gone.see('城市通勤双肩包 防泼水')
})

test('who is not signed in may look and choose, and is led to sign in to buy', async () => {
  const app = await open(detail, { query: { id: 101 } })
  await app.tap('立即购买')
  await app.see('请先登录')
  await app.onPage(signIn)
  expect(times(app, 'app.order/cart/buy_now')).toHaveLength(0)

  // Back as a member, the shopper finds the own price and address.
  setToken(app.mall.signIn(LIN))
  pressBack()
  await app.see('会员折扣')
  await app.see(/文三路/)
})

test('whoever has to sign in for the cart comes back to the choice', async () => {
  const app = await open(detail, { query: { id: 101 } })
  await app.tap('加入购物车')
  await app.tap('41码')
  await app.tap('完成')
  await app.onPage(signIn)
  setToken(app.mall.signIn(LIN))
  pressBack()
  // The button is busy while the goods are read again for the new member. Tapping it before that
  // is over would have no effect.
  await until(() => app.find('完成')?.ariaBusy === null)
  await app.tap('完成')
  await app.see('已加入购物车')
  // The same variant is sent twice: once as a guest, which led to the sign-in, and once after
  // coming back, without choosing again.
  expect(times(app, 'app.order/cart/add_item').map(({ form }) => form.get('spec'))).toEqual([
    'k101ad',
    'k101ad',
  ])
})

test('a refusal keeps the choice; then the mall agrees and the order confirmation follows', async () => {
  const app = await open(detail, { signedIn: true, query: { id: 101 } })
  app.trouble('app.order/cart/buy_now', 'refused')
  await app.tap('立即购买')
  await app.tap('41码')
  await app.tap('完成')
  await app.see('refused for a test')
  expect((await app.see('41码')).getAttribute('aria-pressed')).toBe('true')
  // The button ignores a second tap for a moment.
  await until(() => (app.find('完成')?.click(), times(app, 'app.order/cart/buy_now').length > 1))
  // Reached only by the second request, which shows that the refusal held for one request and the
  // kept choice was enough to go on.
  await app.onPage(orderConfirm)
})

test('an area without stock blocks buying, whichever answer comes last', async () => {
  const app = await open(detail, { query: { id: 101 } })
  // The area picker needs the tree of areas, so the test waits until it is stored.
  await until(() => phone.storage.get('area_js'))
  await app.see('现货')
  const choose = async (...areas: string[]) => {
    await app.tap('送至')
    for (const area of areas) await app.tap(area)
  }
  // The answer for Haikou is slow: by then the shopper has chosen another place.
  const release = app.hold('app.goods/goods/goods_sku_check')
  // This check is answered last although it was asked before the next one. If its result were
  // applied, the page would say 无货 for a place that has stock.
  await choose('海南省', '海口市', '秀英区')
  await choose('浙江省', '杭州市', '西湖区')
  await app.see('浙江省杭州市西湖区')
  release()
  await app.settled()
  await app.see('现货')

  await choose('海南省', '海口市', '秀英区')
  await app.see('无货')
  await app.tap('加入购物车')
  await app.see('该地区暂无库存')
  expect(app.find('完成')).toBeUndefined()
  const areas = app.sent('app.goods/goods/goods_sku_check').map(({ area }) => area)
  // The first entry is the check for the area the page starts with, before anything was chosen.
  // After it there is one check for each choice.
  expect(areas).toEqual(['东城区', '秀英区', '西湖区', '秀英区'])
})

test('an address that is not served blocks buying until another is chosen', async () => {
  const app = await open(detail, { signedIn: true, query: { id: 101 } })
  await app.see(/西湖区/)
  await app.tap('送至')
  await app.tap(/海南省三亚市/)
  await app.see('无货')
  await app.tap('立即购买')
  await app.see('该地区暂无库存')
  await app.tap('送至')
  await app.tap(/文三路/)
  await app.see('现货')
})

test('a default address that the mall bars blocks virtual goods as well', async () => {
  const app = await open('/pages-account/pages/score_mall/goods/goods_detail', {
    signedIn: true,
    query: { id: 829 },
    // Changes the ordinary reply in place, so the addresses stay and only the bar with its message
    // is added.
    network: ({ answer }) =>
      answer('app.user/consignee/consignee_list', ({ data }) => {
        Object.assign(data, { disabled: '1', disabled_msg: '该地址不可兑换' })
      }),
  })
  await app.see('立即兑换')
  await app.settled()
  // These goods show no delivery row, so the refusal can't depend on it. The block has to apply
  // all the same, before the sheet opens.
  expect(app.find('送至')).toBeUndefined()
  await app.tap('立即兑换')
  await app.see('该地址不可兑换')
  expect(app.find('完成')).toBeUndefined()
})

/**
 * The ids run from 1 for 中国 to 6 for 海曙. In st they are nested by country, province, city and
 * region, and a 0 means that nothing lies below.
 */
const tree: AreaTree = {
  db: Object.fromEntries(
    ['中国', '浙江', '杭州', '宁波', '西湖', '海曙'].map((name, i) => [i + 1, { name, py: '' }]),
  ),
  st: { 1: { 2: { 3: 0, 4: { 6: 0 } } } },
}

test('the first area is that of the chosen city, and cities without regions are passed over', () => {
  // 杭州 comes first but has 0 below it, so the search goes on to 宁波 and its region 海曙. If 杭州 is
  // asked for by its id 3, there is no answer rather than another city.
  expect(firstArea(tree)).toEqual(['中国', '浙江', '宁波', '海曙'])
  expect(firstArea(tree, '4')).toEqual(['中国', '浙江', '宁波', '海曙'])
  expect(firstArea(tree, 3)).toBeUndefined()
  // Ids may be numbers or strings, and each is looked up by itself: 西湖 is found although st
  // doesn't contain it. A single unknown id makes the whole result undefined.
  expect(areaNames(tree, [2, '3', 5])).toEqual(['浙江', '杭州', '西湖'])
  expect(areaNames(tree, [2, 3, 99])).toBeUndefined()
})

// A page holds up to six goods, so 7 give 6 and 1. The pages are cut from what was sent, not from
// the total, and a limit of 10 splits into 6 and 4.
test.each<[number, number, number[], most?: number]>([
  [0, 0, []],
  [6, 6, [6]],
  [7, 7, [6, 1]],
  [40, 20, [6, 6]],
  [25, 25, [6, 4], 10],
])('of %o recommended goods, %o of them sent, pages of %o are shown', (total, sent, pages, most) => {
  const data = Array.from({ length: sent }, () => ({}) as GoodsCard)
  expect(recommendedPages({ total, data }, most).map((page) => page.length)).toEqual(pages)
})

test('the bar names the section that is read, and leads to the others', async () => {
  const app = await open(detail, { query: { id: 101 } })
  const tab = (name: string) =>
    until(() =>
      [...app.root.querySelectorAll<HTMLElement>('[role=tab]')].find((one) => one.innerText === name),
    )
  const chosen = () => app.root.querySelector('[aria-selected=true]')?.textContent
  await app.see('图文详情')
  const scroller = app.root.querySelector('.page:not([inert]) .page-scroll')!
  expect(chosen()).toBe('商品')
  scroller.scrollTop = 300
  // The bar can't be used while it is inert; it wakes up once the page is scrolled down.
  await until(() => !app.root.querySelector('.sections[inert]'))
  ;(await tab('推荐')).click()
  // The section has to stop about 50 pixels below the top, leaving room for the bar, with a
  // tolerance for scrolling in fractions.
  await until(
    () => Math.abs(document.querySelector('[data-section=recommend]')!.getBoundingClientRect().top - 50) < 2,
  )
  expect(chosen()).toBe('推荐')
  // The goods on the page are not recommended to whoever is looking at them already.
  expect(app.root.querySelector('[data-section=recommend]')!.textContent).not.toContain('轻跑 3 代')
  scroller.scrollTop = 0
  await until(() => chosen() === '商品')
})

test('what a shop writes about its goods cannot run', async () => {
  const app = await open(detail, {
    query: { id: 101 },
    mall: ({ subjects }) => {
      // Covers a handler on an element that is kept, an image whose loading error would run code,
      // and a script element. The text itself must still be shown.
      const html =
        '<p onclick="alert(1)">Soft</p><img src="x" onerror="window.hacked = 1"><script>window.hacked = 1</script>'
      subjects.catalogue.article(101)!.description = { zh: html, en: html }
    },
  })
  const text = await app.see('Soft')
  expect(text.getAttribute('onclick')).toBeNull()
  expect(text.parentElement!.innerHTML).not.toMatch(/script|onerror/)
})

test('a live room shows its small window', async () => {
  const app = await open(detail, {
    query: { id: 101, lv_room_id: 7 },
    mall: ({ mall }) =>
      mall.override('app.liveplay/room_init/start', () => ({ room: { status: 1 } }) as never),
  })
  const close = await until(() => app.root.querySelector<HTMLElement>('.live button'))
  close.click()
  await until(() => !app.root.querySelector('.live'))
})

const CODE = 'app.user/user/get_invite_code'

test('a service is asked for under the code of the anchor who has led to it', async () => {
  const app = await open('/service/pages/service_goods/service_goods/goods_detail', {
    query: { id: 1616, lv_room_id: 7 },
    network: ({ answer }) => answer(CODE, { invite_code: 'ANCHOR' }),
  })
  await app.settled()
  // A single request that already carries the code: the service page waits for the code before it
  // asks.
  expect(app.sent('app.service_goods/goods/goods_info').map(({ invite_code }) => invite_code)).toEqual([
    'ANCHOR',
  ])
})

test('goods do not wait for the code of the anchor who has led to them, but the mall knows it before they are bought', async () => {
  let release = () => {}
  const app = await open(detail, {
    signedIn: true,
    query: { id: 101, lv_room_id: 7 },
    network: ({ answer, hold }) => {
      answer(CODE, { invite_code: 'ANCHOR' })
      release = hold(CODE)
    },
  })
  const codes = () => app.sent('app.goods/goods/goods_info').map(({ invite_code }) => invite_code)
  await app.see('立即购买')
  release()
  await app.settled()
  // The goods were shown while the code was still held back, and its arrival alone doesn't cause a
  // second request.
  expect(codes()).toEqual([''])
  await app.tap('立即购买')
  await app.tap('完成')
  await app.onPage(ORDER_CONFIRM.slice(1))
  // Buying reads the goods again with the code first, so the mall knows the anchor by the time the
  // order is confirmed.
  expect(codes()).toEqual(['', 'ANCHOR'])
})

test('the mall is told of the anchor again when it did not hear, and what was chosen stays', async () => {
  const app = await open(detail, {
    signedIn: true,
    query: { id: 101, lv_room_id: 7 },
    network: ({ answer }) => answer(CODE, { invite_code: 'ANCHOR' }),
  })
  const codes = () => app.sent('app.goods/goods/goods_info').map(({ invite_code }) => invite_code)
  const tries = () => app.sent('app.order/cart/add_item').length
  const chosen = () =>
    [...app.root.querySelectorAll('[aria-pressed=true]')].map((one) => one.textContent.trim())
  await app.tap('加入购物车')
  await app.tap('41码')
  // The reply to the next request for the goods, the one that carries the code, gets lost. The
  // page can't tell whether the mall has heard it.
  app.trouble('app.goods/goods/goods_info', 'lost')
  for (const count of [1, 2]) {
    app.trouble('app.order/cart/add_item', 'refused')
    // A tap may be ignored while the button is busy, so it is repeated until this round's request
    // to the cart has been sent.
    await until(() => (app.find('完成')?.click(), tries() === count))
    await app.settled()
    expect(chosen()).toContain('41码')
  }
  // The first request is the page's own, without a code. The second was lost, so the next attempt
  // to buy has to send the code once more.
  expect(codes()).toEqual(['', 'ANCHOR', 'ANCHOR'])
})

test.each([
  // What goes wrong with the first request, whether the cart can be read after it, and how often goods are sent.
  ['lost', true, 1],
  ['lost', false, 1],
  ['down', true, 2],
  ['down', false, 2],
] as const)('goods whose reply is %s are in the cart once (%s)', async (trouble, isRead, times) => {
  let shop!: MallApp
  const app = await open(detail, { signedIn: true, query: { id: 101 }, mall: (fresh) => (shop = fresh) })
  const { carts, catalogue } = shop.subjects
  // The cart is emptied and given three of other goods, which must neither be changed nor be taken
  // for the goods being added.
  carts.remove(
    LIN,
    carts.of(LIN, 'cart').map(({ id }) => id),
  )
  carts.add(LIN, 'cart', 102, catalogue.article(102)!.skus[0]!.spec, 3)
  await app.tap('加入购物车')
  await app.tap('41码')
  app.trouble('app.order/cart/add_item', trouble)
  if (!isRead) app.trouble('app.order/cart/cart_list', 'down')
  // The sheet doesn't wait for anything else: a tap would add the goods again.
  app.hold('app.order/cart/count', Infinity)
  await app.tap('完成')
  await app.see(/可能已经生效/)
  await app.settled()
  // The sheet may still be open because it couldn't tell whether the goods had arrived. A second
  // tap then has to settle it without adding them twice.
  if (app.find('完成')) await app.tap('完成')
  await app.gone('完成')
  await app.settled()
  const held = carts.of(LIN, 'cart').map(({ articleId, num }) => `${articleId} × ${num}`)
  expect(held.sort()).toEqual(['101 × 1', '102 × 3'])
  // With "lost" the mall had added the goods and only its reply went missing, so they may be sent
  // only once. With "down" nothing had been added, and a second request is needed.
  expect(app.sent('app.order/cart/add_item')).toHaveLength(times)
  // One new item and the three from before make 4, although the route that counts the cart never
  // answers in this test.
  expect(app.root.querySelector('.goods-detail footer .count-badge')?.textContent).toBe('4')
})

const mug = { id: 9, name: 'Mug', type: 'virtual', image: '/mug.png', min_price: '1,234.50', quantity: '3' }
const onlySku = { spec: 'k9', spec_index: '', price: '1,234.50', quantity: '3', score: '0' }

/**
 * Opens the page with goods made of mug and the given fields. The first argument changes the goods
 * themselves, the second the short form sent beside them, so a test can vary how each is written.
 */
async function openMug(data: object, goods_short: object = {}) {
  const reply = { data: { ...mug, ...data }, goods_short: { id: 9, name: 'Mug', ...goods_short } }
  return open(detail, {
    signedIn: true,
    query: { id: 9 },
    network(network) {
      network.answer('app.goods/goods/goods_info', reply)
      network.answer('app.order/cart/add_item', { cart_count: '1' })
    },
  })
}

// The mall may write "nothing" as null, false, an empty string or an empty array, and a list as an
// object with numbered keys. None of this may break the page. The last column is the variant sent
// to the cart; null means that the form has no such field.
test.each([
  [{ spec: null, spec_goods: null, voucher: null, score: '0' }, { gallery: null }, null],
  [{ spec: false, spec_goods: false, voucher: false }, { gallery: false }, null],
  [{ spec: '', spec_goods: [onlySku] }, {}, 'k9'],
  [{ spec: [], spec_goods: [onlySku] }, { gallery: [], min_vip_price: '0.00' }, 'k9'],
  [
    { spec: { 0: { name: 'Size', item: [{ name: 'L' }] } }, spec_goods: [{ ...onlySku, spec_index: 0 }] },
    { gallery: '' },
    'k9',
  ],
])(
  'goods with %j and %j show their picture, price and quantity, and can be bought',
  async (data, short, spec) => {
    const app = await openMug(data, short)
    await app.see('1件')
    await app.tap('加入购物车')
    await app.tap('+')
    await app.see('2件')
    // Without a gallery the page falls back on the picture of the goods themselves.
    expect(app.root.querySelector('.gallery img')!.getAttribute('src')).toBe('/mug.png')
    expect(app.root.querySelector('.introduce .prices')!.textContent).toBe('¥1,234.50')
    expect(app.root.querySelector('.facts')!.firstElementChild!.textContent).toBe('¥1,234.50')
    // No variant was tapped before: where there is only one, as with the single size L, it counts
    // as chosen.
    await app.tap('完成')
    await app.see('已加入购物车')
    const { form } = times(app, 'app.order/cart/add_item')[0]!
    expect([form.get('spec'), form.get('num')]).toEqual([spec, '2'])
  },
)

test.each([
  ['1', '¥99.00', '¥109.00'],
  ['0', '¥109.00', undefined],
])(
  'whoever is a member (%s) sees recommended goods for %s, also in their sheet',
  async (is_vip, now, was) => {
    // The first card has no variants, so its sheet uses the card's own prices. The second has one,
    // whose own price and member price must be used and come to the same amounts.
    const price = { price: '109.00', use_vip_price: '99.00' }
    const card = { ...mug, id: 10, source: 'shop', min_price: '109.00', min_vip_price: '99.00', quantity: 3 }
    const data = [
      { ...card, spec: '', spec_goods: false },
      { ...card, id: 11, spec: [], spec_goods: [{ ...onlySku, ...price }] },
    ]
    const app = await open(detail, {
      signedIn: true,
      query: { id: 101 },
      network({ answer }) {
        // void discards the value of the assignment, so the callback only changes the reply and
        // returns nothing.
        answer('app.user/account_manage/get_user', (reply) => void (reply.data.is_vip = is_vip))
        answer('app.goods/goods/recommended_list', { data: { total: 2, data } })
      },
    })
    await app.see('为您推荐')
    for (const add of app.root.querySelectorAll<HTMLElement>('.recommended .add-to-cart')) {
      await app.tap(add)
      const prices = await until(() => app.root.querySelector('[role=dialog] .facts .price'))
      expect(prices.querySelector('.now')!.textContent).toBe(now)
      expect(prices.querySelector('s')?.textContent).toBe(was)
      // Closes this sheet before the next card is tapped, so the dialog found in the next round is
      // the new one.
      await app.tap('关闭')
    }
  },
)

// The flags are strings, and "0" is truthy in JavaScript. A plain truth test would show goods as
// favourites and vouchers as claimed when they are not.
test.each([
  ['0', '收藏', '领取'],
  ['1', '已收藏', '已领取'],
])('with flags written as %o the goods offer %o and their voucher %o', async (flag, favourite, claim) => {
  const voucher = [{ id: 1, name: 'Ten off', reduce_amount: '10.00', reduce_limit: '100.00', is_get: flag }]
  const app = await openMug({ is_collect: flag, voucher })
  app.answer('app.goods/goods/goods_collect', {})
  await app.tap(favourite)
  await app.see(flag === '0' ? '已收藏' : '收藏')
  // The old flag doubles as the wish to cancel: "1" means the goods were a favourite, and the tap
  // takes them off the list.
  expect(app.sent('app.goods/goods/goods_collect')).toMatchObject([{ goods_id: '9', cancel: flag }])
  app.answer('app.coupon/voucher/voucher_get', { able_get: '0' })
  await app.tap('领券')
  await app.tap(claim)
  // The claim is answered with able_get "0", so nothing is left to claim and the label changes to
  // 已领完. A voucher that was already claimed keeps its label.
  await app.see(flag === '0' ? '已领完' : claim)
})
