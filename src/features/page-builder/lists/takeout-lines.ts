import type { TakeoutStore } from '@/records/takeout'

/** What a store says about its delivery. */
export interface DeliveryLine {
  /** The price is named as the least that an order must come to. */
  least: boolean
  price: string
  free: boolean
}

/** In the grid a store that asks for nothing says so without a word; in the carousel the word always stands. */
export function deliveryLine(store: TakeoutStore, inCarousel: boolean): DeliveryLine | undefined {
  const { initial_delivery_price: price, free_freight, seller_id } = store
  const free = Number(free_freight) === 1
  const isSet = (value: unknown) => (typeof value === 'number' ? value !== 0 : Boolean(value))
  if (inCarousel) return Number(seller_id) > 0 ? { least: true, price, free } : undefined
  if (!isSet(price) && !isSet(free_freight)) return undefined
  return { least: Number(price) > 0, price, free }
}
