/*
 * Fills the catalogue's maps and goods from constant tables, and puts a fixed set of offers into a
 * `Vouchers` store, of which some go to one user. The two functions do not call each other. Dates
 * are reckoned from `mall.now()` at the moment of the call. Offers are stored under fixed ids, so
 * a second `addVouchers` replaces them, while the user's holdings get new ids and add up.
 */
import type { Mall } from '../core/mall'
import { DAY, dayEnd, dayStart } from '../core/time'
import type { Catalogue } from './catalogue'
import { buildGoods } from './goods-builder'
import { shopGoods } from './sample-goods'
import { brands, categories, sellers } from './sellers-brands-categories'
import { type Offer, sampleOffer, type Vouchers } from './vouchers'

export function openShop(mall: Mall, catalogue: Catalogue): void {
  // Each seller is a shallow copy, so assigning to its own fields leaves the table as it was;
  // nested values such as `returns` stay shared.
  for (const seller of sellers) catalogue.sellers.set(seller.id, { ...seller })
  for (const category of categories) catalogue.categories.set(category.id, category)
  for (const brand of brands) catalogue.brands.set(brand.id, brand)
  catalogue.add(buildGoods(shopGoods, mall.now()))
}

/** Puts vouchers and red packets on offer, and gives some to a person. Amounts are yuan. */
export function addVouchers(mall: Mall, vouchers: Vouchers, userId: number): void {
  const offer = (
    id: number,
    zh: string,
    en: string,
    amount: number,
    limit: number,
    more: Partial<Offer> = {},
  ) => {
    const made = sampleOffer(mall.now(), id, { zh, en }, amount, limit, more)
    vouchers.offers.set(id, made)
    return made
  }
  const packet = { kind: 'red packet' } as const

  const sports = offer(401, '山野满减券', 'Shanye coupon', 30, 300, { sellerId: 11 })
  offer(402, '山野大额券', 'Shanye big coupon', 80, 600, { sellerId: 11, userLimit: 2 })
  const fruit = offer(403, '果园尝鲜券', 'Orchard coupon', 5, 39, { sellerId: 12, userLimit: 3 })
  offer(404, '数码新品券', 'Galaxy coupon', 50, 399, { sellerId: 13 })
  offer(405, '素衣坊换季券', 'Plainwear coupon', 20, 199, { sellerId: 14 })
  offer(406, '拾光无门槛券', 'Shiguang coupon', 3, 0, { sellerId: 15, quantity: 1 })
  offer(407, '跑鞋专享券', 'Running shoe coupon', 15, 199, { sellerId: 11, articleIds: [101] })
  const everywhere = offer(408, '全场通用券', 'Coupon for everything', 10, 99, { userLimit: 2 })
  // Ended yesterday, so `claim` would refuse it; `give` below does not look at dates.
  const past = offer(409, '双十二券', 'December coupon', 12, 120, { ends: dayEnd(mall.now() - DAY) })
  // Can be claimed already, but `isUsable` stays false until it begins.
  const soon = offer(410, '月末券', 'End of month coupon', 8, 80, { begins: dayStart(mall.now() + 3 * DAY) })
  const newcomer = offer(421, '新人红包', 'Welcome red packet', 6, 30, packet)
  const weekend = offer(422, '周末红包', 'Weekend red packet', 2, 0, packet)

  for (const held of [sports, fruit, everywhere, past, soon, newcomer, weekend]) vouchers.give(userId, held)
  // A second holding of the same offer. `claimedBy` counts used ones too, so with a `userLimit` of
  // 3 one more can be claimed.
  vouchers.give(userId, fruit).state = 'used'
}
