/*
 * English texts for the page that invites friends: the reward, the picture with its QR code and
 * the words of the shared link.
 */
import type zh from '../zh/invite'
import type { Translated } from '../translated'

/**
 * In `condition_info` the numbers must go in before `agree` runs: 1 and 20 give "1 point and 20
 * credit points".
 */
const en: Translated<typeof zh> = {
  invite: {
    page_title: 'Inviting friends',
    invite_condition: 'Reward',
    condition_info: ':score point(s) and :point credit point(s) for each friend who registers',
    invite_num: 'Friends invited',
    people: '',
    download: 'Download picture',
    save_success: 'Saved',
    save_fail: 'The picture could not be saved. Please try again.',
    qrcode: 'QR code of the invitation',
    share_title: 'Inviting friends',
    share_desc: 'Invite your friends and share the rewards',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    invite: typeof en
  }
}
