import type { AddressRoutes } from './addresses'
import type { AppRoutes } from './app'
import type { CartRoutes } from './cart'
import type { CheckoutRoutes } from './checkout'
import type { ContentRoutes } from './content'
import type { CouponRoutes } from './coupons'
import type { GoodsRoutes } from './goods'
import type { GroupBuyingRoutes } from './group-buying'
import type { LiveRoutes } from './live'
import type { OrderRoutes } from './orders'
import type { PageBuilderRoutes } from './page-builder'
import type { PaymentRoutes } from './payment'
import type { PlaceRoutes } from './places'
import type { PublishRoutes } from './publish'
import type { SellerRoutes } from './sellers'
import type { TakeoutRoutes } from './takeout'
import type { UserRoutes } from './user'

/** Every route of the mall with the `data` that it answers. The app and the sample mall share it. */
export interface Routes
  extends
    AddressRoutes,
    AppRoutes,
    CartRoutes,
    CheckoutRoutes,
    ContentRoutes,
    CouponRoutes,
    GoodsRoutes,
    GroupBuyingRoutes,
    LiveRoutes,
    OrderRoutes,
    PageBuilderRoutes,
    PaymentRoutes,
    PlaceRoutes,
    PublishRoutes,
    SellerRoutes,
    TakeoutRoutes,
    UserRoutes {}

export type RouteName = keyof Routes

/** The routes that answer `T`: what a family of screens lets its members choose from. */
export type RouteFor<T> = { [R in RouteName]: Routes[R] extends T ? R : never }[RouteName]
