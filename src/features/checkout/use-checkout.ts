/*
 * Puts the order confirmation together. The data and the machine come first and are merged into
 * the host; the choices are built on that host and pushed into `features`, through which their
 * fields and problems are read. A changed choice asks the machine for a refresh, and showing the
 * page calls the machine's `show`. A created order leads to the cashier, or to the done page when
 * it is already paid.
 */
import { computed, ref } from 'vue'
import { useRecord } from '@/components/record/record'
import { listOfOrders } from '@/features/cashier/order-lists'
import type { CheckoutGroup, CreateReply } from '@/records/checkout'
import type { Id } from '@/records/reply'
import { onShow } from '@/runtime/page'
import { buildUrl, type PageUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { hasModule, loadUserInfo } from '@/shell/user'
import { isOn, listOf, toAmount } from '@/shell/values'
import { useTexts } from '@/texts'
import { useCheckoutData } from './checkout-data'
import { useCheckoutMachine } from './checkout-machine'
import { mallPages, type CheckoutConfig } from './config'
import type { CheckoutFeature } from './feature'
import { useGiftCards } from './gift-cards'
import type { CheckoutHost } from './host'
import { useInvoiceMemo } from './invoice-memo'
import { linesOf } from './lines'
import { extraFields, isKnownModule, purchaseOf } from './link'
import { ordersSent } from './orders-sent'
import { usePickup } from './pickup'
import { usePoints } from './points'
import { useRedPackets } from './red-packets'
import { useTyped } from './typed'
import { useVouchers } from './vouchers'

/**
 * The order confirmation: the lines that are being bought, the address, the choices that change the price, and
 * the order. The mall counts the price; ordering waits until the price of the present choices is on screen.
 */
export function useCheckout(config: CheckoutConfig, own: CheckoutFeature[] = []) {
  const page = usePage()
  const t = config.texts ?? useTexts('orderpay.order_confirm')
  const { query } = page
  const typed = useTyped(page.self)
  const linked = config.fromLink === 'purchase' ? purchaseOf(query.order_api) : undefined
  // A fixed module in the configuration goes before the link's, and 'order' is the last resort.
  const module = config.module ?? linked?.module ?? 'order'
  // Without a known `order_api`, a query with module 'abc' is unknown, while 'order' or no module
  // at all means the shop's own goods. An unknown one is shown as empty and cannot start the
  // machine from `onShow`.
  const isUnknown = config.fromLink === 'purchase' && !linked && !isKnownModule(query.module)

  // Filled below: the choices need what the mall tells, and the mall is told the choices.
  const features: CheckoutFeature[] = []
  const data = useCheckoutData({ page, config, typed, module, features })
  const { groups, lines, address, totals } = data

  // `pickup` is declared further down, so this must not run, nor `needsAddress` be read, before
  // `usePickup` has returned. A group with services only is never delivered.
  const isDelivered = (group: CheckoutGroup) =>
    !pickup.storeOf(group.seller_id) && linesOf(group).some((line) => line.type === 'goods')
  const needsAddress = computed(() => groups.value.some(isDelivered))

  /** The list shows one type of goods at a time. */
  function ordersPage(list = linked?.orders ?? config.pages.orders): PageUrl {
    const hasGoods = lines.value.some((line) => line.type === 'goods')
    return buildUrl(list, { orderType: hasGoods ? undefined : lines.value[0]?.type })
  }

  // Gives `undefined` when the reply holds no order id. Several ids become one: [12, 13] turns
  // into '12,13'. The orders page is stored under that same joined id, the one that the cashier is
  // opened with.
  function pageAfter(reply: CreateReply): PageUrl | undefined {
    if (isOn(reply.paid) && isOn(reply.payment_notice_id))
      return buildUrl(config.pages.done, { id: reply.payment_notice_id })
    const ids = reply[config.idField ?? 'order_ids']
    const id = typeof ids === 'object' ? listOf(ids).join(',') : ids
    if (!id) return undefined
    listOfOrders.set(String(id), ordersPage())
    return buildUrl(config.pages.cashier, { module: config.payModule ?? module, id })
  }

  const machine = useCheckoutMachine({
    page,
    t,
    data,
    lacksAddress: () => needsAddress.value && (!address.value || data.isAddressRefused()),
    // Only the first problem counts, in the order in which `choices` lists the features.
    problem: () => features.map((feature) => feature.problem?.()).find(Boolean),
    // The fields are read here, before the returned function sends them, so a choice made in
    // between does not reach this order. Fields from the link are spread last and win over those
    // of the features, but `extraFields` lets only two names through.
    prepare() {
      const order = {
        user_consignee: data.addressField(),
        form_id: '',
        ...data.fields('fieldsForCreate'),
        ...(config.fromLink && extraFields(query.param)),
      }
      return () => {
        ordersSent.value++
        return page.post(linked?.create ?? config.routes.create, order)
      }
    },
    pageAfter,
    ordersPage,
    shopOrdersPage: () => ordersPage(mallPages.orders),
  })
  const host: CheckoutHost = { page, config, t, typed, ...data, ...machine }
  // Gift cards are built before vouchers and points, as both are handed functions that rely on
  // them. `cardsChanged` uses `vouchers` in turn, which works because it is called only after a
  // card is added or removed.
  const giftCards = config.giftCards && useGiftCards(host, cardsChanged)
  const vouchers = useVouchers(host, giftCards?.leaveLessThan)
  const points = config.points && usePoints(host, () => giftCards?.coverAll.value ?? false)
  const pickup = usePickup(host)
  const invoiceMemo = useInvoiceMemo(host)
  const redPackets = config.redPackets ? useRedPackets(host) : undefined
  const choices = [vouchers, invoiceMemo, pickup, points, giftCards, redPackets, ...own]
  // Filled in place: `useCheckoutData` was given this very array while it was still empty.
  features.push(...choices.filter((feature) => feature !== undefined))

  function cardsChanged(added: boolean): void {
    // The cache is cleared before the refresh, and only an added card can pass `dropVouchers` on.
    // The cart is asked for again too, since the cards are among its request fields.
    vouchers.clearCache(added && config.giftCards?.dropVouchers)
    void machine.refresh({ cart: true })
  }

  const isVip = ref(false)
  if (config.memberPrice && module === 'order') {
    // Stays false until the user's details arrive, and also when there are none.
    void loadUserInfo().then((user) => (isVip.value = isOn(user?.is_vip)))
  }

  const promotion = useRecord({
    route: 'app.coupon/red_packet_promote/promote_info',
    pick: ({ data }) => listOf(data),
    quiet: true,
  })

  onShow(async () => {
    const info = await page.setAuthPanel()
    if (isUnknown) return
    machine.show()
    if (config.promotion && hasModule(info, 'app_promote')) void promotion.load()
  })

  return {
    t,
    config,
    typed,
    groups,
    lines,
    units: data.units,
    canCollect: data.canCollect,
    address,
    addressLoaded: data.addressLoaded,
    needsAddress,
    totals,
    isVip,
    promotion: promotion.data,
    status: machine.status,
    failure: data.failure,
    isEmpty: computed(() => isUnknown || data.isEmpty.value),
    isUnknown,
    locked: machine.locked,
    retry: machine.retry,
    submit: machine.submit,
    openOrders: () => page.redirectTo(ordersPage()),
    vouchers,
    redPackets,
    points,
    giftCards,
    pickup,
    invoiceMemo,
    /** What the shopper will be asked to pay. */
    payable: computed(() => toAmount(redPackets?.payable.value ?? totals.value?.cart_total.total_price)),
    // Two ways to treat a missing fee. With `deliveryFee` set it counts as 0, but nothing is shown
    // before the totals are there or when no group is delivered. Otherwise a missing fee gives
    // `undefined`, while a fee of 0 is still shown as an amount. Seller ids are compared as
    // strings, so 7 matches '7'.
    freightOf(seller: Id): string | undefined {
      const fees = listOf(totals.value?.cart_total.freight_info)
      const fee = fees.find((one) => String(one.seller_id) === String(seller))?.freight_fee ?? ''
      if (config.deliveryFee) return totals.value && needsAddress.value ? toAmount(fee || 0) : undefined
      return fee === '' ? undefined : toAmount(fee)
    },
    /** The first count is under way: the freight gets its place, so that the rows below it stay where they are. */
    awaitsFreight: (group: CheckoutGroup) =>
      !totals.value && machine.status.value === 'counting' && isDelivered(group),
    openAddresses: () => page.navigateTo(config.pages.addresses(String(address.value?.id ?? ''))),
  }
}

export type Checkout = ReturnType<typeof useCheckout>
