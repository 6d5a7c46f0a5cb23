import type { Article, Catalogue } from '../../catalogue/catalogue'
import { goodsCard, goodsDetail, leastPrice, stockOf } from '../../catalogue/goods-records'
import { goodsOf } from '../../catalogue/goods-routes'
import { categoryTree } from '../../catalogue/module-goods'
import { ids, searchGoods } from '../../catalogue/search'
import type { Context } from '../../context'
import { type CallOf, refuse } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged } from '../../core/wire'

const PER_PAGE = 12

/** The most units of one SKU that one exchange may take. */
export const limitOf = (article: Article): number => (article.type === 'goods' ? 5 : 2)

const leastScore = (article: Article): number => Math.min(...article.skus.map((sku) => sku.score ?? 0))

/**
 * Suggestions are names of the shop's goods, which no points goods bear. Words that find nothing are tried in
 * pieces: long English words and pairs of Chinese characters, the last first, since that names the thing.
 */
function wordsToSearch(catalogue: Catalogue, words: string): string {
  const [name = ''] = words.split(/,| with | for /)
  const pieces = [...name.matchAll(/[a-z]{4,}|(?=(\p{sc=Han}{2}))/giu)].map(([word, pair]) => pair ?? word)
  const finds = (text: string) => searchGoods(catalogue, { sources: ['score'], words: text }).length > 0
  return [words, ...pieces.reverse()].find(finds) ?? words
}

function findGoods(call: CallOf<'app.score_goods/score_goods/goods_list'>, catalogue: Catalogue): Article[] {
  const order = call.number('order_by_type')
  const [min, max] = [call.number('min_score'), call.number('max_score') || Infinity]
  const chosen = ids(call, 'sub_cate_id')
  const found = searchGoods(catalogue, {
    sources: ['score'],
    words: wordsToSearch(catalogue, call.text('keywords')),
    types: call.list('type'),
    brandIds: ids(call, 'brand_ids'),
    categoryIds: chosen.length ? chosen : ids(call, 'score_cate_id'),
    sellerId: call.number('seller_id') || undefined,
    ignoreId: call.number('ignore_id'),
    order,
  })
    .filter((article) => leastScore(article) >= min && leastScore(article) <= max)
    .filter((article) => !call.number('is_recommend') || stockOf(article) > 0)
  if (order !== 2 && order !== 3) return found
  return found.sort((a, b) => (leastScore(a) - leastScore(b)) * (order === 2 ? 1 : -1))
}

export function goodsRoutes({ mall, catalogue, vouchers }: Context): void {
  mall.on('app.score_cate/score_cate/cate_tree', (call) => ({
    cate_tree: categoryTree(call, catalogue, 'score'),
  }))

  mall.on('app.score_cate/score_cate/get_sub_cate', (call) => {
    const { id, name } =
      catalogue.categories.get(call.number('score_sub_cate_id')) ?? refuse('分类不存在', 'No such category')
    return { data: { id, name: call.say(name) } }
  })

  mall.on('app.score_goods/score_goods/goods_list', (call) => {
    const page = paged(findGoods(call, catalogue), call.page(), PER_PAGE)
    return { data: { ...page, data: page.data.map((article) => goodsCard(call, catalogue, article)) } }
  })

  mall.on('app.score_goods/score_goods/goods_info', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    if (article.source !== 'score') refuse('该商品不能用积分兑换', 'This product is not sold for points')
    const { goods_short, data } = goodsDetail(call, catalogue, vouchers, article)
    const price = { min_score: leastScore(article), min_score_price: yuan(leastPrice(article)) }
    return {
      goods_short: { ...goods_short, ...price },
      data: { ...data, ...price, user_limit_per_time: limitOf(article) },
    }
  })
}
