export default {
  cate: {
    page_title: '分类',
    search_placeholder: '搜索想要商品',
  },
  channel: {
    page_title: '分类',
  },
}
