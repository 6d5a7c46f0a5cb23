import { closeSheet, phone, type PaymentProvider } from '@/phone'
import type { PayReply } from '@/records/payment'
import type { Id } from '@/records/reply'
import { isUnanswered } from '@/shell/http'
import type { PageScope } from '@/shell/page'
import type { CashierConfig } from './config'

/**
 * `password`: the shopper types the pay password · `posting`: the mall is asked to charge · `provider`: another
 * app has the payment · `waiting`: the money may be on its way, and the mall is asked for it again and again.
 */
export type PayState = 'idle' | 'password' | 'posting' | 'provider' | 'waiting'

/** How a try to pay ended. */
export type PayEnd =
  | { end: 'paid'; noticeId: Id; message?: string }
  /** With `noticeId` the orders had been paid before. */
  | { end: 'refused'; message: string; noticeId?: Id }
  | { end: 'left' | 'unavailable' | 'no wechat' | 'no password' }

export interface PayOrder {
  module: string
  sellerId: Id
  /** The code of the chosen method. */
  payment: string
  /** The orders to pay; nothing when there is nothing left to do. */
  ids: () => Promise<Id[] | undefined> | Id[] | undefined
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

const CHECK_MS = 2000
/** After a lost answer the charge may still be on its way: so many times the orders must count as unpaid. */
const UNPAID_ANSWERS = 3

const left: PayEnd = { end: 'left' }

/** Pays orders, one try at a time. It knows no screen: what it shows follows from `state`. */
export class CashierMachine {
  state: PayState = 'idle'
  /** Hands over the six digits while `state` is "password". */
  enterPassword: (digits: string) => void = () => undefined
  /** Ends the waiting for a person or for money; the orders stay as they are. */
  leave: () => void = () => undefined
  /** Asks the mall at once instead of at the next turn. */
  check: () => Promise<void> = () => Promise.resolve()

  private running = false
  private isProved = false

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
      this.state = result?.end === 'paid' ? 'posting' : 'idle'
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
    if (!provider && !isBalance(payment)) return { end: 'unavailable' }
    if (!provider && !this.isProved) {
      if (await this.host.isPasswordUnset()) return { end: 'no password' }
      const stopped = await this.askPassword()
      if (stopped) return stopped
    }
    const ids = await order.ids()
    if (!ids?.length) return left

    const request = { module, is_weixin: false, seller_id: sellerId, id: ids }
    const reply = await this.host.post('app.order/order/order_pay', { ...request, payment })
    const { errcode, message, data } = reply
    const noticeId = data.payment_notice_id
    if (errcode === 90005 && !provider) {
      this.isProved = false
      return this.run(order)
    }
    if (errcode === 90004) return { end: 'no wechat' }
    if (isUnanswered(reply) || (errcode === 0 && !noticeId)) {
      return this.find(request, message, provider ? 1 : UNPAID_ANSWERS)
    }
    if (errcode !== 0) return { end: 'refused', message, noticeId }
    return data.paid ? { end: 'paid', noticeId } : this.follow(noticeId, provider, data.order_info)
  }

  private async askPassword(): Promise<PayEnd | undefined> {
    this.state = 'password'
    const digits = await new Promise<string>((resolve) => {
      this.enterPassword = resolve
      this.leave = () => resolve('')
    })
    if (!digits) return left
    this.state = 'posting'
    const reply = await this.host.post('app.user/account_manage/check_paypwd', { pay_password: digits })
    this.isProved = reply.errcode === 0
    return this.isProved ? undefined : { end: 'refused', message: reply.message }
  }

  /** The answer to a charge got lost: the orders themselves tell whether it was made. */
  private find(request: object, message: string, enough: number): Promise<PayEnd> {
    this.state = 'waiting'
    let unpaid = 0
    const found = this.repeat(async () => {
      const reply = await this.host.post(this.host.quoteRoute, { ...request })
      const { payment_notice_id: noticeId, total_price } = reply.data
      if (noticeId) return { end: 'paid', noticeId }
      if (isUnanswered(reply) || (reply.errcode === 0 && total_price === undefined)) return undefined
      if (reply.errcode !== 0) return { end: 'refused', message: reply.message }
      return ++unpaid < enough ? undefined : { end: 'refused', message }
    })
    void this.check()
    return found
  }

  /** The provider's word is a hint: whether the money came, the mall says. */
  private async follow(
    noticeId: Id,
    provider: PaymentProvider | undefined,
    info: PayReply['order_info'],
  ): Promise<PayEnd> {
    const ask = async (): Promise<PayEnd | undefined> => {
      const { errcode, message } = await this.host.post('app.order/order/check_pay', {
        payment_notice_id: noticeId,
      })
      if (errcode === 0) return { end: 'paid', noticeId, message }
      return errcode === 90003 ? { end: 'refused', message } : undefined
    }
    const known = this.repeat(ask)
    const give = (result: PayEnd): PayEnd => {
      this.leave()
      return result
    }
    this.state = provider ? 'provider' : 'waiting'
    if (!provider) return known

    const union = typeof info === 'object' ? info : undefined
    const first = await Promise.race([known, phone.payment.request(provider, union ? union.tn : info)])
    if ('end' in first) {
      closeSheet()
      return first
    }
    if (!first.ok && first.reason === 'missing') {
      if (!union) return give({ end: 'unavailable' })
      this.state = 'posting'
      if (!(await this.host.payOnWeb())) return give(left)
      await phone.apps.openUrl(union.wap_payjump)
    } else if (!first.ok || first.message !== 'requestPayment:ok') {
      const result = await Promise.race([known, ask()])
      if (result?.end === 'paid') return give(result)
      return give(first.ok ? { end: 'refused', message: first.message } : left)
    }
    this.state = 'waiting'
    void this.check()
    return known
  }

  /** Asks every two seconds until there is an answer or the shopper leaves. */
  private repeat(ask: () => Promise<PayEnd | undefined>): Promise<PayEnd> {
    return new Promise((resolve) => {
      const end = (result: PayEnd): void => {
        stop()
        resolve(result)
      }
      this.check = async () => {
        const result = await ask()
        if (result) end(result)
      }
      this.leave = () => end(left)
      const stop = this.host.every(CHECK_MS, this.check)
    })
  }
}
