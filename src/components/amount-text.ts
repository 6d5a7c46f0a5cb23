import { narrow } from './typed-text'

/** An amount as it was typed or pasted, with a "." for its decimal point, whichever sign the keyboard has. */
export function withPoint(text: string, isTyped = false): string {
  // A sign that ends a word is not the amount's, such as in "Rs.12".
  const amount = narrow(text).replace(/(\p{L})[.,]+/gu, '$1')
  return (
    (isTyped ? amount.replace(/,(?=\d{3}[,.])/g, '').replace(/,/g, '.') : amount)
      // Before the first digit only its own point counts.
      .replace(/^\D+(?=\d)/, (before) => (before.endsWith('.') ? '.' : ''))
      // Only a pasted amount has commas between its thousands, such as "1,250.00".
      .replace(/,(?=\d{3}(?!\d))/g, '')
      .replace(/,/g, '.')
      .replace(/^\./, '0.')
  )
}

/** Whether a text holds several numbers, of which nobody knows which one is meant. */
export const isAmbiguous = (text: string): boolean =>
  (narrow(text).match(/\d+(?:(?:,|\.+)\d+)*/g)?.length ?? 0) > 1

/** The amount in a text: digits without leading zeros and, unless it is `whole`, a point and up to two decimals. */
export function amountIn(text: string, whole = false): string {
  const [digits = '', ...decimals] = withPoint(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  const number = digits.replace(/^0+(?=\d)/, '')
  if (whole) return number
  return decimals.length ? `${number || 0}.${decimals.join('').slice(0, 2)}` : number
}
