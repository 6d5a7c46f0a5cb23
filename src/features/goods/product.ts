import type { GoodsCard } from '@/records/goods'
import { store } from '@/shell/store'
import { isOn, listOf, toCents } from '@/shell/values'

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

/** Whether the goods can be put into the cart from their card: some lists say nothing about the stock. */
export const hasStock = ({ quantity, spec_goods }: Partial<GoodsCard>): boolean =>
  quantity !== undefined || listOf(spec_goods).length > 0

export function customText({ text, field }: CustomLine, goods: GoodsCard): string {
  if (!field?.length) return text
  const values = goods as unknown as Record<string, unknown>
  return text
    .split('%s')
    .map((part, i) => (i ? `${values[field[i - 1] ?? ''] ?? ''}${part}` : part))
    .join('')
}

/** The goods cost less for members. */
function hasMemberPrice({ min_price, min_vip_price }: GoodsCard): boolean {
  return toCents(min_vip_price) > 0 && toCents(min_vip_price) < toCents(min_price)
}

/** Whether a price that a card shows is one that only members get. */
export function isMemberPrice(goods: GoodsCard, price: unknown): boolean {
  return hasMemberPrice(goods) && toCents(price) === toCents(goods.min_vip_price)
}

/** False until the user record is loaded. */
export const isMember = (): boolean => isOn(store.userInfo?.is_vip)

/** In a grid the shop's own goods lead with the member price. One former price stands beside it. */
export function shownPrice(goods: GoodsCard, inGrid: boolean): { price?: string; was?: string } {
  return inGrid && goods.source === 'shop' && hasMemberPrice(goods)
    ? { price: goods.min_vip_price, was: goods.min_price }
    : { price: goods.min_price, was: goods.originalPrice }
}
