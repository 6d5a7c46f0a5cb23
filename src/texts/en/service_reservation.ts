/*
 * Supplies the English texts for reserving a service visit, cancelling it and commenting on it.
 * The Chinese file is imported as a type only, so loading this one does not fetch it as well.
 */
import type zh from '../zh/service_reservation'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  list: {
    page_title: 'Reservation details',
    empty: 'No visit is reserved yet',
    subscribe_service: 'Reserve a service',
    service_status: 'Service status',
    service_begin_time: 'Service begin time',
    service_end_time: 'Service end time',
    service_man: 'Service technician',
    service_left_time: 'Visits left',
    service_period_end_time: 'Service period end time',
    reserve_cancel: 'Cancel reservation',
    reserve_cancel_confirm: 'Cancel this reservation?',
    service_comment: 'Comment on this service',
    yes: 'Yes',
    no: 'No',
  },
  comment: {
    page_title: 'Comment on the service',
    submit: 'Submit',
    star_score: 'Stars',
    comment_tip: 'Please enter your evaluation of this service',
    please_input_memo: 'Please enter your comment',
  },
  my_service_reservation: {
    page_title: 'My service reservation',
    empty: 'You have no reservations yet',
    goods_name: 'Service',
    service_time: 'Reservation time',
    service_man: 'Service technician',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    /**
     * This key has to equal the file name: `useTexts('service_reservation.list')` is checked
     * against it, while the loader builds `./en/service_reservation.ts` from the same word.
     */
    service_reservation: typeof en
  }
}
