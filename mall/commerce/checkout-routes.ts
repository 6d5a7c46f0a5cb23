/*
 * Connects request names to the checkout. `moduleCheckoutRoutes` is called for one module and
 * registers the routes that this module names, while `checkoutRoutes` registers those with fixed
 * names. State and checks of a purchase are in `Checkout`; only the red packet previews and the
 * list of stores are worked out here.
 */
import type { VoucherField } from '@/records/checkout'
import { type Call, type Mall, refuse } from '../core/mall'
import { cents, yuan } from '../core/money'
import { storeRecord, type Stores } from '../places/stores'
import type { Checkout } from './checkout'
import { type Coupons, usableVoucher } from './coupons'
import type { OrderModule } from './order-modules'

/** The checkout's routes of one module. */
export function moduleCheckoutRoutes(mall: Mall, checkout: Checkout, module: OrderModule): void {
  // `create` is registered in any case, the other three only if the module names them.
  const { buy, cart, totals, create } = module.routes
  if (buy) {
    mall.on(buy, (call) => {
      checkout.buy(call, module)
      return {}
    })
  }
  if (cart) mall.on(cart, (call) => checkout.cart(call, module.checkoutAs))
  if (totals) mall.on(totals, (call) => checkout.count(call, module.checkoutAs))
  mall.on(create, (call) => checkout.create(call, module))
}

export function voucherList(call: Call<VoucherField>, checkout: Checkout) {
  return { data: checkout.vouchersOf(call).map((held) => usableVoucher(call, held)) }
}

/** The checkout's routes that all modules share. */
export function checkoutRoutes(mall: Mall, checkout: Checkout, coupons: Coupons, stores: Stores): void {
  mall.on('app.order/order/count_buy_total', (call) => checkout.count(call, call.text('module')))

  mall.on('app.order/order/voucher_list', (call) => voucherList(call, checkout))

  // These two only preview a price for the amount that is sent; the order itself is priced anew.
  function sentAmount(call: Call<'amount'>): number {
    // NaN is refused here, because it would pass through the later arithmetic unnoticed.
    const amount = cents(call.text('amount'))
    return Number.isNaN(amount) ? refuse('金额不正确', 'The amount is not valid') : amount
  }

  const redPackets = (call: Call, amount: number) => coupons.usableFor(call.user, 'red packet', amount)

  mall.on('app.order/order/red_packets_new', (call) => ({
    data: redPackets(call, sentAmount(call)).map((held) => usableVoucher(call, held)),
  }))

  mall.on('app.order/order/pay_new', (call) => {
    const sn = call.text('user_red_packet_sn')
    const before = sentAmount(call)
    // Searches only packets usable for this amount, so a named one that does not fit is refused
    // and not ignored. An empty `sn` matches none and previews the price without a packet.
    const held = redPackets(call, before).find((one) => one.sn === sn)
    if (sn && !held) refuse('该红包不能使用', 'This red packet cannot be used')
    // A packet takes off no more than the amount itself: 150 cents with a packet of 200 gives 150
    // off and a total of 0.
    const amount = Math.min(before, held?.offer.amount ?? 0)
    return {
      total_price: yuan(before - amount),
      total_current_price: yuan(before),
      redpack: yuan(amount),
      redpack_id: held?.id ?? 0,
    }
  })

  // Sorting comes after the mapping because the distance is read from the finished record. Stores
  // without one count as 0 and come first.
  mall.on('app.order/order/store_list', (call) => ({
    data: stores
      .of(call.number('seller_id'), call.number('is_self_pickup') === 1)
      .filter((store) => !store.closed)
      .map((store) => storeRecord(call, store))
      .sort((a, b) => Number(a.distance ?? 0) - Number(b.distance ?? 0)),
  }))
}
