import type { GoodsTable } from '../../catalogue/sample-goods'

export const seckillGoods: GoodsTable = {
  source: 'seckill',
  extras: {
    181: { offer: 129 },
    182: { offer: 59.9 },
    183: { offer: 88 },
    184: { offer: 36.8 },
  },
  rows: `
181 | 🎧 | 🔋 | 13 | 232 | 303 | 299 | 0 | 2120 | colour | 听海 Air 头戴耳机 轻音版 | Tinghai Air headphones | 每天十点开抢 | Every day at ten
182 | 🫖 | 🍵 | 15 | 262 | 305 | 128 | 0 | 890 | look | 珐琅茶壶 1 升 | Enamel teapot, 1 l | 限量两百只 | Two hundred pieces
183 | 🎒 | 🧢 | 11 | 253 | 308 | 199 | 0 | 1310 | look | 轻量徒步背包 30 升 | Light hiking pack, 30 l | 含防雨罩 | With a rain cover
184 | 🍯 | 🍞 | 12 | 221 | 0 | 69 | 0 | 1015 | pack | 洋槐蜜 一斤装 | Acacia honey, 500 g | 不结晶，冲水香 | Stays clear
`,
}
