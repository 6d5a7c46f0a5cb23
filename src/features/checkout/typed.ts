import { reactive, watch } from 'vue'
import { phone } from '@/phone'
import type { ScoreOffer, StoreRecord } from '@/records/checkout'
import type { Id } from '@/records/reply'
import type { Page } from '@/runtime/page'
import type { GiftCard } from './config'

export interface Typed {
  /** Seller -> what the shopper tells them. */
  memo: Record<string, string>
  wantsInvoice: boolean
  email: string
  /** The address that was picked or is in use. */
  address: Id
  /** Absent until the shopper switches points on or off. */
  usesPoints?: boolean
  /** What the mall last offered for them: without a new count they can still be switched. */
  pointsOffer?: ScoreOffer
  /** Seller or goods -> the serial of its voucher, or '' for none. */
  vouchers: Record<string, string>
  /** Seller -> the pickup store, or false for delivery. */
  pickup: Record<string, StoreRecord | false>
  giftCards: GiftCard[]
  /** When a takeout order is to arrive; absent for as soon as possible. */
  deliveryTime?: { name: string; key: Id }
}

const KEY = 'checkout_typed'
const byPage = new WeakMap<Page, Typed>()

/** What the shopper has typed and picked on this page: a reload brings it back. */
export function useTyped(page: Page): Typed {
  const known = byPage.get(page)
  if (known) return known
  const stored = phone.storage.record<{ page: string; typed: Typed }>(KEY, 'typed')
  const typed = reactive<Typed>({
    memo: {},
    wantsInvoice: false,
    email: '',
    address: 0,
    vouchers: {},
    pickup: {},
    giftCards: [],
    ...(stored?.page === page.id && stored.typed),
  })
  watch(typed, () => phone.storage.set(KEY, { page: page.id, typed }))
  byPage.set(page, typed)
  return typed
}

export const forgetTyped = (): void => phone.storage.remove(KEY)
