/* The readers of what a server sends. It may write flags and numbers as texts, and an empty record as `[]`. */

const isNumeric = (value: unknown) => !Number.isNaN(toNumber(value, NaN))

/** `null` reads as absent. In a list of numbers, such as the counts of tabs, it keeps its place as 0. */
export function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) {
    const items = value.filter((item) => item !== null)
    const hasGaps = items.length > 0 && items.length < value.length
    return hasGaps && items.every(isNumeric) ? value.map((item) => item ?? 0) : items.map(withoutNulls)
  }
  if (value === null || typeof value !== 'object') return value ?? undefined
  const fields = Object.entries(value).filter(([, field]) => field !== null)
  return Object.fromEntries(fields.map(([name, field]) => [name, withoutNulls(withPlacesKept(name, field))]))
}

function withPlacesKept(name: string, field: unknown): unknown {
  if (name === ORDERED_RECORD) return withBlanks(field)
  if (name === ID_TREE) return withLeaves(field)
  return name === TUPLE_LIST && Array.isArray(field) ? field.map(withBlankItems) : field
}

/** Each entry of this list is read by position (avatar, name, note), so a `null` in it keeps its place as "". */
const TUPLE_LIST = 'uinfo'

const withBlankItems = (entry: unknown) => (Array.isArray(entry) ? entry.map((item) => item ?? '') : entry)

/** The keys of this record are nested ids, so one with `null` below it stays as a leaf. */
const ID_TREE = 'st'

function withLeaves(tree: unknown): unknown {
  if (!tree || typeof tree !== 'object' || Array.isArray(tree)) return tree ?? []
  return Object.fromEntries(Object.entries(tree).map(([id, below]) => [id, withLeaves(below)]))
}

/** The values of this record are told apart by their order, so a `null` in it keeps its place as "". */
const ORDERED_RECORD = 'custom_service'

function withBlanks(record: unknown): unknown {
  if (!record || typeof record !== 'object') return record
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, value ?? '']))
}

/** A flag: `0`, `"0"`, `"false"`, an empty text and an absent one are off. */
export function isOn(flag: unknown): boolean {
  return Boolean(flag) && flag !== 'false' && Number(flag) !== 0
}

/** A count or an amount, also when it is written "1,234.50" or "¥12.00". */
export function toNumber(value: unknown, absent = 0): number {
  const text = typeof value === 'string' ? value.replace(/[,\p{Sc}]/gu, '').trim() : undefined
  const number = text ? Number(text) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : absent
}

/** Amounts are added and compared in whole cents. */
export const toCents = (amount: unknown): number => Math.round(toNumber(amount) * 100)

/** Cents as an amount with two decimals. */
export const fromCents = (cents: number): string => (Math.round(cents) / 100).toFixed(2)

/** An amount with two decimals, however it came. */
export const toAmount = (amount: unknown): string => fromCents(toCents(amount))

/** A record, or nothing when it is empty: `{}`, `[]` or `""`. */
export function recordOf<T>(value: T | undefined): T | undefined {
  return value && typeof value === 'object' && Object.keys(value).length ? value : undefined
}

/** A list, also when it is absent or came as a record keyed by position. */
export function listOf<T>(value: readonly T[] | Record<string, T> | undefined): T[] {
  return value && typeof value === 'object' ? (Object.values(value) as T[]) : []
}

/** What a server sends as the reply's data itself, or in a further `data` field. */
export function atEitherDepth<T extends object>(data: T | { data: T }): T {
  return (data as { data?: T }).data ?? (data as T)
}
