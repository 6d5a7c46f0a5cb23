/*
 * English texts for the live list and for the live center, whose entries lead to the other live
 * pages.
 */
import type zh from '../zh/live_index'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  index: {
    page_title: 'Live',
  },
  entry: {
    page_title: 'Live center',
    my_home: 'My space',
    host_home: 'Anchor space',
    submit_host: 'Become an anchor',
    room: 'Live room',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_index: typeof en
  }
}
