import type { Order } from '../../commerce/order'
import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { facePicture } from '../../media/pictures'
import { type Address, placeText } from '../../people/addresses'
import type { Kitchens } from './kitchens'

/** Every ride takes this long, whatever its length. */
export const RIDE_MS = 6 * 60_000

interface Point {
  lat: number
  lng: number
}

interface Rider {
  id: number
  name: Words
  mobile: string
  avatar: string
}

const riders: Rider[] = [
  { id: 1, name: w('赵一鸣', 'Zhao Yiming'), mobile: '13700137011', avatar: facePicture('😎', 2) },
  { id: 2, name: w('孙小禾', 'Sun Xiaohe'), mobile: '13700137012', avatar: facePicture('😊', 4) },
]

/** Times are in ms, and 0 until the step is taken. The ride begins when the order's parcel is sent. */
export interface Delivery {
  order: Order
  to: Point
  rider: Rider
  /** 0 = as soon as possible. */
  wantedAt: number
  acceptedAt: number
  /** Set when the office ends the ride early. */
  handedOverAt: number
}

/** Where a paid order is that has not been confirmed yet. */
export type Stage = 'waiting' | 'cooking' | 'riding' | 'delivered'

/** The way of each takeout order from the kitchen to the door. */
export class Deliveries {
  /** By order. */
  readonly all = new Map<number, Delivery>()

  constructor(
    private context: Pick<Context, 'mall' | 'orders'>,
    private kitchens: Kitchens,
  ) {}

  /** An order that is collected has no address. */
  add(order: Order, address: Address | undefined, wantedAt = 0): Delivery {
    if (order.address && address) order.address = { ...order.address, text: placeText(address) }
    const { lat, lng } = address ?? this.kitchens.get(order.sellerId)
    const to = { lat, lng }
    const rider = riders[order.id % riders.length]!
    const delivery = { order, to, rider, wantedAt, acceptedAt: 0, handedOverAt: 0 }
    this.all.set(order.id, delivery)
    return delivery
  }

  get(orderId: number): Delivery {
    return this.all.get(orderId) ?? refuse('订单不存在', 'This order does not exist')
  }

  sentAt({ order }: Delivery): number {
    return order.parcels[0]?.sentAt ?? 0
  }

  deliveredAt(delivery: Delivery): number {
    const sentAt = this.sentAt(delivery)
    const due = sentAt && sentAt + RIDE_MS <= this.context.mall.now() ? sentAt + RIDE_MS : 0
    return delivery.handedOverAt || due
  }

  stage(delivery: Delivery): Stage | undefined {
    const { state, storeId } = delivery.order
    if (storeId) return undefined
    if (state === 'to ship') return delivery.acceptedAt ? 'cooking' : 'waiting'
    if (state === 'to receive') return this.deliveredAt(delivery) ? 'delivered' : 'riding'
    return undefined
  }

  riderPosition(delivery: Delivery): Point {
    const from = this.kitchens.get(delivery.order.sellerId)
    const sentAt = this.sentAt(delivery)
    const done = sentAt && Math.min(1, (this.context.mall.now() - sentAt) / RIDE_MS)
    const between = (a: number, b: number) => Number((a + (b - a) * done).toFixed(6))
    return { lat: between(from.lat, delivery.to.lat), lng: between(from.lng, delivery.to.lng) }
  }

  accept(orderId: number): void {
    this.inStage(orderId, 'waiting').acceptedAt = this.context.mall.now()
  }

  sendOut(orderId: number): void {
    this.context.orders.ship(this.inStage(orderId, 'cooking').order)
  }

  deliver(orderId: number): void {
    this.inStage(orderId, 'riding').handedOverAt = this.context.mall.now()
  }

  private inStage(orderId: number, stage: Stage): Delivery {
    const delivery = this.get(orderId)
    return this.stage(delivery) === stage
      ? delivery
      : refuse('订单当前不能这样操作', 'The order is not at this step')
  }
}
