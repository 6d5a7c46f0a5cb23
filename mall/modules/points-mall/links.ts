import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.orderLists.add(40, [
    '积分订单',
    'Points orders',
    'score',
    '/pages-account/pages/score_mall/order_info/order_list',
  ])
  links.homeMenu.add(140, ['🪙', '积分商城', 'Points', '/pages-account/pages/score_mall/index/index'])
  links.services.add(30, ['gift', '积分商城', 'Points mall', '/pages-account/pages/score_mall/index/index'])
  links.moreOrders.add(40, [
    'gift-2-line',
    '积分订单',
    'Points orders',
    '/pages-account/pages/score_mall/order_info/order_list',
  ])
  links.moreOrders.add(100, [
    'history-line',
    '积分充值单',
    'Points recharges',
    '/score/pages/score_account/score_recharge/recharge_order',
  ])
  links.moreOrders.add(110, [
    'trophy-line',
    '我的奖品',
    'My prizes',
    '/score/pages/score_account/score_draw/prize',
  ])
  links.money.add(50, [
    'copper-coin-line',
    '积分充值',
    'Points recharge',
    '/score/pages/score_account/score_recharge/score_recharge',
  ])
  links.money.add(60, [
    'send-plane-line',
    '积分转账',
    'Points transfer',
    '/score/pages/score_account/transfer/transfer_history',
  ])
  links.money.add(80, [
    'dice-line',
    '积分抽奖',
    'Lucky draw',
    '/score/pages/score_account/score_draw/score_draw',
  ])
}
