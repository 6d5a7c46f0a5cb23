import type { RouteName } from '@/records/routes'
import type { StoreRecord } from '@/records/checkout'
import type { CallOf, Words } from '../core/mall'
import { picture } from '../core/wire'
import type { Tone } from '../media/drawing'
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
  /** `09:30`; midnight is no time set. */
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
  /** The colour of its front. */
  tone: Tone
}

export const storeFront = ({ thing, tone }: Store): string => storePicture(thing, tone)

const MIDNIGHT = '00:00'

/** Only the time that means none has seconds. */
const hour = (time: string) => (time === MIDNIGHT ? `${MIDNIGHT}:00` : time)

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
    open_time_begin: hour(store.opens),
    open_time_end: hour(store.closes),
    image: [picture(call, storeFront(store))],
    ...(lat && lng ? { distance: (distance({ lat, lng }, store) / 1000).toFixed(2) } : {}),
  }
}
