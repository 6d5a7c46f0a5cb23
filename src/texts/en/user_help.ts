/*
 * English texts for the feedback list, one feedback with its reply, and the form for a new one.
 * The form keeps its short field names apart from the longer requests to fill them in.
 */
import type zh from '../zh/user_help'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  user_help_list: {
    page_title: 'Feedback list',
    add_help: 'My feedback',
  },
  user_help_detail: {
    page_title: 'Member feedback',
    reply: 'Official reply',
  },
  user_help_submit: {
    page_title: 'Report a problem',
    title: 'a title',
    memo: 'what happened',
    please_input_title: 'Please enter the title of your problem.',
    please_text_memo: 'Please enter the problem details...',
    save: 'Submit',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    user_help: typeof en
  }
}
