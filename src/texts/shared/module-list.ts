/** The sort tabs and filters of a module's goods list. */
export const zhModuleList = {
  goods_list: '商品列表',
  comprehensive: '综合',
  sale_count: '销量',
  price: '价格',
  choose: '筛选',
  price_range: '价格区间',
  min_price: '最低价',
  max_price: '最高价',
  goods_type: '类型',
  cate: '分类',
  brand: '品牌',
  reset: '重选',
  ok: '确定',
}

/**
 * Having the type of the Chinese list, this one fails to compile when a key is added there alone.
 * Sections can take such a list whole or spread it and replace entries, so a changed wording
 * reaches each section that keeps it.
 */
export const enModuleList: typeof zhModuleList = {
  goods_list: 'Goods list',
  comprehensive: 'Comprehensive',
  sale_count: 'Sales',
  price: 'Price',
  choose: 'Filter',
  price_range: 'Price range',
  min_price: 'Minimum price',
  max_price: 'Maximum price',
  goods_type: 'Type',
  cate: 'Category',
  brand: 'Brand',
  reset: 'Reset',
  ok: 'OK',
}
