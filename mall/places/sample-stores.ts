import type { Stores } from './stores'

export function addStores(stores: Stores): void {
  const hangzhou = [
    [
      11,
      '黄龙店',
      'Huanglong',
      '天目山路 148 号',
      '148 Tianmushan Road',
      30.2712,
      120.1306,
      '👟',
      '09:00:00',
      '21:30:00',
    ],
    [
      11,
      '湖滨店',
      'Hubin',
      '延安路 258 号',
      "258 Yan'an Road",
      30.2535,
      120.1657,
      '⛺',
      '10:00:00',
      '22:00:00',
    ],
    [
      12,
      '文三路店',
      'Wensan Road',
      '文三路 262 号',
      '262 Wensan Road',
      30.2769,
      120.1339,
      '🥭',
      '07:30:00',
      '20:00:00',
    ],
    [
      0,
      '武林店',
      'Wulin',
      '武林广场 1 号',
      '1 Wulin Square',
      30.2741,
      120.1637,
      '🛍️',
      '00:00:00',
      '00:00:00',
    ],
  ] as const
  for (const [
    i,
    [sellerId, zh, en, street, streetEn, lat, lng, thing, opens, closes],
  ] of hangzhou.entries()) {
    stores.add({
      id: 501 + i,
      sellerId,
      lat,
      lng,
      thing,
      opens,
      closes,
      pickup: true,
      phone: `0571-8800-2${500 + i}`,
      name: { zh, en },
      address: { zh: `浙江省杭州市${street}`, en: `${streetEn}, Hangzhou` },
    })
  }
}
