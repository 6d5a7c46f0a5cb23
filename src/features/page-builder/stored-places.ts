import { onBeforeUnmount, ref } from 'vue'
import { phone } from '@/phone'
import { locationSettled, storedCity, storedLocation } from '@/shell/location'

const EVERY_MS = 1000
const TIMES = 10

/** The city and the place that the app works with: polled for ten seconds, and read again after a late position. */
export function useStoredPlaces() {
  const city = ref('')
  const location = ref('')
  const failed = ref(false)
  let timer: ReturnType<typeof setInterval> | undefined

  function read(): void {
    city.value = storedCity()?.city_name || city.value
    location.value = storedLocation()?.area || location.value
    failed.value = !location.value && Boolean(phone.storage.get('location_tip'))
    if (storedLocation() && storedCity()) stop()
  }

  function stop(): void {
    clearInterval(timer)
  }

  function start(): void {
    stop()
    let left = TIMES
    timer = setInterval(() => {
      read()
      if (--left > 0) return
      stop()
      // The user may take longer to allow the position.
      void locationSettled().then(read)
    }, EVERY_MS)
    read()
  }

  onBeforeUnmount(stop)
  return { city, location, failed, start }
}
