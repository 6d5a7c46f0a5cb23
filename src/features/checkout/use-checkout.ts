import { computed, ref, shallowRef } from 'vue'
import { useRecord, failureOf, SIGNED_OUT, type Failure } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import { listOfOrders } from '@/features/cashier/order-lists'
import { phone } from '@/phone'
import type { ConsigneeRecord } from '@/records/addresses'
import type { CheckoutCart, CheckoutGroup, CheckoutTotals, CreateReply } from '@/records/checkout'
import type { ApiReply, Id } from '@/records/reply'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { onBackPress, onShow } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import { buildUrl, type PageUrl } from '@/runtime/url'
import { badReply, isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'
import { setTabBarBadge } from '@/shell/tab-bar'
import { hasModule, loadUserInfo } from '@/shell/user'
import { asReceived, isOn, listOf, toAmount, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { mallPages, type CheckoutConfig } from './config'
import type { CheckoutFeature, CheckoutHost, PriceStatus } from './feature'
import { useGiftCards } from './gift-cards'
import { useInvoiceMemo } from './invoice-memo'
import { groupsOf, haveSameLines, linesOf } from './lines'
import { extraFields, isKnownModule, purchaseOf } from './link'
import { ordersSent } from './orders-sent'
import { usePickup } from './pickup'
import { usePoints } from './points'
import { useRedPackets } from './red-packets'
import { forgetTyped, useTyped } from './typed'
import { useVouchers } from './vouchers'

/**
 * The order confirmation: the lines that are being bought, the address, the choices that change the price, and
 * the order. The mall counts the price; ordering waits until the price of the present choices is on screen.
 */
export function useCheckout(config: CheckoutConfig, own: CheckoutFeature[] = []) {
  const page = usePage()
  const t = config.texts ?? useTexts('orderpay.order_confirm')
  const { query } = page
  const typed = useTyped(page.page)
  const linked = config.fromLink === 'purchase' ? purchaseOf(query.order_api) : undefined
  const module = config.module ?? linked?.module ?? 'order'
  const isUnknown = config.fromLink === 'purchase' && !linked && !isKnownModule(query.module)
  const createRoute = linked?.create ?? config.routes.create
  const orderList = linked?.orders ?? config.pages.orders

  const groups = ref<CheckoutGroup[]>([])
  const lines = computed(() => groups.value.flatMap(linesOf))
  const units = computed(() => lines.value.reduce((sum, line) => sum + toNumber(line.num), 0))
  const canCollect = ref(false)
  const address = shallowRef<ConsigneeRecord>()
  const addressLoaded = ref(false)
  const totals = shallowRef<CheckoutTotals>()
  const status = ref<PriceStatus>('counting')
  const failure = shallowRef<Failure>()
  const isEmpty = ref(isUnknown)
  /** The order list opens as soon as a message has been read. */
  const leaving = ref(false)
  /** The checkout is being read once more, just before the order. */
  const checking = ref(false)
  /** Nothing can be changed: the order is being made, or the page is about to leave. */
  const locked = computed(() => checking.value || order.busy.value || leaving.value)

  let count = 0
  function begin(): () => boolean {
    const mine = ++count
    status.value = 'counting'
    return () => mine === count
  }

  /** What came of a count before a reply was lost. */
  let received = new Map<string, ApiReply>()
  /** The mall would not count the price: something may have changed since the cart came. */
  let isOutdated = false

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

  const host: CheckoutHost = {
    page,
    config,
    t,
    typed,
    groups,
    units,
    canCollect,
    totals,
    status,
    locked,
    begin,
    refresh,
    ask,
    fieldsForCart: () => fields('fieldsForCart'),
  }
  const giftCards = config.giftCards && useGiftCards(host, cardsChanged)
  const vouchers = useVouchers(host, giftCards?.leaveLessThan)
  const points = config.points && usePoints(host, () => giftCards?.coverAll.value ?? false)
  const pickup = usePickup(host)
  const invoiceMemo = useInvoiceMemo(host)
  const redPackets = config.redPackets ? useRedPackets(host) : undefined
  const features: CheckoutFeature[] = [
    vouchers,
    invoiceMemo,
    pickup,
    points,
    giftCards,
    redPackets,
    ...own,
  ].filter((feature) => feature !== undefined)

  function fields<K extends 'fieldsForCart' | 'fieldsForTotals' | 'fieldsForCreate'>(of: K) {
    type Fields = ReturnType<NonNullable<CheckoutFeature[K]>>
    return Object.assign({}, ...features.map((feature) => feature[of]?.())) as Fields
  }

  function cardsChanged(added: boolean): void {
    vouchers.clearCache(added && config.giftCards?.dropVouchers)
    void refresh({ cart: true })
  }

  /** What has to be reloaded before the price can be counted. */
  const needs = { cart: false, address: false }

  function refresh(also: Partial<typeof needs> = {}): Promise<void> {
    received = new Map()
    isOutdated = false
    return load(also)
  }

  /** Another try. After a lost reply it goes on from there: on a bad line the whole would rarely come at once. */
  async function retry(): Promise<void> {
    await (isOutdated ? refresh({ cart: true, address: true }) : load())
    // The order's button takes the place of this one.
    screenChanged()
  }

  async function load(also: Partial<typeof needs> = {}): Promise<void> {
    Object.assign(needs, also)
    const isLatest = begin()
    const loaded = await Promise.all([
      !needs.cart || loadCart(isLatest),
      !needs.address || loadAddress(isLatest),
    ])
    const counted = !loaded.includes(false) && isLatest() && (await countTotals(isLatest))
    if (!isLatest()) return
    status.value = counted ? 'ready' : 'failed'
    // The second tap of a double tap must not order goods that have only just been drawn.
    if (also.cart) screenChanged()
  }

  function requestCart() {
    const params = { checked: 1, module, ...fields('fieldsForCart') }
    return page.post(config.routes.cart, params) as Promise<ApiReply<CheckoutCart>>
  }

  /** No reply, or an ended session, tells nothing about the checkout. */
  const isInconclusive = (reply: ApiReply) => isUnanswered(reply) || reply.errcode === SIGNED_OUT

  /** A checkout that the mall refuses leads to the shop's orders. The list shows one type of goods at a time. */
  function ordersPage(): PageUrl {
    const hasGoods = lines.value.some((line) => line.type === 'goods')
    const list = leaving.value && !order.unsure.value ? mallPages.orders : orderList
    return buildUrl(list, { orderType: hasGoods ? undefined : lines.value[0]?.type })
  }

  function openOrders(): void {
    page.redirectTo(ordersPage())
  }

  function leaveForOrders(message: string): void {
    leaving.value = true
    void setTabBarBadge()
    page.toast(order.unsure.value ? t.order_may_exist : message, openOrders)
  }

  async function loadCart(isLatest: () => boolean): Promise<boolean> {
    failure.value = undefined
    const reply = await requestCart()
    if (!isLatest()) return false
    const found = groupsOf(reply)
    if (isInconclusive(reply)) {
      if (groups.value.length) page.toast(reply.message)
      else failure.value = failureOf(reply)
      return false
    }
    if (reply.errcode !== 0 || (order.unsure.value && !found.length)) {
      leaveForOrders(reply.message)
      return false
    }
    groups.value = found
    isEmpty.value = !found.length
    if (isEmpty.value) return false
    needs.cart = false
    canCollect.value = isOn(reply.data.self_pickup)
    for (const feature of features) feature.onCart?.(found)
    return true
  }

  /**
   * True when the mall's checkout is still the one on screen; the shopper's choices stay as they are. Another
   * window may have put other goods into it, and an unanswered create request may have ordered it.
   */
  async function isStillOpen(): Promise<boolean> {
    const isLatest = begin()
    const reply = await requestCart()
    if (!isLatest()) return false
    const found = groupsOf(reply)
    if (found.length && !haveSameLines(found, groups.value)) {
      page.toast(order.unsure.value ? t.order_may_exist : t.checkout_changed)
      void refresh({ cart: true })
    } else if (!found.length && order.unsure.value && !isInconclusive(reply)) leaveForOrders(reply.message)
    else {
      status.value = 'ready'
      if (found.length) return true
      page.toast(
        order.unsure.value ? t.order_may_exist : (reply.errcode && reply.message) || t.nothing_to_order,
      )
    }
    return false
  }

  async function requestAddress(id: Id) {
    const reply = await page.post('app.user/consignee/consignee_list', { id, cart: 1 })
    const record = reply.errcode === 0 ? (reply.data.data as ConsigneeRecord | undefined) : undefined
    return { reply, found: isOn(record?.id) ? record : undefined }
  }

  async function loadAddress(isLatest: () => boolean): Promise<boolean> {
    typed.address = toNumber(phone.storage.get('consignee_id')) || typed.address
    phone.storage.remove('consignee_id')
    let former = address.value
    let answer = await requestAddress(typed.address)
    if (typed.address && !answer.found && !isInconclusive(answer.reply) && isLatest()) {
      // It has been deleted: the default address takes its place.
      if (answer.reply.errcode !== 0) page.toast(answer.reply.message)
      former = undefined
      answer = await requestAddress(0)
    }
    if (!isLatest()) return false
    const { reply, found } = answer
    // Without the cart the page itself says why.
    if (reply.errcode !== 0 && !failure.value) page.toast(reply.message)
    if (isInconclusive(reply)) return false

    if (!found || !isOn(found.disabled)) address.value = found
    else {
      if (typed.address && found.disabled_msg) page.toast(found.disabled_msg)
      // Keep the former address, unless it is the one that was just refused.
      address.value = config.badAddress === 'drop' || found.id === former?.id ? undefined : former
    }
    addressLoaded.value = true
    // Not every order needs an address: after a refusal the next recount requests it again.
    needs.address = reply.errcode !== 0
    if (!needs.address) typed.address = address.value?.id ?? 0
    return true
  }

  const addressField = () => JSON.stringify(asReceived(address.value) ?? config.noAddress ?? '')

  async function countTotals(isLatest: () => boolean): Promise<boolean> {
    const reply = await ask(config.routes.totals, {
      user_consignee: addressField(),
      module,
      ...fields('fieldsForTotals'),
    })
    if (!isLatest()) return false
    if (reply.errcode !== 0 || reply.data.cart_total?.total_price === undefined) {
      isOutdated = !isUnanswered(reply)
      page.toast((reply.errcode === 0 ? badReply() : reply).message)
      return false
    }
    const results = await Promise.all(features.map((feature) => feature.onTotals?.(reply.data, isLatest)))
    if (!isLatest() || results.includes(false)) return false
    totals.value = reply.data
    return true
  }

  const isDelivered = (group: CheckoutGroup) =>
    !pickup.storeOf(group.seller_id) && linesOf(group).some((line) => line.type === 'goods')
  const needsAddress = computed(() => groups.value.some(isDelivered))

  const isVip = ref(false)
  if (config.memberPrice && module === 'order') {
    void loadUserInfo().then((user) => (isVip.value = isOn(user?.is_vip)))
  }

  const promotion = useRecord({
    route: 'app.coupon/red_packet_promote/promote_info',
    pick: ({ data }) => listOf(data),
    quiet: true,
  })

  const order = useSubmit({
    refused(reply): boolean {
      if (!order.unsure.value) return false
      page.toast(isUnanswered(reply) ? t.order_may_exist : reply.message)
      void isStillOpen()
      return true
    },
  })

  /** The cashier or the result page, once the order is made. */
  let next: PageUrl | undefined
  onShow(async () => {
    const info = await page.setAuthPanel()
    if (isUnknown) return
    // The reply came while another page lay above this one.
    if (next) return page.redirectTo(next)
    if (leaving.value) return openOrders()
    if (order.busy.value) return
    void refresh({ cart: true, address: true })
    if (config.promotion && hasModule(info, 'app_promote')) void promotion.load()
  })

  // Block leaving while ordering, or the shopper would not learn of the order.
  onBackPress(() => checking.value || order.busy.value)

  function pageAfter(reply: CreateReply): PageUrl | undefined {
    if (isOn(reply.paid) && isOn(reply.payment_notice_id))
      return buildUrl(config.pages.done, { id: reply.payment_notice_id })
    const ids = reply[config.idField ?? 'order_ids']
    const id = typeof ids === 'object' ? listOf(ids).join(',') : ids
    if (!id) return undefined
    listOfOrders.set(String(id), ordersPage())
    return buildUrl(config.pages.cashier, { module: config.payModule ?? module, id })
  }

  async function create(): Promise<ApiReply> {
    ordersSent.value++
    const reply = await page.post(createRoute, {
      user_consignee: addressField(),
      form_id: '',
      ...fields('fieldsForCreate'),
      ...(config.fromLink && extraFields(query.param)),
    })
    if (reply.errcode !== 0) return reply
    next = pageAfter(reply.data)
    // Treat a success that names neither an order nor a payment like a lost reply.
    return next ? reply : badReply()
  }

  async function submit(): Promise<void> {
    if (order.busy.value || leaving.value) return
    if (status.value === 'failed') return retry()
    if (status.value !== 'ready') return
    const missing = needsAddress.value && !address.value ? t.please_choose_consignee : undefined
    if (missing && needs.address) return refresh()
    const problem = missing ?? features.map((feature) => feature.problem?.()).find(Boolean)
    if (problem) return page.toast(problem)

    // The create request names no goods: the mall orders whatever its checkout holds by then.
    checking.value = true
    const isOpen = await isStillOpen()
    checking.value = false
    if (!isOpen) return
    await order.submit(create)
    if (!next) return
    forgetTyped()
    void setTabBarBadge()
    page.redirectTo(next)
  }

  return {
    t,
    config,
    typed,
    groups,
    lines,
    units,
    canCollect,
    address,
    addressLoaded,
    needsAddress,
    totals,
    isVip,
    promotion: promotion.data,
    status,
    failure,
    isEmpty,
    isUnknown,
    locked,
    retry,
    submit,
    openOrders,
    vouchers,
    redPackets,
    points,
    giftCards,
    pickup,
    invoiceMemo,
    /** What the shopper will be asked to pay. */
    payable: computed(() => toAmount(redPackets?.payable.value ?? totals.value?.cart_total.total_price)),
    freightOf(seller: Id): string | undefined {
      const fees = listOf(totals.value?.cart_total.freight_info)
      const fee = fees.find((one) => String(one.seller_id) === String(seller))?.freight_fee ?? ''
      if (config.deliveryFee) return totals.value && needsAddress.value ? toAmount(fee || 0) : undefined
      return fee === '' ? undefined : toAmount(fee)
    },
    /** The first count is under way: the freight gets its place, so that the rows below it stay where they are. */
    awaitsFreight: (group: CheckoutGroup) =>
      !totals.value && status.value === 'counting' && isDelivered(group),
    openAddresses: () => page.navigateTo(config.pages.addresses(String(address.value?.id ?? ''))),
  }
}

export type Checkout = ReturnType<typeof useCheckout>
