import { closeSheet, phone, type PaymentProvider } from '@/phone'
import type { PayReply, UnionPayOrder } from '@/records/payment'
import type { Id } from '@/records/reply'
import { isUnanswered } from '@/shell/http'
import type { PageScope } from '@/shell/page'
import { asReceived, isOn, recordOf } from '@/shell/values'
import type { CashierConfig } from './config'

/**
 * `password`: the shopper types the pay password · `posting`: the charge is being sent · `provider`: another app
 * has the payment · `waiting`: the money may be on its way, and the mall is polled.
 */
export type PayState = 'idle' | 'password' | 'posting' | 'provider' | 'waiting'

/** How a try to pay ended. */
export type PayEnd =
  | { end: 'paid'; noticeId: Id; message?: string }
  /** The provider reported success, but the mall has not confirmed it. */
  | { end: 'unconfirmed'; noticeId: Id }
  | { end: 'refused'; message: string }
  /** `blocked`: the provider's web page did not open. */
  | { end: 'left' | 'unavailable' | 'blocked' | 'no wechat' | 'no password' }

export interface PayOrder {
  module: string
  sellerId: Id
  /** The code of the chosen method. */
  payment: string
  /** The orders to pay; nothing when there is nothing left to do. */
  ids: () => Promise<Id[] | undefined> | Id[] | undefined
  /** `order_pay` names no amount: gives what stops the payment where the orders cost another one by now. */
  checkCost?: () => Promise<PayEnd | undefined>
}

/** What the machine needs around it. */
export interface CashierHost extends Pick<PageScope, 'post' | 'every'>, Pick<CashierConfig, 'quoteRoute'> {
  /** The shopper has no pay password yet. */
  isPasswordUnset: () => Promise<boolean>
  /** The UnionPay app is missing: does the shopper want to pay on its web page? */
  payOnWeb: () => Promise<boolean>
}

const providers: Record<string, PaymentProvider | undefined> = {
  Aliapp: 'alipay',
  Walipay: 'alipay',
  Wxapp: 'wxpay',
  Wwxjspay: 'wxpay',
  WxMiniProgram: 'wxpay',
  Unionpayapp: 'unionpay',
}

const isBalance = (payment: string): boolean => payment === 'balance' || payment === 'sellerBalance'

/** Whether this phone can pay with the method of that code. UnionPay needs no app: it has a web page as well. */
export function isAvailable(payment: string): boolean {
  const provider = providers[payment]
  if (!provider) return isBalance(payment)
  return provider === 'unionpay' || phone.payment.providers().includes(provider)
}

const PAYMENT_FAILED = 90003
const WECHAT_NOT_BOUND = 90004

const CHECK_MS = 2000
/** Every so many checks of a payment the orders are asked for as well. */
const CHECKS_PER_QUOTE = 5
/** A charge or a provider's notice may reach the mall late: check this often before believing "unpaid". */
const UNPAID_CHECKS = 3

const left: PayEnd = { end: 'left' }

/** The payment that a reply names; 0 is none. */
export const noticeOf = ({ payment_notice_id: id }: { payment_notice_id?: Id }) => (isOn(id) ? id : undefined)

/** Whether the mall calls a payment paid. Gives nothing when it did not answer. */
export async function isPaid({ post }: Pick<PageScope, 'post'>, noticeId: Id): Promise<boolean | undefined> {
  const reply = await post('app.order/order/payment_done', { payment_notice_id: noticeId })
  if (isUnanswered(reply)) return undefined
  // Where the order tells whether it is paid, `status` may only say that the payment exists.
  const { status, order_info: order } = reply.data
  return reply.errcode === 0 && isOn(recordOf(order)?.is_paid ?? status)
}

/** Pays orders, one try at a time. It knows no screen: what it shows follows from `state`. */
export class CashierMachine {
  state: PayState = 'idle'
  /** Hands over the six digits while `state` is "password". */
  enterPassword: (digits: string) => void = () => undefined
  /** Stops waiting for the password or the payment; the orders stay as they are. */
  leave: () => void = () => undefined
  /** Polls now instead of at the next interval; with `orders`, these too may turn out to be paid. */
  check: (orders?: boolean) => Promise<void> = () => Promise.resolve()

  private running = false
  private isPasswordAccepted = false

  constructor(private host: CashierHost) {}

  /** Gives nothing when a try is under way already. */
  async pay(order: PayOrder): Promise<PayEnd | undefined> {
    if (this.state !== 'idle') return undefined
    this.running = true
    this.state = 'posting'
    let result: PayEnd | undefined
    try {
      return (result = await this.run(order))
    } finally {
      this.running = false
      // Once paid it stays busy until the page leaves.
      this.state = result?.end === 'paid' || result?.end === 'unconfirmed' ? 'posting' : 'idle'
    }
  }

  /** Makes it ready for a new try; false while money may be moving. */
  reset(): boolean {
    if (this.state === 'password') this.leave()
    else if (this.running) return false
    else this.state = 'idle'
    return true
  }

  private async run(order: PayOrder): Promise<PayEnd> {
    const { payment, module, sellerId } = order
    const provider = providers[payment]
    if (!isAvailable(payment)) return { end: 'unavailable' }
    const needsPassword = !provider && !this.isPasswordAccepted
    if (needsPassword && (await this.host.isPasswordUnset())) return { end: 'no password' }
    const digits = needsPassword && (await this.askPassword())
    if (digits === '') return left
    // At once, so that nobody waits longer.
    const checks = [order.checkCost?.(), digits ? this.checkPassword(digits) : undefined]
    const stopped = (await Promise.all(checks)).find(Boolean)
    if (stopped) return stopped
    const ids = await order.ids()
    if (!ids?.length) return left

    const request = { module, is_weixin: false, seller_id: sellerId, id: ids }
    const reply = await this.host.post('app.order/order/order_pay', { ...request, payment })
    const { errcode, message, data } = reply
    const noticeId = noticeOf(data)
    if (errcode === WECHAT_NOT_BOUND) return { end: 'no wechat' }
    if (isUnanswered(reply) || (errcode === 0 && !noticeId)) {
      return this.recover(request, message, provider ? 1 : UNPAID_CHECKS)
    }
    // The payment that a refusal names may be an earlier one that is still open.
    if (!noticeId || (errcode !== 0 && !(await isPaid(this.host, noticeId))))
      return { end: 'refused', message }
    if (errcode !== 0) return { end: 'paid', noticeId, message }
    return isOn(data.paid)
      ? { end: 'paid', noticeId }
      : this.handOver(noticeId, provider, data.order_info, request)
  }

  /** Gives nothing when the shopper has closed the keypad. */
  private async askPassword(): Promise<string> {
    this.state = 'password'
    const digits = await new Promise<string>((resolve) => {
      this.enterPassword = resolve
      this.leave = () => resolve('')
    })
    this.state = 'posting'
    return digits
  }

  private async checkPassword(digits: string): Promise<PayEnd | undefined> {
    const reply = await this.host.post('app.user/account_manage/check_paypwd', { pay_password: digits })
    this.isPasswordAccepted = reply.errcode === 0
    return this.isPasswordAccepted ? undefined : { end: 'refused', message: reply.message }
  }

  /** The reply to a charge was lost: a new quote for the orders tells whether it was made. */
  private recover(request: object, message: string, checks: number): Promise<PayEnd> {
    let unpaid = 0
    return this.wait(async () => {
      const reply = await this.host.post(this.host.quoteRoute, { ...request })
      const isQuote = reply.errcode === 0
      if (isUnanswered(reply) || (isQuote && reply.data.total_price === undefined)) return undefined
      const noticeId = isQuote ? undefined : noticeOf(reply.data)
      const refused: PayEnd = { end: 'refused', message: isQuote ? message : reply.message }
      if (!isQuote && !noticeId) return refused
      const paid = noticeId ? await isPaid(this.host, noticeId) : false
      if (noticeId && paid) return { end: 'paid', noticeId }
      return paid === undefined || ++unpaid < checks ? undefined : refused
    })
  }

  /** Opens the provider's app. Some never answer, so the mall is polled meanwhile. */
  private async handOver(
    noticeId: Id,
    provider: PaymentProvider | undefined,
    info: PayReply['order_info'],
    request: object,
  ): Promise<PayEnd> {
    let checks = 0
    const check = async (orders?: boolean): Promise<PayEnd | undefined> => {
      const result = await (provider === 'unionpay' ? this.checkPay(noticeId) : this.checkDone(noticeId))
      if (result?.end === 'paid') return result
      // Where this payment has failed, an earlier one may have paid the orders.
      const mustAskOrders = result || orders || ++checks % CHECKS_PER_QUOTE === 0
      return (mustAskOrders && (await this.checkOrders(request))) || result
    }
    if (!provider) return this.wait(check)

    this.state = 'provider'
    const union = provider === 'unionpay' ? recordOf(info as UnionPayOrder | undefined) : undefined
    const polled = this.poll(check)
    const first = await Promise.race([polled, phone.payment.request(provider, union?.tn ?? asReceived(info))])
    if ('end' in first) {
      closeSheet()
      return first
    }
    if (first.ok && provider === 'unionpay') {
      this.leave()
      return { end: 'unconfirmed', noticeId }
    }
    if (first.ok && first.message === 'requestPayment:ok') {
      this.leave()
      return this.confirm(noticeId)
    }
    if (!first.ok && first.reason === 'missing') {
      this.leave()
      if (!union?.wap_payjump) return { end: 'unavailable' }
      this.state = 'posting'
      if (!(await this.host.payOnWeb())) return left
      const opened = await phone.apps.openUrl(union.wap_payjump)
      return opened.ok ? this.wait(check) : { end: 'blocked' }
    }
    // A provider may say "cancelled" after it has taken the money.
    const result = await Promise.race([polled, check()])
    this.leave()
    if (result?.end === 'paid') return result
    return first.ok ? { end: 'refused', message: first.message } : left
  }

  /** Follows a UnionPay payment. About other payments this route says nothing reliable. */
  private async checkPay(noticeId: Id): Promise<PayEnd | undefined> {
    const request = { payment_notice_id: noticeId }
    const { errcode, message } = await this.host.post('app.order/order/check_pay', request)
    if (errcode === 0) return { end: 'paid', noticeId, message }
    return errcode === PAYMENT_FAILED ? { end: 'refused', message } : undefined
  }

  private async checkDone(noticeId: Id): Promise<PayEnd | undefined> {
    return (await isPaid(this.host, noticeId)) ? { end: 'paid', noticeId } : undefined
  }

  /** An earlier payment whose page is still open may settle the orders: a new quote names it then. */
  private async checkOrders(request: object): Promise<PayEnd | undefined> {
    const { errcode, data } = await this.host.post(this.host.quoteRoute, { ...request })
    const noticeId = errcode === 0 ? undefined : noticeOf(data)
    return noticeId ? this.checkDone(noticeId) : undefined
  }

  /** After a provider's success every way leads to the result page; the mall gets a moment to hear of it. */
  private async confirm(noticeId: Id): Promise<PayEnd> {
    let checks = 0
    const result = await this.wait(async () => {
      return ++checks > UNPAID_CHECKS ? left : this.checkDone(noticeId)
    })
    return result.end === 'paid' ? result : { end: 'unconfirmed', noticeId }
  }

  /** Shows the waiting mask and polls, starting now. */
  private wait(check: (orders?: boolean) => Promise<PayEnd | undefined>): Promise<PayEnd> {
    this.state = 'waiting'
    const result = this.poll(check)
    void this.check()
    return result
  }

  /** Checks every two seconds until there is a result or the shopper leaves. */
  private poll(check: (orders?: boolean) => Promise<PayEnd | undefined>): Promise<PayEnd> {
    return new Promise((resolve) => {
      const end = (result: PayEnd): void => {
        stop()
        resolve(result)
      }
      this.check = async (orders) => {
        const result = await check(orders)
        if (result) end(result)
      }
      this.leave = () => end(left)
      const stop = this.host.every(CHECK_MS, this.check)
    })
  }
}
