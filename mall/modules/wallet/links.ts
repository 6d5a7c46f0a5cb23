/*
 * Registers the wallet's pages with the app's links: actions such as recharging and withdrawing
 * under money, and the two account totals under assets.
 */
import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.money.add(5, ['coins-line', '充值', 'Recharge', '/pages-account/pages/depot/depot/depot'])
  links.money.add(10, [
    'exchange-funds-line',
    '提现',
    'Withdraw',
    '/pages-account/pages/withdraw/withdraw/withdraw',
  ])
  links.money.add(20, [
    'bank-card-line',
    '银行卡',
    'Bank cards',
    '/pages-account/pages/account/bankcard/bankcard_list',
  ])
  links.money.add(30, [
    'store-2-line',
    '商户余额',
    'Seller balances',
    '/pages-account/pages/account/user_seller_balance/user_seller_balance',
  ])
  links.money.add(40, [
    'pie-chart-line',
    '分润',
    'My earnings',
    '/pages-account/pages/account/account_detail/profit_share',
  ])
  links.money.add(45, [
    'medal-line',
    '信用分',
    'Credit points',
    '/pages-account/pages/account/account_detail/point',
  ])
  // The last item, 'balance' here and 'score' below, is the same key under which the module's
  // install sets a function in links.counts. Rename both sides together.
  links.assets.add(10, [
    '',
    '余额',
    'Balance',
    '/pages-account/pages/account/account_detail/balance',
    'balance',
  ])
  links.assets.add(20, ['', '积分', 'Points', '/pages-account/pages/account/account_detail/score', 'score'])
}
