/** What the goods pages of seckill and flash sale have alike. */
export const zhSaleDetail = {
  goods_unit: '件',
  buy_now: '立即购买',
  activity_end_yet: '活动已结束',
  is_subscribe: '已设置提醒',
  subscribe_set_success: '设置成功',
  share_now: '立即分享',
  cancel: '取消',
}

export const enSaleDetail: typeof zhSaleDetail = {
  goods_unit: '',
  buy_now: 'Buy Now',
  activity_end_yet: 'Activity is over',
  is_subscribe: 'Reminder set',
  subscribe_set_success: 'Reminder set',
  share_now: 'Share now',
  cancel: 'Cancel',
}
