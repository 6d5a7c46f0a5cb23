/**
 * Chinese titles and hints for categories, the sale area and a channel.
 */
export default {
  cate: {
    page_title: '分类',
    search_placeholder: '搜索想要商品',
  },
  seckill: {
    page_title: '抢购专区',
    not_open: '抢购专区暂未开放',
  },
  channel: {
    page_title: '分类',
  },
}
