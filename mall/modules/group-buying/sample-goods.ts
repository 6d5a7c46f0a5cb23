/*
 * Holds the sample goods for group buying as one text table plus a map of group prices. The number
 * that opens a row is the article's id, and the same number is the key of its price in `extras`;
 * the two must be kept in step. The module's seed step has the table built into articles and puts
 * them into the catalogue, after which sample orders are placed for four of them. The table is
 * plain data and is not changed here.
 */
import type { GoodsTable } from '../../catalogue/sample-goods'

/**
 * Each row has fourteen fields parted by bars, so a text must not contain a bar itself, and a
 * field may not be left out without shifting those after it. The last four are the name and the
 * short description, each in Chinese and then in English. The seventh is the ordinary price:
 * article 171 costs 799 there and 599 in `extras`, which is the saving of 200 that its description
 * and the home page slide promise, so change these together. Every offer lies below its row's
 * price. Ids 171 to 174 are used by the sample orders and must stay.
 */
export const groupGoods: GoodsTable = {
  source: 'pintuan',
  extras: {
    171: { offer: 599 },
    172: { offer: 19.9 },
    173: { offer: 49 },
    174: { offer: 139 },
    1701: { offer: 39.9 },
    1702: { offer: 89 },
    1703: { offer: 29.9 },
    1704: { offer: 25.8 },
    1705: { offer: 22.8 },
    1706: { offer: 21.9 },
    1707: { offer: 188 },
    1708: { offer: 109 },
    1709: { offer: 59.9 },
    1710: { offer: 27.9 },
    1711: { offer: 39.9 },
    1712: { offer: 49.9 },
    1713: { offer: 12.9 },
    1714: { offer: 58 },
    1715: { offer: 49.9 },
    1716: { offer: 42.9 },
    1717: { offer: 66 },
    1718: { offer: 179 },
    1719: { offer: 239 },
    1720: { offer: 85 },
    1721: { offer: 179 },
    1722: { offer: 79 },
    1723: { offer: 56 },
    1724: { offer: 129 },
    1725: { offer: 36.9 },
    1726: { offer: 29.9 },
    1727: { offer: 39.9 },
    1728: { offer: 49 },
    1729: { offer: 95 },
    1730: { offer: 109 },
    1731: { offer: 49.9 },
    1732: { offer: 35 },
  },
  rows: `
171 | 📷 | 🎒 | 13 | 234 | 303 | 799 | 0 | 522 | look | 拍立得相机 送相纸 20 张 | Film camera | 两人成团，立省两百 | Instant, with 20 films
172 | 🍋 | 🍵 | 12 | 211 | 302 | 29.9 | 0 | 7730 | weight | 安岳黄柠檬 皮薄多汁 | Lemons | 三人团价 | A price for groups of three
173 | 🧦 | 👟 | 14 | 243 | 304 | 69 | 0 | 3302 | look | 精梳棉中筒袜 十双 | Cotton socks | 一年四季都能穿 | Ten pairs for every season
174 | 🧸 | 🎈 | 16 | 282 | 306 | 189 | 0 | 871 | look | 一米二大熊 生日礼物 | Giant bear | 两人成团 | For two who buy together
1701 | 🍐 | 🧺 | 12 | 211 | 302 | 59.9 | 0 | 5284 | weight | 库尔勒香梨 皮薄汁多 | Korla pears | 当天摘，当天发 | Picked and sent today
1702 | 🫐 | 🥣 | 12 | 211 | 302 | 129 | 0 | 3671 | pack | 云南蓝莓 大果八盒 | Blueberries | 冷链到家，坏果包赔 | Eight tubs, kept cold
1703 | 🥑 | 🍞 | 12 | 211 | 302 | 45 | 0 | 6120 | pack | 即食牛油果 六个 | Avocados | 到手就能吃 | Six, ready to eat
1704 | 🍈 | 🍹 | 12 | 211 | 302 | 39.9 | 0 | 2948 | only | 西州蜜瓜 两个装 | Melons | 脆甜多汁 | Two, crisp and juicy
1705 | 🥕 | 🥦 | 12 | 212 | 302 | 36.8 | 0 | 4415 | weight | 沙地水果胡萝卜 | Carrots | 带泥发货，生吃也甜 | Sweet, good to eat raw
1706 | 🥦 | 🥗 | 12 | 212 | 302 | 32 | 0 | 1873 | pack | 有机西兰花 四颗 | Broccoli | 清晨采收，加冰发货 | Organic, sent on ice
1707 | 🦞 | 🍋 | 12 | 213 | 0 | 268 | 0 | 946 | pack | 鲜活波士顿龙虾 两只 | Lobsters | 每只一斤以上 | Two of at least 500 g
1708 | 🍗 | 🧂 | 0 | 213 | 0 | 159 | 0 | 2207 | pack | 散养鸡琵琶腿 六斤 | Drumsticks | 散养一百二十天 | 3 kg, free-range
1709 | 🍤 | 🍋 | 0 | 213 | 0 | 89 | 0 | 1530 | pack | 去壳大虾仁 两斤 | Prawns | 单冻无冰衣 | 1 kg, peeled and frozen
1710 | 🥖 | ☕ | 0 | 215 | 0 | 42 | 0 | 3389 | pack | 全麦小法棍 十二根 | Baguettes | 烤三分钟就是早餐 | Twelve, crisp in no time
1711 | 🧈 | 🍞 | 0 | 215 | 0 | 58 | 0 | 1164 | pack | 草饲淡味黄油 两块 | Butter | 烘焙煎牛排都合适 | Two, from grass-fed cows
1712 | 🥛 | 🥣 | 0 | 215 | 0 | 69.9 | 0 | 8852 | pack | 高钙纯牛奶 二十四盒 | Whole milk | 每盒 250 毫升 | 24 cartons of 250 ml
1713 | 🥨 | 🧃 | 0 | 221 | 0 | 19.9 | 0 | 6731 | pack | 海盐碱水脆饼 大桶装 | Pretzels | 非油炸，追剧必备 | Sea salt, in a big tub
1714 | 🥮 | 🍵 | 0 | 221 | 0 | 88 | 0 | 1902 | pack | 流心蛋黄酥 十二枚 | Egg pastries | 现烤现发 | Twelve, baked to order
1715 | ☕ | 🍪 | 0 | 222 | 0 | 79 | 0 | 2764 | pack | 云南挂耳咖啡 三十包 | Drip coffee | 中度烘焙，坚果香 | 30 bags, medium roast
1716 | 🍫 | 🎀 | 0 | 224 | 0 | 65 | 0 | 1488 | pack | 黑巧克力礼盒 | Chocolate | 可可含量 72% | Gift box, 72% cocoa
1717 | 🥜 | 🌰 | 12 | 225 | 302 | 99 | 0 | 4093 | pack | 每日坚果 三十袋 | Mixed nuts | 七种果仁，一天一袋 | Seven kinds, a bag a day
1718 | 🎙️ | 🎵 | 13 | 232 | 303 | 249 | 0 | 1317 | colour | 听海桌面录音麦克风 | Microphone | 即插即用，人声清晰 | For the desk, plug it in
1719 | 💾 | 💻 | 13 | 233 | 303 | 329 | 0 | 806 | colour | 移动固态硬盘 1TB | 1 TB drive | 手机电脑都能用 | For phone and computer
1720 | 🔋 | 🔌 | 13 | 237 | 303 | 129 | 0 | 3540 | colour | 快充移动电源 两万毫安 | Power bank | 自带线，可上飞机 | Fast, cable built in
1721 | 👗 | 👒 | 14 | 241 | 304 | 259 | 0 | 1126 | size | 亚麻收腰连衣裙 | Linen dress | 透气不闷，有口袋 | With a belt and pockets
1722 | 👕 | 🧢 | 14 | 242 | 304 | 119 | 0 | 4871 | size | 重磅纯棉 T 恤 三件 | T-shirts | 久洗不变形 | Three, in heavy cotton
1723 | 🩳 | 🧦 | 14 | 244 | 304 | 89 | 0 | 2035 | size | 莫代尔家居短裤 两条 | Shorts | 轻软贴身 | Two, soft and light
1724 | 🍳 | 🥚 | 15 | 262 | 305 | 199 | 0 | 2618 | only | 麦饭石不粘煎锅 28 厘米 | Frying pan | 少油少烟，各种灶通用 | 28 cm, for every hob
1725 | 🧻 | 🧺 | 0 | 263 | 0 | 59.9 | 0 | 9406 | pack | 原木卷纸 二十七卷 | Toilet paper | 四层加厚，整箱装 | 27 rolls, four-ply
1726 | 🧼 | 🫧 | 0 | 263 | 307 | 49.9 | 0 | 5177 | pack | 植物洗衣皂 十块 | Soap | 温和不伤手 | Ten bars for laundry
1727 | 🌻 | 🌷 | 15 | 264 | 305 | 69 | 0 | 1759 | pack | 昆明向日葵 十枝 | Sunflowers | 基地直发，附保鲜剂 | Ten, straight from the field
1728 | 🧺 | 🧦 | 15 | 267 | 305 | 79 | 0 | 1283 | look | 手编收纳篮 三件套 | Baskets | 大中小，叠起来不占地 | Three that nest
1729 | 🍼 | 🧸 | 16 | 281 | 306 | 139 | 0 | 1642 | look | 宽口防胀气奶瓶 两只 | Baby bottles | 耐摔，好清洗 | Two, easy to clean
1730 | 🤖 | 🧸 | 16 | 282 | 306 | 169 | 0 | 978 | look | 会跳舞的遥控机器人 | Toy robot | 三岁以上 | It dances, from age three
1731 | 🧩 | 🎲 | 16 | 283 | 306 | 79 | 0 | 1405 | look | 儿童进阶拼图 六盒 | Puzzles | 从十二片到一百片 | Six, of 12 to 100 pieces
1732 | 🪁 | 🌤️ | 16 | 284 | 306 | 59 | 0 | 733 | look | 微风易飞风筝 含线轮 | Kite with reel | 一点风就能起飞 | Flies in a light breeze
`,
}
