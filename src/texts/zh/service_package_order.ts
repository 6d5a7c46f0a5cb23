import service_order from './service_order'

export default {
  order_confirm: { ...service_order.order_confirm, package_include_goods: '套餐中包含的商品' },
}
