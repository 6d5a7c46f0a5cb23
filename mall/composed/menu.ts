import type { Call, Words } from '../core/mall'

const LIST = '/pages-other/pages/goods/goods_list/goods_list'

/** What a menu entry opens: a page, or the goods of a category. */
type Target = string | [categoryId: number, name: Words]

export type MenuEntry = [thing: string, zh: string, en: string, target: Target]

const category = (id: number, zh: string, en: string): Target => [id, { zh, en }]

export const menu: MenuEntry[] = [
  ['🍎', '生鲜水果', 'Fruit', category(211, '水果', 'Fruit')],
  ['📱', '手机数码', 'Phones', category(231, '手机平板', 'Phones')],
  ['👗', '女装', 'Women', category(241, '女装', 'Women')],
  ['👟', '运动鞋靴', 'Trainers', category(251, '运动鞋', 'Trainers')],
  ['🧴', '美妆护肤', 'Beauty', category(271, '护肤洗护', 'Skin and body')],
  ['🛋️', '家居', 'Home', category(261, '家具', 'Furniture')],
  ['🍼', '母婴', 'Baby', category(281, '母婴', 'Baby')],
  ['🍳', '外卖', 'Takeout', '/takeout/pages/to_seller/store_list/store_list'],
  ['💐', '鲜花', 'Flowers', category(264, '鲜花绿植', 'Flowers and plants')],
  ['🎟️', '领券中心', 'Coupons', '/pages-account/pages/voucher/voucher/voucher_list'],
  ['👭', '拼团', 'Groups', '/pintuan/pages/pt_index/pt_index/index'],
  ['⏰', '秒杀', 'Seckill', '/seckill/pages/seckill_index/seckill_index/index'],
  ['⚡', '限时购', 'Flash sale', '/flashsale/pages/fs_index/fs_index/index'],
  ['🪙', '积分商城', 'Points', '/pages-account/pages/score_mall/index/index'],
  ['🎬', '直播', 'Live', '/pages/live_index/live_index/index'],
  ['🧹', '上门服务', 'Services', '/service/pages/service_goods/service_goods/list'],
  ['📦', '服务套餐', 'Packages', '/service/pages/service_package_goods/service_package_goods/list'],
  ['📣', '同城', 'Local', '/publish/pages/publish_index/publish/publish_list'],
  ['🏪', '门店', 'Stores', '/pages-other/pages/seller/seller_list/seller_list'],
  ['🧧', '红包', 'Packets', '/pages-account/pages/red_packet/red_packet/red_packet_list'],
]

export function categoryPage(call: Call, id: number, name: Words): string {
  return `${LIST}?sub_cate_id=${id}&sub_cate_name=${encodeURIComponent(call.say(name))}`
}

export function menuPage(call: Call, [, , , target]: MenuEntry): string {
  return typeof target === 'string' ? target : categoryPage(call, ...target)
}
