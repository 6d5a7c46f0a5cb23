/*
 * Holds the English texts for a seller's page, the seller list and the goods list within a seller.
 * The two lists repeat filter labels such as 'Recommended' and 'Reset' in their own groups, so a
 * rewording has to be made in both.
 */
import type zh from '../zh/seller'
import type { Translated } from '../translated'

/**
 * An offer is put together from pieces: 'Spend ', 100, ', save ' and 20 read "Spend 100, save 20",
 * which is why the comma and spaces sit inside the strings. The collect_tip keys end in the new
 * state, 1 for saved and 0 for removed.
 */
const en: Translated<typeof zh> = {
  seller_detail: {
    discount: 'Offers',
    full: 'Spend ',
    reduce: ', save ',
    get_voucher: 'Get',
    get: 'Get',
    get_done: 'Claimed',
    can_use: '',
    no_limit: 'No minimum',
    voucher: 'Coupons',
    store_text_list: 'Stores',
    credit_ratings: 'Credit rating: ',
    business_category: 'Business category: ',
    store_more: 'More stores',
    collect_tip_1: 'Saved',
    collect_tip_0: 'Removed',
    sales: 'Sales',
    nomore: 'That is all in this category',
    moretxt: 'Tap to show more',
    goods_desc: 'Goods details',
    no_description: 'No description yet',
    toCash: 'Check out',
    cart: 'Cart',
    nogoods: 'Nothing chosen yet',
    initial_delivery_price: 'Minimum order :content',
    login_first: 'Please log in first',
  },
  seller_list: {
    page_title: 'Sellers',
    search_placeholder: 'Search for sellers',
    reset: 'Reset',
    ok: 'OK',
    choose: 'Filters',
    comprehensive: 'Recommended',
    sale_count: 'Sales',
    p_cate: 'Category',
    c_cate: 'Sub-category',
    initial_delivery: 'Minimum order',
    local_delivery: 'Local delivery',
  },
  seller_goods_list: {
    choose: 'Filters',
    comprehensive: 'Recommended',
    sale_count: 'Sales',
    price: 'Price',
    price_range: 'Price range',
    min_price: 'Minimum price',
    max_price: 'Maximum price',
    type: 'Type',
    goods: 'Goods',
    service: 'Service',
    virtual: 'Virtual',
    reset: 'Reset',
    ok: 'OK',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    seller: typeof en
  }
}
