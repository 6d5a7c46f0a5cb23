/*
 * Gives the page sweep its cases for the store pages, including an unknown seller and an unknown
 * store, where the empty or failed state is the intended result.
 */
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-other/pages/seller/store_list/store_list': [
    { name: 'filled', query: { seller_id: 11 } },
    { name: 'empty', query: { seller_id: 999 }, meant: ['empty'] },
  ],
  '/pages-other/pages/seller/store_detail/store_detail': [
    { name: 'open', query: { store_id: 501 } },
    { name: 'unknown', query: { store_id: 1 }, meant: ['failed'], refused: ['app.seller/seller_store/data'] },
  ],
  '/pages-other/pages/seller/store_detail/store_qrcode': { query: { id: 501 } },
} satisfies SweepCases
