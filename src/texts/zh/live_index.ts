/**
 * Chinese texts for the live index and its entry page.
 */
export default {
  index: {
    page_title: '直播',
  },
  entry: {
    page_title: '直播中心',
    my_home: '我的空间',
    host_home: '主播空间',
    submit_host: '申请成为主播',
    room: '直播间',
  },
}
