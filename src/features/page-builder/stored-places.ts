import { onBeforeUnmount, reactive } from 'vue'
import { phone } from '@/phone'
import { storedCity, storedLocation } from '@/shell/location'

const EVERY_MS = 1000
const TIMES = 10

/** The city and the place that the app works with: looked up until they are known, for ten seconds at most. */
export function useStoredPlaces() {
  const places = reactive({ city: '', location: '', failed: false })
  let timer: ReturnType<typeof setInterval> | undefined

  function look(): void {
    places.city = storedCity()?.city_name || places.city
    places.location = storedLocation()?.area || places.location
    places.failed = !places.location && Boolean(phone.storage.get('location_tip'))
    if (storedLocation() && storedCity()) stop()
  }

  function stop(): void {
    clearInterval(timer)
  }

  function start(): void {
    stop()
    let left = TIMES
    timer = setInterval(() => {
      look()
      if (--left === 0) stop()
    }, EVERY_MS)
    look()
  }

  onBeforeUnmount(stop)
  return { places, start }
}
