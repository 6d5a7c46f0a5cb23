/*
 * Turns goods and campaign words into banner and topic pictures, and answers the app's two
 * requests for them. The helpers make one picture path for Chinese and one for English when a set
 * is built; the routes then pick by the caller's language, so one set serves callers of both. Both
 * routes look up the set by the request's `type` while answering, so what the map holds at that
 * moment counts. `strip` stands apart: its composer already has a caller, so it draws a single
 * picture and returns a widget.
 */
import type { RouteConfig } from '@/records/reply'
import type { Mall, Words } from '../core/mall'
import { type PageLink, picture } from '../core/wire'
import type { Tone } from '../media/drawing'
import { bannerPicture, goodsPicture, tilePicture } from '../media/pictures'
import type { Composer } from './composer'

export interface BannerSet {
  /**
   * The words are drawn into the picture, so a banner needs a path for each language.
   */
  banners: { picture: Words; page: PageLink }[]
  /** `ratio` is a picture's height as a multiple of its width; 1 when left out. */
  topics: { name: Words; ratio?: number; pictures: { picture: string | Words; page: PageLink }[] }[]
}

const link = (url: PageLink): RouteConfig => ({ type: 'app', route: url, url })

const goodsPage = (id: number): PageLink => `/pages-other/pages/goods/goods_detail/goods_detail?id=${id}`

const banner = (page: PageLink, thing: string, tone: Tone, title: Words, text: Words, height = 260) => {
  // Both languages share this look, so the two pictures differ only in their words.
  const look = { things: [thing], tone, height }
  return {
    page,
    picture: {
      zh: bannerPicture({ ...look, title: title.zh, text: text.zh }),
      en: bannerPicture({ ...look, title: title.en, text: text.en }),
    },
  }
}

/** A banner at the top of a module's home. */
export function slide(
  page: PageLink,
  things: string[],
  tone: Tone,
  { title, text, button }: { title: Words; text: Words; button?: Words },
) {
  // Without a button, `button?.[lang]` passes undefined on instead of failing.
  const drawn = (lang: keyof Words) =>
    bannerPicture({ things, tone, height: 360, title: title[lang], text: text[lang], button: button?.[lang] })
  return { page, picture: { zh: drawn('zh'), en: drawn('en') } }
}

/** A topic picture with words, for a row of two whose `ratio` is 0.44. */
export function tile(page: PageLink, thing: string, tone: Tone, title: Words, text: Words) {
  const drawn = (lang: keyof Words) => tilePicture(thing, { tone, title: title[lang], text: text[lang] })
  return { page, picture: { zh: drawn('zh'), en: drawn('en') } }
}

/** One wide picture with words on a composed page. */
export function strip(
  write: Composer,
  page: PageLink,
  things: string[],
  tone: Tone,
  words: Record<'title' | 'text', string>,
  top_padding = 0,
) {
  // The height of 200 comes back in `imgscale` below as 750 / 200 = 3.75, so the two have to
  // change together.
  const src = write.picture(bannerPicture({ ...words, things, tone, height: 200 }))
  return write.widget(
    'baseImageBanner',
    { imglist: [{ src, title: words.title, link: write.link(page) }], imgscale: 750 / 200 },
    { x_padding: 12, top_padding, bottom_padding: 10, border_radius: 16 },
  )
}

/**
 * Has to stand above `onHome`, which reads its `topics` while the module loads. Both then hold the
 * same array, so a change to the topics shows in both places.
 */
export const afterPayment: BannerSet = {
  banners: [
    banner(
      goodsPage(111),
      '🥭',
      'green',
      { zh: '下一餐吃什么', en: 'What is for dinner?' },
      { zh: '产地现摘，次日到家', en: 'Picked today, home tomorrow' },
    ),
    banner(
      goodsPage(106),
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
        { picture: goodsPicture('🪴', { ground: 3 }), page: goodsPage(141) },
        { picture: goodsPicture('💐', { ground: 4 }), page: goodsPage(142) },
        { picture: goodsPicture('🥬', { ground: 2 }), page: goodsPage(116) },
      ],
    },
  ],
}

/** Without buttons, which would push the words under the home's header. */
const onHome: BannerSet = {
  banners: [
    slide(goodsPage(112), ['🍓', '🍇'], 'red', {
      title: { zh: '周末生鲜节', en: 'Fresh weekend' },
      text: { zh: '产地直发，满99减20', en: 'From the farm, 20 off 99' },
    }),
    slide(goodsPage(121), ['🎧', '📱'], 'violet', {
      title: { zh: '安静一点', en: 'Some quiet' },
      text: { zh: '降噪耳机直降', en: 'Headphones for less' },
    }),
  ],
  topics: afterPayment.topics,
}

/** Banners and topic pictures, by the `type` that the app asks for. */
export type Banners = Map<string, BannerSet>

/**
 * Each call gives a new map, so adding a `type` to one leaves others alone. The sets inside are
 * shared, though: replace a set instead of changing its arrays.
 */
export const shopBanners = (): Banners =>
  new Map([
    ['index', onHome],
    ['common_order_done', afterPayment],
  ])

export function bannerRoutes(mall: Mall, banners: Banners): void {
  // A `type` without a set gets an empty list, not an error.
  mall.on('app.index/index/banner_list', (call) => ({
    banner_list: (banners.get(call.text('type'))?.banners ?? []).map((one) => ({
      banner_src: picture(call, call.say(one.picture)),
      route_config: link(one.page),
    })),
  }))

  // A picture given as a plain string has no words and serves both languages. `img_data` is a list
  // of rows, and a topic fills just one, so its single `ratio` holds for all its pictures.
  mall.on('app.index/index/zt_list', (call) => ({
    zt_template_list: (banners.get(call.text('type'))?.topics ?? []).map(({ name, pictures, ratio = 1 }) => ({
      name: call.say(name),
      img_data: [
        pictures.map(({ picture: path, page }) => ({
          image: picture(call, typeof path === 'string' ? path : call.say(path)),
          route_config: link(page),
        })),
      ],
      max_height_image: [{ ratio }],
    })),
  }))
}
