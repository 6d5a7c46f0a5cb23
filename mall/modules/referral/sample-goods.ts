/*
 * Holds the sample goods that pay commission as a text table, with one article on each line and
 * its id in the first cell.
 */
import type { GoodsTable } from '../../catalogue/sample-goods'

/**
 * `source` is what makes these goods earn, since `unitCommission` gives 0 for any other. `extras`
 * is keyed by the id in the first cell. An order of type `virtual` settles its commission on
 * payment, while others wait for receipt. The sample orders name 1801, 1802, 1804, 1805, 1807 and
 * 1808, so keep those ids in step with them.
 */
export const referralGoods: GoodsTable = {
  source: 'prorate',
  extras: { 1811: { type: 'virtual' }, 1812: { type: 'service' } },
  rows: `
1801 | 🍑 | 🍃 | 12 | 211 | 302 | 68 | 0 | 4210 | only | 阳山水蜜桃 八枚礼盒 | Ripe peaches | 软糯多汁，插管能吸 | Soft and full of juice
1802 | 🍒 | 🎁 | 12 | 211 | 302 | 129 | 0 | 2876 | weight | 大连美早樱桃 果径 30 毫米 | Dalian cherries | 清晨采摘，冷链到家 | Picked at dawn, kept cold
1803 | 🥝 | 🍋 | 12 | 211 | 302 | 39.9 | 0 | 6530 | weight | 蒲江红心猕猴桃 即食 | Red-heart kiwis | 到手就能吃 | Ripe when they arrive
1804 | 🎤 | 🎶 | 13 | 232 | 303 | 199 | 0 | 1342 | look | 无线 K 歌麦克风 自带音箱 | Karaoke microphone | 在家也能开演唱会 | A concert at home
1805 | ⌨️ | 🖱️ | 13 | 237 | 303 | 329 | 0 | 918 | colour | 三模机械键盘 静音轴 | Quiet keyboard | 一次充电用一个月 | A month on one charge
1806 | 🧤 | 🧣 | 14 | 243 | 304 | 59 | 0 | 3105 | look | 羊毛触屏手套 加绒 | Touch screen gloves | 不摘手套也能回消息 | Wool, with a warm lining
1807 | 👢 | 🧦 | 14 | 251 | 304 | 459 | 0 | 640 | shoe | 头层牛皮短靴 软底 | Leather ankle boots | 走一天也不累 | Comfortable all day
1808 | 🛹 | 🧢 | 11 | 292 | 301 | 239 | 0 | 785 | look | 七层枫木双翘滑板 | Maple skateboard | 新手也站得稳 | Steady for beginners
1809 | 🥏 | 🎽 | 11 | 291 | 301 | 45 | 0 | 2260 | pack | 175 克比赛飞盘 | 175 g flying disc | 飞得直，接得稳 | Straight and easy to catch
1810 | 🪀 | 🎈 | 16 | 282 | 306 | 35 | 0 | 1570 | look | 合金悠悠球 入门款 | Metal yo-yo | 附教学卡和备用绳 | With spare strings
1811 | 🎬 | 🍿 | 16 | 282 | 0 | 88 | 0 | 5120 | only | 亲子电影通兑券 | Family film ticket | 付款后立即发码 | The code comes at once
1812 | 👟 | 🧽 | 11 | 251 | 0 | 49 | 0 | 430 | only | 运动鞋到店精洗 | Trainer cleaning | 三天可取 | Ready in three days
`,
}
