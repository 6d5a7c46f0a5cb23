/*
 * Feeds two paged lists of stores: those of one seller and the pickup stores of a city. Both read
 * their request values when page 1 is loaded and reuse them for later pages, so a search takes
 * effect only through a reload. Starting a list loads it at once and leaves a second load to the
 * first position, which is skipped if a search has been made by then.
 */
import { computed, ref, shallowRef } from 'vue'
import { usePagedList } from '@/components/list/paged-list'
import type { AreaChoice } from '@/components/service/areas'
import { useStoredPlaces } from '@/features/page-builder/stored-places'
import { onFirstPosition } from '@/features/places/first-position'
import { phone } from '@/phone'
import type { Id } from '@/records/reply'
import type { Sent } from '@/records/routes'
import type { SellerStore } from '@/records/stores'
import { location_after, placeText, storedCity, storedFix, storedLocation } from '@/shell/location'
import { usePage } from '@/shell/page'
import { pickPlace } from '@/shell/pick-place'
import { useTexts } from '@/texts'

function position() {
  const { lat = '', lng = '' } = storedLocation() ?? {}
  return { lat, lng }
}

/** All pages of a list are sorted from one point, even if the position changes meanwhile. */
function fixedAtFirstPage<P extends object>(read: () => P): (page: number) => P {
  // Page 1 has to be asked for first, since it fills this variable; later pages get the same
  // object back. If page 2 read a newer position, the order could shift and stores could appear
  // twice or be left out.
  let params: P
  return (page) => (params = page === 1 ? read() : params)
}

/** A seller's stores: with their distances, or by name once something was typed. */
export function useSellerStores() {
  const page = usePage()
  // Undefined means that nothing was searched. An empty text counts as a search, so clearing the
  // field sends an empty name and no position.
  let name: string | undefined
  const list = usePagedList({
    route: 'app.seller/seller_store',
    params: fixedAtFirstPage(() => ({
      seller_id: page.query.seller_id,
      ...(name === undefined ? position() : { name }),
    })),
    rows: (data) => data.data?.data,
    paging: (data) => data.data,
    id: (store) => store.id,
  })

  function search(text: string): void {
    name = text
    void list.reload(true)
  }

  function start(): void {
    void list.reload()
    onFirstPosition(() => name === undefined && list.reload(), page)
  }

  return { list, start, search }
}

/** The pickup stores of the shopper's city, or those that a search by address finds in any city. */
export function usePickupStores() {
  const page = usePage()
  const t = useTexts('community.address_select')
  const common = useTexts('common.app')
  const stored = useStoredPlaces()
  const address = ref('')
  const chosenArea = shallowRef<AreaChoice>()
  const pickedPlace = ref('')
  let submitted: Sent<'app.community/community/get_store'> | undefined

  const list = usePagedList({
    // Route and params both depend on `submitted`, so they switch together at the reload after the
    // first search.
    route: () => (submitted ? 'app.community/community/get_store' : 'app.community/community/get_store_info'),
    params: fixedAtFirstPage(() => submitted ?? { ...position(), cityId: storedCity()?.city_id }),
    rows: (data) => data.data?.data,
    paging: (data) => data.data,
    id: (store) => store.id,
  })

  const searchCity = computed(() => {
    const area = chosenArea.value
    return area ? (area.city ?? area.province).name : stored.city.value
  })
  const place = computed(
    () =>
      pickedPlace.value ||
      stored.location.value ||
      (stored.failed.value ? t.getting_location_error : t.getting_location),
  )

  function start(): void {
    void list.reload()
    onFirstPosition(() => !submitted && list.reload(), page)
  }

  function search(): void {
    const area = chosenArea.value
    // A chosen area with a city gives that city's id, a province alone gives 0, and without a
    // choice the stored city counts.
    const cityId: Id | undefined = area ? (area.city?.id ?? 0) : storedCity()?.city_id
    // The address is copied here, so typing on changes nothing for the list until the next search.
    submitted = { address: address.value, cityId }
    void list.reload()
  }

  async function choosePlace(): Promise<void> {
    const picked = await page.whileOpen(pickPlace())
    if (!picked.ok) {
      if (picked.reason !== 'cancelled') page.toast(common.failed)
      return
    }
    // Has to be awaited, because the check below reads what is stored after it.
    await page.whileOpen(location_after(picked))
    // It is stored only if the mall serves the place.
    const now = storedFix()
    if (now?.lat === picked.latitude && now.lng === picked.longitude) pickedPlace.value = placeText(now)
  }

  function choose({ id }: SellerStore): void {
    phone.storage.set('shop_near_store_id', id)
    page.back()
  }

  return {
    list,
    city: stored.city,
    place,
    address,
    chosenArea,
    searchCity,
    start,
    search,
    choosePlace,
    choose,
  }
}
