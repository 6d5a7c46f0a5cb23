/*
 * Answers the app's questions about places: cities grouped by letter, districts of a city,
 * searches by name, and the city or known places around a point. The handlers turn region ids into
 * cities with cityOf and into names with areaName, and only read the shared tables, whose order
 * decides defaults and first matches. Positions come through pointOf, which gives undefined for an
 * unusable one, so each handler that asks for a point chooses its own answer when there is none.
 */
import type { CityRecord } from '@/records/places'
import { type Call, type Mall, refuse, type Words } from '../core/mall'
import { distanceText } from '../core/wire'
import { addressOf, distance, knownPlaces, type Place, placesNear } from './places'
import { cityOf, provinceOf, regionName } from './regions'
import { cities, districts } from './sample-cities'

/**
 * Sansha in the city table. It stays in the lists, but with is_service 0, and a point whose
 * nearest place lies there gets status 1.
 */
const UNSERVED_CITY = 460_300
/** A point farther than this from every known place lies outside all cities. */
const REACH_METRES = 500_000
const NEARBY_METRES = 50_000

/** The name of a city or district. */
export const areaName = (id: number): Words => ({ zh: regionName(id), en: regionName(id, 'en') })

/** The city that a request is made for; Hangzhou when the app has none yet. */
export function cityIn(call: Call): number {
  const id = call.number('city_id')
  // The first row of the places table sets this default: region 330106 gives city 330100. Putting
  // another city's row on top would change it.
  return cities.has(id) ? id : cityOf(knownPlaces[0]!.regionId)
}

const isCalled = (id: number, name: string) => Object.values(areaName(id)).includes(name)
/**
 * The whole name must match in one of the languages, so Hangzhou finds 330100 but Hang finds
 * nothing and gives undefined.
 */
const cityCalled = (name: string) => [...cities.keys()].find((id) => isCalled(id, name))
const placesIn = (city: number) => knownPlaces.filter((place) => cityOf(place.regionId) === city)
const plain = (text: string) => text.toLowerCase().replace(/['\s]/g, '')
/**
 * Both sides are reduced alike, so "xi an" finds Xi'an: each becomes "xian". Empty words are part
 * of every text and match everything.
 */
const holds = (texts: string[], words: string) => texts.some((text) => plain(text).includes(plain(words)))

function pointOf<F extends string>(call: Call<F>, lat: NoInfer<F>, lng: NoInfer<F>) {
  const point = { lat: call.number(lat, NaN), lng: call.number(lng, NaN) }
  // The sum is NaN as soon as either coordinate is, so one check covers both, and 0 remains a
  // valid coordinate.
  return Number.isFinite(point.lat + point.lng) ? point : undefined
}

function fullAddress(call: Call, place: Place, withStreet = true): string {
  const street = withStreet ? place.street : { zh: '', en: '' }
  if (call.locale === 'zh') return addressOf({ ...place, street }, 'zh')
  // English runs from the street up to the city, as in "1 Shuguang Road, Xihu, Hangzhou". Empty
  // parts are dropped, so leaving out the street leaves no stray comma.
  return [street, areaName(place.regionId), areaName(cityOf(place.regionId))]
    .flatMap(({ en }) => en || [])
    .join(', ')
}

const placeRow = (call: Call, place: Place) => ({
  title: call.say(place.name),
  address: fullAddress(call, place),
  lat: place.lat,
  lng: place.lng,
})

const cityRow = (call: Call, id: number): CityRecord => ({
  id,
  name: call.say(areaName(id)),
  is_service: id === UNSERVED_CITY ? 0 : 1,
})

export function cityRoutes(mall: Mall): void {
  mall.on('app.city/city/city_list', (call) => {
    const byLetter: Record<string, CityRecord[]> = {}
    // The letters keep the order in which the table first uses them; nothing sorts them here, so
    // the table itself has to stay in alphabetical order.
    for (const [id, latin] of cities) (byLetter[latin[0]!] ??= []).push(cityRow(call, id))
    return { city_list: byLetter, city_list_key: Object.keys(byLetter) }
  })

  mall.on('app.city/city/search_city', (call) => {
    const found = [...cities.keys()].filter((id) => holds(Object.values(areaName(id)), call.text('keywords')))
    if (!found.length) refuse('没有找到这个城市', 'No such city')
    return { city_list: found.map((id) => cityRow(call, id)) }
  })

  mall.on('app.city/city/search_area', (call) => ({
    city_list: [...districts.keys()]
      .filter((id) => cityOf(id) === call.number('city_id'))
      .map((id) => ({ id, name: call.say(areaName(id)) })),
  }))

  mall.on('app.city/city/get_city_center', (call) => {
    const name = call.text('city_name')
    // Districts of different cities share their names.
    const district = placesIn(cityIn(call)).find((place) => isCalled(place.regionId, name))
    // A city's centre is its first row in the places table. An unknown name becomes city 0, which
    // has no places, and so ends in the refusal.
    const { lat, lng } =
      district ?? placesIn(cityCalled(name) ?? 0)[0] ?? refuse('没有找到这个城市', 'No such city')
    return { city_info: { location: { lat, lng } } }
  })

  mall.on('app.city/city/get_city_info_by_latlng', (call) => {
    const point = pointOf(call, 'lat', 'lng')
    // Without a point the first known place stands in at distance 0: the reply names its city as
    // served, but leaves area empty and sends no location.
    const place = point ? placesNear(point)[0]! : knownPlaces[0]!
    const city = cityOf(place.regionId)
    const away = point ? distance(point, place) : 0
    const served = city !== UNSERVED_CITY && away < REACH_METRES
    return {
      city_info: {
        status: served ? 0 : 1,
        message: served ? '' : call.say({ zh: '该地区暂未开通服务', en: 'We do not serve this area yet' }),
        area: point ? fullAddress(call, place, away < 3000) : '',
        ...(point && { location: point }),
      },
      area: {
        id: city,
        name: call.say(areaName(city)),
        region_id: place.regionId,
        region_name: call.say(areaName(place.regionId)),
        pid_province: provinceOf(place.regionId),
      },
    }
  })

  mall.on('app.city/city/get_near_place', (call) => {
    const point = pointOf(call, 'lat', 'lng') ?? refuse('缺少位置信息', 'The position is missing')
    const near = placesNear(point).filter((place) => distance(point, place) < NEARBY_METRES)
    return {
      list: near.slice(0, 8).map((place) => ({
        ...placeRow(call, place),
        region_id: place.regionId,
        city_id: cityOf(place.regionId),
        province_id: provinceOf(place.regionId),
        city: call.say(areaName(cityOf(place.regionId))),
      })),
    }
  })

  mall.on('app.city/city/get_city_near_location', (call) => {
    const city = cityCalled(call.text('city_name'))
    const point = pointOf(call, 'location_lat', 'location_lng')
    const texts = (place: Place) => [
      ...Object.values(place.name),
      addressOf(place, 'zh'),
      fullAddress(call, place),
    ]
    // An unknown city name gives no city and therefore no city filter. The results are nearest
    // first with a point, otherwise in table order, and the cut to 20 keeps that order.
    const found = (point ? placesNear(point) : knownPlaces).filter(
      (place) => (!city || cityOf(place.regionId) === city) && holds(texts(place), call.text('keywords')),
    )
    return {
      list: found.slice(0, 20).map((place) => {
        // Infinity fails the test below, so a row has no distance when the position is unknown.
        const away = point ? distance(point, place) : Infinity
        return { ...placeRow(call, place), ...(away < NEARBY_METRES && { distance: distanceText(away) }) }
      }),
    }
  })
}
