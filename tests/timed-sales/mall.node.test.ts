/*
 * Asks the mall directly, without any page, whether its timed sales, reminders and share links
 * keep their rules as the clock moves. Each test takes a fresh mall, so time and reminders do not
 * carry over. A request goes through ask with a route, a form and a user id; without the id it
 * counts as a guest's. The schedule read from the mall's subjects serves as the measure for what
 * the replies should contain.
 */
import { expect, test } from 'vitest'
import timedSales from '@mall/modules/timed-sales'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const HOUR = 3_600_000
const SECKILL = 'app.seckill_goods/seckill_goods'

test('at any hour some goods are selling, some to come and some ended', () => {
  const { mall, subjects } = freshMall()
  const { schedule } = subjects.use(timedSales)
  // The clock moves after each check, so the hours 0 to 79 are covered, a little over three days.
  for (let hour = 0; hour < 80; hour++, mall.moveClock(HOUR)) {
    for (const source of ['seckill', 'flash_sale']) {
      const goods = [...subjects.catalogue.articles.values()].filter((article) => article.source === source)
      const stages = new Set(goods.map((article) => schedule.saleOf(article).stage))
      expect(stages, `${source} after ${hour} hours`).toEqual(new Set(['selling', 'upcoming', 'ended']))
    }
  }
})

test('the home and the search offer seckill goods only while they are sold', async () => {
  const { ask, mall, subjects } = freshMall()
  const { schedule } = subjects.use(timedSales)
  const isSold = (id: number) => schedule.saleOf(subjects.catalogue.article(id)!).stage === 'selling'
  for (let hour = 0; hour < 8; hour++, mall.moveClock(HOUR)) {
    const home = JSON.stringify((await ask('app.diy_page/page/load_home', { page: 1 })).data)
    // The whole reply is searched as text, so the links are found wherever the home page's layout
    // puts them.
    const strip = [...home.matchAll(/seckill_index\/goods_detail\?id=(\d+)/g)].map(([, id]) => Number(id))
    expect(strip).toHaveLength(4)
    // Only the first three of the four goods have to be on sale; the fourth is left unchecked.
    expect(strip.slice(0, 3).map(isSold), `after ${hour} hours`).toEqual([true, true, true])
    const { data } = (await ask('app.goods/goods/search_goods', { keywords: '轻音版' })).data
    expect(data.data.map(({ id }: { id: number }) => id)).toEqual(isSold(181) ? [181] : [])
  }
})

// Goods 841 do sell as a flash sale, yet the seckill route refuses them. Goods of the wrong kind
// get a message of their own, apart from those about time.
test.each([
  ['seckill_order', 186, '活动未开始'],
  ['seckill_order', 194, '活动已结束'],
  ['seckill_order', 841, '该商品不能购买'],
  ['flash_sale_order', 843, '活动未开始'],
  ['flash_sale_order', 845, '活动已结束'],
  ['flash_sale_order', 121, '该商品不能购买'],
])('%s does not sell goods %i: %s', async (route, id, message) => {
  const { ask, subjects } = freshMall()
  const { spec } = subjects.catalogue.article(id)!.skus[0]!
  expect(await ask(`app.${route}/${route}/buy`, { goods_id: id, spec, num: 1 }, LIN)).toMatchObject({
    errcode: 1,
    message,
  })
})

test('a reminder is its user’s own, can be cancelled, and comes once before the start', async () => {
  const { ask, mall, subjects } = freshMall()
  const info = async (user: number) => (await ask(`${SECKILL}/goods_info`, { goods_id: 186 }, user)).data.data
  const reminders = (user: number) =>
    subjects.messages.of(user, 1).filter(({ title }) => title.zh === '开抢提醒')
  expect((await ask(`${SECKILL}/subscribe`, { goods_id: 186 })).errcode).toBe(60001)
  expect((await ask(`${SECKILL}/subscribe`, { goods_id: 181 }, LIN)).message).toBe('活动已开始')
  for (const user of [LIN, ZHOU]) await ask(`${SECKILL}/subscribe`, { goods_id: 186 }, user)
  await ask(`${SECKILL}/subscribe`, { goods_id: 186, cancel: 1 }, ZHOU)
  expect((await info(ZHOU)).is_subscribe).toBe(0)
  expect(reminders(LIN)).toEqual([])

  // timestamp holds the seconds until the start. Moving on by all but 240 of them leaves four
  // minutes, and the 300 seconds after that end one minute into the sale. The reminder must have
  // come by then, and the subscription is used up.
  mall.moveClock(((await info(LIN)).timestamp - 240) * 1000)
  expect(await info(LIN)).toMatchObject({ seckill_status: 0, is_subscribe: 1 })
  mall.moveClock(300_000)
  expect(await info(LIN)).toMatchObject({ seckill_status: 1, is_subscribe: 0 })
  expect(reminders(LIN)).toMatchObject([{ path: expect.stringContaining('goods_detail?id=186') }])
  expect(reminders(ZHOU)).toEqual([])
})

test('a share link cannot be edited to show other purchases', async () => {
  const { ask, subjects } = freshMall()
  const [row] = (await ask('app.pt_user_order/pt_order_info/my_purchase_order', {}, LIN)).data.data.data
  const count = async (uid: number, id_arr: string) =>
    (await ask('app.pt_order/pt_share/friend_purchase_order', { uid, id_arr })).data.data.total
  const lineIds = subjects.orders.ofUser(LIN).flatMap((order) => order.lines.map((line) => line.id))
  // Adding the ids of all of LIN's order lines must not lift the total above the one row whose id
  // the mall handed out. The same row id under another user finds nothing, and an empty list means
  // none, not all.
  expect(await count(LIN, [row.id, ...lineIds].join())).toBe(1)
  expect(await count(ZHOU, row.id)).toBe(0)
  expect(await count(LIN, '')).toBe(0)
})
