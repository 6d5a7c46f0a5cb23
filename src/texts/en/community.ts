import type zh from '../zh/community'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  address_select: {
    page_title: 'Choose a pickup store',
    current_location: 'Your current city',
    map: 'Address',
    getting_location: 'Finding your position…',
    getting_location_error: 'Your position was not found',
    area_title: 'Choose a city',
    address_placeholder: 'Street or address',
    search: 'Search',
    none: 'No pickup stores found',
    name: 'Store',
    contact_mobile: 'Phone',
    detail_address: 'Address',
    select_current_address: 'Choose this store',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    community: typeof en
  }
}
