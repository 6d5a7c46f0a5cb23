/*
 * Checks the texts and the layout of cards that show coupons, promotions and goods. The first
 * tests call plain functions with small records and compare strings; the later ones open pages or
 * composed widgets and measure real boxes, so they need a browser that does layout. Their
 * `network` option alters answers on the way to the page, either by editing the data in place or
 * by returning a replacement. Elements arrive late, so `until` waits for one before anything is
 * measured.
 */
import { expect, test } from 'vitest'
import { toPackCard, validity } from '@/components/pack/pack-card'
import { redPacketPromise, voucherPromise } from '@/components/pack/promotions'
import { customText, shownPrice } from '@/features/goods/product'
import type { GoodsCard } from '@/records/goods'
import zh from '@/texts/zh/common'
import { open, until, type OpenOptions } from '../kit'
import { compose, look, widget } from '../page-builder/compose'
// Fetched before the first test's time runs.
import '@/dev/Widgets.vue'

const coupon = { name: 'x', reduce_amount: '10.00', reduce_limit: '100.00' }
const texts = { full: '满', reduce: '减', can_use: '可用', no_limit: '无门槛' }

// The long text keeps the decimals of the amount while the short one drops them: '100.00' becomes
// 100. Zero counts as no threshold both as a string and as a number, yet the short text still
// names it.
test.each([
  ['100.00', '满100.00可用', '满100减10'],
  ['0.00', '无门槛', '满0减10'],
  [0, '无门槛', '满0减10'],
])('the amount to spend %o reads %o, in short %o', (reduce_limit, long, tip) => {
  expect(toPackCard({ ...coupon, reduce_limit }, texts)).toMatchObject({ reduce_limit: long, tip })
})

test('a card keeps what the page adds, and a ready text about the amount', () => {
  // A `reduce_limit` that is not a number passes through as it is, and the numeric `limit` then
  // falls to 0. The third argument is merged into the card, which is how `sn` and `status` get
  // there.
  const card = toPackCard({ ...coupon, reduce_limit: '每单可用' }, texts, { sn: 'a', status: 0 })
  expect(card).toMatchObject({ reduce_limit: '每单可用', limit: 0, sn: 'a', status: 0 })
  // The sign goes between the word and the amount, and an empty `can_use` adds nothing after it.
  expect(toPackCard(coupon, { full: '满', can_use: '' }, { limitSign: '¥' }).reduce_limit).toBe('满¥100.00')
})

// A range from 00:00:00 to 23:59:59 covers whole days, so the clock is left out; 18:00 to 22:30
// does not, so it is shown. Values from the `_date` fields show no clock even if they contain one.
// An end counts as open when its date is empty or all zeros, or when its timestamp is 0, as with
// 1970-01-01 here. With both ends open the coupon is valid for good.
test.each([
  [{ begin_time: '2024-03-05 00:00:00', end_time: '2024-11-20 23:59:59' }, '2024.3.5-2024.11.20'],
  [
    { begin_date: '2024-03-05', begin_date_timestamp: 1, end_date: '', end_date_timestamp: 0 },
    '2024.3.5后有效',
  ],
  [{ begin_date: '1970-01-01', begin_time_timestamp: 0, end_time: '2024-03-05' }, '2024.3.5前有效'],
  [
    { begin_time: '2024-12-28 18:00:00', end_time: '2024-12-28 22:30:00' },
    '2024.12.28 18:00-2024.12.28 22:30',
  ],
  [
    {
      begin_date: '2024-12-28 18:00:00',
      begin_date_timestamp: 1,
      end_date: '2024-12-28 22:30:00',
      end_date_timestamp: 1,
    },
    '2024.12.28-2024.12.28',
  ],
  [{ begin_time: '0000-00-00 00:00:00', end_time: '0000-00-00' }, '永久有效'],
  [{}, '永久有效'],
])('a coupon with %o is valid %o', (dates, text) => {
  // `toPackCard` brings both spellings of the fields together under `begin_time` and `end_time`,
  // so `validity` needs to know just these two.
  const card = toPackCard({ ...coupon, ...dates }, texts)
  expect(validity(card.begin_time, card.end_time, zh.pack_card)).toBe(text)
})

const tiers = [
  { buy_condition: '100.00', reduce_amount: '5' },
  { buy_condition: '200.00', reduce_amount: '15' },
]

// Below the first tier the promise names that tier, and the gap is added once something has been
// spent: 100 - 80 leaves 20.00. A total of 0 or 'none' gives no gap. Reaching a tier exactly
// counts as reaching it, and 250 passes both tiers, so the higher one, 200, is named.
test.each([
  [0, '消费满100元,返5元现金红包'],
  ['none', '消费满100元,返5元现金红包'],
  ['80.00', '消费满100元,返5元现金红包，还差20.00元'],
  [100, '已满100.00元,返5元现金红包'],
  [250, '已满200.00元,返15元现金红包'],
])('who spends %o is promised: %s', (total, promise) => {
  expect(redPacketPromise(tiers, total, zh.promote)).toBe(promise)
})

test('without an offer nothing is promised', () => {
  // The gap of ¥30 is the offer's own `price`; no total is passed in from which it could be worked
  // out.
  const offer = { full: 0, buy_condition: '100', returnCoupon: '10', price: '30' } as const
  expect(voucherPromise(offer, zh.promote, '¥')).toBe('消费满¥100，返¥10现金券，还差¥30')
  expect(voucherPromise({}, zh.promote, '¥')).toBe('')
  expect(redPacketPromise([], 80, zh.promote)).toBe('')
})

test('amounts that are absent are not named', () => {
  const offer = { full: 0, buy_condition: '100', returnCoupon: '10' } as const
  expect(voucherPromise(offer, zh.promote, '¥')).toBe('消费满¥100，返¥10现金券')
  // A voucher without a value to return leaves nothing to promise, so the whole text goes, not
  // just the amount.
  expect(voucherPromise({ ...offer, returnCoupon: undefined }, zh.promote, '¥')).toBe('')
  // The first tier has no reward. A total of 250 still gets the promise of the second one, so an
  // empty tier does not spoil those after it.
  const nothing = { ...tiers[0]!, reduce_amount: '' }
  expect(redPacketPromise([nothing, tiers[1]!], 250, zh.promote)).toBe('已满200.00元,返15元现金红包')
  // With no amount to take off, the short text cannot be built and the coupon's name stands in for
  // it.
  const card = toPackCard({ ...coupon, reduce_amount: undefined }, texts)
  expect([card.reduce_amount, card.tip]).toEqual(['', coupon.name])
})

const goods = { min_price: '99.00', min_vip_price: '88.00', originalPrice: '120.00', pt_num: 25 } as GoodsCard

// The VIP price applies to `shop` goods in a grid, and the ordinary price, 99.00, then becomes the
// former one. Outside a grid, or for `pintuan` goods, 99.00 is the price and 120.00 the former
// one.
test.each([
  ['shop', true, '88.00', '99.00'],
  ['shop', false, '99.00', '120.00'],
  ['pintuan', true, '99.00', '120.00'],
] as const)('goods of %o (in a grid: %o) cost %o, formerly %o', (source, inGrid, price, was) => {
  expect(shownPrice({ ...goods, source }, inGrid)).toEqual({ price, was })
})

test('the fields of goods go into a line of the page in turn, and are not read again', () => {
  // The name is itself a placeholder. Were the line scanned again after the first insertion, 25
  // would land in the name and the second `%s` would stay open.
  const named = { ...goods, name: '%s' }
  expect(customText({ text: '%s: %s 人', field: ['name', 'pt_num'] }, named)).toBe('%s: 25 人')
  expect(customText({ text: '100%s' }, named)).toBe('100%s')
})

test('a voucher is taken by its active button alone; a red packet has no link', async () => {
  const app = await open('/dev/pages/widgets/widgets/widgets')
  await app.see('领取')
  const [voucher, taken, packet] = [...app.root.querySelectorAll<HTMLElement>('.pack-card')]
  // `innerText` is what is rendered, so a label hidden by CSS would not be counted.
  const names = (card?: HTMLElement) =>
    [...card!.querySelectorAll('button')].map((button) => button.innerText)
  expect([names(voucher), names(taken), names(packet)]).toEqual([['↗', '领取'], [], ['领取']])
  // Taking comes first because it stays on the page; the link button, tapped afterwards, leaves
  // for the cart.
  await app.tap(voucher!.querySelectorAll('button')[1]!)
  await app.see('"Orbelle"')
  await app.tap(voucher!.querySelector('button')!)
  await app.onPage('pages/cart/cart/cart')
})

test('a voucher shows its whole amount', async () => {
  const app = await open('/pages-account/pages/account/voucher/voucher', {
    signedIn: true,
    // `void` makes the callback return nothing: the answer is edited in place and not replaced.
    network: ({ answer }) =>
      answer('app.user/coupon/voucher_list', ({ data }) => void (data.data[0].reduce_amount = '12,345.00')),
  })
  const stub = await until(() => app.root.querySelector<HTMLElement>('.pack-card .stub'))
  expect(stub.querySelector('.price')!.clientWidth).toBeLessThan(stub.clientWidth)
})

const inThree = { ...look, format: '3', showaddbtn: 1 }

// Each row pairs an endpoint that delivers goods with a page or widget that draws them, so one
// measurement covers different card layouts.
test.each([
  [
    'app.goods/goods/recommended_list',
    (options: OpenOptions) =>
      open('/pages-other/pages/goods/goods_detail/goods_detail', { ...options, query: { id: 101 } }),
  ],
  [
    'app.diy_page/page/goods_list',
    (options: OpenOptions) => compose([widget('shopGoodsList', { limit: 3 }, inThree)], options),
  ],
  [
    'app.to_seller/goods/seller_goods',
    (options: OpenOptions) =>
      open('/takeout/pages/to_seller/seller_detail/seller_detail', { ...options, query: { id: 41 } }),
  ],
])('a long price from %s is shown whole and leaves its card the add button', async (route, openPage) => {
  const app = await openPage({
    network({ answer }) {
      // A currency mark of three characters makes the price wider still.
      answer('app.util/init', (info) => void (info.currency = 'HK$'))
      // Replacing in the JSON text reaches each quoted `min_price` at whatever depth it lies, so
      // the differing shapes of the three answers do not matter.
      answer(route, (data) =>
        JSON.parse(JSON.stringify(data).replace(/"min_price":"[^"]+"/g, '"min_price":"12,999.00"')),
      )
    },
  })
  const button = await until(() => app.root.querySelector('article :is(.add-to-cart, .plus)'))
  const card = button.closest('article')!
  const [mark, price, edge] = [button, card.querySelector('.now')!, card].map((one) =>
    one.getBoundingClientRect(),
  ) as [DOMRect, DOMRect, DOMRect]
  // Proves that the long price arrived; with a short one the measurements below would say nothing.
  expect(card.textContent).toContain('12,999.00')
  expect(Math.max(mark.right, price.right)).toBeLessThanOrEqual(edge.right)
  // The button may stand to the right of the price or below it. Either way the two boxes do not
  // overlap.
  expect(mark.left >= price.right || mark.top >= price.bottom).toBe(true)
})

test('a long price that the mall hides leaves the add button in its place', async () => {
  const app = await compose([widget('shopGoodsList', { limit: 3 }, { ...inThree, showprice: 0 })], {
    network: ({ answer }) =>
      answer('app.diy_page/page/goods_list', (data) => void (data.goods_list[0].min_price = '12,999.00')),
  })
  const button = await until(() => app.root.querySelector('article .add-to-cart'))
  const price = button.closest('article')!.querySelector('.prices')!
  // The button starts above the lower edge of the price row, so it has not been pushed into a row
  // of its own.
  expect(button.getBoundingClientRect().top).toBeLessThan(price.getBoundingClientRect().bottom)
})

test('a name on one line fills it to its end', async () => {
  const app = await compose([widget('shopGoodsList', {}, { ...look, showbrief: 1 })], {
    network: ({ answer }) =>
      answer(
        'app.diy_page/page/goods_list',
        (data) => void (data.goods_list[0].name = '三星 GalaxyBook5Pro360'),
      ),
  })
  // `lastChild` has to be the text node itself, because the offsets of a range count characters
  // only inside text.
  const name = await until(() => app.root.querySelector('article h3 .name')?.lastChild)
  // A browser may break the line between the Chinese and the Latin letters. Each range spans one
  // letter, and equal tops mean that both stand on the same line.
  const tops = ['三', 'G'].map((letter) => {
    const at = name.textContent!.indexOf(letter)
    const range = document.createRange()
    range.setStart(name, at)
    range.setEnd(name, at + 1)
    return range.getClientRects()[0]!.top
  })
  expect(tops[1]).toBe(tops[0])
})

const box = (element: Element) => element.getBoundingClientRect()

test.each([
  [
    'takeoutStoreList',
    'app.to_diy_page/diy_page/store_list',
    '.facts > *',
    { thirty_sales: 24690, distance: '12.5km' },
  ],
  [
    'wxLiveList',
    'app.wl_diy_page/wl_page/live_list',
    '.now',
    { goods: { name: 'x', price_type: 2, price: '1299.00', price2: '2399.00' } },
  ],
  ['shopStoreList', 'app.diy_page/page/store_list', '.contact > *', { tel: '0571-8800-2500' }],
] as const)('three %s to a line show whole numbers', async (name, route, numbers, fields) => {
  const style = { ...inThree, showstar: 1, showsalecount: 1, showdistance: 1 }
  const app = await compose([widget(name, {}, style)], {
    network: ({ answer }) =>
      answer(route, (data) => {
        // The list has a different key in each answer, so the first row of whichever arrays are
        // found gets the long values.
        for (const rows of Object.values(data))
          if (Array.isArray(rows)) Object.assign(rows[0] as object, fields)
      }),
  })
  const card = await until(() => app.root.querySelector('.widget-card'))
  const [first, ...rest] = [...card.querySelectorAll(numbers)].map(box)
  const edge = box(card.querySelector('.about')!)
  expect(first!.right).toBeLessThanOrEqual(edge.right)
  // Each number is compared with the one before it: it must start to its right or below it, and
  // end within the card's text area. The first was checked above and serves as the starting value.
  rest.reduce((before, next) => {
    expect(next.right).toBeLessThanOrEqual(edge.right)
    expect(next.left >= before.right || next.top >= before.bottom).toBe(true)
    return next
  }, first!)
})

test.each([
  ['/pages/account/index/index', 'app.user/account_manage/get_user', 'button', {}],
  ['/pages-account/pages/depot/depot/depot_operation', 'app.user/deposit/deposit_config', 'button', {}],
  [
    '/liveplay/pages/live_host_home/host_home/host_home',
    'app.liveplay/user_goods/goods_list',
    '.goods-strip > *',
    { user_id: 20_001 },
  ],
] as const)('on %s an amount of six digits fits its place', async (path, route, place, query) => {
  const app = await open(path, {
    query,
    signedIn: true,
    mall: ({ subjects }) => void (subjects.pages.offered = false),
    // The pattern takes quoted amounts and bare numbers alike, and writes a string of six digits
    // in their place.
    network: ({ answer }) =>
      answer(route, (data) =>
        JSON.parse(
          JSON.stringify(data).replace(
            /"(min_price|balance_str|recharge)":("[^"]+"|\d+)/g,
            '"$1":"123456.78"',
          ),
        ),
      ),
  })
  const price = await until(() =>
    [...app.root.querySelectorAll('.now')].find((one) => /123456\.78/.test(one.textContent)),
  )
  expect(box(price).width).toBeLessThanOrEqual(box(price.closest(place)!).width)
  // An inline element has one client rectangle for each line it occupies, so a single one means
  // that the price did not wrap.
  expect(price.getClientRects()).toHaveLength(1)
})
