/*
 * Holds the English texts for promoters: the account overview, the application to become one,
 * friends, the shop poster, commission and withdrawals. Each screen has its own group, and the
 * same key can read differently from group to group. For example, balance is 'Available' in info,
 * 'Balance' in bonus and 'Current commission balance' in do_withdraw, so a text has to be looked
 * up by group and key together.
 */
import type zh from '../zh/pr_account'
import type { Translated } from '../translated'

/**
 * The range message holds two placeholders, so limits of 10 and 500 give "The withdrawal amount
 * range is 10-500". Both begin with :content, which means that replacing a bare :content would hit
 * each of them and leave the digits 1 and 2 behind. The shop_msg text opens with its apostrophe so
 * that it can follow a name directly.
 */
const en: Translated<typeof zh> = {
  info: {
    page_title: 'Promoter center',
    balance: 'Available',
    unbalance: 'Unsettled',
    frozen_balance: 'Frozen',
    bonus_total: 'Accumulated',
    sales_total: 'Total sales',
    introduction: 'Description',
    withdraw_btn: 'Withdraw',
    invite_num: 'Invitations',
    team_num: 'Team size',
    invite_code: 'Invite code',
    my_friends: 'My friends',
    share_orders: 'Promotion orders',
    bonus_details: 'Income details',
    my_shop: 'My Shop',
    share_goods: 'Share goods',
    earn_bonus: 'Earn commission',
    ordinary_prorate_user: 'General promoter',
    today_bonus: 'Commission today',
    month_bonus: 'Commission this month',
    today_sales: 'Sales today',
    month_sales: 'Sales this month',
    stat_title: 'Data Statistics',
  },
  profile: {
    page_title: 'Become a promoter',
    name: 'Name',
    name_placeholder: 'Your name',
    contact_mobile: 'Mobile',
    contact_mobile_placeholder: 'Your mobile',
    verify_code: 'Code',
    verify_code_placeholder: 'Enter the code',
    area: 'Area',
    area_title: 'Choose an area',
    area_placeholder: 'Select area',
    map: 'Map',
    detail_address: 'Address',
    detail_address_placeholder: 'Enter street and house number',
    invite_code: 'Invite code',
    invite_code_placeholder: 'Enter the invite code',
    go_application: 'Apply now',
    in_application: 'In review',
    in_application_tip: 'Your application is being reviewed',
    apply_again: 'Apply again',
    refuse_reason: 'Reason for refusal: ',
  },
  friends_list: {
    page_title: 'My Friends',
    all: 'All',
    normal_user: 'General promoter',
    total_balance: 'Accumulated Commission',
    mobile: 'Mobile',
  },
  my_shop: {
    page_title: 'My Shop',
    shop_name: 'Shop Name',
    shop_msg: "'s Shop",
    click_edit: 'Tap to edit',
    share_demo: 'Poster preview',
    share_tip: "Please don't share a screenshot of this preview",
    share_btn: 'Share now',
  },
  introduction: {
    page_title: 'Description of rights',
    level_condition: 'Level requirements',
    bonus_detail: 'Award rules',
  },
  bonus: {
    page_title: 'My commission',
    balance: 'Balance',
    to_withdraw: 'Application for withdrawal',
    withdraw_log: 'Withdrawal record',
    bonus_log: 'Income details',
  },
  bonus_log: {
    page_title: 'Income details',
  },
  bonus_detail: {
    page_title: 'Income details',
    amount: 'Amount',
    type: 'Type',
    time: 'Time',
  },
  do_withdraw: {
    page_title: 'Application for withdrawal',
    balance: 'Current commission balance',
    input_amount: 'Please enter the amount of cash withdrawal',
    between: 'The withdrawal amount range is :content1-:content2',
    lgbalance: 'That is more than you have',
    tobank_null: 'Please choose the bank card to withdraw to',
    code: 'Verification code',
  },
  withdraw_log: {
    page_title: 'Withdrawal record',
  },
  withdraw_detail: {
    page_title: 'Withdrawal details',
    amount: 'Withdrawal amount',
    time: 'Withdrawal time',
    to: 'Withdrawal to',
    reply: 'Platform reply',
    noreply: "Platform hasn't responded yet",
  },
}

export default en

declare module '@/texts' {
  // TypeScript merges this declaration with the other Texts declarations for the same module. The
  // property name must not be reused with a different type, or the merge fails to compile.
  interface Texts {
    pr_account: typeof en
  }
}
