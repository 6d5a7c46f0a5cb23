/*
 * Answers one balance route: '0.00' for a user id, empty text without one.
 */
import type { Context } from '../../context'

export function walletRoutes({ mall }: Context): void {
  mall.on('app.user_seller_balance/user_seller_balance/total_balance', ({ user }) => {
    return { balance: user ? '0.00' : '' }
  })
}
