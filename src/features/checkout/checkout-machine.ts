import { computed, ref } from 'vue'
import { useSubmit } from '@/components/record/submit'
import { latestOnly } from '@/phone/latest'
import type { CreateReply } from '@/records/checkout'
import type { ApiReply } from '@/records/reply'
import { onBackPress } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import type { PageUrl } from '@/runtime/url'
import { badReply, isUnanswered } from '@/shell/http'
import type { PageScope } from '@/shell/page'
import { setTabBarBadge } from '@/shell/tab-bar'
import { type CheckoutData, isInconclusive, type Parts } from './checkout-data'
import type { CheckoutTexts } from './config'
import { groupsOf, haveSameLines } from './lines'
import { forgetTyped } from './typed'

/**
 * `counting`: the lines, the address or the price are on their way; every choice leads back here ·
 * `ready`: the price of the present choices is on screen · `failed`: a reply is missing, and another try asks for
 * it · `refused`: the mall would not count the price, and another try reads everything anew ·
 * `checking`: the shopper has ordered, and the checkout is read once more · `ordering`: the order is being made ·
 * `leaving`: it is made, or there is nothing to order any more.
 */
export type CheckoutState = 'counting' | 'ready' | 'failed' | 'refused' | 'checking' | 'ordering' | 'leaving'

/**
 * `counting`: the price on screen may not be the one of the present choices · `failed`: it could not be counted.
 */
export type PriceStatus = 'counting' | 'ready' | 'failed'

interface Setting {
  page: PageScope
  t: CheckoutTexts
  data: CheckoutData
  lacksAddress: () => boolean
  /** What else the shopper has to do before the order can be made. */
  problem: () => string | undefined
  create: () => Promise<ApiReply<CreateReply>>
  /** Where a new order leads; nothing when the reply names neither an order nor a payment. */
  pageAfter: (reply: CreateReply) => PageUrl | undefined
  /** Where to look for an order that may have been made, or for one that another window has made. */
  ordersPage: (isRefused: boolean) => PageUrl
}

export function useCheckoutMachine(setting: Setting) {
  const { page, t, data } = setting
  const state = ref<CheckoutState>('counting')
  const latest = latestOnly()
  /** Where the page goes when it is `leaving`. */
  let next: PageUrl | undefined

  const order = useSubmit({
    refused(reply) {
      if (order.unsure.value) page.toast(isUnanswered(reply) ? t.order_may_exist : reply.message)
      return order.unsure.value
    },
  })

  /** Ends whatever was under way. The check that it gives is true until the next state is entered. */
  function enter(now: CheckoutState): () => boolean {
    state.value = now
    return latest.begin()
  }

  /** Counts the price of the present choices. */
  function refresh(parts: Parts = {}): Promise<void> {
    data.forget()
    return load(parts)
  }

  async function load(parts: Parts = {}): Promise<void> {
    const isLatest = enter('counting')
    const loaded = await data.load(parts, isLatest, order.unsure.value)
    if (!isLatest()) return
    if (typeof loaded === 'object') leaveForOrders(loaded.gone)
    else enter(loaded)
    // The second tap of a double tap must not order goods that have only just been drawn.
    if (parts.cart) screenChanged()
  }

  /** Another try. After a lost reply it goes on from there: on a bad line the whole would rarely come at once. */
  async function retry(): Promise<void> {
    await (state.value === 'refused' ? refresh({ cart: true, address: true }) : load())
    // The order's button takes the place of this one.
    screenChanged()
  }

  async function submit(): Promise<void> {
    if (state.value === 'failed' || state.value === 'refused') return retry()
    if (state.value !== 'ready') return
    if (setting.lacksAddress()) return data.needs.address ? refresh() : page.toast(t.please_choose_consignee)
    const problem = setting.problem()
    if (problem) return page.toast(problem)

    // The create request names no goods: the mall orders whatever its checkout holds by then.
    if (!(await isStillOpen('checking'))) return
    enter('ordering')
    await order.submit(async () => {
      const reply = await setting.create()
      if (reply.errcode !== 0) return reply
      next = setting.pageAfter(reply.data)
      // Treat a success that names neither an order nor a payment like a lost reply.
      return next ? reply : badReply()
    })
    if (next) {
      forgetTyped()
      leave(next)
    } else if (!order.unsure.value || (await isStillOpen('counting'))) enter('ready')
  }

  /**
   * True when the mall's checkout is still the one on screen; the shopper's choices stay as they are. Another
   * window may have put other goods into it, and an unanswered create request may have ordered it.
   */
  async function isStillOpen(during: CheckoutState): Promise<boolean> {
    const isLatest = enter(during)
    const reply = await data.requestCart()
    if (!isLatest()) return false
    const found = groupsOf(reply)
    const isUnsure = order.unsure.value
    if (haveSameLines(found, data.groups.value)) return true
    if (found.length) {
      page.toast(isUnsure ? t.order_may_exist : t.checkout_changed)
      void refresh({ cart: true })
    } else if (isUnsure && !isInconclusive(reply)) leaveForOrders(reply.message)
    else {
      enter('ready')
      page.toast(isUnsure ? t.order_may_exist : (reply.errcode && reply.message) || t.nothing_to_order)
    }
    return false
  }

  function leave(to: PageUrl, message?: string): void {
    enter('leaving')
    next = to
    void setTabBarBadge()
    if (message === undefined) page.redirectTo(to)
    else page.toast(message, () => page.redirectTo(to))
  }

  function leaveForOrders(message: string): void {
    const isUnsure = order.unsure.value
    leave(setting.ordersPage(!isUnsure), isUnsure ? t.order_may_exist : message)
  }

  /** Each time the page shows. */
  function show(): void {
    // The reply came while another page lay above this one.
    if (next) page.redirectTo(next)
    else if (state.value !== 'ordering') void refresh({ cart: true, address: true })
  }

  // Block leaving while ordering, or the shopper would not learn of the order.
  onBackPress(() => state.value === 'checking' || state.value === 'ordering')

  return {
    state,
    /** What the price on screen is worth. */
    status: computed<PriceStatus>(() => {
      if (state.value === 'failed' || state.value === 'refused') return 'failed'
      return state.value === 'counting' || state.value === 'checking' ? 'counting' : 'ready'
    }),
    /** Nothing can be changed any more, or not until the order has been refused. */
    locked: computed(() => ['checking', 'ordering', 'leaving'].includes(state.value)),
    enter,
    refresh,
    retry,
    submit,
    show,
  }
}

export type CheckoutMachine = ReturnType<typeof useCheckoutMachine>
