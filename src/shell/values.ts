import { toRaw } from 'vue'
import type { Point } from '@/phone'
import type { Id } from '@/records/reply'
import type { KeyedFields, RouteName, Routes } from '@/records/routes'

/* The readers of what a server sends. It may write flags and numbers as texts, and an empty record as `[]`. */

const isNumeric = (value: unknown) => !Number.isNaN(toNumber(value, NaN))

/** Some servers write an empty text as `false`; a flag that is off may read as "", too. */
const isNothing = (value: unknown) => value === null || value === false

/** All fields that are typed as a record with any keys. Where these are ids, it never reads as a list. */
const keysAreIds: Record<KeyedFields<Routes[RouteName]>, boolean> = {
  custom_service: true,
  db: true,
  pm_info: true,
  st: true,
  total: true,
  city_list: false,
  data: false,
  order_info: false,
  param: false,
  service_man_id: false,
  style: false,
  system_config: false,
}
const keyedById = new Set(Object.entries(keysAreIds).flatMap(([name, areIds]) => (areIds ? name : [])))
/** Read by their keys, however deep: a `null` inside keeps its key, as "". */
const keepKeys = new Set(['st', 'custom_service'])
/** Lists that are read by position: a `null` inside keeps its place, as "". */
const keepPlaces = new Set(['uinfo', 'avatars', 'max_height_image'])

/** Texts that may be all digits, as phone numbers are: some servers then write them as numbers, and 0 for none. */
const textFields =
  /(name|title|memo|consignee|address|doorplate|mobile|tel|phone|account_number|(^|_)(code|sn))$/
/** Texts of digits, too, but 0 is one of them. */
const specification = /(^|_)spec$/

/** What the mall sent, by what was read from it. */
const received = new WeakMap<object, object>()

/**
 * A record or list as it came, with what the app has written into it since: for what goes back to the mall, which
 * may refuse it when a field is missing that was `null`. A copy no longer knows: spread `asReceived(record)`, not
 * the record.
 */
export function asReceived<T>(record: T): T {
  const read: unknown = toRaw(record)
  if (!read || typeof read !== 'object') return record
  const sent = received.get(read)
  if (!Array.isArray(read)) return Object.fromEntries(putBack(sent, Object.keys(read), read)) as T
  const places = Object.entries(sent ?? []).filter(
    ([, item], _, all) => item !== null || all.length === read.length,
  )
  // Rows were added or removed.
  if (places.length !== read.length) return read.map(asReceived) as T
  const whole = putBack(
    sent,
    places.map(([place]) => place),
    read,
  )
  return (Array.isArray(sent ?? read) ? [...whole.values()] : Object.fromEntries(whole)) as T
}

/** Puts what was read in its place. A `null`, `false` or number stays while there is only what it reads as. */
function putBack(sent: object | undefined, places: string[], read: object): Map<string, unknown> {
  const whole = new Map<string, unknown>(Object.entries(sent ?? {}))
  Object.values(read).forEach((item: unknown, i) => {
    const place = places[i]!
    const was = whole.get(place)
    const isBlank = item === undefined || item === '' || item === 0
    const isAsSent = typeof was === 'number' ? readData(was, place) === item : isBlank && isNothing(was)
    if (!isAsSent) whole.set(place, asReceived(item))
  })
  return whole
}

const isKeyedByPosition = (value: object) => {
  const keys = Object.keys(value)
  return keys.length > 0 && keys.every((key) => /^\d+$/.test(key))
}

/**
 * `null` reads as absent, `false` as an empty text, and a record keyed by position as the list that it is. In a
 * list of numbers, such as the counts of tabs, `null` keeps its place as 0.
 */
export function readData(value: unknown, name = ''): unknown {
  if (value === false) return ''
  if (typeof value === 'number' && textFields.test(name)) return String(value || '')
  if (typeof value === 'number' && specification.test(name)) return String(value)
  if (value === null || typeof value !== 'object') return value ?? undefined
  const read = readInside(value, name)
  received.set(read, value)
  return read
}

function readInside(value: object, name: string): object {
  if (keepKeys.has(name)) return withBlanks(value)
  if (keepPlaces.has(name)) return readInside(withBlanks(value), '')
  const isList = Array.isArray(value) || (!keyedById.has(name) && isKeyedByPosition(value))
  return isList ? readList(Object.values(value)) : readRecord(value)
}

const withBlanks = (value: object) =>
  JSON.parse(JSON.stringify(value, (_, item: unknown) => (isNothing(item) ? '' : item))) as object

function readList(all: unknown[]): unknown[] {
  const items = all.filter((item) => item !== null)
  if (items.length && items.length < all.length && items.every(isNumeric)) return all.map((item) => item ?? 0)
  return items.map((item) => readData(item))
}

function readRecord(record: object): object {
  const fields = Object.entries(record).filter(([, field]) => field !== null)
  return Object.fromEntries(fields.map(([name, field]) => [name, readData(field, name)]))
}

/** A flag: `0`, `"0"`, `"false"`, an empty text and an absent one are off. */
export function isOn(flag: unknown): boolean {
  return Boolean(flag) && flag !== 'false' && Number(flag) !== 0
}

/**
 * The first of these ids that names something, or 0. It stays as it came: numbers lose the digits of long ids, which
 * malls and links write as texts.
 */
export const idOf = (...ids: (Id | undefined)[]): Id => ids.find((id) => isOn(id) && !(toNumber(id) < 0)) ?? 0

/** A count or an amount, also when it is written "1,234.50" or "¥12.00". */
export function toNumber(value: unknown, absent = 0): number {
  const text = typeof value === 'string' ? value.replace(/[,\p{Sc}]/gu, '').trim() : undefined
  const number = text ? Number(text) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : absent
}

/** A point of the map; nothing where the mall has none: its coordinates are then absent, empty or 0. */
export function pointOf(lat: unknown, lng: unknown): Point | undefined {
  const [latitude, longitude] = [toNumber(lat, NaN), toNumber(lng, NaN)]
  const isOnEarth = Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180
  return isOnEarth && (latitude || longitude) ? { latitude, longitude } : undefined
}

/** Amounts are added and compared in whole cents. */
export const toCents = (amount: unknown): number => Math.round(toNumber(amount) * 100)

/** Cents as an amount with two decimals. */
export const fromCents = (cents: number): string => (Math.round(cents) / 100).toFixed(2)

/** A text without the currency sign that some servers put before an amount. */
function textOf(value: unknown): string {
  const text = typeof value === 'string' ? value.trim() : ''
  return isNumeric(text) ? text.replace(/\p{Sc}/gu, '').trim() : text
}

/** An amount to show: a text as it came, such as "1,299.00", and a number with two decimals. Both have cents. */
export function toAmount(amount: unknown): string {
  const text = textOf(amount)
  if (!text) return fromCents(toCents(amount))
  return text.includes('.') || !isNumeric(text) ? text : `${text}.00`
}

/** A count to show: a text as it came, such as "1.2w", and 0 for an absent one. */
export const toCount = (count: unknown): string | number => textOf(count) || toNumber(count)

/** A record, or nothing when it is empty: `{}`, `[]` or `""`. */
export function recordOf<T>(value: T | undefined): T | undefined {
  return value && typeof value === 'object' && Object.keys(value).length ? value : undefined
}

/** A list, also when it is absent or came as a record keyed by position. */
export function listOf<T>(value: readonly T[] | Record<string, T> | undefined): T[] {
  return value && typeof value === 'object' ? (Object.values(value) as T[]) : []
}

/** What a server sends as the reply's data itself, or in a further `data` field. */
export function atEitherDepth<T>(data: T | { data: T }): T {
  return (data as { data?: T }).data ?? (data as T)
}
