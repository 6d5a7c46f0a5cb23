import type zh from '../zh/to_seller'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  store_list: {
    page_title: 'Takeout stores',
    placeholder: 'Search stores and dishes',
    nodatatip: 'No store or dish matches. Try other words or filters',
    overall: 'Best match',
    popular: 'Popular',
    nearby: 'Nearby',
    pinned: 'Featured',
    unrated: 'Not rated yet',
    locating: 'Finding your position…',
    location_needed: 'To see stores near you, allow location access or search for your address',
    messages: 'Messages',
  },
  seller_detail: {
    search: 'Search the menu',
    search_goods: 'Search the menu (:content)',
    grade: 'Rated',
    month_sales: ':content sold a month',
    stock_out: 'Sold out',
    menu: 'Menu',
    get_voucher: 'Get',
    service: 'Customer service',
    closed: 'Closed for now. Your cart will be kept',
    no_takeout: 'This store does not deliver yet',
    other_stores: 'Other stores',
    credit_ratings: 'Credit rating: ',
    business_category: 'Category: ',
    collect_success: 'Saved to your favourites',
    collect_cancel_success: 'Removed from your favourites',
    share_reward: 'Thanks for sharing. You earned :content point(s)',
    tel_null: 'This store has no phone number',
  },
  cart: {
    items: ':content items',
    one_item: '1 item',
    vouchers: 'Vouchers',
    closed: 'The store is closed',
    no_takeout: 'No delivery yet',
    add_more: 'Add :content more to reach the minimum order',
    sold_out: 'Sold out. Please remove it',
    only_left: 'Only :content left. Please take fewer',
    not_for_sale: 'This is not for sale now. Please choose something else',
  },
  store_goods_search: {
    page_title: 'Search the menu',
    search: 'Search',
    search_placeholder: 'Name of a dish',
    history_title: 'Recent searches',
    search_tip: 'Nothing on this menu matches',
  },
  store_info: {
    page_title: 'About the store',
    pj_title: 'Reviews',
    store_title: 'Store',
    quality_alliance: 'Quality alliance',
    month_sales: ':content orders a month',
    store_introduce: 'About us',
    freight_title: 'Delivery',
    distance_error: 'Your position is unknown',
    distance: 'Distance',
    seller_title: 'Store details',
    address: 'Address',
    tel: 'Phone',
    opentime: 'Opening hours',
    channel: 'Category',
    comment_head: 'Overall rating',
    all: 'All',
    has_p: 'With photos',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_seller: typeof en
  }
}
