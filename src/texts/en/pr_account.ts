import type zh from '../zh/pr_account'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  info: {
    page_title: 'Promoter centre',
    balance: 'Available commission',
    unbalance: 'Unsettled',
    frozen_balance: 'Frozen',
    bonus_total: 'Total earned',
    sales_total: 'Total sales',
    introduction: 'Benefits',
    withdraw_btn: 'Withdraw',
    invite_num: 'Invitations',
    team_num: 'Team size',
    invite_code: 'Invite code',
    my_friends: 'My friends',
    share_orders: 'Promotion orders',
    bonus_details: 'Income details',
    my_shop: 'My shop',
    share_goods: 'Share goods',
    earn_bonus: 'Earn commission',
    ordinary_prorate_user: 'Promoter',
    today_bonus: 'Earned today',
    month_bonus: 'Earned this month',
    today_sales: 'Sales today',
    month_sales: 'Sales this month',
    stat_title: 'Statistics',
  },
  profile: {
    page_title: 'Become a promoter',
    name: 'Name',
    name_placeholder: 'Enter your name',
    contact_mobile: 'Mobile',
    contact_mobile_placeholder: 'Enter your mobile number',
    verify_code: 'Code',
    verify_code_placeholder: 'Enter the SMS code',
    area: 'Area',
    area_title: 'Choose an area',
    area_placeholder: 'Select your area',
    map: 'Map',
    detail_address: 'Address',
    detail_address_placeholder: 'Enter street and house number',
    invite_code: 'Invite code',
    invite_code_placeholder: 'Invite code, if you have one',
    go_application: 'Apply now',
    in_application: 'Under review',
    in_application_tip: 'Your application is being reviewed',
    apply_again: 'Apply again',
    refuse_reason: 'Reason for refusal: ',
  },
  friends_list: {
    page_title: 'My friends',
    all: 'All',
    normal_user: 'Promoter',
    total_balance: 'Total earned',
    mobile: 'Mobile',
  },
  my_shop: {
    page_title: 'My shop',
    shop_name: 'Shop name',
    shop_msg: "'s Shop",
    click_edit: 'Tap to edit',
    share_demo: 'Poster preview',
    share_tip: "Please don't share a screenshot of this preview",
    share_btn: 'Share now',
    save_btn: 'Save poster',
    save_success: 'Poster saved',
    save_fail: 'The poster could not be saved. Please try again',
  },
  introduction: {
    page_title: 'Levels and benefits',
    level_condition: 'How to qualify',
    bonus_detail: 'Rewards',
  },
  bonus: {
    page_title: 'My commission',
    balance: 'Balance',
    to_withdraw: 'Withdraw',
    withdraw_log: 'Withdrawal records',
    bonus_log: 'Income details',
  },
  bonus_log: {
    page_title: 'Income details',
  },
  bonus_detail: {
    page_title: 'Income entry',
    amount: 'Amount',
    type: 'Type',
    time: 'Time',
  },
  do_withdraw: {
    page_title: 'Withdraw',
    balance: 'Current commission balance',
    input_amount: 'Enter the amount to withdraw',
    between: 'The withdrawal amount range is :content1-:content2',
    lgbalance: 'That is more than you have',
    tobank_null: 'Please choose the bank card to withdraw to',
    code: 'Verification code',
  },
  withdraw_log: {
    page_title: 'Withdrawal records',
  },
  withdraw_detail: {
    page_title: 'Withdrawal details',
    amount: 'Withdrawal amount',
    time: 'Requested',
    to: 'Withdrawal to',
    reply: "Platform's reply",
    noreply: "The platform hasn't replied yet",
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    pr_account: typeof en
  }
}
