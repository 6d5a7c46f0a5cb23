/*
 * Lists the page states of transfers and recharge orders for the sweep, and looks up the order ids
 * at run time because they are not fixed.
 */
import { pointsMall } from '@mall/modules'
import { coins } from '@mall/modules/points-mall/recharges'
import { LIN } from '@mall/people/seed'
import type { SweepCase, SweepCases } from '../kit/sweep-cases'

const recharge = (name: string): SweepCase => ({
  name,
  prepare({ subjects }) {
    const { recharges } = subjects.use(pointsMall)
    // Opening an order makes sure that an unpaid one exists. Paid and closed orders have to be in
    // the mall already, or the lookup below fails.
    recharges.open(LIN, 500, coins[0]!)
    return { id: [...recharges.all.values()].find(({ state }) => state === name)!.id }
  },
})

export default {
  '/score/pages/score_account/transfer/transfer': [
    { name: 'open store', query: { store_id: 501 } },
    { name: 'closed store', query: { store_id: 507 }, meant: ['empty'] },
  ],
  '/score/pages/score_account/score_recharge/order_detail': ['unpaid', 'paid', 'closed'].map(recharge),
} satisfies SweepCases
