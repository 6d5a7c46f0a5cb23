/*
 * Plays an impatient shopper from the home page to the receipt and compares what the mall has
 * booked with what was on screen. `ways` holds a small step for each page on the road, and `until`
 * runs the step of the current page again and again, so a step must bear repeating and may find
 * its button missing. `agreed`, noted on the confirmation, links the pages: the cashier's button
 * is looked up by it, and the orders and the receipt are checked against it.
 */
import { expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { fakePhone, LIN, open, type Trouble, until } from '../kit'
// What is fetched here need not be waited for later.
import '@/packages/pages/cart/cart/cart.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/order_confirm.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/payment_list.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/order_done.vue'

const CONFIRM = 'pages-account/pages/orderpay/orderpay/order_confirm'
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
const ORDERS = 'pages-account/pages/user_order/order_info/order_list'
const RESULT = 'pages-account/pages/orderpay/orderpay/order_done'

const GOODS = ['海南贵妃芒 净重 5 斤 现摘现发', '城市通勤双肩包 防泼水']
const BALANCE = '余额支付'
const ALIPAY = '支付宝'

/**
 * From the cart to the receipt, with goods of two sellers, a voucher, points and a red packet. The shopper is
 * impatient: taps whatever leads on, twice, again and again.
 */
test.each<[method: string, route: string, trouble: Trouble, mall: 'sample' | 'foreign']>([
  [BALANCE, 'each', 150, 'sample'],
  [BALANCE, 'each', 150, 'foreign'],
  [BALANCE, 'each', 'refused', 'sample'],
  [BALANCE, 'each', 'lost', 'sample'],
  [BALANCE, 'each', 'down', 'sample'],
  [BALANCE, 'app.user/consignee/consignee_list', 'refused', 'sample'],
  [ALIPAY, 'each', 150, 'sample'],
  [ALIPAY, 'each', 'refused', 'sample'],
  [ALIPAY, 'each', 'lost', 'sample'],
  [ALIPAY, 'each', 'down', 'sample'],
])(
  'one purchase by %s is one order and one charge, with %s reply %s, from a %s mall',
  async (method, route, trouble, mall) => {
    let shop!: MallApp
    const app = await open('/pages/index/home/home', {
      signedIn: true,
      foreign: mall === 'foreign',
      mall: (fresh) => (shop = fresh),
    })
    const { orders, ledger, payments } = shop.subjects
    // Orders that LIN already has are set aside, so the checks below see those of this purchase.
    const former = new Set(orders.ofUser(LIN))
    const balance = ledger.amount(LIN, 'balance')
    let charges = 0
    // Settles the payment in the mall at once, and counts how often the phone was asked to pay.
    const request = async (_: string, sn: unknown) => {
      charges++
      payments.settle(String(sn), 'ok')
      return { ok: true as const, message: 'requestPayment:ok' }
    }
    fakePhone({ payment: { request } })
    app.trouble(route, trouble)

    const all = (selector: string) => [...app.root.querySelectorAll<HTMLElement>(selector)]
    const twice = (element?: HTMLElement) => {
      element?.click()
      element?.click()
    }
    /** The price on screen when the shopper agreed to it. */
    let agreed: string | null | undefined
    const ways: Record<string, () => void> = {
      'pages/cart/cart/cart'() {
        const boxes = all('.cart li [role=checkbox]').filter((box) => GOODS.includes(box.ariaLabel!))
        // A click toggles, so a box that is ticked already is left alone. The button with (2)
        // turns up once both are ticked.
        for (const box of boxes) if (box.ariaChecked === 'false') box.click()
        twice(app.find('去结算 (2)'))
      },
      [CONFIRM]() {
        const pay = app.find('去付款')
        // While the button is busy the price may still change, so it is noted when the button is
        // ready, just before the tap.
        if (pay?.ariaBusy === 'false') agreed = all('.checkout footer .now')[0]?.textContent
        twice(pay)
      },
      [ORDERS]() {
        // Without a new order there is nothing to pay here, so the shopper goes back to try again.
        if (orders.ofUser(LIN).length === former.size) return twice(app.find('返回'))
        // The reply to the order was lost; the two new orders are the first in the list.
        const boxes = all('.order-card [role=checkbox]').slice(0, 2)
        const unticked = boxes.find((box) => box.ariaChecked === 'false')
        if (unticked) unticked.click()
        else if (boxes.length) twice(app.find('合并支付'))
      },
      [CASHIER]() {
        const row = app.find(method)?.closest('button')
        if (row?.ariaPressed === 'false') row.click()
        twice(app.find(`确认支付 ${agreed}`))
        // Where no keypad is on screen the clicks find no key, and a later pass types the digits
        // again.
        for (const digit of '135790')
          all('.keys button')
            .find((key) => key.textContent === digit)
            ?.click()
      },
      [RESULT]: () => undefined,
    }
    await until(() => {
      const page = app.page()!
      if (page === RESULT && all('.result-card').length) return true
      twice(app.find('重试'))
      if (ways[page]) ways[page]()
      else twice(app.find(page.startsWith('pages/') ? '购物车' : '返回'))
      return false
    }, 25_000)

    const made = orders.ofUser(LIN).filter((order) => !former.has(order))
    const total = made.reduce((sum, order) => sum + order.amounts.total, 0)
    expect(made.map((order) => order.state)).toEqual(['to ship', 'to ship'])
    expect(made.every((order) => order.amounts.points > 0)).toBe(true)
    expect(made.some((order) => order.amounts.vouchers > 0)).toBe(true)
    expect(agreed).toBe(`¥${(total / 100).toFixed(2)}`)
    expect(all('.result-card')[0]!.textContent).toContain(`支付成功${agreed}`)
    const taken = balance - ledger.amount(LIN, 'balance')
    // By Alipay the balance stays as it was and the phone is asked once; by balance the whole
    // total leaves it and the phone is not asked.
    expect([taken, charges]).toEqual(method === ALIPAY ? [0, 1] : [total, 0])
    // The other troubles may force a request to be sent again. Here the filtered list must equal
    // `once`, so these requests went out one time each, in this order.
    if (trouble === 150) {
      const once = ['app.order/cart/set_cart_status', 'app.order/order/create', 'app.order/order/order_pay']
      expect(app.asked.map((one) => one.route).filter((one) => once.includes(one))).toEqual(once)
    }
  },
  40_000,
)
