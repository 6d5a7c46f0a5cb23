import type { CartGroup, CartLine, CartList, CartTab } from '@/records/cart'
import { listOf, toNumber } from '@/shell/values'

/** A cart line whose quantities are numbers. A limit that the mall does not name is `Infinity`. */
export type Line = CartLine & { num: number; quantity: number; max_num: number }

export interface Tab extends CartTab {
  items: (Omit<CartGroup, 'items'> & { items: Line[] })[]
}

const readLine = (line: CartLine): Line => ({
  ...line,
  num: toNumber(line.num, 1),
  quantity: toNumber(line.quantity, Infinity),
  max_num: toNumber(line.max_num) || Infinity,
})

export function readTabs({ data }: CartList): Tab[] {
  return listOf(data).map((tab) => ({
    ...tab,
    items: listOf(tab.items)
      .map((group) => ({ ...group, items: listOf(group.items).map(readLine) }))
      .filter((group) => group.items.length),
  }))
}
