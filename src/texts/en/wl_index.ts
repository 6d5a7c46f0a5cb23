import type zh from '../zh/wl_index'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  index: {
    page_title: 'Live play',
  },
  liveplay_detail: {
    room_not_exist: 'Room not exist',
    use_wx_open_mini_pro: 'Please use WeChat scan code to open the mini program',
    all_goods: 'All goods (:content)',
    buy: 'Buy',
    share: 'Share',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    wl_index: typeof en
  }
}
