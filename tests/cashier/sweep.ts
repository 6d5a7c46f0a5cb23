/*
 * Prepares data for two pages by placing an order for LIN: the payment list gets the id of that
 * order, the result page the id of a payment, either accepted or merely opened from the order's
 * bills.
 */
import { placeOrder } from '@mall/commerce/seed'
import { LIN } from '../kit'
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-account/pages/orderpay/orderpay/payment_list': {
    prepare: ({ subjects }) => ({ id: placeOrder(subjects, LIN, [121]).id }),
  },
  '/pages-account/pages/orderpay/orderpay/order_done': [
    {
      name: 'paid',
      prepare: ({ subjects }) => ({
        id: subjects.payments.accept(LIN, [placeOrder(subjects, LIN, [121]).id]).id,
      }),
    },
    {
      name: 'not paid yet',
      prepare({ subjects }) {
        const bills = subjects.payments.bills(LIN, [placeOrder(subjects, LIN, [121]).id])
        return { id: subjects.payments.open(LIN, bills).id }
      },
    },
  ],
} satisfies SweepCases
