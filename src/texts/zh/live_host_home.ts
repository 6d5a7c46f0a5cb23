/**
 * Chinese texts for a host's space and shop. One viewer and many read alike, so `one_watching`
 * repeats `text_haveLook`.
 */
export default {
  host_home: {
    page_title: '主播空间',
    text_fans: '粉丝',
    button_follow_no: '关注',
    button_follow_yes: '已关注',
    state_liveing: '正在直播',
    text_haveLook: '人观看',
    one_watching: '人观看',
    text_noLive: '直播未开始',
    text_myShop: '主播小店',
    text_anchor_nodata: '主播很懒，没有回放记录',
  },
  host_store: {
    page_title: '主播小店',
    text_noGoods_nodata: '暂无列表',
  },
}
