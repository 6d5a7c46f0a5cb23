import type { LiveRoom } from './live'
import type { Amount, Flag, Id } from './reply'

/** A member of a room, as its anchor and admins see them. */
interface RoomMember {
  avatar?: string
  username: string
  muted: Flag
  /** The end of the mute, as a date text. */
  muted_time?: string
  /** 1 for an admin of the room. */
  role: number | string
  /** Removed from the room. */
  forbid: Flag
}

interface AudienceRow extends Pick<RoomMember, 'avatar' | 'username' | 'role' | 'muted_time'> {
  user_id: Id
}

/** The values of `type` in a request for the audience. */
export const AudienceType = { all: 1, muted: 2, removed: 3 } as const

declare module './routes' {
  interface Routes {
    'app.liveplay/room_manage/room_push_init': { room: LiveRoom }
    /** The console's heartbeat. */
    'app.liveplay/room_manage/online': object
    'app.liveplay/room_manage/room_push_end': object
    'app.liveplay/room_user_manage/goods_push': object
    'app.liveplay/room_user_manage/goods_add': object
    'app.liveplay/room_user_manage/goods_del': object
    'app.liveplay/room_user_manage/fans_list': { user_list?: AudienceRow[]; user_total: Amount }
    'app.liveplay/room_user_manage/user_info': { info: RoomMember }
    'app.liveplay/room_user_manage/user_forbid': object
    'app.liveplay/room_user_manage/kick_out': object
    'app.liveplay/room_user_manage/admin_auth': object
  }

  interface SentFields {
    'app.liveplay/room_manage/room_push_init': 'room_id'
    'app.liveplay/room_manage/online': 'room_id'
    'app.liveplay/room_manage/room_push_end': 'room_id'
    'app.liveplay/room_user_manage/goods_push': 'room_id' | 'goods_id'
    'app.liveplay/room_user_manage/goods_add': 'room_id' | 'goods_ids'
    'app.liveplay/room_user_manage/goods_del': 'room_id' | 'goods_id'
    'app.liveplay/room_user_manage/fans_list': 'room_id' | 'type' | 'keyword'
    'app.liveplay/room_user_manage/user_info': 'room_id' | 'user_id'
    'app.liveplay/room_user_manage/user_forbid': 'room_id' | 'user_id' | 'time'
    'app.liveplay/room_user_manage/kick_out': 'room_id' | 'user_id' | 'unset'
    'app.liveplay/room_user_manage/admin_auth': 'room_id' | 'user_id' | 'isadmin'
  }
}
