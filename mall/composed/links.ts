import type { DiyComponent } from '@/records/page-builder'
import type { PagePath } from '@/runtime/url'
import type { PageLink } from '../core/wire'
import type { Banner } from '../media/pictures'
import type { Composer, CountedEntry, Entry, MenuEntry, ServiceEntry } from './composer'

/** Entries from several modules, shown by position. Positions go in tens, to leave room between them. */
class Ordered<T> {
  private entries: { position: number; entry: T }[] = []

  add(position: number, entry: T): void {
    this.entries.push({ position, entry })
  }

  all(): T[] {
    return this.entries.toSorted((a, b) => a.position - b.position).map(({ entry }) => entry)
  }
}

type Widgets = (write: Composer) => DiyComponent[]

/** The places on the home and in the user centre that lead to the modules. */
export class Links {
  readonly homeSlides = new Ordered<(write: Composer) => Banner & { page: PageLink }>()
  readonly homeMenu = new Ordered<MenuEntry>()
  /** Below the notices, in the home's first part. */
  readonly homeOffers = new Ordered<Widgets>()
  /** Above the goods, in the home's second part. */
  readonly homeSections = new Ordered<Widgets>()

  /** The icons at the top of the user centre. */
  readonly toolbar = new Ordered<CountedEntry>()
  /** Below the user's name. */
  readonly cards = new Ordered<Widgets>()
  /** What the user owns, as numbers. */
  readonly assets = new Ordered<CountedEntry>()
  readonly orderStates = new Ordered<CountedEntry>()
  /** What shoppers need most; the page of all services has the rest. */
  readonly services = new Ordered<Entry>()
  readonly moreOrders = new Ordered<ServiceEntry>()
  readonly money = new Ordered<ServiceEntry>()
  readonly live = new Ordered<ServiceEntry>()
  readonly local = new Ordered<ServiceEntry>()
  readonly more = new Ordered<ServiceEntry>()
  /** Pages that only show what the app can do. */
  readonly examples = new Ordered<ServiceEntry>()
  /** The number of each counted entry, by its key. */
  readonly counts: Record<string, (userId: number) => string | number> = {}

  /** The modules' order lists in the app's own user centre. */
  readonly orderLists = new Ordered<[zh: string, en: string, orderModule: string, page: PagePath]>()
}
