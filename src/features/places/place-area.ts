import { ref } from 'vue'
import type { AreaChoice } from '@/components/service/areas'
import { MAP_POINT, OWN_POSITION } from '@/phone'
import { joinNames } from '@/records/addresses'
import type { Id } from '@/records/reply'
import { isUnanswered } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { pickPlace } from '@/shell/pick-place'
import { idOf, pointOf } from '@/shell/values'
import { useTexts } from '@/texts'
import { isSamePlace } from './same-place'

/** An area by the mall's ids, 0 where there is none, and the point that was picked on the map. */
export interface PlacedArea {
  province_id: Id
  city_id: Id
  region_id: Id
  /** The names of the three in one. */
  area: string
  lng: number
  lat: number
}

export interface PickedPlace {
  /** How people call it: its address where it has no name. */
  name: string
  address: string
}

interface NamedArea {
  id: Id
  name: string
}

const idsOf = (...areas: (NamedArea | undefined)[]) => areas.map((area) => idOf(area?.id)).join()
const NO_AREA = idsOf(undefined, undefined, undefined)

export const areaIds = ({ province_id, city_id, region_id }: PlacedArea) =>
  [province_id, city_id, region_id].join()

/**
 * Fills the area of a form: by the region picker, or by a place on the map that the mall finds the area of. The point
 * counts while the `text` of the form's address and the area are those that it came with.
 */
export function usePlaceArea(form: PlacedArea, text: () => string) {
  const page = usePage()
  const t = useTexts('common.app')
  /** The request for the area of the place is running. */
  const finding = ref(false)
  const choices = latestOnly()
  /** What the point came with. Any area fits one that the mall has found none for. */
  let origin = { text: '', area: NO_AREA }
  /** The address of a place whose area is not known because the reply was lost. */
  let unplaced: string | undefined

  function take(province?: NamedArea, city?: NamedArea, region?: NamedArea): void {
    choices.drop()
    unplaced = undefined
    finding.value = false
    form.province_id = idOf(province?.id)
    form.city_id = idOf(city?.id)
    form.region_id = idOf(region?.id)
    form.area = joinNames([province, city, region].map((part) => part?.name))
  }

  /** False when the reply was lost. */
  async function find(address: string): Promise<boolean> {
    // The former area is not that of the new place: without a reply it has to be chosen anew.
    take()
    const isLatest = choices.follow()
    const place = origin
    finding.value = true
    const { lat, lng } = form
    const reply = await page.post('app.user/consignee/compare_address', { address, lat, lng })
    const found = reply.errcode === 0 ? reply.data.data : undefined
    place.area = idsOf(found?.province, found?.city, found?.region)
    if (!isLatest()) return true
    take(found?.province, found?.city, found?.region)
    if (reply.errcode !== 0) page.toast(reply.message)
    if (isUnanswered(reply)) unplaced = address
    return unplaced === undefined
  }

  /** The point to send; 0 for one that may lie far from the address by now. */
  function point(): Pick<PlacedArea, 'lng' | 'lat'> {
    const isThere =
      [areaIds(form), NO_AREA].includes(origin.area) && isSamePlace(text(), origin.text, form.area)
    return isThere ? { lng: form.lng, lat: form.lat } : { lng: 0, lat: 0 }
  }

  return {
    form,
    finding,
    point,

    /** The form was filled with an address whose point came with this text. */
    load(placed: string): void {
      origin = { text: placed, area: areaIds(form) }
    },

    /** Before saving: asks again for an area that did not come. False when the reply was lost once more. */
    settle: async () => unplaced === undefined || find(unplaced),

    choose: ({ province, city, region }: AreaChoice) => take(province, city, region),

    /** Opens the map. `write` puts the place into the form at once, while its area is still being found. */
    async pick(write: (place: PickedPlace) => void): Promise<void> {
      const { lat, lng } = point()
      const place = await page.whileOpen(pickPlace(pointOf(lat, lng)))
      if (!place.ok) {
        if (place.reason !== 'cancelled') page.toast(t.failed)
        return
      }
      form.lng = place.longitude
      form.lat = place.latitude
      const unnamed = [OWN_POSITION, MAP_POINT].includes(place.name)
      write({ name: unnamed ? place.address : place.name, address: place.address })
      origin = { text: text(), area: NO_AREA }
      await find(place.address)
    },
  }
}

export type PlaceArea = ReturnType<typeof usePlaceArea>
