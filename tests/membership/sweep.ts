/*
 * Gives the query with which the sweep opens one order payment page.
 */
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-other/pages/vip/orderpay/about_us': { query: { id: 3 } },
} satisfies SweepCases
