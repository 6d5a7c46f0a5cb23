/*
 * English texts for a goods page. `fill(t.month_sales, { content: 30 })` turns the sales text into
 * 'Monthly sales: 30'.
 */
import type zh from '../zh/to_goods'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  goods_detail: {
    page_title: 'Goods details',
    month_sales: 'Monthly sales: :content',
    image_text_detail: 'Goods details',
    no_description: 'No description',
    stock_out: 'Sold out',
    customer_service: 'Service',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_goods: typeof en
  }
}
