import { w, type Words } from '../../core/mall'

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
