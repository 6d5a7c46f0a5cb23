/*
 * Holds the sample services and packages, their terms and contents, and adds them to the
 * catalogue. The rows are built by the shared goods builder and then passed through asService,
 * which swaps the wording on parcels and the reviews for ones that suit visits. The tables are
 * joined by article id: terms and package contents refer to the ids in the rows. Other parts of
 * the module read termsOf and packageContents at run time, so a change there also affects booking
 * and what an order shows.
 */
import type { Article } from '../../catalogue/catalogue'
import { buildGoods } from '../../catalogue/goods-builder'
import { sampleOffer } from '../../catalogue/vouchers'
import type { Context } from '../../context'
import { w, type Words } from '../../core/mall'

/** The module's own categories; the shop's category tab does not list them. */
export const categories = new Map<number, Words>([
  [1, w('运动课程', 'Lessons')],
  [2, w('按摩放松', 'Massage')],
  [3, w('美发美容', 'Hair and beauty')],
  [4, w('保养清洗', 'Care and repair')],
  [5, w('宠物服务', 'Pets')],
])

/**
 * The first column is the id used in the tables below, and the fifth is a key of categories: 1614
 * has 5, so it stands under Pets.
 */
const services = `
1601 | 💆 | 🕯️ | 11 | 2 | 0 | 168 | 218 | 2316 | only | 运动放松按摩 | Sports massage | 跑后恢复，松解肩背和双腿 | For back and legs
1602 | 🧘 | 🪷 | 11 | 1 | 0 | 399 | 495 | 864 | only | 瑜伽私教 三节课 | Private yoga | 一对一，从呼吸和体式入门 | Three lessons, one to one
1603 | 🏋️ | 💪 | 11 | 1 | 0 | 699 | 899 | 412 | only | 力量训练 月卡 | Strength training | 教练带练，按体测定计划 | A month with a coach
1604 | 🚲 | 🔧 | 11 | 4 | 0 | 89 | 0 | 1530 | only | 自行车全车保养 | Full bicycle service | 调刹、调变速、洗链上油 | Brakes, gears and chain
1605 | 🏃 | 👟 | 11 | 1 | 0 | 129 | 169 | 738 | only | 跑姿评估与指导 | Running form check | 录像分析，附训练建议 | Filmed and explained
1606 | 🏸 | 🧵 | 11 | 4 | 0 | 45 | 0 | 1987 | only | 羽毛球拍穿线 | Racket stringing | 含球线，磅数自选 | With string, as you like it
1607 | 🧗 | ⛰️ | 11 | 1 | 0 | 158 | 198 | 526 | only | 攀岩入门课 | First climbing lesson | 含攀岩鞋和安全带 | Shoes and harness too
1608 | 👟 | 🧼 | 11 | 4 | 0 | 59 | 79 | 3104 | only | 运动鞋深度清洗 两次 | Trainers, deep clean | 手工刷洗，除味烘干 | Twice, washed by hand
1609 | 🦶 | 🌿 | 11 | 2 | 0 | 98 | 0 | 1245 | only | 足底放松 | Foot massage | 草本泡脚，徒步后来一次 | With a herbal bath
1610 | 💇 | ✂️ | 0 | 3 | 0 | 88 | 128 | 4620 | only | 洗剪吹 含造型设计 | Wash, cut and style | 先沟通再动剪，不推销 | We listen before we cut
1611 | 💅 | 🌸 | 0 | 3 | 0 | 118 | 158 | 2870 | only | 纯色美甲 含手部护理 | Manicure | 两百种颜色任选 | In two hundred colours
1612 | 🧖 | 💧 | 0 | 3 | 0 | 198 | 268 | 1693 | only | 深层补水面部护理 | Hydrating facial | 清洁、导入、面膜，敏感肌可用 | Fine for sensitive skin
1613 | 🕯️ | 🌹 | 0 | 2 | 0 | 238 | 298 | 957 | only | 香薰肩颈按摩 | Neck massage | 久坐一周，松一松 | With scented oils
1614 | 🐩 | 🛁 | 0 | 5 | 0 | 99 | 0 | 1418 | only | 小型犬洗护 | Bath for a small dog | 含剪指甲、清耳朵 | Claws and ears included
1615 | 🐈 | ✂️ | 0 | 5 | 0 | 139 | 169 | 642 | only | 猫咪洗澡梳毛 | Bath for a cat | 独立猫房，低噪烘干 | In a quiet room of its own
1616 | 📱 | ✨ | 0 | 4 | 0 | 39 | 0 | 2205 | only | 手机清洁贴膜 | Phone clean-up | 含钢化膜，立等可取 | With a new screen glass
`

/**
 * Prices here are written by hand. The eighth column equals the sum of the contained services'
 * seventh: for 1652, 89 + 168 = 257. A change to a service's price or to packageContents therefore
 * needs a change here too.
 */
const packages = `
1651 | 🏅 | 🏃 | 11 | 1 | 0 | 299 | 356 | 684 | only | 跑者养护套餐 | Package for runners | 跑姿评估、放松按摩、洗鞋 | Check, massage, shoes
1652 | 🚴 | 💆 | 11 | 4 | 0 | 219 | 257 | 391 | only | 骑行归来套餐 | After-the-ride package | 车做保养，人做放松 | For the bike and for you
1653 | 🤸 | 🧘 | 11 | 1 | 0 | 549 | 655 | 226 | only | 周末运动套餐 | Active weekend | 瑜伽、攀岩，再加足底放松 | Yoga, climbing, massage
1654 | 👰 | 💅 | 0 | 3 | 0 | 339 | 404 | 1132 | only | 焕新变美套餐 | Full makeover | 发型、美甲、面部护理 | Hair, nails and a facial
1655 | 🛀 | 🕯️ | 0 | 2 | 0 | 369 | 436 | 578 | only | 下班放松套餐 | After-work package | 肩颈按摩加面部护理 | Neck massage and facial
1656 | 🐾 | 🐩 | 0 | 5 | 0 | 199 | 238 | 305 | only | 猫狗双全洗护套餐 | Cat and dog package | 一猫一狗，各洗一次 | One bath for each of them
`

/** What one purchase of a service gives. */
export interface Terms {
  /** The length of a visit. */
  minutes: number
  /** The number of visits; 0 for a service that runs for `days` instead. */
  uses: number
  /** From the payment; 0 for a service that is counted in `uses`. */
  days: number
}

/**
 * Only what differs from the defaults in termsOf. 1603 has to set uses to 0 itself, or the default
 * of 1 would make it a service with a single visit.
 */
const unusualTerms: Record<number, Partial<Terms>> = {
  1602: { uses: 3 },
  1603: { uses: 0, days: 30 },
  1606: { minutes: 30 },
  1608: { minutes: 30, uses: 2 },
  1616: { minutes: 30 },
}

/**
 * The exceptions come last and override the defaults: 1606 gives 30 minutes, 1 use and 0 days.
 * Spreading undefined adds nothing, so an id without an entry gets 60 minutes and one use.
 */
export const termsOf = (serviceId: number): Terms => ({
  minutes: 60,
  uses: 1,
  days: 0,
  ...unusualTerms[serviceId],
})

/** Package id -> the ids of its services. */
export const packageContents: Record<number, number[]> = {
  1651: [1605, 1601, 1608],
  1652: [1604, 1601],
  1653: [1602, 1607, 1609],
  1654: [1610, 1611, 1612],
  1655: [1613, 1612],
  1656: [1614, 1615],
}

/**
 * The index in asService wraps around the length of this list, so lines can be added or removed
 * freely as long as one remains.
 */
const opinions: [score: number, text: Words][] = [
  [5, w('按预约时间到店，一分钟都没等。', 'Came at the booked time and did not wait a minute.')],
  [5, w('很专业，每一步都会先讲清楚。', 'They know their trade and explain every step.')],
  [4, w('体验不错，就是周末的时段要早点约。', 'Good, but book early for a weekend.')],
  [5, w('店里干净安静，全程没有推销。', 'Clean and quiet, and nobody tried to sell me more.')],
  [5, w('第二次来了，已经推荐给同事。', 'My second visit. I have told my colleagues.')],
]
const thanks = w('谢谢光临，期待下次见到您。', 'Thank you for coming. See you next time!')
const promise = w(
  '付款后在订单中预约门店、时间和服务人员。',
  'Once you have paid, book a store, a time and a member of staff from your order.',
)

/** Replaces what the goods builder says about parcels and returns. */
function asService(article: Article): Article {
  // Matches the text between the last tag and the closing p at the very end, so just the last
  // paragraph's closing text is replaced. A description that does not end in that tag stays as it
  // is.
  const describe = (language: keyof Words) =>
    article.description[language].replace(/[^>]+(?=<\/p>$)/, promise[language])
  // Returns a copy with a new list of reviews and leaves the built article unchanged.
  return {
    ...article,
    type: 'service',
    description: w(describe('zh'), describe('en')),
    reviews: article.reviews.map((review, i) => {
      // Starts at a different opinion for neighbouring ids: with five opinions, 1601 begins at
      // index 1 and 1602 at index 2, and the fifth review of 1601 wraps round to index 0.
      const [score, text] = opinions[(article.id + i) % opinions.length]!
      // Reviews keep their other fields, and the thanks replace a reply only where there was one.
      return { ...review, score, text, reply: review.reply && thanks }
    }),
  }
}

export function addGoods({ mall, catalogue, vouchers, coupons }: Context): void {
  // Read once, so the goods and the coupon offer are dated from the same moment.
  const now = mall.now()
  catalogue.add(
    [
      ...buildGoods({ source: 'service', rows: services, extras: { 1601: { reviews: 14 } } }, now),
      ...buildGoods({ source: 'service_package', rows: packages, extras: { 1651: { reviews: 5 } } }, now),
    ].map(asService),
  )
  // No seller is named, so that the coupon stands on these goods' pages and not in the seller's shop.
  const offer = sampleOffer(now, 461, w('到店体验券', 'First visit coupon'), 20, 150, {
    articleIds: [1601, 1651],
  })
  vouchers.offers.set(offer.id, offer)
  // One gift card names a service and the other a package, by the ids in the rows above, so those
  // two ids have to stay there.
  coupons.addGiftCard('GIFT3001', 1601)
  coupons.addGiftCard('GIFT3002', 1651)
}
