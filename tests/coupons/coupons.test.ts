/*
 * Runs the coupon, voucher and red packet pages against a mall in the same process and compares
 * what the cards show with what the mall holds. The local `open` hands a test both sides: the app
 * to tap, and `shop` to read or change the mall's records behind the page's back. Cards are found
 * by their visible name, and outgoing requests are read back by route. Where a case hangs on
 * particular reply data, `network` puts a fixed answer in place of the mall's own.
 */
import { expect, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import { placeOrder } from '@mall/commerce/seed'
import coupons from '@mall/modules/coupons'
import { ordersSent } from '@/features/checkout/orders-sent'
import { storeAddress, storeHours } from '@/features/places/stores'
import { codeReader } from '@/phone/read-code'
import type { AreaTree } from '@/records/app'
import { setToken } from '@/shell/session'
import { loginSuccess } from '@/shell/sign-in'
import { browserBack, fakePhone, LIN, open as openApp, type OpenOptions, until } from '../kit'

const ACCOUNT = '/pages-account/pages/account'
const VOUCHERS = `${ACCOUNT}/voucher/voucher`
const PACKETS = `${ACCOUNT}/red_packet/red_packet`
const CONSUMPTION = `${ACCOUNT}/coupon/order_coupon`
const PICKUP = `${ACCOUNT}/self_pickup_coupon/self_pickup_coupon`
const DETAIL = '/pages-account/pages/voucher/voucher/voucher_detail'
const VOUCHER_CENTRE = '/pages-account/pages/voucher/voucher/voucher_list'
const PACKET_CENTRE = '/pages-account/pages/red_packet/red_packet/red_packet_list'
const SIGN_IN = 'pages-other/pages/account/phone-login/phone-login'
const VOUCHER_GET = 'app.coupon/voucher/voucher_get'
const PACKET_GET = 'app.coupon/red_packet/redpacket_get'
const EXCHANGE = 'app.coupon/voucher/voucher_exchange'
const DAY = 24 * 3_600_000

/**
 * Adds the mall to what the kit returns. The mall first becomes reachable inside the `mall` hook,
 * so the hook is wrapped: it keeps the reference, then runs the caller's hook and passes its
 * result on.
 */
async function open(path: string, options: OpenOptions = {}) {
  let shop!: MallApp
  const app = await openApp(path, {
    ...options,
    // Stands after the spread on purpose: the other way round, a caller's own `mall` would replace
    // this one and `shop` would stay undefined.
    mall(fresh) {
      shop = fresh
      return options.mall?.(fresh)
    },
  })
  return { ...app, shop }
}

type App = Awaited<ReturnType<typeof open>>

const cardOf = async (app: App, name: string) => (await app.see(name)).closest<HTMLElement>('.pack-card')!
/**
 * Looks the element up afresh on each call. After a claim `.act` may be a span where a button
 * stood, so an element kept from before would show the old state.
 */
const buttonOf = async (app: App, name: string) =>
  (await cardOf(app, name)).querySelector<HTMLElement>('.act')!
/**
 * Compares the whole route, so a request to `voucher_exchange_check` is not counted as one to
 * `voucher_exchange`.
 */
const sent = (app: App, route: string) =>
  app.asked.filter((one) => one.route === route).map(({ form }) => form)
const heldOf = ({ subjects }: MallApp, id: number) => subjects.vouchers.claimedBy(LIN, id)

const centres = [
  { centre: VOUCHER_CENTRE, route: VOUCHER_GET, name: '山野大额券', id: 402 },
  { centre: PACKET_CENTRE, route: PACKET_GET, name: '会员日红包', id: 424 },
]

test.each(centres)('$name: a double tap claims once, and the card greys at the limit', async (offer) => {
  const app = await open(offer.centre, { signedIn: true })
  for (const count of [1, 2]) {
    // Both clicks fall in one run of code with no await between them, so no reply can arrive
    // before the second. The app itself has to ignore it, and the mall's count rises by one per
    // round.
    const button = await buttonOf(app, offer.name)
    button.click()
    button.click()
    await app.settled()
    expect(heldOf(app.shop, offer.id)).toBe(count)
  }
  // Four clicks in two rounds have made two requests.
  expect(sent(app, offer.route)).toHaveLength(2)
  // At the limit of two the button gives way to a span. The `s` flag lets the dot run across line
  // breaks in the markup.
  expect((await buttonOf(app, offer.name)).outerHTML).toMatch(/^<span.*已领取/s)
})

test.each(centres)(
  '$name: a guest is sent to sign in, and sees then what they had claimed',
  async (offer) => {
    const app = await open(offer.centre)
    await app.tap(await buttonOf(app, offer.name))
    await app.onPage(SIGN_IN)
    // The guest's tap must lead to sign-in without a claim having been sent.
    expect(sent(app, offer.route)).toEqual([])
    const kind = offer.route === PACKET_GET ? 'red packet' : 'voucher'
    // Claims twice straight at the mall, which is the limit for these two offers, so that the card
    // has something to show after sign-in that the guest's page could not know.
    app.shop.subjects.vouchers.claim(LIN, offer.id, kind)
    app.shop.subjects.vouchers.claim(LIN, offer.id, kind)
    setToken(app.mall.signIn(LIN))
    loginSuccess()
    // `onPage` takes a path without the leading slash that `open` needs.
    await app.onPage(offer.centre.slice(1))
    // Polls because the card may be missing or still show the guest's state for a while; an
    // undefined result just means another try.
    await until(() => app.find(offer.name)?.closest('.pack-card')?.textContent.includes('已领取'))
  },
)

test('a claim whose reply was lost is not called a failure, and the card shows that it went through', async () => {
  const app = await open(VOUCHER_CENTRE, { signedIn: true })
  // With 'lost' the mall carries out the request and the reply goes missing. The app therefore may
  // only say that the claim possibly worked, and has to learn the truth by asking again.
  app.trouble(VOUCHER_GET, 'lost')
  await app.tap(await buttonOf(app, '数码新品券'))
  await app.see(/可能/)
  await app.settled()
  expect((await buttonOf(app, '数码新品券')).textContent).toContain('已领取')
})

test('the last voucher leaves the centre; one that others took is refused and its card stays', async () => {
  const app = await open(VOUCHER_CENTRE, { signedIn: true })
  await app.tap(await buttonOf(app, '拾光无门槛券'))
  await app.gone('拾光无门槛券')
  // Empties the stock after the page has loaded, so the card still offers the voucher and the
  // refusal has to come from the mall.
  app.shop.subjects.vouchers.offers.get(404)!.quantity = 0
  await app.tap(await buttonOf(app, '数码新品券'))
  await app.see('已领完')
  // Still a button, not the span of a claimed offer: being refused must not look like having
  // claimed.
  expect((await buttonOf(app, '数码新品券')).tagName).toBe('BUTTON')
})

test('an offer listed with none left is not called claimed', async () => {
  // Nothing is left, yet this user holds 0 of the 1 allowed. The card must go by the user's own
  // count, not by `quantity`, before it says claimed. The counts are strings here, so '0' must not
  // pass for a truthy value.
  const offer = { id: 1, name: '晚到券', reduce_amount: 5, getted: '0', user_limit: '1', quantity: '0' }
  const app = await open(VOUCHER_CENTRE, {
    signedIn: true,
    network: ({ answer }) =>
      answer('app.coupon/voucher/voucher_list', { data: { data: [offer], last_page: 1 } }),
  })
  expect((await buttonOf(app, '晚到券')).textContent).toContain('立即领取')
})

test('an offer names the hour that it begins or ends, or that it never does', async () => {
  const offer = { name: '水果券', reduce_amount: '8.00', reduce_limit: '0.00', quantity: 5, user_limit: 1 }
  // A date of zeros means that this end of the period is open.
  const [none, begins, ends] = ['0000-00-00 00:00:00', '2026-12-28 18:00:00', '2026-12-28 22:30:00']
  const times = [
    [none, none],
    [begins, none],
    [none, ends],
    [begins, ends],
  ]
  const data = times.map(([begin_time, end_time], i) => ({ ...offer, id: i + 1, begin_time, end_time }))
  const app = await open(VOUCHER_CENTRE, {
    network: ({ answer }) => answer('app.coupon/voucher/voucher_list', { data: { data, last_page: 1 } }),
  })
  const [from, to] = ['2026.12.28 18:00', '2026.12.28 22:30']
  // The four pairs in `times` give these four wordings in the same order. With a begin of
  // '2026-12-28 18:00:00' and no end, the card reads '2026.12.28 18:00后有效': dots for dashes, and
  // no seconds.
  for (const words of ['永久有效', `${from}后有效`, `${to}前有效`, `${from} 至 ${to}`]) await app.see(words)
})

test('a complete list of red packets is loaded again only after an order', async () => {
  const app = await open(PACKETS, { signedIn: true })
  // Leaves the list for the goods of a packet and comes back by the browser. `meanwhile` runs
  // while the goods page is on top, so the list cannot notice the change by itself.
  async function goShopping(meanwhile?: () => void) {
    await app.tap(await buttonOf(app, '新人红包'))
    await app.onPage('pages-other/pages/goods/goods_list/goods_list')
    meanwhile?.()
    await browserBack()
    await app.onPage(PACKETS.slice(1))
    await app.settled()
  }
  await goShopping()
  // Still the one request from opening the page: coming back alone does not load a complete list
  // again.
  expect(sent(app, 'app.user/coupon/red_packet_list')).toHaveLength(1)

  await goShopping(() => {
    // The mall's records change first, then the app's counter of sent orders goes up. The counter
    // is what makes the list reload on return; without it the page would go on showing the packets
    // as unused.
    for (const held of app.shop.subjects.vouchers.heldBy(LIN, 'red packet')) held.state = 'used'
    ordersSent.value++
  })
  await app.see('已使用(2)')
  await app.gone('新人红包')
})

test('a voucher claimed on its page shows as claimed back in the centre', async () => {
  const app = await open(VOUCHER_CENTRE, { signedIn: true })
  await app.tap((await cardOf(app, '跑鞋专享券')).querySelector<HTMLElement>('.link')!)
  await app.see('200 张')
  await app.tap(await until(() => app.root.querySelector<HTMLElement>('.button-submit button')))
  // The stock falls from 200 to 199 on the voucher's own page, and the button there is disabled.
  // The centre underneath was loaded before the claim, so it has to catch up when it is shown
  // again.
  await app.see('199 张')
  expect(await app.see('已领取')).toBeDisabled()
  await browserBack()
  await app.onPage(VOUCHER_CENTRE.slice(1))
  await app.settled()
  expect((await buttonOf(app, '跑鞋专享券')).textContent).toContain('已领取')
})

test('a voucher leads from the wallet to its goods, and stands under "used" once it is spent', async () => {
  const app = await open(VOUCHERS, {
    signedIn: true,
    mall: ({ subjects }) => subjects.vouchers.claim(LIN, 407),
  })
  await app.see('已使用(1)')
  // This voucher is listed without a button, so it cannot lead to goods the way the next one does.
  expect((await buttonOf(app, '月末券')).tagName).toBe('SPAN')
  await app.tap(await buttonOf(app, '跑鞋专享券'))
  await app.onPage('pages-other/pages/goods/goods_list/goods_list')
  await app.settled()
  // Relies on `heldBy` giving the newest voucher first, which is the one claimed in the `mall`
  // hook. Its id must reach the goods search, as text because form values are strings.
  const held = app.shop.subjects.vouchers.heldBy(LIN)[0]!
  expect(sent(app, 'app.goods/goods/search_goods')[0]!.get('user_voucher_id')).toBe(String(held.id))

  // Alters the mall's own record, as an order would. The count then goes from 1 to 2 and the card
  // moves to the other tab.
  held.state = 'used'
  await browserBack()
  await app.see('已使用(2)')
  await app.gone('跑鞋专享券')
  await app.tap('已使用(2)')
  expect((await buttonOf(app, '跑鞋专享券')).textContent).toContain('已使用')
})

test.each([
  [VOUCHERS, '母婴限时券', 2],
  [PACKETS, '今日限时红包', 1],
])('%s: %s runs out when a day passes', async (path, name, expired) => {
  const app = await open(path, {
    signedIn: true,
    mall: ({ subjects }) => subjects.vouchers.claim(LIN, 423, 'red packet'),
  })
  await app.see(name)
  // The clock moves while the page is open, so the card was still valid when it was loaded. The
  // tab is tapped by its first word alone because the number behind it is what changes.
  app.mall.moveClock(DAY)
  await app.tap(/^已过期/)
  await app.see(`已过期(${expired})`)
  expect((await buttonOf(app, name)).textContent).toContain('已过期')
})

test.each([VOUCHERS, PACKETS, CONSUMPTION])(
  '%s keeps its counts where later replies count their own tab alone',
  async (path) => {
    // The reply is picked by the `type` of the request, 0 to 2 for the three tabs. Only the first
    // one carries the counts of the others; in the second, `total` speaks for the used tab alone.
    const counted = [
      { total: '5', used_num: '2', outtime_num: '1' },
      { total: '3' },
      { total: 0, used_num: 0 },
    ]
    const app = await open(path, {
      signedIn: true,
      network: ({ answer }) => {
        for (const list of ['voucher', 'red_packet', 'order_coupon'])
          answer(`app.user/coupon/${list}_list`, (_, form) => ({ data: counted[Number(form.get('type'))] }))
      },
    })
    const tabs = async () => (await app.settled(), app.root.querySelector('.sticky-top')!.textContent)
    // Traced through: the first reply shows 5, 2 and 1. The used tab's own total then turns 2 into
    // 3, and the last tab's total of 0 removes its number, which `[^(]+$` checks by allowing no
    // further bracket. Going back to the first tab must not bring the old 2 and 1 back.
    expect(await tabs()).toMatch(/\(5\).+\(2\).+\(1\)/)
    await app.tap(/^已使用/)
    expect(await tabs()).toMatch(/\(5\).+\(3\).+\(1\)/)
    await app.tap(/^已(过期|作废)/)
    expect(await tabs()).toMatch(/\(5\).+\(3\)[^(]+$/)
    await app.tap(/^未使用/)
    expect(await tabs()).toMatch(/\(5\).+\(3\)[^(]+$/)
  },
)

test('a late reply of another tab is dropped', async () => {
  const app = await open(VOUCHERS, { signedIn: true })
  await app.see('全场通用券')
  const release = app.hold('app.user/coupon/voucher_list')
  await app.tap(/^已过期/)
  await app.tap(/^未使用/)
  await app.see('全场通用券')
  // Let go only after the unused list is in view again, so the reply for the expired tab arrives
  // last. Its cards must not land in the list of the tab now open.
  release()
  await app.settled()
  expect(app.find('双十二券')).toBeUndefined()
  await app.see('已过期(1)')
})

test('a wrong code is kept; a right one gives a voucher for the chosen goods, once', async () => {
  const app = await open(VOUCHERS, { signedIn: true })
  await app.tap('优惠券兑换')
  await app.type('请输入兑换码', 'TEA&TIME')
  await app.tap('兑换')
  await app.see(/兑换码不正确/)
  expect(await app.see('请输入兑换码')).toHaveValue('TEA&TIME')

  // Lower case is accepted here for the code that is written TEATIME elsewhere.
  await app.type('请输入兑换码', 'teatime')
  const check = await app.see('兑换')
  check.click()
  check.click()
  await app.tap('兑换优惠券')
  await app.see(/必须选择其中一个商品/)
  // One check for the wrong code and one for the right one, although the second was clicked twice.
  // Asking to exchange without chosen goods sends nothing.
  expect(sent(app, `${EXCHANGE}_check`)).toHaveLength(2)
  expect(sent(app, EXCHANGE)).toEqual([])

  await app.tap(/黄油曲奇/)
  // The second choice replaces the first, so the voucher ends up with a single article.
  await app.tap(/明前龙井/)
  const confirm = await app.see('兑换优惠券')
  confirm.click()
  confirm.click()
  await app.onPage(VOUCHERS.slice(1))
  await app.see('下午茶单品券')
  expect(sent(app, EXCHANGE)).toHaveLength(1)
  expect(app.shop.subjects.vouchers.heldBy(LIN)[0]!.offer.articleIds).toEqual([168])
})

test('a voucher that needs no choice is exchanged without goods', async () => {
  const query = { id: 431, able_gexchange: 1, exchange_code: 'ORBELLE20', general: 0 }
  const app = await open(DETAIL, { signedIn: true, query })
  await app.tap('兑换优惠券')
  await app.onPage(VOUCHERS.slice(1))
  // One request went out, and a `goods_id` of '0' says that no goods were chosen.
  expect(sent(app, EXCHANGE).map((form) => form.get('goods_id'))).toEqual(['0'])
})

test.each([
  { list: PICKUP, card: /自提券$/, goods: 101, pickup: true },
  { list: CONSUMPTION, card: /消费券$/, goods: 163, pickup: false },
])('$list: a paid order gives a code that the scanner reads and the store redeems', async (kind) => {
  // Filled in later: the order does not exist until the `mall` hook runs, which writes its id into
  // this same object. A copy handed to `open` would keep the 0.
  const query = { order_id: 0 }
  const app = await open(kind.list, {
    signedIn: true,
    query,
    mall({ subjects }) {
      const order = placeOrder(subjects, LIN, [kind.goods])
      // Set before the payment, since that is when the coupon is issued.
      if (kind.pickup) order.storeId = 501
      subjects.payments.accept(LIN, [order.id])
      query.order_id = order.id
    },
  })
  const { orderCoupons } = app.shop.subjects.use(coupons)
  const { sn, order } = orderCoupons.all().find((one) => one.order.id === query.order_id)!
  await app.see('未使用(1)')
  await app.tap(kind.card)
  await app.see(sn)

  // Takes the picture that the page shows, gets its bytes from the mall directly, and draws them
  // at 400 by 400 for the app's own code reader. The text read has to contain the coupon's number,
  // but may hold more.
  const { src } = app.root.querySelector<HTMLImageElement>('.picture img')!
  const picture = new Image(400, 400)
  picture.src = URL.createObjectURL(await (await app.shop.fetch(new Request(src))).blob())
  await picture.decode()
  const read = await codeReader()
  expect(await read(await createImageBitmap(picture, { resizeWidth: 400, resizeHeight: 400 }))).toContain(sn)

  // Redeems at the mall as a store would, while the coupon's page is open. Back in the list, the
  // unused tab must be empty and the coupon must stand under used.
  orderCoupons.redeem(sn)
  expect(order.state).toBe('to review')
  await browserBack()
  await app.see('暂无数据')
  await app.tap('已使用(1)')
  await app.see(new RegExp(sn))
})

test('a void coupon says so whatever else it is, and names no closed store', async () => {
  // Used and void at once: `used` is '1' and `status` is '0', and void has to win. `hide_spec` in
  // the query keeps 大份 off the page.
  const data = {
    id: 1,
    sn: '77',
    src: 'data:,',
    used: '1',
    status: '0',
    spec_name: '大份',
    begin_date: '2024-03-05 00:00:00',
    begin_date_timestamp: 1,
    end_date: '2024-04-05 00:00:00',
    end_date_timestamp: 1,
    store_list: [
      { id: 1, name: '东门店', closed: '0' },
      { id: 2, name: '西门店', closed: '1' },
    ],
  }
  const app = await open(`${CONSUMPTION}_info`, {
    signedIn: true,
    query: { id: 1, hide_spec: 1 },
    network: ({ answer }) => answer('app.user/coupon/order_coupon_detail', { data }),
  })
  await app.see('2024.3.5至2024.4.5')
  // Collects the three words in page order, so the result shows both that void appears twice and
  // that neither of the other two appears.
  expect(app.root.innerText.match(/已作废|已使用|大份/g)).toEqual(['已作废', '已作废'])
  expect([...app.root.querySelectorAll('.list-item')].map((row) => row.textContent)).toEqual(['东门店'])
})

test('a consumption coupon without a code picture is not shown', async () => {
  const app = await open(`${CONSUMPTION}_info`, {
    signedIn: true,
    // The reply has no `src`. The page must treat that as no coupon, with neither a retry button
    // nor a state.
    network: ({ answer }) => answer('app.user/coupon/order_coupon_detail', { data: { id: 1, status: 1 } }),
  })
  await app.see('暂无数据')
  expect(app.find('重试')).toBeUndefined()
  expect(app.find('未使用')).toBeUndefined()
})

test('a pickup coupon marks refunded goods and opens its store on the map and in a call', async () => {
  const openInMap = vi.fn()
  const call = vi.fn()
  // Replaces the phone's map and dialler before the page opens, so that the taps reach the two
  // spies.
  fakePhone({ position: { openInMap }, dialler: { call } })
  const data = {
    id: 1,
    sn: '77',
    seller_name: '平台',
    order_goods: [{ goods_id: 1, goods_name: '球拍', num: 2, refund: '1' }],
    seller_store: {
      id: 5,
      seller_id: '0',
      name: '东门店',
      address: '东街 1 号',
      lat: '30.5',
      lng: '120',
      tel: '123',
    },
  }
  const app = await open(`${PICKUP}_info`, {
    signedIn: true,
    network: ({ answer }) => answer('app.user/coupon/self_pickup_order_coupon_detail', { data }),
  })
  await app.see('已退款')
  expect((await app.see('平台')).closest('button')).toBeNull()
  await app.tap('地图')
  await app.tap('123')
  // The coordinates arrive as the strings '30.5' and '120' and must reach the map as numbers.
  expect(openInMap).toHaveBeenCalledWith(
    { name: '东门店', address: '东街 1 号', latitude: 30.5, longitude: 120 },
    14,
  )
  expect(call).toHaveBeenCalledWith('123')
})

test('the hours and the address of a store', async () => {
  await open(`${ACCOUNT}/voucher/exchange`)
  const hours = (open_time_begin: string, open_time_end: string) =>
    storeHours({ open_time_begin, open_time_end })
  // Midnight counts as no limit on that side. '09:00:00' to '00:00:00' names the opening alone,
  // and midnight on both sides means open all day.
  expect([
    hours('09:00:00', '21:00:00'),
    hours('09:00:00', '00:00:00'),
    hours('00:00:00', '21:00:00'),
    hours('00:00:00', '00:00:00'),
  ]).toEqual(['09:00:00 ~ 21:00:00', '09:00:00开始营业', '21:00:00前结束营业', '全天'])

  const areas = { db: { 1: { name: '杭州市' }, 2: { name: '西湖区' } }, st: {} } as unknown as AreaTree
  const address = (region_id: number, street = '东街') =>
    storeAddress({ address: street, area_config: { city_id: 1, region_id } }, areas)
  // Region 3 is not in the table, and then the city is dropped too: half an area is not shown.
  expect([address(2), address(3)]).toEqual(['杭州市西湖区东街', '东街'])
  // A street in Latin script turns the order round and puts commas between the parts. One letter
  // is not enough: 'A座 8 号' keeps the Chinese order.
  expect([address(2, '8 East Street'), address(3, '8 East Street'), address(2, 'A座 8 号')]).toEqual([
    '8 East Street, 西湖区, 杭州市',
    '8 East Street',
    '杭州市西湖区A座 8 号',
  ])
})
