/*
 * Puts the mall together: it makes one object for each kind of data, hands these to the functions
 * that add routes, and fills in the sample people, vouchers and orders at the end. Routes that
 * deal with the same data get the same object, which is how a change made through one is seen by
 * another. The order matters where one step needs the result of an earlier one, above all
 * `commerce`, whose `shop` goes into the steps after it. The objects are returned as well, so that
 * a caller can act on the state behind the routes.
 */
import type { Hono } from 'hono'
import type { Surroundings } from './app'
import type { Mall } from './core/mall'
import { addressRoutes, Addresses } from './people/addresses'
import { appInfoRoutes } from './core/app-info'
import { bannerRoutes } from './composed/banners'
import { Catalogue } from './catalogue/catalogue'
import { type Commerce, commerce } from './commerce/commerce'
import { Codes } from './people/codes'
import { favouriteRoutes } from './people/favourites'
import { Feedback, feedbackRoutes, feedbackSection } from './people/feedback'
import { categoryRoutes, goodsRoutes, shopRoutes } from './catalogue/goods-routes'
import { groupBuyingRoutes } from './modules/group-buying'
import { inviteRoutes } from './people/invites'
import { Ledger } from './people/ledger'
import { messageRoutes, Messages } from './people/messages'
import { Office, officeRoutes, stockSection } from './core/office'
import { addOrders } from './commerce/seed'
import { ordersSection } from './commerce/office'
import { Outsiders } from './people/outsiders'
import { ComposedPages, composedSection, pageBuilderRoutes } from './composed/page-routes'
import { pageBuilderListRoutes } from './composed/list-routes'
import { Passwords } from './people/passwords'
import { addPeople, LIN } from './people/seed'
import { pictureRoutes } from './media/pictures'
import { placeRoutes } from './places/places'
import { playRoutes } from './media/played-providers'
import { addVouchers, openShop } from './catalogue/seed'
import { signInRoutes } from './people/sign-in'
import { Updates, updateRoutes, updateSection } from './core/updates'
import { uploadRoutes } from './media/uploads'
import { userRoutes, Users } from './people/users'
import { Vouchers } from './catalogue/vouchers'
import { widgetListRoutes } from './modules/live/routes'

/** What tests and other subjects do in place of sellers and shoppers. */
export interface Subjects extends Commerce {
  catalogue: Catalogue
  addresses: Addresses
  ledger: Ledger
  users: Users
  pages: ComposedPages
  updates: Updates
}

/** Every subject of the mall adds its routes here. */
export function registerSubjects(mall: Mall, web: Hono, surroundings: Surroundings): Subjects {
  const catalogue = new Catalogue()
  const ledger = new Ledger(mall)
  // `users` works on the same ledger that the user routes, commerce and the page builder get. A
  // second `Ledger` here would split the accounts between them.
  const users = new Users(mall, new Passwords(mall), ledger)
  const codes = new Codes(mall)
  const addresses = new Addresses(mall)
  const messages = new Messages(mall)
  const feedback = new Feedback(mall)
  // Shared by the sign-in routes and the play routes below, so both must get this one object.
  const outsiders = new Outsiders()
  const vouchers = new Vouchers(mall)
  const office = new Office()

  // The office routes get `office` while it has no sections yet. Sections are added to that same
  // object further down, so it must not be replaced by a new one.
  officeRoutes(mall, web, office)
  office.add(stockSection(catalogue))
  office.add(feedbackSection(feedback))

  appInfoRoutes(mall)
  bannerRoutes(mall)
  pictureRoutes(web, surroundings)
  uploadRoutes(mall, web)
  placeRoutes(mall, web)
  openShop(mall, catalogue)
  goodsRoutes(mall, catalogue, vouchers)
  categoryRoutes(mall, catalogue)
  shopRoutes(mall, web, catalogue, vouchers)
  signInRoutes(mall, users, codes, outsiders)
  userRoutes(mall, users, codes, ledger)
  addressRoutes(mall, addresses)
  messageRoutes(mall, messages)
  feedbackRoutes(mall, feedback)
  favouriteRoutes(mall, catalogue)
  inviteRoutes(mall, web, users)
  // Needs the catalogue, users, addresses, ledger and vouchers. What it returns goes into group
  // buying, the played payments, the page builder and the sample orders, so those steps have to
  // come later.
  const shop = commerce(mall, { catalogue, users, addresses, ledger, vouchers })
  groupBuyingRoutes(mall, catalogue, vouchers, shop)
  // The callback carries the result of a played payment to the payments of `shop`, so the play
  // routes need not know of commerce.
  playRoutes(web, outsiders, (order, result) => shop.payments.settle(order, result))
  // The same `pages` go to the page routes, to the office section and to the caller.
  const pages = new ComposedPages(catalogue)
  pageBuilderRoutes(mall, pages, { catalogue, shop, ledger, vouchers, messages })
  pageBuilderListRoutes(mall, catalogue, shop.stores)
  widgetListRoutes(mall, catalogue)
  office.add(composedSection(pages))
  const updates = new Updates()
  updateRoutes(mall, web, updates)
  office.add(updateSection(updates))
  // What one comes for most stands first.
  office.sections.unshift(ordersSection(shop))
  // Sample data comes last, when all the objects it is written to exist. People come before the
  // vouchers and orders that are added for `LIN`.
  addPeople(mall, { users, ledger, addresses, messages, feedback })
  addVouchers(mall, vouchers, LIN)
  addOrders(LIN, { ...shop, catalogue, addresses })
  // These are the very objects that the routes use, not copies, so a change to them shows in later
  // answers.
  return { ...shop, catalogue, addresses, ledger, users, pages, updates }
}
