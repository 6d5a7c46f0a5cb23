import type zh from '../zh/to_goods'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  goods_detail: {
    page_title: 'Dish',
    month_sales: ':content sold a month',
    image_text_detail: 'Description',
    no_description: 'No description yet',
    stock_out: 'Sold out',
    customer_service: 'Customer service',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_goods: typeof en
  }
}
