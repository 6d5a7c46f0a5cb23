/*
 * Holds the English texts for browsing posts: the index, the list, the detail page, a demo page
 * and a publisher's own page. The empty-list wording differs between publish_list and
 * publish_user_center, so each keeps its own key.
 */
import type zh from '../zh/publish_index'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  index: {
    page_title: 'Local posts',
  },
  demo: {
    page_title: 'Posting demo',
    detail: 'Post 3',
    publisher: 'Publisher page',
  },
  publish_list: {
    page_title: 'Posts',
    publish_action: 'Publish',
    empty: 'Nothing has been posted here yet',
  },
  publish_detail: {
    page_title: 'Details',
    des_title: 'Description',
    sing_up: 'Sign up',
    sing_list: 'Sign-ups',
    login_first: 'Please log in first',
  },
  publish_user_center: {
    page_title: 'User center',
    empty: 'No posts yet',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    publish_index: typeof en
  }
}
