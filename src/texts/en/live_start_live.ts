/*
 * Supplies the English wording for applying for a live broadcast: cover, content, category, goods,
 * times and the confirmations around deletion. The live_submit_live table spreads the start_live
 * group into its own, so an edit here shows up there as well.
 */
import type zh from '../zh/live_start_live'
import type { Translated } from '../translated'

/**
 * Of these keys, live_submit_live replaces just text_appointmentTimeInfo, because its hint asks
 * for a start time while this one says it can be skipped.
 */
const en: Translated<typeof zh> = {
  start_live: {
    page_title: 'Apply for live broadcast',
    text_set_cover: 'Set cover',
    text_live_content: 'What do you want to broadcast',
    text_live_classify: 'Live category',
    text_live_goods: 'Live goods',
    button_add: 'Add',
    text_noGoods: 'You have not added any products',
    text_appointmentTime: 'Start time',
    text_appointmentTimeInfo: 'No need to choose if you start broadcasting immediately',
    text_end_time: 'Estimated end time',
    chose_endTime: 'Please select the end time',
    button_appointment: 'Schedule the live',
    button_immediately: 'Start now',
    button_delete: 'Delete',
    text_live_content_info: 'Please enter the content of your live',
    text_edit_content: 'Please enter the content',
    button_confirm: 'Confirm',
    text_delete_succeed: 'Successfully deleted',
    text_delete_goods_title: 'Delete this product?',
    text_delete_goods_content: 'Can be added again from the shelf after deletion',
    text_delete_live_title: 'Delete this application?',
    text_delete_live_content: 'A deleted live room has to be applied for again',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_start_live: typeof en
  }
}
