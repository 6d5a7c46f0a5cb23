/*
 * English texts for choosing a pickup store near an address, including the wait for a position and
 * its failure.
 */
import type zh from '../zh/community'
import type { Translated } from '../translated'

/**
 * `getting_location` and `getting_location_error` cover the same step, while it runs and after it
 * fails.
 */
const en: Translated<typeof zh> = {
  address_select: {
    page_title: 'Select address',
    current_location: 'Your current city',
    map: 'Address',
    getting_location: 'Finding your position…',
    getting_location_error: 'Location failed',
    area_title: 'Choose a city',
    address_placeholder: 'Pickup address',
    search: 'Go',
    none: 'No pickup stores found',
    name: 'Name',
    contact_mobile: 'Phone',
    detail_address: 'Address',
    select_current_address: 'Choose this',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    community: typeof en
  }
}
