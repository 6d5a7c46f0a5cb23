/*
 * Enters takeout in the shared link lists: the order list under both orders and services, the
 * store list in the home menu and in a strip among the home offers.
 */
import { strip } from '../../composed/banners'
import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.orderLists.add(30, [
    '外卖订单',
    'Takeout orders',
    'takeout',
    '/takeout/pages/to_user_order/order_info/order_list',
  ])
  links.homeMenu.add(80, ['🍳', '外卖', 'Takeout', '/takeout/pages/to_seller/store_list/store_list'])
  links.services.add(50, [
    'scooter',
    '外卖订单',
    'Takeout orders',
    '/takeout/pages/to_user_order/order_info/order_list',
  ])
  // A function, unlike the plain entries above, because the strip needs `write` to say its words.
  links.homeOffers.add(20, (write) => [
    strip(write, '/takeout/pages/to_seller/store_list/store_list', ['🍜', '🧋'], 'orange', {
      title: write.say('饿了？半小时到', 'Hungry? Half an hour'),
      text: write.say('附近好店 · 现做现送', 'Good kitchens near you'),
    }),
  ])
}
