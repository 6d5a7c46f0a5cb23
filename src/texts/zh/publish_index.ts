/**
 * Chinese texts for published entries: the lists, the details with signing up, and the publisher's
 * own page. Both lists have an `empty` text.
 */
export default {
  index: {
    page_title: '发布首页',
  },
  demo: {
    page_title: '发布示例',
    detail: '详情页3',
    publisher: '发布者用户中心页',
  },
  publish_list: {
    page_title: '发布列表',
    publish_action: '我要发布',
    empty: '这里还没有信息',
  },
  publish_detail: {
    page_title: '详情',
    des_title: '详情描述',
    sing_up: '我要报名',
    sing_list: '报名列表',
    login_first: '请先登录',
  },
  publish_user_center: {
    page_title: '用户中心',
    empty: '还没有发布过信息',
  },
}
