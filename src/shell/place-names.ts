import { phone } from '@/phone'
import type { CityRecord } from '@/records/places'
import type { Id } from '@/records/reply'
import { renewAreas } from './areas'
import { postOnce } from './http'
import { resolvePlace, storedCity, storedFix, storedLocation, type PlaceRecord } from './location'
import { getLocale } from './session'
import { listOf } from './values'

const same = (one?: Id, other?: Id) => String(one) === String(other)

async function listedName(cityId: Id): Promise<string | undefined> {
  const reply = await postOnce('app.city/city/city_list')
  return listedCities(reply.data.city_list).find(({ id }) => same(id, cityId))?.name
}

/** All cities of a list that has them by their letters. */
export const listedCities = (byLetter?: Record<string, CityRecord[]>): CityRecord[] =>
  listOf(byLetter).flatMap((cities) => listOf(cities))

/**
 * Fetches the names of the stored places again after a change of language. The places stay the same, and an
 * address that the shopper picked keeps its words.
 */
export async function renamePlaces(): Promise<void> {
  renewAreas()
  const locale = getLocale()
  const [city, location, fix] = [storedCity(), storedLocation(), storedFix()]
  if (!city) return
  const reply = location && (await resolvePlace(location))
  const found = reply?.errcode === 0 && same(reply.data.place.city_id, city.city_id) ? reply.data : undefined
  const city_name = found?.place.city_name ?? (await listedName(city.city_id))
  if (!city_name || locale !== getLocale()) return

  /** Leaves a record alone that was replaced meanwhile. */
  function rename(key: string, before: object | undefined, names: Partial<PlaceRecord>): void {
    if (JSON.stringify(phone.storage.get(key)) === JSON.stringify(before))
      phone.storage.set(key, { ...before, ...names })
  }

  const district = found && same(found.district.area_id, city.area_id) ? found.district : undefined
  rename('city', city, { city_name, ...district })
  if (!found) return
  const isFix = fix?.lat === location?.lat && fix?.lng === location?.lng
  const names = { city_name, ...(isFix && { area: found.place.area }) }
  rename('location', location, names)
  if (isFix) rename('current_location', fix, names)
}
