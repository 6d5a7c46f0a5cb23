import type { PageCounter } from './page-builder'
import type { Amount, Flag, Id } from './reply'

/** The values of a room's `status`. */
export const RoomStatus = { planned: 0, live: 1, ended: 2, closed: 3 } as const

/** A room as its viewers and its anchor's console get it. */
export interface LiveRoom {
  /** As text, it is also the id of the room's chat group. */
  id: Id
  /** See `RoomStatus`. */
  status: number | string
  name: string
  cover_img: string
  /** The anchor, also in the chat. */
  user_id: Id
  liveplay_user?: { avatar: string; username: string }
  /** Who the present user is in the chat; `user_id` for the anchor. */
  play_user_id: Id
  play_user_name: string
  /** The messaging service's application id, and the signature that signs `play_user_id` in there. */
  app_key: Id
  im_sign: string
  /** The present user in this room. */
  room_user?: {
    /** Removed from the room. */
    forbid: Flag
    muted: Flag
    /** Seconds of the mute that are left. */
    muted_time: Amount
    /** 1 for an admin of the room. */
    role: number | string
    /** Has liked the room. */
    star: Flag
  }
  is_follow: Flag
  is_visitor: Flag
  /** Has booked a reminder of the start. */
  is_subscribe: Flag
  template_id: string
  /** The whole room is muted. */
  muted: Flag
  goods_total: Amount
  stat_watch_total: Amount
  stat_star_total: Amount
  /** The planned start and the server's time, in seconds. */
  begin_time_stamp: Amount
  now_time: Amount
  is_playback: Flag
  playback_url: string
  /** How long the live lasted, in the server's words. */
  live_time_len: string
  /** Goods sold and fans won during the live. */
  pay_total: Amount
  add_fans_total: Amount
}

/** Goods of a room or of an anchor's shop. */
export interface LiveGoodsRow {
  id: Id
  name: string
  image: string
  min_price: Amount
  /** The stock. */
  quantity?: Amount
  sale_count?: Amount
  /** In a room: the page of the goods, which credits the anchor with the sale. */
  url?: string
  /** In a shop: "prorate" for referral goods. */
  user_goods_source?: string
}

/** A room in the lists and forms of an anchor. Times are texts, and empty until they have come. */
export interface LiveRoomCard extends Pick<
  LiveRoom,
  | 'id'
  | 'status'
  | 'name'
  | 'cover_img'
  | 'stat_watch_total'
  | 'stat_star_total'
  | 'is_playback'
  | 'playback_url'
> {
  cate_id: Id
  begin_time: string
  end_time: string
  real_begin_time: string
  real_end_time: string
  state_name: string
  goods_list?: LiveGoodsRow[]
}

/** What the server tells a whole room. `user` and `content` together make a line of the chat. */
export type LiveNotice<Text = string> =
  | {
      type: 'GROUP_FORBID' | 'GROUP_NOFORBID' | 'USER_BUY' | 'USER_ORDER' | 'USER_PAY'
      user: Text
      content: Text
    }
  | { type: 'ROOM_CLOSE' | 'LIVE_STOP'; content: Text }
  /** `total` counts the viewers, or the likes. */
  | { type: 'USER_IN' | 'USER_STAR'; user: Text; content: Text; total: Amount }
  | { type: 'GOODS_LINK'; url: string; image: string; name: Text; price: Amount }
  /** `user_id` has changed the room's goods. */
  | { type: 'GOODS_UPDATE'; total: Amount; user_id: Id }

/** What the server tells one member of a room; `ROOM_WARN` goes to the anchor. */
export interface LiveCommand<Text = string> {
  type: 'USER_FORBID' | 'USER_NOFORBID' | 'KICK_OUT' | 'ADMIN_AUTH' | 'ADMIN_NOAUTH' | 'ROOM_WARN'
  content: Text
  /** Of a mute, in seconds. */
  time?: Amount
}

/** A room of our own in a list of a composed page. */
export interface LiveRoomRow extends Pick<LiveRoom, 'status'> {
  roomid: Id
  name: string
  cover_img: string
  /** "" when there is no replay. */
  playback_url: string
  /** The host's. */
  avatar: string
  username: string
  stat_star_total: number | string
  /** Stands beside the state. */
  extra_info: string
  goods?: { image: string; name: string; min_price: string }
}

/** A room of the WeChat mini-program. */
export interface WxLiveRoom {
  roomid: Id
  name: string
  /** 101 live, 102 not started, 103 ended, 104 banned, 105 paused, 106 abnormal, 107 expired. */
  live_status: number | string
  /** 2 when the replay is ready. */
  video_status: number | string
  video_url: string
  anchor_img: string
  avatar: string
  anchor_name: string
  start_at: string
  goods?: {
    cover_img: string
    name: string
    /** 2: from `price` to `price2` · 3: `price2` in place of `price`. */
    price_type: number | string
    price: string
    price2: string
  }
}

declare module './routes' {
  interface Routes {
    'app.liveplay/room_init': { room_list?: Pick<LiveRoom, 'id' | 'cover_img'>[] }
    'app.liveplay/room_init/start': { room: LiveRoom }
    'app.liveplay/room_init/goods_list': { list?: LiveGoodsRow[]; total: Amount }
    /** Succeeds once the live has begun. */
    'app.liveplay/room/live_start': object
    'app.liveplay/room/user_subscribe': object
    'app.liveplay/room/user_star': object
    'app.liveplay/room/user_report': object
    'app.liveplay/room/share': { file_url: string; info?: { title: string; desc: string } }
    'app.liveplay/room_user_manage/all_forbid': object
    'app.liveplay/fans/follow_anchor': object
    'app.liveplay/diy_page/category': { category?: { id: Id; name: string }[] }
    'app.liveplay/diy_page/live_list': PageCounter & { live_list?: LiveRoomRow[] }
    'app.wl_diy_page/wl_page/live_list': PageCounter & { live_list?: WxLiveRoom[] }
  }

  interface SentFields {
    'app.liveplay/room_init': 'room_id'
    'app.liveplay/room_init/start': 'room_id'
    'app.liveplay/room_init/goods_list': 'room_id'
    'app.liveplay/room/live_start': 'room_id'
    'app.liveplay/room/user_subscribe': 'room_id' | 'is_sub'
    'app.liveplay/room/user_star': 'room_id'
    'app.liveplay/room/user_report': 'room_id'
    'app.liveplay/room/share': 'room_id'
    'app.liveplay/room_user_manage/all_forbid': 'room_id' | 'unset'
    'app.liveplay/fans/follow_anchor': 'liveplay_user_id' | 'follow'
    'app.liveplay/diy_page/live_list': 'params'
    'app.wl_diy_page/wl_page/live_list': 'params'
  }
}
