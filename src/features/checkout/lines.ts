import type { ApiReply } from '@/records/reply'
import type { CheckoutCart, CheckoutGroup, CheckoutLine } from '@/records/checkout'
import { listOf } from '@/shell/values'

export const linesOf = (group: CheckoutGroup): CheckoutLine[] => group.items.flatMap((goods) => goods.items)

/** The sellers that have lines in the checkout; none when the mall refused. */
export function groupsOf(reply: ApiReply<CheckoutCart>): CheckoutGroup[] {
  return listOf(reply.errcode === 0 ? reply.data.data : undefined)
    .map((group) => ({
      ...group,
      items: listOf(group.items).map((goods) => ({ ...goods, items: listOf(goods.items) })),
    }))
    .filter((group) => linesOf(group).length)
}

export function haveSameLines(one: CheckoutGroup[], other: CheckoutGroup[]): boolean {
  const key = (groups: CheckoutGroup[]) =>
    JSON.stringify(groups.flatMap(linesOf).map((line) => [line.goods_id, line.spec, line.num, line.price]))
  return key(one) === key(other)
}
