/*
 * Derives the package texts from the service-goods texts, overlaying a label and a title.
 */
import service_goods from './service_goods'

export default {
  goods_detail: { ...service_goods.goods_detail, include_service_goods: '套餐中包含的商品' },
  list: { ...service_goods.list, page_title: '套餐商品' },
}
