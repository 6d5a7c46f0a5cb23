import { locationSettled, storedLocation } from '@/shell/location'
import { usePage } from '@/shell/page'

/** A page that is opened by a link loads before the first position is there: this runs when it has come. */
export function onFirstPosition(run: () => unknown, page = usePage()): void {
  if (storedLocation()?.lat) return
  void page.whileOpen(locationSettled()).then(() => storedLocation()?.lat && run())
}
