/*
 * Holds the shop's sample data as plain literals: specification groups, a text table of goods, the
 * exceptions to it, and the texts and faces for reviews. A goods row names its groups by their
 * keys in specs, and the exceptions are joined to the row by goods id. The table stays one string
 * here, so whoever reads it must split it into lines and cells. Words and avatars are built once,
 * when the module loads, and are shared by everything that imports them.
 */
import { w, type Words } from '../core/mall'
import { SHOE_FILM } from '../media/films'
import { facePicture } from '../media/pictures'
import type { Source } from './catalogue'

/**
 * One group of choices, such as colour or size. The kind tells which optional field an item
 * brings: in the groups below, colour items carry a colour, picture items may carry a turn, and
 * text items have neither. The type does not enforce this, so a colour item without its colour
 * would still compile. Goods without a real choice use the group 'only', whose single item still
 * gives them one combination to sell.
 */
export interface SpecSeed {
  name: Words
  kind: 'colour' | 'picture' | 'text'
  /**
   * The order of the items matters, because the soldOut and absent keys count them from 0. In the
   * group 'shoe', EU 38 is 0 and EU 39 is 1; a size put in front would shift the meaning of the
   * keys for goods 101, while one added at the end leaves them alone. An item without a factor
   * keeps the row's price. Taken as a multiplier, 1.5 for the 4 kg pack turns the mangoes' 45.9
   * into 68.85, and 1.85 gives 84.915, which has to be rounded to cents. No row below combines two
   * groups that have factors.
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
interface GoodsExtras {
  /**
   * Left out for ordinary goods. Here 'virtual' marks the gift card and the tickets, and 'service'
   * the two cleaning jobs. A search can be limited to types, so an article's type decides whether
   * such a list shows it.
   */
  type?: 'virtual' | 'service'
  /** The module's own price, in yuan. */
  offer?: number
  /** Points to pay besides the price. */
  score?: number
  /** SKUs without stock, and combinations that are not made. */
  soldOut?: string[]
  /**
   * Uses the same keys as soldOut: one number for each specification group, joined by a dot in the
   * order in which the row names the groups. Goods 101 has 'look shoe', so '1.0' is Sunny in EU 38
   * and '2.5' is Breeze in EU 43. Its 3 styles and 6 sizes make 18 combinations; these two leave
   * 16, and the soldOut key '0.1', Classic in EU 39, leaves 15 with stock. Swapping the group
   * names in the row would change what the keys mean.
   */
  absent?: string[]
  /**
   * Goods 109 alone has one, and its brief tells the buyer to look at the video, so the two should
   * change together.
   */
  video?: string
  /**
   * Zero is a value of its own and differs from a missing field: goods 131 asks for no reviews,
   * while goods without the field leave the number open. Code that reads it must test for
   * undefined, since a fallback with || would treat the 0 as missing. The 36 of goods 101 are more
   * than the ten texts in opinions, so those texts cannot give each review its own words.
   */
  reviews?: number
  /** What the first review says. */
  opinion?: Words
}

/**
 * One module's goods, with the source that applies to all the rows. A row is read by position and
 * has 14 cells, so none can be left out; a cell with nothing to say still needs its 0. Row 102,
 * for example, is seller 11, category 253, brand 308, price 88, formerly 199, 5310 sold, with the
 * groups 'colour litres': 3 colours and 2 volumes, hence 6 combinations. The specification cell
 * separates its keys by spaces, and each must exist in specs.
 */
export interface GoodsTable {
  source: Source
  /**
   * The goods, one a line; names and briefs in Chinese, then English:
   * id | emoji | second emoji | seller | category | brand | price | former price | sold | specifications | name | name | brief | brief
   */
  rows: string
  /** By goods id. */
  extras: Record<number, GoodsExtras>
}

/**
 * Sparse on purpose of size: goods with nothing unusual have no entry, and a lookup for them gives
 * undefined even though the Record type promises an object. The keys must match ids in the rows;
 * the compiler does not notice one that matches none. For 104 the keys '0' and '1' cover both
 * packs, and for 128 '0' to '2' cover the three colours, so these two start with nothing to sell.
 * The general order of searchGoods puts goods without stock behind the others.
 */
const extras: Record<number, GoodsExtras> = {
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
  556: { type: 'virtual' },
  557: { type: 'virtual' },
}

/**
 * The string starts and ends with a line break, so splitting it by lines yields an empty first and
 * last piece to skip, and the cells need trimming. A 0 stands for no seller, no brand or no former
 * price. No text may hold the cell separator. Names are raw: 164 has angle brackets and 165 an
 * ampersand, which must be escaped on the way into HTML, as hono's html does with inserted
 * strings. Ids may have gaps but must not repeat. They also steer the general order through (id *
 * 7919) % 101: 101 gives 0, 102 gives 41 and 103 gives 82.
 */
const rows = `
101 | 👟 | 🧦 | 11 | 251 | 301 | 269 | 399 | 12034 | look shoe | 轻跑 3 代 透气缓震跑鞋 男女同款 | Lightrun 3 shoes | 回弹中底，一双 198 克；七天无理由退换 | Springy sole, 198 g a pair
102 | 🎒 | ☂️ | 11 | 253 | 308 | 88 | 199 | 5310 | colour litres | 城市通勤双肩包 防泼水 | Commuter backpack | 电脑隔层加厚，背一天也不累 | With a padded sleeve
103 | ⛺ | 🔦 | 11 | 292 | 308 | 459 | 0 | 876 | colour | 三秒速开帐篷 3-4 人 防雨 | Pop-up tent for four | 一抛即开，一人就能收 | Stands up when thrown
104 | 🏀 | 🎽 | 11 | 291 | 301 | 99 | 129 | 3120 | pack | 七号耐磨篮球 室内外通用 | Basketball, size 7 | 吸湿皮面，手感稳 | A cover that stays dry
105 | 🏸 | 👟 | 11 | 294 | 301 | 168 | 218 | 1544 | look | 全碳素羽毛球拍 双拍 送拍包 | Badminton rackets | 82 克轻量拍，新手友好 | A light carbon pair
106 | 🚲 | 🧢 | 11 | 292 | 308 | 1299 | 1599 | 412 | look | 24 速城市自行车 铝合金车架 | 24-speed city bike | 九成组装，十分钟骑走 | Ready in ten minutes
107 | 🎽 | 🎒 | 11 | 292 | 308 | 239 | 0 | 98 | size | 户外速干登山套装 轻薄 | Quick-dry hiking set | 四面弹力，出汗不粘身 | Thin, light and stretchy
108 | ⚽ | 👟 | 11 | 291 | 301 | 79 | 109 | 2760 | pack | 五号机缝足球 学生训练 | Football, size 5 | 机缝球面，弹跳稳定 | Stitched for even bounce
109 | 👟 | 🧢 | 11 | 251 | 301 | 199 | 259 | 2301 | look shoe | 云步 轻便健走鞋 一脚蹬 | Slip-on walking shoes | 鞋底会回弹，看视频更清楚 | See the sole in the video
111 | 🥭 | 🥥 | 12 | 211 | 302 | 45.9 | 59 | 8320 | weight | 海南贵妃芒 净重 5 斤 现摘现发 | Hainan mangoes | 树上熟，果香浓；坏果包赔 | Ripened on the tree
112 | 🍓 | 🥛 | 12 | 211 | 302 | 59.9 | 79 | 6105 | weight | 丹东 99 草莓 奶香多汁 顺丰冷链 | Strawberries | 清晨采摘，次日到家 | Picked today in Dandong
113 | 🍊 | 🍋 | 12 | 211 | 302 | 32.8 | 0 | 15230 | weight | 赣南脐橙 手剥不脏手 | Easy-peel oranges | 皮薄化渣，孩子一次吃两个 | Thin skin and no fibre
114 | 🍇 | 🍷 | 12 | 211 | 302 | 49.9 | 69 | 2981 | weight | 阳光玫瑰葡萄 无籽 脆甜 | Shine muscat grapes | 玫瑰香气，粒粒饱满 | Crisp, scented like roses
115 | 🍎 | 🍐 | 12 | 211 | 302 | 39.9 | 52 | 9022 | weight | 阿克苏冰糖心苹果 脆甜 | Aksu apples | 昼夜温差大，糖心看得见 | With a heart of sugar
116 | 🥬 | 🥕 | 12 | 212 | 302 | 26.8 | 0 | 1840 | only | 一周蔬菜箱 八种时令 | Vegetable box | 当天采收，一箱管一周 | Eight kinds in season
117 | 🦐 | 🍋 | 12 | 213 | 0 | 89 | 118 | 3377 | pack | 厄瓜多尔白虾 4 斤 大号 | White shrimps, 2 kg | 船冻锁鲜，开背即烹 | Frozen on board
118 | 🥚 | 🍳 | 12 | 213 | 302 | 35.9 | 45 | 7710 | only | 林下散养土鸡蛋 30 枚 | 30 free-range eggs | 五层防震，破一赔一 | Packed in five layers
119 | 🍯 | 🫖 | 12 | 221 | 0 | 68 | 0 | 1266 | pack | 秦岭百花蜜 500 克 自然成熟 | Wild flower honey | 一年只取一次 | Taken once a year, 500 g
121 | 🎧 | 📱 | 13 | 232 | 303 | 399 | 599 | 8743 | colour pack | 听海 Pro 主动降噪耳机 头戴式 | Tinghai Pro | 40 小时续航，折叠收纳 | Noise-free headphones
122 | 📷 | 🎞️ | 13 | 234 | 303 | 1899 | 2299 | 356 | look | 复古旁轴相机 入门套装 含定焦镜头 | Retro camera kit | 金属机身，开机就能拍 | Metal body, ready at once
123 | 📱 | 🔋 | 13 | 231 | 0 | 2999 | 3299 | 4310 | colour storage | 星河 X5 手机 大电池 直屏 | Galaxy X5 phone | 5500 毫安时，两天一充 | 5,500 mAh lasts two days
124 | 💻 | 🖱️ | 13 | 233 | 0 | 5499 | 5999 | 689 | storage | 14 英寸轻薄本 1.2 公斤 高色域 | Light 14-inch laptop | 一手掌握，全天办公 | 1.2 kg, with a vivid screen
125 | ⌚ | 🏃 | 13 | 235 | 303 | 499 | 699 | 2217 | colour | 运动手表 心率血氧 14 天续航 | Sports watch | 百种运动模式，五十米防水 | 14 days, and your pulse
126 | 🎮 | 📺 | 13 | 236 | 0 | 189 | 239 | 3902 | look | 无线游戏手柄 双震动 多平台 | Game controller | 霍尔摇杆不漂移 | Hall sticks that never drift
127 | 📻 | 🔋 | 13 | 232 | 303 | 159 | 0 | 744 | look | 复古收音机蓝牙音箱 | Retro radio speaker | 老声音，新连接 | With FM and Bluetooth
128 | 💡 | 🪑 | 13 | 265 | 305 | 129 | 169 | 1150 | colour | 护眼台灯 国 AA 级 无频闪 | Flicker-free lamp | 光线均匀，读书不累 | Even light for long reading
129 | 🔋 | 🔌 | 13 | 237 | 303 | 99 | 139 | 10980 | colour | 20000 毫安时移动电源 快充 | 20,000 mAh charger | 自带线，可上飞机 | Fast, and fit for flights
131 | 👗 | 👒 | 14 | 241 | 304 | 239 | 329 | 2688 | look size | 法式收腰连衣裙 棉麻 | Linen dress | 透气不透，洗了不皱 | French, airy and opaque
132 | 👕 | 🧢 | 14 | 242 | 304 | 69 | 99 | 18203 | look size | 重磅纯棉 T 恤 不变形 | Heavy cotton T-shirt | 260 克棉，领口三年不垮 | Keeps its shape for years
133 | 👖 | 👞 | 14 | 242 | 304 | 159 | 219 | 5542 | size | 直筒牛仔裤 微弹 四季 | Straight-leg jeans | 不挑腿型，久坐不勒 | With a little stretch
134 | 🧥 | 🧣 | 14 | 241 | 304 | 599 | 899 | 733 | size | 双面羊毛大衣 中长款 | Wool coat | 手工缝制，轻而暖 | Double-faced, hand-sewn
135 | 🧣 | 🧤 | 14 | 243 | 304 | 89 | 0 | 1920 | look | 羊绒混纺围巾 加宽 | Cashmere-mix scarf | 一条当披肩 | Wide enough for a shawl
136 | 🕶️ | 👒 | 14 | 243 | 0 | 129 | 169 | 2071 | only | 偏光太阳镜 防紫外线 | Polarised sunglasses | 开车看路更清楚 | See the road clearly
137 | 👒 | 🕶️ | 14 | 243 | 304 | 59 | 79 | 1402 | look | 手编草帽 可折叠 | Woven straw hat | 帽檐九厘米，遮阳够用 | It folds flat
138 | 👔 | 👞 | 14 | 242 | 304 | 139 | 0 | 3366 | size | 免烫长袖衬衫 商务 | Non-iron work shirt | 洗完挂起就能穿 | Wash, hang, wear
139 | 🥾 | 🧦 | 11 | 252 | 308 | 329 | 429 | 1108 | shoe | 牛皮工装靴 防滑 | Leather work boots | 固特异工艺，底可换 | Soles you can replace
140 | 🧳 | 🪪 | 11 | 253 | 308 | 299 | 459 | 4120 | look | 静音万向轮行李箱 20 寸 | Quiet cabin suitcase | 前开盖，过安检不手忙 | Opens at the front
141 | 🪴 | 🪣 | 15 | 264 | 305 | 39.9 | 0 | 6230 | pack | 桌面绿植 虎皮兰 含陶瓷盆 | Snake plant | 十天浇一次水就好 | Ceramic pot, easy to keep
142 | 💐 | 🕯️ | 15 | 264 | 0 | 99 | 139 | 2954 | only | 每周一花 混合花束 四周 | Weekly flowers | 周一送达，附花期卡 | On Mondays for a month
143 | 🛋️ | 🪴 | 15 | 261 | 305 | 2199 | 2899 | 187 | look | 三人位布艺沙发 可拆洗 | Three-seat sofa | 高回弹海绵，坐不塌 | With washable covers
144 | 🪑 | 🛋️ | 15 | 261 | 305 | 269 | 0 | 902 | pack | 实木餐椅 榫卯结构 | Solid wood chair | 承重 150 公斤 | No screws, carries 150 kg
145 | 🫖 | 🍵 | 15 | 262 | 305 | 128 | 168 | 1533 | look | 手工陶瓷茶壶 600 毫升 | Ceramic teapot | 断水利落，不滴不漏 | Pours clean, never drips
146 | 🍳 | 🥚 | 15 | 262 | 305 | 149 | 219 | 4870 | only | 不粘平底锅 28 厘米 无涂层 | Uncoated pan, 28 cm | 明火电磁炉都能用 | For gas and induction
147 | 🔪 | 🥕 | 15 | 262 | 0 | 119 | 0 | 2115 | only | 三合钢主厨刀 18 厘米 | Chef's knife, 18 cm | 一把切完一桌菜 | One knife for every meal
148 | 🧽 | 🧴 | 15 | 263 | 0 | 12.9 | 19.9 | 22410 | pack | 木浆洗碗海绵 10 片 | Ten sponges | 吸油不沾手 | Kind to your skin
149 | 🕯️ | 🌹 | 15 | 263 | 305 | 79 | 99 | 1677 | look | 大豆蜡香薰蜡烛 雪松 | Cedar soy candle | 可燃 45 小时 | Burns for 45 hours
150 | ☂️ | 🧥 | 15 | 263 | 0 | 59 | 89 | 7302 | look | 全自动三折伞 抗风 | Automatic umbrella | 十骨加固，风里不翻 | Stands up to the wind
151 | 🧴 | 🧼 | 0 | 271 | 307 | 89 | 129 | 9450 | pack | 氨基酸沐浴露 1 升 白茶香 | White tea shower gel | 洗后不假滑 | Rinses off clean
152 | 💄 | 🪞 | 0 | 272 | 307 | 119 | 159 | 5208 | look | 丝绒口红 不沾杯 | Velvet lipstick | 薄涂提气色，厚涂显气场 | Stays on all day
153 | 🧼 | 🛁 | 0 | 271 | 307 | 29.9 | 39 | 3890 | pack | 冷制手工皂 玫瑰 | Rose soap | 四十天慢慢熟成 | Matured for forty days
154 | 💅 | 💄 | 0 | 272 | 307 | 45 | 0 | 1211 | only | 水性指甲油 六色套装 | Six nail polishes | 快干，几乎无味 | Quick to dry, no smell
155 | 🍼 | 🧸 | 16 | 281 | 306 | 79 | 99 | 4408 | pack | 宽口防胀气奶瓶 240 毫升 | Anti-colic bottle | 仿母乳奶嘴，宝宝认 | A teat that babies accept
156 | 🧸 | 🎁 | 16 | 282 | 306 | 99 | 139 | 6612 | look | 抱抱熊毛绒玩具 60 厘米 | Hug bear, 60 cm | 可机洗，不掉毛 | Machine-washable
157 | 🧩 | 🎨 | 16 | 283 | 306 | 49 | 69 | 2403 | only | 木质拼图 100 片 动物世界 | Wooden puzzle | 圆角打磨，三岁起 | A hundred animals
158 | 🪁 | 🎈 | 16 | 284 | 0 | 35 | 0 | 1789 | look | 潍坊手绘风筝 易飞 | Hand-painted kite | 三级风就能起飞 | Flies in a light wind
160 | 💳 | 🎁 | 0 | 202 | 0 | 100 | 0 | 3021 | only | Orbelle 礼品卡 100 元 | ¥100 gift card | 电子卡密，即时发放 | A code, sent at once
161 | 🎟️ | 🍿 | 0 | 206 | 0 | 39.9 | 55 | 8802 | pack | 电影通兑券 全国可用 | Cinema ticket | 兑换后三十天有效 | For any film, thirty days
162 | 🧹 | 🪣 | 0 | 203 | 0 | 129 | 159 | 2650 | only | 日常保洁 3 小时 自带工具 | Three-hour cleaning | 两小时内响应 | Answers within two hours
163 | 🔧 | 🧰 | 0 | 203 | 0 | 69 | 0 | 941 | only | 空调清洗 上门服务 | Air-con cleaning | 高温蒸汽，洗完可验 | At home, with hot steam
164 | 📚 | 🔖 | 0 | 201 | 0 | 59.8 | 79 | 1320 | only | HTML 入门：从 <b> 到 <video> | HTML: <b> to <video> | 边读边写，十二个小项目 | Twelve small projects
165 | ✏️ | 📓 | 0 | 201 | 0 | 28 | 36 | 4075 | pack | A&B 双头马克笔 24 色 | A&B twin markers | 一头勾线，一头铺色 | In 24 colours
166 | 📓 | 🖊️ | 0 | 201 | 0 | 19.9 | 0 | 5120 | look | 方格笔记本 A5 可平摊 | Squared notebook | 100 克纸，钢笔不洇 | 100 g paper that takes ink
167 | 🍪 | 🥛 | 0 | 221 | 0 | 24.9 | 32 | 13204 | pack | 黄油曲奇 礼盒 500 克 | Butter cookies | 新西兰黄油，酥到掉渣 | Gift box of 500 g
168 | 🍵 | 🫖 | 0 | 222 | 0 | 88 | 128 | 2240 | pack | 明前龙井 100 克 西湖产区 | Longjing green tea | 一芽一叶，当年新茶 | This year's first leaves
169 | ☕ | 🍪 | 0 | 222 | 0 | 69 | 89 | 6688 | pack | 云南日晒咖啡豆 454 克 | Yunnan coffee beans | 下单后烘焙 | Roasted after you order
170 | 🧃 | 🍎 | 0 | 223 | 0 | 36 | 45 | 4419 | pack | 鲜榨苹果汁 12 盒 无添加 | Pressed apple juice | 只有苹果 | Nothing but apples
501 | 🥟 | 🍜 | 12 | 214 | 302 | 32.9 | 42 | 5122 | pack | 手工三鲜水饺 1 公斤 速冻 | Frozen dumplings | 皮薄馅足，水开八分钟 | Ready in eight minutes
502 | 🍕 | 🧀 | 12 | 214 | 0 | 45 | 59 | 2034 | pack | 薄底披萨 两张 微波即食 | Two thin pizzas | 芝士拉丝，烤箱十分钟 | Ten minutes in the oven
503 | 🥛 | 🍞 | 12 | 215 | 302 | 59.9 | 75 | 9301 | pack | 高钙鲜牛奶 250 毫升 十盒 | Ten cartons of milk | 牧场到家四十八小时 | Two days from the farm
504 | 🍞 | 🧈 | 12 | 215 | 0 | 19.9 | 0 | 4410 | pack | 全麦吐司 无添加糖 | Wholemeal toast | 当天烤，当天发 | Baked today, no sugar
505 | 🍚 | 🥢 | 12 | 216 | 302 | 69 | 89 | 7715 | weight | 五常稻花香大米 新米 | Wuchang rice | 煮饭满屋香 | This year's harvest
506 | 🫒 | 🥗 | 12 | 216 | 0 | 98 | 128 | 1288 | pack | 特级初榨橄榄油 750 毫升 | Extra virgin olive oil | 低温冷榨，凉拌热炒都行 | For salads and pans
507 | 🍫 | 🍬 | 0 | 224 | 0 | 39.9 | 49 | 6620 | pack | 72% 黑巧克力 独立包装 | 72% dark chocolate | 微苦回甘，不腻 | A little bitter
508 | 🍬 | 🍭 | 0 | 224 | 0 | 25.8 | 0 | 3017 | only | 水果硬糖 铁盒装 | Fruit drops in a tin | 八种口味，果汁熬的 | Eight flavours
509 | 🥜 | 🌰 | 0 | 225 | 0 | 29.9 | 39 | 11840 | pack | 每日坚果 三十小包 | 30 bags of nuts | 一天一包，刚刚好 | One bag a day is just right
510 | 🌰 | 🍵 | 0 | 225 | 0 | 26.9 | 0 | 2955 | pack | 糖炒板栗仁 即食 | Roasted chestnuts | 软糯香甜，撕开就吃 | Peeled, soft and sweet
511 | 🍦 | 🍓 | 0 | 226 | 0 | 49 | 69 | 1876 | pack | 生牛乳冰淇淋 六支 | Six ice cream cones | 干冰配送，化了包赔 | Sent on dry ice
512 | 🧁 | 🍓 | 0 | 226 | 0 | 58 | 0 | 940 | only | 草莓奶油杯子蛋糕 四只 | Strawberry cupcakes | 动物奶油，现做现送 | Real cream, made today
513 | ⌚ | 🔋 | 13 | 235 | 303 | 899 | 1099 | 1408 | colour | 圆盘智能手表 独立通话 | Round smart watch | 出门可以不带手机 | Leave the phone at home
514 | 🕹️ | 📺 | 13 | 236 | 0 | 269 | 329 | 655 | look | 怀旧街机摇杆 即插即玩 | Retro arcade stick | 内置两百个游戏 | With two hundred games
515 | 🔌 | 📱 | 13 | 237 | 303 | 79 | 119 | 14302 | colour | 65 瓦三口充电器 | 65 W charger | 手机电脑一起充 | Three ports at once
516 | 🧦 | 👟 | 14 | 244 | 304 | 39.9 | 59 | 8130 | look | 抗菌棉袜 五双 不掉跟 | Five pairs of socks | 三年不起球 | No pilling for years
517 | 🩳 | 👕 | 14 | 244 | 304 | 79 | 109 | 4201 | size | 莫代尔平角裤 三条 | Modal boxers, three | 裸感透气 | As light as nothing
518 | 👚 | 🧸 | 14 | 245 | 304 | 89 | 129 | 1522 | size | 儿童纯棉衬衫 | Children's shirt | 袖口加长一截，多穿一年 | Cuffs for another year
519 | 🧢 | 🎒 | 14 | 245 | 0 | 45 | 0 | 2016 | look | 儿童棒球帽 可调节 | Children's cap | 反光条，傍晚更安全 | With a reflecting strip
520 | 👘 | 🕯️ | 14 | 246 | 304 | 199 | 269 | 877 | size | 双层纱家居袍 | Gauze dressing gown | 越洗越软 | Softer with every wash
521 | 🥿 | 👗 | 14 | 254 | 304 | 159 | 209 | 2650 | shoe | 软底平底单鞋 通勤 | Soft work flats | 折起来能放进包里 | Fold into a handbag
522 | 👠 | 👜 | 14 | 254 | 0 | 289 | 389 | 730 | shoe | 五厘米细跟鞋 不磨脚 | Soft 5 cm heels | 一天走一万步也行 | For ten thousand steps
523 | 🩴 | 👒 | 11 | 255 | 0 | 39.9 | 59 | 12877 | shoe | 踩云拖鞋 加厚四厘米 | Cloud slippers | 浴室不打滑 | No slipping when wet
524 | 👡 | 👒 | 14 | 255 | 304 | 129 | 0 | 1094 | shoe | 一字带凉鞋 低跟 | Strap sandals | 配裙子配牛仔裤 | For dresses and jeans
525 | 👜 | 👛 | 14 | 256 | 0 | 359 | 499 | 1190 | look | 头层牛皮托特包 | Leather tote bag | 装得下十四寸电脑 | Holds a 14-inch laptop
526 | 👛 | 🪪 | 14 | 256 | 0 | 99 | 139 | 3077 | look | 短款零钱包 十卡位 | Small card purse | 一只手掌大小 | The size of a palm
527 | 🪔 | 🛏️ | 15 | 265 | 305 | 89 | 0 | 1244 | look | 床头小夜灯 触摸调光 | Touch night light | 暖光不刺眼 | Warm and gentle
528 | 🛏️ | 🧸 | 15 | 266 | 305 | 399 | 599 | 2301 | look | 水洗棉四件套 | Washed bed linen | 裸睡级柔软 | Soft enough to sleep bare
529 | 🧺 | 🧦 | 15 | 267 | 305 | 49 | 69 | 5540 | look | 棉绳收纳篮 可折叠 | Cotton rope basket | 玩具脏衣一篮收 | For toys and laundry
530 | 📦 | 🧺 | 15 | 267 | 0 | 59 | 79 | 6712 | pack | 透明抽屉收纳箱 可叠放 | Stackable drawers | 里面有什么一眼看见 | See at once what is inside
531 | 🌹 | 🕯️ | 0 | 273 | 307 | 269 | 359 | 1630 | only | 玫瑰淡香水 50 毫升 | Rose eau de toilette | 前调像清晨的花园 | A garden in the morning
532 | 🪻 | 🧴 | 0 | 273 | 307 | 59 | 0 | 2244 | only | 薰衣草枕头喷雾 | Lavender spray | 喷两下，好入睡 | Two puffs for a good night
533 | 🪥 | 🧼 | 0 | 274 | 0 | 199 | 299 | 7811 | colour | 声波电动牙刷 送四刷头 | Sonic toothbrush | 充一次用三个月 | Three months a charge
534 | 🦷 | 🪥 | 0 | 274 | 0 | 29.9 | 39 | 4106 | pack | 薄荷牙线棒 两百支 | 200 mint floss picks | 细滑不伤牙龈 | Thin and kind to the gums
535 | 🪒 | 🧴 | 0 | 275 | 0 | 159 | 199 | 1923 | colour | 男士剃须刀 礼盒 | Razor gift box | 五层刀片，贴面不刮伤 | Five careful blades
536 | 🪮 | 💐 | 0 | 275 | 307 | 35 | 0 | 2580 | only | 檀木气垫梳 不打结 | Sandalwood brush | 按摩头皮，少掉头发 | Massages while it combs
537 | 🪞 | 💄 | 0 | 276 | 307 | 129 | 169 | 3099 | look | 台式化妆镜 日光灯 | Daylight mirror | 三档亮度，底妆不卡粉 | Three levels of light
538 | 🎲 | 🧩 | 16 | 283 | 0 | 79 | 99 | 1377 | only | 家庭桌游 记忆大作战 | Family memory game | 二到六人，十分钟一局 | For two to six players
539 | 🛴 | 🧢 | 16 | 284 | 306 | 259 | 339 | 1850 | look | 儿童滑板车 三轮闪光 | Children's scooter | 三岁到八岁都能骑 | From three to eight years
540 | 🥣 | 🥄 | 16 | 285 | 306 | 69 | 89 | 3420 | look | 硅胶吸盘碗 配勺 | Baby bowl and spoon | 掀不翻，摔不坏 | It sticks to the table
541 | 🧃 | 🍎 | 16 | 285 | 306 | 45 | 0 | 2207 | pack | 宝宝苹果泥 吸吸袋 六包 | Baby apple purée | 只有苹果，六个月起 | Only apples, six pouches
542 | 🛁 | 🦆 | 16 | 286 | 306 | 139 | 179 | 1165 | look | 折叠婴儿浴盆 测温 | Foldable baby bath | 水温看得见 | Shows the temperature
543 | 🦆 | 🛁 | 16 | 286 | 306 | 19.9 | 29 | 6033 | pack | 洗澡小黄鸭 会喷水 | Bath ducks that squirt | 食品级软胶 | Soft and safe to chew
544 | 🥊 | 🎽 | 11 | 293 | 301 | 189 | 249 | 1420 | colour | 训练拳击手套 八盎司 | Boxing gloves, 8 oz | 加厚护腕 | With firm wrists
545 | 🪢 | 👟 | 11 | 293 | 301 | 39 | 59 | 8844 | colour | 计数跳绳 钢丝轴承 | Counting skip rope | 不缠绕，跳得快 | Quick and never tangled
546 | 🎾 | 🧢 | 11 | 294 | 301 | 299 | 399 | 902 | look | 初学网球拍 单拍 送球 | Tennis racket | 大甜区，容易打准 | A large sweet spot
547 | 🏓 | 👟 | 11 | 294 | 301 | 119 | 159 | 3360 | pack | 乒乓球拍 七层底板 | Table tennis bats | 弧圈快攻都能打 | For spin and speed
548 | 🤿 | 🩱 | 11 | 295 | 308 | 129 | 169 | 1055 | colour | 浮潜面镜套装 防雾 | Anti-fog snorkel set | 干式呼吸管不进水 | With a dry tube
549 | 🩱 | 🕶️ | 11 | 295 | 0 | 169 | 219 | 1740 | size | 连体泳衣 显瘦 速干 | Swimsuit, quick to dry | 背带可调 | With adjustable straps
550 | ⛸️ | 🧣 | 11 | 296 | 308 | 329 | 429 | 466 | shoe | 花样冰刀鞋 初学 | Figure skates | 加绒内胆，暖脚 | Lined and warm
551 | 🎿 | 🧤 | 11 | 296 | 308 | 1599 | 1999 | 212 | only | 全能双板 含固定器 | All-mountain skis | 蓝道到黑道都稳 | Steady on every slope
552 | 🎸 | 🎵 | 0 | 204 | 0 | 599 | 799 | 688 | look | 41 寸民谣吉他 云杉面板 | Folk guitar | 送变调夹和教程 | With capo and lessons
553 | 🎹 | 🎧 | 0 | 204 | 0 | 899 | 0 | 301 | only | 61 键便携电子琴 | Portable keyboard | 插耳机练琴不扰人 | Practise with headphones
554 | 🎨 | 🖌️ | 0 | 205 | 0 | 68 | 88 | 2470 | pack | 固体水彩 36 色 | Watercolours, 36 pans | 配水笔，出门就画 | With a water brush
555 | 🖍️ | 📓 | 0 | 205 | 0 | 25 | 0 | 5102 | pack | 可水洗蜡笔 24 色 | Washable crayons | 画到墙上也擦得掉 | Comes off walls, too
556 | 🎡 | 🎟️ | 0 | 206 | 0 | 199 | 260 | 3911 | only | 城市乐园日场票 | City fair day ticket | 随时退，过期也退 | Refunded at any time
557 | 🖼️ | 🎟️ | 0 | 206 | 0 | 59 | 80 | 1208 | only | 美术馆特展票 | Art museum ticket | 周二到周日可用 | From Tuesday to Sunday
558 | 🧣 | ☕ | 14 | 246 | 304 | 79 | 0 | 1518 | look | 珊瑚绒披肩 居家盖毯 | Fleece shawl | 披着看书正好 | Made for long reading
559 | 🛌 | 🕯️ | 15 | 266 | 305 | 159 | 219 | 3904 | only | 慢回弹记忆枕 | Memory foam pillow | 护颈，侧睡也舒服 | Good for the neck
560 | 🖌️ | 🪞 | 0 | 276 | 307 | 79 | 109 | 2850 | only | 化妆刷六支 送收纳筒 | Six make-up brushes | 软毛不扎脸 | Soft on the skin
`

/**
 * Ties the table and its exceptions to the source 'shop', the value that searchGoods compares with
 * the modules asked for. Both are passed by reference, so a change to an entry of extras would
 * show here too. The English texts matter beyond display: a keyword search looks in the names, the
 * category's name and the English brief. Goods 121 is called just 'Tinghai Pro' in English, and
 * its brief supplies the word 'headphones'; rewording a brief can therefore change what a search
 * finds.
 */
export const shopGoods: GoodsTable = { source: 'shop', rows, extras }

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
 * Replies in both languages that mention neither goods nor a score, so that either can stand under
 * any of the opinions, whose scores run from 2 to 5. A new one should stay as general: a reply
 * about sizes, say, would look odd below a remark on slow delivery.
 */
export const answers: Words[] = [
  w('感谢支持，欢迎再来！', 'Thank you, see you again!'),
  w('谢谢您的建议，我们会继续改进。', 'Thanks for the advice, we keep improving.'),
]

/**
 * Seven reviewers for ten opinions, so a list that shows all the opinions has to use some faces
 * twice. The avatars are made by facePicture while the module loads, not per request. Its second
 * argument runs from 0 to 5 and starts again at 0 for the seventh entry; the first and the last
 * share that number and differ by their emoji.
 */
export const people: { name: Words; avatar: string }[] = [
  { name: w('团团', 'Tuantuan'), avatar: facePicture('🐱', 0) },
  { name: w('阿澈', 'Ache'), avatar: facePicture('🐼', 1) },
  { name: w('木子', 'Muzi'), avatar: facePicture('🦊', 2) },
  { name: w('Kiki', 'Kiki'), avatar: facePicture('🐰', 3) },
  { name: w('老周', 'Lao Zhou'), avatar: facePicture('🐻', 4) },
  { name: w('一只柠檬', 'Lemon'), avatar: facePicture('🍋', 5) },
  { name: w('南风', 'Nanfeng'), avatar: facePicture('🐨', 0) },
]
