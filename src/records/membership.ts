/*
 * Adds the membership card routes to the tables of './routes' by declaration merging, so that a
 * route's path leads to the type of its reply.
 */
import type { Amount, Id, PagedList } from './reply'

export interface VipCard {
  id: Id
  name?: string
  amount: Amount
  /** In days. */
  validity?: Amount
}

interface VipOrderRecord {
  name?: string
  amount?: Amount
  created_at?: string
  discount_amount?: Amount
}

declare module './routes' {
  interface Routes {
    'app.vip_order/vip_order/vip_card_list': { data?: VipCard[] }
    /** The card's instructions, as HTML. */
    'app.vip_order/vip_order/vip_card_info': { data?: string }
    'app.vip_order/vip_order/create': { vip_order_id?: Id }
    'app.vip_order/vip_order/vip_order_list': { data: PagedList<VipOrderRecord> }
  }

  // Holds names of fields, not their value types; `vip_order_list` has no entry here.
  interface SentFields {
    'app.vip_order/vip_order/vip_card_list': 'id'
    'app.vip_order/vip_order/vip_card_info': 'id'
    'app.vip_order/vip_order/create': 'vip_card_id' | 'amount'
  }
}
