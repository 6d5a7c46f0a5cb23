import type zh from '../zh/live_my_home'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  my_home: {
    page_title: 'Anchor space',
    text_myShop: 'My shop',
    button_continueAdd: 'Add more',
    text_signaturn: 'Enter your signature',
    text_noGoods: 'You have not added any products yet',
    button_goAdd: 'Add products',
    text_myFans: 'My fans',
    text_noFans: 'You have no fans yet',
    text_myLive: 'My lives',
    text_noLive: 'You have not gone live yet',
    button_immediatelyLive: 'Start now',
    button_applyLive: 'Apply for a live',
  },
  my_store: {
    page_title: 'My shop',
    text_noGoods: 'No products yet',
    pop_delete_goods_title: 'Delete this product?',
    pop_delete_goods_content: 'You can add it again later',
    button_delete: 'Delete',
    button_add: 'Add products',
    text_distributionMarket: 'Referral products',
    text_merchantsSell: 'Regular products',
  },
  add_goods: {
    page_title: 'Add products',
    text_noGoods: 'No products',
    btn_complete: 'Done',
    button_detail: 'Details',
  },
  my_fans: {
    page_title: 'My fans',
    text_all: 'All',
    text_admin: 'Admins',
    text_blacklist: 'Blacklist',
    text_fans: 'Fans',
    counted_tab: '-+name+- (-+count+-)',
    counted_heading: '-+name+- (-+count+-)',
    text_search_fans: 'Search your fans',
    text_nobody: 'Nobody here',
    button_block: 'Block',
    button_remove: 'Remove',
    button_add: 'Add',
    button_liftBan: 'Unblock',
    pop_title_remove_friend_title: 'Block this user?',
    pop_title_remove_friend_content: 'A blocked user can never enter your live rooms',
    pop_title_remove_admin_title: 'Remove this admin?',
    pop_title_remove_admin_content: 'Admins moderate your live rooms',
    pop_title_fans_admin_title: 'Make this fan an admin?',
    pop_title_remove_blacklist_title: 'Unblock this user?',
    pop_title_remove_blacklist_conetnt: 'They can enter your live rooms again.',
  },
  my_live_list: {
    page_title: 'My lives',
    text_search_live: 'Search your lives',
    text_start_live: 'Starts -+time+-',
    text_noLive: 'No lives to show',
    button_immediatelyLive: 'Start now',
    button_delete: 'Delete',
    pop_delete_live_title: 'Delete this live room?',
    pop_delete_live_content: 'You would have to apply for it again',
    text_delete_success: 'Deleted',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_my_home: typeof en
  }
}
