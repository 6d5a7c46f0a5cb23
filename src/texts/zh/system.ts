/**
 * Holds the Chinese wording for choosing locations and addresses, for settings, help, notices and
 * customer service, one group per page. Some sentences are stored in pieces: search_tip2 ends in a
 * comma and runs on into search_tip3, and the changelang_tip pair forms the two ends of one
 * sentence, so reword such pieces together. The account texts make promises that the handling has
 * to match: cancel_confirm says that nothing can be restored, while cancel_applied names ten days
 * and says that customer service can withdraw the request.
 */
export default {
  choose_location: {
    page_title: '选择地址',
    search_placeholder: '小区/写字楼/学校等',
    city_default: '阿坝',
    location_title: '当前定位',
    location_status0: '定位中...',
    location_status1: '无法获取地址',
    relocation: '重新定位',
    location_error: '定位失败,请手动搜索地址',
    choose_instead: '请选择城市或搜索地址',
    near_space: '附近地址',
  },
  search_location: {
    page_title: '选择地址',
    search_tip1: '找不到地址?',
    search_tip2: '请尝试只输入小区,写字楼或学校名,',
    search_tip3: '详细地址(如门牌号)可稍后输入哦',
    history_title: '历史搜索',
  },
  choose_address: {
    page_title: '选择收货地址',
  },
  edit_address: {
    edit_title: '编辑收货地址',
    add_title: '新建收货地址',
  },
  setting: {
    page_title: '设置',
    version: '当前版本',
    clearapicache: '清除缓存',
    about_us: '关于我们',
    download: '下载',
    country: '国家',
    lang: '语言',
    zh: '中文',
    en: '英文',
    quit: '退出登录',
    confirm_quit: '确认退出?',
    signed_out: '已退出登录',
    changelang_tip_before: '温馨提示：可通过下拉刷新重置',
    changelang_tip_after: '数据',
    cancel_account: '账户注销',
    cancel_confirm:
      '确定进行账户注销吗?一旦注销成功，您在平台内的所有内容、信息、数据，均将无法恢复，请您谨慎操作!',
    cancel_sent: '提交成功',
    cancel_applied:
      '您的账户注销申请已提交成功十日内处理完毕如需撤销申请，可联系客服;客服也将协助您处理账户内余有资金、或未完成的交易等问题。',
  },
  download: {
    page_title: '下载',
  },
  about_us: {
    page_title: '关于我们',
  },
  help_article_list: {
    page_title: '帮助文章',
  },
  help_article_detail: {
    page_title: '帮助文章详情',
  },
  help_article_detail2: {
    page_title: '详情',
  },
  notice_list: {
    page_title: '公告列表',
  },
  notice_detail: {
    page_title: '公告详情',
  },
  common_question_list: {
    page_title: '常见问题列表',
  },
  common_question_detail: {
    page_title: '常见问题详情',
  },
  customer_service: {
    page_title: '官方客服',
    mobile: '客服电话',
    email: '客服邮箱',
    qq: '客服QQ',
    wx: '客服微信',
    online_customer_service: '在线客服',
    qimo_customer_service: '七陌客服',
  },
  outer_route: {
    page_title: '外部链接',
  },
}
