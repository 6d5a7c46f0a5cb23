import type { RouteName } from '@/records/routes'
import { type ConsigneeRecord, fullAddress } from '@/records/addresses'
import type { Catalogue } from '../catalogue/catalogue'
import { type Call, type CallOf, type Mall, refuse, w, type Words } from '../core/mall'
import { distance, placesNear } from '../places/places'
import { areaOf, cityOf, fitTogether, provinceOf, regionIn, regionName } from '../places/regions'
import { sayStreet } from './sample-streets'

export interface Address {
  id: number
  userId: number
  name: string
  mobile: string
  dialCode: string
  provinceId: number
  cityId: number
  /** 0 in a city without regions. */
  regionId: number
  street: string
  lng: number
  lat: number
  isDefault: boolean
  /** Used by takeout: how to address the person, the place's kind, its name on the map and the door. */
  sex: number
  kind: number
  place: string
  door: string
}

/** Why an order cannot be delivered to an address; nothing when it can. */
export type DeliveryLimit = (address: Address, call: CallOf<RouteName>) => Words | undefined

const HAINAN = 460_000

const notToHainan: DeliveryLimit = (address) =>
  address.provinceId === HAINAN
    ? { zh: '该地区暂不支持配送', en: 'We do not deliver to this area yet' }
    : undefined

export class Addresses {
  private all = new Map<number, Address>()
  /** Modules add their own, such as the delivery range of a takeout store. */
  readonly limits: DeliveryLimit[] = [notToHainan]

  constructor(private mall: Mall) {}

  /** The default one first, then the newest. */
  of(userId: number): Address[] {
    const own = [...this.all.values()].filter((address) => address.userId === userId)
    return own.sort((a, b) => Number(b.isDefault) - Number(a.isDefault) || b.id - a.id)
  }

  get(userId: number, id: number): Address | undefined {
    const address = this.all.get(id)
    return address?.userId === userId ? address : undefined
  }

  /** The address with that id; for 0 the default one, else the newest. */
  chosen(userId: number, id: number): Address | undefined {
    return id ? this.get(userId, id) : this.of(userId)[0]
  }

  /** Adds an address, or replaces the user's own one with that id. */
  save(address: Omit<Address, 'id'> & { id?: number }): Address {
    const id = address.id || this.mall.nextId()
    const saved = { ...address, id }
    if (saved.isDefault) for (const other of this.of(saved.userId)) other.isDefault = false
    this.all.set(id, saved)
    return saved
  }

  remove(userId: number, id: number): void {
    if (this.get(userId, id)) this.all.delete(id)
  }

  limit(address: Address, call: Call): Words | undefined {
    for (const limit of this.limits) {
      const words = limit(address, call)
      if (words) return words
    }
    return undefined
  }
}

/** A street that was picked on the map begins with its area, which then stays in that language. */
function areaText({ regionId, cityId, street }: Address, lang: keyof Words = 'zh'): string {
  const area = w(areaOf(regionId || cityId), areaOf(regionId || cityId, 'en'))
  return Object.values(area).find((text) => street.startsWith(text)) ?? area[lang]
}

export function addressText(address: Address): string {
  const { street, place, door } = address
  return fullAddress({ area: areaText(address), address: street, location_address: place, doorplate: door })
}

/** The record as it goes over the wire; with `toOrder` it also tells whether an order reaches the address. */
export function consigneeRecord(
  addresses: Addresses,
  address: Address,
  call: Call,
  toOrder: boolean,
): ConsigneeRecord {
  const limit = toOrder ? addresses.limit(address, call) : undefined
  return {
    id: address.id,
    consignee: address.name,
    mobile: address.mobile,
    code: address.dialCode,
    province_id: address.provinceId,
    city_id: address.cityId,
    region_id: address.regionId,
    area: areaText(address, call.locale),
    country: call.say({ zh: '中国', en: 'China' }),
    province: regionName(address.provinceId, call.locale),
    city: regionName(address.cityId, call.locale),
    region: regionName(address.regionId, call.locale),
    address: sayStreet(call, address.street),
    lng: address.lng,
    lat: address.lat,
    is_default: address.isDefault ? 1 : 0,
    disabled: limit ? 1 : 0,
    disabled_msg: limit ? call.say(limit) : '',
    sex: address.sex,
    type: address.kind,
    location_address: sayStreet(call, address.place),
    doorplate: sayStreet(call, address.door),
  }
}

/** The place and its door, as a rider needs them; the street of an address that was not picked on the map. */
export function placeText({ place, door, street }: Address): string {
  return place ? `${place} ${door}`.trim() : street
}

function takeoutWords(address: Address, call: Call): Partial<ConsigneeRecord> {
  const kind = [w('家', 'Home'), w('公司', 'Work'), w('学校', 'School')][address.kind - 1]
  const sex = [w('先生', 'Sir'), w('女士', 'Madam')][address.sex - 1]
  return {
    typename: kind ? call.say(kind) : '',
    sexname: sex ? call.say(sex) : '',
    address_title: sayStreet(call, placeText(address)),
  }
}

/** The region of the nearest place that the mall knows; 0 when none is near. */
function regionAt(lat: number, lng: number): number {
  const [place] = placesNear({ lat, lng })
  return place && distance(place, { lat, lng }) < 50_000 ? place.regionId : 0
}

export function addressRoutes(mall: Mall, addresses: Addresses, catalogue: Catalogue): void {
  const own = <F extends string>(call: Call<F>, field: NoInfer<F>) =>
    addresses.get(call.user, call.number(field)) ?? refuse('地址不存在', 'This address does not exist')

  mall.on('app.user/consignee/consignee_list', (call) => {
    // Goods that are not shipped can be had everywhere.
    const isShipped = catalogue.article(call.number('goods_id'))?.type === 'goods'
    const toOrder = call.text('cart') === '1' || isShipped
    const record = (address: Address) => consigneeRecord(addresses, address, call, toOrder)
    if (call.form.id === undefined) return { data: addresses.of(call.user).map(record) }
    const chosen = addresses.chosen(call.user, call.number('id'))
    return { data: chosen && { ...record(chosen), ...takeoutWords(chosen, call) } }
  })

  mall.on('app.user/consignee/consignee_data', (call) => ({
    data: consigneeRecord(addresses, own(call, 'consignee_id'), call, false),
  }))

  mall.on('app.user/consignee/consignee_save', (call) => {
    const id = call.number('consignee_id')
    const old = id ? own(call, 'consignee_id') : undefined
    const need = (field: 'consignee' | 'mobile' | 'address', zh: string, en: string) =>
      call.text(field) || refuse(zh, en)
    const provinceId = call.number('province_id')
    const cityId = call.number('cityid')
    const regionId = call.number('region_id')
    // Takeout forms have no switch for the default address.
    const keepsDefault = call.text('cart') === '1' && old?.isDefault === true
    const isDefault = call.text('is_default') === '1' || keepsDefault || addresses.of(call.user).length === 0
    const fields = {
      name: need('consignee', '请填写收货人姓名', 'Please enter consignee'),
      mobile: need('mobile', '请填写收货人手机号码', 'Please enter phone'),
      street: need('address', '请填写详细地址', 'Please enter the detailed address'),
    }
    if (!/^\+?[\d\s-]{5,20}$/.test(fields.mobile)) refuse('手机号码不正确', 'The phone number is not valid')
    if (!fitTogether(provinceId, cityId, regionId)) refuse('请选择所在地区', 'Please select area')
    const saved = addresses.save({
      ...fields,
      id: old?.id,
      userId: call.user,
      dialCode: call.text('code'),
      provinceId,
      cityId,
      regionId,
      lng: call.number('lng'),
      lat: call.number('lat'),
      isDefault,
      sex: call.number('sex'),
      kind: call.number('type'),
      place: call.text('location_address'),
      door: call.text('doorplate'),
    })
    call.tell('保存成功', 'Saved')
    const disabled = call.text('cart') === '1' && addresses.limit(saved, call) ? 1 : 0
    return { jump_info: { id: saved.id, disabled } }
  })

  mall.on('app.user/consignee/consignee_del', (call) => {
    addresses.remove(call.user, own(call, 'id').id)
    call.tell('删除成功', 'Deleted')
    return {}
  })

  mall.on('app.user/consignee/compare_address', (call) => {
    const found = regionIn(call.text('address')) || regionAt(call.number('lat'), call.number('lng'))
    if (!found) return {}
    const named = (id: number) => ({ id, name: regionName(id, call.locale) })
    const city = cityOf(found)
    const region = found === city ? {} : { region: named(found) }
    return { data: { province: named(provinceOf(found)), city: named(city), ...region } }
  })
}
