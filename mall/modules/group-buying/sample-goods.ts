import type { GoodsTable } from '../../catalogue/sample-goods'

export const groupGoods: GoodsTable = {
  source: 'pintuan',
  extras: {
    171: { offer: 599 },
    172: { offer: 19.9 },
    173: { offer: 49 },
    174: { offer: 139 },
  },
  rows: `
171 | 📷 | 🎒 | 13 | 234 | 303 | 799 | 0 | 522 | look | 拍立得相机 送相纸 20 张 | Instant camera with 20 films | 两人成团，立省两百 | Two buy together and save 200
172 | 🍋 | 🍵 | 12 | 211 | 302 | 29.9 | 0 | 7730 | weight | 安岳黄柠檬 皮薄多汁 | Anyue lemons, thin-skinned | 三人团价 | A price for groups of three
173 | 🧦 | 👟 | 14 | 243 | 304 | 69 | 0 | 3302 | look | 精梳棉中筒袜 十双 | Combed cotton socks, ten pairs | 一年四季都能穿 | For every season
174 | 🧸 | 🎈 | 16 | 282 | 306 | 189 | 0 | 871 | look | 一米二大熊 生日礼物 | Bear of 1.2 m for birthdays | 两人成团 | For two who buy together
`,
}
