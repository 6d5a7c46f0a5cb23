/*
 * Checks that the sample data agrees with itself: goods with sellers, orders with steps in time,
 * ledgers with orders and messages. One mall is built when the module loads, and most tests just
 * read from it; the test that adds goods builds its own. Many tests collect whatever breaks the
 * rule and compare that list with an empty one, so a failure names the culprits.
 */
import { expect, test } from 'vitest'
import { sum, yuan } from '@mall/core/money'
import { coupons, groupBuying, takeout, wallet } from '@mall/modules'
import { LIN } from '@mall/people/seed'
import { freshMall, ORIGIN } from '../kit/mall'

const { mall, subjects } = freshMall()
const { catalogue, ledger, orders } = subjects
/**
 * Copied once into arrays, which is enough because no test adds goods to this shared mall.
 */
const articles = [...catalogue.articles.values()]
const kitchens = [...subjects.use(takeout).kitchens.all.values()]

test('goods have a seller, and no more reviews than sales', () => {
  // A missing `brandId` is allowed, but one that is set must exist.
  const odd = articles.filter(
    ({ sellerId, brandId, reviews, sold }) =>
      !catalogue.seller(sellerId) || (brandId && !catalogue.brands.has(brandId)) || reviews.length > sold,
  )
  expect(odd.map(({ id }) => id)).toEqual([])
})

test('every brand and sub-category has goods', () => {
  // Other sources don't count, so a brand found only on goods from elsewhere is reported as empty.
  // Categories without a parent are left out below, as goods hang on the sub-categories.
  const goods = articles.filter(({ source }) => source === 'shop')
  const empty = [
    ...[...catalogue.brands.values()].filter(({ id }) => !goods.some((one) => one.brandId === id)),
    ...[...catalogue.categories.values()].filter(
      ({ id, parentId }) => parentId && !goods.some((one) => one.categoryId === id),
    ),
  ]
  expect(empty.map(({ name }) => name.en)).toEqual([])
})

test('new ids never meet those of the sample data', async () => {
  // A mall of its own, since the presses below add goods that would change the other tests.
  const shop = freshMall()
  const { articles } = shop.subjects.catalogue
  const named = [
    ...articles.keys(),
    ...shop.subjects.stores.all.keys(),
    ...shop.subjects.vouchers.offers.keys(),
  ]
  const first = shop.mall.nextId()
  // New ids count upwards from `first`, so any sample id at or above it could be handed out a
  // second time.
  expect([LIN, ...named].filter((id) => id >= first)).toEqual([])

  // The size is read now because the map keeps growing. A new id that met an existing one would
  // replace its entry, and the final size would fall short of the 2000 added.
  const [before, form] = [articles.size, new URLSearchParams({ action: 'fill-shelf', seller: '12' })]
  const press = { method: 'POST', body: form.toString() }
  for (let n = 0; n < 2; n++) await shop.fetch(new Request(`${ORIGIN}/office`, press))
  expect(articles.size).toBe(before + 2000)
})

test('every amount is whole cents', () => {
  const { recharges } = subjects.use(wallet)
  const offers = [
    ...subjects.vouchers.offers.values(),
    ...subjects.use(coupons).exchangeCodes.all.map(({ offer }) => offer),
  ]
  // Maps a label to its amounts, so that a failure tells where the broken one belongs. Undefined
  // stands for an amount that isn't set and is skipped later; a fraction such as 12.5 is reported.
  const amounts: Record<string, (number | undefined)[]> = {
    ...Object.fromEntries(
      articles.map(({ id, listPrice, skus }) => [
        `goods ${id}`,
        [listPrice, ...skus.flatMap((sku) => [sku.price, sku.vipPrice, sku.offerPrice, sku.score])],
      ]),
    ),
    offers: offers.flatMap(({ amount, limit }) => [amount, limit]),
    kitchens: kitchens.flatMap(({ minimum, freight }) => [minimum, freight]),
    sellers: [...catalogue.sellers.values()].flatMap(({ returns }) =>
      returns.flatMap(({ full, voucher }) => [full, voucher]),
    ),
    recharges: [0, 12]
      .flatMap((sellerId) => recharges.tiers(sellerId))
      .flatMap(({ amount, cash, vouchers }) => [
        amount,
        cash,
        ...vouchers.flatMap((voucher) => [voucher.amount, voucher.limit]),
      ]),
  }
  const broken = Object.entries(amounts).flatMap(([what, all]) =>
    all.filter((amount) => amount !== undefined && !Number.isInteger(amount)).map((amount) => [what, amount]),
  )
  expect(broken).toEqual([])
})

test('a person has the same face in all reviews and groups', () => {
  // Reviews without a user fall out here, because `flatMap` flattens the empty array to nothing.
  const people = [
    ...[...articles, ...kitchens].flatMap(({ reviews }) => reviews.flatMap(({ user }) => user ?? [])),
    ...[...subjects.use(groupBuying).all.values()].flatMap(({ members }) => members),
  ]
  // The map keeps the last face for each name. If one name came with faces A and then B, it would
  // hold B, and the entry with A would show up in the check below.
  const faces = new Map(people.map(({ name, avatar }) => [name.en, avatar]))
  // Guards against too few names, with which the next check would prove little.
  expect(faces.size).toBeGreaterThan(5)
  expect(people.filter(({ name, avatar }) => faces.get(name.en) !== avatar)).toEqual([])
})

// Kitchens with a score of 0 are skipped. Stars of 5, 4 and 4 average 4.33, so such a kitchen must
// show 4.3.
test.each(kitchens.filter(({ score }) => score))('$name.en is rated as its reviews say', (kitchen) => {
  const stars = kitchen.reviews.map(({ score }) => score)
  expect(kitchen.score.toFixed(1)).toBe((sum(stars) / stars.length).toFixed(1))
})

test('an order holds its seller’s goods, and its steps follow each other', () => {
  for (const { sn, sellerId, lines, createdAt, paidAt, parcels } of orders.all.values()) {
    // Comparing sets also catches an order without lines, whose set would be empty.
    expect(new Set(lines.map(({ article }) => article.sellerId)), sn).toEqual(new Set([sellerId]))
    // Steps that haven't happened are dropped. The present time closes the row, so no step may lie
    // in the future.
    const steps = [createdAt, paidAt, parcels[0]?.sentAt, parcels[0]?.receivedAt, mall.now()].filter(Boolean)
    // `toSorted` returns a copy, so the order as recorded is compared with the sorted one. Equal
    // times pass.
    expect(steps, sn).toEqual(steps.toSorted((a, b) => a! - b!))
  }
})

test('the balance has paid for orders that exist, and a message names the refund', () => {
  const rows = ledger.rowsOf(LIN, 'balance')
  const totals = orders.ofUser(LIN).map((order) => order.amounts.total)
  // Payments are negative in the ledger and totals positive, hence the change of sign.
  expect(rows.filter(({ amount }) => amount < 0 && !totals.includes(-amount))).toEqual([])

  const refund = rows.find(({ words }) => words.en === 'Order refund')!
  const messages = subjects.messages.of(LIN, 2).map(({ text }) => text.en)
  expect(messages).toContain(`¥${yuan(refund.amount)} went back to your balance.`)
})

test.each(['balance', 'points', 'commission'] as const)('the %s was never below zero', (account) => {
  let held = 0
  // The rows are reversed so that the sum runs from the oldest to the newest. Entries of +500,
  // -200 and -400 would reach -100 and fail at the third, even if a later one made up for it.
  for (const { amount, words } of ledger.rowsOf(LIN, account).toReversed()) {
    expect((held += amount), words.en).toBeGreaterThanOrEqual(0)
  }
})
