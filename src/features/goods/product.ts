import type { GoodsCard } from '@/records/goods'

/** A line of a page's own under the price: each "%s" stands for the value of the next field. */
export interface CustomLine {
  text: string
  field?: string[]
}

/** How a list shows its goods. */
export interface ProductLook {
  /** `row`: cells of a grid · `column`: one wide line each. */
  type?: 'row' | 'column'
  briefShow?: boolean
  commentShow?: boolean
  salesShow?: boolean
  /** Names the module that the goods come from. */
  tagShow?: boolean
  cartShow?: boolean
  customJson?: CustomLine
}

export function customText({ text, field }: CustomLine, goods: GoodsCard): string {
  if (!field?.length) return text
  const values = goods as unknown as Record<string, unknown>
  return text
    .split('%s')
    .map((part, i) => (i ? `${values[field[i - 1] ?? ''] ?? ''}${part}` : part))
    .join('')
}

/** In a grid the shop's own goods lead with the member price. One former price stands beside it. */
export function shownPrice(goods: GoodsCard, inGrid: boolean): { price: string; was?: string } {
  const { source, min_price, min_vip_price, originalPrice } = goods
  const saved = Number(min_price) - Number(min_vip_price)
  return inGrid && source === 'shop' && Number(min_vip_price) > 0 && saved > 0
    ? { price: min_vip_price, was: min_price }
    : { price: min_price, was: originalPrice }
}
