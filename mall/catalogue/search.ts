import type { SearchField } from '@/records/goods'
import type { Call } from '../core/mall'
import { cents } from '../core/money'
import type { Article, Catalogue, Source } from './catalogue'
import { leastPrice, stockOf } from './goods-records'
import { type Offer, suits } from './vouchers'

export interface Search {
  /** The modules whose goods are searched. */
  sources: Source[]
  /** Words that the name, the English brief or the category's name holds. */
  words?: string
  types?: string[]
  /** A top category includes its sub-categories. */
  categoryIds?: number[]
  brandIds?: number[]
  sellerId?: number
  ignoreId?: number
  /** Only what the voucher is good for. Goods that it names are found whatever module sells them. */
  voucher?: Offer
  /** Cents; 0 = no bound. */
  min?: number
  max?: number
  /** 0 general, 1 sales, 2 and 3 price from low and from high. */
  order?: number
}

export function searchGoods(catalogue: Catalogue, search: Search): Article[] {
  const words = (search.words ?? '').toLowerCase().split(/\s+/).filter(Boolean)
  const only = <T>(list: T[] | undefined, value: T) => !list?.length || list.includes(value)
  const found = [...catalogue.articles.values()].filter((article) => {
    const parent = catalogue.categories.get(article.categoryId)?.parentId ?? 0
    const price = leastPrice(article)
    return (
      (search.voucher?.articleIds.length || search.sources.includes(article.source)) &&
      (!search.voucher || suits(search.voucher, article)) &&
      article.id !== search.ignoreId &&
      only(search.types, article.type) &&
      only(search.brandIds, article.brandId) &&
      (only(search.categoryIds, article.categoryId) || only(search.categoryIds, parent)) &&
      (search.sellerId === undefined || article.sellerId === search.sellerId) &&
      price >= (search.min ?? 0) &&
      (!search.max || price <= search.max) &&
      words.every((word) => textOf(catalogue, article).includes(word))
    )
  })
  const orders: Record<number, (a: Article, b: Article) => number> = {
    0: (a, b) => Number(stockOf(b) > 0) - Number(stockOf(a) > 0) || mixed(a) - mixed(b),
    1: (a, b) => b.sold - a.sold,
    2: (a, b) => leastPrice(a) - leastPrice(b),
    3: (a, b) => leastPrice(b) - leastPrice(a),
  }
  return found.sort(orders[search.order ?? 0] ?? orders[0])
}

/** What can be had now: no goods whose sale is over or still to come. */
export const searchOffers = (catalogue: Catalogue, search: Search): Article[] =>
  searchGoods(catalogue, search).filter((article) => catalogue.isOffered(article))

/** A fixed shuffle, so that the sellers' goods are mixed. */
const mixed = (article: Article): number => (article.id * 7919) % 101

function textOf(catalogue: Catalogue, article: Article): string {
  const category = catalogue.categories.get(article.categoryId)?.name
  const words = [article.name, category].map((text) => (text ? `${text.zh}\n${text.en}` : ''))
  // The short English names leave to the brief what the Chinese ones say themselves.
  return [...words, article.brief.en].join('\n').toLowerCase()
}

/** The positive numbers in a list field. */
export const ids = <F extends string>(call: Call<F>, name: NoInfer<F>): number[] =>
  call
    .list(name)
    .map(Number)
    .filter((id) => id > 0)

/** The fields that all goods lists send alike. */
export function sentSearch(call: Call<SearchField | 'seller_id'>, sources: Source[]): Search {
  const bound = (name: 'min_price' | 'max_price') => cents(call.text(name)) || 0
  return {
    sources,
    words: call.text('keywords'),
    order: call.number('order_by_type'),
    min: bound('min_price'),
    max: bound('max_price'),
    sellerId: call.text('seller_id') === '' ? undefined : call.number('seller_id'),
  }
}
