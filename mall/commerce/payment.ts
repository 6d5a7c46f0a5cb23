import type { PayBalance, PaymentDone, PayMethod } from '@/records/payment'
import { type Call, type Mall, randomText, refuse, type Words } from '../core/mall'
import { yuan } from '../core/money'
import { picture } from '../core/wire'
import { markPicture } from '../media/pictures'
import type { Ledger } from '../people/ledger'
import type { Users } from '../people/users'

/** Something to pay: an order, a membership, a recharge. Its id is unique over all of them. */
export interface Bill {
  id: number
  userId: number
  /** In cents. */
  amount: number
  isOpen: boolean
  /** The payment that settled it; 0 for none. */
  noticeId: number
  /** The seller whose balance may pay it. */
  sellerId?: number
  /** No balance may pay it: a recharge would earn its bonus with the same money again and again. */
  providersOnly?: boolean
}

/** A kind of bills. A module that sells something in its own way adds one with `payments.add`. */
export interface BillKind {
  find(id: number): Bill | undefined
  /** Called when the bill has been paid. */
  paid(id: number, noticeId: number): void
  /** What the result page offers next, and `status` where that page gives it a meaning of its own. */
  result(
    ids: number[],
    call: Call,
    notice: Notice,
  ): Pick<PaymentDone, 'operations' | 'notice_module' | 'order_info'> & Partial<Pick<PaymentDone, 'status'>>
}

/** Funds that pay at once: the user's balance, or their balance at a seller. */
export interface Purse {
  name: Words
  icon: string
  amount(userId: number, sellerId: number): number
  take(userId: number, sellerId: number, amount: number, words: Words): void
}

export interface Notice {
  id: number
  /** The payment's id at its provider. */
  sn: string
  userId: number
  bills: { id: number; amount: number }[]
  state: 'waiting' | 'paid' | 'failed'
  /** How it is paid; absent when there was nothing to pay. */
  method?: Words
  /** Why the payment was refunded. */
  words?: Words
}

const providers: { module: string; name: Words; icon: string; wechat?: boolean }[] = [
  { module: 'Aliapp', name: { zh: '支付宝', en: 'Alipay' }, icon: markPicture('alipay-fill', '#1677ff') },
  {
    module: 'Wxapp',
    name: { zh: '微信支付', en: 'WeChat Pay' },
    icon: markPicture('wechat-pay-fill', '#07c160'),
    wechat: true,
  },
  { module: 'Unionpayapp', name: { zh: '云闪付', en: 'UnionPay' }, icon: markPicture('unionpay') },
]

export class Payments {
  private kinds: BillKind[] = []
  private notices = new Map<number, Notice>()
  /** By payment code. */
  readonly purses = new Map<string, Purse>()

  constructor(
    private mall: Mall,
    private ledger: Ledger,
  ) {
    this.purses.set('balance', {
      name: { zh: '余额支付', en: 'Balance' },
      icon: markPicture('wallet-3-fill', '#f6375b'),
      amount: (userId) => ledger.amount(userId, 'balance'),
      take: (userId, _, amount, words) => void ledger.add(userId, 'balance', -amount, words),
    })
  }

  add(kind: BillKind): void {
    this.kinds.push(kind)
  }

  kindOf(id: number): BillKind {
    return this.kinds.find((kind) => kind.find(id)) ?? refuse('订单不存在', 'This order does not exist')
  }

  /** The user's bills among these, open or not. */
  known(userId: number, ids: number[]): Bill[] {
    return ids
      .flatMap((id) => this.kinds.flatMap((kind) => kind.find(id) ?? []))
      .filter((bill) => bill.userId === userId)
  }

  /** The bills that can be paid now; refuses when one is closed, naming the payment that settled it. */
  bills(userId: number, ids: number[]): Bill[] {
    if (ids.length === 0) refuse('请选择要支付的订单', 'Please choose an order to pay')
    const bills = [...new Set(ids)].map((id) => this.kindOf(id).find(id)!)
    if (bills.some((bill) => bill.userId !== userId)) refuse('订单不存在', 'This order does not exist')
    const settled = bills.find((bill) => !bill.isOpen)
    // The receipt for one bill must not count for the others.
    if (settled && bills.some((bill) => bill.isOpen)) {
      refuse(
        '部分订单已支付或已关闭，其余订单请在订单列表中支付',
        'Some of these orders are paid or closed. Please pay the others from your orders',
      )
    }
    if (settled?.noticeId) {
      refuse('订单已支付', 'This order is already paid', 1, { payment_notice_id: settled.noticeId })
    }
    if (settled) refuse('订单已关闭，不能支付', 'This order is closed and can no longer be paid')
    return bills
  }

  open(userId: number, bills: Bill[], method?: Words): Notice {
    const id = this.mall.nextId()
    const notice: Notice = {
      id,
      sn: `${id}${randomText().slice(0, 12).toUpperCase()}`,
      userId,
      bills: bills.map((bill) => ({ id: bill.id, amount: bill.amount })),
      state: 'waiting',
      method,
    }
    this.notices.set(id, notice)
    return notice
  }

  /** Completes a payment. Bills closed or paid in the meantime are refunded to the user's balance. */
  paid(notice: Notice): void {
    if (notice.state === 'paid') return
    const late = notice.bills.filter(({ id }) => !this.kindOf(id).find(id)?.isOpen)
    const back = late.reduce((sum, bill) => sum + bill.amount, 0)
    if (back) {
      this.ledger.add(notice.userId, 'balance', back, { zh: '重复支付退款', en: 'Refund of a late payment' })
      notice.words = {
        zh: `订单已关闭或已支付，¥${yuan(back)} 已退回余额`,
        en: `The order was closed or paid already: ¥${yuan(back)} went to your balance`,
      }
    }
    for (const bill of notice.bills) if (!late.includes(bill)) this.kindOf(bill.id).paid(bill.id, notice.id)
    notice.state = back && late.length === notice.bills.length ? 'failed' : 'paid'
  }

  /** Marks bills as paid without a payment, such as those of 0 yuan. */
  accept(userId: number, ids: number[]): Notice {
    const notice = this.open(userId, this.bills(userId, ids))
    this.paid(notice)
    return notice
  }

  /** Handles the provider's result for the payment `sn`. */
  settle(sn: string, result: 'ok' | 'cancel' | 'fail'): void {
    const notice =
      [...this.notices.values()].find((n) => n.sn === sn) ?? refuse('付款单不存在', 'No such payment')
    if (notice.words) return
    if (result === 'ok') this.paid(notice)
    else if (notice.state === 'waiting') notice.state = 'failed'
  }

  notice(userId: number, id: number): Notice {
    const notice = this.notices.get(id)
    return notice?.userId === userId ? notice : refuse('支付记录不存在', 'This payment does not exist')
  }
}

/** The one seller of all these bills; 0 when they have several or none. */
function sellerOf(bills: Bill[]): number {
  const sellerId = bills[0]?.sellerId ?? 0
  return bills.every((bill) => bill.sellerId === sellerId) ? sellerId : 0
}

export function paymentRoutes(mall: Mall, payments: Payments, users: Users): void {
  const ids = (call: Call<'id'>) => call.list('id').map(Number)
  const purseFor = (bills: Bill[], code: string) =>
    bills.some((bill) => bill.providersOnly) ? undefined : payments.purses.get(code)

  mall.on('app.order/order/payment_list', (call) => {
    const bills = payments.known(call.user, ids(call))
    const sellerId = bills.length ? sellerOf(bills) : call.number('seller_id')
    const balance = (code: string): PayBalance | undefined => {
      const purse = purseFor(bills, code)
      const amount = purse?.amount(call.user, sellerId) ?? 0
      return purse && { name: call.say(purse.name), icon: picture(call, purse.icon), amount: yuan(amount) }
    }
    return {
      balance_data: balance('balance'),
      seller_balance_data: balance('sellerBalance'),
      payment_list: providers.map(({ module, name, icon }): PayMethod => ({
        module,
        name: call.say(name),
        icon: picture(call, icon),
      })),
    }
  })

  mall.on('app.order/order/pay', (call) => ({
    total_price: yuan(payments.bills(call.user, ids(call)).reduce((sum, bill) => sum + bill.amount, 0)),
  }))

  mall.on('app.order/order/order_pay', (call) => {
    const bills = payments.bills(call.user, ids(call))
    const amount = bills.reduce((sum, bill) => sum + bill.amount, 0)
    const code = call.text('payment')
    const purse = purseFor(bills, code)
    if (purse) {
      if (purse.amount(call.user, sellerOf(bills)) < amount) refuse('余额不足', 'Your balance is too low')
      if (!users.mayPay(call.user)) refuse('请输入支付密码', 'Please enter your pay password')
      const words = { zh: '订单支付', en: 'Order payment' }
      if (amount > 0) purse.take(call.user, sellerOf(bills), amount, words)
      const notice = payments.open(call.user, bills, purse.name)
      payments.paid(notice)
      return { paid: true, payment_notice_id: notice.id }
    }
    const provider =
      providers.find((p) => p.module === code) ??
      refuse('暂不支持该支付方式', 'This payment method is not available')
    if (provider.wechat && !users.get(call.user).accounts.weixin) {
      refuse('请先绑定微信', 'Please bind your WeChat account first', 90004)
    }
    const { id, sn } = payments.open(call.user, bills, provider.name)
    const jump = `${call.origin}/play/pay?provider=unionpay&order=${sn}&lang=${call.locale}`
    const order_info = code === 'Unionpayapp' ? { tn: sn, wap_payjump: jump } : sn
    return { paid: false, payment_notice_id: id, order_info }
  })

  mall.on('app.order/order/check_pay', (call) => {
    const notice = payments.notice(call.user, call.number('payment_notice_id'))
    if (notice.state === 'waiting') refuse('等待支付中', 'Waiting for your payment', 90001)
    if (notice.state === 'failed') {
      const { zh, en } = notice.words ?? { zh: '支付失败', en: 'The payment failed' }
      refuse(zh, en, 90003)
    }
    call.tell('支付成功', 'Payment successful')
    return {}
  })

  mall.on('app.order/order/payment_done', (call) => paymentDone(call, payments))
}

export function paymentDone(call: Call<'payment_notice_id'>, payments: Payments): PaymentDone {
  const notice = payments.notice(call.user, call.number('payment_notice_id'))
  const billIds = notice.bills.map((bill) => bill.id)
  // Another payment may have settled the same bills.
  const isSettled = billIds.every((id) => payments.kindOf(id).find(id)?.noticeId)
  const status = notice.state === 'paid' || (isSettled && !notice.words)
  const tip = status ? { zh: '支付成功', en: 'Payment successful' } : { zh: '支付未完成', en: 'Not paid yet' }
  return {
    status,
    tip: call.say(notice.words ?? tip),
    recommend_info: { url: 'app.goods/goods/recommended_list' },
    ...payments.kindOf(billIds[0]!).result(billIds, call, notice),
  }
}
