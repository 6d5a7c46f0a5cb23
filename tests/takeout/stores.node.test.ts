/*
 * Checks the opening hours on the kitchens themselves, and asks the mall's cart routes directly,
 * with no page in between, what they take over, refuse and leave alone. The tests start from a
 * fresh mall, and shop() adds short forms for filling a cart and reading one store's lines back.
 * User 0 is a guest, whose cart hangs on the sess_id alone.
 */
import { expect, test } from 'vitest'
import takeout from '@mall/modules/takeout'
import { LIN, ZHOU } from '@mall/people/seed'
import { freshMall } from '../kit/mall'

const CART = 'app.to_order/to_cart'
const RICE = 410001

function shop() {
  const mall = freshMall()
  // The extra fields are spread last, so a caller can replace the session 'phone' by another one.
  const add = (goods_id: number, num: number, userId = 0, more = {}) =>
    mall.ask(`${CART}/add_item`, { goods_id, num, sess_id: 'phone', ...more }, userId)
  async function lines(
    seller_id: number,
    userId = 0,
    sess_id = 'phone',
  ): Promise<{ id: number; num: number }[]> {
    const { data } = await mall.ask(`${CART}/cart_list`, { seller_id, sess_id }, userId)
    // A cart without lines of this store has no first group, which reads as an empty list.
    return data.data[0]?.items[0].items ?? []
  }
  return { ...mall, add, lines }
}

test('at any hour some stores are open and one is closed, and hours may pass midnight', () => {
  const { mall, subjects } = freshMall()
  const { kitchens } = subjects.use(takeout)
  for (let hours = 0; hours < 24; hours++) {
    const closed = [...kitchens.all.values()].filter((kitchen) => kitchens.isClosed(kitchen))
    expect(closed.length).toBeGreaterThan(0)
    expect(kitchens.all.size - closed.length).toBeGreaterThan(3)
    const hour = new Date(mall.now()).getHours()
    // Store 48 is closed from 4 to 16 by the mall's clock, so its open hours run through midnight.
    expect(kitchens.isClosed(kitchens.get(48))).toBe(hour >= 4 && hour < 16)
    mall.moveClock(3_600_000)
  }
})

test('sign-in takes over the carts of the session, store by store', async () => {
  const { add, lines } = shop()
  await add(RICE, 5, LIN, { sess_id: 'earlier' })
  await add(410002, 1, LIN, { sess_id: 'earlier' })
  await add(RICE, 2)
  await add(430005, 3)
  expect(await lines(41, 0, 'another phone')).toEqual([])

  // Asking as LIN under the guest's sess_id brings the lines over. The guest's 2 replace the
  // earlier 5 instead of making 7, and 410002, which the guest did not hold, stays.
  expect(await lines(41, LIN)).toMatchObject([{ goods_id: 410002 }, { goods_id: RICE, num: 2 }])
  expect(await lines(43, LIN)).toMatchObject([{ num: 3 }])
  expect(await lines(41)).toEqual([])
})

test.each([
  ['a closed store', 520001, 1, {}],
  ['a dish that is sold out', 410012, 1, {}],
  ['more than the stock', RICE, 61, {}],
  ['a negative number', RICE, -1, {}],
  ['a dish of another store', RICE, 1, { store_id: 421 }],
  ['a dish without its specification', 410003, 1, {}],
  ['goods of the mall', 101, 1, { spec: 'k101aa' }],
])('the cart refuses %s', async (_name, id, num, more) => {
  expect((await shop().add(id, num, 0, more)).errcode).toBe(1)
})

test('only one’s own lines of one store, above its minimum, go to the checkout', async () => {
  const { add, ask, lines, subjects } = shop()
  await add(410006, 1, LIN)
  await add(430005, 3, LIN)
  const [[cheap], [tea]] = [await lines(41, LIN), await lines(43, LIN)]
  const choose = async (seller_id: number, id: string | number) =>
    (await ask(`${CART}/set_cart_status`, { seller_id, id }, LIN)).errcode
  // The first choice is below the store's minimum, the second mixes lines of two stores.
  expect([await choose(41, cheap!.id), await choose(41, `${cheap!.id},${tea!.id}`)]).toEqual([1, 1])
  expect(await choose(43, tea!.id)).toBe(0)

  const main = subjects.carts.add(LIN, 'cart', 101, subjects.catalogue.article(101)!.skus[0]!.spec, 1)
  await ask(`${CART}/delete_item`, { id: main.id }, LIN)
  await ask(`${CART}/delete_item`, { id: tea!.id }, ZHOU)
  // toContain compares by identity, so this very line must have outlived the takeout route's
  // delete.
  expect(subjects.carts.of(LIN, 'cart')).toContain(main)
  expect(await lines(43, LIN)).toHaveLength(1)
})
