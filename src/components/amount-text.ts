import { narrow } from './typed-text'

/** An amount as it was typed or pasted, with a "." for its decimal point, whichever sign the keyboard has. */
export function withPoint(text: string, isTyped = false): string {
  const plain = narrow(text)
  // Only a pasted amount has commas between its thousands, such as "1,250.00".
  const isGrouped = !isTyped && /^\D*\d{1,3}(,\d{3})+(?![\d,])/.test(plain)
  return plain.replace(/,/g, isGrouped ? '' : '.').replace(/^\./, '0.')
}

/** Makes an amount of such a text: digits, at most one point and two decimals, no leading zeros. */
export function normaliseAmount(text: string): string {
  const [whole = '', ...decimals] = text.replace(/[^\d.]/g, '').split('.')
  const number = whole.replace(/^0+(?=\d)/, '')
  return decimals.length ? `${number || 0}.${decimals.join('').slice(0, 2)}` : number
}
