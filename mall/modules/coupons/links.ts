/*
 * Puts the coupon pages into the home menu and the user's money and assets links. An entry holds
 * an icon, its Chinese and English labels and a page path.
 */
import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.homeMenu.add(100, ['🎟️', '领券中心', 'Coupons', '/pages-account/pages/voucher/voucher/voucher_list'])
  links.homeMenu.add(200, [
    '🧧',
    '红包',
    'Packets',
    '/pages-account/pages/red_packet/red_packet/red_packet_list',
  ])
  links.money.add(90, [
    'coupon-3-line',
    '消费券',
    'Order coupons',
    '/pages-account/pages/account/coupon/order_coupon',
  ])
  links.money.add(100, [
    'shopping-bag-4-line',
    '自提券',
    'Self pickup coupons',
    '/pages-account/pages/account/self_pickup_coupon/self_pickup_coupon',
  ])
  links.money.add(110, [
    'key-2-line',
    '兑换码',
    'Coupon exchange',
    '/pages-account/pages/account/voucher/exchange',
  ])
  // The closing item equals the key of the matching counter in links.counts, as does red_packet
  // below; keep both in step.
  links.assets.add(30, ['', '优惠券', 'Coupons', '/pages-account/pages/account/voucher/voucher', 'voucher'])
  links.assets.add(40, [
    '',
    '红包',
    'Red packets',
    '/pages-account/pages/account/red_packet/red_packet',
    'red_packet',
  ])
}
