import type { RouteConfig } from '@/records/reply'
import type { Mall, Words } from '../core/mall'
import type { Tone } from '../media/drawing'
import { bannerPicture, goodsPicture } from '../media/pictures'
import { picture } from '../core/wire'

interface Place {
  banners: { picture: Words; goods: number }[]
  topics: { name: Words; pictures: { picture: string; goods: number }[] }[]
}

const link = (goodsId: number): RouteConfig => {
  const url = `/pages-other/pages/goods/goods_detail/goods_detail?id=${goodsId}`
  return { type: 'app', route: url, url }
}

const banner = (goods: number, thing: string, tone: Tone, title: Words, text: Words, height = 260) => {
  const look = { things: [thing], tone, height }
  return {
    goods,
    picture: {
      zh: bannerPicture({ ...look, title: title.zh, text: text.zh }),
      en: bannerPicture({ ...look, title: title.en, text: text.en }),
    },
  }
}

const afterPayment: Place = {
  banners: [
    banner(
      111,
      '🥭',
      'green',
      { zh: '下一餐吃什么', en: 'What is for dinner?' },
      { zh: '产地现摘，次日到家', en: 'Picked today, home tomorrow' },
    ),
    banner(
      106,
      '🚲',
      'blue',
      { zh: '骑车去上班', en: 'Cycle to work' },
      { zh: '24 速，一路轻快', en: '24 gears for every hill' },
    ),
  ],
  topics: [
    {
      name: { zh: '给家添点绿', en: 'Green for your home' },
      pictures: [
        { picture: goodsPicture('🪴', { ground: 3 }), goods: 141 },
        { picture: goodsPicture('💐', { ground: 4 }), goods: 142 },
        { picture: goodsPicture('🥬', { ground: 2 }), goods: 116 },
      ],
    },
  ],
}

const onHome: Place = {
  banners: [
    banner(
      112,
      '🍓',
      'red',
      { zh: '周末生鲜节', en: 'Fresh weekend' },
      { zh: '产地直发，满99减20', en: 'From the farm, 20 off 99' },
      360,
    ),
    banner(
      121,
      '🎧',
      'violet',
      { zh: '安静一点', en: 'Some quiet' },
      { zh: '降噪耳机直降', en: 'Headphones for less' },
      360,
    ),
  ],
  topics: afterPayment.topics,
}

/** What stands where in the app, by the `type` that the app asks for. */
const places: Record<string, Place | undefined> = {
  index: onHome,
  common_order_done: afterPayment,
  cash_order_done: afterPayment,
}

/** Banners and topic pictures. */
export function bannerRoutes(mall: Mall): void {
  mall.on('app.index/index/banner_list', (call) => ({
    banner_list: (places[call.text('type')]?.banners ?? []).map((one) => ({
      banner_src: picture(call, call.say(one.picture)),
      route_config: link(one.goods),
    })),
  }))

  mall.on('app.index/index/zt_list', (call) => ({
    zt_template_list: (places[call.text('type')]?.topics ?? []).map(({ name, pictures }) => ({
      name: call.say(name),
      img_data: [
        pictures.map((one) => ({ image: picture(call, one.picture), route_config: link(one.goods) })),
      ],
      max_height_image: [{ ratio: 1 }],
    })),
  }))
}
