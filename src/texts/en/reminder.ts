/*
 * Holds the agreement prompt's texts. Read in order, tips, tips1, tips2 and tips3 form one
 * sentence, so the spaces at the joins must stay and the pieces be reworded together.
 */
import type zh from '../zh/reminder'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  reminder: {
    page_title: 'Reminder',
    yes: 'Agree',
    refuse: 'Disagree and exit',
    tips: 'Click agree to indicate that you have read and agreed ',
    tips1: 'User agreement',
    tips2: ' and ',
    tips3: 'Privacy agreement',
    user_protocol: 'User agreement',
    privacy_protocol: 'Privacy agreement',
    no_user_protocol: 'No user agreement',
    no_privacy_protocol: 'No privacy agreement',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    reminder: typeof en
  }
}
