/*
 * Builds the mall from its parts and returns the context through which they reach each other.
 * `baseServices` creates the shared services, `installBase` registers their routes and office
 * sections, and the modules are then installed through `use`. Sample data follows in the same
 * order, base first. The message senders are attached last, once the seeds have run.
 */
import type { Hono } from 'hono'
import { Catalogue } from './catalogue/catalogue'
import { categoryRoutes, goodsRoutes } from './catalogue/goods-routes'
import { stockSection } from './catalogue/office'
import { addVouchers, openShop } from './catalogue/seed'
import { Vouchers } from './catalogue/vouchers'
import { commerce } from './commerce/commerce'
import { ordersSection } from './commerce/office'
import { sendOrderMessages } from './commerce/order-messages'
import { addOrders } from './commerce/seed'
import { bannerRoutes, shopBanners } from './composed/banners'
import { addHomeSlides } from './composed/home'
import { Links } from './composed/links'
import { addCategoryLinks } from './composed/menu'
import { ComposedPages, composedSection } from './composed/pages'
import { composedRoutes, countRoutes } from './composed/routes'
import { addAccountLinks } from './composed/user-centre'
import type { Context, MallModule } from './context'
import { Foreign, foreignSection } from './core/foreign'
import type { Mall } from './core/mall'
import { Office, officeRoutes } from './core/office'
import { settingRoutes, Settings } from './core/settings'
import { updateRoutes, Updates, updateSection } from './core/updates'
import { pictureRoutes } from './media/pictures'
import { playRoutes } from './media/played-providers'
import { StaticPictures } from './media/static-pictures'
import { uploadRoutes } from './media/uploads'
import { sendAccountMessages } from './people/account-messages'
import { Addresses, addressRoutes } from './people/addresses'
import { Codes } from './people/codes'
import { favouriteRoutes } from './people/favourites'
import { Feedback, feedbackRoutes, feedbackSection } from './people/feedback'
import { inviteRoutes } from './people/invites'
import { Ledger } from './people/ledger'
import { messageRoutes, Messages } from './people/messages'
import { Outsiders } from './people/outsiders'
import { Passwords } from './people/passwords'
import { addPeople, LIN } from './people/seed'
import { signInRoutes } from './people/sign-in'
import { userRoutes, Users } from './people/users'
import { cityRoutes } from './places/cities'
import { placeRoutes } from './places/places'
import { addStores } from './places/sample-stores'
import type { Surroundings } from './surroundings'

/** Installs the base services, then the modules, and only then adds sample data. */
export function assemble(mall: Mall, web: Hono, surroundings: Surroundings, modules: MallModule[]): Context {
  // Filled when an install has finished, so a module that another one uses stands before its user.
  // With modules A and B where A uses B, the order is B, A, and the seeds below follow it.
  const installed = new Map<MallModule, unknown>()
  const started = new Set<MallModule>()
  // Installs a module at its first use and hands out the same services afterwards. A module may
  // call it from its own `install` to get those of another, whatever the order of the `modules`
  // list.
  function use<Services>(module: MallModule<Services>): Services {
    // Asks `has` instead of looking at the value, since a module whose `install` returns nothing
    // is installed too.
    if (!installed.has(module)) {
      // Started but not installed means that the module is still inside its own `install`: A uses
      // B, and B asks for A again. Without this check the two would call each other until the
      // stack overflows.
      if (started.has(module)) throw new Error('Two modules use each other while they install')
      started.add(module)
      installed.set(module, module.install(context))
    }
    return installed.get(module) as Services
  }

  // `use` reads `context` only when it is called, so it can be declared above, but no module can
  // be installed before this line.
  const context: Context = { ...baseServices(mall, web), use }
  installBase(context, surroundings)
  modules.forEach(use)
  // Runs after the modules, so that it sees their routes beside the base ones.
  checkWebRoutes(web)

  seedBase(context)
  for (const [module, own] of installed) module.seed?.(context, own)
  // Only now, or every backdated sample order and ledger row would leave an unread message.
  sendAccountMessages(context.ledger, context.messages)
  sendOrderMessages(context.orders, context.messages)
  return context
}

/**
 * Creates one instance of each service, so that all parts work on the same data: the `ledger`
 * given to `Users` is the one given to `commerce` and to the context. The spread brings in the
 * services not named here, among them `orders`, `stores` and `payments`.
 */
function baseServices(mall: Mall, web: Hono): Omit<Context, 'use'> {
  const ledger = new Ledger(mall)
  const users = new Users(mall, new Passwords(mall), ledger)
  const addresses = new Addresses(mall)
  const catalogue = new Catalogue()
  const vouchers = new Vouchers(mall)
  const links = new Links()
  const messages = new Messages(mall)
  return {
    ...commerce(mall, { catalogue, users, addresses, ledger, vouchers }),
    mall,
    web,
    foreign: new Foreign(mall),
    ledger,
    users,
    addresses,
    catalogue,
    vouchers,
    links,
    office: new Office(),
    settings: new Settings(),
    updates: new Updates(),
    pictures: new StaticPictures(),
    codes: new Codes(mall),
    messages,
    feedback: new Feedback(mall, messages),
    pages: new ComposedPages(mall, catalogue, links),
    banners: shopBanners(),
  }
}

function installBase(context: Context, surroundings: Surroundings): void {
  const { mall, web, office, updates, users, codes, feedback, catalogue, links } = context
  // The provider pages and the sign-in routes get this same instance; with one each, they would
  // not share what it holds. It is not part of the context, so modules cannot reach it there.
  const outsiders = new Outsiders()

  office.add(ordersSection(context))
  officeRoutes(mall, web, office)
  office.add(stockSection(catalogue))
  office.add(feedbackSection(feedback))
  office.add(composedSection(context.pages))
  office.add(updateSection(updates))
  office.add(foreignSection(context.foreign))

  settingRoutes(mall, context.settings)
  updateRoutes(mall, web, updates)
  pictureRoutes(web, surroundings, context.pictures)
  uploadRoutes(mall, web)
  // The callback looks up `payments` when a result arrives, and so ties the provider pages to the
  // orders without their knowing the context.
  playRoutes(web, outsiders, (order, result) => context.payments.settle(order, result))
  placeRoutes(mall, web)
  cityRoutes(mall)

  signInRoutes(mall, users, codes, outsiders)
  userRoutes(mall, users, codes, context.ledger)
  addressRoutes(mall, context.addresses, catalogue)
  messageRoutes(mall, context.messages)
  feedbackRoutes(mall, feedback)
  favouriteRoutes(mall, catalogue)
  inviteRoutes(mall, web, users)

  goodsRoutes(mall, catalogue, context.vouchers)
  categoryRoutes(mall, catalogue)

  composedRoutes(context)
  countRoutes(context)
  bannerRoutes(mall, context.banners)
  addHomeSlides(links)
  addCategoryLinks(links)
  addAccountLinks(links)
}

/** Hono would let the first of two handlers win in silence. */
function checkWebRoutes(web: Hono): void {
  // Middleware added with `web.use` is listed under the method ALL and may share a path, so it is
  // left out. The path is compared as text: `/a/:id` and `/a/:key` count as different.
  const names = web.routes
    .filter(({ method }) => method !== 'ALL')
    .map(({ method, path }) => `${method} ${path}`)
  // Finds the first name that already stood earlier in the list. Two handlers for GET `/pay` stop
  // the start with an error that names the route.
  const twice = names.find((name, i) => names.indexOf(name) < i)
  if (twice) throw new Error(`${twice} is registered twice`)
}

/**
 * Goods and stores are there before people, and vouchers and orders come last, since both are
 * given to `LIN` of the people seed.
 */
function seedBase(context: Context): void {
  const { mall } = context
  openShop(mall, context.catalogue)
  addStores(context.stores)
  addPeople(context)
  addVouchers(mall, context.vouchers, LIN)
  addOrders(LIN, context)
}
