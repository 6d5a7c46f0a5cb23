import type { TakeoutStore } from '@/records/takeout'
import { isOn, toAmount, toNumber } from '@/shell/values'

/** What a store says about its delivery. */
export interface DeliveryLine {
  /** The price is labelled as the minimum order. */
  least: boolean
  price: string
  free: boolean
}

/** In the grid a minimum order of 0 has no label; in the carousel it always has one. */
export function deliveryLine(store: TakeoutStore, inCarousel: boolean): DeliveryLine | undefined {
  const { initial_delivery_price: price, free_freight, seller_id } = store
  const free = isOn(free_freight)
  const isSet = (value: unknown) => (typeof value === 'number' ? value !== 0 : Boolean(value))
  if (inCarousel) return toNumber(seller_id) > 0 ? { least: true, price: toAmount(price), free } : undefined
  if (!isSet(price) && !isSet(free_freight)) return undefined
  return { least: toNumber(price) > 0, price: toAmount(price), free }
}

const NAME_LENGTH = 8

/** Cuts a name to the width of eight Chinese characters. A Latin letter is half as wide. */
export function shortName(name = ''): string {
  let width = 0
  const shown = [...name].filter((char) => (width += char < '\u0250' ? 0.5 : 1) <= NAME_LENGTH)
  return width > NAME_LENGTH ? `${shown.join('')}...` : name
}
