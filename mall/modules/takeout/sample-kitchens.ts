import { w, type Words } from '../../core/mall'
import { cents } from '../../core/money'
import type { Tone } from '../../media/drawing'

/** Channels of the takeout shops. */
export const channels: [id: number, thing: string, name: Words][] = [
  [801, '🍚', w('快餐便当', 'Lunch')],
  [802, '🍜', w('面条粉丝', 'Noodles')],
  [803, '🍔', w('汉堡炸鸡', 'Burgers')],
  [804, '🧋', w('奶茶饮品', 'Milk tea')],
  [805, '🍰', w('甜品蛋糕', 'Cakes')],
  [806, '🍲', w('火锅冒菜', 'Hot pot')],
  [807, '🍣', w('日式料理', 'Sushi')],
  [808, '🥗', w('轻食沙拉', 'Salads')],
  [809, '🍕', w('披萨意面', 'Pizza')],
  [810, '🥟', w('饺子包子', 'Dumplings')],
  [811, '🛒', w('超市便利', 'Groceries')],
]

/** A seller with one takeout store. Amounts are cents. */
export interface SampleKitchen {
  /** The seller's id. */
  id: number
  storeId: number
  name: Words
  /** Its sub-category within the channel. */
  kind: Words
  street: Words
  thing: string
  tone: Tone
  channelId: number
  lat: number
  lng: number
  /** How far it delivers, in metres. */
  radius: number
  minimum: number
  freight: number
  /** "09:00"; the same time twice means day and night. */
  opens: string
  closes: string
  /** 0 without reviews. */
  score: number
  sold: number
  /** A member of the quality alliance. */
  safe: boolean
  /** Stands before the others in the general order. */
  pinned: boolean
  /** Closed whatever the hour. */
  shut: boolean
  /** Takes takeout orders. */
  delivers: boolean
  /** Orders can also be collected at its counter. */
  pickup: boolean
  /** In yuan. */
  offers: { limit: number; amount: number }[]
}

/**
 * seller | picture | colour | channel | latitude | longitude | radius in km | minimum order | freight | score | sold |
 * hours | vouchers | flags | name | name | kind | kind | street | street
 */
const table = `
41 | 🍛 | red | 801 | 30.2745 | 120.1405 | 5 | 20 | 3 | 4.8 | 3260 | 00:00-00:00 | 20-3 40-8 80-18 | safe pinned pickup | 巷口小馆（西湖店） | Alley Kitchen | 家常菜 | Home cooking | 保俶北路 36 号 | 36 North Baochu Road
42 | 🍜 | orange | 802 | 30.2738 | 120.1262 | 3 | 15 | 0 | 4.7 | 1874 | 00:00-00:00 | 30-5 | - | 云吞先生 | Mr. Wonton | 云吞面 | Wontons | 文三路 380 号 | 380 Wensan Road
43 | 🧋 | green | 804 | 30.2642 | 120.1356 | 4 | 0 | 0 | 4.9 | 5120 | 00:00-00:00 | 25-3 40-6 60-10 80-15 100-20 | safe pickup | 桂雨奶茶 | Osmanthus Tea | 鲜奶茶 | Fresh milk tea | 曙光路 58 号 | 58 Shuguang Road
44 | 🍣 | blue | 807 | 30.2712 | 120.1555 | 6 | 50 | 6 | 4.6 | 743 | 10:30-22:00 | 100-20 | safe | 山葵寿司 | Wasabi Sushi | 寿司 | Sushi | 武林路 210 号 | 210 Wulin Road
45 | 🍕 | violet | 809 | 30.2861 | 120.1048 | 4 | 35 | 5 | 0 | 12 | 11:00-23:00 | - | preparing | 新开的披萨店 | The new pizza place | 手工披萨 | Stone-baked pizza | 古墩路 99 号 | 99 Gudun Road
46 | 🍔 | orange | 803 | 30.2812 | 120.1335 | 4 | 25 | 4 | 4.5 | 2980 | 00:00-00:00 | 45-7 70-12 | - | 大口汉堡 | Big Bite Burgers | 汉堡 | Burgers | 教工路 120 号 | 120 Jiaogong Road
47 | 🍰 | red | 805 | 30.2598 | 120.1622 | 6 | 30 | 5 | 4.9 | 1106 | 08:00-21:00 | 60-8 | safe | 半糖烘焙 | Half Sugar Bakery | 蛋糕面包 | Cakes and bread | 庆春路 225 号 | 225 Qingchun Road
48 | 🍲 | red | 806 | 30.2836 | 120.1218 | 3 | 30 | 2 | 4.6 | 2210 | 16:00-04:00 | 50-9 | - | 蜀香冒菜 | Sichuan Pot | 冒菜 | Hot pot for one | 文二路 310 号 | 310 Wen'er Road
49 | 🥗 | green | 808 | 30.2688 | 120.1189 | 3 | 25 | 0 | 4.7 | 864 | 07:00-20:00 | 40-5 | safe | 一碗青 | Green Bowl | 沙拉 | Salad bowls | 西溪路 500 号 | 500 Xixi Road
50 | 🥟 | blue | 810 | 30.2776 | 120.1296 | 2 | 12 | 2 | 4.8 | 4035 | 05:00-15:00 | - | - | 北方饺子馆 | Northern Dumplings | 水饺 | Boiled dumplings | 学院路 77 号 | 77 Xueyuan Road
51 | 🛒 | violet | 811 | 30.2095 | 120.2105 | 3 | 10 | 3 | 4.4 | 1592 | 00:00-00:00 | 39-4 | - | 不打烊便利店 | Night Owl Market | 便利店 | Corner shop | 江南大道 260 号 | 260 Jiangnan Avenue
52 | 🍚 | orange | 801 | 30.2668 | 120.1432 | 3 | 20 | 3 | 4.3 | 674 | 10:00-21:00 | - | shut | 阿婆煲仔饭 | Granny's Clay Pot | 煲仔饭 | Clay pot rice | 宝石二路 8 号 | 8 Baoshi 2nd Road
`

function kitchen(line: string): SampleKitchen {
  const cells = line.split(' | ')
  const number = (at: number) => Number(cells[at])
  const words = (at: number) => w(cells[at]!, cells[at + 1]!)
  const [opens = '', closes = ''] = cells[11]!.split('-')
  const flags = cells[13]!.split(' ')
  return {
    id: number(0),
    storeId: number(0) * 10 + 1,
    thing: cells[1]!,
    tone: cells[2] as Tone,
    channelId: number(3),
    lat: number(4),
    lng: number(5),
    radius: number(6) * 1000,
    minimum: cents(number(7)),
    freight: cents(number(8)),
    score: number(9),
    sold: number(10),
    opens,
    closes,
    offers: [...cells[12]!.matchAll(/(\d+)-(\d+)/g)].map(([, limit, amount]) => ({
      limit: Number(limit),
      amount: Number(amount),
    })),
    safe: flags.includes('safe'),
    pinned: flags.includes('pinned'),
    shut: flags.includes('shut'),
    delivers: !flags.includes('preparing'),
    pickup: flags.includes('pickup'),
    name: words(14),
    kind: words(16),
    street: words(18),
  }
}

export const kitchens: SampleKitchen[] = table.trim().split('\n').map(kitchen)
