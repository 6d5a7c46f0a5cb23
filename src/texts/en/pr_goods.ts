/*
 * Builds the texts for promoted goods from the ordinary goods and orderpay tables. Keys written
 * after a spread win over it, goods_type takes its wording from the goods list's type, and
 * order_confirm is shared, not copied.
 */
import type zh from '../zh/pr_goods'
import type { Translated } from '../translated'
import goods from './goods'
import orderpay from './orderpay'

const en: Translated<typeof zh> = {
  goods_detail: {
    ...goods.goods_detail,
    pr_prorate: 'Estimated revenue',
    be_prorate: 'Earnings after distribution',
    buy_single: 'Buy and earn',
    share_prorate: 'Share',
  },
  goods_share: { page_title: goods.goods_share.page_title },
  list: {
    ...goods.goods_list,
    page_title: 'Goods to promote',
    prorate: 'commission',
    goods_type: goods.goods_list.type,
  },
  order_confirm: orderpay.order_confirm,
}

export default en

declare module '@/texts' {
  interface Texts {
    pr_goods: typeof en
  }
}
