import type { MallApp } from '@mall/app'
import takeout from '@mall/modules/takeout'
import { orderDishes } from '@mall/modules/takeout/sample-orders'
import { LIN } from '@mall/people/seed'

/** The store that is open day and night, and three of its dishes. */
export const STORE = { seller_id: 41, store_id: 411 }
export const [EGG_RICE, WONTONS, RICE] = [410001, 410002, 410006]

export const storeCart = ({ subjects }: MallApp) => subjects.carts.of(LIN, `takeout_cart/${STORE.store_id}`)

/** Puts one of each dish into the store's cart and checks it out, as the menu does. */
export async function checkOut(shop: MallApp, dishIds = [EGG_RICE, WONTONS]) {
  const session = { token: shop.mall.signIn(LIN), sess_id: 'menu', store_id: String(STORE.store_id) }
  const post = async (action: string, form: Record<string, string>) => {
    const reply = await shop.mall.answer(`app.to_order/to_cart/${action}`, { ...session, ...form }, '')
    if (reply.errcode) throw new Error(reply.message)
  }
  for (const id of dishIds) {
    await post('add_item', { goods_id: String(id), spec: shop.subjects.catalogue.article(id)!.skus[0]!.spec })
  }
  await post('set_cart_status', { id: String(storeCart(shop).map((line) => line.id)) })
  return { store_id: STORE.store_id }
}

const steps = ['unpaid', 'paid', 'riding', 'delivered', 'confirmed'] as const

/** A new order that has come as far as this step. */
export function orderAt({ subjects }: MallApp, step: (typeof steps)[number]) {
  const own = subjects.use(takeout)
  const order = orderDishes(subjects, own, [EGG_RICE, WONTONS])
  const moves = [
    () => subjects.payments.accept(LIN, [order.id]),
    () => {
      own.deliveries.accept(order.id)
      own.deliveries.sendOut(order.id)
    },
    () => own.deliveries.deliver(order.id),
    () => subjects.orders.receive(order),
  ]
  for (const move of moves.slice(0, steps.indexOf(step))) move()
  return order
}
