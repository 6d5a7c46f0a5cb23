import { areaList } from '@vant/area-data'
import { joinNames } from '@/records/addresses'
import type { Words } from '../core/mall'
import { latinName } from './latin-names'

const levels = [areaList.province_list, areaList.city_list, areaList.county_list]

/** The name of a province, city or region; "" for an id that names none. */
export function regionName(id: number, lang: keyof Words = 'zh'): string {
  for (const level of levels) if (level[id]) return lang === 'en' ? latinName(id, level[id]) : level[id]
  return ''
}

export const provinceOf = (id: number): number => Math.floor(id / 10_000) * 10_000
export const cityOf = (id: number): number => Math.floor(id / 100) * 100

/** The joined names down to a region or city; a city that is also a province appears once. */
export const areaOf = (id: number, lang: keyof Words = 'zh'): string =>
  joinNames([...new Set([provinceOf(id), cityOf(id), id].map((part) => regionName(part, lang)))])

/** Whether the ids name a province, a city in it and, unless 0, a region in that. */
export function fitTogether(province: number, city: number, region: number): boolean {
  const inCity = region === 0 || (cityOf(region) === city && regionName(region) !== '')
  return regionName(city) !== '' && city !== province && provinceOf(city) === province && inCity
}

/** The smallest area named in an address; 0 when it names no city. */
export function regionIn(address: string): number {
  const cities = Object.entries(areaList.city_list)
  const first = (nameOf: (name: string) => string) =>
    cities
      .map(([id, name]) => ({ id: Number(id), at: address.indexOf(nameOf(name)) }))
      .filter(({ at }) => at >= 0)
      .sort((a, b) => a.at - b.at)[0]?.id
  // Street and province names can contain the name of a city, so try the full name first.
  const city = first((name) => name) ?? first((name) => name.replace(/市$/, '')) ?? 0
  const region = Object.entries(areaList.county_list).find(
    ([id, name]) => cityOf(Number(id)) === city && address.includes(name),
  )
  return Number(region?.[0] ?? city)
}
