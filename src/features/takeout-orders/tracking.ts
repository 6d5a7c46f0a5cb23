/*
 * Loads the route of one order and turns it into map markers, a map centre and progress steps.
 * Each load drops the waiting timer, fetches the record and, if the rider is still carrying the
 * order, sets the next timer, so polling keeps itself going. Markers and centre are computed from
 * the record, whereas steps and the stale flag are set by the load itself.
 */
import { computed, ref, shallowRef } from 'vue'
import type { Step } from '@/components/base/StepBar.vue'
import { useRecord } from '@/components/record/record'
import type { Point } from '@/phone'
import type { MapMarker } from '@/phone/map'
import type { DeliveryRoute } from '@/records/takeout-orders'
import { onShow } from '@/runtime/page'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { isOn, listOf, pointOf, recordOf, toNumber } from '@/shell/values'
import riderMark from './marks/deliver_mark.svg?no-inline'
import storeMark from './marks/store_mark.svg?no-inline'
import userMark from './marks/user_mark.svg?no-inline'

const POLL_MS = 30_000
const ON_ITS_WAY = 2

/** The shopper, the store and, until the order is delivered, the rider; each is named by its address. */
function markersOf(route: DeliveryRoute): MapMarker[] {
  // Returns a list so that a place without a point simply adds nothing when spread.
  const marker = (picture: string, point: Point | undefined, name = '') =>
    point ? [{ ...point, name, picture }] : []
  const rider = pointOf(route.delivery_lat, route.delivery_lng)
  const { lat, lng, address } = recordOf(route.delivery_location) ?? {}
  // Any status up to 2 shows the rider, but only exactly 2 is polled: at status 1 the marker is
  // there and no timer is set.
  const isUnderWay = rider && toNumber(route.delivery_status) <= ON_ITS_WAY
  // The rider stands at the point in `delivery_location` if it has one, otherwise at
  // `delivery_lat` and `delivery_lng`. Without the latter pair no rider is drawn at all.
  return [
    ...marker(userMark, pointOf(route.dest_lat, route.dest_lng), route.dest_address),
    ...marker(storeMark, pointOf(route.sender_lat, route.sender_lng), route.sender_address),
    ...(isUnderWay ? marker(riderMark, pointOf(lat, lng) ?? rider, address) : []),
  ]
}

const isTracked = (route?: DeliveryRoute) =>
  toNumber(route?.delivery_status) === ON_ITS_WAY && String(route?.delivery_type) !== '0'

/** Where the page's order is: loaded each time the page shows, and every 30 seconds while a rider carries it. */
export function useTracking() {
  const page = usePage()
  const record = useRecord({
    route: 'app.to_user_order/order_info/order_route',
    params: () => ({ id: page.query.id }),
    pick: ({ data }) => recordOf(data),
    quiet: true,
  })
  const steps = shallowRef<Step[]>([])
  /** The latest request failed, so what is on screen may be old. */
  const isStale = ref(false)
  let cancelPoll: (() => void) | undefined
  const requests = latestOnly()

  async function load(): Promise<DeliveryRoute | undefined> {
    const isLatest = requests.begin()
    cancelPoll?.()
    const route = await record.load()
    // An overtaken load stops here, before it can change the steps or set a second timer.
    if (!isLatest()) return undefined
    isStale.value = !route
    const process = listOf(route?.process)
    // A failed load or an empty process leaves the former steps on screen.
    if (process.length) steps.value = process.map((step) => ({ title: step.content, desc: step.create_at }))
    // Asks the record and not `route`, so a failed load does not end the polling while the record
    // still holds a tracked route.
    if (isTracked(record.data.value)) cancelPoll = page.after(POLL_MS, () => void load())
    return route
  }

  onShow(async () => {
    await page.setAuthPanel()
    void load()
  })

  const markers = computed(() => (record.data.value ? markersOf(record.data.value) : []))
  const centre = computed(() => {
    const route = record.data.value ?? {}
    const wanted = isOn(route.has_deliveryman)
      ? pointOf(route.dest_lat, route.dest_lng)
      : pointOf(route.sender_lat, route.sender_lng)
    return wanted ?? markers.value[0]
  })

  // `load` comes after the spread to replace the record's own, so a reload from outside also
  // renews steps, stale flag and timer.
  return { record: { ...record, load }, steps, isStale, markers, centre }
}
