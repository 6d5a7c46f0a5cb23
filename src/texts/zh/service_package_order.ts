/*
 * Layers package wording over the service-order texts; the spreads come first so that later keys
 * win.
 */
import service_order from './service_order'

export default {
  order_confirm: { ...service_order.order_confirm, package_include_goods: '套餐中包含的商品' },
  order_list: { ...service_order.order_list, page_title: '套餐订单' },
  order_detail: { ...service_order.order_detail, package_include_goods: '套餐中包含的商品' },
}
