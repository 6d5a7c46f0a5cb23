/*
 * Answers a module's category and goods-list requests by searching the catalogue anew on each
 * call. The category functions first collect the sub-categories that the module's goods name, so
 * one without goods stays out. The list function turns the request's fields into a single search.
 */
import type { CategoryTree } from '@/records/content'
import type { ModuleListField } from '@/records/goods'
import type { Call } from '../core/mall'
import { picture } from '../core/wire'
import type { Article, Catalogue, Category, Source } from './catalogue'
import { ids, searchGoods, sentSearch } from './search'

/** The sub-categories in which a module has goods. */
function stocked(catalogue: Catalogue, source: Source): Category[] {
  // Sold-out goods count too: searchGoods may sort them last but does not drop them.
  const used = new Set(searchGoods(catalogue, { sources: [source] }).map(({ categoryId }) => categoryId))
  return [...catalogue.categories.values()].filter(({ id }) => used.has(id))
}

/** The categories of a module's home. */
export function categoryTree(call: Call, catalogue: Catalogue, source: Source): CategoryTree {
  const db: NonNullable<CategoryTree['db']> = {}
  const st: Record<string, Record<string, []>> = {}
  for (const sub of stocked(catalogue, source)) {
    // The parent must be in the catalogue, or the destructuring throws.
    for (const { id, name, image } of [sub, catalogue.categories.get(sub.parentId)!])
      db[id] = { _name: call.say(name), image: picture(call, call.say(image)) }
    // Spreading the earlier entry keeps the siblings: 5 and 6 under parent 2 give { 2: { 5: [], 6:
    // [] } }.
    st[sub.parentId] = { ...st[sub.parentId], [sub.id]: [] }
  }
  return { db, st }
}

/** A module's sub-categories beside `id`, and their parent. */
export function siblingCategories(call: Call, catalogue: Catalogue, source: Source, id: number) {
  const named = ({ id, name }: Category) => ({ id, name: call.say(name) })
  const top = catalogue.categories.get(catalogue.categories.get(id)?.parentId ?? 0)
  // Without a parent this compares with undefined and the list stays empty.
  const siblings = stocked(catalogue, source).filter(({ parentId }) => parentId === top?.id)
  return { sub_cate: siblings.map(named), ...(top ? { cate: named(top) } : {}) }
}

/** What a module's list request finds; its category fields are `<prefix>_cate` and `<prefix>_sub_cate`. */
export function moduleGoods<Module extends string>(
  call: Call<ModuleListField<NoInfer<Module>>>,
  catalogue: Catalogue,
  source: Source,
  prefix: Module,
): Article[] {
  // Chosen sub-categories replace the top category; sent together, the wider one would bring back
  // all its goods.
  const chosen = ids(call, `${prefix}_sub_cate`)
  return searchGoods(catalogue, {
    ...sentSearch(call, [source]),
    types: [...call.list('goods_type'), ...call.list('type')],
    brandIds: ids(call, 'brand'),
    categoryIds: chosen.length ? chosen : ids(call, `${prefix}_cate`),
    ignoreId: call.number('ignore_id'),
  })
}
