/*
 * Derives the service-goods texts from the ordinary goods texts by overlaying single keys.
 */
import goods from './goods'

export default {
  goods_detail: { ...goods.goods_detail, service_info: '服务说明' },
  list: { ...goods.goods_list, page_title: '服务商品', pt_cate: goods.goods_list.cate },
}
