import { computed, watch } from 'vue'
import { useSearchHistory } from '@/features/search/search-history'
import { phone } from '@/phone'
import type { FoundPlace } from '@/records/places'
import { onShow } from '@/runtime/page'
import { resolvePlace, savePlace, storedCity, storedLocation } from '@/shell/location'
import { usePage } from '@/shell/page'
import { useTexts } from '@/texts'
import { useLiveSearch } from './live-search'

type NamedPoint = Pick<FoundPlace, 'title' | 'lng' | 'lat'>

/**
 * Searches places in the chosen city. With `from=publish` the choice is left in `publish-template-area` for the
 * form field `templateIndex`; otherwise it becomes the app's place.
 */
export function usePlaceSearch() {
  const page = usePage()
  const t = useTexts('system.choose_location')
  const { from, templateIndex } = page.query
  const city = computed(() => storedCity()?.city_name)
  const cityText = computed(() => city.value || t.city_default)
  const history = useSearchHistory<NamedPoint>('OldHistroyAddress', { most: 5, id: ({ title }) => title })
  const search = useLiveSearch(
    'app.city/city/get_city_near_location',
    (data) => data.list,
    () => {
      const { lng = '', lat = '' } = storedLocation() ?? {}
      return { city_name: cityText.value, location_lng: lng, location_lat: lat }
    },
  )

  onShow(history.read)
  // The results on screen are those of the former city.
  watch(city, () => search.type(search.keywords.value))

  async function choose({ title, lng, lat }: NamedPoint): Promise<void> {
    const isAwaited = page.followTap()
    const reply = await page.whileOpen(resolvePlace({ lng, lat }))
    if (!isAwaited()) return
    if (reply.errcode !== 0) return page.toast(reply.message)
    const place = { ...reply.data.place, area: title }
    if (from === 'publish') phone.storage.set('publish-template-area', { ...place, index: templateIndex })
    else {
      savePlace(place)
      history.add({ title, lng, lat })
    }
    // Without `from`, the city or location page that led here is passed too.
    page.back(from ? 1 : 2)
  }

  return { cityText, search, history, choose }
}
