import { watch } from 'vue'
import { phone } from '@/phone'
import type { CityInfoReply } from '@/records/app'
import type { ApiReply, Id } from '@/records/reply'
import { locateOnceAgreed } from './first-run'
import { badReply, dropStoredReplies, post } from './http'
import { toast } from './messages'
import { store } from './store'
import { isOn, recordOf } from './values'

export interface PlaceRecord {
  region_id: Id
  province_id: Id
  city_id: Id
  city_name: string
  /** The address. A place that was found for a goods page has none. */
  area?: string
  lat: number | ''
  lng: number | ''
  /** In ms; only on the place that the app works with. */
  expire?: number
}

export type Coordinates = Pick<PlaceRecord, 'lat' | 'lng'>

export interface District {
  area_id: Id
  area_name: string
}

export interface ChosenCity extends Partial<District> {
  city_id: Id
  city_name: string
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
const CHOICE_MS = 7 * 24 * 3600_000

/**
 * The storage keys of who has chosen the city and the place in this run, perhaps in another window: a user's id, or a
 * guest.
 */
const CITY_BY = 'city_chosen'
const PLACE_BY = 'place_chosen'
const GUEST = 'guest'

export const storedLocation = () => phone.storage.record<PlaceRecord>('location', 'city_id')
export const storedCity = () => phone.storage.record<ChosenCity>('city', 'city_id')
export const storedFix = () => phone.storage.record<PlaceRecord>('current_location', 'city_id', 'lat', 'lng')

/** What people are told about a place. */
export const placeText = (place?: PlaceRecord): string => place?.area || place?.city_name || ''

function writeCity(city: ChosenCity): void {
  const before = storedCity()
  phone.storage.set('city', city)
  if (!before || String(before.city_id) === String(city.city_id)) return
  // The home reloads when it finds the flag; cached replies are those of the former city.
  phone.storage.set('city_change', 1)
  dropStoredReplies()
}

const cityOf = ({ city_id, city_name }: ChosenCity): ChosenCity => ({ city_id, city_name })

/** Until the mall has told who is signed in, it is a guest. */
const chooser = () => String(store.userInfo?.id ?? GUEST)

/** Stores the city that the shopper chose. */
export function saveCity(city: ChosenCity): void {
  phone.storage.set(CITY_BY, chooser())
  writeCity(city)
}

const writeLocation = (place: PlaceRecord, ms: number) =>
  phone.storage.set('location', { ...place, expire: Date.now() + ms })

/** Stores the place that the shopper chose, and its city. */
export function savePlace(place: PlaceRecord, district?: District): void {
  phone.storage.set(PLACE_BY, chooser())
  writeLocation({ ...place, ...district }, CHOICE_MS)
  saveCity({ ...cityOf(place), ...district })
}

const isPlaced = () => Boolean(storedLocation()?.lat)

/** Stores where the shopper seems to be, unless a place was chosen meanwhile. A city that is known stays. */
export function suggestPlace(place: PlaceRecord): void {
  if (!isPlaced()) writeLocation(place, CHOICE_MS)
  if (!storedCity()) writeCity(cityOf(place))
}

export interface ResolvedPlace {
  place: PlaceRecord
  district: District
}

/** The errcode for a place that the mall does not serve. */
const UNSERVED = 99003

function readPlace(reply: ApiReply<CityInfoReply>, point: Coordinates): ApiReply<ResolvedPlace> {
  if (reply.errcode !== 0) return { ...reply, data: {} as never }
  const info = recordOf(reply.data.city_info)
  const area = recordOf(reply.data.area)
  if (info && isOn(info.status)) return { errcode: UNSERVED, message: info.message, data: {} as never }
  if (!info || !area) return badReply()
  const { lat, lng } = recordOf(info.location) ?? point
  const place: PlaceRecord = {
    region_id: area.region_id,
    province_id: area.pid_province,
    city_id: area.id,
    city_name: area.name,
    area: info.area ?? '',
    lat,
    lng,
  }
  return { ...reply, data: { place, district: { area_id: area.region_id, area_name: area.region_name } } }
}

/** Has the mall name a point; stores nothing. A place that it does not serve is a failure with its message. */
export async function resolvePlace(
  point: Coordinates,
  more?: { fail_res: unknown },
): Promise<ApiReply<ResolvedPlace>> {
  const params = { lng: point.lng, lat: point.lat, ...more }
  return readPlace(await post('app.city/city/get_city_info_by_latlng', params), point)
}

let fixing: Promise<unknown> | undefined
let endWait = (): void => undefined

/** At the app's start: the place of the last run is gone, and the first position is waited for from now on. */
export function awaitPosition(): void {
  for (const key of ['location', CITY_BY, PLACE_BY]) phone.storage.remove(key)
  fixing = new Promise<void>((resolve) => (endWait = resolve))
}

/** Resolves when the position that is requested at the start has been stored, or has failed. */
export const locationSettled = async (): Promise<void> => void (await fixing)

/** Takes the phone's position. Readers look at the stored records. */
export async function init_location(scope: LocationScope): Promise<void> {
  phone.storage.remove('location_tip')
  await (fixing = base_location(scope))
  endWait()
}

/** What a guest has chosen is the user's from now on, what another user has chosen is nobody's. True for the latter. */
function isOthers(key: string, user: string): boolean {
  const chosenBy = phone.storage.text(key)
  const isOther = !['', GUEST, user].includes(chosenBy)
  phone.storage.set(key, isOther || !chosenBy ? undefined : user)
  return isOther
}

// The place of another user goes at once, the city when the phone tells another.
watch(
  () => store.userInfo?.id,
  (user) => {
    if (!user) return
    const [isOtherCity, isOtherPlace] = [CITY_BY, PLACE_BY].map((key) => isOthers(key, String(user)))
    if (isOtherPlace) phone.storage.set('location', storedCity())
    if (isOtherCity || isOtherPlace) void init_location('all')
  },
  { flush: 'sync' },
)

/**
 * Takes a fresh fix and stores it; it replaces neither a place nor a city that the shopper has chosen. Its
 * coordinates are empty when the phone gave none.
 */
export async function base_location(
  scope: LocationScope = 'current_location',
): Promise<PlaceRecord | undefined> {
  const fix = await locateOnceAgreed()
  const place = await nameFix(
    fix.ok ? fix : { latitude: '', longitude: '', fail_res: JSON.stringify({ reason: fix.reason }) },
    scope,
  )
  if (!place?.lat || scope === 'current_location') return place
  if (!isPlaced()) writeLocation(place, FIX_MS)
  if (!phone.storage.get(CITY_BY)) writeCity(cityOf(place))
  return place
}

/** Has the mall name a place that the shopper picked, and stores it; gives the place that the app works with. */
export async function location_after(
  position: Position,
  scope: LocationScope = 'current_location',
): Promise<PlaceRecord | undefined> {
  const place = await nameFix(position, scope)
  if (!place) return undefined
  if (place.lat && scope !== 'current_location') {
    phone.storage.set(PLACE_BY, chooser())
    writeLocation(place, FIX_MS)
    saveCity(cityOf(place))
  }
  return storedLocation()
}

/** Stores the phone's own fix where the scope has it. */
async function nameFix(position: Position, scope: LocationScope): Promise<PlaceRecord | undefined> {
  const point = { lat: position.latitude, lng: position.longitude }
  const reply = await resolvePlace(point, { fail_res: position.fail_res ?? '' })
  if (reply.errcode === UNSERVED) toast(reply.message)
  if (reply.errcode !== 0) return undefined
  const place = { ...reply.data.place, ...point }
  if (position.address) place.area = position.address
  if (scope !== 'location') phone.storage.set('current_location', place)
  return place
}
