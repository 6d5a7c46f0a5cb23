import type { MallApp } from '@mall/app'
import { placeOrder } from '@mall/commerce/seed'
import services from '@mall/modules/services'
import { packageContents } from '@mall/modules/services/sample-goods'
import { LIN } from '@mall/people/seed'

type Shop = Pick<MallApp, 'subjects'>

/** Sample orders: three lessons with one left, a month of visits, a used-up single visit, an unpaid one. */
export const [YOGA, TRAINING, HAIRCUT, BICYCLE] = [1602, 1603, 1610, 1604]
/** A sample order with one visit over, one booked and one service untouched. */
export const RUNNERS_PACKAGE = 1651
/** Not bought yet: one visit, and a package of two. */
export const [MASSAGE, RIDE_PACKAGE] = [1601, 1652]
export const [HUANGLONG, HUBIN, BINJIANG] = [501, 502, 505]

export const route = <Name extends string>(name: Name) =>
  `app.service_reservation/reservation/${name}` as const

export const orderOf = ({ subjects }: Shop, goodsId: number) =>
  subjects.orders.ofUser(LIN).findLast((order) => order.lines[0]!.article.id === goodsId)!

export const servicesOf = (shop: Shop, goodsId: number) =>
  shop.subjects.use(services).bought.of(orderOf(shop, goodsId))

export const reservationsOf = ({ subjects }: Shop) => subjects.use(services).reservations

/** The newest first. */
export const visitsOf = (shop: Shop, goodsId: number) =>
  reservationsOf(shop).all.filter(({ bought }) => bought.order === orderOf(shop, goodsId))

export const place = ({ subjects }: Shop, goodsId: number) =>
  placeOrder(subjects, LIN, [goodsId], 1, packageContents[goodsId] ? 'service_package' : 'service')

export function buy(shop: Shop, goodsId: number) {
  shop.subjects.payments.accept(LIN, [place(shop, goodsId).id])
  return servicesOf(shop, goodsId)
}
