/*
 * Chinese texts for the flash sale, combined from two shared lists and its own entries.
 */
import { zhModuleList } from '../shared/module-list'
import { zhSaleDetail } from '../shared/timed-sales'

/**
 * `fill` takes the colon away with the name, so `saled` with 40 reads '已售40%'. The three minutes
 * in `subscribe_set_tip` are fixed words, not a placeholder.
 */
export default {
  index: {
    page_title: '抢购',
    goodsTitle: '全部商品',
    belongs_recommend: '专属推荐',
    recommend_change: '换一换',
    sold_count: '已售 :content 件',
  },
  goods_list: zhModuleList,
  row: {
    point_wait_buy: ':content开抢',
    buy_now: '立即抢购',
    buy_single: '原价购买',
    remind_me: '提醒我',
    remind_cancel: '取消订阅',
    saled: '已售:content%',
  },
  goods_detail: {
    ...zhSaleDetail,
    is_sale: '已抢',
    buy_single: '原价购买',
    subscribe: '订阅提醒',
    subscribe_set_tip: '将在活动开始前3分钟提醒，既然那么喜欢，就分享给好友吧',
    day: '天',
    activity_not_start: '活动未开始',
    activity_start: '活动已开始',
    sale_out: '已售罄',
    will_be_sale_out: '即将售罄',
  },
}
