/**
 * Chinese wording of a goods page; month_sales takes its number at :content.
 */
export default {
  goods_detail: {
    page_title: '商品详情',
    month_sales: '月售： :content份',
    image_text_detail: '图文详情',
    no_description: '暂无详情描述',
    stock_out: '已售完',
    customer_service: '客服',
  },
}
