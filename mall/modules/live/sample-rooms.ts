import { w, type Words } from '../../core/mall'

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
