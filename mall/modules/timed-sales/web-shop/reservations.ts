import type { Article, Sku } from '../../../catalogue/catalogue'
import type { Context } from '../../../context'
import { refuse } from '../../../core/mall'
import type { Store } from '../../../places/stores'
import { checkSelling } from '../orders'
import { saleStock } from '../records'
import type { Schedule } from '../schedule'

export interface Reservation {
  /** Shown at the counter. */
  code: string
  shopper: string
  article: Article
  sku: Sku
  store: Store
  cancelled: boolean
}

/**
 * The web shop's own orders: one piece, paid for when it is collected. The user code that the shop gets proves
 * nothing, so they touch no money, address or order of an account. Only the stock is shared with the mall.
 */
export class Reservations {
  private all: Reservation[] = []

  constructor(
    private context: Context,
    private schedule: Schedule,
  ) {}

  /** Newest first. */
  of(shopper: string): Reservation[] {
    return this.all.filter((one) => one.shopper === shopper).reverse()
  }

  held(shopper: string, article: Article): Reservation | undefined {
    return this.of(shopper).find((one) => one.article === article && !one.cancelled)
  }

  /** A shopper gets one piece of each goods: a second request gives the first reservation. */
  add(shopper: string, article: Article, spec: string): Reservation {
    const held = this.held(shopper, article)
    if (held) return held
    checkSelling(this.schedule, article)
    const sku = article.skus.find((one) => one.spec === spec)
    if (!sku || !saleStock(sku)) refuse('该规格已售罄', 'This option is sold out')

    const { mall, catalogue } = this.context
    catalogue.take(article.id, spec, 1)
    if (sku.offerStock !== undefined) sku.offerStock--
    const code = String(mall.nextId())
    const reservation = { code, shopper, article, sku, store: this.storeOf(article), cancelled: false }
    this.all.push(reservation)
    return reservation
  }

  cancel(shopper: string, code: string): void {
    const reservation = this.of(shopper).find((one) => one.code === code && !one.cancelled)
    if (!reservation) return
    const { article, sku } = reservation
    reservation.cancelled = true
    this.context.catalogue.giveBack(article.id, sku.spec, 1)
    if (sku.offerStock !== undefined) sku.offerStock++
  }

  /** The seller's own store, else the mall's. */
  storeOf({ sellerId }: Article): Store {
    const { stores } = this.context
    return stores.of(sellerId, true)[0] ?? stores.of(0, true)[0]!
  }
}
