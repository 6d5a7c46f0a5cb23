import { type Answer, phone, type Place, type PlaceFinder, type Point } from '@/phone'
import { joinNames } from '@/records/addresses'
import type { ApiReply } from '@/records/reply'
import { isUnanswered, post, postOnce } from './http'
import { resolvePlace, storedCity, storedFix, storedLocation } from './location'
import { listedCities } from './place-names'
import { listOf, pointOf, recordOf } from './values'

const failed = (reply: ApiReply) =>
  ({ ok: false, message: reply.message, final: !isUnanswered(reply) }) as const

/** The mall names points and finds places. */
const finder: PlaceFinder = {
  known() {
    const place = storedLocation()
    // For a phone that does not tell where it is, the mall has named a city itself.
    const { city_name: city } = storedCity() ?? place ?? storedFix() ?? {}
    return { city, point: pointOf(place?.lat, place?.lng) }
  },

  async describe({ latitude, longitude }) {
    const reply = await resolvePlace({ lat: latitude, lng: longitude })
    if (reply.errcode !== 0) return failed(reply)
    const { place, district } = reply.data
    return {
      ok: true,
      city: place.city_name,
      address: place.area || joinNames([place.city_name, district.area_name]),
    }
  },

  async search(city, words, near) {
    const reply = await post('app.city/city/get_city_near_location', {
      city_name: city,
      keywords: words,
      location_lng: near?.longitude ?? '',
      location_lat: near?.latitude ?? '',
    })
    if (isUnanswered(reply)) return failed(reply)
    // A refusal means that nothing was found.
    const rows = reply.errcode === 0 ? listOf(reply.data.list) : []
    const places = rows.flatMap(({ title, address, lat, lng }) => {
      const point = pointOf(lat, lng)
      return point ? { ...point, name: title || address, address: address || title } : []
    })
    return { ok: true, places }
  },

  async cities(words) {
    const reply = words
      ? await post('app.city/city/search_city', { keywords: words })
      : await postOnce('app.city/city/city_list')
    if (isUnanswered(reply)) return failed(reply)
    const { city_list: found } = reply.data
    const cities = Array.isArray(found) ? found : listedCities(found)
    return { ok: true, cities: cities.map(({ name }) => name) }
  },

  async centreOf(city) {
    const reply = await post('app.city/city/get_city_center', { city_name: city })
    const { lat, lng } = recordOf(reply.data.city_info?.location) ?? {}
    return pointOf(lat, lng)
  },
}

/** Lets the shopper choose a place, starting at a point, where they are, or at the place that the app works with. */
export const pickPlace = (start?: Point): Promise<Answer<Place>> => phone.places.pick(finder, start)
