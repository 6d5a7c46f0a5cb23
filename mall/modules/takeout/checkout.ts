import { voucherList } from '../../commerce/checkout-routes'
import type { OrderModule } from '../../commerce/order-modules'
import { timeLeft } from '../../commerce/order-records'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { yuan } from '../../core/money'
import { dayText, picture, timeText } from '../../core/wire'
import type { Kitchen, Kitchens } from './kitchens'

const HALF_HOUR = 1_800_000
const SLOTS = 12

export const AT_ONCE = w('立即送出', 'As soon as possible')

/** The coming full and half hours at which the store is open, in ms; the first is at least 30 minutes away. */
function slots(call: Call, kitchens: Kitchens, kitchen: Kitchen): number[] {
  const first = Math.ceil(call.mall.now() / HALF_HOUR + 1) * HALF_HOUR
  const times = Array.from({ length: SLOTS }, (_, i) => first + i * HALF_HOUR)
  return times.filter((at) => !kitchens.isClosed(kitchen, at))
}

/** The delivery time that a create request asks for, in ms; 0 for as soon as possible. */
export function wantedTime(call: Call<'hope_delivery_at'>, kitchens: Kitchens, kitchen: Kitchen): number {
  const key = call.text('hope_delivery_at')
  const at = Number(key) * 1000
  return at === 0 || slots(call, kitchens, kitchen).includes(at)
    ? at
    : refuse(
        '该送达时间已不可选，请重新选择',
        'This delivery time is no longer available. Please choose another',
      )
}

export function checkoutRoutes(context: Context, kitchens: Kitchens, module: OrderModule): void {
  const { mall, addresses, checkout, orders, payments } = context

  addresses.limits.push((address, call) => {
    // A goods page asks about its own goods, not about the checkout.
    const kept = call.number('goods_id') ? undefined : checkout.keptFor(address.userId, module)
    return kept && !kitchens.reaches(kitchens.get(Number(kept.sellerId)), address)
      ? w(
          '该地址超出配送范围，请更换地址',
          'The store does not deliver this far. Please choose another address',
        )
      : undefined
  })

  mall.on('app.to_order/to_order/voucher_list', (call) => voucherList(call, checkout))

  mall.on('app.to_order/to_cart/time_range', (call) => {
    const times = slots(call, kitchens, kitchens.named(call))
    const label = (at: number) => {
      const day = dayText(at) === dayText(mall.now()) ? w('今天', 'Today') : w('明天', 'Tomorrow')
      return `${call.say(day)} ${timeText(at).slice(11, 16)}`
    }
    return {
      data: [call.say(AT_ONCE), ...times.map(label)],
      range: [0, ...times].map((at) => ({ key: at / 1000 })),
    }
  })

  mall.on('app.to_order/to_order/pay', (call) => {
    const bills = payments.bills(call.user, call.list('id').map(Number))
    const order = orders.get(bills[0]!.id)
    const kitchen = kitchens.get(order.sellerId)
    // Rounded up, so that the order is cancelled by the time the countdown ends.
    const left = timeLeft(order.payBefore - mall.now() + 999)
    return {
      total_price: yuan(bills.reduce((sum, bill) => sum + bill.amount, 0)),
      seller: { seller_id: kitchen.id, pay_end_time: left, url: orders.link(order) },
      store: { image: picture(call, kitchen.logo), name: call.say(kitchen.name) },
    }
  })
}
