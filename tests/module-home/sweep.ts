import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pintuan/pages/pt_index/pt_index/goods_list': [
    { name: 'all' },
    { name: 'fruit', query: { pt_sub_cate_id: 211 } },
  ],
  '/flashsale/pages/fs_index/fs_index/goods_list': { query: { fs_sub_cate_id: 211 } },
  '/pages/shop/flash/flash': { leadsTo: '/pages/shop/flash/seckill' },
} satisfies SweepCases
