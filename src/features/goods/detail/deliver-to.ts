import { ref } from 'vue'
import type { AreaChoice } from '@/components/service/areas'
import { joinAddress } from '@/features/places/stores'
import { type ConsigneeRecord, streetAddress } from '@/records/addresses'
import type { AreaTree } from '@/records/app'
import type { Id } from '@/records/reply'
import { loadAreas, storedAreas } from '@/shell/areas'
import { locateOnceAgreed } from '@/shell/first-run'
import { isUnanswered } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { locationSettled, resolvePlace, storedCity, storedLocation, suggestPlace } from '@/shell/location'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { isOn, toNumber } from '@/shell/values'
import type { DetailTexts } from './config'

/** An address or, with id 0, an area; `blocked` tells why the goods cannot be bought for it. */
interface Place {
  id: Id
  text: string
  blocked: string
}

/** Where goods would be delivered, and whether they can be. */
export function useDeliverTo(goodsId: string, t: DetailTexts) {
  const page = usePage()
  const place = ref<Place>({ id: 0, text: '', blocked: '' })
  /** The place is being looked for. */
  const finding = ref(false)
  const addresses = ref<Place[]>([])
  const choices = latestOnly()

  function settle(next: Place): void {
    choices.drop()
    place.value = next
  }

  const addressText = (record: ConsigneeRecord) =>
    joinAddress([record.country, record.province, record.city, record.region], streetAddress(record))

  /** The last name decides: the mall knows areas by their names. */
  async function takeArea(text: string, name: string): Promise<void> {
    // The former result stays until the reply comes, so that the row does not flicker.
    settle({ id: 0, text, blocked: place.value.blocked })
    const isLatest = choices.follow()
    const reply = await page.post('app.goods/goods/goods_sku_check', { goods_id: goodsId, area: name })
    if (!isLatest()) return
    // Without a reply nothing is known: the mall checks again when the goods are bought.
    place.value.blocked = reply.errcode === 0 || isUnanswered(reply) ? '' : reply.message
  }

  /** The user's own address; false when there is none. */
  async function takeDefaultAddress(): Promise<boolean> {
    const isLatest = choices.follow()
    const reply = await page.post('app.user/consignee/consignee_list', { id: 0, goods_id: goodsId })
    const record = reply.errcode === 0 ? (reply.data.data as ConsigneeRecord | undefined) : undefined
    if (!isLatest()) return true
    if (!toNumber(record?.id)) return false
    const blocked = isOn(record!.disabled) ? record!.disabled_msg || t.no_quantity_in_the_area : ''
    settle({ id: record!.id, text: addressText(record!), blocked })
    return true
  }

  /** The place where the shopper seems to be, or else the first area of the chosen city. */
  async function takePresentArea(): Promise<void> {
    const isLatest = choices.follow()
    await page.whileOpen(loadAreas())
    const tree = storedAreas()
    if (!tree) return
    const names = (await page.whileOpen(presentArea(tree))) ?? firstArea(tree, storedCity()?.city_id)
    if (!isLatest()) return
    if (names) await takeArea(joinAddress(names), names.at(-1)!)
    else settle({ id: 0, text: '', blocked: t.please_select_send_area })
  }

  async function presentArea(tree: AreaTree): Promise<string[] | undefined> {
    // Right after the app's start its own position is still on its way.
    if (!storedLocation()?.lat) await page.whileOpen(locationSettled())
    const known = storedLocation()
    if (known) {
      const city = storedCity()
      if (city && String(city.city_id) !== String(known.city_id)) return undefined
      return areaNames(tree, [known.province_id, known.city_id, known.region_id])
    }
    const fix = await page.whileOpen(locateOnceAgreed())
    if (!fix.ok) return undefined
    const reply = await page.whileOpen(resolvePlace({ lng: fix.longitude, lat: fix.latitude }))
    if (reply.errcode !== 0) return undefined
    const found = reply.data.place
    suggestPlace({ ...found, area: undefined })
    return areaNames(tree, [found.province_id, found.city_id, found.region_id])
  }

  return {
    place,
    finding,
    addresses,

    /**
     * Starts with the user's address, for which the mall may bar goods of any type, or with the area around the
     * shopper, which matters only where goods are shipped.
     */
    async find(isShipped: boolean): Promise<void> {
      finding.value = true
      if (!(getToken() && (await takeDefaultAddress())) && isShipped) await takePresentArea()
      finding.value = false
    },

    /** Which sheet lets the shopper choose another place. */
    async chooser(): Promise<'address' | 'area'> {
      if (!getToken()) return 'area'
      if (addresses.value.length) return 'address'
      const reply = await page.post('app.user/consignee/consignee_list', { goods_id: goodsId })
      const records = reply.errcode === 0 ? reply.data.data : []
      addresses.value = (Array.isArray(records) ? records : []).map((record) => ({
        id: record.id,
        text: addressText(record),
        blocked: isOn(record.disabled) ? t.no_quantity_in_the_area : '',
      }))
      return addresses.value.length ? 'address' : 'area'
    },

    takeAddress: (address: Place) => settle({ ...address }),
    takeChoice: ({ area, region, city, province }: AreaChoice) =>
      takeArea(area, (region ?? city ?? province).name),

    /** True when the goods can be bought for the place; else the shopper is told why not. */
    allows(): boolean {
      if (place.value.blocked) page.toast(place.value.blocked)
      return !place.value.blocked
    },
  }
}

/** The names of areas; nothing when the tree lacks one of them. */
export function areaNames(tree: AreaTree, ids: Id[]): string[] | undefined {
  const names = ids.flatMap((id) => tree.db[id]?.name ?? [])
  return names.length === ids.length ? names : undefined
}

/** Country, province, city and first region: of the city with this id, or of the first that has regions. */
export function firstArea(tree: AreaTree, cityId?: Id): string[] | undefined {
  for (const [country, provinces] of Object.entries(tree.st)) {
    for (const [province, cities] of Object.entries(provinces)) {
      for (const [city, regions] of Object.entries(cities)) {
        const [region] = Object.keys(regions)
        if (!region || (cityId !== undefined && city !== String(cityId))) continue
        return areaNames(tree, [country, province, city, region])
      }
    }
  }
  return undefined
}
