/*
 * English texts for choosing a city or a district, with separate messages for a search without a
 * match and a city that is not served.
 */
import type zh from '../zh/city'
import type { Translated } from '../translated'

/**
 * The space that ends `current_city` keeps the name off the colon.
 */
const en: Translated<typeof zh> = {
  city: {
    page_title: 'City List',
    placeholder: 'Search for city names',
    current_city: 'Current city: ',
    current_area: 'Change district',
    area_all: 'Whole city',
    history_title: 'Recent cities',
    no_service: 'We do not serve this city yet',
    no_city: 'No city found',
    index: 'Cities by letter',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    city: typeof en
  }
}
