/*
 * Chinese texts for group buying goods.
 */
import { zhModuleList } from '../shared/module-list'

/**
 * `cate` stands after the spread and so replaces the shared '分类' with '拼团分类'; before it, it would
 * be lost.
 */
export default {
  goods_detail: {
    success_num: '人成团',
    total_group_tip: '人正在拼单, 可直接参与',
    view_all: '查看全部',
    on_group: '正在拼团',
    only_show_ten_group: '仅显示10个正在拼单的人',
    buy_single: '单独购买',
    pt_start: '发起拼单',
    join_group: '参与拼单',
  },
  index: { page_title: '拼团', goodsTitle: '推荐商品', pt_num: '人已拼团' },
  goods_list: { ...zhModuleList, cate: '拼团分类', pt_num: '人已拼团' },
}
