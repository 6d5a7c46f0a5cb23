import type zh from '../zh/live_start_live'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  start_live: {
    page_title: 'Apply for live broadcast',
    text_set_cover: 'Set cover',
    text_live_content: 'What is your live about?',
    text_live_classify: 'Live category',
    text_live_goods: 'Live goods',
    button_add: 'Add',
    text_noGoods: 'You have not added any products',
    text_appointmentTime: 'Start time',
    text_appointmentTimeInfo: 'Not needed to start now',
    text_end_time: 'Estimated end time',
    chose_endTime: 'Choose the end time',
    button_appointment: 'Book the live',
    button_immediately: 'Start now',
    button_delete: 'Delete',
    text_live_content_info: 'Enter the title of your live',
    text_edit_content: 'Please enter a title',
    button_confirm: 'Confirm',
    text_delete_succeed: 'Deleted',
    text_delete_goods_title: 'Remove this product?',
    text_delete_goods_content: 'You can add it again from your shop',
    text_delete_live_title: 'Delete this planned live?',
    text_delete_live_content: 'You would have to apply for it again',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_start_live: typeof en
  }
}
