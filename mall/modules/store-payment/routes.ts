/*
 * Serves the store payment pages: it offers points for an amount, creates an order, and lists,
 * shows and deletes a shopper's orders. It also registers these orders with the mall's payments,
 * which find them by id, report them paid and ask for the data of the result page. Amounts are
 * cents inside and become yuan only in the answers.
 */
import type { CashOrderDetail } from '@/records/store-payment'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { cents, yuan } from '../../core/money'
import { paged, picture, timeText } from '../../core/wire'
import { storeFront } from '../../places/stores'
import { type CashOrder, type CashOrders, moneyOf } from './cash-orders'

/** Stands where a paid order has its time. */
const unpaid = { unpaid: w('未支付', 'Not paid'), closed: w('已关闭', 'Closed') }

/**
 * In cents, so ¥50,000.
 */
const MOST_CENTS = 5_000_000
const MEMO_LENGTH = 30

function amountOf(text: string): number {
  const amount = cents(text)
  // Written as a negation so that NaN is refused as well; amount <= 0 would let it through.
  if (!(amount > 0))
    refuse('请输入大于 0 的金额，最多两位小数', 'Enter an amount above 0, with up to two decimals')
  if (amount > MOST_CENTS) refuse('单笔金额不能超过 ¥50,000', 'One payment can be ¥50,000 at most')
  return amount
}

export function cashOrderRoutes(context: Context, orders: CashOrders): void {
  const { mall, catalogue, ledger, payments, stores, users } = context

  const summary = (call: Call, order: CashOrder) => ({
    order_sn: order.sn,
    seller_name: call.say(catalogue.seller(order.store.sellerId)!.name),
    store_name: call.say(order.store.name),
    total_price: yuan(moneyOf(order)),
  })
  // Undefined for a paid order, so that callers can fall through to its time with ??.
  const unpaidText = (call: Call, { state }: CashOrder) =>
    state === 'paid' ? undefined : call.say(unpaid[state])
  const amounts = (order: CashOrder) => ({
    order_price: yuan(order.amount),
    score_purchase_money: yuan(order.points),
  })

  // Overdue orders are closed before a call is handled, so the handlers below need no time check
  // of their own.
  mall.beforeEach(() => orders.closeOverdue())
  payments.add({
    find(id) {
      const order = orders.all.get(id)
      // The spread comes first because moneyOf(order) has to replace the order's own amount. An
      // unknown id gives undefined.
      return (
        order && {
          ...order,
          sellerId: order.store.sellerId,
          amount: moneyOf(order),
          isOpen: order.state === 'unpaid',
        }
      )
    },
    paid: (id, noticeId) => orders.paid(orders.all.get(id)!, noticeId),
    result([id], call, notice) {
      const order = orders.all.get(id!)!
      return {
        notice_module: 'cash',
        order_info: {
          id: order.id,
          ...summary(call, order),
          ...amounts(order),
          notice_sn: notice.sn,
          updated_at: timeText(order.paidAt || order.createdAt),
          paymentname: call.say(notice.method ?? order.method!),
        },
      }
    },
  })

  mall.on('app.cash_order/cash_order/get_score_purchase', (call) => {
    // A point counts as one cent: 250 points come to 2.50 yuan.
    const points = orders.pointsOffer(call.user, amountOf(call.text('money')))
    return {
      data: {
        score_purchase_show: points ? (1 as const) : (0 as const),
        score_purchase_amount: points,
        score_purchase_money: yuan(points),
        user_score: ledger.amount(call.user, 'points'),
      },
    }
  })

  mall.on('app.cash_order/cash_order/create', (call) => {
    const userId = call.user
    users.mobileOf(userId)
    const store = stores.all.get(call.number('store_id'))
    // An unknown store gives undefined, which equals no number, so it is refused together with a
    // store of another seller.
    if (store?.sellerId !== call.number('seller_id')) refuse('门店不存在', 'This store does not exist')
    const amount = amountOf(call.text('amount'))
    const memo = call.text('memo')
    // Spreading counts code points, so a simple emoji is one character where memo.length would
    // count two.
    if ([...memo].length > MEMO_LENGTH) refuse('备注不能超过 30 字', 'A note has 30 characters at most')
    // The app only sends a flag; the number of points is worked out here again.
    const points = call.number('score_purchase_selected') === 1 ? orders.pointsOffer(userId, amount) : 0
    const order = orders.add({ userId, store, amount, points, memo })
    // When points cover the whole amount nothing is left to pay, so the order is accepted at once.
    if (moneyOf(order)) return { paid: false, order_ids: [order.id] }
    return { paid: true, payment_notice_id: payments.accept(userId, [order.id]).id }
  })

  mall.on('app.cash_order/cash_order/order_list', (call) => {
    // A paid order shows its time without year and seconds: 2030-05-06 12:30:00 becomes 05-06
    // 12:30.
    const rows = orders.listed(call.user).map((order) => ({
      id: order.id,
      ...summary(call, order),
      show_time: unpaidText(call, order) ?? timeText(order.paidAt).slice(5, 16),
      store_image: [picture(call, storeFront(order.store))],
    }))
    return { data: paged(rows, call.page()) }
  })

  mall.on('app.cash_order/cash_order/order_detail', (call) => {
    const order = orders.own(call.user, call.number('id'))
    const data: CashOrderDetail = {
      ...summary(call, order),
      ...amounts(order),
      created_at: timeText(order.createdAt),
      paymentname: order.method ? call.say(order.method) : '',
      paid_time: unpaidText(call, order) ?? timeText(order.paidAt),
      memo: order.memo,
    }
    return { data }
  })

  mall.on('app.cash_order/cash_order/order_delete', (call) => {
    const userId = call.user
    // Every order is looked up before the first is deleted, so an id refused by own leaves them
    // all in place.
    const chosen = Object.values(call.record('id')).map((id) => orders.own(userId, Number(id)))
    if (!chosen.length) refuse('请选择要删除的订单', 'Please select the orders to delete')
    for (const order of chosen) orders.delete(order)
    return {}
  })
}
