/*
 * Names two states of the cart page for the sweep.
 */
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages/cart/cart/cart': [
    { name: 'filled' },
    { name: 'of a guest', signedIn: false, meant: ['empty'], refused: ['app.order/cart/cart_list'] },
  ],
} satisfies SweepCases
