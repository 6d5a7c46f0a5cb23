/*
 * Adds the entries that lead to services, packages, reservations and their orders to the shop's
 * lists of links, each with a Chinese and an English label and the path of its page.
 */
import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  // Here the labels come first and a key follows them; the other lists take the icon first.
  links.orderLists.add(50, [
    '服务订单',
    'Services',
    'service',
    '/service/pages/service_order/service_order/order_list',
  ])
  links.homeMenu.add(160, ['💆', '到店服务', 'Services', '/service/pages/service_goods/service_goods/list'])
  links.homeMenu.add(210, [
    '📦',
    '服务套餐',
    'Packages',
    '/service/pages/service_package_goods/service_package_goods/list',
  ])
  links.services.add(60, [
    'calendar',
    '我的预约',
    'Reservations',
    '/service/pages/service_reservation/service_reservation/my_service_reservation',
  ])
  links.moreOrders.add(50, [
    'tools-line',
    '服务订单',
    'Services',
    '/service/pages/service_order/service_order/order_list',
  ])
  links.moreOrders.add(60, [
    'stack-line',
    '套餐订单',
    'Packages',
    '/service/pages/service_package_order/service_package_order/order_list',
  ])
}
