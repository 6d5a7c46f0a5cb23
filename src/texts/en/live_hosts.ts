/*
 * English texts for the list of anchors a person follows, including the question before
 * unfollowing and the message for an empty list.
 */
import type zh from '../zh/live_hosts'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  hosts: {
    page_title: 'Anchors I follow',
    button_follow_no: 'Follow',
    button_follow_yes: 'Followed',
    confirm_unfollow: 'Unfollow this anchor?',
    text_follow_anchor_no: 'You do not follow any anchors yet',
    button_follow: 'Hurry up and follow',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_hosts: typeof en
  }
}
