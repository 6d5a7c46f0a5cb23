/*
 * Chinese texts for goods sold on commission, drawn from the `goods` and `orderpay` sections.
 */
import goods from './goods'
import orderpay from './orderpay'

/**
 * `goods_type` copies the `type` text of the goods list under a second key.
 */
export default {
  goods_detail: {
    ...goods.goods_detail,
    pr_prorate: '预估收益',
    be_prorate: '分销后收益',
    buy_single: '自买返',
    share_prorate: '立即分享',
  },
  goods_share: { page_title: goods.goods_share.page_title },
  list: {
    ...goods.goods_list,
    page_title: '分销商品',
    prorate: '佣金',
    goods_type: goods.goods_list.type,
  },
  order_confirm: { ...orderpay.order_confirm, cart_unit: '件' },
}
