import type { LiveRoomRow, WxLiveRoom } from '@/records/live'
import type { PageCounter } from '@/records/page-builder'
import type { Catalogue } from '../../catalogue/catalogue'
import { leastPrice } from '../../catalogue/goods-records'
import { limited } from '../../composed/lists'
import type { Context } from '../../context'
import type { Call } from '../../core/mall'
import { yuan } from '../../core/money'
import { dayText, paged, picture } from '../../core/wire'
import { SHOE_FILM } from '../../media/films'
import { facePicture, goodsPicture } from '../../media/pictures'
import { liveHome, miniLiveHome } from './composed-pages'
import { liveCategories, rooms, type SampleRoom } from './sample-rooms'

const DAY = 24 * 3600_000

export function liveRoutes({ mall, catalogue, pages }: Context): void {
  pages.serve('app.liveplay/diy_page/load_home', liveHome)
  pages.serve('app.wl_diy_page/wl_page/load_home', miniLiveHome)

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
}

function counted<T, R>(call: Call, all: T[], row: (one: T) => R): PageCounter & { live_list: R[] } {
  const page = paged(limited(call, all), call.page())
  return { live_list: page.data.map(row), page: page.current_page, total_page: page.last_page }
}

/** The cover shows the host beside the goods. */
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
