/*
 * Turns rooms, people and goods into the shapes that the pages expect. A viewer's record and a
 * room's card share one common head; the first adds what depends on the caller, the second the
 * plan, its times and its goods. Rows of goods likewise grow from one basic row. State is read
 * from the rooms, anchors and hub, and nothing is changed here. Names and texts pass through the
 * call, which picks the language.
 */
import { md5 } from 'js-md5'
import { type LiveGoodsRow, type LiveRoom, type LiveRoomCard, RoomStatus } from '@/records/live'
import type { Article } from '../../catalogue/catalogue'
import { leastPrice, stockOf } from '../../catalogue/goods-records'
import type { Context } from '../../context'
import { type Call, w } from '../../core/mall'
import { yuan } from '../../core/money'
import { flag, picture, seconds, timeText } from '../../core/wire'
import type { Anchors } from './anchors'
import { APP_KEY, type Hub } from './hub'
import { type Room, type Rooms, stateNames } from './rooms'

/**
 * Times that have not come yet are stored as 0 and go out as empty text.
 */
const timeOrNone = (ms: number) => (ms ? timeText(ms) : '')
/** A visitor keeps one chat id for a session, far above those of users. */
const visitorId = (call: Call) => 1e12 + parseInt(md5(call.sessId).slice(0, 8), 16)

/** Rooms, anchors and goods as they go over the wire. */
export class LiveRecords {
  constructor(
    private context: Pick<Context, 'mall' | 'users'>,
    private anchors: Anchors,
    private rooms: Rooms,
    private hub: Hub,
  ) {}

  /**
   * Uses the public name, as this goes to other users. Only the caller's own record in `room`
   * carries the plain name.
   */
  person(call: Call, userId: number): { avatar: string; username: string } {
    const { users } = this.context
    return { avatar: picture(call, users.get(userId).avatar), username: call.say(users.publicName(userId)) }
  }

  /** For the caller, who may be a visitor, a viewer or the anchor. */
  room(call: Call, room: Room): LiveRoom {
    const { userId } = call
    // Visitors have no user id. Eight hex digits of the hash give at most 4,294,967,295, so their
    // ids lie between 1,000,000,000,000 and 1,004,294,967,295. The signature below must be made
    // for this same id.
    const chatId = userId || visitorId(call)
    // A visitor has no entry among the members, so this is 0 for them.
    const mutedSeconds = this.rooms.mutedSeconds(room, userId)
    // Means something only once the live has ended; until then endedAt is 0, and the field below
    // stays empty.
    const lasted = room.endedAt - room.startedAt
    return {
      ...this.head(call, room),
      user_id: room.anchorId,
      liveplay_user: this.person(call, room.anchorId),
      play_user_id: chatId,
      play_user_name: userId ? this.context.users.get(userId).name : call.say(w('游客', 'Visitor')),
      app_key: APP_KEY,
      im_sign: this.hub.sign(chatId),
      room_user: {
        forbid: flag(this.rooms.isRemoved(room, userId)),
        muted: flag(mutedSeconds),
        muted_time: mutedSeconds,
        role: flag(this.rooms.isAdmin(room, userId)),
        star: flag(room.members.get(userId)?.liked),
      },
      is_follow: flag(this.anchors.all.get(room.anchorId)?.fans.has(userId)),
      is_visitor: flag(!userId),
      is_subscribe: flag(room.reminders.has(userId)),
      template_id: 'live_start',
      muted: flag(room.muted),
      goods_total: room.goods.length,
      begin_time_stamp: seconds(room.begins),
      now_time: seconds(this.context.mall.now()),
      live_time_len: room.endedAt ? duration(lasted) : '',
      pay_total: room.sold,
      add_fans_total: room.newFans,
    }
  }

  card(call: Call, room: Room): LiveRoomCard {
    return {
      ...this.head(call, room),
      cate_id: room.categoryId,
      begin_time: timeOrNone(room.begins),
      end_time: timeOrNone(room.ends),
      real_begin_time: timeOrNone(room.startedAt),
      real_end_time: timeOrNone(room.endedAt),
      state_name: call.say(stateNames[room.state]),
      goods_list: this.roomGoods(call, room),
    }
  }

  roomGoods(call: Call, room: Room): LiveGoodsRow[] {
    // Goods that the catalogue no longer has are left out by goodsOf, so this list can be shorter
    // than the goods_total of a viewer's record.
    return this.rooms.goodsOf(room).map((article) => ({
      ...goodsRow(call, article),
      sale_count: article.sold,
      url: this.rooms.goodsLink(room, article),
    }))
  }

  /** Goods of an anchor's shop or of the market. */
  shopGoods(call: Call, article: Article): LiveGoodsRow {
    // Every source but `prorate` is reported as `seller`.
    return {
      ...goodsRow(call, article),
      user_goods_source: article.source === 'prorate' ? 'prorate' : 'seller',
    }
  }

  /**
   * Before the start, the count of watchers also takes in those who asked for a reminder: 3
   * watchers and 12 reminders show as 15. Once the room is live, only watchers count.
   */
  private head(call: Call, room: Room) {
    return {
      id: room.id,
      status: RoomStatus[room.state],
      name: call.say(room.name),
      cover_img: picture(call, room.cover),
      stat_watch_total: room.state === 'planned' ? room.watchers + room.reminders.size : room.watchers,
      stat_star_total: room.likes,
      is_playback: flag(room.replay),
      playback_url: picture(call, room.replay),
    } as const
  }
}

/**
 * The part that all rows of goods share; callers add their own fields. The price is the lowest
 * that the article can be had for.
 */
function goodsRow(call: Call, article: Article): LiveGoodsRow {
  return {
    id: article.id,
    name: call.say(article.name),
    image: picture(call, article.image),
    min_price: yuan(leastPrice(article)),
    quantity: stockOf(article),
  }
}

/** `01:05:09` */
function duration(ms: number): string {
  // 3909 seconds give 1.08 hours, 5.15 minutes and 9 seconds, floored and padded to 01:05:09.
  // Hours do not wrap at 24.
  const all = seconds(ms)
  return [all / 3600, (all / 60) % 60, all % 60]
    .map((part) => String(Math.floor(part)).padStart(2, '0'))
    .join(':')
}
