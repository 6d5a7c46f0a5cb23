/*
 * Turns the sample kitchens and their text menus into live records: dishes in the catalogue,
 * reviews, pickup counters, seller entries and vouchers. Each kitchen's menu is read first,
 * because that fills its categories and yields the dishes whose pictures the reviews borrow. Dish
 * and voucher ids are computed from the seller's id and the position in the list, so the order of
 * the samples matters.
 */
import type { Article, Review, Sku } from '../../catalogue/catalogue'
import { combinations } from '../../catalogue/goods-builder'
import { people } from '../../catalogue/sample-goods'
import { sampleOffer } from '../../catalogue/vouchers'
import type { Context } from '../../context'
import { w, type Words } from '../../core/mall'
import { cents, sum } from '../../core/money'
import { DAY } from '../../core/time'
import { goodsPicture, logoPicture, storePicture } from '../../media/pictures'
import type { Store } from '../../places/stores'
import type { Kitchen, Kitchens } from './kitchens'
import { kitchens as samples } from './sample-kitchens'
import { menus } from './sample-menus'

/** `extra` is what an item adds to the price, in cents. */
const choices: Record<string, { name: Words; items: [name: Words, extra?: number][] }> = {
  portion: { name: w('份量', 'Portion'), items: [[w('标准份', 'Regular')], [w('大份', 'Large'), 500]] },
  heat: { name: w('辣度', 'Heat'), items: [[w('不辣', 'Mild')], [w('微辣', 'Medium')], [w('特辣', 'Hot')]] },
  sugar: {
    name: w('甜度', 'Sugar'),
    items: [[w('标准糖', 'Sweet')], [w('少糖', 'Less sugar')], [w('无糖', 'No sugar')]],
  },
  ice: { name: w('冰量', 'Ice'), items: [[w('正常冰', 'Iced')], [w('去冰', 'No ice')]] },
}

/**
 * Keep some five-star entries here: they are the only ones that fit once a kitchen has no more
 * stars to lose.
 */
const opinions: [score: number, text: Words, reply?: Words][] = [
  [5, w('送到还是刚做好的样子，分量很足。', 'It came as if just made, and there was plenty of it.')],
  [5, w('这周第三次点了，味道一直很稳。', 'My third order this week, and as good as ever.')],
  [
    4,
    w('好吃，就是高峰期多等了十分钟。', 'Tasty, though I waited ten minutes longer at the rush hour.'),
    w('抱歉让您久等，高峰期已加派人手。', 'Sorry for the wait. We have more hands at busy times now.'),
  ],
  [5, w('包装很仔细，一点都没洒。', 'Carefully packed, nothing spilt.')],
  [
    3,
    w('味道不错，忘记放餐具了。', 'Good food, but they forgot the cutlery.'),
    w('是我们疏忽了，下次一定核对。', 'Our mistake. We will check twice next time.'),
  ],
  [5, w('同事推荐的，果然没让人失望。', 'A colleague told me about it, and she was right.')],
  [4, w('用券之后很划算，会回购。', 'Good value with the coupon. I will be back.')],
]

const WEST_LAKE = 330106
/**
 * The first and third dishes of seller 41. These ids follow from menu positions, so a dish
 * inserted above them would make them point elsewhere.
 */
const [EGG_RICE, CURRY] = [410001, 410003]

export function addKitchens(context: Context, kitchens: Kitchens): void {
  const { mall, catalogue, coupons, stores, vouchers } = context
  for (const sample of samples) {
    const { id, name, kind, thing, tone } = sample
    const phone = `0571-8800-${3000 + id}`
    const logo = logoPicture(thing, tone)
    const kitchen: Kitchen = { ...sample, phone, logo, categories: [], reviews: [] }
    const dishes = readMenu(kitchen)
    // A kitchen with a score of 0 gets no reviews and keeps the 0. For the others the sample score
    // is only a target, replaced by the real average of the reviews so that the two agree.
    if (kitchen.score) {
      kitchen.reviews = reviews(kitchen, dishes, mall.now())
      const stars = kitchen.reviews.map((review) => review.score)
      kitchen.score = Number((sum(stars) / stars.length).toFixed(1))
    }
    kitchens.all.set(id, kitchen)
    catalogue.add(dishes)
    if (kitchen.pickup) stores.add(counter(kitchen))
    const front = storePicture(thing, tone)
    catalogue.moduleSellers.set(id, {
      id,
      name,
      brief: kind,
      logo,
      banner: w(front, front),
      phone,
      returns: [],
    })
    for (const [i, { limit, amount }] of kitchen.offers.entries()) {
      const title = w(`${name.zh.replace(/（.*/, '')}满减券`, `${name.en} voucher`)
      // Seller 41 gets the ids 4100, 4101 and so on. The curry coupon below takes 4199, at the far
      // end of the same range.
      const offer = sampleOffer(mall.now(), id * 100 + i, title, amount, limit, {
        sellerId: id,
        takeout: true,
      })
      vouchers.offers.set(offer.id, offer)
    }
  }
  const forCurry = sampleOffer(mall.now(), 4199, w('咖喱牛腩饭立减券', 'Brisket curry coupon'), 4, 25, {
    sellerId: 41,
    articleIds: [CURRY],
    takeout: true,
  })
  vouchers.offers.set(forCurry.id, forCurry)
  for (const code of ['MEAL3001', 'MEAL3002']) coupons.addGiftCard(code, EGG_RICE)
}

function counter({ id, storeId, name, street, phone, opens, closes, lat, lng, thing, tone }: Kitchen): Store {
  return {
    ...{ name, street, phone, opens, closes, lat, lng, thing, tone },
    id: storeId,
    sellerId: id,
    address: w(`浙江省杭州市${street.zh}`, `${street.en}, Hangzhou`),
    regionId: WEST_LAKE,
    pickup: false,
    counter: true,
  }
}

/** Gives the kitchen its categories and returns its dishes, whose ids count from 410001 for seller 41. */
function readMenu(kitchen: Kitchen): Article[] {
  // A dish goes into the category read last, so a menu has to open with a # line. Category lines
  // don't use up a dish number: the first dish after the second heading of menu 41 is 410007,
  // because six dishes precede it.
  const dishes: Article[] = []
  for (const line of menus[kitchen.id]!.trim().split('\n')) {
    const cells = line.replace('# ', '').split(' | ')
    if (line.startsWith('#')) {
      kitchen.categories.push({
        id: kitchen.id * 100 + kitchen.categories.length,
        name: w(cells[0]!, cells[1]!),
      })
    } else dishes.push(dish(kitchen, kitchen.id * 10_000 + dishes.length + 1, cells))
  }
  return dishes
}

function dish(kitchen: Kitchen, id: number, cells: string[]): Article {
  const [thing = '', prices = '', sold, options = ''] = cells
  // "22.8/28" gives a price of 2280 and a former price of 2800. Without a slash the former price
  // stays 0.
  const [price = 0, listPrice = 0] = prices.split('/').map(cents)
  const [name, brief] = [w(cells[4]!, cells[5]!), w(cells[6]!, cells[7]!)]
  // Both "-" and "sold-out" match no entry in the choices and so add no group.
  const groups = options.split(' ').flatMap((option) => choices[option] ?? [])
  const image = goodsPicture(thing, { ground: id % 6 })
  const near = goodsPicture(thing, { ground: (id + 2) % 6, pose: 'near' })
  // One SKU for each combination of choices. For the curry, index [1, 2] picks Large and Hot,
  // which gives the spec t410003-1-2, the index 1.2 and a price of 2990 + 500 = 3490 cents.
  const skus = combinations(groups.map((group) => group.items.length)).map((index): Sku => {
    const items = index.map((at, g) => groups[g]!.items[at]!)
    return {
      spec: ['t' + id, ...index].join('-'),
      index: index.join('.'),
      names: items.map(([itemName]) => itemName),
      price: items.reduce((sum, [, extra = 0]) => sum + extra, price),
      vipPrice: 0,
      stock: options === 'sold-out' ? 0 : 60,
      image,
    }
  })
  // The picture's address stands inside an HTML attribute, so its ampersands are escaped.
  const html = (lang: 'zh' | 'en') =>
    `<p>${brief[lang]}</p><p><img src="${near.replaceAll('&', '&#38;')}" width="100%"></p>`
  return {
    id,
    sellerId: kitchen.id,
    type: 'goods',
    source: 'takeout',
    name,
    brief,
    // The cheapest things have no description.
    description: price < 500 ? w('', '') : w(html('zh'), html('en')),
    thing,
    image,
    gallery: [image, near],
    categoryId: kitchen.categories.at(-1)!.id,
    brandId: 0,
    groups: groups.map((group) => ({
      name: group.name,
      kind: 'text',
      items: group.items.map(([itemName]) => ({ name: itemName, extra: '' })),
    })),
    skus,
    sold: Number(sold),
    listPrice,
    reviews: [],
  }
}

/** Reviews that average about the kitchen's score. */
function reviews(kitchen: Kitchen, dishes: Article[], now: number): Review[] {
  // One review for every 200 sold, rounded up, and at most 14. A score of 4.8 over 14 reviews
  // leaves round(0.2 × 14) = 3 stars to lose; with all three lost the average is 67/14, or 4.8
  // again.
  const length = Math.min(14, Math.ceil(kitchen.sold / 200))
  let starsToLose = Math.round((5 - kitchen.score) * length)
  return Array.from({ length }, (_, i) => {
    // Only opinions that cost no more than the stars left are considered, so the budget can't drop
    // below zero. Starting from the kitchen's id keeps neighbouring kitchens from opening with the
    // same text where their lists are alike.
    const fitting = opinions.filter(([stars]) => 5 - stars <= starsToLose)
    const [score, text, reply] = fitting[(kitchen.id + 1 + i) % fitting.length]!
    starsToLose -= 5 - score
    // The newest review is one day old and each further one 1.7 days older. Every third has
    // pictures, starting with the first.
    return {
      user: people[(kitchen.id + i) % people.length],
      score,
      at: now - (i * 1.7 + 1) * DAY,
      text,
      pictures: i % 3 ? [] : dishes[i % dishes.length]!.gallery,
      spec: w('', ''),
      reply,
    }
  })
}
