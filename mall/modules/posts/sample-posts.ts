/*
 * Supplies the demo posts and the id of the club that publishes some of them. The records are in
 * short form: numbers for publisher and category, emoji for pictures, and bare values matched by
 * position to the fields of the category. `seedPosts` expands them into full posts and derives
 * their age from their place in the array, so moving a record changes its date. Texts are pairs of
 * Chinese and English words, or plain strings where one wording serves both languages. Status,
 * labels, questions and sign-ups appear just where a post departs from the defaults.
 */
import { POST_STATUS } from '@/records/publish'
import { w, type Words } from '../../core/mall'
import { LIN, ZHOU } from '../../people/seed'
import type { Post, Text } from './posts'

/** A walking club: the publisher whom the app's demo page opens. */
export const CLUB = 81
/**
 * Publishes several posts and is also the user who has signed up for post 904, so `openTo` in the
 * sign-up routes would refuse a second sign-up there. The id has to belong to a known user:
 * `publisher` in the post routes refuses an unknown one, and the list call would fail with it.
 */
const CHEN = 10088
/**
 * Posts 902 and 905 carry this id and nothing else about their publisher. The name and avatar on a
 * card are looked up among the users at the time of the call.
 */
const HE = 10089

/**
 * `entryOf` tells a place from other values by its being an array, so this has to stay a tuple.
 * The name becomes the entry's text and goes out as `area`. Latitude comes before longitude:
 * swapped, a value such as 120.13 would lie outside the ±90 degrees that `readEntry` allows, but
 * seeded values do not pass through that check.
 */
type Place = [name: Words, lat: number, lng: number]

/** A text, the position of the chosen option, or a place. */
export type SampleValue = Text | number | Place

/**
 * Whatever else a `Post` has may be set here and takes precedence over the defaults of
 * `seedPosts`. `things` needs at least one item, since the first picture becomes the main one. In
 * `values`, a number is the position of an option, counted from 0, so a price has to be a string:
 * ['¥180', 1] gives the first field a text and the second its second option. Fields beyond the end
 * of the list get an empty text, which is why `values` may be shorter than the category's fields
 * or empty.
 */
interface SamplePost extends Partial<Post> {
  title: Text
  description: Text
  tags: Text
  by: number
  categoryId: number
  /** What its pictures show. */
  things: string[]
  /** For the fields of its category, in their order. */
  values: SampleValue[]
}

/**
 * Posts 901 and 909 share this tuple. `entryOf` copies the coordinates into a new object for each
 * entry, but the name stays one shared object and must not be changed in place.
 */
const huanglong: Place = [w('黄龙体育中心', 'Huanglong Sports Centre'), 30.2636, 120.1312]
/**
 * Posts 3 and 907 meet here. Three decimals fix a latitude to about 100 metres and four to about
 * 10, which is plenty for a pin on a city map.
 */
const bridge: Place = [w('西湖断桥', 'Broken Bridge, West Lake'), 30.259, 120.148]
/**
 * Four posts use this place: 902, 904, 910 and 911. Moving it moves them all.
 */
const wensan: Place = [w('文三数码街', 'Wensan Digital Street'), 30.274, 120.1255]
/**
 * Belongs to post 905, whose description names the same street, so the two should change together.
 */
const hefang: Place = [w('河坊街', 'Hefang Street'), 30.246, 120.1695]
/**
 * Post 906 mentions this bridge in its description too.
 */
const gongchen: Place = [w('拱宸桥', 'Gongchen Bridge'), 30.319, 120.1385]
const xixi: Place = [w('西溪谷广场', 'Xixi Valley Plaza'), 30.2793, 120.123]

/**
 * These labels are constants because post 904 uses them twice, as questions and as the names of
 * the answers in its sample sign-up, and the two have to agree. Within a post, no two questions
 * may share their wording in either language: the sign-up form finds an answer by the Chinese or
 * the English name, so both would receive the same one.
 */
const name = w('姓名', 'Name')
/**
 * A question like the others: what a user types is kept as plain text and needs only to be
 * non-empty.
 */
const mobile = w('手机号', 'Mobile')
/**
 * Asked by post 904 alone. Questions that appear just once, such as the group size of post 3, are
 * written in place instead.
 */
const moveIn = w('入住时间', 'Moving in')

/** The newest first. */
export const samplePosts: SamplePost[] = [
  {
    id: 3,
    by: CLUB,
    categoryId: 41,
    title: w('周日宝石山看日出', 'Sunrise walk, Sunday'),
    description: w(
      '周日清晨从断桥出发，上宝石山看日出，下山一起吃早饭。\n全程约 5 公里，台阶不多，新手和孩子都能走。下雨顺延一周。',
      'On Sunday we walk from Broken Bridge up Baoshi Hill for the sunrise, then have breakfast together.\nAbout 5 km with few steps, fine for children. If it rains, a week later.',
    ),
    tags: w('徒步,新手友好,可带孩子', 'Walking,Beginners,Children welcome'),
    labels: [w('推荐', 'Recommended')],
    things: ['🌄', '🥾', '🥟'],
    values: [w('周日 06:00', 'Sunday, 6 am'), 1, bridge, '13500135081'],
    ownRows: [{ name: w('请带上', 'Bring'), value: w('手电、热水', 'A torch and a hot drink') }],
    questions: [name, mobile, w('同行人数', 'Group size')],
  },
  {
    id: 901,
    by: CHEN,
    categoryId: 33,
    title: w('转让九成新公路车', 'Road bike, like new'),
    description: w(
      '九成新公路车，骑了不到 300 公里，适合身高 165 到 175。送头盔和锁，黄龙附近自提，可以试骑。',
      'Road bike, ridden less than 300 km, for riders of 165 to 175 cm. With helmet and lock. Try it and collect it near Huanglong.',
    ),
    tags: w('自提,可试骑', 'Pick-up,Test ride'),
    things: ['🚲', '🔒'],
    values: ['¥1,280', 1, huanglong, '13900139001'],
  },
  {
    id: 902,
    by: HE,
    categoryId: 42,
    title: w('周六免费修伞', 'Free umbrella repair'),
    description: w(
      '周六上午在文三路社区服务站免费修伞，也教磨刀。老街坊都来坐坐。',
      'Saturday morning at the Wensan Road centre: umbrellas mended for free, knives sharpened, too.',
    ),
    tags: w('便民', 'Repairs'),
    things: ['☂️'],
    values: [w('周六 09:00–11:30', 'Saturday, 9 to 11.30 am'), 0, wensan, '13700137002, 0571-88001234'],
  },
  {
    id: 903,
    by: ZHOU,
    categoryId: 5,
    title: w('小猫找新家', 'Kittens need a home'),
    description: w(
      '三只小猫满两个月，已驱虫，找愿意长期照顾的人家。不收费，要回访。',
      'Three kittens, two months old, looking for people who will keep them. No money, but I will visit.',
    ),
    tags: w('领养', 'Adoption'),
    things: ['🐱', '🐈'],
    values: [],
    questions: [name, mobile],
  },
  {
    id: 904,
    by: LIN,
    categoryId: 12,
    title: w('合租找室友', 'Room to let'),
    description: w(
      '枫华苑朝南次卧找室友，步行五分钟到地铁。家电齐全，阳台种满了花，希望你不抽烟。',
      'Sunny room at Fenghua Court, five minutes from the metro. Furnished, with a balcony full of plants. Non-smokers, please.',
    ),
    tags: w('近地铁,朝南', 'Near the metro,Faces south'),
    things: ['🛏️', '🪟', '🪴'],
    values: ['¥2,100', 0, '14 m²', wensan, '13800138000'],
    ownRows: [{ name: w('押金', 'Deposit'), value: w('押一付三', 'One month') }],
    questions: [name, mobile, moveIn],
    signUps: [
      {
        userId: CHEN,
        answers: [
          { name, value: '陈一诺' },
          { name: mobile, value: '13900139001' },
          { name: moveIn, value: w('下月初', 'Early next month') },
        ],
      },
    ],
  },
  {
    id: 905,
    by: HE,
    categoryId: 22,
    title: w('茶馆招周末帮手', 'Weekend tea server'),
    description: w(
      '河坊街老茶馆招周末帮手两名，十点到六点，管午饭。不会泡茶没关系，我来教。',
      'An old tea house on Hefang Street needs two helpers at weekends, ten to six, lunch included. I will teach you to make the tea.',
    ),
    tags: w('周末,日结', 'Weekends,Paid daily'),
    things: ['🍵', '🫖'],
    values: [w('¥200 / 天', '¥200 a day'), 0, hefang, '13700137002'],
    questions: [name, mobile],
  },
  {
    id: 906,
    by: CHEN,
    categoryId: 11,
    title: w('运河边两室整租', 'Flat by the canal'),
    description: w(
      '拱宸桥边两室一厅整租，六楼有电梯，客厅看得见运河。房东直租，可以养猫。',
      'Two bedrooms near Gongchen Bridge, sixth floor with a lift and a view of the canal. Let by the owner; cats are welcome.',
    ),
    tags: w('房东直租,有电梯', 'No agent,Lift'),
    labels: [w('推荐', 'Recommended')],
    things: ['🛋️', '🛁', '🌉'],
    values: ['¥4,600', 2, '68 m²', gongchen, '13900139001'],
  },
  {
    id: 907,
    by: CLUB,
    categoryId: 43,
    title: w('手机摄影入门课', 'Phone photo class'),
    description: w(
      '两小时学会用手机拍西湖：构图、光线和简单修图。边走边拍，限十二人。',
      'Two hours on photographing West Lake with a phone: framing, light and simple editing. We shoot as we walk; twelve places.',
    ),
    tags: w('摄影', 'Photography'),
    things: ['📷', '🪷'],
    values: [w('周六 15:00', 'Saturday, 3 pm'), 0, bridge, '13500135081'],
    questions: [name, mobile],
  },
  {
    id: 908,
    by: CHEN,
    categoryId: 31,
    title: w('出降噪耳机', 'Headphones for sale'),
    description: w(
      '年会抽到的降噪耳机，没拆封，发票还在。工作日中午可以当面验货。',
      'Noise-cancelling headphones won at a company party, still sealed, with receipt. See them on any weekday at noon.',
    ),
    tags: w('未拆封', 'Sealed'),
    things: ['🎧'],
    values: ['¥560', 0, xixi, '13900139001'],
  },
  {
    id: 909,
    by: CLUB,
    categoryId: 21,
    title: w('招全职户外领队', 'Walking guide wanted'),
    description: w(
      '走走社招一名全职领队，每周带三到四次徒步。要有急救证，熟悉西湖群山，交五险一金。',
      'Our club needs a full-time guide for three or four walks a week. You hold a first-aid certificate and know the hills around the lake.',
    ),
    tags: w('五险一金', 'Insurance paid'),
    things: ['🧭', '🎒'],
    values: [w('¥7,000–9,000 / 月', '¥7,000–9,000 a month'), 1, huanglong, '13500135081'],
    questions: [name, mobile, w('带队经历', 'Experience')],
  },
  {
    id: 910,
    by: LIN,
    categoryId: 32,
    title: w('实木餐椅两把', 'Two wooden chairs'),
    description: w(
      '换了餐桌，多出两把实木椅子。很结实，一把的椅背有小划痕。',
      'Two solid wood chairs, left over from our old table. Sturdy; one has a small scratch on its back.',
    ),
    tags: w('自提', 'Pick-up'),
    things: ['🪑'],
    values: ['¥160', 2, wensan, '13800138000'],
  },
  {
    id: 911,
    by: LIN,
    categoryId: 42,
    status: POST_STATUS.inReview,
    title: w('阳台绿植交换', 'Plant swap'),
    description: w(
      '带一盆来，换一盆走。我有薄荷、绿萝和多肉。',
      'Bring a plant, take a plant. I have mint, ivy and succulents.',
    ),
    tags: '',
    things: ['🪴', '🌵'],
    values: [w('周日 14:00', 'Sunday, 2 pm'), 0, wensan],
  },
  {
    id: 912,
    by: LIN,
    categoryId: 31,
    status: POST_STATUS.refused,
    memo: w('请写明型号和价格', 'Please name the model and the price'),
    title: w('出旧相机', 'Old camera'),
    description: w('旧相机一台，有意私聊。', 'An old camera. Ask me.'),
    tags: '',
    things: ['📷'],
    values: ['', 2],
  },
  {
    id: 913,
    by: LIN,
    categoryId: 33,
    status: POST_STATUS.pulledOff,
    title: w('双人帐篷', 'Tent for two'),
    description: w('只用过两次的双人帐篷，带防潮垫。', 'A tent for two, used twice, with a ground mat.'),
    tags: '',
    things: ['⛺'],
    values: ['¥180', 1],
  },
]
