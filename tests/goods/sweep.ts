/*
 * Maps each goods page's path to one case or a list of named ones; a case holds the query, and
 * only the guest's turns sign-in off, with an id of its own.
 */
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-other/pages/goods/goods_detail/goods_detail': [
    { name: 'for a member', query: { id: 101 } },
    { name: 'for a guest', query: { id: 121 }, signedIn: false },
  ],
  '/pages-other/pages/goods/goods_detail/goods_share': { query: { id: 101 } },
  '/pages-other/pages/goods/goods_comments/goods_comments': { query: { id: 101 } },
  '/pages-other/pages/goods/goods_list/goods_list': [
    { name: 'of a category', query: { type: 'goods', sub_cate_id: 211 } },
    { name: 'of words that need encoding', query: { keywords: 'a&b' } },
  ],
} satisfies SweepCases
