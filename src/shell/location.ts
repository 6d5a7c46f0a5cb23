import { phone } from '@/phone'
import type { Id } from '@/records/reply'
import { post } from './http'
import { toast } from './messages'
import { isOn, recordOf } from './values'

export interface PlaceRecord {
  region_id: Id
  province_id: Id
  city_id: Id
  city_name: string
  area: string
  lat: number | ''
  lng: number | ''
  /** In ms; only on the place that the app works with. */
  expire?: number
}

export interface ChosenCity {
  city_id: Id
  city_name: string
  area_id?: Id
  area_name?: string
}

export interface Position {
  latitude: number | ''
  longitude: number | ''
  address?: string
  fail_res?: string
}

/** `current_location` is the phone's own fix, `location` the place that the app works with. */
export type LocationScope = 'current_location' | 'location' | 'all'

const FIX_MS = 30 * 60_000

export const storedLocation = () => phone.storage.record<PlaceRecord>('location', 'city_id', 'area')
export const storedCity = () => phone.storage.record<ChosenCity>('city', 'city_id')

/** Takes the phone's position unless a valid one is stored. Readers look at the stored records. */
export async function init_location(fresh = false, scope?: LocationScope): Promise<void> {
  phone.storage.remove('location_tip')
  const known = storedLocation()
  if (fresh || !known || (known.expire ?? 0) < Date.now()) return base_location(scope)
  phone.storage.set('location', { ...known, expire: Date.now() + FIX_MS })
  if (!storedCity()) phone.storage.set('city', { city_id: known.city_id, city_name: known.city_name })
}

export async function base_location(scope?: LocationScope): Promise<void> {
  const fix = await phone.position.locate()
  await location_after(
    fix.ok ? fix : { latitude: '', longitude: '', fail_res: JSON.stringify({ reason: fix.reason }) },
    scope,
  )
}

/** Has the mall name the place and stores it; gives the place that the app works with. */
export async function location_after(
  position: Position,
  scope: LocationScope = 'current_location',
): Promise<PlaceRecord | undefined> {
  const reply = await post('app.city/city/get_city_info_by_latlng', {
    lng: position.longitude,
    lat: position.latitude,
    fail_res: position.fail_res ?? '',
  })
  if (reply.errcode !== 0) return undefined
  const info = recordOf(reply.data.city_info)
  const area = recordOf(reply.data.area)
  if (info && isOn(info.status)) toast(info.message)
  if (!info || isOn(info.status) || !area) return undefined
  const place: PlaceRecord = {
    region_id: area.region_id,
    province_id: area.pid_province,
    city_id: area.id,
    city_name: area.name,
    area: position.address || info.area,
    lat: position.latitude,
    lng: position.longitude,
  }
  if (scope !== 'location') phone.storage.set('current_location', place)
  if (scope !== 'current_location' && position.latitude !== '') {
    phone.storage.set('location', { ...place, expire: Date.now() + FIX_MS })
    phone.storage.set('city', { city_id: place.city_id, city_name: place.city_name })
  }
  return storedLocation()
}
