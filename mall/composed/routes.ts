/*
 * Answers the app's requests for composed pages, the home menu and hot sales, and for the numbers
 * on badges. composedRoutes registers the pages and passes a request on to pages.part, which
 * builds the page anew and picks the part asked for. countRoutes filters the user's orders on
 * every request, so no counter has to be kept in step when an order changes state.
 */
import { goodsCard } from '../catalogue/goods-records'
import { searchGoods } from '../catalogue/search'
import type { Order, OrderState } from '../commerce/order'
import type { Context } from '../context'
import { type Call, refuse } from '../core/mall'
import { paged, picture } from '../core/wire'
import { iconPicture } from '../media/pictures'
import { home } from './home'
import { menuPage } from './menu'
import type { ComposedPage } from './pages'
import { showcase } from './showcase'
import { ALL_SERVICES, allServices, userCentre } from './user-centre'

export function composedRoutes({ mall, pages, links, catalogue }: Context): void {
  const none = () => refuse('没有这个页面', 'There is no such page')
  // The flag is read on each request, so the office button works at once without registering
  // routes again. Pages opened by id do not pass through here and stay available.
  const switchable = (page: ComposedPage) => (call: Call) => (pages.offered ? pages.part(call, page) : none())
  mall.on('app.diy_page/page/load_home', switchable(home))
  mall.on('app.diy_page/page/load_user_center', switchable(userCentre))
  mall.on('app.diy_page/page/load', (call) => {
    const id = call.number('id')
    // An unknown id ends in the refusal before part is called. The id goes along to be repeated in
    // the reply; the home and the user centre leave it at 0.
    return pages.part(call, pages.custom.get(id) ?? none(), id)
  })
  pages.custom.set(1, showcase)
  pages.custom.set(ALL_SERVICES, allServices)
  pages.serveGoods('app.diy_page/page/goods_list', 'shop')

  mall.on('app.index/index/menu_list', (call) => ({
    menu_list: links.homeMenu.all().map((entry) => {
      const url = menuPage(call, entry)
      const [thing, zh, en] = entry
      const route_config = { type: 'app' as const, route: url, url }
      return { name: call.say({ zh, en }), menu_src: picture(call, iconPicture(thing)), route_config }
    }),
  }))

  mall.on('app.goods/goods/hot_sales', (call) => {
    // Page 1 with four goods is all there is: last_page is set to 1 after the spread, whatever
    // paged worked out.
    const page = paged(searchGoods(catalogue, { sources: ['shop'], order: 1 }), 1, 4)
    return {
      data: { ...page, last_page: 1, data: page.data.map((article) => goodsCard(call, catalogue, article)) },
    }
  })
}

/**
 * The order is part of the reply: 'to ship' at index 1 becomes order_list_state_2, the same 2 as
 * in the user centre's link with state=2.
 */
const tabs: OrderState[] = ['unpaid', 'to ship', 'to receive', 'to review']

/** The numbers beside the user centre's entries. */
export function countRoutes({ mall, orders, messages, links, listOf }: Context): void {
  const ordersOf = (userId: number, fits: (order: Order) => boolean) =>
    orders.ofUser(userId).filter(fits).length
  /** The shop's order list opens on physical goods, so its badges count those. */
  const isListed = (order: Order) => listOf(order.module) === 'shop' && order.type === 'goods'
  const inState = (userId: number, state: OrderState) =>
    ordersOf(userId, (order) => isListed(order) && order.state === state)

  mall.on('app.diy_page/page/user_center_count', (call) => {
    const { user } = call
    return {
      data: {
        ...Object.fromEntries(Object.entries(links.counts).map(([key, count]) => [key, count(user)])),
        msg: messages.unread(user, 1) + messages.unread(user, 2),
        ...Object.fromEntries(tabs.map((state, i) => [`order_list_state_${i + 1}`, inState(user, state)])),
      },
    }
  })

  // The numbers carry no keys, so their order is their meaning. A counter that is not in
  // links.counts gives 0.
  mall.on('app.user_order/order_info/get_order_count', ({ user }) => ({
    total: [
      ordersOf(user, isListed),
      inState(user, 'unpaid'),
      inState(user, 'to receive'),
      Number(links.counts.after_service?.(user) ?? 0),
      Number(links.counts.complaints?.(user) ?? 0),
    ],
  }))

  // Counts a module's orders of any type and state, unlike the badges above, and gives 0 without a
  // user id.
  mall.on('app.index/index/module_order_count', (call) => ({
    module_order: links.orderLists.all().map(([zh, en, module, route]) => ({
      name: call.say({ zh, en }),
      route,
      num: call.userId ? ordersOf(call.userId, (order) => order.module === module) : 0,
    })),
  }))
}
