/*
 * Holds the English texts for the seckill sessions and their goods page, which starts from the
 * shared enSaleDetail texts and overrides them with the keys that follow.
 */
import type zh from '../zh/seckill_index'
import type { Translated } from '../translated'
import { enSaleDetail } from '../shared/timed-sales'

/**
 * In start, just the first part is a placeholder: a :content of 10 gives "Starts at 10:00", so the
 * value must be a bare hour.
 */
const en: Translated<typeof zh> = {
  index: {
    page_title: 'Seckill',
    nav_state_0: 'Selling',
    nav_state_1: 'Coming up',
    end_left: 'This session ends in',
    already_sale: ':content sold',
    limit_quantity: 'Only :content',
    start: 'Starts at :content:00',
    buy_lead_up: 'Buy now',
    remind_me: 'Remind me',
    remind_cancel: 'Cancel reminder',
    sold_out: 'Sold out',
    end: 'Ended',
  },
  goods_detail: {
    ...enSaleDetail,
    only_left: 'Left: ',
    total_sale: 'Total sales ',
    seckill: 'Seckill',
    remind_me: 'Remind me',
    on_limit_sale: ' start',
    subscribe_set_tip:
      'We will remind you 5 minutes before the sale starts. Why not tell your friends about it?',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    seckill_index: typeof en
  }
}
