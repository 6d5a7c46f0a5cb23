import type { Category } from '../../catalogue/catalogue'
import { goodsCard, goodsDetail, leastPrice } from '../../catalogue/goods-records'
import { goodsOf } from '../../catalogue/goods-routes'
import { ids, searchGoods, sentSearch } from '../../catalogue/search'
import type { Context } from '../../context'
import { yuan } from '../../core/money'
import { paged } from '../../core/wire'
import { groupSize } from './groups'

export function groupBuyingRoutes({ mall, catalogue, vouchers }: Context): void {
  mall.on('app.pt_goods/pt_goods/pt_info', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    const reply = goodsDetail(call, catalogue, vouchers, article)
    const group = { pt_price: yuan(leastPrice(article)), success_num: groupSize(article) }
    return { ...reply, data: { ...reply.data, ...group } }
  })

  mall.on('app.pt_goods/pt_goods/goods_list', (call) => {
    const chosen = ids(call, 'pt_sub_cate')
    const found = searchGoods(catalogue, {
      ...sentSearch(call, ['pintuan']),
      types: call.list('goods_type'),
      brandIds: ids(call, 'brand'),
      categoryIds: chosen.length ? chosen : ids(call, 'pt_cate'),
      ignoreId: call.number('ignore_id'),
    })
    const page = paged(found, call.page())
    return { data: { ...page, data: page.data.map((article) => goodsCard(call, catalogue, article)) } }
  })

  mall.on('app.pt_cate/pt_cate/get_sub_cate', (call) => {
    const named = ({ id, name }: Category) => ({ id, name: call.say(name) })
    const { categories } = catalogue
    const top = categories.get(categories.get(call.number('pt_sub_cate_id'))?.parentId ?? 0)
    const beneath = [...categories.values()].filter(({ parentId }) => parentId === top?.id)
    return { sub_cate: beneath.map(named), ...(top ? { cate: named(top) } : {}) }
  })
}
