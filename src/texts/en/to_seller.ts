/*
 * Supplies the English texts for finding a store, looking at its goods and information, and
 * filling a cart. Many are finished texts, while others carry `:content`, which stays visible
 * unless the caller passes the text through `fill` with a value of that name. Groups do not share
 * entries: `closed` stands in both `seller_detail` and `cart` with different wording, and each
 * page reads its own.
 */
import type zh from '../zh/to_seller'
import type { Translated } from '../translated'

/**
 * In `cart`, `items` filled with 3 gives '3 items'; with 1 it would give '1 items', which is why
 * `one_item` stands beside it. `fill` replaces a `:content` once in each text, so a text that
 * needs two values needs two names. `credit_ratings` and `business_category` end with a space that
 * keeps a following value apart from the colon.
 */
const en: Translated<typeof zh> = {
  store_list: {
    page_title: 'Store list',
    placeholder: 'Takeout business, goods name',
    nodatatip: 'Sorry, the takeout store or goods you searched for could not be found',
    overall: 'Best match',
    popular: 'Popular',
    nearby: 'Nearby',
    pinned: 'Featured',
    unrated: 'Unrated',
    locating: 'Finding your position…',
    location_needed: 'To see stores near you, allow location access or search for your address',
    messages: 'Messages',
  },
  seller_detail: {
    search: 'Search store goods',
    search_goods: 'Search store goods (:content)',
    grade: 'Comment score',
    month_sales: 'Monthly sales :content',
    stock_out: 'Sold out',
    menu: 'Menu',
    get_voucher: 'Get',
    service: 'Service',
    closed: 'Closed for now. Your cart will be kept',
    no_takeout: 'This store does not deliver yet',
    credit_ratings: 'Credit ratings: ',
    business_category: 'Business category: ',
    collect_success: 'Added to your collection',
    collect_cancel_success: 'Removed from your collection',
    share_reward: 'Thanks for sharing. You earned :content point(s)',
    tel_null: 'Merchant phone number is empty',
  },
  cart: {
    items: ':content items',
    one_item: '1 item',
    vouchers: 'Coupon',
    closed: 'The store is closed',
    no_takeout: 'No delivery yet',
    checking: 'Checking your cart…',
    add_more: 'Add :content more to reach the minimum order',
    sold_out: 'Sold out. Please remove it',
    only_left: 'Only :content left. Please take fewer',
    not_for_sale: 'This is not for sale now. Please choose something else',
  },
  store_goods_search: {
    page_title: 'Search in store',
    search: 'Search',
    search_placeholder: 'Please enter goods name',
    history_title: 'Search history',
    search_tip: 'Sorry, the product you searched for could not be found',
  },
  store_info: {
    page_title: 'Store info',
    pj_title: 'Comments',
    store_title: 'Seller',
    quality_alliance: 'Quality alliance',
    month_sales: 'Monthly sales :content',
    store_introduce: 'About the store',
    freight_title: 'Delivery info',
    distance_error: 'Your position is unknown',
    distance: 'Distance',
    seller_title: 'Seller info',
    address: 'Address',
    tel: 'Seller tel',
    opentime: 'Business hours',
    channel: 'Category',
    comment_head: 'Overall rating',
    all: 'All',
    has_p: 'Has pictures',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_seller: typeof en
  }
}
