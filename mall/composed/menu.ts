/*
 * Adds the category entries to the home's menu and turns any menu entry into the page it opens.
 * Categories stay as an id with both names until a call is there to choose the language.
 */
import type { PagePath } from '@/runtime/url'
import type { Call, Words } from '../core/mall'
import type { PageLink } from '../core/wire'
import type { MenuEntry, Target } from './composer'
import type { Links } from './links'

const LIST: PagePath = '/pages-other/pages/goods/goods_list/goods_list'

const category = (id: number, zh: string, en: string): Target => [id, { zh, en }]

/** After the modules: nothing hints at the menu's second page, and categories also have their own tab. */
export function addCategoryLinks(links: Links): void {
  // The entry's label and the category's name are separate: the label stands under the icon, the
  // name goes into the link.
  links.homeMenu.add(310, ['🍎', '生鲜水果', 'Fruit', category(211, '水果', 'Fruit')])
  links.homeMenu.add(320, ['📱', '手机数码', 'Phones', category(231, '手机平板', 'Phones')])
  links.homeMenu.add(330, ['👗', '女装', 'Women', category(241, '女装', 'Women')])
  links.homeMenu.add(340, ['👟', '运动鞋靴', 'Trainers', category(251, '运动鞋', 'Trainers')])
  links.homeMenu.add(350, ['🧴', '美妆护肤', 'Beauty', category(271, '护肤洗护', 'Skin and body')])
  links.homeMenu.add(360, ['🛋️', '家居', 'Home', category(261, '家具', 'Furniture')])
  links.homeMenu.add(370, ['🍼', '母婴', 'Baby', category(281, '母婴', 'Baby')])
  links.homeMenu.add(380, ['💐', '鲜花', 'Flowers', category(264, '鲜花绿植', 'Flowers and plants')])
}

export function categoryPage(call: Call, id: number, name: Words): PageLink {
  // The name is encoded because a space or an ampersand would break the query: "Skin and body"
  // becomes `Skin%20and%20body`.
  return `${LIST}?sub_cate_id=${id}&sub_cate_name=${encodeURIComponent(call.say(name))}`
}

export function menuPage(call: Call, [, , , target]: MenuEntry): PageLink {
  // A string is already a page; otherwise the pair is spread into id and name.
  return typeof target === 'string' ? target : categoryPage(call, ...target)
}
