import type zh from '../zh/goods'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  goods_detail: {
    page_title: 'Goods details',
    goods: 'Goods',
    recommend: 'For you',
    detail: 'Details',
    discount: 'Discount',
    get_voucher: 'Get',
    full: 'Spend ',
    reduce: ', save ',
    can_use: '',
    no_limit: 'No minimum',
    get: 'Get',
    is_get: 'Claimed',
    get_done: 'All claimed',
    voucher: 'Coupons',
    spec: 'Options',
    please_select_spec: 'Choose options',
    deliver_to: 'Deliver to',
    has_quantity: 'In stock',
    empty_quantity: 'Out of stock',
    please_select_address: 'Choose an address',
    deliver_to_the: 'Deliver to',
    chose_other_area: 'Choose another area',
    no_quantity_in_the_area: 'Out of stock in this area',
    please_select_send_area: 'Please choose a delivery area',
    comments: 'Reviews',
    show_all_comments: 'All reviews',
    recommend_for_u: 'Recommended for you',
    image_text_detail: 'Goods details',
    no_description: 'No description yet',
    store: 'Store',
    customer_service: 'Service',
    cart: 'Cart',
    join_cart: 'Add to Cart',
    buy_now: 'Buy Now',
    login_first: 'Please sign in first',
    collect_success: 'Saved to favourites',
    collect_cancel_success: 'Removed from favourites',
  },
  goods_share: {
    page_title: 'Share goods',
    share_demo: 'Preview',
    share_tip: 'Please do not share a screenshot',
    share_btn: 'Share',
    save_img: 'Save',
    save_success: 'Saved',
  },
  goods_list: {
    page_title: 'Goods',
    search_placeholder: 'Search goods',
    comprehensive: 'Best match',
    sale_count: 'Sales',
    price: 'Price',
    choose: 'Filters',
    price_range: 'Price range',
    min_price: 'Minimum price',
    max_price: 'Maximum price',
    type: 'Type',
    goods: 'Goods',
    service: 'Service',
    virtual: 'Virtual',
    cate: 'Category',
    brand: 'Brand',
    reset: 'Reset',
    ok: 'OK',
  },
  goods_search: {
    page_title: 'Search Goods',
    search_goods: 'Search goods',
    search: 'Search',
    cancel: 'Cancel',
    history_search: 'Search history',
    hot_search: 'Popular searches',
    hide_search: 'Popular searches are hidden',
    no_goods: 'No data',
  },
  goods_comments: {
    page_title: 'Reviews',
  },
  fixed: {
    energy_value: 'Energy: ',
    find: 'Find',
    search_placeholder: 'Enter a goods name',
    rating: 'Rating',
    seller_reply: "Seller's reply:",
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    goods: typeof en
  }
}
