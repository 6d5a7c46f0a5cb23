import type { RouteName } from '@/records/routes'
import type { Article, Catalogue, Review } from '../../catalogue/catalogue'
import { type Call, type CallOf, type Mall, refuse, type Words } from '../../core/mall'
import { distance } from '../../places/places'
import type { SampleKitchen } from './sample-kitchens'

export interface Kitchen extends SampleKitchen {
  phone: string
  logo: string
  /** The dishes name their category by `categoryId`. */
  categories: { id: number; name: Words }[]
  reviews: Review[]
}

/** The takeout stores. Their dishes are goods of the catalogue, with the source "takeout". */
export class Kitchens {
  /** By seller. */
  readonly all = new Map<number, Kitchen>()

  constructor(
    private mall: Mall,
    private catalogue: Catalogue,
  ) {}

  get(sellerId: number): Kitchen {
    return this.all.get(sellerId) ?? refuse('门店不存在', 'This store does not exist')
  }

  /** The store that a request names by `seller_id`, `store_id` or both. */
  named(call: CallOf<RouteName>): Kitchen {
    const storeId = call.number('store_id')
    const kitchen = this.get(call.number('seller_id') || this.byStore(storeId)?.id || 0)
    return storeId && storeId !== kitchen.storeId ? this.get(0) : kitchen
  }

  byStore(storeId: number): Kitchen | undefined {
    return [...this.all.values()].find((kitchen) => kitchen.storeId === storeId)
  }

  dishes(kitchen: Kitchen): Article[] {
    return [...this.catalogue.articles.values()].filter(({ sellerId }) => sellerId === kitchen.id)
  }

  dish(id: number): Article {
    const article = this.catalogue.article(id)
    return article?.source === 'takeout'
      ? article
      : refuse('商品不存在或已下架', 'This is no longer on the menu')
  }

  isClosed({ shut, opens, closes }: Kitchen, at = this.mall.now()): boolean {
    if (shut || opens === closes) return shut
    const now = new Date(at).toTimeString().slice(0, 5)
    return opens < closes ? now < opens || now >= closes : now < opens && now >= closes
  }

  /** Refuses an order that the store would not take now; `value` is that of the dishes, in cents. */
  checkOrder(kitchen: Kitchen, value: number): void {
    this.checkOpen(kitchen)
    if (!kitchen.delivers) refuse('该门店暂未开通外卖', 'This store does not deliver yet')
    const minimum = kitchen.minimum / 100
    if (value < kitchen.minimum) refuse(`满¥${minimum}起送`, `The minimum order is ¥${minimum}`)
  }

  checkOpen(kitchen: Kitchen): void {
    if (this.isClosed(kitchen))
      refuse('门店休息中，请在营业时间再来', 'The store is closed. Please come back when it opens')
  }

  reaches(kitchen: Kitchen, point: { lat: number; lng: number }): boolean {
    return distance(kitchen, point) <= kitchen.radius
  }
}

/** Metres from the position that a request sends, if it sends one. */
export function metresAway(call: Call<'lat' | 'lng'>, kitchen: Kitchen): number | undefined {
  const point = { lat: call.number('lat'), lng: call.number('lng') }
  return point.lat || point.lng ? Math.round(distance(point, kitchen)) : undefined
}
