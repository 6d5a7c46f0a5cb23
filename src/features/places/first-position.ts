import { screenChanged } from '@/runtime/stray-taps'
import { locationSettled, storedLocation } from '@/shell/location'
import { usePage } from '@/shell/page'

/** A page that is opened by a link loads before the first position is there: this runs when it has come. */
export function onFirstPosition(run: () => unknown, page = usePage()): void {
  if (storedLocation()?.lat) return
  void page.whileOpen(locationSettled()).then(async () => {
    if (!storedLocation()?.lat) return
    await run()
    // Another row may lie under the finger now.
    if (page.shown) screenChanged()
  })
}
