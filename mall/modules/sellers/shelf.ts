/*
 * Serves a shop's own shelves: the categories its goods fall into, and the goods themselves. Each
 * request names a seller, who is looked up first; the seller's goods are then searched, and the
 * categories are worked out from what was found, so a category without goods of this shop does not
 * appear. The two category routes send the same data and differ in the key that holds the
 * sub-categories. The goods route makes its own search with the request's filters and builds
 * details for one page.
 */
import type { Article, Catalogue, Category } from '../../catalogue/catalogue'
import { goodsDetail } from '../../catalogue/goods-records'
import { searchGoods } from '../../catalogue/search'
import type { Context } from '../../context'
import { type Call, refuse } from '../../core/mall'
import { paged } from '../../core/wire'

/**
 * NoInfer lets the call alone decide F, so naming a field that the route does not declare fails to
 * compile.
 */
export const sellerOf = <F extends string>(call: Call<F>, catalogue: Catalogue, field: NoInfer<F>) =>
  catalogue.seller(call.number(field, -1)) ?? refuse('店铺不存在', 'This shop does not exist')

/** Best sellers first. */
export const goodsOfSeller = (catalogue: Catalogue, sellerId: number): Article[] =>
  searchGoods(catalogue, { sources: ['shop'], sellerId, order: 1 })

/** The categories that hold some of these goods, each with its sub-categories that do; the one with most comes first. */
export function shelvesOf(catalogue: Catalogue, goods: Article[]): { top: Category; subs: Category[] }[] {
  const used = new Set(goods.map((article) => article.categoryId))
  const all = [...catalogue.categories.values()]
  // The sort counts sub-categories, not goods: a top with three used subs and three goods stands
  // before one with two subs and fifty goods.
  return all
    .map((top) => ({ top, subs: all.filter((sub) => sub.parentId === top.id && used.has(sub.id)) }))
    .filter(({ subs }) => subs.length)
    .sort((a, b) => b.subs.length - a.subs.length)
}

export const named = (call: Call, categories: Category[]) =>
  categories.map(({ id, name }) => ({ id, name: call.say(name) }))

export function shelfRoutes({ mall, catalogue, vouchers }: Context): void {
  function shelves(call: Call<'seller_id'>) {
    const goods = goodsOfSeller(catalogue, sellerOf(call, catalogue, 'seller_id').id)
    return shelvesOf(catalogue, goods).map(({ top, subs }) => ({
      name: call.say(top.name),
      subs: named(call, subs),
    }))
  }

  mall.on('app.seller/seller_category/cate_list', (call) => ({
    data: shelves(call).map(({ name, subs }) => ({ name, sub_cate: subs })),
  }))

  mall.on('app.seller/seller_category/seller_cate_list', (call) => ({
    data: shelves(call).map(({ name, subs }) => ({ name, subCate: subs })),
  }))

  mall.on('app.seller/goods/seller_goods', (call) => {
    const found = searchGoods(catalogue, {
      sources: ['shop'],
      sellerId: sellerOf(call, catalogue, 'seller_id').id,
      categoryIds: [call.number('sub_cate_id')],
      words: call.text('searchVal'),
      order: 1,
    })
    // Paging comes before the mapping, so goodsDetail runs for the rows of this page and not for
    // the whole result.
    const page = paged(found, call.page())
    const rows = page.data.map((article) => {
      const { data, goods_short } = goodsDetail(call, catalogue, vouchers, article)
      const { id, name, image, min_price, quantity, spec, spec_goods } = data
      const { mobile_description } = goods_short
      return {
        id,
        name,
        image,
        min_price,
        quantity,
        spec,
        spec_goods,
        mobile_description,
        sale_count: article.sold,
      }
    })
    return {
      data: { ...page, data: rows },
      key: { cateKey: call.text('cateKey'), subCateKey: call.text('subCateKey') },
    }
  })
}
