import { zhModuleList } from '../shared/module-list'

export default {
  index: { page_title: '拼团', goodsTitle: '推荐商品', pt_num: '人已拼团' },
  goods_list: { ...zhModuleList, cate: '拼团分类', pt_num: '人已拼团' },
}
