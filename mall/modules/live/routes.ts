import type { PageCounter } from '@/records/page-builder'
import type { LiveRoomRow, WxLiveRoom } from '@/records/live'
import type { PublishPost } from '@/records/publish'
import type { TakeoutStore } from '@/records/takeout'
import type { Catalogue } from '../../catalogue/catalogue'
import type { Call, Mall } from '../../core/mall'
import { SHOE_FILM } from '../../media/films'
import { leastPrice } from '../../catalogue/goods-records'
import { yuan } from '../../core/money'
import { facePicture, goodsPicture, iconPicture, storePicture } from '../../media/pictures'
import {
  channels,
  kitchens,
  liveCategories,
  posts,
  rooms,
  type SampleKitchen,
  type SamplePost,
  type SampleRoom,
} from './sample-rooms'
import { dayText, paged, picture } from '../../core/wire'

const DAY = 24 * 3600_000

/** What composed pages list of live rooms, takeout shops and classifieds. */
export function widgetListRoutes(mall: Mall, catalogue: Catalogue): void {
  mall.on('app.liveplay/diy_page/category', (call) => ({
    category: liveCategories.map(({ id, name }) => ({ id, name: call.say(name) })),
  }))

  mall.on('app.liveplay/diy_page/live_list', (call) => {
    const { source, cate_id } = call.record('params')
    const fits = (room: SampleRoom) => {
      if (source === 'category') return !cate_id || room.cate === Number(cate_id)
      return source !== 'myfollow' || (call.userId > 0 && room.id % 2 === 1)
    }
    return counted(call, rooms.filter(fits), (room) => ownRoom(call, catalogue, room))
  })

  mall.on('app.wl_diy_page/wl_page/live_list', (call) => {
    const onlyOver = call.record('params').status === 'ended'
    const found = rooms.filter((room) => !onlyOver || room.state === 'over')
    return counted(call, found, (room) => miniRoom(call, catalogue, room))
  })

  mall.on('app.to_diy_page/diy_page/takeout_category', (call) => ({
    url: '/takeout/pages/to_seller/store_list/store_list',
    list: channels.map(([id, thing, name]) => ({
      id,
      name: call.say(name),
      image: picture(call, iconPicture(thing)),
    })),
  }))

  mall.on('app.to_diy_page/diy_page/store_list', (call) => {
    const page = paged(limited(call, kitchens), call.page())
    return {
      store_list: page.data.map((kitchen) => takeoutStore(call, kitchen)),
      data: { current_page: page.current_page, total: page.last_page },
    }
  })

  mall.on('app.publish_index/publish_index/index', (call) => {
    const page = paged(posts.slice(0, call.number('limit') || undefined), call.page())
    return {
      page_title: call.say({ zh: '同城信息', en: 'Local posts' }),
      data: { ...page, data: page.data.map((post) => publishPost(call, post)) },
    }
  })
}

const limited = <T>(call: Call, rows: T[]) => rows.slice(0, Number(call.record('params').limit) || undefined)

function counted<T, R>(call: Call, all: T[], row: (one: T) => R): PageCounter & { live_list: R[] } {
  const page = paged(limited(call, all), call.page())
  return { live_list: page.data.map(row), page: page.current_page, total_page: page.last_page }
}

/** The host with what is shown. */
const cover = (call: Call, { id, thing, face }: SampleRoom) =>
  picture(call, goodsPicture(thing, { pose: 'pair', with: face, ground: id % 6 }))

function onSale(call: Call, catalogue: Catalogue, room: SampleRoom) {
  const article = catalogue.article(room.goodsId)
  return (
    article && {
      image: picture(call, article.image),
      name: call.say(article.name),
      price: yuan(leastPrice(article)),
    }
  )
}

function ownRoom(call: Call, catalogue: Catalogue, room: SampleRoom): LiveRoomRow {
  const goods = onSale(call, catalogue, room)
  return {
    roomid: room.id,
    status: { coming: 0, live: 1, over: 2 }[room.state],
    name: call.say(room.name),
    cover_img: cover(call, room),
    playback_url: room.replay ? picture(call, SHOE_FILM) : '',
    avatar: picture(call, facePicture(room.face, room.id % 6)),
    username: room.host,
    stat_star_total: room.likes,
    extra_info: '',
    ...(goods ? { goods: { image: goods.image, name: goods.name, min_price: goods.price } } : {}),
  }
}

function miniRoom(call: Call, catalogue: Catalogue, room: SampleRoom): WxLiveRoom {
  const goods = onSale(call, catalogue, room)
  return {
    roomid: room.id,
    live_status: { coming: 102, live: 101, over: 103 }[room.state],
    video_status: room.replay ? 2 : 0,
    video_url: room.replay ? picture(call, SHOE_FILM) : '',
    name: call.say(room.name),
    anchor_img: cover(call, room),
    avatar: picture(call, facePicture(room.face, room.id % 6)),
    anchor_name: room.host,
    start_at: `${dayText(call.mall.now() + DAY)} 20:00`,
    ...(goods
      ? {
          goods: {
            cover_img: goods.image,
            name: goods.name,
            price_type: 1,
            price: goods.price,
            price2: '',
          },
        }
      : {}),
  }
}

function takeoutStore(call: Call, kitchen: SampleKitchen): TakeoutStore {
  const image = picture(call, storePicture(kitchen.thing, kitchen.tone))
  return {
    seller_id: kitchen.id,
    store_id: kitchen.id * 10 + 1,
    name: call.say(kitchen.name),
    image,
    cover: image,
    comment_score: kitchen.score || '',
    thirty_sales: kitchen.sold,
    distance: kitchen.away < 1000 ? `${kitchen.away}m` : `${(kitchen.away / 1000).toFixed(1)}km`,
    initial_delivery_price: yuan(kitchen.from * 100),
    free_freight: kitchen.freeDelivery ? 1 : 0,
    is_quality_safe: kitchen.safe ? 1 : 0,
    voucher: kitchen.offers.map((offer) => ({ reduce_limit_txt: call.say(offer) })),
    category_name: '',
    area_name: '',
  }
}

function publishPost(call: Call, post: SamplePost): PublishPost {
  return {
    id: post.id,
    title: call.say(post.title),
    user: { avatar: picture(call, facePicture(post.face, post.id % 6)), username: post.writer },
    description: call.say(post.text),
    all_phone: post.phones,
    new_gallery: post.things.map((thing, i) => ({
      sm: picture(call, goodsPicture(thing, { ground: (post.id + i) % 6 })),
      lg: picture(call, goodsPicture(thing, { ground: (post.id + i) % 6, pose: 'near' })),
    })),
  }
}
