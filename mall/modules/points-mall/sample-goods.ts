import type { GoodsTable } from '../../catalogue/sample-goods'

/** The price in a row is the cash part, which is paid besides the points. */
export const pointsGoods: GoodsTable = {
  source: 'score',
  extras: {
    801: { score: 180 },
    802: { score: 260 },
    803: { score: 120 },
    804: { score: 200 },
    805: { score: 150 },
    806: { score: 320 },
    807: { score: 800 },
    808: { score: 350 },
    809: { score: 1500, soldOut: ['1'] },
    810: { score: 900 },
    811: { score: 500 },
    812: { score: 6800 },
    813: { score: 600 },
    814: { score: 300 },
    815: { score: 60 },
    816: { score: 240 },
    817: { score: 420 },
    818: { score: 1000 },
    819: { score: 280 },
    820: { score: 360 },
    821: { score: 480 },
    822: { score: 1200 },
    823: { score: 220 },
    824: { score: 400, absent: ['2.3'] },
    825: { score: 540 },
    826: { score: 160 },
    827: { score: 90 },
    828: { score: 1000, type: 'virtual' },
    829: { score: 500, type: 'virtual' },
    830: { score: 300, type: 'service' },
    831: { score: 380 },
    832: { score: 700, type: 'service' },
  },
  rows: `
801 | 🍪 | 🥛 | 12 | 221 | 302 | 0 | 0 | 4210 | pack | 黄油曲奇 铁盒装 | Butter cookies in a tin | 新西兰黄油，当周烘焙 | Baked this week
802 | 🍵 | 🫖 | 12 | 222 | 302 | 19.9 | 0 | 1876 | pack | 明前龙井茶 小罐 50g | Early Longjing tea | 杭州产区，豆香清甜 | Sweet and nutty, 50 g
803 | 🧃 | 🍓 | 12 | 223 | 302 | 0 | 0 | 3058 | only | 鲜榨草莓汁 六盒 | Strawberry juice | 不加糖，不加水 | Strawberries, no sugar
804 | 🍫 | 🎁 | 0 | 224 | 302 | 9.9 | 0 | 2644 | pack | 黑巧克力礼盒 十二片 | Dark chocolate box | 可可含量 72% | Twelve pieces, 72% cocoa
805 | 🥜 | 🌰 | 12 | 225 | 302 | 0 | 0 | 5120 | pack | 每日坚果 七日装 | Mixed nuts for a week | 六种坚果果干，独立小袋 | In seven daily bags
806 | ☕ | 🥐 | 0 | 222 | 302 | 0 | 0 | 1932 | only | 挂耳咖啡 十包 | Drip coffee, ten bags | 云南日晒豆，中度烘焙 | Sun-dried Yunnan beans
807 | 🎧 | 📱 | 13 | 232 | 303 | 129 | 0 | 968 | colour | 轻量降噪耳机 | Light headphones | 续航 40 小时，可折叠 | They fold and last long
808 | 🖱️ | 💻 | 13 | 233 | 303 | 29 | 0 | 1407 | colour | 静音无线鼠标 | Silent wireless mouse | 一节电池用一年 | A year on one battery
809 | ⌚ | 👟 | 13 | 235 | 303 | 199 | 0 | 312 | colour | 运动手表 心率血氧 | Sports watch | 五十米防水 | Waterproof to 50 metres
810 | 🎮 | 🕹️ | 13 | 236 | 303 | 59 | 0 | 655 | look | 无线游戏手柄 | Game controller | 手机、电脑、电视都能连 | For phone and TV
811 | 🔋 | 🔌 | 13 | 237 | 303 | 39 | 0 | 2290 | colour | 口袋充电宝 10000mAh | Pocket power bank | 自带充电线，可上飞机 | With its own cable
812 | 📻 | 🎵 | 13 | 232 | 303 | 0 | 0 | 46 | look | 复古蓝牙音箱 | Retro speaker | 胡桃木外壳，带收音机 | Walnut case, with a radio
813 | 🪑 | 🪴 | 15 | 261 | 305 | 49 | 0 | 438 | only | 榉木小靠椅 | Small beech chair | 榫卯结构，免安装 | Comes assembled
814 | 🍳 | 🥚 | 15 | 262 | 305 | 25 | 0 | 1765 | only | 不粘小煎锅 20cm | Non-stick pan, 20 cm | 一人份早餐刚刚好 | Right for one breakfast
815 | 🧽 | 🧼 | 15 | 263 | 305 | 0 | 0 | 8841 | pack | 木浆洗碗棉 五片 | Five sponges | 不沾油，干得快 | They dry fast
816 | 🪴 | 🌵 | 15 | 264 | 305 | 0 | 0 | 2716 | look | 桌面绿植 带陶盆 | Potted desk plant | 一周浇一次水就好 | Water it once a week
817 | 💡 | 📚 | 15 | 265 | 305 | 0 | 0 | 1203 | only | 暖光小夜灯 | Warm night light | 人来即亮，充电一次用三个月 | Lights up as you pass
818 | 🛏️ | 🧸 | 15 | 266 | 305 | 99 | 0 | 527 | colour | 水洗棉四件套 | Cotton bedding set | 越洗越软 | Softer with every wash
819 | 🧺 | 🧦 | 15 | 267 | 305 | 0 | 0 | 1590 | litres | 手编收纳篮 | Hand-woven basket | 天然蒲草，带提手 | Rush, with handles
820 | 🏀 | 👟 | 11 | 291 | 301 | 35 | 0 | 874 | only | 室外耐磨篮球 7 号 | Outdoor basketball | 送气针和网兜 | With needle and net
821 | 🎒 | ⛺ | 11 | 292 | 308 | 0 | 0 | 1322 | look | 可折叠徒步背包 | Foldable backpack | 收起来只有手掌大 | Packs down to your palm
822 | 👟 | 🧦 | 11 | 293 | 301 | 89 | 0 | 706 | shoe | 入门缓震跑鞋 | Soft running shoes | 五公里日常慢跑 | For an easy 5 km
823 | 🥊 | 💪 | 11 | 293 | 301 | 45 | 0 | 391 | look | 训练拳套 | Training gloves | 透气内衬，护腕加长 | Airy lining, long cuffs
824 | 🎽 | 🩳 | 11 | 293 | 301 | 0 | 0 | 1148 | colour size | 速干运动背心 | Quick-dry vest | 轻到忘了它 | So light that you forget it
825 | 🏸 | 🎾 | 11 | 294 | 301 | 29.9 | 0 | 983 | only | 羽毛球对拍 送三只球 | Badminton set | 周末去公园 | For weekends in the park
826 | 🥽 | 🤿 | 11 | 295 | 301 | 12 | 0 | 1467 | look | 防雾泳镜 | Anti-fog goggles | 不勒眼眶 | Gentle around the eyes
827 | 📓 | ✏️ | 0 | 201 | 305 | 0 | 0 | 6034 | look | 布面手账本 A5 | Clothbound notebook | 可平摊，钢笔不洇 | Lies flat for writing
828 | 💳 | 📱 | 0 | 202 | 308 | 0 | 0 | 9312 | only | 10 元话费礼品卡 | ¥10 phone credit | 直接充入账号绑定的手机号 | Sent to your number
829 | 📶 | 📱 | 0 | 202 | 308 | 0 | 0 | 7408 | only | 5GB 流量七天包 | 5 GB for a week | 直接充入账号绑定的手机号 | Sent to your number
830 | 🚲 | 🔧 | 11 | 203 | 301 | 19 | 0 | 264 | only | 自行车保养一次 | One bicycle service | 清洗、调刹、上油，到店出示消费券 | Show the coupon in store
831 | 🎨 | 🖌️ | 0 | 205 | 306 | 0 | 0 | 812 | only | 固体水彩 24 色 | Watercolour set | 带自来水笔 | With a water brush
832 | 🎟️ | 🧗 | 11 | 206 | 301 | 0 | 0 | 359 | only | 攀岩体验票 一小时 | An hour of climbing | 含装备和教练，到店出示消费券 | Gear and coach included
`,
}
