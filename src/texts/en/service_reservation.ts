import type zh from '../zh/service_reservation'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  list: {
    page_title: 'Reserve detail',
    empty: 'No visit is reserved yet',
    subscribe_service: 'Reserve service',
    service_status: 'Service status',
    service_begin_time: 'Service begin time',
    service_end_time: 'Service end time',
    service_man: 'Service man',
    service_left_time: 'Visits left',
    service_period_end_time: 'Service period end time',
    reserve_cancel: 'Reserve cancel',
    reserve_cancel_confirm: 'Reserve cancel confirm',
    service_comment: 'Service comment',
    yes: 'Yes',
    no: 'No',
  },
  comment: {
    page_title: 'Comment service',
    submit: 'Submit',
    star_score: 'Star score',
    comment_tip: 'Please enter your evaluation of this service',
    please_input_memo: 'Please input memo',
  },
  my_service_reservation: {
    page_title: 'My service reservation',
    empty: 'You have no reservations yet',
    goods_name: 'Reserve service',
    service_time: 'Reserve time',
    service_man: 'Service man',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_reservation: typeof en
  }
}
