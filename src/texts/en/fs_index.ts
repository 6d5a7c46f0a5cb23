/*
 * English texts for the flash sale: its front page, the rows of goods and the details of one item.
 * Unlike the zh import, the two shared tables are real values and are loaded with this one.
 */
import type zh from '../zh/fs_index'
import { enModuleList } from '../shared/module-list'
import type { Translated } from '../translated'
import { enSaleDetail } from '../shared/timed-sales'

/**
 * `:content` marks the place of a value. The percent sign of `saled` is already in the text, so 45
 * gives "45% sold". In `goods_detail` the shared texts are spread first, so a key written below
 * them wins over a shared one of the same name.
 */
const en: Translated<typeof zh> = {
  index: {
    page_title: 'Flash sale',
    goodsTitle: 'All goods',
    belongs_recommend: 'Recommended',
    recommend_change: 'Change',
    sold_count: ':content sold',
  },
  goods_list: enModuleList,
  row: {
    point_wait_buy: 'Starts :content',
    buy_now: 'Buy now',
    buy_single: 'Buy at full price',
    remind_me: 'Remind me',
    remind_cancel: 'Cancel reminder',
    saled: ':content% sold',
  },
  goods_detail: {
    ...enSaleDetail,
    is_sale: 'Sold: ',
    buy_single: 'Buy at full price',
    subscribe: 'Remind me',
    subscribe_set_tip:
      'We will remind you 3 minutes before the sale starts. Why not tell your friends about it?',
    day: 'd',
    activity_not_start: 'Activity not started',
    activity_start: 'Activity has begun',
    sale_out: 'Has been sold out',
    will_be_sale_out: 'Will be sold out',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    fs_index: typeof en
  }
}
