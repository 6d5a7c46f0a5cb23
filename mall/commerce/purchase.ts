import type { Catalogue } from '../catalogue/catalogue'
import type { Addresses } from '../people/addresses'
import type { Ledger } from '../people/ledger'
import type { Users } from '../people/users'
import type { Stores } from '../places/stores'
import type { Carts } from './cart'
import type { Coupons } from './coupons'
import type { ChosenLine, Modules, OrderModule } from './order-modules'
import type { Orders } from './orders'
import type { Payments } from './payment'
import type { PricedLine } from './pricing'

/** What the parts of the checkout work with. */
export interface Services {
  addresses: Addresses
  carts: Carts
  catalogue: Catalogue
  coupons: Coupons
  ledger: Ledger
  modules: Modules
  orders: Orders
  payments: Payments
  stores: Stores
  users: Users
}

export type Line = PricedLine & ChosenLine & { id?: number; isMemberPrice: boolean }

/** What was chosen, with the goods and prices of now. */
export interface Purchase {
  module: OrderModule
  lines: Line[]
  /** The module's own data for these lines; see `beforeBuy`. */
  kept: Record<string, unknown>
}
