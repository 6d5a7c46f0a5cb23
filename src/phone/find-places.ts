import { currentLocale } from '@/texts'
import { attempt, no, type Answer } from './answer'
import type { Point } from './coordinates'
import type { Place } from './position'
import { serverUrl } from './server'
import { timeoutSignal } from './timeout'

interface PlaceRow {
  title: string
  address: string
  lat: number | string
  lng: number | string
}

/** Places that match some words, or those around a point when there are none. */
export function findPlaces(words: string, near?: Point): Promise<Answer<{ places: Place[] }>> {
  return attempt(async () => {
    const url = serverUrl('places', {
      query: words,
      lat: String(near?.latitude ?? ''),
      lng: String(near?.longitude ?? ''),
      api_locale: currentLocale(),
    })
    const response = await fetch(url, { signal: timeoutSignal(10_000) })
    if (!response.ok) return no('failed', `Status ${response.status}`)
    const rows = (await response.json()) as PlaceRow[]
    const places = rows.map(({ title, address, lat, lng }) => ({
      name: title,
      address,
      latitude: Number(lat),
      longitude: Number(lng),
    }))
    return { ok: true, places }
  })
}
