import type zh from '../zh/service_goods'
import type { Translated } from '../translated'
import goods from './goods'

const en: Translated<typeof zh> = {
  goods_detail: {
    ...goods.goods_detail,
    comments: 'Comments',
    recommend: 'Recommend',
    detail: 'Detail',
    get_voucher: 'Vouchers',
    no_limit: 'No limit',
    is_get: 'Is get',
    voucher: 'Voucher',
    service_info: 'Service info',
    show_all_comments: 'View all comments',
    recommend_for_u: 'Recommend for you',
    image_text_detail: 'Image text detail',
    no_description: 'No description',
    customer_service: 'Customer service',
    buy_now: 'Buy now',
    collect_success: 'Collect success',
    collect_cancel_success: 'Collect cancel success',
    login_first: 'Login first',
  },
  list: {
    ...goods.goods_list,
    page_title: 'Service goods',
    comprehensive: 'Comprehensive',
    sale_count: 'Sale count',
    choose: 'Choose',
    min_price: 'Min price',
    max_price: 'Max price',
    pt_cate: 'Cate',
    ok: 'Ok',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_goods: typeof en
  }
}
