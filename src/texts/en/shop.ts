/*
 * English texts for the category, deals and channel pages; with English in use and this file
 * loaded, `pageTitle('shop.seckill')` returns 'Deals'.
 */
import type zh from '../zh/shop'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  cate: {
    page_title: 'Category',
    search_placeholder: 'Search for goods',
  },
  seckill: {
    page_title: 'Deals',
    not_open: 'There are no deals here yet',
  },
  channel: {
    page_title: 'Category',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    shop: typeof en
  }
}
