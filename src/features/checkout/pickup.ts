import { reactive, shallowReactive } from 'vue'
import type { CheckoutCart, CheckoutGroup, StoreRecord } from '@/records/checkout'
import type { Id } from '@/records/reply'
import { storedLocation } from '@/shell/location'
import type { CheckoutFeature, CheckoutHost } from './feature'

/** Stores: those where the shopper collects goods, and those where services are used. */
export function usePickup({ page, config, t, refresh }: CheckoutHost) {
  /** Seller -> the store where the goods are collected. Sellers that are not in it send them. */
  const chosen = shallowReactive(new Map<Id, StoreRecord>())
  const stores = shallowReactive(new Map<Id, StoreRecord[]>())
  const seen = new Set<Id>()
  const sheet = reactive({ open: false, seller: 0 as Id, toCollect: false })

  const fields = () => ({
    self_pickup_seller: JSON.stringify(
      Object.fromEntries([...chosen].map(([seller, store]) => [seller, store.id])),
    ),
  })
  const feature: CheckoutFeature = config.pickup
    ? {
        fieldsForTotals: fields,
        fieldsForCreate: fields,
        onCart({ data }: CheckoutCart): void {
          for (const { seller_id: id, is_self_pickup, default_store } of data) {
            if (!seen.has(id) && Number(is_self_pickup) && default_store) chosen.set(id, default_store)
            seen.add(id)
          }
        },
      }
    : {}

  async function load(seller: Id, toCollect: boolean): Promise<StoreRecord[] | undefined> {
    const known = stores.get(seller)
    if (known) return known
    const { lat, lng } = storedLocation() ?? {}
    const reply = await page.post('app.order/order/store_list', {
      seller_id: seller,
      ...(lat && { lat, lng }),
      ...(toCollect && { is_self_pickup: 1 }),
    })
    if (reply.errcode !== 0) return void page.toast(reply.message)
    const found = reply.data.data ?? []
    stores.set(seller, found)
    return found
  }

  return {
    ...feature,
    sheet,
    stores: () => stores.get(sheet.seller) ?? [],
    /** Where this seller's goods are collected; nothing when they are sent. */
    storeOf: (seller: Id) => chosen.get(seller),

    async toggle({ seller_id: seller, default_store: first }: CheckoutGroup): Promise<void> {
      if (chosen.delete(seller)) return refresh()
      if (first) {
        chosen.set(seller, first)
        void refresh()
      }
      const found = await load(seller, true)
      const nearest = found?.[0]
      // Meanwhile the shopper may have changed it again.
      if (first && chosen.get(seller) !== first) return
      if (nearest) chosen.set(seller, nearest)
      else if (found && !first) page.toast(t.no_store)
      if (nearest && !first) void refresh()
    },

    async open(seller: Id, toCollect: boolean): Promise<void> {
      if (await load(seller, toCollect)) Object.assign(sheet, { open: true, seller, toCollect })
    },

    choose(store: StoreRecord): void {
      if (sheet.toCollect) chosen.set(sheet.seller, store)
      sheet.open = false
    },
  }
}
