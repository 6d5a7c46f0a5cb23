/*
 * Plays group buying through the pages: opening, sharing, joining, paying, running out and
 * receiving. openAt opens a page on a mall of its own and returns the kit's app with that mall as
 * shop, so a test can tap on the page and also change the mall behind it, for example by adding a
 * stranger or moving its clock. A flow from the goods page runs in a fixed order: START is sent
 * from the sheet, confirm leaves the confirmation page, and pay finishes at the cashier. Replies
 * are changed through the network option before opening, or through app.answer later.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import { tenthsText } from '@/features/group-buying/open-groups'
import { phone } from '@/phone'
import type { PtGroupRow } from '@/records/group-buying'
import type { RouteName } from '@/records/routes'
import { navigateTo, pressBack, topPage } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { fakePhone, LIN, open, type OpenOptions, until } from '../kit'
import { addFriend, BEAR, CAMERA, DAY, groupsOf, LEMONS, orderOf, SOCKS } from './fixtures'
// What is fetched here need not be waited for later.
import '@/packages/pintuan/pages/pt_index/pt_index/goods_detail.vue'

const GOODS = 'pintuan/pages/pt_index/pt_index/goods_detail'
const LIST = 'pintuan/pages/pt_account/pt_account/order_list'
const ORDER = 'pintuan/pages/pt_account/pt_account/order_detail'
const PROGRESS = 'pintuan/pages/pt_account/pt_account/order_share'
const LANDING = 'pintuan/pages/pt_account/pt_account/order_share_detail'
const CONFIRM = 'pages-account/pages/orderpay/orderpay/order_confirm'
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
const START = 'app.pt_order/pt_order/pt_start'
const GROUPS = 'app.pt_goods/pt_goods/pt_group'

/** With `order`, the page opens for the ready user's sample order of those goods. */
async function openAt(path: string, { order, ...options }: OpenOptions & { order?: number } = {}) {
  let shop!: MallApp
  // A copy, because the mall callback writes the order's id into it and the caller's object must
  // stay as it was.
  const query = { ...options.query }
  const app = await open(`/${path}`, {
    signedIn: true,
    ...options,
    query,
    // The order's id is known only once there is a mall, so it is filled into the query here,
    // before the test's own mall setup runs.
    mall(mall) {
      shop = mall
      if (order) query.id = orderOf(mall, order).id
      return options.mall?.(mall)
    },
  })
  // Looked up on each call, since the topmost page changes as a test moves on.
  const top = () => [...app.root.querySelectorAll<HTMLElement>('.page')].at(-1)!
  async function pay(): Promise<void> {
    await app.onPage(CASHIER)
    await app.tap('余额支付')
    await app.tap(/^确认支付/)
    await app.see('请输入支付密码')
    // The keypad takes one digit at a time. addFriend sets this same password, so pay serves both
    // shoppers.
    for (const key of '135790') await app.tap(key)
  }
  async function confirm(): Promise<void> {
    await app.onPage(CONFIRM)
    await app.settled()
    await app.tap('去付款')
  }
  return {
    ...app,
    shop,
    pay,
    confirm,
    text: () => top().innerText,
    sent: (route: string) => app.asked.filter((one) => one.route === route).map(({ form }) => form),
    /** The first of several buttons with this text. */
    first: (text: string) =>
      until(() => [...top().querySelectorAll('button')].find((one) => one.textContent.trim() === text)),
  }
}

test('a shopper opens a group and shares it, and a stranger fills it', async () => {
  const send = vi.fn(() => Promise.resolve({ ok: true, way: 'shared' } as const))
  fakePhone({ share: { send } })
  const app = await openAt(GOODS, { query: { id: BEAR } })
  await app.tap('发起拼单')
  await app.tap('完成')
  await app.confirm()
  await app.pay()
  await app.tap('查看拼单')
  await app.see('拼单中')
  // A one-day limit reads either as exactly one day or, once a moment has passed, as 23 hours and
  // 59 minutes. The s flag lets the pattern span the line breaks of innerText.
  expect(app.text()).toMatch(/还差1人拼单成功.*剩余(1天0时0分0|23时59分\d+)秒/s)

  const order = orderOf(app.shop, BEAR)
  // Amounts are in hundredths of a yuan, so this is 139.00 yuan.
  expect(order.amounts.goods).toBe(13_900)
  await app.tap('去邀请好友')
  await app.tap('朋友圈')
  expect(send).toHaveBeenCalledWith(
    expect.objectContaining({ link: expect.stringContaining(`/h5/${LANDING}?id=${order.id}`) }),
  )

  await app.gone('朋友圈')
  await app.tap('订单详情')
  await app.see('拼单中，还差1人')
  // The group fills while the order page covers the page it was shared from, so going back has to
  // show the new state.
  groupsOf(app.shop).addStranger(groupsOf(app.shop).of(order)!)
  pressBack()
  await app.see('拼单成功')
  await app.see(/发起了拼单$/)
})

test('a friend who is signed out follows the link, signs in, joins and pays', async () => {
  const app = await openAt(LANDING, { order: LEMONS, signedIn: false, mall: addFriend })
  await app.see('拼单进行中')
  await app.tap('去拼单')
  await app.see('请先登录')
  await app.tap(/密码登录/)
  await app.type('请输入帐号/手机号/邮箱', 'Mo')
  await app.type('密码6-16位数字+英文', 'orbelle88')
  // The captcha's characters stand in its label after ': ' with spaces between them; the spaces
  // are removed before typing.
  const captcha = (await app.see(/^图片验证码: \w/)).getAttribute('aria-label')!
  await app.type('请输入图片验证码', captcha.split(': ')[1]!.replaceAll(' ', ''))
  await app.tap('登录')
  await app.onPage(LANDING)

  await app.tap('去拼单')
  await app.tap('完成')
  await app.confirm()
  await app.pay()
  await app.tap('查看拼单')
  await app.see('拼单成功')
  await app.tap('拼单成员: 拼主 林小满')
  await app.see('Mo')
  // orderOf looks up the ready user by default, so this shows that the friend's payment moved the
  // other member's order on as well.
  expect(orderOf(app.shop, LEMONS).state).toBe('to ship')
  // What the two pages of the group recommend leaves its own goods out.
  const ignored = app.sent('app.pt_goods/pt_goods/goods_list').map((form) => form.get('ignore_id'))
  // The set folds repeated requests into one value, so a single request with another id, or with
  // none, would fail here.
  expect([...new Set(ignored)]).toEqual([String(LEMONS)])
})

describe('the goods page', () => {
  test('sells each way at its own price', async () => {
    const app = await openAt(GOODS, {
      query: { id: LEMONS, invite_code: 'A&1' },
      // What the shop itself asks for them.
      network: ({ answer }) =>
        answer('app.pt_goods/pt_goods/pt_info', ({ goods_short }) => void (goods_short.min_price = '32.00')),
    })
    await app.see('3人成团')
    expect(app.text()).toMatch(/¥\s*19\s*\.90\s*¥29\.90/)
    // The shared path carries the id alone; the invite code goes to storage, with its '&' intact.
    expect(topPage()!.call('share')[0]!.path).toBe(`/${GOODS}?id=172`)
    expect(phone.storage.text('invite_code')).toBe('A&1')

    const price = () => app.root.querySelector<HTMLElement>('.layer .price')!.innerText.replace(/\s/g, '')
    await app.tap('单独购买')
    await app.see('完成')
    expect(price()).toMatch(/^¥28\..*¥29\.90$/)
    await app.tap('关闭')
    await app.tap('发起拼单')
    await until(() => price() === '¥19.90')
    const done = await app.see('完成')
    done.click()
    done.click()
    await app.onPage(CONFIRM)
    // Two clicks make one request. Group '0' stands for a new group, and null means that goods_id
    // is not in the form.
    expect(
      app.sent(START).map((form) => ['goods_id', 'pt_group_id', 'num'].map((name) => form.get(name))),
    ).toEqual([[null, '0', '1']])
    expect(location.search).toContain('module=pintuan')
    expect(new URLSearchParams(location.search).get('param')).toBe('{"pt_group_id":0}')
  })

  test('tells that the last place was taken, drops that group, and can still open a new one', async () => {
    const app = await openAt(GOODS, { query: { id: LEMONS } })
    await app.see(/^4人正在拼单/)
    await app.tap('查看全部')
    await app.see('正在拼团')
    await app.tap('去拼单')
    await app.tap('参与拼单')
    const groups = groupsOf(app.shop)
    // Every forming group is filled while the dialog is already open, so the join comes too late.
    // The loop runs over a copy, as filling a group may change the list.
    for (const group of [...groups.forming]) while (group.state === 'forming') groups.addStranger(group)
    await app.tap('完成')
    await app.see(/该拼单已满/)
    await app.tap('关闭')
    // The number falls by one, from 4 to 3: the refused group leaves the page, although the others
    // were filled too.
    await app.see(/^3人正在拼单/)

    await app.gone('完成')
    await app.tap('规格')
    await app.see('关闭')
    await app.tap('发起拼单')
    await app.onPage(CONFIRM)
    // The first request named an existing group, the second asks for a new one.
    expect(app.sent(START).map((form) => form.get('pt_group_id') === '0')).toEqual([false, true])
  })

  test('closes a group whose time ran out while the phone slept, unless the mall names more', async () => {
    // Despite its name, end_timestamp counts the seconds left: 3600 here is used up by the
    // 3,600,000 ms that the clock is put forward below.
    const row = (id: number, end_timestamp: number): PtGroupRow => ({
      id,
      success_num: 10,
      join_user_num: 3,
      end_timestamp,
    })
    const app = await openAt(GOODS, {
      query: { id: LEMONS },
      network: ({ answer }) => answer(GROUPS, { pt_group: { total: 2, data: [row(1, 3600), row(2, 0)] } }),
    })
    const timed = await app.first('去拼单')
    expect([timed.disabled, app.find('查看全部')]).toEqual([false, undefined])
    // The spy still passes through when its argument is worked out, so the clock then stands still
    // one hour after the present time.
    const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000)
    // Restores the clock even if an expectation fails before the line that does so.
    onTestFinished(() => clock.mockRestore())
    await app.see('剩余00:00:00.0')
    expect(timed.disabled).toBe(true)
    clock.mockRestore()
    // The mall still names the time that was left when the clock was put forward.
    await until(() => !timed.disabled)

    await app.tap('去拼单')
    const dialog = (await app.see('参与拼单')).closest('section')!
    // Ten places less three members leaves seven, while the compact row stops at eight slots.
    expect(dialog.innerText).toContain('仅剩7个名额')
    expect(dialog.querySelectorAll('.compact .slot')).toHaveLength(8)
  })

  test('opens the list of group orders when the reply to an order is lost', async () => {
    const app = await openAt(GOODS, { query: { id: BEAR } })
    await app.tap('发起拼单')
    await app.tap('完成')
    // Set just before confirm sends the order. Without a reply there is nothing to pay for yet, so
    // the list comes up instead of the cashier.
    app.trouble('app.pt_order/pt_order/create', 'lost')
    await app.confirm()
    await app.onPage(LIST)
  })
})

// 3,725,000 ms is 1 h, 2 min and 5 s; 100 ms less must show in the tenths. Whole days stand in
// front, as 90,061 s is one day and 01:01:01.
test.each([
  [3_725_000, '01:02:05.0'],
  [3_724_900, '01:02:04.9'],
  [90_061_000, '1天01:01:01.0'],
])('%i ms left read %s', (ms, text) => expect(tenthsText(ms, '天')).toBe(text))

test('a group runs out under the shopper’s eyes, and the money is back', async () => {
  const app = await openAt(PROGRESS, {
    order: LEMONS,
    locale: 'en',
    // The page counts down from one second, but the mall fails the group only when its own clock
    // moves by a day, so the test needs both.
    network: ({ answer }) =>
      answer('app.pt_order/pt_group/pt_detail', (data) => void (data.group_info.remain_time = 1)),
  })
  const { ledger } = app.shop.subjects
  const before = ledger.amount(LIN, 'balance')
  const order = orderOf(app.shop, LEMONS)
  await app.see('Grouping')
  app.mall.moveClock(DAY)
  await app.see('Group failure')
  expect(ledger.amount(LIN, 'balance')).toBe(before + order.amounts.total)
  navigateTo(buildUrl(`/${ORDER}`, { id: order.id }))
  await app.see(/did not fill up. The money is back/)
})

test('the link of a full group offers the other groups while there are any, and a new one', async () => {
  const app = await openAt(LANDING, { order: BEAR })
  await app.see('这个团已经拼满啦')
  await app.see('这些人正在等待拼单')
  await app.tap('一键发起拼团')
  await app.tap('完成')
  await app.onPage(CONFIRM)
  expect(app.sent(START)[0]!.get('pt_group_id')).toBe('0')
  // From here on no groups are open, and the landing page has to notice this when it is returned
  // to.
  app.answer(GROUPS, { pt_group: { total: 0, data: [] } })
  pressBack()
  await app.onPage(LANDING)
  await app.gone('这些人正在等待拼单')
})

test('a forming group without time left is shown as failed, and is not requested again', async () => {
  const route = 'app.pt_order/pt_share/pt_detail'
  const app = await openAt(LANDING, {
    order: LEMONS,
    // Each reply would again say that time is up, so a page that asked anew at zero would never
    // stop asking.
    network: ({ answer }) => answer(route, (data) => void (data.group_info.remain_time = -5)),
  })
  await app.see('这个团拼团失败啦')
  await app.settled()
  expect(app.sent(route)).toHaveLength(1)
})

test('an order is found in its list, paid late, filled up, sent and received', async () => {
  const app = await openAt(LIST, { query: { state: 1 } })
  await app.tap('立即付款')
  await app.pay()
  await app.see('查看拼单')
  const order = orderOf(app.shop, SOCKS)
  const groups = groupsOf(app.shop)
  // Adds as many strangers as the group still needs, since the order leaves 'grouping' only when
  // it is full.
  while (order.state === 'grouping') groups.addStranger(groups.of(order)!)
  app.shop.subjects.orders.ship(order)

  navigateTo(buildUrl(`/${LIST}`, { state: 3 }))
  await app.onPage(LIST)
  await app.tap(await app.first('确认收货'))
  await app.tap('是')
  await app.see('待评价')
  expect(order.state).toBe('to review')
})

// A null ahead of a picture is a member without one, so ['a', null, 'b'] shows the default in
// second place. In the list, nulls after the last picture are free places, while on the progress
// page the null after 'a' still counts as a member.
test.each<[string, number, RouteName, avatars: unknown[], faces: string]>([
  [LIST, LEMONS, 'app.pt_user_order/pt_order_info/order_list', ['a', null, 'b'], 'a default b free'],
  [LIST, LEMONS, 'app.pt_user_order/pt_order_info/order_list', ['a', null, null], 'a free free free'],
  [ORDER, LEMONS, 'app.pt_user_order/pt_order_info/order_info', ['a', '', 'b'], 'a default b free'],
  [PROGRESS, LEMONS, 'app.pt_order/pt_group/pt_detail', ['a', null], 'a default free free'],
  [LANDING, LEMONS, 'app.pt_order/pt_share/pt_detail', [null, 'b'], 'default b free free'],
])('%s: members without a picture keep their places (%#)', async (path, order, route, avatars, faces) => {
  const group = { success_num: 4, pt_group_list: [{ is_pt_head: 1 }, {}] }
  const app = await openAt(path, {
    order,
    network: ({ answer }) =>
      answer(route, (data) => {
        // The list nests its orders one level deeper than the order page, which has a single one;
        // flat turns both into an array. Replies with neither give an empty array and are changed
        // through group_info.
        const orders = [data.data?.data ?? data.data ?? []].flat()
        for (const one of orders) Object.assign(one, { avatars, success_num: 4, pt_group: group, is_paid: 1 })
        if (data.group_info) Object.assign(data, { avatars, group_info: { ...data.group_info, ...group } })
      }),
  })
  const slots = await until(() => {
    const found = app.root.querySelector('.avatars')?.querySelectorAll('.slot') ?? []
    return found.length === 4 ? [...found] : undefined
  })
  // The free class is checked first, since such a slot has no member to name. Otherwise the last
  // letter of the source tells 'a' from 'b'.
  const face = (slot: Element) => {
    const picture = slot.querySelector('img')?.getAttribute('src') ?? ''
    return slot.matches('.free') ? 'free' : picture.includes('avatar_default') ? 'default' : picture.slice(-1)
  }
  await until(() => slots.map(face).join(' ') === faces)
})

// With twelve places the order page shows all of them, while the progress page stops at nine.
test.each([
  [ORDER, 12, 'app.pt_user_order/pt_order_info/order_info'],
  [PROGRESS, 9, 'app.pt_order/pt_group/pt_detail'],
] as const)('%s: of a group of twelve %i places are shown', async (path, places, route) => {
  const app = await openAt(path, {
    order: LEMONS,
    network: ({ answer }) =>
      answer(route, ({ data, group_info }) => void ((group_info ?? data.pt_group).success_num = 12)),
  })
  await until(() => app.root.querySelector('.avatars'))
  expect(app.root.querySelectorAll('.avatars .slot')).toHaveLength(places)
})

test('the places of a large group do not push the amount out of its card', async () => {
  const app = await openAt(LIST, {
    locale: 'en',
    network: ({ answer }) =>
      answer('app.pt_user_order/pt_order_info/order_list', ({ data }) => {
        for (const order of data.data) Object.assign(order, { success_num: 24, total_price: '12345.60' })
      }),
  })
  const sum = (await until(() => app.root.querySelector('.sum .avatars'))).parentElement!
  // A scrollWidth above clientWidth would mean that the content runs over the edge.
  expect(sum.scrollWidth).toBeLessThanOrEqual(sum.clientWidth)
})

test('the seller is called only at a mobile number', async () => {
  const call = vi.fn(() => ({ ok: true }) as const)
  fakePhone({ dialler: { call } })
  const app = await openAt(ORDER, { order: CAMERA })
  await app.tap('拨打电话')
  await app.tap('拼单失败')
  await app.onPage(PROGRESS)
  // The number changes while another page is on top, so the order page must fetch it again on
  // return; settled waits for that before the second tap.
  app.answer(
    'app.pt_user_order/pt_order_info/order_info',
    ({ data }) => void (data.seller_mobile = '0571-88001013'),
  )
  pressBack()
  await app.settled()
  await app.tap('拨打电话')
  await app.see(/^商户号码异常/)
  // Still one call, the one from before the number changed: the landline was refused without
  // reaching the dialler.
  expect(call.mock.calls).toEqual([['13800138113']])
})
