/*
 * Works out the commission on goods and serves the goods pages that show it. `unitCommission` is
 * the one formula: the amounts shown here and those promised to an order both come from it, at a
 * level that `promoters` derives from settled sales. The detail call also notes the code that a
 * user arrived with in `lastCodes`, a map that the caller owns and reads at checkout.
 */
import type { Article } from '../../catalogue/catalogue'
import { goodsCard, goodsDetail, leastPrice, regularFields } from '../../catalogue/goods-records'
import { goodsOf, goodsPoster } from '../../catalogue/goods-routes'
import { ids, searchGoods, sentSearch } from '../../catalogue/search'
import type { Context } from '../../context'
import { percentOf, yuan } from '../../core/money'
import { paged } from '../../core/wire'
import { BASE_LEVEL, type Level, type Promoters } from './promoters'

/**
 * Declaration merging: this adds a key to the catalogue's `Sources` for the type checker and
 * leaves nothing at run time. The source itself is registered by `addSource` below.
 */
declare module '../../catalogue/catalogue' {
  interface Sources {
    prorate: true
  }
}

export const GOODS_PAGE = '/prorate/pages/pr_goods/pr_goods/goods_detail'

/** The commission on one unit that is sold at this price. */
export const unitCommission = (article: Article, level: Level, price: number): number =>
  article.source === 'prorate' ? percentOf(price, level.percent) : 0

/** The commission on the dearest option. */
const mostCommission = (article: Article, level: Level): number =>
  unitCommission(article, level, Math.max(...article.skus.map((sku) => sku.price)))

/** The goods that pay commission. `lastCodes` gets the code under which each user last saw goods. */
export function installGoods(
  { mall, catalogue, vouchers, pages }: Context,
  promoters: Promoters,
  lastCodes: Map<number, string>,
): void {
  catalogue.addSource('prorate', { page: GOODS_PAGE, skuFields: regularFields })
  // This list shows the base level's 8 percent to whoever asks, so a promoter of a higher level
  // sees more on the detail page than here. A dearest option of 10,000 cents gives 800.
  pages.serveGoods('app.pr_diy_page/pr_page/goods_list', 'prorate', (article) => ({
    prorate: yuan(mostCommission(article, BASE_LEVEL)),
  }))

  mall.on('app.pr_goods/pr_goods/pr_info', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    const { goods_short, data } = goodsDetail(call, catalogue, vouchers, article)
    const [code, ownCode] = [call.text('invite_code'), promoters.codeOf(call.userId)]
    // An empty code is stored too, so goods opened without a code replace the code of an earlier
    // visit. Guests have no entry.
    if (call.userId) lastCodes.set(call.userId, code)
    const level = promoters.levelOf(call.userId)
    // From the cheapest to the dearest option. At 8 percent, options of 5,000 and 10,000 cents
    // give 400 and 800, joined by a hyphen. The `Set` below leaves one amount when both read the
    // same, as with a single price.
    const bounds = [unitCommission(article, level, leastPrice(article)), mostCommission(article, level)]
    return {
      goods_short: { ...goods_short, prorate: [...new Set(bounds.map(yuan))].join('-') },
      data: { ...data, original_price: data.min_price },
      // Only promoters are promised commission.
      is_prorate: ownCode && article.source === 'prorate' ? 1 : 0,
      is_my_code: ownCode && code === ownCode ? 1 : 0,
    }
  })

  mall.on('app.pr_goods/pr_goods/goods_list', (call) => {
    // `type` wins over `goods_type` when both are sent.
    const found = searchGoods(catalogue, {
      ...sentSearch(call, ['prorate']),
      types: call.list(call.text('type') ? 'type' : 'goods_type'),
      brandIds: ids(call, 'brand'),
      ignoreId: call.number('ignore_id'),
    })
    // Cards are made after paging, so the commission is worked out for the goods of one page only.
    const page = paged(found, call.page())
    const cards = page.data.map((article) => ({
      ...goodsCard(call, catalogue, article),
      max_prorate: yuan(mostCommission(article, promoters.levelOf(call.userId))),
    }))
    const owner = promoters.byCode(call.text('invite_code'))
    // A list without a code counts as the caller's own. Under another promoter's code `is_prorate`
    // is 0, even if the caller is a promoter too.
    const isOwn = !call.text('invite_code') || owner?.userId === call.userId
    return {
      data: { ...page, data: cards },
      ...(owner?.shopName ? { title: owner.shopName } : {}),
      is_prorate: isOwn && promoters.known(call.userId) ? 1 : 0,
    }
  })

  mall.on('app.pr_goods/pr_goods/shareimage', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    const code = promoters.codeOf(call.userId)
    // Users who are not promoters get a poster without the `invite_code` parameter, not one with
    // an empty code.
    const query = new URLSearchParams({ id: String(article.id), ...(code ? { invite_code: code } : {}) })
    return goodsPoster(call, catalogue, vouchers, article, `${GOODS_PAGE}?${query}`)
  })
}
