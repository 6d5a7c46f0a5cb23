import type { UserEntry } from '@/records/page-builder'
import { type ComposedPage, type Composer, type CountedEntry, glyph } from './composer'
import type { Links } from './links'

/** The look of a card in the user centre. */
export const cardLook = { box_margin_side: 12, box_margin_bottom: 8, box_border_radius: 12 }

export function addAccountLinks(links: Links): void {
  links.toolbar.add(20, ['message', '消息', 'Messages', '/pages-account/pages/account/msg/msg_list', 'msg'])
  links.services.add(80, [
    'pin',
    '收货地址',
    'Addresses',
    '/pages-account/pages/account/consignee/consignee_list',
  ])
  links.services.add(90, ['heart', '我的收藏', 'Favourites', '/pages-account/pages/account/collect/collect'])
  links.services.add(110, [
    'feedback',
    '意见反馈',
    'Feedback',
    '/pages-account/pages/user_help/user_help/user_help_list',
  ])
  links.money.add(120, ['gift', '邀请好友', 'Invite friends', '/pages-account/pages/invite/invite/invite'])
  links.more.add(30, [
    'share',
    '商品海报',
    'Goods poster',
    '/pages-other/pages/goods/goods_detail/goods_share?id=101',
  ])
  links.more.add(110, [
    'tag',
    '页面组件',
    'All widgets',
    '/pages-account/pages/diy_page/diy_page/diy_page?id=1',
  ])
  links.orderStates.add(10, [
    'balance',
    '待付款',
    'To pay',
    '/pages-account/pages/user_order/order_info/order_list?state=1',
    'order_list',
  ])
  links.orderStates.add(20, [
    'box',
    '待发货',
    'To ship',
    '/pages-account/pages/user_order/order_info/order_list?state=2',
    'order_list',
  ])
  links.orderStates.add(30, [
    'truck',
    '待收货',
    'To receive',
    '/pages-account/pages/user_order/order_info/order_list?state=3',
    'order_list',
  ])
}

export function counted(write: Composer, entries: CountedEntry[]): UserEntry[] {
  return entries.map(([icon, zh, en, page, key]) => {
    const state = /state=(\d)/.exec(page)?.[1]
    const name = write.say(zh, en)
    return {
      ...(icon ? { icon: { unicode: glyph[icon] }, title: name } : { tip: name }),
      link: write.link(page, key, state ? { state } : undefined),
      hasCount: 1 as const,
      showBadge: 1 as const,
    }
  })
}

export const userCentre: ComposedPage = (write) => {
  const { links } = write
  const ordersMenu = write.menu(write.say('我的订单', 'My orders'), counted(write, links.orderStates.all()))
  Object.assign(ordersMenu.data, {
    titleDesc: write.say('全部订单', 'All orders'),
    titleLink: write.link('/pages-account/pages/user_order/order_info/order_list'),
  })
  ordersMenu.style.showTitleDesc = 1
  return {
    title: write.say('会员中心', 'Account'),
    color: '#000000',
    bgcolor: '#ffd9e0',
    parts: [
      [
        write.widget(
          'userInfoBar',
          { operatelist: counted(write, links.toolbar.all()), infolist: [], show_info: 0 },
          {
            box_padding_top: 12,
            box_padding_side: 12,
            box_padding_bottom: 12,
            attach_type: 1,
            a_u_position: 'row',
            avatar_img_width: 56,
            username_font_size: 19,
            username_weight: 600,
          },
        ),
        ...links.cards.all().flatMap((widgets) => widgets(write)),
        write.widget(
          'userShortcutMenu',
          { infolist: counted(write, links.assets.all()) },
          {
            ...cardLook,
            box_padding_top: 10,
            box_padding_side: 4,
            box_padding_bottom: 10,
            bgcolor: '#fff',
            info_num_size: 17,
            info_tip_size: 12,
            info_tip_color: '#555',
          },
        ),
        ordersMenu,
        write.menu('', write.entries(links.services.all())),
      ],
      [
        write.menu(write.say('更多订单', 'More orders'), write.entries(links.moreOrders.all())),
        write.menu(write.say('钱包与积分', 'Money and points'), write.entries(links.money.all())),
        write.menu(write.say('直播与同城', 'Live and local'), write.entries(links.liveAndLocal.all())),
        write.menu(write.say('其他', 'Other'), write.entries(links.more.all())),
      ],
    ],
  }
}
