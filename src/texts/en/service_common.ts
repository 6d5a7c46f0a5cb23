/*
 * Holds the English texts for reserving a service: store, time and technician. Each choice has a
 * prompt for when it is missing, and the time and technician also have a text for when none is
 * available.
 */
import type zh from '../zh/service_common'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  ser_reserve: {
    title: 'Reserve a service',
    reserve_store: 'Reserve a store',
    store_tip: 'Please select a store',
    reserve_time: 'Reservation time',
    date_tip: 'Please select date and time',
    servicer: 'Service technician',
    reserve_now: 'Book now',
    pls_select_reserve_time: 'Please choose an appointment time',
    pls_select_service_man: 'Please select a service technician',
    no_date: 'No appointment time',
    no_service_man: 'Nobody is free at this time',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    service_common: typeof en
  }
}
