import type { LiveRoomCard, WxLiveRoom } from './live'
import type { Amount, Flag, Id } from './reply'

/** The values of an application's `status`. */
export const AuditStatus = { waiting: 0, approved: 1, refused: 2, frozen: 3 } as const

export interface AuditedApplication {
  /** See `AuditStatus`. */
  status: number | string
  realname: string
  description: string
  /** Why it was refused or frozen. */
  memo: string
}

export interface AnchorApplication extends AuditedApplication {
  id_card: string
  idcard_front: string
  idcard_back: string
}

/** To be an anchor of the mini-program's own live service. */
export interface WxAnchorApplication extends AuditedApplication {
  anchor_name: string
  identity_id: string
  identity_img_front: string
  identity_img_back: string
  wechat_code: string
}

export interface WxLiveGoods extends NonNullable<WxLiveRoom['goods']> {
  des: string
  /** The page of the goods in the app. */
  url: string
}

interface WxLiveRoomDetail extends Omit<WxLiveRoom, 'goods'> {
  cover_img: string
  goods?: WxLiveGoods[]
}

/** A room in its anchor's own list. */
export interface WxLivePlan extends WxLiveRoom {
  live_status_name: string
  /** The app can play the replay. */
  has_video: Flag
  /** The picture that the anchor scans in WeChat to start the live, and the text below it. */
  live_code: string
  live_tip: string
}

export type LivePlanField = 'name' | 'cate_id' | 'cover_img' | 'begin_time' | 'end_time'

declare module './routes' {
  interface Routes {
    'app.liveplay/user/apply_data': { data?: AnchorApplication | [] }
    'app.liveplay/user/apply_to_anchor': { data?: AnchorApplication }
    'app.liveplay/room/category': { category?: { id: Id; name: string }[] }
    'app.liveplay/room/info': { room?: LiveRoomCard }
    'app.liveplay/room_manage/room_save': object
    'app.liveplay/room_manage/room_submit': object
    'app.wl_apply/wl_apply/apply_data': { data?: WxAnchorApplication | [] }
    'app.wl_apply/wl_apply/apply_to_anchor': object
    'app.wl_room/wl_room/detail': { data?: WxLiveRoomDetail }
    'app.wl_live_plan/wl_liver_plan/get_user_anchor': { is_anchor?: Flag }
    'app.wl_live_plan/wl_liver_plan/liver': { live_list?: WxLivePlan[]; total_page: Amount }
  }

  interface SentFields {
    'app.liveplay/user/apply_to_anchor': 'name' | 'ident_card' | 'frontImg' | 'reverseImg' | 'description'
    'app.liveplay/room/info': 'room_id'
    'app.liveplay/room_manage/room_save': LivePlanField | 'room_id' | 'is_appoint' | 'goods_ids'
    'app.liveplay/room_manage/room_submit': LivePlanField
    'app.wl_apply/wl_apply/apply_to_anchor':
      'realname' | 'anchor_name' | 'identity' | 'front' | 'back' | 'wechat_code' | 'description'
    'app.wl_room/wl_room/detail': 'roomid'
  }
}
