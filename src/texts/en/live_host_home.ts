/*
 * English texts for an anchor's public space and shop: following, whether a live is on, and the
 * messages for empty lists.
 */
import type zh from '../zh/live_host_home'
import type { Translated } from '../translated'

/**
 * "Person" and "people" need a key each, since `agree` can only add or drop an "s". Both start
 * with a space, as the count comes first.
 */
const en: Translated<typeof zh> = {
  host_home: {
    page_title: 'Anchor space',
    text_fans: 'Fans',
    button_follow_no: 'Follow',
    button_follow_yes: 'Followed',
    state_liveing: 'Live streaming',
    text_haveLook: ' people watching',
    one_watching: ' person watching',
    text_noLive: 'The live has not started',
    text_myShop: 'Anchor shop',
    text_anchor_nodata: 'The anchor is lazy and has no playback record',
  },
  host_store: {
    page_title: 'Anchor shop',
    text_noGoods_nodata: 'Nothing here yet',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_host_home: typeof en
  }
}
