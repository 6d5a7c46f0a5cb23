/*
 * Serves the detail page of group goods: the ordinary goods reply with the lowest price and the
 * group size added.
 */
import { goodsDetail, leastPrice } from '../../catalogue/goods-records'
import { goodsOf } from '../../catalogue/goods-routes'
import type { Context } from '../../context'
import { yuan } from '../../core/money'
import { groupSize } from './groups'

export function groupBuyingRoutes({ mall, catalogue, vouchers }: Context): void {
  mall.on('app.pt_goods/pt_goods/pt_info', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    const reply = goodsDetail(call, catalogue, vouchers, article)
    const group = { pt_price: yuan(leastPrice(article)), success_num: groupSize(article) }
    // The group fields are spread last, so they win over fields of the same name in the ordinary
    // reply, which itself is not changed.
    return { ...reply, data: { ...reply.data, ...group } }
  })
}
