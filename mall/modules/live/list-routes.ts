/*
 * Answers the requests behind the two live homes: the page itself, its categories and its rooms. A
 * list request filters the listed rooms, cuts them to a page and only then turns the rooms of that
 * page into rows. The same rooms feed the app and the mini-program, each with its own row and its
 * own status codes.
 */
import { type LiveRoomRow, RoomStatus, type WxLiveRoom } from '@/records/live'
import type { PageCounter } from '@/records/page-builder'
import { limited } from '../../composed/lists'
import type { Context } from '../../context'
import type { Call } from '../../core/mall'
import { paged, picture, timeText } from '../../core/wire'
import { liveHome, miniLiveHome } from './composed-pages'
import type { Live } from './model'
import { liveCategories, type Room } from './rooms'

/** The live homes and the lists of rooms on composed pages. */
export function listRoutes({ mall, pages }: Context, live: Live): void {
  const { anchors, rooms } = live
  pages.serve('app.liveplay/diy_page/load_home', liveHome)
  pages.serve('app.wl_diy_page/wl_page/load_home', miniLiveHome)

  mall.on('app.liveplay/diy_page/category', (call) => ({
    category: liveCategories.map(({ id, name }) => ({ id, name: call.say(name) })),
  }))

  mall.on('app.liveplay/diy_page/live_list', (call) => {
    const { source, cate_id } = call.record('params')
    const fits = (room: Room) => {
      // No category chosen means rooms of all categories. A chosen one is turned into a number
      // first, as the strict comparison would fail on a text.
      if (source === 'category') return !cate_id || room.categoryId === Number(cate_id)
      // Any source but `category` and `myfollow` lets all rooms through. For `myfollow`, an anchor
      // who is not known gives undefined, which drops the room.
      return source !== 'myfollow' || anchors.known(room.anchorId)?.fans.has(call.userId)
    }
    return counted(call, rooms.listed().filter(fits), (room) => ownRoom(call, live, room))
  })

  mall.on('app.wl_diy_page/wl_page/live_list', (call) => {
    const onlyEnded = call.record('params').status === 'ended'
    const found = rooms.listed().filter((room) => !onlyEnded || room.state === 'ended')
    return counted(call, found, (room) => miniRoom(call, live, room))
  })
}

function counted<T, R>(call: Call, all: T[], row: (one: T) => R): PageCounter & { live_list: R[] } {
  // The limit comes before the paging, so `total_page` counts the pages of the shortened list.
  const page = paged(limited(call, all), call.page())
  return { live_list: page.data.map(row), page: page.current_page, total_page: page.last_page }
}

function ownRoom(call: Call, { records }: Live, room: Room): LiveRoomRow {
  // Only the first article is shown. A room without goods has no `goods` key at all, as spreading
  // undefined adds nothing.
  const [goods] = records.roomGoods(call, room)
  return {
    roomid: room.id,
    status: RoomStatus[room.state],
    name: call.say(room.name),
    cover_img: picture(call, room.cover),
    playback_url: picture(call, room.replay),
    ...records.person(call, room.anchorId),
    stat_star_total: room.likes,
    extra_info: '',
    ...(goods && { goods: { image: goods.image, name: goods.name, min_price: String(goods.min_price) } }),
  }
}

/** A room as the mini-program's lists show it. */
export function miniRoom(call: Call, { records }: Live, room: Room): WxLiveRoom {
  // The mini service builds on this row and names its status numbers, so a new number here needs a
  // name there.
  const [goods] = records.roomGoods(call, room)
  const { avatar, username } = records.person(call, room.anchorId)
  return {
    roomid: room.id,
    live_status: { planned: 102, live: 101, ended: 103, closed: 104 }[room.state],
    video_status: room.replay ? 2 : 0,
    video_url: picture(call, room.replay),
    name: call.say(room.name),
    anchor_img: picture(call, room.cover),
    avatar,
    anchor_name: username,
    start_at: timeText(room.begins).slice(0, 16),
    ...(goods && {
      goods: {
        cover_img: goods.image,
        name: goods.name,
        price_type: 1,
        price: String(goods.min_price),
        price2: '',
      },
    }),
  }
}
