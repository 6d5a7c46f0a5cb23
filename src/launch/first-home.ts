import { homeRequest } from '@/features/page-builder/home-request'
import { preloadRequest } from '@/shell/request'

const base = import.meta.env.BASE_URL
const addresses = [base, `${base}pages/index/home/home`]

/** Requests the home, if the app starts there, while it is still downloading. */
export function requestHome(): void {
  if (!addresses.includes(location.pathname)) return
  // The home itself reports any error.
  preloadRequest(homeRequest.route, homeRequest.params)?.catch(() => undefined)
}
