import type { Hono } from 'hono'
import type { Surroundings } from './app'
import type { Mall } from './core'
import { addressRoutes, Addresses } from './addresses'
import { appInfoRoutes } from './app-info'
import { bannerRoutes } from './banners'
import { Catalogue } from './catalogue'
import { type Commerce, commerce } from './commerce'
import { Codes } from './codes'
import { favouriteRoutes } from './favourites'
import { Feedback, feedbackRoutes, feedbackSection } from './feedback'
import { categoryRoutes, goodsRoutes, shopRoutes } from './goods-routes'
import { groupBuyingRoutes } from './group-buying'
import { inviteRoutes } from './invites'
import { Ledger } from './ledger'
import { messageRoutes, Messages } from './messages'
import { Office, officeRoutes, stockSection } from './office'
import { addOrders } from './orders-seed'
import { ordersSection } from './orders-office'
import { Outsiders } from './outsiders'
import { ComposedPages, composedSection, pageBuilderRoutes } from './page-builder'
import { pageBuilderListRoutes } from './page-builder-lists'
import { Passwords } from './passwords'
import { addPeople, LIN } from './people'
import { pictureRoutes } from './pictures'
import { placeRoutes } from './places'
import { playRoutes } from './play'
import { addVouchers, openShop } from './shop-seed'
import { signInRoutes } from './sign-in'
import { Updates, updateRoutes, updateSection } from './updates'
import { uploadRoutes } from './uploads'
import { userRoutes, Users } from './users'
import { Vouchers } from './vouchers'
import { widgetListRoutes } from './widget-lists'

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
  const users = new Users(mall, new Passwords(mall), ledger)
  const codes = new Codes(mall)
  const addresses = new Addresses(mall)
  const messages = new Messages(mall)
  const feedback = new Feedback(mall)
  const outsiders = new Outsiders()
  const vouchers = new Vouchers(mall)
  const office = new Office()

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
  const shop = commerce(mall, { catalogue, users, addresses, ledger, vouchers })
  groupBuyingRoutes(mall, catalogue, vouchers, shop)
  playRoutes(web, outsiders, (order, result) => shop.payments.settle(order, result))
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
  addPeople(mall, { users, ledger, addresses, messages, feedback })
  addVouchers(mall, vouchers, LIN)
  addOrders(LIN, { ...shop, catalogue, addresses })
  return { ...shop, catalogue, addresses, ledger, users, pages, updates }
}
