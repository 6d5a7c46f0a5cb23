import type zh from '../zh/service_reservation'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  list: {
    page_title: 'Your visits',
    empty: 'No visit is booked yet',
    subscribe_service: 'Book a visit',
    service_status: 'Status',
    service_begin_time: 'Begins',
    service_end_time: 'Ends',
    service_man: 'Technician',
    service_left_time: 'Visits left',
    service_period_end_time: 'Valid until',
    reserve_cancel: 'Cancel booking',
    reserve_cancel_confirm: 'Do you want to cancel this booking?',
    service_comment: 'Rate this visit',
    yes: 'Yes, cancel',
    no: 'Keep it',
  },
  comment: {
    page_title: 'Rate your visit',
    submit: 'Submit',
    star_score: 'Rating',
    comment_tip: 'Tell us how your visit went',
    please_input_memo: 'Please write a few words',
  },
  my_service_reservation: {
    page_title: 'My bookings',
    empty: 'You have no bookings yet',
    goods_name: 'Service',
    service_time: 'Time',
    service_man: 'Technician',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_reservation: typeof en
  }
}
