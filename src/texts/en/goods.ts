/*
 * English texts for goods: the details page, the picture for sharing, the list with its filters,
 * the search and the comments. Each of these has a group of its own, and `fixed` holds labels
 * outside those pages. A text is found by group and key together, so `page_title` or
 * `search_placeholder` can differ from one group to the next.
 */
import type zh from '../zh/goods'
import type { Translated } from '../translated'

/**
 * `full` and `reduce` are two halves of one sentence about a coupon, with an amount after each:
 * 100 and 10 give "Reach 100, save 10", so their spaces and the comma must stay. `get`, `is_get`
 * and `get_done` tell a coupon that can be claimed from one this person has and one that has run
 * out. `deliver_to` and `deliver_to_the` read alike in English but are separate keys, so a new
 * wording has to be made in both.
 */
const en: Translated<typeof zh> = {
  goods_detail: {
    page_title: 'Goods details',
    goods: 'Goods',
    // Short: it stands among the tabs of a narrow header.
    recommend: 'For you',
    detail: 'Details',
    discount: 'Discount',
    get_voucher: 'Get',
    full: 'Reach ',
    reduce: ', save ',
    can_use: '',
    no_limit: 'No threshold',
    get: 'Get',
    is_get: 'Claimed',
    get_done: 'All claimed',
    voucher: 'Coupon',
    spec: 'Specification',
    please_select_spec: 'Please select specification',
    deliver_to: 'Deliver to',
    has_quantity: 'In stock',
    empty_quantity: 'Out of stock',
    please_select_address: 'Please select address',
    deliver_to_the: 'Deliver to',
    chose_other_area: 'Select other areas',
    no_quantity_in_the_area: 'The area is currently out of stock',
    please_select_send_area: 'Please select the distribution area',
    comments: 'Comments',
    show_all_comments: 'View all comments',
    recommend_for_u: 'Recommended for you',
    image_text_detail: 'Goods details',
    no_description: 'No description',
    store: 'Store',
    customer_service: 'Service',
    cart: 'Cart',
    join_cart: 'Add to Cart',
    buy_now: 'Buy Now',
    login_first: 'Please log in first',
    collect_success: 'Added to your collection',
    collect_cancel_success: 'Removed from your collection',
  },
  goods_share: {
    page_title: 'Share goods',
    share_demo: 'Preview',
    share_tip: 'Do not share direct screenshots',
    share_btn: 'Share',
    save_img: 'Save',
    save_success: 'Saved',
    save_fail: 'The picture could not be saved. Please try again.',
  },
  goods_list: {
    page_title: 'Goods list',
    search_placeholder: 'Search goods',
    comprehensive: 'Comprehensive',
    sale_count: 'Sales',
    price: 'Price',
    choose: 'Filter',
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
    hot_search: 'Hot search',
    hide_search: 'Current popular searches have been hidden',
    no_goods: 'No data',
  },
  goods_comments: {
    page_title: 'Comments',
  },
  fixed: {
    energy_value: 'Energy: ',
    find: 'Find',
    search_placeholder: 'Enter a goods name',
    rating: 'Comment score',
    seller_reply: "Seller's reply:",
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    goods: typeof en
  }
}
