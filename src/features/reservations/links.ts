import type { Id } from '@/records/reply'
import { buildUrl } from '@/runtime/url'

export const RESERVATION_LIST = '/service/pages/service_reservation/service_reservation/list'

/** The reservations of one bought service. The services of packages have ids of their own. */
export const reservationsOf = (id: Id | undefined, inPackage = false) =>
  buildUrl(RESERVATION_LIST, inPackage ? { module: 'service_package', id } : { id })
