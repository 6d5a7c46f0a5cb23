/*
 * Holds the sample goods and the texts around them as plain data. A row of `table` has fourteen
 * columns; its specifications column names keys of `specs`, separated by spaces, and `extras` adds
 * to some rows under the same id. The compiler checks none of these links, so a misspelt group or
 * a wrong id shows only when the data is read. A `|` inside a text would shift the columns after
 * it, and the line breaks at both ends of `table` give an empty first and last line when it is
 * split. Ids must not pass 1,000,000, after which `Mall.nextId` counts on.
 */
import type { Source } from './catalogue'
import type { Words } from './core'
import { SHOE_FILM } from './films'

/**
 * Chinese comes first and English second. Both are plain strings, so the type check does not
 * notice when they are swapped. It does the same as the `w` of the core; because `Words` is
 * imported as a type only, this data needs nothing from the core when it runs.
 */
const w = (zh: string, en: string): Words => ({ zh, en })

/**
 * One group of choices. Several goods share a group, so a change here reaches each row that names
 * it: a new `look` item would give goods 101, 131 and many others a further style. The
 * combinations of a row multiply: `look shoe` has 3 × 6 = 18, `look size` has 3 × 4 = 12. Items
 * have no id of their own, and `soldOut` and `absent` refer to them by position, so add new ones
 * at the end; an insertion or a new order would make those entries mean other items.
 */
export interface SpecSeed {
  /**
   * What the shopper reads, not what identifies the group. `shoe` and `size` are both called Size,
   * and `weight` and `pack` are both called Pack, so look a group up by its key in `specs`, as the
   * table does, and not by this name.
   */
  name: Words
  /**
   * Tells which optional field of the items has a meaning. In `specs` the `colour` group gives
   * each item a `colour`, `turn` occurs only in the `picture` group, and `text` items have
   * neither. The type does not tie these together: a `colour` group whose item lacks its `colour`
   * would still compile.
   */
  kind: 'colour' | 'picture' | 'text'
  /**
   * Without a `factor` an item costs the price in the table. The first item of each group has
   * none, so the table price is that of the first choice. Goods 111 at 45.9 yuan cost 45.9 × 1.5 =
   * 68.85 in the 4 kg pack, but 45.9 × 1.85 = 84.915 in the 5 kg pack, which is not a whole number
   * of cents and has to be rounded. No row combines two groups that both have factors, so the data
   * holds no example of two factors meeting in one price.
   */
  items: { name: Words; colour?: string; turn?: number; factor?: number }[]
}

/** The specification groups that goods choose from. `factor` raises the price. */
export const specs: Record<string, SpecSeed> = {
  colour: {
    name: w('颜色', 'Colour'),
    kind: 'colour',
    items: [
      { name: w('曜石黑', 'Obsidian'), colour: '#23232b' },
      { name: w('雾灰', 'Mist grey'), colour: '#a7abb5' },
      { name: w('云白', 'Cloud white'), colour: '#f4f4f6' },
    ],
  },
  look: {
    name: w('款式', 'Style'),
    kind: 'picture',
    items: [
      { name: w('经典款', 'Classic') },
      { name: w('暖阳款', 'Sunny'), turn: 60 },
      { name: w('海风款', 'Breeze'), turn: 300 },
    ],
  },
  shoe: {
    name: w('尺码', 'Size'),
    kind: 'text',
    items: ['38', '39', '40', '41', '42', '43'].map((size) => ({ name: w(`${size}码`, `EU ${size}`) })),
  },
  size: {
    name: w('尺码', 'Size'),
    kind: 'text',
    items: ['S', 'M', 'L', 'XL'].map((size) => ({ name: w(size, size) })),
  },
  weight: {
    name: w('规格', 'Pack'),
    kind: 'text',
    items: [
      { name: w('5斤装', '2.5 kg') },
      { name: w('8斤装', '4 kg'), factor: 1.5 },
      { name: w('10斤装', '5 kg'), factor: 1.85 },
    ],
  },
  pack: {
    name: w('规格', 'Pack'),
    kind: 'text',
    items: [{ name: w('单件装', 'One') }, { name: w('两件装', 'Two'), factor: 1.9 }],
  },
  storage: {
    name: w('容量', 'Storage'),
    kind: 'text',
    items: [
      { name: w('256GB', '256 GB') },
      { name: w('512GB', '512 GB'), factor: 1.15 },
      { name: w('1TB', '1 TB'), factor: 1.4 },
    ],
  },
  litres: {
    name: w('容量', 'Volume'),
    kind: 'text',
    items: [{ name: w('20L', '20 l') }, { name: w('28L', '28 l'), factor: 1.2 }],
  },
  only: { name: w('规格', 'Option'), kind: 'text', items: [{ name: w('标准', 'Standard') }] },
}

/** What is unusual about some goods. */
export const extras: Record<
  number,
  {
    /**
     * Set for goods 160 to 163 only, and left out for all others. The rows of these goods also
     * have categories of their own, 202 for `virtual` and 203 for `service`, but nothing here
     * links the two, so goods that move between them need both places changed.
     */
    type?: 'virtual' | 'service'
    /**
     * Goes together with `offer`: goods 171 to 174 and 181 to 184 have both, and no others have
     * either, though the type would allow one alone. Each offer lies below the price in the table,
     * as 599 against 799 for goods 171, whose brief promises a saving of 200; change the three
     * together. Write an offer with at most two decimals, because `cents` gives NaN for more.
     */
    source?: Source
    /** The module's own price, in yuan. */
    offer?: number
    /** SKUs without stock, and combinations that are not made. */
    soldOut?: string[]
    /**
     * A key holds one position per group, counted from 0, in the order of the row's specifications
     * and joined by dots. Goods 101 have `look shoe`, so `2.5` is Breeze in EU 43 and `1.0` is
     * Sunny in EU 38; without these two, 16 of the 18 combinations are left. The sold-out `0.1`,
     * Classic in EU 39, is still one of the 16. Turning the specifications round to `shoe look`
     * would change what the keys mean. Goods 104 and 128 list all their items as sold out, which
     * gives goods with no stock at all.
     */
    absent?: string[]
    /**
     * Only goods 109 have one, and their brief tells the shopper to watch it. Whoever takes the
     * video away has to change that text in both languages too.
     */
    video?: string
    /**
     * How many reviews the goods have, apart from the number sold: goods 101 have 36 reviews and
     * 12034 sales. Zero is a value of its own and differs from a missing field: goods 131 are to
     * have no reviews, so test for `undefined` and not for a falsy value. `opinions` has ten
     * texts, fewer than the 36 or 21 asked for here, so texts have to repeat.
     */
    reviews?: number
    /** What the first review says. */
    opinion?: Words
  }
> = {
  101: {
    soldOut: ['0.1'],
    absent: ['2.5', '1.0'],
    reviews: 36,
    opinion: w('脚感很软，夏天穿不闷，比平时大半码刚好。', 'Soft and airy; half a size up fits me.'),
  },
  104: { soldOut: ['0', '1'] },
  109: { video: SHOE_FILM },
  117: { soldOut: ['1'], reviews: 21 },
  121: { absent: ['2.3'] },
  128: { soldOut: ['0', '1', '2'] },
  131: { absent: ['1.2'], reviews: 0 },
  160: { type: 'virtual' },
  161: { type: 'virtual' },
  162: { type: 'service' },
  163: { type: 'service' },
  171: { source: 'pintuan', offer: 599 },
  172: { source: 'pintuan', offer: 19.9 },
  173: { source: 'pintuan', offer: 49 },
  174: { source: 'pintuan', offer: 139 },
  181: { source: 'seckill', offer: 129 },
  182: { source: 'seckill', offer: 59.9 },
  183: { source: 'seckill', offer: 88 },
  184: { source: 'seckill', offer: 36.8 },
}

/**
 * The goods, one a line:
 * id | drawing | its companion | seller | category | brand | price | former price | sold | specifications | name | name | brief | brief
 */
export const table = `
101 | 👟 | 🧦 | 11 | 251 | 301 | 269 | 399 | 12034 | look shoe | 轻跑 3 代 透气缓震跑鞋 男女同款 | Lightrun 3 cushioned running shoes | 回弹中底，一双 198 克；七天无理由退换 | Springy sole, 198 g a pair; free returns for seven days
102 | 🎒 | ☂️ | 11 | 253 | 308 | 88 | 199 | 5310 | colour litres | 城市通勤双肩包 防泼水 | City commuter backpack, splash-proof | 电脑隔层加厚，背一天也不累 | Padded laptop sleeve, light on the shoulders
103 | ⛺ | 🔦 | 11 | 292 | 308 | 459 | 0 | 876 | colour | 三秒速开帐篷 3-4 人 防雨 | Pop-up tent for 3 to 4, rainproof | 一抛即开，一人就能收 | Throw it and it stands; one person packs it
104 | 🏀 | 🎽 | 11 | 291 | 301 | 99 | 129 | 3120 | pack | 七号耐磨篮球 室内外通用 | Basketball size 7, indoor and outdoor | 吸湿皮面，手感稳 | Grippy cover that stays dry
105 | 🏸 | 👟 | 11 | 291 | 301 | 168 | 218 | 1544 | look | 全碳素羽毛球拍 双拍 送拍包 | Carbon badminton rackets, pair with bag | 82 克轻量拍，新手友好 | 82 g frames, easy for beginners
106 | 🚲 | 🧢 | 11 | 292 | 308 | 1299 | 1599 | 412 | look | 24 速城市自行车 铝合金车架 | 24-speed city bike, aluminium frame | 九成组装，十分钟骑走 | Nine tenths assembled, ride in ten minutes
107 | 🎽 | 🎒 | 11 | 292 | 308 | 239 | 0 | 98 | size | 户外速干登山套装 轻薄 | Quick-dry hiking set, thin and light | 四面弹力，出汗不粘身 | Stretches every way, never clings
108 | ⚽ | 👟 | 11 | 291 | 301 | 79 | 109 | 2760 | pack | 五号机缝足球 学生训练 | Football size 5 for training | 机缝球面，弹跳稳定 | Machine-stitched, even bounce
109 | 👟 | 🧢 | 11 | 251 | 301 | 199 | 259 | 2301 | look shoe | 云步 轻便健走鞋 一脚蹬 | Yunbu slip-on walking shoes | 鞋底会回弹，看视频更清楚 | See the springy sole in the video
111 | 🥭 | 🥥 | 12 | 211 | 302 | 45.9 | 59 | 8320 | weight | 海南贵妃芒 净重 5 斤 现摘现发 | Hainan mangoes, 2.5 kg, picked to order | 树上熟，果香浓；坏果包赔 | Ripened on the tree; bad fruit refunded
112 | 🍓 | 🥛 | 12 | 211 | 302 | 59.9 | 79 | 6105 | weight | 丹东 99 草莓 奶香多汁 顺丰冷链 | Dandong strawberries, milky and juicy | 清晨采摘，次日到家 | Picked at dawn, with you the next day
113 | 🍊 | 🍋 | 12 | 211 | 302 | 32.8 | 0 | 15230 | weight | 赣南脐橙 手剥不脏手 | Gannan navel oranges, easy to peel | 皮薄化渣，孩子一次吃两个 | Thin skin and no fibre
114 | 🍇 | 🍷 | 12 | 211 | 302 | 49.9 | 69 | 2981 | weight | 阳光玫瑰葡萄 无籽 脆甜 | Shine muscat grapes, seedless and crisp | 玫瑰香气，粒粒饱满 | With a scent of roses
115 | 🍎 | 🍐 | 12 | 211 | 302 | 39.9 | 52 | 9022 | weight | 阿克苏冰糖心苹果 脆甜 | Aksu apples with a sugar heart | 昼夜温差大，糖心看得见 | Cold nights make the sugar heart
116 | 🥬 | 🥕 | 12 | 212 | 302 | 26.8 | 0 | 1840 | only | 一周蔬菜箱 八种时令 | Vegetable box, eight kinds in season | 当天采收，一箱管一周 | Harvested the same day, lasts a week
117 | 🦐 | 🍋 | 12 | 213 | 0 | 89 | 118 | 3377 | pack | 厄瓜多尔白虾 4 斤 大号 | White shrimps, 2 kg, large | 船冻锁鲜，开背即烹 | Frozen on board, ready to cook
118 | 🥚 | 🍳 | 12 | 213 | 302 | 35.9 | 45 | 7710 | only | 林下散养土鸡蛋 30 枚 | Free-range eggs, 30 pieces | 五层防震，破一赔一 | Packed in five layers; broken ones replaced
119 | 🍯 | 🫖 | 12 | 221 | 0 | 68 | 0 | 1266 | pack | 秦岭百花蜜 500 克 自然成熟 | Qinling wild flower honey, 500 g | 一年只取一次 | Taken once a year
121 | 🎧 | 📱 | 13 | 232 | 303 | 399 | 599 | 8743 | colour pack | 听海 Pro 主动降噪耳机 头戴式 | Tinghai Pro noise-cancelling headphones | 40 小时续航，折叠收纳 | 40 hours a charge, folds flat
122 | 📷 | 🎞️ | 13 | 234 | 303 | 1899 | 2299 | 356 | look | 复古旁轴相机 入门套装 含定焦镜头 | Retro camera kit with prime lens | 金属机身，开机就能拍 | Metal body, ready at once
123 | 📱 | 🔋 | 13 | 231 | 0 | 2999 | 3299 | 4310 | colour storage | 星河 X5 手机 大电池 直屏 | Galaxy X5 phone, big battery, flat screen | 5500 毫安时，两天一充 | 5,500 mAh lasts two days
124 | 💻 | 🖱️ | 13 | 233 | 0 | 5499 | 5999 | 689 | storage | 14 英寸轻薄本 1.2 公斤 高色域 | 14-inch laptop, 1.2 kg, vivid screen | 一手掌握，全天办公 | Light enough for one hand
125 | ⌚ | 🏃 | 13 | 231 | 303 | 499 | 699 | 2217 | colour | 运动手表 心率血氧 14 天续航 | Sports watch with heart rate, 14 days | 百种运动模式，五十米防水 | A hundred sports, waterproof to 50 m
126 | 🎮 | 📺 | 13 | 233 | 0 | 189 | 239 | 3902 | look | 无线游戏手柄 双震动 多平台 | Wireless game controller with rumble | 霍尔摇杆不漂移 | Hall sticks that never drift
127 | 📻 | 🔋 | 13 | 232 | 303 | 159 | 0 | 744 | look | 复古收音机蓝牙音箱 | Retro radio and bluetooth speaker | 老声音，新连接 | The old sound, newly connected
128 | 💡 | 🪑 | 13 | 233 | 305 | 129 | 169 | 1150 | colour | 护眼台灯 国 AA 级 无频闪 | Desk lamp without flicker | 光线均匀，读书不累 | Even light for long reading
129 | 🔋 | 🔌 | 13 | 231 | 303 | 99 | 139 | 10980 | colour | 20000 毫安时移动电源 快充 | Power bank, 20,000 mAh, fast | 自带线，可上飞机 | With its own cable; allowed on planes
131 | 👗 | 👒 | 14 | 241 | 304 | 239 | 329 | 2688 | look size | 法式收腰连衣裙 棉麻 | French linen dress with waist | 透气不透，洗了不皱 | Airy, opaque, no ironing
132 | 👕 | 🧢 | 14 | 242 | 304 | 69 | 99 | 18203 | look size | 重磅纯棉 T 恤 不变形 | Heavy cotton T-shirt that keeps its shape | 260 克棉，领口三年不垮 | 260 g cotton with a firm collar
133 | 👖 | 👞 | 14 | 242 | 304 | 159 | 219 | 5542 | size | 直筒牛仔裤 微弹 四季 | Straight jeans with a little stretch | 不挑腿型，久坐不勒 | Fits every leg, comfortable all day
134 | 🧥 | 🧣 | 14 | 241 | 304 | 599 | 899 | 733 | size | 双面羊毛大衣 中长款 | Double-faced wool coat, mid-length | 手工缝制，轻而暖 | Sewn by hand, light and warm
135 | 🧣 | 🧤 | 14 | 243 | 304 | 89 | 0 | 1920 | look | 羊绒混纺围巾 加宽 | Cashmere-blend scarf, extra wide | 一条当披肩 | Wide enough for a shawl
136 | 🕶️ | 👒 | 14 | 243 | 0 | 129 | 169 | 2071 | only | 偏光太阳镜 防紫外线 | Polarised sunglasses with UV filter | 开车看路更清楚 | See the road clearly
137 | 👒 | 🕶️ | 14 | 243 | 304 | 59 | 79 | 1402 | look | 手编草帽 可折叠 | Hand-woven straw hat, foldable | 帽檐九厘米，遮阳够用 | A brim of nine centimetres
138 | 👔 | 👞 | 14 | 242 | 304 | 139 | 0 | 3366 | size | 免烫长袖衬衫 商务 | Non-iron shirt for work | 洗完挂起就能穿 | Wash, hang, wear
139 | 🥾 | 🧦 | 11 | 252 | 308 | 329 | 429 | 1108 | shoe | 牛皮工装靴 防滑 | Leather work boots, non-slip | 固特异工艺，底可换 | Soles that can be replaced
140 | 🧳 | 🪪 | 11 | 253 | 308 | 299 | 459 | 4120 | look | 静音万向轮行李箱 20 寸 | Cabin suitcase with quiet wheels | 前开盖，过安检不手忙 | Opens at the front for security
141 | 🪴 | 🪣 | 15 | 264 | 305 | 39.9 | 0 | 6230 | pack | 桌面绿植 虎皮兰 含陶瓷盆 | Desk plant in a ceramic pot | 十天浇一次水就好 | Water it every ten days
142 | 💐 | 🕯️ | 15 | 264 | 0 | 99 | 139 | 2954 | only | 每周一花 混合花束 四周 | Flowers every week for four weeks | 周一送达，附花期卡 | Delivered on Mondays
143 | 🛋️ | 🪴 | 15 | 261 | 305 | 2199 | 2899 | 187 | look | 三人位布艺沙发 可拆洗 | Three-seat sofa with washable covers | 高回弹海绵，坐不塌 | Firm foam that does not sink
144 | 🪑 | 🛋️ | 15 | 261 | 305 | 269 | 0 | 902 | pack | 实木餐椅 榫卯结构 | Solid wood chair, no screws | 承重 150 公斤 | Carries 150 kg
145 | 🫖 | 🍵 | 15 | 262 | 305 | 128 | 168 | 1533 | look | 手工陶瓷茶壶 600 毫升 | Hand-made ceramic teapot, 600 ml | 断水利落，不滴不漏 | Pours clean, never drips
146 | 🍳 | 🥚 | 15 | 262 | 305 | 149 | 219 | 4870 | only | 不粘平底锅 28 厘米 无涂层 | Non-stick pan, 28 cm, uncoated | 明火电磁炉都能用 | For gas and induction
147 | 🔪 | 🥕 | 15 | 262 | 0 | 119 | 0 | 2115 | only | 三合钢主厨刀 18 厘米 | Chef's knife, 18 cm | 一把切完一桌菜 | One knife for the whole meal
148 | 🧽 | 🧴 | 15 | 263 | 0 | 12.9 | 19.9 | 22410 | pack | 木浆洗碗海绵 10 片 | Cellulose sponges, 10 pieces | 吸油不沾手 | Takes the grease, not your skin
149 | 🕯️ | 🌹 | 15 | 263 | 305 | 79 | 99 | 1677 | look | 大豆蜡香薰蜡烛 雪松 | Soy candle with cedar scent | 可燃 45 小时 | Burns for 45 hours
150 | ☂️ | 🧥 | 15 | 263 | 0 | 59 | 89 | 7302 | look | 全自动三折伞 抗风 | Folding umbrella, opens by itself | 十骨加固，风里不翻 | Ten ribs that stand the wind
151 | 🧴 | 🧼 | 0 | 271 | 307 | 89 | 129 | 9450 | pack | 氨基酸沐浴露 1 升 白茶香 | Gentle shower gel, 1 l, white tea | 洗后不假滑 | Rinses off clean
152 | 💄 | 🪞 | 0 | 272 | 307 | 119 | 159 | 5208 | look | 丝绒口红 不沾杯 | Velvet lipstick that stays on | 薄涂提气色，厚涂显气场 | Sheer by day, bold by night
153 | 🧼 | 🛁 | 0 | 271 | 307 | 29.9 | 39 | 3890 | pack | 冷制手工皂 玫瑰 | Cold-process soap with rose | 四十天慢慢熟成 | Matured for forty days
154 | 💅 | 💄 | 0 | 272 | 307 | 45 | 0 | 1211 | only | 水性指甲油 六色套装 | Water-based nail polish, six colours | 快干，几乎无味 | Quick to dry, hardly smells
155 | 🍼 | 🧸 | 16 | 281 | 306 | 79 | 99 | 4408 | pack | 宽口防胀气奶瓶 240 毫升 | Anti-colic baby bottle, 240 ml | 仿母乳奶嘴，宝宝认 | A teat that babies accept
156 | 🧸 | 🎁 | 16 | 282 | 306 | 99 | 139 | 6612 | look | 抱抱熊毛绒玩具 60 厘米 | Hug bear, 60 cm | 可机洗，不掉毛 | Goes in the washing machine
157 | 🧩 | 🎨 | 16 | 282 | 306 | 49 | 69 | 2403 | only | 木质拼图 100 片 动物世界 | Wooden puzzle, 100 animals | 圆角打磨，三岁起 | Rounded edges, from three years
158 | 🪁 | 🎈 | 16 | 282 | 0 | 35 | 0 | 1789 | look | 潍坊手绘风筝 易飞 | Hand-painted kite, easy to fly | 三级风就能起飞 | Flies in a light wind
160 | 💳 | 🎁 | 0 | 202 | 0 | 100 | 0 | 3021 | only | Orbelle 礼品卡 100 元 | Orbelle gift card, 100 yuan | 电子卡密，即时发放 | A code, sent at once
161 | 🎟️ | 🍿 | 0 | 202 | 0 | 39.9 | 55 | 8802 | pack | 电影通兑券 全国可用 | Cinema ticket for any film | 兑换后三十天有效 | Good for thirty days
162 | 🧹 | 🪣 | 0 | 203 | 0 | 129 | 159 | 2650 | only | 日常保洁 3 小时 自带工具 | Cleaning at home, 3 hours | 两小时内响应 | Answers within two hours
163 | 🔧 | 🧰 | 0 | 203 | 0 | 69 | 0 | 941 | only | 空调清洗 上门服务 | Air conditioner cleaning at home | 高温蒸汽，洗完可验 | With hot steam; check it yourself
164 | 📚 | 🔖 | 0 | 201 | 0 | 59.8 | 79 | 1320 | only | HTML 入门：从 <b> 到 <video> | HTML for beginners: from <b> to <video> | 边读边写，十二个小项目 | Twelve small projects to type along
165 | ✏️ | 📓 | 0 | 201 | 0 | 28 | 36 | 4075 | pack | A&B 双头马克笔 24 色 | A&B twin-tip markers, 24 colours | 一头勾线，一头铺色 | One tip draws, the other fills
166 | 📓 | 🖊️ | 0 | 201 | 0 | 19.9 | 0 | 5120 | look | 方格笔记本 A5 可平摊 | Squared notebook, A5, lies flat | 100 克纸，钢笔不洇 | 100 g paper that takes ink
167 | 🍪 | 🥛 | 0 | 221 | 0 | 24.9 | 32 | 13204 | pack | 黄油曲奇 礼盒 500 克 | Butter cookies, gift box, 500 g | 新西兰黄油，酥到掉渣 | With New Zealand butter
168 | 🍵 | 🫖 | 0 | 222 | 0 | 88 | 128 | 2240 | pack | 明前龙井 100 克 西湖产区 | Longjing green tea, 100 g | 一芽一叶，当年新茶 | This year's first leaves
169 | ☕ | 🍪 | 0 | 222 | 0 | 69 | 89 | 6688 | pack | 云南日晒咖啡豆 454 克 | Yunnan coffee beans, 454 g | 下单后烘焙 | Roasted after you order
170 | 🧃 | 🍎 | 0 | 223 | 0 | 36 | 45 | 4419 | pack | 鲜榨苹果汁 12 盒 无添加 | Pressed apple juice, 12 cartons | 只有苹果 | Nothing but apples
171 | 📷 | 🎒 | 13 | 234 | 303 | 799 | 0 | 522 | look | 拍立得相机 送相纸 20 张 | Instant camera with 20 films | 两人成团，立省两百 | Two buy together and save 200
172 | 🍋 | 🍵 | 12 | 211 | 302 | 29.9 | 0 | 7730 | weight | 安岳黄柠檬 皮薄多汁 | Anyue lemons, thin-skinned | 三人团价 | A price for groups of three
173 | 🧦 | 👟 | 14 | 243 | 304 | 69 | 0 | 3302 | look | 精梳棉中筒袜 十双 | Combed cotton socks, ten pairs | 一年四季都能穿 | For every season
174 | 🧸 | 🎈 | 16 | 282 | 306 | 189 | 0 | 871 | look | 一米二大熊 生日礼物 | Bear of 1.2 m for birthdays | 两人成团 | For two who buy together
181 | 🎧 | 🔋 | 13 | 232 | 303 | 299 | 0 | 2120 | colour | 听海 Air 头戴耳机 轻音版 | Tinghai Air headphones | 每天十点开抢 | Every day at ten
182 | 🫖 | 🍵 | 15 | 262 | 305 | 128 | 0 | 890 | look | 珐琅茶壶 1 升 | Enamel teapot, 1 l | 限量两百只 | Two hundred pieces
183 | 🎒 | 🧢 | 11 | 253 | 308 | 199 | 0 | 1310 | look | 轻量徒步背包 30 升 | Light hiking pack, 30 l | 含防雨罩 | With a rain cover
184 | 🍯 | 🍞 | 12 | 221 | 0 | 69 | 0 | 1015 | pack | 洋槐蜜 一斤装 | Acacia honey, 500 g | 不结晶，冲水香 | Stays clear
`

/** What people write about goods. */
export const opinions: { score: number; text: Words }[] = [
  {
    score: 5,
    text: w('第二次买了，和上次一样好，家里人都喜欢。', 'My second one, just as good. The family loves it.'),
  },
  {
    score: 5,
    text: w(
      '包装很仔细，第二天就到了，实物比图片好看。',
      'Well packed, came the next day, better than the pictures.',
    ),
  },
  {
    score: 4,
    text: w('整体满意，颜色比图片稍微浅一点。', 'Happy with it; the colour is a little paler than shown.'),
  },
  { score: 5, text: w('客服很耐心，帮我选了合适的规格。', 'The shop helped me patiently to choose.') },
  { score: 5, text: w('性价比高，送人也拿得出手。', 'Good value, and nice enough for a present.') },
  { score: 3, text: w('东西还行，就是快递慢了两天。', 'It is fine, but came two days late.') },
  {
    score: 5,
    text: w('用了一个月来评价：没有毛病，值得买。', 'After a month: nothing wrong with it, worth buying.'),
  },
  { score: 4, text: w('做工不错，说明书要是再清楚些就好了。', 'Well made; the manual could be clearer.') },
  { score: 5, text: w('活动价入手，很划算。', 'Bought it on offer, a bargain.') },
  { score: 2, text: w('尺寸没选对，换货倒是很快。', 'I chose the wrong size; the exchange was quick.') },
]

/**
 * Replies to reviews, worded so that they fit any goods. The first suits praise and the second a
 * complaint or a suggestion, but no score is stored with them, so that choice lies with the code
 * that reads them. Neither text names a seller, so one list can serve them all.
 */
export const answers: Words[] = [
  w('感谢支持，欢迎再来！', 'Thank you, see you again!'),
  w('谢谢您的建议，我们会继续改进。', 'Thanks for the advice, we keep improving.'),
]

/**
 * Made-up shoppers without an id, told apart only by name and position. There are seven of them
 * against ten `opinions`; a single running index over both lists would bring the same person and
 * text together again only after 70 steps. Each `face` is one emoji but two UTF-16 units long, so
 * taking its first character with `face[0]` would break it, while `[...face][0]` keeps it whole.
 */
export const people: { name: Words; face: string }[] = [
  { name: w('小满', 'Xiaoman'), face: '🐱' },
  { name: w('阿澈', 'Ache'), face: '🐼' },
  { name: w('木子', 'Muzi'), face: '🦊' },
  { name: w('Kiki', 'Kiki'), face: '🐰' },
  { name: w('老周', 'Lao Zhou'), face: '🐻' },
  { name: w('一只柠檬', 'Lemon'), face: '🍋' },
  { name: w('南风', 'Nanfeng'), face: '🐨' },
]
