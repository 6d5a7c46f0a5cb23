/*
 * English texts for the pages where anchors manage their own space: the home with its shop, fans
 * and lives, then a group for each of the shop, adding goods, the fans and the list of lives. The
 * first group has short messages for what is still empty, and the later ones word the same case
 * for their own page. `text_noGoods` therefore reads differently in three groups.
 */
import type zh from '../zh/live_my_home'
import type { Translated } from '../translated'

/**
 * Values go where `-+name+-`, `-+count+-` and `-+time+-` stand, so the marks must stay whole when
 * a text is reworded: "Fans" and 12 give "Fans (12)". The `pop_` texts belong to dialogs. A title
 * asks the question and the matching content tells what follows from a yes; making a fan an
 * administrator has a title only. Blocking and lifting the block describe opposite effects on
 * entering the room, so they should be changed together.
 */
const en: Translated<typeof zh> = {
  my_home: {
    page_title: 'Anchor space',
    text_myShop: 'My shop',
    button_continueAdd: 'Continue adding',
    text_signaturn: 'Please enter your signature',
    text_noGoods: 'You have not added any products',
    button_goAdd: 'Go add',
    text_myFans: 'My fans',
    text_noFans: "You currently don't have any fans",
    text_myLive: 'My live',
    text_noLive: 'You have not initiated a live broadcast',
    button_immediatelyLive: 'Start now',
    button_applyLive: 'Apply for live broadcast',
  },
  my_store: {
    page_title: 'My shop',
    text_noGoods: 'Nothing here yet',
    pop_delete_goods_title: 'Delete this product?',
    pop_delete_goods_content: 'Can be added again from the shelf after deletion',
    button_delete: 'Delete',
    button_add: 'Add goods',
    text_distributionMarket: 'Referral goods',
    text_merchantsSell: 'General merchandise',
  },
  add_goods: {
    page_title: 'Add goods',
    text_noGoods: 'No products',
    btn_complete: 'Complete',
    button_detail: 'Details',
  },
  my_fans: {
    page_title: 'My fans',
    text_all: 'All',
    text_admin: 'Administrator',
    text_blacklist: 'Blacklist',
    text_fans: 'Fans',
    counted_tab: '-+name+- (-+count+-)',
    counted_heading: '-+name+- (-+count+-)',
    text_search_fans: 'Please enter the fans you want to find',
    text_nobody: 'No data',
    button_block: 'Block',
    button_remove: 'Remove',
    button_add: 'Add',
    button_liftBan: 'Lift the ban',
    pop_title_remove_friend_title: 'Block this friend?',
    pop_title_remove_friend_content: 'Blocked friends can never enter the live room',
    pop_title_remove_admin_title: 'Remove this administrator?',
    pop_title_remove_admin_content: 'Administrators can dominate the live broadcast room',
    pop_title_fans_admin_title: 'Make this fan an administrator?',
    pop_title_remove_blacklist_title: 'Take this friend off the blacklist?',
    pop_title_remove_blacklist_conetnt: 'Afterwards this friend can enter the live room again.',
  },
  my_live_list: {
    page_title: 'My live',
    text_search_live: 'Search your lives',
    text_start_live: 'Start broadcast : -+time+-',
    text_noLive: 'No lives to show',
    button_immediatelyLive: 'Start now',
    button_delete: 'Delete',
    pop_delete_live_title: 'Delete this live room?',
    pop_delete_live_content: 'A deleted live room has to be applied for again',
    text_delete_success: 'Successfully deleted',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_my_home: typeof en
  }
}
