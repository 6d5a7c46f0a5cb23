import type { GoodsCard, SkuRow } from '@/records/goods'
import type { PagePath } from '@/runtime/url'
import { refuse, type Words } from '../core/mall'
import type { PageLink } from '../core/wire'

/** The kinds of goods, by their name on the wire. A module declares its own, and calls `addSource`. */
export interface Sources {
  shop: true
}

export type Source = keyof Sources

/** How the goods of one source differ from the others. */
export interface SourceRules {
  /** The app's page for such goods. */
  page: PagePath
  /** Its own price fields of a SKU. */
  skuFields?(sku: Sku, article: Article): Partial<SkuRow>
  /** Its own fields of goods in a list. */
  cardFields?(article: Article): Partial<GoodsCard>
  /** Whether goods that are not always sold can be had now. */
  isOffered?(article: Article): boolean
}

/** One thing that can be ordered. Amounts are cents. */
export interface Sku {
  /** Names the SKU on the wire; unique over all goods. */
  spec: string
  /** Position in each specification group, such as '0.1'. */
  index: string
  /** The chosen item of each specification group. */
  names: Words[]
  price: number
  vipPrice: number
  stock: number
  image: string
  /** The module's own price: of a group, of a timed sale. */
  offerPrice?: number
  /** How many the module sells at its own price; `stock` when absent. */
  offerStock?: number
  /** Points to pay besides `price`, in the points mall. */
  score?: number
}

export interface SpecGroupData {
  name: Words
  /** Colour groups show swatches; picture groups change the picture. */
  kind: 'colour' | 'picture' | 'text'
  items: { name: Words; extra: string }[]
}

export interface Review {
  /** Absent for an anonymous review. */
  user?: { name: Words; avatar: string }
  /** 1 to 5 stars. */
  score: number
  /** In ms. */
  at: number
  text: Words
  pictures: string[]
  spec: Words
  reply?: Words
}

export interface Article {
  id: number
  /** 0 for the mall's own goods. */
  sellerId: number
  type: 'goods' | 'virtual' | 'service'
  source: Source
  name: Words
  brief: Words
  /** HTML. */
  description: Words
  /** The emoji that its pictures are drawn of. */
  thing: string
  /** Picture addresses are paths of the mall; routes put the origin before them. */
  image: string
  gallery: string[]
  video?: string
  categoryId: number
  brandId: number
  groups: SpecGroupData[]
  skus: Sku[]
  sold: number
  /** The price before a reduction, struck through; 0 when there is none. */
  listPrice: number
  reviews: Review[]
}

export interface Seller {
  id: number
  name: Words
  brief: Words
  logo: string
  /** A picture for each language. */
  banner: Words
  phone: string
  /** Has a customer service on the web. */
  chat?: boolean
  /** Spend `full` with the seller and get a voucher worth `voucher`. */
  returns: { full: number; voucher: number }[]
}

export interface Category {
  id: number
  /** 0 for a top category. */
  parentId: number
  /** The heading that groups it with other sub-categories. */
  group?: Words
  name: Words
  /** A picture for each language. */
  image: Words
  icon: string
}

export interface Brand {
  id: number
  name: Words
  icon: string
}

/** All goods of all modules, with their stock. */
export class Catalogue {
  readonly articles = new Map<number, Article>()
  readonly sellers = new Map<number, Seller>()
  /** Sellers that only their own module lists, such as takeout stores. */
  readonly moduleSellers = new Map<number, Seller>()
  readonly categories = new Map<number, Category>()
  readonly brands = new Map<number, Brand>()
  private sources = new Map<Source, SourceRules>([
    ['shop', { page: '/pages-other/pages/goods/goods_detail/goods_detail' }],
  ])
  private favourites = new Map<number, Set<number>>()
  private favouriteSellers = new Map<number, Set<number>>()

  addSource(source: Source, rules: SourceRules): void {
    if (this.sources.has(source)) throw new Error(`The source ${source} is registered twice`)
    this.sources.set(source, rules)
  }

  rulesOf({ source }: Article): SourceRules {
    const rules = this.sources.get(source)
    if (!rules) throw new Error(`No module sells goods of the source ${source}`)
    return rules
  }

  /** The app's page for an article. */
  pageOf(article: Article): PageLink {
    return `${this.rulesOf(article).page}?id=${article.id}`
  }

  isOffered(article: Article): boolean {
    return this.rulesOf(article).isOffered?.(article) ?? true
  }

  add(articles: Article[]): void {
    for (const article of articles) {
      if (this.articles.has(article.id)) throw new Error(`The goods id ${article.id} is used twice`)
      this.articles.set(article.id, article)
    }
  }

  article(id: number): Article | undefined {
    return this.articles.get(id)
  }

  /** Without `spec`: the only SKU of an article that has no specifications. */
  sku(articleId: number, spec: string): Sku | undefined {
    const skus = this.articles.get(articleId)?.skus ?? []
    return spec === '' && skus.length === 1 ? skus[0] : skus.find((sku) => sku.spec === spec)
  }

  /** The article and SKU that a server key names. */
  bySpec(spec: string): { article: Article; sku: Sku } | undefined {
    for (const article of this.articles.values()) {
      const sku = article.skus.find((row) => row.spec === spec)
      if (sku) return { article, sku }
    }
    return undefined
  }

  /** The seller of an article; 0 is the mall itself. */
  seller(id: number): Seller | undefined {
    return this.sellers.get(id) ?? this.moduleSellers.get(id)
  }

  /** Takes goods out of stock for an order; refuses when there are too few. */
  take(articleId: number, spec: string, num: number): void {
    const sku = this.sku(articleId, spec) ?? refuse('商品不存在', 'This product does not exist')
    if (!Number.isInteger(num) || num < 1) refuse('数量不正确', 'The quantity is not valid')
    if (sku.stock < num) refuse('库存不足', 'Not enough in stock')
    sku.stock -= num
    this.articles.get(articleId)!.sold += num
  }

  giveBack(articleId: number, spec: string, num: number): void {
    const sku = this.sku(articleId, spec)
    if (!sku) return
    sku.stock += num
    this.articles.get(articleId)!.sold -= num
  }

  favouritesOf(userId: number): Set<number> {
    const known = this.favourites.get(userId) ?? new Set<number>()
    this.favourites.set(userId, known)
    return known
  }

  favouriteSellersOf(userId: number): Set<number> {
    const known = this.favouriteSellers.get(userId) ?? new Set<number>()
    this.favouriteSellers.set(userId, known)
    return known
  }
}

export function specName(sku: Sku): Words {
  return { zh: sku.names.map((n) => n.zh).join(' '), en: sku.names.map((n) => n.en).join(' ') }
}
