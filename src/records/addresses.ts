import type { Flag, Id } from './reply'

/** A delivery address. The takeout module adds the fields from `sex` on. */
export interface ConsigneeRecord {
  id: Id
  consignee: string
  mobile: string
  /** Dial code without "+". */
  code?: string
  province_id: number
  city_id: number
  /** Absent or 0 in a city without regions. */
  region_id?: number
  /** The names of province, city and region, joined. */
  area: string
  /** The names of the levels come in replies for goods and in prize records only. */
  country?: string
  province?: string
  city?: string
  region?: string
  address: string
  lng?: number | string
  lat?: number | string
  is_default: Flag
  /** 1 when the cart or the goods cannot be delivered there; `disabled_msg` says why. */
  disabled?: Flag
  disabled_msg?: string
  sex?: number
  /** 1 home, 2 company, 3 school. */
  type?: number
  location_address?: string
  doorplate?: string
  /** `type`, `sex` and the place in words; they come with the one address that a confirmation loads. */
  typename?: string
  sexname?: string
  address_title?: string
}

/** The parts of an address in a row. Chinese names follow each other without a gap; Latin ones need it. */
export const joinNames = (names: (string | undefined)[]): string =>
  names
    .map((name = '') => String(name).replace(/[a-z]$/i, '$& '))
    .join('')
    .trim()

type WrittenAddress = Pick<ConsigneeRecord, 'area' | 'address' | 'location_address' | 'doorplate'>

/**
 * The address from the street to the door. One that the takeout form saved has the area in its `address` too,
 * and its place and door in fields of their own: the door stands nowhere else.
 */
export function streetAddress(record: WrittenAddress): string {
  const { area = '', address = '', location_address: place = '', doorplate: door } = record
  let text = String(address)
  if (text.startsWith(area)) text = text.slice(area.length)
  if (!(area + text).includes(place)) text += ` ${place}`
  if (door) text += ` ${door}`
  return text.trim()
}

/** The address from the province to the door. */
export function fullAddress(record: WrittenAddress): string {
  return joinNames([record.area, streetAddress(record)])
}

interface NamedArea {
  id: number
  name: string
}

/** The areas that a place lies in. */
interface PlaceAreas {
  province: NamedArea
  city: NamedArea
  region?: NamedArea
}

/** From `sex` on they belong to takeout. */
export type AddressField =
  | 'consignee_id'
  | 'consignee'
  | 'mobile'
  | 'code'
  | 'country_id'
  | 'province_id'
  | 'cityid'
  | 'region_id'
  | 'address'
  | 'lat'
  | 'lng'
  | 'is_default'
  | 'sex'
  | 'location_address'
  | 'doorplate'
  | 'type'
  | 'cart'

declare module './routes' {
  interface Routes {
    /** One record (nothing when there is none) when an id was sent, else the list. */
    'app.user/consignee/consignee_list': { data: ConsigneeRecord[] | ConsigneeRecord | undefined }
    'app.user/consignee/consignee_data': { data?: ConsigneeRecord }
    'app.user/consignee/consignee_save': { jump_info?: { id: Id; disabled: Flag } }
    'app.user/consignee/consignee_del': object
    'app.user/consignee/compare_address': { data?: PlaceAreas }
    /** Where a prize of the lucky draw goes; it is told once. */
    'app.score_draw/score_draw/prize_consignee': object
  }

  interface SentFields {
    'app.user/consignee/consignee_list': 'id' | 'cart' | 'goods_id'
    'app.user/consignee/consignee_data': 'consignee_id'
    'app.user/consignee/consignee_save': AddressField
    'app.user/consignee/consignee_del': 'id'
    'app.user/consignee/compare_address': 'address' | 'lat' | 'lng'
    'app.score_draw/score_draw/prize_consignee': 'prize_id' | 'user_consignee'
  }
}
