import type { LiveGoodsRow, LiveRoomCard } from './live'
import type { Amount, Flag, Id, PagedList } from './reply'

export interface LivePerson {
  avatar: string
  username: string
}

export interface LiveAnchor extends LivePerson {
  /** The signature below the name. */
  description: string
  fans_number: Amount
  is_follow: Flag | boolean
  /** The running live; empty when there is none. */
  live?: LiveRoomCard | []
}

export interface FollowedAnchor extends LivePerson {
  liveplay_user_id: Id
  description: string
}

/** The search narrows lists and counts alike. Admins are not among the fans. */
export interface AnchorFans {
  fans_list?: PagedList<LivePerson & { fans_user_id: Id }>
  fans_count: Amount
  manager_list?: (LivePerson & { user_id: Id })[]
  manager_count: Amount
  black_list?: PagedList<LivePerson & { user_id: Id }>
  black_count: Amount
}

export interface AnchorRooms {
  lists?: PagedList<LiveRoomCard>
  /** The live that the anchor has applied for; `status` 0 while it is under review, else refused. */
  submit?: Pick<LiveRoomCard, 'name' | 'cover_img' | 'status'> | []
}

/** A group of goods in a shop or in the market; the first one holds them all. */
export interface GoodsChannel {
  channel_id: Id
  name: string
  num: Amount
}

/** Each part is the whole reply of another route. */
export interface AnchorSpace {
  is_anchor: Flag
  /** May start a live without applying for it. */
  auto_verify?: Flag
  info?: { data?: { data?: LiveAnchor } }
  fans_data?: { data?: AnchorFans }
  records?: { data?: AnchorRooms }
  goods?: { data?: { data?: PagedList<LiveGoodsRow> } }
}

declare module './routes' {
  interface Routes {
    'app.liveplay/user/live_my_home': AnchorSpace
    'app.liveplay/user/info': { data?: LiveAnchor }
    'app.liveplay/user/description': object
    'app.liveplay/user_goods/channel_list': { data?: GoodsChannel[] }
    'app.liveplay/user_goods/goods_list': { data?: PagedList<LiveGoodsRow> }
    'app.liveplay/user_goods/add_goods': object
    'app.liveplay/user_goods/del_goods': object
    'app.liveplay/fans/fans_list': AnchorFans
    'app.liveplay/fans/set_black': object
    'app.liveplay/fans/set_manager': object
    'app.liveplay/fans/follow_list': { list?: PagedList<FollowedAnchor> }
    'app.liveplay/room/records': AnchorRooms
    'app.liveplay/room_manage/room_close': object
  }

  interface SentFields {
    'app.liveplay/user/info': 'user_id'
    'app.liveplay/user/description': 'description'
    'app.liveplay/user_goods/channel_list': 'source' | 'is_market' | 'user_id'
    'app.liveplay/user_goods/goods_list':
      'source' | 'channel_id' | 'is_market' | 'user_id' | 'room_id' | 'limit' | 'reload' | 'tab'
    'app.liveplay/user_goods/add_goods': 'is_market' | 'source' | 'goods_id'
    'app.liveplay/user_goods/del_goods': 'goods_id'
    'app.liveplay/fans/fans_list': 'username'
    'app.liveplay/fans/set_black': 'user_id' | 'set'
    'app.liveplay/fans/set_manager': 'user_id' | 'set'
    'app.liveplay/fans/follow_list': 'username'
    'app.liveplay/room/records': 'status' | 'is_playback' | 'user_id' | 'name'
    'app.liveplay/room_manage/room_close': 'room_id'
  }
}
