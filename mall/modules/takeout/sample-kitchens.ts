import { w, type Words } from '../../core/mall'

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

export interface SampleKitchen {
  id: number
  name: Words
  thing: string
  tone: 'red' | 'orange' | 'green' | 'blue' | 'violet'
  /** 0 without reviews. */
  score: number
  sold: number
  /** In metres. */
  away: number
  /** Least order in yuan. */
  from: number
  freeDelivery?: boolean
  safe?: boolean
  offers: Words[]
}

const off = (full: number, less: number) => w(`满${full}减${less}`, `${less} off ${full}`)

export const kitchens: SampleKitchen[] = [
  {
    id: 41,
    name: w('巷口小馆（西湖店）', 'Alley Kitchen'),
    thing: '🍛',
    tone: 'red',
    score: 4.8,
    sold: 3260,
    away: 1200,
    from: 20,
    safe: true,
    offers: [off(40, 8), off(80, 18)],
  },
  {
    id: 42,
    name: w('云吞先生', 'Mr. Wonton'),
    thing: '🍜',
    tone: 'orange',
    score: 4.7,
    sold: 1874,
    away: 650,
    from: 15,
    freeDelivery: true,
    offers: [off(30, 5)],
  },
  {
    id: 43,
    name: w('桂雨奶茶', 'Osmanthus Tea'),
    thing: '🧋',
    tone: 'green',
    score: 4.9,
    sold: 5120,
    away: 900,
    from: 0,
    freeDelivery: true,
    offers: [off(25, 3)],
  },
  {
    id: 44,
    name: w('山葵寿司', 'Wasabi Sushi'),
    thing: '🍣',
    tone: 'blue',
    score: 4.6,
    sold: 743,
    away: 2300,
    from: 50,
    safe: true,
    offers: [off(100, 20)],
  },
  {
    id: 45,
    name: w('新开的披萨店', 'The new pizza place'),
    thing: '🍕',
    tone: 'violet',
    score: 0,
    sold: 12,
    away: 3100,
    from: 35,
    offers: [],
  },
]
