import type { Context } from '../../context'
import { w, type Words } from '../../core/mall'
import { MINUTE } from '../../core/time'
import { facePicture } from '../../media/pictures'
import type { Store } from '../../places/stores'

const DAYS_AHEAD = 7
/** Visits begin on the hour, within the opening hours of every store. */
const HOURS = [10, 11, 13, 14, 15, 16, 17, 18, 19]
const STAFF_PER_STORE = 3

export interface Technician {
  id: number
  store: Store
  name: Words
  avatar: string
}

export interface Span {
  begin: number
  end: number
}

export interface FreeSlot extends Span {
  staff: Technician[]
}

const people: [face: string, name: Words][] = [
  ['👩', w('陈静', 'Chen Jing')],
  ['👨', w('李航', 'Li Hang')],
  ['👩‍🦱', w('苏晴', 'Su Qing')],
  ['🧔', w('赵磊', 'Zhao Lei')],
  ['👧', w('何雨', 'He Yu')],
  ['👨‍🦱', w('孙逸', 'Sun Yi')],
  ['👱', w('唐可', 'Tang Ke')],
]

/** The time of day `hour`, so many days after `from`. */
export function hourOfDay(from: number, days: number, hour: number): number {
  const date = new Date(from)
  date.setDate(date.getDate() + days)
  return date.setHours(hour, 0, 0, 0)
}

/** Who is free when, by store. */
export class Schedule {
  /** Ids of the stores that other shoppers have booked out. */
  readonly fullStores = new Set<number>()
  private taken = new Map<Span, number>()

  constructor(private context: Pick<Context, 'mall' | 'stores'>) {}

  storesOf(sellerId: number): Store[] {
    return this.context.stores.of(sellerId).filter((store) => !store.closed)
  }

  staffOf(store: Store): Technician[] {
    return Array.from({ length: STAFF_PER_STORE }, (_, i) => {
      const n = (store.id * STAFF_PER_STORE + i) % people.length
      const [face, name] = people[n]!
      return { id: store.id * 10 + i, store, name, avatar: facePicture(face, n % 6) }
    })
  }

  /** The coming slots of that length in which somebody is free, the earliest first. */
  freeSlots(store: Store, minutes: number): FreeSlot[] {
    if (this.fullStores.has(store.id)) return []
    const now = this.context.mall.now()
    const staff = this.staffOf(store)
    return Array.from({ length: DAYS_AHEAD }, (_, day) => HOURS.map((hour) => hourOfDay(now, day, hour)))
      .flat()
      .filter((begin) => begin > now)
      .map((begin) => ({ begin, end: begin + minutes * MINUTE }))
      .map((span) => ({ ...span, staff: staff.filter((one) => this.isFree(one, span)) }))
      .filter((slot) => slot.staff.length > 0)
  }

  take(technician: Technician, span: Span): void {
    this.taken.set(span, technician.id)
  }

  /** Takes the same record that `take` was given. */
  giveBack(span: Span): void {
    this.taken.delete(span)
  }

  /** Other shoppers take all that is left of a store's next slot. */
  fillNextSlot(store: Store): void {
    const [slot] = this.freeSlots(store, 60)
    for (const technician of slot?.staff ?? []) this.take(technician, { begin: slot!.begin, end: slot!.end })
  }

  private isFree({ id }: Technician, { begin, end }: Span): boolean {
    // Regular customers keep each technician busy for one hour in five.
    if ((Math.floor(begin / (60 * MINUTE)) + id) % 5 === 0) return false
    return ![...this.taken].some(([span, by]) => by === id && span.begin < end && begin < span.end)
  }
}
