/*
 * Keeps, for each seller, the store where goods are collected, and sends these choices with the
 * count and the order. A new cart fills in a first store for sellers not met before; after that
 * the shopper changes it through `toggle`, or through `open` followed by `choose`. Changes by the
 * shopper go through `setStore`, which also writes them to `typed`. Store lists are loaded when
 * needed and kept by seller until `renew` clears them.
 */
import { computed, ref, shallowReactive, shallowRef } from 'vue'
import type { CheckoutGroup, StoreRecord } from '@/records/checkout'
import type { Id } from '@/records/reply'
import { storedLocation } from '@/shell/location'
import { isOn, listOf, recordOf } from '@/shell/values'
import type { CheckoutFeature } from './feature'
import type { CheckoutHost } from './host'

/** Stores: those where the shopper collects goods, and those where services are used. */
export function usePickup({ page, config, t, typed, canCollect, locked, refresh }: CheckoutHost) {
  /** Seller -> the store where the goods are collected. Other sellers deliver. */
  const chosen = shallowReactive(new Map<Id, StoreRecord>())
  const stores = shallowReactive(new Map<Id, StoreRecord[]>())
  // Sellers whose first store is settled. Without it, each new cart would bring the proposed store
  // back after the shopper had switched to delivery.
  const seen = new Set<Id>()
  const sheetOpen = ref(false)
  const sheet = shallowRef({ seller: 0 as Id, toCollect: false })

  function setStore(seller: Id, store?: StoreRecord): void {
    if (store) chosen.set(seller, store)
    else chosen.delete(seller)
    // `false` records that delivery was picked; `undefined` would make `firstStore` fall back to
    // the proposal.
    typed.pickup[seller] = store ?? false
  }

  /** The choice from before a reload while pickup is still offered, else what the mall proposes. */
  function firstStore(group: CheckoutGroup): StoreRecord | false | undefined {
    const former = typed.pickup[group.seller_id]
    if (former !== undefined && canCollect.value && isOn(group.has_self_pickup)) return former
    return isOn(group.is_self_pickup) && recordOf(group.default_store)
  }

  const fields = () => ({
    self_pickup_seller: JSON.stringify(
      Object.fromEntries([...chosen].map(([seller, store]) => [seller, store.id])),
    ),
  })
  const feature: CheckoutFeature = config.pickup
    ? {
        fieldsForTotals: fields,
        fieldsForCreate: fields,
        async renew(): Promise<void> {
          stores.clear()
          // A failed load leaves the choice alone. The identity check keeps a store that the
          // shopper picked while the list was on its way.
          const checks = [...chosen].map(async ([seller, store]) => {
            const found = await load(seller, true)
            const isGone = found && !found.some(({ id }) => String(id) === String(store.id))
            if (isGone && chosen.get(seller) === store) setStore(seller)
          })
          await Promise.all(checks)
        },
        onCart(groups): void {
          for (const seller of seen) {
            if (groups.some((group) => group.seller_id === seller)) continue
            seen.delete(seller)
            // `typed.pickup` keeps its entry, so a seller that comes back can get the former store
            // again.
            chosen.delete(seller)
          }
          for (const group of groups) {
            const store = !seen.has(group.seller_id) && firstStore(group)
            // Not through `setStore`: a mere proposal must not be recorded as the shopper's
            // choice.
            if (store) chosen.set(group.seller_id, store)
            seen.add(group.seller_id)
          }
        },
      }
    : {}

  async function load(seller: Id, toCollect: boolean): Promise<StoreRecord[] | undefined> {
    const cached = stores.get(seller)
    if (cached) return cached
    const { lat, lng } = storedLocation() ?? {}
    const reply = await page.post('app.order/order/store_list', {
      seller_id: seller,
      ...(lat && { lat, lng }),
      ...(toCollect && { is_self_pickup: 1 }),
    })
    // A refusal is not kept, so the next call asks again.
    if (reply.errcode !== 0) return void page.toast(reply.message)
    const found = listOf(reply.data.data)
    stores.set(seller, found)
    return found
  }

  return {
    ...feature,
    sheet,
    sheetOpen,
    stores: computed(() => stores.get(sheet.value.seller) ?? []),
    /** Where this seller's goods are collected; nothing when they are delivered. */
    storeOf: (seller: Id) => chosen.get(seller),

    async toggle({ seller_id: seller, default_store }: CheckoutGroup): Promise<void> {
      const isAwaited = page.followTap()
      const first = recordOf(default_store)
      if (chosen.has(seller)) {
        setStore(seller)
        return refresh()
      }
      if (first) {
        setStore(seller, first)
        void refresh()
      }
      // The proposed store is in use already while the list loads; the first store of the list
      // then replaces it. With store 3 proposed and 5 first in the list, the price is counted for
      // 3 and again for 5; were 3 first, one count would do.
      const found = await load(seller, true)
      const nearest = found?.[0]
      // Meanwhile the shopper may have changed it again, gone on with the store on screen, or ordered.
      if (first ? chosen.get(seller) !== first || !isAwaited() : locked.value) return
      if (nearest) setStore(seller, nearest)
      else if (found && !first) page.toast(t.no_store)
      if (nearest && String(nearest.id) !== String(first?.id)) void refresh()
    },

    async open(seller: Id, toCollect: boolean): Promise<void> {
      const isAwaited = page.followTap()
      // An empty list still opens the sheet; only a failed load or a lost wait stops here.
      if (!(await load(seller, toCollect)) || !isAwaited()) return
      sheet.value = { seller, toCollect }
      sheetOpen.value = true
    },

    choose(store: StoreRecord): void {
      sheetOpen.value = false
      const { seller, toCollect } = sheet.value
      if (!toCollect) return
      const former = chosen.get(seller)
      setStore(seller, store)
      // Picking the same store again, or one that is not 'priced', needs no new count.
      if (config.pickup === 'priced' && String(store.id) !== String(former?.id)) void refresh()
    },
  }
}
