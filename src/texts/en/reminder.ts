import type zh from '../zh/reminder'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  reminder: {
    page_title: 'Before you start',
    yes: 'Agree',
    refuse: 'Disagree and exit',
    tips: 'By tapping Agree you confirm that you have read and accept the ',
    tips1: 'User agreement',
    tips2: ' and the ',
    tips3: 'Privacy policy',
    user_protocol: 'User agreement',
    privacy_protocol: 'Privacy policy',
    no_user_protocol: 'No user agreement',
    no_privacy_protocol: 'No privacy policy',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    reminder: typeof en
  }
}
