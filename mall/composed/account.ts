/*
 * Composes the account page from fixed tables of labels and page paths. The tables hold both
 * languages and no finished links, since those need the `Composer` that arrives with each call of
 * `userCentre`. Plain entries go through `write.entries`, while entries that carry a count key go
 * through `counted`, which turns them into icons or bare labels with a badge. The resulting
 * widgets are laid out in two groups: the user's own bars, order states and services first, the
 * longer menus after them.
 */
import type { UserEntry } from '@/records/page-builder'
import { type ComposedPage, type Composer, type Entry, glyph, type Glyph } from './composer'

/**
 * These prefixes are read while the tables below are being built, so they have to stay above them.
 */
const account = '/pages-account/pages'
const other = '/pages-other/pages'

/**
 * Each row is an icon, the Chinese label, the English label and the page path. These links show no
 * count; a row that needs one belongs in a `Counted` table, whose fifth element is the key.
 */
const services: Entry[] = [
  ['group', '我的拼团', 'My groups', '/pintuan/pages/pt_account/pt_account/my_orders'],
  ['flash', '秒杀订单', 'Seckill orders', '/seckill/pages/seckill_account/seckill_account/order_list'],
  ['gift', '积分商城', 'Points mall', `${account}/score_mall/index/index`],
  ['live', '直播', 'Live', '/liveplay/pages/live_index/live_index/index'],
  ['scooter', '外卖订单', 'Takeout orders', '/takeout/pages/to_user_order/order_info/order_list'],
  [
    'calendar',
    '我的预约',
    'My bookings',
    '/service/pages/service_reservation/service_reservation/my_service_reservation',
  ],
  ['share', '推广中心', 'Promoters', '/prorate/pages/pr_account/pr_account/profile'],
  ['pin', '收货地址', 'Addresses', `${account}/account/consignee/consignee_list`],
  ['heart', '我的收藏', 'Favourites', `${account}/account/collect/collect`],
  ['service', '客服', 'Service', `${other}/system/customer_service/customer_service`],
  ['feedback', '意见反馈', 'Feedback', `${account}/user_help/user_help/user_help_list`],
  ['question', '帮助', 'Help', `${other}/system/help_article/help_article_list`],
]

/**
 * Order lists that have pages of their own, apart from the main list that `states` filters. The
 * same icon may stand in several tables, because nothing here looks a row up by its icon.
 */
const orders: Entry[] = [
  ['timer', '限时购订单', 'Flash orders', '/flashsale/pages/fs_account/fs_account/order_list'],
  ['group', '拼团订单', 'Group orders', '/pintuan/pages/pt_account/pt_account/order_list'],
  ['invite', '好友拼单', 'Friends’ groups', '/pintuan/pages/pt_account/pt_account/friend_orders'],
  ['gift', '积分订单', 'Points orders', `${account}/score_mall/order_info/order_list`],
  ['tools', '服务订单', 'Services', '/service/pages/service_order/service_order/order_list'],
  ['box', '套餐订单', 'Packages', '/service/pages/service_package_order/service_package_order/order_list'],
  ['share', '推广订单', 'Promotion orders', '/prorate/pages/pr_order/pr_order/list'],
  ['crown', '会员订单', 'Membership', `${other}/vip/order_info/order_list`],
  ['balance', '买单记录', 'Paid in store', `${account}/cash_order/order_info/order_list`],
  ['history', '积分充值单', 'Points bought', '/score/pages/score_account/score_recharge/recharge_order'],
  ['trophy', '我的奖品', 'My prizes', '/score/pages/score_account/score_draw/prize'],
  ['refund', '申诉', 'Complaints', `${account}/user_order/order_info/order_complain_list`],
]

const money: Entry[] = [
  ['exchange', '提现', 'Withdraw', `${account}/withdraw/withdraw/withdraw`],
  ['balance', '银行卡', 'Bank cards', `${account}/account/bankcard/bankcard_list`],
  ['store', '商户余额', 'Shop balances', `${account}/account/user_seller_balance/user_seller_balance`],
  ['coins', '分润', 'Profit share', `${account}/account/account_detail/profit_share`],
  ['plus', '积分充值', 'Buy points', '/score/pages/score_account/score_recharge/score_recharge'],
  ['share', '积分转账', 'Send points', '/score/pages/score_account/transfer/transfer'],
  ['history', '转账记录', 'Points sent', '/score/pages/score_account/transfer/transfer_history'],
  ['trophy', '积分抽奖', 'Lucky draw', '/score/pages/score_account/score_draw/score_draw'],
  ['coupon', '消费券', 'Order coupons', `${account}/account/coupon/order_coupon`],
  ['pin', '自提券', 'Pickup coupons', `${account}/account/self_pickup_coupon/self_pickup_coupon`],
  ['box', '我的仓库', 'My depot', `${account}/depot/depot/depot`],
  ['gift', '邀请好友', 'Invite friends', `${account}/invite/invite/invite`],
]

/**
 * A path may carry its own query, as the widgets row does with `id=1`. Only the `Counted` tables
 * have their query parsed, and there only for `state`.
 */
const creators: Entry[] = [
  ['broadcast', '同城首页', 'Local posts', '/publish/pages/publish_index/index/index'],
  ['article', '同城发布', 'All posts', '/publish/pages/publish_index/publish/publish_list'],
  ['orders', '我的发布', 'My posts', '/publish/pages/publish_account/my_publish/my_publish'],
  ['tools', '发布示例', 'Posting demo', '/publish/pages/publish_index/demo/demo'],
  ['live', '直播入口', 'Live pages', '/liveplay/pages/index/index/index'],
  ['heart', '关注的主播', 'Hosts I follow', '/liveplay/pages/live_hosts/hosts/hosts'],
  ['broadcast', '小程序直播', 'Mini live', '/wxliveplay/pages/wl_index/wl_index/index'],
  ['plus', '小程序主播', 'Mini host', '/wxliveplay/pages/anchor_apply/anchor_apply/index'],
  ['live', '小程序空间', 'Mini studio', '/wxliveplay/pages/anchor_space/anchor_space/index'],
  ['store', '商户入驻', 'Open a shop', `${account}/seller/seller_application/seller_application`],
  ['tag', '页面组件', 'All widgets', `${account}/diy_page/diy_page/diy_page?id=1`],
  ['question', '常见问题', 'Questions', `${other}/system/common_question/common_question_list`],
]

/**
 * An entry with a count. `key` is handed to `write.link` beside the page, and several entries may
 * share one. An empty `icon` is a real choice, not a gap: it makes `counted` produce a bare label.
 */
type Counted = [icon: Glyph | '', zh: string, en: string, page: string, key: string]

/**
 * None of these has an icon, so each becomes a `tip` without a picture in the shortcut menu.
 */
export const own: Counted[] = [
  ['', '余额', 'Balance', `${account}/account/account_detail/balance`, 'balance'],
  ['', '积分', 'Points', `${account}/account/account_detail/score`, 'score'],
  ['', '优惠券', 'Coupons', `${account}/account/voucher/voucher`, 'voucher'],
  ['', '红包', 'Red packets', `${account}/account/red_packet/red_packet`, 'red_packet'],
]

/**
 * Shared by `states` and the "All orders" link, so both lead to the same order pages.
 */
const list = `${account}/user_order/order_info`
/**
 * The first four share one page and one key and differ only in `state`. That digit must therefore
 * stay in the path, or their links would no longer be told apart. After-sales has its own page and
 * key and needs no state.
 */
const states: Counted[] = [
  ['balance', '待付款', 'To pay', `${list}/order_list?state=1`, 'order_list'],
  ['box', '待发货', 'To ship', `${list}/order_list?state=2`, 'order_list'],
  ['truck', '待收货', 'To receive', `${list}/order_list?state=3`, 'order_list'],
  ['chat', '待评价', 'To review', `${list}/order_list?state=4`, 'order_list'],
  ['refund', '售后', 'After-sales', `${list}/after_service_list`, 'after_service'],
]

/**
 * Keeps the order of `entries` and drops none, so an empty table gives an empty list. Every entry
 * asks for a count and a badge, whatever its key.
 */
export function counted(write: Composer, entries: Counted[]): UserEntry[] {
  return entries.map(([icon, zh, en, page, key]) => {
    // Reads the state back out of the path, so it is written only once: `order_list?state=3` gives
    // '3', and the link gets `{ state: '3' }` as well as the full path. Only one digit is
    // captured, so a state of 12 would arrive as '1'. Without a match the link gets no extra
    // parameters.
    const state = /state=(\d)/.exec(page)?.[1]
    const name = write.say(zh, en)
    // The label goes into `title` when there is an icon and into `tip` when there is none, never
    // into both.
    return {
      ...(icon ? { icon: { unicode: glyph[icon] }, title: name } : { tip: name }),
      link: write.link(page, key, state ? { state } : undefined),
      hasCount: 1 as const,
      showBadge: 1 as const,
    }
  })
}

/**
 * Runs anew for each composer, so labels and links are made for that call, while the tables above
 * are shared between calls and must not be changed here.
 */
export const userCentre: ComposedPage = (write) => {
  const operations: Counted[] = [
    ['settings', '设置', 'Settings', `${other}/system/setting/setting`, ''],
    ['message', '消息', 'Messages', `${account}/account/msg/msg_list`, 'msg'],
  ]
  // Spread first into the styles of the member bar and the shortcut menu, giving both the same
  // margins and corners. A key written after the spread would override it for that widget alone.
  const card = { box_margin_side: 12, box_margin_bottom: 8, box_border_radius: 12 }
  const ordersMenu = write.menu(write.say('我的订单', 'My orders'), counted(write, states), 5)
  // The heading's link is added to the finished menu, before it is placed in `parts`. It uses the
  // order list without a `state`, so it is not narrowed to one of the states beneath it.
  Object.assign(ordersMenu.data, {
    titleDesc: write.say('全部订单', 'All orders'),
    titleLink: write.link(`${list}/order_list`),
  })
  // The heading's text sits in `data`, but this switch belongs to `style`; change the two
  // together.
  ordersMenu.style.showTitleDesc = 1
  return {
    title: write.say('会员中心', 'Account'),
    color: '#000000',
    bgcolor: '#ffd9e0',
    parts: [
      [
        write.widget(
          'userInfoBar',
          { operatelist: counted(write, operations), infolist: [], show_info: 0 },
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
        write.widget(
          'userVipBar',
          {
            infolist: [
              {
                tip: write.say('Orbelle 会员', 'Orbelle Member'),
                link: write.link(`${other}/vip/orderpay/vip_order_confirm`),
              },
            ],
          },
          {
            ...card,
            box_padding_side: 14,
            bgcolor: 'linear-gradient(100deg, #2b2b36, #4a4350)',
            info_num_size: 20,
          },
        ),
        write.widget(
          'userShortcutMenu',
          { infolist: counted(write, own) },
          {
            ...card,
            box_padding_top: 10,
            box_padding_bottom: 10,
            bgcolor: '#fff',
            info_num_size: 18,
            info_tip_size: 12,
            info_tip_color: '#666',
          },
        ),
        ordersMenu,
        write.menu('', write.entries(services)),
      ],
      [
        write.menu(write.say('更多订单', 'More orders'), write.entries(orders)),
        write.menu(write.say('钱包与积分', 'Money and points'), write.entries(money)),
        write.menu(write.say('直播与同城', 'Live and local'), write.entries(creators)),
      ],
    ],
  }
}
