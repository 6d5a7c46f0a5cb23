import type { GoodsTable } from '../../catalogue/sample-goods'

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
171 | 📷 | 🎒 | 13 | 234 | 303 | 799 | 0 | 522 | look | 拍立得相机 送相纸 20 张 | Instant camera with 20 films | 两人成团，立省两百 | Two buy together and save 200
172 | 🍋 | 🍵 | 12 | 211 | 302 | 29.9 | 0 | 7730 | weight | 安岳黄柠檬 皮薄多汁 | Anyue lemons, thin-skinned | 三人团价 | A price for groups of three
173 | 🧦 | 👟 | 14 | 243 | 304 | 69 | 0 | 3302 | look | 精梳棉中筒袜 十双 | Combed cotton socks, ten pairs | 一年四季都能穿 | For every season
174 | 🧸 | 🎈 | 16 | 282 | 306 | 189 | 0 | 871 | look | 一米二大熊 生日礼物 | Bear of 1.2 m for birthdays | 两人成团 | For two who buy together
1701 | 🍐 | 🧺 | 12 | 211 | 302 | 59.9 | 0 | 5284 | weight | 库尔勒香梨 皮薄汁多 | Korla pears | 当天摘，当天发 | Picked and sent the same day
1702 | 🫐 | 🥣 | 12 | 211 | 302 | 129 | 0 | 3671 | pack | 云南蓝莓 大果八盒 | Blueberries, eight tubs | 冷链到家，坏果包赔 | Delivered chilled
1703 | 🥑 | 🍞 | 12 | 211 | 302 | 45 | 0 | 6120 | pack | 即食牛油果 六个 | Ripe avocados, six | 到手就能吃 | Ready to eat
1704 | 🍈 | 🍹 | 12 | 211 | 302 | 39.9 | 0 | 2948 | only | 西州蜜瓜 两个装 | Honey melons, two | 脆甜多汁 | Crisp and juicy
1705 | 🥕 | 🥦 | 12 | 212 | 302 | 36.8 | 0 | 4415 | weight | 沙地水果胡萝卜 | Sweet carrots | 带泥发货，生吃也甜 | Good to eat raw
1706 | 🥦 | 🥗 | 12 | 212 | 302 | 32 | 0 | 1873 | pack | 有机西兰花 四颗 | Organic broccoli | 清晨采收，加冰发货 | Cut at dawn, sent on ice
1707 | 🦞 | 🍋 | 12 | 213 | 0 | 268 | 0 | 946 | pack | 鲜活波士顿龙虾 两只 | Live lobsters, two | 每只一斤以上 | At least 500 g each
1708 | 🍗 | 🧂 | 0 | 213 | 0 | 159 | 0 | 2207 | pack | 散养鸡琵琶腿 六斤 | Drumsticks, 3 kg | 散养一百二十天 | From free-range hens
1709 | 🍤 | 🍋 | 0 | 213 | 0 | 89 | 0 | 1530 | pack | 去壳大虾仁 两斤 | Peeled prawns, 1 kg | 单冻无冰衣 | Frozen one by one
1710 | 🥖 | ☕ | 0 | 215 | 0 | 42 | 0 | 3389 | pack | 全麦小法棍 十二根 | Baguettes, twelve | 烤三分钟就是早餐 | Crisp in three minutes
1711 | 🧈 | 🍞 | 0 | 215 | 0 | 58 | 0 | 1164 | pack | 草饲淡味黄油 两块 | Butter, two blocks | 烘焙煎牛排都合适 | From grass-fed cows
1712 | 🥛 | 🥣 | 0 | 215 | 0 | 69.9 | 0 | 8852 | pack | 高钙纯牛奶 二十四盒 | Whole milk, 24 cartons | 每盒 250 毫升 | 250 ml each
1713 | 🥨 | 🧃 | 0 | 221 | 0 | 19.9 | 0 | 6731 | pack | 海盐碱水脆饼 大桶装 | Sea salt pretzels | 非油炸，追剧必备 | Baked, in a big tub
1714 | 🥮 | 🍵 | 0 | 221 | 0 | 88 | 0 | 1902 | pack | 流心蛋黄酥 十二枚 | Egg yolk pastries, twelve | 现烤现发 | Baked to order
1715 | ☕ | 🍪 | 0 | 222 | 0 | 79 | 0 | 2764 | pack | 云南挂耳咖啡 三十包 | Yunnan drip coffee, 30 bags | 中度烘焙，坚果香 | Medium roast, nutty
1716 | 🍫 | 🎀 | 0 | 224 | 0 | 65 | 0 | 1488 | pack | 黑巧克力礼盒 | Dark chocolate gift box | 可可含量 72% | 72% cocoa
1717 | 🥜 | 🌰 | 12 | 225 | 302 | 99 | 0 | 4093 | pack | 每日坚果 三十袋 | Mixed nuts, 30 bags | 七种果仁，一天一袋 | Seven kinds, a bag a day
1718 | 🎙️ | 🎵 | 13 | 232 | 303 | 249 | 0 | 1317 | colour | 听海桌面录音麦克风 | Tinghai desk microphone | 即插即用，人声清晰 | Plug in and record
1719 | 💾 | 💻 | 13 | 233 | 303 | 329 | 0 | 806 | colour | 移动固态硬盘 1TB | Portable drive, 1 TB | 手机电脑都能用 | For phone and computer
1720 | 🔋 | 🔌 | 13 | 237 | 303 | 129 | 0 | 3540 | colour | 快充移动电源 两万毫安 | Power bank, 20,000 mAh | 自带线，可上飞机 | Cable built in
1721 | 👗 | 👒 | 14 | 241 | 304 | 259 | 0 | 1126 | size | 亚麻收腰连衣裙 | Linen dress with a belt | 透气不闷，有口袋 | Airy, with pockets
1722 | 👕 | 🧢 | 14 | 242 | 304 | 119 | 0 | 4871 | size | 重磅纯棉 T 恤 三件 | Heavy cotton T-shirts, three | 久洗不变形 | They keep their shape
1723 | 🩳 | 🧦 | 14 | 244 | 304 | 89 | 0 | 2035 | size | 莫代尔家居短裤 两条 | Modal shorts, two pairs | 轻软贴身 | Soft and light
1724 | 🍳 | 🥚 | 15 | 262 | 305 | 199 | 0 | 2618 | only | 麦饭石不粘煎锅 28 厘米 | Non-stick pan, 28 cm | 少油少烟，各种灶通用 | For every kind of hob
1725 | 🧻 | 🧺 | 0 | 263 | 0 | 59.9 | 0 | 9406 | pack | 原木卷纸 二十七卷 | Toilet paper, 27 rolls | 四层加厚，整箱装 | Four-ply, by the box
1726 | 🧼 | 🫧 | 0 | 263 | 307 | 49.9 | 0 | 5177 | pack | 植物洗衣皂 十块 | Laundry soap, ten bars | 温和不伤手 | Gentle on hands
1727 | 🌻 | 🌷 | 15 | 264 | 305 | 69 | 0 | 1759 | pack | 昆明向日葵 十枝 | Sunflowers, ten stems | 基地直发，附保鲜剂 | Straight from the field
1728 | 🧺 | 🧦 | 15 | 267 | 305 | 79 | 0 | 1283 | look | 手编收纳篮 三件套 | Woven baskets, set of three | 大中小，叠起来不占地 | They nest when empty
1729 | 🍼 | 🧸 | 16 | 281 | 306 | 139 | 0 | 1642 | look | 宽口防胀气奶瓶 两只 | Anti-colic bottles, two | 耐摔，好清洗 | Sturdy and easy to clean
1730 | 🤖 | 🧸 | 16 | 282 | 306 | 169 | 0 | 978 | look | 会跳舞的遥控机器人 | Dancing robot | 三岁以上 | From three years
1731 | 🧩 | 🎲 | 16 | 283 | 306 | 79 | 0 | 1405 | look | 儿童进阶拼图 六盒 | Jigsaw puzzles, six boxes | 从十二片到一百片 | From 12 to 100 pieces
1732 | 🪁 | 🌤️ | 16 | 284 | 306 | 59 | 0 | 733 | look | 微风易飞风筝 含线轮 | Kite with reel | 一点风就能起飞 | Flies in a light breeze
`,
}
