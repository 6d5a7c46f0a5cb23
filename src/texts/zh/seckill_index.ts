import { zhSaleDetail } from '../shared/timed-sales'

export default {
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
