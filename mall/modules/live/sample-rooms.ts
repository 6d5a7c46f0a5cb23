import type { Words } from '../../core/mall'

const w = (zh: string, en: string): Words => ({ zh, en })

export interface SampleRoom {
  id: number
  name: Words
  host: string
  /** The emojis of the host and of what is shown. */
  face: string
  thing: string
  state: 'coming' | 'live' | 'over'
  replay?: boolean
  cate: number
  likes: number
  goodsId: number
}

export const liveCategories = [
  { id: 71, name: w('美食', 'Food') },
  { id: 72, name: w('穿搭', 'Style') },
  { id: 73, name: w('居家', 'Home') },
]

export const rooms: SampleRoom[] = [
  {
    id: 701,
    name: w('草莓园现场：今早刚摘', 'In the strawberry field, picked today'),
    host: '阿禾',
    face: '👩🏻‍🌾',
    thing: '🍓',
    state: 'live',
    cate: 71,
    likes: 12_800,
    goodsId: 112,
  },
  {
    id: 702,
    name: w('跑鞋怎么选，一次讲清', 'How to choose running shoes'),
    host: '教练老唐',
    face: '👨🏻',
    thing: '👟',
    state: 'live',
    cate: 72,
    likes: 5_360,
    goodsId: 101,
  },
  {
    id: 703,
    name: w('绿植养护急诊室', 'First aid for house plants'),
    host: '小满的阳台',
    face: '👩🏻',
    thing: '🪴',
    state: 'over',
    replay: true,
    cate: 73,
    likes: 2_104,
    goodsId: 141,
  },
  {
    id: 704,
    name: w('降噪耳机横评', 'Quiet headphones compared'),
    host: '星河数码',
    face: '👨🏻‍💻',
    thing: '🎧',
    state: 'coming',
    cate: 73,
    likes: 318,
    goodsId: 121,
  },
  {
    id: 705,
    name: w('周末烤点什么', 'Something to bake this weekend'),
    host: '面包师阿岚',
    face: '👩🏻‍🍳',
    thing: '🥐',
    state: 'over',
    cate: 71,
    likes: 967,
    goodsId: 167,
  },
  {
    id: 706,
    name: w('一条裙子的五种穿法', 'One dress, worn in five ways'),
    host: '素衣坊',
    face: '👩🏻‍🎨',
    thing: '👗',
    state: 'over',
    replay: true,
    cate: 72,
    likes: 4_415,
    goodsId: 131,
  },
]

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

export interface SamplePost {
  id: number
  writer: string
  face: string
  title: Words
  /** HTML. */
  text: Words
  phones: string[]
  things: string[]
}

export const posts: SamplePost[] = [
  {
    id: 901,
    writer: '陈一诺',
    face: '👧🏻',
    title: w('转让九成新公路车', 'Road bike, hardly used'),
    text: w(
      '<p>九成新公路车，<b>骑了不到 300 公里</b>，送头盔和锁。黄龙附近自提。</p>',
      '<p>Road bike, <b>less than 300 km</b>, with helmet and lock. Collect it near Huanglong.</p>',
    ),
    phones: ['13900139001'],
    things: ['🚲', '🔒', '🪖'],
  },
  {
    id: 902,
    writer: '何知秋',
    face: '👴🏻',
    title: w('周六免费修伞', 'Umbrellas mended for free'),
    text: w(
      '<p>周六上午在文三路社区服务站<b>免费修伞</b>，也教磨刀。老街坊都来坐坐。</p>',
      '<p>Saturday morning at the Wensan Road centre: <b>umbrellas mended for free</b>, knives sharpened, too.</p>',
    ),
    phones: ['13700137002', '0571-88001234'],
    things: ['☂️'],
  },
  {
    id: 903,
    writer: '周野',
    face: '👨🏻',
    title: w('小猫找新家', 'Kittens for a good home'),
    text: w(
      '<p>三只小猫满两个月，已驱虫，找愿意长期照顾的人家。不收费，要回访。</p>',
      '<p>Three kittens, two months old, looking for people who will keep them. No money, but I will visit.</p>',
    ),
    phones: [],
    things: ['🐱', '🐈'],
  },
  {
    id: 904,
    writer: '林小满',
    face: '👩🏻',
    title: w('合租找室友', 'Room to let'),
    text: w(
      '<p>枫华苑朝南次卧，步行五分钟到地铁，<b>限女生</b>。</p>',
      '<p>Sunny room at Fenghua Court, five minutes from the metro, <b>for a woman</b>.</p>',
    ),
    phones: ['13800138000'],
    things: ['🛏️', '🪟', '🪴'],
  },
]
