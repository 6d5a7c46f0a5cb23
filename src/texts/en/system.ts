/*
 * Holds the English texts for choosing a place or address, for the settings, for help and notices
 * and for customer service. The Chinese file fixes the keys through `Translated`, which asks for a
 * string wherever that file has one, so the wording here is free. At run time the loader in
 * `@/texts` fetches this file by its path, and `find` then walks the groups by name:
 * `system.setting.quit` goes from the section to `setting` and on to 'Log out'.
 */
import type zh from '../zh/system'
import type { Translated } from '../translated'

/**
 * A key that only one language has is a type error here, so a new text goes into both files.
 * `changelang_tip_before` ends with a space and `changelang_tip_after` begins with one: without
 * them, words placed between the two halves would run into their neighbours.
 */
const en: Translated<typeof zh> = {
  choose_location: {
    page_title: 'Choose location',
    search_placeholder: 'Estate, office, school…',
    city_default: 'Aba',
    location_title: 'Current location',
    location_status0: 'Locating...',
    location_status1: 'Location not found',
    relocation: 'Locate again',
    location_error: 'Location failed, please manually search the address!',
    choose_instead: 'Choose a city or search for an address',
    near_space: 'Places nearby',
  },
  search_location: {
    page_title: 'Choose location',
    search_tip1: "Can't find the address?",
    search_tip2: 'Please try to enter only the residential area, office building or school name,',
    search_tip3: 'Detailed address (such as house number) can be entered later',
    history_title: 'Search history',
  },
  choose_address: {
    page_title: 'Choose address',
  },
  edit_address: {
    edit_title: 'Edit address',
    add_title: 'New address',
  },
  setting: {
    page_title: 'Settings',
    version: 'Version',
    clearapicache: 'Clear Cache',
    about_us: 'About us',
    download: 'Download',
    country: 'Choose country',
    lang: 'Choose language',
    zh: 'Chinese',
    en: 'English',
    quit: 'Log out',
    confirm_quit: 'Do you want to log out?',
    signed_out: 'Logged out',
    changelang_tip_before: 'Notice: pull down to refresh ',
    changelang_tip_after: ' data',
    cancel_account: 'Close account',
    cancel_confirm:
      'Do you want to close your account? Once it is closed, none of your content, information or data can be restored.',
    cancel_sent: 'Request sent',
    cancel_applied:
      'Your request to close the account will be handled within ten days. To withdraw it, contact customer service, who will also help with any money left in the account and with unfinished orders.',
  },
  download: {
    page_title: 'Download',
  },
  about_us: {
    page_title: 'About us',
  },
  help_article_list: {
    page_title: 'Help article list',
  },
  help_article_detail: {
    page_title: 'Help article detail',
  },
  help_article_detail2: {
    page_title: 'Details',
  },
  notice_list: {
    page_title: 'Notice list',
  },
  notice_detail: {
    page_title: 'Notice detail',
  },
  common_question_list: {
    page_title: 'Common question list',
  },
  common_question_detail: {
    page_title: 'Common question detail',
  },
  customer_service: {
    page_title: 'Customer service',
    mobile: 'Mobile',
    email: 'Email',
    qq: 'QQ',
    wx: 'WeChat',
    online_customer_service: 'Online customer service',
    qimo_customer_service: 'Qimo customer service',
  },
  outer_route: {
    page_title: 'External links',
  },
}

/**
 * `loadFile` stores the default export under the file's path, so the texts have to leave the file
 * this way to be found.
 */
export default en

declare module '@/texts' {
  interface Texts {
    system: typeof en
  }
}
