import type { Hono } from 'hono'
import type { Catalogue } from './catalogue/catalogue'
import type { Vouchers } from './catalogue/vouchers'
import type { Commerce } from './commerce/commerce'
import type { Banners } from './composed/banners'
import type { Links } from './composed/links'
import type { ComposedPages } from './composed/pages'
import type { Foreign } from './core/foreign'
import type { Mall } from './core/mall'
import type { Office } from './core/office'
import type { Settings } from './core/settings'
import type { Updates } from './core/updates'
import type { StaticPictures } from './media/static-pictures'
import type { Addresses } from './people/addresses'
import type { Codes } from './people/codes'
import type { Feedback } from './people/feedback'
import type { Ledger } from './people/ledger'
import type { Messages } from './people/messages'
import type { Users } from './people/users'

/** The base services: what every module builds on, and what tests act through. */
export interface Context extends Commerce {
  mall: Mall
  /** For what is not a posted route: pages, pictures, files. */
  web: Hono
  foreign: Foreign
  office: Office
  settings: Settings
  updates: Updates
  pictures: StaticPictures
  users: Users
  codes: Codes
  ledger: Ledger
  addresses: Addresses
  messages: Messages
  feedback: Feedback
  catalogue: Catalogue
  vouchers: Vouchers
  pages: ComposedPages
  links: Links
  banners: Banners
  /** The services that a module's `install` returned. Installs the module first if need be. */
  use<Services>(module: MallModule<Services>): Services
}

export interface MallModule<Services = unknown> {
  /** Adds routes, links and the like. No sample data exists yet. */
  install(context: Context): Services
  /** Adds sample data, once all modules are installed and the shop's own data is there. */
  seed?(context: Context, own: Services): void
}

export const defineModule = <Services>(module: MallModule<Services>): MallModule<Services> => module
