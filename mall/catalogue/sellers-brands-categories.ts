/*
 * Holds the constant tables of sellers, brands and categories, and the small builders that expand
 * short entries into full records. Texts come in pairs of Chinese and English, and pictures are
 * made from an emoji and a tone, or a ground for the goods pictures. All of it is built once, when
 * the module is first loaded, so the builders have to stand above the tables that call them. Other
 * tables refer to these entries by number, so changing an id here breaks such links, for example
 * the `sellerId` of an offer.
 */
import { w, type Words } from '../core/mall'
import { cents } from '../core/money'
import type { Tone } from '../media/drawing'
import { type Banner, bannerPicture, goodsPicture, iconPicture, logoPicture } from '../media/pictures'
import type { Brand, Category, Seller } from './catalogue'

/** The same banner in both languages. */
const banner = (title: Words, text: Words | undefined, look: Omit<Banner, 'title' | 'text'>): Words => ({
  zh: bannerPicture({ title: title.zh, text: text?.zh, ...look }),
  en: bannerPicture({ title: title.en, text: text?.en, ...look }),
})

/**
 * Turns tiers written in yuan into records in cents, in the order given. `yuan([200, 10], [500,
 * 30])` becomes `{ full: 20000, voucher: 1000 }` and `{ full: 50000, voucher: 3000 }`.
 */
const yuan = (...tiers: [full: number, voucher: number][]) =>
  tiers.map(([full, voucher]) => ({ full: cents(full), voucher: cents(voucher) }))

/**
 * Builds a seller whose name and brief serve also as the title and text of the banner, so a change
 * of either changes the picture. `thing` is drawn in the logo, `things` in the banner, both in the
 * same tone. The phone number ends in 1000 plus the id, 1011 for seller 11, which keeps four
 * digits for ids from 0 to 8999. Without tiers `returns` is an empty list. Fields outside these
 * parameters, such as `chat`, are added by spreading the result.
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
 * Ids must be unique, since the catalogue keeps sellers in a map by id and a later one would
 * replace an earlier one. Id 0 is the shop itself. In an offer a `sellerId` of 0 means every
 * seller, so a voucher cannot be tied to this seller alone. `sellerName` falls back to the same
 * name as this entry has, so the two should be changed together.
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
 * Brands have a number range apart from those of sellers and categories. Each lives in its own
 * map, so only the ids within this table must differ from each other.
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
 * Read by position, so the order matters: swapping the two names would still compile, because all
 * three are strings. The emoji is used for the picture and the icon alike.
 */
type Sub = [zh: string, en: string, thing: string]

/** A top category and those below it in titled groups, numbered after it: 211, 212 … */
const category = (
  id: number,
  name: Words,
  tone: Tone,
  ...groups: [title: Words, subs: Sub[]][]
): Category[] => {
  // Flattens the groups into one list, each entry keeping its group's title. The index therefore
  // runs on across groups: for 210 the second group starts at index 3, which gives id 214 and not
  // 211 again.
  const subs = groups.flatMap(([group, all]) => all.map((sub) => ({ group, sub })))
  // The first three entries stand for the whole category in its banner, and the first alone is its
  // icon. Reordering the entries thus changes these pictures as well as the ids. There must be at
  // least one entry, because `things[0]!` is taken without a check.
  const things = subs.slice(0, 3).map(({ sub: [, , thing] }) => thing)
  const image = banner(name, undefined, { things, tone, height: 220 })
  // The top category comes first, with `parentId` 0 to mark it as having nothing above it; the
  // others point back to it.
  return [
    { id, parentId: 0, name, image, icon: iconPicture(things[0]!) },
    ...subs.map(({ group, sub: [zh, en, thing] }, i) => {
      // Six grounds take turns. The seventh entry, index 6, gets ground 0 again, as happens in 230
      // and 260.
      const drawn = goodsPicture(thing, { ground: i % 6 })
      // The drawing has no words in it, so one picture serves both languages, unlike the banner,
      // which is drawn once for each.
      const images = { image: w(drawn, drawn), icon: iconPicture(thing) }
      return { id: id + i + 1, parentId: id, group, name: w(zh, en), ...images }
    }),
  ]
}

/**
 * Top ids lie ten apart, which leaves room for nine entries below each: 230 has seven and takes
 * 231 to 237. A tenth would get the id of the next top category and one would replace the other in
 * the catalogue's map. That map keeps the order of insertion, so the place in this list counts and
 * not the number: 200 comes last although its id is the lowest. Adding an entry anywhere but at
 * the end renumbers those after it.
 */
export const categories: Category[] = [
  ...category(
    210,
    w('生鲜水果', 'Fresh food'),
    'red',
    [
      w('当季鲜货', 'In season'),
      [
        ['水果', 'Fruit', '🍎'],
        ['蔬菜', 'Vegetables', '🥬'],
        ['海鲜肉蛋', 'Seafood and eggs', '🦐'],
      ],
    ],
    [
      w('厨房常备', 'For the pantry'),
      [
        ['速冻方便', 'Frozen food', '🥟'],
        ['乳品烘焙', 'Milk and bread', '🥛'],
        ['粮油米面', 'Rice and oil', '🍚'],
      ],
    ],
  ),
  ...category(
    220,
    w('零食茶饮', 'Snacks and drinks'),
    'orange',
    [
      w('吃吃喝喝', 'Every day'),
      [
        ['零食糕点', 'Snacks and cakes', '🍪'],
        ['冲饮', 'Hot drinks', '🍵'],
        ['酒水饮料', 'Drinks', '🧃'],
      ],
    ],
    [
      w('来点甜的', 'Something sweet'),
      [
        ['糖果巧克力', 'Sweets', '🍫'],
        ['坚果炒货', 'Nuts', '🥜'],
        ['冰品甜点', 'Ice and desserts', '🍦'],
      ],
    ],
  ),
  ...category(
    230,
    w('手机数码', 'Electronics'),
    'violet',
    [
      w('热门设备', 'Devices'),
      [
        ['手机平板', 'Phones', '📱'],
        ['影音', 'Sound', '🎧'],
        ['电脑办公', 'Computers', '💻'],
        ['摄影摄像', 'Cameras', '📷'],
      ],
    ],
    [
      w('随身玩伴', 'To take along'),
      [
        ['智能穿戴', 'Watches', '⌚'],
        ['游戏', 'Games', '🎮'],
        ['充电配件', 'Power', '🔋'],
      ],
    ],
  ),
  ...category(
    240,
    w('服饰', 'Clothing'),
    'blue',
    [
      w('穿搭', 'To go out'),
      [
        ['女装', 'Women', '👗'],
        ['男装', 'Men', '👔'],
        ['配饰', 'Accessories', '🧣'],
      ],
    ],
    [
      w('贴身与家居', 'To stay in'),
      [
        ['内衣袜子', 'Underwear', '🧦'],
        ['童装', 'Children', '👚'],
        ['家居服', 'Loungewear', '👘'],
      ],
    ],
  ),
  ...category(
    250,
    w('鞋靴箱包', 'Shoes and bags'),
    'violet',
    [
      w('出门就走', 'On the way'),
      [
        ['运动鞋', 'Trainers', '👟'],
        ['皮鞋靴子', 'Shoes and boots', '👢'],
        ['箱包', 'Bags', '🎒'],
      ],
    ],
    [
      w('精致一点', 'Dressed up'),
      [
        ['女鞋', 'Women’s shoes', '👠'],
        ['凉鞋拖鞋', 'Sandals', '🩴'],
        ['手袋钱包', 'Handbags', '👜'],
      ],
    ],
  ),
  ...category(
    260,
    w('家居生活', 'Home'),
    'green',
    [
      w('把家住好', 'For every room'),
      [
        ['家具', 'Furniture', '🛋️'],
        ['厨房', 'Kitchen', '🍳'],
        ['日用', 'Household', '🧽'],
        ['鲜花绿植', 'Flowers and plants', '💐'],
      ],
    ],
    [
      w('夜晚与整理', 'Night and order'),
      [
        ['灯具', 'Lamps', '💡'],
        ['床品', 'Bedding', '🛏️'],
        ['收纳', 'Storage', '🧺'],
      ],
    ],
  ),
  ...category(
    270,
    w('美妆个护', 'Beauty'),
    'red',
    [
      w('变美', 'Beauty'),
      [
        ['护肤洗护', 'Skin and body', '🧴'],
        ['彩妆', 'Make-up', '💄'],
        ['香氛', 'Scents', '🌹'],
      ],
    ],
    [
      w('每日护理', 'Daily care'),
      [
        ['口腔护理', 'Teeth', '🪥'],
        ['剃须美发', 'Shaving and hair', '🪒'],
        ['美妆工具', 'Tools', '🪞'],
      ],
    ],
  ),
  ...category(
    280,
    w('母婴玩具', 'Baby and toys'),
    'orange',
    [
      w('陪伴成长', 'Growing up'),
      [
        ['母婴', 'Baby', '🍼'],
        ['玩具', 'Toys', '🧸'],
        ['拼图桌游', 'Games', '🧩'],
        ['户外玩具', 'Outdoor toys', '🪁'],
      ],
    ],
    [
      w('吃与洗', 'Meals and bath'),
      [
        ['辅食餐具', 'Baby food', '🥣'],
        ['洗澡用品', 'Bath time', '🦆'],
      ],
    ],
  ),
  ...category(
    290,
    w('运动户外', 'Sports'),
    'blue',
    [
      w('动起来', 'Get moving'),
      [
        ['球类', 'Ball games', '🏀'],
        ['户外骑行', 'Outdoors and cycling', '⛺'],
        ['健身', 'Fitness', '🥊'],
        ['球拍', 'Rackets', '🎾'],
      ],
    ],
    [
      w('水与雪', 'Water and snow'),
      [
        ['游泳潜水', 'Swimming', '🤿'],
        ['冰雪', 'Ice and snow', '⛸️'],
      ],
    ],
  ),
  ...category(
    200,
    w('图书卡券', 'Books and cards'),
    'dark',
    [
      w('票券服务', 'Cards and services'),
      [
        ['图书文具', 'Books and stationery', '📚'],
        ['礼品卡', 'Gift cards', '💳'],
        ['上门服务', 'Services at home', '🧹'],
      ],
    ],
    [
      w('学与玩', 'Learn and enjoy'),
      [
        ['乐器', 'Instruments', '🎸'],
        ['画材', 'Painting', '🎨'],
        ['门票', 'Tickets', '🎟️'],
      ],
    ],
  ),
]
