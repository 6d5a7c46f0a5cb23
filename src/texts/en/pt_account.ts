/*
 * Provides the English texts for group-buying orders, the share pages with their countdown, and
 * the pages where purchases are shown to friends. The order list and order detail groups start as
 * copies of the user_order texts and then overwrite what differs, so the rest of their wording
 * follows that table.
 */
import type zh from '../zh/pt_account'
import type { Translated } from '../translated'
import shop from './user_order'

/**
 * States 2 to 5 are written out for goods, virtual and service alike with the same four labels, so
 * a change to one set belongs in all three. They must stay below the spread, or a key of the same
 * name in shop.order_list would win. Placeholders here are written -+name+-: with num as 2, tips
 * reads "2 more to make it, invite your friends!". The countdown has three lengths, from "1d 2h 3m
 * 4s" down to "3m 4s", dropping days first and then hours.
 */
const en: Translated<typeof zh> = {
  order_list: {
    ...shop.order_list,
    nav_list_state_goods_2: 'Pending share',
    nav_list_state_goods_3: 'Group complete',
    nav_list_state_goods_4: 'Refund in progress',
    nav_list_state_goods_5: 'Refunded',
    nav_list_state_virtual_2: 'Pending share',
    nav_list_state_virtual_3: 'Group complete',
    nav_list_state_virtual_4: 'Refund in progress',
    nav_list_state_virtual_5: 'Refunded',
    nav_list_state_service_2: 'Pending share',
    nav_list_state_service_3: 'Group complete',
    nav_list_state_service_4: 'Refund in progress',
    nav_list_state_service_5: 'Refunded',
  },
  order_detail: {
    ...shop.order_detail,
    page_title: 'Order details',
    order_price: 'Order price',
    contact_seller: 'Contact seller',
    make_a_phone_call: 'Call',
    seller_mobile_err: 'Abnormal phone, please contact the platform customer service',
  },
  order_share: {
    page_title1: 'Grouping',
    page_title2: 'Group success',
    page_title3: 'Group failure',
    tips: '-+num+- more to make it, invite your friends!',
    people_unit: '',
    invite: 'Invite Friends',
    go_home: 'Go to home page',
    countDowmTit: 'Group time',
    remaining: 'Remaining ',
    setTimeout: '-+day+-d -+hour+-h -+min+-m -+second+-s',
    setTimeout2: '-+hour+-h -+min+-m -+second+-s',
    setTimeout3: '-+min+-m -+second+-s',
    listTit1: 'Order details',
    listTit2: 'Group rules',
    rule: 'Buy with friends · Sent when the group is full · Refunded if it is not',
    foot_desc: ' · started a group',
    pt_num: 'joined',
    recommend: 'Recommended for you',
  },
  order_share_detail: {
    page_title1: 'Grouping',
    page_title2: 'Group success',
    page_title3: 'Group failure',
    openAppTxt1: 'More surprises, less money',
    openAppTxt2: 'Go to the APP to check',
    goods_text: 'joined',
    tips: 'They just made it. Go join them',
    tips2: 'The group is full',
    tips3: 'The group failed',
    btn1: 'Join group',
    btn2: 'Start a group',
    pt_title: 'These people are waiting',
    recommend: 'Recommended for you',
  },
  my_orders: {
    page_title: 'Share my purchase',
    all_selected: 'Check all',
    share_now: 'Share now',
    selected_frist: 'Please choose what to share first',
    share_success: 'Shared',
    has_purchase_goods: ' recommends',
    share_brief: 'I bought these, liked them, and thought you might too',
    pt_num: ' joined',
  },
  friend_orders: {
    page_title: 'Bought by a friend',
    purchase_goods: ' recommends',
    pt_num: 'joined',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    pt_account: typeof en
  }
}
