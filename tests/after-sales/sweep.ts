import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-account/pages/user_order/order_handle/coupon': { meant: ['empty'] },
} satisfies SweepCases
