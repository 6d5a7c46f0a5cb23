import type zh from '../zh/invite'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  invite: {
    page_title: 'Inviting friends',
    invite_condition: 'Welfare',
    condition_info: 'Invite friend register earn ',
    score: ' score',
    point: ' point',
    invite_num: 'Number',
    people: ' Person',
    download: 'Download',
    save_success: 'save successful',
    share_title: 'Inviting friends',
    share_desc: 'Invite friends, share welfare',
    share_success: 'share successful',
    wx_share_tip_1: '1. Click on the top right corner',
    wx_share_tip_2: '2. Click',
    wx_share_tip_3: 'Send to a friend or',
    wx_share_tip_4: 'share to moments',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    invite: typeof en
  }
}
