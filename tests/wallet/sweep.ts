/*
 * Gives the sweep the queries and prepared ids with which it opens the wallet's pages, one named
 * case for each state of a page.
 */
import type { MallApp } from '@mall/app'
import wallet from '@mall/modules/wallet'
import { LIN } from '../kit'
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-account/pages/account/user_seller_balance/user_seller_balance_detail': { query: { seller_id: 12 } },
  '/pages-account/pages/depot/depot/depot_operation': [
    { name: 'account' },
    { name: 'seller', query: { seller_id: 12 } },
  ],
  '/pages-account/pages/account/bankcard/bankcard_detail': [
    { name: 'new' },
    { name: 'edit', prepare: ({ subjects }: MallApp) => ({ id: subjects.use(wallet).cards.of(LIN)[0]!.id }) },
  ],
  '/pages-account/pages/withdraw/withdraw/withdraw_detail': {
    // The id comes from the mall's own data, which must already hold a withdrawal, or it is
    // undefined.
    prepare: ({ subjects }) => ({ id: [...subjects.use(wallet).withdrawals.all.keys()][0] }),
  },
} satisfies SweepCases
