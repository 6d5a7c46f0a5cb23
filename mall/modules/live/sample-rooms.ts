import type { Context } from '../../context'
import { w, type Words } from '../../core/mall'
import { HOUR, MINUTE } from '../../core/time'
import { filmPath } from '../../media/films'
import { facePicture, goodsPicture } from '../../media/pictures'
import { LIN } from '../../people/seed'
import type { Live } from './model'
import { studio } from './pictures'
import type { Room } from './rooms'

const TONES = ['orange', 'green', 'blue', 'green', 'violet', 'orange', 'red'] as const

/** User ids of the sample anchors besides 林小满. */
export const HOSTS = { farmer: 20_001, coach: 20_002, gadgets: 20_003, baker: 20_004, tailor: 20_005 }

const audience = [
  ['桃子汽水', '👧🏻'],
  ['Momo', '👩🏻‍🦰'],
  ['爱吃的老张', '👨🏻‍🦳'],
  ['山间晚风', '🧑🏻'],
  ['Leo', '👦🏻'],
  ['一颗柚子', '👩🏻‍🦱'],
  ['橘猫饲养员', '🐱'],
  ['小鹿', '🦌'],
  ['Nina', '👱🏻‍♀️'],
  ['早睡冠军', '🐼'],
  ['海边的阿宽', '🧔🏻'],
  ['糯米团子', '🐰'],
] as const

/** User ids of the people who fill the rooms and the lists of fans. */
export const STRANGERS = audience.map((_, i) => 20_101 + i)

interface SampleAnchor {
  id: number
  name: Words
  face: string
  description: Words
  shop: number[]
  fans: number[]
}

const anchors: SampleAnchor[] = [
  {
    id: HOSTS.farmer,
    name: w('阿禾', 'Farmer He'),
    face: '👩🏻‍🌾',
    description: w('住在果园里，只卖当天摘的', 'Picked today in my orchard'),
    shop: [112, 1801, 1802, 1803, 111, 113, 114, 119],
    fans: [LIN, ...STRANGERS],
  },
  {
    id: HOSTS.coach,
    name: w('教练老唐', 'Coach Tang'),
    face: '🙋🏻‍♂️',
    description: w('跑了二十年，陪你跑第一个五公里', 'Here for your first 5K'),
    shop: [101, 1812, 109, 107, 102, 1808, 1809],
    fans: STRANGERS.slice(3),
  },
  {
    id: HOSTS.gadgets,
    name: w('星河数码', 'Galaxy Digital'),
    face: '👨🏻‍💻',
    description: w('先用一个月，再告诉你值不值', 'We test it for a month first'),
    shop: [121, 1804, 1805, 127, 125],
    fans: STRANGERS.slice(0, 6),
  },
  {
    id: HOSTS.baker,
    name: w('面包师阿岚', 'Baker Lan'),
    face: '👩🏻‍🍳',
    description: w('家用烤箱也能出好面包', 'Good bread from any home oven'),
    shop: [167, 504, 512, 169, 146],
    fans: [LIN, ...STRANGERS.slice(5)],
  },
  {
    id: HOSTS.tailor,
    name: w('素衣坊', 'Plainwear'),
    face: '👩🏻‍🎨',
    description: w('少买一点，穿久一点', 'Buy less, wear it longer'),
    shop: [131, 1806, 1807, 134, 135, 137],
    fans: STRANGERS.slice(2, 9),
  },
  {
    id: LIN,
    name: w('林小满', 'Lin Xiaoman'),
    face: '💁🏻‍♀️',
    description: w('阳台种花，也分享好用的小物', 'Balconies and small things'),
    shop: [141, 142, 145, 149, 1801, 1802, 1806],
    fans: [10_088, 10_089, ...STRANGERS],
  },
]

interface SampleRoom extends Pick<
  Room,
  'id' | 'anchorId' | 'name' | 'state' | 'categoryId' | 'goods' | 'likes'
> {
  /** The emoji of what is shown. */
  thing: string
  /** From now to the start. */
  hours: number
  hasReplay?: boolean
}

const rooms: SampleRoom[] = [
  {
    id: 701,
    anchorId: HOSTS.farmer,
    name: w('草莓园现场：今早刚摘', 'In a strawberry field'),
    thing: '🍓',
    state: 'live',
    hours: -0.7,
    categoryId: 71,
    likes: 12_800,
    goods: [112, 1801, 1802, 1803, 113, 119],
  },
  {
    id: 702,
    anchorId: HOSTS.coach,
    name: w('跑鞋怎么选，一次讲清', 'Your running shoes'),
    thing: '👟',
    state: 'live',
    hours: -0.3,
    categoryId: 72,
    likes: 536,
    goods: [101, 109, 107, 1808],
  },
  {
    id: 703,
    anchorId: LIN,
    name: w('绿植养护急诊室', 'First aid for plants'),
    thing: '🪴',
    state: 'ended',
    hours: -50,
    hasReplay: true,
    categoryId: 73,
    likes: 2_104,
    goods: [141, 142, 145, 149, 1801, 1806],
  },
  {
    id: 704,
    anchorId: HOSTS.gadgets,
    name: w('降噪耳机横评', 'Headphones tested'),
    thing: '🎧',
    state: 'planned',
    hours: 26,
    categoryId: 73,
    likes: 318,
    goods: [121, 1804, 1805],
  },
  {
    id: 705,
    anchorId: HOSTS.baker,
    name: w('周末烤点什么', 'Baking for Sunday'),
    thing: '🥐',
    state: 'ended',
    hours: -75,
    categoryId: 71,
    likes: 967,
    goods: [167, 504, 512],
  },
  {
    id: 706,
    anchorId: HOSTS.tailor,
    name: w('一条裙子的五种穿法', 'One dress, five ways'),
    thing: '👗',
    state: 'ended',
    hours: -28,
    hasReplay: true,
    categoryId: 72,
    likes: 4_415,
    goods: [131, 135, 137],
  },
  {
    id: 707,
    anchorId: HOSTS.tailor,
    name: w('秋冬外套上新', 'New winter coats'),
    thing: '🧥',
    state: 'live',
    hours: -1.1,
    categoryId: 72,
    likes: 842,
    goods: [134, 1806, 1807, 135],
  },
  {
    id: 708,
    anchorId: LIN,
    name: w('一个人的下午茶', 'Afternoon tea for one'),
    thing: '🫖',
    state: 'ended',
    hours: -220,
    categoryId: 73,
    likes: 486,
    goods: [145, 149],
  },
  {
    id: 709,
    anchorId: HOSTS.farmer,
    name: w('桃子熟了', 'The peaches are ripe'),
    thing: '🍑',
    state: 'ended',
    hours: -120,
    hasReplay: true,
    categoryId: 71,
    likes: 9_630,
    goods: [1801, 1802],
  },
]

export function addSampleRooms({ mall, users, pictures }: Context, live: Live): void {
  for (const [i, [name, face]] of audience.entries()) {
    users.add({ id: STRANGERS[i], name, avatar: facePicture(face, i % 6) })
  }

  for (const { id, name, face, description, shop, fans } of anchors) {
    const user = users.known(id) ?? users.add({ id, name: name.zh, avatar: facePicture(face, id % 6) })
    user.englishName = name.en
    const photo = goodsPicture('🪪')
    const form = { realName: user.name, idCard: '330106199203150026', front: photo, back: photo }
    live.anchors.apply(id, form, description)
    const anchor = live.anchors.review(id, 'approved')
    Object.assign(anchor, {
      autoVerify: true,
      film: filmPath(`host-${id}`),
      shop: new Set(shop),
      fans: new Set(fans),
    })
  }
  const lin = live.anchors.get(LIN)
  lin.managers.add(10_088)
  live.anchors.block(lin, STRANGERS.at(-1)!)

  for (const { thing, hours, hasReplay, ...room } of rooms) {
    const { face, fans } = anchors.find(({ id }) => id === room.anchorId)!
    const coverPath = `liveplay/cover-${room.id}.png`
    pictures.add({ [coverPath]: studio(TONES[room.id % TONES.length]!, face, thing) })
    const cover = `/app/static/${coverPath}`
    const begins = Math.floor((mall.now() + hours * HOUR) / (15 * MINUTE)) * 15 * MINUTE
    const hasBegun = room.state !== 'planned'
    live.rooms.add(
      room.anchorId,
      { ...room, cover, begins, ends: begins + 2 * HOUR },
      {
        ...room,
        startedAt: hasBegun ? begins : 0,
        endedAt: room.state === 'ended' ? begins + HOUR + room.likes * 250 : 0,
        replay: hasReplay ? live.anchors.get(room.anchorId).film : '',
        watchers: Math.round(room.likes * (room.likes > 10_000 ? 1.8 : 0.4)),
        sold: hasBegun ? Math.round(room.likes / 24) : 0,
        newFans: hasBegun ? Math.ceil(fans.length / 4) : 0,
        crowded: room.state === 'live',
      },
    )
  }
}
