import type { RouteName } from '@/records/routes'
import type { StoreRecord } from '@/records/checkout'
import type { CallOf, Words } from '../core/mall'
import { picture } from '../core/wire'
import { storePicture } from '../media/pictures'
import { distance } from './places'

export interface Store {
  id: number
  sellerId: number
  name: Words
  /** With the city before the street. */
  address: Words
  street: Words
  regionId: number
  phone: string
  opens: string
  closes: string
  lat: number
  lng: number
  /** Goods can be collected there. */
  pickup: boolean
  /** A takeout store's counter: it hands out its own meals, but is not listed among the pickup points. */
  counter?: boolean
  /** Out of business. */
  closed?: boolean
  thing: string
}

/** The sellers' own stores. */
export class Stores {
  readonly all = new Map<number, Store>()

  add(store: Store): void {
    this.all.set(store.id, store)
  }

  of(sellerId: number, pickupOnly = false): Store[] {
    return [...this.all.values()].filter(
      (s) => s.sellerId === sellerId && (s.pickup || s.counter || !pickupOnly),
    )
  }
}

export function storeRecord(call: CallOf<RouteName>, store: Store): StoreRecord {
  const [lat, lng] = [call.number('lat'), call.number('lng')]
  return {
    id: store.id,
    name: call.say(store.name),
    address: call.say(store.address),
    tel: store.phone,
    open_time_begin: store.opens,
    open_time_end: store.closes,
    image: [picture(call, storePicture(store.thing))],
    ...(lat && lng ? { distance: (distance({ lat, lng }, store) / 1000).toFixed(2) } : {}),
  }
}
