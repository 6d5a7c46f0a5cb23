import { computed, onBeforeUnmount, reactive, ref, shallowReactive, shallowRef } from 'vue'
import { failureOf, type Failure } from '@/components/record/record'
import { secondsLeft } from '@/features/orders/time-left'
import type { PaymentMethods, PayMethod, PayQuote, TakeoutQuote } from '@/records/payment'
import type { ApiReply, Id } from '@/records/reply'
import type { UserInfo } from '@/records/user'
import { openDialog } from '@/runtime/feedback'
import { onBackPress } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import { buildUrl, outsideUrl } from '@/runtime/url'
import { badReply, isUnanswered } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { loadUserInfo } from '@/shell/user'
import { isOn, listOf, recordOf, toAmount, toCents } from '@/shell/values'
import { useTexts } from '@/texts'
import { CashierMachine, isAvailable, noticeOf, type PayEnd } from './cashier-machine'
import type { CashierConfig } from './config'

const PAY_PASSWORD_PAGE = '/pages-account/pages/account/account_manage/pay_pwd'

export interface CashierProps {
  config: CashierConfig
  /** What is sold: "order" unless the orders come from a module of their own. */
  module?: string
  /** The orders to pay. Without them the host creates one when it pays. */
  idList?: Id[]
  /** What such an order will cost. */
  amount?: number | string
  /** The seller whose balance may pay. */
  sellerId?: Id
}

/** What the host needs for its amount and its pay button. */
export interface CashierReport {
  /** Nothing can be paid yet. */
  disabled: boolean
  busy: boolean
  failed: boolean
  /** With two decimals; "" until the quote has come. */
  totalPrice: string
  seller?: TakeoutQuote['seller']
  store?: TakeoutQuote['store']
}

export interface CashierRow extends PayMethod {
  /** What is left of a balance. */
  amount?: number | string
}

/** The amount alone, of "Rs.1,128.00" or "128.00元" too: it stands beside the app's own sign, and is compared. */
const amountOf = (amount?: number | string) =>
  toAmount(typeof amount === 'string' ? amount.replace(/\p{L}[.,]+|[^\d.,-]/gu, '') : amount)
export const totalOf = (quote: PayQuote) => amountOf(quote.total_price)

const isQuote = ({ errcode, data }: ApiReply<PayQuote>) => errcode === 0 && (data.total_price ?? '') !== ''

export function useCashier(props: Readonly<CashierProps>) {
  const page = usePage()
  const t = useTexts('common')
  const methods = shallowRef<PaymentMethods>()
  const quote = shallowRef<PayQuote & Partial<TakeoutQuote>>()
  /** Why there is nothing to pay with. */
  const failure = shallowRef<Failure>()
  const chosen = ref('')
  const bindsWechat = ref(false)
  /** A balance that once covered the orders stays on offer. */
  const covers = reactive({ balance: false, sellerBalance: false })
  let passwordUnset = Promise.resolve(false)
  const loads = latestOnly()
  /** The payment that has gone through. */
  let settled: Id | undefined

  const machine = shallowReactive(
    new CashierMachine({
      post: page.post,
      every: page.every,
      quoteRoute: props.config.quoteRoute,
      isPasswordUnset: () => passwordUnset,
      payOnWeb: async () => {
        const { yun_app_not_install, to_unionpaywap, unionpayapp_cancel } = t.payment_list
        return (
          (await openDialog({
            content: yun_app_not_install,
            confirmText: to_unionpaywap.trim(),
            cancelText: unionpayapp_cancel,
          })) !== undefined
        )
      },
    }),
  )
  onBeforeUnmount(() => machine.leave())
  // Stay during a charge, or the shopper would not see its result.
  onBackPress(() => machine.state === 'posting')

  const balances = computed<CashierRow[]>(() => {
    const { balance_data: balance, seller_balance_data: sellerBalance } = methods.value ?? {}
    return Object.entries({ balance, sellerBalance }).flatMap(([module, purse]) => {
      const amount = amountOf(purse?.amount)
      if (!purse?.name || toCents(amount) <= 0) return []
      const enough = props.idList?.length
        ? covers[module as keyof typeof covers]
        : toCents(props.amount) <= toCents(amount)
      return enough ? [{ ...purse, amount, module }] : []
    })
  })
  const providers = computed(() =>
    listOf(methods.value?.payment_list).filter((row) => isAvailable(row.module)),
  )
  const rows = computed<CashierRow[]>(() => [...balances.value, ...providers.value])
  /** The rows card by card. */
  const groups = computed<CashierRow[][]>(() =>
    (props.config.layout === 'card' ? [rows.value] : [balances.value, providers.value]).filter(
      (group) => group.length,
    ),
  )

  const isLoaded = computed(() => Boolean(methods.value && (quote.value || !props.idList?.length)))
  const report = computed<CashierReport>(() => ({
    disabled: !isLoaded.value || !rows.value.length,
    busy: machine.state !== 'idle',
    failed: Boolean(failure.value),
    totalPrice: quote.value ? totalOf(quote.value) : '',
    seller: recordOf(quote.value?.seller),
    store: recordOf(quote.value?.store),
  }))

  /** Without the user's record the mall has to say so when it is asked to pay. */
  async function isPasswordUnset(): Promise<boolean> {
    const isUnset = (user?: UserInfo) => user !== undefined && !isOn(user.set_pay_password)
    return isUnset(await loadUserInfo()) && (!props.config.recheckUser || isUnset(await loadUserInfo(true)))
  }

  function openResult(id: Id): void {
    page.redirectTo(buildUrl(props.config.resultPage, { id }))
  }

  const requestFields = () => ({
    module: props.module,
    is_weixin: false,
    seller_id: props.sellerId,
    id: props.idList,
  })

  /** Whoever is away at the provider reads it on return. */
  function tell(message: string): void {
    if (page.shown) return page.toast(message)
    const stop = page.self.on('show', () => {
      stop()
      page.toast(message)
    })
  }

  /** Loads the methods and the amount, and nothing is chosen then. A payment under way is left alone. */
  async function reload(): Promise<void> {
    if (settled) return openResult(settled)
    if (!machine.reset()) return void machine.check(true)
    const isLatest = loads.begin()
    chosen.value = ''
    passwordUnset = page.whileOpen(isPasswordUnset())
    const request = requestFields()
    const [list, cost] = await Promise.all([
      page.post('app.order/order/payment_list', request),
      props.idList?.length ? page.post(props.config.quoteRoute, request) : undefined,
    ])
    if (!isLatest()) return

    methods.value = recordOf(list.data) ?? methods.value
    if (cost && isQuote(cost)) {
      quote.value = cost.data
      const due = toCents(totalOf(cost.data))
      covers.balance ||= due <= toCents(amountOf(methods.value?.balance_data?.amount))
      covers.sellerBalance ||= due <= toCents(amountOf(methods.value?.seller_balance_data?.amount))
    }
    const noticeId = cost?.errcode ? noticeOf(cost.data) : undefined
    const refusal = [cost, list].find((reply) => reply && reply.errcode !== 0)
    if (!isLoaded.value && !noticeId) {
      failure.value = failureOf(refusal ?? badReply())
    } else {
      failure.value = undefined
      if (refusal) page.toast(refusal.message, () => noticeId && openResult(noticeId))
    }
  }

  /** Orders that were closed meanwhile have no quote, and no other try would pay them. */
  async function requote(): Promise<ApiReply<PayQuote & Partial<TakeoutQuote>>> {
    const isLatest = loads.follow()
    const cost = await page.post(props.config.quoteRoute, requestFields())
    if (!isLatest()) return cost
    const isClosed = cost.errcode !== 0 && !isUnanswered(cost) && !noticeOf(cost.data)
    if (isQuote(cost)) {
      // The pay button means another amount then.
      if (totalOf(cost.data) !== report.value.totalPrice) screenChanged()
      quote.value = cost.data
    } else if (isClosed && machine.state === 'idle') {
      quote.value = undefined
      failure.value = failureOf(cost)
    }
    return cost
  }

  /** Sellers may change an unpaid order. The new amount is shown then, and has to be agreed to anew. */
  async function checkCost(agreed: string): Promise<PayEnd | undefined> {
    const cost = await requote()
    if (isQuote(cost)) {
      const isSame = toCents(totalOf(cost.data)) === toCents(agreed)
      return isSame ? undefined : { end: 'refused', message: t.payment_list.amount_changed }
    }
    const { message, data } = cost.errcode ? cost : badReply()
    const noticeId = noticeOf(data)
    // As on loading, the payment that a refusal names is shown, whatever came of it.
    return noticeId ? { end: 'paid', noticeId, message } : { end: 'refused', message }
  }

  /** A refused charge may mean that less is left of a balance. */
  async function reloadMethods(): Promise<void> {
    const isLatest = loads.follow()
    const { data } = await page.post('app.order/order/payment_list', requestFields())
    if (isLatest()) methods.value = recordOf(data) ?? methods.value
  }

  /** Only the mall knows whether the time to pay is over. Whoever is paying just then stays to see the result. */
  async function timeUp(): Promise<void> {
    const url = recordOf(quote.value?.seller)?.url
    const reply = await requote()
    if (isUnanswered(reply) || machine.state !== 'idle') page.after(5000, timeUp)
    else if (url && !secondsLeft(recordOf(reply.data.seller)?.pay_end_time)) page.openPage(outsideUrl(url))
  }

  function choose(row: CashierRow): void {
    if (machine.state === 'idle') chosen.value = chosen.value === row.module ? '' : row.module
  }

  /**
   * Pays the orders, or the one that `createOrder` gives: that is asked for only when a method is chosen and
   * the pay password is right.
   */
  async function pay(createOrder?: () => Promise<Id[] | undefined>): Promise<void> {
    const texts = t.payment_list
    const payment = chosen.value
    const { busy, disabled, totalPrice } = report.value
    if (busy || disabled) return
    // A chosen balance leaves the list when the amount rises above it.
    if (!rows.value.some((row) => row.module === payment)) return page.toast(texts.please_select_payment)
    const result = await machine.pay({
      module: props.module ?? 'order',
      sellerId: props.sellerId ?? 0,
      payment,
      ids: createOrder ?? (() => props.idList),
      checkCost: createOrder ? undefined : () => checkCost(totalPrice),
    })
    if (result?.end === 'paid' || result?.end === 'unconfirmed') settled = result.noticeId
    if (result?.end === 'paid') {
      page.toast(result.message || texts.pay_success, () => openResult(result.noticeId))
    } else if (result?.end === 'unconfirmed') openResult(result.noticeId)
    else if (result?.end === 'refused') {
      tell(result.message || t.app.bad_reply)
      if (props.idList?.length) void requote()
      void reloadMethods()
    } else if (result?.end === 'unavailable') page.toast(texts.payment_config_null)
    else if (result?.end === 'blocked') page.toast(texts.page_blocked)
    else if (result?.end === 'no password') {
      page.toast(texts.pwd_un_set, () => page.navigateTo(PAY_PASSWORD_PAGE))
    } else if (result?.end === 'no wechat') bindsWechat.value = true
  }

  return { machine, groups, chosen, isLoaded, report, failure, bindsWechat, reload, timeUp, choose, pay }
}
