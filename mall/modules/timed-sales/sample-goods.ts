/*
 * Holds the sample goods of both sales and the hours at which they start; the seed code builds the
 * articles and hands the hours to the schedule. Seckill goods are tied to a session by id,
 * flash-sale goods to a start by their position. The four seckill offsets lie two hours apart on a
 * cycle of eight, where -2 falls on the same place as 6, and a session sells for two hours, so one
 * of them is running at any time. The first number of a row is the article id, which also keys the
 * extras.
 */
import type { GoodsTable } from '../../catalogue/sample-goods'

/** When each session first starts, in hours after the mall's opening: running, next, later, just ended. */
export const seckillSessions = [
  { hours: 0, ids: [181, 182, 183, 184, 185] },
  { hours: 2, ids: [186, 187, 188, 189] },
  { hours: 4, ids: [190, 191, 192, 193] },
  { hours: -2, ids: [194, 195, 196] },
]

/** The same for flash-sale goods, which take these in turn: six hours apart, over a whole cycle. */
export const flashSaleStarts = [-10, -46, 2, -16, -52, -22, -28, 8, -4, -34, 14, -40]

/**
 * Each id here stands in exactly one entry of seckillSessions, and a new article needs a place
 * there too. Without one the schedule falls back to the opening hour, as if its offset were 0;
 * with two, the later entry wins. At the opening hour 181 has just started, 186 starts in two
 * hours, 190 in four, and 194 ended that very moment. The extras carry the sale price apart from
 * the row, and 185 is the one article with a type of its own. Bars divide the columns of a row, so
 * its texts contain none.
 */
export const seckillGoods: GoodsTable = {
  source: 'seckill',
  extras: {
    181: { offer: 129 },
    182: { offer: 59.9 },
    183: { offer: 88 },
    184: { offer: 36.8 },
    185: { offer: 79, type: 'virtual' },
    186: { offer: 159 },
    187: { offer: 69.9 },
    188: { offer: 29.9 },
    189: { offer: 79 },
    190: { offer: 119 },
    191: { offer: 45 },
    192: { offer: 25.9 },
    193: { offer: 69 },
    194: { offer: 39.9 },
    195: { offer: 149 },
    196: { offer: 49 },
  },
  rows: `
181 | 🎧 | 🔋 | 13 | 232 | 303 | 299 | 0 | 2120 | colour | 听海 Air 头戴耳机 轻音版 | Air headphones | 仅重 190 克，续航四十小时 | 190 g, for forty hours
182 | 🫖 | 🍵 | 15 | 262 | 305 | 128 | 0 | 890 | look | 珐琅茶壶 1 升 | Enamel teapot, 1 l | 明火电磁炉通用 | For every kind of hob
183 | 🎒 | 🧢 | 11 | 253 | 308 | 199 | 0 | 1310 | look | 轻量徒步背包 30 升 | Light hiking pack, 30 l | 含防雨罩 | With a rain cover
184 | 🍯 | 🍞 | 12 | 221 | 0 | 69 | 0 | 1015 | pack | 洋槐蜜 一斤装 | Acacia honey, 500 g | 不结晶，冲水香 | Stays clear
185 | 🎫 | 🎵 | 0 | 206 | 0 | 180 | 0 | 436 | only | 周末爵士音乐会门票 | Jazz concert ticket | 电子票，付款即发 | An e-ticket, sent at once
186 | ⌨️ | 🖱️ | 13 | 233 | 0 | 329 | 0 | 764 | colour | 机械键盘 84 键 三模连接 | Mechanical keyboard | 静音轴，办公不扰人 | Quiet in the office
187 | 🍒 | 🍓 | 12 | 211 | 302 | 139 | 0 | 2408 | pack | 智利车厘子 2 斤 大果 | Chilean cherries | 空运到港，冷链到家 | Flown in, delivered cold
188 | 🧤 | 🧣 | 14 | 243 | 304 | 79 | 0 | 1187 | look | 羊毛触屏手套 加绒 | Wool touch gloves | 不摘手套也能回消息 | Type with them on
189 | 🚂 | 🧸 | 16 | 282 | 306 | 169 | 0 | 655 | only | 木质轨道小火车 60 件 | Wooden train set | 榉木打磨，没有毛刺 | Smoothly sanded beech
190 | 🛹 | 🧢 | 11 | 292 | 301 | 259 | 0 | 392 | look | 枫木双翘滑板 入门款 | Maple skateboard | 到手即滑，送护具 | Ready to ride, with pads
191 | 🍑 | 🍐 | 12 | 211 | 302 | 88 | 0 | 3051 | weight | 阳山水蜜桃 礼盒 | Yangshan peaches | 软到可以用吸管喝 | Soft and full of juice
192 | ⏰ | 🪴 | 15 | 263 | 305 | 69 | 0 | 940 | look | 复古静音闹钟 带夜灯 | Silent alarm clock | 夜里没有滴答声 | No ticking at night
193 | 🧴 | 🌹 | 0 | 271 | 307 | 159 | 0 | 1733 | pack | 玫瑰保湿身体乳 400 毫升 | Rose body lotion | 吸收快，不黏腻 | Absorbed in a moment
194 | 🔦 | ⛺ | 11 | 292 | 308 | 99 | 0 | 1420 | colour | 强光充电手电 防水 | Waterproof torch | 一次充电亮一整夜 | One charge lasts all night
195 | 🦀 | 🍋 | 12 | 213 | 0 | 298 | 0 | 866 | only | 鲜活大闸蟹 八只装 | Eight hairy crabs | 配蟹醋和姜茶 | With vinegar and tea
196 | 🖱️ | 💻 | 13 | 233 | 0 | 119 | 0 | 2675 | colour | 无线静音鼠标 可充电 | Quiet mouse | 同时连接三台设备 | Pairs with three devices
`,
}

/**
 * The position in the built list decides the start, so a row added in the middle shifts the sales
 * of the goods after it, while one added at the end leaves them alone. Thirty articles share
 * twelve starts: the first six offsets serve three articles each, the others two. At the opening
 * hour 841 with -10 has sold for 10 of its 48 hours, and 842 with -46 has two hours left. 843 with
 * 2 is still to come, and 845 with -52 is in the six hours in which a sale shows as ended.
 */
export const flashSaleGoods: GoodsTable = {
  source: 'flash_sale',
  extras: {
    841: { offer: 32.9 },
    842: { offer: 29.9 },
    843: { offer: 35.9 },
    844: { offer: 24.9 },
    845: { offer: 22.8 },
    846: { offer: 85 },
    847: { offer: 109 },
    848: { offer: 26.9 },
    849: { offer: 45 },
    850: { offer: 31.9 },
    851: { offer: 19.9 },
    852: { offer: 52 },
    853: { offer: 179 },
    854: { offer: 129 },
    855: { offer: 499 },
    856: { offer: 999 },
    857: { offer: 649 },
    858: { offer: 279 },
    859: { offer: 199 },
    860: { offer: 49 },
    861: { offer: 26 },
    862: { offer: 89 },
    863: { offer: 129 },
    864: { offer: 35 },
    865: { offer: 299 },
    866: { offer: 79 },
    867: { offer: 29 },
    868: { offer: 25.9 },
    869: { offer: 36 },
    870: { offer: 18.8 },
  },
  rows: `
841 | 🍍 | 🥥 | 12 | 211 | 302 | 49.9 | 0 | 186 | weight | 海南金钻凤梨 不用泡盐水 | Golden pineapples | 树上熟，切开就吃 | Ripened on the plant
842 | 🍉 | 🍓 | 12 | 211 | 302 | 45 | 0 | 94 | pack | 麒麟西瓜 皮薄无籽 | Seedless melon | 单果八斤以上 | At least 4 kg each
843 | 🥝 | 🍋 | 12 | 211 | 302 | 59 | 0 | 0 | weight | 蒲江红心猕猴桃 | Red Pujiang kiwis | 到手即食，甜而不酸 | Sweet and ready to eat
844 | 🌽 | 🥕 | 12 | 212 | 302 | 39.9 | 0 | 240 | pack | 东北甜糯玉米 十根 | Sweet corn, ten cobs | 真空锁鲜，蒸十分钟 | Steamed in ten minutes
845 | 🍅 | 🥬 | 12 | 212 | 302 | 36 | 0 | 312 | weight | 普罗旺斯番茄 沙瓤 | Vine tomatoes | 小时候的味道 | They taste as they used to
846 | 🐟 | 🍋 | 12 | 213 | 0 | 128 | 0 | 77 | pack | 深海鳕鱼排 去刺 500 克 | Boneless cod | 独立包装，宝宝也能吃 | Wrapped one by one
847 | 🥩 | 🧂 | 12 | 213 | 0 | 169 | 0 | 131 | pack | 原切西冷牛排 五片 | Five sirloin steaks | 不腌制，不拼接 | Whole cuts, unseasoned
848 | 🍜 | 🥢 | 12 | 216 | 0 | 42 | 0 | 0 | pack | 红烧牛肉面 四人份 | Beef noodle soup | 大块牛肉，五分钟上桌 | Ready in five minutes
849 | 🧀 | 🍞 | 12 | 215 | 0 | 68 | 0 | 58 | pack | 原制切达奶酪 400 克 | Mature cheddar, 400 g | 熟成十二个月 | Aged for twelve months
850 | 🥐 | ☕ | 12 | 215 | 0 | 49 | 0 | 405 | pack | 黄油可颂 十二只 | Butter croissants | 复烤三分钟，层层酥脆 | Crisp in three minutes
851 | 🍠 | 🌰 | 12 | 212 | 302 | 32 | 0 | 0 | weight | 烟薯 25 号 流蜜红薯 | Honey sweet potatoes | 烤着吃最香 | Best from the oven
852 | 🍙 | 🍚 | 12 | 216 | 302 | 79 | 0 | 163 | weight | 盘锦蟹田米 寿司米 | Panjin sushi rice | 凉了也软糯 | Stays soft when cold
853 | 🔊 | 📱 | 13 | 232 | 303 | 269 | 0 | 142 | colour | 便携蓝牙音箱 防水 | Portable speaker | 小身材，低音足 | Small, with a full bass
854 | 🎤 | 🎧 | 13 | 232 | 303 | 199 | 0 | 66 | colour | 无线 K 歌麦克风 | Karaoke microphone | 自带音箱和混响 | With its own speaker
855 | 🖨️ | 💻 | 13 | 233 | 0 | 699 | 0 | 0 | only | 家用彩色打印机 可连手机 | Colour printer | 作业照片都能打 | For school and photos
856 | 🖥️ | ⌨️ | 13 | 233 | 0 | 1299 | 0 | 38 | only | 27 英寸 4K 显示器 | 27-inch 4K monitor | 一根线连接并充电 | One cable for everything
857 | 📹 | 🎒 | 13 | 234 | 303 | 899 | 0 | 51 | colour | 口袋运动相机 防抖 | Action camera | 十米防水 | Waterproof to ten metres
858 | 🎮 | 🕹️ | 13 | 236 | 0 | 399 | 0 | 219 | look | 掌上游戏机 高清屏 | Handheld console | 续航八小时 | Plays for eight hours
859 | 🥘 | 🥕 | 15 | 262 | 305 | 329 | 0 | 88 | look | 珐琅铸铁炖锅 24 厘米 | Cast-iron pot, 24 cm | 电磁炉明火通用 | For every kind of hob
860 | 🌷 | 🪴 | 15 | 264 | 0 | 79 | 0 | 0 | look | 郁金香鲜切花 十枝 | Fresh tulips, ten stems | 花苞发货，能开一周 | In bud, for a whole week
861 | 🌵 | 🪴 | 15 | 264 | 305 | 45 | 0 | 174 | pack | 迷你仙人掌 含陶盆 | Cactus in a clay pot | 一个月浇一次水 | Water it once a month
862 | 🏮 | 🕯️ | 15 | 265 | 305 | 139 | 0 | 47 | only | 手工纸艺吊灯 暖光 | Paper lamp | 竹骨宣纸，光线柔和 | Soft light, real bamboo
863 | 🍽️ | 🥄 | 15 | 262 | 305 | 199 | 0 | 0 | only | 釉下彩餐具 十六件 | 16-piece dinner set | 可进洗碗机和微波炉 | Safe in the dishwasher
864 | 🧹 | 🪣 | 15 | 263 | 0 | 59 | 0 | 296 | look | 扫把簸箕套装 不粘头发 | Broom and pan set | 可站立，不占地方 | Stands by itself
865 | 🧥 | 🧤 | 14 | 241 | 304 | 499 | 0 | 203 | size | 轻暖羽绒服 90 绒 | Light down jacket | 能收进自己的口袋 | Packs into its own pocket
866 | 👕 | 👖 | 14 | 242 | 304 | 129 | 0 | 358 | size | 珠地棉 Polo 衫 | Cotton polo shirt | 领口久洗不塌 | The collar keeps its shape
867 | 🎀 | 👒 | 14 | 243 | 304 | 49 | 0 | 0 | look | 真丝蝴蝶结发夹 | Silk bow hair clip | 礼盒包装 | Comes in a gift box
868 | 🍩 | ☕ | 0 | 221 | 0 | 39.9 | 0 | 267 | pack | 巧克力甜甜圈 六只 | Six doughnuts | 当天现做 | Made on the day
869 | 🧋 | 🍪 | 0 | 222 | 0 | 55 | 0 | 149 | pack | 黑糖珍珠奶茶 六杯装 | Bubble tea, six cups | 真茶真奶 | Real tea and real milk
870 | 🍿 | 🎬 | 0 | 221 | 0 | 29.9 | 0 | 420 | pack | 焦糖爆米花 大桶 | Caramel popcorn | 颗颗裹糖 | Every piece is coated
`,
}
