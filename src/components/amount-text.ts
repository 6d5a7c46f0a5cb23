/** Makes an amount of what was typed: digits, at most one point and two decimals, no leading zeros. */
export function normaliseAmount(typed: string): string {
  const text = typed.replace(/[^\d.]/g, '')
  if (text.startsWith('.')) return ''
  const [whole = '', ...decimals] = text.replace(/^0+(?=\d)/, '').split('.')
  return decimals.length ? `${whole}.${decimals.join('').slice(0, 2)}` : whole
}
