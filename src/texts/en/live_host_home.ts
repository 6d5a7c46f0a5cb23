import type zh from '../zh/live_host_home'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  host_home: {
    page_title: 'Anchor space',
    text_fans: 'Fans',
    button_follow_no: 'Follow',
    button_follow_yes: 'Following',
    state_liveing: 'Live now',
    text_noLive: 'Not live right now',
    text_myShop: 'Anchor shop',
    text_anchor_nodata: 'This anchor has no replays yet',
  },
  host_store: {
    page_title: 'Anchor shop',
    text_noGoods_nodata: 'No products yet',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_host_home: typeof en
  }
}
