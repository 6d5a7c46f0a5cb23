/* The readers of what a server sends. It may write flags and numbers as texts, and an empty record as `[]`. */

const isNumeric = (value: unknown) => !Number.isNaN(toNumber(value, NaN))

/**
 * `null` reads as absent. In a list of numbers, such as the counts of tabs, it keeps its place as 0, and
 * anywhere inside a field named `placeField` as "".
 */
export function withoutNulls(value: unknown, placeField?: string): unknown {
  if (Array.isArray(value)) {
    const items = value.filter((item) => item !== null)
    const hasGaps = items.length > 0 && items.length < value.length
    if (hasGaps && items.every(isNumeric)) return value.map((item) => item ?? 0)
    return items.map((item) => withoutNulls(item, placeField))
  }
  if (value === null || typeof value !== 'object') return value ?? undefined
  const fields = Object.entries(value).filter(([, field]) => field !== null)
  return Object.fromEntries(
    fields.map(([name, field]) => [
      name,
      name === placeField ? withBlanks(field) : withoutNulls(field, placeField),
    ]),
  )
}

const withBlanks = (value: unknown): unknown => JSON.parse(JSON.stringify(value, (_, item) => item ?? ''))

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
