import { computed, ref, shallowRef } from 'vue'
import { failureOf, type Failure, isGone } from '@/components/record/record'
import { phone } from '@/phone'
import type { ConsigneeRecord } from '@/records/addresses'
import type { CheckoutCart, CheckoutGroup, CheckoutTotals } from '@/records/checkout'
import { type ApiReply, type Id, SIGNED_OUT } from '@/records/reply'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { badReply, isUnanswered } from '@/shell/http'
import type { PageScope } from '@/shell/page'
import { asReceived, idOf, isOn, toNumber } from '@/shell/values'
import type { CheckoutConfig } from './config'
import type { CheckoutFeature } from './feature'
import { useLastAddress } from './last-address'
import { groupsOf, linesOf } from './lines'
import type { Typed } from './typed'

/** What is loaded anew before the price can be counted. */
export interface Parts {
  cart?: boolean
  address?: boolean
}

/** How loading ended; see `PriceStatus`. */
type Outcome = 'ready' | 'failed' | 'refused'
interface Loaded {
  status: Outcome
  /** The mall has no such checkout any more, and says so. */
  gone?: string
}

interface Setting {
  page: PageScope
  config: CheckoutConfig
  typed: Typed
  /** What the mall calls this checkout. */
  module: string
  features: CheckoutFeature[]
}

/** No reply, or an ended session, tells nothing about the checkout. */
export const isInconclusive = (reply: ApiReply) => isUnanswered(reply) || reply.errcode === SIGNED_OUT

/** What the mall tells: what is being bought, where it goes, and what it costs with the present choices. */
export function useCheckoutData({ page, config, typed, module, features }: Setting) {
  /** Nothing until the first reply. */
  const cart = shallowRef<CheckoutGroup[]>()
  const groups = computed(() => cart.value ?? [])
  const lines = computed(() => groups.value.flatMap(linesOf))
  /** The mall offers pickup for this checkout. */
  const canCollect = ref(false)
  const address = shallowRef<ConsigneeRecord>()
  const addressLoaded = ref(false)
  const totals = shallowRef<CheckoutTotals>()
  /** Why there is nothing to show. */
  const failure = shallowRef<Failure>()

  const lastAddress = useLastAddress(config.lastAddress)
  const needs = { cart: false, address: false }
  /** What came of a count before a reply was lost. */
  let received = new Map<string, ApiReply>()

  function fields<K extends 'fieldsForCart' | 'fieldsForTotals' | 'fieldsForCreate'>(of: K) {
    type Fields = ReturnType<NonNullable<CheckoutFeature[K]>>
    return Object.assign({}, ...features.map((feature) => feature[of]?.())) as Fields
  }

  const addressField = () => JSON.stringify(asReceived(address.value) ?? config.noAddress ?? '')
  const totalsFields = () => ({ user_consignee: addressField(), module, ...fields('fieldsForTotals') })

  /**
   * Loads these parts and whatever is still missing, then has the price counted. Changes nothing once overtaken.
   * Where an order may have been made, an empty checkout is gone.
   */
  async function load(parts: Parts, isLatest: () => boolean, mayBeOrdered: boolean): Promise<Loaded> {
    Object.assign(needs, parts)
    const cartComing = needs.cart ? loadCart(isLatest, mayBeOrdered) : undefined
    const addressComing = needs.address ? loadAddress(isLatest) : true
    const loaded = (await cartComing) ?? { status: 'ready' }
    if (loaded.gone !== undefined) return loaded
    const hasAddress = await addressComing
    if (loaded.status !== 'ready' || !hasAddress || !isLatest()) return { status: 'failed' }
    return { status: await countTotals(isLatest) }
  }

  async function loadCart(isLatest: () => boolean, mayBeOrdered: boolean): Promise<Loaded> {
    failure.value = undefined
    const reply = await requestCart()
    if (!isLatest()) return { status: 'failed' }
    const found = groupsOf(reply)
    if (isInconclusive(reply)) {
      if (groups.value.length) page.toast(reply.message)
      else failure.value = failureOf(reply)
      return { status: 'failed' }
    }
    if (reply.errcode !== 0 || (mayBeOrdered && !found.length))
      return { status: 'failed', gone: reply.message }
    cart.value = found
    if (!found.length) return { status: 'failed' }
    needs.cart = false
    canCollect.value = isOn(reply.data.self_pickup)
    for (const feature of features) feature.onCart?.(found)
    return { status: 'ready' }
  }

  function requestCart() {
    const params = { checked: 1, module, ...fields('fieldsForCart') }
    return page.post(config.routes.cart, params) as Promise<ApiReply<CheckoutCart>>
  }

  const requestTotals = () => page.post(config.routes.totals, totalsFields())

  /** Whether this is what the order costs on screen, before a red packet. */
  function isPriceShown(reply: ApiReply<CheckoutTotals>): boolean {
    const sumOf = ({ cart_total: total }: Partial<CheckoutTotals> = {}) =>
      `${toNumber(total?.total_price, NaN).toFixed(2)}/${toNumber(config.forPoints && total?.total_score)}`
    return reply.errcode === 0 && sumOf(reply.data) === sumOf(totals.value)
  }

  async function loadAddress(isLatest: () => boolean): Promise<boolean> {
    const picked = phone.storage.text('consignee_id')
    phone.storage.remove('consignee_id')
    if (picked) lastAddress.set(picked)
    typed.address = idOf(picked, typed.address, lastAddress.get())
    let answer = await requestAddress(typed.address)
    if (typed.address && answer.reply.errcode === 0 && !answer.found && isLatest()) {
      // It has been deleted: the default address takes its place.
      lastAddress.set()
      typed.address = 0
      address.value = undefined
      addressLoaded.value = false
      answer = await requestAddress(0)
    }
    if (!isLatest()) return false
    const { reply, found } = answer
    // Without the cart the page itself says why.
    if (reply.errcode !== 0 && !failure.value) page.toast(reply.message)
    if (isInconclusive(reply)) return false

    addressLoaded.value = true
    // Not every order needs an address: after a refusal the next recount requests it again.
    needs.address = reply.errcode !== 0
    if (needs.address) return true
    if (!found || !isOn(found.disabled)) address.value = found
    else {
      if (typed.address && found.disabled_msg) page.toast(found.disabled_msg)
      // Keep the former address, unless it is the one that was just refused.
      if (config.badAddress === 'drop' || found.id === address.value?.id) address.value = undefined
    }
    typed.address = address.value?.id ?? 0
    return true
  }

  async function requestAddress(id: Id) {
    const reply = await ask('app.user/consignee/consignee_list', { id, cart: 1 })
    // Some malls refuse to name an address that is gone, others leave it out.
    if (reply.errcode !== 0 && !isInconclusive(reply) && isGone(failureOf(reply)))
      return { reply: { ...reply, errcode: 0 }, found: undefined }
    const record = reply.errcode === 0 ? (reply.data.data as ConsigneeRecord | undefined) : undefined
    return { reply, found: isOn(record?.id) ? record : undefined }
  }

  async function countTotals(isLatest: () => boolean): Promise<Outcome> {
    const reply = await ask(config.routes.totals, totalsFields())
    if (!isLatest()) return 'failed'
    if (reply.errcode !== 0 || reply.data.cart_total?.total_price === undefined) {
      page.toast((reply.errcode === 0 ? badReply() : reply).message)
      return isUnanswered(reply) ? 'failed' : 'refused'
    }
    const results = await Promise.all(features.map((feature) => feature.onTotals?.(reply.data, isLatest)))
    if (!isLatest() || results.includes(false)) return 'failed'
    totals.value = reply.data
    return 'ready'
  }

  async function ask<R extends RouteName, P extends Sent<R>>(route: R, params?: Sent<R, P>) {
    const key = JSON.stringify([route, params])
    const replies = received
    const known = replies.get(key) as ApiReply<Routes[R]> | undefined
    if (known) return known
    const reply = await page.post(route, params)
    if (reply.errcode === 0) replies.set(key, reply)
    // The shopper's points may be spent elsewhere meanwhile.
    page.after(60_000, () => replies.delete(key))
    return reply
  }

  /** Asks for all that is on screen at once: mostly it is still the same, and `load` has little left to wait for. */
  async function renew(afterRefusal: boolean): Promise<void> {
    received = new Map()
    await Promise.all([
      requestAddress(typed.address),
      ask(config.routes.totals, totalsFields()),
      ...features.map((feature) => feature.renew?.(afterRefusal)),
    ])
  }

  return {
    /** By seller. */
    groups,
    lines,
    units: computed(() => lines.value.reduce((sum, line) => sum + toNumber(line.num), 0)),
    isEmpty: computed(() => cart.value?.length === 0),
    canCollect,
    address,
    addressLoaded,
    totals,
    failure,
    /** The mall would not name the address: the one on screen may have changed, and is requested before an order. */
    isAddressRefused: () => needs.address,
    fields,
    addressField,
    requestCart,
    requestTotals,
    isPriceShown,
    load,
    ask,
    forget: () => void (received = new Map()),
    renew,
  }
}

export type CheckoutData = ReturnType<typeof useCheckoutData>
