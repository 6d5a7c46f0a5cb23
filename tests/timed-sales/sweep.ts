/*
 * Lists the cases in which a sweep opens the timed-sale and group-buying pages. Goods pages get
 * one case per stage of a sale from fixed ids, while order and friend pages look up their ids in
 * the mall before they open.
 */
import type { MallApp } from '@mall/app'
import { LIN } from '../kit'
import type { SweepCases } from '../kit/sweep-cases'

const ordersOf = (module: string) =>
  (['unpaid', 'to receive'] as const).map((state) => ({
    name: state,
    // Throws if LIN has no order of this module in this state, so the seeded orders must cover
    // both.
    prepare: ({ subjects }: MallApp) => ({
      id: subjects.orders.ofUser(LIN).find((order) => order.module === module && order.state === state)!.id,
    }),
  }))

/**
 * { ended: 194 } becomes { name: 'ended', query: { id: 194 } }.
 */
const stages = (ids: Record<string, number>) =>
  Object.entries(ids).map(([name, id]) => ({ name, query: { id } }))

export default {
  '/seckill/pages/seckill_index/seckill_index/goods_detail': stages({
    selling: 181,
    upcoming: 186,
    ended: 194,
  }),
  '/flashsale/pages/fs_index/fs_index/goods_detail': stages({ selling: 841, upcoming: 843, ended: 845 }),
  '/seckill/pages/seckill_account/seckill_account/order_detail': ordersOf('seckill'),
  '/flashsale/pages/fs_account/fs_account/order_detail': ordersOf('flash_sale'),
  '/pintuan/pages/pt_account/pt_account/friend_orders': {
    async prepare(_, post) {
      const { data } = await post('app.pt_user_order/pt_order_info/my_purchase_order')
      return { uid: LIN, id_arr: `${data.data[0].id},${data.data[1].id}` }
    },
  },
} satisfies SweepCases
