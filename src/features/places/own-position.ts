import { ref, shallowRef } from 'vue'
import { useRecord } from '@/components/record/record'
import type { NearPlaceRecord } from '@/records/places'
import { base_location, savePlace, storedFix, type PlaceRecord } from '@/shell/location'
import { usePage } from '@/shell/page'
import { listOf } from '@/shell/values'
import { useTexts } from '@/texts'

const located = (fix?: PlaceRecord) => (fix?.lat && fix.lng ? fix : undefined)

/** The phone's position and the places near it; taking one makes it the app's place and goes back. */
export function useOwnPosition(cityText: () => string) {
  const page = usePage()
  const t = useTexts('system.choose_location')
  const fix = shallowRef(located(storedFix()))
  const locating = ref(false)
  /** The phone gave no position. One that the mall does not serve is no reason to ask for access. */
  const withheld = ref(false)
  const near = useRecord({
    route: 'app.city/city/get_near_place',
    params: () => ({ lat: fix.value?.lat, lng: fix.value?.lng, keyword: cityText() }),
    pick: (data) => listOf(data.list),
    quiet: true,
  })

  async function locate(): Promise<void> {
    if (locating.value) return
    locating.value = true
    // The fresh fix may take many seconds.
    if (fix.value && !near.data.value) void near.load()
    const place = await page.whileOpen(base_location())
    fix.value = located(place)
    withheld.value = place?.lat === ''
    locating.value = false
    if (fix.value) await near.load()
  }

  function take(place?: PlaceRecord): void {
    if (!place) return page.toast(locating.value ? t.location_status0 : t.location_error)
    savePlace(place)
    page.back()
  }

  function takeNear(row: NearPlaceRecord): void {
    take({
      region_id: row.region_id,
      province_id: row.province_id,
      city_id: row.city_id,
      city_name: row.city,
      area: row.address || row.title,
      // Other pages need coordinates; the phone's are close enough.
      lat: row.lat || (fix.value?.lat ?? ''),
      lng: row.lng || (fix.value?.lng ?? ''),
    })
  }

  return { fix, locating, withheld, nearPlaces: near.data, locate, takeFix: () => take(fix.value), takeNear }
}
