import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pintuan/pages/pt_index/pt_index/goods_list': [
    { name: 'all' },
    { name: 'fruit', query: { pt_sub_cate_id: 211 } },
  ],
} satisfies SweepCases
