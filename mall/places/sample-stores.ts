/*
 * Fills the given store collection from a fixed text table, one store to a line. The position of a
 * line sets the store's id and the end of its phone number, so new lines belong at the end: one
 * put in the middle would renumber the stores after it.
 */
import { w } from '../core/mall'
import type { Tone } from '../media/drawing'
import type { Stores } from './stores'

/** seller | region | latitude | longitude | picture | colour | opens | closes | state | name | name | street | street */
const table = `
11 | 330106 | 30.2712 | 120.1306 | 👟 | blue | 09:00 | 21:30 | pickup | 黄龙店 | Huanglong | 天目山路 148 号 | 148 Tianmushan Road
11 | 330102 | 30.2535 | 120.1657 | ⛺ | green | 10:00 | 22:00 | pickup | 湖滨店 | Hubin | 延安路 258 号 | 258 Yan'an Road
12 | 330106 | 30.2769 | 120.1339 | 🥭 | orange | 07:30 | 20:00 | pickup | 文三路店 | Wensan Road | 文三路 262 号 | 262 Wensan Road
0 | 330105 | 30.2741 | 120.1637 | 🛍️ | red | 00:00 | 00:00 | pickup | 武林店 | Wulin | 武林广场 1 号 | 1 Wulin Square
11 | 330108 | 30.2084 | 120.2119 | 🚲 | violet | 09:30 | 00:00 | open | 滨江店 | Binjiang | 江南大道 228 号 | 228 Jiangnan Avenue
11 | 310101 | 31.2362 | 121.4791 | 🎒 | blue | 10:00 | 22:00 | pickup | 南京东路店 | East Nanjing Road | 南京东路 300 号 | 300 East Nanjing Road
11 | 330110 | 30.2791 | 120.0262 | 🏸 | green | 10:00 | 21:00 | closed | 未来城店 | Future City | 文一西路 998 号 | 998 West Wenyi Road
`

export function addStores(stores: Stores): void {
  for (const [i, line] of table.trim().split('\n').entries()) {
    const [seller, region, lat, lng, thing = '', tone, opens = '', closes = '', state, ...words] =
      line.split(' | ')
    const [zh = '', en = '', street = '', streetEn = ''] = words
    // Only regions that start with 31 count as Shanghai; any other row is given Hangzhou. Region
    // 310101 yields the address "300 East Nanjing Road, Shanghai", while the Chinese one puts the
    // city first.
    const city = region!.startsWith('31') ? w('上海市', 'Shanghai') : w('浙江省杭州市', 'Hangzhou')
    // The first line becomes store 501. The state "open" sets neither pickup nor closed, and the
    // colour is cast without a check, so it must be spelt as a Tone.
    stores.add({
      id: 501 + i,
      sellerId: Number(seller),
      regionId: Number(region),
      lat: Number(lat),
      lng: Number(lng),
      thing,
      tone: tone as Tone,
      opens,
      closes,
      pickup: state === 'pickup',
      closed: state === 'closed',
      phone: `0571-8800-2${500 + i}`,
      name: w(zh, en),
      street: w(street, streetEn),
      address: w(city.zh + street, `${streetEn}, ${city.en}`),
    })
  }
}
