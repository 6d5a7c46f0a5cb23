/*
 * Drives the takeout pages in a browser and compares what they show with what the mall's cart
 * holds and which requests were sent. visit() opens a page and adds takeout lookups and taps to
 * the kit's app; menu() builds on it with a signed-in visit to store 411. To make a race or a
 * failure, a test holds, breaks or rewrites a route before the tap that calls it. Taps show before
 * the mall has counted them, so the tests let the page settle before they compare the final
 * numbers.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import takeout from '@mall/modules/takeout'
import { phone } from '@/phone'
import { topPage } from '@/runtime/stack'
import { storedLocation } from '@/shell/location'
import { fakePhone, LIN, open, until, type OpenOptions } from '../kit'
import { position } from './position'

// Compiled beforehand: on a busy machine that takes longer than a test waits for a page.
import.meta.glob('../../src/packages/takeout/pages/to_{seller,goods}/**/*.vue', { eager: true })

const LIST = 'takeout/pages/to_seller/store_list/store_list'
const MENU = 'takeout/pages/to_seller/seller_detail/seller_detail'
const SEARCH = 'takeout/pages/to_seller/seller_detail/store_goods_search'
const DISH = 'takeout/pages/to_goods/goods_detail/goods_detail'
const CONFIRM = 'takeout/pages/to_orderpay/orderpay/order_confirm'
const ADD = 'app.to_order/to_cart/add_item'
const UPDATE = 'app.to_order/to_cart/update_item'
const REMOVE = 'app.to_order/to_cart/delete_goods_item'
const LINES = 'app.to_order/to_cart/cart_list'
const TOTAL = 'app.to_seller/to_seller/computer_money'
const CHOOSE = 'app.to_order/to_cart/set_cart_status'
const STORES = 'app.to_seller/to_seller/seller_list'
const DISHES = 'app.to_seller/goods/seller_goods'
const RICE = '番茄滑蛋饭'

/**
 * The mall option is wrapped to keep hold of the mall while a caller's own callback still runs.
 * open() has to call it before it resolves, or shop is still unset when the subjects are read
 * below.
 */
async function visit(path: string, options: OpenOptions = {}) {
  let shop!: MallApp
  const app = await open(`/${path}`, {
    ...options,
    mall(mall) {
      shop = mall
      return options.mall?.(mall)
    },
  })
  const { carts, catalogue } = shop.subjects
  const row = (name: string) => app.find(name)!.closest<HTMLElement>('.shelf-row, li')!
  const bar = () => app.find('购物车')!.closest<HTMLElement>('.cart-bar')!
  return {
    ...app,
    subjects: shop.subjects,
    kitchen: shop.subjects.use(takeout).kitchens.get(41),
    // This is the mall's own SKU object: a test that sets its stock changes what the mall will
    // sell from then on.
    sku: (id: number) => catalogue.article(id)!.skus[0]!,
    held: () =>
      carts
        .of(LIN, 'takeout_cart/411')
        .map(({ spec, num }) => `${spec} × ${num}`)
        .sort(),
    row,
    bar,
    // A row without an output element counts as 0, but a dish that is not on the page makes row()
    // throw.
    shown: (name: string) => Number(row(name).querySelector('output')?.textContent ?? 0),
    // The row is looked up again before every tap, because the tap before may have redrawn it.
    async press(name: string, button: 'plus' | 'minus', times = 1): Promise<void> {
      await app.see(name)
      for (let n = 0; n < times; n++) await app.tap(row(name).querySelector<HTMLElement>(`.${button}`)!)
    },
  }
}

/**
 * Waits for the dish list and then for the requests behind it, so that a test's first tap meets a
 * loaded cart unless the test holds that back. The options come last and can override signedIn.
 */
async function menu(options: OpenOptions = {}) {
  const app = await visit(`${MENU}?id=41&store_id=411`, { signedIn: true, ...options })
  await app.see(RICE)
  await app.settled()
  return app
}

test('a guest finds a store, fills its cart on three pages, signs in, claims a voucher and checks out', async () => {
  position(true)
  const app = await visit(LIST)
  // The mall's lines are live objects, so a copy is needed to prove at the end that the main cart
  // was not touched.
  const mainCart = structuredClone(app.subjects.carts.of(LIN, 'cart'))
  // With a start of 0 the vouchers have begun whatever the mall's clock says.
  for (const offer of app.subjects.vouchers.offers.values()) offer.begins = 0
  await app.see('云吞先生')
  await app.tap(app.root.querySelectorAll<HTMLElement>('.filters button')[1]!)
  await app.gone('云吞先生')
  await app.tap('巷口小馆（西湖店）')

  await app.press(RICE, 'plus', 2)
  await app.press('咖喱牛腩饭', 'plus')
  for (const choice of ['大份', '微辣', '完成']) await app.tap(choice)
  await app.tap(/^搜索店内商品/)
  await app.onPage(SEARCH)
  await app.type('请输入商品名称搜索', '汤')
  await app.press('笋干老鸭汤', 'plus')
  expect(app.shown('笋干老鸭汤')).toBe(1)
  await app.tap('玉米排骨汤')
  await app.onPage(DISH)
  await app.see(/^月售： 142/)
  await app.settled()
  await app.tap('加入购物车')
  await app.tap('完成')
  await until(() => app.bar().textContent.includes('¥122.50'))

  await app.tap('去结算')
  await app.tap('密码登录')
  await app.type('请输入帐号/手机号/邮箱', '13800138000')
  await app.type('密码6-16位数字+英文', 'orbelle88')
  // The label reads the picture's letters out with spaces between them, and the field wants them
  // without.
  const letters = (await app.see(/^图片验证码: \w/)).getAttribute('aria-label')!.split(': ')[1]!
  await app.type('请输入图片验证码', letters.replaceAll(' ', ''))
  await app.tap('登录')
  await app.onPage(DISH)
  await app.settled()
  // The guest's lines from the menu, the search and the dish page are now in LIN's cart, with the
  // two taps on the rice as one line of 2.
  expect(app.held()).toEqual(['t410001 × 2', 't410003-1-1 × 1', 't410013 × 1', 't410014 × 1'])

  await app.tap('购物车')
  await app.tap('领券')
  await app.see(/^有效期至20/)
  await app.tap('领取')
  await app.see('已领取')
  expect(app.subjects.vouchers.heldBy(LIN)[0]!.offer).toMatchObject({ sellerId: 41, takeout: true })
  await app.tap('关闭')
  await app.tap('去结算')
  await app.onPage(CONFIRM)
  // One request carries the ids of the four lines, joined by commas.
  expect(app.sent(CHOOSE)[0]!.id!.split(',')).toHaveLength(4)
  expect(app.subjects.carts.of(LIN, 'cart')).toEqual(mainCart)
})

describe('quick taps', () => {
  test.each([ADD, LINES, UPDATE, TOTAL])(
    'show at once and all reach the mall while %s is late',
    async (route) => {
      const app = await menu()
      const release = app.hold(route)
      await app.press(RICE, 'plus')
      // This returns although the route is held, since release() comes further down. For the
      // update route it lets the first add go through, so that the next taps are the ones that
      // need the late route.
      await app.settled()
      await app.press(RICE, 'plus', 11)
      await app.press('鲜虾云吞面', 'plus')
      await app.press(RICE, 'minus', 2)
      await app.press('鲜虾云吞面', 'minus')
      // Rice is at 1 + 11 - 2 = 10 and the wontons are back at 1 - 1 = 0, so ¥228.00 is the price
      // of ten rice. The route is still held here: the page has to show this before the mall has
      // answered.
      expect(app.shown(RICE)).toBe(10)
      expect(app.bar().textContent).toContain('¥228.00')
      release()
      await app.settled()
      expect([app.shown(RICE), app.held()]).toEqual([10, ['t410001 × 10']])
    },
  )

  // Two are in the cart and a third is tapped. A request that is refused or down changes nothing,
  // so 2 stays. A lost one did reach the mall and only its answer is missing, so the page must end
  // at 3.
  test.each([
    ['refused', 2],
    ['down', 2],
    ['lost', 3],
  ] as const)('end with the mall’s number when the request is %s', async (trouble, num) => {
    const app = await menu()
    await app.press(RICE, 'plus', 2)
    await app.settled()
    app.trouble(UPDATE, trouble)
    await app.press(RICE, 'plus')
    await app.see(/refused for a test|没有收到结果/)
    await app.settled()
    expect([app.shown(RICE), app.held()]).toEqual([num, [`t410001 × ${num}`]])
  })

  // Ten taps, of which nine wait behind the first add. When its answer is lost the mall has still
  // counted it, and 1 + 9 = 10. When it is down the nine go on without it. A refusal drops the
  // waiting ones too, which leaves an empty cart.
  test.each([
    ['lost', 10],
    ['down', 9],
    ['refused', 0],
  ] as const)('that wait behind a first one that is %s end as %i', async (trouble, num) => {
    const app = await menu()
    const release = app.hold(ADD)
    app.trouble(ADD, trouble)
    await app.press(RICE, 'plus', 10)
    release()
    await app.see(/refused for a test|没有收到结果/)
    await app.settled()
    expect([app.shown(RICE), app.held()]).toEqual([num, num ? [`t410001 × ${num}`] : []])
  })

  test('add to a cart that has not loaded yet', async () => {
    let release!: () => void
    const app = await menu({
      mall: ({ subjects }) => subjects.carts.add(LIN, 'takeout_cart/411', 410001, '', 3),
      network: ({ hold }) => (release = hold(LINES)),
    })
    // The mall holds 3 before the page opens and cart_list is still held back, so the 4 below
    // cannot rest on that answer.
    await app.press(RICE, 'plus')
    expect(app.shown(RICE)).toBe(4)
    release()
    await app.settled()
    expect(app.held()).toEqual(['t410001 × 4'])
  })

  test('do not count while it is unknown what the cart holds, nor does the checkout open', async () => {
    const app = await menu()
    await app.press('鲜虾云吞面', 'plus')
    await app.settled()
    app.trouble(ADD, 'lost')
    // The add before this gets no answer and the cart cannot be read either, so the page does not
    // know whether the rice is in.
    app.trouble(LINES, 'down', 3)
    await app.press(RICE, 'plus')
    await app.settled()
    const unknown = /^正在核对购物车/
    await app.see(unknown)
    expect(app.bar().textContent).not.toContain('¥')
    await app.press(RICE, 'plus')
    await app.tap('去结算')
    await app.gone(unknown)
    await app.settled()
    // The 1 is the lost add, which the mall had counted. The tap made while the cart was unknown
    // would have made it 2, and the early tap on the checkout sent nothing.
    expect([app.page(), app.shown(RICE), app.sent(CHOOSE)]).toEqual([MENU, 1, []])
    expect(app.held()).toEqual(['t410001 × 1', 't410002 × 1'])
    await app.tap('去结算')
    await app.onPage(CONFIRM)
  })

  test('ask a mall that does not tell what the cart holds, which is not asked otherwise', async () => {
    const app = await menu()
    await app.press(RICE, 'plus')
    await app.settled()
    // Only the timeouts are faked, and they keep pace with real time, so waits built on them still
    // end by themselves. The test can then jump ahead without sitting through ten seconds.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
    onTestFinished(() => void vi.useRealTimers())
    app.trouble(UPDATE, 'lost')
    const mend = app.reply(LINES, { errcode: 1, message: '系统异常' })
    await app.press(RICE, 'plus')
    await until(() => app.bar().textContent.includes('系统异常'))
    const asked = app.sent(LINES).length
    // A retry set on a timer within these ten seconds would show up as one more request.
    await vi.advanceTimersByTimeAsync(10_000)
    expect(app.sent(LINES)).toHaveLength(asked)
    mend()
    await app.press(RICE, 'plus')
    // The mall had 1 and counted the lost update, which makes 2. The tap after mend() brings that
    // number in but is not counted itself; the next one makes 3.
    await until(() => app.shown(RICE) === 2)
    await app.press(RICE, 'plus')
    await app.settled()
    expect(app.held()).toEqual(['t410001 × 3'])
  })

  test('are sent although the page has been left', async () => {
    const app = await menu()
    const release = app.hold(ADD)
    await app.press(RICE, 'plus', 4)
    await app.tap('返回')
    await app.onPage('pages/index/home/home')
    // Released only when the home page is up, so the taps that waited behind the first add are
    // sent with the menu gone.
    release()
    await app.settled()
    expect(app.held()).toEqual(['t410001 × 4'])
  })

  test('are awaited by the checkout, which a refusal stops', async () => {
    const app = await menu()
    await app.press(RICE, 'plus')
    await app.settled()
    const release = app.hold(UPDATE)
    await app.press(RICE, 'plus')
    await app.tap('去结算')
    // The stock drops while the raise from 1 to 2 is held, so the mall refuses it on release. The
    // checkout tapped before that must wait for this answer, and then chooses no lines.
    app.sku(410001).stock = 1
    release()
    await app.see(/仅剩 1 件/)
    await app.settled()
    expect([app.shown(RICE), app.sent(CHOOSE)]).toEqual([1, []])
  })

  test('lead nobody to the checkout who has closed the cart meanwhile', async () => {
    const app = await menu()
    await app.press(RICE, 'plus')
    await app.settled()
    await app.tap('购物车')
    const release = app.hold(UPDATE)
    await app.press(RICE, 'plus')
    await app.tap('去结算')
    await app.tap('关闭')
    await app.gone('关闭')
    release()
    await app.settled()
    // The held update still counts, which gives 2, but closing the cart has called the checkout
    // off.
    expect([app.held(), app.sent(CHOOSE)]).toEqual([['t410001 × 2'], []])
  })
})

describe('the cart', () => {
  // The minimum is ¥20: a total of 18 lacks ¥2, while 19.996 has to be taken as ¥20.00 and not as
  // a fraction short. The rice's real price would not show the difference, so the mall's answer is
  // replaced.
  test.each([
    ['19.996', '去结算'],
    ['18', '差¥2起送'],
  ])('takes the mall’s total of %s and says %s', async (total, button) => {
    const app = await menu()
    app.answer(TOTAL, { data: { total_current_price: total } })
    await app.press(RICE, 'plus')
    await app.settled()
    await app.tap(button)
    await (button === '去结算' ? app.onPage(CONFIRM) : app.see('还差¥2起送，再选点吧'))
  })

  type Visit = Awaited<ReturnType<typeof visit>>
  test.each<[string, (app: Visit) => unknown, string]>([
    ['the store closes', (app) => (app.kitchen.shut = true), '已选商品会为您保留'],
    ['takeout is switched off', (app) => (app.kitchen.delivers = false), '本店暂未开通外卖'],
    ['a dish sells out', (app) => (app.sku(410001).stock = 0), '已售完，请移除'],
  ])('stays when %s, and says so', async (_name, happen, text) => {
    const app = await menu()
    await app.press(RICE, 'plus')
    await app.settled()
    // Changes the mall behind a page that has already loaded, so what the page shows is out of
    // date when the checkout is tapped.
    happen(app)
    await app.tap('去结算')
    await until(() => app.root.textContent.includes(text))
    expect([app.page(), app.held()]).toEqual([MENU, ['t410001 × 1']])
  })

  test('is cleared by one request, and comes back when that fails', async () => {
    const app = await menu()
    await app.press(RICE, 'plus')
    await app.press('鲜虾云吞面', 'plus')
    await app.settled()
    app.trouble('app.to_order/to_cart/delete_item', 'refused')
    // The first round is refused, and both lines return with the rice at 2 / 2 = 1. The trouble is
    // used up by then, so the second round empties the cart.
    for (const left of [2, 0]) {
      for (const button of ['购物车', '清空', '确定']) await app.tap(button)
      await app.gone('清空')
      await app.settled()
      expect([app.held().length, app.shown(RICE)]).toEqual([left, left / 2])
    }
  })

  test('names a dish without a specification as the mall does', async () => {
    const app = await menu({
      mall: ({ subjects }) => subjects.carts.add(LIN, 'takeout_cart/411', 410001, '', 2),
      network: ({ answer }) =>
        answer(LINES, ({ data }) => {
          for (const line of data[0]?.items[0].items ?? []) line.spec = null
        }),
    })
    await app.tap('购物车')
    for (const route of [UPDATE, REMOVE]) {
      // The first tap takes the number from 2 to 1 and is an update; the second takes it to 0 and
      // goes to the delete route.
      await app.tap(app.root.querySelector<HTMLElement>('.cart-lines .minus')!)
      await app.settled()
      // Picks the one field that names the specification. Within the JSON of items the null
      // survives, while in a plain form field it has to arrive as an empty string.
      const [[item]] = [Object.entries(app.sent(route)[0]!).filter(([name]) => /^(items|spec)/.test(name))]
      expect(item![1]).toBe(route === REMOVE ? '' : '{"cart_form":"takeout_cart","num":1,"spec":null}')
    }
  })

  test('a dish with a video has its pictures a tap away', async () => {
    const app = await visit(`${DISH}?id=410005`, {
      network: ({ answer }) =>
        answer('app.to_seller/goods/goods_info', (data) => void (data.goods_short.video = '/film.webm')),
    })
    const tab = await app.see('图片')
    await app.settled()
    const { x, y, width, height } = tab.getBoundingClientRect()
    // Clicks whatever lies at the middle of the tab and not the tab itself, so a video stretched
    // over it would catch the click and fail the test.
    const touched = document.elementFromPoint(x + width / 2, y + height / 2) as HTMLElement
    touched.click()
    await until(() => tab.ariaPressed === 'true')
  })

  test('checks the stock of the chosen SKU only, and takes the chosen number', async () => {
    const app = await visit(`${DISH}?id=410005`, {
      signedIn: true,
      mall({ subjects }) {
        // With 60 of this SKU in the cart one more is over its stock, while the other SKU must not
        // be measured against those 60.
        subjects.carts.add(LIN, 'takeout_cart/411', 410005, 't410005-0', 60)
      },
    })
    await app.see('去结算')
    for (const button of ['加入购物车', '标准份', '完成']) await app.tap(button)
    await app.see('库存不足')
    for (const button of ['加入购物车', '大份', '+', '完成']) await app.tap(button)
    await app.settled()
    // A single add was sent, so the page itself turned down the first choice without asking the
    // mall.
    expect(app.sent(ADD)).toMatchObject([{ spec: 't410005-1', num: '2', store_id: '411' }])
  })
})

test('the menu opens at a dish’s category, offers no sold-out dish, and ignores an overtaken category', async () => {
  const app = await visit(`${MENU}?id=41&goods_id=410012`)
  await app.see('已售完')
  expect(app.row('蟹粉豆腐').querySelector('.plus')).toBeNull()
  // The hold catches the next request alone: the soups wait while the desserts, asked for later,
  // arrive first. The soups' late answer must then not replace them.
  const release = app.hold(DISHES)
  await app.tap('汤品')
  await app.tap('甜点')
  await app.see('焦糖布丁')
  release()
  await app.settled()
  expect(app.find('笋干老鸭汤')).toBeUndefined()
  // The dish from the address goes with the first request only; a category tapped later is asked
  // for with 0.
  expect(app.sent(DISHES).map((form) => form.goods_id)).toEqual(['410012', '0', '0'])
})

test('a menu shows its distance when the position comes before the store does', async () => {
  const INFO = 'app.to_seller/to_seller/seller_info'
  let found!: () => void
  let release!: () => void
  const fix = new Promise<void>((resolve) => (found = resolve))
  const locate = () => fix.then(() => ({ ok: true, latitude: 30.27, longitude: 120.13 }) as const)
  fakePhone({ position: { locate } })
  const app = await visit(`${MENU}?id=41&store_id=411`, { network: ({ hold }) => (release = hold(INFO)) })
  // The order matters: the store's request must be on its way and held before the position is
  // found, or the store could come first and the case would not be tested.
  await until(() => app.sent(INFO).length)
  found()
  await until(() => storedLocation()?.lat)
  await app.settled()
  release()
  await app.see(/^\| 1\.1km$/)
  await app.see('未选购商品')
})

// Without an opening time there is nothing to say. Midnight to midnight is the whole day, but
// midnight as the end of a 10:00 start is printed as it stands. Seconds are cut off.
test.each([
  [{ open_time_begin: null, open_time_end: null }, ''],
  [{ open_time_begin: '00:00:00', open_time_end: '00:00:00' }, '全天'],
  [{ open_time_begin: '10:00:00', open_time_end: '21:30:00' }, '10:00-21:30'],
  [{ open_time_begin: '10:00:00', open_time_end: null }, '10:00开始营业'],
  [{ open_time_begin: '10:00:00', open_time_end: '00:00:00' }, '10:00-00:00'],
])('the hours %j of a store read %o', async (hours, words) => {
  const app = await visit('takeout/pages/to_seller/seller_detail/store_info?seller_id=41&store_id=411', {
    network: ({ answer }) =>
      answer('app.to_seller/to_seller/store_info', ({ data }) => void Object.assign(data, hours)),
  })
  // The address shows that the store has loaded, so missing hours are not just hours that have yet
  // to come.
  await app.see('地址')
  const row = app.find('营业时间')?.parentElement?.textContent ?? ''
  expect(row.replace('营业时间', '')).toBe(words)
})

test('the search keeps ten words, and shows only the latest result', async () => {
  // The history is full with ten words, so 布丁 goes to the front and word 9 falls off the end.
  const stored = { HistroyStoreWords: Array.from({ length: 10 }, (_, n) => ({ title: `word ${n}` })) }
  const app = await visit(`${SEARCH}?seller_id=41&store_id=411`, { stored })
  const release = app.hold(DISHES)
  await app.type('请输入商品名称搜索', '饭')
  await app.type('请输入商品名称搜索', '布丁')
  await app.see('焦糖布丁')
  release()
  await app.settled()
  expect(app.find(RICE)).toBeUndefined()
  // Leaving the field is what keeps a word. 饭 was typed over before that and is not in the list.
  app.find('请输入商品名称搜索')!.dispatchEvent(new FocusEvent('focusout', { bubbles: true }))
  await app.type('请输入商品名称搜索', '')
  await app.see('布丁')
  expect(phone.storage.list('HistroyStoreWords')).toEqual([
    { title: '布丁' },
    ...stored.HistroyStoreWords.slice(0, 9),
  ])
})

test('that nothing was found is said of no other word, and the search key puts the keyboard away', async () => {
  const none = '抱歉,未能找到您搜索的商品'
  const app = await visit(`${SEARCH}?seller_id=41&store_id=411`)
  await app.type('请输入商品名称搜索', '无')
  await app.see(none)
  // Holding the answer shows that the notice goes as soon as the word changes, before anything is
  // known about the new one.
  const release = app.hold(DISHES)
  await app.type('请输入商品名称搜索', '饭')
  await app.gone(none)
  release()
  await app.see(RICE)
  app.root.querySelector('form')!.requestSubmit()
  expect(document.activeElement).toBe(document.body)
})

test('a dish’s category is marked in sight, however many there are', async () => {
  const app = await visit(`${MENU}?id=41&goods_id=410012`, {
    network: ({ answer }) =>
      answer('app.to_seller/seller_category/seller_first_cate', ({ data }) => {
        // Forty categories in front push the dish's own far down the column, so it is in sight
        // only if the page scrolls to it.
        data.unshift(...Array.from({ length: 40 }, (_, n) => ({ id: 9000 + n, name: `Category ${n}` })))
      }),
  })
  const chosen = await until(() => app.root.querySelector('.shelf nav [aria-current]'))
  await app.settled()
  const { x, y } = chosen.getBoundingClientRect()
  // elementFromPoint gives null outside the window and the upper element where something covers
  // the point, so this proves more than that the category exists.
  expect(document.elementFromPoint(x + 5, y + 25)).toBe(chosen)
})

test('what another word finds begins at its top', async () => {
  const app = await visit(`${SEARCH}?seller_id=41&store_id=411`, {
    network: ({ answer }) =>
      answer(DISHES, ({ data }) => {
        // Thirty copies of one dish, told apart by their ids, make a list long enough to scroll.
        // Both words get the same rows, so a shorter list cannot be what brings the scroller back
        // to 0.
        data.data = Array.from({ length: 30 }, (_, id) => ({ ...data.data[0], id }))
      }),
  })
  await app.type('请输入商品名称搜索', '饭')
  await until(() => app.root.querySelectorAll('.plus').length === 30)
  const { scroller } = topPage()!
  scroller!.scrollTop = 900
  await app.type('请输入商品名称搜索', '饭 ')
  await app.settled()
  expect(scroller!.scrollTop).toBe(0)
})

describe('the list of stores', () => {
  test('waits for a position, and then pages past the pinned store', async () => {
    const fix = position(false)
    const app = await visit(LIST)
    await app.see('手动搜索地址')
    await app.settled()
    // Without a position no stores are asked for at all; the reload below locates the phone again
    // and finds it.
    expect(app.sent(STORES)).toEqual([])
    fix.found = true
    await app.tap('重新加载')
    await app.see('云吞先生')
    app.root.querySelector('.paged-list .end')!.scrollIntoView()
    await until(() => app.root.querySelectorAll('.widget-card').length === 12)
  })

  test('in a channel sends sub-category, order and filters, and a keyword resets the last two', async () => {
    position(true)
    const app = await visit(`${LIST}?channel_id=801`)
    for (const button of ['煲仔饭', '附近', '减免运费']) await app.tap(button)
    // Waits for the filtered answer, so that the keyword starts from a list with order and filters
    // set.
    await app.see(/未能找到/)
    await app.type('输入外卖商家，商品名称', ' 滑鸡 ')
    await app.see('阿婆煲仔饭')
    const channel = { business_category: '801', sub_category_id: '80152' }
    // The last two requests are compared. The keyword is sent without its spaces, puts order and
    // filter back to '0' and '', and keeps the channel and its sub-category.
    expect(app.sent(STORES).slice(-2)).toMatchObject([
      { ...channel, orderBy: '2', filter: 'business_category,freight_free' },
      { ...channel, orderBy: '0', filter: '', keywords: '滑鸡' },
    ])
  })
})
