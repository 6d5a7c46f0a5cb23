import { narrow } from './typed-text'

/** An amount as it was typed or pasted, with a "." for its decimal point, whichever sign the keyboard has. */
export function withPoint(text: string, isTyped = false): string {
  const typed = isTyped ? narrow(text).replace(/,/g, '.') : narrow(text)
  // Before the first digit only its own point counts, and none that ends a word, such as "Rs.12".
  const amount = typed.replace(/^(?:\D*\p{L}\.?)?\D*?(?=\.?\d)/u, '')
  // Only a pasted amount has commas between its thousands, such as "1,250.00".
  const isGrouped = /^\d{1,3}(,\d{3})+(?![\d,])/.test(amount)
  return amount.replace(/,/g, isGrouped ? '' : '.').replace(/^\./, '0.')
}

/** The amount in a text: digits without leading zeros and, unless it is `whole`, a point and up to two decimals. */
export function amountIn(text: string, whole = false): string {
  const [digits = '', ...decimals] = withPoint(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  const number = digits.replace(/^0+(?=\d)/, '')
  if (whole) return number
  return decimals.length ? `${number || 0}.${decimals.join('').slice(0, 2)}` : number
}
