/*
 * Creates parcels and works out how far each has come. A parcel stores only when it was sent and
 * received, and `trace` derives its stations from those times and the mall's clock, so nothing has
 * to move it along.
 */
import type { Mall, Words } from '../core/mall'
import { HOUR } from '../core/time'

export interface Parcel {
  id: number
  courier: Words
  number: string
  sentAt: number
  /**
   * Stays 0 until the parcel is received, which `trace` reads as still under way.
   */
  receivedAt: number
  lineIds: number[]
}

/** How a parcel travels, by hours since it was sent. */
const stations: { after: number; title: Words; text: Words }[] = [
  {
    after: 0,
    title: { zh: '已揽收', en: 'Picked up' },
    text: { zh: '快递员已从商家处取走包裹', en: 'The courier has collected your parcel' },
  },
  {
    after: 6,
    title: { zh: '运输中', en: 'On its way' },
    text: { zh: '包裹已离开分拣中心，发往目的地', en: 'Your parcel has left the sorting centre' },
  },
  {
    after: 24,
    title: { zh: '派送中', en: 'Out for delivery' },
    text: { zh: '快递员正在派送，请保持电话畅通', en: 'The courier is on the way to you' },
  },
]

const received: { title: Words; text: Words } = {
  title: { zh: '已签收', en: 'Delivered' },
  text: { zh: '您的包裹已签收，感谢使用', en: 'You have received your parcel' },
}

export class Logistics {
  constructor(private mall: Mall) {}

  send(lineIds: number[]): Parcel {
    // The id also makes the tracking number, padded to ten digits: 42 becomes OW0000000042.
    const id = this.mall.nextId()
    return {
      id,
      courier: { zh: '橙风速运', en: 'Orange Wind Express' },
      number: `OW${String(id).padStart(10, '0')}`,
      sentAt: this.mall.now(),
      receivedAt: 0,
      lineIds,
    }
  }

  /** The stations reached so far, oldest first. */
  trace(parcel: Parcel): { at: number; title: Words; text: Words }[] {
    // Receipt ends the journey. A parcel received 10 hours after sending shows the stations at 0
    // and 6 hours and then the delivery, but never the one at 24.
    const until = parcel.receivedAt || this.mall.now()
    const reached = stations
      .map(({ after, ...station }) => ({ at: parcel.sentAt + after * HOUR, ...station }))
      .filter((station) => station.at <= until)
    return parcel.receivedAt ? [...reached, { at: parcel.receivedAt, ...received }] : reached
  }
}
