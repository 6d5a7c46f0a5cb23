/*
 * Builds the sellers, brands and categories of the mall while the module loads, and exports them
 * as three flat arrays. Small helpers turn short literals into whole records: `w` pairs the words
 * of both languages, `banner` draws a picture for each language, and `seller` and `category` work
 * out what follows from an id, a tone and a few emoji. The helpers are constants, so they must
 * stand above the arrays that call them. Ids are written by hand or counted up from one written by
 * hand, so a new entry needs a number that is still free.
 */
import type { Brand, Category, Seller } from './catalogue'
import type { Words } from './core'
import type { Tone } from './drawing'
import { type Banner, bannerPicture, goodsPicture, iconPicture, logoPicture } from './pictures'

const w = (zh: string, en: string): Words => ({ zh, en })

/** The same banner in both languages. */
const banner = (title: Words, text: Words | undefined, look: Omit<Banner, 'title' | 'text'>): Words => ({
  zh: bannerPicture({ title: title.zh, text: text?.zh, ...look }),
  en: bannerPicture({ title: title.en, text: text?.en, ...look }),
})

/**
 * Tiers are written in whole yuan and stored in hundredths: `yuan([200, 10])` gives `{ full:
 * 20000, voucher: 1000 }`.
 */
const yuan = (...tiers: [full: number, voucher: number][]) =>
  tiers.map(([full, voucher]) => ({ full: full * 100, voucher: voucher * 100 }))

/**
 * The name and brief serve twice, as words of the record and as the banner's title and text.
 * `thing` goes on the logo and `things` on the banner. The phone number follows from the id, so
 * seller 11 gets one that ends in 1011.
 */
const seller = (
  id: number,
  name: Words,
  brief: Words,
  thing: string,
  tone: Tone,
  things: string[],
  returns: Seller['returns'] = [],
): Seller => ({
  id,
  name,
  brief,
  logo: logoPicture(thing, tone),
  banner: banner(name, brief, { things, tone, height: 320 }),
  phone: `0571-8800-${1000 + id}`,
  returns,
})

/**
 * The first seller has the id 0, so a test for a missing seller must not rest on the id being
 * truthy. Seller 13 is spread into a new object because `seller` takes no argument for `chat`.
 */
export const sellers: Seller[] = [
  seller(
    0,
    w('Orbelle 自营', 'Orbelle Store'),
    w('自营仓发货，次日达', 'From our own warehouse, next day'),
    '🛍️',
    'red',
    ['🛍️', '🎁'],
  ),
  seller(
    11,
    w('山野运动旗舰店', 'Shanye Sports'),
    w('跑步、露营、骑行装备', 'Gear for running, camping and cycling'),
    '👟',
    'blue',
    ['👟', '⛺'],
    yuan([200, 10], [500, 30]),
  ),
  seller(
    12,
    w('果园直供', 'Orchard Direct'),
    w('产地现摘，坏果包赔', 'Picked on the farm, bad fruit refunded'),
    '🥭',
    'green',
    ['🍓', '🍇', '🍊'],
    yuan([99, 5]),
  ),
  {
    ...seller(
      13,
      w('星河数码', 'Galaxy Digital'),
      w('正品联保，七天试用', 'Full warranty, seven days to try'),
      '🎧',
      'violet',
      ['🎧', '📷'],
    ),
    chat: true,
  },
  seller(
    14,
    w('素衣坊', 'Plainwear'),
    w('棉麻日常，舒服第一', 'Cotton and linen for every day'),
    '👗',
    'orange',
    ['👗', '🧣'],
    yuan([300, 20]),
  ),
  seller(15, w('拾光家居', 'Shiguang Home'), w('让家慢下来', 'Things for a calmer home'), '🪴', 'green', [
    '🛋️',
    '🪴',
  ]),
  seller(
    16,
    w('小象母婴', 'Little Elephant'),
    w('安心成长每一天', 'For babies and their parents'),
    '🧸',
    'orange',
    ['🍼', '🧸'],
  ),
]

/**
 * A logo is drawn without words, so one icon serves both languages.
 */
export const brands: Brand[] = [
  { id: 301, name: w('轻跑', 'Lightrun'), icon: logoPicture('👟', 'blue') },
  { id: 302, name: w('鲜果集', 'Freshly'), icon: logoPicture('🍊', 'green') },
  { id: 303, name: w('听海', 'Tinghai'), icon: logoPicture('🎧', 'violet') },
  { id: 304, name: w('素衣', 'Suyi'), icon: logoPicture('👗', 'orange') },
  { id: 305, name: w('拾光', 'Shiguang'), icon: logoPicture('🪴', 'green') },
  { id: 306, name: w('小象', 'Xiaoxiang'), icon: logoPicture('🧸', 'orange') },
  { id: 307, name: w('花间', 'Huajian'), icon: logoPicture('💄', 'red') },
  { id: 308, name: w('远行', 'Yuanxing'), icon: logoPicture('🧳', 'dark') },
]

/**
 * The order counts: Chinese, English, then the emoji from which the image, the icon and part of
 * the parent's banner are drawn.
 */
type Sub = [zh: string, en: string, thing: string]

/** A top category and those below it, numbered after it: 211, 212 … */
const category = (id: number, name: Words, tone: Tone, subs: Sub[]): Category[] => {
  // The parent's banner shows the first three emoji at most, so the fourth category below 230 is
  // left out of it.
  const things = subs.map(([, , thing]) => thing).slice(0, 3)
  const top = { id, parentId: 0, name, image: banner(name, undefined, { things, tone, height: 220 }) }
  const below = subs.map(([zh, en, thing], i) => {
    // The position picks the ground, so neighbours get different numbers for it. The picture holds
    // no words, so the same one stands for both languages.
    const image = goodsPicture(thing, { ground: i })
    // `i` starts at 0 and the parent holds the round number, hence the 1: below 210 come 211, 212
    // and 213. Parents stand ten apart, which leaves room for nine.
    return { id: id + i + 1, parentId: id, name: w(zh, en), image: w(image, image), icon: iconPicture(thing) }
  })
  // The parent borrows the icon of its first child, so `subs` must not be empty: reading the icon
  // would throw while the module loads.
  return [{ ...top, icon: below[0]!.icon }, ...below]
}

/**
 * Each parent is followed by its own children in one flat list. The order is that of the lines
 * here and not of the ids: 200 comes last.
 */
export const categories: Category[] = [
  ...category(210, w('生鲜水果', 'Fresh food'), 'red', [
    ['水果', 'Fruit', '🍎'],
    ['蔬菜', 'Vegetables', '🥬'],
    ['海鲜肉蛋', 'Seafood, meat and eggs', '🦐'],
  ]),
  ...category(220, w('零食茶饮', 'Snacks and drinks'), 'orange', [
    ['零食糕点', 'Snacks and cakes', '🍪'],
    ['冲饮', 'Hot drinks', '🍵'],
    ['酒水饮料', 'Drinks', '🧃'],
  ]),
  ...category(230, w('手机数码', 'Electronics'), 'violet', [
    ['手机平板', 'Phones', '📱'],
    ['影音', 'Sound', '🎧'],
    ['电脑办公', 'Computers', '💻'],
    ['摄影摄像', 'Cameras', '📷'],
  ]),
  ...category(240, w('服饰', 'Clothing'), 'blue', [
    ['女装', 'Women', '👗'],
    ['男装', 'Men', '👔'],
    ['配饰', 'Accessories', '🧣'],
  ]),
  ...category(250, w('鞋靴箱包', 'Shoes and bags'), 'violet', [
    ['运动鞋', 'Trainers', '👟'],
    ['皮鞋靴子', 'Shoes and boots', '👢'],
    ['箱包', 'Bags', '🎒'],
  ]),
  ...category(260, w('家居生活', 'Home'), 'green', [
    ['家具', 'Furniture', '🛋️'],
    ['厨房', 'Kitchen', '🍳'],
    ['日用', 'Household', '🧽'],
    ['鲜花绿植', 'Flowers and plants', '💐'],
  ]),
  ...category(270, w('美妆个护', 'Beauty'), 'red', [
    ['护肤洗护', 'Skin and body', '🧴'],
    ['彩妆', 'Make-up', '💄'],
  ]),
  ...category(280, w('母婴玩具', 'Baby and toys'), 'orange', [
    ['母婴', 'Baby', '🍼'],
    ['玩具', 'Toys', '🧸'],
  ]),
  ...category(290, w('运动户外', 'Sports'), 'blue', [
    ['球类', 'Ball games', '🏀'],
    ['户外骑行', 'Outdoors and cycling', '⛺'],
  ]),
  ...category(200, w('图书卡券', 'Books and cards'), 'dark', [
    ['图书文具', 'Books and stationery', '📚'],
    ['礼品卡', 'Gift cards', '💳'],
    ['上门服务', 'Services at home', '🧹'],
  ]),
]
