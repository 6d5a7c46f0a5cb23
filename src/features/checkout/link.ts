import type { PagePath } from '@/runtime/url'
import type { CreateRoute } from './config'
import type { OrderFields } from './feature'

/* Any link, push or scanned code can open the confirmation, so its query is not trusted. */

interface Purchase {
  create: CreateRoute
  /** The checkout that it orders, and which is therefore the one to show. */
  module: string
  /** The list with its orders, where that is not the shop's. */
  orders?: PagePath
}

/** What the shop's confirmation can order besides the shop's own goods. */
const purchases: Purchase[] = [
  { create: 'app.pr_order/order/create', module: 'prorate' },
  {
    create: 'app.pt_order/pt_order/create',
    module: 'pintuan',
    orders: '/pintuan/pages/pt_account/pt_account/order_list',
  },
  {
    create: 'app.seckill_order/seckill_order/create',
    module: 'promote',
    orders: '/seckill/pages/seckill_account/seckill_account/order_list',
  },
  {
    create: 'app.flash_sale_order/flash_sale_order/create',
    module: 'promote',
    orders: '/flashsale/pages/fs_account/fs_account/order_list',
  },
]

export const purchaseOf = (orderApi?: string): Purchase | undefined =>
  purchases.find(({ create }) => create === orderApi)

/** With any other name there is nothing here to order: the shop's own goods were not meant. */
export const isKnownModule = (name = ''): boolean =>
  ['', 'order', ...purchases.map(({ module }) => module)].includes(name)

/** The order fields that a link may add: who invited the shopper, and the group to join. */
export function extraFields(param = '{}'): OrderFields {
  try {
    const { invite_code, pt_group_id } = Object(JSON.parse(param)) as OrderFields
    const plain = Object.entries({ invite_code, pt_group_id }).filter(
      ([, value]) => typeof value !== 'object',
    )
    return Object.fromEntries(plain)
  } catch {
    return {}
  }
}
