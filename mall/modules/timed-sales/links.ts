/*
 * Adds entries for the two sales to the app's shared menus, order lists and home page. Each is
 * registered with a number and its labels in both languages.
 */
import { offersWidget, sectionHead } from '../../composed/home'
import type { Links } from '../../composed/links'
import type { SaleRecords } from './records'

export function addLinks(links: Links, records: SaleRecords): void {
  links.orderLists.add(20, [
    '秒杀订单',
    'Seckill orders',
    'seckill',
    '/seckill/pages/seckill_account/seckill_account/order_list',
  ])
  links.homeMenu.add(120, ['⏰', '秒杀', 'Seckill', '/seckill/pages/seckill_index/seckill_index/index'])
  links.homeMenu.add(130, ['⚡', '限时购', 'Flash sale', '/flashsale/pages/fs_index/fs_index/index'])
  links.services.add(20, [
    'flash',
    '秒杀订单',
    'Seckill orders',
    '/seckill/pages/seckill_account/seckill_account/order_list',
  ])
  links.moreOrders.add(10, [
    'timer-flash-line',
    '限时购订单',
    'Flash orders',
    '/flashsale/pages/fs_account/fs_account/order_list',
  ])
  // A function, unlike the entries above, because its titles need the writer's language.
  // `records.byStage` is passed on bare, so it must work without its object.
  links.homeOffers.add(10, (write) => [
    sectionHead(write, '/seckill/pages/seckill_index/seckill_index/index', {
      title: write.say('限时秒杀', 'Seckill'),
      note: write.say('整点开抢', 'Every two hours'),
    }),
    offersWidget(write, 'seckill', records.byStage),
  ])
}
