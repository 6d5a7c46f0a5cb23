/*
 * Turns the table of sample places into records once, at load, and offers distance, nearest-first
 * order and addresses over them. It also builds the tree of provinces, cities and counties from
 * the area data, once for each language, and serves the trees and the map tiles. Regions link the
 * two halves: a place holds only its region id, and its area names are looked up from that.
 */
import { areaList } from '@vant/area-data'
import type { Hono } from 'hono'
import { joinNames } from '@/records/addresses'
import type { AreaTree } from '@/records/app'
import type { Mall, Words } from '../core/mall'
import { mapTile } from '../media/tiles'
import { areaOf, cityOf, provinceOf, regionName } from './regions'
import { table } from './sample-places'

const COUNTRY = 1

export interface Place {
  regionId: number
  lat: number
  lng: number
  name: Words
  street: Words
}

/**
 * Keeps the order of the table, which other code relies on when it takes the first place as a
 * default. Fields are split at a bar with one space on each side.
 */
export const knownPlaces: Place[] = table
  .trim()
  .split('\n')
  .map((line) => {
    const [region, lat, lng, nameZh = '', nameEn = '', streetZh = '', streetEn = ''] = line.split(' | ')
    return {
      regionId: Number(region),
      lat: Number(lat),
      lng: Number(lng),
      name: { zh: nameZh, en: nameEn },
      street: { zh: streetZh, en: streetEn },
    }
  })

/** In metres. */
export function distance(a: { lat: number; lng: number }, b: { lat: number; lng: number }): number {
  const rad = Math.PI / 180
  const h =
    Math.sin(((b.lat - a.lat) * rad) / 2) ** 2 +
    Math.cos(a.lat * rad) * Math.cos(b.lat * rad) * Math.sin(((b.lng - a.lng) * rad) / 2) ** 2
  // The haversine formula on a sphere with a radius of 6,371,000 m. One degree of latitude comes
  // to about 111,195 m.
  return 2 * 6_371_000 * Math.asin(Math.sqrt(h))
}

/** The known places, the nearest first. */
export function placesNear(point: { lat: number; lng: number }): Place[] {
  // Sorts a copy: sorting in place would reorder the shared list and with it the default place.
  return knownPlaces.toSorted((a, b) => distance(point, a) - distance(point, b))
}

export const addressOf = ({ regionId, street }: Place, lang: 'zh' | 'en'): string =>
  joinNames([areaOf(regionId, lang), street[lang]])

/** The place names of a province that no other province has, in both languages. */
export function namesOnlyIn(province: number): Set<string> {
  const all = [areaList.province_list, areaList.city_list, areaList.county_list].flatMap((list) =>
    Object.entries(list).flatMap(([id, zh]) =>
      [zh, regionName(Number(id), 'en')].map((name) => ({
        inside: provinceOf(Number(id)) === province,
        name,
      })),
    ),
  )
  // Names are compared across all three levels and both languages. Chaoyang is a district both in
  // Beijing (110105) and in Changchun (220104), so neither province keeps it.
  const elsewhere = new Set(all.filter((area) => !area.inside).map((area) => area.name))
  return new Set(all.filter((area) => area.inside && !elsewhere.has(area.name)).map((area) => area.name))
}

function areaTree(country: string, lang: keyof Words): AreaTree {
  const provinces: Record<string, Record<string, Record<string, 0>>> = {}
  const db: AreaTree['db'] = { [COUNTRY]: { name: country, py: 'zhongguo' } }
  for (const list of [areaList.province_list, areaList.city_list, areaList.county_list])
    for (const id of Object.keys(list)) db[id] = { name: regionName(Number(id), lang), py: '' }
  // Provinces go in before cities and cities before counties, because each step writes into the
  // objects of the one before. County 330106 ends up under 330000, then 330100.
  for (const id of Object.keys(areaList.province_list)) provinces[id] = {}
  for (const id of Object.keys(areaList.city_list)) provinces[provinceOf(Number(id))]![id] = {}
  for (const id of Object.keys(areaList.county_list)) {
    const city = provinces[provinceOf(Number(id))]?.[cityOf(Number(id))]
    // A county whose city code is not in the list stays out of the tree, though db still has its
    // name.
    if (city) city[id] = 0
  }
  return { db, st: { [COUNTRY]: provinces } }
}

const trees = { zh: areaTree('中国', 'zh'), en: areaTree('China', 'en') }

export function placeRoutes(mall: Mall, web: Hono): void {
  mall.on('app.util/area_js', (call) => ({ area_js: trees[call.locale] }))

  web.get('/tiles/:z/:x/:file', (c) => {
    const [z, x, y] = [c.req.param('z'), c.req.param('x'), c.req.param('file').replace(/\.svg$/, '')].map(
      Number,
    )
    // Text that is no number becomes NaN and fails the integer test, which is why the .svg ending
    // is cut off first.
    if (![z, x, y].every(Number.isInteger) || z! < 0 || z! > 20) return c.text('No such tile', 404)
    // Clients may keep a tile for 365 days without asking again, so a changed drawing at the same
    // address can go unseen that long.
    return c.body(mapTile(z!, x!, y!), 200, {
      'content-type': 'image/svg+xml',
      'cache-control': 'public, max-age=31536000, immutable',
    })
  })
}
