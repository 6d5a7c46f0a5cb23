/**
 * Chinese texts for the home page and its two goods headings.
 */
export default {
  home: {
    page_title: '首页',
    hot_goods: '热门商品',
    recommended_goods: '推荐商品',
  },
}
