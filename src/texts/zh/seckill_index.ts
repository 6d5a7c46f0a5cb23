/*
 * Supplies the Chinese wording of a timed sale's index and goods pages. The detail texts start
 * from the shared set, and keys written after the spread win over it.
 */
import { zhSaleDetail } from '../shared/timed-sales'

export default {
  index: {
    page_title: '限时特卖',
    nav_state_0: '正在疯抢',
    nav_state_1: '即将开抢',
    end_left: '距本场结束',
    already_sale: '已抢:content件',
    limit_quantity: '限量:content件',
    start: ':content:00开始',
    buy_lead_up: '马上抢',
    remind_me: '提醒我',
    remind_cancel: '取消提醒',
    sold_out: '已售罄',
    end: '活动结束',
  },
  goods_detail: {
    ...zhSaleDetail,
    only_left: '仅剩',
    total_sale: '累计销售',
    seckill: '限时秒杀',
    remind_me: '提醒我',
    on_limit_sale: '开抢',
    subscribe_set_tip: '将在开抢前5分钟提醒，既然那么喜欢，就分享给好友吧',
  },
}
