import { onBeforeUnmount, ref } from 'vue'
import { phone } from '@/phone'
import { locationSettled, placeText, storedCity, storedLocation } from '@/shell/location'

const EVERY_MS = 1000
const TIMES = 10

/** The city and the place that the app works with: polled for ten seconds, and read again after a late position. */
export function useStoredPlaces() {
  const city = ref('')
  const location = ref('')
  /** The phone gave no position, or one that the mall does not serve. */
  const failed = ref(false)
  let hasEnded = false
  let timer: ReturnType<typeof setInterval> | undefined

  function read(): void {
    city.value = storedCity()?.city_name || city.value
    location.value = placeText(storedLocation()) || location.value
    failed.value = !location.value && (hasEnded || Boolean(phone.storage.get('location_tip')))
    if (storedLocation() && storedCity()) stop()
  }

  function stop(): void {
    clearInterval(timer)
  }

  /** The user may take longer than the poll to allow the position. */
  async function readAtEnd(): Promise<void> {
    await locationSettled()
    hasEnded = true
    read()
  }

  function start(): void {
    stop()
    let left = TIMES
    timer = setInterval(() => {
      read()
      if (--left === 0) stop()
    }, EVERY_MS)
    read()
    void readAtEnd()
  }

  onBeforeUnmount(stop)
  return { city, location, failed, start }
}
