/*
 * Gives each group-buying page the orders to open it with, each id being looked up in the case's
 * own mall. The shared detail page takes the same three cases as the share page, but as a guest.
 */
import type { SweepCase, SweepCases } from '../kit/sweep-cases'
import { BEAR, CAMERA, LEMONS, orderOf, SOCKS } from './fixtures'

const order = (name: string, goods: number): SweepCase => ({
  name,
  prepare: (shop) => ({ id: orderOf(shop, goods).id }),
})
const groups = [order('forming', LEMONS), order('full', BEAR), order('failed', CAMERA)]

export default {
  '/pintuan/pages/pt_index/pt_index/goods_detail': { query: { id: LEMONS } },
  '/pintuan/pages/pt_account/pt_account/order_detail': [order('unpaid', SOCKS), order('forming', LEMONS)],
  '/pintuan/pages/pt_account/pt_account/order_share': groups,
  '/pintuan/pages/pt_account/pt_account/order_share_detail': groups.map((one) => ({
    ...one,
    signedIn: false,
  })),
} satisfies SweepCases
