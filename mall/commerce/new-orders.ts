/*
 * Turns a purchase into stored orders and tells what is left to pay. `makeOrders` has `checkOrder`
 * validate and price the request, and only then stores one order for each seller, clears the
 * bought lines from the cart and calls the module's hook. `toPay` takes the finished orders,
 * settles those that cost nothing where needed and answers with a payment notice or with the ids
 * still to be paid.
 */
import type { CreateReply, OrderField } from '@/records/checkout'
import { specName } from '../catalogue/catalogue'
import { type Call, refuse } from '../core/mall'
import { sum } from '../core/money'
import { type Address, addressText } from '../people/addresses'
import { checkEmail } from '../people/users'
import { priceOf, sentPickup, sentRedPacket, sentVouchers } from './choices'
import { sentGiftCards } from './coupons'
import type { NewOrder, Order } from './order'
import type { OrderModule } from './order-modules'
import type { Payments } from './payment'
import type { LineTotal } from './pricing'
import type { Line, Purchase, Services } from './purchase'

/** Makes one order for each seller. */
export function makeOrders(services: Services, call: Call<OrderField>, purchase: Purchase): Order[] {
  const { module, lines, kept } = purchase
  const { pickup, address, email, vouchers, totals, redPacket } = checkOrder(services, call, purchase)
  const memos = call.record('memo')
  const orders = totals.sellers.map(({ sellerId, lines: own, ...amounts }) => {
    // One line of type 'goods' makes the whole order 'goods'. Otherwise the type of the first line
    // decides.
    const types = own.map(({ line }) => line.article.type)
    const storeId = pickup.get(sellerId) ?? 0
    // A voucher that took nothing off for this seller is left out, so its holding is not attached
    // to the order.
    const effects = totals.vouchers.filter((effect) => effect.amount > 0 && effect.sellerId === sellerId)
    const used = vouchers.filter(({ sn }) => effects.some((effect) => effect.sn === sn))
    return services.orders.add({
      module: module.name,
      userId: call.user,
      sellerId,
      type: types.includes('goods') ? 'goods' : types[0]!,
      amounts,
      address: !storeId && own.some(({ line }) => line.isPhysical) ? address : undefined,
      storeId,
      memo: String(memos[sellerId] ?? '').slice(0, 200),
      email,
      lines: own.map(newLine),
      holdings: [
        ...used.map(({ held }) => held.id),
        ...(redPacket && amounts.redPacket > 0 ? [redPacket.id] : []),
      ],
    })
  })
  // Lines without an id drop out here, since `flatMap` flattens the empty array away.
  services.carts.remove(
    call.user,
    lines.flatMap(({ id }) => id ?? []),
  )
  // The hooks run once all orders are stored and the cart is cleared.
  for (const order of orders) module.created?.(order, call, kept)
  return orders
}

/** Reads what a request orders. It refuses before anything is taken. */
function checkOrder(services: Services, call: Call<OrderField>, purchase: Purchase) {
  const { coupons, ledger, stores } = services
  const { module, lines, kept } = purchase
  const pickup = sentPickup(stores, call)
  // An address is required only if some physical line is not collected at a store. Pickup is
  // chosen by seller, so one seller's goods can be collected while another's are sent.
  const isSent = lines.some((line) => line.isPhysical && !pickup.has(line.sellerId))
  const address = isSent ? sentAddress(services, call) : undefined
  const email = call.number('invoice_status') && call.text('email') ? checkEmail(call.text('email')) : ''
  module.beforeCreate?.(call, lines, kept)
  // Pricing would quietly count an unusable voucher as nothing. An order must not cost more than
  // the shopper was shown, so it is refused instead.
  const vouchers = sentVouchers(coupons, call, module)
  if (vouchers.some(({ held }) => !coupons.vouchers.isUsable(held)))
    refuse('所选优惠券已失效，请重新选择', 'A coupon can no longer be used, please choose again')
  // Called only for its strict check. `priceOf` reads the cards again for the price.
  sentGiftCards(coupons, call, true)
  const { totals, redPacket } = priceOf(services, call, purchase, sentRedPacket(coupons, call, module))
  // Points that goods cost and points used as a discount come from the same balance, so they are
  // checked as one sum: 300 and 200 need 500.
  ledger.check(call.user, 'points', totals.score + sum(totals.sellers.map((seller) => seller.points)))
  return { pickup, address, email, vouchers, totals, redPacket }
}

function sentAddress({ addresses }: Services, call: Call<'user_consignee'>): Order['address'] {
  const address = addresses.get(call.user, Number(call.record('user_consignee').id))
  if (!address) refuse('请选择收货地址', 'Please choose an address')
  // An address that exists can still be refused: `limit` then gives the words for it.
  const limit = addresses.limit(address, call)
  if (limit) refuse(limit.zh, limit.en)
  return recipient(address)
}

/** A copy of an address for an order, unaffected by later edits. */
export function recipient(address: Address): Order['address'] {
  return { name: address.name, mobile: address.mobile, text: addressText(address) }
}

/** What new orders leave to pay, if anything. */
export function toPay(
  payments: Payments,
  { payAs }: OrderModule,
  userId: number,
  orders: Order[],
): CreateReply {
  const ids = orders.map((order) => order.id)
  const settled = orders.filter((order) => order.amounts.total === 0).map((order) => order.id)
  // When every order totals 0 the cashier is skipped, and the notice that settles them is
  // returned.
  if (settled.length === ids.length) return { paid: true, payment_notice_id: payments.accept(userId, ids).id }
  // Here free orders stay among the ids if others still cost something.
  if (payAs !== 'score') return { order_ids: ids }
  // An order for points alone would leave the cashier nothing to take.
  if (settled.length) payments.accept(userId, settled)
  // With orders 7 and 9, of which 7 is settled, this gives '9'.
  return { score_order_id: ids.filter((id) => !settled.includes(id)).join(',') }
}

/** A priced line as its order keeps it. */
export function newLine({ line, giftCards, voucher }: LineTotal<Line>): NewOrder['lines'][number] {
  // `fullPrice` keeps the regular SKU price beside a member price; without one it equals `price`.
  const { article, sku, spec, num, price, score, isMemberPrice } = line
  return {
    article,
    spec,
    specName: specName(sku),
    image: sku.image || article.image,
    num,
    price,
    score,
    fullPrice: isMemberPrice ? sku.price : price,
    voucher,
    giftCards,
  }
}
