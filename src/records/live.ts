import type { PageCounter } from './page-builder'
import type { Id } from './reply'

export interface LiveRoom {
  /** 0 not started, 1 live, 2 ended, 3 closed. */
  status: number
}

/** A room of our own in a list. */
export interface LiveRoomRow extends LiveRoom {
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
    'app.liveplay/room_init/start': { room: LiveRoom }
    'app.liveplay/diy_page/category': { category?: { id: Id; name: string }[] }
    'app.liveplay/diy_page/live_list': PageCounter & { live_list?: LiveRoomRow[] }
    'app.wl_diy_page/wl_page/live_list': PageCounter & { live_list?: WxLiveRoom[] }
  }
}
