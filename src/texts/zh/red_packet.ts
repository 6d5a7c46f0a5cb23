/**
 * Chinese red packet texts; `reduce_limit` filled with 50 reads '满50可用'.
 */
export default {
  red_packet_list: {
    page_title: '领取红包',
    reduce_limit: '满:content可用',
    no_threshold: '无门槛',
    receive_now: '立即领取',
    received: '已领取',
  },
}
