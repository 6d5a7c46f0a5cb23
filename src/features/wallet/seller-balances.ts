import { useSteadyList } from '@/components/list/tabbed-list'
import type { Sent } from '@/records/routes'
import { storedLocation } from '@/shell/location'

type SellerRoute = `app.user_seller_balance/user_seller_balance/${'user_seller_list' | 'seller_list'}`

const DEFAULT_POSITION = { lat: 26.053261, lng: 119.343857 }

/** Sellers with the user's balance at each. All pages of one listing are asked for with the same position. */
export function useSellerBalances(route: SellerRoute, params: (page: number) => Sent<SellerRoute>) {
  let position = DEFAULT_POSITION
  return useSteadyList({
    route,
    params(page) {
      if (page === 1) {
        const { lat, lng } = storedLocation() ?? {}
        position = lat && lng ? { lat, lng } : DEFAULT_POSITION
      }
      return { ...params(page), ...position }
    },
    rows: (data) => data.seller?.data,
    paging: (data) => data.seller,
    id: (row) => row.seller_id,
  })
}
