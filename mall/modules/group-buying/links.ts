/*
 * Puts the entrances to group buying into the mall's shared menus, order lists and home page. The
 * entries differ in their numbers and paths, and nothing is returned: the given `links` object is
 * changed in place.
 */
import { offersWidget, sectionHead } from '../../composed/home'
import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.orderLists.add(10, [
    '拼团订单',
    'Group orders',
    'pintuan',
    '/pintuan/pages/pt_account/pt_account/order_list',
  ])
  links.homeMenu.add(110, ['👭', '拼团', 'Groups', '/pintuan/pages/pt_index/pt_index/index'])
  links.services.add(10, [
    'group',
    '我的拼团',
    'Group orders',
    '/pintuan/pages/pt_account/pt_account/order_list',
  ])
  links.moreOrders.add(20, [
    'share-forward-line',
    '分享好物',
    'Share my purchase',
    '/pintuan/pages/pt_account/pt_account/my_orders',
  ])
  // A function rather than a finished slide, because `write.say` can pick the language only once
  // there is a reader. The menu entries above carry both texts instead.
  links.homeSlides.add(20, (write) => ({
    page: '/pintuan/pages/pt_index/pt_index/index',
    title: write.say('两人成团', 'Better together'),
    text: write.say('叫上朋友 · 立省两百', 'Bring a friend and save 200'),
    button: write.say('去拼团', 'Join a group'),
    things: ['📷', '🧸'],
    tone: 'violet',
  }))
  links.homeOffers.add(30, (write) => [
    sectionHead(write, '/pintuan/pages/pt_index/pt_index/index', {
      title: write.say('拼着买更便宜', 'Cheaper in a group'),
    }),
    offersWidget(write, 'pintuan'),
  ])
}
