/*
 * Lists the takeout pages a sweep opens, keyed by page path, each with a single case or a list of
 * named ones. A case gives what the page starts from: its query, stored values, whether the
 * visitor is signed in, and a prepare step that runs against the shop beforehand.
 */
import type { SweepCases } from '../kit/sweep-cases'
import { position } from './position'

export default {
  '/takeout/pages/to_seller/store_list/store_list': [
    { name: 'all', prepare: () => void position(true) },
    { name: 'no position', meant: ['empty'] },
    { name: 'channel', query: { channel_id: 801 }, prepare: () => void position(true) },
  ],
  '/takeout/pages/to_seller/seller_detail/seller_detail': [
    {
      name: 'filled cart',
      query: { id: 41, store_id: 411, goods_id: 410012 },
      // Adds goods 410007 to the cart beforehand, so that the page opens with something in it;
      // void drops the reply.
      prepare: async (_shop, post) =>
        void (await post('app.to_order/to_cart/add_item', { goods_id: 410007, spec: 't410007-1' })),
    },
    { name: 'closed', query: { id: 52 }, signedIn: false },
  ],
  '/takeout/pages/to_seller/seller_detail/store_goods_search': {
    query: { seller_id: 41, store_id: 411 },
    stored: { HistroyStoreWords: [{ title: 'tea' }] },
  },
  '/takeout/pages/to_seller/seller_detail/store_info': [
    { name: 'facts', query: { seller_id: 41, store_id: 411 } },
    { name: 'reviews', query: { seller_id: 41, store_id: 411, type: 0 } },
  ],
  '/takeout/pages/to_goods/goods_detail/goods_detail': { query: { id: 410003, store_id: 411 } },
} satisfies SweepCases
