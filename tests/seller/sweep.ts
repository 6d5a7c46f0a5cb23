/*
 * Lists the seller pages for the sweep, and fills the cart through the mall's own route before the
 * page of seller 12 is opened.
 */
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-other/pages/seller/seller_detail/seller_detail': [
    {
      name: 'with a filled cart',
      query: { id: 12 },
      prepare: async (_, post) => {
        await post('app.order/cart/add_item', { goods_id: 116, num: 2, cart_form: 'seller_cart' })
      },
    },
    { name: 'without vouchers and stores', query: { id: 16 } },
  ],
  '/pages-other/pages/seller/seller_goods/seller_goods_list': { query: { seller_id: 11 } },
} satisfies SweepCases
