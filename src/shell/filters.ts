import { currentLocale } from '@/texts'
import { getCurrency } from './session'
import { toCount, toNumber } from './values'

type Value = string | number | null | undefined

/** A price with the currency sign before it. */
export function formatPrice(price: Value): string {
  return getCurrency() + (price ?? '')
}

/** A count; from four digits on in units of ten thousand, which English does not have: it gets 23K. */
export function digit(count: Value): string {
  if (!count) return '0'
  if (String(count).length <= 3) return String(count)
  if (typeof count !== 'number') return ''
  if (currentLocale() === 'en') return count.toLocaleString('en', { notation: 'compact' })
  return `${Math.round(count / 100) / 100}w`
}

/** A count for a narrow place. A text that is no number, such as "1.2w", is short already. */
export function shortCount(count: Value): string | number {
  const number = toNumber(count, NaN)
  return Number.isNaN(number) ? toCount(count) : digit(number)
}

export function float2(value: Value): string {
  return toNumber(value).toFixed(2)
}

export function formatPhone(phone: string): string {
  return phone.replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')
}
