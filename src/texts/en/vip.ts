/*
 * Supplies the English texts for buying or renewing a membership and for the records of purchases.
 */
import type zh from '../zh/vip'
import type { Translated } from '../translated'

/**
 * The spaces inside the quotes matter: 'Valid ', 30 and ' days' join to 'Valid 30 days'. For a
 * single day `one_day` takes the place of `day` and gives 'Valid 1 day'.
 */
const en: Translated<typeof zh> = {
  vip_order_confirm: {
    page_title: 'Membership',
    tip: 'You are not a VIP member yet',
    tip_use_time: 'Expiration time of VIP members: ',
    tip_time: 'Your VIP membership has expired',
    my_profit: 'My earnings',
    valid: 'Valid ',
    day: ' days',
    one_day: ' day',
    instructions: 'Instructions for use',
    msg_list: 'Recharge details',
    invite_num: 'Number of invitees',
    tel: 'Customer service phone',
    seller: 'Mall home',
    seller_tip: 'Go shopping',
    pay_use: 'Activate now',
    pay: 'Renew',
    un_login_tip: "You haven't logged in yet. Please log in first",
  },
  about_us: { page_title: 'Instructions for use' },
  order_list: { page_title: 'Purchase record', time: 'Buy time: ', have_discount: 'Discounted' },
  order_detail: { page_title: 'Store payment' },
}

export default en

declare module '@/texts' {
  interface Texts {
    vip: typeof en
  }
}
