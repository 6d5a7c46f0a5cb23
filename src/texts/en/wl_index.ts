/*
 * English texts for the live pages. `all_goods` goes through `fill`, which puts the number between
 * the brackets: 12 gives 'All goods (12)'.
 */
import type zh from '../zh/wl_index'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  index: {
    page_title: 'Live',
  },
  liveplay_detail: {
    room_not_exist: 'This live room does not exist',
    use_wx_open_mini_pro: 'Please scan the code with WeChat to open the mini program',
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
