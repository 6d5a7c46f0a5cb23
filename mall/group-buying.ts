/*
 * Adds group buying to the mall: a detail reply with the group price, a goods list narrowed to
 * group goods, and a module entry with order routes, pages and payment settings. Both handlers
 * lean on the ordinary goods helpers and change just what differs for groups. The order routes are
 * only named in the entry, as strings for `registerModule`.
 */
import type { Catalogue } from './catalogue'
import type { Commerce } from './commerce'
import type { Mall } from './core'
import { goodsCard, goodsDetail, leastPrice } from './goods-records'
import { goodsOf } from './goods-routes'
import { yuan } from './money'
import { searchGoods, sentSearch } from './search'
import type { Vouchers } from './vouchers'
import { paged } from './wire'

const GROUP_SIZE = 3

/** Goods that cost less for those who buy them together. */
export function groupBuyingRoutes(
  mall: Mall,
  catalogue: Catalogue,
  vouchers: Vouchers,
  { registerModule }: Commerce,
): void {
  mall.on('app.pt_goods/pt_goods/pt_info', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    const reply = goodsDetail(call, catalogue, vouchers, article)
    const group = { pt_price: yuan(leastPrice(article)), success_num: GROUP_SIZE }
    // The group's fields are spread last, so they win over fields of the same name. Reply and data
    // are copied, not changed in place.
    return { ...reply, data: { ...reply.data, ...group } }
  })

  mall.on('app.pt_goods/pt_goods/goods_list', (call) => {
    const found = searchGoods(catalogue, {
      ...sentSearch(call, ['pintuan']),
      ignoreId: call.number('ignore_id'),
    })
    const page = paged(found, call.page())
    // Paging comes first, so cards are made just for the articles of the requested page; the
    // page's other fields stay as they are.
    return { data: { ...page, data: page.data.map((article) => goodsCard(call, article)) } }
  })

  registerModule({
    name: 'pintuan',
    checkoutAs: 'pintuan',
    payAs: 'pintuan',
    routes: { buy: 'app.pt_order/pt_order/pt_start', create: 'app.pt_order/pt_order/create' },
    pages: {
      goods: '/pintuan/pages/pt_index/pt_index/goods_detail',
      list: '/pintuan/pages/pt_account/pt_account/order_list',
      detail: '/pintuan/pages/pt_account/pt_account/order_detail',
    },
    tabs: {},
    price: 'offerPrice',
    memberPrice: false,
    redPacket: 'shopper',
    payMinutes: 30,
  })
}
