/*
 * Sends requests to the mall as the shop's client would and checks search, stock, vouchers, city
 * lookup, uploads and pictures, with a look into its `subjects` where a reply alone would not tell
 * enough. A fresh mall before each test keeps claims, favourites and stock apart. `search` gathers
 * all pages of a result, so the tests can compare whole lists. The test of all sample pictures
 * builds a separate mall with the surroundings of the Node host.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { createMall } from '@mall/app'
import { categories as serviceCategories } from '@mall/modules/services/sample-goods'
import live from '@mall/modules/live'
import takeout from '@mall/modules/takeout'
import { LIN, ZHOU } from '@mall/people/seed'
import { bannerPicture } from '@mall/media/pictures'
import { nodeSurroundings } from '@mall/host/start'
import type { GoodsCard } from '@/records/goods'
import { freshMall, ORIGIN } from '../kit/mall'

let mall: ReturnType<typeof freshMall>
beforeEach(() => {
  mall = freshMall()
})

const SHOES = 101

async function search(form: Record<string, string | number>): Promise<GoodsCard[]> {
  const found: GoodsCard[] = []
  // `last` starts at 1, so the first page is requested in any case; each reply then sets the real
  // end. With a `last_page` of 3 the loop asks for pages 1, 2 and 3.
  for (let page = 1, last = 1; page <= last; page++) {
    const { data } = (await mall.ask('app.goods/goods/search_goods', { ...form, page })).data
    found.push(...data.data)
    last = data.last_page
  }
  return found
}

describe('goods', () => {
  test('every SKU has a key of its own and a place in the groups of its goods', () => {
    const { articles, categories, brands, sellers } = mall.subjects.catalogue
    const { kitchens } = mall.subjects.use(takeout)
    const all = [...articles.values()]
    const keys = all.flatMap((article) => article.skus.map((sku) => sku.spec))
    // The keys must be unique over all goods, not just within one article.
    expect(new Set(keys).size).toBe(keys.length)
    for (const { id, skus, groups, categoryId, brandId, sellerId, source } of all) {
      const fits = (index: string) => {
        // An index such as "0.1" means item 0 of the first group and item 1 of the second. An
        // empty one stands for no groups; splitting it would give one empty part, which `Number`
        // turns into 0.
        const at = (index ? index.split('.') : []).map(Number)
        return at.length === groups.length && at.every((item, g) => groups[g]!.items[item])
      }
      // The length counts too, because `every` alone would accept goods without any SKU.
      expect(skus.length && skus.every((sku) => fits(sku.index)), `SKUs of ${id}`).toBeTruthy()
      // Takeout stores and services have categories of their own.
      const onMenu = kitchens.all.get(sellerId)?.categories.some((category) => category.id === categoryId)
      const listed = source.startsWith('service') ? serviceCategories : categories
      // For a takeout store `onMenu` is a boolean and decides alone, even when false. It is
      // undefined for other sellers, and only then do the category list and the seller count.
      expect(
        (onMenu ?? (listed.has(categoryId) && sellers.has(sellerId))) && (!brandId || brands.has(brandId)),
      ).toBe(true)
    }
  })

  // Markup characters are searched as plain text, capitals make no difference, and the Chinese
  // name finds the same shoes as the English one.
  test.each([
    ['<b>', [164]],
    ['a&b', [165]],
    ['lightrun SHOES', [101]],
    ['轻跑', [101]],
    ['no such thing', []],
  ])('a search for %s finds just what is named so', async (keywords, ids) => {
    expect((await search({ keywords })).map((goods) => goods.id)).toEqual(ids)
  })

  test('sorts, filters and pages work together', async () => {
    const all = await search({})
    // An article that appeared on two pages would make the set smaller than the list.
    expect(new Set(all.map((goods) => goods.id)).size).toBe(all.length)
    expect(all.length).toBeGreaterThanOrEqual(60)

    const prices = (await search({ order_by_type: 2, min_price: 50, max_price: 200 })).map((g) =>
      Number(g.min_price),
    )
    // Both price limits are inclusive, and order type 2 must give rising prices. The expected list
    // is worked out from the unfiltered result.
    expect(prices).toEqual(
      all
        .map((g) => Number(g.min_price))
        .filter((p) => p >= 50 && p <= 200)
        .sort((a, b) => a - b),
    )
    // Order type 1 sorts by sales from high to low, here together with a filter for two brands.
    const sales = (await search({ order_by_type: 1, brand_ids: '301,303' })).map((g) => g.sales_num)
    expect(sales.length).toBeGreaterThan(5)
    expect(sales).toEqual(sales.toSorted((a, b) => Number(b) - Number(a)))
    expect((await search({ type: 'service,virtual' })).every((g) => g.type !== 'goods')).toBe(true)
  })

  test('a held voucher narrows the list to what it is good for, for its owner alone', async () => {
    const { vouchers } = mall.subjects.coupons
    const held = vouchers.claim(LIN, 407)
    const ids = async (userId: number) => {
      const reply = await mall.ask('app.goods/goods/search_goods', { user_voucher_id: held.id }, userId)
      return reply.data.data.total
    }
    expect(await ids(LIN)).toBe(1)
    // The voucher belongs to LIN. For ZHOU its id is ignored rather than refused, so the full list
    // comes back.
    expect(await ids(ZHOU)).toBeGreaterThan(60)
  })

  test('goods that do not exist are refused in the language of the caller', async () => {
    const reply = await mall.ask('app.goods/goods/goods_info', { id: 99999, api_locale: 'en' })
    expect(reply.errcode).not.toBe(0)
    // Printable ASCII only, so a message in Chinese would fail, and so would an empty one.
    expect(reply.message).toMatch(/^[\x20-\x7e]+$/)
  })

  test('a favourite belongs to who chose it', async () => {
    const isFavourite = async (userId: number) =>
      (await mall.ask('app.goods/goods/goods_info', { id: SHOES }, userId)).data.data.is_collect
    // No user is given, and a favourite needs one: the reply is the error for a missing sign-in.
    expect((await mall.ask('app.goods/goods/goods_collect', { goods_id: SHOES, cancel: 0 })).errcode).toBe(
      60001,
    )
    await mall.ask('app.goods/goods/goods_collect', { goods_id: SHOES, cancel: 0 }, ZHOU)
    // The visitor without a sign-in must not see ZHOU's choice.
    expect([await isFavourite(ZHOU), await isFavourite(0)]).toEqual([1, 0])
    await mall.ask('app.goods/goods/goods_collect', { goods_id: SHOES, cancel: 1 }, ZHOU)
    expect(await isFavourite(ZHOU)).toBe(0)
  })

  test('stock ends at nothing and comes back', () => {
    const { catalogue } = mall.subjects
    const sku = catalogue.article(SHOES)!.skus[0]!
    // The number is kept apart because `take` changes the stock of this very SKU.
    const before = sku.stock
    catalogue.take(SHOES, sku.spec, before)
    // Nothing is left, so even a single piece must throw and leave the stock at 0. Otherwise
    // giving back `before` would not restore the old number.
    expect(() => catalogue.take(SHOES, sku.spec, 1)).toThrow()
    catalogue.giveBack(SHOES, sku.spec, before)
    expect(sku.stock).toBe(before)
  })

  test.each([
    ['西湖区', true],
    ['海口市', false],
    // Shenzhen has a district of that name too.
    ['龙华区', true],
  ])('delivery to %s: %s', async (area, inStock) => {
    const reply = await mall.ask('app.goods/goods/goods_sku_check', { goods_id: SHOES, area })
    expect(reply.errcode === 0).toBe(inStock)
  })
})

describe('vouchers', () => {
  test('can be claimed up to the limit of each user', async () => {
    const claim = (userId: number) => mall.ask('app.coupon/voucher/voucher_get', { voucher_id: 402 }, userId)
    expect((await claim(0)).errcode).toBe(60001)
    // `able_get` tells whether one more may be claimed. It is true after the first claim and false
    // after the second, so the limit is two and the third is refused. ZHOU has a count of his own.
    expect((await claim(LIN)).data.able_get).toBe(true)
    expect((await claim(LIN)).data.able_get).toBe(false)
    expect((await claim(LIN)).errcode).not.toBe(0)
    expect((await claim(ZHOU)).errcode).toBe(0)
  })

  test('a promotion tells what is missing over all lines of its seller', async () => {
    // Seller 11 has 2 * 90.00 = 180.00, which is 20.00 short of 200.00. Seller 12 reaches 91.80 +
    // 10.00 = 101.80 over two lines and so passes 99.00. Seller 13 has no promotion and must be
    // absent from the result.
    const lines = [
      { s: 11, p: '90.00', n: 2 },
      { s: 12, p: '45.90', n: 2 },
      { s: 12, p: '10.00', n: 1 },
      { s: 13, p: '10.00', n: 1 },
    ]
    const { data } = await mall.ask('app.coupon/voucher_promote/promote_info', {
      list: JSON.stringify(lines),
    })
    expect(data.pm_info).toEqual({
      11: { seller_id: 11, full: 0, buy_condition: '200.00', returnCoupon: '10.00', price: '20.00' },
      12: { seller_id: 12, full: 1, buy_condition: '99.00', returnCoupon: '5.00', price: '0.00' },
    })
  })
})

// A position in a city without service still gets its own area, marked with status 1. Without a
// position the answer falls back to 330100.
test.each([
  ['Hangzhou', { lat: 30.26, lng: 120.13 }, { id: 330100, status: 0 }],
  ['Beijing', { lat: 39.9, lng: 116.45 }, { id: 110100, status: 0 }],
  ['a city that is not served', { lat: 16.8, lng: 112.3 }, { id: 460300, status: 1 }],
  ['no position', { lat: '', lng: '', fail_res: '{}' }, { id: 330100, status: 0 }],
])('the city of a position: %s', async (_, position, { id, status }) => {
  const { data } = await mall.ask('app.city/city/get_city_info_by_latlng', position)
  expect(data).toMatchObject({ area: { id }, city_info: { status } })
})

describe('pictures that people send', () => {
  // Enough for the mall to take the upload as a PNG; the test below gets the same bytes back.
  const png = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 1, 2, 3, 4]
  const send = async (bytes: Uint8Array<ArrayBuffer>) => {
    const body = new FormData()
    // Name and type claim a PNG whatever the bytes are, so a refusal of other content must come
    // from looking at the bytes.
    body.set('file', new File([bytes], 'a.png', { type: 'image/png' }))
    const request = new Request(`${ORIGIN}/app.util/upload/image`, { method: 'POST', body })
    return (await mall.fetch(request)).json()
  }

  test('come back as they were', async () => {
    const { data } = await send(new Uint8Array(png))
    const back = await mall.fetch(new Request(data.file_url))
    expect(back.headers.get('content-type')).toBe('image/png')
    expect([...new Uint8Array(await back.arrayBuffer())]).toEqual(png)
  })

  test('are refused when they are something else or too large', async () => {
    expect((await send(new TextEncoder().encode('<svg onload="alert(1)"/>'))).errcode).not.toBe(0)
    // One byte over 10 MiB. It starts with the same bytes as the accepted picture, which leaves
    // the size as the reason for the refusal.
    const large = new Uint8Array(10 * 1024 * 1024 + 1)
    large.set(png)
    expect((await send(large)).errcode).not.toBe(0)
  })

  test('make room for newer ones by their size', async () => {
    const isKept = async (url: string) => (await mall.fetch(new Request(url))).ok
    // 400 pictures of 12 bytes are just 4,800 bytes, and the first must survive them: the number
    // of pictures alone may not push it out.
    const [first] = await Promise.all(Array.from({ length: 400 }, () => send(new Uint8Array(png))))
    expect(await isKept(first.data.file_url)).toBe(true)
    const large = new Uint8Array(10 * 1024 * 1024)
    large.set(png)
    // Twenty pictures of 10 MiB add 200 MiB, sent one after the other. That has to displace the
    // oldest.
    for (let i = 0; i < 20; i++) await send(large)
    expect(await isKept(first.data.file_url)).toBe(false)
  })
})

test('a drawn picture holds its words as words', async () => {
  // The title tries to close the text element and open a script. Its words must stay readable
  // while the tag must not survive as markup.
  const picture = await mall.get(bannerPicture({ title: '</text><script>alert(1)</script>', things: ['🎁'] }))
  const drawn = await picture.text()
  expect(drawn).toContain('alert(1)')
  expect(drawn).not.toContain('<script')
})

test('all pictures and films of the sample data are there', async () => {
  // This `fetch` is the mall's own and hides the global one, so the requests below don't go over
  // the network.
  const { mall: played, subjects, fetch } = createMall(nodeSurroundings)
  const { articles, categories, brands, sellers } = subjects.catalogue
  const paths = [
    ...[...articles.values()].flatMap((article) => [article.image, ...article.gallery]),
    ...[...categories.values()].flatMap((category) => [category.image.zh, category.icon]),
    ...[...brands.values()].map((brand) => brand.icon),
    ...[...sellers.values()].flatMap((seller) => [seller.logo, seller.banner.en]),
    ...[...subjects.use(live).anchors.all.values()].map((anchor) => anchor.film),
  ]
  // Three routes, two ids and three pages make 18 requests; the payment list is added as the
  // nineteenth.
  const composed = ['load_home', 'load_user_center', 'load'].flatMap((name) =>
    ['1', '2'].flatMap((id) =>
      ['1', '2', '3'].map((page) => [`app.diy_page/page/${name}`, { id, page }] as const),
    ),
  )
  const replies = await Promise.all(
    [['app.order/order/payment_list', { token: played.signIn(LIN) }] as const, ...composed].map(
      ([route, form]) => played.answer(route, form, ORIGIN),
    ),
  )
  // Checked first, because a refused page would name no pictures and hide missing ones.
  expect(replies.filter(({ errcode }) => errcode)).toEqual([])
  // Takes the path out of each absolute address in the replies. The match stops at a quote or a
  // backslash, so it also ends properly in JSON that is nested as an escaped string.
  const sent = JSON.stringify(replies).matchAll(/"https:[^"]+?(\/(?:pictures|app\/static)\/[^"\\]+)/g)
  paths.push(...[...sent].map(([, path]) => path!))
  const missing = []
  // The set asks for each path once, however many goods share it.
  for (const path of new Set(paths)) if (!(await fetch(new Request(ORIGIN + path))).ok) missing.push(path)
  expect(missing).toEqual([])
})

test('the office makes the mall fail, though not at the wish of another site', async () => {
  const press = async (to: string, origin = ORIGIN) => {
    const body = new URLSearchParams({ action: 'trouble', to }).toString()
    return mall.fetch(new Request(`${ORIGIN}/office`, { method: 'POST', headers: { origin }, body }))
  }
  const categories = () => mall.ask('app.cate/cate/cate_list')
  expect((await press('empty', 'https://elsewhere.example')).status).toBe(403)
  // The refused press must have changed nothing, so the categories still come in full.
  expect((await categories()).data.data).toHaveLength(10)
  await press('empty')
  // In this mode the mall reports success but leaves out `data`, until `none` ends it.
  expect(await categories()).toEqual({ errcode: 0, message: '' })
  await press('none')
  expect((await categories()).data.data).toHaveLength(10)
})
