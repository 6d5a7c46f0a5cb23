/*
 * Serves composed pages part by part and the counts shown beside the entries of the user centre. A
 * load request picks a page function, `ComposedPages.part` runs it with a new `Composer` for the
 * caller, and the requested part goes out with the totals. The home and the user centre also
 * depend on the shared `offered` flag, which the office section flips while the mall runs. The
 * counts are worked out per request from orders, vouchers, messages and the ledger.
 */
import { html } from 'hono/html'
import type { DiyPageReply } from '@/records/page-builder'
import type { RouteFor } from '@/records/routes'
import { userCentre } from './account'
import { type ComposedPage, Composer } from './composer'
import { home } from './home'
import { liveHome, miniLiveHome, postsHome } from '../modules/live/composed-pages'
import { showcase } from './showcase'
import type { Catalogue } from '../catalogue/catalogue'
import { type Call, type Mall, refuse } from '../core/mall'
import type { Commerce } from '../commerce/commerce'
import type { Ledger } from '../people/ledger'
import type { Messages } from '../people/messages'
import { yuan } from '../core/money'
import { button, type OfficeSection } from '../core/office'
import type { Order, OrderState } from '../commerce/orders'
import type { Vouchers } from '../catalogue/vouchers'

interface Others {
  catalogue: Catalogue
  shop: Commerce
  ledger: Ledger
  vouchers: Vouchers
  messages: Messages
}

const customPages: Record<number, ComposedPage> = { 1: showcase }

/** The pages that the mall composes for the app. Without them the app shows its own home and user centre. */
export class ComposedPages {
  /**
   * Held in memory only, so a new instance starts with the pages offered.
   */
  offered = true

  constructor(private catalogue: Catalogue) {}

  /** One part of a page; past the last one there is nothing more. */
  part(call: Call, page: ComposedPage, id = 0): DiyPageReply {
    // The whole page is composed for each part. With a new composer the numbering of widget ids
    // starts over, so a widget in part two gets the same id in each request as long as the page is
    // unchanged.
    const { title, parts, color = '#000000', bgcolor = '#ffffff' } = page(new Composer(call, this.catalogue))
    const number = call.page()
    // Pages count from 1 and `parts` from 0. With two parts, page 3 gets no components but still a
    // `total_page` of 2. `id_increment` counts the components of all parts, not just this one.
    return {
      id,
      title,
      color,
      bgcolor,
      diy_page: { components: parts[number - 1] ?? [], id_increment: parts.flat().length },
      page: { page: number, total_page: parts.length },
    }
  }
}

export function pageBuilderRoutes(mall: Mall, pages: ComposedPages, others: Others): void {
  const none = () => refuse('没有这个页面', 'There is no such page')
  // The flag is read inside the handler, so flipping it works at once, without registering the
  // routes again.
  const switchable = (page: ComposedPage) => (call: Call) => (pages.offered ? pages.part(call, page) : none())
  mall.on('app.diy_page/page/load_home', switchable(home))
  mall.on('app.diy_page/page/load_user_center', switchable(userCentre))
  mall.on('app.diy_page/page/load', (call) => {
    const id = call.number('id')
    // An id without a custom page is refused before anything is composed. This route does not look
    // at `offered`.
    return pages.part(call, customPages[id] ?? none(), id)
  })
  // These pages are served whatever `offered` says.
  const always: [RouteFor<DiyPageReply>, ComposedPage][] = [
    ['app.diy_page/diy_page/load_page', postsHome],
    ['app.liveplay/diy_page/load_home', liveHome],
    ['app.wl_diy_page/wl_page/load_home', miniLiveHome],
  ]
  for (const [route, page] of always) mall.on(route, (call) => pages.part(call, page))
  countRoutes(mall, others)
}

/**
 * The order is part of the reply: the place in this list becomes the number in
 * `order_list_state_1` to `order_list_state_4`, so "to ship" is 2.
 */
const tabs: OrderState[] = ['unpaid', 'to ship', 'to receive', 'to review']

/** What the user centre tells beside its entries. */
function countRoutes(mall: Mall, { shop, ledger, vouchers, messages }: Others): void {
  const ordersOf = (userId: number, fits: (order: Order) => boolean) =>
    shop.orders.ofUser(userId).filter(fits).length
  // Counts the shop's own orders only; those of the other modules are counted by
  // `module_order_count`.
  const inState = (userId: number, ...states: OrderState[]) =>
    ordersOf(userId, (order) => order.module === 'shop' && states.includes(order.state))
  // Held is not enough: vouchers that `isUsable` turns down are left out of the count.
  const held = (userId: number, kind: 'voucher' | 'red packet') =>
    vouchers.heldBy(userId, kind).filter((one) => vouchers.isUsable(one)).length

  mall.on('app.diy_page/page/user_center_count', (call) => {
    const { user } = call
    return {
      data: {
        balance: yuan(ledger.amount(user, 'balance')),
        score: ledger.amount(user, 'score'),
        voucher: held(user, 'voucher'),
        red_packet: held(user, 'red packet'),
        msg: messages.unread(user, 1) + messages.unread(user, 2),
        after_service: inState(user, 'refunding'),
        ...Object.fromEntries(tabs.map((state, i) => [`order_list_state_${i + 1}`, inState(user, state)])),
      },
    }
  })

  // The numbers have no names, so their order matters: all shop orders, unpaid, to receive,
  // refunding and a fixed 0.
  mall.on('app.user_order/order_info/get_order_count', ({ user }) => ({
    total: [
      ordersOf(user, (order) => order.module === 'shop'),
      inState(user, 'unpaid'),
      inState(user, 'to receive'),
      inState(user, 'refunding'),
      0,
    ],
  }))

  mall.on('app.user/coupon/coupon_count', ({ user }) => ({
    data: {
      redpacket_num: held(user, 'red packet'),
      voucher_num: held(user, 'voucher'),
      ordercoupon_num: 0,
      self_pickup_coupon_num: 0,
    },
  }))

  mall.on('app.user_seller_balance/user_seller_balance/total_balance', ({ user }) => {
    // Without a user the balance is an empty text, not an amount.
    return { balance: user ? '0.00' : '' }
  })

  // The third column is compared with `order.module` and has to match it exactly, or the count
  // stays 0.
  const modules = [
    ['拼团订单', 'Group orders', 'pintuan', '/pintuan/pages/pt_account/pt_account/order_list'],
    ['秒杀订单', 'Seckill orders', 'seckill', '/seckill/pages/seckill_account/seckill_account/order_list'],
    ['外卖订单', 'Takeout orders', 'takeout', '/takeout/pages/to_user_order/order_info/order_list'],
    ['积分订单', 'Points orders', 'score', '/pages-account/pages/score_mall/order_info/order_list'],
    ['服务订单', 'Services', 'service', '/service/pages/service_order/service_order/order_list'],
  ] as const
  // A caller who is not signed in still gets every entry, each with 0, and no orders are looked
  // up.
  mall.on('app.index/index/module_order_count', (call) => ({
    module_order: modules.map(([zh, en, module, route]) => ({
      name: call.say({ zh, en }),
      route,
      num: call.userId ? ordersOf(call.userId, (order) => order.module === module) : 0,
    })),
  }))
}

export function composedSection(pages: ComposedPages): OfficeSection {
  return {
    title: 'Composed pages',
    // The text tells the present state, while the button names the opposite one, which a press
    // leads to.
    render: () =>
      html`<p>
          ${pages.offered ? 'The mall composes the home and the user centre' : 'The app shows its own'}
        </p>
        ${button('composed', pages.offered ? 'Take them away' : 'Offer them again')}`,
    actions: {
      // The key has to equal the first argument of `button` above. It flips the flag instead of
      // setting it, so two presses cancel out.
      composed: () => {
        pages.offered = !pages.offered
      },
    },
  }
}
