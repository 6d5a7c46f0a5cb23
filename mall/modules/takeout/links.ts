import type { Composer } from '../../composed/composer'
import type { Links } from '../../composed/links'
import { bannerPicture } from '../../media/pictures'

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
  links.homeOffers.add(20, (write) => [strip(write)])
}

/** One wide picture that leads to the takeout shops. */
function strip(write: Composer) {
  const words = {
    title: write.say('饿了？半小时到', 'Hungry? Half an hour'),
    text: write.say('附近好店 · 现做现送', 'Good kitchens near you'),
  }
  const src = write.picture(bannerPicture({ ...words, things: ['🍜', '🧋'], tone: 'orange', height: 200 }))
  const link = write.link('/takeout/pages/to_seller/store_list/store_list')
  return write.widget(
    'baseImageBanner',
    { imglist: [{ src, title: words.title, link }], imgscale: 750 / 200 },
    { x_padding: 12, bottom_padding: 10, border_radius: 16 },
  )
}
