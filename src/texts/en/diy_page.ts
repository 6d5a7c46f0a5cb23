/*
 * English texts for pages put together from blocks; `fixed` holds the wording of the goods, store
 * and live blocks.
 */
import type zh from '../zh/diy_page'
import type { Translated } from '../translated'

/**
 * Labels such as "Sold " and "Min. order " end in a space because a value follows: "Sold 12".
 */
const en: Translated<typeof zh> = {
  diy_page: {
    page_title: '',
  },
  fixed: {
    sales: 'Sales',
    prorate: 'Your earnings: ',
    sold: 'Sold ',
    left: 'Left ',
    buy_now: 'Buy now',
    login_first: 'Please log in first',
    more: 'More',
    locating: 'Locating',
    locate_failed: 'Location failed',
    tel: 'Tel: ',
    contact_tel: 'Phone: ',
    no_comments: 'No comments yet',
    month_sales: 'Monthly sales ',
    min_order: 'Min. order ',
    free_delivery: 'Free delivery',
    quality_alliance: 'Quality alliance',
    picture: 'Image',
    live_start: 'Starts',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    diy_page: typeof en
  }
}
