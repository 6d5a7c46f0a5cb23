import { ref } from 'vue'
import type { AreaChoice } from '@/components/service/areas'
import { MAP_POINT, OWN_POSITION } from '@/phone'
import { joinNames } from '@/records/addresses'
import { usePage } from '@/shell/page'
import { pickPlace } from '@/shell/pick-place'
import { pointOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

/** An area by the mall's ids, 0 where there is none, and the point that was picked on the map. */
export interface PlacedArea {
  province_id: number
  city_id: number
  region_id: number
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
  id: number | string
  name: string
}

export const areaIds = ({ province_id, city_id, region_id }: PlacedArea) =>
  [province_id, city_id, region_id].join()

/** Fills the area of a form: by the region picker, or by a place on the map that the mall finds the area of. */
export function usePlaceArea(form: PlacedArea) {
  const page = usePage()
  const t = useTexts('common.app')
  /** The request for the area of the place is running. */
  const finding = ref(false)
  /** Counts the choices: the reply to an earlier one no longer matters. */
  let choices = 0
  /** The point was picked here. */
  let isPicked = false
  /** The area that the mall has found for it. */
  let pickedArea = ''

  function take(province?: NamedArea, city?: NamedArea, region?: NamedArea): void {
    choices++
    finding.value = false
    form.province_id = toNumber(province?.id)
    form.city_id = toNumber(city?.id)
    form.region_id = toNumber(region?.id)
    form.area = joinNames([province, city, region].map((part) => part?.name))
  }

  async function find(address: string): Promise<void> {
    // The former area is not that of the new place: without a reply it has to be chosen anew.
    take()
    const mine = choices
    finding.value = true
    const { lat, lng } = form
    const reply = await page.post('app.user/consignee/compare_address', { address, lat, lng })
    if (mine !== choices) return
    const found = reply.errcode === 0 ? reply.data.data : undefined
    take(found?.province, found?.city, found?.region)
    if (form.area) pickedArea = areaIds(form)
    if (reply.errcode !== 0) page.toast(reply.message)
  }

  return {
    form,
    finding,

    choose({ province, city, region }: AreaChoice): void {
      take(province, city, region)
      if (!isPicked || !pickedArea || pickedArea === areaIds(form)) return
      isPicked = false
      form.lng = form.lat = 0
    },

    /** The point to send. What was moved since it was loaded may lie far from its old one. */
    point: (isMoved: boolean) =>
      isPicked || !isMoved ? { lng: form.lng, lat: form.lat } : { lng: 0, lat: 0 },

    /** Opens the map. Gives the place at once, while its area is still being found. */
    async pick(): Promise<PickedPlace | undefined> {
      const place = await page.whileOpen(pickPlace(pointOf(form.lat, form.lng)))
      if (!place.ok) {
        if (place.reason !== 'cancelled') page.toast(t.failed)
        return undefined
      }
      form.lng = place.longitude
      form.lat = place.latitude
      isPicked = true
      pickedArea = ''
      void find(place.address)
      const unnamed = [OWN_POSITION, MAP_POINT].includes(place.name)
      return { name: unnamed ? place.address : place.name, address: place.address }
    },
  }
}

export type PlaceArea = ReturnType<typeof usePlaceArea>
