/*
 * Drives group orders through the mall's request handler, with no page in between. Each test
 * builds a fresh mall, sends requests mostly as the friend, settles payments by hand, and then
 * reads states and balances straight from the mall's own objects. The usual path is `start`, then
 * `create`, then a payment; the tests break in between these steps to let somebody else take the
 * last place.
 */
import { expect, test } from 'vitest'
import { placeGroupOrder } from '@mall/modules/group-buying/sample-orders'
import { LIN } from '@mall/people/seed'
import { freshMall } from '../kit/mall'
import { addFriend, BEAR, CAMERA, DAY, groupsOf, LEMONS, orderOf, SOCKS } from './fixtures'

/** The ready user's group for lemons, which has one place left, and a friend who may take it. */
function setUp() {
  const shop = freshMall()
  const { catalogue, addresses, ledger } = shop.subjects
  const friend = addFriend(shop)
  const groups = groupsOf(shop)
  const own = orderOf(shop, LEMONS)
  const group = groups.of(own)!
  return {
    ...shop,
    friend,
    groups,
    own,
    group,
    balance: (userId: number) => ledger.amount(userId, 'balance'),
    // Each default is a valid choice, so a test names only the field that it wants to be wrong.
    start: ({ user = friend, goods = LEMONS, pt_group_id = group.id } = {}) =>
      shop.ask(
        'app.pt_order/pt_order/pt_start',
        { spec: catalogue.article(goods)!.skus[0]!.spec, pt_group_id },
        user,
      ),
    // Names no goods, so it relies on a `start` before it. The address travels as JSON text
    // because `ask` takes only strings and numbers.
    create: (pt_group_id = group.id) =>
      shop.ask(
        'app.pt_order/pt_order/create',
        { pt_group_id, user_consignee: JSON.stringify({ id: addresses.chosen(friend, 0)!.id }) },
        friend,
      ),
  }
}

test('a place is taken by paying, and the last one sends all orders on', async () => {
  const shop = setUp()
  await shop.start()
  await shop.create()
  const joined = orderOf(shop, LEMONS, shop.friend)
  // The order exists by now, but an unpaid one holds no place: the group still has two members.
  expect([shop.group.members.length, shop.own.state]).toEqual([2, 'grouping'])
  expect(() => shop.subjects.orders.ship(shop.own)).toThrow()
  expect((await shop.start()).message).toBe('您在该拼单中有待付款的订单')

  // Only the friend pays here, yet the ready user's order moves on too, because this third member
  // completes the group.
  shop.subjects.payments.accept(shop.friend, [joined.id])
  expect([shop.group.state, shop.own.state, joined.state]).toEqual(['succeeded', 'to ship', 'to ship'])
})

test.each([
  ['its own member', { user: LIN }, '您已参与该拼单'],
  ['other goods', { goods: SOCKS }, '拼单与商品不符'],
  ['an unknown id', { pt_group_id: 7 }, '拼单不存在'],
])('a group refuses %s', async (_, sent, message) => {
  expect((await setUp().start(sent)).message).toBe(message)
})

test('the last place goes to somebody else before the order is made', async () => {
  const shop = setUp()
  await shop.start()
  // Fills the group between the two steps, so `create` has to check for a place again and must
  // leave no order behind.
  shop.groups.addStranger(shop.group)
  expect((await shop.create()).message).toMatch(/已满/)
  expect((await shop.start()).message).toMatch(/已满/)
  expect(shop.subjects.orders.ofUser(shop.friend)).toEqual([])
})

test('the last place goes to somebody else while a provider takes the money: it comes back', async () => {
  const shop = setUp()
  await shop.start()
  await shop.create()
  const late = orderOf(shop, LEMONS, shop.friend)
  // Sent twice: the first call brings the `order_info` for the provider, the second finds the
  // order closed because the place has gone.
  const pay = () => shop.ask('app.order/order/order_pay', { id: late.id, payment: 'Aliapp' }, shop.friend)
  const { data } = await pay()
  shop.groups.addStranger(shop.group)
  expect((await pay()).message).toMatch(/已关闭/)

  // The provider reports success for an order that is already closed. The third member is the
  // stranger, so the count stays at 3, and the total lands on the friend's balance of 100,000.
  shop.subjects.payments.settle(data.order_info, 'ok')
  expect([late.state, shop.group.members.length]).toEqual(['cancelled', 3])
  expect(shop.balance(shop.friend)).toBe(100_000 + late.amounts.total)
})

test('a group that runs out refunds its members once, and strangers always have open ones', async () => {
  const shop = setUp()
  const before = shop.balance(LIN)
  // The lists are asked for again on each of three days, so a refund repeated on a later day would
  // push the balance past one total.
  for (let day = 0; day < 3; day++) {
    shop.mall.moveClock(DAY)
    const { data } = await shop.ask('app.pt_goods/pt_goods/pt_group', { goods_id: LEMONS })
    expect(data.pt_group.data).toHaveLength(3)
    for (const row of data.pt_group.data) expect(row.end_timestamp).toBeGreaterThan(3600)
  }
  expect([shop.own.state, shop.balance(LIN)]).toEqual(['refunded', before + shop.own.amounts.total])
  expect((await shop.start()).message).toMatch(/已结束/)
})

test('the keys of virtual goods come only when the group is full', () => {
  const shop = setUp()
  shop.subjects.catalogue.article(BEAR)!.type = 'virtual'
  const order = placeGroupOrder(shop.subjects, LIN, BEAR)
  shop.subjects.payments.accept(LIN, [order.id])
  expect(order.lines[0]!.keys).toEqual([])
  // One stranger is enough to fill this group, and the paid line then gets its single key.
  shop.groups.addStranger(shop.groups.of(order)!)
  expect(order.lines[0]!.keys).toHaveLength(1)
})

test('a shared link tells of the group only; the progress is for the owner of the order', async () => {
  const shop = setUp()
  const shared = (goods: number) =>
    shop.ask('app.pt_order/pt_share/pt_detail', { pt_order_id: orderOf(shop, goods).id })
  expect((await shared(CAMERA)).data.group_info.status).toBe(2)
  // Searches the whole reply as text, so a phone number or street is found however deeply it is
  // nested.
  expect(JSON.stringify(await shared(LEMONS))).not.toMatch(/13800138000|文三路/)
  expect((await shared(SOCKS)).errcode).toBe(1)
  expect(
    (await shop.ask('app.pt_order/pt_group/pt_detail', { pt_order_id: shop.own.id }, shop.friend)).errcode,
  ).toBe(1)
})
