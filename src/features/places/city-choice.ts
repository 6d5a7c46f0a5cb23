/*
 * Lets the user pick a city, or a district of the stored one, and saves the choice through the
 * location store. Choosing a city only saves it and moves on; choosing a district also looks up
 * the centre of the area and makes it the app's place. Each show closes the district list and
 * reads the history again, as other pages may have changed it.
 */
import { computed, ref } from 'vue'
import { useRecord } from '@/components/record/record'
import { useSearchHistory } from '@/features/search/search-history'
import type { CityRecord, DistrictRecord } from '@/records/places'
import { onShow } from '@/runtime/page'
import { openPages } from '@/runtime/stack'
import { resolvePlace, saveCity, savePlace, storedCity } from '@/shell/location'
import { usePage } from '@/shell/page'
import { isOn, listOf, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

const PLACE_SEARCH = '/pages-other/pages/system/location/search_location'

/**
 * A city without the flag counts as served; only a flag that is present and off rules it out.
 */
export const isServed = (city: CityRecord) => city.is_service === undefined || isOn(city.is_service)

/** The choice of a city, or of a district in the present one. */
export function useCityChoice() {
  const page = usePage()
  const t = useTexts('city.city')
  const current = computed(storedCity)
  const history = useSearchHistory<CityRecord>('OldHistroyCity', { most: 3, id: (city) => String(city.id) })
  const districtsOpen = ref(false)
  const areas = useRecord({
    route: 'app.city/city/search_area',
    params: () => ({ city_id: current.value?.city_id }),
    pick: (data) => listOf(data.city_list),
  })
  // Until the areas are loaded there are no rows at all; afterwards a row with id 0 stands first,
  // for the whole city.
  const districts = computed<DistrictRecord[]>(() =>
    areas.data.value ? [{ id: 0, name: t.area_all }, ...areas.data.value] : [],
  )

  onShow(() => {
    districtsOpen.value = false
    history.read()
  })

  function chooseCity(city: CityRecord): void {
    // Checked first, so a city that is not served reaches neither the history nor the store.
    if (!isServed(city)) return page.toast(t.no_service)
    history.add(city)
    saveCity({ city_id: city.id, city_name: city.name })
    if (page.query.from) page.back()
    else page.navigateTo(PLACE_SEARCH)
  }

  function toggleDistricts(): void {
    districtsOpen.value = !districtsOpen.value
    // Loaded at each opening, because the current city may have changed since the last one.
    if (districtsOpen.value) void areas.load({ clear: true })
  }

  /** Makes the centre of a city or district the app's place. */
  async function moveTo(name: string, isDistrict: boolean): Promise<void> {
    const isAwaited = page.followTap()
    const centre = await page.post('app.city/city/get_city_center', { city_name: name })
    // Asked again after each wait: a tap that is no longer awaited must not save a place or
    // navigate.
    if (!isAwaited()) return
    // Gives false for a failed reply and nothing usable without a location; both lead to the
    // search page.
    const point = centre.errcode === 0 && recordOf(centre.data.city_info?.location)
    if (!point) return page.navigateTo(PLACE_SEARCH)
    const reply = await page.whileOpen(resolvePlace(point))
    if (!isAwaited()) return
    if (reply.errcode !== 0) return page.toast(reply.message)
    savePlace(reply.data.place, isDistrict ? reply.data.district : undefined)
    // Going home would close the post form that is waiting for a place.
    if (openPages().some(({ query }) => query.from === 'publish')) page.back()
    else page.switchTab('/pages/index/home/home')
  }

  async function chooseDistrict({ id, name }: DistrictRecord): Promise<void> {
    if (!current.value) return
    const { city_id, city_name } = current.value
    // Id 0 is the whole city: no area is saved, and the city's own centre is looked up.
    const isDistrict = toNumber(id) !== 0
    saveCity({ city_id, city_name, ...(isDistrict && { area_id: id, area_name: name }) })
    await moveTo(isDistrict ? name : city_name, isDistrict)
  }

  return {
    current,
    history: history.entries,
    districtsOpen,
    districtsLoading: areas.loading,
    districts,
    // Without a saved area the fallback 0 marks the whole-city row. Comparing as text lets 12
    // match '12'.
    isChosen: (district: DistrictRecord) => String(district.id) === String(current.value?.area_id ?? 0),
    chooseCity,
    toggleDistricts,
    chooseDistrict,
  }
}
