import type { OrderLine } from '@/records/orders'
import { listOf } from '@/shell/values'
import type { LineOf } from './config'

/** The lines of an order or a parcel, which may come without any. */
export const linesOf = <O extends { order_goods?: OrderLine[] }>(order: O) =>
  listOf(order.order_goods) as LineOf<O>[]
