/*
 * Keeps stores in memory by id, finds those of one seller, and turns a store into the record that
 * a caller gets. The record is made for each call, since its words, picture and distance depend on
 * that call.
 */
import type { StoreRecord } from '@/records/checkout'
import type { Call, Words } from './core'
import { storePicture } from './pictures'
import { picture } from './wire'

export interface Store {
  id: number
  sellerId: number
  name: Words
  address: Words
  phone: string
  opens: string
  closes: string
  lat: number
  lng: number
  /** Goods can be collected there. */
  pickup: boolean
  thing: string
}

/** The sellers' own stores. */
export class Stores {
  readonly all = new Map<number, Store>()

  add(store: Store): void {
    // A second store with the same id replaces the first.
    this.all.set(store.id, store)
  }

  of(sellerId: number, pickupOnly = false): Store[] {
    return [...this.all.values()].filter((s) => s.sellerId === sellerId && (s.pickup || !pickupOnly))
  }
}

export function storeRecord(call: Call, store: Store): StoreRecord {
  // A latitude or longitude of 0 counts as none, and the record then has no `distance`. Otherwise
  // metres become kilometres with two decimals, so 1234 gives "1.23".
  const [lat, lng] = [call.number('lat'), call.number('lng')]
  return {
    id: store.id,
    name: call.say(store.name),
    address: call.say(store.address),
    tel: store.phone,
    open_time_begin: store.opens,
    open_time_end: store.closes,
    image: [picture(call, storePicture(store.thing))],
    ...(lat && lng ? { distance: (metres(lat, lng, store.lat, store.lng) / 1000).toFixed(2) } : {}),
  }
}

function metres(lat1: number, lng1: number, lat2: number, lng2: number): number {
  // Treats the ground between both points as flat, which is close enough for short ways. Degrees
  // of longitude shrink towards the poles, hence the cosine of the middle latitude. A hundredth of
  // a degree of latitude comes to about 1112 metres.
  const rad = Math.PI / 180
  const east = (lng2 - lng1) * Math.cos(((lat1 + lat2) / 2) * rad)
  return 6_371_000 * rad * Math.hypot(lat2 - lat1, east)
}
