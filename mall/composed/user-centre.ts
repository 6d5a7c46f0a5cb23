/*
 * Composes the user centre and the page of all services from the entries collected in Links.
 * addAccountLinks puts in those of the account pages, and the page functions read the lists on
 * each request, so whatever has been added by then appears. counted turns entries that have a
 * number beside them into widget fields, for the showcase as well.
 */
import type { UserEntry } from '@/records/page-builder'
import type { PageLink } from '../core/wire'
import { type Composer, type CountedEntry, glyph, type ServiceEntry } from './composer'
import type { Links } from './links'
import type { ComposedPage } from './pages'

/** The look of a card in the user centre. */
export const cardLook = { box_margin_side: 12, box_margin_bottom: 8, box_border_radius: 12 }

/**
 * The lists take different tuples. Entries of toolbar and orderStates end in a count key, which
 * counted passes on to the link. Those of services go through write.entries, those of more and
 * examples through write.serviceEntries, and they name their icons differently (pin against
 * user-add-line), so an entry cannot simply move from one to the other.
 */
export function addAccountLinks(links: Links): void {
  links.toolbar.add(20, ['message', '消息', 'Messages', '/pages-account/pages/account/msg/msg_list', 'msg'])
  links.services.add(80, [
    'pin',
    '收货地址',
    'Addresses',
    '/pages-account/pages/account/consignee/consignee_list',
  ])
  links.services.add(90, [
    'heart',
    '我的收藏',
    'My collection',
    '/pages-account/pages/account/collect/collect',
  ])
  links.services.add(110, [
    'feedback',
    '意见反馈',
    'Feedback',
    '/pages-account/pages/user_help/user_help/user_help_list',
  ])
  links.more.add(30, [
    'user-add-line',
    '邀请好友',
    'Invite friends',
    '/pages-account/pages/invite/invite/invite',
  ])
  links.examples.add(20, [
    'image-line',
    '商品海报',
    'Goods poster',
    '/pages-other/pages/goods/goods_detail/goods_share?id=101',
  ])
  // The id 1 is the one under which composedRoutes registers the showcase.
  links.examples.add(30, [
    'layout-grid-line',
    '页面组件',
    'All widgets',
    '/pages-account/pages/diy_page/diy_page/diy_page?id=1',
  ])
  // counted reads the state back out of this address. The digits have to agree with the order of
  // the tabs behind the badges: 1 unpaid, 2 to ship, 3 to receive.
  links.orderStates.add(10, [
    'balance',
    '待付款',
    'Unpaid',
    '/pages-account/pages/user_order/order_info/order_list?state=1',
    'order_list',
  ])
  links.orderStates.add(20, [
    'box',
    '待发货',
    'Unshipped',
    '/pages-account/pages/user_order/order_info/order_list?state=2',
    'order_list',
  ])
  links.orderStates.add(30, [
    'truck',
    '待收货',
    'Unreceived',
    '/pages-account/pages/user_order/order_info/order_list?state=3',
    'order_list',
  ])
}

export function counted(write: Composer, entries: CountedEntry[]): UserEntry[] {
  return entries.map(([icon, zh, en, page, key]) => {
    // Takes a single digit, as text: state=2 gives '2', and state=12 would give '1'. An address
    // without a state gives undefined, and the link then gets no state.
    const state = /state=(\d)/.exec(page)?.[1]
    // With an icon the name becomes the title, without one the tip.
    const name = write.say(zh, en)
    return {
      ...(icon ? { icon: { unicode: glyph[icon] }, title: name } : { tip: name }),
      link: write.link(page, key, state ? { state } : undefined),
      hasCount: 1 as const,
      showBadge: 1 as const,
    }
  })
}

/** A card whose heading leads on. */
function menuWithLink(write: Composer, title: string, entries: UserEntry[], more: string, page: PageLink) {
  // The link is added to the finished widget. This relies on write.menu returning a new object
  // each time; a shared one would carry the link into other menus.
  const menu = write.menu(title, entries)
  Object.assign(menu.data, { titleDesc: more, titleLink: write.link(page) })
  menu.style.showTitleDesc = 1
  return menu
}

/** The id of the page of all services. */
export const ALL_SERVICES = 2

/**
 * No colours are given, so part fills in #000000 and #ffffff. All groups are in one part, so page
 * 2 is answered without components. A group is sent even when its list is empty.
 */
export const allServices: ComposedPage = (write, links) => {
  const group = (zh: string, en: string, entries: ServiceEntry[]) => {
    const menu = write.menu(write.say(zh, en), write.serviceEntries(entries))
    Object.assign(menu.style, { yUpOutPadding: 8, yDonwOutPadding: 0 })
    return menu
  }
  return {
    title: write.say('全部服务', 'All services'),
    parts: [
      [
        group('更多订单', 'More orders', links.moreOrders.all()),
        group('钱包与积分', 'Money and points', links.money.all()),
        group('直播', 'Live', links.live.all()),
        group('同城', 'Local', links.local.all()),
        group('其他', 'Other', links.more.all()),
        group('示例页面', 'Examples', links.examples.all()),
      ],
    ],
  }
}

/**
 * The entries of links.cards are functions that return widgets for this request's Composer.
 * flatMap sets them between the user bar and the assets, and an empty result adds nothing.
 */
export const userCentre: ComposedPage = (write, links) => {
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
        menuWithLink(
          write,
          write.say('我的订单', 'My orders'),
          counted(write, links.orderStates.all()),
          write.say('全部订单', 'All orders'),
          '/pages-account/pages/user_order/order_info/order_list',
        ),
        menuWithLink(
          write,
          write.say('常用服务', 'Services'),
          write.entries(links.services.all()),
          write.say('全部服务', 'All services'),
          `/pages-account/pages/diy_page/diy_page/diy_page?id=${ALL_SERVICES}`,
        ),
      ],
    ],
  }
}
