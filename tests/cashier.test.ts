/*
 * Checks that a payment charges the shopper exactly once, whatever becomes of the answers on the
 * way. `counter` joins a cashier machine to a sample mall through `post`, which can spoil chosen
 * answers, and `provider` puts a payment app into the phone that settles with the same mall. A
 * test names its troubles, lets `insist` tap until the order is paid, and then compares the ledger
 * and the provider's list with a single charge.
 */
import { describe, expect, onTestFinished, test } from 'vitest'
import { createMall } from '@mall/app'
import { placeOrder } from '@mall/orders-seed'
import { CashierMachine, type PayEnd } from '@/features/cashier/cashier-machine'
import { phone, replacePhone } from '@/phone'
import { NO_ANSWER } from '@/shell/http'
import { LIN, wait } from './kit'

const PAY_PASSWORD = '135790'
const ORDER_PAY = 'app.order/order/order_pay'
const QUOTE = 'app.order/order/pay'
const CHECK_PAY = 'app.order/order/check_pay'
const CHECK_PASSWORD = 'app.user/account_manage/check_paypwd'

type Trouble = 'refused' | 'lost' | 'down' | 'slow' | 'late' | 'no data'

/** A cashier without a screen, an order of two things, and a road to the mall on which answers can get lost. */
function counter(troubles: [route: string, kind: Trouble][] = []) {
  const shop = createMall({ drawing: () => Promise.resolve(new Uint8Array()) })
  const { ledger, payments, orders } = shop.subjects
  const order = placeOrder(shop.subjects, LIN, [121], 2)
  const token = shop.mall.signIn(LIN)
  // Taken before anything is paid; `spent` is the difference from it.
  const balance = ledger.amount(LIN, 'balance')
  const asked: string[] = []
  const left = [...troubles]

  async function post(route: string, params: Record<string, unknown> = {}) {
    asked.push(route)
    // Values become lists of texts, and then all but `id` are cut to their first: an `id` of 7
    // gives ['7'], a `payment` of 'balance' stays 'balance'.
    const ids = Object.fromEntries(Object.entries(params).map(([k, v]) => [k, [v].flat().map(String)]))
    const form = Object.fromEntries(Object.entries(ids).map(([k, v]) => [k, k === 'id' ? v : v[0]!]))
    const answer = () => shop.mall.answer(route, { ...form, token, sess_id: 'phone' }, 'https://mall.example')
    const lost = { errcode: NO_ANSWER, message: 'no answer', data: {} }
    const at = left.findIndex(([where]) => where === route)
    // The first trouble listed for the route is taken out as it strikes, so it strikes once and a
    // repeated request gets through.
    switch (at < 0 ? undefined : left.splice(at, 1)[0]![1]) {
      case 'refused':
        return { errcode: 1, message: 'refused', data: {} }
      case 'down':
        return lost
      case 'lost':
        // The mall does its work, and only the answer is lost.
        await answer()
        return lost
      case 'slow':
        // The app is told at once that there is no answer, while the mall acts 12 ms later,
        // possibly after the machine has begun to look for the outcome.
        setTimeout(answer, 12)
        return lost
      case 'late':
        setTimeout(answer, 100)
        return lost
      case 'no data':
        // The mall acts and the code says success, but nothing tells which payment was made.
        await answer()
        return { errcode: 0, message: '', data: {} }
      default:
        return answer()
    }
  }
  const machine = new CashierMachine({
    post: post as never,
    every: (_, run) => {
      // The interval asked for is ignored; 8 ms keeps the tests quick.
      const timer = setInterval(run, 8)
      return () => clearInterval(timer)
    },
    quoteRoute: QUOTE,
    payOnWeb: async () => true,
  })

  /** One tap on "pay", with the right password when it is asked for. */
  async function tap(payment: string): Promise<PayEnd | undefined> {
    let ended = false
    const end = machine
      .pay({ module: 'order', sellerId: 0, payment, ids: () => [order.id] })
      .finally(() => (ended = true))
    // `pay` waits for the password in the middle of its run, so its state is watched until it
    // ends.
    while (!ended) {
      if (machine.state === 'password') machine.enterPassword(PAY_PASSWORD)
      await wait(1)
    }
    return end
  }
  return {
    ...{ machine, tap, asked, payments, order },
    spent: () => balance - ledger.amount(LIN, 'balance'),
    isPaid: () => orders.get(order.id).paidAt > 0,
    /** As a person does: tries until it is paid. */
    async insist(payment: string): Promise<PayEnd | undefined> {
      let end = await tap(payment)
      for (let tries = 1; end?.end !== 'paid' && tries < 4; tries++) end = await tap(payment)
      // Outlasts the 100 ms of a 'late' request, so a second charge would be in the ledger before
      // it is compared.
      await wait(120)
      return end
    },
  }
}

/** A provider that does as told, once for each time it is asked. */
function provider(...manners: ((settle: (result: 'ok' | 'cancel') => void) => unknown)[]) {
  const paid: string[] = []
  return {
    paid,
    serve(payments: ReturnType<typeof counter>['payments']) {
      onTestFinished(
        replacePhone({
          payment: {
            request: async (_, sn) => {
              const settle = (result: 'ok' | 'cancel') => {
                if (result === 'ok') paid.push(String(sn))
                payments.settle(String(sn), result)
              }
              // Earlier manners serve once each; the last one stays for all further requests.
              const manner = manners.length > 1 ? manners.shift()! : manners[0]!
              return (await manner(settle)) as Awaited<ReturnType<typeof phone.payment.request>>
            },
          },
        }),
      )
    },
  }
}
const ok = { ok: true, message: 'requestPayment:ok' }
const honest = (settle: (result: 'ok') => void) => (settle('ok'), ok)

describe('one payment is one charge', () => {
  const all: Trouble[] = ['refused', 'lost', 'down', 'slow', 'late', 'no data']
  // Each road here has a single trouble: two routes with six kinds make twelve.
  const troubles = [CHECK_PASSWORD, ORDER_PAY].flatMap((route) =>
    all.map((kind): [string, Trouble][] => [[route, kind]]),
  )
  test.each([
    ...troubles,
    [
      [ORDER_PAY, 'lost'],
      [QUOTE, 'lost'],
    ],
    [
      [ORDER_PAY, 'late'],
      [QUOTE, 'no data'],
    ],
    [
      [ORDER_PAY, 'lost'],
      [QUOTE, 'refused'],
    ],
  ] as [string, Trouble][][])('from the balance with %j %j', async (...road) => {
    const { insist, spent, isPaid, order } = counter(road)
    expect(await insist('balance')).toMatchObject({ end: 'paid', noticeId: expect.any(Number) })
    expect(isPaid()).toBe(true)
    expect(spent()).toBe(order.amounts.total)
  })

  test.each([ORDER_PAY, CHECK_PAY].flatMap((route) => all.map((kind) => [route, kind] as const)))(
    'by a provider with %s %s',
    async (...road) => {
      const { insist, spent, isPaid, payments } = counter([[...road]])
      const alipay = provider(honest)
      alipay.serve(payments)
      expect(await insist('Aliapp')).toMatchObject({ end: 'paid' })
      expect(isPaid()).toBe(true)
      // The provider's money does not come from the balance, so the ledger must be untouched.
      expect(spent()).toBe(0)
      expect(alipay.paid).toHaveLength(1)
    },
  )
})
