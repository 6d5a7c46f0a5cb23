import { computed, ref, shallowRef } from 'vue'
import { phone } from '@/phone'
import type { ConsigneeRecord } from '@/records/addresses'
import type { CheckoutCart, CheckoutGroup, CheckoutTotals, CreateReply } from '@/records/checkout'
import type { Id } from '@/records/reply'
import type { RouteFor } from '@/records/routes'
import { onBackPress, onShow } from '@/runtime/page'
import { buildUrl, type PageUrl } from '@/runtime/url'
import { setTabBarBadge } from '@/shell/guards'
import { isUnanswered, withFields, type Params } from '@/shell/http'
import { usePage } from '@/shell/page'
import { loadUserInfo } from '@/shell/user'
import { useTexts } from '@/texts'
import type { CheckoutConfig } from './config'
import type { CheckoutFeature, CheckoutHost, PriceStatus } from './feature'
import { useGiftCards } from './gift-cards'
import { useInvoiceMemo } from './invoice-memo'
import { usePickup } from './pickup'
import { usePoints } from './points'
import { useRedPackets } from './red-packets'
import { forgetTyped, useTyped } from './typed'
import { useVouchers } from './vouchers'

const ORDER_LIST = '/pages-account/pages/user_order/order_info/order_list'
const createRoute = /^app\.\w+\/\w+\/create$/

/** Further fields for the order that whoever opened the page has named: a record, or nothing. */
function moreFields(text = ''): Params {
  try {
    const value: unknown = JSON.parse(text)
    return value && typeof value === 'object' && !Array.isArray(value) ? (value as Params) : {}
  } catch {
    return {}
  }
}

/**
 * The order confirmation: the lines that are being bought, the address, the choices that change the price, and
 * the order. The mall counts; what is on screen when the shopper agrees is what it counted last.
 */
export function useCheckout(config: CheckoutConfig, own: CheckoutFeature[] = []) {
  const page = usePage()
  const t = config.texts ?? useTexts('orderpay.order_confirm')
  const { query } = page
  const typed = useTyped(page.page)
  const module = config.module ?? (query.module || 'order')
  const create =
    config.createFromQuery && createRoute.test(query.order_api ?? '')
      ? (query.order_api as RouteFor<CreateReply>)
      : config.routes.create

  const groups = ref<CheckoutGroup[]>([])
  const lines = computed(() => groups.value.flatMap((group) => group.items.flatMap((goods) => goods.items)))
  const units = computed(() => lines.value.reduce((sum, line) => sum + Number(line.num), 0))
  const canCollect = ref(false)
  const address = shallowRef<ConsigneeRecord>()
  const addressAsked = ref(false)
  const totals = shallowRef<CheckoutTotals>()
  const payable = ref('')
  const status = ref<PriceStatus>('counting')
  /** Why there are no lines to show. */
  const failure = ref('')
  const ordering = ref(false)

  let count = 0
  function begin(): () => boolean {
    const mine = ++count
    status.value = 'counting'
    return () => mine === count
  }

  const host: CheckoutHost = {
    ...{ page, config, t, typed, groups, units, totals, status, begin, refresh },
    fieldsForCart: () => fields('fieldsForCart'),
  }
  const giftCards = config.giftCards && useGiftCards(host, cardsChanged)
  const vouchers = useVouchers(host, giftCards?.leaveLessThan)
  const points = config.points && usePoints(host, () => giftCards?.coverAll ?? false)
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

  function fields(of: 'fieldsForCart' | 'fieldsForTotals' | 'fieldsForCreate'): Params {
    return Object.assign({}, ...features.map((feature) => feature[of]?.())) as Params
  }

  function cardsChanged(added: boolean): void {
    vouchers.askAgain(added && config.giftCards?.dropVouchers)
    void refresh({ cart: true })
  }

  /** What has to come anew before the price can be counted. */
  const needs = { cart: false, address: false }

  async function refresh(also: Partial<typeof needs> = {}): Promise<void> {
    Object.assign(needs, also)
    const isLatest = begin()
    const loaded = await Promise.all([
      !needs.cart || loadCart(isLatest),
      !needs.address || loadAddress(isLatest),
    ])
    const counted = !loaded.includes(false) && isLatest() && (await countTotals(isLatest))
    if (isLatest()) status.value = counted ? 'ready' : 'failed'
  }

  async function loadCart(isLatest: () => boolean): Promise<boolean> {
    const asking = page.post(config.routes.cart, { checked: 1, module, ...fields('fieldsForCart') })
    const reply = withFields(await asking, 'data')
    if (!isLatest()) return false
    if (reply.errcode !== 0) {
      if (isUnanswered(reply) && !groups.value.length) failure.value = reply.message
      else page.toast(reply.message, isUnanswered(reply) ? undefined : () => page.redirectTo(ORDER_LIST))
      return false
    }
    const cart = reply.data as CheckoutCart
    needs.cart = false
    failure.value = ''
    groups.value = cart.data ?? []
    canCollect.value = Boolean(Number(cart.self_pickup))
    for (const feature of features) feature.onCart?.(cart)
    return true
  }

  async function loadAddress(isLatest: () => boolean): Promise<boolean> {
    typed.address = Number(phone.storage.get('consignee_id')) || typed.address
    phone.storage.remove('consignee_id')
    const reply = await page.post('app.user/consignee/consignee_list', { id: typed.address, cart: 1 })
    if (!isLatest()) return false
    if (isUnanswered(reply)) {
      page.toast(reply.message)
      return false
    }
    if (reply.errcode !== 0) {
      // Not every order needs an address; the next count asks for it again.
      page.toast(reply.message)
      return true
    }
    const found = reply.data.data as ConsigneeRecord | undefined
    if (found?.id && Number(found.disabled) !== 1) address.value = found
    else {
      if (typed.address && found?.disabled_msg) page.toast(found.disabled_msg)
      // The former one may serve, unless it is this very one that has changed.
      if (config.badAddress === 'drop' || !found?.id || found.id === address.value?.id)
        address.value = undefined
    }
    typed.address = address.value?.id ?? 0
    needs.address = false
    addressAsked.value = true
    return true
  }

  async function countTotals(isLatest: () => boolean): Promise<boolean> {
    const reply = await page.post(config.routes.totals, {
      user_consignee: JSON.stringify(address.value ?? ''),
      module,
      ...fields('fieldsForTotals'),
    })
    if (!isLatest()) return false
    if (reply.errcode !== 0 || !reply.data.cart_total) {
      page.toast(reply.message)
      return false
    }
    const results = await Promise.all(features.map((feature) => feature.onTotals?.(reply.data, isLatest)))
    if (!isLatest() || results.includes(false)) return false
    totals.value = reply.data
    payable.value = reply.data.cart_total.total_price
    return true
  }

  const isPhysical = (group: CheckoutGroup) =>
    !pickup.storeOf(group.seller_id) &&
    group.items.some((goods) => goods.items.some((line) => line.type === 'goods'))
  const needsAddress = computed(() => groups.value.some(isPhysical))

  const isVip = ref(false)
  if (config.memberPrice && module === 'order') {
    void loadUserInfo().then((user) => (isVip.value = Number(user?.is_vip) === 1))
  }

  const promotion = shallowRef<{ buy_condition: string; reduce_amount: string }[]>([])
  async function loadPromotion(): Promise<void> {
    const reply = await page.post('app.coupon/red_packet_promote/promote_info')
    if (reply.errcode === 0) promotion.value = reply.data.data ?? []
  }

  /** Where it goes on once the order is made. */
  let next: PageUrl | undefined
  onShow(async () => {
    const info = await page.setAuthPanel()
    // The answer came while another page lay above this one.
    if (next) return page.redirectTo(next)
    if (ordering.value) return
    void refresh({ cart: true, address: true })
    if (config.promotion && info.app_modules?.includes('app_promote')) void loadPromotion()
  })

  // Whoever left now would find the goods gone from the cart and not know of the order.
  onBackPress(() => ordering.value)

  /** Names one submission, so that the mall knows it again when its answer was lost. */
  let formId = ''

  async function submit(): Promise<void> {
    if (ordering.value) return
    if (status.value === 'failed') return refresh({ cart: true, address: true })
    if (status.value !== 'ready') return
    const missing = needsAddress.value && !address.value ? t.please_choose_consignee : undefined
    if (missing && needs.address) return refresh()
    const problem = missing ?? features.map((feature) => feature.problem?.()).find(Boolean)
    if (problem) return page.toast(problem)

    ordering.value = true
    formId ||= `${Date.now().toString(36)}${Math.random().toString(36).slice(2)}`
    const reply = await page.post(create, {
      // What the page itself sends counts: a link must not order other things than the screen shows.
      ...(config.createFromQuery && moreFields(query.param)),
      user_consignee: JSON.stringify(address.value ?? ''),
      form_id: formId,
      ...fields('fieldsForCreate'),
    })
    const { paid, payment_notice_id, order_ids, score_order_id } = reply.data as CreateReply
    const ids = order_ids?.join(',') || score_order_id
    if (reply.errcode === 0 && (paid || ids)) {
      forgetTyped()
      // The page stays busy until it has left.
      void setTabBarBadge()
      next = paid
        ? buildUrl(config.pages.done, { id: payment_notice_id })
        : buildUrl(config.pages.cashier, { module: config.payModule ?? module, id: ids })
      return page.redirectTo(next)
    }
    if (reply.errcode !== 0 && !isUnanswered(reply)) formId = ''
    ordering.value = false
    page.toast(reply.message)
  }

  return {
    ...{
      t,
      typed,
      groups,
      lines,
      units,
      canCollect,
      address,
      addressAsked,
      needsAddress,
      totals,
      isVip,
      promotion,
    },
    ...{ status, failure, ordering, refresh, submit },
    ...{ vouchers, redPackets, points, giftCards, pickup, invoiceMemo },
    /** What the shopper will be asked to pay. */
    payable: computed(() => redPackets?.payable() ?? payable.value),
    freightOf: (seller: Id) =>
      totals.value?.cart_total.freight_info?.find((one) => String(one.seller_id) === String(seller))
        ?.freight_fee,
    openAddresses: () => page.navigateTo(config.pages.addresses(String(address.value?.id ?? ''))),
  }
}

export type Checkout = ReturnType<typeof useCheckout>
