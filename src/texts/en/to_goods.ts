import type zh from '../zh/to_goods'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  goods_detail: {
    page_title: 'Goods detail',
    month_sales: 'Monthly sale: :content',
    image_text_detail: 'Image text detail',
    no_description: 'No description',
    stock_out: 'Stock out',
    customer_service: 'Customer service',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_goods: typeof en
  }
}
