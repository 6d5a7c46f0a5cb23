/*
 * Mounts widgets and whole pages of the app in a browser, with replies written by hand whose
 * shapes differ: numbers as strings, lists keyed by position, `[]` or null where a record is due.
 * `compose` builds a page out of `widget` descriptions, while `open` goes to a route; both take a
 * `network` hook that sets the replies before anything is asked. A test then waits with `app.see`
 * or `until` and checks text, measured boxes, computed colours or the pages that the app
 * requested. Where a surplus request would be the fault, the order is wait, settle, then compare
 * the whole list of pages.
 */
import { expect, test } from 'vitest'
import type { RouteName } from '@/records/routes'
import { open, until } from '../kit'
import { compose, look, widget } from './compose'

const GOODS = 'app.diy_page/page/goods_list'
const TAKEOUT = 'app.to_diy_page/diy_page/store_list'
const WX_LIVE = 'app.wl_diy_page/wl_page/live_list'
const RECOMMENDED = 'app.goods/goods/recommended_list'
/**
 * Handed to `reply`, not to `answer`, in the tests below that want the fixed layout of a page
 * rather than a composed one.
 */
const noSuchPage = { errcode: 1, message: 'none' }
/**
 * The two prices differ so that a rendered text tells which field it came from: 269.00 is the
 * plain price, 255.00 the member price.
 */
const goods = { id: 1, name: 'Kettle', min_price: '269.00', min_vip_price: '255.00', url: '' }

/**
 * Sets one fixed body for the route, so a request for page 2 gets the same rows as page 1; the
 * test of repeated takeout pages depends on that. `void` keeps the hook from returning what
 * `answer` returns.
 */
const withReply = (name: string, style: object, route: RouteName, data: Record<string, unknown>) =>
  compose([widget(name, {}, style)], { network: ({ answer }) => void answer(route, data) })

/**
 * Drops all white space, so "Article 1" has to be compared as "Article1". A missing element gives
 * undefined, not an empty string, which lets tables below expect undefined for "not rendered at
 * all".
 */
const textOf = (element?: Element | null) => element?.textContent?.replace(/\s/g, '')

test('help articles open from their picture, and take no taps from the rest of the page', async () => {
  const articles = [1, 2].map((id) => ({ id, title: `Article ${id}` }))
  const app = await compose(
    [
      widget('baseText', { content: 'Above' }, {}),
      widget('shopHelpList', { tabList: [{ name: 'First' }, { name: 'Second' }] }, {}),
    ],
    { network: ({ answer }) => void answer('app.diy_page/page/help_list', { data: { data: articles } }) },
  )
  await app.see('Article 2')
  await app.tap('Above')
  // The second tab asks the same route again, so two entries in `pagesOf` prove that this tap
  // reached the tab and was not caught by an article.
  await app.tap('Second')
  await until(() => app.pagesOf('app.diy_page/page/help_list').length === 2)
  await app.see('Article 1')
  // Both calls use viewport coordinates. `elementFromPoint` returns what lies on top, 30 pixels
  // inside the picture, so the check fails if anything but the button of the first article covers
  // it there.
  const { x, y } = app.root.querySelector('.first .picture')!.getBoundingClientRect()
  expect(textOf(document.elementFromPoint(x + 30, y + 30)?.closest('button'))).toBe('Article1')
})

// Flags come as numbers and as strings, and '0' has to mean off although a non-empty string is
// truthy in JavaScript. With `showvipprice` the member price leads; `showprice` adds 269.00 behind
// it, and `showpriceline` strikes a 269.00 through. With `showprice` and `showpriceline` but no
// member price, the line reads ¥269.00 and a ¥269.00 is struck as well.
test.each([
  [{ showprice: 1 }, '¥269.00', undefined],
  [{ showprice: 1, showpriceline: 1 }, '¥269.00', '¥269.00'],
  [{ showprice: '0', showvipprice: '1' }, '¥255.00会员价', undefined],
  [{ showprice: 1, showvipprice: 1, showpriceline: '0' }, '¥255.00会员价¥269.00', undefined],
  [{ showprice: 1, showvipprice: 1, showpriceline: 1 }, '¥255.00会员价¥269.00', '¥269.00'],
  [{ showprice: '0' }, '', undefined],
])('goods with %o read "%s" in any currency, with %s struck through', async (style, prices, struck) => {
  const app = await compose([widget('shopGoodsList', {}, { format: '2', showname: 1, ...style })], {
    network({ answer }) {
      answer(GOODS, { goods_list: [goods], page: 1, total_page: 1 })
      // A function receives the reply that would have been sent and changes one field of it. The
      // expected texts keep their ¥ although the mall names '$' as its currency.
      answer('app.util/init', (info) => ({ ...info, currency: '$' }))
    },
  })
  await app.see('Kettle')
  const line = app.root.querySelector<HTMLElement>('.prices')!
  // `text-decoration-line` is not inherited, so a child of a struck element computes to `none`.
  // The search below therefore lands on the element that carries the line itself.
  const isStruck = (part: Element) => getComputedStyle(part).textDecorationLine === 'line-through'
  // `innerText` leaves out what CSS hides, unlike the `textContent` behind `textOf`, so a price
  // that is in the DOM but not displayed would not count here.
  expect(line.innerText.replace(/\s/g, '')).toBe(prices)
  expect(textOf([...line.querySelectorAll('*')].find(isStruck))).toBe(struck)
})

test.each([
  [1, false],
  [2, true],
])('goods of format 4 with detail %o have a wide picture above the name: %o', async (format_detail, wide) => {
  const style = { ...look, format: '4', format_detail }
  const app = await withReply('shopGoodsList', style, GOODS, { goods_list: [goods] })
  const name = (await app.see('Kettle')).getBoundingClientRect()
  const picture = app.root.querySelector('.product .picture')!.getBoundingClientRect()
  // Two independent signs have to agree. For detail 2 the picture is more than one and a half
  // times as wide as high and the name starts at or below its lower edge; for detail 1 neither
  // holds, so the name begins beside or over the picture.
  expect([picture.width > picture.height * 1.5, name.top >= picture.bottom]).toEqual([wide, wide])
})

test('a carousel loads its next page when it comes near its last slide, and no sooner', async () => {
  const app = await compose([widget('shopGoodsList', {}, { ...look, display: 2 })])
  await until(() => app.root.querySelector('.product'))
  // Without this pause a premature request for page 2 could still be on its way, and the next
  // check would pass too early.
  await app.settled()
  expect(app.pagesOf(GOODS)).toEqual([1])
  const strip = app.root.querySelector('.carousel .strip')!
  // Moves the strip on by three of its own widths, which has to be near enough to the end to call
  // for page 2.
  strip.scrollLeft = strip.clientWidth * 3
  // Slides marked `inert` are left out, so the 20 counts goods in the usable slides after both
  // pages have arrived.
  await until(() => strip.querySelectorAll('.slide:not([inert]) .product').length === 20)
  await app.settled()
  expect(app.pagesOf(GOODS)).toEqual([1, 2])
})

test('the scan button has the colour of the text in its field, not that of the bar’s icons', async () => {
  // Icons and field are both white, so the expected colour can come from `inputfColor` alone:
  // #123456 is 18, 52, 86 in decimal. The English locale is what makes the button findable as
  // "Scan".
  const style = { showFirst: 1, scanShow: 1, iColor: '#fff', inputColor: '#fff', inputfColor: '#123456' }
  const app = await compose([widget('shopSearchBar', {}, style)], { locale: 'en' })
  expect(getComputedStyle((await app.see('Scan')).querySelector('svg')!).color).toBe('rgb(18, 52, 86)')
})

// The limits fit a width of 16 in which a Chinese character counts two and a Latin one counts one.
// Eight Chinese characters make 16 and stay whole, a ninth is cut. "Fish-and-Chips24" has 16
// letters and stays, "Fish-and-Chips247" has 17 and loses its last. Seven characters and the bowl
// make 14 + 2 = 16; the bowl takes two UTF-16 units and must not be cut in half.
test.each([
  ['一二三四五六七八', '一二三四五六七八'],
  ['一二三四五六七八九', '一二三四五六七八...'],
  ['一二三四五六七🍜面', '一二三四五六七🍜...'],
  ['Fish-and-Chips24', 'Fish-and-Chips24'],
  ['Fish-and-Chips247', 'Fish-and-Chips24...'],
])('the takeout shop %s is shown as %s', async (name, shown) => {
  const app = await withReply('takeoutStoreList', look, TAKEOUT, { store_list: [{ store_id: 1, name }] })
  expect(textOf(await until(() => app.root.querySelector('.widget-card h3')))).toBe(shown)
})

test('takeout shops end when a mall that counts shops in `total` repeats its last page', async () => {
  // The body says page 1 of 30 shops whatever page was asked for. Going by `total` alone the list
  // would ask on and on, since one shop a page never reaches 30.
  const data = { store_list: [{ store_id: 1, name: 'Noodles' }], data: { current_page: 1, total: 30 } }
  const app = await withReply('takeoutStoreList', look, TAKEOUT, data)
  // Needs both a card and no `.load-more`; before the first reply the second half alone could hold
  // for an empty page.
  await until(() => app.root.querySelector('.widget-card') && !app.root.querySelector('.load-more'))
  // Page 2 has to be asked for to find out that it repeats page 1. It is then the last request,
  // and its shop does not make a second card.
  expect(app.pagesOf(TAKEOUT)).toEqual([1, 2])
  expect(app.root.querySelectorAll('.widget-card')).toHaveLength(1)
})

// Type 2 shows a range, whether the type is a string or a number, and prices get two decimals:
// 10.5 becomes 10.50 and 20 becomes 20.00. An empty array in place of the goods record yields no
// `.goods` element, hence undefined. The parameter `goods` hides the constant of the same name.
test.each([
  [{ name: 'Tea', price_type: '2', price: '10.50', price2: '20.90' }, 'Tea¥10.50-¥20.90'],
  [{ name: 'Tea', price_type: 2, price: 10.5, price2: 20 }, 'Tea¥10.50-¥20.00'],
  [[], undefined],
])('a live room with the goods %o shows %s', async (goods, shown) => {
  const app = await withReply('wxLiveList', look, WX_LIVE, {
    live_list: [{ roomid: 1, name: 'Room', goods }],
  })
  const card = await until(() => app.root.querySelector('.live-card'))
  expect(textOf(card.querySelector('.goods'))).toBe(shown)
})

test.each([
  ['0', 'store_detail'],
  ['1', 'seller_detail'],
])('a store with `link_type` %o opens %s', async (link_type, page) => {
  // The shop has both an `id` and a `seller_id`, so both kinds of page have something to open
  // with; `link_type` alone decides between them.
  const store_list = [{ id: 1, seller_id: '5', name: 'Corner' }]
  const app = await compose([widget('shopStoreList', { link_type })], {
    network: ({ answer }) => void answer('app.diy_page/page/store_list', { store_list }),
  })
  await app.tap('Corner')
  // Navigation changes the real address of the test page, and not at once, so the path is polled
  // rather than read straight after the tap.
  await until(() => location.pathname.endsWith(page))
})

test('lists in a description may be keyed by position, and its records may be `[]` or null', async () => {
  // The lists are objects with the single keys 1, 2 and 3, so code that reads index 0 or `length`
  // would find nothing. The style argument is `[]` too, and pictures and links are `[]` or null.
  const app = await compose([
    widget('shopNav', { iconlist: { 1: { iconname: 'Fruit', iconurl: [] } }, bgsrc: null }, []),
    widget('baseImageBanner', { imglist: { 2: { title: 'Summer', link: null } }, showtitle: '1' }, []),
    widget('userNav', { list: { 3: { title: 'Wallet', icon: [], link: { params: [] } } } }, []),
  ])
  for (const text of ['Fruit', 'Summer', 'Wallet']) await app.see(text)
})

test('the fixed home stops at `last_page`, also with a mall that would repeat it', async () => {
  const app = await open('/pages/index/home/home', {
    network({ answer, reply }) {
      reply('app.diy_page/page/load_home', noSuchPage)
      answer('commonapi', { banner: { errcode: 0, data: [] }, menu: null })
      answer('app.goods/goods/hot_sales', { data: [] })
      // Numbers arrive as strings, and the reply is the same for any page. The list has to stop
      // because `last_page` is '2', not because a page came back empty.
      answer(RECOMMENDED, { data: { data: [goods], per_page: '1', last_page: '2' } })
    },
  })
  // The text for "no more data" marks the end of the list, after which the requests can be
  // compared. Form values are strings, hence '1' and '2'.
  await app.see('没有更多数据了')
  const pages = app.asked.filter(({ route }) => route === RECOMMENDED).map(({ form }) => form.get('page'))
  expect(pages).toEqual(['1', '2'])
})

// A button needs stock that is known: no quantity at all and a null one both give none, while the
// string '5' gives one.
test.each([
  [{}, 0],
  [{ quantity: null, spec_goods: [] }, 0],
  [{ quantity: '5' }, 1],
])('hot goods with %j have %i buttons that put them into the cart', async (stock, buttons) => {
  const app = await open('/pages/index/home/home', {
    network({ answer, reply }) {
      reply('app.diy_page/page/load_home', noSuchPage)
      answer('app.goods/goods/hot_sales', { data: { data: [{ ...goods, ...stock }] } })
    },
  })
  await app.see('Kettle')
  expect(app.root.querySelectorAll('.product [aria-label="加入购物车"]')).toHaveLength(buttons)
})

// Each of these replies succeeds but holds nothing to draw, and has to lead to the same layout as
// a refused page.
test.each([
  ['/pages/index/home/home', 'load_home', []],
  ['/pages/index/home/home', 'load_home', { diy_page: [], page: { page: '1', total_page: '0' } }],
  ['/pages/account/index/index', 'load_user_center', { diy_page: { components: [] } }],
] as const)('%s has its own layout when %s answers %j', async (path, route, data) => {
  const app = await open(path, {
    // Spreading turns the `[]` of the first row into `{}`, so that reply has no fields at all.
    network: ({ answer }) => void answer(`app.diy_page/page/${route}`, { ...data }),
  })
  // Home is recognised by its heading for hot goods, the user centre by its invitation to sign in,
  // which shows because this test does not open the app as signed in.
  await app.see(route === 'load_home' ? '热门商品' : '点击去登录')
})

test('topic pictures without a height of their own stay on the screen', async () => {
  // `data:,` is a valid address with empty content, so no picture loads and none can lend the cell
  // a size. Three such cells share one row, and `max_height_image` is empty as well.
  const cell = { image: 'data:,', route_config: null }
  const app = await open('/pages/index/home/home', {
    network({ answer, reply }) {
      reply('app.diy_page/page/load_home', noSuchPage)
      const topics = [{ name: 'Topics', img_data: [[cell, cell, cell]], max_height_image: [] }]
      answer('commonapi', { zt: { errcode: 0, data: { zt_template_list: topics } } })
    },
  })
  await app.see('Topics')
  const edge = app.root.getBoundingClientRect().right
  for (const picture of app.root.querySelectorAll('.ser-subject button'))
    expect(picture.getBoundingClientRect().right).toBeLessThan(edge)
})

test('the fixed home offers another try when its blocks do not come', async () => {
  const app = await open('/pages/index/home/home', {
    network({ reply, trouble }) {
      reply('app.diy_page/page/load_home', noSuchPage)
      // The trouble is named once, and the request that follows the tap on "try again" has to
      // succeed for the last line to pass.
      trouble('commonapi', 'down')
    },
  })
  await app.tap('重试')
  await app.see('生鲜水果')
})

test('the fixed user centre shows no badge for "0", and does without counts', async () => {
  const app = await open('/pages/account/index/index', {
    signedIn: true,
    network({ answer, reply }) {
      reply('app.diy_page/page/load_user_center', noSuchPage)
      // Counts are strings, and '0' is truthy, so a plain test for a value would draw a badge with
      // a zero.
      answer('app.user_order/order_info/get_order_count', { total: ['7', '0', '7', '0', '0'] })
      answer('app.user/coupon/coupon_count', { data: null })
      answer('app.user_seller_balance/user_seller_balance/total_balance', [])
    },
  })
  await app.see('7')
  await app.settled()
  // The texts of all entries are joined, so the check covers zeros anywhere among them: the result
  // has to be a single 7 and nothing else.
  expect([...app.root.querySelectorAll('.entry')].map(textOf).join('')).toBe('7')
  // The balance reply is an empty array, and still an amount of 0.00 has to appear.
  await app.see('¥0.00商户余额')
})

test('every button of every widget has a name', async () => {
  const app = await open('/pages-account/pages/diy_page/diy_page/diy_page', { query: { id: 1 } })
  const unnamed = new Set<string>()
  // Works while it waits: each round scrolls the last `.page-scroll` on by 400 pixels and notes
  // nameless buttons. Collecting on the way matters because buttons may come or go as the page
  // scrolls. A button in the gallery ends the walk; the set keeps a button seen in several rounds
  // from being listed twice.
  await until(() => {
    const scroller = [...app.root.querySelectorAll('.page-scroll')].at(-1)!
    scroller.scrollTop += 400
    for (const button of app.root.querySelectorAll('button')) {
      if (!textOf(button) && !button.ariaLabel) unnamed.add(button.outerHTML.slice(0, 100))
    }
    return app.root.querySelector('.gallery button')
  }, 15_000)
  expect([...unnamed]).toEqual([])
})

test('a banner turns round at both ends, and waits for no first slide without a picture', async () => {
  const slides = [{ title: 'One' }, { title: 'Two', src: '/app/static/logo.png' }, { title: 'Three' }]
  const app = await compose([widget('baseImageBanner', { imglist: slides, showtitle: 1 }, {})])
  const strip = await until(() => app.root.querySelector('.slides .strip'))
  // Finds the slide under the middle of the strip. Both sides are measured in the viewport, so the
  // result holds wherever the strip is scrolled.
  const shown = () => {
    const middle = strip.getBoundingClientRect().left + strip.clientWidth / 2
    const at = (box: DOMRect) => box.left < middle && box.right > middle
    return textOf([...strip.children].find((slide) => at(slide.getBoundingClientRect()))!)
  }
  await until(() => shown() === 'One')
  expect(strip.querySelector('img[src$="logo.png"]')).toBeTruthy()
  // The strip has an extra place at either end. Position 0 stands before "One" and must lead to
  // "Three" at three widths; position 4 stands after "Three" and must lead back to "One" at one
  // width. `instant` avoids passing over the slides between, which could satisfy `shown` too soon.
  strip.scrollTo({ left: 0, behavior: 'instant' })
  await until(() => shown() === 'Three' && strip.scrollLeft === 3 * strip.clientWidth)
  strip.scrollTo({ left: 4 * strip.clientWidth, behavior: 'instant' })
  await until(() => shown() === 'One' && strip.scrollLeft === strip.clientWidth)
})

// No colour and white, also in capitals, keep the menu in an inset card. Another colour or a
// background picture takes it out to the left edge.
test.each([
  [{}, {}, true],
  [{ bgColor: '#FFFFFF' }, {}, true],
  [{ bgColor: '#ffd9e0' }, {}, false],
  [{}, { bgsrc: '/app/static/logo.png' }, false],
])('an icon menu with %o and %o stands in a card: %o', async (style, data, inset) => {
  const app = await compose([
    widget('shopNav', { iconlist: [{ iconname: 'Fruit' }], ...data }, { ...style, row: 3 }),
  ])
  const menu = (await app.see('Fruit')).closest('.slides')!.getBoundingClientRect()
  // A left edge above 0 is the sign of the inset; the height has to be 220 in either form.
  expect([menu.left > 0, menu.height]).toEqual([inset, 220])
})
