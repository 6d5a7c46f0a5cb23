import type { ApiReply } from '@/records/reply'
import type { CheckoutCart, CheckoutGroup, CheckoutLine } from '@/records/checkout'
import type { PackageCheckoutLine } from '@/records/services'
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

/**
 * What tells a line from another one, and all that the shopper sees of it but the picture: its address may be
 * signed anew for each reply.
 */
function lookOf(line: PackageCheckoutLine): unknown[] {
  const { goods_id, spec, name, spec_name, num, price, use_vip_price, is_vip, score, service_info } = line
  const included = listOf(line.service_goods).map((service) => [service.name, service.price])
  return [goods_id, spec, name, spec_name, num, price, use_vip_price, is_vip, score, service_info, included]
}

/** In whatever order: a mall need not keep to one. */
export function haveSameLines(one: CheckoutGroup[], other: CheckoutGroup[]): boolean {
  const key = (groups: CheckoutGroup[]) =>
    groups
      .flatMap(linesOf)
      .map((line) => JSON.stringify(lookOf(line)))
      .sort()
      .join()
  return key(one) === key(other)
}
