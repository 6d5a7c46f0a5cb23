import { computed, ref } from 'vue'
import { useSubmit } from '@/components/record/submit'
import type { CreateReply } from '@/records/checkout'
import type { ApiReply } from '@/records/reply'
import { onBackPress } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import type { PageUrl } from '@/runtime/url'
import { badReply, isUnanswered } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import type { PageScope } from '@/shell/page'
import { setTabBarBadge } from '@/shell/tab-bar'
import { type CheckoutData, isInconclusive, type Parts } from './checkout-data'
import type { CheckoutTexts } from './config'
import { groupsOf, haveSameLines } from './lines'
import { forgetTyped } from './typed'

/**
 * What the price on screen is worth. `counting`: it may not be the one of the present choices; each choice leads back
 * here · `ready`: it is, and can be ordered at · `failed`: a reply is missing, and another try asks for that ·
 * `refused`: the mall would not count it, and another try reads everything anew.
 */
export type PriceStatus = 'counting' | 'ready' | 'failed' | 'refused'

/**
 * How far the order is. `none`: the shopper still chooses · `checking`: the checkout is read once more · `making`: the
 * create request is on its way · `leaving`: another page opens, since the order is made or the checkout is gone.
 */
type OrderStep = 'none' | 'checking' | 'making' | 'leaving'

interface Setting {
  page: PageScope
  t: CheckoutTexts
  data: CheckoutData
  lacksAddress: () => boolean
  /** What else the shopper has to do before the order can be made. */
  problem: () => string | undefined
  /** Takes down the order that is on screen, and gives what sends it. */
  prepare: () => () => Promise<ApiReply<CreateReply>>
  /** Where a new order leads; nothing when the reply names neither an order nor a payment. */
  pageAfter: (reply: CreateReply) => PageUrl | undefined
  /** The list to look for an order in that may have been made. */
  ordersPage: () => PageUrl
  /** Where a checkout leads that the mall has no more. */
  shopOrdersPage: () => PageUrl
}

/** Counts the price after each choice, and makes the order at the one on screen. */
export function useCheckoutMachine(setting: Setting) {
  const { page, t, data } = setting
  const status = ref<PriceStatus>('counting')
  const step = ref<OrderStep>('none')
  const counts = latestOnly()
  /** The mall itself has refused the latest order. */
  let isRefused = false
  const form = useSubmit({
    refused(reply) {
      isRefused = !isUnanswered(reply)
      if (form.unsure.value) page.toast(isUnanswered(reply) ? t.order_may_exist : reply.message)
      return form.unsure.value
    },
  })

  /** Begins a count. The check is true until another one takes its place. */
  function begin(): () => boolean {
    status.value = 'counting'
    return counts.begin()
  }

  /** Counts the price of the present choices; `cart` and `address` are loaded first. */
  function refresh(parts: Parts = {}): Promise<void> {
    data.forget()
    return load(parts)
  }

  async function load(parts: Parts = {}): Promise<void> {
    const isLatest = begin()
    const loaded = await data.load(parts, isLatest, form.unsure.value)
    if (!isLatest()) return
    status.value = loaded.status
    if (loaded.gone !== undefined) leaveForOrders(loaded.gone)
    // The second tap of a double tap must not order goods that have only just been drawn.
    if (parts.cart) screenChanged()
  }

  /** The mall holds something else than the screen shows: counts anew, with the choices that it still takes. */
  async function renew(parts?: Parts, afterRefusal = false): Promise<void> {
    begin()
    await data.renew(afterRefusal)
    await load({ address: true, ...parts })
    // Nobody has agreed to this price yet.
    screenChanged()
  }

  /** Another try. After a lost reply it goes on from there: on a bad line the whole would rarely come at once. */
  async function retry(): Promise<void> {
    if (status.value === 'refused') return renew({ cart: true }, true)
    await load()
    // The order's button takes the place of this one.
    screenChanged()
  }

  async function submit(): Promise<void> {
    if (step.value !== 'none' || status.value === 'counting') return
    if (status.value !== 'ready') return retry()
    if (setting.lacksAddress())
      return data.isAddressRefused() ? retry() : page.toast(t.please_choose_consignee)
    const problem = setting.problem()
    if (problem) return page.toast(problem)

    const create = setting.prepare()
    // The create request names no goods: the mall orders whatever its checkout holds by then.
    proceed('checking')
    const isOpen = await isStillOpen()
    proceed(isOpen ? 'making' : 'none')
    if (!isOpen) return
    const next = await makeOrder(create)
    if (next) {
      forgetTyped()
      return leave(next)
    }
    proceed('none')
    if (!form.unsure.value || (await isStillOpen())) void renew({}, isRefused)
  }

  /** Nothing ends `leaving`. */
  function proceed(next: OrderStep): void {
    if (step.value !== 'leaving') step.value = next
  }

  async function makeOrder(create: () => Promise<ApiReply<CreateReply>>): Promise<PageUrl | undefined> {
    let next: PageUrl | undefined
    await form.submit(async () => {
      const reply = await create()
      if (reply.errcode !== 0) return reply
      next = setting.pageAfter(reply.data)
      // Treat a success that names neither an order nor a payment like a lost reply.
      return next ? reply : badReply()
    })
    return next
  }

  /**
   * True when the mall's checkout and its price are still those on screen; the shopper's choices stay as they are.
   * Another window may have put other goods into it, and an unanswered create request may have ordered it.
   */
  async function isStillOpen(): Promise<boolean> {
    const isLatest = begin()
    const [reply, price] = await Promise.all([data.requestCart(), data.requestTotals()])
    if (!isLatest()) return false
    const found = groupsOf(reply)
    const isUnsure = form.unsure.value
    const areOthers = !haveSameLines(found, data.groups.value)
    const refusal = [reply, price].find(({ errcode }) => errcode !== 0)?.message
    if (found.length && (areOthers || !(isInconclusive(price) || data.isPriceShown(price)))) {
      const message = areOthers || price.errcode === 0 ? t.checkout_changed : price.message
      page.toast(isUnsure ? t.order_may_exist : message)
      void renew({ cart: areOthers })
    } else if (!found.length && isUnsure && !isInconclusive(reply)) leaveForOrders(reply.message)
    else {
      status.value = 'ready'
      if (found.length && refusal === undefined) return true
      page.toast(isUnsure ? t.order_may_exist : (refusal ?? t.nothing_to_order))
    }
    return false
  }

  function leaveForOrders(message: string): void {
    if (form.unsure.value) leave(setting.ordersPage(), t.order_may_exist)
    else leave(setting.shopOrdersPage(), message)
  }

  function leave(to: PageUrl, message?: string): void {
    proceed('leaving')
    void setTabBarBadge()
    if (message === undefined) page.redirectTo(to)
    else page.toast(message, () => page.redirectTo(to))
  }

  /** Each time the page shows. */
  function show(): void {
    if (step.value === 'none' || step.value === 'checking') void refresh({ cart: true, address: true })
  }

  // Block leaving while ordering, or the shopper would not learn of the order.
  onBackPress(() => step.value === 'checking' || step.value === 'making')

  return {
    status,
    /** Nothing can be changed any more, or not until the order has been refused. */
    locked: computed(() => step.value !== 'none'),
    begin,
    refresh,
    retry,
    submit,
    show,
  }
}

export type CheckoutMachine = ReturnType<typeof useCheckoutMachine>
