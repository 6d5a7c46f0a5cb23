/**
 * Chinese wording of live streams; all_goods takes its count at :content.
 */
export default {
  index: {
    page_title: '直播',
  },
  liveplay_detail: {
    room_not_exist: '直播间不存在',
    use_wx_open_mini_pro: '请用微信扫码打开小程序',
    all_goods: '全部商品(:content)',
    buy: '购买',
    share: '分享',
  },
}
