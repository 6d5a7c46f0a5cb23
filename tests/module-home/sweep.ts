/*
 * Names the queries with which the sweep opens two goods lists, and where the web shop tab leads
 * when it may be empty.
 */
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pintuan/pages/pt_index/pt_index/goods_list': [
    { name: 'all' },
    { name: 'fruit', query: { pt_sub_cate_id: 211 } },
  ],
  '/flashsale/pages/fs_index/fs_index/goods_list': { query: { fs_sub_cate_id: 211 } },
  // Most malls have no web shop there.
  '/pages/shop/flash/flash': { leadsTo: '/pages/shop/flash/seckill', meant: ['empty'] },
  '/pages/shop/flash/seckill': { meant: ['empty'] },
} satisfies SweepCases
