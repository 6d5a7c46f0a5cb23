import { computed, ref } from 'vue'
import { phone } from '@/phone'
import { locationSettled, placeText, storedCity, storedLocation } from '@/shell/location'

/** The names of the city and the place that the app works with. They stay while a new position is taken. */
export function useStoredPlaces() {
  const city = computed<string>((before = '') => storedCity()?.city_name || before)
  const location = computed<string>((before = '') => placeText(storedLocation()) || before)
  const located = ref(false)
  void locationSettled().then(() => (located.value = true))
  return {
    city,
    location,
    /** The phone gave no position, or one that the mall does not serve. */
    failed: computed(() => !location.value && (located.value || Boolean(phone.storage.get('location_tip')))),
  }
}
